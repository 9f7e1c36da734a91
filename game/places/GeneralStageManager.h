#pragma once
#include "game/core/pools/PoolableObject.h"
#include "game/places/modifiers/StageModifier.h"
#include "game/world/StageManager.h"
#include "game/world/land/BiomSettings.h"
#include "game/world/land/LocationSettings.h"
#include <map>

namespace actors { struct ICombatTarget; class PlayerController; class SpawnQueue; }
namespace player { struct IItemsRepository; }

namespace places {

class RenderManager;

// Where the player comes in, and which of the enemies' areas stays empty then; -1: none does.
struct EnterPosition
{
    Vector3 Point;
    int SpawnAreaId = -1;
};

// A place that the player walks through: it grows, is peopled, and the player comes. The operations from OnBeforeTerrainGenerated on are
// called in their order meanwhile; whoever derives from it adds to them. Its own kinds let the player be seen (LocationStageManagers.h).
class GeneralStageManager : public world::StageManager
{
public:
    // Whether its creatures and things outlast a restart.
    bool IsSaveableStage() const { return _isSaveableStage; }
    // How it lies; beyond its extents the way to the map begins.
    const Ref<world::LocationSettings>& Location() const { return _locationSettings; }
    // Its colours, and what may stand there.
    const Ref<world::BiomSettings>& Biom() const { return _biom; }
    const std::vector<Ref<StageModifier>>& StageModifiers() const { return _stageModifiers; }
    const std::vector<EnterPosition>& EnterPoints() const { return _enterPoints; }
    const std::vector<Box>& EnemySpawnAreas() const { return _enemySpawnAreas; }
    // The loot lists that take the place of others here, by the names of those.
    const std::map<std::string, std::string>& LootConfig() const { return _lootConfig; }
    // Its own copies of materials; none where nothing asks for them.
    Ref<RenderManager> Render;
    void SelfRegisterRenderManager(Ref<RenderManager> render) { Render = render; }
    // Where the contents of its chests and corpses are kept.
    virtual player::IItemsRepository& EnviropmentContainersRepository() const;
    // Whom enemies attack who have found nobody; none: nobody.
    virtual Ref<actors::ICombatTarget> GetDefaultEnemyTarget() const { return nullptr; }

    // ---- the player
    // Where the player was last, within the place.
    virtual Vector3 PlayerLocalPosition() const { return playerPosition; }
    virtual void SetPlayerLocalPosition(Vector3 value) { playerPosition = value; }
    // Whether the player works on by himself.
    void ChangePlayerAutoWorkMode(bool value);
    // He has fallen, and wakes at home; his body stays with what he had. That is the chance of each thing to be lost.
    virtual void OnPlayerDead(float itemDestroyChance);
    // Nothing is left in it: the body is forgotten, wherever it lies.
    void RemovePlayerCorp();
    // The player leaves for the map.
    virtual void OnStageExit();
    // Whether he is seen, and can be struck.
    virtual void SetPlayerVisible(bool value);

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

    // ---- while it grows
    virtual void OnBeforeTerrainGenerated() { Tell(&StageModifier::BeforeTerrainGenerated); }
    virtual void GenerateTerrain();
    virtual void OnAfterTerrainGenerated() { Tell(&StageModifier::AfterTerrainGenerated); }
    virtual void OnCreateFloor() { Tell(&StageModifier::OnCreateFloor); }
    virtual void OnBeforeNatureScattered() { Tell(&StageModifier::BeforeNatureScaterred); }
    virtual void OnAfterNatureScattered() { Tell(&StageModifier::AfterNatureScaterred); }
    virtual void OnBeforeEnemySpawns() { Tell(&StageModifier::BeforeEnemysSpawns); }
    virtual actors::SpawnQueue GetSpawnQueue() const;
    virtual Routine SpawnEnemys(std::vector<Box> boxes);
    // One has come, or died.
    virtual void OnEnemyCountChanged(int /*count*/, int /*total*/, bool /*isAdded*/, SceneObject& /*spawn*/) {}
    virtual void OnAfterEnemySpawns() { Tell(&StageModifier::AfterEnemysSpawns); }
    // What waits until all is there comes now.
    virtual void ActivateOnLoadFinish();

    // ---- the player
    virtual EnterPosition GetEnterPosition();
    // Nobody sees him yet.
    virtual void CreatePlayer();
    // He can act.
    virtual void FinalizePlayerInit();
    // Where he was last he is seen, and can act.
    void ShowPlayer();
    void WarpPlayerToPoint(Vector3 point);
    // What he had stays there, in his body. False: he had nothing.
    bool SavePlayerCorp(float itemDestroyChance);
    Ref<actors::PlayerController> PlayerHere() const;
    void InstantiatePlayerCorp();
    // Where his body comes to lie.
    virtual Vector3 GetPlayerCorpCreationPosition() const;
    // It lies on what one walks on there now: the land may have grown anew.
    void FindPlayerCorpRestorePosition(Vector3& position, Quaternion& rotation) const;

    bool _isSaveableStage = false;
    Vector2 _onDeathItemDamageMinMax{0.1f, 0.1f};        // a share of the whole durability, of each thing that the player carries
    Ref<world::LocationSettings> _locationSettings;
    Ref<world::BiomSettings> _biom;
    int spawnId = 0;                                     // who lives here, in the game's data
    std::vector<Ref<StageModifier>> _stageModifiers;
    std::vector<EnterPosition> _enterPoints;
    std::vector<Box> _enemySpawnAreas;
    std::map<std::string, std::string> _lootConfig;
    std::vector<Ref<SceneObject>> _objectsToActivateOnLoadFinish;

private:
    static constexpr float SAVE_PALYER_POSITION_INTERVAL = 1;        // seconds
    void Tell(void (StageModifier::*phase)()) const;
    void OnSpawnAmountChanged(int count, int total, bool isAdded, SceneObject& spawn);
    void SavePlayerPosition();
    void WearPlayerAssets() const;

    Ref<core::PoolableObject> _mainPlayerPoolableObject;
    Vector3 playerPosition;
    float _lastPlayerPositionSaveTimer = 0;
    bool _isPlayerDead = false, _isSavePlayerPosition = false;
};

}
