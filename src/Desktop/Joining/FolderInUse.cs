using MorvaneWorld.Core;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Desktop;

/// <summary>
/// Keeps a second game from playing the same player. A later start with the same folder passes its link to this game and ends.
/// </summary>
internal sealed class FolderInUse : IDisposable
{
    private readonly FileStream occupied;
    private readonly SingleInstancePipe pipe;

    /// <param name="received">Called on other threads, with an empty text if the other start had no link.</param>
    /// <exception cref="IOException">Another game uses the folder.</exception>
    public FolderInUse(DataFolder folder, Func<string, Task> received)
    {
        Folder = folder;
        try
        {
            // Whoever can read this file can lock it.
            occupied = PrivateFolder.CreateFile(folder.File("playing"), FileMode.OpenOrCreate);
        }
        catch (IOException exception)
        {
            throw new IOException($"Another game uses {folder.Path}.", exception);
        }

        pipe = new SingleInstancePipe(folder.Path, received);
    }

    public DataFolder Folder { get; }

    public void Dispose()
    {
        pipe.Dispose();
        occupied.Dispose();
    }
}
