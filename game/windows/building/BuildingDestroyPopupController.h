#pragma once
#include "engine/canvas/widgets/Gauge.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/AbstractWindowController.h"
#include "game/windows/things/BaseItem.h"

namespace windows {

struct BuildingDestroyConfig
{
    std::string ItemId = "";                                     // for analytics
    Sprite Picture = {};                                         // of what will be taken down
    std::vector<player::Ingredient> Ingredients = {};            // the returned material, before BuildingManager::GetSafeResources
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

// Asks whether to take something down, and shows the returned material. Calls OnNoClick whenever it closes, and after that OnYesClick if the answer was yes.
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
