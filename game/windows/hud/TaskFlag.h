#pragma once
#include "game/ui/widgets/SimpleButton.h"

namespace quests { class QuestTip; }

namespace windows {

// Brightens what is to do; a touch on the words does the same. Without a task it isn't there.
class TaskFlag : public Component
{
    void Enabled() override;
    void Disabled() override;
    void Update() override;
    void OnClick();

    Ref<ui::SimpleButton> _button;
    Ref<ui::SimpleRaycastButton> _words;                 // lies over them as long as they are seen
};

}
