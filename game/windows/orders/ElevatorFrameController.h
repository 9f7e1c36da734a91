#pragma once
#include "game/ui/widgets/NotificationButton.h"
#include "game/windows/orders/BaseCollectableFrameController.h"
#include "game/windows/orders/OrderPanels.h"

namespace home { class BunkerManager; }

namespace windows {

// The lift's level and health, and a button for the perks.
class ElevatorHeader : public View
{
public:
    void Show(const orders::ICollectable& order, const std::string& statusKey);
    void Hide();
    void SetPoints(int count) { btnSkill->SetNotificationCount(count); }

    Ref<Label> labelTitle, labelDescription, labelStatus, labelLevel, labelHeals;
    Ref<Gauge> sliderHeals;
    Ref<ui::NotificationButton> btnSkill;

private:
    void SetHealsValue(int previous, int current, int max, float normalized);
    void Follow(Ref<home::BunkerManager> bunker);
    Ref<home::BunkerManager> _bunker;
};

class ElevatorCentral : public CentralPanel
{
public:
    // `isCap`: the lift can't go any deeper, so the cells are locked.
    void Initialize(const orders::ICollectable& order, OnContent onContentChange, OnTransfer onItemTransfer, bool isCap);
};

// The button that starts the night. While the lift is damaged, also the time until it is repaired, and a button to pay for that.
class ElevatorFooter : public ui::InterfaceComponent
{
public:
    void Show(orders::ICollectable& order);
    void Subscribe(Handler<> onStart, Handler<> onBoost, Handler<> onStartDisable);
    void Hide() override;
    void Unsubscribe() override;
    void Release() override {}

    Ref<ui::SimpleButton> btnStart, btnBoost;
    Ref<Label> labelStart, labelBoost, labelTimer;
    Ref<SceneObject> transformTimer;

private:
    void UpdateState();
    void OnTimerUpdate(TimeSpan rest);
    Ref<home::BunkerManager> _bunker;
    Ref<orders::ICollectable> _collectable;
    ui::CountdownText countdown;
};

class ElevatorFrameView : public ui::InterfaceComponent
{
public:
    void Show(orders::ICollectable& order, const std::string& statusKey);
    void UpdateInfo(orders::ICollectable& order, const std::string& statusKey);
    void Subscribe(Handler<> onSkill, Handler<> onStart, Handler<> onBoost, Handler<> onStartDisable, Handler<float> onRotate);
    void Hide() override;
    void Unsubscribe() override;
    void Release() override {}

    Ref<ElevatorHeader> panelHeader;
    Ref<ElevatorCentral> panelCentral;
    Ref<ElevatorFooter> panelFooter;
};

// The order of the lift, which needs goods to go one floor deeper. Here the player starts the night; the order is only completed when he has won it.
class ElevatorFrameController : public PreviewedFrameController<ElevatorFrameView>
{
public:
    void Open(Ref<orders::ICollectable> collectable, Handler<orders::ICollectable&> onCollectableChange, int baseId) override;
    void Show() override;
    void Subscribe() override;
    void Unsubscribe() override;

private:
    // The key of a text that says why the night can't begin, or that it can.
    const char* GetStatus() const;
    void UpdateInfo();
    void OnContentChange(player::InventoryItem& item);
    void OnItemTransfer(bool put, player::InventoryItem& item) { TellTransfer(*Collectable, put, item); }
    void BunkerManager_OnElevatorHpChangeEvent(int, float) { UpdateInfo(); }

    void OnSkillClick();
    void OnCompleteClick();
    void OnStartDisableClick();
    void OnBoostClick();
};

}
