#pragma once
#include "engine/canvas/widgets/Toggle.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/AbstractWindowController.h"

namespace windows {

// Is in the first scene. Shows itself above the splash screen, which is visible while the game starts.
class TermOfUsePopupView : public ui::AbstractWindowView
{
public:
    void Subscribe(Handler<> onConfirmClick, Handler<> onPrivacyClick, Handler<> onTermClick);
    void Unsubscribe() override;

    Ref<ui::SimpleButton> buttonConfirm, buttonPrivacy, buttonTerm;
    Ref<Toggle> toggleAccept;

private:
    void ShowLogic(Handler<> onComplete) override;
    // The player can only continue when he has accepted the terms.
    void OnToggleClick(bool value) { buttonConfirm->SetInteractable(value); }
};

// Asks the player to accept the terms of use, before anything else has started. Can't be closed otherwise. WindowsManager has no UiRoot yet, so this shows itself.
class TermOfUsePopupController : public ui::AbstractWindowController<TermOfUsePopupView>
{
public:
    void Show();
    void Subscribe() override;
    bool IsConfirmed() const { return isConfirmed; }

private:
    using AbstractWindowController::Show;
    void OnConfirmClick();
    bool isConfirmed = false;
};

}
