#include "engine/canvas/letters/Texts.h"
#include "engine/base/Log.h"
#include "engine/canvas/widgets/Label.h"
#include "engine/input/Device.h"
#include "engine/object/ContentDocuments.h"

namespace engine {

static std::function<std::string(const std::string&)> texts;

void SetTexts(std::function<std::string(const std::string& key)> find)
{
    texts = std::move(find);
    for (const Ref<Label>& label : FindAll<Label>()) label->SayAgain();
}
std::string Translated(const std::string& key)
{
    if (!texts) ReadTexts(ContentDocuments::Get("/texts/" + ThisDevice().language).is_object() ? "/texts/" + ThisDevice().language : "/texts/en");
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
