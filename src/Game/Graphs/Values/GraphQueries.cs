using MorvaneWorld.Character;
using MorvaneWorld.Player;
using MorvaneWorld.World;

namespace MorvaneWorld.Graphs;

/// <summary>Conditions and values of the player and the world: <c>g.If(Fact(TollPaid) >= 1 &amp; !IsDay, …)</c>.</summary>
public static class GraphQueries
{
    /// <summary>Sun altitudes in degrees. Between them is twilight.</summary>
    private const float Horizon = -0.3f, TwilightEnd = -6;

    public static GraphValue GetPlayerGold() => new(graph =>
        graph.Resolve<IIntStorage<Currency>>().TryGetValue((int)CurrencyType.SoftCurrency, out var gold)
            ? graph.Resolve<IPlayerWallet>().GetCurrencyAmount(gold)
            : 0);

    public static GraphValue GetPlayerMonstersKilled() => new(graph => graph.Resolve<BestiaryKnowledge>().GetAllKilledMonstersSum());

    public static GraphValue GetPlayerTraveledDistance() => new(graph => graph.Resolve<PlayerData>().WalkedDistanceStat);

    public static GraphCondition IsRestarted { get; } = new(graph => graph.IsRestarted);

    public static GraphCondition IsFullMoon { get; } = Sky(sky => sky.MoonPhase == MoonPhase.FullMoon);

    public static GraphCondition IsSunrise { get; } = Sky(sky => sky is { SunAltitude: > TwilightEnd and < Horizon, SunRising: true });

    public static GraphCondition IsSunset { get; } = Sky(sky => sky is { SunAltitude: > TwilightEnd and < Horizon, SunRising: false });

    public static GraphCondition IsDay { get; } = Sky(sky => sky.SunAltitude > Horizon);

    /// <summary>Neither day nor twilight.</summary>
    public static GraphCondition IsNight { get; } = Sky(sky => sky.SunAltitude <= TwilightEnd);

    /// <summary>Read through the graph, so that it includes facts that the graph has changed.</summary>
    public static GraphValue Fact(int factId) => new(graph => ((IFactBasedGraph)graph).FactSource.GetFact(factId));

    /// <summary>The quantity of the item with this id, of any item type.</summary>
    public static GraphValue GetItemQuantityInInventory(int itemId) => new(graph =>
        graph.Resolve<IPlayerInventory>().HasAnyItemOfGivenIdOfAnyItemType(itemId, out var owned) ? owned.Quantity : 0);

    public static GraphCondition GenderIs(Gender expectedGender) => new(graph => graph.Resolve<IPlayerData>().Gender == expectedGender);

    private static GraphCondition Sky(Func<WeatherConditions, bool> holds) =>
        new(graph => graph.Resolve<WeatherModule>().CurrentWeatherConditions is { } sky && holds(sky));
}
