#include "benches/Compare.h"
#include "engine/frame/Frame.h"

// bench [--slack N] [GROUP…]: runs the named groups, or all. Ends with status 1 when a value is above its limit. For busy machines, N multiplies all limits.
int main(int argc, char** argv)
{
    engine::StartEngine();
    return bench::Run({argv + 1, argv + argc});
}
