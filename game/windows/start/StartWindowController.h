#pragma once
#include "engine/canvas/widgets/InputField.h"
#include "engine/canvas/widgets/Toggle.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/AbstractWindowController.h"

namespace core { enum class ConnectionStatus; enum class PlayerGender; }

namespace windows {

struct StartWindowSettings
{
    Handler<core::PlayerGender> OnGenderChangedCallback = {};
    Handler<> OnStartButtonCallback = {};
    bool isFirst = false;                                        // the player still has to choose a man or a woman
};

// An entry of the news.
class StartNewsItem : public View
{
public:
    void Set(const std::string& title, const std::string& description);
    void Hide();

    Ref<Label> labelTitle, labelDescription;
};

class StartWindowView : public ui::AbstractWindowView
{
public:
    using AbstractWindowView::Hide;
    using AbstractWindowView::Show;
    using News = std::vector<std::pair<std::string, std::string>>; // keys of titles and texts

    void Show(const News& news, bool showGender, const std::string& startBtnText, bool startGender);
    void Hide();
    void Unsubscribe() override;
    void SetConnection(core::ConnectionStatus status);
    // Enables or disables the two buttons.
    void AllowGenderChoice(bool value);
    // Unfolds the news, or folds them up again.
    void ShowNews(Handler<> onComplete);
    // Covers the window with a splash screen, at once or slowly.
    void ShowSplash(Handler<> onComplete, bool instant);
    void SetName(const std::string& value) { inputName->SetText(value); }
    void SelectName() { inputName->Focus(); }

    Ref<ui::SimpleButton> btnShowNews, btnStart, btnName, btnSettings;
    Ref<Toggle> btnMale, btnFemale;
    Ref<Rect> btnArrow, panelGender, rectNewsContainer, rectNewsContainerParent, splash;
    Ref<SceneObject> rectNewsParent, newsPrefab;
    Ref<InputField> inputName;
    Ref<Label> labelStartBtn, labelConnection, labelNewest;
    Color colorOnline, colorOffline;

private:
    static constexpr float CLOSED_SIZE = 100;
    void SetNewsHeight(float value) { rectNewsContainer->Change().height = value; }
    std::vector<Ref<StartNewsItem>> _news;
};

// The first window of the game: the choice of a man or a woman, the player's name, the news, and the start button.
class StartWindowController : public ui::AbstractWindowController<StartWindowView>, public ui::IOpen<StartWindowSettings>
{
public:
    using Settings = StartWindowSettings;

    void Open(const Settings& settings) override { _config = settings; }
    void Show(bool playAnimation, Handler<> onComplete) override;
    void AfterShow() override;
    void AfterHide() override { welcome.Stop(); }
    void Hide(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;
    core::ParameterMap GetOpenParams() const override { return {{"first_start", _config.isFirst}}; }
    // Locks the choice while the turntable moves.
    void OnLock(bool value);

private:
    void OnStartClick();
    void OpenStory();
    void StartGame(bool instant);
    void StartAtOnce() { StartGame(true); }
    void StartSlowly() { StartGame(false); }
    void OnCovered();
    void OnMaleClick(bool value);
    void OnFemaleClick(bool value);
    void Choose(core::PlayerGender gender);
    void OnNameClick() { view->SelectName(); }
    void OnNameChange(const std::string& value);
    void OnSettingsClick();
    void OnShowNewsClick();
    void OnCompleteNews() { _lockNews = false; }
    void OnConnectChange();
    void ChangeUserFps();
    void Welcome();
    bool TellOfLoss();

    Settings _config;
    Tween welcome;
    bool _lockNews = false, _lockGender = false;
};

}
