#pragma once
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/AbstractWindowController.h"
#include "game/windows/map/MapTransferPopupController.h"

namespace world { class BaseStageSettings; }

namespace windows {

struct OpenLocationConfig
{
    Handler<> OnShowClick;                               // run when the popup has closed
    Ref<world::BaseStageSettings> Stage;
    Ref<Rect> Sign = {};                                 // on the map
    std::vector<Ref<Rect>> Kept = {};                    // signs there that nobody may miss meanwhile
};

class OpenLocationPopupView : public ui::AbstractWindowView
{
public:
    using AbstractWindowView::Show;
    void Show(Sprite icon, const std::string& name, const std::string& difficulty, const std::string& advice);
    // Whoever sees it there needn't be shown it.
    void Follow(Ref<Rect> place, std::vector<Ref<Rect>> others);
    // So many of the marks beside the word are lit.
    void SetDifficulty(int number);
    void Clear();

    Ref<Image> imageLocationIcon;
    Ref<Label> labelLocationName, labelLocationDifficulty, labelAdvice;
    Ref<ui::SimpleButton> btnClose, btnShow;
    Ref<MapBesideCard> beside;
    Ref<Rect> panel;
    std::vector<Ref<Plate>> marks;
    Color litColor, darkColor;

private:
    void Update() override;
    // From the lower edge to where it covers none of them, if there is such a place.
    void GiveWay();
    bool IsSignSeen() const;

    Ref<Rect> sign;
    std::vector<Ref<Rect>> kept;
    Vector2 aside;
    double since = 0;                                    // it is shown
};

// Says that the player can go to another place now.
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
    std::string Place() const;
    void OnShowClick();
    void OnClickBeside(Pointer& pointer);

    Config _config;
};

}
