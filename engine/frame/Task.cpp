#include "engine/frame/Task.h"
#include <deque>
#include <thread>

namespace engine {

namespace {
struct Workers
{
    std::mutex lock;
    std::condition_variable changed;
    std::deque<std::function<void()>> waiting;
    std::vector<std::thread> threads;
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
            if (waiting.empty()) return; // what was given is still done
            std::function<void()> work = std::move(waiting.front());
            waiting.pop_front();
            guard.unlock();
            work();
            work = nullptr;
            guard.lock();
        }
    }
};
}

void RunOnWorker(std::function<void()> work)
{
    static Workers workers;
    {
        std::lock_guard guard(workers.lock);
        workers.waiting.push_back(std::move(work));
    }
    workers.changed.notify_one();
}

}
