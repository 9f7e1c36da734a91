/*
 * Copies the numbers of a kind from the settings; Prepare then sets one raider's name, sex and
 * levels and has his equipment drawn.
 */
#include "game/actors/ghosts/Ghost.h"
#include "game/core/settings/PlayerGender.h"

namespace actors {

Ghost::Ghost(const config::GhostModel& model, const LootTier* loot)
    : Id(model.GhostId), Logic(model.Logic), InteractionTime(model.InteractionTime), ExpFactor(model.ExpFactor), ILvlRange(model.Level), Attention(model.Attention),
      Scary(model.Scary), Heal(model.Heal), Cowardice(model.Cowardice), Equip(loot, model.Inventory) {}

void Ghost::Prepare(int pLvl, const std::string& name, bool isMale, const LootProvider& lootProvider)
{
    Name = name;
    Gender = isMale;
    ILvlPlayer = pLvl;
    ILvl = ILvlRange.Get(pLvl);
    // Needs the ILvl set just above. The levels really drawn can add up to something else.
    ILvlFact = Equip.Prepare(ILvl, ILvlMultiplier, lootProvider);
}
core::PlayerGender Ghost::GetGender() const { return Gender ? core::PlayerGender::Male : core::PlayerGender::Female; }

}
