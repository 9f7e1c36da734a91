/*
 * Prints items and crafting recipes from the item database to the log, one line each. Items are
 * filtered by a part of their localized name, recipes by the bench at which they are made.
 */
#include "engine/base/Text.h"
#include "engine/script/Script.h"
#include "game/core/Dependency.h"
#include "game/player/items/ItemsDatabase.h"

// Steps of scripts that print what the running game can hold and make.
namespace debug {

static player::ItemsDatabase& Catalogue() { return The<player::ItemsDatabase>(); }

// Those whose name has the word in it.
static Routine PrintItems(ScriptWords words)
{
    // Without a word all items are printed. With one, case is ignored on both sides, so WOOD finds
    // an item called Wooden Plank.
    for (const auto& [id, item] : Catalogue().Items())
        if (std::string name = item->GetLocalizedName(); words.empty() || ToLower(name).find(ToLower(words[0])) != name.npos)
            LogInfo(Format("{0} {1}: {2}, tier {3}, {4} in a cell, lasts {5}", id, name, item->GetRarity(), item->GetTier(), item->GetStackSize(), item->GetDurability()));
    co_return;
}

static Routine PrintRecipes(ScriptWords words)
{
    auto bench = ParseEnum<config::CraftPlaceTypes>(words[0]);
    if (!bench)
    {
        std::string known;
        // Each name brings its own leading space, which is why the message below has none after
        // "only".
        for (const auto& [name, place] : EnumNames<config::CraftPlaceTypes>())
            known += " " + std::string(name);
        throw std::invalid_argument(Format("there is no bench called \"{0}\", only{1}", words[0], known));
    }
    // Minus one sets every bit, so as a mask of element types it leaves none out.
    for (const player::CraftBlueprintAsset* recipe : Catalogue().GetBlueprintList(*bench, config::ElementTypes(-1)))
    {
        std::vector<std::string> needed;
        for (const player::Ingredient& ingredient : recipe->GetIngredients())
            needed.push_back(Format("{0} {1}", ingredient.Count, ingredient.Item->GetLocalizedName()));
        LogInfo(Format("level {0}: {1} {2}, {3}, in {4} s, of {5}", recipe->GetLevel(), recipe->GetAmount(), recipe->GetLocalizedName(),
                       recipe->GetTarget().GetRarity(), recipe->GetTime(), Join(needed, ", ")));
    }
    co_return;
}

static const bool added = (AddScriptStep("items [WORD]", PrintItems), AddScriptStep("recipes BENCH", PrintRecipes), true);

}
