#pragma once
#include "engine/navigation/NavigationAgent.h"
#include "engine/physics/TriggerListener.h"
#include "game/Game.h"

namespace engine { class Collider; }

namespace playground {

// Gives its object a ground of gentle hills, which can be seen, walked on and fallen on.
class Hills : public Component
{
private:
    float _size = 40, _height = 0.5f;
    void Created() override;
};

// Builds the navigation surface for all objects below it, and then lets the Walkers begin.
class Ways : public Component
{
public:
    Event<> OnReady;
private:
    void Started() override { Start(Build()); }          // not earlier, so that all objects below it exist
    Routine Build();
};

// Opens away from whoever comes, and closes when the last one has left.
class Gate : public Component, public ITriggerListener
{
public:
    Event<bool> OnSwing;
    void TriggerEnter(Collider& who) override;
    void TriggerExit(Collider& who) override;
private:
    Ref<SceneObject> _leaf;
    float _openAngle = 100, _seconds = 0.5f;
    int guests = 0;
    void Swing(float angle);
};

// Walks from point to point, again and again.
class Walker : public Component
{
public:
    int Rounds() const { return rounds; }
private:
    std::vector<Vector3> _points;
    size_t next = 0;
    int rounds = 0;
    Ref<NavigationAgent> agent;
    void Started() override;
    void Begin() { Start(Walk()); }
    Routine Walk();
};

// Ends the animation of a body, and lets its limbs fall with this speed.
void LetGo(SceneObject& body, Vector3 speed);

// Lets its body fall after some seconds.
class Fainter : public Component
{
private:
    float _seconds = 4;
    Vector3 _speed{0, 0, 1};
    void Enabled() override { After(_seconds, this, &Fainter::Faint); }
    void Faint() { LetGo(Object(), _speed); }
};

// Drops one copy of an object after another.
class Rain : public Component
{
private:
    Ref<SceneObject> _drop;
    int _count = 10;
    float _secondsEach = 0.7f;
    void Enabled() override { Start(Fall()); }
    Routine Fall();
};

}
