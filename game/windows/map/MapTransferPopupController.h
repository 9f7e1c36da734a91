#pragma once
#include "engine/base/DateTime.h"
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "engine/canvas/widgets/Photo.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/AbstractWindowController.h"
#include "game/windows/things/BaseItem.h"

namespace windows {

class BaseStageSettings;

struct MapTransferSettings
{
    Ref<BaseStageSettings> startPoint, finishPoint;
    Handler<> OnRunClick = {}, OnWalkClick = {}, OnCancelClick = {};
    DateTime CloseTime;                                          // when the place closes; the smallest date: never
};

// An item or a creature that can be found there, without a number.
class MapTransferItemPreview : public BaseItem
{
public:
    void Set(const player::Ingredient& ingredient);

    bool showRarity = true;
};
class MapTransferItemGroup : public Component
{
public:
    void Show(const std::vector<player::Ingredient>& ingredients);
    void Hide();

    std::vector<Ref<MapTransferItemPreview>> previews;
};

class MapTransferPopupView : public ui::AbstractWindowView
{
public:
    struct Way
    {
        int energy = 0;
        TimeSpan walk, run;
        DateTime closeTime;
    };
    struct Contents
    {
        std::vector<player::Ingredient> resources, items, enemies;
    };
    using AbstractWindowView::Show;
    void Show(const BaseStageSettings& place, const Way& way, const Contents& contents);
    void Release();
    // Highlights the button for running, or else the one for walking.
    void SetMainWay(bool runs);

    Ref<Rect> panel;
    Ref<Label> labelTitle, labelRun, labelTimeRun, labelTimeWalk;
    Ref<Label> labelDescription;                                 // shown instead of creatures when there are none
    Ref<ui::SimpleButton> btnClose, btnRun, btnWalk;
    Ref<Image> imageLocationIcon;
    Ref<Photo> imageLocationPreview;
    Ref<MapTransferItemGroup> groupResources, groupItems, groupEnemies;
    Color mainColor, plainColor;

private:
    void Update() override { ShowWhatCanBeReached(); }
    void ShowWhatCanBeReached();
    void StandBeside(Rect& place);

    Way _way;
};

// Shows what can be found in a place, and offers to walk or, for energy, to run there.
class MapTransferPopupController : public ui::AbstractWindowController<MapTransferPopupView>, public ui::IOpen<MapTransferSettings>
{
public:
    using Settings = MapTransferSettings;

    void Open(const Settings& settings) override;
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Hide(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;
    // However the popup closes: unless a journey has begun, calls OnCancelClick.
    void Close() override;
    core::ParameterMap GetCloseParams() const override;

private:
    void OnWalkClick();
    void OnRunClick();
    void OnTransferDisableClick();
    float Distance() const;

    Settings _config;
    bool hasBegun = false;                                       // whether the player has begun the journey
};

}
