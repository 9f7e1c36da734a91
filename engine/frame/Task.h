#pragma once
#include "engine/frame/Routine.h"
#include <atomic>
#include <condition_variable>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>

// Work on other threads.
//     Task<Picture> task([path] { return ReadPicture(path); });
//     Picture picture = co_await task;                   // in a routine
namespace engine {

// Runs the work on one of a few worker threads. While all are busy it waits its turn.
void RunOnWorker(std::function<void()> work);
// Waits until the workers have done everything.
void WaitForWorkers();

// Work that gives a result. `co_await` returns it in a routine, and throws what the work has thrown. The work goes on even when nobody waits any more, so it may
// only use what it owns itself.
template<class T> class Task
{
public:
    explicit Task(std::function<T()> work) : state(std::make_shared<State>())
    {
        state->work = std::move(work);
        RunOnWorker([state = state] { state->Run(); });
    }
    bool IsDone() const { return state->done; }
    // Blocks this thread until the work is done. When no worker has begun it, this thread does it. Throws what the work has thrown.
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

        // Does the work, unless another thread has already begun it.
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
    const Task<T>& task; // must live until the wait ends, so give the task a name
    explicit TaskEnd(const Task<T>& t) : RoutineCondition{[](RoutineCondition& me) { return static_cast<TaskEnd&>(me).task.IsDone(); }}, task(t) {}
    T await_resume() const { return task.Result(); }
};
template<class T> TaskEnd<T> operator co_await(const Task<T>& task) { return TaskEnd<T>(task); }

}
