#pragma once
#include "engine/base/Ref.h"
#include <coroutine>
#include <exception>
#include <type_traits>
#include <utility>

// Work that goes on over many frames. A function that waits with co_await returns a Routine; Component::Start runs it.
// Name whatever owns memory on the line before a co_await: GCC 12 destroys some temporaries of such a line twice.
namespace engine {

struct RoutineState;

// Names a started routine, and says when it has ended.
class RoutineHandle
{
public:
    bool IsRunning() const;
    // Ends it at its current wait. It may stop itself, and ends then at its next one.
    void Stop();

private:
    friend class Component;
    friend struct RoutineEnd;
    friend struct RoutineState;
    RoutineState* state = nullptr;
    uint32_t generation = 0;
};

class [[nodiscard]] Routine
{
public:
    struct promise_type;
    using Frame = std::coroutine_handle<promise_type>;
    struct promise_type
    {
        RoutineState* state = nullptr;
        Frame parent;
        std::exception_ptr error;
        Routine get_return_object() { return Routine(Frame::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        struct Final
        {
            bool await_ready() noexcept { return false; }
            void await_suspend(Frame) noexcept;
            void await_resume() noexcept {}
        };
        Final final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { error = std::current_exception(); }
    };
    Routine(Routine&& other) noexcept : frame(std::exchange(other.frame, nullptr)) {}
    Routine& operator=(Routine&&) = delete;
    ~Routine() { if (frame) frame.destroy(); }

    // A nested routine runs at once, too; its errors reach the one that waits.
    bool await_ready() const noexcept { return false; }
    void await_suspend(Frame parent);
    void await_resume() { if (frame.promise().error) std::rethrow_exception(frame.promise().error); }

private:
    friend class Component;
    friend struct RoutineState;
    explicit Routine(Frame frame) : frame(frame) {}
    Frame frame;
};

enum class Moment { NextFrame, EndOfFrame, FixedStep, Time };
struct RoutineWait
{
    Moment moment;
    float seconds = 0;
    bool await_ready() const noexcept { return false; }
    void await_suspend(Routine::Frame frame) const;
    void await_resume() const noexcept {}
};
inline RoutineWait NextFrame() { return {Moment::NextFrame}; }
// After everything is drawn.
inline RoutineWait EndOfFrame() { return {Moment::EndOfFrame}; }
// After the next step of the physics.
inline RoutineWait FixedStep() { return {Moment::FixedStep}; }
// Of the game's clock, which can stand still; 0 still lets a frame pass.
inline RoutineWait Seconds(float seconds) { return {Moment::Time, seconds}; }

struct RoutineCondition
{
    bool (*holds)(RoutineCondition&);
    void Wait(Routine::Frame frame);
};
template<class F> struct RoutineUntil : RoutineCondition
{
    F condition;
    explicit RoutineUntil(F c) : RoutineCondition{[](RoutineCondition& me) -> bool { return static_cast<RoutineUntil&>(me).condition(); }}, condition(c) {}
    bool await_ready() { return condition(); }
    void await_suspend(Routine::Frame frame) { Wait(frame); }
    void await_resume() const noexcept {}
};
// Until the condition holds; it is asked once a frame.
template<class F> RoutineUntil<F> Until(F condition)
{
    static_assert(std::is_trivially_copyable_v<F>, "capture this, references, Refs and numbers only: GCC 12 destroys other captures of a co_await twice");
    return RoutineUntil<F>(condition);
}

struct RoutineEnd
{
    RoutineHandle other;
    bool await_ready() const { return !other.IsRunning(); }
    void await_suspend(Routine::Frame frame);
    void await_resume() const noexcept {}
};
// Waits for a routine that somebody else has started.
inline RoutineEnd operator co_await(RoutineHandle other) { return {other}; }

}
