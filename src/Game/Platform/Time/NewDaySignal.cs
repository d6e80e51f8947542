namespace MorvaneWorld.Platform;

/// <summary>The server's date has changed or has become known.</summary>
public sealed record NewDaySignal;
