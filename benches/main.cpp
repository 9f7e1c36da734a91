#include "benches/Compare.h"
#include "engine/frame/Frame.h"

// bench [GROUP…]: runs the named groups, or all. Ends with 1 when a figure misses its limit.
int main(int argc, char** argv)
{
    engine::StartEngine();
    return bench::Run({argv + 1, argv + argc});
}
