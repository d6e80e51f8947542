namespace MorvaneWorld.Contracts;

/// <summary>What a stamp shows. The numbers are stored in the preferences.</summary>
public enum StampState
{
    Locked = 0,

    /// <summary>A win today earns it; its appear animation is still to be shown.</summary>
    ReadyToUnlock = 1,

    Unlocked = 2,

    Claimed = 3,

    /// <summary>Earned; its stamping animation is still to be shown.</summary>
    ReadyToClaim = 4,
}

public sealed record StampAnimationEndedSignal(int StampIndex, StampState StampStateBeforeAnimation);

/// <summary>A won fight has earned a stamp.</summary>
public sealed record StampAddedLocallySignal;
