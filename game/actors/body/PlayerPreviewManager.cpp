/*
 * Fetches the preview figure from its pool, dresses it in the player's shared look and then
 * switches its own object off. Dress can be repeated later on the same figure.
 */
#include "game/actors/body/PlayerPreviewManager.h"
#include "engine/picture/Camera.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/pools/Pools.h"
#include "game/core/pools/PoolsManager.h"
#include "game/core/settings/PrefabPresets.h"
#include "game/player/PlayerManager.h"

namespace actors {

COMPONENT(PlayerPreviewManager, _playerPreviewPosition, _camera)

void PlayerPreviewManager::Construct()
{
    Ref<core::CompositeObjectPool> pool = The<core::PoolsManager>().GetPool<core::CompositeObjectPool>();
    // Without a pool or a figure the controller stays unset, and Dress then does nothing.
    if (Ref<core::PoolableObject> preview = pool ? pool->Pop(core::Game().Presets().PrefabPresets->GetPlayerPreviewPoolId(), _playerPreviewPosition.Get()) : nullptr)
    {
        _playerPreviewController = preview.Object().Get<PlayerPreviewController>();
        Dress();
        preview.Object().SetLocalPose({}, {});
    }
    // Reached with or without a figure.
    Object().SetActive(false);
}
void PlayerPreviewManager::Dress()
{
    if (_playerPreviewController)
        _playerPreviewController->Construct(The<player::PlayerManager>().PlayerMeshCombiner());
}

}
