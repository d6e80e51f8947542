using System.Diagnostics;

namespace MorvaneWorld.Core;

/// <summary>
/// Notes for developers, grouped by area. Calls vanish from builds without the symbol MW_DEBUG.
/// </summary>
public static class MWLogger
{
    private static readonly Lazy<MWLoggerSettings> Settings = new(MWLoggerSettings.Load);

    [Conditional(MWLoggerSettings.MW_DEBUG_DEFINE_SYMBOL)]
    public static void Log(MWLoggerGroup group, string message) => Write(Settings.Value, MWLoggerTags.Log, group, message);

    [Conditional(MWLoggerSettings.MW_DEBUG_DEFINE_SYMBOL)]
    public static void LogWarning(MWLoggerGroup group, string message) =>
        Write(Settings.Value, MWLoggerTags.Warning, group, message);

    [Conditional(MWLoggerSettings.MW_DEBUG_DEFINE_SYMBOL)]
    public static void LogError(MWLoggerGroup group, string message) =>
        Write(Settings.Value, MWLoggerTags.Error, group, message);

    public static void Write(MWLoggerSettings settings, MWLoggerTags tag, MWLoggerGroup group, string message)
    {
        if (settings.CanLogGroup(group) == true)
            Engine.Log.Info($"#{tag} | -{group} | {message}");
    }
}

public enum MWLoggerTags
{
    Log = 0,
    Warning = 1,
    Error = 2,
}
