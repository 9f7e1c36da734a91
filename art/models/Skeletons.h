#pragma once
#include "art/models/Kit.h"

namespace art {

// The joints of art/skeletons/NAME.json, grown by a factor. Those ending in .l have a twin .r.
std::vector<Joint> ReadSkeleton(const std::string& name, float grow = 1);

}
