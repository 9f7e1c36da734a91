#pragma once
#include "engine/animation/Machine.h"
#include "game/interaction/InteractionBehaviour.h"

namespace engine { class Animator; class Particles; }

// How boxes, doors, benches and traps move and sound.
namespace things {

// It has an animation of its own.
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
    Renderers _animatedRenderers;                        // what it moves
    std::string _soundEventNameAnimationStart, _soundEventNameAnimationFinish;
};
// Its lid opens, and closes again, as long as there is something below it.
class ContainerInteractionBehaviour : public AnimatorInteractionBehaviour
{
public:
    void OnInteractionStart() override;
    void OnInteractionFinish() override;
    void OnAnimationFinish() override { AnimatorInteractionBehaviour::OnInteractionFinish(); }
    void OnDead() override { SetEmptied(true); }
    void OnReset() override { SetEmptied(false); }

private:
    void SetEmptied(bool value);
    void SetOpened(bool value) const;
    bool isEmptied = false;
};
// Snaps once.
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

// Stands in a state of an animation: when that is left, its thing has come to rest.
class AnimationFinishStateBehaviour : public StateBehaviour
{
    void StateExited(engine::Animator& animator) override;
};

// ---- without one
class PlaySoundInteractionBehaviour : public interaction::InteractionBehaviour
{
public:
    void OnWorkStart() override;
    void OnWorkFinish() override;

private:
    std::string _soundEventNameWorkStart, _soundEventNameWorkFinish;
};
// Burns while it works, or throws chips.
class BonfireInteractionBehaviour : public PlaySoundInteractionBehaviour
{
public:
    void OnWorkStart() override;
    void OnWorkFinish() override;

private:
    void SetWorking(bool value) const;
    Ref<Particles> _particle;
    Ref<SceneObject> _atRest;                            // seen instead while it doesn't; may be none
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
// Some of its parts take the place of others.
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
