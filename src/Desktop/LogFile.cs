using System.Globalization;
using System.Reflection;
using System.Runtime.InteropServices;
using System.Text;
using System.Text.RegularExpressions;
using MorvaneWorld.Core;
using MorvaneWorld.Engine.Files;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Desktop;

/// <summary>
/// Writes what went wrong to "log.txt" in the data folder, for players who ask for help. Several starts share the file, because a player
/// starts the game again after a crash. Each entry is written once a start, so a fault of every frame does not hide the others.
/// </summary>
internal sealed partial class LogFile : IDisposable
{
    /// <summary>A start shortens a longer file, and does not write more either.</summary>
    public const int MaxLength = 256 * 1024;

    private readonly Lock gate = new();
    private readonly HashSet<string> known = [];

    /// <summary>Its name is often that of the player.</summary>
    private readonly string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);

    private Regex secrets = KnownSecrets();
    private string unwritten = "";
    private int length;

    public LogFile(DataFolder folder)
    {
        Path = folder.File("log.txt");
        SafeFile.Try(Shorten, Path);
        Describe($"Morvane World {Version}, {RuntimeInformation.OSDescription}, {RuntimeInformation.FrameworkDescription} "
            + RuntimeInformation.ProcessArchitecture);
        Log.Written += Write;
        TaskScheduler.UnobservedTaskException += LogUnobserved;
    }

    public string Path { get; }

    /// <summary>With the commit, if it was built from a repository.</summary>
    private static string Version =>
        typeof(LogFile).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()!.InformationalVersion;

    /// <summary>Adds a line about the computer.</summary>
    public void Describe(string line)
    {
        lock (gate)
            Append(line);
    }

    /// <summary>Later entries do not contain this name, such as that of a friend's server.</summary>
    public void Hide(string name)
    {
        // An empty one would be found at each end of all words.
        if (name.Length > 0)
            secrets = new Regex($@"(?<!\w){Regex.Escape(name)}(?!\w)|{secrets}", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant);
    }

    /// <summary>Always written, however much there is already.</summary>
    public void WriteCrash(object exception)
    {
        length = 0;
        Write($"The game ended with an error: {exception}");
    }

    public void Dispose()
    {
        Log.Written -= Write;
        TaskScheduler.UnobservedTaskException -= LogUnobserved;
    }

    private static void LogUnobserved(object? sender, UnobservedTaskExceptionEventArgs unobserved)
    {
        // The game no longer waits for a download that takes too long, so its end is no fault.
        if (unobserved.Exception.InnerException is not (HttpRequestException or TimeoutException))
            Log.Exception(unobserved.Exception, "a task that nothing waited for");
    }

    /// <summary>Keeps the end of the file, where the last crash is.</summary>
    private void Shorten()
    {
        PrivateFolder.Detach(Path);
        if (new FileInfo(Path) is { Exists: true, Length: > MaxLength })
            SafeFile.Write(Path, File.ReadAllBytes(Path).AsSpan(^(MaxLength / 2)..));
    }

    private void Write(LogEntry entry)
    {
        // Info lines are for developers, and some contain what belongs to the player alone.
        if (entry.Level != LogLevel.Info)
            Write(entry.ToString());
    }

    private void Write(string entry)
    {
        lock (gate)
        {
            if (length > MaxLength || !known.Add(entry))
                return;
            length += entry.Length;
            entry = secrets.Replace(entry, "***");
            Append(home.Length > 1 ? entry.Replace(home, "~", StringComparison.Ordinal) : entry);
        }
    }

    /// <summary>The file is closed after each entry, so that players can attach it while the game runs.</summary>
    private void Append(string entry)
    {
        unwritten += string.Create(CultureInfo.InvariantCulture, $"{DateTime.UtcNow:u} {Log.Clean(entry)}{Environment.NewLine}");
        try
        {
            PrivateFolder.Create(System.IO.Path.GetDirectoryName(Path)!);
            using var file = PrivateFolder.CreateFile(Path, FileMode.Append);
            file.Write(Encoding.UTF8.GetBytes(unwritten));
            unwritten = "";
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // The game can go on. The next entry tries again.
        }
    }

    /// <summary>Addresses of servers, folders that are named by one, map files in the names of their tiles, and unreadable messages.</summary>
    [GeneratedRegex(
        @"\b\d{1,3}(\.\d{1,3}){3}\b|\[[\da-f.:%]*:[\da-f.:%]*\]|(?<=[\\/]servers[\\/])[\w.-]+_\d+"
        + @"|\b\w+(?=-\w+-\w+\.tiles)|(?<=_bb_)[\d,#]+",
        RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex KnownSecrets();
}
