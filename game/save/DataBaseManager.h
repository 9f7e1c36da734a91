#pragma once
#include "engine/base/Value.h"
#include "engine/storage/Database.h"
#include "game/core/IInitializable.h"
#include "game/core/Singleton.h"
#include "game/save/Column.h"

namespace save {

enum class Unsaved { No, Failed /* most often the disk is full */, Refused /* by the rights of the file and its folder */ };

// Owns the save. Reading opens it, from the template when there is none, and brings it up to date. A save that the game can't be played with gives way to
// the copy of the last one that could.
// Writes are queued and committed once a frame, all or nothing: a query of the same frame does not see them yet.
// The game reads it from memory, where every write comes first, and then the file. So a file that can't be written, for whatever reason, is no harm to
// the running game: the save takes its place as a whole as soon as it can.
class DataBaseManager : public core::Singleton<DataBaseManager>, public Mortal, public core::IInitializable
{
public:
    // What becomes of the writes that still wait when the save is closed. Those of an old world must not reach the next one.
    enum class Waiting { Commit, Drop };

    ~DataBaseManager() override;
    void Initialize(Handler<> onInitialize) override;

    // ---- the connection
    Database& DBConnection();
    // Opens a closed save and brings it up to date; says whether it was closed.
    bool TryReconnect();
    bool TestConnection() const { return _dbConnection && _dbConnection->IsOpen(); }
    void Close(Waiting waiting = Waiting::Commit);
    void DeleteDataBaseFile();
    // Closes it until Wake: nothing can be read, and what is written is dropped. So the last breaths of one world don't reach the next one's save.
    void Rest(Waiting waiting = Waiting::Commit);
    void Wake() { isResting = false; }
    bool IsResting() const { return isResting; }

    // ---- when the device spoils it
    // The game has really arrived somewhere with this save: it is what to go back to. From now on the copy is renewed every ten minutes.
    void KeepCopy();
    enum class Loss { None, SinceTheCopy, Everything };
    // What the player has lost because the save couldn't be used, and hasn't been told.
    Loss TakeLoss() { return std::exchange(loss, Loss::None); }
    // Why what is played now isn't kept yet; the player should know as long as that lasts.
    Unsaved WhyUnsaved() const { return unsaved; }
    // For what must never be lost: renews the copy, too, and says whether the file and the copy have all that was committed. If not, try again.
    bool Secure();

    // ---- at once: for (Row row : save.ExecuteQueryCommand("SELECT …")) …
    Statement ExecuteQueryCommand(std::string_view commandText) { return DBConnection().Prepare(commandText); }
    // The first column of the first row; nothing when there is no row, or NULL in it.
    template<class T> std::optional<T> TryExecuteQueryScalar(std::string_view commandText) { return Scalar<T>(DBConnection(), commandText); }
    template<class T> T ExecuteQueryScalar(std::string_view commandText) { return TryExecuteQueryScalar<T>(commandText).value_or(T()); }
    int64_t LastInsertRowId() { return DBConnection().LastRowId(); }
    // Overtakes what is queued.
    void ExecuteCommandImmediate(std::string_view commandText);

    // Puts the whole save in the file's place, and says whether it could. For whoever writes past this class.
    bool WriteAnew();
    // Stores that number their rows themselves go on behind the largest number that is there. For whoever writes into their tables past them.
    void RaiseRowNumbers();

    // ---- queued
    // The writes so far are about to be committed: the last moment to add some.
    Event<> OnCommit;
    void ExecuteCommand(std::string commandText) { if (!isResting) _queryQueue.push_back(std::move(commandText)); }
    // How many wait.
    size_t QueuedCount() const { return _queryQueue.size(); }
    // Commits what the frame has queued. When a statement fails nothing of it is kept, and the error is thrown.
    void OnLateUpdate();
    // Commits the queue now. A statement that fails is logged and left out; the others then wait for the frame's end.
    void Flush();

    // ---- the whole save as one text, without what is queued; nothing after an error, which is logged
    std::optional<std::string> CreateDump();
    // Puts a save made from such a text in the place of this one, and closes it. After an error, which is logged, the save is as it was.
    bool LoadFromDump(std::string_view data);
    // Gives it to those who keep it elsewhere, a second after the last call.
    void SaveGameData();
    Event<const std::string&> OnSaveGameDataCallback;

    // ---- the forms in which columns hold fractions, places and lists
    static std::string FloatToString(float value);            // "1.50"
    static float StringToFloat(std::string_view value);       // throws std::invalid_argument for what is no number
    static std::string Vector3ToString(Vector3 value);        // "1.00:2.50:-3.00"
    // One part is a height, two are x and z.
    static Vector3 StringToVector3(std::string_view value);
    static std::string AggregateParams(std::span<const Value> paramSet); // "1:null:a"

private:
    void Open();
    std::unique_ptr<Database> OpenFile();
    // Runs it on what the game reads, and then on the file.
    void Write(const std::function<void(Database&)>& run);
    // Puts a whole save in the file's place.
    void WriteFile(const Database& save);
    void Forget();
    void SaveCallback();

    std::unique_ptr<Database> _dbConnection;             // to memory
    std::unique_ptr<Database> file;                      // open for as long as we play: no second game gets in
    Unsaved unsaved = Unsaved::No;
    Loss loss = Loss::None;
    bool isResting = false;
    bool isFileBehind = false;                           // it lacks something, and has to be written anew
    std::vector<std::string> _queryQueue;
    double nextTry = 0, nextCopy = 0;                    // on the unscaled clock
    Tween _saveTween;
};

}
