#pragma once
#include "game/Game.h"

namespace config { class ArmorModel; class BackpackModel; class BaseElementModel; class FoodModel; class TrapModel; class WeaponModel; }

namespace windows {

// Describes items with texts and numbers. Each number has an icon before it: "<sprite=3 color=#E5E5E5> 4". The label "numbers" of the content kit has
// these icons.
class ItemDescriptionHelper
{
public:
    // The description, an empty line, and the numbers. With `inverse` the numbers come first.
    static std::string GetItemDescription(const config::BaseElementModel& model, bool inverse);
    // For a recipe, the numbers of the item that it makes. Empty when there are none.
    static std::string GetItemParameters(const config::BaseElementModel& model, const std::string& iconColor);

    static std::string ArmorToString(const config::ArmorModel& model, const std::string& iconColor);
    static std::string BackpackToString(const config::BackpackModel& model, const std::string& iconColor);
    static std::string FoodToString(const config::FoodModel& model, const std::string& iconColor);
    static std::string TrapToString(const config::TrapModel& model, const std::string& iconColor);
    static std::string WeaponToString(const config::WeaponModel& model, const std::string& iconColor);
};

}
