using System.Text.Json;

namespace MorvaneWorld.Core;

/// <summary>
/// The enabled log groups, read once from a small file in the folder "data". Groups that it does not list are disabled.
/// </summary>
public sealed class MWLoggerSettings
{
    public const string MW_DEBUG_DEFINE_SYMBOL = "MW_DEBUG";
    public const string SETTINGS_FILE_NAME = "mw_logger_settings";

    private readonly Dictionary<string, bool> groups;

    public MWLoggerSettings(string? json = null) =>
        groups = json is null ? [] : JsonSerializer.Deserialize<Document>(json)?._loggerGroups ?? [];

    /// <summary>A damaged file is ignored.</summary>
    public static MWLoggerSettings Load()
    {
        var path = Path.Combine(AppContext.BaseDirectory, "data", SETTINGS_FILE_NAME + ".json");
        try
        {
            return new MWLoggerSettings(File.Exists(path) ? File.ReadAllText(path) : null);
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Exception(exception, $"reading {SETTINGS_FILE_NAME}");
            return new MWLoggerSettings();
        }
    }

    /// <summary>Null if the group is not listed.</summary>
    public bool? CanLogGroup(MWLoggerGroup group) =>
        groups.TryGetValue(group.ToString(), out var active) ? active : null;

    public void SetGroupActive(MWLoggerGroup group, bool active) => groups[group.ToString()] = active;

    public void ToggleAll(bool active)
    {
        foreach (var group in Enum.GetValues<MWLoggerGroup>())
            SetGroupActive(group, active);
    }

    public override bool Equals(object? obj) =>
        obj is MWLoggerSettings other
        && groups.Count == other.groups.Count
        && groups.All(pair => other.groups.TryGetValue(pair.Key, out var active) && active == pair.Value);

    public override int GetHashCode() => groups.Count;

    private sealed record Document(Dictionary<string, bool>? _loggerGroups);
}
