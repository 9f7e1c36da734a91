#pragma once
#include "game/core/IInitializable.h"
#include "game/ui/languages/LocalizationController.h"

namespace ui {

// The game's texts, by key. Labels that were given a key (Label::Say) change by themselves when the language does.
//     NotificationHelper::PushInfoUI("notify.ui.no_space");  label->Say("notify.ui.level_up", 12);  Localization::Get("hud.night.finish")
class Localization : public Mortal, public core::IInitializable
{
public:
    // Chooses the language and gives all labels their texts.
    void Initialize(Handler<> onInitialize) override;

    // The text of a key in the current language. "[key]" when the language lacks it, and before Initialize.
    static std::string Get(std::string_view key);
    // Empty before Initialize.
    static LocalizationController* Controller() { return controller.get(); }
    // Raised after each change of the language, before the labels change.
    static inline Event<> OnLanguageChange;

private:
    static inline std::unique_ptr<LocalizationController> controller;
};

}
