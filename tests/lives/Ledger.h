#pragma once
#include "engine/base/Ref.h"
#include <cstdio>
#include <map>
#include <memory>

namespace player { class ContainerModel; class InventoryItem; }

namespace lives {

using namespace engine;

// Counts all things in boxes, bags and bodies before each time that the save is written, and keeps the counts in a file beside it.
// So the next run can tell whether a killed game has lost or doubled anything but what happened in its last moment.
// A Ledger must live until the end of the run, since the save is written until then.
// It also checks that moving things in an open window never changes how many there are, unless two were swapped.
class Ledger : public Mortal
{
public:
    // Compares the save with the counts of the last run. Differences are errors in the log.
    Ledger();

private:
    using Counts = std::map<int, int>;                   // how many pieces of each item there are, by its id; under -1, the player's progress
    static Counts Count(bool withPlaces);
    void OnChange(player::ContainerModel&, int, player::InventoryItem&) { isChanged = true; }
    void OnSwap() { hasSwapped = true; }
    void OnCommit();
    void Compare();
    void Write(const Counts& now);

    struct Close { void operator()(std::FILE* file) const { std::fclose(file); } };
    std::unique_ptr<std::FILE, Close> file;
    Counts written, seen;                                // the counts in the file; those of the last look at the open window
    bool isChanged = true, isMoving = false, hasSwapped = false, wasActing = false;
    int progress = 0, wasHealthy = 0;
};

}
