namespace MorvaneWorld.Protocol;

/// <summary>The player character's gender.</summary>
public enum Gender : byte
{
    Male = 0,
    Female = 1,
}
