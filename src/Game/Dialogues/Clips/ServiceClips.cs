/*
 * Connects sequences to sound, haptics, screen fades and the dialogue camera. A clip that needs a
 * service implements IInjectable, and Inject must run before the clip is entered, because it
 * stores the signal bus or fade controller that OnEnter uses. Without that reference the
 * null-conditional calls do nothing. AudioEventClip also acts on exit, while the others only act
 * on entry.
 */
using MorvaneWorld.Engine.Timelines;
using MorvaneWorld.World;

namespace MorvaneWorld.Dialogues;

/// <summary>A clip that needs services. It receives the container when its sequence is instantiated.</summary>
public interface IInjectable
{
    void Inject(Container container);
}

public sealed class AudioEventTrack(params SequenceClip[] clips) : SequenceTrack("Audio", clips);

public sealed class HapticTrack(params SequenceClip[] clips) : ActionTrack("Haptics", clips);

/// <summary>Plays a sound for its whole duration. Skipping the clip stops it.</summary>
public sealed class AudioEventClip(BaseAudioEvent? audioClip) : SequenceClip, IInjectable
{
    private SignalBus? signalBus;

    public override float Length
    {
        get => audioClip?.GetDefaultDuration() ?? 0;
        // The sound alone decides the duration, so an assigned length is ignored. Without a sound
        // the length is 0.
        set { }
    }

    /// <summary>
    /// OnEnter and OnExit pass the sound on as non-null, and so rely on an invalid clip not being
    /// played.
    /// </summary>
    public override bool IsValid => audioClip is not null;

    public void Inject(Container container) => signalBus = container.Signals;

    protected override void OnEnter() => signalBus?.Fire(new PlayAudioSignal(Track, audioClip!));

    protected override void OnExit() => signalBus?.Fire(new StopAudioSignal(Track, audioClip!));
}

public sealed class HapticClip(HapticKind hapticType) : SequenceClip, IInjectable
{
    private SignalBus? signalBus;

    public void Inject(Container container) => signalBus = container.Signals;

    protected override void OnEnter() => signalBus?.SafeFire(new VibrateSignal(hapticType));
}

/// <summary>Fades the picture to a colour until a <see cref="FadeOutEvent"/>.</summary>
public sealed class FadeInEvent(Color color, bool keepDialogUiVisible) : SequenceClip, IInjectable
{
    /// <summary>
    /// Dialog.Finish tests for a negative order to detect a covered picture that it has to fade
    /// back.
    /// </summary>
    private const int BelowAllUI = -1;

    private FadeController? fadeController;

    public override float Length { get; set; } = 1;

    public void Inject(Container container) => fadeController = container.TryResolve<FadeController>();

    /// <summary>
    /// The clip's Length is also the duration of the fade.
    /// </summary>
    protected override void OnEnter() => fadeController?.FadeToBlack(
        null, disableBrain: true, Length, "#" + Ui.LocalizationHelper.Hex(color),
        keepDialogUiVisible ? BelowAllUI : FadeDefaultSettings.SORTING_ORDER);
}

public sealed class FadeOutEvent : SequenceClip, IInjectable
{
    private FadeController? fadeController;

    public override float Length { get; set; } = 1;

    public void Inject(Container container) => fadeController = container.TryResolve<FadeController>();

    protected override void OnEnter() => fadeController?.FadeBack(null, Length);
}

/// <summary>Requests the <see cref="DialogCamera"/> to frame the actor.</summary>
public sealed class ShotClip(float span) : ActorClip<DialogActorReferencesKeeper>, IInjectable
{
    private SignalBus? signalBus;

    public void Inject(Container container) => signalBus = container.Signals;

    /// <summary>
    /// DialogCamera keeps this shot until the next signal, so nothing has to be undone on exit.
    /// </summary>
    protected override void OnEnter() => signalBus?.SafeFire(new DialogShotSignal(Actor.Eyes, span));
}
