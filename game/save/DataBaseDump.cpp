/*
 * Writes the whole save as one JSON text, and builds a save from such a text. CreateDump lists the
 * statements that create tables and indexes, then the rows of each table with every value as text.
 * LoadFromDump goes the other way in a database in memory, and replaces the present save only when
 * that one is complete. SaveGameData gathers requests to save, and SaveCallback hands the finished
 * text to the listeners.
 */
#include "engine/base/Json.h"
#include "engine/base/OrderedMap.h"
#include "game/save/DataBaseManager.h"
#include "game/save/SaveCheck.h"
#include "game/save/SaveFile.h"
#include <set>

namespace save {

namespace {
// SQLite's own tables are left out: only SQLite itself can create them.
bool IsOurs(std::string_view table) { return !ToLower(table).starts_with("sqlite_"); }
// A table's name can't be a bound parameter, so it is put into the SQL as a quoted name, with the
// quotes inside it doubled.
std::string Quoted(std::string_view name) { return "\"" + Replace(name, "\"", "\"\"") + "\""; }

// ---------------------------------------------------------------- writing the text

void AppendLiteral(std::string& to, std::string_view value)
{
    to += '\'';
    // Copies up to and including each quote, then adds a second one: it's becomes 'it''s'.
    // SplitRow undoes this.
    for (size_t quote; (quote = value.find('\'')) != value.npos; value.remove_prefix(quote + 1))
        to.append(value, 0, quote + 1) += '\'';
    to.append(value) += '\'';
}
void WriteRows(JsonWriter& to, Database& save, const std::string& table)
{
    std::string text;
    to.BeginList();
    for (Row row : save.Query("SELECT * FROM " + Quoted(table)))
    {
        text = "(";
        for (int i = 0, columns = row.Columns(); i < columns; i++)
        {
            if (i)
                text += ',';
            // The kind of the value is lost: 7 is written as '7', and NULL as ''. On the way back
            // SQLite turns '7' into a number again where the column is declared as INTEGER, and
            // Column reads an empty text as the number 0, as it does NULL.
            AppendLiteral(text, row.Get<std::string_view>(i));
        }
        text += ')';
        to.Write(text);
    }
    to.EndList();
}

// ---------------------------------------------------------------- reading it

struct Dump
{
    // The counterpart of what CreateDump writes. Its "version" has no field here and isn't
    // checked.
    std::vector<std::string> schema, indexes;
    std::vector<OrderedMap<std::string, std::vector<std::string>>> data;
};

// Runs a statement that creates a table or an index. Refuses any other.
void Create(Database& save, const std::string& statement, std::initializer_list<std::string_view> beginnings)
{
    // The statement comes from the text and is run as it stands, so its beginning decides whether
    // it may. Upper and lower case count as the same.
    std::string upper = ToUpper(statement);
    if (std::none_of(beginnings.begin(), beginnings.end(), [&](std::string_view beginning) { return upper.starts_with(beginning); }))
        throw std::invalid_argument("it holds \"" + statement.substr(0, 100) + "\"");
    save.Prepare(statement).Run();
}

// Takes apart a row such as ('7','','it''s'). The values lie in `row` itself, which is changed for that.
void SplitRow(std::string& row, std::vector<std::string_view>& values)
{
    auto refuse = [&] { throw std::invalid_argument("it holds a row that is no list of texts: " + row.substr(0, 100)); };
    values.clear();
    char* at = row.data();
    const char* end = at + row.size();
    if (at == end || *at++ != '(')
        refuse();
    do
    {
        if (at == end || *at++ != '\'')
            refuse();
        // `to` falls one behind `at` with each doubled quote and never overtakes it, so the
        // shortened value can be written over the old one without harming what is still unread.
        char *start = at, *to = at;
        for (;; *to++ = *at++)
        {
            if (at == end)
                refuse();
            // Steps past the quote first. If another follows, that one is copied as part of the
            // value; otherwise the value ends, and `at` is already behind it.
            if (*at == '\'' && (++at == end || *at != '\''))
                break; // two quotes stand for one
        }
        values.emplace_back(start, to - start);
    }
    while (at != end && *at++ == ',');
    // The loop has taken one character after the last value, which must be the bracket, with
    // nothing behind it. If the row ended before that, at[-1] is still the closing quote, and the
    // row is refused.
    if (at != end || at[-1] != ')')
        refuse();
}
void InsertRows(Database& save, const std::string& table, std::vector<std::string>& rows)
{
    std::vector<std::string_view> values;
    std::optional<Statement> insert;
    size_t columns = 0;
    for (std::string& row : rows)
    {
        SplitRow(row, values);
        // The statement is used again as long as the rows have equally many values. Three values
        // give "VALUES (?,?,?)". SplitRow yields at least one value, so the subtraction can't go
        // below 0.
        if (!insert || values.size() != columns)
            insert = save.Prepare("INSERT INTO " + Quoted(table) + " VALUES (?" + Replace(std::string((columns = values.size()) - 1, '?'), "?", ",?") + ")");
        insert->RunList(values);
    }
}

void Restore(Database& save, std::string_view text)
{
    std::optional<Dump> dump = ReadJson<Dump>(text);
    if (!dump)
        throw std::invalid_argument("it is no such text, or cut off");
    // One transaction for everything also spares SQLite a commit for each row.
    Transaction transaction(save);
    for (const std::string& statement : dump->schema)
        if (!ToLower(statement).starts_with("create table sqlite_"))
            Create(save, statement, {"CREATE TABLE "});
    // The indexes are there before the rows, so a unique index already refuses a duplicate while
    // the rows are put in.
    for (const std::string& statement : dump->indexes)
        Create(save, statement, {"CREATE INDEX ", "CREATE UNIQUE INDEX "});
    std::set<std::string_view> filled;
    for (auto& tables : dump->data)
        for (auto& [table, rows] : tables)
            if (!filled.insert(table).second)
                throw std::invalid_argument("it holds \"" + table + "\" twice");
            else if (IsOurs(table))
                InsertRows(save, table, rows);
    CheckDatabase(save);
    transaction.Commit();
}
}

std::optional<std::string> DataBaseManager::CreateDump()
{
    try
    {
        Database& save = DBConnection();
        JsonWriter to;
        // Room for twice the database's size, so that the text seldom has to move while it grows:
        // 50 pages of 4096 bytes reserve 409600 bytes.
        to.Text().reserve(save.First<size_t>("SELECT 2 * page_count * page_size FROM pragma_page_count, pragma_page_size").value_or(0));
        std::vector<std::string> tables;
        to.BeginObject();
        to.Name("version"), to.Write("0.1");
        to.Name("schema"), to.BeginList();
        for (Row row : save.Query("SELECT name, sql FROM sqlite_master WHERE CAST(sql AS TEXT) LIKE 'CREATE TABLE %' AND name NOT LIKE 'sqlite_%'"))
        {
            tables.push_back(row.Get<std::string>(0));
            to.Write(row.Get<std::string_view>(1));
        }
        to.EndList();
        to.Name("indexes"), to.BeginList();
        // An index without SQL is one that SQLite made for a UNIQUE or PRIMARY KEY. It comes back
        // by itself with its table.
        for (Row row : save.Query("SELECT sql FROM sqlite_master WHERE type = 'index' AND sql NOT NULL"))
            to.Write(row.Get<std::string_view>(0));
        to.EndList();
        to.Name("data"), to.BeginList();
        for (const std::string& table : tables)
        {
            to.BeginObject();
            to.Name(table), WriteRows(to, save, table);
            to.EndObject();
        }
        to.EndList();
        to.EndObject();
        return std::move(to.Text());
    }
    catch (const DatabaseError& error)
    {
        LogError(Format("the save can't be written as a text: {0}", error.what()));
        return {};
    }
}

bool DataBaseManager::LoadFromDump(std::string_view data)
{
    try
    {
        // Everything that can fail because of the text happens in this separate database, so an
        // exception up to here leaves the present save untouched.
        Database fresh(":memory:");
        Restore(fresh, data);
        MakePlayable(fresh);
        DBConnection();                                  // fails when another program has the present save open
        LoadSave(SavePath(), fresh.Bytes());
        Close(Waiting::Drop);
        return true;
    }
    catch (const std::exception& error)
    {
        LogError(Format("the save stays as it was. The text to restore can't be used: {0}", error.what()));
        return false;
    }
}

void DataBaseManager::SaveGameData()
{
    // Each request starts the second anew: requests at 0, 0.5 and 0.9 seconds lead to a single
    // dump at 1.9.
    _saveTween.Stop();
    _saveTween = After(1, this, &DataBaseManager::SaveCallback);
}
void DataBaseManager::SaveCallback()
{
    // Without a listener the costly text isn't built at all.
    if (isResting || OnSaveGameDataCallback.Count() == 0)
        return;
    // If the dump fails, the listeners hear nothing, and the next request tries again.
    if (std::optional<std::string> dump = CreateDump())
        OnSaveGameDataCallback.Raise(*dump);
}

}
