#pragma once
#include "engine/canvas/Canvas.h"
#include "engine/canvas/pointer/Pointer.h"
#include "engine/canvas/widgets/Gauge.h"
#include "game/Game.h"

namespace actors { struct IInfluencesContainer; }

namespace windows {

// Something that works on somebody, and how long it still will. Touched, it says what it is.
class InfluenceIcon : public View, public IClick
{
public:
    void SetName(const std::string& key) { name = key; }
    void SetSprite(Sprite value) { influenceIcon->SetSprite(value); }
    void SetProgress(float value) { bgProgressImage->SetFill(value); }
    void SetInfluenceColor(Color value) { bgProgressImage->SetColor(value); }

private:
    void OnPointerClick(Pointer&) override;

    Ref<Image> influenceIcon;
    Ref<Ring> bgProgressImage;
    std::string name;
};

// All that works on the player, over his head, or on his foe.
class InfluencePanel : public View, public IStandsOverWorld
{
public:
    // None: it is empty.
    Ref<actors::IInfluencesContainer> InfluenceContainer;

private:
    void Follow() override;

    std::vector<Ref<InfluenceIcon>> icons;
    bool isPlayerTarget = false;
};

}
