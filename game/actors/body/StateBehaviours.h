#pragma once
#include "engine/animation/Machine.h"
#include "game/Game.h"

// What the states of people's and creatures' animation machines do besides.
namespace actors {

// Ends the loop of an action: a blow when this state begins, a shot when it is over. This and the next one stand ready: nothing in the game uses them yet.
class ActionEndStateBehaviour : public StateBehaviour
{
private:
    void StateEntered(Animator& animator) override;
    void StateExited(Animator& animator) override;
    bool _isRanged = false;
};

// Draws one of several similar blows.
class RandomAnimationAttack : public StateBehaviour
{
private:
    void MachineEntered(Animator& animator) override { Draw(animator); }
    void StateEntered(Animator& animator) override { Draw(animator); }
    void Draw(Animator& animator) const;
    int _animationCount = 1;
};

// Now and then somebody who stands does something else: scratches, yawns, looks round.
class RandomAnimationIdle : public StateBehaviour
{
public:
    void InitRandomTime();

private:
    void MachineEntered(Animator&) override { InitRandomTime(); }
    void StateUpdated(Animator& animator) override;
    int _animationCount = 1;
    float _randomTimeMin = 3, _randomTimeMax = 9;        // seconds
    float _nextRandomTime = 0;
};

class ResetRandomAnim : public StateBehaviour
{
private:
    void MachineExited(Animator& animator) override;
};

}
