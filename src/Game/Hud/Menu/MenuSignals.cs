namespace MorvaneWorld.Hud;

public sealed record OpenMenuSignal;

public sealed record CloseMenuSignal;

/// <param name="Manually">Whether the player did it.</param>
public sealed record MenuToggledSignal(bool Opening, bool Manually);

/// <summary>Whether the menu stays open while a panel covers it.</summary>
public sealed record KeepMenuOpenChangedSignal(bool KeepOpen);
