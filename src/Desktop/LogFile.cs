using System.Globalization;
using System.Reflection;
using System.Runtime.InteropServices;
using System.Text;
using System.Text.RegularExpressions;
using MorvaneWorld.Core;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Desktop;

/// <summary>
/// Writes what went wrong to "log.txt" in the data folder, for players who ask for help. Several starts share the file, because a player
/// starts the game again after a crash. Each entry is written once a start, so a fault of every frame does not hide the others.
/// </summary>
internal sealed partial class LogFile : IDisposable
{
    /// <summary>In characters. A longer file is renamed, and replaces the one before it. One start does not write more either.</summary>
    public const int MaxLength = 256 * 1024;

    private readonly DataFolder folder;
    private readonly Lock gate = new();
    private readonly HashSet<string> known = [];

    /// <summary>Its name is often that of the player.</summary>
    private readonly string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);

    /// <summary>The first lines of each start, and of each file.</summary>
    private string about = "";
    private bool hasBegun;

    /// <summary>Servers of friends, which the player should not pass on.</summary>
    private Regex hosts = IpAddress();
    private int length;

    public LogFile(DataFolder folder)
    {
        this.folder = folder;
        Describe($"Morvane World {Version}, {RuntimeInformation.OSDescription}, {RuntimeInformation.FrameworkDescription} "
            + RuntimeInformation.ProcessArchitecture);
        Log.Written += Write;
        AppDomain.CurrentDomain.UnhandledException += WriteCrash;
        TaskScheduler.UnobservedTaskException += LogUnobserved;
    }

    public string Path => folder.File("log.txt");

    /// <summary>With the commit, if it was built from a repository.</summary>
    private static string Version =>
        typeof(LogFile).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()!.InformationalVersion;

    /// <summary>Adds a line about the computer, written with the next entry at the latest.</summary>
    public void Describe(string line)
    {
        lock (gate)
        {
            line = Stamp(line);
            if (hasBegun)
                Append(line);
            about += line;
        }
    }

    /// <summary>Later entries do not name this server.</summary>
    public void Hide(string host) =>
        hosts = new Regex($@"\b{Regex.Escape(host)}\b|{hosts}", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant);

    /// <summary>Not called by a start that only shows the window of a running game.</summary>
    public void Begin()
    {
        lock (gate)
            Append("");
    }

    public void Dispose()
    {
        Log.Written -= Write;
        AppDomain.CurrentDomain.UnhandledException -= WriteCrash;
        TaskScheduler.UnobservedTaskException -= LogUnobserved;
    }

    private static void LogUnobserved(object? sender, UnobservedTaskExceptionEventArgs unobserved) =>
        Log.Exception(unobserved.Exception, "a task that nothing waited for");

    private void Write(LogEntry entry)
    {
        // Info lines are for developers, and some contain what belongs to the player alone.
        if (entry.Level != LogLevel.Info)
            Write(entry.ToString());
    }

    private void WriteCrash(object sender, UnhandledExceptionEventArgs crash)
    {
        length = 0;
        Write($"The game ended with an error: {crash.ExceptionObject}");
    }

    private void Write(string entry)
    {
        lock (gate)
        {
            if (length > MaxLength || !known.Add(entry))
                return;
            length += entry.Length;
            Append(Stamp(WithoutPrivateParts(entry)));
        }
    }

    /// <summary>The file is closed after each entry, so that players can attach it while the game runs, and two games can share it.</summary>
    private void Append(string text)
    {
        try
        {
            PrivateFolder.Create(folder.Path);
            if (new FileInfo(Path) is { Exists: true, Length: > MaxLength })
                File.Move(Path, folder.File("log.previous.txt"), overwrite: true);
            using var file = PrivateFolder.CreateFile(Path, FileMode.Append);
            file.Write(Encoding.UTF8.GetBytes(hasBegun && file.Position > 0 ? text : about + text));
            hasBegun = true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // The game can go on without it.
        }
    }

    private string WithoutPrivateParts(string entry) =>
        hosts.Replace(home.Length > 1 ? entry.Replace(home, "~", StringComparison.Ordinal) : entry, "HOST");

    private static string Stamp(string line) =>
        string.Create(CultureInfo.InvariantCulture, $"{DateTime.UtcNow:u} {line}{Environment.NewLine}");

    [GeneratedRegex(@"\b\d{1,3}(\.\d{1,3}){3}\b|\[[\da-f.:%]*:[\da-f.:%]*\]", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex IpAddress();
}
