#pragma once
#include "engine/canvas/Canvas.h"
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "game/Game.h"

namespace actors {

// How far the player's work is, over his head. It counts by itself.
class WorkProgressController : public View, public IStandsOverWorld
{
public:
    // In seconds.
    void Begin(float time);
    void End();
    float Progress() const { return _progress; }
    void SetProgress(float value);

private:
    void Created() override;
    void Update() override;
    void Follow() override;

    Ref<Bar> _progressBar;
    Ref<Label> _progressValue;
    float _workTime = 0, _timer = 0, _progress = 0;
};

}
