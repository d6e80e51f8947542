namespace MorvaneWorld.Protocol;

/// <summary>Why a server lets players wait. The numbers are the last part of the texts' names.</summary>
public static class MaintenanceMessage
{
    public const int TechnicalProblem = 2;

    /// <summary>It only admits players that it knows.</summary>
    public const int Full = 4;
}
