namespace MorvaneWorld.Protocol;

public enum StorageEventKind
{
    /// <summary>A damaged file was set aside and replaced by its last good copy.</summary>
    Restored,

    /// <summary>A damaged file was set aside and no good copy exists.</summary>
    Lost,

    /// <summary>The same for the game's settings, which also hold who is signed in.</summary>
    SettingsLost,

    DiskFull,
    NotWritable,

    /// <summary>Saving works again after <see cref="DiskFull"/> or <see cref="NotWritable"/>.</summary>
    Writable,
}

/// <summary>Something happened to saved data that the player has to be told. Raised by the game and by a server in its process.</summary>
/// <param name="Path">The damaged file, or the folder that cannot be written.</param>
public sealed record StorageEvent(StorageEventKind Kind, string Path)
{
    /// <summary>For logs and terminals; the window shows a translated text.</summary>
    public override string ToString() => Kind switch
    {
        StorageEventKind.Restored => $"{Path} was damaged. It was set aside and replaced by its last good copy.",
        StorageEventKind.Lost or StorageEventKind.SettingsLost => $"{Path} was damaged and has no good copy. It was set aside.",
        StorageEventKind.DiskFull => $"Nothing can be saved in {Path}: the disk is full.",
        StorageEventKind.NotWritable => $"Nothing can be saved in {Path}: the folder is read-only, or its disk is full or failing.",
        _ => $"Saving in {Path} works again.",
    };
}
