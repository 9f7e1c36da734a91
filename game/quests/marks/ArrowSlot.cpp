/*
 * Hangs copies of the manager's arrow and frame on a part of the canvas, whose order is raised by
 * one meanwhile. Clear lowers it again, so drawing elsewhere begins with Clear to keep the order
 * balanced.
 */
#include "game/quests/marks/ArrowSlot.h"
#include "game/quests/QuestsManager.h"

namespace quests {

using ui::UIArrowTargert;

void ArrowSlot::Draw(const QuestsManager& manager, std::string_view tag, const ArrowPose& pose)
{
    // Notes the count before searching; while an arrow is shown, the count isn't touched.
    if (target || std::exchange(searchedAt, UIArrowTargert::Changes()) == UIArrowTargert::Changes())
        return;
    if (Ref<UIArrowTargert> marked = UIArrowTargert::Find(tag))
        Draw(manager, marked->Place(), pose);
}
void ArrowSlot::Draw(const QuestsManager& manager, Rect& at, const ArrowPose& pose)
{
    Clear();
    target = at;
    at.SetOrder(at.Order() + 1);                         // otherwise the parts beside it would hide the arrow
    arrow = Copy(manager.Arrow(), &at.Object());
    arrow->Set(at, pose.offset, pose.rotation);
}
void ArrowSlot::DrawFramed(const QuestsManager& manager, Rect& at, const ArrowPose& pose)
{
    Draw(manager, at, pose);
    // Only after Draw, whose Clear would destroy the frame.
    frame = Copy(manager.Selector(), &at.Object());
    frame->SetTarget(at);
}
void ArrowSlot::Clear()
{
    if (target)
        target->SetOrder(target->Order() - 1);
    target = nullptr;
    // Lets the next Draw by tag search at once.
    searchedAt = -1;
    if (arrow)
        Destroy(arrow.Object());
    if (frame)
        Destroy(frame.Object());
    arrow = nullptr;
    frame = nullptr;
}

}
