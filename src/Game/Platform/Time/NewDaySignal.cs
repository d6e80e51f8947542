namespace MorvaneWorld.Platform;

/// <summary>The server's date has changed; also told when it becomes known.</summary>
public sealed record NewDaySignal;
