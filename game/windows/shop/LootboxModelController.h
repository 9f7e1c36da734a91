#pragma once
#include "game/Game.h"

namespace engine { class Animator; class Camera; }

namespace windows {

// Stands on the model of a box: it drops with a thud, and its lid opens. Its animation machine says when either has happened.
class LootboxModelController : public Component
{
public:
    void Drop();
    void Open(Handler<> onComplete);
    // Another one drops before it opens.
    void OpenNext(Handler<> onComplete);
    // ---- for its clips
    void OnDrop() { std::exchange(OnDropComplete, {})(); }
    void OnOpen() { std::exchange(OnOpenComplete, {})(); }

    Handler<> OnDropComplete, OnOpenComplete;

private:
    void StartDrop();
    Ref<Animator> animator;
    Tween dropping;
};

// Beside a Photo: shows a place of its own beside the world, with a camera before it.
class BoxStage : public Component
{
public:
    // The former one goes.
    Ref<LootboxModelController> Put(const Ref<SceneObject>& model);
    void Clear();

private:
    void Destroyed() override { Clear(); }

    Ref<SceneObject> _stage;                             // its template; "Stand" and "Camera" are parts of it
    Ref<SceneObject> place;
};

}
