#pragma once
#include <functional>
#include <string>

namespace engine {

// Where labels find the texts that they say by key. All visible ones say theirs again; call it whenever the language changes.
void SetTexts(std::function<std::string(const std::string& key)> find);
// The text of a key in the current language, or the key itself. Until somebody gives texts, they are those of the device's language.
std::string Translated(const std::string& key);
// Takes the texts from a file of content: { "craft.take": "Take", … }.
void ReadTexts(const std::string& path);

}
