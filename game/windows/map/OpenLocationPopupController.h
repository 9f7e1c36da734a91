/*
 * Declares a popup for one place, driven by a config that holds the place and a handler. Open only
 * stores the config, Show reads the texts from its stage, and a click on the show button passes
 * the handler on.
 */
#pragma once
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/AbstractWindowController.h"

namespace windows {

class BaseStageSettings;

struct OpenLocationConfig
{
    Handler<> OnShowClick;                               // called when the popup has closed
    Ref<BaseStageSettings> Stage;
};

class OpenLocationPopupView : public ui::AbstractWindowView
{
public:
    using AbstractWindowView::Show;
    // Takes finished, translated texts, not keys. The using declaration above keeps the Show of
    // the base class visible beside it.
    void Show(Sprite icon, const std::string& name, const std::string& difficulty, const std::string& advice);
    void Clear();

    Ref<Image> imageLocationIcon;
    Ref<Label> labelLocationName, labelLocationDifficulty, labelAdvice;
    Ref<ui::SimpleButton> btnClose, btnShow;
};

// Tells the player that he can now enter another place.
class OpenLocationPopupController : public ui::AbstractWindowController<OpenLocationPopupView>, public ui::IOpen<OpenLocationConfig>
{
public:
    using Config = OpenLocationConfig;

    void Open(const Config& config) override { _config = config; }
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Hide(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;
    core::ParameterMap GetOpenParams() const override;
    core::ParameterMap GetCloseParams() const override;

private:
    // The key of the stage, or an empty text if there is none.
    std::string Place() const;
    void OnShowClick();

    Config _config;
};

}
