/*
 * Turns an item's model into a line of icons and numbers, and joins it with the item's
 * description. GetItemParameters first replaces a recipe by its product, then tries the model
 * types one after another and hands the match to the method for its kind. Boxes, tools and bottles
 * have no method of their own: they borrow the one for the backpack, attack or food inside them. A
 * model without a match gives an empty text.
 */
#include "game/windows/things/ItemDescriptionHelper.h"
#include "engine/base/Numbers.h"
#include "engine/canvas/letters/Texts.h"
#include "game/config/balance/Blueprint.h"
#include "game/config/balance/Construction.h"

namespace windows {

using namespace config;

// The indices of the icons.
enum class Number { Distance, Damage, Time, Armor, Water, Food, Health = 8, Slots, Energy };

// The forms of the first number in a line, and of all others.
static constexpr const char* First = "<sprite={0} color=#{1}> {2}";
// The leading spaces keep this number apart from the one before it.
static constexpr const char* Next = "     <sprite={0} color=#{1}> {2}";

// The enum's value is the icon's index: Slots follows Health = 8, so a backpack of size 12 gives
// "<sprite=9 color=#E5E5E5> 12" with that colour.
template<class V> static std::string Line(const char* form, Number number, const std::string& color, V value) { return FormatShown(form, int(number), color, value); }

std::string ItemDescriptionHelper::GetItemDescription(const BaseElementModel& model, bool inverse)
{
    std::string parameters = GetItemParameters(model, "E5E5E5"), description = model.getLocalizedDescription();
    // The blank line between the parts stays even if there are no numbers.
    return inverse ? parameters + "\n\n" + description : description + "\n\n" + parameters;
}

std::string ItemDescriptionHelper::GetItemParameters(const BaseElementModel& element, const std::string& iconColor)
{
    auto* blueprint = dynamic_cast<const BaseBlueprintModel*>(&element);
    // Without a target this is null. Each cast below then gives null as well, and the result is an
    // empty text.
    const BaseElementModel* model = blueprint ? blueprint->target.Item : &element;
    if (auto* armor = dynamic_cast<const ArmorModel*>(model))
        return ArmorToString(*armor, iconColor);
    if (auto* backpack = dynamic_cast<const BackpackModel*>(model))
        return BackpackToString(*backpack, iconColor);
    if (auto* food = dynamic_cast<const FoodModel*>(model))
        return FoodToString(*food, iconColor);
    // Only a box that has a backpack shows its slots. Other furniture returns here with an empty
    // text.
    if (auto* furniture = dynamic_cast<const FurnitureModel*>(model))
        return furniture->furnitureType == FurnitureTypes::Box && furniture->Backpack ? BackpackToString(*furniture->Backpack, iconColor) : "";
    // The attack of a tool is described like a weapon, with damage, time and distance.
    if (auto* tool = dynamic_cast<const ToolModel*>(model))
        return tool->Attack ? WeaponToString(*tool->Attack, iconColor) : "";
    if (auto* bottle = dynamic_cast<const TransmuteModel*>(model))
    {
        // A bottle is described by what its use gives, if that is food. The cast also gives null
        // when Use is null.
        auto* drink = dynamic_cast<const FoodModel*>(bottle->Use);
        return drink ? FoodToString(*drink, iconColor) : "";
    }
    if (auto* trap = dynamic_cast<const TrapModel*>(model))
        return TrapToString(*trap, iconColor);
    if (auto* weapon = dynamic_cast<const WeaponModel*>(model))
        return WeaponToString(*weapon, iconColor);
    return "";
}

std::string ItemDescriptionHelper::ArmorToString(const ArmorModel& model, const std::string& iconColor)
{
    std::string text = Line(First, Number::Armor, iconColor, model.armor);
    // Unlike the values of food, a negative number is shown here, too. Only 0 is left out.
    if (model.addHeals != 0)
        text += Line(Next, Number::Health, iconColor, model.addHeals);
    return text;
}
std::string ItemDescriptionHelper::BackpackToString(const BackpackModel& model, const std::string& iconColor) { return Line(First, Number::Slots, iconColor, model.size); }
std::string ItemDescriptionHelper::FoodToString(const FoodModel& model, const std::string& iconColor)
{
    std::string text;
    // Each effect of food appears only when it is above 0, so food without any gives an empty
    // text.
    if (model.heals > 0)
        text += Line(First, Number::Health, iconColor, model.heals);
    // Hunger and thirst are scaled by 100 and rounded: 0.25 is shown as 25. Health and energy are
    // shown as they are.
    if (model.hunger > 0)
        text += Line(Next, Number::Food, iconColor, RoundToInt(model.hunger * 100));
    if (model.thirst > 0)
        text += Line(Next, Number::Water, iconColor, RoundToInt(model.thirst * 100));
    if (model.energy > 0)
        text += Line(Next, Number::Energy, iconColor, model.energy);
    return text;
}
std::string ItemDescriptionHelper::TrapToString(const TrapModel& model, const std::string& iconColor)
{
    // A trap has the same first two numbers as a weapon, but no distance.
    return Line(First, Number::Damage, iconColor, model.attack.damage) + Line(Next, Number::Time, iconColor, model.attack.baseTime);
}
std::string ItemDescriptionHelper::WeaponToString(const WeaponModel& model, const std::string& iconColor)
{
    return Line(First, Number::Damage, iconColor, model.attack.damage) + Line(Next, Number::Time, iconColor, model.attack.baseTime) +
           Line(Next, Number::Distance, iconColor, model.attack.distance);
}

}
