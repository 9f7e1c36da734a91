#pragma once
#include "engine/Engine.h"

// The game sees the engine's names without a prefix.
using namespace engine;
