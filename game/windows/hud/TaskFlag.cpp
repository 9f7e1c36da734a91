/*
 * Shows a button while a quest has words to tell, and lays a touch area over those words. Update
 * looks the tip up anew in each frame, and a touch on either goes to OnClick, which brightens it.
 */
#include "game/windows/hud/TaskFlag.h"
#include "game/core/CurrentGame.h"
#include "game/quests/QuestsManager.h"
#include "game/quests/QuestsProxy.h"
#include "game/quests/marks/QuestTip.h"

namespace windows {

COMPONENT(TaskFlag, _button, _words)

static Ref<quests::QuestTip> Words()
{
    const auto& tasks = core::Game().Quests;
    // Tested from the outside in, as each link needs the one before it.
    const bool isAsking = tasks && tasks->Quests && tasks->Quests.Object().IsActive() && tasks->Quests->Tip().HasWords();
    return isAsking ? Ref<quests::QuestTip>(tasks->Quests->Tip()) : nullptr;
}
void TaskFlag::Enabled()
{
    _button->Subscribe({this, &TaskFlag::OnClick});
    _words->Subscribe({this, &TaskFlag::OnClick});
}
void TaskFlag::Disabled()
{
    _button->UnsubscribeAll();
    _words->UnsubscribeAll();
}
void TaskFlag::Update()
{
    const Ref<quests::QuestTip> words = Words();
    _button.Object().SetActive(bool(words));
    const Rect* card = words && words.Object().IsActive() ? Part<Rect>(words.Object()) : nullptr;
    // Words faded to nothing take no touches.
    const bool isSeen = card && card->Opacity() > 0;
    _words.Object().SetActive(isSeen);
    if (!isSeen)
        return;
    Rect& touched = *Part<Rect>(_words.Object());
    // PlaceAt counts from the parent's corner: a card at 300 under a parent at 100 goes to 200.
    const Area there = card->OnCanvas(), window = touched.Above()->OnCanvas(), place{there.x - window.x, there.y - window.y, there.width, there.height};
    if (touched.Box() != place)
        touched.PlaceAt(place);
}
void TaskFlag::OnClick()
{
    if (const Ref<quests::QuestTip> words = Words())
        words->Brighten();
}

}
