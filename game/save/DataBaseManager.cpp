#include "game/save/DataBaseManager.h"
#include "engine/frame/Task.h"
#include "game/save/SaveCheck.h"
#include "game/save/SaveFile.h"
#include "game/save/migrations/DataBaseRebuilder.h"
#include "game/save/tables/ContainerToLocationDb.h"
#include "game/save/tables/EntitysDb.h"
#include "game/save/tables/EnvironmentDb.h"
#include "game/save/tables/SpawnDb.h"
#include "game/ui/toasts/NotificationHelper.h"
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
    TryReconnect();
    return *_dbConnection;
}
bool DataBaseManager::TryReconnect()
{
    if (TestConnection())
        return false;
    if (isResting)
        throw std::logic_error("the save is closed until the next run begins");
    // At worst the save is broken, and the copy of it too.
    for (int others = 2;; others--)
        try
        {
            CreateConnection();
            CheckDatabase(*_dbConnection);
            DataBaseRebuilder(*_dbConnection).Start();
            CheckPlayable(*_dbConnection);
            break;
        }
        catch (const DatabaseError& error)
        {
            _dbConnection.reset();
            // Another program may hold it, or the disk be full: that passes, and the save is fine.
            if (!others || (error.Fault() != DatabaseFault::Damaged && error.Fault() != DatabaseFault::Refused))
                throw;
            loss = HasCopy(SavePath()) ? Loss::SinceTheCopy : Loss::Everything;
            std::string aside = PutSaveAside(SavePath());
            LogError(Format("the save can't be used: {0}. It is kept as {1}; the copy of the last one that could be played takes its place, or else a new one.", error.what(), aside));
        }
    RaiseRowNumbers();
    isCopied = false;
    return true;
}
void DataBaseManager::CreateConnection()
{
    std::string path = SavePath();
    if (!std::filesystem::exists(path))
        MakeSave(path);
    std::error_code none;
    std::filesystem::permissions(path, std::filesystem::perms::owner_write, std::filesystem::perm_options::add, none); // SQLite would open it for reading only
    auto fresh = std::make_unique<Database>(path, Database::Mode::Write);
    fresh->Execute("PRAGMA locking_mode=EXCLUSIVE");
    fresh->Execute("PRAGMA journal_mode=TRUNCATE");
    fresh->Execute("BEGIN EXCLUSIVE; COMMIT"); // a second game sees at once that the save is taken, instead of keeping both from writing
    _dbConnection = std::move(fresh);
}
void DataBaseManager::KeepCopy()
{
    if (TestConnection() && !std::exchange(isCopied, true))
        CopySave(SavePath(), *_dbConnection);
}
void DataBaseManager::RaiseRowNumbers()
{
    for (RowNumber* number : {&ContainerToLocationDb::rowNumber, &EntitysDb::rowNumber, &EnvironmentDb::rowNumber, &SpawnDb::rowNumber})
        number->Raise(DBConnection());
}

void DataBaseManager::Close(Waiting waiting)
{
    if (!TestConnection())
    {
        if (waiting == Waiting::Drop)
            _queryQueue.clear();
        return;
    }
    try
    {
        // Each round that commits nothing leaves out one broken statement.
        for (size_t left = SIZE_MAX; waiting == Waiting::Commit && left > _queryQueue.size();)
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
    if (_queryQueue.empty() || UnscaledTime() < nextTry)
        return;
    try
    {
        Task<bool>([this] {
            Transaction transaction(*_dbConnection);
            for (const std::string& statement : _queryQueue)
                _dbConnection->Execute(statement);
            transaction.Commit();
            return true;
        }).Wait();
        _queryQueue.clear();
        nextWarning = 0;
    }
    catch (const DatabaseError& error)
    {
        if (error.Fault() == DatabaseFault::Disk)
            WaitForRoom();
        else
            _queryQueue.clear();
        throw;
    }
}

void DataBaseManager::WaitForRoom()
{
    constexpr double pause = 1, silence = 60;            // seconds
    nextTry = UnscaledTime() + pause;
    if (UnscaledTime() < nextWarning)
        return;
    nextWarning = UnscaledTime() + silence;
    ui::NotificationHelper::PushErrorUI("notify.ui.no_disk_space");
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
        if (done == _queryQueue.size() || error.Fault() == DatabaseFault::Disk)
            return LogError(Format("{0} writes have to wait: {1}", _queryQueue.size(), error.what()));
        LogError(Format("a write is left out: {0} ({1})", error.what(), _queryQueue[done]));
        _queryQueue.erase(_queryQueue.begin() + done);
    }
}

}
