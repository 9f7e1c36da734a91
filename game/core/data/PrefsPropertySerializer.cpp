/*
 * Stores named values in the device's preferences and reads them back. A plain value lies under
 * its own name, while a list is spread over one key per item, numbered from 0. Writing and reading
 * both walk these numbers until the first one that is missing, so they must never have a gap. The
 * kind isn't stored: reading takes it from the default value.
 */
#include "game/core/data/PrefsPropertySerializer.h"
#include "engine/base/Text.h"
#include "engine/storage/Preferences.h"

namespace core {

namespace {
// The third item of a list "scores" lies under "scores:2".
std::string ItemKey(const std::string& name, int index) { return Format("{0}:{1}", name, index); }

// Returns whether the value was of a kind that can be stored, so that the caller can count the
// items it wrote.
bool Write(const std::string& key, const Value& value)
{
    if (auto number = value.As<int>())
        StoredPreferences().Set(key, *number);
    else if (auto fraction = value.As<float>())
        StoredPreferences().Set(key, *fraction);
    else if (auto text = value.As<std::string>())
        StoredPreferences().Set(key, *text);
    else
        return false;
    return true;
}
// Deletes the items from number `from` up to the first missing one.
void DeleteItems(const std::string& name, int from)
{
    for (; StoredPreferences().Has(ItemKey(name, from)); from++)
        StoredPreferences().Delete(ItemKey(name, from));
}
// Gives an empty Value for kinds that aren't stored.
Value ReadAs(ValueKind kind, const std::string& key)
{
    switch (kind)
    {
    case ValueKind::Int: return StoredPreferences().Get<int>(key);
    case ValueKind::Float: return StoredPreferences().Get<float>(key);
    case ValueKind::Text: return StoredPreferences().Get<std::string>(key);
    default: return {};
    }
}
}

bool PrefsPropertySerializer::Serialize(const Properties& data, const std::vector<std::string>& changedProperties)
{
    for (const std::string& name : changedProperties)
    {
        auto found = data.find(name);
        if (found == data.end())
        {
            // The value is gone, so its kind is unknown here. The key that exists tells whether it
            // was stored plainly or as a list.
            if (StoredPreferences().Has(name))
                StoredPreferences().Delete(name);
            else
                DeleteItems(name, 0);
        }
        else if (auto items = found->second.As<Value::List>())
        {
            int count = 0;
            // Only written items raise the count. An item of another kind is left out and the next
            // one takes its number, which keeps the numbers without a gap.
            for (const Value& item : *items)
                count += Write(ItemKey(name, count), item);
            // Removes the rest of a longer list stored before. When 3 items replace 5, the numbers
            // 3 and 4 go; otherwise they would be read as part of the new list.
            DeleteItems(name, count);
        }
        else
            Write(name, found->second);
    }
    return true;
}

std::vector<std::string> PrefsPropertySerializer::Deserialize(Properties& data, const std::vector<std::pair<std::string, Value>>& newProperties)
{
    std::vector<std::string> defaults;
    for (auto& [name, value] : newProperties)
    {
        auto items = value.As<Value::List>();
        // Item 0 stands for the whole list, as a list has no key of its own.
        if (!StoredPreferences().Has(name) && !StoredPreferences().Has(ItemKey(name, 0)))
        {
            data[name] = value;
            defaults.push_back(name);
        }
        else if (items)
        {
            // An empty default doesn't tell the kind of its items. They are read as texts then.
            Value::List stored;
            for (int i = 0; StoredPreferences().Has(ItemKey(name, i)); i++)
                stored.push_back(ReadAs(items->empty() ? ValueKind::Text : items->front().Kind(), ItemKey(name, i)));
            data[name] = stored;
        }
        else if (Value stored = ReadAs(value.Kind(), name); stored.Kind() != ValueKind::None)
            data[name] = stored;
        else
            throw std::invalid_argument(Format("PrefsPropertySerializer have no methods to serialize value of type {0}, parameter {1}.", value.Kind(), name));
    }
    return defaults;
}

}
