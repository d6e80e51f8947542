using System.Text.Json;
using System.Text.Json.Serialization;
using MorvaneWorld.Engine.Files;

namespace MorvaneWorld.Core;

/// <summary>Key-value storage for small settings: text, integer or float. Kept in memory and written atomically to one file.</summary>
public sealed class Preferences
{
    private static readonly JsonSerializerOptions Format = new()
    {
        WriteIndented = true,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
    };

    private readonly string path;
    private readonly HashSet<string> changed = [];
    private Dictionary<string, object> values = [];

    public Preferences(string path)
    {
        this.path = path;
        var exists = File.Exists(path);
        if (SafeFile.Read(path, Parse, orPrevious: true, mustOpen: true) is not { } document)
        {
            IsLost = exists;
            return;
        }

        foreach (var (key, text) in document.Texts)
            values[key] = text;
        foreach (var (key, number) in document.Numbers)
            values[key] = number;
        foreach (var (key, fraction) in document.Fractions)
            values[key] = fraction;
    }

    /// <summary>True if there was a file, but neither it nor its backup could be read.</summary>
    public bool IsLost { get; }

    /// <summary>
    /// Reads a number before the game opens the file. A damaged one stays where it is, so that the game finds it and tells the player.
    /// </summary>
    public static int? Peek(string path, string key)
    {
        try
        {
            return Parse(SafeFile.ReadAll(path)) is { } document && document.Numbers.TryGetValue(key, out var number) ? number : null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or JsonException)
        {
            return null;
        }
    }

    public bool Has(string key) => values.ContainsKey(key);

    /// <summary>The value, or the default if there is none of this type.</summary>
    public T? Get<T>(string key) => values.TryGetValue(key, out var value) && value is T wanted ? wanted : default;

    public void Set(string key, string value) => Change(key, value);

    public void Set(string key, int value) => Change(key, value);

    public void Set(string key, float value) => Change(key, value);

    public void Remove(string key)
    {
        if (values.Remove(key))
            changed.Add(key);
    }

    /// <summary>Removes all other keys, and saves at once. These are on the disk at all times.</summary>
    public void KeepOnly(IEnumerable<string> keys)
    {
        values = keys.Where(values.ContainsKey).ToDictionary(key => key, key => values[key]);
        // Otherwise it would not be saved, because none of these has a new value.
        changed.UnionWith(keys);
        Save();
    }

    public void Save()
    {
        if (changed.Count == 0)
            return;
        SafeFile.Write(path, JsonSerializer.SerializeToUtf8Bytes(
            new Document(All<string>(), All<int>(), All<float>()), Format));
        changed.Clear();
    }

    /// <summary>Saves a file that other running games change too, and keeps their changes.</summary>
    public void SaveShared()
    {
        if (changed.Count == 0)
            return;
        foreach (var (key, value) in new Preferences(path).values)
        {
            if (!changed.Contains(key))
                values[key] = value;
        }

        Save();
    }

    private void Change(string key, object value)
    {
        if (values.TryGetValue(key, out var old) && old.Equals(value))
            return;
        values[key] = value;
        changed.Add(key);
    }

    private Dictionary<string, T> All<T>() =>
        values.Where(pair => pair.Value is T).ToDictionary(pair => pair.Key, pair => (T)pair.Value);

    private static Document? Parse(byte[] bytes) =>
        JsonSerializer.Deserialize<Document>(bytes, Format) is { Texts: not null, Numbers: not null, Fractions: not null } document
        && !document.Texts.ContainsValue(null!)
            ? document
            : null;

    private sealed record Document(
        Dictionary<string, string> Texts, Dictionary<string, int> Numbers, Dictionary<string, float> Fractions);
}
