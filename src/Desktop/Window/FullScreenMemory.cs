using MorvaneWorld.Engine.Files;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Desktop.Window;

/// <summary>
/// Remembers until the next start whether the player has chosen the full screen: by a file that exists as long. It belongs to this computer,
/// whichever account and world are played, and is needed before any of them is open.
/// </summary>
internal sealed class FullScreenMemory(string file)
{
    private bool? shown;

    public bool IsFull => File.Exists(file);

    /// <summary>To be called regularly. Only a change counts, so that a start with another size leaves the choice as it is.</summary>
    public void Note(bool isFull)
    {
        var isChanged = shown is { } before && before != isFull;
        shown = isFull;
        if (isChanged)
            SafeFile.Try(() => Save(isFull), "whether the game fills the screen");
    }

    private void Save(bool isFull)
    {
        if (isFull)
            PrivateFolder.CreateFile(file, FileMode.OpenOrCreate).Dispose();
        else
            File.Delete(file);
    }
}
