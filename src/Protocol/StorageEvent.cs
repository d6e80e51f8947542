namespace MorvaneWorld.Protocol;

public enum StorageEventKind
{
    /// <summary>A damaged file was renamed and replaced by its last valid copy.</summary>
    Restored,

    /// <summary>A file is missing, or was damaged and renamed, and there is no valid copy.</summary>
    Lost,

    /// <summary>Like <see cref="Lost"/>, for the game's settings, which include the signed-in account.</summary>
    SettingsLost,

    /// <summary>The players have signed in, but nobody is signed in on this computer.</summary>
    NeedsSignIn,

    /// <summary>There were two states of the players. The game goes on with one, and the other has got this name.</summary>
    SetAside,

    DiskFull,
    NotWritable,

    /// <summary>Saving works again after <see cref="DiskFull"/> or <see cref="NotWritable"/>.</summary>
    Writable,
}

/// <summary>A problem with saved data that the player has to know about. Raised by the game or by a server in its process.</summary>
/// <param name="Path">The damaged file, the one that was set aside, or the folder that cannot be written.</param>
public sealed record StorageEvent(StorageEventKind Kind, string Path)
{
    /// <summary>ENOSPC on Linux and macOS, ERROR_DISK_FULL on Windows.</summary>
    public static bool IsDiskFull(Exception error) => error is IOException && (error.HResult & 0xFFFF) is 28 or 112;

    /// <summary>For logs and terminals. The game shows a translated text.</summary>
    public override string ToString() => Kind switch
    {
        StorageEventKind.Restored => $"{Path} was missing, or it was damaged and has been set aside. It was replaced by its last good copy.",
        StorageEventKind.Lost or StorageEventKind.SettingsLost =>
            $"{Path} was missing, or it was damaged and has been set aside. There is no good copy.",
        StorageEventKind.NeedsSignIn => $"The players in {Path} had signed in. Only that opens them again.",
        StorageEventKind.SetAside => $"The players were found in two states, as after a restore. The one that is not used is now in {Path}.",
        StorageEventKind.DiskFull => $"Nothing can be saved in {Path}: the disk is full.",
        StorageEventKind.NotWritable =>
            $"Nothing can be saved in {Path}: the folder or a file in it cannot be written, or its disk is full or failing.",
        _ => $"Saving in {Path} works again.",
    };
}
