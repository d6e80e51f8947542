/*
 * Filters developer messages by group and writes those of enabled groups to the engine log. Log,
 * LogWarning and LogError pass the shared settings to Write, which checks the group; for an
 * interpolated Log message, GroupMessage has already made the same check before any text is built.
 */
using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace MorvaneWorld.Core;

/// <summary>
/// Logs messages for developers by group. Calls are compiled only with the symbol MW_DEBUG, and interpolated messages are formatted only if
/// their group is enabled.
/// </summary>
public static class MWLogger
{
    /// <summary>
    /// Loaded at the first use and then kept, so a later change to the file has no effect until the
    /// next start.
    /// </summary>
    private static readonly Lazy<MWLoggerSettings> Settings = new(MWLoggerSettings.Load);

    [Conditional(MWLoggerSettings.MW_DEBUG_DEFINE_SYMBOL)]
    public static void Log(MWLoggerGroup group, string message) => Write(Settings.Value, MWLoggerTags.Log, group, message);

    /// <summary>
    /// Interpolated strings choose this overload. The group goes to the constructor of
    /// GroupMessage, and if that sets isWanted to false, the Append calls and the expressions
    /// inside the braces are skipped, so nothing may depend on their side effects.
    /// </summary>
    [Conditional(MWLoggerSettings.MW_DEBUG_DEFINE_SYMBOL)]
    public static void Log(MWLoggerGroup group, [InterpolatedStringHandlerArgument(nameof(group))] ref GroupMessage message)
    {
        if (message.IsWanted)
            Write(Settings.Value, MWLoggerTags.Log, group, message.ToStringAndClear());
    }

    [Conditional(MWLoggerSettings.MW_DEBUG_DEFINE_SYMBOL)]
    public static void LogWarning(MWLoggerGroup group, string message) =>
        Write(Settings.Value, MWLoggerTags.Warning, group, message);

    [Conditional(MWLoggerSettings.MW_DEBUG_DEFINE_SYMBOL)]
    public static void LogError(MWLoggerGroup group, string message) =>
        Write(Settings.Value, MWLoggerTags.Error, group, message);

    public static void Write(MWLoggerSettings settings, MWLoggerTags tag, MWLoggerGroup group, string message)
    {
        // Null, for an unlisted group, counts as disabled. An enabled group gives, for example,
        // "#Warning | -Fight | text".
        if (settings.CanLogGroup(group) == true)
            Engine.Log.Info($"#{tag} | -{group} | {message}");
    }

    [InterpolatedStringHandler]
    public ref struct GroupMessage
    {
        private DefaultInterpolatedStringHandler text;

        public GroupMessage(int literalLength, int formattedCount, MWLoggerGroup group, out bool isWanted)
        {
            IsWanted = isWanted = Settings.Value.CanLogGroup(group) == true;
            if (isWanted)
                text = new(literalLength, formattedCount);
        }

        public bool IsWanted { get; }

        public void AppendLiteral(string value) => text.AppendLiteral(value);

        public void AppendFormatted<T>(T value) => text.AppendFormatted(value);

        public string ToStringAndClear() => text.ToStringAndClear();
    }
}

public enum MWLoggerTags
{
    Log = 0,
    Warning = 1,
    Error = 2,
}
