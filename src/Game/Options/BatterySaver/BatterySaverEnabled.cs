using MorvaneWorld.Core;

namespace MorvaneWorld.Options;

/// <summary>True while the screen is covered because nobody looks at it.</summary>
public sealed record BatterySaverEnabled(bool Value) : SimpleSignal<bool>(Value);
