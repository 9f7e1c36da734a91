#pragma once
#include "engine/canvas/pointer/Pointer.h"
#include "engine/canvas/widgets/Photo.h"
#include "game/core/timers/ITimerManager.h"
#include "game/ui/languages/Countdown.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/InterfaceController.h"
#include "game/windows/orders/OrderCells.h"

namespace orders { enum class CollectableStatus; struct ICollectable; }

namespace windows {

// Shows a model of what the order is about. It can be turned with a finger.
class PreviewPanel : public View, public IDrag
{
public:
    void Subscribe(Handler<float> onRotate) { _onRotate = onRotate; }
    void Unsubscribe() { _onRotate = {}; }
    void OnDrag(Pointer& pointer) override { _onRotate(-pointer.delta.x); }

    Ref<Photo> photo;

private:
    void Enabled() override;
    Handler<float> _onRotate;                                    // degrees
};

// The name, description and status of the order.
class CommonPanel : public ui::InterfaceComponent
{
public:
    void Show(const std::string& titleKey, const std::string& descriptionKey, orders::CollectableStatus status);
    void Hide() override {}
    void Unsubscribe() override {}
    void Release() override {}

    Ref<Label> labelTitle, labelDescription, labelStatus;
};

// The cells of the order, and the model beside or above them.
class CentralPanel : public View
{
public:
    using OnContent = CollectableContainerComponent::OnContent;
    using OnTransfer = CollectableContainerComponent::OnTransfer;
    // `isProcessed`: shows the items in the order instead of `receipt`, which can have changed since they were put in.
    void Initialize(std::vector<player::Ingredient> receipt, Ref<player::ContainerModel> order, OnContent onContentChange, OnTransfer onItemTransfer, bool isProcessed);
    void Show() { container->Show(); }
    void Hide() { container->Hide(); }
    void Subscribe(Handler<float> onRotate);
    void Unsubscribe();

    Ref<PreviewPanel> previewPanel;
    std::map<std::string, std::vector<int>> cellsPatter;         // which cells are used, by the number of lines
    Ref<CollectableContainerComponent> container;
    std::vector<Ref<CollectableCellComponent>> cells;
    int mostWithPreview = 0;                                     // with more lines than this, the model is hidden
};

// The buttons of an order: start the work, pay to finish it at once, and complete the order.
class CollectableFooterPanel : public ui::InterfaceComponent
{
public:
    void Show(orders::ICollectable& order);
    void Subscribe(Handler<> onProcess, Handler<> onComplete, Handler<> onBoost);
    void Hide() override;
    void Unsubscribe() override;
    void Release() override {}

    Ref<ui::SimpleButton> btnProcess, btnComplete, btnBoost;
    Ref<Label> labelProcess, labelBoost, labelTimer;
    Ref<SceneObject> transformTimer;

private:
    void Follow(Ref<core::ITimer> timer);
    void OnTimerUpdate(TimeSpan rest, float);
    Ref<core::ITimer> _timer;
    ui::CountdownText countdown;
};

}
