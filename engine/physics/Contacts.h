#pragma once
#include "engine/physics/Collider.h"

namespace engine {

// Who overlaps whom, one of the two being a trigger. For this folder's own files; games write an ITriggerListener.
class Contacts
{
public:
    // The next step looks at it anew.
    static void LookAgain(Collider& collider);
    static void LookAgainAtAll();
    // It has been switched off: whoever was told that it came hears now that it went.
    static void End(Collider& collider);
    // Raises the events of a fixed step: first every exit, then every enter, then every stay, each in the order of creation.
    static void Step();

    struct Contact;

private:
    static bool MayMeet(const Collider& a, const Collider& b);
    static void FindWhatChanged();
    static Contact* Find(uint64_t key);
    static void TellEnter(uint64_t key);
    static void TellStay(uint64_t key);
    static void TellExit(uint64_t key);
};

}
