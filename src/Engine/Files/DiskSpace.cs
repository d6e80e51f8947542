namespace MorvaneWorld.Engine.Files;

/// <summary>Limits what caches write.</summary>
public static class DiskSpace
{
    /// <summary>In bytes. Caches leave them free, so that the game can still be saved.</summary>
    private const long RoomForOthers = 100 << 20;

    /// <summary>How many more bytes a cache may write into a folder. Negative if the disk is almost full.</summary>
    public static long ForCaches(string folder)
    {
        try
        {
            return new DriveInfo(folder).AvailableFreeSpace - RoomForOthers;
        }
        catch (ArgumentException)
        {
            // A network folder without a drive letter.
            return int.MaxValue;
        }
    }
}
