// Stands ready: nothing in the game uses it yet.
#pragma once
#include "engine/canvas/lists/ScrollView.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/windows/cells/BaseContainerComponent.h"

namespace windows {

// A container with its name and buttons.
class LootInventoryView : public View
{
public:
    void Open(Ref<player::ContainerModel> model) { container->Initialize(model); }
    void Show();
    void Hide() { container->Hide(); }
    void Subscribe(Handler<> onTakeAllClick, Handler<> onGiveAllClick, Handler<> onSortClick);
    void Unsubscribe();
    void SetLootContainerName(const std::string& name) { labelLootContainerName->SetText(name); }
    void SetInteractable(bool takeAll, bool giveAll);

    Ref<ScrollView> scrollLoot;
    Ref<Label> labelLootContainerName;
    Ref<BaseContainerComponent> container;
    Ref<ui::SimpleButton> btnTakeAll, btnGiveAll, btnSort;
};

}
