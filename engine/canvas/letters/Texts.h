#pragma once
#include "engine/base/Text.h"
#include <functional>

namespace engine {

// Sets the function that finds the text of a key in the current language. Call it whenever the language changes: all labels then show their texts again, hidden
// ones when they become visible. Before the first call, the texts come from ContentFiles::texts.
void SetTexts(std::function<std::string(const std::string& key)> find);
// The text of a key in the current language, or the key itself.
std::string Translated(const std::string& key);
// The decimal mark of the current language: its text "number.mark", or a point when there is none.
char DecimalMark();
// Like Format, with the decimal mark of the current language. For everything that players read.
template<class... Args> std::string FormatShown(std::string_view pattern, const Args&... arguments)
{
    return FormatWith(pattern, std::initializer_list<TextArgument>{TextArgument(arguments)...}, DecimalMark());
}
// A number that changes with every SetTexts.
int TextsAge();
// Whether it looks like a key, that is lower-case words with dots between them, such as "craft.you_need". Content can give a label a key or the text itself.
bool IsTextKey(std::string_view text);
// Calls SetTexts with the texts of a content file: { "craft.take": "Take", … }.
void ReadTexts(const std::string& path);

}
