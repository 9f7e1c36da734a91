#pragma once
#include "engine/base/Value.h"
#include "engine/storage/Database.h"
#include "game/core/IInitializable.h"
#include "game/core/Singleton.h"
#include "game/save/Column.h"

namespace save {

enum class Unsaved { No, Failed /* most often the disk is full */, Refused /* by the rights of the file and its folder */ };

// Owns the player's save, an SQLite database. At its first use the save is opened: made from the template when there is none, and brought up to date. When the
// game can't be played with it, the copy of the last good one takes its place.
// Writes are queued, and committed at the end of the frame, all or nothing: queries of the same frame don't see them yet.
// The game reads the save from memory, where every write goes first, and then into the file. When the file can't be written, the game goes on, and the whole
// save is written anew as soon as possible.
class DataBaseManager : public core::Singleton<DataBaseManager>, public Mortal, public core::IInitializable
{
public:
    // What happens to queued writes when the save is closed. Those of an old game must not reach the next one.
    enum class Waiting { Commit, Drop };

    ~DataBaseManager() override;
    void Initialize(Handler<> onInitialize) override;

    // ---- the connection
    Database& DBConnection();
    // Opens the save when it is closed. Returns whether it was.
    bool TryReconnect();
    bool TestConnection() const { return _dbConnection && _dbConnection->IsOpen(); }
    void Close(Waiting waiting = Waiting::Commit);
    void DeleteDataBaseFile();
    // Closes the save until Wake. Nothing can be read meanwhile, and writes are dropped, so that objects of the old game can't change the next one's save.
    void Rest(Waiting waiting = Waiting::Commit);
    void Wake() { isResting = false; }
    bool IsResting() const { return isResting; }

    // ---- damaged files and full disks
    // Copies the save, because the player has arrived in a place with it, which shows that it is good. From then on the copy is renewed every ten minutes.
    void KeepCopy();
    enum class Loss { None, SinceTheCopy, Everything };
    // What the player has lost because the save couldn't be used. It is returned only once, so that he is told once.
    Loss TakeLoss() { return std::exchange(loss, Loss::None); }
    // Why the file lacks what the player does now. He is warned as long as that lasts.
    Unsaved WhyUnsaved() const { return unsaved; }
    // For what must never be lost: renews the copy, too. Returns whether the file and the copy hold everything that was committed. If not, try again.
    bool Secure();

    // ---- queries and writes that run at once: for (Row row : save.ExecuteQueryCommand("SELECT …")) …
    Statement ExecuteQueryCommand(std::string_view commandText) { return DBConnection().Prepare(commandText); }
    // The first column of the first row; nothing when there is no row, or NULL in it.
    template<class T> std::optional<T> TryExecuteQueryScalar(std::string_view commandText) { return Scalar<T>(DBConnection(), commandText); }
    template<class T> T ExecuteQueryScalar(std::string_view commandText) { return TryExecuteQueryScalar<T>(commandText).value_or(T()); }
    // Stands ready: nothing in the game uses it yet.
    int64_t LastInsertRowId() { return DBConnection().LastRowId(); }
    // Runs a statement before those that are queued.
    void ExecuteCommandImmediate(std::string_view commandText);

    // Writes the whole save into the file, and returns whether that worked. Needed after changes through DBConnection, which only reach the memory.
    bool WriteAnew();
    // Makes the numbers of new rows continue after the largest one in each table. BuildingTable does that for the house. Needed when rows were added in other ways.
    void RaiseRowNumbers();

    // ---- queued writes
    // Raised just before the queue is committed: the last moment to add writes.
    Event<> OnCommit;
    void ExecuteCommand(std::string commandText) { if (!isResting) _queryQueue.push_back(std::move(commandText)); }
    size_t QueuedCount() const { return _queryQueue.size(); }
    // Commits the writes of this frame. When one fails none is kept, and the error is thrown.
    void OnLateUpdate();
    // Commits the queue now. A statement that fails is logged and removed; the others then wait for the frame's end.
    void Flush();

    // ---- the whole save as one text. Errors are logged
    // Without queued writes; nothing after an error.
    std::optional<std::string> CreateDump();
    // Replaces the save by one that is made from such a text, and closes it. After an error it returns false, and the save is as it was.
    bool LoadFromDump(std::string_view data);
    // Raises OnSaveGameDataCallback with the save as text, a second after the last call.
    void SaveGameData();
    Event<const std::string&> OnSaveGameDataCallback;

    // ---- how columns store fractions, vectors and lists
    static std::string FloatToString(float value);            // "1.50"
    static float StringToFloat(std::string_view value);       // throws std::invalid_argument for what is no number
    static std::string Vector3ToString(Vector3 value);        // "1.00:2.50:-3.00"
    // A single part is the height; two parts are x and z.
    static Vector3 StringToVector3(std::string_view value);
    static std::string AggregateParams(std::span<const Value> paramSet); // "1:null:a"

private:
    void Open();
    std::unique_ptr<Database> OpenFile();
    // Runs the function on the database in memory, and then on the file.
    void Write(const std::function<void(Database&)>& run);
    void Forget();
    void SaveCallback();

    std::unique_ptr<Database> _dbConnection;             // in memory
    std::unique_ptr<Database> file;                      // kept open, so that no second game can use the save
    Unsaved unsaved = Unsaved::No;
    Loss loss = Loss::None;
    bool isResting = false;
    bool isFileBehind = false;                           // the file lacks writes, and has to be written anew
    std::vector<std::string> _queryQueue;
    double nextTry = 0, nextCopy = 0;                    // in UnscaledTime
    Tween _saveTween;
};

}
