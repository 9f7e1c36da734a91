#include "game/windows/hud/TaskFlag.h"
#include "game/core/CurrentGame.h"
#include "game/quests/QuestsManager.h"
#include "game/quests/QuestsProxy.h"
#include "game/quests/marks/QuestTip.h"

namespace windows {

COMPONENT(TaskFlag, _button)

static Ref<quests::QuestTip> Words()
{
    const auto& tasks = core::Game().Quests;
    const bool isAsking = tasks && tasks->Quests && tasks->Quests.Object().IsActive() && tasks->Quests->Tip().HasWords();
    return isAsking ? Ref<quests::QuestTip>(tasks->Quests->Tip()) : nullptr;
}
void TaskFlag::Enabled() { _button->Subscribe({this, &TaskFlag::OnClick}); }
void TaskFlag::Disabled() { _button->UnsubscribeAll(); }
void TaskFlag::Update() { _button.Object().SetActive(bool(Words())); }
void TaskFlag::OnClick()
{
    if (const Ref<quests::QuestTip> words = Words())
        words->Switch();
}

}
