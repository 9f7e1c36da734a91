#pragma once
#include "engine/animation/Machine.h"
#include "game/interaction/InteractionBehaviour.h"

namespace engine { class Animator; class Particles; }

// How boxes, doors, benches and traps move and sound.
namespace things {

// A thing with an Animator.
class AnimatorInteractionBehaviour : public interaction::InteractionBehaviour
{
public:
    const Ref<engine::Animator>& Animator() const { return _animator; }
    void OnInteractionStart() override;
    void OnInteractionFinish() override;
    virtual void OnAnimationStart();
    virtual void OnAnimationFinish();

protected:
    void ExcludeAnimatedRenderers() const { SetRenderersExclusive(_animatedRenderers); }
    void IncludeAnimatedRenderers() const { SetRenderersInclusive(_animatedRenderers); }
    void PostStartSoundEvent() const { Post(_soundEventNameAnimationStart); }
    void PostFinishSoundEvent() const { Post(_soundEventNameAnimationFinish); }

private:
    void Post(const std::string& name) const;

    Ref<engine::Animator> _animator;
    Renderers _animatedRenderers;                        // what the Animator moves
    std::string _soundEventNameAnimationStart, _soundEventNameAnimationFinish;
};
// A box. Its lid closes again after looting, unless the box is empty.
class ContainerInteractionBehaviour : public AnimatorInteractionBehaviour
{
public:
    void OnInteractionStart() override;
    void OnInteractionFinish() override;
    void OnAnimationFinish() override;
    void OnDead() override { SetEmptied(true); }
    void OnReset() override { SetEmptied(false); }

private:
    void SetEmptied(bool value);
    void SetOpened(bool value) const;
    bool isEmptied = false;
};
// A trap that snaps once, until it is reset.
class MantrapInteractionBehaviour : public AnimatorInteractionBehaviour
{
public:
    void OnInteractionStart() override;
    void OnReset() override;

private:
    void Enabled() override { Show(); }
    void Show() const;
    Routine Settle();
    bool _isAffected = false;
};

// Belongs to a state of an animation. When that state ends, it calls OnAnimationFinish.
class AnimationFinishStateBehaviour : public StateBehaviour
{
    void StateExited(engine::Animator& animator) override;
};

// ---- without an Animator
class PlaySoundInteractionBehaviour : public interaction::InteractionBehaviour
{
public:
    void OnWorkStart() override;
    void OnWorkFinish() override;

private:
    std::string _soundEventNameWorkStart, _soundEventNameWorkFinish;
};
// Shows particles while the bench works, such as flames or chips.
class BonfireInteractionBehaviour : public PlaySoundInteractionBehaviour
{
public:
    void OnWorkStart() override;
    void OnWorkFinish() override;

private:
    void SetWorking(bool value) const;
    Ref<Particles> _particle;
    Ref<SceneObject> _atRest;                            // shown while it doesn't work; may be none
};
class SimpleInteractionBehaviour : public interaction::InteractionBehaviour
{
public:
    void OnInteractionStart() override { SetRenderersExclusive(Moving()); }
    void OnInteractionFinish() override { SetRenderersInclusive(Moving()); }

private:
    Renderers Moving() const;
    Ref<SceneObject> _exclusiveRenderersParent;
};
// Shows some objects and hides others while somebody uses the thing.
class ObjectSwitcherInteractionBehaviour : public SimpleInteractionBehaviour
{
public:
    const std::vector<Ref<SceneObject>>& ObjectsToShow() const { return _objectsToShow; }
    void OnInteractionStart() override;
    void OnInteractionFinish() override;
    void OnReset() override;

private:
    std::vector<Ref<SceneObject>> _objectsToHide, _objectsToShow;
};

}
