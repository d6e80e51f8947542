using MorvaneWorld.Dialogues;
using MorvaneWorld.Graphs;
using MorvaneWorld.World;
using SelWeather = MorvaneWorld.World.WeatherControl.SelWeather;
using WeatherCode = MorvaneWorld.Protocol.GetWeatherResponse.WeatherCode;

namespace MorvaneWorld.ShopKeeper;

/// <summary>The shopkeeper's first line has started: his pose is set and he may be shown.</summary>
public sealed record ShopKeeperSequenceStarted;

/// <summary>The keeper's little scene, which the shop screen builds.</summary>
/// <param name="CameraPrefab">A rig to be placed at <see cref="KeeperPosition"/>.</param>
/// <param name="WeatherSets">One of them is for <see cref="SelWeather.Default"/>; each has a variant for every time of day.</param>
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

/// <summary>Everything that the keeper can say.</summary>
/// <param name="EmptyEnterGraph">Played when there is nothing to say.</param>
public sealed record ShopKeeperLines(
    GraphAsset<DialogGraph> EmptyEnterGraph,
    IReadOnlyList<StoryLines> Story,
    IReadOnlyList<WeatherLines> Weather,
    IReadOnlyList<GraphAsset<DialogGraph>> Welcome,
    IReadOnlyList<GraphAsset<DialogGraph>> Curios);

/// <param name="Id">The value of the fact <c>ORVIK_IN_SHOP_LINES_ID</c>, without its sign.</param>
public sealed record StoryLines(int Id, GraphAsset<DialogGraph> ShortLine, Script<QuestInputs>? DetailsDialog = null);

/// <summary>An empty list allows everything.</summary>
public sealed record WeatherLines(GraphAsset<DialogGraph> ShortLines, IReadOnlyList<WeatherCode> Codes, IReadOnlyList<TimeOfDay> TimeOfDay);
