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

public sealed record MapStateChangedSignal(MapState Value);

/// <summary>The scene of an encounter is being loaded.</summary>
public sealed record EnviroLoadingSignal;

/// <summary>The scene of an encounter is loaded and visible.</summary>
/// <param name="Mechanic">0 none yet, 1 presentation, 2 dialogue, 3 fight, 4 investigation.</param>
public sealed record EnviroEnteredSignal(int Mechanic = 0, string BackgroundName = "");
