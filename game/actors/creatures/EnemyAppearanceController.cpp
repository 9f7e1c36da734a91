/*
 * Gives a creature the skin that the present place has for its alias while it is out of the pool.
 * The mesh it was created with is remembered once and put back on its return, so that a skin from
 * one place doesn't show in the next.
 */
#include "game/actors/creatures/EnemyAppearanceController.h"
#include "engine/picture/SkinnedRenderer.h"
#include "game/actors/enemies/EnemySkinChanger.h"
#include "game/world/Here.h"

namespace actors {

COMPONENT(EnemyAppearanceController, _enemyAlias)

void EnemyAppearanceController::Created()
{
    AppearanceController::Created();
    if (Body())
        _initialMesh = Body()->GetMesh();
}
void EnemyAppearanceController::Init(const core::IPoolIdentifier& id)
{
    IPoolable::Init(id);
    // An alias set in the asset wins over the pool's key, so that creatures of several pools can
    // share one skin.
    if (_enemyAlias.empty())
        _enemyAlias = id.ToString();
}
void EnemyAppearanceController::OnPop(core::PoolableObject& po)
{
    IPoolable::OnPop(po);
    Ref<EnemySkinChanger> skins = world::StageComponentHere<EnemySkinChanger>();
    if (std::shared_ptr<Mesh> skin = skins && Body() ? skins->GetSkin(_enemyAlias, *Body()) : nullptr)
        SetSkinedRendererMesh(skin);
}
void EnemyAppearanceController::OnPush()
{
    SetSkinedRendererMesh(_initialMesh);
    IPoolable::OnPush();
}

}
