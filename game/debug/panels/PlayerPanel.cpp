/*
 * Builds sliders for the player's attributes and an input for experience. The values are read
 * once, when the rows are made, and the sliders write straight to the attributes.
 */
#include "game/debug/panels/PlayerPanel.h"
#include "game/player/PlayerManager.h"
#include "game/player/numbers/ActorAttributes.h"

namespace debug {

COMPONENT(PlayerPanelView)

using namespace player;

static void GiveExperience(const std::string& text)
{
    if (std::optional<int> amount = ParseInt(text))
        The<PlayerManager>().IssueExperience(*amount);
}

BasePanelConfigurator::Configs PlayerPanelConfigurator::GenerateConfig()
{
    PlayerManager& player = The<PlayerManager>();
    // The lower end is 1 for health and level, so their sliders don't offer 0.
    auto whole = [](const char* name, int least, auto& attribute) {
        return SliderDebugConfig(name, CellTypes::SliderInt, least, attribute.MaxValue(), attribute.CurrentValue(), 1, {&attribute, &LimitedIntValueAttribute::SetCurrentValue});
    };
    // The upper end comes from the caller, not from the attribute's own maximum as in `whole`.
    auto share = [](const char* name, float most, LimitedFloatValueAttribute& attribute) {
        return SliderDebugConfig(name, CellTypes::SliderFloat, 0.f, most, attribute.CurrentValue(), FLOAT_COEF, {&attribute, &LimitedFloatValueAttribute::SetCurrentValue});
    };
    // Two rows share the label for experience: the first passes the typed amount to
    // IssueExperience, the second sets the current value directly.
    return Rows(whole("Здоровье", 1, player.HealthAttribute()),
                share("Голод", PLAYER_MAX_HUNGER, player.HungerAttribute()),
                share("Жажда", PLAYER_MAX_THIRST, player.ThirstAttribute()),
                whole("Энергия", 0, player.EnergyAttribute()),
                ValueButtonDebugConfig("Опыт", "0", GiveExperience),
                whole("Опыт", 0, player.ExperienceAttribute()),
                whole("Уровень", 1, player.LevelAttribute()));
}

}
