/*
 * Builds rows that act directly on the running scene. GenerateConfig reads the present state of
 * each part for the row's first value, and the row's handler later writes to the same object or
 * flag. A part that is one object goes through AddObject, while switches that reach several places
 * have their own functions above. The rows are a snapshot, so a part that appears later gets its
 * row only when they are generated again.
 */
#include "game/debug/panels/RenderDebugPanel.h"
#include "game/actors/PlayerController.h"
#include "game/actors/body/CameraFollowController.h"
#include "game/actors/enemies/EnemyManager.h"
#include "game/core/CurrentGame.h"
#include "game/core/pools/Decal.h"
#include "game/core/pools/Pools.h"
#include "game/core/pools/PoolsManager.h"
#include "game/player/PlayerManager.h"
#include "game/quests/QuestsManager.h"
#include "game/quests/QuestsProxy.h"
#include "game/world/land/EnviropmentManager.h"
#include "game/world/land/PrefabScatterer.h"
#include "game/world/land/TerrainGenerator.h"

namespace debug {

COMPONENT(RenderDebugPanelView)

using core::Game;

template<class T> static Ref<T> Pool() { return The<core::PoolsManager>().GetPool<T>(); }

// Needs a Scatterer: GenerateConfig makes this row only if there is one. The pool of constructions
// may be absent and is tested here.
static void ShowPrefabs(bool value)
{
    Game().Scatterer.Object().SetActive(value);
    if (Ref<core::ConstructionPool> house = Pool<core::ConstructionPool>())
        house.Object().SetActive(value);
}
static void ShowParticles(bool value)
{
    // The flag is what the row shows as its state next time, so it is set even when there is no
    // terrain or camera to change.
    Game().IsParticlesActive = value;
    if (Ref<world::TerrainGenerator> land = Game().Terrain)
    {
        land->SetGrassVisible(value);
        land->SetLeafsVisible(value);
    }
    if (Ref<actors::CameraFollowController> camera = Game().CameraController)
        camera->SetParticlesVisible(value);
}
static void ShowDecals(bool value) { core::Decal::ProjectorActive = value; }
static void Unbatch()
{
    // The casts give both pointers the one type that the list needs. A null pointer stays null
    // through the cast, so the test in the loop still works for a missing pool.
    for (core::BatchablePool* pool : {static_cast<core::BatchablePool*>(Pool<core::EnviropmentPool>().Get()), static_cast<core::BatchablePool*>(Pool<core::ConstructionPool>().Get())})
        if (pool)
            pool->UnbatchAll();
}

void RenderDebugPanelConfigurator::AddDepth(Configs& to)
{
    Ref<actors::CameraFollowController> camera = Game().CameraController;
    if (!camera)
        return;
    // Both lists are filled side by side, so that one index fits the name in the dropdown and its
    // mode. If the camera has the third mode, `now` is 2.
    std::vector<std::string> names;
    std::vector<actors::DepthTextureMode> modes;
    for (auto [name, mode] : EnumNames<actors::DepthTextureMode>())
    {
        names.emplace_back(name);
        modes.push_back(mode);
    }
    int now = int(std::ranges::find(modes, camera->DepthTextureMode) - modes.begin());
    // The lambda holds copies of the camera reference and of the modes, because it runs long after
    // this function's variables are gone.
    Add(to, DropdownDebugConfig("Depth Buffer", names, now, {camera.Get(), [camera, modes](int index) { camera->DepthTextureMode = modes[size_t(index)]; }}));
}

BasePanelConfigurator::Configs RenderDebugPanelConfigurator::GenerateConfig()
{
    Configs rows;
    AddDepth(rows);
    AddObject(rows, "Enviropment", Game().Enviropment);
    AddObject(rows, "Enemys", Game().Enemys);
    // Not done with AddObject, because this switch also has to reach the pool of constructions.
    if (Game().Scatterer)
        Add(rows, CheckboxDebugConfig("Prefabs", Game().Scatterer.Object().IsActive(), ShowPrefabs));
    AddObject(rows, "Terrain", Game().Terrain);
    if (Ref<actors::PlayerController> person = The<player::PlayerManager>().Controller())
    {
        AddObject(rows, "Player Prefab", person);
        // Switches only the component, whereas the row before it switches the whole object.
        Add(rows, CheckboxDebugConfig("Player Controller", person->IsEnabled(), {static_cast<Component*>(person.Get()), &Component::SetEnabled}));
    }
    Add(rows, CheckboxDebugConfig("Particles", Game().IsParticlesActive, ShowParticles));
    // Quests is tested before its inner Quests is read. AddObject then tests the inner one.
    if (Game().Quests)
        AddObject(rows, "Quest Manager", Game().Quests->Quests);
    Add(rows, CheckboxDebugConfig("Projectors", core::Decal::ProjectorActive, ShowDecals));
    Add(rows, ButtonDebugConfig("Unbatch", Unbatch));
    return rows;
}

}
