using System.Globalization;

namespace MorvaneWorld.Contracts;

/// <summary>One stamp of the stamp card. Its animator has a state for each <see cref="StampState"/>.</summary>
public sealed class DailyStamp : Component
{
    [Inject] private SignalBus signalBus = null!;
    private int stampIndex;

    public required Animator Animator { get; init; }

    public required Label NumberText { get; init; }

    public required Label DateText { get; init; }

    public StampState CurrentState { get; private set; }

    public void Initialize(int index)
    {
        stampIndex = index;
        NumberText.Text = (index + 1).ToString(CultureInfo.InvariantCulture);
    }

    /// <param name="dateOfClaim">Null for a stamp that is not collected.</param>
    /// <param name="isShown">Whether its page is visible.</param>
    public void Refresh(StampState state, DateTime? dateOfClaim, bool isShown)
    {
        var pattern = LocalizationHelper.ConvertToDateTimeFormat(Texts.Translate("COMMON/DATE_TIME_FORMAT_2"));
        DateText.Text = dateOfClaim?.ToString(pattern, CultureInfo.InvariantCulture) ?? "";
        CurrentState = state;
        Animator.Play(state switch
        {
            StampState.ReadyToUnlock => AnimatorHashes.Unlock,
            StampState.Unlocked => AnimatorHashes.Unlocked,
            StampState.ReadyToClaim => AnimatorHashes.Claim,
            StampState.Claimed => AnimatorHashes.Claimed,
            _ => AnimatorHashes.Locked,
        });
        if (state == StampState.ReadyToClaim && isShown)
            signalBus.SafeFire(new PlayAudioFromTagSignal(this, AudioEventTag.DailyStampClaim));
    }

    public void PlayStampGainedSfx() => signalBus.SafeFire(new PlayAudioFromTagSignal(this, AudioEventTag.ContractsDaily));

    /// <summary>Called at the end of the "Unlock" and "Claim" animations.</summary>
    public void SignalAnimationEnd() => signalBus.SafeFire(new StampAnimationEndedSignal(stampIndex, CurrentState));
}
