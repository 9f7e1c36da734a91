#pragma once
#include <string>

namespace engine {

// Workers make ready what the interface is drawn from, while a window opens.
void ReadInterfaceAhead();
// Workers read the models that a content file and those that it leads to name, so that whoever loads its objects next finds them.
void ReadModelsAhead(const std::string& path);

}
