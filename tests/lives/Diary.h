#pragma once
#include "engine/base/OrderedMap.h"
#include <string>

namespace lives {

using namespace engine;

// What somebody remembers of a life, also after the game was killed: it lies beside the save.
class Diary
{
public:
    Diary();
    // How long the life has lasted, over all runs.
    double Minutes() const;
    // How long it has lasted is written down now and then.
    void Remember();
    // It has happened once more.
    void Note(const std::string& what);
    int Times(const std::string& what) const;
    // So many seconds of this run went by with it.
    void Spend(const std::string& habit, double seconds) { spent[habit] += seconds; }
    // As a table: when each thing happened first, and how often in all.
    void Print();

private:
    struct Entry { double first = 0; int times = 0; };
    void Save();

    OrderedMap<std::string, Entry> entries;
    OrderedMap<std::string, double> spent;
    double saved = 0;
    double before = 0, start;                            // minutes of earlier runs; seconds
};

}
