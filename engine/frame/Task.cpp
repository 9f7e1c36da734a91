/*
 * Runs queued functions on three threads that share one queue. RunOnWorker adds a function and
 * wakes one thread; WaitForWorkers sleeps until the queue is empty and no thread is in the middle
 * of a function. The queue, the busy count and the ending flag are touched only under the one
 * lock, which is free while a function runs, so that functions can run side by side and queue more
 * work.
 */
#include "engine/frame/Task.h"
#include <deque>
#include <thread>

namespace engine {

namespace {
struct Workers
{
    std::mutex lock;
    std::condition_variable changed, rests;
    std::deque<std::function<void()>> waiting;
    std::vector<std::thread> threads;
    int busy = 0;
    bool ending = false;

    Workers()
    {
        for (int i = 0; i < 3; i++) threads.emplace_back([this] { Work(); });
    }
    ~Workers()
    {
        {
            std::lock_guard guard(lock);
            ending = true;
        }
        changed.notify_all();
        for (std::thread& thread : threads) thread.join();
    }
    void Work()
    {
        std::unique_lock guard(lock);
        while (true)
        {
            changed.wait(guard, [this] { return ending || !waiting.empty(); });
            if (waiting.empty()) return; // at the end, the workers first do all that is waiting
            std::function<void()> work = std::move(waiting.front());
            waiting.pop_front();
            busy++;
            guard.unlock();
            work();
            // Destroys the function with its captures before `busy` falls, so that this too is
            // over when WaitForWorkers returns.
            work = nullptr;
            guard.lock();
            if (--busy == 0 && waiting.empty()) rests.notify_all();
        }
    }
};
Workers& All()
{
    static Workers workers;
    return workers;
}
}

void RunOnWorker(std::function<void()> work)
{
    Workers& workers = All();
    {
        std::lock_guard guard(workers.lock);
        workers.waiting.push_back(std::move(work));
    }
    workers.changed.notify_one();
}
void WaitForWorkers()
{
    Workers& workers = All();
    std::unique_lock guard(workers.lock);
    workers.rests.wait(guard, [&] { return workers.busy == 0 && workers.waiting.empty(); });
}

}
