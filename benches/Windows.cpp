/*
 * Measures what reopening a window, scrolling a long list, a stream of damage numbers and a change
 * of language cost, and hands the figures to the bench helpers. The group at the end loads one
 * interface, runs the four measurements while it is there, and then destroys it. Frames are driven
 * by hand in steps of 1/60 s.
 */
#include "benches/Compare.h"
#include "engine/picture/Camera.h"
#include "engine/storage/Files.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/scroll/ScrollAdapters.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/toasts/NotificationManager.h"
#include "game/ui/windowing/AbstractWindowController.h"
#include "game/ui/windowing/UiRoot.h"
#include "game/ui/windowing/WindowsManager.h"
#include <filesystem>
using namespace ui;

namespace {
class BenchView : public AbstractWindowView {};
class BenchController : public AbstractWindowController<BenchView> {};

// Counts row objects that are made, not the models shown in them. It is never set back, so the
// figure in ScrollRows holds for one run in a process.
int views = 0;
class BenchRow : public Component, public IViewHolder<int>
{
public:
    void Created() override { views++; }
    void SetModel(int& model) override { Object().GetInChildren<Label>()->Say("playground.windows.row", model); }
};
class BenchRows : public SimpleScrollAdapter<int> {};
}
COMPONENT(BenchView, screenId)
COMPONENT(BenchRow)
COMPONENT(BenchRows)
WINDOW(BenchController)

static void OpenAndClose(SceneObject& interface)
{
    interface.GetInChildren<UiRoot>()->settings->windows["BenchView"] = "/bench-window";
    // The view is used again after Back, as the other side of the comparison, so this relies on
    // closing to leave the object alive.
    SceneObject& window = WindowsManager::Open<BenchController>()->GetView();
    WindowsManager::Back();
    RunFrame(1 / 60.f);
    constexpr int times = 50;
    bench::Compare("opening and closing a window of 300 widgets again, against switching it on and off", 3,
        [] { for (int i = 0; i < times; i++) WindowsManager::Open<BenchController>(), WindowsManager::Back(); },
        [&] { for (int i = 0; i < times; i++) window.SetActive(true), window.SetActive(false); }, 51);
}
static void ScrollRows(SceneObject& layer)
{
    BenchRows& rows = *Copy(Template<BenchRows>("/bench-rows"), &layer);
    Mortal owner;
    rows.Initialize({&owner, [](int index) { return std::make_shared<int>(index); }});
    rows.ResetData(1000);
    RunFrame(1 / 60.f);
    for (float way = 0; way < rows.Length(); way += 37, RunFrame(1 / 60.f)) rows.ScrollBy(37);
    // A height of 880 gives 10 + 1 = 11, so 14 created rows would be reported as 3.
    int visible = int(std::ceil(Part<Rect>(rows.Object())->Box().height / 88)) + 1;
    bench::Measure("views made while scrolling 1,000 rows, more than are seen at once", 4, "views", views - visible);
    DestroyNow(rows.Object());
}
static void ShowHits()
{
    SceneObject& camera = Create("Camera");
    camera.SetPosition({0, 0, -20});
    camera.Add<Camera>();
    SceneObject& foe = Create("Foe");
    int pushed = 0;
    float time = 0;
    auto frame = [&] {
        // Pushes as many as are due by now, not a fixed number in a frame: 3 in the first (200 /
        // 60 = 3.3), and 6 in total after the second. The values go round from 10 to 99.
        for (time += 1 / 60.f; pushed < int(time * 200); pushed++) NotificationHelper::PushDamageNotifySimple(pushed % 90 + 10, &foe, false);
        foe.SetPosition({std::sin(time), 0, 0});
        RunFrame(1 / 60.f);
    };
    // Twenty seconds pass before the counting starts, so that buffers that grow at first don't
    // count.
    for (int i = 0; i < 1200; i++) frame();
    size_t before = bench::Allocations();
    for (int i = 0; i < 300; i++) frame();
    bench::Measure("300 frames with 200 damage numbers a second", 0, "allocations", double(bench::Allocations() - before));
    bench::Measure("such a frame", 4, "ms", bench::Milliseconds(frame, 300));
    DestroyNow(camera);
}
static void ChangeLanguage(SceneObject& layer)
{
    for (int i = 0; i < 300; i++)
        LoadObjectsFrom(R"({ "canvas": true, "width": 336, "at": "left top", "Label": { "_text": "notify.ui.need_craft_place" } })", "bench", &layer);
    RunFrame(1 / 60.f);
    SystemLanguage next = SystemLanguage::German;
    bench::Measure("changing the language with 300 visible labels", 10, "ms", bench::Milliseconds([&] {
        Localization::Controller()->SetLanguage(next);
        // Alternates, so that no run sets the language that the run before has set.
        next = next == SystemLanguage::German ? SystemLanguage::English : SystemLanguage::German;
        layer.Get<Canvas>()->Prepare();
    }));
}

BENCH(windows)
{
    SetDataFolder((std::filesystem::temp_directory_path() / "windows-bench").string());
    SetContentFolders({"content", "build/made", "benches/content"});
    Localization().Initialize({});
    SceneObject* interface = LoadObjects("/interface");
    SceneObject& overlay = *interface->FindPart("overlay");
    OpenAndClose(*interface);
    ScrollRows(overlay);
    ShowHits();
    // Its 300 labels stay in the overlay until the interface is destroyed, so a measurement placed
    // after it would carry them along.
    ChangeLanguage(overlay);
    DestroyNow(*interface);
}
