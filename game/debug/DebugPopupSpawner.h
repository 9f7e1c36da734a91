#pragma once
#include "engine/canvas/widgets/Dropdown.h"
#include "game/core/MBSingleton.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/widgets/SimpleToggle.h"

namespace debug {

enum class SpawnerTypes { None, Mobs, Containers, GameObjects };

// Lies over the game while a kind is chosen, and puts things of it five metres before the player. It comes with the first opening of
// testers' window, which switches it.
class DebugPopupSpawner : public core::MBSingleton<DebugPopupSpawner>
{
public:
    static constexpr bool BindsByName = true;

    SpawnerTypes SelectedSpawnerType() const { return selectedSpawnerType; }
    // None: it goes.
    void ShowSpawner(SpawnerTypes type);

    Ref<Rect> spawner;
    Ref<Dropdown> content;
    Ref<ui::SimpleButton> spawnButton, attackPlayerButton;
    Ref<ui::SimpleToggle> toggleEnemyLogic;

private:
    void LoadSpawner();
    void Subscribe();
    void Unsubscribe();
    void OnSpawn();
    // Whether creatures act.
    void OnEnemyLogic(bool isActive);
    // All who are here go for the player.
    void OnAttackPlayer();

    SpawnerTypes selectedSpawnerType = SpawnerTypes::None;
    bool enemyLogicToggle = true;
};

}
