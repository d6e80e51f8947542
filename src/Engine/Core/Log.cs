using System.Text.RegularExpressions;

namespace MorvaneWorld.Engine;

public enum LogLevel
{
    Info,
    Warning,
    Error,
    Exception,
}

public readonly record struct LogEntry(LogLevel Level, string Message, Exception? Exception = null)
{
    public override string ToString() =>
        Exception is null ? $"{Level}: {Message}" : $"{Level}: {Message}{Environment.NewLine}{Exception}";
}

/// <summary>
/// The log of the whole program. Writes to standard error unless a listener is set on the current thread: a test collects the lines of its
/// own game this way while others run in parallel.
/// </summary>
public static partial class Log
{
    [ThreadStatic]
    private static Action<LogEntry>? listener;

    /// <summary>Receives every entry of every thread, for example to write a log file.</summary>
    public static event Action<LogEntry>? Written;

    /// <summary>Whether info lines are printed too.</summary>
    public static bool ShowsInfo { get; set; }

    public static void Info(string message) => Write(new(LogLevel.Info, message));

    public static void Warning(string message) => Write(new(LogLevel.Warning, message));

    public static void Error(string message) => Write(new(LogLevel.Error, message));

    public static void Exception(Exception exception, string where) => Write(new(LogLevel.Exception, where, exception));

    /// <summary>Writes a line to standard error, which fails without a terminal, or if it is a file on a full disk.</summary>
    public static void Print(string line)
    {
        try
        {
            Console.Error.WriteLine(Clean(line));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // Nobody reads it, and the program can go on.
        }
    }

    /// <summary>
    /// Replaces characters that a terminal obeys, or that turn text around, because some texts come from the servers or files of others. The
    /// further lines of an entry begin with a mark, except those of a stack, so that none looks like another entry or is one in another file.
    /// </summary>
    public static string Clean(string entry) =>
        Unclean().Replace(entry.ReplaceLineEndings(), static found => found.Value == "\n" ? "\n| " : "\uFFFD");

    /// <summary>Prints the message alone, for an error that the player can understand. The log file also gets its stack.</summary>
    public static void Failure(Exception exception)
    {
        Written?.Invoke(new(LogLevel.Error, "the player sees this message", exception));
        Print(exception.Message);
    }

    /// <summary>Sends this thread's entries to <paramref name="to"/> until the result is disposed.</summary>
    public static IDisposable Listen(Action<LogEntry> to)
    {
        var before = listener;
        listener = to;
        return new ActionDisposable(() => listener = before);
    }

    private static void Write(LogEntry entry)
    {
        Written?.Invoke(entry);
        if (listener is { } own)
            own(entry);
        else if (entry.Level != LogLevel.Info || ShowsInfo)
            Print(entry.ToString());
    }

    [GeneratedRegex(@"\n(?!   at |$)|[\p{Cc}\u061C\u200E\u200F\u202A-\u202E\u2066-\u2069-[\t\r\n]]")]
    private static partial Regex Unclean();
}
