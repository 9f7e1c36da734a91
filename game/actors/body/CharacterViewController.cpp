/*
 * Registers the component with its four references, which have to be filled in from outside, as no
 * code here looks them up.
 */
#include "game/actors/body/CharacterViewController.h"
#include "game/actors/actions/ActionController.h"
#include "game/actors/body/AnimatorController.h"
#include "game/actors/body/AppearanceController.h"
#include "game/actors/body/ArmatureController.h"

namespace actors {

COMPONENT(CharacterViewController, _animatorController, _actionController, _appearanceController, _armatureController)

}
