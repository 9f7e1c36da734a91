#include "engine/input/Device.h"

namespace engine {

Device& ThisDevice()
{
    static Device device;
    return device;
}

}
