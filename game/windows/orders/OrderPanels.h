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

// Shows what the order is about. A finger turns it.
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

// What the order is called, what it is for, and how far it is.
class CommonPanel : public ui::InterfaceComponent
{
public:
    void Show(const std::string& titleKey, const std::string& descriptionKey, orders::CollectableStatus status);
    void Hide() override {}
    void Unsubscribe() override {}
    void Release() override {}

    Ref<Label> labelTitle, labelDescription, labelStatus;
};

// What is asked for, beside or below a preview.
class CentralPanel : public View
{
public:
    using OnContent = CollectableContainerComponent::OnContent;
    using OnTransfer = CollectableContainerComponent::OnTransfer;
    // From the moment of its processing on, what lies in it is shown, whatever was asked for.
    void Initialize(std::vector<player::Ingredient> receipt, Ref<player::ContainerModel> order, OnContent onContentChange, OnTransfer onItemTransfer, bool isProcessed);
    void Show() { container->Show(); }
    void Hide() { container->Hide(); }
    void Subscribe(Handler<float> onRotate);
    void Unsubscribe();

    Ref<PreviewPanel> previewPanel;
    std::map<std::string, std::vector<int>> cellsPatter;         // by the number of lines: the cells that show them
    Ref<CollectableContainerComponent> container;
    std::vector<Ref<CollectableCellComponent>> cells;
    int mostWithPreview = 0;                                     // more lines take its place
};

// Process, and wait or pay; then complete.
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
