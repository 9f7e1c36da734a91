#include "tests/lives/Diary.h"
#include "tests/lives/Toll.h"
#include "engine/base/Text.h"
#include "engine/frame/Clock.h"
#include "engine/storage/Files.h"
#include <cstdio>

namespace lives {

static constexpr const char* File = "diary.txt";

Diary::Diary() : start(UnscaledTime())
{
    if (!DataFolder().Has(File))
        return;
    // The minutes so far, then a line for each thing: first minute, times, what.
    for (const std::string& line : Split(DataFolder().Read(File), '\n'))
        if (std::vector<std::string> parts = Split(line, '\t'); parts.size() == 3)
            entries[parts[2]] = {ParseDouble(parts[0]).value_or(0), ParseInt(parts[1]).value_or(1)};
        else if (!line.empty())
            before = ParseDouble(line).value_or(0);
}
double Diary::Minutes() const { return before + (UnscaledTime() - start) / 60; }

void Diary::Remember()
{
    if (Minutes() - saved > 0.1)
        Save();
}
void Diary::Note(const std::string& what)
{
    Entry& entry = entries[what];
    if (entry.times++ == 0)
    {
        entry.first = Minutes();
        std::printf("%6.1f  %s\n", entry.first, what.c_str());
        std::fflush(stdout);
    }
    Save();
}
int Diary::Times(const std::string& what) const
{
    auto found = entries.find(what);
    return found == entries.end() ? 0 : found->second.times;
}

void Diary::Save()
{
    Toll::Thinking writing;
    saved = Minutes();
    std::string text = Format("{0:0.000}\n", Minutes());
    for (const auto& [what, entry] : entries)
        text += Format("{0:0.000}\t{1}\t{2}\n", entry.first, entry.times, what);
    DataFolder().Write(File, text);
}
void Diary::Print()
{
    Save();
    std::printf("after %.0f minutes:\n", Minutes());
    for (const auto& [what, entry] : entries)
        if (entry.times > 1)
            std::printf("%6.1f  %s, %d times\n", entry.first, what.c_str(), entry.times);
    std::printf("how it was spent, in minutes:\n");
    for (const auto& [habit, seconds] : spent)
        std::printf("%6.1f  %s\n", seconds / 60, habit.c_str());
    std::fflush(stdout);
}

}
