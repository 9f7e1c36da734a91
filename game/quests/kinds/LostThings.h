#pragma once
#include "game/quests/QuestBehaviour.h"
#include "game/quests/marks/WayMarks.h"

namespace quests {

// Fetch what one has left where one fell, as long as one wears nothing that makes up for it. That comes before all else, after each death. It is done when nothing
// else is left to do.
class FetchThingsQBehaviour : public QuestBehaviour
{
public:
    static bool AreMissed();
    void End() override;
    void SetPropsVisible(bool isVisible) override { marks.SetVisible(isVisible); }
    bool TestStageManager() override;
    bool TestConditions() override;
    bool IsDue() const override { return AreMissed(); }
    bool IsReady() override { return AreMissed(); }
    bool ComesFirst() const override { return true; }
    Ref<SceneObject> Goal() const override;

protected:
    TipWords Words() const override;

private:
    void LateUpdate() override;

    WayMarks marks;
};

}
