/*
 * Shows the last pictures of the story and then a summary of the game. Show picks the variant of
 * the pictures from the worn gear and starts the story; each further step goes through OnNextClick
 * until the view has no next one, and then ShowSummary swaps the panels. Skipping leads straight
 * to the summary. Hide puts the panels back, so that the next opening starts with the story again.
 */
#include "game/windows/night/EndingWindowController.h"
#include "game/core/settings/Const.h"
#include "game/player/PlayerManager.h"
#include "game/player/bunker/BunkerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemAsset.h"
#include "game/run/GameEngine.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/analytics/PlayerCounters.h"
#include "game/ui/windowing/WindowsManager.h"

namespace windows {

COMPONENT(EndingWindowView, panelSummary, panelStory, labelNights, labelHours, labelVoices, labelFalls, labelRest, btnClose)
WINDOW(EndingWindowController)

void EndingWindowView::ShowSummary()
{
    constexpr float FadeTime = 1;
    // Both Next and Skip lead here, so a second call must not restart the fade.
    if (panelSummary.Object().IsActive())
        return;
    save::PlayerDataDb& player = The<save::PlayerDataDb>();
    // The tapes count as heard in any case, so they are added to both numbers. With 20 messages, 5
    // tapes and 12 entries in the list, 17 of 25 are heard and 8 are left; the minimum keeps a
    // longer list from exceeding the total.
    constexpr int tapes = core::Const::RADIO_TAPES_COUNT, voices = core::Const::RADIO_MESSAGES_COUNT + tapes;
    const int heard = std::min(voices, int(player.GetObject<std::vector<int>>(save::PP::RADIO_MESSAGES_LIST).size()) + tapes);
    // The level is one ahead of the nights: level 8 shows 7.
    labelNights->SetText(ToText(The<run::GameEngine>().BunkerManager()->LevelAttribute().CurrentValue() - 1));
    labelHours->Say("window.ending.hours_count", services::PlayerCounters::Playtime() / 60);
    labelVoices->Say("window.ending.voices_count", heard, voices);
    labelFalls->SetText(ToText(player.GetInt(save::PP::DEATH_COUNT)));
    if (heard < voices)
        labelRest->Say("window.ending.rest_voices", voices - heard);
    else
        labelRest->Say("window.ending.rest_nothing");
    panelStory->SetActive(false);
    panelSummary.Object().SetActive(true);
    Animate(panelSummary, &Rect::SetOpacity, 0, 1, FadeTime);
}
void EndingWindowView::Release()
{
    StoryWindowView::Release();
    panelStory->SetActive(true);
    // ShowSummary does nothing while this panel is active, so it has to be switched off here.
    panelSummary.Object().SetActive(false);
}

// He stands there in what he wears: in the set that most of it belongs to.
static std::string GearOfPictures()
{
    using player::EquipmentSlot;
    constexpr const char* Drawn[] = {"leather", "iron", "steel", "alloy", "living"};
    const player::Equipment& worn = The<player::PlayerManager>().Inventory().Equipment();
    std::map<std::string, int> seen;                             // how much of him each set covers
    // The shares add up to 8. Iron on head and legs makes 4 and beats a steel body with 3.
    for (auto [slot, share] : {std::pair(EquipmentSlot::Head, 2), {EquipmentSlot::Body, 3}, {EquipmentSlot::Legs, 2}, {EquipmentSlot::Feet, 1}})
    {
        const std::string name = worn[slot]->ItemAsset().GetElementName();
        const auto set = std::ranges::find_if(Drawn, [&](const char* each) { return name.find(Format("{0}-", each)) != std::string::npos; });
        if (set != std::end(Drawn))
            seen[Format("-{0}", *set)] += share;
    }
    if (seen.empty())
        return "";
    // A single living piece decides for that set, whatever the others weigh. Otherwise the
    // heaviest set wins, and a tie goes to the first in the map's alphabetical order: iron before
    // steel at 3 each.
    return seen.contains("-living") ? "-living" : std::ranges::max_element(seen, {}, [](const auto& each) { return each.second; })->first;
}
void EndingWindowController::Show(bool playAnimation, Handler<> onComplete)
{
    AbstractWindowController::Show(playAnimation, onComplete);
    // Set before the view starts the story, which is told in this variant.
    view->variant = GearOfPictures();
    view->Show({this, &EndingWindowController::OnNextClick});
}
void EndingWindowController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->btnNext->Subscribe({this, &EndingWindowController::OnNextClick});
    view->btnSkip->Subscribe({this, &EndingWindowController::OnSkipClick});
    view->btnClose->Subscribe({this, &EndingWindowController::OnCloseClick});
}
void EndingWindowController::Hide(bool playAnimation, Handler<> onComplete)
{
    view->Release();
    AbstractWindowController::Hide(playAnimation, onComplete);
}
void EndingWindowController::OnNextClick()
{
    if (!view->Next({this, &EndingWindowController::OnNextClick}))
        view->ShowSummary();
}
void EndingWindowController::OnCloseClick()
{
    // Leave runs after the window has been closed, so it works on a copy that doesn't depend on
    // this controller any more.
    NightResultConfig closed = _config;
    ui::WindowsManager::Back();
    closed.Leave();
}

}
