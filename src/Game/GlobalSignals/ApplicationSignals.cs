namespace MorvaneWorld.GlobalSignals;

/// <summary>Fired when the game was suspended (true) or resumed (false), because its window was hidden or shown again.</summary>
public sealed record ApplicationPaused(bool IsPausing);

/// <summary>Fired before the game is suspended (false) and after it was resumed (true).</summary>
public sealed record ApplicationFocus(bool Value) : SimpleSignal<bool>(Value);

/// <summary>Restarts the game in the same window, for another language or account.</summary>
public sealed record ResetGame;

/// <summary>Disables or enables the module of this type.</summary>
public sealed record ToggleModuleSignal(Type ModuleType, bool IsEnabled);

/// <summary>Fired when the window has gained or lost the keyboard focus. The game keeps running.</summary>
public sealed record WindowFocus(bool Value) : SimpleSignal<bool>(Value);

/// <summary>Fired when a <c>PreGamePopup</c> covers the game (true), and when the last one was closed (false).</summary>
public sealed record PopupCoversGame(bool Value) : SimpleSignal<bool>(Value);
