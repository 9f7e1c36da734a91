#pragma once
#include "game/core/IInitializable.h"

namespace player {

// Who plays, over all places. So far only the level, and the beginning and end of a session.
class PlayerManager : public Component, public core::IInitializable
{
public:
    void Initialize(Handler<> onInitialize) override { onInitialize(); }
    // Made anew from the save.
    void InitPlayerData();
    void OnRun() {}
    void OnGameSessionBegin() {}
    void OnGameSessionEnd() {}
    int Level() const { return level; }

private:
    int level = 1;
};

}
