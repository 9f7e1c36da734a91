#pragma once
#include "game/actors/creatures/EnemyController.h"

namespace playground {

// A creature that follows somebody and stays beside him.
class Companion : public actors::EnemyController
{
public:
    void Accompany(Ref<actors::ITarget> whom);

private:
    void ConstructCombatInteractionModule(player::ActorModelBase& actorModel) override;
};

// Creatures out of a pool that all follow one person, each with its own place beside him.
class Company : public Component
{
private:
    void Started() override;

    Ref<SceneObject> _pool;                              // a template, since creatures need the services that this component starts first
    Ref<actors::ITarget> _person;
    std::vector<std::string> _creatures;
    float _radius = 7;                                   // the distance from which they come
};

}
