#pragma once
#include "game/core/IInitializable.h"
#include "game/ui/languages/LocalizationController.h"

namespace ui {

// The game's texts. Labels that were told a key say it again by themselves when the language changes.
//     NotificationHelper::PushInfoUI("notify.ui.no_space");  label->Say("notify.ui.level_up", 12);  Localization::Get("hud.night.finish")
class Localization : public Mortal, public core::IInitializable
{
public:
    // Chooses the language. From here on all labels find their texts.
    void Initialize(Handler<> onInitialize) override;

    // The text of a key in the language that the game speaks; "[key]" when it lacks it, and before the service has started.
    static std::string Get(std::string_view key);
    // None before the service has started.
    static LocalizationController* Controller() { return controller.get(); }
    // Raised after each switch, before labels speak again.
    static inline Event<> OnLanguageChange;

private:
    static inline std::unique_ptr<LocalizationController> controller;
};

}
