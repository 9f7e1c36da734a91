#include "benches/Compare.h"
#include "engine/frame/Frame.h"

// bench [--slack N] [GROUP…]: runs the named groups, or all. Ends with 1 when a figure misses its limit, which a busy machine gets N times.
int main(int argc, char** argv)
{
    engine::StartEngine();
    return bench::Run({argv + 1, argv + argc});
}
