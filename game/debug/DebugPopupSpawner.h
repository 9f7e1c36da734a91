#pragma once
#include "engine/canvas/widgets/Dropdown.h"
#include "game/core/MBSingleton.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/widgets/SimpleToggle.h"

namespace debug {

enum class SpawnerTypes { None, Mobs, Containers, GameObjects };

// Puts objects into the place, in front of the player. It is shown over the game while a type is chosen in the testers' window, which also loads it
// when it is first opened.
class DebugPopupSpawner : public core::MBSingleton<DebugPopupSpawner>
{
public:
    static constexpr bool BindsByName = true;

    SpawnerTypes SelectedSpawnerType() const { return selectedSpawnerType; }
    // SpawnerTypes::None hides it.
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
    // Switches the behaviour of all creatures on or off.
    void OnEnemyLogic(bool isActive);
    // Lets all creatures attack the player.
    void OnAttackPlayer();

    SpawnerTypes selectedSpawnerType = SpawnerTypes::None;
    bool enemyLogicToggle = true;
};

}
