/*
 * Runs one routine that at the end of each frame updates the running downloads first, so that a
 * place they free can be filled from the queue at once.
 */
#include "game/config/files/FileLoader.h"

namespace config {

COMPONENT(LoadQueue)

void FileLoader::Initialize(Handler<> onInitialize)
{
    _routine.Stop();
    _routine = LoadQueue::Instance()->Start(UpdateQueue());
    onInitialize();
}

Routine FileLoader::UpdateQueue()
{
    while (true)
    {
        co_await EndOfFrame();
        _asyncFileProvider.Update();
        _priorityLoader.Update();
    }
}

}
