#pragma once
#include "engine/base/Text.h"
#include <functional>

namespace engine {

// Where labels find the texts that they say by key; until somebody tells, that is ContentFiles::texts. All say theirs again,
// those that aren't seen now as soon as they are; call it whenever the language changes.
void SetTexts(std::function<std::string(const std::string& key)> find);
// The text of a key in the current language, or the key itself.
std::string Translated(const std::string& key);
// Between a number's whole part and its fraction: the text "number.mark" of the current language, else a point.
char DecimalMark();
// As Format, for what players read.
template<class... Args> std::string FormatShown(std::string_view pattern, const Args&... arguments)
{
    return FormatWith(pattern, std::initializer_list<TextArgument>{TextArgument(arguments)...}, DecimalMark());
}
// Changes with every SetTexts.
int TextsAge();
// Content may give a label a text itself instead of a key. Keys are lower-case words with dots between, such as "craft.you_need".
bool IsTextKey(std::string_view text);
// Takes the texts from a file of content: { "craft.take": "Take", … }.
void ReadTexts(const std::string& path);

}
