#pragma once
#include "engine/base/Color.h"
#include "game/config/balance/Element.h"
#include <vector>

// Influences: what affects somebody for a while, such as bleeding, hunger and rage.
namespace config {

enum class InfluenceAffectionType { None, Health, MovementSpeed, Action, ActionSpeed, DamagePower, CritChance, CritDamage };

struct InfluenceEffectModel
{
    InfluenceAffectionType type = InfluenceAffectionType::None;
    float value = 0;
};

class InfluenceModel : public BaseElementModel
{
public:
    float triggerInterval = 0;              // seconds between two losses of health
    float affectTime = 0;                   // seconds; below 0: until something ends it
    std::string wwiseAlias;                 // its name in the names of sounds
    std::string colorHex;
    std::string particleEffectTag;
    std::string iconName;
    Color backgroundColor{0, 0, 0, 0};
    bool damageArmor = false;
    std::vector<InfluenceEffectModel> effects;

    InfluenceModel() : BaseElementModel(ElementTypes::Influence) {}
    void Init(const ElementIndex&) override { ColorChanged(); }
    void FindIcon(const SpriteAtlas& sprites) override;
    // Takes the background from colorHex.
    void ColorChanged();
};

}
