/*
 * Tests whether a certain place has been visited or a certain night won, and completes the task
 * from within TestConditions if so. That way a task the player has already done is finished as
 * soon as the list reaches it.
 */
#include "game/quests/kinds/AimQuests.h"
#include "game/core/Dependency.h"
#include "game/home/BunkerManager.h"
#include "game/quests/QuestModel.h"
#include "game/run/GameEngine.h"
#include "game/save/PlayerDataDb.h"
#include "game/ui/languages/Localization.h"
#include "game/windows/map/StagePoints.h"

namespace quests {

COMPONENT(SeePlaceQBehaviour, _place)
COMPONENT(WinNightQBehaviour, _night)

// ---------------------------------------------------------------- SeePlaceQBehaviour

bool SeePlaceQBehaviour::IsPossible() const
{
    const auto* known = windows::BaseStageSettings::EntryOf(_place);
    return known && !known->Disabled;
}
int SeePlaceQBehaviour::FromLevel() const
{
    const auto* known = windows::BaseStageSettings::EntryOf(_place);
    // A place without an entry gets a level that no player reaches.
    return known ? known->Level : std::numeric_limits<int>::max();
}
std::string SeePlaceQBehaviour::Subject() const { return ui::Localization::Get(Format("place.{0}.name", core::PlaceName(_place))); }
bool SeePlaceQBehaviour::TestConditions()
{
    const bool wasThere = The<save::PlayerDataDb>().GetInt(windows::BaseStagePoint::CountKeyOf(_place)) > 0;
    if (wasThere)
        Model->SetCompleted(false);
    // SetCompleted has removed this behaviour by now, so the local flag keeps IsReached from being
    // called on it.
    return !wasThere && IsReached();
}
void SeePlaceQBehaviour::OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args)
{
    // Only compares the place; the type is left to the base class.
    if (args.Id == int(_place))
        LeaveHomeLocationQBehaviour::OnTrigger(type, args);
}

// ---------------------------------------------------------------- WinNightQBehaviour

bool WinNightQBehaviour::IsWon() const
{
    const Ref<home::BunkerManager> lift = The<run::GameEngine>().BunkerManager();
    // With _night 3, a value of 3 isn't enough and 4 is. Without a lift nothing counts as won.
    return lift && lift->LevelAttribute().CurrentValue() > _night;
}
bool WinNightQBehaviour::TestConditions()
{
    const bool isWon = IsWon();
    if (isWon)
        Model->SetCompleted(false);
    return !isWon && StartNightQBehaviour::TestConditions();
}

}
