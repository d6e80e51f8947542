namespace MorvaneWorld.Platform;

/// <summary>The time has changed by some minutes at once: the server's operator has moved its clock, or the device has slept.</summary>
public sealed record ClockJumped(bool IsBack);
