#pragma once
#include "game/core/IInitializable.h"

namespace core {

// Sets how many frames are drawn each second, and the quality of the picture.
class QualityManager : public Component, public IInitializable
{
public:
    Event<int> OnQualityChangedEvent;                    // with the new level

    void Initialize(Handler<> onInitialize) override { onInitialize(); }
    // Sets the quality: 0…2, from the cheapest.
    void OnQuality(int level);
    // Sets the frames each second: 60 for 2, 45 for 1, 30 for any other value.
    void ChangeFps(int value);
};

}
