/*
 * Decides if a quest can begin, and what its tip says meanwhile. CanBegin stores the results of
 * its tests and SetText stores what the player lacks; the map goal and the texts are then read
 * from these fields, so they are only as fresh as the last calls.
 */
#include "game/quests/QuestBehaviour.h"
#include "engine/base/Text.h"
#include "game/core/Dependency.h"
#include "game/player/PlayerManager.h"
#include "game/player/items/Ingredient.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/quests/QuestsManager.h"
#include "game/quests/marks/QuestTip.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/languages/Spelling.h"

namespace quests {

COMPONENT(QuestBehaviour, _tipLocalizationKey, _awaitTopLocalisationKey, _wrongStageLocalizationKey, _wrongStagePlace, _analyticsKey, _fromLevel, _untilLevel)

QuestsManager& QuestBehaviour::Manager() const { return *Model->Manager; }

void QuestBehaviour::Begin() { Manager().Tip().Object().SetActive(Manager().IsPropsVisible); }
void QuestBehaviour::End()
{
    // The tip belongs to the manager and is shared, so a quest that isn't active must leave it
    // alone.
    if (Model->IsActive)
        Manager().Tip().Object().SetActive(false);
}

static int PlayerLevel() { return The<player::PlayerManager>().LevelAttribute().CurrentValue(); }
bool QuestBehaviour::IsReached() const { return PlayerLevel() >= FromLevel(); }
bool QuestBehaviour::CanBegin()
{
    // The limit is exclusive, and 0 means none: with 10, a player of level 9 can still begin, but
    // at level 10 the quest is dropped.
    if (_untilLevel > 0 && PlayerLevel() >= _untilLevel)
    {
        Model->Drop();
        return false;
    }
    if (!IsPossible())
        return false;
    // Both tests run before they are combined, as WhatToSay needs both results even when the first
    // fails.
    IsStageCompatable = TestStageManager();
    ConditionsIsMet = TestConditions();
    return IsStageCompatable && ConditionsIsMet;
}

// Once the conditions are met only the quest's own place matters; until then, the place where the
// missing things are to be got.
core::StageIDs QuestBehaviour::GoalOnMap() const { return ConditionsIsMet ? _wrongStagePlace : lack.Place; }
std::string QuestBehaviour::WhatToSay() const
{
    if (Object().ActiveSelf())
        return _tipLocalizationKey;
    return ConditionsIsMet && !IsStageCompatable ? _wrongStageLocalizationKey : _awaitTopLocalisationKey;
}
// Such as "you lack 4 leather. The petrol station has leather".
std::string QuestBehaviour::WhatComesFirst() const
{
    if (!IsReached())
        return Format(ui::Localization::Get("quest.needs_level"), FromLevel());
    return lack.Things.empty() ? ui::Localization::Get("quest.needs_time")
                               : Format(ui::Localization::Get("quest.needs"), ui::SpellList(player::SpellEach(lack.Things)), lack.SayWhere());
}
void QuestBehaviour::SetText()
{
    Manager().Speaker = this;
    // Must come before Say, since WhatComesFirst reads it.
    lack = LackOf(Needs());
    Manager().Tip().Say(WhatToSay(), WhatComesFirst(), Subject());
}

}
