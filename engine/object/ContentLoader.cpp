/*
 * Makes scene objects and settings from parsed documents. Load() has Build() create the tree from
 * the top down, while ReadObject(), ReadComponent() and ReadFields() fill it in. Fields that lead
 * to other objects are only noted on the way: those of views in the loader's own list, other
 * references in a list that all loads share. When the tree stands, Bind() and then Connect()
 * resolve them, and after that the objects are activated, unless they are a template. Templates,
 * settings and joined parts are kept by path until ForgetContent().
 */
#include "engine/object/ContentDocuments.h"
#include "engine/base/Log.h"
#include "engine/object/Layers.h"
#include "engine/object/World.h"
#include <set>

namespace engine {

// Makes the objects of one document. References are resolved in the end, when all objects that they can lead to exist.
class ContentLoader
{
public:
    static SceneObject* Load(const JsonNode& node, SceneObject* parent, bool isTemplate, const std::string& file, const JsonNode* knownParts = nullptr);
    static Asset* LoadAsset(const std::string& path);
    static Asset* MakeAsset(const JsonNode& node, ContentPlace place, const std::string& path);

    // A reference that ReadReference() has noted for Connect(). `ref` is the address of the field
    // itself, so what holds it must not move until then. `from` is null for settings that come
    // from a file of their own.
    struct Missing
    {
        RefBase* ref;
        Reader::Resolve resolve;
        SceneObject* from;
        ClassInfo* info;
        std::string path, where, type;
        const std::string* file;
    };
    static inline std::vector<Missing> missing;
    static inline std::unordered_map<std::string, SceneObject*> templates;
    // Holds null for settings that couldn't be made, so that their mistakes are reported once.
    static inline std::unordered_map<std::string, Asset*> assets;
    static inline std::map<std::string, JsonNode> allParts; // by file: its own parts and those of the files that it is "like"

private:
    // An empty `path` means that the file doesn't mention the field; Bind() then looks for an
    // object with the field's own name.
    struct Unbound { Component* who; const Field* field; std::string path; };
    // `connecting` keeps Connect() from running inside itself. `building` makes LoadAsset() leave
    // its references to the load that is under way.
    static inline bool connecting = false, building = false;

    // Has to be a string from Keep(), since entries in `missing` point to it and can outlive this
    // loader.
    const std::string& file;
    const bool isTemplate;
    std::vector<Unbound> unbound = {};                   // fields of views that get the object of their name in the end
    int depth = 0;                                       // how many objects above the present one are being made
    bool endless = false;                                // an object contains itself: what follows is left out

    ContentLoader(const std::string& file, bool isTemplate) : file(file), isTemplate(isTemplate) {}
    // Elements of a std::set don't move and none is erased here, so the reference holds until the
    // program ends.
    static const std::string& Keep(const std::string& path) { static std::set<std::string> all; return *all.insert(path).first; }
    SceneObject* Build(const JsonNode& node, SceneObject* parent, const ContentParts& parts);
    void ReadObject(SceneObject& object, const JsonNode& node, const ContentParts& parts);
    void ReadComponent(SceneObject& object, const std::string& name, const JsonNode& node, ContentPlace place);
    template<class F> static void ReadFields(Mortal& who, ClassInfo& info, const JsonNode& node, const ContentPlace& place, F special);
    void Bind(const Unbound& view);
    static void Connect();
};

// Decides about "if". With "if": "$text" and a "text" that is "" by default, the child is left out
// until somebody gives a text. An empty list or record doesn't count as empty.
static bool IsEmpty(const JsonNode& v) { return v.is_null() || v == "" || v == false || v == 0; }

SceneObject* ContentLoader::Build(const JsonNode& node, SceneObject* parent, const ContentParts& parts)
{
    constexpr int deepest = 200;
    // The destructor counts down on every way out, including the early returns and exceptions.
    struct Level { int& depth; ~Level() { depth--; } } level{++depth};
    // Whole() stops a chain of "like" that leads back to itself, but not a part with a child that
    // is "like" the part: there each level is a new object. The limit here ends that. `endless`
    // stays set, so the mistake is reported once and the rest of this load makes no more objects.
    if (depth > deepest && !std::exchange(endless, true)) Report({file}, "something is made of itself inside \"" + parent->Name() + "\"");
    if (endless) return nullptr;

    // Whole() copies the node, so it is called only for nodes that have something to replace.
    bool spread = node.contains("like");
    for (const Vocabulary& vocabulary : ContentDocuments::vocabularies)
        for (std::string_view word : vocabulary.lists) spread = spread || node.contains(word);
    if (spread)
    {
        // The result has neither "like" nor list words any more, so the Build() call below goes on
        // to make the object. `both` has to live until that call returns, since `inner` points to
        // it.
        JsonNode whole = ContentDocuments::Whole(node, parts.all, {file, parent}), both;
        ContentParts inner = parts;
        if (auto own = whole.find("parts"); own != whole.end() && own->is_object()) // a description that comes from another file also uses that file's parts
        {
            both = *own;
            // Parts of the surrounding description can still be named, but the object's own ones
            // win.
            if (parts.all)
                for (auto& [name, part] : parts.all->items())
                    if (!both.contains(name)) both[name] = part;
            inner.all = &both;
        }
        if (auto others = whole.find("partsOf"); others != whole.end())
        {
            for (const JsonNode& other : *others) inner.files.push_back(other);
            // ReadObject() would report it as an unknown member.
            whole.erase("partsOf");
        }
        return Build(whole, parent, inner);
    }

    auto name = node.find("name");
    SceneObject* object = new SceneObject(name != node.end() && name->is_string() ? name->get_ref<const std::string&>() : std::string(), parent);
    object->isTemplate = isTemplate;
    ReadObject(*object, node, parts);
    return object;
}
void ContentLoader::ReadObject(SceneObject& object, const JsonNode& node, const ContentParts& parts)
{
    ContentPlace place{file, &object, nullptr, &parts};
    // When several vocabularies apply, the one that was added last is used.
    const Vocabulary* extra = nullptr;
    for (const Vocabulary& vocabulary : ContentDocuments::vocabularies)
        if (vocabulary.applies(object.parent, {&node, &place})) extra = &vocabulary;
    if (extra && extra->prepare) extra->prepare(object);

    // Read ahead of the loop, because "children" may stand before "active" in the file.
    if (auto active = node.find("active"); active != node.end()) Reader{&*active, &place, nullptr, "active"}.Read(object.activeSelf);
    object.activeInTree = object.activeInTree && object.activeSelf; // before its children, which need it

    // Goes in the order of the file, so components and children are made in that order. "name" was
    // used by Build() already, and here only its type is checked. Members such as "parts", "if"
    // and "times" are passed over, since they have been dealt with elsewhere.
    for (auto item = node.begin(); item != node.end(); ++item)
    {
        const std::string& key = item.key();
        Reader value{&*item, &place, nullptr, key};
        if (key[0] >= 'A' && key[0] <= 'Z') ReadComponent(object, key, *item, place);
        else if (key == "children")
        {
            if (!item->is_array()) { value.Fail("a list of objects expected"); continue; }
            object.children.reserve(item->size());
            for (const JsonNode& child : *item)
            {
                if (!child.is_object()) { value.Fail("an object expected: { … }"); continue; }
                // "if" and "times" count when they stand in the child as it is written here. Those
                // that would come in through its "like" have no effect, because Whole() runs
                // later, in Build().
                if (auto condition = child.find("if"); condition != child.end() && IsEmpty(*condition)) continue;
                int times = 1;
                if (auto t = child.find("times"); t != child.end()) Reader{&*t, &place, nullptr, "times"}.Read(times);
                // Every copy is built from the same node, so they are equal, names included. Zero
                // or a negative number makes none.
                for (int i = 0; i < times; i++) Build(child, &object, parts);
            }
        }
        else if (key == "position") value.Read(object.position);
        else if (key == "angles") { Vector3 angles; value.Read(angles); object.rotation = Rotation(angles); }
        else if (key == "scale") { if (value.IsNumber()) { float s = 1; value.Read(s); object.scale = {s, s, s}; } else value.Read(object.scale); }
        else if (key == "layer") object.layer = ReadLayer(value);
        else if (key == "tag") value.Read(object.tag);
        else if (key == "name") { if (!value.IsText()) value.Fail("text expected"); }
        else if (key == "active" || key == "parts" || key == "if" || key == "times" || key == "took") {}
        else if (extra && std::find(extra->words.begin(), extra->words.end(), key) != extra->words.end()) extra->read(object, key, value);
        else
        {
            std::vector<std::string_view> known{"name", "position", "angles", "scale", "layer", "tag", "active", "children", "like", "times", "if", "parts"};
            if (extra) known.insert(known.end(), extra->words.begin(), extra->words.end());
            // A misspelt value for a part with "takes" is left over in the node and ends up here,
            // so the names that the part takes are suggested too.
            if (auto took = node.find("took"); took != node.end())
                for (const JsonNode& t : *took) known.push_back(t.get_ref<const std::string&>());
            Reader{nullptr, &place}.FailUnknown(key, known);
        }
    }
}

// Reads the fields of a component or of settings. Files mostly have them in the order of the class, so the next field is tried first.
template<class F> void ContentLoader::ReadFields(Mortal& who, ClassInfo& info, const JsonNode& node, const ContentPlace& place, F special)
{
    if (!node.is_object()) return Report(place, "its fields stand in { … }");
    size_t next = 0, count = info.fields.size();
    for (auto item = node.begin(); item != node.end(); ++item)
    {
        const std::string& name = item.key();
        Reader value{&*item, &place, nullptr, name};
        size_t tried = 0;
        // Starts at the field that matched last and wraps around. With fields a, b, c and a file
        // that has c, then a: c is found after two steps, and a after one more, from the end back
        // to the start. After `count` steps no field has the name; a class without fields gets
        // there at once.
        while (tried < count && info.fields[next].name != name)
        {
            next = next + 1 < count ? next + 1 : 0;
            tried++;
        }
        if (tried == count)
        {
            // Lets the caller accept names that are no fields, such as "enabled" of a component.
            if (special(name, value, nullptr)) continue;
            std::vector<std::string_view> known;
            for (const Field& field : info.fields) known.push_back(field.name);
            Reader{nullptr, &place}.FailUnknown(name, known);
        }
        else if (!special(name, value, &info.fields[next]))
            info.fields[next].kind->read(value, reinterpret_cast<char*>(&who) + info.fields[next].offset);
    }
}
void ContentLoader::ReadComponent(SceneObject& object, const std::string& name, const JsonNode& node, ContentPlace place)
{
    ClassInfo* info = FindClass(name);
    // Settings and classes that can't be made are treated like unknown names, and the suggestions
    // leave them out as well.
    if (!info || !info->make || info->isAsset)
    {
        std::vector<std::string_view> known;
        for (ClassInfo* other : Classes())
            if (other->make && !other->isAsset) known.push_back(other->name);
        return Reader{nullptr, &place}.FailUnknown(name, known);
    }
    // A vocabulary may have added this component already, such as a Rect.
    auto made = std::find_if(object.components.begin(), object.components.end(), [info](Component* each) { return each->info == info; });
    Component& c = made != object.components.end() ? **made : World::Make(object, *info);
    place.info = info;
    std::vector<const Field*> given;
    // Returns true when it has dealt with the member, and false when ReadFields() should read it
    // in the usual way or report it.
    ReadFields(c, *info, node, place, [&](const std::string& key, Reader value, const Field* field) {
        if (!field) { if (key == "enabled") value.Read(c.wanted); return key == "enabled"; }
        if (!info->bindsByName || !field->kind->bind) return false;
        // Noted even if the value is then read in the usual way, such as null or "/wolf".
        // Otherwise the loop at the end would bind the field by its name and overwrite what the
        // file says.
        given.push_back(field);
        if (!value.IsText() || value.Text().starts_with('/')) return false;
        // The children may not exist yet, so the search waits until the whole tree is built.
        unbound.push_back({&c, field, value.Text()});
        return true;
    });
    if (info->bindsByName)
        for (const Field& field : info->fields)
            if (field.kind->bind && std::find(given.begin(), given.end(), &field) == given.end()) unbound.push_back({&c, &field, {}});
}

// ---- fields of views
static bool IsView(const SceneObject& object)
{
    for (Component* c : object.Components())
        if (FindClass(c->ClassName())->bindsByName) return true;
    return false;
}
// The nearest object of that name below `root`. Objects inside another view aren't searched: they belong to that view.
static SceneObject* Nearest(SceneObject& root, std::string_view name)
{
    // Goes down level by level, so a match closer to the root wins over a deeper one, and on the
    // same level the first. A view can be found itself; just what is inside it is passed over. The
    // root is searched even when it is a view.
    std::vector<SceneObject*> level{&root}, next;
    while (!level.empty())
    {
        for (SceneObject* object : level)
            for (SceneObject* child : object->Children())
            {
                if (child->Name() == name) return child;
                if (!IsView(*child)) next.push_back(child);
            }
        level.swap(next);
        next.clear();
    }
    return nullptr;
}
static void Everywhere(SceneObject& object, std::string_view name, std::vector<SceneObject*>& to)
{
    for (SceneObject* child : object.Children())
    {
        if (child->Name() == name) to.push_back(child);
        Everywhere(*child, name, to);
    }
}
static void Names(SceneObject& object, std::vector<std::string_view>& to)
{
    for (SceneObject* child : object.Children())
    {
        if (!child->Name().empty()) to.push_back(child->Name());
        Names(*child, to);
    }
}
// Follows a path such as "Row/Lid" or "../Title" from the view's object, one step at a time, and
// gives the object at its end to the field. Each step takes the nearest object of that name, so
// levels in between can be left out.
void ContentLoader::Bind(const Unbound& view)
{
    SceneObject& on = *view.who->object;
    ContentPlace place{file, &on, view.who->info};
    std::string name = view.path.empty() ? std::string(view.field->name) : view.path;
    SceneObject* part = &on;
    for (std::string_view rest = name; part && !rest.empty();)
    {
        size_t end = std::min(rest.find('/'), rest.size());
        std::string_view step = rest.substr(0, end);
        // `from` keeps the place where this step began, for the wider search when it finds
        // nothing.
        SceneObject* from = std::exchange(part, step == ".." ? part->Parent() : Nearest(*part, step));
        if (!part) // objects inside other views count when only one has the name
        {
            std::vector<SceneObject*> all;
            Everywhere(*from, step, all);
            if (all.size() == 1) part = all[0];
            if (all.size() > 1)
            {
                std::string where;
                // Shows the paths from `from` on, since these can be written into the file as they
                // are.
                for (SceneObject* object : all) where += (where.empty() ? "\"" : ", \"") + object->Path().substr(from->Path().size() + 1) + "\"";
                return Report(place, std::string(view.field->name) + ": several parts have this name; say which: " + where);
            }
        }
        // Removes the step and the slash after it. "Row/Lid" has end = 3 and loses 4 characters;
        // "Lid" also has end = 3 but loses just 3, since no slash follows.
        rest.remove_prefix(std::min(end + 1, rest.size()));
    }
    const FieldKind& kind = *view.field->kind;
    void* field = reinterpret_cast<char*>(static_cast<Mortal*>(view.who)) + view.field->offset;
    if (part && kind.bind(field, *part)) return;
    // When no object has the name, the field can mean a component of the view's own object, such as the widget that it controls.
    bool fitsAnything = kind.type == TypeName<Ref<SceneObject>>() || kind.type.starts_with("vector");
    if (!part && view.path.empty() && !fitsAnything && kind.bind(field, on)) return;
    if (part) return Report(place, std::string(view.field->name) + ": \"" + name + "\" is no " + std::string(kind.type));
    std::vector<std::string_view> known;
    Names(on, known);
    Report(place, std::string(view.field->name) + ": no part is called \"" + name + "\"" + DidYouMean(name, known));
}

// ---- references
static const std::string& FileOfPart(const std::string& name, const ContentPlace& place)
{
    const std::vector<std::string>& files = place.parts->files;
    // Backwards, because the innermost file stands last and its parts win in Build(), too.
    for (size_t i = files.size(); i-- > 0;)
        if (const JsonNode& other = ContentDocuments::Get(files[i]); other.is_object() && other.contains("parts") && other["parts"].contains(name)) return files[i];
    return place.file;
}
void Reader::ReadReference(RefBase& ref, Resolve resolve, std::string_view type)
{
    const JsonNode& value = *static_cast<const JsonNode*>(node);
    if (value.is_null()) { ref = {}; return; }
    std::string path = value.is_string() ? value.get<std::string>() : "";
    if (path.empty()) return Fail("the path of a part (\"Lid\") or of a template (\"/wolf\") expected");
    // A name among the parts means a template, not an object in the tree. Other names are looked
    // up below the object by Connect().
    if (place->parts && place->parts->all && place->parts->all->contains(path))
    {
        const std::string& file = FileOfPart(path, *place);
        // When the file was itself loaded as a part, its path already has a colon: from
        // "/windows/craft:recipe", the part "row" becomes "/windows/craft:row".
        path = file.substr(0, file.find(':')) + ":" + path; // another part of the same file
    }
    std::string where;
    // Goes from the inside out and puts each piece in front, which gives something like
    // "_drops[2].item" for the message.
    for (const Reader* r = this; r; r = r->outer) where = (r->index >= 0 ? "[" + std::to_string(r->index) + "]" : (r->outer ? "." : "") + std::string(r->name)) + where;
    ContentLoader::missing.push_back({&ref, resolve, place->object, place->info, path, where, std::string(type), &place->file});
}
void ContentLoader::Connect()
{
    if (connecting) return; // the call that is already running also does what was added meanwhile
    connecting = true;
    struct Done { ~Done() { missing.clear(); connecting = false; } } done; // also after an exception, so that the next load begins anew
    for (size_t i = 0; i < missing.size(); i++) // the list grows when a template has to be loaded
    {
        // A copy, since LoadTemplate() below can add to the list and so move its elements.
        Missing m = missing[i];
        // ReadReference() refuses empty paths, so there is a first character.
        SceneObject* target = m.path[0] == '/' ? LoadTemplate(m.path) : m.from ? m.from->FindPart(m.path) : nullptr;
        if (!target && m.from && m.info && m.info->bindsByName) target = Nearest(*m.from, m.path);
        // resolve() sets the reference, or returns false when the object has nothing of the wanted
        // type.
        if (target && m.resolve(*target, *m.ref)) continue;
        Report({*m.file, m.from, m.info}, m.where + ": " + (target ? "there is no " + m.type + " on \"" : "nothing is called \"") + m.path + "\"");
    }
}

SceneObject* ContentLoader::Load(const JsonNode& node, SceneObject* parent, bool isTemplate, const std::string& path, const JsonNode* knownParts)
{
    if (!node.is_object()) return nullptr;
    const std::string& file = Keep(path);
    const JsonNode* own = node.contains("parts") ? &node["parts"] : nullptr;
    if (own && !knownParts) ContentDocuments::CheckParts(*own, {file});
    ContentLoader loader(file, isTemplate);
    SceneObject* root = nullptr;
    {
        struct Done { ~Done() { building = false; } } done;
        // The destructor above resets this even when Build() throws; otherwise LoadAsset() would
        // never connect references again.
        building = true;
        root = loader.Build(node, parent, {knownParts ? knownParts : own}); // throws when the parent is being destroyed
    }
    for (const Unbound& view : loader.unbound) loader.Bind(view);
    // Entered before Connect(), so that templates which refer to themselves or to each other find
    // this one instead of being loaded without end.
    if (isTemplate) templates[file] = root;
    Connect();
    // A template ends here, without being activated.
    if (isTemplate) return root;
    // Taken before Gather(), so that Activate() is told how long the work list was before this
    // load.
    size_t base = World::work.size();
    std::vector<SceneObject*> objects;
    World::Gather(*root, objects);
    World::Activate(base);
    if (root->parent) root->parent->TellPartsChanged();
    return root;
}
// The parts of a file and of those that it is "like". They are kept, since many templates can come from one file.
static const JsonNode& AllParts(const std::string& path, const JsonNode& file)
{
    // Starts with a copy of the file's own parts. Those of the files it is "like" are added where
    // the name is still free, so the nearer file wins, as it does in Whole().
    auto [known, isNew] = ContentLoader::allParts.try_emplace(path, file["parts"]);
    JsonNode& all = known->second;
    if (!isNew) return all;
    const JsonNode* base = &file;
    for (int depth = 0; depth < 32 && base->contains("like") && (*base)["like"].is_string(); depth++)
    {
        std::string name = (*base)["like"];
        // A "like" that names a part instead of a file ends the search.
        base = name.starts_with('/') ? &ContentDocuments::Get(name) : nullptr;
        if (!base || !base->is_object()) break;
        if (base->contains("parts"))
            for (auto& [part, node] : (*base)["parts"].items())
                if (!all.contains(part)) all[part] = node;
    }
    return all;
}
// Makes the object that a file describes, or one of its parts: "/windows/craft:recipe".
static SceneObject* Load(const std::string& path, SceneObject* parent, bool isTemplate)
{
    size_t colon = path.find(':');
    // Without a colon the whole file is the object. "/windows/craft:recipe" is split into the file
    // "/windows/craft" and the part "recipe", and is built like an object that has nothing but
    // "like": "recipe". That way "takes" and the kits work for it as they do elsewhere.
    if (colon == path.npos) return ContentLoader::Load(ContentDocuments::Get(path), parent, isTemplate, path);
    const std::string name = path.substr(0, colon), part = path.substr(colon + 1);
    const JsonNode& file = ContentDocuments::Get(name);
    if (!file.is_object() || !file.contains("parts") || !file["parts"].contains(part)) return nullptr;
    return ContentLoader::Load({{"like", part}}, parent, isTemplate, path, &AllParts(name, file));
}
SceneObject* LoadTemplate(const std::string& path)
{
    auto found = ContentLoader::templates.find(path);
    // A path that gave no object isn't kept here, so the next call tries it again.
    return found != ContentLoader::templates.end() ? found->second : Load(path, nullptr, true);
}
SceneObject* LoadObjects(const std::string& path, SceneObject* parent)
{
    SceneObject* root = Load(path, parent, false);
    if (!root) LogError("there is no object in \"" + path + "\"");
    return root;
}
SceneObject* LoadObjectsFrom(const std::string& text, const std::string& name, SceneObject* parent)
{
    std::erase_if(ContentLoader::templates, [&](auto& known) { return known.first.starts_with(name + ":"); }); // those of an older text with that name
    ContentLoader::allParts.erase(name);
    // Put() comes first, so that the parts of the text can be found by its name later. Connect()
    // takes "name:part" for a template only if the name starts with "/".
    return ContentLoader::Load(ContentDocuments::Put(name, ContentDocuments::Parse(text, name)), parent, false, name);
}

// ---- settings
// Settings are one class with its fields: { "NightSettings": { "_fog": "#141C28" } }.
Asset* ContentLoader::MakeAsset(const JsonNode& node, ContentPlace place, const std::string& path)
{
    // More than one member, or none, makes it no settings.
    ClassInfo* info = node.is_object() && node.size() == 1 ? FindClass(node.begin().key()) : nullptr;
    if (!info || !info->isAsset || !info->make)
    {
        Report(place, node.is_null() ? "there are no such settings" : "one class of settings with its fields expected");
        return nullptr;
    }
    Asset& asset = static_cast<Asset&>(*info->make(info->Allocate()));
    asset.info = info;
    asset.path = path;
    // Settings written in place have an empty path and aren't shared.
    if (!path.empty()) assets[path] = &asset; // before its fields are read, since settings may refer to each other
    place.info = info;
    ReadFields(asset, *info, *node.begin(), place, [](auto&&...) { return false; });
    return &asset;
}
Asset* ContentLoader::LoadAsset(const std::string& path)
{
    // Also returns the null of an earlier attempt that failed.
    if (auto found = assets.find(path); found != assets.end()) return found->second;
    Asset* asset = MakeAsset(ContentDocuments::Get(path), {Keep(path)}, path);
    assets[path] = asset;
    if (!building) Connect();                            // while objects are being made, their references can't be resolved yet: the loader does it in the end
    return asset;
}
// Copies the fields that the class has registered; anything else, such as the path, stays as it
// was made. The copy isn't entered in `assets` and belongs to the returned pointer, which frees it
// through its class.
std::shared_ptr<Asset> CopyAsset(const Asset& original)
{
    ClassInfo& info = *original.info;
    Asset& copy = static_cast<Asset&>(*info.make(info.Allocate()));
    copy.info = &info;
    auto memory = [](const Mortal& who) { return reinterpret_cast<char*>(const_cast<Mortal*>(&who)); };
    for (const Field& field : info.fields) field.kind->copy(memory(copy) + field.offset, memory(original) + field.offset);
    return {&copy, [&info](Asset* asset) { info.Free(asset); }};
}
Asset* LoadAsset(const std::string& path) { return ContentLoader::LoadAsset(path); }
Asset* Reader::ReadAsset()
{
    if (node && static_cast<const JsonNode*>(node)->is_null()) return nullptr;
    if (IsText()) return ContentLoader::LoadAsset(Text());
    // Passes on the object that is being read, so references in these settings are looked up from
    // it.
    if (IsRecord()) return ContentLoader::MakeAsset(*static_cast<const JsonNode*>(node), *place, "");
    Fail("the path of settings expected, such as \"/settings/night\"");
    return nullptr;
}

// ---- the rest of Content.h
void CheckContent()
{
    for (const std::string& path : ContentDocuments::Paths())
    {
        const JsonNode& node = ContentDocuments::Get(path);
        if (!node.is_object() || node.empty()) continue;
        // The first member decides: a class of settings makes the file settings. Otherwise it has
        // to have "name" or "like" to count as an object. Other files are just parsed, which
        // already reports broken JSON.
        ClassInfo* info = FindClass(node.begin().key());
        if (info && info->isAsset) LoadAsset(path);
        else if (node.contains("name") || node.contains("like")) LoadTemplate(path);
    }
}
bool Prefetch(const std::string& path) { return ContentDocuments::Prefetch(path); }
void ForgetContent()
{
    // The maps hold plain pointers, so clearing them destroys nothing. The next load of the same
    // path makes a new object, while existing references keep the old one.
    ContentLoader::templates.clear();
    ContentLoader::allParts.clear();
    ContentLoader::assets.clear();
    ContentDocuments::Forget();
    World::ForgetRecipes();
}
// The words are string_views, so the text behind them has to last as long as content is loaded.
void AddVocabulary(const Vocabulary& vocabulary) { ContentDocuments::vocabularies.push_back(vocabulary); }
void AddKit(const std::string& path) { ContentDocuments::kits.push_back(path); }

}
