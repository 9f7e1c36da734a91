/*
 * Handles the remains of creatures: the pose of a body, its darkening once searched, and the
 * container of its loot. A container needs its model before it leaves the pool, because OnPop
 * decides by that whether to place a body. Afterwards it listens for the end of each looting,
 * which either darkens the body or releases the container, and OnPush undoes the subscription and
 * the block on the body's place.
 */
#include "game/actors/creatures/Corpses.h"
#include "engine/base/Random.h"
#include "engine/picture/MeshRenderer.h"
#include "game/actors/body/AppearanceController.h"
#include "game/actors/targets/ContainerInteractionController.h"
#include "game/config/balance/Enemy.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/pools/Pools.h"
#include "game/core/pools/PoolsManager.h"
#include "game/core/tools/Tools.h"
#include "game/interaction/ActorElements.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/containers/ContainerModel.h"
#include "game/world/land/EnviropmentManager.h"

namespace actors {

COMPONENT(CorpCollider, corpObject)
COMPONENT(EnemyCorp, _meshFilter, _poses)
COMPONENT(EnemyCorpContainer, _containerInteractionController, _withoutBody)

void EnemyCorp::Enabled()
{
    static Random random(1);                             // not SharedRandom, from which places are generated
    // Only a mesh that is itself one of the poses is exchanged, so a body with a special mesh
    // keeps it. With no poses nothing is found, and no random element is asked of an empty list.
    if (std::ranges::find(_poses, _meshFilter->GetMesh()) != _poses.end())
        _meshFilter->SetMesh(core::Tools::GetRandomElement(_poses, random));
}

void ShowSearched(const AppearanceController& look)
{
    constexpr Color Ashen{0.5f, 0.5f, 0.56f};
    if (const Ref<MeshRenderer> body = look.Body())
        Animate(body, &MeshRenderer::SetTint, body->Tint(), Ashen, 0.9f);
}

// ---- the creature's things
void EnemyCorpContainer::OnPop(core::PoolableObject& po)
{
    IPoolable::OnPop(po);
    // A container from the pool may still show the bag from its last use, so it is hidden before
    // PlaceBody decides anew.
    _withoutBody->SetActive(false);
    if (_model && _model->GetElement<interaction::EnemyCorpCreationTypeInteractionModelElement>())
        PlaceBody();
    _containerInteractionController->OnLootFinishEvent.Add(this, &EnemyCorpContainer::Container_OnLootFinishEvent);
}
void EnemyCorpContainer::PlaceBody()
{
    const std::string& creature = _model->GetElement<interaction::EnemyConfigProviderInteractionModelElement>()->ConfigModel.prefabId;
    const core::StringPoolIdentifier corpse("corp" + creature);
    const Ref<core::EnviropmentPool> scenery = The<core::PoolsManager>().GetPool<core::EnviropmentPool>();
    // A creature whose prefabId is "wolf" needs the template "corpwolf". Asking the pool first
    // avoids placing a template that it doesn't have.
    const bool hasBody = scenery && scenery->TestID(corpse); // without a body, the things lie in a bag
    const Ref<SceneObject> body = hasBody ? core::Game().Enviropment->PlacePrefabSimple(corpse, Object().Position(), Object().Rotation()) : nullptr;
    _corpCollider = body ? body->GetInChildren<CorpCollider>() : nullptr;
    if (_corpCollider)
        _corpCollider->SetBlockerObject(_containerInteractionController.Object());
    // The bag also appears when the template is known but no body came of it.
    _withoutBody->SetActive(!body);
}
void EnemyCorpContainer::OnPush()
{
    _containerInteractionController->OnLootFinishEvent.Remove(this, &EnemyCorpContainer::Container_OnLootFinishEvent);
    // The body may outlast this container, whose object can be used again elsewhere; it must not
    // go on blocking the body's place from there.
    if (_corpCollider)
        _corpCollider->SetBlockerObject(nullptr);
    _corpCollider = nullptr;
    IPoolable::OnPush();
}
void EnemyCorpContainer::Container_OnLootFinishEvent(Ref<player::ContainerModel> container)
{
    // Things left in the container keep the body's look unchanged, since there is still something
    // to find.
    if (const Ref<AppearanceController> body = Object().GetInParents<AppearanceController>(); body && container && container->IsEmpty())
        ShowSearched(*body);
    if (!container && PObject())                         // the loot doesn't exist any more
        PObject()->Release();
}

}
