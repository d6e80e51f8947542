using System.Globalization;

namespace MorvaneWorld.Data;

/// <summary>Settings that can be overridden by the server's data.</summary>
public interface IConfigurable
{
    /// <summary>Applies all valid values. Others do not change.</summary>
    void Load(IReadOnlyDictionary<string, string> configuration);
}

/// <summary>Parses configuration values, independent of the system's culture.</summary>
internal static class ConfigurationValues
{
    public static int Int(this IReadOnlyDictionary<string, string> values, string key, int current) =>
        values.TryGetValue(key, out var text) && int.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : current;

    public static long Long(this IReadOnlyDictionary<string, string> values, string key, long current) =>
        values.TryGetValue(key, out var text) && long.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : current;

    public static float Float(this IReadOnlyDictionary<string, string> values, string key, float current) =>
        values.TryGetValue(key, out var text) && float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value)
            ? value
            : current;

    /// <summary>True for 1, false for every other number.</summary>
    public static bool Flag(this IReadOnlyDictionary<string, string> values, string key, bool current) =>
        values.Int(key, current ? 1 : 0) == 1;
}
