#pragma once
#include "game/interaction/BaseInteractionInfo.h"
#include "game/interaction/watchdogs/WatchdogClientComponent.h"

// How one thing acts on another. Whoever acts fills a message (BaseInteractionInfo) and hands it to the target's controller. That calls the handlers
// beside it: one decides what a blow does, one what happens at death, and others show the result. The state of a thing, such as its health, is in
// its model, which it has while it is out of its pool. An IOnAfterInteractHandler may get an empty model, when the thing has gone back there meanwhile.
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
    // Raised after each message, which says by then what has really happened.
    Event<BaseInteractionInfo&> OnInteractEvent;
    // Its name in the player's language.
    virtual std::string Description() const = 0;
    // Gives it another name, by a key of the texts.
    virtual void UpdateDescription(const std::string& newDescription) = 0;
    // Whether others can choose it as their target.
    virtual bool IsSelectable() const = 0;
    virtual void Interact(BaseInteractionInfo& info) = 0;
    // Somebody begins or ends working on it.
    virtual void OnBeginInteract() = 0;
    virtual void OnEndInteract() = 0;
    // With this the names of its sounds begin.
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

// ---- the handlers beside a controller
struct IDamageHandler
{
    virtual ~IDamageHandler() = default;
    virtual bool IsInvulnerable() const = 0;
    // Takes the harm from the model's health, and writes into the message how much that was.
    virtual void Damage(BaseInteractionInfo& info, const interaction::ModelContainer& model) = 0;
};
struct IDeathHandler
{
    virtual ~IDeathHandler() = default;
    virtual void OnDeath(BaseInteractionInfo& info, const interaction::ModelContainer& model) = 0;
    // The object goes back to its pool, to live again later.
    virtual void OnReset() = 0;
};
// Shows what a message has done.
struct IOnAfterInteractHandler
{
    virtual ~IOnAfterInteractHandler() = default;
    virtual void OnAfterInteract(BaseInteractionInfo& info, const interaction::ModelContainer& model) = 0;
};

}
