/*
 * Keeps values in a map and copies them to a JSON file. A change starts a timer that calls Save,
 * and the destructor saves what is left. Save first repeats a Read that has failed, so that values
 * still in the file aren't lost. The folder is remembered at construction, so a later
 * SetDataFolder doesn't redirect this object.
 */
#include "engine/storage/Preferences.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include <filesystem>
#include <nlohmann/json.hpp>

namespace engine {

using nlohmann::json;

Preferences::Preferences(std::string name) : folder(DataFolder().Path()), file(std::move(name)) { Read(); }
Preferences::~Preferences() { Save(); }

bool Preferences::Read()
{
    Folder data(folder);
    if (isRead || !data.Has(file)) return isRead = true;
    try
    {
        // The text is parsed completely before the first value is added. Whole numbers are tested
        // first because is_number accepts them, too: 3 becomes an int, 3.0 a float. Other types
        // are skipped.
        for (auto& [key, value] : json::parse(data.Read(file)).get<json::object_t>())
            if (value.is_number_integer()) values.emplace(key, value.get<int>());
            else if (value.is_number()) values.emplace(key, value.get<float>());
            else if (value.is_string()) values.emplace(key, value.get<std::string>());
    }
    catch (const json::exception& error)
    {
        // The damaged file is kept, since somebody may still be able to read it.
        std::error_code none;
        std::filesystem::rename(data.Of(file), data.Of(file + ".broken"), none);
        LogError(data.Of(file) + " is put aside as .broken: " + error.what());
    }
    catch (const FileError& error)
    {
        LogError(error.what());
        return false;
    }
    return isRead = true;
}

void Preferences::Set(std::string_view key, Value value)
{
    auto found = values.find(key);
    if (found == values.end()) values.emplace(key, std::move(value));
    else if (found->second != value) found->second = std::move(value);
    else return;
    Changed();
}
void Preferences::Delete(std::string_view key)
{
    auto found = values.find(key);
    if (found == values.end()) return;
    values.erase(found);
    Changed();
}
void Preferences::DeleteAll()
{
    values.clear();
    isRead = true;                                       // what the file holds is deleted, too
    Changed();
}

void Preferences::Save()
{
    if (!changed || !Read()) return;
    json document = json::object();
    for (auto& [key, value] : values) std::visit([&, &key = key](const auto& held) { document[key] = held; }, value);
    try
    {
        // Without "replace", a text that isn't valid UTF-8 would throw a json exception, which the
        // catch below doesn't take.
        Folder(folder).Write(file, document.dump(2, ' ', false, json::error_handler_t::replace));
        changed = false;
    }
    catch (const FileError& error) { LogError(error.what()); }
}

void Preferences::Changed()
{
    changed = true;
    // A running timer isn't restarted: changes after 0, 0.2 and 0.4 seconds are written together
    // at 0.5.
    if (!writing.IsRunning()) writing = After(0.5f, this, &Preferences::Save).SetUnscaled();
}

// The reference is valid until a call after the data folder has changed, so ask again instead of
// keeping it.
Preferences& StoredPreferences()
{
    static std::unique_ptr<Preferences> stored;
    static std::string folder;
    if (!stored || folder != DataFolder().Path())
    {
        stored.reset(); // first, so that its changes are written to the old folder
        folder = DataFolder().Path();
        stored = std::make_unique<Preferences>("preferences.json");
    }
    return *stored;
}

}
