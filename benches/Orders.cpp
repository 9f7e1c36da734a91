/*
 * Measures orders within a single played life: one step of the radio's knob, the draw calls of a
 * hidden preview, what 100 stored orders add to a start, and what 20,000 random steps lose or
 * double. The four parts share one Living object and run one after the other, so each finds the
 * life as the part before left it. The device's date is fixed before the life begins and reset
 * once its scope has ended.
 */
#include "benches/Compare.h"
#include "benches/RealPlay.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/pointer/Pointer.h"
#include "engine/window/Display.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/orders/ObjectPreviewManager.h"
#include "game/windows/radio/RadioWindowController.h"
#include "tests/game/orders/RandomOrders.h"
#include <random>

using namespace player;
using ui::WindowsManager;

namespace {
constexpr int Radio = 200001, Trades = 200301;

void PlayAtRandom(Living& life)
{
    // Setting SEED repeats a run. Otherwise a new seed is drawn, and it is printed only when there
    // are faults, so that the same steps can be played again.
    const int seed = getenv("SEED") ? atoi(getenv("SEED")) : int(std::random_device()());
    RandomOrders orders(life, seed);
    orders.Play(20000);
    if (!orders.faults.empty())
        printf("SEED=%d\n%s\n", seed, Join(orders.faults, "\n").c_str());
    bench::Measure("lost in 20,000 steps at random", 0, "pieces", orders.lost);
    bench::Measure("doubled in them", 0, "pieces", orders.doubled);
    bench::Measure("other faults in them", 0, "faults", double(orders.faults.size()));
}

// Measures what the start of the game does with orders: their timers, their containers, and the orders themselves.
void StartUp(Living& life)
{
    // Timed once without the orders and once with them, so that the difference is their share
    // alone.
    auto start = [&] {
        life.Timers().Clear();
        life.Player().InitPlayerData();
        The<orders::CollectableManager>().Reset();
        The<save::DataBaseManager>().OnLateUpdate();
    };
    const double before = bench::Milliseconds(start, 61);
    for (int i = 0; i < 100; i++)
    {
        // Even numbers become Trades and odd ones Radio, 50 of each. Those with i % 4 == 1, which
        // are 25 of the Radio orders, are also processed after their container was filled.
        orders::ICollectable& order = *The<orders::CollectableManager>().GetCollectable(Guid::New(), i % 2 ? Radio : Trades);
        order.Start();
        for (auto [item, count] : order.GetModel().GetReceipt())
            order.GetContainer().GetContainer().InstantiateItem(*item, count);
        if (i % 4 == 1)
            order.Process();
    }
    // Stays outside the timed piece, so that work the new orders left for this update isn't
    // charged to the start.
    The<save::DataBaseManager>().OnLateUpdate();
    bench::Measure("what 100 stored orders add to a start", 5, "ms", bench::Milliseconds(start, 61) - before);
}

// Measures turning the radio's knob, with the layout of what changes.
void TurnTheKnob()
{
    WindowsManager::Open<windows::RadioWindowController>();
    RunFrame(1 / 60.f);
    windows::DecryptionPanel& panel = *WindowsManager::GetCurrentWindow()->GetView().Get<windows::RadioWindowView>()->decryption;
    std::string unknown;                                 // an unknown key, which is shown as it is
    // The phrase has 17 characters, so the loop ends at 289 and resize cuts off two.
    while (unknown.size() < 287)
        unknown += "rain on the line ";
    unknown.resize(287);
    panel.Show(windows::DecryptionStatus::Decrypt, unknown, 0.5f);
    RunFrame(1 / 60.f);

    Rect& knob = *Part<Rect>(panel.rotateStick.Object());
    Canvas& canvas = *panel.Object().GetInParents<Canvas>();
    const Vector2 middle = knob.ToScreen(Vector2{knob.Box().width, knob.Box().height} / 2);
    Pointer finger;
    float at = 0;
    // Adds to the angle and puts the finger on a circle of radius 80 around the knob's middle.
    // From 0, a turn of 4 degrees gives an offset of about (79.8, -5.6).
    auto turn = [&](float degrees) {
        at += degrees * ToRadians;
        finger.screen = middle + Vector2{std::cos(at), -std::sin(at)} * 80;
    };
    turn(0);
    panel.rotateStick->OnBeginDrag(finger);
    int steps = 0;
    bench::Measure("one step of the knob with 300 letters", 0.5, "ms", bench::Milliseconds([&] {
        // Goes 50 steps one way, 200 degrees in all, and then 50 steps back.
        turn(steps++ / 50 % 2 ? 4 : -4);
        panel.rotateStick->OnDrag(finger);
        canvas.Prepare();
    }, 201));
    WindowsManager::Unload();
}

// Checks that the camera of a hidden preview draws nothing.
void LeaveThePreview()
{
    Display display({.width = 640, .height = 360, .offscreen = true});
    auto calls = [&] {
        PictureChanged();
        RunFrame(1 / 60.f);
        return display.DrawCalls();
    };
    windows::ObjectPreviewManager& preview = *core::Game().ObjectPreviewManager;
    preview.PreviewCamera()->SetTarget(std::make_shared<Texture>(184, 312));
    preview.Show("lift_preview");
    const int shown = calls();
    preview.Hide();
    const int idle = calls();
    DestroyNow(preview.Object());
    const int without = calls();
    // With 12 calls shown, 9 hidden and 9 after destroying it, the result is 0. If showing it
    // added no calls, 1 is reported instead of an empty success.
    const bool isSeen = shown > without;                 // otherwise the measurement is worthless
    bench::Measure("draw calls of the preview while no window shows it", 0, "calls", isSeen ? idle - without : 1);
}
}

BENCH(orders)
{
    bench::OwnSave save("orders");
    SetContentFolders({"content", "build/made"});
    SetDeviceTime(DateTime::Of(2031, 4, 5));
    {
        Living life;
        life.hasPurse = life.hasInterface = true;
        Canvas::SetScreen(1280, 720);
        life.Begin();
        TurnTheKnob();
        LeaveThePreview();
        StartUp(life);
        PlayAtRandom(life);
    }
    SetDeviceTime({});
}
