#pragma once
#include "game/core/IInitializable.h"
#include "game/core/MBSingleton.h"
#include "game/core/MainDependencyProvider.h"

namespace core {

// The game's centre: what lives as long as the game, and what is there once at a time.
class GameEngine : public MBSingleton<GameEngine>, public IInitializable
{
public:
    void Initialize(Handler<> onInitialize) override;

    // From the first sign of the end on: what would only tidy up need not.
    static bool IsApplicationQuitting() { return isApplicationQuitting; }

    MainDependencyProvider& Dependency() { return dependency; }
    // Whether things of one material are drawn as one mesh. To be set before the first of them is made.
    bool UseDynamicBatching() const { return useDynamicBatching; }
    void SetUseDynamicBatching(bool value) { useDynamicBatching = value; }

private:
    void Quitting() override { isApplicationQuitting = true; }

    static inline bool isApplicationQuitting = false;
    MainDependencyProvider dependency;
    bool useDynamicBatching = false;
};

}
