#pragma once
#include "engine/base/Ref.h"
#include <coroutine>
#include <exception>
#include <type_traits>
#include <utility>

// Work that goes on over many frames: a function that returns a Routine and waits with co_await.
//     Routine Lamp::Blink()
//     {
//         for (;;) { Switch(); co_await Seconds(0.5f); }
//     }
//     Start(Blink());                                    // in a method of the component
// Don't create temporaries that own memory, such as texts, in a line with co_await: GCC 12 destroys some of them twice. Give them a name on the line before.
namespace engine {

struct RoutineState;

// Refers to a routine that was started. A default one refers to none, and isn't running.
class RoutineHandle
{
public:
    bool IsRunning() const;
    // Ends the routine where it is waiting. When a routine stops itself, it goes on to its next co_await and ends there.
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

    // `co_await Other()` runs another routine to its end. Its exceptions are thrown again here.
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
// Waits until everything is drawn.
inline RoutineWait EndOfFrame() { return {Moment::EndOfFrame}; }
// Waits for the next step of the physics.
inline RoutineWait FixedStep() { return {Moment::FixedStep}; }
// Waits so long in the game's time, which can stand still; with 0 until the next frame.
inline RoutineWait Seconds(float seconds) { return {Moment::Time, seconds}; }

struct RoutineCondition
{
    bool (*holds)(RoutineCondition&);
    bool await_ready() const noexcept { return false; }
    // False when the condition holds already, so that the routine goes on at once; but a routine that was stopped ends here.
    bool await_suspend(Routine::Frame frame);
};
template<class F> struct RoutineUntil : RoutineCondition
{
    F condition;
    explicit RoutineUntil(F c) : RoutineCondition{[](RoutineCondition& me) -> bool { return static_cast<RoutineUntil&>(me).condition(); }}, condition(c) {}
    void await_resume() const noexcept {}
};
// Waits until the condition is true. It is checked at once, and then once in each frame.
template<class F> RoutineUntil<F> Until(F condition)
{
    static_assert(std::is_trivially_copyable_v<F>, "capture this, references, Refs and numbers only: GCC 12 destroys other captures of a co_await twice");
    return RoutineUntil<F>(condition);
}

struct RoutineEnd
{
    RoutineHandle other;
    bool await_ready() const noexcept { return false; }
    bool await_suspend(Routine::Frame frame);
    void await_resume() const noexcept {}
};
// Waits until a routine that was started elsewhere has ended.
inline RoutineEnd operator co_await(RoutineHandle other) { return {other}; }

}
