using SDL;
using static SDL.SDL3;

namespace Fallowmere.Runtime;

/// <summary>Pipes, sockets and devices lie in folders as files do, but whoever opens one may wait for ever.</summary>
public static class FileKind
{
    /// <summary>Neither a file nor a folder, nor a link to one.</summary>
    public static unsafe bool IsOther(string path)
    {
        SDL_PathInfo info;
        return SDL_GetPathInfo(path, &info) && info.type == SDL_PathType.SDL_PATHTYPE_OTHER;
    }
}
