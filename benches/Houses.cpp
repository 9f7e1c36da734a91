#include "benches/Compare.h"
#include <cstdio>
#include <cstdlib>
#include <string>

// Lets art/balance/trial.py play whole nights at seven houses, and print their results. That takes a quarter of an hour on eight cores.
BENCH(houses)
{
    setenv("JOBS", "8", 0);
    int failures = 0;
    if (FILE* trial = popen("python3 -B art/balance/trial.py 1,5,10,20,30,39", "r"))
    {
        char line[512];
        while (std::fgets(line, sizeof line, trial))
        {
            std::printf("%s", line);
            std::fflush(stdout);
            failures += std::string(line).find("seed") != std::string::npos;
        }
        failures += pclose(trial) != 0 && !failures;
    }
    bench::Measure("nights that didn't end, or in which somebody stood idle", 0, "nights", failures);
}
