using MorvaneWorld.Dialogues;
using MorvaneWorld.Graphs;
using MorvaneWorld.World;
using SelWeather = MorvaneWorld.World.WeatherControl.SelWeather;
using WeatherCode = MorvaneWorld.Protocol.GetWeatherResponse.WeatherCode;

namespace MorvaneWorld.ShopKeeper;

/// <summary>Fired when the shopkeeper's first line has started. His pose is set, so he can be shown.</summary>
public sealed record ShopKeeperSequenceStarted;

/// <summary>The shopkeeper's scene, which the shop creates.</summary>
/// <param name="CameraPrefab">A camera, placed relative to <see cref="KeeperPosition"/>.</param>
/// <param name="WeatherSets">Must contain one for <see cref="SelWeather.Default"/>. Each has a variant per time of day.</param>
public sealed record ShopKeeperSettings(Template CameraPrefab, IReadOnlyList<ShopKeeperWeatherSet> WeatherSets)
{
    public Vector3 KeeperPosition { get; init; } = new(0, 1000, 0);

    public ShopKeeperWeatherVariant VariantFor(SelWeather weather, TimeOfDay time)
    {
        var set = WeatherSets.FirstOrDefault(one => one.Conditions == weather) ?? WeatherSets.First(one => one.Conditions == SelWeather.Default);
        return set.TimeVariants.FirstOrDefault(variant => variant.TimeOfDay == time) ?? set.TimeVariants[0];
    }
}

public sealed record ShopKeeperWeatherSet(SelWeather Conditions, IReadOnlyList<ShopKeeperWeatherVariant> TimeVariants);

public sealed record ShopKeeperWeatherVariant(TimeOfDay TimeOfDay, Sprite Background, Template? ParticlesPrefab = null);

/// <summary>All lines of the shopkeeper.</summary>
/// <param name="EmptyEnterGraph">Played when no other line is available.</param>
public sealed record ShopKeeperLines(
    GraphAsset<DialogGraph> EmptyEnterGraph,
    IReadOnlyList<StoryLines> Story,
    IReadOnlyList<WeatherLines> Weather,
    IReadOnlyList<GraphAsset<DialogGraph>> Welcome,
    IReadOnlyList<GraphAsset<DialogGraph>> Curios);

/// <param name="Id">The absolute value of the fact <c>ORVIK_IN_SHOP_LINES_ID</c>.</param>
public sealed record StoryLines(int Id, GraphAsset<DialogGraph> ShortLine, Script<QuestInputs>? DetailsDialog = null);

/// <summary>An empty list matches everything.</summary>
public sealed record WeatherLines(GraphAsset<DialogGraph> ShortLines, IReadOnlyList<WeatherCode> Codes, IReadOnlyList<TimeOfDay> TimeOfDay);
