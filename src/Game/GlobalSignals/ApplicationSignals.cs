using MorvaneWorld.Core;

namespace MorvaneWorld.GlobalSignals;

/// <summary>The game went to the background, or came back.</summary>
public sealed record ApplicationPaused(bool IsPausing);

/// <summary>True when the game gains the player's attention, false when it loses it.</summary>
public sealed record ApplicationFocus(bool Value) : SimpleSignal<bool>(Value);

/// <summary>Takes the whole game apart and boots it anew.</summary>
public sealed record ResetGame;

/// <summary>Switches a whole module off or on; it answers only to its own type.</summary>
public sealed record ToggleModuleSignal(Type ModuleType, bool IsEnabled);

/// <summary>The window got or lost the keyboard focus; it may still be visible. A window that never had it reports nothing.</summary>
public sealed record WindowFocus(bool Value) : SimpleSignal<bool>(Value);
