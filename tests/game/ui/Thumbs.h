/*
 * Tries five points on each widget that can be clicked, its middle and 38 units to each side, and
 * expects that a touch there reaches this widget and no other. Points off the screen or cut away
 * by a clipping parent are left out.
 */
#pragma once
#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/canvas/Canvas.h"
#include <gtest/gtest.h>

// Thumbs cover what they touch: 38 units beside its middle each widget that is seen still answers.
inline void ExpectThumbsMeetAll(engine::SceneObject& window, const std::string& where)
{
    using namespace engine;
    // Climbs through all parents, as any of them may clip. A point exactly on the edge counts as
    // cut off.
    auto isCutOff = [](Rect& rect, Vector2 point) {
        for (Rect* above = rect.Above(); above; above = above->Above())
            if (Area area = above->OnCanvas(); above->Where().clips && !(point.x > area.x && point.y > area.y && point.x < area.x + area.width && point.y < area.y + area.height))
                return true;
        return false;
    };
    for (const Ref<IClick>& widget : window.GetAllInChildren<IClick>())
    {
        Rect& rect = *Part<Rect>(widget.Object());
        Vector2 middle = Vector2{rect.Box().width, rect.Box().height} / 2;
        for (Vector2 aside : {Vector2{}, {38, 0}, {-38, 0}, {0, 38}, {0, -38}})
        {
            // ToScreen gives pixels, while the areas of the parents are in canvas units, hence the
            // division below.
            Vector2 pixel = rect.ToScreen(middle + aside);
            if (isCutOff(rect, pixel / Canvas::PixelsPerUnit()) || pixel.x < 0 || pixel.y < 0 || pixel.x >= Canvas::Screen().x || pixel.y >= Canvas::Screen().y)
                continue;
            std::vector<Rect*> under = WidgetsUnder(pixel);
            // The foremost widget may be a mere part of a button, so the nearest clickable one is
            // what counts.
            Ref<IClick> taker = under.empty() ? nullptr : Above<IClick>(&under.front()->Object());
            EXPECT_TRUE(taker && &taker.Object() == &widget.Object()) << widget.Object().Path() << " " << aside.x << " " << aside.y << " " << where;
        }
    }
}
