using MorvaneWorld.Audio;
using MorvaneWorld.Content.Sounds;
using MorvaneWorld.Dialogues;

namespace MorvaneWorld.Content.Dialogues;

/// <summary>Camera, screen and sound.</summary>
public static partial class Talks
{
    /// <summary>Head and shoulders, for the line that matters.</summary>
    public static Cue CloseUp => new(take => take.Span = 1);

    /// <summary>Down to the feet, for something on the ground.</summary>
    public static Cue WideShot => new(take => take.Span = 3.4f);

    /// <summary>Stops all music and soundscapes.</summary>
    public static Cue StopsMusic => Cue.Of(new StopAmbientEvent());

    /// <summary>The picture goes dark behind the text, until <see cref="FadesBack"/>. Not in a talk's first line.</summary>
    public static Cue FadesTo(Color color, float seconds = 0.8f) =>
        Cue.Of(new FadeInEvent(color, keepDialogUiVisible: true) { Length = seconds });

    public static Cue FadesBack(float seconds = 0.8f) => Cue.Of(new FadeOutEvent { Length = seconds });

    /// <param name="name">One of <see cref="SoundAssets.Names"/>.</param>
    public static Cue PlaysSound(string name) => PlaysSound(SoundAssets.Get(name));

    public static Cue PlaysSound(BaseAudioEvent sound) => Cue.Of(new AudioEventClip(sound));

    public static Cue PlaysMusic(int trackId) => Cue.Of(new PlayAmbientTrackEvent(trackId));

    public static Cue Vibrates(HapticKind kind = HapticKind.MediumImpact) => Cue.Of(new HapticClip(kind));

    /// <summary>Switches a screen effect; the end of the talk switches it off.</summary>
    public static Cue Effect(string address, bool isOn = true) => Cue.Of(new ToggleScreenEffectEvent(address, isOn));

    public static Cue EffectTrigger(string address, string trigger) => Cue.Of(new ScreenEffectTriggerEvent(address, trigger));
}
