namespace MorvaneWorld.Tests.Game.Platform;

/// <summary>The device's clock, moved on by hand.</summary>
internal sealed class DeviceClock : TimeProvider
{
    public DateTimeOffset Now { get; set; } = DateTimeOffset.UnixEpoch;

    public override DateTimeOffset GetUtcNow() => Now;
}
