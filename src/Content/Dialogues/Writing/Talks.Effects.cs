using MorvaneWorld.Content.Sounds;
using MorvaneWorld.Dialogues;

namespace MorvaneWorld.Content.Dialogues;

/// <summary>Cues for the camera, the screen and sound.</summary>
public static partial class Talks
{
    /// <summary>Shows head and shoulders, for important lines.</summary>
    public static Cue CloseUp => new(line => line.Span = 1);

    /// <summary>Shows the whole body, for objects on the ground.</summary>
    public static Cue WideShot => new(line => line.Span = 3.4f);

    /// <summary>Stops all music and ambient sounds.</summary>
    public static Cue StopsMusic => Cue.Of(new StopAmbientEvent());

    /// <summary>
    /// Fades the picture to a colour behind the text, until <see cref="FadesBack"/>. Must not be used in the first line of a dialogue.
    /// </summary>
    public static Cue FadesTo(Color color, float seconds = 0.8f) =>
        Cue.Of(new FadeInEvent(color, keepDialogUiVisible: true) { Length = seconds });

    public static Cue FadesBack(float seconds = 0.8f) => Cue.Of(new FadeOutEvent { Length = seconds });

    /// <param name="name">One of <see cref="SoundAssets.Names"/>.</param>
    public static Cue PlaysSound(string name) => PlaysSound(SoundAssets.GetForScene(name));

    public static Cue PlaysSound(BaseAudioEvent sound) => Cue.Of(new AudioEventClip(sound));

    public static Cue PlaysMusic(int trackId) => Cue.Of(new PlayAmbientTrackEvent(trackId));

    public static Cue Vibrates(HapticKind kind = HapticKind.MediumImpact) => Cue.Of(new HapticClip(kind));

    /// <summary>Enables or disables a screen effect. The end of the dialogue disables it.</summary>
    public static Cue Effect(string address, bool isOn = true) => Cue.Of(new ToggleScreenEffectEvent(address, isOn));

    public static Cue EffectTrigger(string address, string trigger) => Cue.Of(new ScreenEffectTriggerEvent(address, trigger));
}
