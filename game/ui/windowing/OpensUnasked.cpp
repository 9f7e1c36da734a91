#include "game/ui/windowing/OpensUnasked.h"
#include "engine/window/Answers.h"
#include "game/ui/windowing/WindowsManager.h"

namespace ui {

COMPONENT(OpensUnasked, _cover)

void OpensUnasked::Created() { WindowsManager::OnOpenWindow.Add(this, &OpensUnasked::OnOpenWindow); }
void OpensUnasked::OnOpenWindow(Ref<IWindowController> former, Ref<IWindowController>, bool isPopup, bool isOpen)
{
    constexpr float Moment = 0.5f;                               // seconds: it moves into its place, and is seen
    constexpr double Soon = 1.5;                                 // seconds: he waits for it, as at a thing that he stands at
    const bool isAwaited = IsAnsweringFinger() || (!isPopup && SecondsSinceTouch() < Soon);
    const bool isUnasked = isOpen && former && !isAwaited;
    _cover->SetActive(isUnasked);
    const int number = ++opened;
    if (isUnasked)
        After(Moment, {this, [this, number] { if (number == opened) _cover->SetActive(false); }}).SetUnscaled();
}

}
