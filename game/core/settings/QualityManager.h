#pragma once
#include "game/core/IInitializable.h"

namespace core {

// How many pictures a second are drawn, and how much each may cost.
class QualityManager : public Component, public IInitializable
{
public:
    Event<int> OnQualityChangedEvent;                    // the new level

    void Initialize(Handler<> onInitialize) override { onInitialize(); }
    // 0…2, from the cheapest up.
    void OnQuality(int level);
    // 2: 60 a second, 1: 45, any other: 30.
    void ChangeFps(int value);
};

}
