#pragma once
#include "engine/physics/Collider.h"

namespace engine {

// Pairs of overlapping colliders, one of which is a trigger. Only for the files in this folder; games use ITriggerListener.
class Contacts
{
public:
    // To call when a collider has changed: the next step searches its contacts again.
    static void LookAgain(Collider& collider);
    static void LookAgainAtAll();
    // To call when a collider was switched off: ends its contacts, with TriggerExit for everybody who got TriggerEnter.
    static void End(Collider& collider);
    // Calls the listeners in each fixed step: first all TriggerExit, then all TriggerEnter, then all TriggerStay, each in the order in which colliders were made.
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
