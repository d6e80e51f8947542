using System.Text.Json;

namespace MorvaneWorld.Player;

/// <summary>
/// Modifiers that the server does not know, because the item belonged to a fight and not to the player. They are stored on this device, so
/// that they last their full time also when the game is restarted.
/// </summary>
public sealed class LocalModifiers(IPersistentDataController preferences)
{
    private const string Key = "LocalModifiers";

    private List<ExpiringPlayerModifier>? modifiers;

    public IReadOnlyList<ExpiringPlayerModifier> All => modifiers ??= Read();

    public void Add(ExpiringPlayerModifier modifier) => Save([.. All, modifier]);

    public void Remove(Func<ExpiringPlayerModifier, bool> isRemoved)
    {
        if (All.Any(isRemoved))
            Save([.. All.Where(modifier => !isRemoved(modifier))]);
    }

    private List<ExpiringPlayerModifier> Read()
    {
        try
        {
            return JsonSerializer.Deserialize<List<ExpiringPlayerModifier>>(preferences.GetString(Key)) ?? [];
        }
        catch (JsonException)
        {
            // Nothing has been stored yet, or somebody has edited the file.
            return [];
        }
    }

    private void Save(List<ExpiringPlayerModifier> changed)
    {
        modifiers = changed;
        preferences.SaveKey(Key, JsonSerializer.Serialize(changed));
        preferences.SaveData(force: true);
    }
}
