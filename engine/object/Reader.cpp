/*
 * Reads typed values out of parsed JSON and reports those that don't fit. A Reader is a light view
 * of one node: At, Member and Members make further views that point back to the one they came
 * from, and Fail follows these links to tell where a value stands. Since a view holds only
 * pointers, the document, the place and the outer Reader must outlive it.
 */
#include "engine/object/ContentDocuments.h"
#include "engine/base/ColorNames.h"
#include "engine/base/Log.h"
#include "engine/object/ContentFiles.h"

namespace engine {

void Report(const ContentPlace& place, std::string_view what)
{
    // A place that begins with a slash is a content path, and what follows a colon is cut off:
    // "/settings/night:x" is reported as "content/settings/night.json". Other places are printed
    // as they are.
    std::string file = place.file.starts_with('/') ? "content" + place.file.substr(0, place.file.find(':')) + ".json" : place.file;
    LogError(file + ": " + (place.object ? place.object->Path() + ": " : "")
             + (place.info ? std::string(place.info->name) + "." : "") + std::string(what));
}

static const JsonNode& Node(const Reader& reader)
{
    // Stands in for a missing member, so that callers need no null check: it is of no kind, and
    // the reads that test is_null pass over it silently.
    static const JsonNode none;
    return reader.node ? *static_cast<const JsonNode*>(reader.node) : none;
}

void Reader::Fail(std::string_view message) const
{
    std::string where;
    // Goes from the value outwards and puts each step in front. For the member "size" of item 2 in
    // "parts", `where` grows from ".size" to "[2].size" to ".parts[2].size"; the leading dot is
    // then removed.
    for (const Reader* r = this; r; r = r->outer)
        if (r->index >= 0) where = "[" + std::to_string(r->index) + "]" + where;
        else if (!r->name.empty()) where = std::string(r->outer ? "." : "") + std::string(r->name) + where;
    if (where.starts_with('.')) where.erase(0, 1);
    Report(*place, where + (where.empty() ? "" : ": ") + std::string(message));
}
// How many typing mistakes make one name out of the other: a letter too many, one missing, a wrong one, or two that are swapped.
static int Slips(std::string_view a, std::string_view b)
{
    // d[i][j] is the number of slips between the first i letters of a and the first j of b. Each
    // cell needs only cells above or to the left of it, so one pass fills the table, and the last
    // cell is the answer.
    std::vector<std::vector<int>> d(a.size() + 1, std::vector<int>(b.size() + 1));
    for (size_t i = 0; i <= a.size(); i++)
        for (size_t j = 0; j <= b.size(); j++)
        {
            if (!i || !j) { d[i][j] = int(i + j); continue; }
            bool same = std::tolower(a[i - 1]) == std::tolower(b[j - 1]);
            d[i][j] = std::min({d[i - 1][j] + 1, d[i][j - 1] + 1, d[i - 1][j - 1] + !same});
            // Two swapped neighbours count as one slip instead of two: "gruond" is 1 away from
            // "ground".
            if (i > 1 && j > 1 && a[i - 1] == b[j - 2] && a[i - 2] == b[j - 1]) d[i][j] = std::min(d[i][j], d[i - 2][j - 2] + 1);
        }
    return d[a.size()][b.size()];
}
std::string DidYouMean(std::string_view unknown, const std::vector<std::string_view>& known)
{
    std::string_view nearest;
    int best = INT32_MAX;
    for (std::string_view name : known)
        if (int slips = Slips(unknown, name); slips < best)
        {
            best = slips;
            nearest = name;
        }
    // Longer names may have more slips: 4 for a name of six letters, 3 for one of three. With no
    // known names, `best` is still INT32_MAX and nothing is suggested. Of equally near names, the
    // first is taken.
    return best <= 2 + int(unknown.size()) / 3 ? "; did you mean \"" + std::string(nearest) + "\"?" : "";
}
void Reader::FailUnknown(std::string_view unknown, const std::vector<std::string_view>& known) const
{
    const Reader* at = outer && name == unknown ? outer : this; // report the record, not the member that it doesn't have
    at->Fail("\"" + std::string(unknown) + "\" is not known" + DidYouMean(unknown, known));
}

template<class T> static void ReadNumber(const Reader& reader, T& to)
{
    // A null or missing value isn't an error here: `to` keeps its default.
    if (Node(reader).is_number()) to = Node(reader).get<T>();
    else if (!Node(reader).is_null()) reader.Fail("a number expected");
}
void Reader::Read(int& to) { ReadNumber(*this, to); }
void Reader::Read(uint32_t& to) { ReadNumber(*this, to); }
void Reader::Read(float& to) { ReadNumber(*this, to); }
void Reader::Read(bool& to)
{
    if (Node(*this).is_boolean()) to = Node(*this).get<bool>();
    else if (!Node(*this).is_null()) Fail("true or false expected");
}
void Reader::Read(std::string& to)
{
    if (Node(*this).is_string()) to = Node(*this).get_ref<const std::string&>();
    else if (!Node(*this).is_null()) Fail("text expected");
}
static bool ReadNumbers(const Reader& reader, float* to, size_t count)
{
    const JsonNode& node = Node(reader);
    if (!node.is_array() || node.size() != count) return false;
    // Checks all items before it writes one, so `to` is filled completely or not at all.
    for (const JsonNode& n : node)
        if (!n.is_number()) return false;
    for (const JsonNode& n : node) *to++ = n.get<float>();
    return true;
}
void Reader::Read(Vector2& to)
{
    float v[2];
    if (ReadNumbers(*this, v, 2)) to = {v[0], v[1]};
    else Fail("two numbers expected: [x, y]");
}
void Reader::Read(Vector3& to)
{
    float v[3];
    if (ReadNumbers(*this, v, 3)) to = {v[0], v[1], v[2]};
    else Fail("three numbers expected: [x, y, z]");
}
void KnowPalette()
{
    static bool isKnown = false;
    const std::string& palette = TheContentFiles().palette;
    // The order matters: while no palette is set, the flag stays false, so a later call can still
    // load it. After that the file is read only once.
    if (palette.empty() || std::exchange(isKnown, true)) return;
    for (auto& [name, text] : ContentDocuments::Get(palette).items())
        if (std::optional<Color> color = text.is_string() ? ParseColor(text.get<std::string>()) : std::nullopt) NameColor(name, *color);
        else LogError(palette + ": \"" + name + "\" is no colour");
}
void Reader::Read(Color& to)
{
    KnowPalette();
    std::string text = Text();
    if (auto color = FindColor(text)) to = *color;
    else Fail("\"" + text + "\" is no colour");
}

bool Reader::IsList() const { return Node(*this).is_array(); }
bool Reader::IsText() const { return Node(*this).is_string(); }
bool Reader::IsNumber() const { return Node(*this).is_number(); }
bool Reader::IsRecord() const { return Node(*this).is_object(); }
size_t Reader::Count() const
{
    // Gives 0 for anything but a list, so a loop over the items simply doesn't run after the
    // report.
    if (IsList()) return Node(*this).size();
    Fail("a list expected");
    return 0;
}
// The index must be below Count(); it isn't checked here.
Reader Reader::At(size_t i) const { return {&Node(*this)[i], place, this, {}, int(i)}; }
Reader Reader::Member(std::string_view member) const
{
    auto found = IsRecord() ? Node(*this).find(member) : Node(*this).end();
    // The result keeps a view of `member`, so that text must live as long as the Reader does.
    return {IsRecord() && found != Node(*this).end() ? &*found : nullptr, place, this, member};
}
bool Reader::Has(std::string_view member) const { return IsRecord() && Node(*this).contains(member); }
void Reader::Members(const std::function<void(std::string_view, Reader)>& each) const
{
    if (!IsRecord()) return Fail("a record expected: { … }");
    for (auto item = Node(*this).begin(); item != Node(*this).end(); ++item) each(item.key(), {&*item, place, this, item.key()});
}

}
