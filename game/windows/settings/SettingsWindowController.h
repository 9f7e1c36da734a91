#pragma once
#include "engine/canvas/widgets/Dropdown.h"
#include "engine/canvas/widgets/InputField.h"
#include "engine/canvas/widgets/Slider.h"
#include "engine/canvas/widgets/Toggle.h"
#include "game/ui/languages/LanguageHelper.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/AbstractWindowController.h"

namespace windows {

class SettingsWindowView : public ui::AbstractWindowView
{
public:
    // Lists the languages by their own names, and selects the current one.
    void CollectLanguages(const std::vector<ui::SystemLanguage>& languages);
    // Shows the current values of all other settings. `consent`: whether the player has privacy options.
    void ConfigWindow(bool consent);
    void ShowQuality(int quality);
    void Unsubscribe() override;

    Ref<Label> labelGraphicQuality, labelPlayerId, labelBuildVersion;
    Ref<InputField> inputPlayerName;
    Ref<Dropdown> dropdownLanguage, dropdownFps;
    Ref<Slider> sliderGraphicQuality;
    Ref<Toggle> toggleMusic, toggleSound, toggleGoogleAttach;
    Ref<ui::SimpleButton> btnPrivacy, btnAbout, btnConsent, btnChangeName, btnRestart, btnRestorePurchase, btnFacebook, btnVk, btnInstagram, btnMail, btnClose;
    Ref<Label> labelSyncOn, labelSyncOff;
};

// The player's settings, his privacy options, links to the makers of the game, and the button for a new game.
class SettingsWindowController : public ui::AbstractWindowController<SettingsWindowView>
{
public:
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;
    void Hide(bool playAnimation, Handler<> onComplete) override;

private:
    void OnLanguageChange(int index);
    void OnQualityChange(float value);
    void OnMusicChange(bool value);
    void OnSoundChange(bool value);
    void OnFpsChange(int index);
    void OnSyncChange(bool value);
    void OnNameSelect(const std::string& text);
    void OnChangeNameClick() { view->inputPlayerName->Focus(); }
    void OnRestartClick();
    void Restart();
    void OnConsent();
    void OnConsentShown();

    std::vector<ui::SystemLanguage> _languages;
    bool _isBlock = false;                                       // the privacy form is open
};

}
