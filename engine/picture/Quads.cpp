#include "engine/picture/Quads.h"

namespace engine {

static std::vector<Quads*>& all = *new std::vector<Quads*>;              // never destroyed, since some quads end after main

Quads::Quads()
{
    all.push_back(this);
    PictureChanged();
}

Quads::~Quads()
{
    std::erase(all, this);
    PictureChanged();
}

void Quads::Changed(size_t from, size_t to)
{
    if (changedFrom >= changedTo)
    {
        changedFrom = from;
        changedTo = to;
    }
    else
    {
        changedFrom = std::min(changedFrom, from);
        changedTo = std::max(changedTo, to);
    }
    PictureChanged();
}

// Called for each picture, so it doesn't use std::stable_sort, which allocates memory.
const std::vector<Quads*>& Quads::All()
{
    static std::vector<Quads*>& sorted = *new std::vector<Quads*>;
    sorted = all;
    auto isBefore = [](const Quads* a, const Quads* b) { return a->order != b->order ? a->order < b->order : a->depth < b->depth; };
    for (auto next = sorted.begin(); next != sorted.end(); ++next)
        std::rotate(std::upper_bound(sorted.begin(), next, *next, isBefore), next, next + 1);
    return sorted;
}

}
