#include "engine/picture/Quads.h"

namespace engine {

static std::vector<Quads*> all;
static uint32_t changes = 0;

Quads::Quads()
{
    all.push_back(this);
    version = ++changes;
}

Quads::~Quads()
{
    std::erase(all, this);
    changes++;
}

void Quads::Changed(size_t from, size_t to)
{
    if (changedFrom >= changedTo) changedFrom = from, changedTo = to;
    else changedFrom = std::min(changedFrom, from), changedTo = std::max(changedTo, to);
    version = ++changes;
}

std::vector<Quads*> Quads::All()
{
    std::vector<Quads*> sorted = all;
    std::stable_sort(sorted.begin(), sorted.end(), [](const Quads* a, const Quads* b) { return a->order < b->order; });
    return sorted;
}

uint32_t Quads::ChangeCount() { return changes; }

}
