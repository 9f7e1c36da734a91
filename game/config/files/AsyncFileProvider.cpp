/*
 * Carries a download from its request to its handlers. StartTask turns a task into a web request
 * and keeps it in _active; Update then looks at each transfer, and Check reports progress, an
 * error or the result. Texts and bytes arrive in memory, while files, pictures and sounds go to
 * the device first. Handlers run in the middle of this and may start further downloads, so _active
 * can grow while one of them is called.
 */
#include "game/config/files/AsyncFileProvider.h"
#include "engine/storage/Files.h"
#include <filesystem>

namespace config {

namespace {
// Calls a handler. When it throws, that is logged, and the download ends all the same.
template<class... Args> void Tell(const Handler<Args...>& handler, const std::type_identity_t<Args>&... args)
{
    try { handler(args...); }
    catch (...) { LogFailure(handler.Owner(), "the answer to a download"); }
}
// Pictures and sounds are read from files. These have temporary names until they have been read.
bool IsMedia(const DownloadTask& task) { return task.Type == HandlerTypes::Texture || task.Type == HandlerTypes::AudioClip; }
// The suffix keeps a picture or sound that is already stored intact until the new one has been
// read.
std::string FileOf(const DownloadTask& task) { return UidResolver::GetPath(task.uid, DownloadSources::LocalFile) + (IsMedia(task) ? ".loading" : ""); }
}

std::string AsyncFileProvider::GetUrl(const DownloadTask& task) const
{
    // With CachedWWW a stored file is loaded through its file address, and without one the source
    // becomes RemoteWWW. Other sources pass unchanged.
    bool isKept = task.Source == DownloadSources::CachedWWW && _syncFileProvider.Exists(task.uid);
    bool isRemote = task.Source == DownloadSources::CachedWWW && !isKept;
    return UidResolver::GetPath(task.uid, isRemote ? DownloadSources::RemoteWWW : task.Source);
}

void AsyncFileProvider::StartTask(DownloadTask task)
{
    WebRequest request;
    try
    {
        // Address and file are found before anything is sent: a uid that leads out of the data
        // folder ends here with OnError, and takes up no place in _active.
        request.url = GetUrl(task);
        if (task.Type == HandlerTypes::File || IsMedia(task))
            request.file = FileOf(task);
    }
    catch (const FileError& error) { return Tell(task.OnError, task.uid, error.what()); }
    request.headers = {{"keep-alive", "timeout=5, max=1000"}};
    request.timeout = float(task.Timeout);
    if (task.Type == HandlerTypes::Text)
        request.read = ReadAsText;

    // Each download has its own place on the heap, so this pointer stays valid when a handler adds
    // others and the vector moves its elements.
    AsyncDownloadTask* running = _active.emplace_back(new AsyncDownloadTask{std::move(task), Send(std::move(request))}).get();
    // A transfer may be done at once. It is erased by its pointer, as handlers may have added
    // others behind it.
    if (Check(*running))
        std::erase_if(_active, [running](auto& one) { return one.get() == running; });
}

void AsyncFileProvider::Update()
{
    for (size_t i = 0; i < _active.size();) // handlers may start new downloads, which are added at the end
        if (Check(*_active[i]))
            _active.erase(_active.begin() + ptrdiff_t(i));
        else
            i++;
}

bool AsyncFileProvider::Check(AsyncDownloadTask& running)
{
    const DownloadTask& task = running.task;
    if (!running.transfer.IsDone())
        Tell(task.OnProgress, task.uid, running.transfer.Progress());
    else if (const WebAnswer& answer = running.transfer.Answer(); answer.result != WebResult::Success)
        Tell(task.OnError, task.uid, answer.error);
    else
        Complete(running);
    return running.transfer.IsDone();
}
void AsyncFileProvider::Complete(AsyncDownloadTask& running)
{
    const DownloadTask& task = running.task;
    if (task.Type == HandlerTypes::File)
        return Tell(task.OnCache, task.uid);
    if (IsMedia(task))
        return CompleteMedia(task);
    const std::string& body = running.transfer.Answer().body;
    // Saving comes before OnDownload; when it fails, the bytes are delivered all the same.
    if (task.NeedSave)
        _syncFileProvider.Save(task.uid, body);
    Tell(task.OnDownload, task.uid, body);
}
void AsyncFileProvider::CompleteMedia(const DownloadTask& task)
{
    std::string file = FileOf(task), error;
    std::shared_ptr<Texture> texture;
    SoundData clip;
    try
    {
        if (task.Type == HandlerTypes::AudioClip)
            clip = ReadSound(file);
        else if (!(texture = ReadTexture(file)))
            error = file + " is no picture";
    }
    catch (const std::exception& failure) { error = failure.what(); }
    // Only a file that could be read replaces the stored one, otherwise the temporary one is
    // removed. The error code keeps a failed rename or removal from throwing, so that a handler is
    // still called.
    std::error_code ignored;
    if (task.NeedSave && error.empty())
        std::filesystem::rename(file, UidResolver::GetPath(task.uid, DownloadSources::LocalFile), ignored);
    else
        std::filesystem::remove(file, ignored);

    // No texture and no error means a sound, since a picture that couldn't be read has set the
    // error.
    if (!error.empty())
        Tell(task.OnError, task.uid, error);
    else if (texture)
        Tell(task.OnTexture, task.uid, texture);
    else
        Tell(task.OnAudioClip, task.uid, clip);
}

}
