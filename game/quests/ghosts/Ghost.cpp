/*
 * Sets up a ghost in two steps: the constructor takes the fixed values from the config, and
 * Prepare adds the name, the gender and what depends on the player's level.
 */
#include "game/quests/ghosts/Ghost.h"
#include "game/player/PlayerGender.h"

namespace quests {

Ghost::Ghost(const config::GhostModel& model, const LootTier* loot)
    : Id(model.GhostId), Logic(model.Logic), InteractionTime(model.InteractionTime), ExpFactor(model.ExpFactor), ILvlRange(model.Level), Attention(model.Attention),
      Scary(model.Scary), Heal(model.Heal), Cowardice(model.Cowardice), Equip(loot, model.Inventory) {}

void Ghost::Prepare(int pLvl, const std::string& name, bool isMale, const LootProvider& lootProvider)
{
    Name = name;
    Gender = isMale;
    ILvlPlayer = pLvl;
    ILvl = ILvlRange.Get(pLvl);
    // Needs the ILvl worked out just above, so these two lines can't change places.
    ILvlFact = Equip.Prepare(ILvl, ILvlMultiplier, lootProvider);
}
player::PlayerGender Ghost::GetGender() const { return Gender ? player::PlayerGender::Male : player::PlayerGender::Female; }

}
