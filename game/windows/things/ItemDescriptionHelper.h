#pragma once
#include "game/Game.h"

namespace config { class ArmorModel; class BackpackModel; class BaseElementModel; class FoodModel; class TrapModel; class WeaponModel; }

namespace windows {

// What a thing is, in words and in numbers. Each number stands behind its sign: "<sprite=3 color=#E5E5E5> 4". The kit's label "numbers" has
// those signs.
class ItemDescriptionHelper
{
public:
    // Its description, an empty line, and its numbers; `inverse`: the numbers first.
    static std::string GetItemDescription(const config::BaseElementModel& model, bool inverse);
    // Of a recipe those of what it makes. Empty for what has none.
    static std::string GetItemParameters(const config::BaseElementModel& model, const std::string& iconColor);

    static std::string ArmorToString(const config::ArmorModel& model, const std::string& iconColor);
    static std::string BackpackToString(const config::BackpackModel& model, const std::string& iconColor);
    static std::string FoodToString(const config::FoodModel& model, const std::string& iconColor);
    static std::string TrapToString(const config::TrapModel& model, const std::string& iconColor);
    static std::string WeaponToString(const config::WeaponModel& model, const std::string& iconColor);
};

}
