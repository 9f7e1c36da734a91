#pragma once
#include "game/core/pools/PoolableObject.h"
#include "game/world/StageManager.h"
#include "game/world/land/BiomSettings.h"
#include "game/world/land/LocationSettings.h"
#include "game/world/modifiers/StageModifier.h"
#include <map>

namespace actors { struct ICombatTarget; }
namespace player { struct IItemsRepository; }

namespace world {

// Where the player comes in, and which of the enemies' areas stays empty then; -1: none does.
struct EnterPosition
{
    Vector3 Point;
    int SpawnAreaId = -1;
};

// A place that the player walks through. So far it is made by hand: its ways are found, and the player comes.
class GeneralStageManager : public StageManager
{
public:
    // Whether its creatures and things outlast a restart.
    bool IsSaveableStage() const { return _isSaveableStage; }
    // How it lies; beyond its extents the way to the map begins.
    const Ref<LocationSettings>& Location() const { return _locationSettings; }
    // Its colours, and what may stand there.
    const Ref<BiomSettings>& Biom() const { return _biom; }
    const std::vector<Ref<StageModifier>>& StageModifiers() const { return _stageModifiers; }
    // Where the player was last, within the place.
    virtual Vector3 PlayerLocalPosition() const { return playerPosition; }
    virtual void SetPlayerLocalPosition(Vector3 value) { playerPosition = value; }
    // The loot lists that take the place of others here, by the names of those.
    const std::map<std::string, std::string>& LootConfig() const { return _lootConfig; }
    // Where the contents of its chests and corpses are kept.
    virtual player::IItemsRepository& EnviropmentContainersRepository() const;
    // Whom enemies attack who have found nobody; none: nobody.
    virtual Ref<actors::ICombatTarget> GetDefaultEnemyTarget() const { return nullptr; }
    // He wakes at home. That is the chance of each thing that he carries to be lost.
    virtual void OnPlayerDead(float itemDestroyChance);
    // Whether the player works on by himself.
    void ChangePlayerAutoWorkMode(bool value);
    // The player leaves for the map.
    virtual void OnStageExit();
    // Lets the ground come, what stands on it, and the ways between. A place without a terrain was made by hand: it is there already.
    Routine Grow();

    void Init(int stageId) override;
    Routine Launch() override;
    void OnStageDeactivated() override;
    void OnBeforeStageSceneUnloaded() override;
    void OnPrepareBeforeLoadScreenOff() override;
    void OnStageActivated() override;

protected:
    // While it is hidden it stays the one that is known: only its camera goes.
    void Disabled() override;
    void Update() override;
    virtual EnterPosition GetEnterPosition();

    bool _isSaveableStage = false;
    Ref<LocationSettings> _locationSettings;
    Ref<BiomSettings> _biom;
    std::vector<Ref<StageModifier>> _stageModifiers;
    std::vector<EnterPosition> _enterPoints;
    std::map<std::string, std::string> _lootConfig;

private:
    void CreatePlayer();
    // Whether the player looks for foes and work.
    void SetPlayerSearching(bool value);
    void WarpPlayerToPoint(Vector3 point);

    Ref<core::PoolableObject> _mainPlayerPoolableObject;
    Vector3 playerPosition;
    float outside = 0;                                   // seconds beyond the border
    bool _isSavePlayerPosition = false;
};

}
