/*
 * Does the display side of the HUD: binding the belt, fading, and showing the counts, auto work
 * and the enemy. Refresh and the setters run when the controller calls them, whereas Update runs
 * by itself and decides from the input manager whether the HUD can be seen.
 */
#include "game/actors/PlayerController.h"
#include "game/actors/targets/AutoWorkStageComponent.h"
#include "game/core/CurrentGame.h"
#include "game/core/input/InputManager.h"
#include "game/core/settings/ColorPresets.h"
#include "game/player/PlayerManager.h"
#include "game/player/craft/NewBlueprintInspector.h"
#include "game/player/perks/PerquisiteContainer.h"
#include "game/windows/hud/GameWindowController.h"
#include "game/world/Here.h"

namespace windows {

COMPONENT(GameWindowView, screenId, playerStatusView, enemyStatusView, _playerInfluencePanel, _enemyInfluencePanel, playerLevelView, virtualJoystick, radar,
          rightControlsView, _workProgress, belt, btnInventory, btnDebug, btnSettings, btnShop, btnCraft, btnBuild, btnSkill, toggleAutomine, overWorld)

static player::PlayerManager& Player() { return The<player::PlayerManager>(); }

void GameWindowView::ChangeBelt(Ref<player::ContainerModel> container)
{
    // The order matters: the belt lets go of the old container before Initialize binds the new
    // one, and only then is it shown and subscribed again.
    belt->Unsubscribe();
    belt->Hide();
    belt->Initialize(container);
    belt->Show();
    belt->Subscribe();
}
void GameWindowView::HideLogic(Handler<> onComplete)
{
    belt->Hide();
    AbstractWindowView::HideLogic(onComplete);
}
std::vector<Ref<Rect>> GameWindowView::GameRaycasters() const
{
    // Only direct children are taken, not the parts inside them, so a new control belongs under
    // one of these or directly under the view.
    std::vector<Ref<Rect>> areas;
    for (SceneObject* part : Object().Children())
        areas.push_back(Part<Rect>(*part));
    return areas;
}

// Hides the HUD while the player can't act, such as in the lift or at the end of a night.
void GameWindowView::Update()
{
    constexpr float Speed = 5;                           // opacity per second
    const Ref<core::InputManager> input = core::Game().InputManager;
    Rect& all = *Part<Rect>(Object());
    // Vanishes at once but returns gradually: from 0 to 1 at 5 per second takes 0.2 seconds.
    // Unscaled time lets it return even while game time is slowed or stopped.
    all.SetOpacity(input && !input->IsGameInputEnable() ? 0 : MoveTowards(all.Opacity(), 1, Speed * UnscaledDeltaTime()));
}

void GameWindowView::Refresh()
{
    const player::NewBlueprintInspector& news = Player().NewBlueprintInspector();
    btnCraft->SetNotificationCount(news.GetNewBlueprintsCount(config::BlueprintTypes::Craft));
    btnBuild->SetNotificationCount(news.GetNewBlueprintsCount(config::BlueprintTypes::Build));
    int points = Player().Perquisites().PerquisitePointsAttribute().CurrentValue();
    // Without points to spend the skill button is hidden altogether, not just its number.
    btnSkill->SetActive(points > 0);
    btnSkill->SetNotificationCount(points);
    // The toggle is offered only on stages that have the component for auto work.
    toggleAutomine.Object().SetActive(bool(world::StageComponentHere<actors::AutoWorkStageComponent>()));
    // Quietly, because the toggle only copies the mode here. A click goes through OnAutomineClick,
    // which reports it and sets the mode.
    toggleAutomine->GetToggle().SetOnQuietly(Player().Controller() && Player().Controller()->AutoWorkMode());
}

void GameWindowView::SetTarget(Ref<actors::ICombatTarget> target)
{
    enemyStatusView.Object().SetActive(bool(target));
    enemyStatusView->SetPlayerName(target ? target->Description() : "");
    _enemyInfluencePanel->InfluenceContainer = target ? target->InfluencesContainer() : nullptr;
    // Back to a full white bar, so that the next enemy doesn't start with the remains of the last
    // one.
    if (!target)
        enemyStatusView->SetCurrentHeals(1.f, Color(1, 1, 1));
}
void GameWindowView::SetTargetStatus(int current, float normalized)
{
    enemyStatusView.Object().SetActive(current > 0);     // a dead enemy stays the target for a moment
    enemyStatusView->SetCurrentHeals(current);
    enemyStatusView->SetCurrentHeals(normalized, core::Game().Presets().ColorPresets->HealthGradient().At(normalized));
}

}
