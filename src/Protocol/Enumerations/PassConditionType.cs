namespace MorvaneWorld.Protocol;

/// <summary>What counts as progress in a pass.</summary>
public enum PassConditionType
{
    None = 0,
    Exclusive = 1,
    Experience = 2,
}
