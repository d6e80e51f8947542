using MorvaneWorld.Core;

namespace MorvaneWorld.Ui;

/// <summary>The back key does nothing until the same requester sends <see cref="AllowGUIBack"/>.</summary>
public sealed record PreventGUIBack(object Value) : SimpleSignal<object>(Value);

public sealed record AllowGUIBack(object Value) : SimpleSignal<object>(Value);

/// <summary>The back key in a fight: somebody should ask the player whether they give up.</summary>
public sealed record SurrenderClickSignal;
