/*
 * Lays covers over the buttons and filled cells of a window that closes by itself, for touches
 * that were still meant for them. GoBackUnasked calls Cover before GoBack, because the areas are
 * read from the window while it is still the current one. The covers go when their time is up, or
 * sooner if Update sees that another window has opened.
 */
#include "game/ui/windowing/GoesUnasked.h"
#include "engine/canvas/widgets/Button.h"
#include "game/core/Dependency.h"
#include "game/player/PlayerManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/cells/BaseCellComponent.h"
#include "game/ui/windowing/AbstractWindowController.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/hud/FreeRoom.h"
#include "game/windows/hud/GameWindowController.h"

namespace ui {

COMPONENT(GoesUnasked, _cover)

static std::vector<Area> WhatStaysFree()
{
    // The areas that no cover may touch: the base of the joystick, and in a fight the main button
    // too. Without a game window the list is empty, and everything can be covered.
    std::vector<Area> areas;
    const Ref<UIManager> interface = core::Dependency::Get<UIManager>();
    const Ref<windows::GameWindowView> game = interface ? interface->GameWindowView : nullptr;
    if (!game)
        return areas;
    areas.push_back(Part<Rect>(*game->virtualJoystick.Object().FindPart("base"))->OnCanvas());
    if (core::The<player::PlayerManager>().IsFought())
        areas.push_back(Part<Rect>(*game->rightControlsView.Object().FindPart("mainButton"))->OnCanvas());
    return areas;
}
void GoesUnasked::Cover()
{
    constexpr float Moment = 0.4f, OnTheWay = 2;         // seconds: who has emptied a box is about to close it, as he closes a chest at home
    const Ref<IWindowController> window = WindowsManager::GetCurrentWindow();
    if (!window || !_cover)
        return;
    gone = window;
    // Forgets the window found after an earlier closing; Update has to find the new one.
    under = nullptr;
    std::vector<Ref<SceneObject>> touched;
    for (const Ref<Button>& button : window->GetView().GetAllInChildren<Button>())
        touched.push_back(&button.Object());
    for (const Ref<BaseCellComponent>& cell : window->GetView().GetAllInChildren<BaseCellComponent>())
        if (const player::ItemPtr thing = cell->GetItem(); thing && !thing->IsEmpty())
            touched.push_back(&cell.Object());
    const std::vector<Area> free = WhatStaysFree();
    for (const Ref<SceneObject>& each : touched)
        if (const Area area = Part<Rect>(*each)->OnCanvas(); !windows::IsCovering(area, free))
        {
            const Ref<Rect> cover = Copy(_cover, &Object());
            cover.Object().SetActive(true);
            cover->PlaceAt(area);
            covers.push_back(cover);
            // Unscaled, so that the covers also go while game time stands still.
            After(each->Name() == "btnClose" ? OnTheWay : Moment, {cover.Get(), [cover] { Destroy(cover.Object()); }}).SetUnscaled();
        }
}

// Whoever opens another window meanwhile has seen what happened.
void GoesUnasked::Update()
{
    // Covers whose time was up have been destroyed, and their references are empty now.
    std::erase_if(covers, [](const Ref<Rect>& cover) { return !cover; });
    const Ref<IWindowController> top = WindowsManager::GetCurrentWindow();
    if (covers.empty() || !top)
        return;
    // The closing window can still be on top for a while, and that mustn't count. If A closes over
    // B, `under` becomes B once A is gone, and a window C on top of it then removes the covers.
    if (!under && top != gone)
        under = top;
    if (under && top != under)
        for (const Ref<Rect>& cover : std::exchange(covers, {}))
            Destroy(cover.Object());
}

void GoBackUnasked()
{
    // Without an instance the window just closes, with no covers.
    if (const Ref<GoesUnasked> gone = GoesUnasked::Instance())
        gone->Cover();
    GoBack();
}

}
