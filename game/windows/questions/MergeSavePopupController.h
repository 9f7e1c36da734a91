/*
 * Offers two saves as a pair of toggles and reports the choice through the OnSelect that came with
 * the settings. The view has one set of labels for each save. The controller keeps its own copy of
 * the settings, which Show, the events and the final choice all read, so Open must come first.
 */
#pragma once
#include "engine/canvas/widgets/Label.h"
#include "game/run/GameSaveInfo.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/widgets/SimpleToggle.h"
#include "game/ui/windowing/AbstractWindowController.h"

namespace windows {

class MergeSavePopupView : public ui::AbstractWindowView
{
public:
    using AbstractWindowView::Show;
    // A Show declared here hides the base class's overloads, so the using line above is needed to
    // keep them callable on this view.
    void Show(const run::MergeSaveSettings& settings);

    Ref<ui::SimpleButton> btnSelect;
    Ref<ui::SimpleToggle> toggleLocal, toggleCloud;
    Ref<Label> labelPlayerNameCloud, labelPlayerLevelCloud, labelPlayerCurrencyCloud, labelPlayerTimeCloud;
    Ref<Label> labelPlayerNameLocal, labelPlayerLevelLocal, labelPlayerCurrencyLocal, labelPlayerTimeLocal;
};

// Lets the player choose between the save of this device and that of the cloud.
class MergeSavePopupController : public ui::AbstractWindowController<MergeSavePopupView>, public ui::IOpen<run::MergeSaveSettings>
{
public:
    using Settings = run::MergeSaveSettings;

    void Open(const Settings& settings) override { _config = settings; }
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;

private:
    void OnLocal(bool isOn) { OnToggle(isOn, true); }
    void OnCloud(bool isOn) { OnToggle(isOn, false); }
    void OnToggle(bool isOn, bool local);
    void OnSelectClick();
    void Tell(const char* event, core::ParameterMap parameters) const;

    Settings _config;
    // Changes only when a toggle goes on; false stands for the cloud save.
    bool localSelected = true;
};

}
