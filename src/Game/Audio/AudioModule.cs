/*
 * Turns audio signals into mixer changes and requests for sound sources. Construct configures the
 * mixer and subscribes to the signals; InitializeModule must follow, since it uses the mutes
 * created there and records the authored volumes of the music and effects groups. Volume changes
 * scale these and reach the mixer at once or through a tween, or wait in GroupMutes while a group
 * is muted. Sounds given by a tag are looked up in GuiSfxManager and sent over the signal bus
 * again as ordinary play or stop signals, which lead to the distributor.
 */
using Groups = MorvaneWorld.Core.SettingsProperty.Audio.Groups;

namespace MorvaneWorld.Audio;

/// <summary>
/// Plays sound effects and controls the mixer as requested by signals. <see cref="AudioSourceDistributor"/> chooses the sources.
/// </summary>
public sealed class AudioModule : Component, IModule
{
    public const string DEFAULT_AUDIO_MIXER_GROUP_NAME = "Interactions";

    /// <summary>
    /// Linear factors by mixer parameter, filled by InitializeModule. Volume changes read them
    /// without altering them, so repeated changes do not add up.
    /// </summary>
    private readonly Dictionary<string, float> groupsVolume = [];
    /// <summary>
    /// Running volume tweens by mixer parameter. The entry decides which tween may still set its
    /// final volume in Arrive.
    /// </summary>
    private readonly Dictionary<string, Tween> transitions = [];
    [Inject] private AudioModuleSettings settings = null!;
    [Inject] private AudioSourceDistributor audioSourceDistributor = null!;
    [Inject] private IGameSettingsProvider gameSettings = null!;
    [Inject] private GuiSfxManager guiSfxManager = null!;
    [Inject] private SignalBus signalBus = null!;
    [Inject] private MyCustomNative native = null!;
    private GroupMutes mutes = null!;
    private MixerGroup? defaultAudioMixerGroup;

    public Mixer AudioMixer { get; } = Host.Current.Sound;

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.AudioModule;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/AUDIO_MODULE";

    public void Construct()
    {
        // Comes first, because the lookup of the default group below needs the configured mixer.
        AudioMixer.Configure(settings.AudioMixer);
        mutes = new GroupMutes(AudioMixer);
        audioSourceDistributor.SetAudioSourceContainer(new SceneObject(nameof(AudioSourceDistributor)));
        defaultAudioMixerGroup = AudioMixer.FindGroup(DEFAULT_AUDIO_MIXER_GROUP_NAME);

        signalBus.Subscribe<MusicToggled>(signal => Allow(Groups.MusicGroup, signal.Value));
        signalBus.Subscribe<SoundToggled>(signal => Allow(Groups.EffectsGroup, signal.Value));
        signalBus.Subscribe<TransitionSnapshotSignal>(signal => AudioMixer.TransitionTo(signal.SnapshotName, signal.TransitionTime));
        signalBus.Subscribe<GroupVolumeChangedSignal>(OnGroupVolumeChanged);
        signalBus.Subscribe<MuteAudioGroupSignal>(signal => mutes.Mute(signal.GroupNames, GroupMutes.By.Game));
        signalBus.Subscribe<UnmuteAudioGroupSignal>(signal => mutes.Unmute(signal.GroupNames, GroupMutes.By.Game));
        signalBus.Subscribe<PlayAudioSignal>(OnPlayAudio);
        signalBus.Subscribe<PlayAudioFromTagSignal>(OnPlayAudioFromTag);
        signalBus.Subscribe<StopAudioFromTagSignal>(OnStopAudioFromTag);
        signalBus.Subscribe<StopAudioSignal>(signal =>
        {
            if (!string.IsNullOrEmpty(signal.Id))
                audioSourceDistributor.OnStopAudioSignal(signal);
        });
        signalBus.Subscribe<SkipAudioTimeSignal>(signal =>
        {
            if (!string.IsNullOrEmpty(signal.Id))
                audioSourceDistributor.OnSkipAudioTimeSignal(signal);
        });
    }

    public void InitializeModule()
    {
        // Must precede ApplySettings, or the level of a group muted by the settings could be
        // recorded as its authored volume. Decibels become factors here: -20 dB gives 0.1.
        foreach (var name in Groups.EffectsGroup.Concat(Groups.MusicGroup))
        {
            if (AudioMixer.TryGet(name, out var decibels))
                groupsVolume[name] = MathF.Pow(10f, decibels / 20f);
        }

        if (settings is { Debug: true, AudioModuleDebugPrefab: { } debug })
            debug.Copy();
        ApplySettings();
        // Applies both switches again after a headset change, whatever the new state is.
        native.OnBluetoothHeadsetStateChanged += _ => ApplySettings();
        guiSfxManager.MakeReady();
        foreach (var audio in settings.Expected?.Invoke() ?? [])
            audio.MakeReady();
        Initialized = true;
    }

    /// <summary>Converts a linear volume relative to the group's authored volume.</summary>
    private static float ToDecibels(float volume, float authored)
    {
        const float almostNothing = 0.00000001f;
        // Volume 1 gives back the authored factor, and 0 counts as 0.0001. With 0.5 authored,
        // volume 0.5 gives about 0.25 and volume 0 about 0.00005.
        var level = (MathF.Abs(authored) - almostNothing) * Math.Clamp(MathF.Abs(volume), 0.0001f, 1f) + almostNothing;
        return Decibels.FromFactor(level);
    }

    private void ApplySettings()
    {
        Allow(Groups.MusicGroup, gameSettings.Music().IsEnabled);
        Allow(Groups.EffectsGroup, gameSettings.Sound().IsEnabled);
    }

    /// <summary>
    /// Mutes under By.Setting, while the mute signals use By.Game, so that GroupMutes can tell the
    /// two reasons apart.
    /// </summary>
    private void Allow(string[] groups, bool isOn)
    {
        if (isOn)
            mutes.Unmute(groups, GroupMutes.By.Setting);
        else
            mutes.Mute(groups, GroupMutes.By.Setting);
    }

    private void OnGroupVolumeChanged(GroupVolumeChangedSignal signal)
    {
        foreach (var name in signal.GroupNames)
        {
            // Removed before the kill, because killing also runs OnEnd, and Arrive would then set
            // the old target.
            if (transitions.Remove(name, out var running))
                running.Kill();
        }

        // A group without an authored volume uses that of the previous group in the list.
        var authored = 0.0001f;
        foreach (var name in signal.GroupNames)
        {
            authored = groupsVolume.GetValueOrDefault(name, authored);
            var target = ToDecibels(signal.Volume, authored);
            // A muted group takes the target without a tween, as nobody would hear the fade.
            if (mutes.IsMuted(name))
            {
                mutes.SetRestore(name, target);
            }
            else if (!signal.Smooth)
            {
                AudioMixer.Set(name, target);
            }
            else if (AudioMixer.TryGet(name, out var now))
            {
                // The captured start level stays fixed while the tween runs in decibels: from -20
                // to 0 it passes -10 halfway. A parameter that the mixer lacks gets no tween.
                var tween = Tween.To(() => now, value => SetSmoothly(name, value), target, signal.SmoothTime).Ease(Ease.InOutCubic);
                transitions[name] = tween.OnEnd(() => Arrive(name, tween, target));
            }
        }
    }

    /// <summary>Sets the final volume even if the tween was killed early, unless a newer change has replaced it.</summary>
    private void Arrive(string name, Tween tween, float target)
    {
        if (transitions.GetValueOrDefault(name) != tween)
            return;
        transitions.Remove(name);
        SetSmoothly(name, target);
    }

    /// <summary>A group that was muted during the change stays silent, and gets the new volume when it is unmuted.</summary>
    private void SetSmoothly(string name, float decibels)
    {
        if (mutes.IsMuted(name))
            mutes.SetRestore(name, decibels);
        else
            AudioMixer.Set(name, decibels);
    }

    private void OnPlayAudio(PlayAudioSignal signal)
    {
        if (string.IsNullOrEmpty(signal.Id))
            return;
        MWLogger.Log(MWLoggerGroup.Audio, $"Sound {signal.Id} plays");
        // An unknown group name falls back to the default group, which is itself null if the mixer
        // has none of that name.
        var group = AudioMixer.FindGroup(signal.PlayableAudio.AudioMixerGroupName) ?? defaultAudioMixerGroup;
        audioSourceDistributor.OnPlayAudioSignal(new PlayAudioRequest(signal, group));
    }

    /// <summary>
    /// The new signal comes back through OnPlayAudio. A tag without an event is ignored.
    /// </summary>
    private void OnPlayAudioFromTag(PlayAudioFromTagSignal signal)
    {
        if (guiSfxManager.GetAudioEvent(signal.AudioEventTag) is { } audio)
            signalBus.SafeFire(new PlayAudioSignal(signal.Object, audio));
    }

    /// <summary>
    /// The id is made from owner and sound, so the object must be the one that was given for
    /// playing.
    /// </summary>
    private void OnStopAudioFromTag(StopAudioFromTagSignal signal)
    {
        if (guiSfxManager.GetAudioEvent(signal.AudioEventTag) is { } audio)
            signalBus.SafeFire(new StopAudioSignal(signal.Object, audio));
    }
}
