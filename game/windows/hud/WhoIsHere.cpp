/*
 * Builds a new list at each call, first from the enemy manager's spawns, then from the stage's PvP
 * component; if either is absent, its part is left out, so the list may be empty.
 */
#include "game/windows/hud/WhoIsHere.h"
#include "game/core/CurrentGame.h"
#include "game/quests/ghosts/EnemyFakePvpController.h"
#include "game/quests/ghosts/PvpManagerStageComponent.h"
#include "game/world/Here.h"
#include "game/world/enemies/EnemyManager.h"

namespace windows {

std::vector<Ref<actors::ActorController>> WhoIsHere()
{
    std::vector<Ref<actors::ActorController>> all;
    if (const Ref<world::EnemyManager> creatures = core::Game().Enemys)
        for (const Ref<world::Spawn>& each : creatures->Spawns())
            if (each && each->Controller())
                all.push_back(each->Controller());
    // A spawn counts once it has a controller; here the object must also be active and not dead.
    if (const Ref<quests::PvpManagerStageComponent> people = world::StageComponentHere<quests::PvpManagerStageComponent>())
        for (const Ref<quests::EnemyFakePvpController>& each : people->Everybody())
            if (each && each.Object().IsActive() && !each->IsDead())
                all.push_back(each);
    return all;
}

}
