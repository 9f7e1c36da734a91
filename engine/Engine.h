#pragma once
// What nearly every class of a game needs.
#include "engine/base/Event.h"
#include "engine/base/Log.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Frame.h"
#include "engine/frame/Tween.h"
#include "engine/object/Content.h"
