/*
 * Turns a uid into the place that a source stands for. Stored and shipped files share the local
 * name from GetLocal and differ only in the folder it is put in.
 */
#include "game/config/files/Uid.h"
#include "engine/storage/Files.h"
#include "engine/web/Link.h"

namespace config {

std::string UidResolver::GetLocal(const Uid& uid)
{
    std::string_view local = uid.FullUrl;
    if (size_t scheme = local.rfind("//"); scheme != local.npos)
        local.remove_prefix(scheme + 2);
    // What is left is cut after the first slash: host/maps/ becomes maps/, and then maps/db. A
    // bare name has no slash and stays as it is.
    if (size_t host = local.find('/'); host != local.npos)
        local.remove_prefix(host + 1);
    return std::string(local) + (local.empty() || local.ends_with('/') ? "db" : "");
}

std::string UidResolver::GetPath(const Uid& uid, DownloadSources sources)
{
    switch (sources)
    {
        case DownloadSources::LocalFile: return DataFolder().Of(GetLocal(uid));
        case DownloadSources::LocalWWW: case DownloadSources::CachedWWW: return FileLink(DataFolder().Of(GetLocal(uid)));
        case DownloadSources::StreamingWWW: return FileLink(Folder(ContentFolders().at(0)).Of(GetLocal(uid)));
        case DownloadSources::RemoteWWW: case DownloadSources::Other: return uid.FullUrl;
    }
    throw std::out_of_range("sources");
}

}
