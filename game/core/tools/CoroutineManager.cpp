/*
 * Gives out the provider in use, falling back on the default one at the first call or after it was
 * set to none.
 */
#include "game/core/tools/CoroutineManager.h"

namespace core {

COMPONENT(DefaultCoroutineExecutionProvider)

ICoroutineExecutionProvider& CoroutineManager::Provider()
{
    if (!_provider)
        _provider = DefaultCoroutineExecutionProvider::Instance();
    return *_provider;
}

}
