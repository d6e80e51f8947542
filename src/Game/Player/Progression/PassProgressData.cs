namespace MorvaneWorld.Player;

/// <summary>Progress of one condition type in one pass.</summary>
public sealed class PassProgressData(PassConditionType passConditionType)
{
    public PassConditionType PassConditionType { get; } = passConditionType;

    /// <summary>Order number of the last completed step. For experience this is the player's level.</summary>
    public int AchievedConditionOrderNumber { get; set; }

    /// <summary>Progress towards the next step.</summary>
    public int CurrentConditionProgress { get; set; }

    /// <summary>Steps with unclaimed rewards.</summary>
    public HashSet<int> UnclaimedConditionsOrderNumbers { get; set; } = [];
}

/// <summary>Fired when the server has sent the player's progress on the level path.</summary>
public readonly record struct MorvanePathPassUpdatedSignal(IReadOnlyDictionary<PassConditionType, PassProgressData> MorvanePathData);
