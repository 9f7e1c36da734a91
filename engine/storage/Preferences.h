#pragma once
#include "engine/frame/Tween.h"
#include <map>
#include <string>
#include <string_view>
#include <variant>

namespace engine {

// Small values that are saved on the device, such as the volume of the music. Changes are written automatically, half a second after
// the first one. When the game is killed before that, the former values stay.
class Preferences : public Mortal
{
public:
    using Value = std::variant<int, float, std::string>;

    // The file is in the data folder.
    explicit Preferences(std::string file);
    ~Preferences() override;
    Preferences(const Preferences&) = delete;
    Preferences& operator=(const Preferences&) = delete;

    bool Has(std::string_view key) const { return values.find(key) != values.end(); }
    // The value, or `fallback` when the key is missing or has a value of another type.
    template<class T> T Get(std::string_view key, T fallback = {}) const
    {
        auto found = values.find(key);
        const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
        return value ? *value : fallback;
    }
    void Set(std::string_view key, Value value);
    void Delete(std::string_view key);
    void DeleteAll();
    // Writes now what has changed.
    void Save();

private:
    // Adds what the file holds to the values that were set before, which count more. False when there is a file that can't be read now; it isn't overwritten.
    bool Read();
    void Changed();

    std::string folder, file;
    std::map<std::string, Value, std::less<>> values;
    bool isRead = false;
    bool changed = false; // there are changes that aren't written yet
    Tween writing;
};

// The preferences of the game, in the present data folder.
Preferences& StoredPreferences();

}
