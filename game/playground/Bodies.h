#pragma once
#include "engine/navigation/NavigationAgent.h"
#include "engine/physics/TriggerListener.h"
#include "game/Game.h"

namespace engine { class Collider; }

namespace playground {

// Makes its object's ground: gentle hills that can be seen, walked on and fallen on.
class Hills : public Component
{
private:
    float _size = 40, _height = 0.5f;
    void Created() override;
};

// Builds the ways over everything below it, and then lets the walkers go.
class Ways : public Component
{
public:
    Event<> OnReady;
private:
    void Started() override { Start(Build()); }          // once everything below it is there
    Routine Build();
};

// Opens away from whoever comes, and closes behind the last one.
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

// From here on its limbs are on their own.
void LetGo(SceneObject& body, Vector3 speed);

// Loses all strength after a while, and tumbles on.
class Fainter : public Component
{
private:
    float _seconds = 4;
    Vector3 _speed{0, 0, 1};
    void Enabled() override { After(_seconds, this, &Fainter::Faint); }
    void Faint() { LetGo(Object(), _speed); }
};

// Lets one thing after another fall.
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
