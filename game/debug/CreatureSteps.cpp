/*
 * Adds three script steps: one waits for a creature to reach a state, one logs and counts the
 * living, and one kills them all. Each step looks the creatures up anew when it runs, so nothing
 * is kept between steps. A step that isn't fulfilled throws std::runtime_error with a text for the
 * script's writer.
 */
#include "engine/base/Text.h"
#include "engine/script/Script.h"
#include "game/actors/creatures/EnemyController.h"
#include "game/actors/targets/SelectoinController.h"
#include "game/interaction/BaseInteractionInfo.h"
#include "game/interaction/InteractionControllerBase.h"
#include "game/player/PlayerManager.h"
#include "game/player/numbers/ActorAttributes.h"

// What scripts can ask about creatures.
namespace debug {

using actors::EnemyController;

// The nearest to the player.
static Ref<EnemyController> Nearest(const std::string& name)
{
    // Taken once before the loop, so that all creatures are measured from the same point.
    Vector3 middle = The<player::PlayerManager>().Controller().Object().Position();
    Ref<EnemyController> nearest;
    for (const Ref<EnemyController>& each : FindAll<EnemyController>())
        if (each->ToString() == name && (!nearest || Distance(each->Object().Position(), middle) < Distance(nearest->Object().Position(), middle)))
            nearest = each;
    return nearest ? nearest : throw std::runtime_error("there is no " + name + " here");
}

// The lambdas capture nothing, which lets them turn into plain function pointers and the table be
// constexpr.
struct State { const char* name; bool (*holds)(EnemyController& creature); };
static constexpr State States[] = {
    {"calm", [](EnemyController& creature) { return !creature.Target(); }},
    {"alarmed", [](EnemyController& creature) { return bool(creature.Target()); }},
    {"hurt", [](EnemyController& creature) { return creature.Model()->Health()->CurrentValue() < creature.Model()->Health()->MaxValue(); }},
    {"marked", [](EnemyController& creature) {
        // A creature without this component counts as not marked.
        Ref<actors::SelectoinController> mark = creature.Object().GetInChildren<actors::SelectoinController>();
        return mark && mark->IsSelected();
    }}};

// Waits until it is so; without seconds it has to be so now.
static Routine ExpectCreature(ScriptWords words)
{
    // Looked up before the creature, so a misspelt state is reported even when no such creature is
    // here.
    auto state = std::ranges::find(States, words[1], &State::name);
    if (state == std::end(States))
        throw std::runtime_error("creatures are calm, alarmed, hurt or marked");
    // Chosen once: the wait stays with this creature, even if another of the same name comes
    // nearer meanwhile.
    Ref<EnemyController> creature = Nearest(words[0]);
    // The state is tested before the time, so a creature that is already right passes at once.
    // Without seconds the end is now, and the first failed test throws; with 5 it is tested again
    // each frame until 5 seconds have passed.
    for (double end = Time() + (words.size() > 2 ? ScriptNumber(words[2]) : 0); !state->holds(*creature);)
    {
        if (Time() >= end)
            throw std::runtime_error("the " + words[0] + " isn't " + words[1]);
        co_await NextFrame();
    }
}
// Those who live. With numbers, there have to be at least and at most so many.
static Routine PrintCreatures(ScriptWords words)
{
    int living = 0;
    for (const Ref<EnemyController>& each : FindAll<EnemyController>())
    {
        Vector3 place = each->Object().Position();
        living += !each->IsDead();
        if (!each->IsDead())
            LogInfo(Format("{0} at {1:0.0} {2:0.0}, {3}", each->ToString(), place.x, place.z, each->Target() ? "alarmed" : "calm"));
    }
    // "creatures 2 4" fails with 1 or 5 living, "creatures 2" only below 2, and "creatures 0 0"
    // demands that none are left.
    if (!words.empty() && (living < ScriptNumber(words[0]) || (words.size() > 1 && living > ScriptNumber(words[1]))))
        throw std::runtime_error(Format("{0} are here", living));
    // Nothing is awaited here, so this is what makes the function a coroutine that can return a
    // Routine.
    co_return;
}

// A blow that nobody strikes: all of them fall, and leave what they had.
static Routine KillCreatures(ScriptWords)
{
    for (const Ref<EnemyController>& each : FindAll<EnemyController>())
        if (!each->IsDead())
        {
            interaction::BaseInteractionInfo blow(nullptr, "", nullptr);
            // The blow goes through the normal interaction, so death follows from damage instead
            // of being set directly. The amount has to exceed the health of the strongest
            // creature.
            blow.AddElement(interaction::DamagePowerInfoElement{1000000});
            each->SelfDamaegableInteractionController()->Interact(blow);
        }
    co_return;
}

// The comma expression runs the three calls while static objects are built; the variable exists
// only to give them a place at namespace level.
static const bool added = (AddScriptStep("creature NAME STATE [SECONDS]", ExpectCreature), AddScriptStep("creatures [LEAST] [MOST]", PrintCreatures), AddScriptStep("slay", KillCreatures), true);

}
