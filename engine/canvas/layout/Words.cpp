/*
 * Registers, while the program's statics are set up, a vocabulary through which content can
 * describe a widget's Place. The table `placeWords` pairs a word with the function that parses its
 * value into one part of a Place. The vocabulary's word list, its test for root objects and
 * ReadPlaceWord all go through that table, so a new row there is enough to add a word. Values of
 * the wrong shape are reported through the Reader.
 */
#include "engine/canvas/layout/Rect.h"
#include "engine/object/ContentDocuments.h"
#include "engine/object/World.h"
#include <sstream>

// The words that content files can write about widgets, such as "row", "pad" and "width".
namespace engine {

static void ReadSides(Sides& to, Reader& value)
{
    // The order here is the order of the list in content: [1, 2, 3, 4] gives left 1, top 2, right
    // 3 and bottom 4, while a plain 8 sets all four sides to 8.
    float* sides[4] = {&to.left, &to.top, &to.right, &to.bottom};
    if (value.IsNumber())
        for (float* side : sides) value.Read(*side);
    else if (value.IsList() && value.Count() == 4)
        for (size_t i = 0; i < 4; i++) value.At(i).Read(*sides[i]);
    else value.Fail("a number or [left, top, right, bottom] expected");
}
static void ReadFlow(Place& to, Reader& value)
{
    std::string flow = value.Text();
    if (flow == "row") to.flow = Flow::Row;
    else if (flow == "column") to.flow = Flow::Column;
    else if (flow == "grid") to.flow = Flow::Grid;
    else value.FailUnknown(flow, {"row", "column", "grid"});
}
static void ReadGap(Place& to, Reader& value)
{
    // A pair such as [4, 12] sets gap to 4 and widestGap to 12; a single number leaves widestGap
    // as it was.
    if (value.IsList() && value.Count() == 2) value.At(0).Read(to.gap), value.At(1).Read(to.widestGap);
    else value.Read(to.gap);
}
static void ReadAt(Place& to, Reader& value)
{
    // Words apply in turn, so a later one overrides: "fill top" ends with x at Fill and y at
    // Start, but "top fill" fills both. An axis that no word names keeps its value.
    std::stringstream words(value.Text());
    for (std::string word; words >> word;)
        if (word == "fill") to.x = to.y = Edge::Fill;
        else if (word == "left") to.x = Edge::Start;
        else if (word == "center") to.x = Edge::Middle;
        else if (word == "right") to.x = Edge::End;
        else if (word == "top") to.y = Edge::Start;
        else if (word == "middle") to.y = Edge::Middle;
        else if (word == "bottom") to.y = Edge::End;
        else value.FailUnknown(word, {"left", "center", "right", "top", "middle", "bottom", "fill"});
}

struct PlaceWord { std::string_view word; void (*read)(Place& to, Reader& value); };
static constexpr PlaceWord placeWords[] = {
    {"flow", ReadFlow},
    {"gap", ReadGap},
    {"at", ReadAt},
    {"pad", [](Place& to, Reader& value) { ReadSides(to.pad, value); }},
    {"out", [](Place& to, Reader& value) { ReadSides(to.out, value); }},
    {"columns", [](Place& to, Reader& value) { value.Read(to.columns); }},
    {"width", [](Place& to, Reader& value) { value.Read(to.width); }},
    {"height", [](Place& to, Reader& value) { value.Read(to.height); }},
    {"widest", [](Place& to, Reader& value) { value.Read(to.widest); }},
    {"grow", [](Place& to, Reader& value) { value.Read(to.grow); }},
    {"clips", [](Place& to, Reader& value) { value.Read(to.clips); }},
    {"move", [](Place& to, Reader& value) { value.Read(to.move); }},
};
static constexpr std::string_view canvasWord = "canvas"; // "canvas": true marks the root object of a canvas

void ReadPlaceWord(Place& to, std::string_view word, Reader& value)
{
    for (const PlaceWord& known : placeWords)
        if (known.word == word) return known.read(to, value);
}
void ReadContent(Reader& from, Place&) { from.Fail("is said with row, column, pad, width …, beside the object's name"); }
void ReadContent(Reader& from, Edge& to)
{
    std::string text = from.Text();
    if (text == "left") to = Edge::Start;
    else if (text == "center") to = Edge::Middle;
    else if (text == "right") to = Edge::End;
    else from.FailUnknown(text, {"left", "center", "right"});
}

static const bool known = [] {
    Vocabulary words;
    for (const PlaceWord& word : placeWords) words.words.push_back(word.word);
    words.words.push_back(canvasWord);
    words.lists = {"row", "column", "grid"};
    // A child depends on its parent: without a Rect there, words like "width" don't count as
    // these. Only a root is judged by its own place words, and "canvas" settles it before either
    // test.
    words.applies = [](SceneObject* parent, const Reader& object) {
        if (object.Has(canvasWord)) return true;
        if (parent) return Part<Rect>(*parent) != nullptr;
        for (const PlaceWord& word : placeWords)
            if (object.Has(word.word)) return true;
        return false;
    };
    words.prepare = [](SceneObject& object) {
        KnowPalette();                           // for the names of colours, which texts use, too
        World::Make(object, *classOf<Rect>);
    };
    // Needs the Rect that `prepare` asks World for, since the result of Part is dereferenced at
    // once.
    words.read = [](SceneObject& object, std::string_view word, Reader value) { ReadPlaceWord(Part<Rect>(object)->AuthoredPlace(), word, value); };
    AddVocabulary(words);
    return true;
}();

}
