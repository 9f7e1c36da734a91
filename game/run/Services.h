#pragma once

namespace run {

// Binds every service of the game, in the order of their start.
void BindServices();

}
