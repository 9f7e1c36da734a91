/*
 * Prepares the conditions of perks: Init looks up each filter by id, turns its key into a number
 * and its texts into typed values, and keeps the result for GetFilters. Errors thrown on the way
 * are logged, and loading goes on.
 */
#include "game/config/balance/Perk.h"
#include "engine/base/Text.h"
#include "game/config/balance/PropertyFilterKey.h"
#include "game/config/balance/Search.h"

namespace config {

std::vector<FilterValue> PerquisiteFilterModel::GetObjectList() const
{
    if (list.empty())
        throw std::runtime_error("the filter accepts nothing");
    std::vector<FilterValue> values;
    // All values must have the type of the first one.
    auto convert = [&](auto parse) {
        for (const std::string& text : list)
            if (auto value = parse(text))
                values.push_back(*value);
            else
                throw std::runtime_error("\"" + text + "\" is of another kind than \"" + list[0] + "\"");
    };
    // The first value decides: "axe", "5" stays two texts, while a list that begins with a number
    // throws at "axe". Text comes last because it accepts everything.
    if (ParseBool(list[0]))
        convert(ParseBool);
    else if (ParseInt(list[0]))
        convert(ParseInt);
    else
        values.assign(list.begin(), list.end());
    return values;
}

void PerquisiteModel::Init(const ElementIndex& elements)
{
    _filterList.clear();
    // A filter id of 0 is skipped silently, a missing one is logged by Seek. Both conversions run
    // before push_back, so one that throws leaves no half-made filter behind.
    for (int filter : filters)
        if (const PerquisiteFilterModel* model = filter ? elements.Seek<PerquisiteFilterModel>(filter, *this) : nullptr)
            try { _filterList.push_back({PropertyFilterKey::ConvertFilterNameToId(model->key), model->GetObjectList()}); }
            catch (const std::exception& error) { LogWarning(Format("the game's data: {0} \"{1}\" counts everywhere: {2}", id, name, error.what())); }
}
// Uses iconId in place of the perk's own id; 0 clears the picture.
void PerquisiteModel::FindIcon(const SpriteAtlas& sprites) { Icon = iconId ? sprites.GetSprite(iconId) : Sprite(); }

}
