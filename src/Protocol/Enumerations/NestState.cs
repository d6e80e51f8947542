namespace MorvaneWorld.Protocol;

/// <summary>The state of a nest for one player.</summary>
public enum NestState : byte
{
    Default = 1,
    DefaultClear = 2,
    Lured = 3,
    LuredClear = 4,
    NotAllowed = 5,
}
