/*
 * Measures what the canvas costs when nothing changes, when one label changes, when a list scrolls
 * and when a window opens, and checks that its updates lead to the same picture as drawing from
 * nothing. The idle frames without a canvas come first, as the base for those with 1,000 widgets.
 * Everything after that shares one canvas, and content is destroyed before the next measurement
 * that it would disturb. The timed pieces call Prepare themselves, so that the canvas does its
 * work inside the measured time.
 */
#include "benches/Compare.h"
#include "engine/Engine.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/lists/VirtualGrid.h"
#include "engine/canvas/widgets/Label.h"
#include "engine/storage/Files.h"
#include "tests/engine/canvas/RandomChanges.h"
#include <chrono>
using namespace engine;

namespace {
class BenchGrid : public VirtualGrid
{
protected:
    // Adding 10000 gives each of up to 10,000 cells five digits, from 10000 to 19999, so long and
    // short lists write texts of the same length.
    void Bind(SceneObject& cell, int index) override { cell.GetInChildren<Label>()->SetText(std::to_string(index + 10000)); }
};
COMPONENT(BenchGrid)

double Since(std::chrono::steady_clock::time_point start) { return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count(); }
// The average of 2,000 frames, taken from the median of 15 such runs, since a single idle frame is
// too short to time well.
double Frames()
{
    constexpr int frames = 2000;
    return bench::Milliseconds([] { for (int i = 0; i < frames; i++) RunFrame(1 / 60.f); }) / frames;
}
// Scrolls a list to and fro.
struct Scrolling
{
    BenchGrid& grid;
    Canvas& canvas;
    // Kept from one run to the next: Compare holds one copy of the struct for all rounds, so a run
    // goes on in the direction in which the last one ended.
    float way = 7;
    void operator()()
    {
        for (int i = 0; i < 300; i++)
        {
            float before = grid.Offset();
            grid.ScrollBy(way);
            // An offset that didn't change means that the end is reached. The list turns round and
            // scrolls at once, so that this step moves it, too.
            if (grid.Offset() == before) way = -way, grid.ScrollBy(way);
            canvas.Prepare();
        }
    }
};
BenchGrid& OpenGrid(SceneObject& root, int cells)
{
    BenchGrid& grid = *CopyTree(*LoadTemplate("/bench-list"), &root, nullptr, nullptr).GetInChildren<BenchGrid>();
    grid.Reset(cells);
    return grid;
}
}

BENCH(canvas)
{
    StartEngine();
    SetContentFolders({"content", "build/made", "benches/content"});
    ReadTexts("/playground/texts/en");
    double without = Frames();
    SceneObject* root = LoadObjectsFrom(R"({ "name": "Canvas", "canvas": true, "Canvas": {} })", "canvas");
    Canvas& canvas = *Part<Canvas>(*root);

    SceneObject* window = &CopyTree(*LoadTemplate("/bench-1000"), root, nullptr, nullptr);
    canvas.Prepare();
    // Noise can make the second time the shorter one, and the difference then counts as 0.
    bench::Measure("an idle frame with 1,000 widgets, more than without", 0.01, "ms", std::max(0.0, Frames() - without));

    std::vector<Ref<Label>> labels = FindAll<Label>();
    int turn = 0, whole = canvas.WholeWrites();
    constexpr int texts = 500;
    double text = bench::Milliseconds([&] {
        for (int i = 0; i < texts; i++, turn++)
        {
            // Steps of 37 spread the changes over the window: turns 0, 1 and 2 take labels 0, 37
            // and 74 if there are that many. The numbers go from 10 to 99, so the text keeps two
            // digits.
            labels[size_t(turn * 37) % labels.size()]->SetText(std::to_string(turn % 90 + 10));
            canvas.Prepare();
        }
    }) / texts;
    bench::Measure("one label's text in a window of 1,000 widgets", 0.03, "ms", text);
    bench::Measure("whole pictures written for that", 0, "pictures", canvas.WholeWrites() - whole);
    DestroyNow(*window);
    RunFrame(1 / 60.f);

    // Both lists stay on the canvas during both pieces, so the runs differ only in which one
    // scrolls.
    Scrolling few{OpenGrid(*root, 100), canvas}, many{OpenGrid(*root, 10000), canvas};
    bench::Compare("300 frames of scrolling 10,000 cells, against 100", 1.2, many, few, 31);
    while (!root->Children().empty()) DestroyNow(*root->Children()[0]);
    RunFrame(1 / 60.f);

    std::vector<double> opening;
    for (int i = 0; i < 201; i++)
    {
        auto start = std::chrono::steady_clock::now();
        window = &CopyTree(*LoadTemplate("/bench-300"), root, nullptr, nullptr);
        canvas.Prepare();
        opening.push_back(Since(start));
        DestroyNow(*window);
        RunFrame(1 / 60.f);
    }
    bench::Measure("opening a window of 300 widgets the first time, its file read", 5, "ms", opening[0]);
    // The first opening stays at index 0. The other 200 are sorted from index 1 on, so index 101
    // has 100 shorter or equal times before it and is their median.
    std::sort(opening.begin() + 1, opening.end());
    bench::Measure("opening it again", 0.5, "ms", opening[101]);

    // Each list of quads is one draw call.
    CopyTree(*LoadTemplate("/windows/craft"), root, nullptr, nullptr);
    canvas.Prepare();
    bench::Measure("draw calls of a full window with icons, texts and a mask", 2, "calls", double(Quads::All().size()));

    RandomChanges changes(canvas, {"/windows/inventory", "/windows/craft", "/playground/gallery/widgets", "/playground/gallery/play"}, 1);
    LogCapture log(LogLevel::Error);
    int differences = 0;
    for (int i = 0; i < 1000; i++) differences += !changes.Round();
    bench::Measure("differences from the picture drawn from nothing, after 1,000 random changes", 0, "pictures", differences);
    DestroyNow(*root);
}
