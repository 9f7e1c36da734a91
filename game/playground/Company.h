#pragma once
#include "game/actors/creatures/EnemyController.h"

namespace playground {

// A creature that has made friends: it goes with somebody, and stays beside him.
class Companion : public actors::EnemyController
{
public:
    void Accompany(Ref<actors::ITarget> whom);

private:
    void ConstructCombatInteractionModule(player::ActorModelBase& actorModel) override;
};

// Creatures out of a pool that all go with one person, each at a place of its own.
class Company : public Component
{
private:
    void Started() override;

    Ref<SceneObject> _pool;                              // a template: creatures need services, which begin here
    Ref<actors::ITarget> _person;
    std::vector<std::string> _creatures;
    float _radius = 7;                                   // they come from there
};

}
