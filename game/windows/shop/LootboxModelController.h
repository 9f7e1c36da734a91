#pragma once
#include "game/Game.h"

namespace engine { class Animator; class Camera; }

namespace windows {

// Stands on the model of a box, which falls down and then opens. Its animations call OnDrop and OnOpen when that is done.
class LootboxModelController : public Component
{
public:
    void Drop();
    void Open(Handler<> onComplete);
    // Lets the next box fall down, and then opens it.
    void OpenNext(Handler<> onComplete);
    // ---- called by the animations
    void OnDrop() { std::exchange(OnDropComplete, {})(); }
    void OnOpen() { std::exchange(OnOpenComplete, {})(); }

    Handler<> OnDropComplete, OnOpenComplete;

private:
    void StartDrop();
    Ref<Animator> animator;
    Tween dropping;
};

// Stands beside a Photo, which shows a stage with a camera of its own, apart from the world.
class BoxStage : public Component
{
public:
    // Puts a copy of this model on a new stage, and removes the former one.
    Ref<LootboxModelController> Put(const Ref<SceneObject>& model);
    void Clear();

private:
    void Destroyed() override { Clear(); }

    Ref<SceneObject> _stage;                             // the template of the stage, with the parts "Stand" and "Camera"
    Ref<SceneObject> place;
};

}
