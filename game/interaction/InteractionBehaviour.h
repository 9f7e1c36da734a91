#pragma once
#include "game/Game.h"

namespace core { class BatchablePoolObject; }
namespace engine { class MeshRenderer; }

namespace interaction {

// Shows what is done with a thing: a lid opens, a bench works. The controller beside it decides what happens, and calls these operations.
class InteractionBehaviour : public Component
{
public:
    // Leaves out the sounds of beginning and ending.
    bool MuteSound = false;

    // Puts the thing back into its first state.
    virtual void OnReset() {}
    // Somebody begins or ends acting on the thing.
    virtual void OnInteractionStart() {}
    virtual void OnInteractionFinish() {}
    // The thing begins or ends working by itself, as benches do.
    virtual void OnWorkStart() {}
    virtual void OnWorkFinish() {}
    // Nothing is left of it, or in it.
    virtual void OnDead() {}

protected:
    using Renderers = std::vector<Ref<MeshRenderer>>;
    // Parts that move can't be drawn as one mesh with other things. Exclusive ones are drawn by themselves.
    void SetRenderersExclusive(const Renderers& renderers) const;
    void SetRenderersInclusive(const Renderers& renderers) const;

private:
    Ref<core::BatchablePoolObject> _batchablePoolObject; // none: the thing is always drawn by itself
};

}
