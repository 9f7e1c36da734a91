/*
 * Keeps a list of recipe ids for each type, in memory and as records in EntitysDb. The constructor
 * fills the lists from the records. After that AddNew and RemoveId change a list and its records
 * together and raise the event with the new length, so a listener needn't count. The queries read
 * the lists alone, and ask ItemsDatabase for the recipe only where a filter depends on its
 * properties.
 */
#include "game/player/craft/NewBlueprintInspector.h"
#include "engine/frame/Tween.h"
#include "game/core/Dependency.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/save/tables/EntitysDb.h"
#include "game/ui/languages/Spelling.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace player {

using config::BlueprintTypes;
using save::EntityDbType;
using save::EntitysDb;

// The records are saved under these names, so with a changed name the marks in existing saves
// would no longer be found. Every type but Build gets the item name.
static const char* ParameterOf(BlueprintTypes type) { return type == BlueprintTypes::Build ? "buildUnseenBpId" : "itemUnseenBpId"; }

NewBlueprintInspector::NewBlueprintInspector()
{
    ItemsDatabase& items = The<ItemsDatabase>();
    for (BlueprintTypes type : {BlueprintTypes::None, BlueprintTypes::Craft, BlueprintTypes::Build})
    {
        std::vector<int>& ids = _newBlueprintIdMap[type];
        // None keeps an empty list. The entry itself is needed, because the const queries use
        // at(), which throws when a key is missing.
        if (type == BlueprintTypes::None)
            continue;
        EntitysDb::GetRecordsByParamName([&](int64_t, EntityDbType, std::string, std::string value) {
            std::optional<int> id = ParseInt(value);
            // Text that isn't a number, repeated ids and ids that neither table knows are left
            // out, so they don't count as new.
            if (id && std::ranges::find(ids, *id) == ids.end() && (items.BlueprintItems().contains(*id) || items.BlueprintBuildings().contains(*id)))
                ids.push_back(*id);
        }, ParameterOf(type));
    }
}

// The level must match exactly: a player who rises from 3 to 5 needs a call for 4 and another for
// 5. AddNew and Notify share this test, so the message names the same recipes that were marked.
static bool IsNewAt(const BlueprintAsset& blueprint, int level) { return blueprint.GetLevel() == level && blueprint.GetBlueprintType() != BlueprintTypes::None && blueprint.IsShow(); }
// Marks the recipes of a level as new. Returns whether there are any, also when all of them were marked before.
template<class T> bool NewBlueprintInspector::AddNew(const T& blueprints, BlueprintTypes type, int level)
{
    std::vector<int>& ids = _newBlueprintIdMap[type];
    bool isAny = false;
    for (const auto& [id, blueprint] : blueprints)
    {
        if (!IsNewAt(*blueprint, level))
            continue;
        isAny = true;
        if (std::ranges::find(ids, id) != ids.end())
            continue;
        EntitysDb::AddRecord(EntityDbType::PLR, ParameterOf(type), ToText(id));
        ids.push_back(id);
    }
    // The event carries the length of the whole list: with 2 old marks and 3 added ones it is 5.
    if (isAny)
        OnNewBlueprintCountChangedEvent.Raise(type, int(ids.size()));
    return isAny;
}
void NewBlueprintInspector::AddBlueprintsByLevel(int level, bool isSilent, float notificationDelay)
{
    ItemsDatabase& items = The<ItemsDatabase>();
    // Both results are computed before they are combined. Joined by || in one expression, the
    // buildings would be skipped whenever there is an item recipe.
    bool isCraft = AddNew(items.BlueprintItems(), BlueprintTypes::Craft, level);
    bool isBuild = AddNew(items.BlueprintBuildings(), BlueprintTypes::Build, level);
    if (!isSilent && (isCraft || isBuild))
        After(notificationDelay, {this, [this, level] { Notify(level); }});
}
// Tells the player the names of the new recipes, but only a few of them, so that he can read them in time.
void NewBlueprintInspector::Notify(int level)
{
    constexpr size_t Most = 3;
    std::vector<std::string> names;
    auto add = [&](const auto& blueprints) {
        for (const auto& [id, blueprint] : blueprints)
            if (IsNewAt(*blueprint, level))
                names.push_back(blueprint->GetLocalizedName());
    };
    // Buildings come first, so they are the last to fall away when the list is cut.
    add(The<ItemsDatabase>().BlueprintBuildings());
    add(The<ItemsDatabase>().BlueprintItems());
    // Four names are all shown. Of five, the first three stay and the added text gets 5 - 3 = 2.
    if (const size_t all = names.size(); all > Most + 1) // a single further name takes no more room than the text about others
    {
        names.resize(Most);
        names.push_back(Format(ui::Localization::Get("notify.ui.new_blueprints.more"), all - Most));
    }
    ui::NotificationHelper::PushInfoUI("notify.ui.new_blueprints", ui::SpellList(names));
}

void NewBlueprintInspector::RemoveId(int id)
{
    // The caller gives no type, so each list is searched, and an id that is in two of them is
    // removed from both.
    for (auto& [type, ids] : _newBlueprintIdMap)
        if (std::erase(ids, id) > 0)
        {
            EntitysDb::DeleteRecord(EntityDbType::PLR, ParameterOf(type), ToText(id));
            OnNewBlueprintCountChangedEvent.Raise(type, int(ids.size()));
        }
}

bool NewBlueprintInspector::HasId(int id, BlueprintTypes type) const
{
    const std::vector<int>& ids = _newBlueprintIdMap.at(type);
    return std::ranges::find(ids, id) != ids.end();
}
int NewBlueprintInspector::GetNewBlueprintsCount(BlueprintTypes type) const { return int(_newBlueprintIdMap.at(type).size()); }

bool NewBlueprintInspector::HasFilterCraft(config::ElementTypes element, BlueprintTypes type, config::CraftPlaceTypes craftPlace) const
{
    const auto& blueprints = The<ItemsDatabase>().BlueprintItems();
    return std::ranges::any_of(_newBlueprintIdMap.at(type), [&](int id) {
        auto found = blueprints.find(id);
        // The item type is a set of bits, and all of them must be within the filter: with filter
        // 6, type 2 passes (2 & ~6 = 0), but type 8 leaves 8 and fails.
        return found != blueprints.end() && (int(found->second->GetItemType()) & ~int(element)) == 0
            && (craftPlace == config::CraftPlaceTypes::Backpack || found->second->GetCraftPlace() == craftPlace);
    });
}
bool NewBlueprintInspector::HasFilterBuild(config::FilterTypes element, BlueprintTypes type) const
{
    const auto& blueprints = The<ItemsDatabase>().BlueprintBuildings();
    return std::ranges::any_of(_newBlueprintIdMap.at(type), [&](int id) {
        auto found = blueprints.find(id);
        return found != blueprints.end() && found->second->GetFilterType() == element;
    });
}

}
