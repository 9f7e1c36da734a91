/*
 * Turns the text of a clip, a table of keys over frames, into piecewise cubic curves, one list for
 * each row of the body, and reads poses from them. Read collects the keys row by row, adds a
 * second half on request, and then lays the curves, which At and Sample evaluate. Broken text
 * throws, and FindClip makes a logged error and a null result of that.
 */
#include "engine/animation/Clip.h"
#include "engine/base/Log.h"
#include "engine/base/Vector.h"
#include "engine/storage/Files.h"
#include <nlohmann/json.hpp>
#include <sstream>

namespace engine {

struct Key
{
    float frame, value;
    bool hit;                                            // written "56!": the curve arrives there at full speed, and stops suddenly
};

// Reads the text of a clip, a table of keys, and makes curves through them.
class ClipReader
{
public:
    ClipReader(Clip& clip) : clip(clip) {}
    void Read(const nlohmann::ordered_json& json);

private:
    Clip& clip;
    std::vector<std::vector<Key>> keys;

    void ReadRow(const std::string& name, const std::string& line, std::vector<float>& moments);
    void AddSecondHalf();
    std::vector<Clip::Stretch> Curve(const std::vector<Key>& row, float gain) const;
};

void ClipReader::Read(const nlohmann::ordered_json& json)
{
    const std::string& kind = clip.skeleton = json.at("skeleton");
    if (kind != "person" && kind != "animal" && kind != "thing") throw std::runtime_error("the skeleton is \"person\", \"animal\" or \"thing\", not \"" + kind + "\"");
    clip.kind = kind == "person" ? BodyKind::Person : kind == "animal" ? BodyKind::Animal : BodyKind::Thing;
    clip.loops = json.value("loop", false);
    clip.frames = json.at("frames");
    clip.stride = json.value("stride", 0.f);
    if (!(clip.frames > 0)) throw std::runtime_error("a clip lasts at least a frame");
    const nlohmann::ordered_json events = json.value("events", nlohmann::ordered_json::object());
    for (auto& [name, when] : events.items())
    {
        std::istringstream frames(when.get<std::string>());
        for (float frame; frames >> frame;) clip.events.push_back({name, frame});
    }
    std::stable_sort(clip.events.begin(), clip.events.end(), [](const Clip::Event& a, const Clip::Event& b) { return a.frame < b.frame; });

    const std::vector<RowInfo>& rows = Rows(clip.kind);
    keys.resize(rows.size());
    std::vector<float> moments;
    // The "frame" row has to stand before the others, since they take the moments of their cells
    // from it. The ordered JSON type keeps the order of the text.
    for (auto& [name, line] : json.at("rows").items()) ReadRow(name, line.get<std::string>(), moments);
    if (json.value("halves", false)) AddSecondHalf();
    for (size_t i = 0; i < rows.size(); i++) clip.rows.push_back(Curve(keys[i], clip.loops && rows[i].travels ? clip.stride : 0));
}
void ClipReader::ReadRow(const std::string& name, const std::string& line, std::vector<float>& moments)
{
    if (name == "pose") return;
    int row = name == "frame" ? -1 : FindRow(clip.kind, name);
    if (row < 0 && name != "frame") throw std::runtime_error("there is no row \"" + name + "\"");
    std::istringstream cells(line);
    size_t column = 0;
    for (std::string cell; cells >> cell;)
    {
        // A bar takes no column, while "." leaves a gap that counts: with the frames 0 10 20, the
        // line "5 . 8" gives keys at 0 and 20.
        if (cell == "|") continue;
        if (cell != ".")
        {
            size_t end = 0;
            float value = 0;
            try { value = std::stof(cell, &end); }
            catch (const std::exception&) {}
            // In "56!" the number ends at 2, and the sign is the last character. When stof throws,
            // `end` stays 0 and the cell is refused below.
            bool hit = end + 1 == cell.size() && cell[end] == '!';
            if (end == 0 || (end != cell.size() && !hit)) throw std::runtime_error(name + ": \"" + cell + "\" is no number");
            if (row < 0 && !moments.empty() && value <= moments.back()) throw std::runtime_error("the frames must rise");
            if (row < 0) moments.push_back(value);
            else if (column >= moments.size()) throw std::runtime_error(name + " has more cells than there are frames");
            else keys[row].push_back({moments[column], value, hit});
        }
        column++;
    }
}
// Adds the second half of a symmetrical clip: the middle of the body repeats the first half with left and right swapped, and the right side does what the left
// did half a round before.
void ClipReader::AddSecondHalf()
{
    const std::vector<RowInfo>& rows = Rows(clip.kind);
    float half = clip.frames / 2;
    for (size_t i = 0; i < rows.size(); i++)
    {
        // A copy, since a row of the middle is its own twin and grows while it is read. In a clip
        // of 40 frames its key of 10 at frame 5 comes back at 25, as -10 if the row flips. Such
        // rows should have their keys before frame 20, or the halves overlap.
        std::vector<Key> first = keys[i];
        std::vector<Key>& twin = keys[rows[i].twin];
        if (rows[i].twin == int(i))
            for (Key k : first) twin.push_back({k.frame + half, rows[i].flips ? -k.value : k.value, k.hit});
        else if (twin.empty())
        {
            // Whichever side is written fills the other, and the check for an empty twin keeps it
            // from being written back. With 40 frames and a stride of 80, a key of 50 at 25 would
            // land at 45, so it wraps to frame 5 with 50 - 40 = 10. Wrapped keys go first, which
            // keeps the frames rising.
            float way = rows[i].travels ? clip.stride / 2 : 0;
            for (Key k : first)
                if (k.frame + half >= clip.frames) twin.push_back({k.frame - half, k.value - way, k.hit});
            for (Key k : first)
                if (k.frame + half < clip.frames) twin.push_back({k.frame + half, k.value + way, k.hit});
        }
    }
}

// A smooth curve through all keys that never goes beyond them: it is level at the highest and lowest keys, and between two equal ones.
std::vector<Clip::Stretch> ClipReader::Curve(const std::vector<Key>& row, float gain) const
{
    int count = int(row.size());
    std::vector<Clip::Stretch> curve;
    if (count == 0) return curve;
    auto key = [&](int i) {
        if (!clip.loops) return row[std::clamp(i, 0, count - 1)];
        // Negative indices need their own formula, as integer division cuts towards zero. With 4
        // keys, key(-1) is the last one, a round earlier and `gain` lower, and key(4) is the
        // first, a round later.
        int round = i >= 0 ? i / count : -((count - 1 - i) / count);
        Key k = row[i - round * count];
        return Key{k.frame + round * clip.frames, k.value + round * gain, k.hit};
    };
    auto rise = [&](int i) {
        Key a = key(i), b = key(i + 1);
        return b.frame > a.frame ? (b.value - a.value) / (b.frame - a.frame) : 0;
    };
    auto slope = [&](int i) {
        if (!clip.loops && (i <= 0 || i >= count - 1)) return 0.f;
        float before = rise(i - 1), after = rise(i), a = key(i).frame - key(i - 1).frame, b = key(i + 1).frame - key(i).frame;
        // A weighted harmonic mean of the rises on both sides. It stays near the flatter one,
        // which keeps the curve within its keys: rises of 1 and 3 over equal lengths give 1.5.
        return before * after <= 0 ? 0.f : 3 * (a + b) / ((2 * b + a) / before + (b + 2 * a) / after);
    };
    for (int i = 0; i < (clip.loops ? count : count - 1); i++)
    {
        Key from = key(i), to = key(i + 1);
        // Arriving at twice the average rise makes a hit that starts from rest accelerate evenly:
        // 0 to 56 in 4 frames becomes 56·t², and ends at 28 a frame.
        float length = to.frame - from.frame, leave = from.hit ? 0 : slope(i), arrive = to.hit ? 2 * rise(i) : slope(i + 1);
        if (to.hit && leave != 0 && std::abs(leave) > std::abs(rise(i))) leave = rise(i);
        float m0 = leave * length, m1 = arrive * length, way = to.value - from.value;
        // The Hermite form as a polynomial in t from 0 to 1, so m0 and m1 are slopes per stretch,
        // not per frame.
        curve.push_back({from.frame, length, from.value, m0, 3 * way - 2 * m0 - m1, m0 + m1 - 2 * way});
    }
    if (!clip.loops) curve.push_back({row.back().frame, 1, row.back().value, 0, 0, 0}); // keeps the last value
    return curve;
}

float Clip::At(int row, float frame) const
{
    const std::vector<Stretch>& curve = rows[row];
    if (curve.empty()) return Rows(kind)[row].rest;
    float more = 0;
    if (loops)
    {
        // Rounds are counted from the first key, where the stretches begin. With that key at 5 and
        // 40 frames, frame 2 becomes 42 in round -1, on the stretch that leads over the seam.
        float rounds = std::floor((frame - curve[0].start) / frames);
        frame -= rounds * frames;
        if (Rows(kind)[row].travels) more = rounds * stride;
    }
    size_t i = 0;
    while (i + 1 < curve.size() && curve[i + 1].start <= frame) i++;
    const Stretch& s = curve[i];
    float t = Clamp01((frame - s.start) / s.length);
    return s.a + t * (s.b + t * (s.c + t * s.d)) + more;
}
BodyPose Clip::Sample(float frame) const
{
    if (loops) frame -= std::floor(frame / frames) * frames;
    const std::vector<RowInfo>& all = Rows(kind);
    BodyPose pose;
    for (size_t i = 0; i < all.size(); i++)
    {
        // Takes out the even progress of the body: at frame 10 of 40 with a stride of 80, a value
        // of 30 becomes 10.
        pose.value[i] = At(int(i), frame) - (all[i].travels ? stride * frame / frames : 0);
        pose.weight[i] = rows[i].empty() ? 0 : 1;
    }
    return pose;
}

Clip Clip::Parse(const std::string& text, const std::string& name)
{
    Clip clip;
    clip.name = name;
    ClipReader(clip).Read(nlohmann::ordered_json::parse(text, nullptr, true, true));
    return clip;
}
const Clip* FindClip(const std::string& name)
{
    static std::unordered_map<std::string, std::unique_ptr<Clip>> known;
    // A clip that failed keeps its empty entry, so its error is logged once, and later calls give
    // null without reading the file again.
    auto [found, fresh] = known.try_emplace(name);
    if (fresh)
        try { found->second = std::make_unique<Clip>(Clip::Parse(ReadShippedFile("clips/" + name + ".json"), name)); }
        catch (const std::exception& error) { LogError("clip \"" + name + "\": " + error.what()); }
    return found->second.get();
}

}
