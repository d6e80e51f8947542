namespace MorvaneWorld.Core;

/// <summary>Base of signals with a single value.</summary>
public abstract record SimpleSignal<T>(T Value);
