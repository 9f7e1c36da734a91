/*
 * Declares the one call that registers the game's services in order.
 */
#pragma once

namespace run {

void BindServices();

}
