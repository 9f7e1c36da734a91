/*
 * Plays a whole day in a game whose data has gaps, and fails if anything is logged as an error.
 * Document() drops lists, elements or fields by chance from the game's own configuration, WakeUp()
 * launches the game with the result, and Live() opens windows, gathers, fights and comes home. The
 * same seed drops the same parts, so a failed run can be repeated from the number in its trace.
 * Rounds follow each other in one process, so each has to end the game and delete its save before
 * the next.
 */
#include "engine/base/Json.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/canvas/pointer/SeenWidgets.h"
#include "game/actors/ActorController.h"
#include "game/actors/enemies/EnemyManager.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/home/BunkerManager.h"
#include "game/orders/CollectableManager.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/save/Whereabouts.h"
#include "game/windows/bag/InventoryWindowController.h"
#include "game/windows/building/BuildingWindowController.h"
#include "game/windows/craft/CraftWindowController.h"
#include "game/windows/craft/SkillWindowController.h"
#include "game/windows/hud/GameWindowController.h"
#include "game/windows/orders/OrderWindows.h"
#include "game/windows/shop/ShopWindowController.h"
#include "tests/game/GameTest.h"

namespace run {

using core::StageIDs;
using ui::WindowsManager;

// The game's data can be replaced by remote settings. Whatever these lack, players must be able to play a day without it, and to come home.
class Afar : public GameTest
{
protected:
    // ---- the document
    // How many lists are empty, and how many elements and fields are missing, 0…1.
    struct Gaps { const char* why; float lists, elements, fields; };

    // Drops fields of an object by chance, and goes on into the objects among those it keeps.
    // Lists and plain values stay whole. With gaps of 0 nothing is dropped, with 1/12 about one
    // field in twelve.
    static Json Thin(const Json& value, float gaps, Random& chance)
    {
        if (value.Kind() != JsonKind::Object)
            return value;
        Json::Object left;
        for (const auto& [name, field] : value.Members())
            if (chance.Value() >= gaps)
                left.push_back({name, Thin(field, gaps, chance)});
        return left;
    }
    // Takes the random numbers by value, so the caller's own sequence doesn't move on.
    static std::string Document(const Gaps& gaps, Random chance)
    {
        constexpr int Fist = 1;                          // all that the game can't do without
        Json::Object lists;
        const std::optional<Json> ours = Json::Parse(ReadResource("Config"));
        for (const auto& [name, list] : ours->Members())
        {
            // An emptied list stays in the document under its name, and may still hold the element
            // that is kept below.
            const bool isEmpty = chance.Value() < gaps.lists;
            Json::List left;
            // The element with id 1 is kept unthinned in whichever list it occurs. It draws no
            // random number, nor do elements of an emptied list, so a change to these conditions
            // also changes what each seed leaves out.
            for (const Json& element : list.Items())
                if (element["id"].Whole() == Fist)
                    left.push_back(element);
                else if (!isEmpty && chance.Value() >= gaps.elements)
                    left.push_back(Thin(element, gaps.fields, chance));
            lists.push_back({name, left});
        }
        return Json(lists).ToText();
    }

    // ---- the day
    void WakeUp(const std::string& document)
    {
        // The file has to be there before the old configuration and content are dropped, because
        // the launch reads them anew.
        DataFolder().Write("balance.cfg", document);
        config::RemoteConfig::SetInstance(nullptr);
        ForgetContent();
        Launch();
        Enter();
    }
    // Touches every button of the window, and closes the windows that open.
    static void TouchAll()
    {
        const Ref<ui::IWindowController> window = WindowsManager::GetCurrentWindow();
        // The list is made once, before the first touch. A touch may remove widgets, which is why
        // each object is tested again before its turn.
        for (const SeenWidget& each : SeenWidgets())
        {
            if ((each.kind != "Button" && each.kind != "Toggle") || !each.object || each.path.ends_with("btnClose"))
                continue;
            FingerDown(0, each.area.Middle());
            RunFrame(0.02f);
            FingerUp(0);
            Pass(0.2f);
            // A touch may have opened windows on top. Going back ends after five tries, so one
            // that won't close can't hold up the test.
            for (int i = 0; i < 5 && WindowsManager::GetCurrentWindow() != window; i++)
                WindowsManager::Back();
        }
    }
    // Gives the player one of each thing, and tries it.
    static void TryAll()
    {
        player::PlayerManager& me = The<player::PlayerManager>();
        me.LevelAttribute().SetCurrentValue(60);
        // Id 1 is the bare hand, which isn't given as a thing.
        for (const auto& [id, thing] : The<player::ItemsDatabase>().Items())
            if (id > 1)
                me.Inventory().InstantiateItem(*thing, 1, 1, false);
        // The window type can't be deduced from the arguments, hence the calls through operator()
        // below. Each window is left for the main one before the next opens.
        auto look = []<class Window>(const auto&... config) {
            if constexpr (sizeof...(config) == 0)
                WindowsManager::Open<Window>();
            else
                WindowsManager::Open<Window>(config..., false);
            Pass(0.5f);
            TouchAll();
            WindowsManager::BackToSelectWindow<windows::GameWindowController>();
            Pass(0.5f);
        };
        look.operator()<windows::InventoryWindowController>();
        look.operator()<windows::CraftWindowController>(windows::CraftWindowController::Config{.CraftPlace = config::CraftPlaceTypes::Backpack});
        look.operator()<windows::BuildingWindowController>();
        look.operator()<windows::SkillWindowController>();
        look.operator()<windows::ShopWindowController>(windows::ShopWindowController::Settings{});
        const int lift = core::Game().Settings().Get<int>("ElevaorRecipeId");
        if (const auto order = The<orders::CollectableManager>().GetCollectable(lift)) // the lift itself opens no window without one
            look.operator()<windows::ElevatorWindowController>(orders::CollectableConfig{order, lift});
    }
    void Go(StageIDs place)
    {
        // Leads by way of the map: leaving the stage brings one arrival, and leaving the map
        // another. The place has to be chosen between the two. Each wait is for one stage more
        // than have been activated so far.
        Engine().GetStage<places::GeneralStageManager>()->OnStageExit();
        Arrive(activated.size() + 1);
        The<save::Whereabouts>().GoInto(place);
        Runner()->ExitStage();
        Arrive(activated.size() + 1);
    }
    void Fight(float seconds)
    {
        for (float t = 0; t < seconds; t += 1)
        {
            Pass(1);
            // Goes through a copy of the spawns, since a death may change the list. Without an
            // enemy manager there is nobody to fight.
            for (const Ref<actors::Spawn>& foe : core::Game().Enemys ? std::vector(core::Game().Enemys->Spawns()) : std::vector<Ref<actors::Spawn>>())
                foe->Controller()->Model()->Health()->SetCurrentValue(0);
        }
    }
    void Live()
    {
        Pass(2);
        TryAll();
        Go(StageIDs::Forest1);
        Find<windows::GameWindowView>()->toggleAutomine->GetToggle().SetOn(true);
        Pass(10);
        Fight(3);
        Go(StageIDs::Home);
        // If no night can start, the day just goes on at home.
        if (Engine().BunkerManager()->StartNight())
        {
            Arrive(activated.size() + 1);
            // Counted once the night has arrived, so the next activation means that it is over.
            // Until then foes are struck down each second and windows are closed with the back
            // key.
            const size_t night = activated.size();
            Wait([&] {
                if (activated.size() > night)
                    return true;
                Fight(1);
                WindowsManager::PressBackKey();          // what tells how it went
                return false;
            });
        }
        Pass(3);
        EXPECT_EQ(Engine().GetStage<places::GeneralStageManager>()->StageID(), int(StageIDs::Home));
    }
};

TEST_F(Afar, ADayCanBePlayedWhateverTheRemoteSettingsLack)
{
    // SEEDS sets how many seeds each kind of gap is played with; without it there is one. SEEDS=20
    // makes 5 * 20 = 100 days.
    const char* more = std::getenv("SEEDS");
    for (const Gaps& gaps : {Gaps{"nothing", 0, 0, 0}, {"all but bare hands", 1, 0, 0}, {"some lists", 0.3f, 0, 0}, {"some elements", 0, 1 / 12.f, 0}, {"some fields", 0, 0, 1 / 12.f}})
        for (int seed = 1; seed <= (more ? std::atoi(more) : 1); seed++)
        {
            SCOPED_TRACE(Format("{0} is missing, seed {1}", gaps.why, seed));
            // Begins before the launch, so errors while loading the thinned data count as well.
            LogCapture errors(LogLevel::Error);
            WakeUp(Document(gaps, Random(seed)));
            Live();
            std::vector<std::string> told = errors.Lines();
            // Shows at most 20 lines, but a single one is enough to fail.
            told.resize(std::min(told.size(), size_t(20)));
            EXPECT_EQ(Join(told, "\n"), "");
            End();
            Save().DeleteDataBaseFile();
        }
    ForgetContent();
}

}
