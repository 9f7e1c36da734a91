#pragma once
#include "game/Game.h"
#include "game/run/GameSaveInfo.h"

// Places outside of the device where a save is kept. They stand ready: the game uses none of them yet.
namespace run {

using SaveConflict = Handler<const GameSaveInfo&, const GameSaveInfo&, Handler<bool>>; // the device's save, the other one, and the handler that gets the player's choice

struct ISaveProvider
{
    virtual ~ISaveProvider() = default;
    virtual void Initialize(Handler<bool> onInitialize) = 0;
    virtual void SignOut() = 0;
    virtual void ReadSaveGame(Handler<const GameSaveInfo&> onReadComplete, SaveConflict onReadConflict) = 0;
    virtual void WriteSaveGame(const GameSaveInfo& data, Handler<const GameSaveInfo&> onWriteComplete, SaveConflict onWriteConflict) = 0;
    virtual void DeleteSaveGame() = 0;
};

// The platform's own storage. It signs the player in. The platform's code calls OnReadComplete and OnWriteComplete.
class ICloudSaveProvider : public Mortal, public ISaveProvider
{
public:
    void Initialize(Handler<bool> onInitialize) override;
    void SignOut() override {}
    void ReadSaveGame(Handler<const GameSaveInfo&> onReadComplete, SaveConflict) override { onRead = onReadComplete; }
    void WriteSaveGame(const GameSaveInfo&, Handler<const GameSaveInfo&> onWriteComplete, SaveConflict) override { onWrite = onWriteComplete; }
    void DeleteSaveGame() override {}
    void OnReadComplete(const std::string& data, bool success);
    void OnWriteComplete(bool success);

private:
    Handler<const GameSaveInfo&> onRead, onWrite;
};

// An empty storage, which forgets what is written.
class MockSaveProvider : public ISaveProvider
{
public:
    void Initialize(Handler<bool> onInitialize) override { onInitialize(true); }
    void SignOut() override {}
    void ReadSaveGame(Handler<const GameSaveInfo&> onReadComplete, SaveConflict) override { onReadComplete({}); }
    void WriteSaveGame(const GameSaveInfo& data, Handler<const GameSaveInfo&> onWriteComplete, SaveConflict) override { onWriteComplete(data); }
    void DeleteSaveGame() override {}
};

}
