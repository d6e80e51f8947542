using MorvaneWorld.Protocol;

namespace MorvaneWorld.Player;

/// <summary>How far the player has come with the conditions of one type in one pass.</summary>
public sealed class PassProgressData(PassConditionType passConditionType)
{
    public PassConditionType PassConditionType { get; } = passConditionType;

    /// <summary>The last step reached. For experience that is the player's level.</summary>
    public int AchievedConditionOrderNumber { get; set; }

    /// <summary>What has been gathered towards the next step.</summary>
    public int CurrentConditionProgress { get; set; }

    /// <summary>Steps whose rewards wait to be claimed.</summary>
    public HashSet<int> UnclaimedConditionsOrderNumbers { get; set; } = [];
}

/// <summary>The server has told how far the player is on the path of levels.</summary>
public readonly record struct MorvanePathPassUpdatedSignal(IReadOnlyDictionary<PassConditionType, PassProgressData> MorvanePathData);
