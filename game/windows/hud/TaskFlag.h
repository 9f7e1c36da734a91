#pragma once
#include "game/ui/widgets/SimpleButton.h"

namespace quests { class QuestTip; }

namespace windows {

// Shows what is to do once more, to whoever has read it and wants to know. Without a task it isn't there.
class TaskFlag : public Component
{
    void Enabled() override;
    void Disabled() override;
    void Update() override;
    void OnClick();

    Ref<ui::SimpleButton> _button;
};

}
