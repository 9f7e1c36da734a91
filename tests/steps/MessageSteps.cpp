#include "engine/base/Text.h"
#include "engine/input/Device.h"
#include "engine/script/Script.h"
#include "game/ui/UIManager.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/toasts/NotificationUI.h"

// Steps of scripts that look at messages.
namespace debug {

// The longest message comes with another one, on a tablet and on a phone: both can be read whole, and there is a picture of them.
static Routine ShowMessages(ScriptWords words)
{
    for (const char* screen : {"1024 768", "1280 720"})
    {
        co_await Until([] { return FindAll<ui::NotificationUI>().empty(); });
        co_await ScriptLine(std::string("screen ") + screen);
        ui::NotificationHelper::PushWarningUI("notify.ui.tasks_done.spring");
        ui::NotificationHelper::PushInfoUI("notify.ui.no_space");
        co_await ScriptLine("wait 1.2");
        co_await ScriptLine(Format("picture build/pictures/messages/{0}-{1}.png", words[0], ThisDevice().width));
        const Vector2 size = ui::UIManager::ScreenSize();
        const std::vector<Ref<ui::NotificationUI>> cards = FindAll<ui::NotificationUI>();
        if (cards.size() < 2)
            throw std::runtime_error(Format("on a screen of {0} there are {1} messages", screen, cards.size()));
        for (const Ref<ui::NotificationUI>& card : cards)
            if (const Area whole = Part<Rect>(card.Object())->OnCanvas(); whole.x < 0 || whole.y < 0 || whole.Right() > size.x || whole.Bottom() > size.y)
                throw std::runtime_error(Format("on a screen of {0} a message is cut off", screen));
    }
}

static const bool added = (AddScriptStep("messages NAME", ShowMessages), true);

}
