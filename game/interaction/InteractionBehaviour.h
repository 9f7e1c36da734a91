#pragma once
#include "game/Game.h"

namespace core { class BatchablePoolObject; }
namespace engine { class MeshRenderer; }

namespace interaction {

// What is seen and heard of a thing while something is done with it. Its controller decides what happens; the kinds of behaviour show it.
class InteractionBehaviour : public Component
{
public:
    // Without its sounds of beginning and ending.
    bool MuteSound = false;

    // As it was at first.
    virtual void OnReset() {}
    // Somebody begins and ends acting on it.
    virtual void OnInteractionStart() {}
    virtual void OnInteractionFinish() {}
    // It begins and ends working by itself.
    virtual void OnWorkStart() {}
    virtual void OnWorkFinish() {}
    // It is used up.
    virtual void OnDead() {}

protected:
    using Renderers = std::vector<Ref<MeshRenderer>>;
    // What moves can't be drawn as one mesh with others: it is drawn by itself meanwhile.
    void SetRenderersExclusive(const Renderers& renderers) const;
    void SetRenderersInclusive(const Renderers& renderers) const;

private:
    Ref<core::BatchablePoolObject> _batchablePoolObject; // none: it is always drawn by itself
};

}
