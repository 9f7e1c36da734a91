#pragma once
#include "engine/canvas/Canvas.h"
#include "engine/canvas/pointer/Pointer.h"
#include "engine/canvas/widgets/Gauge.h"
#include "game/Game.h"

namespace actors { struct IInfluencesContainer; }

namespace windows {

// The icon of an influence, with the share of its time that is left. A touch tells its name.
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

// The influences of the player, over his head, or those of the enemy that is his target.
class InfluencePanel : public View, public IStandsOverWorld
{
public:
    // Without a container there are no icons.
    Ref<actors::IInfluencesContainer> InfluenceContainer;

private:
    void Follow() override;

    std::vector<Ref<InfluenceIcon>> icons;
    bool isPlayerTarget = false;
};

}
