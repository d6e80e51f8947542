namespace MorvaneWorld.Protocol;

/// <summary>What has become of a nest.</summary>
public enum NestState : byte
{
    Default = 1,
    DefaultClear = 2,
    Lured = 3,
    LuredClear = 4,
    NotAllowed = 5,
}
