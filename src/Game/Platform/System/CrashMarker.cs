using MorvaneWorld.Core;

namespace MorvaneWorld.Platform;

/// <summary>A file that lies in the player's folder while the program runs. Found at a start, it tells of a crash.</summary>
public sealed class CrashMarker
{
    private const string FileName = "running";

    private CrashMarker(Host host, string path)
    {
        try
        {
            IsSet = File.Exists(path);
            File.WriteAllBytes(path, []);
            host.Quitting += () => File.Delete(path);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"A crash of this run cannot be noticed at the next start: {exception.Message}");
        }
    }

    /// <summary>The run before this one did not end by itself.</summary>
    public bool IsSet { get; set; }

    /// <summary>A game runs with this folder now, or has crashed in it.</summary>
    public static bool IsIn(DataFolder folder) => File.Exists(folder.File(FileName));

    /// <summary>One for the program: when only the game begins anew, nothing has crashed.</summary>
    public static CrashMarker Of(Host host, DataFolder folder)
    {
        if (!host.Lasting.TryGetValue(typeof(CrashMarker), out var marker))
            host.Lasting.Add(typeof(CrashMarker), marker = new CrashMarker(host, folder.File(FileName)));
        return (CrashMarker)marker;
    }
}
