#include "game/save/DataBaseManager.h"
#include "engine/frame/Task.h"
#include "game/save/SaveFile.h"
#include "game/save/migrations/DataBaseRebuilder.h"
#include "game/save/tables/ContainerToLocationDb.h"
#include "game/save/tables/EntitysDb.h"
#include "game/save/tables/EnvironmentDb.h"
#include "game/save/tables/SpawnDb.h"
#include <filesystem>

namespace save {

DataBaseManager::~DataBaseManager() { Close(); }

void DataBaseManager::Initialize(Handler<> onInitialize)
{
    DBConnection();
    onInitialize();
}

// ---------------------------------------------------------------- the connection

Database& DataBaseManager::DBConnection()
{
    if (isResting)
        throw std::logic_error("the save is closed until the next run begins");
    TryReconnect();
    if (!isChecked)
        CheckAndRebuild();
    return *_dbConnection;
}
bool DataBaseManager::TryReconnect()
{
    if (TestConnection())
        return false;
    try { CreateConnection(); }
    catch (const DatabaseError& error)
    {
        // Another program may hold it, or the disk be full: that passes, and the save is fine.
        if (error.Fault() != DatabaseFault::Damaged && error.Fault() != DatabaseFault::Refused)
            throw;
        StartAnew(error.what());
    }
    return true;
}
void DataBaseManager::CreateConnection()
{
    std::string path = SavePath();
    if (!std::filesystem::exists(path))
        CopyTemplate(path);
    _queryQueue.clear();
    isChecked = false;
    auto fresh = std::make_unique<Database>(path, Database::Mode::Write);
    fresh->Execute("PRAGMA locking_mode=EXCLUSIVE");
    fresh->Execute("PRAGMA journal_mode=TRUNCATE");
    _dbConnection = std::move(fresh);
}

void DataBaseManager::CheckAndRebuild()
{
    try
    {
        CheckDatabase();
        Rebuild();
    }
    catch (const DatabaseError& error)
    {
        if (error.Fault() != DatabaseFault::Damaged)
            throw;
        StartAnew(error.what());
        Rebuild();
    }
}
void DataBaseManager::CheckDatabase()
{
    if (_dbConnection->First<int>("SELECT Count(*) FROM sqlite_master WHERE name = 'Player'") == 0)
        StartAnew("it is no save of this game");
    // Walks through the whole table, which every start needs: damage shows here, not in the middle of the start.
    _dbConnection->First<int>("SELECT Count(*) FROM Player");
}
void DataBaseManager::Rebuild()
{
    isChecked = true;
    DataBaseRebuilder(*_dbConnection).Start();
    RaiseRowNumbers();
}
void DataBaseManager::RaiseRowNumbers()
{
    for (RowNumber* number : {&ContainerToLocationDb::rowNumber, &EntitysDb::rowNumber, &EnvironmentDb::rowNumber, &SpawnDb::rowNumber})
        number->Raise(DBConnection());
}
void DataBaseManager::StartAnew(std::string_view reason)
{
    _dbConnection.reset();
    std::string aside = PutSaveAside(SavePath());
    LogError(Format("the save can't be used: {0}. It is kept as {1}; a new one begins.", reason, aside));
    CreateConnection();
}

void DataBaseManager::Close(Waiting waiting)
{
    if (!TestConnection())
        return;
    try
    {
        if (waiting == Waiting::Commit)
            OnCommit.Raise();
        // Each round that commits nothing leaves out one broken statement.
        for (size_t left = SIZE_MAX; waiting == Waiting::Commit && !_queryQueue.empty() && _queryQueue.size() < left;)
        {
            left = _queryQueue.size();
            Flush();
        }
    }
    catch (const DatabaseError& error) { LogError(Format("the last writes are lost: {0}", error.what())); }
    _queryQueue.clear();
    _dbConnection->Close();
}
void DataBaseManager::Rest(Waiting waiting)
{
    Close(waiting);
    isResting = true;
}
void DataBaseManager::DeleteDataBaseFile()
{
    Close(Waiting::Drop);
    DeleteSave(SavePath());
}

// ---------------------------------------------------------------- queued writes

void DataBaseManager::OnLateUpdate()
{
    if (!TestConnection())
        return;
    OnCommit.Raise();
    if (_queryQueue.empty())
        return;
    Task<bool> batch([queue = std::exchange(_queryQueue, {}), &database = *_dbConnection] {
        Transaction transaction(database);
        for (const std::string& statement : queue)
            database.Execute(statement);
        transaction.Commit();
        return true;
    });
    batch.Wait();
}

void DataBaseManager::Flush()
{
    if (isResting)
        return;
    Database& database = DBConnection();
    OnCommit.Raise();
    Transaction transaction(database);
    size_t done = 0;
    try
    {
        for (; done < _queryQueue.size(); done++)
            database.Execute(_queryQueue[done]);
        transaction.Commit();
        _queryQueue.clear();
    }
    catch (const DatabaseError& error)
    {
        bool isBroken = done < _queryQueue.size(); // otherwise all are good, and only the commit failed
        LogError(Format("a write is left out: {0} ({1})", error.what(), isBroken ? _queryQueue[done] : "COMMIT"));
        if (isBroken)
            _queryQueue.erase(_queryQueue.begin() + done);
    }
}

}
