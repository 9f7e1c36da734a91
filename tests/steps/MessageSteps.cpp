#include "engine/base/Text.h"
#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/input/Device.h"
#include "engine/script/Script.h"
#include "game/ui/UIManager.h"
#include "game/ui/cells/BaseCellComponent.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/toasts/NotificationUI.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/bag/InventoryFrameController.h"

// Steps of scripts that look at what messages lie over.
namespace debug {

// What one reads of the bag tells of the thing that a question over it names, too.
static bool IsSpared(const SeenWidget& widget)
{
    if (ui::WindowsManager::IsCurrentPopup() && widget.object->GetInParents<windows::InventoryFrameView>())
        return true;
    const bool isRead = widget.kind == "Label" || widget.kind == "Button" || widget.kind == "InputField" || widget.object->Get<ui::BaseCellComponent>();
    return !isRead || widget.object->GetInParents<ui::NotificationUI>();
}
static std::string CoveredByMessages()
{
    int cards = 0;
    std::string covered;
    const std::vector<SeenWidget> seen = SeenWidgets();
    for (const SeenWidget& card : seen)
        if (card.object->Get<ui::NotificationUI>() && ++cards)
        {
            const Area whole = Part<Rect>(*card.object)->OnCanvas();
            const Vector2 screen = ui::UIManager::ScreenSize();
            if (whole.x < 0 || whole.y < 0 || whole.Right() > screen.x || whole.Bottom() > screen.y)
                covered += " the edge of the picture";
            for (const SeenWidget& widget : seen)
                if (const Area both = Overlap(card.area, widget.area); both.width > 1 && both.height > 1 && !IsSpared(widget))
                    covered += "\n  " + widget.path + (widget.text.empty() ? "" : " \"" + widget.text + "\"");
        }
    if (!cards)
        throw std::runtime_error("there is no message");
    return covered;
}
// The longest message comes with another one, on a tablet and on a phone, and they lie over no words, no buttons and no cells.
static Routine SayOverNothing(ScriptWords words)
{
    for (const char* screen : {"1024 768", "1280 720"})
    {
        co_await Until([] { return FindAll<ui::NotificationUI>().empty(); });
        co_await ScriptLine(std::string("screen ") + screen);
        ui::NotificationHelper::PushWarningUI("notify.ui.box.kept");
        ui::NotificationHelper::PushInfoUI("notify.ui.no_space");
        co_await ScriptLine("wait 1.2");
        co_await ScriptLine(Format("picture build/pictures/messages/{0}-{1}.png", words[0], ThisDevice().width));
        if (const std::string covered = CoveredByMessages(); !covered.empty())
            throw std::runtime_error(std::string("on a screen of ") + screen + " a message lies over" + covered);
    }
}

static const bool added = (AddScriptStep("messages NAME", SayOverNothing), true);

}
