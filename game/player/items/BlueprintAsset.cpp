/*
 * Answers for a recipe's name, picture and type with those of the item it makes, and works out
 * crafting time and order size. Ingredients, level and time factor are asked for at each call, so
 * a change in them shows at once.
 */
#include "game/player/items/BlueprintAsset.h"
#include "engine/base/Numbers.h"
#include "game/core/Dependency.h"
#include "game/player/PlayerManager.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/items/Qualities.h"
#include "game/player/numbers/ActorAttributes.h"

namespace player {

Sprite BlueprintAsset::GetSprite() const { return Made().getSprite(); }
std::string BlueprintAsset::GetNameKey() const { return Made().getNameKey(); }
std::string BlueprintAsset::GetElementName() const { return Made().getElementName(); }
std::string BlueprintAsset::GetDescriptionKey() const { return Made().getDescriptionKey(); }
std::string BlueprintAsset::GetLocalizedName() const { return NameWithQuality(Made()); }
std::string BlueprintAsset::GetLocalizedDescription() const { return Made().getLocalizedDescription(); }
config::ElementTypes BlueprintAsset::GetItemType() const { return Made().baseType; }
std::vector<Ingredient> BlueprintAsset::GetIngredients() const { return The<ItemsDatabase>().GetIngredientAmount(*this); }
bool BlueprintAsset::IsReached() const { return GetLevel() <= The<PlayerManager>().LevelAttribute().CurrentValue(); }

// Target and model are kept as references and have to outlive the recipe.
CraftBlueprintAsset::CraftBlueprintAsset(const config::CraftBlueprintModel& model, const ItemAsset& target)
    : BlueprintAsset(model), _target(target), _blueprint(model), _craftPlaceFilterSet(PropertyFilterKey::CRAFT_PLACE, int(model.craftPlace)) {}

// With a stack size of 20 and 6 pieces at once, 20 / 6 gives 3. The inner max prevents a division
// by 0; the outer one allows one round even when that makes more than a stack.
int CraftBlueprintAsset::MostInAnOrder() const { return std::max(_target.GetStackSize() / std::max(GetAmount(), 1), 1); }
int CraftBlueprintAsset::GetTime() const
{
    Ref<PlayerManager> player = core::Dependency::Get<PlayerManager>();
    // Without a player the factor is 1. A factor of 0.8 turns 50 seconds into 40.
    float factor = player ? player->Properties()[ActorPropertyType::CraftTimeFactor].GetValue(_craftPlaceFilterSet) : 1;
    return RoundToInt(factor * float(_blueprint.creationTime));
}

}
