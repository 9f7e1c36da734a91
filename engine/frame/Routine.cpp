/*
 * Runs coroutines that belong to components. Start takes a state from a pool and steps it at once;
 * each wait then leaves an entry with the state's current ticket in a list, and ResumeRoutines
 * steps those whose ticket still matches. Nothing is removed from the lists when a routine stops:
 * its ticket just moves on. End destroys the coroutine, gives the state back and resumes whoever
 * waited for it. The lists are shared and have no lock, so all of this must stay on one thread.
 */
#include "engine/frame/Routine.h"
#include "engine/base/Handler.h"
#include "engine/base/Log.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Schedule.h"
#include "engine/object/World.h"
#include <algorithm>

namespace engine {

// A running routine. `current` is the innermost one that it waits for. Step() resumes nested routines in a loop instead of letting one resume the next, so
// that no number of them can exhaust the stack.
struct RoutineState
{
    // Only the root is destroyed by End. Nested routines are held by Routine objects within the
    // frames of their callers, and go with them.
    Routine::Frame root, current;
    Component* owner = nullptr;
    RoutineState *previous = nullptr, *next = nullptr;   // routines of the same owner
    // The generation tells the users of a reused state apart: End raises it, so older handles no
    // longer count as running.
    uint32_t generation = 1, ticket = 0;                 // the ticket changes with each wait, which makes entries with an old one invalid
    bool running = false, again = false, done = false, stopped = false;
    std::vector<RoutineHandle> waiters;

    static void Step(RoutineState& s);
    static void Stop(RoutineState& s);
    static void End(RoutineState& s);
    static void Unlink(RoutineState& s);
};

// The plain pointer stays valid because states are reused but not freed.
struct Waiting { RoutineState* routine; uint32_t ticket; };
struct Polled { RoutineState* routine; uint32_t ticket; RoutineCondition* wait; };
struct Timer
{
    double due;
    uint64_t order;
    RoutineState* routine;
    uint32_t ticket;
    // Reversed, because the standard heap keeps its greatest element in front: the earliest timer
    // must come first, and among equal ones the one that was added first.
    bool operator<(const Timer& other) const { return due != other.due ? due > other.due : order > other.order; }
};
static std::vector<Waiting> nextFrame, thisFrame, endOfFrame, fixedStep, batch;
static std::vector<Polled> conditions;
static std::vector<Timer> timers;                        // a heap, so that waiting routines cost nothing until their time comes
static std::vector<RoutineState*> freeStates;
static uint64_t timerOrder = 0;

void RoutineState::Unlink(RoutineState& s)
{
    if (!s.owner) return;
    (s.previous ? s.previous->next : s.owner->routines) = s.next;
    if (s.next) s.next->previous = s.previous;
    s.owner = nullptr;
    s.previous = s.next = nullptr;
}
// When A awaits B, A suspends with B as current and `again` set, so the loop resumes B. When B is
// finished, its final suspend makes A current in the same way. Ending waits until resume() has
// returned, as a coroutine may only be destroyed while it is suspended.
void RoutineState::Step(RoutineState& s)
{
    s.running = true;
    do
    {
        s.again = false;
        s.current.resume();
    } while (s.again && !s.stopped);
    s.running = false;
    if (s.done || s.stopped) End(s);
}
void RoutineState::Stop(RoutineState& s)
{
    s.ticket++;
    s.stopped = true;
    // Unlinked even while it runs, so that StopRoutines, which loops until the list is empty,
    // comes to an end.
    Unlink(s);
    if (!s.running) End(s); // a running one ends at its next wait
}
void RoutineState::End(RoutineState& s)
{
    // Errors of nested routines are thrown again in their callers, so only one that left the root
    // arrives here. It is logged before Unlink, which clears the owner.
    if (s.done && s.root.promise().error)
        try { std::rethrow_exception(s.root.promise().error); }
        catch (...) { LogFailure(s.owner ? s.owner->Life() : LifeMark{}, "routine"); }
    Unlink(s);
    s.ticket++;
    s.generation++;
    // Waiters are moved out and stepped last, when the state is already reset and back in the
    // pool: one of them may start a routine that takes this very state. They also go on when the
    // routine was stopped.
    std::vector<RoutineHandle> waiters;
    waiters.swap(s.waiters);
    std::exchange(s.root, nullptr).destroy();
    s.current = nullptr;
    s.done = s.stopped = false;
    freeStates.push_back(&s);
    for (RoutineHandle waiter : waiters)
        if (waiter.IsRunning()) Step(*waiter.state);
}
bool RoutineHandle::IsRunning() const { return state && state->generation == generation && !state->stopped; }
void RoutineHandle::Stop() { if (IsRunning()) RoutineState::Stop(*state); }

RoutineHandle Component::Start(Routine routine)
{
    if (!object->IsActive() || leaving)
    {
        LogError(std::string(ClassName()) + " on " + object->Path() + ": a routine can't start while its object is off");
        return {};
    }
    if (freeStates.empty())
    {
        RoutineState* block = new RoutineState[64]; // kept until the program ends
        for (int i = 64; i-- > 0;) freeStates.push_back(block + i);
    }
    RoutineState& s = *freeStates.back();
    freeStates.pop_back();
    // Takes the coroutine from the parameter, whose destructor would destroy it otherwise. On the
    // early return above, that destructor cleans up.
    s.root = s.current = std::exchange(routine.frame, nullptr);
    s.root.promise().state = &s;
    s.owner = this;
    s.next = routines;
    if (routines) routines->previous = &s;
    routines = &s;
    RoutineHandle handle;
    handle.state = &s;
    // Read before the first step: a routine that ends within it raises the generation, and the
    // returned handle then rightly isn't running.
    handle.generation = s.generation;
    RoutineState::Step(s);
    return handle;
}
void Component::StopAllRoutines() { World::StopRoutines(*this); }
void World::StopRoutines(Component& c)
{
    while (c.routines) RoutineState::Stop(*c.routines);
}

void Routine::promise_type::Final::await_suspend(Frame frame) noexcept
{
    promise_type& p = frame.promise();
    // The coroutine isn't destroyed here; Step sees `done` once resume() has returned.
    if (!p.parent) { p.state->done = true; return; }
    p.state->current = p.parent;
    p.state->again = true;
}
void Routine::await_suspend(Frame parent)
{
    RoutineState& s = *parent.promise().state;
    frame.promise().state = &s;
    frame.promise().parent = parent;
    s.current = frame;
    s.again = true;
}
void RoutineWait::await_suspend(Routine::Frame frame) const
{
    RoutineState& s = *frame.promise().state;
    // Without an entry nothing would resume it, but Step ends it right after this.
    if (s.stopped) return;
    Waiting waiting{&s, ++s.ticket};
    if (moment == Moment::EndOfFrame) endOfFrame.push_back(waiting);
    else if (moment == Moment::FixedStep) fixedStep.push_back(waiting);
    else if (double due = Time() + seconds; moment == Moment::Time && due > Time())
    {
        timers.push_back({due, timerOrder++, &s, s.ticket});
        std::push_heap(timers.begin(), timers.end());
    }
    else nextFrame.push_back(waiting);
}
bool RoutineCondition::await_suspend(Routine::Frame frame)
{
    RoutineState& s = *frame.promise().state;
    if (!s.stopped && holds(*this)) return s.stopped;    // the condition itself may have stopped it
    // The awaited object lies in the coroutine's frame, so this pointer is only good while the
    // ticket matches.
    if (!s.stopped) conditions.push_back({&s, ++s.ticket, this});
    return true;
}
bool RoutineEnd::await_suspend(Routine::Frame frame)
{
    RoutineState& s = *frame.promise().state;
    if (s.stopped) return true;
    if (!other.IsRunning()) return false;
    s.ticket++;
    RoutineHandle me;
    me.state = &s;
    me.generation = s.generation;
    // The waiter is kept as a handle, so End skips it if it was stopped in the meantime.
    other.state->waiters.push_back(me);
    return true;
}

static void Resume(std::vector<Waiting>& list)
{
    if (list.empty()) return;
    batch.swap(list); // routines that wait again now are resumed the next time
    // Tickets are compared just before each step, since an earlier routine of the batch may have
    // stopped a later one.
    for (size_t i = 0; i < batch.size(); i++)
        if (batch[i].routine->ticket == batch[i].ticket) RoutineState::Step(*batch[i].routine);
    batch.clear();
    if (list.empty()) batch.swap(list); // to use its memory again
}
static void ResumeTimers()
{
    while (!timers.empty() && timers.front().due <= Time())
    {
        // Copied and removed first, because the step may add timers and change the heap.
        Timer timer = timers.front();
        std::pop_heap(timers.begin(), timers.end());
        timers.pop_back();
        if (timer.routine->ticket == timer.ticket) RoutineState::Step(*timer.routine);
    }
}
static void AskConditions()
{
    // The count is fixed beforehand: conditions added during this pass were already asked at their
    // co_await and wait for the next frame. The entry is copied because a step can make the vector
    // move.
    for (size_t i = 0, count = conditions.size(); i < count; i++)
    {
        Polled polled = conditions[i];
        if (polled.routine->ticket != polled.ticket) continue;
        RoutineState& s = *polled.routine;
        bool holds = false;
        s.running = true; // so that the routine isn't destroyed when the condition, which is in its memory, stops it
        try { holds = polled.wait->holds(*polled.wait); }
        catch (...)
        {
            LogFailure(s.owner ? s.owner->Life() : LifeMark{}, "condition");
            // A condition that throws ends its routine; Stop() from within it only sets the same
            // mark, as `running` is true.
            s.stopped = true;
        }
        s.running = false;
        if (s.stopped) RoutineState::End(s);
        else if (holds) RoutineState::Step(s);
    }
    std::erase_if(conditions, [](const Polled& c) { return c.routine->ticket != c.ticket; });
}
// Resume has emptied `thisFrame` in the frame before, so the swap leaves an empty list for new
// waits. Skipping ResumeRoutines(Moment::Time) for a frame would put its routines back a frame.
void BeginRoutines() { thisFrame.swap(nextFrame); }
void ResumeRoutines(Moment moment)
{
    if (moment == Moment::EndOfFrame) return Resume(endOfFrame);
    if (moment == Moment::FixedStep) return Resume(fixedStep);
    Resume(thisFrame);
    ResumeTimers();
    AskConditions();
}

}
