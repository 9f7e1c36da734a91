#include "engine/picture/Quads.h"

namespace engine {

static std::vector<Quads*>& all = *new std::vector<Quads*>;              // some end after main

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

std::vector<Quads*> Quads::All()
{
    std::vector<Quads*> sorted = all;
    std::stable_sort(sorted.begin(), sorted.end(), [](const Quads* a, const Quads* b) {
        return a->order != b->order ? a->order < b->order : a->depth < b->depth;
    });
    return sorted;
}

}
