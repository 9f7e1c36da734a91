/*
 * Lets a ring of creatures out of a pool follow one person without fighting. Company builds the
 * navigation surface, starts the services, gives the person health, and only then copies the pool
 * and takes creatures from it, since each step relies on those before. Every creature carries a
 * Friendship in place of a fighting module, and Accompany tells that module whom to follow.
 */
#include "game/playground/Company.h"
#include "engine/navigation/NavigationSurface.h"
#include "game/actors/actions/ActorAction.h"
#include "game/actors/enemies/EnemyManager.h"
#include "game/actors/health/ActorInteractionController.h"
#include "game/actors/modules/HybridInteractionModule.h"
#include "game/core/Dependency.h"
#include "game/core/data/PrefsDataService.h"
#include "game/core/settings/QualityManager.h"
#include "game/interaction/DamageableInteractionModelElement.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/loot/LootManager.h"
#include "game/run/GameEngine.h"

namespace playground {

COMPONENT(Companion)
COMPONENT(Company, _pool, _person, _creatures, _radius)

namespace {
// Knows one target, and only lets the creature stay near it.
struct Friendship final : actors::IInteractionModule
{
    // Empty until Accompany sets it, so the module suggests nobody before that.
    Ref<actors::ITarget> whom;

    bool IsTargetCompatable(Ref<actors::ITarget> target) const override { return target == whom; }
    Ref<actors::ITarget> SuggestTarget() override { return whom; }
    std::shared_ptr<actors::ActorAction> GetCompatableAction(Ref<actors::ITarget>) override
    {
        // The callback refuses every start, so what the action has to offer is its distance of
        // 2.2, at which the creature is to stay.
        auto stay = std::make_shared<actors::ActorAction>(this, core::ActorActionInfo{.Distance = 2.2f});
        stay->CanStartActionCallback = {this, [] { return false; }};
        return stay;
    }
    // No socket is offered, and the handlers below stay empty, because no action is meant to run.
    std::shared_ptr<actors::InteractionSocket> GetSocket() override { return nullptr; }
    void OnInteract(interaction::BaseInteractionInfo&) override {}
    void OnActionBegin(actors::ActorAction&) override {}
    void OnActionEnd(actors::ActorAction&) override {}
    void OnUpdate() override {}
    void Reset() override {}
};
}

// Sets the module that Accompany later casts to Friendship, so the two have to be changed
// together.
void Companion::ConstructCombatInteractionModule(player::ActorModelBase&) { SetInteractionModule(std::make_shared<Friendship>()); }
// Needs the module to be there already. The cast to a reference throws std::bad_cast if it is of
// another type, so a wrong module shows at once.
void Companion::Accompany(Ref<actors::ITarget> whom) { dynamic_cast<Friendship&>(*InteractionModule()).whom = whom; }

void Company::Started()
{
    using core::Dependency;
    // Built within this call and not over several frames, because the creatures are placed further
    // down in the same call.
    Object().Get<NavigationSurface>()->BuildNow();
    Dependency::CreateDependencies({Object().Get<run::GameEngine>(), Object().Get<player::ItemsDatabase>(), Object().Get<core::QualityManager>()}, [] {
        Dependency::Bind<core::PrefsDataService>("preferences");
        Dependency::Bind<core::QualityManager>("quality");
        Dependency::Bind<player::ItemsDatabase>("items");
        Dependency::Bind<run::GameEngine>("game");
    });
    Dependency::Initialize();
    core::Game().LootManager().IsReserveLoot = false;
    auto life = std::make_shared<interaction::InteractionModelContainerBase>(); // creatures only follow somebody who has health
    life->AddElement(std::make_shared<interaction::DamageableInteractionModelElement>(std::make_shared<player::HealthAttributive>(1)));
    _person.Object().Get<actors::MainPlayerInteractionController>()->AddModel(life);
    // The copy is created and enabled when Copy returns, so the pool can be used in the loop right
    // after it.
    Copy(_pool, &Object());
    for (size_t i = 0; i < _creatures.size(); i++)
    {
        // Spreads the creatures evenly on a circle around the origin: four of them get 0, 90, 180
        // and 270 degrees. The same turn is their rotation, so they start facing outwards.
        Quaternion turn = Rotation(0, 360 * float(i) / float(_creatures.size()), 0);
        // Each name has to be one that the pool knows, with a Companion on its object.
        core::Game().Enemys->Pop(core::StringPoolIdentifier(_creatures[i]), turn * Vector3{0, 0, _radius}, turn)->Get<Companion>()->Accompany(_person);
    }
}

}
