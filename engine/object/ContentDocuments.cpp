/*
 * Turns content paths into parsed JSON, keeps it by path, and works out "like". Get() looks among
 * the kept documents, then takes over what Prefetch() had a worker read, and otherwise reads the
 * file itself. Whole() copies a description and merges it over what it is "like", until no "like"
 * is left. The two maps have no lock: workers read and parse into results of their own, which
 * Get() moves into the map on its caller's thread.
 */
#include "engine/object/ContentDocuments.h"
#include "engine/base/Log.h"
#include "engine/frame/Task.h"
#include "engine/storage/Files.h"
#include <filesystem>
#include <fstream>
#include <set>
#include <sstream>

namespace engine {

// A null node stands for a file that is missing or can't be parsed, so it isn't read again before
// Forget(). References from Get() survive later insertions, since an unordered_map doesn't move
// its elements.
static std::unordered_map<std::string, JsonNode> documents;
using Coming = Task<std::shared_ptr<JsonNode>>;
static std::unordered_map<std::string, Coming> coming;   // being read on workers

static bool ReadFile(const std::string& path, std::string& text, const std::vector<std::string>& folders = ContentFolders())
{
    // The first folder that has the file wins.
    for (const std::string& folder : folders)
        if (std::ifstream file{folder + path + ".json", std::ios::binary})
        {
            text.assign(std::istreambuf_iterator<char>(file), {});
            return true;
        }
    return false;
}
std::vector<std::string> ContentDocuments::Paths()
{
    // The set drops a path that occurs in several folders, and sorts the rest.
    std::set<std::string> found;
    for (const std::string& folder : ContentFolders())
    {
        std::error_code error;
        for (auto& entry : std::filesystem::recursive_directory_iterator(folder, error))
            if (entry.path().extension() == ".json")
                if (std::string path = "/" + std::filesystem::relative(entry.path(), folder).replace_extension().string(); !path.starts_with("/resources/"))
                    found.insert(path);
    }
    return {found.begin(), found.end()};
}

// Names the first line whose indentation doesn't fit the brackets before it: the parser only notices a missing "]" or "}" at the end of the file.
static std::string BracketSlip(const std::string& text)
{
    std::map<size_t, int> depthOf;
    int depth = 0, number = 0;
    std::stringstream lines(text);
    for (std::string line; std::getline(lines, line);)
    {
        number++;
        size_t indent = line.find_first_not_of(' ');
        if (indent == line.npos || line.compare(indent, 2, "//") == 0) continue;
        // Deeper indentations belong to a block that has ended; the next block may use them at
        // another depth.
        depthOf.erase(depthOf.upper_bound(indent), depthOf.end());
        auto [known, fresh] = depthOf.emplace(indent, depth);
        // A line that starts with a closing bracket is still at the depth inside its block, so it
        // isn't compared.
        if (!fresh && known->second != depth && line[indent] != ']' && line[indent] != '}')
            return "line " + std::to_string(number) + ": " + std::to_string(std::abs(depth - known->second)) + " closing bracket(s) too "
                 + (depth > known->second ? "few" : "many") + " before it; ";
        // Brackets in strings don't count. This starts anew on each line, since a JSON string
        // can't span lines.
        bool quoted = false;
        for (char c : line)
        {
            if (c == '"') quoted = !quoted;
            if (!quoted) depth += c == '{' || c == '[' ? 1 : c == '}' || c == ']' ? -1 : 0;
        }
    }
    return "";
}
JsonNode ContentDocuments::Parse(const std::string& text, const std::string& path)
{
    try { return JsonNode::parse(text, nullptr, true, true); }
    catch (const std::exception& e)
    {
        LogError(path + ": " + BracketSlip(text) + e.what());
        return {};
    }
}
const JsonNode& ContentDocuments::Get(const std::string& path)
{
    auto found = documents.find(path);
    if (found != documents.end()) return found->second;
    if (auto read = coming.find(path); read != coming.end())
    {
        // This reference leads into `documents`, so it outlasts the erased task.
        JsonNode& document = documents[path] = std::move(*read->second.Wait());
        coming.erase(read);
        return document;
    }
    std::string text;
    if (!ReadFile(path, text)) return documents[path] = nullptr;
    return documents[path] = Parse(text, path);
}
const JsonNode& ContentDocuments::Put(const std::string& path, JsonNode document) { return documents[path] = std::move(document); }
bool ContentDocuments::Prefetch(const std::string& path)
{
    if (documents.count(path)) return true;
    // A finished result stays here until Get() fetches it, so Prefetch() can be called again
    // meanwhile.
    if (auto read = coming.find(path); read != coming.end()) return read->second.IsDone();
    coming.emplace(path, Coming([path, folders = ContentFolders()] { // copied, since they may change while the worker reads
        std::string text;
        return std::make_shared<JsonNode>(ReadFile(path, text, folders) ? Parse(text, path) : JsonNode());
    }));
    return false;
}
void ContentDocuments::Forget()
{
    // References returned by Get() are invalid after this.
    documents.clear();
    coming.clear();
}

// ---- "like"
static std::string_view NameOf(const JsonNode& part)
{
    auto name = part.is_object() ? part.find("name") : part.end();
    return name != part.end() && name->is_string() ? std::string_view(name->get_ref<const std::string&>()) : std::string_view();
}
// Writes the members of `over` over those of `base`. Children with the same name are merged, too.
static void Merge(JsonNode& base, const JsonNode& over)
{
    // Where both have an object, such as a component, its fields are joined: { "_lid": "Lid",
    // "_gold": 1 } under { "_gold": 5 } keeps "_lid". Other values are replaced, and new members
    // go to the end. "like" isn't copied, so a child that is merged keeps the one of `base`.
    for (auto& [key, value] : over.items())
    {
        if (key == "children" && base.contains(key) && base[key].is_array())
            for (const JsonNode& child : value)
            {
                JsonNode* same = nullptr;
                for (JsonNode& c : base[key])
                    if (!NameOf(child).empty() && NameOf(c) == NameOf(child)) same = &c;
                if (same) Merge(*same, child);
                else base[key].push_back(child);
            }
        else if (auto known = base.find(key); value.is_object() && known != base.end() && known->is_object()) known->update(value);
        else if (key != "like") base[key] = value;
    }
}
static const JsonNode* ValueFor(const std::string& text, const JsonNode& values)
{
    // The whole text has to be the name: "$text" is looked up as "text", while "$" alone or "a
    // $text" stays as it is.
    auto value = text.size() > 1 && text[0] == '$' ? values.find(text.substr(1)) : values.end();
    return value == values.end() ? nullptr : &*value;
}
static void FillNames(JsonNode& node, const JsonNode& values)
{
    // Without such a name nothing is rebuilt. A value that is used as a name has to be text, or
    // get() throws below.
    if (!node.is_object() || std::none_of(node.items().begin(), node.items().end(), [&](const auto& part) { return ValueFor(part.key(), values); })) return;
    JsonNode named = JsonNode::object();                 // a new one, to keep the order
    for (auto& [name, part] : node.items())
    {
        const JsonNode* value = ValueFor(name, values);
        named[value ? value->get<std::string>() : name] = std::move(part);
    }
    node = std::move(named);
}
// Replaces "$text" by the value of "text" in a part that takes values: {"takes": {"text": "", "ruler": "Home"}, "Label": {"_text": "$text"}, "$ruler": {…}}.
static void Fill(JsonNode& node, const JsonNode& values)
{
    if (node.is_structured())
    {
        FillNames(node, values);
        for (auto& part : node) Fill(part, values);
        return;
    }
    if (!node.is_string()) return;
    // The value can be of any JSON kind, even a list. It isn't searched for "$" again.
    if (const JsonNode* value = ValueFor(node.get_ref<const std::string&>(), values)) node = JsonNode(*value);
}
static void SpreadLists(JsonNode& node, const ContentPlace& place)
{
    for (const Vocabulary& vocabulary : ContentDocuments::vocabularies)
        for (std::string_view word : vocabulary.lists)
            if (auto list = node.find(word); list != node.end())
            {
                JsonNode parts = std::move(*list);
                node.erase(std::string(word));
                if (!parts.is_array())
                {
                    Report(place, "\"" + std::string(word) + "\" takes a list of parts");
                    continue;
                }
                node["flow"] = word;
                for (JsonNode& part : parts) node["children"].push_back(std::move(part));
            }
}
void ContentDocuments::CheckParts(const JsonNode& parts, const ContentPlace& place)
{
    if (!parts.is_object()) return Report(place, "its parts stand in { … }");
    // Whole() looks among a file's own parts before the kits, so a part with the same name would
    // hide the kit's.
    for (const std::string& kit : kits)
        for (auto& [name, part] : parts.items())
            if (const JsonNode& known = Get(kit); known.is_object() && known.contains(name))
                Report(place, "its part \"" + name + "\" needs another name: the kit has one, which others are made of");
}
JsonNode ContentDocuments::Whole(JsonNode node, const JsonNode* parts, const ContentPlace& place)
{
    SpreadLists(node, place);
    // Each round puts the base in the node's place, and with it the base's own "like", which the
    // next round follows. `node` is a copy, so the kept documents don't change.
    for (int depth = 0; node.contains("like"); depth++)
    {
        constexpr int deepest = 32;
        if (!node["like"].is_string() || depth == deepest)
        {
            Report(place, depth == deepest ? "\"like\" leads in a circle: " + node["like"].dump() : "\"like\" takes a name");
            // Build() hands the result to itself and would come back here for as long as it has a
            // "like".
            node.erase("like");
            break;
        }
        std::string name = node["like"];
        const JsonNode* base = nullptr;
        std::vector<std::string_view> known;
        auto look = [&](const JsonNode* in) {
            if (!in || !in->is_object()) return;
            for (auto& [key, value] : in->items()) known.push_back(key);
            // The first match counts: the file's own parts, then the kits in the order in which
            // they were added.
            if (!base && in->contains(name)) base = &(*in)[name];
        };
        if (name.starts_with('/')) base = &Get(name);
        else
        {
            look(parts);
            for (const std::string& kit : kits) look(&Get(kit));
        }
        if (!base || !base->is_object())
        {
            if (name.starts_with('/')) Report(place, "there is no file \"" + name + "\"");
            else Reader{nullptr, &place}.FailUnknown(name, known);
            node.erase("like");
            break;
        }
        JsonNode whole = *base;
        if (auto takes = whole.find("takes"); takes != whole.end())
        {
            JsonNode values = *takes;
            whole.erase("takes");
            // With "takes": { "text": "", "ruler": "Home" } and a node that has "text": "Save",
            // the values become "Save" and "Home". "text" leaves the node, so that it isn't taken
            // for a member of the object.
            for (auto& [key, value] : values.items())
            {
                node["took"].push_back(key); // so that a misspelt one can be reported with the nearest name
                if (auto own = node.find(key); own != node.end())
                {
                    value = *own;
                    node.erase(key);
                }
            }
            // Done before Merge(), so that these values don't reach "$" texts in the node's own
            // members.
            Fill(whole, values);
        }
        node.erase("like");
        // The node's lists were spread at the start. With the base's spread as well, Merge() finds
        // "children" on both sides and can match them by name.
        SpreadLists(whole, place);
        Merge(whole, node);
        node = std::move(whole);
        if (name.starts_with('/') && node.contains("parts")) node["partsOf"].push_back(name);
    }
    return node;
}

}
