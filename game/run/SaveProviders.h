#pragma once
#include "game/Game.h"
#include "game/run/GameSaveInfo.h"

// Where a save is kept beside the device.
namespace run {

using SaveConflict = Handler<const GameSaveInfo&, const GameSaveInfo&, Handler<bool>>; // the local one, the other one, and who waits for the choice

struct ISaveProvider
{
    virtual ~ISaveProvider() = default;
    virtual void Initialize(Handler<bool> onInitialize) = 0;
    virtual void SignOut() = 0;
    virtual void ReadSaveGame(Handler<const GameSaveInfo&> onReadComplete, SaveConflict onReadConflict) = 0;
    virtual void WriteSaveGame(const GameSaveInfo& data, Handler<const GameSaveInfo&> onWriteComplete, SaveConflict onWriteConflict) = 0;
    virtual void DeleteSaveGame() = 0;
};

// The platform's own place. It signs the player in; the platform's side calls OnReadComplete and OnWriteComplete.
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

// A place where nothing lies.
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
