#pragma once
#include <string>

namespace engine {

// A program of the graphics card. Throws what the card says when it can't be made.
unsigned LinkProgram(const std::string& defines, const char* common, const char* vertex, const char* fragment);

}
