/*
 * Borrows a bubble from the interface's pool while enabled, and returns it when disabled. The text
 * is kept here as well, so a name set without a bubble appears on the next enabling.
 */
#include "game/actors/body/CharacterNameBillboard.h"
#include "game/core/Dependency.h"
#include "game/ui/UIManager.h"
#include "game/ui/widgets/Bubbles.h"
#include "game/ui/widgets/InworldTransformFollower.h"

namespace actors {

COMPONENT(CharacterNameBillboard)

void CharacterNameBillboard::SetText(std::string value)
{
    text = std::move(value);
    if (bubble)
        bubble->SetName(text);
}
void CharacterNameBillboard::Enabled()
{
    if (Ref<ui::UIManager> interface = core::Dependency::Get<ui::UIManager>())
        bubble = interface->WorldPool().Pop<ui::NameBubble>(core::StringPoolIdentifier("NameBubble"));
    if (!bubble)
        return;
    bubble.Object().Get<ui::InworldTransformFollower>()->SetTarget(&Object());
    bubble->SetName(text);
}
void CharacterNameBillboard::Disabled()
{
    if (bubble)
        bubble->Release();
    // The pool may lend it to another now, whose name a later SetText would overwrite.
    bubble = nullptr;
}

}
