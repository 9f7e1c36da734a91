#include "game/actors/PlayerController.h"
#include "game/config/balance/DataBase.h"
#include "game/core/CurrentGame.h"
#include "game/core/settings/ColorPresets.h"
#include "game/interaction/ActorElements.h"
#include "game/interaction/IInteractionController.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/PlayerManager.h"
#include "game/player/craft/NewBlueprintInspector.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/perks/PerquisiteContainer.h"
#include "game/windows/hud/GameWindowController.h"
#include "game/world/AutoWorkStageComponent.h"
#include "game/world/Here.h"
#include "game/world/HomeStageManager.h"

namespace windows {

COMPONENT(GameWindowView, screenId, playerStatusView, enemyStatusView, _playerInfluencePanel, _enemyInfluencePanel, playerLevelView, virtualJoystick, radar,
          rightControlsView, _workProgress, belt, btnInventory, btnDebug, btnSettings, btnShop, btnCraft, btnBuild, btnSkill, toggleAutomine, _enemyRank)

static player::PlayerManager& Player() { return The<player::PlayerManager>(); }

void GameWindowView::ChangeBelt(Ref<player::ContainerModel> container)
{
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
    std::vector<Ref<Rect>> areas;
    for (SceneObject* part : Object().Children())
        areas.push_back(Part<Rect>(*part));
    return areas;
}

// While the lift brings the player up he can't do anything, and nothing says that he can.
void GameWindowView::Update()
{
    constexpr float Speed = 5;                           // opacity a second
    const Ref<world::HomeStageManagerBase> home = core::Game().GetStage<world::HomeStageManagerBase>();
    Rect& all = *Part<Rect>(Object());
    all.SetOpacity(home && home->IsRiding() ? 0 : MoveTowards(all.Opacity(), 1, Speed * UnscaledDeltaTime()));
}

void GameWindowView::Refresh()
{
    const player::NewBlueprintInspector& news = Player().NewBlueprintInspector();
    btnCraft->SetNotificationCount(news.GetNewBlueprintsCount(config::BlueprintTypes::Craft));
    btnBuild->SetNotificationCount(news.GetNewBlueprintsCount(config::BlueprintTypes::Build));
    int points = Player().Perquisites().PerquisitePointsAttribute().CurrentValue();
    btnSkill->SetActive(points > 0);
    btnSkill->SetNotificationCount(points);
    toggleAutomine.Object().SetActive(bool(world::StageComponentHere<world::AutoWorkStageComponent>()));
    toggleAutomine->GetToggle().SetOnQuietly(Player().Controller() && Player().Controller()->AutoWorkMode());
}

// The weakest foes of a name are of rank 1; 0: it is no foe.
static int RankOf(const actors::ICombatTarget& target)
{
    const Ref<interaction::IInteractionController> who = target.InteractionController();
    const auto* known = who && who->ModelContainer() ? who->ModelContainer()->GetElement<interaction::EnemyConfigProviderInteractionModelElement>() : nullptr;
    if (!known || known->ConfigModel.symbioteType == config::SymbioteTypes::Friendly)
        return 0;
    int first = known->ConfigModel.tier;
    for (const config::EnemyModel& other : The<player::ItemsDatabase>().Source().Enemies)
        if (other.localizationKey == known->ConfigModel.localizationKey)
            first = std::min(first, other.tier);
    return known->ConfigModel.tier - first + 1;
}
void GameWindowView::SetTarget(Ref<actors::ICombatTarget> target)
{
    const int rank = target ? RankOf(*target) : 0;
    _enemyRank->SetActive(rank > 1);
    _enemyRank->GetInChildren<Label>(true)->Say("hud.label.rank", rank);
    enemyStatusView.Object().SetActive(bool(target));
    enemyStatusView->SetPlayerName(target ? target->Description() : "");
    _enemyInfluencePanel->InfluenceContainer = target ? target->InfluencesContainer() : nullptr;
    if (!target)
        enemyStatusView->SetCurrentHeals(1.f, Color(1, 1, 1));
}
void GameWindowView::SetTargetStatus(int current, float normalized)
{
    enemyStatusView->SetCurrentHeals(current);
    enemyStatusView->SetCurrentHeals(normalized, core::Game().Presets().ColorPresets->HealthGradient().At(normalized));
}

}
