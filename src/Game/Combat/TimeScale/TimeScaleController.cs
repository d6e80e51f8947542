/*
 * Turns signals into requests in a storage, whose callbacks lead to ChangeTimeScaleValue, where
 * transitions are started. Each transition begins at the clock's and the mixer's current values,
 * so a new request can take over halfway without a jump. InitializeModule creates the storage
 * before it subscribes, because the handlers use it.
 */
using Groups = MorvaneWorld.Core.SettingsProperty.Audio.Groups;

namespace MorvaneWorld.Combat;

/// <summary>
/// Controls the game's time scale. The active request with the highest priority is applied; the sound's pitch and volume are lowered
/// accordingly.
/// </summary>
public sealed class TimeScaleController(SignalBus signalBus) : IModule, IDisposable
{
    /// <summary>
    /// The larger number wins, and the loser stays stored: the finisher at 2 waits while the
    /// tutorial at 3 is active.
    /// </summary>
    public const int ENEMY_PRIORITY = -1;
    public const int BOMB_PRIORITY = 0;
    public const int SIGNS_PRIORITY = 1;
    public const int SWORD_PRIORITY = 2;
    public const int HIGHEST_PRIORITY = 3;
    public const int TUTORIAL_SIGNS_PRIORITY = 4;

    public const float MAX_PITCH_VALUE = 1;
    public const float MIN_PITCH_VALUE = 0.3f;

    /// <summary>Volume reduction at a time scale of 0, in decibels.</summary>
    private const float LowerVolume = 20;

    private readonly Host host = Host.Current;
    private RequestStorage<TimeScaleRequestData> requests = null!;
    private Tween? transition;
    /// <summary>
    /// The value last sent to the mixer, kept as the starting point of the next transition.
    /// </summary>
    private float pitch = MAX_PITCH_VALUE;

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.TimeScaleController;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/TIME_SCALE_CONTROLLER";

    public void InitializeModule()
    {
        requests = new(OnHighestRequesterChanged, OnStorageCleared);
        signalBus.Subscribe<ChangeTimeScale>(OnTimeScaleChangeRequested);
        signalBus.Subscribe<RemoveTimeScaleEffect>(OnTimeScaleEffectRemoved);
        Initialized = true;
    }

    /// <summary>
    /// Stops a running transition and restores normal speed and sound at once. It does not touch
    /// the storage, so it also works before InitializeModule.
    /// </summary>
    public void Dispose() => ChangeTimeScaleValue(1, 0);

    private void OnTimeScaleChangeRequested(ChangeTimeScale change)
    {
        signalBus.SafeFire(new PlayAudioFromTagSignal(this, AudioEventTag.CombatSlowMotion));
        requests.Add(change.Priority, change.RequestData);
    }

    private void OnTimeScaleEffectRemoved(RemoveTimeScaleEffect removal)
    {
        // Remembered so that removing a lower request does not restart the transition. With 3 and
        // 2 active, removing 2 changes nothing, while removing 3 applies 2.
        var top = requests.Highest;
        requests.Remove(removal.Requester);

        // The storage raises no event when the highest request is removed while others remain.
        if (requests.Highest is { } next && next != top)
            OnHighestRequesterChanged(next);
    }

    private void OnHighestRequesterChanged(TimeScaleRequestData request) => ChangeTimeScaleValue(request.TargetValue, request.ChangeTime);

    private void OnStorageCleared(TimeScaleRequestData last)
    {
        ChangeTimeScaleValue(1, 0);
        signalBus.SafeFire(new StopAudioFromTagSignal(this, AudioEventTag.CombatSlowMotion));
    }

    private void ChangeTimeScaleValue(float targetValue, float changeTime)
    {
        // Two running transitions would overwrite each other's values in every frame.
        transition?.Kill();
        var startValue = host.Clock.TimeScale;
        var startPitch = pitch;
        if (changeTime <= 0)
            Apply(1);
        else
            transition = Tween.To(() => 0, Apply, 1, changeTime).Ease(static share => share).Unscaled();

        void Apply(float share)
        {
            host.Clock.TimeScale = float.Lerp(startValue, MathF.Max(0, targetValue), share);
            // The pitch has just two targets: 0.9 and 0.02 both lead to 0.3, and only 1 or more
            // leads back to 1.
            SetMasterMixer(float.Lerp(startPitch, targetValue >= 1 ? MAX_PITCH_VALUE : MIN_PITCH_VALUE, share));
        }
    }

    private void SetMasterMixer(float value)
    {
        pitch = value;
        // The reciprocal cancels the master pitch: at 0.3 it is about 3.33, and the product stays
        // 1. The volume at 0.3 is -14 decibels.
        host.Sound.Set(Groups.UI_UNSCALED_PITCH, 1 / value);
        host.Sound.Set(Groups.MASTER_PITCH, value);
        host.Sound.Set(Groups.MASTER_VOLUME, (value - 1) * LowerVolume);
    }
}
