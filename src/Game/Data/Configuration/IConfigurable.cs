using System.Globalization;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace MorvaneWorld.Data;

/// <summary>Settings that can be overridden by the server's data.</summary>
public interface IConfigurable
{
    /// <summary>Applies all valid values. Others do not change.</summary>
    void Load(IReadOnlyDictionary<string, string> configuration);
}

internal static class ConfigurationValues
{
    /// <summary>
    /// Sets each property whose key has a valid value. The key is the property's name in the given style, if no attribute says otherwise.
    /// </summary>
    public static void SetIn(this IReadOnlyDictionary<string, string> values, IConfigurable settings, JsonNamingPolicy? style = null)
    {
        foreach (var property in settings.GetType().GetProperties())
        {
            var key = property.GetCustomAttribute<JsonPropertyNameAttribute>()?.Name ?? style?.ConvertName(property.Name) ?? property.Name;
            if (property.CanWrite && values.TryGetValue(key, out var text) && Parse(text, property.PropertyType) is { } value)
                property.SetValue(settings, value);
        }
    }

    /// <summary>Independent of the system's culture. A flag is true for 1, and false for every other number.</summary>
    private static object? Parse(string text, Type type)
    {
        if (type == typeof(float))
            return float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : null;
        if (type == typeof(long))
            return long.TryParse(text, CultureInfo.InvariantCulture, out var large) ? large : null;
        if (!int.TryParse(text, CultureInfo.InvariantCulture, out var whole))
            return null;
        return type == typeof(bool) ? whole == 1 : whole;
    }
}
