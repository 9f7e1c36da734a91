/*
 * Opens, covers and closes three trial windows through WindowsManager and compares the exact order
 * of the calls they get. Each hook of a controller writes its name to one story and then calls a
 * function a test may set, by which tests act in the middle of an opening. A listener writes down
 * each change the manager announces. Both records are emptied when read, so a comparison starts
 * where the last one ended. Story and function are shared by all tests: SetUp clears the first,
 * TearDown the second. Two trial animations wait until a test calls their stored handlers.
 */
#include "engine/base/Random.h"
#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/input/Input.h"
#include "game/ui/UIPool.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/AbstractWindowController.h"
#include "game/ui/windowing/UiRoot.h"
#include "game/ui/windowing/WindowsManager.h"
#include <gtest/gtest.h>

// Controllers that tell what is called on them.
namespace ui {

namespace {
// One string for all controllers, so that the calls of two windows can be compared in their order
// to each other.
std::string story;
std::function<void(const std::string& moment)> inside;       // called at each of those moments

// The names of these view types are the keys of the "windows" table in SetUp, so both have to
// change together.
class TrialViewA : public AbstractWindowView { public: Ref<SimpleButton> btnClose; };
class TrialViewB : public AbstractWindowView {};
class TrialViewP : public AbstractWindowView { public: Ref<SimpleButton> btnClose; };

// Show, Hide, Subscribe and Unsubscribe must go on to Base, which gets the onComplete handler and
// does the work. The other hooks just tell.
template<class View, char Name> class Telling : public AbstractWindowController<View>
{
    using Base = AbstractWindowController<View>;
public:
    void Open() override { Tell("Open"); }
    void Close() override { Tell("Close"); }
    // "Shown" marks the moment when Base::Show has returned. It is kept out of the story, so the
    // expected texts don't name it, but a test can still act on it.
    void Show(bool playAnimation, Handler<> onComplete) override { Tell("Show"); Base::Show(playAnimation, onComplete); Tell("Shown", false); }
    void AfterShow() override { Tell("AfterShow"); }
    void Hide(bool playAnimation, Handler<> onComplete) override { Tell("Hide"); Base::Hide(playAnimation, onComplete); }
    void AfterHide() override { Tell("AfterHide"); }
    // Tells after Base here and before Base in Unsubscribe, so at both moments Base's own
    // subscriptions are in place for whatever the test does.
    void Subscribe() override { Base::Subscribe(); Tell("Subscribe"); }
    void Unsubscribe() override { Tell("Unsubscribe"); Base::Unsubscribe(); }
private:
    void Tell(const std::string& what, bool written = true)
    {
        // The brackets matter: Name is a char, and Name + "." would move a pointer instead of
        // joining text. "." + what is a string first, and 'A' is then put before it.
        std::string moment = Name + ("." + what);
        if (written) story += moment + " ";
        // Runs after the story is written, so whatever is done inside stands behind the moment
        // that caused it.
        if (inside) inside(moment);
    }
};
class A : public Telling<TrialViewA, 'A'>, public IOpen<int>
{
public:
    // Called before the plain Open: opening with 7 gives "A=7 A.Open ".
    void Open(const int& value) override { story += "A=" + std::to_string(value) + " "; }
    // The overload above hides the inherited Open() from callers that hold an A, so it is declared
    // again and passed on.
    void Open() override { Telling::Open(); }
};
// Takes no value: there is no IOpen here, and opening it with one throws a logic_error.
class B : public Telling<TrialViewB, 'B'> {};
class P : public Telling<TrialViewP, 'P'>
{
public:
    void Subscribe() override { Telling::Subscribe(); view->btnClose->Subscribe({this, &P::GoBack}); }
private:
    void GoBack() { WindowsManager::Back(); }
};
// An animation that ends only when the test says so.
class Curtain : public Component, public IShowAnimation
{
public:
    // Keeps both handlers and calls neither. A test plays the animation by calling show and then
    // done, and may do other things before and between.
    void PlayShow(Handler<> showLogic, Handler<> onComplete) override { show = showLogic, done = onComplete; }
    Handler<> show, done;
};
// The same for closing a window.
class SlowExit : public Component, public IHideAnimation
{
public:
    void PlayHide(Handler<> hideLogic, Handler<> onComplete) override { hide = hideLogic, done = onComplete; }
    Handler<> hide, done;
};
// Declared and never defined, so Open<Later>() has to compile with an incomplete type and give
// back nothing.
class Later;                                                 // nobody has written that window yet
}
COMPONENT(Curtain)
COMPONENT(SlowExit)
COMPONENT(TrialViewA, screenId, btnClose)
COMPONENT(TrialViewB, screenId)
COMPONENT(TrialViewP, screenId, btnClose)
WINDOW(A)
WINDOW(B)
WINDOW(P)

class Windows : public testing::Test
{
protected:
    void SetUp() override
    {
        root = LoadObjectsFrom(R"({ "name": "Windows", "UiRoot": { "_prepared": "prepared", "settings": { "UISceneSettings": { "windows": {
            "TrialViewA": "/trial-windows:a", "TrialViewB": "/trial-windows:b", "TrialViewP": "/trial-windows:p" } } } },
            "children": [ { "name": "prepared", "active": false } ] })", "windows");
        WindowsManager::OnOpenWindow.Add(&listener, &Listener::Hear);
        // What the controllers of an earlier test wrote last is dropped. The listener is a member
        // and starts empty by itself.
        story.clear();
    }
    void TearDown() override
    {
        // Must come first: the function may hold references to locals of a test that has ended,
        // and hooks called while unloading would use them.
        inside = nullptr;
        WindowsManager::Unload();
        DestroyNow(*root);
        RunFrame(1 / 60.f);
    }
    struct Listener : Mortal
    {
        void Hear(Ref<IWindowController> before, Ref<IWindowController> now, bool isPopup, bool isOpen)
        {
            auto name = [](Ref<IWindowController> w) { return w ? w->GetScreenId() : "-"; };
            // Written as before>now, then p for a popup and + for an opening: "b>pp+ " says that P
            // was opened as a popup over B. A dash stands for no window.
            told += name(before) + ">" + name(now) + (isPopup ? "p" : "") + (isOpen ? "+" : "") + " ";
        }
        std::string told;
    } listener;
    // All calls since the last question.
    static std::string Story() { return std::exchange(story, ""); }
    std::string Told() { return std::exchange(listener.told, ""); }
    // The view is made when the window is first needed, so a missing one counts as not seen.
    bool IsSeen(const char* window) { SceneObject* view = root->FindPart(window); return view && view->IsActive(); }
    SceneObject* root = nullptr;
};

TEST_F(Windows, CallTheirOperationsInOrder)
{
    WindowsManager::Open<A>(7, false);
    EXPECT_EQ(Story(), "A=7 A.Open A.Show A.Subscribe A.AfterShow ");
    WindowsManager::Open<B>();
    // A is told to hide before B opens, but its AfterHide comes last, when B is there. It gets no
    // Close: it waits below, and IsOpened still holds for it.
    EXPECT_EQ(Story(), "A.Unsubscribe A.Hide B.Open B.Show B.Subscribe B.AfterShow A.AfterHide ");
    EXPECT_TRUE(!IsSeen("A") && IsSeen("B") && WindowsManager::IsOpened<A>());
    WindowsManager::Open<P>(true);
    // Under a popup B gets AfterHide and Unsubscribe but no Hide. It stays visible and is no
    // longer active.
    EXPECT_EQ(Story(), "B.AfterHide B.Unsubscribe P.Open P.Show P.Subscribe P.AfterShow ");
    EXPECT_TRUE(IsSeen("B") && !WindowsManager::IsActive<B>() && WindowsManager::IsActive<P>());
    EXPECT_TRUE(WindowsManager::Back()->Is<B>());
    // The way back matches: AfterShow and Subscribe without a Show, since B had never left the
    // screen.
    EXPECT_EQ(Story(), "B.AfterShow P.Unsubscribe P.Hide B.Subscribe P.AfterHide P.Close ");
    EXPECT_TRUE(WindowsManager::Back()->Is<A>());
    // Below a full window A was hidden, so it gets a complete Show here.
    EXPECT_EQ(Story(), "B.Unsubscribe B.Hide A.Show A.Subscribe A.AfterShow B.AfterHide B.Close ");
    // Nothing comes back from the first call, so the second one runs too. It finds no window and
    // calls no hook, yet the listener still hears it as "->- ".
    EXPECT_FALSE(WindowsManager::Back() || WindowsManager::Back());
    EXPECT_EQ(Story(), "A.Unsubscribe A.Hide A.AfterHide A.Close ");
    EXPECT_EQ(Told(), "->a+ a>b+ b>pp+ p>b b>a a>- ->- ");
}
TEST_F(Windows, KnowWhatIsSeenBehindPopups)
{
    Ref<A> ground = WindowsManager::Open<A>();
    WindowsManager::Open<P>(true);
    // The ground is the uppermost window that is not a popup, so with P on top it is still A. A
    // full window over the popup takes its place until it is closed.
    EXPECT_EQ(WindowsManager::GetGround(), ground);
    Ref<B> above = WindowsManager::Open<B>();
    EXPECT_EQ(WindowsManager::GetGround(), above);
    WindowsManager::Back();
    EXPECT_EQ(WindowsManager::GetGround(), ground) << "the popup is back, and what lies behind it";
}
TEST_F(Windows, GoBackToOneFarBelow)
{
    EXPECT_FALSE(WindowsManager::BackToSelectWindow<A>());
    WindowsManager::Open<A>();
    WindowsManager::Open<B>();
    WindowsManager::Open<P>(true);
    Story();
    EXPECT_TRUE(WindowsManager::BackToSelectWindow<A>() && WindowsManager::GetCurrentWindow()->Is<A>());
    // B is closed on the way without being shown or subscribed again. It gets a Hide because it
    // was visible behind the popup. The listener hears one change, from P straight to A.
    EXPECT_EQ(Story(), "B.Unsubscribe B.Hide B.AfterHide B.Close P.Unsubscribe P.Hide A.Show A.Subscribe A.AfterShow P.AfterHide P.Close ");
    // B was closed by the jump and is no longer below. Nothing changes and nothing is told.
    EXPECT_FALSE(WindowsManager::BackToSelectWindow<B>());
    EXPECT_EQ(Told(), "->a+ a>b+ b>pp+ p>ap ");
    WindowsManager::Open<P>(true);
    Story();
    WindowsManager::BackToSelectWindow<A>();                 // which was visible meanwhile: a Hide belongs to each Show
    // A lost its subscriptions when the popup covered it, so it gets a Hide here but no second
    // Unsubscribe.
    EXPECT_EQ(Story(), "P.Unsubscribe A.Hide P.Hide A.Show A.Subscribe A.AfterShow P.AfterHide P.Close ");
    WindowsManager::Open<A>();                               // over itself: one Back shows it again, a second one closes it
    EXPECT_TRUE(WindowsManager::Back()->Is<A>() && IsSeen("A"));
    EXPECT_FALSE(WindowsManager::Back() || IsSeen("A"));
}
TEST_F(Windows, TheNewestLiesOnTop)
{
    WindowsManager::Open<A>();
    WindowsManager::Open<P>(true);
    auto order = [&](const char* window) { return root->FindPart(window)->Get<Canvas>()->Order(); };
    EXPECT_GT(order("P"), order("A"));
    WindowsManager::Open<A>();
    EXPECT_GT(order("A"), order("P"));
    // Opening A twice moves its one view to the top and makes no second: the three are "prepared",
    // A and P.
    EXPECT_EQ(root->Children().size(), 3u) << "with the place of those that are prepared";
}
TEST_F(Windows, CloseInsideAnOpening)
{
    WindowsManager::Open<A>();
    for (const char* moment : {"B.Open", "B.Show", "B.Subscribe", "B.AfterShow"})
    {
        Told();
        // Goes back while B is still being opened. Whichever hook asks, the result must be the
        // same: the opening is announced first, then the return to A.
        inside = [&](const std::string& now) { if (now == moment) WindowsManager::Back(); };
        WindowsManager::Open<B>();
        EXPECT_EQ(Told(), "a>b+ b>a ") << moment;
        EXPECT_TRUE(WindowsManager::IsActive<A>() && !WindowsManager::IsOpened<B>() && !IsSeen("B")) << moment;
    }
}
TEST_F(Windows, OpenAPopupInsideAnOpening)
{
    // At this moment A's Show has returned, but Open<A> has not. The popup must end up on top,
    // with A visible and inactive behind it.
    inside = [&](const std::string& now) { if (now == "A.Shown") WindowsManager::Open<P>(true); };
    WindowsManager::Open<A>();
    EXPECT_EQ(Told(), "->a+ a>pp+ ");
    EXPECT_TRUE(IsSeen("A") && WindowsManager::IsActive<P>() && !WindowsManager::IsActive<A>());
}
TEST_F(Windows, SurviveWhatTheirOwnCodeDoes)
{
    // A fixed seed, so that a failure comes again in the next run with the same steps.
    Random chance(1);
    int depth = 0;
    auto act = [&] {
        switch (chance.Range(0, 6))
        {
        case 0: WindowsManager::Open<A>(); break;
        case 1: WindowsManager::Open<B>(); break;
        case 2: WindowsManager::Open<P>(true); break;
        case 3: WindowsManager::BackToSelectWindow<A>(); break;
        // All draws above 3 go back, so that closing keeps up with the openings.
        default: WindowsManager::Back();
        }
    };
    inside = [&](const std::string& moment) {
        // At these three moments the hook may do anything, in the others it may just go back.
        bool opens = moment.ends_with("Shown") || moment.ends_with("AfterShow") || moment.ends_with("Close");
        // Acts when 0 is drawn. The depth stops the nesting: a hook may act at depths 0 to 3, so
        // at most four such actions lie inside each other.
        if (depth > 3 || chance.Range(0, 12)) return;
        depth++;
        // Both sides of ?: must have one type. act returns nothing and Back a window, hence the
        // cast.
        opens ? act() : void(WindowsManager::Back());
        depth--;
    };
    for (int i = 0; i < 3000; i++)
    {
        act();
        Ref<IWindowController> top = WindowsManager::GetCurrentWindow();
        int active = WindowsManager::IsActive<A>() + WindowsManager::IsActive<B>() + WindowsManager::IsActive<P>();
        // Exactly one window is active if there is one at all, whatever the hooks have done.
        ASSERT_EQ(active, top ? 1 : 0) << i << ": " << story;
        ASSERT_TRUE(!top || (top->IsActive() && top->GetView().IsActive())) << i << ": " << story;
        // Emptied after each step, so that a failure prints the calls of its own step.
        story.clear();
    }
}
TEST_F(Windows, AreActiveOnlyWhenTheirAnimationHasEnded)
{
    WindowsManager::Open<B>();
    WindowsManager::Back();                                      // its view exists now
    Curtain& curtain = root->FindPart("B")->Add<Curtain>();
    // Called again so that the view can find the animation added after it was made.
    root->FindPart("B")->Get<TrialViewB>()->Init();
    WindowsManager::Open<A>();
    WindowsManager::Open<B>();
    // Open has returned, but the animation has not called show yet: B is neither visible nor
    // active.
    EXPECT_FALSE(IsSeen("B") || WindowsManager::IsActive<B>());
    Told();
    // Going back gives nothing and closes nothing while B is still coming: once show and done are
    // called below, B is there and active.
    EXPECT_FALSE(WindowsManager::Back());                        // not yet
    EXPECT_EQ(Told(), "b>- ");
    curtain.show();
    curtain.done();
    EXPECT_TRUE(IsSeen("B") && WindowsManager::IsActive<B>());
    WindowsManager::Open<B>();
    WindowsManager::Open<A>();                                   // over one that is still coming
    // The end of the animation comes when A already lies above, and must not make B active again.
    curtain.done();
    EXPECT_TRUE(WindowsManager::IsActive<A>() && !WindowsManager::IsActive<B>());
}
TEST_F(Windows, ComeBackUnderWhatWasOpenedMeanwhile)
{
    WindowsManager::Open<A>();
    WindowsManager::Open<B>();
    SlowExit& exit = root->FindPart("B")->Add<SlowExit>();
    root->FindPart("B")->Get<TrialViewB>()->Init();
    for (bool isPopup : {true, false})
    {
        WindowsManager::Back();                                  // B is still going
        WindowsManager::Open<P>(isPopup);
        // Only now does B's closing go on. P was opened meanwhile, so A returns beneath it:
        // visible under a popup, hidden under a full window, and in neither case active.
        exit.hide();
        exit.done();
        EXPECT_EQ(IsSeen("A"), isPopup);
        EXPECT_TRUE(IsSeen("P") && WindowsManager::IsActive<P>() && !WindowsManager::IsActive<A>()) << isPopup;
        // The last child lies on top, so A's return has not been put over P.
        EXPECT_EQ(root->Children().back()->Name(), "P");
        WindowsManager::Back();
        EXPECT_TRUE(IsSeen("A") && WindowsManager::IsActive<A>()) << isPopup;
        // Restores the state before the loop, A with B above, for the second round.
        WindowsManager::Open<B>();
    }
}
TEST_F(Windows, ListenOnceAfterAFade)
{
    WindowsManager::Open<A>();
    Curtain& curtain = root->FindPart("A")->Add<Curtain>();
    root->FindPart("A")->Get<TrialViewA>()->Init();
    WindowsManager::Back();
    WindowsManager::Open<A>();
    curtain.show();
    // A is visible but its animation hasn't ended. Covering and uncovering it makes it active
    // early, so the late done() must not call Subscribe or AfterShow a second time.
    WindowsManager::Open<P>(true);
    WindowsManager::Back();
    EXPECT_TRUE(WindowsManager::IsActive<A>());
    Story();
    curtain.done();
    EXPECT_EQ(Story(), "");
}
TEST_F(Windows, TheBackKeyTouchesTheCloseButton)
{
    WindowsManager::Open<A>();
    WindowsManager::Open<P>(true);
    RunFrame(0.31f);                                         // until then it was meant for what lay there before
    HoldButton("Back", true);
    RunFrame(1 / 60.f);
    HoldButton("Back", false);
    EXPECT_TRUE(WindowsManager::IsActive<A>());
}
// A tap in that moment was meant for the world, or for what was there before.
TEST_F(Windows, TakeNoFingerAMomentAfterTheyCameOrWentByThemselves)
{
    WindowsManager::Open<A>();
    WindowsManager::Open<P>(true);
    // The first tap comes 0.2 s after the opening and has no effect. By the second one 0.2 + 0.01
    // + 0.1 = 0.31 s have passed, and it closes the popup.
    RunFrame(0.2f);
    const Vector2 close = FindWidget("btnClose").area.Middle();
    auto tap = [&] { FingerDown(1, close), RunFrame(0.01f), FingerUp(1); };
    tap();
    RunFrame(0.1f);
    tap();
    // Closing by a finger causes no pause. Opening or going back from code does, as the next
    // checks show.
    EXPECT_TRUE(AreTouchesOn()) << "a finger has closed it";
    WindowsManager::Open<B>();
    EXPECT_FALSE(AreTouchesOn());
    RunFrame(0.31f);
    WindowsManager::Back();
    EXPECT_FALSE(AreTouchesOn());
    // Waits the pause out, so that it doesn't reach into the next test.
    RunFrame(0.31f);
}
TEST_F(Windows, CloseAsAskedAlthoughAHookFails)
{
    WindowsManager::Open<A>();
    inside = [](const std::string& moment) {
        if (moment != "B.Show")
            return;
        WindowsManager::Back();                              // waits until it is open
        throw std::runtime_error("no");
    };
    // The exception leaves Open, but the Back asked for before it is still carried out: B is gone
    // and A is active again.
    EXPECT_THROW(WindowsManager::Open<B>(), std::runtime_error);
    EXPECT_FALSE(WindowsManager::IsOpened<B>());
    EXPECT_TRUE(WindowsManager::IsActive<A>());
}
TEST_F(Windows, AreTakenFromTheirPool)
{
    SceneObject& pieces = *LoadObjectsFrom(R"({ "name": "Pieces", "UIPool": { "_objectListAsset": { "UIPoolObjectList": { "_objectMap": ["b"] } } },
        "parts": { "b": { "name": "B", "like": "window", "TrialViewB": { "screenId": "b" }, "UIPoolObject": { "_minCount": 1 } } } })", "/trial-pieces");
    // With _minCount at 1 there is now one B ready in the pool, and Open must take that very
    // object instead of loading another.
    pieces.Get<UIPool>()->Initialize();
    SceneObject* ready = pieces.Children().at(0);
    EXPECT_EQ(&WindowsManager::Open<B>()->GetView(), ready);
    EXPECT_TRUE(IsSeen("B"));
    // This object doesn't lie below root, so TearDown would not remove it.
    DestroyNow(pieces);
}
TEST_F(Windows, OpenWhatWasPrepared)
{
    UiRoot& windows = *root->Get<UiRoot>();
    windows.Prepare("TrialViewA");
    SceneObject* view = root->FindPart("prepared/A");
    // The view exists but is inactive under the hidden "prepared" object. Open below takes this
    // same view from there.
    ASSERT_TRUE(view && !view->IsActive());
    EXPECT_EQ(&WindowsManager::Open<A>()->GetView(), view);
    EXPECT_TRUE(IsSeen("A"));
    windows.Prepare("TrialViewA");
    EXPECT_TRUE(root->FindPart("prepared")->Children().empty()) << "one is enough";
}

TEST_F(Windows, TellWhatIsMissing)
{
    LogCapture log;
    // A window that isn't registered gives nothing and logs its name, while a value for a window
    // that takes none throws. Neither leaves anything behind as the current window.
    EXPECT_FALSE(WindowsManager::Open<Later>());
    EXPECT_TRUE(log.Has("Later"));
    EXPECT_THROW(WindowsManager::Open<B>(1, false), std::logic_error);
    EXPECT_FALSE(WindowsManager::GetCurrentWindow());

    auto& windows = root->Get<UiRoot>()->settings->windows;
    // Keeps the right path while a wrong one takes its place. The failed opening isn't announced
    // to the listener, and with the path back the next one works.
    std::string file = std::exchange(windows["TrialViewP"], "/nowhere");
    EXPECT_FALSE(WindowsManager::Open<P>());
    EXPECT_EQ(Told(), "");
    windows["TrialViewP"] = file;                            // a first failure spoils nothing
    EXPECT_TRUE(WindowsManager::Open<P>());
}

}
