#pragma once
#include "art/models/Kit.h"

namespace art {

// The joints of art/skeletons/NAME.json, enlarged by a factor. Each joint whose name ends with .l has a twin that ends with .r.
std::vector<Joint> ReadSkeleton(const std::string& name, float grow = 1);

}
