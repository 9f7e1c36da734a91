/*
 * Reads the layers, states and transitions of an animation machine, and then links what they name.
 * Reading only stores texts and puts the nested states of a layer into one flat list, in which
 * they refer to each other by index. Prepare turns the texts into parameter indices, target states
 * and clips, and it must have run before a layer is played. Mistakes found while linking go to the
 * log, and clips and transitions that can't be linked are removed, so that LayerPlayer can use the
 * rest without checking.
 */
#include "engine/animation/Machine.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/Operations.h"

namespace engine {

ASSET(AnimationMachine, _parameters, _events, _layers)

// ---- reading
void ReadContent(Reader& reader, std::vector<AnimationParameter>& parameters)
{
    reader.Members([&](std::string_view name, Reader value) {
        AnimationParameter parameter{std::string(name)};
        bool truth = false;
        if (value.IsNumber()) value.Read(parameter.start);
        else if (!value.IsText()) value.Read(truth);
        else if (value.Text() == "trigger") parameter.isTrigger = true;
        else value.Fail("a number, true, false or \"trigger\" expected");
        // Parameters are numbers throughout, so true is stored as 1.
        if (truth) parameter.start = 1;
        parameters.push_back(parameter);
    });
}
static AnimationWay ReadWay(std::string_view to, Reader value)
{
    AnimationWay way{std::string(to)};
    // The short form: a text alone is the condition, and the other settings keep their defaults.
    if (value.IsText()) value.Read(way.when);
    else value.Members([&](std::string_view name, Reader member) {
        if (name == "when") member.Read(way.when);
        else if (name == "fade") member.Read(way.fade);
        else if (name == "after") member.Read(way.after);
        else member.FailUnknown(name, {"when", "fade", "after"});
    });
    return way;
}
static void ReadWays(Reader reader, std::vector<AnimationWay>& ways)
{
    reader.Members([&](std::string_view to, Reader value) {
        // A list gives several ways to the same state, each with its own conditions. They stay in
        // the order written, which decides which one OpenWay finds first.
        if (!value.IsList()) ways.push_back(ReadWay(to, value));
        else for (size_t i = 0; i < value.Count(); i++) ways.push_back(ReadWay(to, value.At(i)));
    });
}
// Adds a state and, through itself, all states inside of it. An outer state always comes before
// its inner ones in the list.
static void ReadState(Reader reader, std::string name, int outer, std::vector<AnimationState>& states)
{
    int me = int(states.size());
    AnimationState state;
    state.name = std::move(name);
    state.outer = outer;
    states.push_back(state);
    if (outer >= 0) states[outer].inner.push_back(me);
    reader.Members([&](std::string_view word, Reader value) {
        // Looked up again for each member by its index, because reading inner states makes the
        // list grow and can move its elements.
        AnimationState& state = states[me];
        // A single clip needs no speed, since PairAt doesn't look at it then.
        if (word == "clip") state.clips.push_back({value.Text()});
        else if (word == "clips") value.Members([&](std::string_view clip, Reader at) { at.Read(state.clips.emplace_back(AnimationBlend{std::string(clip)}).at); });
        else if (word == "speed") { if (value.IsText()) value.Read(state.speedBy); else value.Read(state.speed); }
        else if (word == "speedBy") value.Read(state.speedBy);
        else if (word == "from") value.Read(state.from);
        else if (word == "when") value.Read(state.when);
        else if (word == "alternates") value.Read(state.alternates);
        else if (word == "events") ReadValue(value, state.events);
        else if (word == "behaviours") ReadValue(value, state.behaviours);
        else if (word == "ways") ReadWays(value, state.ways);
        else if (word == "states") value.Members([&](std::string_view inner, Reader form) { ReadState(form, std::string(inner), me, states); });
        else if (word != "legs" || outer >= 0)
            value.FailUnknown(word, {"clip", "clips", "from", "speed", "speedBy", "when", "alternates", "events", "behaviours", "ways", "states"});
    });
}
void ReadContent(Reader& reader, AnimationLayer& layer)
{
    // Belongs to the layer and not to a state. ReadState passes over the word in the outermost
    // state, and reports it as unknown in inner ones.
    if (reader.Has("legs")) ReadValue(reader.Member("legs"), layer.legs);
    // The layer itself becomes state 0, without a name and with no outer state. Ways written
    // directly in the layer therefore apply to every state in it, because OpenWay looks outwards
    // up to here.
    ReadState(reader, "", -1, layer.states);
}

// ---- finding what is named
int AnimationMachine::FindParameter(std::string_view name) const
{
    for (size_t i = 0; i < _parameters.size(); i++)
        if (_parameters[i].name == name) return int(i);
    return -1;
}
// An entry of the state hides the common one for the same event. The result points into the
// machine, so calls that keep it must not outlive that.
const std::string* AnimationMachine::OperationFor(const AnimationState& state, const std::string& event) const
{
    if (auto own = state.events.find(event); own != state.events.end()) return &own->second;
    auto common = _events.find(event);
    return common == _events.end() ? nullptr : &common->second;
}
// Only writes to the log, and the caller goes on. The outermost state has no name, so only the
// path stands before the message.
void AnimationMachine::Fail(const AnimationState& state, const std::string& what) const
{
    LogError("content" + Path() + ".json: " + (state.name.empty() ? "" : state.name + ": ") + what);
}

// Parts are separated by commas, and all of them must hold: "speed > 2, not armed" gives two
// conditions. An empty text gives none, which Holds takes as true.
std::vector<AnimationCondition> AnimationMachine::Conditions(const AnimationState& state, const std::string& text, float* after) const
{
    std::vector<AnimationCondition> conditions;
    for (size_t from = 0; from < text.size();)
    {
        // The last part has no comma after it and ends with the text. `from` then lies beyond the
        // size, which ends the loop.
        size_t end = std::min(text.find(',', from), text.size());
        std::string_view word = Trim(std::string_view(text).substr(from, end - from));
        from = end + 1;
        // Replaces an `after` that was written separately. The `when` of a state passes no
        // pointer, so there "done" is looked up like any other parameter.
        if (word == "done" && after) { *after = 1; continue; }
        AnimationCondition condition;
        if (word.starts_with("not "))
        {
            condition.test = AnimationCondition::Equal;
            word = Trim(word.substr(4));
        }
        else if (size_t sign = word.find_first_of("=!<>"); sign != word.npos)
        {
            condition.test = word[sign] == '=' ? AnimationCondition::Equal : word[sign] == '<' ? AnimationCondition::Less
                           : word[sign] == '>' ? AnimationCondition::Greater : AnimationCondition::Unequal;
            // A copy, because strtof needs a text that ends with a zero. "!=" takes two characters
            // and the other signs one, so ">= 2" leaves "= 2" and is reported as no number.
            std::string number(Trim(word.substr(sign + (word[sign] == '!' ? 2 : 1))));
            char* rest = nullptr;
            condition.value = std::strtof(number.c_str(), &rest);
            if (number.empty() || *rest) Fail(state, "\"" + std::string(word) + "\" wants a number");
            // Cut only now, so that the message above can show the whole condition.
            word = Trim(word.substr(0, sign));
        }
        condition.parameter = FindParameter(word);
        // Only known parameters become conditions, since Holds uses the index without a check.
        if (condition.parameter >= 0) { conditions.push_back(condition); continue; }
        std::vector<std::string_view> known;
        for (const AnimationParameter& p : _parameters) known.push_back(p.name);
        Fail(state, "there is no parameter \"" + std::string(word) + "\"" + DidYouMean(word, known));
    }
    return conditions;
}

// The nearest state of that name: first among the inner states of `from`, then further out.
static int FindState(const std::vector<AnimationState>& states, int from, std::string_view name)
{
    // A way can lead to a state inside its own, then to a neighbour, then further out. The same
    // name may thus occur in several groups. The outermost state is inside of none and can't be a
    // target.
    for (int outer = from; outer >= 0; outer = states[outer].outer)
        for (int i : states[outer].inner)
            if (states[i].name == name) return i;
    return -1;
}
void AnimationMachine::Connect(AnimationLayer& layer)
{
    std::vector<std::string_view> names;
    for (const AnimationState& state : layer.states) names.push_back(state.name);
    for (size_t i = 0; i < layer.states.size(); i++)
    {
        AnimationState& state = layer.states[i];
        state.conditions = Conditions(state, state.when, nullptr);
        // When no parameter is found, the index stays negative, and the state plays at its plain
        // speed.
        if (!state.speedBy.empty() && (state.speedParameter = FindParameter(state.speedBy)) < 0) Fail(state, "there is no parameter \"" + state.speedBy + "\"");
        for (AnimationBlend& part : state.clips) part.clip = FindClip(part.name);
        // LayerPlayer follows the clip pointers without a check, so none of them may be null.
        std::erase_if(state.clips, [](const AnimationBlend& part) { return !part.clip; }); // FindClip has reported it
        for (const AnimationBlend& part : state.clips)
        {
            // The first clip found in any layer sets the skeleton for the whole machine. Others
            // are reported but kept.
            if (skeleton.empty()) skeleton = part.clip->skeleton;
            if (skeleton != part.clip->skeleton) Fail(state, "\"" + part.name + "\" isn't made for a " + skeleton + ", as other clips are");
            movesThing = movesThing || part.clip->kind == BodyKind::Thing;
        }
        for (AnimationWay& way : state.ways)
        {
            // The text can change `after` as well, when it contains "done".
            way.conditions = Conditions(state, way.when, &way.after);
            way.target = FindState(layer.states, int(i), way.to);
            if (way.target < 0) Fail(state, "there is no state \"" + way.to + "\"" + DidYouMean(way.to, names));
        }
        // Targets are used as indices later, so a way without one has to go.
        std::erase_if(state.ways, [](const AnimationWay& way) { return way.target < 0; });
        // PairAt divides by the difference of neighbouring speeds, so equal ones are wrong, too.
        // Of speeds 0, 2, 1.5 and 5, only the clips at 0 and 2 remain. Missing clips are already
        // gone here, so the neighbours are the final ones.
        auto wrong = std::adjacent_find(state.clips.begin(), state.clips.end(), [](auto& a, auto& b) { return a.at >= b.at; });
        if (wrong == state.clips.end()) continue;
        Fail(state, "the speeds of its clips must rise");
        state.clips.erase(wrong + 1, state.clips.end());
    }
}
void AnimationMachine::Prepare()
{
    // Later calls return at once, so it can be called before each use.
    if (std::exchange(prepared, true)) return;
    for (AnimationLayer& layer : _layers) Connect(layer);
    // Operations are compared with those of all components. An unknown one is only reported, and
    // its entry stays.
    std::vector<std::string_view> known = AllOperations();
    auto check = [&](const AnimationState& state, const std::map<std::string, std::string>& events) {
        for (auto& [event, operation] : events)
            if (!operation.empty() && std::find(known.begin(), known.end(), operation) == known.end())
                Fail(state, "no component has an operation \"" + operation + "\"" + DidYouMean(operation, known));
    };
    // The common events belong to no state, so an empty one stands in and the message names only
    // the path.
    check({}, _events);
    for (const AnimationLayer& layer : _layers)
        for (const AnimationState& state : layer.states) check(state, state.events);
}

}
