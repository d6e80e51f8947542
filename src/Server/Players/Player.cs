using System.Runtime.CompilerServices;
using MorvaneWorld.Geo;
using MorvaneWorld.Server.Alchemy;
using MorvaneWorld.Server.Contracts;
using MorvaneWorld.Server.Fight;
using MorvaneWorld.Server.Friends;
using MorvaneWorld.Server.Inventory;
using MorvaneWorld.Server.Map;
using MorvaneWorld.Server.Profile;
using MorvaneWorld.Server.Shop;
using MorvaneWorld.Server.Story;

namespace MorvaneWorld.Server.Players;

/// <summary>
/// The stored state of a player, one part per feature. Changes are found by comparing each part with its saved form, so handlers need
/// not report them, and a failed request can be rolled back.
/// </summary>
/// <param name="saved">The saved parts by name. These are the names of the properties below, which therefore must not change.</param>
internal sealed class Player(long id, Dictionary<string, byte[]> saved)
{
    private readonly Dictionary<string, IPart> parts = [];

    public long Id { get; } = id;

    /// <summary>True if nothing has been saved yet, so that <see cref="NewPlayerSetup"/> has to run.</summary>
    public bool IsNew => saved.Count == 0;

    public Whereabouts Whereabouts => Part<Whereabouts>();

    public Character Character => Part<Character>();
    public Wallet Wallet => Part<Wallet>();
    public Progress Progress => Part<Progress>();
    public Bestiary Bestiary => Part<Bestiary>();
    public Bag Bag => Part<Bag>();
    public Gear Gear => Part<Gear>();
    public Workshop Workshop => Part<Workshop>();
    public Surroundings Surroundings => Part<Surroundings>();
    public Fights Fights => Part<Fights>();
    public ContractBook Contracts => Part<ContractBook>();
    public Journal Journal => Part<Journal>();
    public Purchases Purchases => Part<Purchases>();
    public FriendBook Friends => Part<FriendBook>();

    /// <summary>The position in the last weather request. Not stored, and not taken back if a request fails.</summary>
    public S2LatLng? LastPosition { get; set; }

    /// <summary>The weather that their game was told since it has connected. Not stored.</summary>
    public GetWeatherResponse.WeatherCode? LastWeather { get; set; }

    public S2LatLng? Position => Whereabouts.Estimate(LastPosition);

    /// <summary>The last search for a quest giver near this player. Not stored.</summary>
    public GiverSearch? LastGiverSearch { get; set; }

    /// <summary>The parts that differ from what was last saved.</summary>
    public List<(IPart Part, byte[] Data)> FindChanges()
    {
        var changes = new List<(IPart, byte[])>();
        foreach (var part in parts.Values)
            if (part.FindChange() is { } data)
                changes.Add((part, data));
        return changes;
    }

    /// <summary>Whether these changes would make the player's state larger than the limit.</summary>
    public bool IsTooLargeWith(List<(IPart Part, byte[] Data)> changes)
    {
        var growth = changes.Sum(change => change.Data.Length - (saved.GetValueOrDefault(change.Part.Name)?.Length ?? 0));
        return growth > 0 && growth + saved.Values.Sum(data => data.Length) > Limits.Player;
    }

    public void MarkSaved(List<(IPart Part, byte[] Data)> changes)
    {
        foreach (var (part, data) in changes)
        {
            part.MarkSaved(data);
            saved[part.Name] = data;
        }
    }

    /// <summary>Discards all changes since the last save.</summary>
    public void Revert()
    {
        foreach (var part in parts.Values)
            part.Revert();
    }

    private T Part<T>([CallerMemberName] string name = "") where T : class, new()
    {
        if (!parts.TryGetValue(name, out var part))
            parts[name] = part = new Part<T>(name, saved.GetValueOrDefault(name));
        return ((Part<T>)part).Value;
    }
}
