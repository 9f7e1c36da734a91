#include "tests/lives/Ledger.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/frame/Clock.h"
#include "engine/storage/Files.h"
#include "game/actors/PlayerController.h"
#include "game/actors/actions/ActionController.h"
#include "game/core/Dependency.h"
#include "game/orders/CollectableManager.h"
#include "game/player/PlayerManager.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/equipment/FakeEquipment.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/save/DataBaseManager.h"
#include "game/windows/cells/Inventory.h"
#include <deque>
#include <sstream>

namespace lives {

using player::IItemsRepository;

static constexpr const char* File = "ledger.txt";
static player::Inventory& Things() { return The<player::PlayerManager>().Inventory(); }

static int Progress()
{
    player::PlayerManager& me = The<player::PlayerManager>();
    return me.LevelAttribute().CurrentValue() * 100000 + me.ExperienceAttribute().CurrentValue();
}

// `withPlaces` also counts things in containers that aren't saved; that is only for checking moves. Other raiders use up what they carry meanwhile: that only counts
// while the player takes it.
Ledger::Counts Ledger::Count(bool withPlaces)
{
    Counts counts;
    if (!withPlaces)
        counts[-1] = Progress();
    for (const IItemsRepository* repository : {&Things().PermanentRepository(), withPlaces ? &Things().TemporaryRepository() : nullptr})
        if (repository)
            for (const Ref<player::ContainerModel>& container : repository->GetContainers())
                if (container == windows::Inventory::LootContainer || !dynamic_cast<const player::FakeEquipment*>(container.Get()))
                    for (const player::ItemPtr& item : container->GetItems())
                        counts[item->ItemAsset().GetId()] += item->Amount();
    return counts;
}
static std::string Difference(const std::map<int, int>& before, const std::map<int, int>& now)
{
    std::string text;
    auto tell = [&](int id, int was, int is) {
        const auto& items = The<player::ItemsDatabase>().Items();
        if (was != is)
            text += Format("{0}{1} of {2} instead of {3}", text.empty() ? "" : ", ", is, id < 0 ? "progress" : items.at(id)->GetElementName(), was);
    };
    for (auto [id, amount] : before)
        tell(id, amount, now.contains(id) ? now.at(id) : 0);
    for (auto [id, amount] : now)
        if (!before.contains(id))
            tell(id, 0, amount);
    return text;
}

Ledger::Ledger()
{
    Compare();
    file.reset(std::fopen(DataFolder().Of(File).c_str(), "w"));
    for (const IItemsRepository* repository : {&Things().PermanentRepository(), &Things().TemporaryRepository()})
        const_cast<IItemsRepository*>(repository)->ContentUpdatedEvent.Add(this, &Ledger::OnChange);
    The<orders::CollectableManager>().OnCollectableChange.Add(this, &Ledger::OnSwap);
    The<save::DataBaseManager>().OnCommit.Add(this, &Ledger::OnCommit);
}

// The file has a line for each item whose number has changed, and an empty line after each write. The save may have the counts of any of the last writes, since
// the game can be killed before they reach the disk.
void Ledger::Compare()
{
    constexpr size_t Last = 30;
    if (!DataFolder().Has(File))
        return;
    std::deque<Counts> moments;
    Counts counts;
    std::istringstream lines(DataFolder().Read(File));
    for (std::string line; std::getline(lines, line) && !lines.eof();)
        if (int id, amount; std::sscanf(line.c_str(), "%d %d", &id, &amount) == 2)
        {
            counts[id] = amount;
            if (amount == 0)
                counts.erase(id);
        }
        else
        {
            moments.push_back(counts);
            if (moments.size() > Last)
                moments.pop_front();
        }
    const Counts now = Count(false);
    if (!moments.empty() && std::ranges::find(moments, now) == moments.end())
        LogError("after the kill there are " + Difference(moments.back(), now));
}

void Ledger::OnCommit()
{
    const bool wasMoving = std::exchange(isMoving, bool(windows::Inventory::LootContainer));
    const int now = Progress();
    bool hasWorked = std::exchange(progress, now) != now; // the last stroke may still end while the window opens, and give something
    hasWorked |= std::exchange(hasSwapped, false);
    const int health = The<player::PlayerManager>().HealthAttribute().CurrentValue();
    hasWorked |= health < std::exchange(wasHealthy, health); // a blow may have broken his armour
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    const bool acts = player && player->ActionController()->IsActing();
    hasWorked |= std::exchange(wasActing, acts) || acts; // his last shot may still take an arrow
    isChanged |= hasWorked;
    if (!isChanged && wasMoving == isMoving)
        return;
    if (isMoving)
    {
        Counts all = Count(true);
        if (wasMoving && !hasWorked && all != seen)
            LogError("moving things made " + Difference(seen, all));
        seen = std::move(all);
    }
    if (std::exchange(isChanged, false))
        Write(Count(false));
}
void Ledger::Write(const Counts& now)
{
    if (now == written)
        return;
    for (auto [id, amount] : now)
        if (!written.contains(id) || written.at(id) != amount)
            std::fprintf(file.get(), "%d %d\n", id, amount);
    for (auto [id, amount] : written)
        if (!now.contains(id))
            std::fprintf(file.get(), "%d 0\n", id);
    std::fputs("\n", file.get());
    std::fflush(file.get());
    written = now;
}

}
