/*
 * Fills a place with beasts and things out of pools and keeps it busy. Started first loads what
 * was saved and places new things only if nothing came back; then three endless routines run side
 * by side, for the hunt, the visitors and the hiding of the pack. The routines share the pools,
 * and Update shows how many objects each pool has in use.
 */
#include "game/playground/Pools.h"
#include "engine/canvas/widgets/Label.h"
#include "game/core/Dependency.h"
#include "game/core/pools/Decal.h"
#include "game/core/pools/Pools.h"
#include "game/interaction/DamageableInteractionModelElement.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/world/StageManager.h"

using namespace core;

namespace playground {

COMPONENT(Beast, _strength)
COMPONENT(Visitor)
COMPONENT(Menagerie, _screen, _pack, _radius)

static PoolsManager& Pools() { return The<PoolsManager>(); }

// ---- beasts and visitors
interaction::ModelContainer Beast::CreateModel(const Value::List* data)
{
    // A saved strength wins if it can be read, so "7" gives 7. No list, an empty list, or a value
    // that is no string or no number falls back to _strength.
    int strength = data && !data->empty() ? ParseInt(data->front().As<std::string>().value_or("")).value_or(_strength) : _strength;
    interaction::ModelContainer model = WatchdogClientComponent::CreateModel(data);
    // Health, and with it Left and Strike, relies on this element being in the model.
    model->AddElement(std::make_shared<interaction::DamageableInteractionModelElement>(std::make_shared<player::HealthAttributive>(strength)));
    return model;
}
player::HealthAttributive& Beast::Health() const { return Model()->GetElement<interaction::IDamageableInteractionModelElement>()->Health(); }
int Beast::Left() const { return Health().CurrentValue(); }
void Beast::Strike() { Health().ChangeCurrentValue(-1); }

void Visitor::Update()
{
    // A full turn takes six seconds at 60 degrees a second.
    if (look)
        look->SetLocalAngles({0, float(Time()) * 60, 0});
}

// ---- the place
// A number that no place of the game has.
static constexpr save::DatabaseLocation Here = save::DatabaseLocation(1);

// Pops the saved things of one pool where they stood, and returns how many came back, which
// decides in Started whether new ones are needed.
template<class Pool> int Menagerie::LoadSaved()
{
    Ref<Pool> pool = Pools().GetPool<Pool>();
    Ref<interaction::KeepablePoolWatchdogComponent> watchdog = pool.Object().template Get<interaction::KeepablePoolWatchdogComponent>();
    watchdog->SetNeedSaveData(true);
    int count = 0;
    watchdog->Load([&](const std::string& name, int, Vector3 position, Vector3 angles, const Value::List&) {
        // Only what the pool really hands out is counted; an empty result adds 0.
        count += bool(pool->Pop(StringPoolIdentifier(name), position, Rotation(angles), true, &Object()));
    }, Here);
    return count;
}
template<class Pool> Ref<interaction::WatchdogClientComponent> Menagerie::Place(std::string_view name)
{
    Vector3 place = NextPlace();
    // The middle is the origin, so the direction -place makes the newcomer face it.
    return Pools().GetPool<Pool>()->template Pop<interaction::WatchdogClientComponent>(StringPoolIdentifier(name), place, LookRotation(-place), true, &Object());
}
// Goes around the middle, so that places are never close to one another.
Vector3 Menagerie::NextPlace()
{
    // Steps of 137.5 degrees, the golden angle, never repeat a direction soon. The radius varies
    // with the same number: the first three places lie at 0.55, about 0.72 and about 0.89 of
    // _radius.
    float angle = float(placed++) * 137.5f;
    return Rotation(0, angle, 0) * Vector3{0, 0, _radius * (0.55f + 0.45f * std::fmod(angle, 100.f) / 100)};
}

void Menagerie::Started()
{
    // The label is kept for Update, and for Destroyed, which finds the copied screen through it.
    counts = Copy(_screen)->GetInChildren<Label>();
    int back = LoadSaved<EnemyPool>() + LoadSaved<EnviropmentPool>();
    LogInfo(Format("{0} things stand where they stood", back));
    if (!back)
    {
        for (const char* name : {"tree", "stone", "stone"})
            Place<EnviropmentPool>(name);
        for (int i = 0; i < 3; i++)
            Place<EnemyPool>("grey wolf");
        // Boars and crate are associated with the pack that HidePack switches on and off; the
        // wolves above are not.
        for (int i = 0; i < 2; i++)
            _pack->Associate(*Place<EnemyPool>("boar"));
        _pack->Associate(*Place<EnviropmentPool>("crate"));
    }
    // Raised only now, so that listeners find everything in its place.
    Object().Get<world::StageManager>()->OnLaunchCompleteEvent.Raise();
    Start(Hunt());
    Start(Welcome());
    Start(HidePack());
}
// Strikes the nearest beast again and again. When it dies, it goes back to its pool, and another one comes.
Routine Menagerie::Hunt()
{
    Ref<PoolMonitor> beasts = Pools().GetMonitor<EnemyPool>();
    while (true)
    {
        co_await Seconds(1.5f);
        // Nearest to the origin. Beasts that are inactive, such as a hidden pack, are passed over,
        // and if none is left, the hunt tries again after the next pause.
        Ref<Beast> prey = beasts->GetNearestObject<Beast>({}, [](Beast& beast) { return beast.Object().IsActive(); });
        if (!prey)
            continue;
        // Noted once, so the dust rises where the mark lies, even if the beast moves in between.
        Vector3 place = prey.Object().Position();
        Ref<Decal> mark = Pools().GetPool<DecalsPool>()->Pop<Decal>(StringPoolIdentifier("aim"), place, {});
        co_await Seconds(0.7f);
        Pools().GetPool<EffectsPool>()->Pop(StringPoolIdentifier("dust"), place, {});
        // The mark goes back to its pool in each round, or marks would pile up.
        mark->Release();
        prey->Strike();
        if (prey->Left() > 0)
            continue;
        // Released before the next one is placed, so the pool can use the same object again. A
        // wolf takes the place of whatever has died.
        prey->PObject()->Release();
        Place<EnemyPool>("grey wolf");
    }
}
Routine Menagerie::Welcome()
{
    for (bool isMan = true;; isMan = !isMan)
    {
        // Made of two names, one for the visitor and one for the looks, which change with each
        // round.
        CompositePoolIdentifier id(StringPoolIdentifier("visitor"), StringPoolIdentifier(isMan ? "man" : "woman"));
        Ref<PoolableObject> visitor = Pools().GetPool<CompositeObjectPool>()->Pop(id, {}, {});
        co_await Seconds(3);
        visitor->Release();
        co_await Seconds(0.5f);
    }
}
Routine Menagerie::HidePack()
{
    while (true)
    {
        co_await Seconds(4);
        // Goes by the pack's own switch, not by that of its parents, so it changes every four
        // seconds in any case.
        _pack.Object().SetActive(!_pack.Object().ActiveSelf());
    }
}

std::vector<int> Menagerie::Counts() const
{
    std::vector<int> now;
    // The order has to match the placeholders in Update, which reads the five numbers by index.
    for (const Ref<PoolMonitor>& monitor : {Pools().GetMonitor<EnemyPool>(), Pools().GetMonitor<EnviropmentPool>(), Pools().GetMonitor<EffectsPool>(),
                                            Pools().GetMonitor<DecalsPool>(), Pools().GetMonitor<CompositeObjectPool>()})
        now.push_back(int(monitor->GetActiveObjects().Copy().size()));
    return now;
}
void Menagerie::Update()
{
    std::vector<int> now = Counts();
    counts->SetText(Format("beasts {0}   things {1}   effects {2}   marks {3}   parts of visitors {4}", now[0], now[1], now[2], now[3], now[4]));
}
void Menagerie::Destroyed()
{
    // The screen was copied without a parent, so it would outlast this object. The check covers an
    // end before Started has found the label.
    if (counts)
        Destroy(*counts.Object().Parent());
}

}
