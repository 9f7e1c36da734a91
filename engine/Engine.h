#pragma once
// Includes what nearly every class of a game needs: components and content, events, the log, time and tweens.
#include "engine/base/Event.h"
#include "engine/base/Log.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Frame.h"
#include "engine/frame/Tween.h"
#include "engine/object/Content.h"
