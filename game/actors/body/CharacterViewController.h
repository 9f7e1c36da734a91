/*
 * Holds references to four components of a person and hands them out, so that others need just
 * this one to reach them. It does nothing with them itself.
 */
#pragma once
#include "game/Game.h"

namespace actors {

class ActionController;
class AnimatorController;
class AppearanceController;
class PlayerArmatureController;

// The parts of a person's looks.
class CharacterViewController : public Component
{
public:
    // The type needs its namespace, because inside this class the bare name means the method.
    const Ref<actors::AnimatorController>& AnimatorController() const { return _animatorController; }
    const Ref<actors::ActionController>& ActionController() const { return _actionController; }
    const Ref<actors::AppearanceController>& AppearanceController() const { return _appearanceController; }
    const Ref<PlayerArmatureController>& ArmatureController() const { return _armatureController; }

private:
    Ref<actors::AnimatorController> _animatorController;
    Ref<actors::ActionController> _actionController;
    Ref<actors::AppearanceController> _appearanceController;
    Ref<PlayerArmatureController> _armatureController;
};

}
