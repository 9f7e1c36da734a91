#include "game/ui/windowing/OpensUnasked.h"
#include "engine/window/Answers.h"
#include "game/actors/PlayerController.h"
#include "game/actors/targets/ITarget.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/map/MapTransferPopupController.h"

namespace ui {

COMPONENT(OpensUnasked, _cover)

void OpensUnasked::Created() { WindowsManager::OnOpenWindow.Add(this, &OpensUnasked::OnOpenWindow); }
// The player has gone to a thing that he wanted, and this is what it shows. He lets go of it later: he hears of windows after the interface.
static bool IsAtThing()
{
    const Ref<actors::PlayerController> person = actors::PlayerController::Current();
    return person && dynamic_cast<actors::IWorkTarget*>(person->Target().Get());
}
// It lies over the map, which takes touches all the same.
static bool IsMapBeside(const Ref<IWindowController>& window) { return window && window->GetView().GetInChildren<windows::MapBesideCard>(); }
void OpensUnasked::OnOpenWindow(Ref<IWindowController> former, Ref<IWindowController> now, bool isPopup, bool isOpen)
{
    constexpr float Moment = 0.5f;                               // seconds: it moves into its place, and is seen
    constexpr float Blink = 0.2f;                                // seconds: a hand that answers what it shows comes later
    constexpr double Soon = 1.5;                                 // seconds: he waits for it, as at a thing that he stands at
    const bool isAwaited = IsAnsweringFinger() || (!isPopup && SecondsSinceTouch() < Soon);
    const bool isUnasked = isOpen && former && !isAwaited && !IsMapBeside(now);
    _cover->SetActive(isUnasked);
    const int number = ++opened;
    if (isUnasked)
        After(!isPopup && IsAtThing() ? Blink : Moment, {this, [this, number] { if (number == opened) _cover->SetActive(false); }}).SetUnscaled();
}

}
