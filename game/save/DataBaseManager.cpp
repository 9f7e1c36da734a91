/*
 * Keeps an open save in two databases, one in memory and one in the file, and brings the file back
 * in step when it falls behind. DBConnection opens both through TryReconnect, which falls back on
 * the copy or a new save when the file is damaged. Queued statements reach them through Write,
 * called by OnLateUpdate at the end of a frame or by Flush, which Close repeats. An error in
 * memory goes to the caller, while one in the file only sets isFileBehind, and WriteAnew then
 * replaces the whole file.
 */
#include "game/save/DataBaseManager.h"
#include "engine/frame/Task.h"
#include "engine/storage/Files.h"
#include "game/save/SaveCheck.h"
#include "game/save/SaveFile.h"
#include "game/save/tables/ContainerToLocationDb.h"
#include "game/save/tables/EntitysDb.h"
#include "game/save/tables/EnvironmentDb.h"
#include "game/save/tables/SpawnDb.h"
#include <filesystem>

namespace save {

static constexpr double Pause = 3;                       // seconds until the next try, when the save couldn't be written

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
    // After Rest a late query must not open the save again, so it ends here with an error.
    if (isResting)
        throw std::logic_error("the save is closed until the next run begins");
    // Tries the save, then its copy, and then a new one.
    for (int others = 2;; others--)
        try
        {
            Open();
            break;
        }
        catch (const DatabaseError& error)
        {
            // Open may have failed halfway, with the file open and locked. It is let go before the
            // save is put aside.
            Forget();
            // Other faults pass, such as a full disk, or another program that has the save open. The save itself is fine then.
            if (!others || (error.Fault() != DatabaseFault::Damaged && error.Fault() != DatabaseFault::Refused))
                throw;
            // Asked before PutSaveAside, which uses up the copy. If the copy fails as well and
            // none is left, the next round changes the loss to Everything.
            loss = HasCopy(SavePath()) ? Loss::SinceTheCopy : Loss::Everything;
            std::string aside = PutSaveAside(SavePath());
            LogError(Format("the save can't be used: {0}. It is kept as {1}; the copy of the last one that could be played takes its place, or else a new one.", error.what(), aside));
        }
    RaiseRowNumbers();
    nextCopy = std::numeric_limits<double>::infinity();  // no copy until the player has arrived in a place, see KeepCopy
    if (loss == Loss::SinceTheCopy && !HasCopy(SavePath()))
        KeepCopy();                                      // the former copy has become the save
    return true;
}
void DataBaseManager::Open()
{
    file = OpenFile();
    // Taken before MakePlayable changes the memory, so that the comparison below shows whether the
    // file needs it, too. If WriteAnew fails, the save still counts as open, and OnLateUpdate
    // tries again.
    const std::string bytes = file->Bytes();
    _dbConnection = std::make_unique<Database>(Database::InMemory(bytes));
    CheckDatabase(*_dbConnection);
    if (HasCopy(SavePath()))
        CheckAgainstCopy(*_dbConnection, CopyOf(SavePath()));
    MakePlayable(*_dbConnection);
    if (_dbConnection->Bytes() != bytes)
        WriteAnew();
}
std::unique_ptr<Database> DataBaseManager::OpenFile()
{
    std::string path = SavePath();
    MakeSave(path);
    std::error_code none;
    std::filesystem::permissions(path, std::filesystem::perms::owner_read | std::filesystem::perms::owner_write, std::filesystem::perm_options::add, none); // otherwise SQLite would open it for reading only
    auto opened = std::make_unique<Database>(path, Database::Mode::Write);
    // In this mode SQLite keeps its lock after a transaction ends, so the empty one below holds
    // the file until it is closed.
    opened->Execute("PRAGMA locking_mode=EXCLUSIVE");
    opened->Execute("PRAGMA journal_mode=TRUNCATE");
    opened->Execute("BEGIN EXCLUSIVE; COMMIT"); // locks the save at once: otherwise a second game could open it, too, and neither could write
    return opened;
}
void DataBaseManager::KeepCopy()
{
    constexpr double apart = 600;                        // seconds between two copies
    if (!TestConnection())
        return;
    // Counts from the latest copy, whoever asked for it: one made at second 1000 puts the next at
    // 1600.
    nextCopy = UnscaledTime() + apart;
    CopySave(SavePath(), _dbConnection->Bytes());
}
bool DataBaseManager::Secure()
{
    if (!TestConnection() || isFileBehind || UnscaledTime() < nextTry)
        return false;
    KeepCopy();
    const bool isCopied = FinishCopy();
    if (!isCopied)
        nextTry = UnscaledTime() + Pause;
    return isCopied;
}
void DataBaseManager::RaiseRowNumbers()
{
    // Open has succeeded before TryReconnect calls this, so DBConnection returns at once and
    // doesn't start over.
    for (RowNumber* number : {&ContainerToLocationDb::rowNumber, &EntitysDb::rowNumber, &EnvironmentDb::rowNumber, &SpawnDb::rowNumber})
        number->Raise(DBConnection());
}

void DataBaseManager::Close(Waiting waiting)
{
    if (!TestConnection())
    {
        // Writes can be queued while the save is closed. Commit leaves them for the next opening.
        if (waiting == Waiting::Drop)
            _queryQueue.clear();
        return;
    }
    try
    {
        // A Flush that commits nothing has removed one broken statement.
        for (size_t left = SIZE_MAX; waiting == Waiting::Commit && left > _queryQueue.size();)
        {
            // With three writes, one of them broken, the queue shrinks from 3 to 2, then to 0, and
            // the loop ends. It also ends when a Flush removes nothing.
            left = _queryQueue.size();
            Flush();
        }
    }
    catch (const DatabaseError& error) { LogError(Format("the last writes are lost: {0}", error.what())); }
    _queryQueue.clear();
    // While the file is behind, only the memory holds everything, so this last try has to come
    // before Forget.
    if (waiting == Waiting::Commit && isFileBehind && !WriteAnew())
        LogError("all is lost that was played since the save couldn't be written");
    Forget();
}
void DataBaseManager::Forget()
{
    FinishCopy();                                        // the copy must be finished before another save takes this one's place
    _dbConnection = nullptr;
    file = nullptr;
    isFileBehind = false;
    unsaved = Unsaved::No;
}
void DataBaseManager::Rest(Waiting waiting)
{
    // Must come before isResting is set, because Flush does nothing while the save rests.
    Close(waiting);
    isResting = true;
}
void DataBaseManager::DeleteDataBaseFile()
{
    Close(Waiting::Drop);
    DeleteSave(SavePath());
}

// ---------------------------------------------------------------- the file

void DataBaseManager::Write(const std::function<void(Database&)>& run)
{
    // The function runs up to twice, so it has to start afresh each time. An error in memory
    // leaves here, before the file is touched.
    run(*_dbConnection);
    // A file that lacks earlier writes must not get later ones. It may also be null here, after
    // WriteAnew failed to open it again.
    if (isFileBehind)
        return;
    try { run(*file); }
    catch (const DatabaseError& error)
    {
        LogWarning(Format("the save has to be written anew: {0}", error.what()));
        isFileBehind = true;
        // Lets OnLateUpdate write the file anew at once, without a pause.
        nextTry = 0;
    }
}
bool DataBaseManager::WriteAnew()
{
    // Set first, so that a failure at any step below leaves the file marked for the next try.
    isFileBehind = true;
    try
    {
        WriteSave(SavePath(), _dbConnection->Bytes());
        file = nullptr;                                  // closed only now: without the lock a second game could have opened the former file
        file = OpenFile();
        isFileBehind = false;
        unsaved = Unsaved::No;
        return true;
    }
    catch (const std::runtime_error& error)
    {
        const auto* ofFile = dynamic_cast<const FileError*>(&error);
        unsaved = ofFile && ofFile->Fault() == FileFault::Denied ? Unsaved::Refused : Unsaved::Failed;
        nextTry = UnscaledTime() + Pause;
        return false;
    }
}

// ---------------------------------------------------------------- writes

void DataBaseManager::ExecuteCommandImmediate(std::string_view commandText)
{
    DBConnection();
    Write([&](Database& save) { save.Execute(commandText); });
}

void DataBaseManager::OnLateUpdate()
{
    // Unlike Flush, this doesn't open a closed save; the queue stays as it is.
    if (!TestConnection())
        return;
    OnCommit.Raise();
    if (!_queryQueue.empty())
    {
        auto commit = [this](Database& save) {
            Transaction transaction(save);
            for (const std::string& statement : _queryQueue)
                save.Execute(statement);
            transaction.Commit();
        };
        try
        {
            Task<bool>([&] {
                Write(commit);
                return true;
            }).Wait();
        }
        catch (...)
        {
            // Otherwise the same failing writes would come back in every frame. Errors of the file
            // don't get here, since Write catches them.
            _queryQueue.clear();
            throw;
        }
        _queryQueue.clear();
    }
    if (isFileBehind && UnscaledTime() >= nextTry)
        WriteAnew();
    if (UnscaledTime() >= nextCopy)
        KeepCopy();
}

void DataBaseManager::Flush()
{
    if (isResting)
        return;
    DBConnection();
    OnCommit.Raise();
    size_t done = 0;
    try
    {
        Write([&](Database& save) {
            Transaction transaction(save);
            // Starts at 0 again for the file, after the run in memory has counted to the end.
            for (done = 0; done < _queryQueue.size(); done++)
                save.Execute(_queryQueue[done]);
            transaction.Commit();
        });
        _queryQueue.clear();
    }
    catch (const DatabaseError& error)
    {
        // Every statement ran, so the commit itself failed and there is none to blame. The queue
        // is kept whole.
        if (done == _queryQueue.size())
            return LogError(Format("{0} writes have to wait: {1}", _queryQueue.size(), error.what()));
        LogError(Format("a write is left out: {0} ({1})", error.what(), _queryQueue[done]));
        // If the third of five writes fails, done is 2: that one goes, and the other four stay
        // queued in their order.
        _queryQueue.erase(_queryQueue.begin() + done);
    }
}

}
