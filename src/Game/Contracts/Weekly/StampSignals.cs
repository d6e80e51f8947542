namespace MorvaneWorld.Contracts;

/// <summary>The state of a stamp. The values are stored in the preferences.</summary>
public enum StampState
{
    Locked = 0,

    /// <summary>Can be earned today. Its "Unlock" animation has not been shown yet.</summary>
    ReadyToUnlock = 1,

    Unlocked = 2,

    Claimed = 3,

    /// <summary>Earned. Its "Claim" animation has not been shown yet.</summary>
    ReadyToClaim = 4,
}

public sealed record StampAnimationEndedSignal(int StampIndex, StampState StampStateBeforeAnimation);

/// <summary>A won fight has earned a stamp.</summary>
public sealed record StampAddedLocallySignal;
