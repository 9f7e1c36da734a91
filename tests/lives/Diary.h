#pragma once
#include "engine/base/OrderedMap.h"
#include <string>

namespace lives {

using namespace engine;

// Remembers what has happened in a Life. It is kept in a file beside the save, so that it also outlasts a game that was killed.
class Diary
{
public:
    Diary();
    // How many minutes the life has lasted, all runs together.
    double Minutes() const;
    // Writes the length of the life into the file, now and then.
    void Remember();
    // Counts that something has happened.
    void Note(const std::string& what);
    int Times(const std::string& what) const;
    // Counts the seconds that a habit has taken in this run.
    void Spend(const std::string& habit, double seconds) { spent[habit] += seconds; }
    // Prints a table that says when each thing happened first, and how often it happened.
    void Print();

private:
    struct Entry { double first = 0; int times = 0; };
    void Save();

    OrderedMap<std::string, Entry> entries;
    OrderedMap<std::string, double> spent;
    double saved = 0;
    double before = 0, start;                            // minutes of earlier runs; the second in which this one began
};

}
