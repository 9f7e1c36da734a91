/*
 * Lets actors speak in pooled bubbles. A collider entering the trigger leads to Answer, which
 * picks a text key; ShowReplica pops the bubble, plays the sound and starts Speak, which hides the
 * bubble after a reading time and then waits out the silence. As long as that routine runs, the
 * trigger starts nothing new. The two smaller components steer a controller from outside: one
 * chooses its set of phrases by the status of an order, the other ties its bubble to the player
 * after the launch.
 */
#include "game/orders/ReplicaController.h"
#include "engine/base/Guid.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/canvas/Canvas.h"
#include "engine/physics/Collider.h"
#include "game/actors/PlayerController.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/tools/SrvLogger.h"
#include "game/orders/CollectableManager.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/UIManager.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/widgets/Bubbles.h"
#include "game/ui/widgets/InworldTransformFollower.h"
#include "game/world/Here.h"

namespace orders {

COMPONENT(ReplicaController, actorId, attentionTrigger, attentionRadius, speechTimeMultiplier, cooldownTime, bubblePosition, firstPhrase, firstPhraseSoundEvent, idlePhrases, specialPhrases)
COMPONENT(ReplicaCollectableSpecPhrasesActivator, controller, collectableGuid, collectableId)
COMPONENT(PlayerReplicaPositionSetter, replicaController)

// ---- speaking
void ReplicaController::Started()
{
    // The remote pace replaces both values set on the component; the radius keeps its own.
    auto pace = The<config::RemoteConfig>().Npc.Get();
    speechTimeMultiplier = float(pace->SpeechTimeMultiplier);
    cooldownTime = float(pace->SpeechCooldown);
    SetAttentionRadius(attentionRadius);
}
void ReplicaController::SetAttentionRadius(float radius)
{
    if (attentionTrigger)
        attentionTrigger->SetRadius(radius);
}
void ReplicaController::Disabled()
{
    // Stopping Speak also stops the step that would hide the bubble, so it has to be given back
    // here.
    BubbleRelease();
    _cooldown.Stop();
}

static bool IsFighting()
{
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    return player && player->CombatSelection();
}
// Only speaks to the player, and not while somebody whom he could fight is selected.
void ReplicaController::TriggerEnter(Collider& guest)
{
    // A collider with no actor above it passes too; only actors other than the player are turned
    // away.
    const Ref<actors::ActorController> who = guest.Object().GetInParents<actors::ActorController>();
    if (!_cooldown.IsRunning() && Object().IsActive() && !IsFighting() && (!who || who == actors::PlayerController::Current()))
        Answer();
}
// Tests only for a bubble, not for the silence after it: that pause holds back TriggerEnter, while
// a direct call can speak during it.
void ReplicaController::Answer()
{
    if (_bubble)
        return;
    save::PlayerDataDb& player = The<save::PlayerDataDb>();
    // The mark is saved under actorId, so controllers with the same actorId share a single
    // greeting.
    const std::string met = Format(save::PP::ACTOR_FIRST_PHRASE, actorId);
    if (!firstPhrase.empty() && !player.GetBool(met))
    {
        player.SetBool(met, true);
        _lastPhrase = firstPhrase;
        return ShowReplica(firstPhrase, firstPhraseSoundEvent);
    }
    const Phrases& phrases = specialPhrasesIsActive ? specialPhrases : idlePhrases;
    if (const std::string* chosen = Choose(phrases))
    {
        _lastPhrase = *chosen;
        ShowReplica(*chosen, phrases.at(*chosen));
    }
}
// Draws a phrase, but not the last one again if there are others.
const std::string* ReplicaController::Choose(const Phrases& phrases) const
{
    // With three phrases of which one was said last, two remain to draw from. A single phrase may
    // repeat, and an empty set gives null, which makes Answer stay silent. After a change of set
    // the last phrase usually isn't among the keys, so the whole set takes part.
    std::vector<const std::string*> others;
    for (const auto& [text, sound] : phrases)
        if (phrases.size() == 1 || text != _lastPhrase)
            others.push_back(&text);
    return others.empty() ? nullptr : others[size_t(SharedRandom().Range(0, int(others.size())))];
}

void ReplicaController::ShowReplica(const std::string& text, const std::string& soundEvent)
{
    services::AnalyticsHelper::Mobs::npc_speech(world::SceneNameHere(), actorId);
    Ref<ui::UIManager> interface = core::Dependency::Get<ui::UIManager>();
    // Without a UIManager no bubble appears, but the sound and the pause still come.
    if (interface)
        _bubble = interface->WorldPool().Pop<ui::ReplicaBubble>(core::StringPoolIdentifier("ReplicaBubble"));
    std::string said = ui::Localization::Get(text);
    if (_bubble)
    {
        _bubble.Object().Get<ui::InworldTransformFollower>()->SetTarget(bubblePosition.Get());
        // Moves it to the last place among its siblings: with four children that is index 3.
        if (_overrideSorting)
            _bubble.Object().SetIndex(int(_bubble.Object().Parent()->Children().size()) - 1);
        _bubble->ShowReplica(said);
    }
    core::SrvLogger::PostSoundEvent(soundEvent, Object());
    // The time depends on the translated text, not on its key. With a multiplier of 0.025, 40
    // UTF-16 units give 0.025 * 40 + 1.5 = 2.5 seconds; the fixed part keeps very short phrases
    // readable.
    _cooldown = Start(Speak(speechTimeMultiplier * float(Utf16Length(said)) + 1.5f));
}
Routine ReplicaController::Speak(float seconds)
{
    // Selecting somebody to fight ends the phrase early, but the silence afterwards still runs in
    // full.
    for (const double end = Time() + seconds; Time() < end && !IsFighting();)
        co_await NextFrame();
    // _bubble stays set until the callback runs, and until then Answer refuses to speak.
    if (_bubble)
        _bubble->HideReplica({this, &ReplicaController::BubbleRelease});
    co_await Seconds(cooldownTime);
}
void ReplicaController::BubbleRelease()
{
    // Reached both from the callback and from Disabled, so it must bear being called with no
    // bubble left.
    if (_bubble)
        _bubble->Release();
    _bubble = nullptr;
}

// ---- phrases after an order
void ReplicaCollectableSpecPhrasesActivator::Enabled()
{
    Ref<CollectableManager> orders = core::Dependency::Get<CollectableManager>();
    if (!orders)
        return;
    Ref<ICollectable> order = orders->GetCollectable(collectableId); // a radio gets its Guid only when it is built
    if (!order)
        order = orders->GetCollectable(Guid::Parse(collectableGuid), collectableId);
    // The order may have been completed before this was enabled, so its status is read once here;
    // the event covers what comes later.
    ActivateSpecialPhrases(order->GetStatus() == CollectableStatus::Completed);
    orders->OnCollectableChange.Add(this, &ReplicaCollectableSpecPhrasesActivator::OnCollectableChange);
}
void ReplicaCollectableSpecPhrasesActivator::Disabled()
{
    if (Ref<CollectableManager> orders = core::Dependency::Get<CollectableManager>())
        orders->OnCollectableChange.Remove(this, &ReplicaCollectableSpecPhrasesActivator::OnCollectableChange);
}
void ReplicaCollectableSpecPhrasesActivator::OnCollectableChange(ICollectable& collectable)
{
    // Compares the base and not the model's own id, so a change to any level of the family
    // decides, and one that isn't completed switches back to the idle phrases.
    if (collectable.GetModel().GetBase() == collectableId)
        ActivateSpecialPhrases(collectable.GetStatus() == CollectableStatus::Completed);
}

// ---- phrases of the player
void PlayerReplicaPositionSetter::Started() { core::Game().StageManager->OnLaunchCompleteEvent.Add(this, &PlayerReplicaPositionSetter::OnLaunched); }
void PlayerReplicaPositionSetter::OnLaunched()
{
    // Removes itself first, so the set-up happens for one launch only.
    core::Game().StageManager->OnLaunchCompleteEvent.Remove(this, &PlayerReplicaPositionSetter::OnLaunched);
    if (Ref<actors::PlayerController> player = actors::PlayerController::Current())
        replicaController->SetBubblePosition(player->BubblePosition());
    replicaController->EnableCanvasOverrideSorting(true);
}

}
