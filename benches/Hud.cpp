/*
 * Measures what the HUD costs while the player walks, fights and stands still. A living player, a
 * small place and the game window are set up with 300 things on the radar. Following the marks is
 * then compared with moving as many plain pictures, allocations are counted in busy frames, and
 * finally writes to the HUD's picture are counted in quiet ones. The three share one window and
 * one player, so each has to leave the HUD fit for the next.
 */
#include "benches/Compare.h"
#include "engine/picture/Camera.h"
#include "engine/storage/Files.h"
#include "game/actors/body/CameraFollowController.h"
#include "game/actors/health/Influences.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/hud/GameWindowController.h"
#include "tests/game/player/Living.h"
#include <filesystem>

using namespace windows;
using actors::RadarController;
using actors::RadarMark;

static constexpr int Marks = 300, Frames = 60;

static void Frame() { RunFrame(1 / 60.f); }
// Puts things round the middle, all of them within the range of the radar.
static void PlaceThings(SceneObject& place)
{
    for (int i = 0; i < Marks; i++)
    {
        // Every tenth thing is an enemy, which makes 30 enemies and 270 trees. They are loaded
        // inactive and switched on only after they have been placed, so no mark starts at the
        // wrong position.
        SceneObject& thing = *LoadObjectsFrom(Format(R"({{ "name": "Thing", "active": false, "RadarMarkController": {{ "_radarMarkType": "{0}" }} }})", i % 10 ? "Tree" : "Enemy"), "bench", &place);
        // The distance grows from 2 to 2 + 299 * 0.06 = 19.94.
        thing.SetPosition(Vector3{std::sin(float(i)), 0, std::cos(float(i))} * (2 + float(i) * 0.06f));
        thing.SetActive(true);
    }
}
// Compares the radar's part of a frame with simply moving the same widgets.
static void CompareMarks(RadarController& radar, Canvas& hud)
{
    std::vector<IStandsOverWorld*> marks;
    for (const Ref<RadarMark>& mark : FindAll<RadarMark>())
        if (mark.Object().IsActive())
            marks.push_back(mark.Get());
    // A comparison with fewer marks would look too good, so the number of missing ones is a figure
    // of its own.
    bench::Measure("marks that are missing", 0, "marks", Marks - double(marks.size()));

    SceneObject& plain = *LoadObjectsFrom(R"({ "name": "Plain", "canvas": true, "Canvas": {} })", "bench");
    std::vector<Rect*> pictures;
    for (int i = 0; i < Marks; i++)
        pictures.push_back(Part<Rect>(*LoadObjectsFrom(R"({ "canvas": true, "at": "center middle", "width": 18, "height": 18, "Image": { "_size": 18, "_sprite": "tree" } })", "bench", &plain)));
    Canvas& canvas = *plain.Get<Canvas>();
    // The first preparation builds the canvas, which is not part of moving it.
    canvas.Prepare();

    float way = 0;
    // The way grows by 0.05 a step and starts again before it reaches 3, so the values keep
    // changing but stay near the middle.
    auto step = [&] { return way = std::fmod(way + 0.05f, 3.f); };
    auto follow = [&] {
        for (int i = 0; i < Frames; i++)
        {
            // step() changes way, and the next line reads it, so the camera and the radar get the
            // same position only in this order.
            actors::CameraFollowController::WorldPosition = {step(), 0, 0};
            radar.SetPlayerWorldPosition({way, 0, 0});
            for (IStandsOverWorld* mark : marks) mark->Follow();
            // Prepares the canvas without running a whole frame, so the rest of the game stays out
            // of the comparison.
            hud.Prepare();
        }
    };
    auto move = [&] {
        for (int i = 0; i < Frames; i++)
        {
            step();
            // Each picture gets a shift of its own, and all of them change in every round.
            for (size_t each = 0; each < pictures.size(); each++) pictures[each]->SetShift({way * 3 + float(each), float(each)});
            canvas.Prepare();
        }
    };
    bench::Compare("300 radar marks round a walking player, against moving 300 pictures of a canvas", 2.5, follow, move, 51);
    DestroyNow(plain);
}
static void CountAllocations(actors::PlayerController& person)
{
    for (int i = 0; i < 3; i++)
    {
        auto influence = std::make_shared<actors::InfluenceBase>(-1);
        // The test runs for 1,500 frames, which are 25 seconds, so the influences outlast it and
        // their display stays.
        influence->AffectTime = 1000;
        person.SelfTargetComponent()->InfluencesContainer()->AddInfluence(influence, person);
    }
    int frame = 0;
    auto fight = [&] {
        // A damage number appears every sixth frame. Frame 6 shows 6 % 90 + 10 = 16, and the
        // amounts stay between 10 and 94.
        if (++frame % 6 == 0) ui::NotificationHelper::PushDamageNotifySimple(frame % 90 + 10, &person.Object(), false);
        actors::CameraFollowController::WorldPosition = {std::sin(float(frame) / 60), 0, 0};     // so that all marks move
        Frame();
    };
    // 20 seconds of the same fight come first, so that buffers and pools can reach their full size
    // before the counting starts.
    for (int i = 0; i < 1200; i++) fight();
    size_t before = bench::Allocations();
    for (int i = 0; i < 300; i++) fight();
    // A few are allowed, since the shop's button checks once a second whether a new day has begun.
    bench::Measure("300 frames with these marks, effects and damage numbers, warm", 5, "allocations", double(bench::Allocations() - before));
    // Without this the influences would still be shown while CountWrites expects a HUD at rest.
    person.SelfTargetComponent()->InfluencesContainer()->Clear();
}
static void CountWrites(Canvas& hud)
{
    for (int i = 0; i < 300; i++) Frame();                       // until the last damage number has disappeared
    std::vector<Quads*> all = Quads::All();
    // Looks up the HUD's own picture by its address. It has to be in the list, since the result is
    // dereferenced below.
    auto found = std::find_if(all.begin(), all.end(), [&](Quads* each) { return each == &hud.Picture(); });
    int writes = 0;
    for (int i = 0; i < 600; i++)
    {
        (*found)->changedFrom = (*found)->changedTo = 0;         // as if a picture had been drawn
        Frame();
        // An empty range means that the frame wrote nothing. However much a frame changes, it
        // counts once.
        writes += (*found)->changedTo > (*found)->changedFrom;
    }
    bench::Measure("600 frames in which nobody moves: pictures of the HUD written", 3, "pictures", writes);
}

BENCH(hud)
{
    // The former data folder is kept so that it can be restored at the end. The benchmark works in
    // an empty folder of its own and touches no real save.
    const std::string former = DataFolder().Path(), folder = std::filesystem::temp_directory_path() / "bench-hud";
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    SetDataFolder(folder);
    SetContentFolders({"content", "build/made"});
    // With a fixed date the result doesn't depend on the day of the run.
    SetDeviceTime(DateTime::Of(2031, 4, 5));
    {
        // The block ends the player's life before the data folder is switched back and removed.
        player::Living living;
        ui::Localization().Initialize({});
        living.hasInterface = true;
        living.Begin();
        actors::PlayerController& person = living.Embody();
        SceneObject& place = *LoadObjectsFrom(R"({ "name": "Place", "StageManager": { "_stageType": "Forest" }, "children": [ { "name": "Camera", "Camera": {} } ] })", "bench");
        place.FindPart("Camera")->SetPosition({0, 10, -20});
        SceneObject& window = ui::WindowsManager::Open<GameWindowController>()->GetView();
        PlaceThings(place);
        // A second passes, so that the window and the marks have settled before anything is
        // measured.
        for (int i = 0; i < Frames; i++) Frame();

        Canvas& hud = *window.GetInChildren<RadarController>()->Object().Get<Rect>()->Canvas();
        // This order matters: the fight of CountAllocations leaves damage numbers behind, and
        // CountWrites first waits until they are gone.
        CompareMarks(*window.GetInChildren<RadarController>(), hud);
        CountAllocations(person);
        CountWrites(hud);
        ui::WindowsManager::Unload();
        DestroyNow(place);
    }
    SetDeviceTime({});
    SetDataFolder(former);
    std::filesystem::remove_all(folder);
}
