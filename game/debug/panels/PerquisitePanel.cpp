/*
 * Changes perk points and lets a tester take a perk from a dropdown. GenerateConfig turns the
 * perks of GetPerquisites into texts, and Take finds the chosen one by making the same texts
 * again. Take then raises OnPerqSelect, on which the view runs Refresh, so the dropdown is filled
 * from the new state.
 */
#include "game/debug/panels/PerquisitePanel.h"
#include "game/core/CurrentGame.h"
#include "game/core/settings/ColorPresets.h"
#include "game/player/PlayerManager.h"
#include "game/player/perks/PerquisiteContainer.h"
#include "game/windows/craft/PerkFace.h"

namespace debug {

COMPONENT(PerquisitePanelView)

using player::LimitedIntValueAttribute;
using PerquisitePtr = std::shared_ptr<player::Perquisite>;

void PerquisitePanelView::Open(Ref<BasePanelConfigurator> given, const CellTemplates& cellTemplates)
{
    configurator = dynamic_cast<PerquisitePanelConfigurator*>(given.Get());
    BaseDebugPanel::Open(given, cellTemplates);
    // Refresh goes through Release and Open, so the handler is removed before it is added again.
    if (configurator)
        configurator->OnPerqSelect.Add(this, &PerquisitePanelView::Refresh);
}
void PerquisitePanelView::Release()
{
    if (configurator)
        configurator->OnPerqSelect.Remove(this, &PerquisitePanelView::Refresh);
    BaseDebugPanel::Release();
}

static player::PerquisiteContainer& Perks() { return The<player::PlayerManager>().Perquisites(); }

// The next ranks of the player's perks, and then the first ranks of all others.
static std::vector<PerquisitePtr> GetPerquisites()
{
    std::vector<PerquisitePtr> found;
    // A perk at tier 2 of 3 is offered as tier 3, and one at tier 3 of 3 is left out.
    for (const PerquisitePtr& active : Perks().GetActivePerquisites())
        if (active->GetTier() != active->GetMaxRankTier())
            found.push_back(active->CreateNextRankPerquisite());
    for (const PerquisitePtr& inactive : Perks().GetInactivePerquisites())
        if (inactive->GetTier() == 1)
            found.push_back(inactive);
    return found;
}
static std::string PerqToString(const PerquisitePtr& perk)
{
    std::string color = windows::Hexadecimal(core::Game().Presets().ColorPresets->GetRarityColor(perk->GetRarity()));
    return Format("<color=#{0}>{1} - {2}</color>", color, perk->GetModel().getLocalizedName(), perk->GetTier());
}

static void AddPoints(const std::string& text)
{
    std::optional<int> count = ParseInt(text);
    if (!count)
        return;
    LimitedIntValueAttribute& points = Perks().PerquisitePointsAttribute();
    // The value and its maximum move together: 3 of 5 plus 10 becomes 13 of 15. The maximum passed
    // on is at least 0, even for a large negative entry.
    points.SetValues(points.CurrentValue() + *count, std::max(0, points.MaxValue() + *count));
}
static void ResetPoints() { Perks().PerquisitePointsAttribute().Reset(false); }
void PerquisitePanelConfigurator::Take(const std::string& text)
{
    std::vector<PerquisitePtr> perks = GetPerquisites();
    // The list is made anew on each call, so the perk is found by its text and not by its pointer.
    // If two perks have the same text, the first is taken.
    auto chosen = std::ranges::find(perks, text, PerqToString);
    if (chosen != perks.end())
        Perks().ActivatePerquisite(*chosen);
    // Raised even if no perk matched, so that an outdated dropdown is replaced.
    OnPerqSelect.Raise();
}

BasePanelConfigurator::Configs PerquisitePanelConfigurator::GenerateConfig()
{
    std::vector<std::string> texts;
    for (const PerquisitePtr& perk : GetPerquisites())
        texts.push_back(PerqToString(perk));
    // A negative index becomes a huge size_t and fails the check, like one past the end. Take gets
    // its own copy of the text, because the refresh can drop this handler together with its texts.
    Handler<int> take{this, [this, texts](int index) { if (size_t(index) < texts.size()) Take(std::string(texts[size_t(index)])); }};
    return Rows(ValueButtonDebugConfig("Очки", "0", AddPoints), ButtonDebugConfig("Сбросить очки навыокв", ResetPoints), DropdownButtonDebugConfig("Перки", texts, 0, take));
}

}
