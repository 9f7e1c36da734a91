/*
 * Keeps one lookup function for the current language and what depends on it. SetTexts replaces it
 * and makes labels show their texts again; ReadTexts builds it from a file; Translated loads a
 * file by itself if none has been set, that of the device's language or else "en".
 */
#include "engine/canvas/letters/Texts.h"
#include "engine/base/Log.h"
#include "engine/canvas/widgets/Label.h"
#include "engine/input/Device.h"
#include "engine/object/ContentDocuments.h"
#include "engine/object/ContentFiles.h"

namespace engine {

static std::function<std::string(const std::string&)> texts;
static int age = 0;
static char decimalMark = '.';

void SetTexts(std::function<std::string(const std::string& key)> find)
{
    texts = std::move(find);
    // A lookup from ReadTexts returns a missing key itself, 11 characters here, so the length test
    // falls back to a point.
    std::string mark = texts("number.mark");
    decimalMark = mark.size() == 1 ? mark[0] : '.';
    age++;
    for (const Ref<Label>& label : FindAll<Label>()) label->SayAgain();
}
char DecimalMark() { return decimalMark; }
int TextsAge() { return age; }
bool IsTextKey(std::string_view text)
{
    // "craft.take" passes; "Take", "done." and "3.5" don't.
    if (text.empty() || text[0] < 'a' || text[0] > 'z' || text.back() == '.' || text.find('.') == text.npos) return false;
    return text.find_first_not_of("abcdefghijklmnopqrstuvwxyz0123456789._-") == text.npos;
}
std::string Translated(const std::string& key)
{
    if (!texts)
    {
        std::string folder = TheContentFiles().texts + "/", own = folder + ThisDevice().language;
        ReadTexts(ContentDocuments::Get(own).is_object() ? own : folder + "en");
    }
    return texts(key);
}

void ReadTexts(const std::string& path)
{
    std::unordered_map<std::string, std::string> read;
    for (auto& [key, text] : ContentDocuments::Get(path).items())
        if (text.is_string()) read[key] = text.get<std::string>();
        else LogError(path + ": \"" + key + "\" is no text");
    SetTexts([read = std::move(read)](const std::string& key) {
        auto found = read.find(key);
        return found == read.end() ? key : found->second;
    });
}

}
