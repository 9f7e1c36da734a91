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

// Where the player comes in, and the number of the enemies' area that stays empty then; -1: none does.
struct EnterPosition
{
    Vector3 Point;
    int SpawnAreaId = -1;
};

// A place that the player walks through. Launch makes its land and all that stands there (Grow), then its enemies, and then the player. Meanwhile the operations
// from OnBeforeTerrainGenerated on are called in their order; derived classes can add to them. They also have to show the player, see ShowPlayer.
class GeneralStageManager : public world::StageManager
{
public:
    // Whether its creatures and things are saved.
    bool IsSaveableStage() const { return _isSaveableStage; }
    // Its size, hills, water and light. Beyond its extents begins the border, where the player leaves for the map.
    const Ref<world::LocationSettings>& Location() const { return _locationSettings; }
    // The colours of its land, and what can stand there.
    const Ref<world::BiomSettings>& Biom() const { return _biom; }
    const std::vector<Ref<StageModifier>>& StageModifiers() const { return _stageModifiers; }
    const std::vector<EnterPosition>& EnterPoints() const { return _enterPoints; }
    const std::vector<Box>& EnemySpawnAreas() const { return _enemySpawnAreas; }
    // Loot lists that are used here in place of others: the other's name, and the name of this place's own.
    const std::map<std::string, std::string>& LootConfig() const { return _lootConfig; }
    // The place's own copies of materials; none in most places.
    Ref<RenderManager> Render;
    void SelfRegisterRenderManager(Ref<RenderManager> render) { Render = render; }
    // Keeps the containers of its chests and bodies.
    virtual player::IItemsRepository& EnviropmentContainersRepository() const;
    // The target of enemies that have found nobody; may be none.
    virtual Ref<actors::ICombatTarget> GetDefaultEnemyTarget() const { return nullptr; }

    // ---- the player
    // The player's last position, seen from the manager's object.
    virtual Vector3 PlayerLocalPosition() const { return playerPosition; }
    virtual void SetPlayerLocalPosition(Vector3 value) { playerPosition = value; }
    // Switches automatic work on or off.
    void ChangePlayerAutoWorkMode(bool value);
    // The player has died: his body stays here with his things, and he wakes at home. Each of his things is lost with that chance.
    virtual void OnPlayerDead(float itemDestroyChance);
    // Forgets the player's body, wherever it lies.
    void RemovePlayerCorp();
    // The player leaves for the map.
    virtual void OnStageExit();
    // Whether the player is seen and can be attacked.
    virtual void SetPlayerVisible(bool value);

    // Makes the ground, all that stands on it, and the navigation mesh. The ground of a place without a TerrainGenerator is part of its content.
    Routine Grow();

    void Init(int stageId) override;
    Routine Launch() override;
    void OnStageDeactivated() override;
    void OnBeforeStageSceneUnloaded() override;
    void OnPrepareBeforeLoadScreenOff() override;
    void OnStageActivated() override;

protected:
    // Unlike StageManager's, keeps the place registered while it is hidden: only its camera isn't the main one any more.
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
    // An enemy has come or died.
    virtual void OnEnemyCountChanged(int /*count*/, int /*total*/, bool /*isAdded*/, SceneObject& /*spawn*/) {}
    virtual void OnAfterEnemySpawns() { Tell(&StageModifier::AfterEnemysSpawns); }
    // Switches on what has waited until everything else was there (_objectsToActivateOnLoadFinish).
    virtual void ActivateOnLoadFinish();

    // ---- the player
    virtual EnterPosition GetEnterPosition();
    // Creates the player, still hidden.
    virtual void CreatePlayer();
    // Lets the player act.
    virtual void FinalizePlayerInit();
    // Puts the player at his last position, shows him, and lets him act.
    void ShowPlayer();
    void WarpPlayerToPoint(Vector3 point);
    // Moves the player's things into his body, which is saved. False when he had nothing.
    bool SavePlayerCorp(float itemDestroyChance);
    Ref<actors::PlayerController> PlayerHere() const;
    void InstantiatePlayerCorp();
    // Where the player's body will lie.
    virtual Vector3 GetPlayerCorpCreationPosition() const;
    // Puts his body on the ground or floor that is there now: the land may be another one than when he died.
    void FindPlayerCorpRestorePosition(Vector3& position, Quaternion& rotation) const;

    bool _isSaveableStage = false;
    Vector2 _onDeathItemDamageMinMax{0.1f, 0.1f};        // how much durability each of the player's things loses when he dies: least and most, as shares of the whole
    Ref<world::LocationSettings> _locationSettings;
    Ref<world::BiomSettings> _biom;
    int spawnId = 0;                                     // the id of the place's list of enemies in the game's data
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
