/*
 * Tests the single widgets, mostly through real touches and typed text, and also labels, layout,
 * moves between canvases and the shared atlas. A test loads JSON, hangs Ears on the events of a
 * widget, acts on it and compares the text that was heard. Where a picture matters, it is compared
 * with one written anew, or pixel by pixel through Drawn. Objects made outside the fixture's root
 * are destroyed by the tests themselves.
 */
#include "engine/canvas/drawing/Atlas.h"
#include "engine/canvas/widgets/Button.h"
#include "engine/canvas/widgets/Dropdown.h"
#include "engine/canvas/widgets/InputField.h"
#include "engine/canvas/widgets/Photo.h"
#include "engine/canvas/widgets/Plate.h"
#include "engine/canvas/widgets/Slider.h"
#include "engine/canvas/widgets/Stick.h"
#include "engine/canvas/widgets/Toggle.h"
#include "engine/canvas/widgets/TouchRoom.h"
#include "engine/input/Input.h"
#include "engine/picture/Surroundings.h"
#include "tests/engine/canvas/CanvasFixture.h"
using namespace engine;

namespace {
// Writes the calls into one text, so a single comparison checks their values, number and order.
struct Ears : Mortal
{
    std::string heard;
    void On(bool value) { heard += value ? "on " : "off "; }
    void Value(float value) { heard += ToText(value) + " "; }
    void Index(int value) { heard += ToText(value) + " "; }
    void Text(const std::string& value) { heard += value + " "; }
    void Click() { heard += "click "; }
};
// Counts the uses of the object it sits on, apart from any event listener.
class UseCounter : public Component, public IUsed { public: int used = 0; void OnUsed() override { used++; } };
COMPONENT(UseCounter)
}
// The ears are a member of the fixture, so they outlive the widgets that call them: TearDown
// destroys those first.
class Widgets : public CanvasFixture { protected: Ears ears; };

TEST_F(Widgets, ButtonKeepsWhatContentListensTo)
{
    Load(R"({ "children": [ { "like": "button", "name": "go", "at": "center middle", "text": "Go", "UseCounter": {} } ] })");
    Button& button = *Find<Button>();
    button.OnClick.Add(&ears, &Ears::Click);
    Tap("Go");                                   // by its text
    button.SetLook(false);                       // looks unusable, and says why
    Tap("go");
    EXPECT_EQ(ears.heard, "click click ");
    button.SetListening(false);
    Tap("go");
    button.SetListening(true);
    button.OnClick.RemoveAll();
    Tap("go");
    button.SetInteractable(false);
    Tap("go");
    EXPECT_EQ(ears.heard, "click click ");
    // Of five taps two were heard and three counted as use, so a use doesn't depend on somebody
    // listening.
    EXPECT_EQ(Find<UseCounter>()->used, 3);
}
TEST_F(Widgets, TogglesReportRealChangesAlone)
{
    Load(R"({ "children": [ { "ToggleGroup": {}, "at": "left top", "row": [ { "like": "tab", "name": "a", "icon": "bag", "Toggle": { "_on": true } }, { "like": "tab", "name": "b", "icon": "bag" } ] },
        { "like": "switch", "name": "alone", "at": "right top" } ] })");
    auto a = FindWidget("a").object->Get<Toggle>(), b = FindWidget("b").object->Get<Toggle>(), alone = FindWidget("alone").object->Get<Toggle>();
    alone->OnChange.Add(&ears, &Ears::On);
    // Only the first call changes the state and reports it. The second finds it on already, the
    // quiet one doesn't report, and the last finds it off. The tap then turns it on again, which
    // makes the second "on".
    alone->SetOn(true), alone->SetOn(true), alone->SetOnQuietly(false), alone->SetOn(false);
    Tap("alone");
    EXPECT_EQ(ears.heard, "on on ");
    ears.heard.clear();
    a->OnChange.Add(&ears, &Ears::On);
    Tap("a");                                    // one stays on
    Tap("b");
    EXPECT_EQ(ears.heard, "off ");
    EXPECT_TRUE(b->IsOn() && !a->IsOn());
    // With _allOff the only chosen toggle can be turned off by a tap, which the group above did
    // not allow.
    Load(R"({ "ToggleGroup": { "_allOff": true }, "row": [ { "like": "tab", "name": "c", "icon": "bag", "Toggle": { "_on": true } } ] })");
    auto c = FindWidget("c").object->Get<Toggle>();
    Tap("c");
    EXPECT_FALSE(c->IsOn());
}
TEST_F(Widgets, AHiddenGroupKnowsWhoIsChosen)
{
    SceneObject& row = Load(R"({ "ToggleGroup": {}, "row": [ { "like": "tab", "name": "a", "icon": "bag" }, { "like": "tab", "name": "b", "icon": "bag" } ] })");
    ToggleGroup& group = *row.Get<ToggleGroup>();
    auto a = row.FindPart("a")->Get<Toggle>(), b = row.FindPart("b")->Get<Toggle>();
    // The group has to keep its rule while it is hidden: choosing b must turn a off although
    // neither is active.
    row.SetActive(false);
    for (const Ref<Toggle>& one : {a, b})
    {
        one->SetOn(true);
        // Adding the two bools counts those that are on.
        EXPECT_EQ(a->IsOn() + b->IsOn(), 1);
        EXPECT_EQ(group.Chosen(), one);
    }
}
TEST_F(Widgets, ATouchBetweenTwoIsForTheNearerOne)
{
    Load(R"({ "width": 600, "height": 400, "at": "left top", "Plate": { "_touch": true }, "children": [
        { "like": "tile", "name": "a", "icon": "bag", "width": 120, "height": 120, "at": "left top", "move": [100, 100], "TouchRoom": { "_beside": 20 } },
        { "like": "tile", "name": "b", "icon": "bag", "width": 120, "height": 120, "at": "left top", "move": [250, 100], "TouchRoom": { "_beside": 20 } },
        { "like": "tile", "name": "c", "icon": "bag", "width": 120, "height": 120, "at": "left top", "move": [100, 222] } ] })");
    // Tile a spans x 100 to 220 and b 250 to 370, both with 20 units of room. x = 230 is 10 from a
    // and 20 from b, 240 the other way round, 385 is 15 beside b, and 395 is 25 away and too far.
    // y = 75 is 25 above b. The last point is 5 below a but inside c, which wins.
    const std::pair<Vector2, std::string> touches[] = {{{230, 150}, "a"}, {{240, 150}, "b"}, {{385, 150}, "b"}, {{395, 150}, ""}, {{310, 75}, ""}, {{160, 225}, "c"}};
    for (const auto& [at, name] : touches)
    {
        // A tap turns a toggle over, so leftovers from the touch before would spoil the result.
        for (const Ref<Toggle>& each : FindAll<Toggle>())
            each->SetOn(false);
        Tap(at);
        for (const Ref<Toggle>& each : FindAll<Toggle>())
            EXPECT_EQ(each->IsOn(), each.Object().Name() == name) << at.x << " " << at.y << " " << each.Object().Name();
    }
}
TEST_F(Widgets, WhatLiesUnderTheFingerComesBeforeWhatIsNear)
{
    Load(R"({ "like": "tile", "name": "near", "icon": "bag", "width": 120, "height": 120, "at": "left top", "move": [100, 100], "TouchRoom": { "_beside": 20 } })");
    // This canvas lies below the other one. Its tile begins at x 224, so the touch at 230 is on
    // it, and only 10 beside the tile above, well within that one's room of 20.
    Load(R"({ "canvas": true, "Canvas": { "_order": -1 }, "children": [ { "like": "tile", "name": "under", "icon": "bag", "width": 120, "height": 120, "at": "left top", "move": [224, 100] } ] })");
    Tap({230, 150});
    EXPECT_TRUE(FindWidget("under").object->Get<Toggle>()->IsOn());
}
TEST_F(Widgets, ARoundButtonHasNoCorners)
{
    Load(R"({ "width": 900, "height": 400, "at": "left top", "children": [
        { "name": "far", "width": 120, "height": 120, "at": "left top", "move": [600, 100], "Plate": { "_touch": true, "_radius": 72 }, "children": [ { "Plate": { "_fill": "panel", "_radius": 72 } } ] } ] })");
    // The middle is (660, 160) and the half width 60. (608, 108) is 73.5 from the middle and
    // outside the circle, though inside the square; (625, 115) is 57 away and still inside.
    for (const auto& [at, isTaken] : {std::pair<Vector2, bool>{{660, 160}, true}, {{605, 160}, true}, {{608, 108}, false}, {{712, 212}, false}, {{625, 115}, true}})
        EXPECT_EQ(!WidgetsUnder(at).empty(), isTaken) << at.x << " " << at.y;
}
TEST_F(Widgets, StickNeverSticks)
{
    Load(R"({ "children": [ { "like": "stick", "name": "stick", "at": "left bottom" } ] })");
    Vector2 middle = FindWidget("stick").area.Middle();
    FingerDown(1, middle);
    FingerMoved(1, middle + Vector2{50, 0});
    EXPECT_NEAR(Axis("Horizontal"), 0.5f, 0.01f);
    FingerDown(2, middle);                       // another finger doesn't take it
    // Up is positive although y grows downwards on the screen, and a finger far outside gives no
    // more than 1.
    FingerMoved(1, middle + Vector2{0, -300});
    EXPECT_NEAR(Axis("Vertical"), 1, 0.01f);
    // A lost finger lets go like a lifted one, and the second finger, still down, doesn't take
    // over.
    FingerLost(1);
    EXPECT_EQ(Axis("Vertical"), 0);
    FingerUp(2);
    FingerDown(1, middle + Vector2{80, 0});
    // The second finger comes and goes without releasing the first, which still steers afterwards.
    FingerDown(2, middle), FingerUp(2);
    FingerMoved(1, middle + Vector2{80, 0});
    EXPECT_GT(Axis("Horizontal"), 0.5f);
    Find<Stick>().Object().SetActive(false);     // the window that it belongs to is closed
    // The finger is still down, but a hidden stick must not leave its last value on the axis.
    EXPECT_EQ(Axis("Horizontal"), 0);
}
TEST_F(Widgets, SliderStaysWithinItsEnds)
{
    Load(R"({ "children": [ { "like": "slider", "name": "slider", "at": "center middle", "Slider": { "_least": 1, "_most": 20, "_whole": true, "_value": 1 } } ] })");
    Slider& slider = *Find<Slider>();
    slider.OnChange.Add(&ears, &Ears::Value);
    // 50 is cut to 20 and reported; 20 again is no change; 3 is set quietly; 3.2 is rounded to 3,
    // again no change; and NAN is ignored. So one report is heard.
    slider.SetValue(50), slider.SetValue(20), slider.SetValueQuietly(3), slider.SetValue(3.2f), slider.SetValue(NAN);
    EXPECT_EQ(ears.heard, "20 ");
    Area area = FindWidget("slider").area;
    Drag(area.Middle(), {area.Right() + 200, area.y});
    EXPECT_EQ(slider.Value(), 20);
    slider.SetRange(1, 5);
    // The narrower range pulls the value of 20 down to the new end.
    EXPECT_EQ(slider.Value(), 5);
}
TEST_F(Widgets, DropdownOpensOverEverything)
{
    Load(R"({ "children": [ { "like": "choice", "name": "choice", "at": "center bottom" } ] })");
    Dropdown& choice = *Find<Dropdown>();
    choice.OnChange.Add(&ears, &Ears::Index);
    choice.SetOptions({"one", "two", "three", "four"});
    Tap("choice");
    EXPECT_TRUE(choice.IsOpen());
    Tap("three");
    EXPECT_EQ(choice.Value(), 2);
    EXPECT_EQ(FindWidget("labelChoice").text, "three");
    EXPECT_FALSE(choice.IsOpen());
    Tap("choice");
    Tap(Vector2{20, 20});                        // beside it
    EXPECT_FALSE(choice.IsOpen());
    // 2 is chosen already, 1 is set quietly, and 99 becomes the last index, 3. Together with the
    // tap on the third entry that makes "2 3 ".
    choice.SetValue(2), choice.SetValueQuietly(1), choice.SetValue(99);
    EXPECT_EQ(ears.heard, "2 3 ");
    Tap("choice");
    Step();
    DestroyNow(*root->Children()[0]);            // the window goes while its list is open
    Step(2);
    // The open list has to go with the window it belongs to, or it would be left on the canvas.
    EXPECT_TRUE(root->Children().empty());
}
TEST_F(Widgets, InputTakesOneLine)
{
    Load(R"({ "children": [ { "like": "input", "name": "name", "at": "center middle", "InputField": { "_longest": 6 } } ] })");
    InputField& field = *Find<InputField>();
    field.OnSubmit.Add(&ears, &Ears::Text);
    // No field has the focus yet, so these letters must go nowhere.
    TypeText("nobody listens");
    Tap("name");
    // The line break is dropped, which leaves "Zoë!". Left puts the cursor before the "!", and
    // Back removes the ë as one letter, though it takes two bytes. At most 6 letters leave room
    // for three more, "ra ", which gives "Zora !".
    TypeText("Zoë\n!");
    TypeKey(TypedKey::Left), TypeKey(TypedKey::Back);
    TypeText("ra and more");
    EXPECT_EQ(field.Text(), "Zora !");
    TypeKey(TypedKey::Enter);
    EXPECT_EQ(ears.heard, "Zora ! ");
    EXPECT_FALSE(FocusedField());
    // A filter that returns 0 drops the letter. From the text typed below the ä goes, being above
    // 127, then the space, and b is left.
    field.SetFilter({&ears, [](const std::string&, int, char32_t letter) { return letter < 128 && letter != ' ' ? letter : char32_t(0); }});
    field.SetText("");
    Tap("name");
    TypeText("ä b");
    Tap(Vector2{20, 20});                        // a touch elsewhere ends it, too
    EXPECT_EQ(field.Text(), "b");
    EXPECT_EQ(ears.heard, "Zora ! b ");
}
TEST_F(Widgets, AFieldThatWasClosedWhileItWasTypedInShowsItsHintAgain)
{
    SceneObject& window = Load(R"({ "children": [ { "like": "input", "name": "name", "hint": "Who?", "at": "center middle" } ] })");
    Label& words = *window.GetInChildren<Label>();
    EXPECT_EQ(words.Text(), "Who?");
    Tap("name");
    EXPECT_EQ(words.Text(), "");
    // Hiding the window has to end the typing too; otherwise the empty field would come back
    // without its hint.
    window.SetActive(false), window.SetActive(true);
    EXPECT_EQ(words.Text(), "Who?");
}
TEST_F(Widgets, APhotoShowsThePictureThatWasNamedLast)
{
    Photo& photo = *Load(R"({ "Photo": {} })").Get<Photo>();
    SetPictureSeen(false);
    // Named while pictures are not seen, and replaced by another name before any frame has run, so
    // it must not win in the end.
    photo.SetPictureNamed("camp-dry");
    SetPictureSeen(true);
    photo.SetPictureNamed("camp-grass");
    // The reading is left to workers: one frame goes before the wait, and one after it, in which
    // the result can be taken up.
    Step(), WaitForWorkers(), Step();
    const std::vector<uint32_t> wanted = ReadTexture(TextureFile("camp-grass"))->Texels();
    // Recognizes the picture by its pixels, whichever quads show it.
    EXPECT_TRUE(std::ranges::any_of(Quads::All(), [&](const Quads* quads) { return quads->atlas && quads->atlas->Texels() == wanted; }));
}
TEST_F(Widgets, MoveFromCanvasToCanvas)
{
    SceneObject& other = *LoadObjectsFrom(R"({ "name": "Other", "canvas": true, "Canvas": {}, "children": [
        { "name": "cell", "Plate": { "_fill": "panel" }, "children": [ { "children": [ { "like": "text", "name": "words", "text": "one" } ] } ] } ] })", "/other");
    SceneObject &cell = *other.Children()[0], &shelf = Create("Shelf");
    Label& words = *cell.GetInChildren<Label>();
    // Gives the vertices as raw bytes after a frame, so that two pictures can be compared at once.
    auto written = [this](Canvas& on) {
        Step();
        return std::string(reinterpret_cast<const char*>(on.Picture().vertices.data()), on.Picture().vertices.size() * sizeof(QuadVertex));
    };
    auto isWhole = [&](Canvas& on) {             // nothing differs from the picture that is written from nothing
        std::string before = written(on);
        on.Forget();
        return written(on) == before;
    };
    Step();
    cell.SetParent(root);
    Step();
    words.SetText("two");
    // Both canvases are checked, as the old one must have dropped the cell's quads and the new one
    // must have all of them.
    EXPECT_TRUE(isWhole(*canvas));
    EXPECT_TRUE(isWhole(*other.Get<Canvas>()));
    EXPECT_EQ(FindWidget("words").text, "two");
    cell.SetParent(&other);
    Step();
    cell.SetParent(&shelf);                      // stored until it is needed again
    Step();
    // The text changes while the cell is on no canvas, and the canvas it left must not be touched
    // by that.
    words.SetText("six");
    EXPECT_TRUE(isWhole(*other.Get<Canvas>()));
    // The canvas that the cell was on last is gone now. Changing the text after this must not
    // reach for it, and the root has to show the newest words.
    DestroyNow(other);
    Step();
    words.SetText("eleven");
    cell.SetParent(root);
    EXPECT_TRUE(isWhole(*canvas));
    EXPECT_EQ(FindWidget("words").text, "eleven");
    // The shelf is not beneath the root, so TearDown wouldn't remove it.
    DestroyNow(shelf);
}
TEST_F(Widgets, LongWordsKeepToTheHeightThatTheyHave)
{
    Load(R"({ "column": [ { "like": "text", "name": "words", "width": 200, "Label": { "_size": 24, "_highest": 100 } } ] })");
    const Ref<Label> words = FindWidget("words").object->Get<Label>();
    std::string text = "one two";
    // The step is the height of one line. Three lines of 32 make 96 and fit into 100. The longest
    // text needs more lines, so its letters shrink until a line is 24 high, of which four fit.
    // Each case adds to the text before it.
    struct { const char* more; float step; } cases[] = {{"", 32}, {" three four five six seven", 32}, {" eight nine ten eleven twelve thirteen", 24}};
    for (const auto& [more, step] : cases)
    {
        words->SetText(text += more);
        const float height = words->Height(200);
        // No remainder means that the height is a whole number of lines of that size.
        EXPECT_EQ(std::fmod(height, step), 0) << text;
        EXPECT_LE(height, 100) << text;
    }
}

TEST_F(Widgets, LabelsSayTheirTextsAgain)
{
    Load(R"({ "column": [ { "like": "text", "name": "plain", "text": "gallery.main" }, { "like": "text", "name": "said" }, { "like": "text", "name": "rich" } ] })");
    auto said = FindWidget("plain").object->Parent()->Children()[1]->Get<Label>(), rich = FindWidget("plain").object->Parent()->Children()[2]->Get<Label>();
    SetTexts([](const std::string& key) { return key == "takes" ? "Takes {0:d2} min" : key; });
    // Say keeps the key and the number, not the finished text. So when the texts change, the label
    // is formed anew, 07 with the first pattern and 7 with the second, and that without a frame
    // between.
    said->Say("takes", 7);
    EXPECT_EQ(said->Text(), "Takes 07 min");
    SetTexts([](const std::string& key) { return key == "takes" ? "Dauert {0} min" : key; });
    EXPECT_EQ(said->Text(), "Dauert 7 min");
    // A text set directly ends the tie to the key, so later changes of the texts leave it alone.
    said->SetText("as it stands");
    SetTexts([](const std::string& key) { return key + "!"; });
    EXPECT_EQ(said->Text(), "as it stands");
    EXPECT_EQ(FindWidget("plain").text, "gallery.main!");
    rich->SetText("<color=#FF0000>34</color> of <good-text>12</> <sword> a < b");
    // Tags vanish, and so does the icon, which leaves the spaces on both its sides; a lone < that
    // opens no tag stays.
    EXPECT_EQ(rich->PlainText(), "34 of 12  a < b");
}
TEST_F(Widgets, NoFullStopStandsAlone)
{
    Load(R"({ "like": "text", "name": "words" })");
    const Ref<Label> words = FindWidget("words").object->Get<Label>();
    words->SetText("one more with <color=#FF0000>10%</color>");
    // The width fits the text exactly, so one more sign forces a second line.
    const float width = words->Width().want, line = words->Height(width);
    words->SetText("one more with <color=#FF0000>10%</color>.");
    // The full stop stands outside the coloured part, but must take "10%" down with it instead of
    // going alone.
    EXPECT_EQ(words->Height(width), 2 * line);
    words->SetText("one more with <color=#FF0000>10%</color>. Yes");
    EXPECT_EQ(words->Height(width), 2 * line) << "there is room beside it";
    words->SetText("<color=#FF0000>10%</color>.");
    // As nothing may break between the two pieces, the least width is the whole width.
    EXPECT_EQ(words->Width().least, words->Width().want);
}
TEST_F(Widgets, WhatIsSwitchedOffIsNotDrawn)
{
    Load(R"({ "name": "face", "width": 100, "height": 100, "Plate": { "_fill": "#FF0000", "_radius": 0 } })");
    const Ref<Plate> face = FindWidget("face").object->Get<Plate>();
    const Vector2 middle = At("face");
    // Back on at the end, to see that switching off isn't final. The plate is red and the ground
    // black, so red alone tells whether it is drawn.
    for (bool isOn : {true, false, true})
    {
        face->SetEnabled(isOn);
        Step();
        EXPECT_EQ(Drawn(*canvas)->Get(int(middle.x), int(middle.y)).r, isOn ? 1 : 0);
    }
}
TEST_F(Widgets, ContentsStayTogetherOrGrow)
{
    Load(R"({ "widest": 800, "gap": 0, "column": [
        { "name": "upper", "height": 100, "Plate": {} },
        { "name": "lower", "grow": 1, "gap": 40, "columns": 3, "grid": [ { "name": "cell", "width": 100, "grow": 1, "height": 50, "Plate": {} }, { "name": "last", "width": 100, "height": 50, "Plate": {} } ] } ] })");
    // The content is at most 800 wide and centred in 1280, so it begins at (1280 - 800) / 2 = 240.
    EXPECT_EQ(FindWidget("upper").area, (Area{240, 0, 800, 100}));
    EXPECT_EQ(FindWidget("cell").area, (Area{240, 100, 240, 50}));
    // Three columns with two gaps of 40 are (800 - 80) / 3 = 240 wide each, so the second begins
    // at 240 + 240 + 40 = 520. The third stays empty, and its room isn't shared out.
    EXPECT_EQ(FindWidget("last").area, (Area{520, 100, 240, 50}));
}
// Two canvases show more letters than the atlas holds at first. Each keeps its own, and neither is written again and again.
TEST_F(Widgets, WhatIsSeenStaysInAFullAtlas)
{
    const std::string letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz";
    Load(R"({ "Label": { "_text": ")" + letters + R"(", "_wraps": true } })");
    const std::shared_ptr<Texture> before = Drawn(*canvas);
    // Counts the pixels whose red differs by more than 0.01 from the first picture.
    auto changed = [&] {                                     // pixels
        int count = 0;
        const std::shared_ptr<Texture> now = Drawn(*canvas);
        for (int y = 0; y < 720; y++)
            for (int x = 0; x < 1280; x++) count += std::abs(now->Get(x, y).r - before->Get(x, y).r) > 0.01f;
        return count;
    };
    const std::vector<uint32_t> white(100 * 100, 0xFFFFFFFF); // what was seen earlier
    // Add gives a spot of width 0 when there is no more room, which ends the loop with a full
    // atlas.
    while (Atlas::Shared().Add(100, 100, white.data()).width) {}
    Step();
    EXPECT_EQ(changed(), 0);

    SceneObject* other = LoadObjectsFrom(R"({ "name": "Other", "canvas": true, "Canvas": { "_order": 1 } })", "canvas");
    // Four further sizes of 52 letters each need spots of their own, on a second canvas that uses
    // the same atlas.
    for (int size : {300, 330, 360, 390})
        LoadObjectsFrom(R"({ "Label": { "_text": ")" + letters + R"(", "_size": )" + std::to_string(size) + " } }", "/test", other);
    Step(3);
    EXPECT_EQ(changed(), 0);
    const int writes = canvas->WholeWrites();
    Step(10);
    // The canvases may write themselves anew while the atlas settles, but ten quiet frames must
    // not cause another whole write.
    EXPECT_EQ(canvas->WholeWrites(), writes);
    DestroyNow(*other);
}
TEST_F(Widgets, AnEmptiedAtlasShowsNothingOfBefore)
{
    Atlas& atlas = Atlas::Shared();
    const std::vector<uint32_t> white(100 * 100, 0xFFFFFFFF);
    // Fills the atlas with white, so that whatever is left after Empty shows as alpha 1.
    while (atlas.Add(100, 100, white.data()).width) {}
    atlas.Empty();
    for (int height : {18, 20, 50, 49})
    {
        const AtlasSpot spot = atlas.Add(20, height, white.data());
        // Looks at the spot and one texel around it, because filtering at the edge mixes in the
        // neighbours. The spots differ in height, so the space around a lower one is checked as
        // well. The limit at 0 keeps a spot at the edge from reading outside.
        for (int y = std::max(spot.y - 1, 0); y <= spot.y + height; y++)
            for (int x = std::max(spot.x - 1, 0); x <= spot.x + spot.width; x++)
            {
                const bool isInside = x >= spot.x && x < spot.x + spot.width && y >= spot.y && y < spot.y + height;
                ASSERT_EQ(atlas.Picture()->Get(x, y).a, isInside ? 1 : 0) << x << " " << y;
            }
    }
    // The atlas is shared, so the white spots must not stay for the tests that follow.
    atlas.Empty();
}
