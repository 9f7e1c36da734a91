#pragma once
#include "engine/base/Ref.h"
#include <cstdio>
#include <map>
#include <memory>

namespace player { class ContainerModel; class InventoryItem; }

namespace lives {

using namespace engine;

// Counts all that lies in boxes, bags and bodies, each time before the save is written, and writes that down beside it.
// So a run that begins after a kill can tell whether anything was lost or doubled but the last moment.
// One lasts until the end of a run, since the save is written until then.
// What goes from one side of an open window to the other must never change how much there is, unless it was a swap.
class Ledger : public Mortal
{
public:
    // Compares what the save has with what there was at last. Differences are errors in the log.
    Ledger();

private:
    using Counts = std::map<int, int>;                   // pieces of each thing, by its id; -1: how far the player is
    static Counts Count(bool withPlaces);
    void OnChange(player::ContainerModel&, int, player::InventoryItem&) { isChanged = true; }
    void OnSwap() { hasSwapped = true; }
    void OnCommit();
    void Compare();
    void Write(const Counts& now);

    struct Close { void operator()(std::FILE* file) const { std::fclose(file); } };
    std::unique_ptr<std::FILE, Close> file;
    Counts written, seen;                                // what the file has; what there was when the open window was last looked at
    bool isChanged = true, isMoving = false, hasSwapped = false;
    int progress = 0, wasHealthy = 0;
};

}
