#pragma once
#include "engine/canvas/Canvas.h"
#include "engine/canvas/pointer/SeenWidgets.h"
#include "game/ui/languages/LanguageHelper.h"
#include "game/ui/languages/Localization.h"
#include <gtest/gtest.h>
#include <set>

namespace ui {

// Windows on every phone and tablet, in every language.
class Phones
{
public:
    static constexpr std::pair<int, int> Screens[] = {{1280, 720}, {1600, 720}, {1024, 768}, {1920, 1080}};

    // `look` gets the name of the language and the screen, such as "de-1600x720".
    template<class F> static void ForEach(F look)
    {
        for (SystemLanguage language : Localization::Controller()->GetLanguagesList())
            for (auto [width, height] : Screens)
            {
                Localization::Controller()->SetLanguage(language);
                Canvas::SetScreen(width, height);
                look(Format("{0}-{1}x{2}", LanguageHelper::GetLanguageCode(language), width, height));
            }
    }
    // Expects that all texts have room. Each text that has none is reported once, however many windows show it.
    void ExpectRoom(SceneObject& window, const std::string& where)
    {
        for (const std::string& misfit : Part<Canvas>(window)->Misfits())
            if (known.insert(misfit).second)
                ADD_FAILURE() << where << ": " << misfit;
    }

private:
    std::set<std::string> known;
};

// Expects that each widget in view still takes touches 38 units beside its middle, since thumbs cover what they touch.
inline void ExpectThumbsMeetAll(SceneObject& window, const std::string& where)
{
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
            Vector2 pixel = rect.ToScreen(middle + aside);
            if (isCutOff(rect, pixel / Canvas::PixelsPerUnit()) || pixel.x < 0 || pixel.y < 0 || pixel.x >= Canvas::Screen().x || pixel.y >= Canvas::Screen().y)
                continue;
            std::vector<Rect*> under = WidgetsUnder(pixel);
            Ref<IClick> taker = under.empty() ? nullptr : Above<IClick>(&under.front()->Object());
            EXPECT_TRUE(taker && &taker.Object() == &widget.Object()) << widget.Object().Path() << " " << aside.x << " " << aside.y << " " << where;
        }
    }
}

}
