using System.Globalization;

namespace MorvaneWorld.Data;

/// <summary>Something whose values the server's data may replace.</summary>
public interface IConfigurable
{
    /// <summary>Takes over every value that is named and can be read; the others stay as they are.</summary>
    void Load(IReadOnlyDictionary<string, string> configuration);
}

/// <summary>Reads single values, the same on every device.</summary>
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

    /// <summary>1 is yes, every other number is no.</summary>
    public static bool Flag(this IReadOnlyDictionary<string, string> values, string key, bool current) =>
        values.Int(key, current ? 1 : 0) == 1;
}
