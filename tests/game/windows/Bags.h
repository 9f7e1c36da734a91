/*
 * Lets tests show item containers as cell grids and handle them with one simulated finger. SetUp
 * puts up a canvas and removes the player's Storage containers; a test then fills containers with
 * Put, shows them with Open and turns a cell index into a position with At. Click, Show and Drag
 * each end with a frame, so the test sees the state after it. Every touch uses finger 1, so a
 * finger left down by Carry has to be lifted before the next touch.
 */
#pragma once
#include "engine/canvas/Canvas.h"
#include "engine/canvas/widgets/Label.h"
#include "engine/window/Fingers.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/cells/BaseContainerComponent.h"
#include "tests/game/player/Held.h"
#include "tests/game/player/Life.h"

namespace windows {

// A player's containers as cells on a canvas of 1280 x 720, windows, English texts, and fingers.
class BagsOnScreen : public player::Life
{
protected:
    using Container = player::ContainerModel;
    using Type = player::ContainerType;
    // Keys of the item database. Asset looks them up with at, so each must exist there.
    static constexpr int Stone = 20020, Log = 20040, Berries = 10010, Axe = 30010, Cudgel = 30110, Cap = 40110, SmallPack = 60010, LargePack = 60020;

    // Parent of the grids that Open loads. TearDown destroys it, so no reference to a grid may
    // outlive the test.
    SceneObject* root = nullptr;

    void SetUp() override
    {
        // Set before Life::SetUp, like the screen size, so that the base class already starts with
        // both.
        hasInterface = true;
        Canvas::SetScreen(1280, 720);
        Life::SetUp();
        Player().Inventory().DestroyContainers(Type::Storage);
        root = LoadObjectsFrom(R"({ "name": "Canvas", "canvas": true, "Canvas": {} })", "canvas");
        ui::Localization().Initialize({});
    }
    void TearDown() override
    {
        // Windows go first, while the canvas and the player still exist. Language, screen size and
        // fingers are not part of the fixture object, so a change made by one test would reach the
        // next.
        ui::WindowsManager::Unload();
        ui::Localization::Controller()->SetLanguage(ui::SystemLanguage::English);
        Canvas::SetScreen(1280, 720);
        AllFingersLost();
        DestroyNow(*root);
        Inventory::LootContainer = nullptr;
        Life::TearDown();
    }

    // ---- things
    static player::Inventory& Mine() { return Player().Inventory(); }
    static Container& Pockets() { return Mine().Pockets(); }
    static Container& Chest(int size) { return Mine().PermanentRepository().AddContainer<Container>(size, Type::Storage); }
    static Container& Loot(int size, Type type = Type::External) { return Mine().TemporaryRepository().AddContainer<Container>(size, type); }
    static const player::ItemAsset& Asset(int id) { return *Items().Items().at(id); }
    static player::ItemPtr Put(Container& container, int cell, int id, int amount = 1) { return container.InstantiateItem(cell, Asset(id), amount); }

    // ---- the screen
    template<class View> static View& Top()
    {
        // Without a window, or with one whose view is of another kind, the Ref is null, and the
        // throw ends the test before anything is dereferenced.
        Ref<View> view = ui::WindowsManager::GetCurrentWindow() ? ui::WindowsManager::GetCurrentWindow()->GetView().Get<View>() : nullptr;
        return view ? *view : throw std::runtime_error("another window is on top");
    }
    static void Click(const Ref<ui::SimpleButton>& button)
    {
        button->GetButton().Click();
        Frame();
    }
    // Shows the container as a grid of five columns, as windows do.
    BaseContainerComponent& Open(Ref<Container> container, Vector2 place, int least = -1, const char* cell = "Cell")
    {
        // Doubled braces come out as single ones. Place (10, 20) with the default cell gives
        // "move": [10, 20] and "/pieces:Cell".
        SceneObject& grid = *LoadObjectsFrom(Format(R"({{ "name": "grid", "columns": 5, "grid": [], "width": 472, "at": "left top", "move": [{0}, {1}],
            "DynamicContainerComponent": {{ "cellPrefab": "/pieces:{2}", "itemPrefab": "/pieces:Item", "minCellsCount": {3} }} }})", place.x, place.y, cell, least), "/test", root);
        return Show(*grid.Get<BaseContainerComponent>(), container);
    }
    BaseContainerComponent& Show(BaseContainerComponent& component, Ref<Container> container)
    {
        // The container is bound before the component shows, and the frame afterwards comes before
        // callers read cell positions.
        component.Initialize(container);
        component.Show();
        Frame();
        return component;
    }
    static void Frame() { RunFrame(1 / 60.f); }
    static void Pass(double seconds) { Life::Pass(seconds, 1 / 60.f); }
    // The cast throws for a component of another kind. A negative index becomes a huge size_t,
    // which at refuses.
    static BaseCellComponent& Cell(BaseContainerComponent& component, int index) { return *dynamic_cast<CellsContainerComponent&>(component).Cells().at(size_t(index)); }
    // In canvas units; TouchBesideMiddle, in contrast, converts to pixels with ToScreen.
    static Area AreaOf(BaseContainerComponent& component, int index) { return Cell(component, index).Object().Get<Rect>()->OnCanvas(); }
    static Vector2 At(BaseContainerComponent& component, int index) { return AreaOf(component, index).Middle(); }
    // Expects a message with that text. Others may come before it.
    template<class... Args> static bool IsTold(const std::string& key, const Args&... values)
    {
        const std::string text = FormatShown(ui::Localization::Get(key), values...);
        auto says = [&text](const Ref<Label>& label) { return label->PlainText() == text && label.Object().Path().find("messages") != std::string::npos; };
        Pass(0.5);
        // FindAll runs anew at each check, so labels that appear during the wait count too. The
        // result is only returned, so the caller has to assert it.
        return Comes([&] { return std::ranges::any_of(FindAll<Label>(), says); }, 6);
    }
    static void Tap(Vector2 at)
    {
        SetTouchesOn(true);                                      // windows ignore touches for a moment after they have opened
        FingerDown(1, at);
        Frame();
        // No frame follows here, unlike in Drag; the caller runs one before looking at the result.
        FingerUp(1);
    }
    // Expects that a finger still hits the widget 38 units to each side of its middle, since thumbs cover what they touch. `held` is called while the finger is down.
    static void TouchBesideMiddle(SceneObject& widget, const std::function<bool()>& held, const std::function<bool()>& afterwards, float seconds = 0)
    {
        Vector2 screen = Canvas::Screen();
        Rect& rect = *Part<Rect>(widget);
        for (Vector2 aside : {Vector2{38, 0}, {-38, 0}, {0, 38}, {0, -38}})
        {
            // For a widget of 100 x 60 the points are (88, 30), (12, 30), (50, 68) and (50, -8),
            // so some may lie outside its box.
            Vector2 pixel = rect.ToScreen(Vector2{rect.Box().width, rect.Box().height} / 2 + aside);
            if (pixel.x < 0 || pixel.y < 0 || pixel.x >= screen.x || pixel.y >= screen.y)
                continue;
            FingerDown(1, pixel);
            Frame();
            Pass(seconds);
            // Evaluated before the finger lifts. An empty function counts as passed, and
            // `afterwards` is skipped if this failed.
            bool isHeld = !held || held();
            FingerUp(1);
            Frame();
            EXPECT_TRUE(isHeld && (!afterwards || afterwards())) << widget.Path() << " " << aside.x << " " << aside.y << " on " << screen.x << "x" << screen.y;
        }
    }
    // Moves the finger there, and leaves it down.
    static void Carry(Vector2 from, Vector2 to)
    {
        FingerDown(1, from);
        // The frame runs after each of the twelve moves. From x = 0 to 120 the finger stops at 10,
        // 20 and so on, and the last step has the factor 1, so it ends at the target.
        for (int i = 1; i <= 12; i++, Frame())
            FingerMoved(1, from + (to - from) * (float(i) / 12));
    }
    static void Drag(Vector2 from, Vector2 to)
    {
        Carry(from, to);
        FingerUp(1);
        Frame();
    }
};

}
