/*
 * Plays on the screen at random for a given time and throws when the player's action gets stuck.
 * Each round picks a random script line, runs it, lifts the finger, waits up to three seconds and
 * brings the game window back if another one is open. A listener on the player's action controller
 * notes when the last stroke began, and the end of each round compares that with the clock.
 */
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/script/Script.h"
#include "game/actors/PlayerController.h"
#include "game/actors/actions/ActionController.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/hud/GameWindowController.h"

// Touches anything at any moment. Such a touch may do nothing, but afterwards the player must still obey.
namespace debug {

static std::string AnyTouch(Random& dice)
{
    constexpr const char* Buttons[] = {"mainButton", "workButton", "toggleAutomine", "steals"};
    const float seconds = dice.Range(0.05f, 1.5f);
    // The upper bound is left out, as the index into Buttons below requires, so of the six values
    // the stick and the world get one each and the buttons four.
    switch (dice.Range(0, 6))
    {
    case 0: return Format("stick {0:0.0} {1:0.0} {2:0.0}", dice.Range(-1.f, 1.f), dice.Range(-1.f, 1.f), seconds);
    case 1: return Format("finger 3 {0:0.00} {1:0.00} 0.05", dice.Range(0.3f, 0.7f), dice.Range(0.2f, 0.6f)); // a touch on the world
    default: return Format("touch 3 {0} {1:0.0}", Buttons[dice.Range(0, int(std::size(Buttons)))], seconds);
    }
}
// Remembers when the last stroke began.
struct Strokes : Mortal
{
    double last = Time();
    void OnBegin(actors::ActorAction&) { last = Time(); }
};
static Routine Fumble(ScriptWords words)
{
    constexpr double Longest = 6;                        // seconds that a stroke may take
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    if (!player)
        throw std::runtime_error("nobody is here");
    Strokes strokes;
    player->ActionController()->BeginActionEvent.Add(&strokes, &Strokes::OnBegin);
    Random dice(words.size() > 1 ? int32_t(ScriptNumber(words[1])) : 1);
    std::string touches;
    for (const double end = Time() + ScriptNumber(words[0]); Time() < end && player && player->IsOn();)
    {
        const std::string touch = AnyTouch(dice);
        // Past 600 characters the oldest entry goes. Each entry starts with a line break, so the
        // search begins at 1 to find the second entry, not the first.
        touches = (touches + "\n  " + touch).substr(touches.size() > 600 ? touches.find('\n', 1) : 0);
        try
        {
            co_await ScriptLine(touch);
        }
        catch (const std::runtime_error&)
        {
            if (ui::WindowsManager::IsActive<windows::GameWindowController>())
                throw;                                   // otherwise a window has opened over the button
        }
        co_await ScriptLine("lift 3");
        co_await ScriptLine(Format("wait {0:0.0}", dice.Range(0.f, 3.f)));
        if (!ui::WindowsManager::IsActive<windows::GameWindowController>())
            ui::WindowsManager::BackToSelectWindow<windows::GameWindowController>();
        // A stroke begun at 10 s that still runs at 16.5 s throws here, whereas strokes that
        // follow each other keep moving the start forward.
        if (player && player->ActionController()->IsActing() && Time() > strokes.last + Longest)
            throw std::runtime_error("he stands there for good after" + touches);
    }
}

static const bool added = (AddScriptStep("fumble SECONDS [SEED]", Fumble), true);

}
