/*
 * Builds the tables of rows for the kinds of body, and blends poses row by row with their help.
 * List and ListParts make the tables on the first call of Rows, and a row's place in its table is
 * also its index in BodyPose. Lay and Mix average values and weights, with a separate rule for
 * rows marked `hold`, while Mirrored moves values to their twins.
 */
#include "engine/animation/Rows.h"
#include <algorithm>

namespace engine {

struct RowForm { std::string_view name; float rest = 0; bool flips = false; };

// The order must be that of person::Row, since the placing code reads values by those numbers; the
// asserts below compare only the counts.
static constexpr RowForm personMiddle[] = {
    {"hips right", 0, true}, {"hips up"}, {"hips ahead"}, {"hips bow"}, {"hips turn", 0, true}, {"hips lean", 0, true},
    {"chest bow"}, {"chest turn", 0, true}, {"chest lean", 0, true}, {"chest shrug"}, {"head bow"}, {"head turn", 0, true}, {"head lean", 0, true}};
static constexpr RowForm personSide[] = {
    {"arm swing", 4}, {"arm out", 9}, {"arm reach", 97}, {"arm elbow", 10}, {"hand tip"}, {"hand turn"}, {"hand roll"}, {"hand pin"},
    {"foot out"}, {"foot up"}, {"foot ahead"}, {"foot heel"}, {"foot turn", 8}, {"foot knee"}};
static constexpr RowForm animalMiddle[] = {
    {"hips right", 0, true}, {"hips up"}, {"hips ahead"}, {"hips bow"}, {"hips turn", 0, true}, {"hips lean", 0, true},
    {"chest right", 0, true}, {"chest up"}, {"chest bow"}, {"chest turn", 0, true}, {"chest lean", 0, true}, {"neck bow"}, {"neck turn", 0, true},
    {"head bow"}, {"head turn", 0, true}, {"head lean", 0, true}, {"jaw open"}, {"tail up"}, {"tail turn", 0, true}, {"tailtip up"},
    {"tailtip turn", 0, true}, {"ears back"}};
static constexpr RowForm animalSide[] = {
    {"fore out"}, {"fore up"}, {"fore ahead"}, {"fore heel"}, {"fore knee"}, {"hind out"}, {"hind up"}, {"hind ahead"}, {"hind heel"}, {"hind knee"}};
static_assert(std::size(personMiddle) == person::FirstSide && std::size(personSide) == person::SideRows);
static_assert(std::size(animalMiddle) == animal::FirstSide && std::size(animalSide) == animal::SideRows);

template<size_t M, size_t S> static std::vector<RowInfo> List(const RowForm (&middle)[M], const RowForm (&side)[S])
{
    std::vector<RowInfo> rows;
    for (const RowForm& form : middle) rows.push_back({std::string(form.name), form.rest, form.flips, false, false, form.name.starts_with("hips"), int(rows.size())});
    for (std::string_view end : {".l", ".r"})
        for (const RowForm& form : side)
        {
            std::string name(form.name);
            bool leg = !name.starts_with("arm") && !name.starts_with("hand"), hand = name.starts_with("hand") && !name.ends_with("pin");
            // Each left row stands S places before its right one: for a person, "arm.l swing" is
            // row 13 and its twin "arm.r swing" is row 27.
            int twin = int(rows.size()) + (end == ".l" ? int(S) : -int(S));
            name.insert(name.find(' '), end);
            rows.push_back({name, form.rest, form.flips, leg && name.ends_with(" ahead"), hand, leg, twin});
        }
    return rows;
}
static std::vector<RowInfo> ListParts()
{
    std::vector<RowInfo> rows;
    for (std::string_view part : thing::Parts)
        for (const char* way : {" right", " up", " ahead", " bow", " turn", " lean"}) rows.push_back({std::string(part) + way, 0, false, false, false, false, int(rows.size())});
    return rows;
}
// Seven parts with six rows make 42, which is just MostRows, so an eighth part would need longer
// poses.
static_assert(std::size(thing::Parts) * thing::PartRows <= MostRows);
const std::vector<RowInfo>& Rows(BodyKind kind)
{
    // In the order of BodyKind, whose number is the index.
    static const std::vector<RowInfo> rows[] = {List(personMiddle, personSide), List(animalMiddle, animalSide), ListParts()};
    return rows[int(kind)];
}
int FindRow(BodyKind kind, std::string_view name)
{
    const std::vector<RowInfo>& rows = Rows(kind);
    auto found = std::find_if(rows.begin(), rows.end(), [name](const RowInfo& row) { return row.name == name; });
    return found == rows.end() ? -1 : int(found - rows.begin());
}

BodyPose RestPose(BodyKind kind)
{
    // The weights stay 0, so the rest values count as not set by any clip.
    BodyPose pose{};
    const std::vector<RowInfo>& rows = Rows(kind);
    for (size_t i = 0; i < rows.size(); i++) pose.value[i] = rows[i].rest;
    return pose;
}
void Lay(BodyKind kind, BodyPose& below, const BodyPose& above, float share, const float* shares)
{
    const std::vector<RowInfo>& rows = Rows(kind);
    for (size_t i = 0; i < rows.size(); i++)
    {
        float w = share * above.weight[i] * (shares ? shares[i] : 1);
        // This also keeps `sum` from being 0 in the division.
        if (w <= 0) continue;
        float sum = below.weight[i] * (1 - w) + w;
        // 40 degrees laid with w = 0.5 over a hand angle of weight 0 stay 40, with weight 0.5;
        // another row would go from 0 to 20. PlaceArm turns the hand by this weight, so fading the
        // angle as well would count the share twice.
        if (rows[i].hold) below.value[i] = (below.value[i] * below.weight[i] * (1 - w) + above.value[i] * w) / sum;
        else below.value[i] += (above.value[i] - below.value[i]) * w;
        below.weight[i] = sum;
    }
}
// Unlike Lay, this also takes away: a row that `to` doesn't set loses its weight as the share
// grows.
void Mix(BodyKind kind, BodyPose& pose, const BodyPose& to, float share)
{
    const std::vector<RowInfo>& rows = Rows(kind);
    for (size_t i = 0; i < rows.size(); i++)
    {
        float from = pose.weight[i] * (1 - share), other = to.weight[i] * share;
        if (!rows[i].hold) pose.value[i] += (to.value[i] - pose.value[i]) * share;
        else if (from + other > 0) pose.value[i] = (pose.value[i] * from + to.value[i] * other) / (from + other);
        pose.weight[i] = from + other;
    }
}
BodyPose Mirrored(BodyKind kind, const BodyPose& pose)
{
    BodyPose out = pose;
    const std::vector<RowInfo>& rows = Rows(kind);
    for (size_t i = 0; i < rows.size(); i++)
    {
        // Reads from `pose` and not from `out`, or the second of two twins would get its own value
        // back.
        out.value[rows[i].twin] = rows[i].flips ? -pose.value[i] : pose.value[i];
        out.weight[rows[i].twin] = pose.weight[i];
    }
    return out;
}

}
