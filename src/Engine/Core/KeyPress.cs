namespace MorvaneWorld.Engine;

/// <summary>A key press with the modifier keys held at that moment, which may be released before the frame.</summary>
/// <param name="Repeated">Whether this is an automatic repeat of a held key.</param>
public readonly record struct KeyPress(Key Key, bool Repeated, bool WithControl, bool WithShift);
