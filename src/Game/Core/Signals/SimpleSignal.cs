namespace MorvaneWorld.Core;

/// <summary>Base of the signals that say one thing.</summary>
public abstract record SimpleSignal<T>(T Value);
