#pragma once
#include <string>

namespace engine {

// Workers make ready what the interface is drawn from, while a window opens.
void ReadInterfaceAhead();
// Workers read the models that a content file names, so that whoever loads its objects next finds them.
void ReadModelsAhead(const std::string& path);

}
