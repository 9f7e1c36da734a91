/*
 * Declares a popup whose texts and button colour come from outside. Open stores the config, and
 * Show passes it on to the view, so Open has to come first. The view keeps the button's previous
 * fill from Show until the controller's Hide restores it.
 */
#pragma once
#include "engine/canvas/widgets/Label.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/AbstractWindowController.h"

namespace windows {

struct WelcomePopupConfig
{
    std::string Title, Message, Footer;                          // the texts themselves, not keys
    Color FooterColor;
};

class WelcomePopupView : public ui::AbstractWindowView
{
public:
    using AbstractWindowView::Show;
    void Show(const std::string& title, const std::string& message, const std::string& footer, Color color);
    // Only meaningful after Show, which stores the colour.
    void RestoreColor() { btnOk->GetButton().SetFill(_normalColor); }

    Ref<Label> labelTitle, labelMessage, labelButton;
    Ref<ui::SimpleButton> btnOk, btnClose;

private:
    Color _normalColor;
};

// Shows a message at the start of the game.
class WelcomePopupController : public ui::AbstractWindowController<WelcomePopupView>, public ui::IOpen<WelcomePopupConfig>
{
public:
    using Config = WelcomePopupConfig;

    // Changes nothing on the screen: a config given while the popup is visible appears at the next
    // Show.
    void Open(const Config& config) override { _config = config; }
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Hide(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;

private:
    Config _config;
};

}
