#pragma once
#include "game/interaction/BaseInteractionInfo.h"
#include "game/interaction/watchdogs/WatchdogClientComponent.h"

// What can be acted on, and who has a say in it. One component takes all messages to a thing, its controller; others beside it decide what
// a blow does, what death does, and what is seen and heard of it. The model that they get is empty when the thing has gone back to its pool meanwhile.
namespace interaction {

struct IDamageableInteractionModelElement;

struct IInteractionModelProvider
{
    virtual ~IInteractionModelProvider() = default;
    // Empty while the thing lies in its pool.
    virtual const interaction::ModelContainer& ModelContainer() const = 0;
};

struct IInteractionController : IInteractionModelProvider
{
    // It took a message, which now tells what has really happened.
    Event<BaseInteractionInfo&> OnInteractEvent;
    // Its name in the player's language.
    virtual std::string Description() const = 0;
    // By a key of the texts.
    virtual void UpdateDescription(const std::string& newDescription) = 0;
    // Whether there is any point in acting on it.
    virtual bool IsSelectable() const = 0;
    virtual void Interact(BaseInteractionInfo& info) = 0;
    // Somebody starts and ends working on it.
    virtual void OnBeginInteract() = 0;
    virtual void OnEndInteract() = 0;
    // What the names of its sounds are made of.
    virtual std::string GetSoundEventId() const = 0;
};
struct IDamageableInteractionController
{
    virtual ~IDamageableInteractionController() = default;
    // Empty when nothing can hurt it now.
    virtual IDamageableInteractionModelElement* DamageableElement() const = 0;
    // The message has killed it.
    virtual void OnDead(BaseInteractionInfo& info) = 0;
};

// ---- those beside it
struct IDamageHandler
{
    virtual ~IDamageHandler() = default;
    virtual bool IsInvulnerable() const = 0;
    // Takes from its health, and leaves in the message what it really took.
    virtual void Damage(BaseInteractionInfo& info, const interaction::ModelContainer& model) = 0;
};
struct IDeathHandler
{
    virtual ~IDeathHandler() = default;
    virtual void OnDeath(BaseInteractionInfo& info, const interaction::ModelContainer& model) = 0;
    // It will live again as another one.
    virtual void OnReset() = 0;
};
// Shows what has happened.
struct IOnAfterInteractHandler
{
    virtual ~IOnAfterInteractHandler() = default;
    virtual void OnAfterInteract(BaseInteractionInfo& info, const interaction::ModelContainer& model) = 0;
};

}
