#pragma once
#include "game/Game.h"
#include <atomic>
#include <mutex>

namespace core {

// A plain object that exists once. It is made at its first use, from any thread, and lives until the process ends.
//     class PoolsManager : public Singleton<PoolsManager> { … };
//     PoolsManager::Instance().Clear();
template<class T> class Singleton
{
public:
    static T& Instance()
    {
        if (T* made = instance.load(std::memory_order_acquire))
            return *made;
        std::lock_guard guard(lock);
        if (!instance)
            instance = new T;
        return *instance;
    }
    // Destroys the former object.
    static void SetInstance(std::unique_ptr<T> value) { delete instance.exchange(value.release()); }

private:
    static inline std::recursive_mutex lock;
    static inline std::atomic<T*> instance; // never destroyed at the end, since other threads may still use it
};

}
