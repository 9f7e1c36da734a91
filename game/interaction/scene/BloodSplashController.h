#pragma once
#include "game/Game.h"

namespace engine { class DecalRenderer; class Label; }

namespace interaction {

// Blood on the ground: it spreads slowly, and is gone once nobody looks.
class BloodSplashController : public Component
{
    void Enabled() override;
    void Disabled() override;
    void Update() override;
    void SetSize(float value) { size = value; Spread(); }
    void Spread();

    Ref<DecalRenderer> _projection;
    Tween spreading;
    float size = 1;
};

// The name over somebody's head.
class CharacterNameBillboard : public Component
{
public:
    const std::string& Text() const;
    void SetText(const std::string& value);

private:
    Ref<Label> _textComponent;
};

}
