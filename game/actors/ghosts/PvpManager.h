#pragma once
#include "game/actors/ghosts/PvpProviders.h"
#include "game/core/IInitializable.h"
#include "game/player/items/ItemKinds.h"

namespace player { class ContainerModel; }

namespace actors {

// Makes up the people whom the player meets in built places. What is set from afar later counts from the next start on.
//     if (std::shared_ptr<Ghost> somebody = The<PvpManager>().GenerateGhost(core::StageIDs::Cargo)) …
class PvpManager : public Mortal, public core::IInitializable
{
public:
    // By the settings in force.
    PvpManager();
    explicit PvpManager(const config::PvpModel& model);
    void Initialize(Handler<> onInitialize) override { onInitialize(); }

    const actors::LootProvider LootProvider;
    const actors::LocationsProvider LocationsProvider;
    const actors::GhostsProvider GhostsProvider;
    const actors::NameProvider NamesProvider;

    // Empty when nobody comes there; so are the others when there is none.
    const Location* GetLocation(core::StageIDs stageId) const { return LocationsProvider.GetLocation(stageId); }
    const Ghost* GetGhost(int id) const { return GhostsProvider.GetGhost(id); }
    const LootTier* GetLoot(int id) const { return LootProvider.GetLoot(id); }

    // Somebody for that place. It draws from the game's generator.
    std::shared_ptr<Ghost> GenerateGhost(core::StageIDs stageId) const;
    // The level of the best things that the player has with him, one for each place on the body.
    static int GetPlayerILvl();

private:
    static int FindMaxSlot(std::span<player::ContainerModel* const> containers, player::EquipmentSlot slot);
};

}
