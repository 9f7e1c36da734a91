/*
 * Puts the player and one creature on opposite sides of a wall, holds the attack button and counts
 * how often the creature comes to harm. ExpectShots goes through nine pairs of distances, and each
 * pair begins with all creatures released, so that none is left over from the pair before. IsHurt
 * both ends the waiting and decides the count. The tally is logged before it is compared with the
 * number from the script, so it can be read after a failure too.
 */
#include "engine/base/Text.h"
#include "engine/script/Script.h"
#include "game/actors/MovementModules.h"
#include "game/actors/PlayerController.h"
#include "game/actors/creatures/EnemyController.h"
#include "game/actors/enemies/EnemyManager.h"
#include "game/core/CurrentGame.h"
#include "game/core/input/InputManager.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/numbers/ActorAttributes.h"

// Checks whom the player hits over his own walls.
namespace debug {

using actors::EnemyController;

// A dead creature counts at once, without a look at its health.
static bool IsHurt(EnemyController& foe) { return foe.IsDead() || foe.Model()->Health()->CurrentValue() < foe.Model()->Health()->MaxValue(); }

// The player stands behind a wall that runs along x there. Creatures are put beyond it one by one, near and far, and stand still. With a number, so many must be hurt.
static Routine ExpectShots(ScriptWords words)
{
    constexpr std::array Behind{0.7f, 1.5f, 3.f}, Beyond{1.2f, 3.f, 6.f}; // metres
    constexpr double Soon = 0.3, Patience = 3;           // seconds
    const Ref<actors::PlayerController> player = The<player::PlayerManager>().Controller();
    const Ref<actors::EnemyManager> foes = core::Game().Enemys;
    const Ref<core::InputManager> input = core::Game().InputManager;
    const Vector3 wall{ScriptNumber(words[1]), 0, ScriptNumber(words[2])};
    int aimed = 0, hurt = 0;
    std::string missed;
    for (const float behind : Behind)
        for (const float beyond : Beyond)
        {
            foes->ReleaseAll();
            player->MovementModule()->Warp(wall + Vector3{0, 0, behind});
            // Full durability for each pair keeps the wear of earlier shots out of the result.
            The<player::PlayerManager>().Inventory().Equipment()[player::EquipmentSlot::Weapon]->SetDurability(100);
            const Ref<SceneObject> body = foes->Pop(core::StringPoolIdentifier(words[0]), wall - Vector3{0, 0, beyond}, {});
            const Ref<EnemyController> foe = body ? body->Get<EnemyController>() : throw std::invalid_argument("no \"" + words[0] + "\" can be met here");
            foe->SetEnabled(false);
            // The selection gets this long to find the new creature before it is asked for.
            co_await Seconds(Soon);
            const bool isAimed = bool(player->CombatSelection());
            input->IsAttackButtonPressed = true;
            // Ends at the first harm or after three seconds, and the button is let go either way.
            for (const double end = Time() + Patience; Time() < end && !IsHurt(*foe);)
                co_await NextFrame();
            input->IsAttackButtonPressed = false;
            aimed += isAimed;
            hurt += IsHurt(*foe);
            // " 0.7/1.2!" means that he stood 0.7 m behind the wall and the creature 1.2 m beyond
            // it, and that he had a target but did no harm.
            if (!IsHurt(*foe))
                missed += Format(" {0}/{1}{2}", behind, beyond, isAimed ? "!" : "");
            foe->SetEnabled(true);
            co_await Seconds(Soon);
        }
    foes->ReleaseAll();
    LogInfo(Format("{0}: of {1} aimed at {2}, hurt {3}; missed{4}", words[0], Behind.size() * Beyond.size(), aimed, hurt, missed));
    if (words.size() > 3 && hurt < ScriptNumber(words[3]))
        throw std::runtime_error(Format("only {0} {1} were hurt", hurt, words[0]));
}

static const bool added = (AddScriptStep("shots CREATURE X Z [LEAST]", ExpectShots), true);

}
