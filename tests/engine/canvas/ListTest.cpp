/*
 * Tests what scrolls: grids that bind only the cells in view, lazy models, scroll views and the
 * marks beside them. Numbers is a grid whose cells show their own index, so a test finds a row by
 * its text and sees where it lies. Most tests load a list, reset it to a count, scroll by call or
 * by finger, and then compare places on the canvas. The view inside the paddings is 1080 x 600
 * units, from y 60 to 660.
 */
#include "engine/canvas/lists/LazyList.h"
#include "engine/canvas/lists/ScrollView.h"
#include "engine/canvas/lists/VirtualGrid.h"
#include "engine/canvas/widgets/Label.h"
#include "engine/canvas/widgets/Toggle.h"
#include "tests/engine/canvas/CanvasFixture.h"
using namespace engine;

namespace {
class Numbers : public VirtualGrid
{
public:
    bool texts = false;
    // No row has the index -1, so neither happens until a test asks for it.
    int broken = -1, turning = -1;               // the rows whose binding throws, and scrolls to the end
protected:
    void Bind(SceneObject& cell, int index) override
    {
        if (index == broken) throw std::runtime_error("no such number");
        if (index == turning) ScrollTo(Count() - 1);
        // With texts on, row 1 gets 7 further words, row 4 gets 28 and row 5 gets 4 (35 % 31), so
        // neighbours differ in height.
        std::string text = std::to_string(index);
        if (texts)
            for (int i = 0; i < index * 7 % 31; i++) text += " word";
        cell.GetInChildren<Label>()->SetText(text);
    }
};
COMPONENT(Numbers)
struct Listener : Mortal { int count = 0; void Count() { count++; } };
}
class Lists : public CanvasFixture
{
protected:
    // The fields follow the cell's name inside the same braces, so they must begin with a comma or
    // be empty. The cell is the JSON of one row.
    Numbers& LoadNumbers(const std::string& fields, const std::string& cell)
    {
        Load(R"({ "name": "list", "pad": [100, 60, 100, 60], "children": [ { "name": "numbers", "clips": true, "Plate": { "_touch": true }, "Numbers": { "_cell": "row")" + fields + R"( } } ], "parts": { "row": )" + cell + " } }");
        return *Find<Numbers>();
    }
};

TEST_F(Lists, BindWhatIsInViewAlone)
{
    Numbers& list = LoadNumbers("", R"({ "width": 100, "height": 80, "Plate": { "_fill": "cell" }, "children": [ { "like": "text" } ] })");
    Listener ready;
    // Added before Reset, because the list reports within that call.
    list.OnReady.Add(&ready, &Listener::Count);
    list.Reset(10000);
    EXPECT_EQ(ready.count, 1);                   // inside the call
    EXPECT_LE(list.Bindings(), 10 * 8);          // 1080 x 600 units: 10 columns, 7 rows and a piece of one
    EXPECT_TRUE(list.CellAt(0));
    int bound = list.Bindings();
    list.Rebind();
    // Rebind goes once more over the cells in view, and over no others.
    EXPECT_EQ(list.Bindings(), bound * 2);
    list.ScrollTo(9999);
    Step();
    EXPECT_EQ(FindWidget("9999").text, "9999");
    EXPECT_NEAR(FindWidget("9999").area.Bottom(), 660, 1);
    EXPECT_THROW(FindWidget("0"), std::exception);
    // The children stay near the number in view although 10000 were scrolled past, so cells are
    // used again or removed.
    EXPECT_LE(int(list.Object().Children().size()), 10 * 9);
    list.Reset(3);
    Step();
    // The list stood at its far end when it shrank to 3, and has to come back to the top.
    EXPECT_EQ(FindWidget("0").area.y, 60);
    EXPECT_THROW(FindWidget("9999"), std::exception);
    // The second Reset did not report again.
    EXPECT_EQ(ready.count, 1);
}
TEST_F(Lists, GoOnWhateverABindingDoes)
{
    Numbers& list = LoadNumbers("", R"({ "height": 80, "Plate": { "_fill": "cell" }, "children": [ { "like": "text" } ] })");
    list.broken = 2;
    LogCapture log;
    list.Reset(100);
    // The error of row 2 ends up in the log, and the rows after it are bound all the same.
    EXPECT_TRUE(log.Has("no such number"));
    EXPECT_EQ(FindWidget("3").text, "3");
    // Row 1 now scrolls to the end while Reset is still binding, so the range in view changes
    // under the running loop.
    list.turning = 1;
    list.Reset(100);
    Step();
    EXPECT_EQ(FindWidget("99").text, "99");
    EXPECT_NEAR(FindWidget("99").area.Bottom(), 660, 1);
}
TEST_F(Lists, FollowTheFingerAndGlideOn)
{
    Numbers& list = LoadNumbers("", R"({ "height": 80, "Plate": { "_fill": "cell" }, "children": [ { "like": "text" } ] })");
    list.Reset(10000);
    Drag(Vector2{600, 500}, {600, 300});
    float let = list.Offset();
    EXPECT_NEAR(let, 200, 2);
    EXPECT_TRUE(list.IsGliding());
    // Five seconds are enough for the glide to end.
    Step(300);
    EXPECT_GT(list.Offset(), let + 50);
    EXPECT_FALSE(list.IsGliding());
    let = list.Offset();
    // A positive turn goes back towards the start.
    WheelTurned(1);
    EXPECT_LT(list.Offset(), let);
    // A turned phone keeps what was read in view.
    list.ScrollTo(500);
    Canvas::SetScreen(1024, 768);
    Step();
    // Row 500 was scrolled to the top, so it must still lie right below the padding, which is 60
    // units times the new scale.
    EXPECT_NEAR(FindWidget("500").area.y, 60 * canvas->Scale(), 1);
}
TEST_F(Lists, AFingerThatComesBackStopsThem)
{
    std::string rows;
    // A hundred toggles named by their number; the comma goes before each one but the first.
    for (int i = 0; i < 100; i++) rows += (i ? ", " : "") + std::string(R"({ "name": ")") + std::to_string(i) + R"(", "height": 80, "Plate": { "_fill": "cell" }, "Button": {}, "Toggle": {} })";
    Load(R"({ "clips": true, "Plate": { "_touch": true }, "ScrollView": {}, "children": [ { "column": [ )" + rows + " ] } ] }");
    Drag(Vector2{600, 500}, {600, 300});
    Step(6);
    EXPECT_TRUE(Find<ScrollView>()->IsGliding());
    // The finger rests for six frames before it lifts, so the press and the release are seen in
    // different frames.
    auto tap = [this] { FingerDown(0, {600, 300}), Step(6), FingerUp(0), Step(); };
    auto chosen = [] { return std::ranges::count_if(FindAll<Toggle>(), [](const Ref<Toggle>& row) { return row->IsOn(); }); };
    tap();                                       // on another row than the one that was let go there
    EXPECT_FALSE(Find<ScrollView>()->IsGliding());
    EXPECT_EQ(chosen(), 0) << "he only wanted the list to stop";
    // The list stands still now, so the same touch reaches the row.
    tap();
    EXPECT_EQ(chosen(), 1);
}
TEST_F(Lists, RowsAreAsHighAsTheirTexts)
{
    Numbers& list = LoadNumbers(R"(, "_sameHeights": false, "_columns": 1)", R"({ "height": 80, "pad": 8, "Plate": { "_fill": "cell" }, "children": [ { "like": "title", "name": "words" } ] })");
    list.texts = true;
    // The paddings leave 1280 - 800 = 480 units of width, so that the longer texts wrap into
    // several lines.
    list.Object().Get<Rect>()->Above()->Change().pad = {400, 60, 400, 60};
    list.Reset(200);
    // Runs a frame and then checks that each row in view begins 8 units below the end of the one
    // above. The label's parent is the cell, whose area counts here, not that of the words.
    auto check = [&] {
        Step();
        std::vector<SeenWidget> rows;
        for (SeenWidget& widget : SeenWidgets())
            if (widget.path.ends_with("words")) rows.push_back(widget);
        // The comparison below needs neighbours in a row, so they are put in order from top to
        // bottom.
        std::sort(rows.begin(), rows.end(), [](auto& a, auto& b) { return a.area.y < b.area.y; });
        EXPECT_GT(rows.size(), 2u);
        for (size_t i = 1; i < rows.size(); i++)
        {
            Area above = rows[i - 1].object->Parent()->Get<Rect>()->OnCanvas(), below = rows[i].object->Parent()->Get<Rect>()->OnCanvas();
            EXPECT_NEAR(above.Bottom() + 8, below.y, 0.1f);
        }
    };
    check();
    // Checking after each 150 units catches gaps and overlaps that appear when the height of a new
    // row becomes known.
    for (int i = 0; i < 40; i++) list.ScrollBy(150), check();
    list.ScrollTo(100);
    check();
    EXPECT_NEAR(list.CellAt(100)->Get<Rect>()->Box().y, 0, 1);
    list.ScrollBy(10);
    // The view shrinks from 600 to 500 units, while row 100 must stay 10 above its upper edge.
    list.Object().Get<Rect>()->Above()->Change().pad.bottom = 160;
    check();
    EXPECT_NEAR(list.CellAt(100)->Get<Rect>()->Box().y, -10, 0.1f) << "a list that gets lower stays where it was";
    list.Object().Get<Rect>()->Above()->Change().pad.bottom = 60;
    list.ScrollTo(199);
    check();
    // With the padding back at 60 the view is 600 high again, and the last row ends exactly there.
    EXPECT_NEAR(list.CellAt(199)->Get<Rect>()->Box().Bottom(), 600, 1);
}
TEST_F(Lists, ModelsAreAskedForOnce)
{
    Listener owner;
    int asked = 0;
    LazyList<int> models({&owner, [&asked](int index) { asked++; return std::make_shared<int>(index * 2); }});
    models.Reset(5);
    // 6 + 6 + 2 = 14, with row 3 asked for once although it is read twice.
    EXPECT_EQ(*models[3] + *models[3] + *models[1], 14);
    EXPECT_EQ(asked, 2);
    // Reset drops the models made so far, even with the same count, so row 3 is asked for a third
    // time in all.
    models.Reset(5);
    EXPECT_EQ(*models[3], 6);
    EXPECT_EQ(asked, 3);
}
TEST_F(Lists, AMarkBesideAViewIsDragged)
{
    Load(R"({ "name": "all", "children": [
        { "name": "view", "clips": true, "Plate": { "_touch": true }, "ScrollView": {}, "children": [ { "name": "content", "column": [ { "height": 1440, "Plate": { "_fill": "cell" } } ] } ] },
        { "at": "right", "width": 6, "ScrollMark": { "_view": "../view", "_color": "quiet" }, "children": [ { "out": [20, 0, 0, 0], "Plate": { "_touch": true } } ] } ] })");
    ScrollView& view = *Find<ScrollView>();
    // The view shows 720 of 1440 units, so the mark is 360 long and has 360 to go; 180 of them are
    // half. The finger at x 1260 is beside the mark, which begins at 1274, but within the plate
    // that reaches 20 further left.
    Drag(Vector2{1260, 100}, {1260, 280});
    EXPECT_NEAR(view.Position().y, 0.5f, 0.01f); // half of its way
    // Only 180 units are left upwards, so a drag of 280 stops at the start, which is position 1.
    Drag(Vector2{1260, 300}, {1260, 20});
    EXPECT_EQ(view.Position().y, 1);
}
TEST_F(Lists, AMarkIsAsLongAsWhatIsSeen)
{
    Load(R"({ "name": "all", "children": [
        { "name": "view", "clips": true, "ScrollView": {}, "children": [ { "column": [ { "height": 700 }, { "like": "text", "name": "words", "text": "one" } ] } ] },
        { "at": "right", "width": 6, "ScrollMark": { "_view": "../view", "_color": "quiet" } } ] })");
    Label& words = *FindWidget("words").object->Get<Label>();
    // Gives a copy of the pixels, since the texture itself is gone once the call returns.
    auto drawn = [this] { return Step(), Drawn(*canvas)->Texels(); };
    for (const char* text : {"one\ntwo\nthree\nfour", "one", "one\ntwo"})
    {
        words.SetText(text);
        const std::vector<uint32_t> before = drawn();
        // After this the canvas writes its picture from nothing. If the mark had kept an old
        // length when the text grew or shrank, the two pictures would differ.
        canvas->Forget();
        EXPECT_TRUE(drawn() == before) << text;
    }
}
TEST_F(Lists, ScrollViewsMoveAndZoom)
{
    Load(R"({ "name": "view", "clips": true, "Plate": { "_touch": true }, "ScrollView": { "_mostZoom": 3 }, "children": [
        { "name": "content", "column": [ { "name": "first", "height": 1000, "Plate": { "_fill": "cell" } }, { "name": "last", "height": 100, "Plate": { "_fill": "good" } } ] } ] })");
    ScrollView& view = *Find<ScrollView>();
    // Position 1 is the top of the content, and 0 its end.
    EXPECT_EQ(view.Position().y, 1);
    view.SetPosition({0, 0});
    Step();
    EXPECT_NEAR(FindWidget("last").area.Bottom(), 720, 0.5f);
    view.SetPosition({0, 1});
    // The content is 1100 high. Centring the last part, whose middle is at 1050, would need an
    // offset of 690, but 380 is the most, so the view stays at the end.
    view.Center(*FindWidget("first").object->Parent()->Children()[1]->Get<Rect>());
    Step();
    EXPECT_NEAR(FindWidget("last").area.Bottom(), 720, 0.5f);
    // Two fingers, twice as far apart: twice as large about their middle.
    const Rect& content = *FindWidget("view/content").object->Get<Rect>();
    // Remembers which point of the content lies between the fingers, to find it again after the
    // zoom.
    const Vector2 middle{600, 300}, held = content.FromScreen(middle);
    FingerDown(1, {500, 300}), FingerDown(2, {700, 300});
    // The fingers start 200 apart, then stand 240 and finally 400 apart. Counted from 200 that is
    // a zoom of 2, from 240 one of 1.67, and the tolerance below allows both.
    FingerMoved(1, {480, 300}), FingerMoved(2, {720, 300});
    FingerMoved(1, {400, 300}), FingerMoved(2, {800, 300});
    EXPECT_NEAR(view.Zoom(), 2, 0.35f);
    Step();
    EXPECT_LT(Distance(content.ToScreen(held), middle), 1) << "what was between them stays there";
    FingerUp(2);
    // The finger that is left moves by 100, and the content must neither jump nor follow.
    FingerMoved(1, {500, 300});
    Step();
    EXPECT_LT(Distance(content.ToScreen(held), middle), 1) << "also when one of them is lifted first";
    FingerUp(1);
    view.SetZoom(9);
    EXPECT_EQ(view.Zoom(), 3);
    Step();
    // At the limit of 3 the 1280 units of width measure 3840.
    EXPECT_NEAR(content.ToScreen({1280, 0}).x - content.ToScreen({}).x, 3840, 1);
}
