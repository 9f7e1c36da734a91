#pragma once
#include "game/actors/ghosts/PvpProviders.h"
#include "game/core/IInitializable.h"
#include "game/player/items/ItemKinds.h"

namespace player { class ContainerModel; }

namespace actors {

// Makes up the raiders whom the player meets. Remote settings that arrive later count from the next start on.
//     if (std::shared_ptr<Ghost> somebody = The<PvpManager>().GenerateGhost(core::StageIDs::Cargo)) …
class PvpManager : public Mortal, public core::IInitializable
{
public:
    // By the remote settings in force.
    PvpManager();
    explicit PvpManager(const config::PvpModel& model);
    void Initialize(Handler<> onInitialize) override { onInitialize(); }

    const actors::LootProvider LootProvider;
    const actors::LocationsProvider LocationsProvider;
    const actors::GhostsProvider GhostsProvider;
    const actors::NameProvider NamesProvider;

    // These three are empty for an unknown id, and for places without raiders.
    const Location* GetLocation(core::StageIDs stageId) const { return LocationsProvider.GetLocation(stageId); }
    const Ghost* GetGhost(int id) const { return GhostsProvider.GetGhost(id); }
    const LootTier* GetLoot(int id) const { return LootProvider.GetLoot(id); }

    // A new raider for that place, or none. Draws from the shared random generator.
    std::shared_ptr<Ghost> GenerateGhost(core::StageIDs stageId) const;
    // The level of the best things that the player has with him, one for each place on the body.
    static int GetPlayerILvl();

private:
    static int FindMaxSlot(std::span<player::ContainerModel* const> containers, player::EquipmentSlot slot);
};

}
