namespace MorvaneWorld.Platform;

/// <summary>A file in the data folder that exists while the program runs. If it exists at the start, the previous run crashed.</summary>
public sealed class CrashMarker
{
    private CrashMarker(Host host, string path)
    {
        try
        {
            IsSet = File.Exists(path);
            PrivateFolder.CreateFile(path, FileMode.OpenOrCreate).Dispose();
            host.Ended += () => File.Delete(path);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The crash marker cannot be written, so a crash of this run would not be reported: {exception.Message}");
        }
    }

    /// <summary>Whether the previous run crashed.</summary>
    public bool IsSet { get; set; }

    /// <summary>Shared by all games of the program, so that a restart of the game does not count as a crash.</summary>
    public static CrashMarker Of(Host host, DataFolder folder)
    {
        if (!host.KeptOnRestart.TryGetValue(typeof(CrashMarker), out var marker))
            host.KeptOnRestart.Add(typeof(CrashMarker), marker = new CrashMarker(host, folder.File("running")));
        return (CrashMarker)marker;
    }
}
