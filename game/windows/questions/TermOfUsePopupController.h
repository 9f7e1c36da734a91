#pragma once
#include "engine/canvas/widgets/Toggle.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/AbstractWindowController.h"

namespace windows {

// Stands in the first scene, above whatever covers that while the game starts.
class TermOfUsePopupView : public ui::AbstractWindowView
{
public:
    void Subscribe(Handler<> onConfirmClick, Handler<> onPrivacyClick, Handler<> onTermClick);
    void Unsubscribe() override;

    Ref<ui::SimpleButton> buttonConfirm, buttonPrivacy, buttonTerm;
    Ref<Toggle> toggleAccept;

private:
    void ShowLogic(Handler<> onComplete) override;
    // Who hasn't agreed can't go on.
    void OnToggleClick(bool value) { buttonConfirm->SetInteractable(value); }
};

// Asks for the terms of use before anything else has started, and can't be closed. There are no other windows yet, so it shows itself.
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
