namespace MorvaneWorld.Protocol;

/// <summary>What fills the slots of a progression pass.</summary>
public enum PassConditionType
{
    None = 0,
    Exclusive = 1,
    Experience = 2,
}
