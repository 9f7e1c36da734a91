#pragma once
#include "engine/frame/Routine.h"
#include <atomic>
#include <condition_variable>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>

// Work on other threads.
namespace engine {

// Runs on one of a few workers, in the order given when they are busy.
void RunOnWorker(std::function<void()> work);
// Until they have done all that they were given.
void WaitForWorkers();

// What a worker will answer. `co_await` it in a routine; its errors arrive there. Nobody has to wait: the work goes on
// without its caller, so it may only touch what it owns.
template<class T> class Task
{
public:
    explicit Task(std::function<T()> work) : state(std::make_shared<State>())
    {
        state->work = std::move(work);
        RunOnWorker([state = state] { state->Run(); });
    }
    bool IsDone() const { return state->done; }
    // Waits on this thread, or does the work here when the workers have not come to it. Throws what the work threw.
    T Wait() const
    {
        state->Run();
        std::unique_lock guard(state->lock);
        state->changed.wait(guard, [this] { return state->done.load(); });
        return Result();
    }
    T Result() const
    {
        if (state->error) std::rethrow_exception(state->error);
        return *state->result;
    }

private:
    struct State
    {
        std::mutex lock;
        std::condition_variable changed;
        std::atomic<bool> done = false;
        std::optional<T> result;
        std::exception_ptr error;
        std::function<T()> work;
        std::atomic<bool> begun = false;

        // Once: for whoever comes first.
        void Run()
        {
            if (begun.exchange(true)) return;
            try { result.emplace(work()); }
            catch (...) { error = std::current_exception(); }
            work = nullptr;
            std::lock_guard guard(lock);
            done = true;
            changed.notify_all();
        }
    };
    std::shared_ptr<State> state;
};
template<class T> struct TaskEnd : RoutineCondition
{
    const Task<T>& task; // named by the routine that waits
    explicit TaskEnd(const Task<T>& t) : RoutineCondition{[](RoutineCondition& me) { return static_cast<TaskEnd&>(me).task.IsDone(); }}, task(t) {}
    bool await_ready() { return task.IsDone(); }
    void await_suspend(Routine::Frame frame) { Wait(frame); }
    T await_resume() const { return task.Result(); }
};
template<class T> TaskEnd<T> operator co_await(const Task<T>& task) { return TaskEnd<T>(task); }

}
