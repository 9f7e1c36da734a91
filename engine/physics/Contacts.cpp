/*
 * Finds overlapping pairs of colliders and tells the listeners on both objects about them.
 * LookAgain collects colliders in `changed`; Step searches round these, compares the result with
 * the sorted `contacts`, and only then calls listeners. A listener can end contacts or destroy
 * components, so the calls work with keys and look up the contact each time. Each Placement holds
 * the collider's slot in `changed` and its number of contacts, and both must stay in line with the
 * lists.
 */
#include "engine/physics/Contacts.h"
#include "engine/base/Handler.h"
#include "engine/object/SceneObject.h"
#include "engine/physics/Rigidbody.h"
#include "engine/physics/Space.h"
#include "engine/physics/TriggerListener.h"

namespace engine {

// A listener that got TriggerEnter for a collider.
struct Told
{
    // Checked before each call, since `listener` points into the same component and dies with it.
    Ref<Component> component;
    ITriggerListener* listener;
    Collider* other;
};
struct Contacts::Contact
{
    Collider *first, *second;                            // `first` was created before `second`
    std::vector<Told> told = {};
    bool isNew = true, hasEnded = false;
    // The number of the older collider fills the upper half: 3 and 7 give 3 * 2^32 + 7. Keys
    // therefore sort by the older collider, then by the younger. Swapped arguments would give
    // another key.
    static uint64_t KeyOf(const Collider& a, const Collider& b) { return uint64_t(a.Placed().number) << 32 | b.Placed().number; }
    uint64_t Key() const { return KeyOf(*first, *second); }
    bool operator<(const Contact& other) const { return Key() < other.Key(); }
};

// Both lists only have colliders that are switched on. Contacts are sorted by their keys, and only added in Step.
static std::vector<Collider*> changed;
static std::vector<Contacts::Contact> contacts;

void Contacts::LookAgain(Collider& collider)
{
    // `changedAt` is the index in `changed`, or -1. It keeps a collider from being listed twice
    // and lets End find its slot without a search.
    if (collider.Placed().changedAt >= 0) return;
    collider.Placed().changedAt = int(changed.size());
    changed.push_back(&collider);
}
void Contacts::LookAgainAtAll()
{
    for (const Ref<Collider>& collider : FindAll<Collider>())
        if (collider->Placed().leaf) LookAgain(*collider);
}
// A binary search, which needs `contacts` to be sorted. The pointer holds only until a contact is
// added or erased, so don't keep it across a call to a listener.
Contacts::Contact* Contacts::Find(uint64_t key)
{
    auto found = std::partition_point(contacts.begin(), contacts.end(), [key](const Contact& c) { return c.Key() < key; });
    return found != contacts.end() && found->Key() == key ? &*found : nullptr;
}

// ---- finding contacts
bool Contacts::MayMeet(const Collider& a, const Collider& b)
{
    if (&a.Object() == &b.Object() || !LayersMeet(a.Placed().layer, b.Placed().layer) || !Overlap(a.Placed().shape, b.Placed().shape)) return false;
    Ref<Rigidbody> body = a.Body();
    return !body || body != b.Body(); // not between colliders of the same body
}
void Contacts::FindWhatChanged()
{
    static uint32_t step = 0;
    static std::vector<Contact> found;
    step++;
    found.clear();
    for (Collider* one : changed)
    {
        // End leaves a null pointer for a collider that was switched off after its change.
        if (!one) continue;
        one->Placed().changedAt = -1;
        one->Placed().lookedAt = step;
        Space::Near(BoundsOf(one->Placed().shape), one->IsTrigger(), true, LayersThatMeet(one->Placed().layer), [&](Collider& other) {
            if (&other == one || !MayMeet(*one, other)) return;
            bool inOrder = one->Placed().number < other.Placed().number;
            found.push_back({inOrder ? one : &other, inOrder ? &other : one});
        });
    }
    changed.clear();
    std::sort(found.begin(), found.end());
    // A pair is found twice when both of its colliders have changed. Sorting has put the two
    // beside each other.
    found.erase(std::unique(found.begin(), found.end(), [](const Contact& a, const Contact& b) { return a.Key() == b.Key(); }), found.end());

    // Only a search can show that a contact is over. If neither collider was looked at in this
    // step, its absence from `found` means nothing.
    for (Contact& contact : contacts)
        contact.hasEnded = (contact.first->Placed().lookedAt == step || contact.second->Placed().lookedAt == step)
                        && !std::binary_search(found.begin(), found.end(), contact);
    // New contacts are appended behind `before`, so the search covers only the sorted old part.
    // The merge then restores the order that Find relies on.
    size_t before = contacts.size();
    for (Contact& contact : found)
        if (auto known = std::lower_bound(contacts.begin(), contacts.begin() + before, contact); known == contacts.begin() + before || contact < *known)
        {
            contact.first->Placed().contacts++, contact.second->Placed().contacts++;
            contacts.push_back(std::move(contact));
        }
    std::inplace_merge(contacts.begin(), contacts.begin() + before, contacts.end());
}

// ---- calling listeners. They may end the very contact that they are told about, so it is searched again for each call
static void Call(const Told& told, void (ITriggerListener::*what)(Collider&), const char* name)
{
    if (!told.component) return;
    // A listener that throws is logged, and the others still get their calls.
    try { (told.listener->*what)(*told.other); }
    catch (...) { LogFailure(*told.component, name); }
}
void Contacts::TellEnter(uint64_t key)
{
    // Listeners are collected before the first call, since a call may add or remove components.
    std::vector<Told> all;
    Contact* contact = Find(key);
    if (!contact) return;
    contact->isNew = false;
    for (auto [mine, other] : {std::pair(contact->first, contact->second), std::pair(contact->second, contact->first)})
        for (Component* component : mine->Object().Components())
            if (auto* listener = As<ITriggerListener>(*component)) all.push_back({component, listener, other});
    for (const Told& told : all)
    {
        if (!(contact = Find(key))) return;
        // Noted before the call, so that a listener that ends the contact from within TriggerEnter
        // still gets its TriggerExit.
        contact->told.push_back(told);
        Call(told, &ITriggerListener::TriggerEnter, "TriggerEnter");
    }
}
void Contacts::TellStay(uint64_t key)
{
    for (size_t i = 0; Contact* contact = Find(key); i++)
    {
        if (i >= contact->told.size()) return;
        // A copy, because the call may erase the contact and its list.
        Told told = contact->told[i];
        Call(told, &ITriggerListener::TriggerStay, "TriggerStay");
    }
}
void Contacts::TellExit(uint64_t key)
{
    Contact* contact = Find(key);
    if (!contact) return;
    // The contact is taken out before anybody is called. If a listener switches off one of the
    // colliders, End no longer finds this pair and nobody is told twice.
    std::vector<Told> all = std::move(contact->told);
    contact->first->Placed().contacts--, contact->second->Placed().contacts--;
    contacts.erase(contacts.begin() + (contact - contacts.data()));
    for (const Told& told : all) Call(told, &ITriggerListener::TriggerExit, "TriggerExit");
}
void Contacts::End(Collider& collider)
{
    // The slot is emptied rather than erased, which would shift the indices that other colliders
    // hold.
    if (int& at = collider.Placed().changedAt; at >= 0) changed[at] = nullptr, at = -1;
    if (!collider.Placed().contacts) return;
    // Keys are gathered first, since TellExit erases from the list that this loop walks through.
    std::vector<uint64_t> ending;
    for (const Contact& contact : contacts)
        if (contact.first == &collider || contact.second == &collider) ending.push_back(contact.Key());
    for (uint64_t key : ending) TellExit(key);
}
void Contacts::Step()
{
    FindWhatChanged();
    static std::vector<uint64_t> gone, come, stay;       // static to keep their memory
    for (std::vector<uint64_t>* keys : {&gone, &come, &stay}) keys->clear();
    // A contact without listeners lands in no list once it isn't new. One that enters now gets its
    // first TriggerStay in the next step.
    for (const Contact& contact : contacts)
        if (contact.hasEnded) gone.push_back(contact.Key());
        else if (contact.isNew) come.push_back(contact.Key());
        else if (!contact.told.empty()) stay.push_back(contact.Key());
    for (uint64_t key : gone) TellExit(key);
    for (uint64_t key : come) TellEnter(key);
    for (uint64_t key : stay) TellStay(key);
}

}
