#include "engine/base/Text.h"
#include "engine/input/Device.h"
#include "engine/script/Script.h"
#include "game/ui/UIManager.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/toasts/NotificationUI.h"

// Steps of scripts that look at messages.
namespace debug {

// Shows the longest message with others, on a tablet and on phones. All that is seen of them must be readable. Also draws a picture.
static Routine ShowMessages(ScriptWords words)
{
    for (const char* screen : {"1024 768", "1600 720", "1280 720"})
    {
        co_await Until([] { return FindAll<ui::NotificationUI>().empty(); });
        co_await ScriptLine(std::string("screen ") + screen);
        ui::NotificationHelper::PushWarningUI("notify.ui.tasks_done.spring");
        for (const char* key : {"notify.ui.body_to_mail", "notify.ui.night.start", "notify.ui.no_space"})
            ui::NotificationHelper::PushInfoUI(key);
        co_await ScriptLine("wait 2.2");
        co_await ScriptLine(Format("picture build/pictures/messages/{0}-{1}.png", words[0], ThisDevice().width));
        const Vector2 size = ui::UIManager::ScreenSize();
        for (const Ref<ui::NotificationUI>& card : FindAll<ui::NotificationUI>())
            if (const Rect& rect = *Part<Rect>(card.Object()); rect.Opacity() > 0)
                if (const Area whole = rect.OnCanvas(); whole.x < 0 || whole.y < 0 || whole.Right() > size.x || whole.Bottom() > size.y)
                    throw std::runtime_error(Format("on a screen of {0} a message is cut off", screen));
    }
}

static const bool added = (AddScriptStep("messages NAME", ShowMessages), true);

}
