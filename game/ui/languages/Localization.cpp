/*
 * Connects the labels with the current language's texts: Initialize creates the controller, and
 * each language change then passes through Tell.
 */
#include "game/ui/languages/Localization.h"
#include "engine/canvas/letters/Texts.h"

namespace ui {

static void Tell()
{
    Localization::OnLanguageChange.Raise();
    SetTexts([](const std::string& key) { return Localization::Get(key); });
}
void Localization::Initialize(Handler<> onInitialize)
{
    // Must come before SetTexts, because without a controller Get returns only bracketed keys.
    controller = std::make_unique<LocalizationController>(Settings<LocalizationSettings>("/languages"));
    controller->onLanguageChange.Add(Tell);
    SetTexts([](const std::string& key) { return Get(key); });
    onInitialize();
}
std::string Localization::Get(std::string_view key)
{
    return controller ? controller->GetValueByKey(key) : "[" + std::string(key) + "]";
}

}
