/*
 * Shows the map with the player's marker at the saved stage and travels to the stage that is
 * entered. Show borrows a figure from a pool and Hide gives it back, while Enter writes the choice
 * to the player's data before it leaves the running stage.
 */
#include "game/world/map/MapManager.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/pools/Pools.h"
#include "game/core/pools/PoolsManager.h"
#include "game/core/settings/PrefabPresets.h"
#include "game/run/Runner.h"
#include "game/save/PlayerDataDb.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/map/MapWindowController.h"

namespace world {

using core::StageIDs;
using save::PP;

COMPONENT(MapManager, _points, _player)

static save::PlayerDataDb& Player() { return The<save::PlayerDataDb>(); }

void MapManager::Show()
{
    int here = Player().GetInt(PP::STAGE_CURRENT, int(StageIDs::Home));
    for (const MapPoint& point : _points)
        if (int(point.stage) == here && point.place && _player)
            _player->SetPosition(point.place->Position());
    // Taken only while none is held, so that a second Show does not borrow another.
    if (Ref<core::CompositeObjectPool> pool = The<core::PoolsManager>().GetPool<core::CompositeObjectPool>(); pool && _player && !figure)
        if ((figure = pool->Pop(core::Game().Presets().PrefabPresets->GetPlayerPreviewPoolId(), _player.Get())))
            figure.Object().SetLocalPose({}, Rotation(0, 180, 0));
    ui::WindowsManager::Open<windows::MapWindowController>(Ref<MapManager>(this), false);
}
void MapManager::Hide()
{
    ui::WindowsManager::Back();
    // Emptied along with the release, so that the next Show takes a figure again.
    if (Ref<core::PoolableObject> old = std::exchange(figure, nullptr))
        old->Release();
}
void MapManager::Subscribe() {}
void MapManager::Unsubscribe() {}

// Who goes elsewhere finds a place anew; who only looked at the map comes back to what was left.
void MapManager::Enter(StageIDs stage)
{
    run::Runner& runner = *core::Game().Runner;
    // Has to compare before the lines below overwrite the saved stage.
    if (Player().GetInt(PP::STAGE_CURRENT, int(StageIDs::Home)) != int(stage))
        runner.ResetCurrentScene();
    Player().SetInt(PP::STAGE_CURRENT, int(stage));
    Player().SetInt(PP::STAGE_NEXT, int(stage));
    runner.ExitStage();
}

}
