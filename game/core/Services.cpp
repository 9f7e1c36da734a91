#include "game/config/files/FileLoader.h"
#include "game/config/remote/RemoteManager.h"
#include "game/core/Dependency.h"

namespace core {

// All services in the order of their start, with the names that analytics knows them by.
void Dependency::BindServices()
{
    Bind<config::FileLoader>("FileAsyncDownloader.FileLoader");
    Bind<config::RemoteManager>("Rizivade.Extensions.Remote.RemoteManager");
}

}
