#pragma once
#include "game/Game.h"

namespace windows {

// Shows _mark while the pockets and the backpack have no free cell. Stands on a part that is always active, unlike the mark.
class FullBagMark : public Component
{
    void Enabled() override;
    void Disabled() override;
    void Refresh();
    Ref<SceneObject> _mark;
};

}
