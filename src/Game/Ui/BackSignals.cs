namespace MorvaneWorld.Ui;

/// <summary>Disables the back key until the same requester sends <see cref="AllowGUIBack"/>.</summary>
public sealed record PreventGUIBack(object Value) : SimpleSignal<object>(Value);

public sealed record AllowGUIBack(object Value) : SimpleSignal<object>(Value);

/// <summary>The back key was pressed in a fight. Ask the player whether they want to surrender.</summary>
public sealed record SurrenderClickSignal;
