#pragma once
#include "game/Game.h"

namespace ui { class NameBubble; }

namespace actors {

// Stands over somebody's head, and shows his name there.
class CharacterNameBillboard : public Component
{
public:
    const std::string& Text() const { return text; }
    void SetText(std::string value);

private:
    void Enabled() override;
    void Disabled() override;

    std::string text;
    Ref<ui::NameBubble> bubble;                          // on the interface's layer over the world
};

}
