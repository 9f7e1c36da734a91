/*
 * Copies labelParent's text to the label on the same object at OnSelect, if both exist.
 */
#include "game/ui/widgets/ParentTextCopy.h"

namespace ui {

COMPONENT(ParentTextCopy, labelParent)

void ParentTextCopy::OnSelect()
{
    if (Ref<Label> own = Object().Get<Label>(); own && labelParent)
        own->SetText(labelParent->Text());
}

}
