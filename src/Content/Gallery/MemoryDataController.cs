/*
 * Holds preferences in a dictionary of objects, so they vanish with this instance. The Write
 * overloads replace an earlier value of the same key, even one of another type.
 */
namespace MorvaneWorld.Content.Gallery;

/// <summary>Preferences in memory, for the lifetime of a page.</summary>
internal sealed class MemoryDataController : PersistentDataControllerBase
{
    private readonly Dictionary<string, object> values = [];

    public override bool HasKey(string key) => values.ContainsKey(key);

    /// <summary>
    /// A missing key and a value of another type both give 0: after Write("a", 3), GetFloat("a")
    /// returns 0, not 3, because a boxed int is not a float.
    /// </summary>
    public override float GetFloat(string key) => values.GetValueOrDefault(key) as float? ?? 0;

    public override int GetInt(string key) => values.GetValueOrDefault(key) as int? ?? 0;

    public override string GetString(string key) => values.GetValueOrDefault(key) as string ?? "";

    public override void ClearKey(string key) => values.Remove(key);

    public override void ClearAllData() => values.Clear();

    protected override void Write(string key, string text) => values[key] = text;

    protected override void Write(string key, int number) => values[key] = number;

    protected override void Write(string key, float fraction) => values[key] = fraction;

    protected override void WriteToDisk()
    {
    }
}
