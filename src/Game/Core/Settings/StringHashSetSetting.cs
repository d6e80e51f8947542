/*
 * Reads the text once, then works on the set in memory; Add, Remove and Reset each save the whole
 * set and raise Changed, even if nothing was different.
 */
namespace MorvaneWorld.Core;

/// <summary>A set of strings, stored as one text.</summary>
public sealed class StringHashSetSetting(string key, IPersistentDataController dataController, HashSet<string> defaultValue)
    : IGameSetting
{
    private const char Separator = ';';

    /// <summary>
    /// The default set is used directly, not copied, so the caller must hand over one that it does
    /// not share.
    /// </summary>
    private readonly HashSet<string> value = dataController.GetKey<string>(key, out var stored)
        ? [.. stored!.Split(Separator, StringSplitOptions.RemoveEmptyEntries)]
        : defaultValue;

    public event Action? Changed;

    public string Key { get; } = key;

    /// <summary>The set itself, not a copy, so later changes are visible.</summary>
    public IReadOnlySet<string> Get() => value;

    public void Add(string member)
    {
        value.Add(member);
        Save();
    }

    public void Remove(string member)
    {
        value.Remove(member);
        Save();
    }

    public void Reset()
    {
        value.Clear();
        Save();
    }

    private void Save()
    {
        dataController.SaveKey(Key, string.Join(Separator, value));
        Changed?.Invoke();
    }
}
