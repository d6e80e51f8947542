namespace MorvaneWorld.Analytics;

/// <summary>What covers the screen, for code that adapts quality to it.</summary>
public enum MapState
{
    Map = 0,
    Enviro = 1,
    Alchemy = 2,
    Bestiary = 3,
    Character = 4,
    Customization = 5,
    Cutscene = 6,
    Contracts = 7,
    Friends = 8,
    Journal = 9,
    Shop = 10,
    Skills = 11,
    MorvaneSenses = 12,
}

/// <summary>What runs in an encounter.</summary>
public enum EnviroMechanic
{
    Unspecified = 0,
    Presentation = 1,
    Dialog = 2,
    Fight = 3,
    Investigation = 4,
}

public sealed record MapStateChangedSignal(MapState MapState);

/// <summary>The scene of an encounter is being loaded.</summary>
public sealed record EnviroLoadingSignal;

/// <summary>The scene of an encounter is loaded and visible.</summary>
/// <param name="EnviroMechanic">Unspecified until one has started in this encounter.</param>
public sealed record EnviroEnteredSignal(EnviroMechanic EnviroMechanic = EnviroMechanic.Unspecified, string BackgroundName = "");
