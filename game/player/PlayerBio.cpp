/*
 * Lets hunger and thirst fall in steps, heals the player at home and refills energy by a timer.
 * StartBio reads the settings and starts BioCoroutine, whose ticks change the attributes. The
 * handlers for hunger and thirst pass new values to ReactToBio, which keeps at most one of two
 * influences for each need. Energy has a path of its own: OnEnergyChanged starts or removes the
 * timer, and the timer calls AddEnergy with the loops that have passed.
 */
#include "engine/base/Numbers.h"
#include "game/actors/PlayerController.h"
#include "game/actors/health/Influences.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/settings/Const.h"
#include "game/player/PlayerManager.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/shop/OfferManager.h"
#include "game/world/Here.h"

// PlayerManager's part for hunger, thirst, healing at home, and the energy for journeys.
namespace player {

using core::Const;
using core::Game;
namespace Tell = services::AnalyticsHelper::Player;

void PlayerManager::StartBio()
{
    const core::Settings& settings = Game().Settings();
    _hungerDecrease = settings.Get<float>("PlayerHungerDecrease");
    _thirstDecrease = settings.Get<float>("PlayerThirstDecrease");
    _bioCircleTime = settings.Get<float>("PlayerBioCicleTime");
    IsBioActive = _controller && _controller->IsOn();
    // The old routine must end first, or a second StartBio would leave two loops running and the
    // needs would fall twice as fast.
    _bioRoutine.Stop();
    _bioRoutine = Start(BioCoroutine());
}
Routine PlayerManager::BioCoroutine()
{
    while (true)
    {
        // While bio is off or the player is dead the loop rests here, and the time spent waiting
        // isn't made up for later.
        co_await Until([this] { return IsBioActive && HealthAttribute().CurrentValue() > 0; });
        auto factor = [this](ActorPropertyType type) { return Properties()[type].GetValue(); };
        float delay = factor(ActorPropertyType::BioTickDelayFactor);
        // The settings hold positive amounts, so the sign is turned here: a factor of 1.5 and a
        // decrease of 2 change hunger by -3.
        HungerAttribute().ChangeCurrentValue(factor(ActorPropertyType::HungerGrowthFactor) * -_hungerDecrease);
        ThirstAttribute().ChangeCurrentValue(factor(ActorPropertyType::ThirstGrowthFactor) * -_thirstDecrease);
        RegenerateHealth();
        co_await Seconds(_bioCircleTime + delay);        // the factor counts as seconds
    }
}
void PlayerManager::RegenerateHealth()
{
    float perTick = Properties()[ActorPropertyType::HealthRegenerationPerTickValue].GetValue();
    if (perTick <= 0 || HealthAttribute().NormalizedValue() >= 1 || !_controller || !world::IsIn(world::StageType::Home))
        return;
    // The gain is measured, not taken from perTick, so that the analytics hear of what health
    // really rose by and of nothing when it didn't.
    const int before = HealthAttribute().CurrentValue();
    _controller->Heal(RoundToInt(perTick), "Regeneration");
    if (int risen = HealthAttribute().CurrentValue() - before; risen > 0)
        Tell::player_heal("HealthRegenerationPerTickValue", risen);
}

// ---------------------------------------------------------------- influences of hunger and thirst

struct PlayerManager::BioSigns
{
    int warning, empty;                                  // influences for a low value, and for 0
    const decltype(Tell::player_hunger)& tell;
};
void PlayerManager::OnHungerChanged(float, float current, float, float) { ReactToBio(current, {Const::INFLUENCE_HUNGER_W, Const::INFLUENCE_HUNGER, Tell::player_hunger}); }
void PlayerManager::OnThirstChanged(float, float current, float, float) { ReactToBio(current, {Const::INFLUENCE_THIRST_W, Const::INFLUENCE_THIRST, Tell::player_thirst}); }

void PlayerManager::ReactToBio(float value, const BioSigns& signs)
{
    constexpr float Low = 0.25f;
    SetUIDirty();
    if (!_influenceContainer)
        return;
    // With a limit of 0.25, a value of 0.25 still gives the warning, 0.26 gives no influence, and
    // 0 or less gives the one for empty.
    int now = value <= 0 ? signs.empty : value <= Low ? signs.warning : 0;
    // This stands before the check for an influence already present, so it happens at each change
    // that leaves the value at 0 or below, not just at the first.
    if (value <= 0)
        if (Ref<shop::OfferManager> offers = core::Dependency::Get<shop::OfferManager>())
            offers->WriteWantTrigger();
    auto is = [](int id) { return [id](const actors::InfluenceBase& influence) { return influence.GetId() == id; }; };
    // What no longer fits is taken away, but the current one is spared. Removing it too would make
    // the check below add and report it anew at each change.
    for (int id : {signs.empty, signs.warning})
        if (id != now)
            _influenceContainer->RemoveInfluences(is(id));
    // Added once and then left alone, so the warning is told when it begins and not at each
    // further drop.
    if (now != 0 && _influenceContainer->GetInfluences(is(now)).empty())
    {
        _influenceContainer->AddInfluence(std::make_shared<actors::InfluenceBase>(now), &*_controller);
        if (now == signs.warning)
            signs.tell();
    }
}

// ---------------------------------------------------------------- energy

// The timer runs only while energy is missing, but also while the game is closed.
void PlayerManager::StartEnergyTimer()
{
    // A running timer is left as it is; setting it up again would also subscribe the handlers a
    // second time.
    if (!IsNeedMoreEnergy() || (_energyTimer && _energyTimer->IsRunning()))
        return;
    _energyTimer = The<core::ITimerManager>().GetOrCreateTimer(Const::ENERGY_TIMER_NAME);
    _energyTimer->Subscribe({}, {this, &PlayerManager::AddEnergy}, {this, &PlayerManager::DropEnergyTimer});
    _energyTimer->Setup({.loops = -1, .local = true, .tickSpan = TimeSpan::FromSeconds(1),
        .loopSpan = TimeSpan::FromSeconds(Game().Settings().Get<float>("EnergyGainIntervalSec"))});
}
void PlayerManager::DropEnergyTimer()
{
    if (!_energyTimer)
        return;
    // These must be the same handlers as in StartEnergyTimer. They are taken off before the drop,
    // since this very method is one of them and could otherwise be called back from it.
    _energyTimer->Unsubscribe({}, {this, &PlayerManager::AddEnergy}, {this, &PlayerManager::DropEnergyTimer});
    _energyTimer->Drop();
    _energyTimer = nullptr;
}
void PlayerManager::RemoveEnergyTimer()
{
    DropEnergyTimer();
    // Removed by name, so it also goes when no pointer to it is held here.
    The<core::ITimerManager>().RemoveTimer(Const::ENERGY_TIMER_NAME);
}
void PlayerManager::AddEnergy(int loops)
{
    if (!IsNeedMoreEnergy())
        return RemoveEnergyTimer();
    float missing = float(EnergyAttribute().MaxValue() - EnergyAttribute().CurrentValue());
    // Several loops may arrive in one call. With 3 energy missing, 1 for each tick and 5 loops,
    // the amount of 5 is cut to 3.
    float amount = Properties()[ActorPropertyType::EnergyRegenerationPerTickValue].GetValue() * float(loops);
    EnergyAttribute().ChangeCurrentValue(RoundToInt(std::clamp(amount, 0.0f, missing)));
}
void PlayerManager::OnEnergyChanged(int previous, int current, int, float)
{
    if (IsNeedMoreEnergy())
        StartEnergyTimer();
    else
        RemoveEnergyTimer();
    // Single points, such as a slow refill gives, aren't reported. From 10 to 11 is passed over;
    // from 10 to 5 is told as -5.
    if (int delta = current - previous; std::abs(delta) >= 2)
        services::AnalyticsHelper::Energy::energy_spend(delta, current);
    SetUIDirty();
}

}
