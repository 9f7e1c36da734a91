#pragma once
#include "game/core/pools/CompositeObjectPool.h"

namespace player { class ContainerModel; }

namespace actors {

class ContainerInteractionControllerBase;

class AnimatorController;
class AppearanceController;

// The player's body, where he has died, with what he carried. The key by which it is taken from its pool names the container with his things.
//     people.Pop(presets.GetPlayerCorpPoolId(gender, uuid), place, rotation);
class PlayerCorpController : public Component, public core::IInjectDependenciesOnCompose
{
public:
    void InjectDependency(Component& dependency) override;
    void OnInjectComplete() override { Construct(); }
    void DropDependencies() override;

private:
    void Construct();
    void ShowBody() const;
    void Container_OnLootingFinishEvent(Ref<player::ContainerModel> container);
    // Nothing is left in it, so the place forgets the body, too.
    void DeleteContainer();

    Ref<ContainerInteractionControllerBase> _containerInteractionController;
    Ref<AppearanceController> _appearanceController;
    Ref<AnimatorController> _animatorController;
};

}
