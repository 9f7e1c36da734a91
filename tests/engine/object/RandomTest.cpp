/*
 * Plays random changes on a crowd of components and checks the order of their callbacks. Each
 * callback compares the component's flags by way of Must and then calls Chaos, which picks some
 * Imp and does something to it; that can set off further callbacks, nested in the first. All rolls
 * come from one generator, seeded anew for each round. A depth of 7 silences Chaos while the crowd
 * is filled up or cleared away. In the end as many must have been destroyed as were created.
 */
#include "engine/Engine.h"
#include <gtest/gtest.h>
#include <random>

using namespace engine;

// Callbacks that copy, destroy, switch, move, raise, stop and throw inside one another, checked against a few rules that
// must hold whatever they do. It finds what careful tests miss: run more seeds with IMP_SEEDS=1000 after a change.
namespace {

class Imp;
std::mt19937 dice;
// Depth counts nested calls of Chaos, alive those created and not yet destroyed, and wrong the
// broken rules over all seeds.
int depth, alive, wrong;
Ref<Imp> templates[2];
std::vector<Ref<Imp>> made;
// Held by pointer, so that it can be swapped for a new one while it is being raised.
auto shared = std::make_unique<Event<int>>();
void Chaos(Imp& me);

class Imp : public Component
{
public:
    Event<int> own;
    RoutineHandle routine;
    bool gone = false;

    // The flags are set before Chaos, which may call this same Imp again and must find them right.
    void Created() override { Must(!created && !on && Object().IsActive()); created = true; alive++; made.push_back(this); Chaos(*this); }
    void Enabled() override { Must(created && !on && !gone); on = true; Chaos(*this); }
    void Started() override { Must(on && !started); started = true; Chaos(*this); }
    void Update() override { Must(on && started && Object().IsActive() && IsEnabled()); Chaos(*this); }
    void LateUpdate() override { Must(on && started); Chaos(*this); }
    void FixedUpdate() override { Must(on && started); Chaos(*this); }
    void Disabled() override { Must(on); on = false; Chaos(*this); }
    // Here gone is set after Chaos: until Destroyed returns, calls may still arrive, and from then
    // on none may.
    void Destroyed() override { Must(created && !on && !gone); alive--; Chaos(*this); gone = true; }
    void PartsChanged() override { if (dice() % 8 == 0) Chaos(*this); }

    void Hear(int) { Must(!gone); Chaos(*this); }
    // Takes itself off the event while the event may be calling it.
    void HearOnce(int) { Must(!gone); shared->Remove(this, &Imp::HearOnce); Chaos(*this); }
    void Called() { Must(!gone); Chaos(*this); }
    void SetValue(float) { if (dice() % 8 == 0) Chaos(*this); }
    Routine Inner(int times)
    {
        // Too long for the string's small buffer, so it is kept on the heap. Comparing it after
        // each wait shows whether the routine's locals are still whole.
        std::string text = _text;
        for (int i = 0; i < times; i++)
        {
            if (i & 1) co_await NextFrame();
            else co_await Seconds(0.01f * (dice() % 4));
            Must(!gone && text == _text);
            Chaos(*this);
        }
        // An int, not a std::exception, so whoever catches it can't count on that type.
        if (dice() % 9 == 0) throw 1;
    }
    Routine Outer()
    {
        std::string text = _text;
        for (int i = 0; i < 6; i++)
        {
            co_await Inner(dice() % 3);
            Must(!gone && text == _text);
            Chaos(*this);
            switch (dice() % 6)
            {
            case 0: co_await EndOfFrame(); break;
            case 1: co_await FixedStep(); break;
            // Even the condition that is being waited for may change the scene.
            case 2: co_await Until([&] { if (dice() % 5 == 0) Chaos(*this); return dice() % 3 == 0; }); break;
            case 3: if (_other && _other.Get() != this) co_await _other->routine; break;
            case 4: co_await Animate(this, &Imp::SetValue, 0, 1, 0.03f); break;
            }
        }
    }
    Ref<Imp> _other;
    std::vector<Ref<Imp>> _friends;

private:
    // As a default argument this gives the line of the caller, so the report names the rule that
    // broke.
    void Must(bool holds, int line = __builtin_LINE())
    {
        // The text has 51 characters. Another size means that the call came to an object that is
        // no longer whole.
        if (holds && _text.size() == 51) return;
        if (wrong++ < 10) ADD_FAILURE() << "line " << line << ": created " << created << " on " << on << " started " << started << " gone " << gone;
    }
    std::string _text = "a long text that does not fit into the small buffer";
    bool created = false, on = false, started = false;
    friend void Chaos(Imp&);
};
COMPONENT(Imp, _text, _friends, _other)

Ref<Imp> Any()
{
    // One time in four it picks from all that were ever made, which may be asleep or dead; a dead
    // one gives an empty Ref.
    if (!made.empty() && dice() % 4 == 0) return made[dice() % made.size()];
    auto all = FindAll<Imp>();
    return all.empty() ? Ref<Imp>() : all[dice() % all.size()];
}
void Chaos(Imp& me)
{
    if (depth > 6 || dice() % 3) return;
    // The destructor lowers depth on every way out, also when case 17 throws.
    struct Deeper { Deeper() { depth++; } ~Deeper() { depth--; } } deeper;
    Ref<Imp> any = dice() % 2 ? Any() : Ref<Imp>(me);
    // Stops the cases that add more, as copies that make copies would grow without end.
    bool full = alive > 300;
    if (!any) return;
    SceneObject& object = any.Object();
    switch (dice() % 22)
    {
    case 0: if (!full) Copy(templates[dice() % 2], dice() % 2 && !any->gone ? &object : nullptr); break;
    case 1: Destroy(object); break;
    case 2: if (dice() % 3 == 0) DestroyNow(object); break;
    case 3: object.SetActive(false); break;
    // Waking the object may have destroyed it, so the Ref is asked again before its parent is
    // touched.
    case 4: object.SetActive(true); if (any && object.Parent()) object.Parent()->SetActive(true); break;
    case 5: any->SetEnabled(!any->IsEnabled()); break;
    case 6: shared->Add(any.Get(), &Imp::Hear); break;
    case 7: shared->Add(any.Get(), &Imp::HearOnce); break;
    case 8: shared->Remove(any.Get(), &Imp::Hear); break;
    // With 40 or more listeners the event is emptied instead of raised, which keeps the nested
    // calls in bounds.
    case 9: if (shared->Count() < 40) shared->Raise(1); else shared->RemoveAll(); break;
    case 10: any->own.Add(&me, &Imp::Hear); any->own.Raise(2); break;
    case 11: if (object.IsActive() && !any->gone) any->routine = any->Start(any->Outer()); break;
    case 12: any->routine.Stop(); break;
    case 13: Animate(any, &Imp::SetValue, 0, 1, 0.02f).Then(&me, &Imp::Called); break;
    case 14: After(0.02f, any.Get(), &Imp::Called); break;
    case 15: if (!full && !any->gone) object.Add<Imp>(); break;
    // The old event is raised after the swap and dies at the end of the case. Listeners that use
    // shared meanwhile reach the new one.
    case 16: { auto old = std::exchange(shared, std::make_unique<Event<int>>()); old->Add(&me, &Imp::Hear); old->Raise(3); break; }
    case 17: if (dice() % 4 == 0) throw std::runtime_error("thrown"); break;
    case 18: Destroy(*any); break;
    case 19: if (Ref<Imp> to = Any()) object.SetParent(dice() % 3 ? &to.Object() : nullptr, Keep(dice() % 3)); break;
    case 20: object.SetIndex(dice() % 3); break;
    case 21: Sequence().Append(Animate(any, &Imp::SetValue, 0, 1, 0.01f)).Wait(0.01f).Call({&me, &Imp::Called}); break;
    }
}

}

TEST(Object, RulesHoldWhateverCallbacksDo)
{
    LogCapture log; // many errors are thrown on purpose
    templates[0] = Template<Imp>("/imp");
    templates[1] = Template<Imp>("/imp2");
    const char* seeds = std::getenv("IMP_SEEDS");
    // Stops after the first seed that breaks a rule, as its remains could disturb the next.
    for (int seed = 0, count = seeds ? std::atoi(seeds) : 12; seed < count && !wrong; seed++)
    {
        dice.seed(seed);
        for (int i = 0; i < 150; i++)
        {
            // Above the limit of 6, so the copies made here do nothing but get created and
            // enabled.
            depth = 7;
            while (alive < 400 && FindAll<Imp>().size() < 25) Copy(templates[dice() % 2]);
            depth = 0;
            RunFrame(0.011f);
        }
        depth = 7;
        for (size_t i = 0; i < made.size(); i++)
            if (made[i])
            {
                // Half go at once and half with the next frame, so both ways are tried. Some Refs
                // are already empty because a parent took them along.
                if (i & 1) Destroy(made[i].Object());
                else DestroyNow(made[i].Object());
            }
        // Carries out what Destroy has put off; only then can alive be 0.
        RunFrame(0.01f);
        made.clear();
        EXPECT_EQ(alive, 0) << "seed " << seed;
    }
}
