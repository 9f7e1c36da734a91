#pragma once
#include "game/actors/modules/IInteractionModule.h"

namespace actors {

// Several modules as one, such as fighting and working. Where one answer is wanted, the first module that has one gives it.
class HybridInteractionModule final : public IInteractionModule
{
public:
    explicit HybridInteractionModule(std::vector<std::unique_ptr<IInteractionModule>> modules = {}) : _modules(std::move(modules)) {}

    // The first that is a T, or none.
    template<class T> Ref<T> GetModule() const
    {
        for (const auto& module : _modules)
            if (T* found = dynamic_cast<T*>(module.get()))
                return found;
        return nullptr;
    }

    bool IsTargetCompatable(Ref<ITarget> target) const override;
    // From the first module for that kind of target, even when that has nothing to do.
    std::shared_ptr<ActorAction> GetCompatableAction(Ref<ITarget> target) override;
    // Passed on to each module for that kind of target.
    void OnInteract(interaction::BaseInteractionInfo& iInfo) override;
    Ref<ITarget> SuggestTarget() override;
    std::shared_ptr<InteractionSocket> GetSocket() override;
    void OnActionBegin(ActorAction& action) override;
    void OnActionEnd(ActorAction& action) override;
    void OnUpdate() override;
    void Reset() override;

private:
    const std::vector<std::unique_ptr<IInteractionModule>> _modules;
};

}
