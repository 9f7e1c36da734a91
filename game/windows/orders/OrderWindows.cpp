/*
 * Runs the windows that put an order beside the player's inventory. Open only stores the config
 * and binds the change callback; Show then opens and shows both halves before the base class shows
 * the window, and Hide takes them down in the same order. Open must therefore come before Show.
 */
#include "game/windows/orders/OrderWindows.h"
#include "game/orders/ICollectable.h"

namespace windows {

COMPONENT(CollectableWindowView, screenId, collectable, inventory, btnClose)
COMPONENT(ElevatorWindowView, screenId, collectable, inventory, btnClose)
COMPONENT(TradeWindowView, screenId, collectable, inventory, btnClose)
WINDOW(CollectableWindowController)
WINDOW(ElevatorWindowController)
WINDOW(TradeWindowController)

template<class T> void BaseCollectableWindowController<T>::Open(const orders::CollectableConfig& config)
{
    Config = config;
    OnCollectableChange = {this, &BaseCollectableWindowController::OnChange};
}
template<class T> void BaseCollectableWindowController<T>::Subscribe()
{
    this->view->collectable->Subscribe();
    this->view->inventory->Subscribe();
    this->view->btnClose->Subscribe({this, &BaseCollectableWindowController::OnCloseClick});
    ui::AbstractWindowController<T>::Subscribe();
}
template<class T> void BaseCollectableWindowController<T>::Show(bool playAnimation, Handler<> onComplete)
{
    // Both halves are opened before either is shown, so each has its data when the first cells
    // appear.
    this->view->collectable->Open(Config.Collectable, OnCollectableChange, Config.BaseId);
    this->view->inventory->Open();
    this->view->collectable->Show();
    this->view->inventory->Show();
    ui::AbstractWindowController<T>::Show(playAnimation, onComplete);
}
template<class T> void BaseCollectableWindowController<T>::Hide(bool playAnimation, Handler<> onComplete)
{
    // Comes first, while the cells of both halves are still shown.
    Inventory::LetGo();
    this->view->collectable->Hide();
    this->view->inventory->Hide();
    ui::AbstractWindowController<T>::Hide(playAnimation, onComplete);
}
template<class T> void BaseCollectableWindowController<T>::OnCloseClick()
{
    // The callback is dropped before the window goes back; the next Open binds it again.
    OnCollectableChange = {};
    ui::GoBack();
}
template<class T> core::ParameterMap BaseCollectableWindowController<T>::GetOpenParams() const
{
    return {{"id", Config.Collectable->GetModel().GetId()}, {"status", std::string(NameOf(Config.Collectable->GetStatus()))}};
}

}
