#pragma once
#include "engine/canvas/widgets/Gauge.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/AbstractWindowController.h"
#include "game/windows/things/BaseItem.h"

namespace windows {

struct BuildingDestroyConfig
{
    std::string ItemId = "";                                     // for analytics
    Sprite Picture = {};                                         // of what is to go
    std::vector<player::Ingredient> Ingredients = {};            // what comes back, before the player's own luck with it
    Handler<> OnYesClick = {}, OnNoClick = {};
};

class ResourcePreviewContentItem : public BaseItem
{
public:
    void Set(const player::Ingredient& stack) { BaseItem::Set(stack, true); }
};

class BuildingDestroyPopupView : public ui::AbstractWindowView
{
public:
    using AbstractWindowView::Show;
    void Show(const BuildingDestroyConfig& config);

    Ref<ui::SimpleButton> btnYes, btnNo, btnClose;
    Ref<Image> imagePicture;
    Ref<SceneObject> labelResource;
    std::vector<Ref<ResourcePreviewContentItem>> resourcePanel;
};

// Whether to tear something down, and what comes back from it. However it is closed, the "no" is told; a "yes" comes after that.
class BuildingDestroyPopupController : public ui::AbstractWindowController<BuildingDestroyPopupView>, public ui::IOpen<BuildingDestroyConfig>
{
public:
    using Config = BuildingDestroyConfig;

    void Open(const Config& config) override { _config = config; }
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;

private:
    void Close(const char* button);
    void OnYesClick();
    void OnNoClick() { Close("no"); }
    void OnCloseClick() { Close("close"); }

    Config _config;
};

}
