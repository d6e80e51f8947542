using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;
using MorvaneWorld.Server.Alchemy;
using MorvaneWorld.Server.Contracts;
using MorvaneWorld.Server.Fight;
using MorvaneWorld.Server.Friends;
using MorvaneWorld.Server.Map;
using MorvaneWorld.Server.Profile;
using MorvaneWorld.Server.Shop;
using MorvaneWorld.Server.Story;
using MorvaneWorld.Server.Things;

namespace MorvaneWorld.Server.Players;

/// <summary>
/// All that the server knows of a player, one part a feature. What is a property here is kept: parts are compared with
/// what was last saved, so nobody has to say what changed, and a request that fails half-way leaves no trace.
/// </summary>
internal sealed class Player
{
    private static readonly JsonSerializerOptions Json = new() { DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault };
    private static readonly PropertyInfo[] Parts = [.. typeof(Player).GetProperties().Where(property => property.CanWrite)];

    private readonly Dictionary<string, byte[]> saved;

    public Player(long id, Dictionary<string, byte[]> saved)
    {
        Id = id;
        this.saved = saved;
        foreach (var part in Parts)
            Restore(part);
    }

    public long Id { get; }

    /// <summary>Nothing was ever saved: the player still needs all that a newcomer gets.</summary>
    public bool IsNew => saved.Count == 0;

    public Character Character { get; private set; } = null!;
    public Wallet Wallet { get; private set; } = null!;
    public Progress Progress { get; private set; } = null!;
    public Bestiary Bestiary { get; private set; } = null!;
    public Bag Bag { get; private set; } = null!;
    public Gear Gear { get; private set; } = null!;
    public Workshop Workshop { get; private set; } = null!;
    public Surroundings Surroundings { get; private set; } = null!;
    public Fights Fights { get; private set; } = null!;
    public ContractBook Contracts { get; private set; } = null!;
    public Journal Journal { get; private set; } = null!;
    public Purchases Purchases { get; private set; } = null!;
    public FriendBook Friends { get; private set; } = null!;

    /// <summary>The parts that differ from what was last saved.</summary>
    public List<(string Name, byte[] Data)> Changes()
    {
        var changes = new List<(string, byte[])>();
        foreach (var part in Parts)
        {
            var now = JsonSerializer.SerializeToUtf8Bytes(part.GetValue(this), part.PropertyType, Json);
            if (!saved.TryGetValue(part.Name, out var before) || !before.AsSpan().SequenceEqual(now))
                changes.Add((part.Name, now));
        }
        return changes;
    }

    public void MarkSaved(List<(string Name, byte[] Data)> changes)
    {
        foreach (var (name, data) in changes)
            saved[name] = data;
    }

    /// <summary>Takes back whatever was changed since the last save.</summary>
    public void Revert()
    {
        foreach (var part in Parts)
            Restore(part);
    }

    private void Restore(PropertyInfo part) =>
        part.SetValue(this, saved.TryGetValue(part.Name, out var data)
            ? JsonSerializer.Deserialize(data, part.PropertyType, Json)
            : Activator.CreateInstance(part.PropertyType));
}
