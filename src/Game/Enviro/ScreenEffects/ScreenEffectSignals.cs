namespace MorvaneWorld.Enviro;

/// <summary>Shows or hides a full-screen effect. It is visible while at least one user has requested it.</summary>
public sealed record ToggleSSFXInstanceSignal(object User, string Address, bool IsEnabled);

/// <summary>Sets a trigger of a visible effect.</summary>
public sealed record SetSSFXTriggerSignal(string Address, int TriggerHash);

/// <summary>Hides and pauses all effects while at least one owner requests it.</summary>
public sealed record SuppressSSFXSignal(object Owner, bool IsSuppressed);
