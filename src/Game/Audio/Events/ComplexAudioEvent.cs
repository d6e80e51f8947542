using System.Runtime.CompilerServices;

namespace MorvaneWorld.Audio;

/// <summary>A sound with several clips. Each play selects one at random, with random volume and pitch.</summary>
public sealed class ComplexAudioEvent(string name, params SoundClip[] audioClipsVariants) : BaseAudioEvent(name)
{
    /// <summary>Shared with all copies made by <see cref="Panned"/>.</summary>
    private readonly StrongBox<int> lastClipNumber = new(-1);

    private float? pan;

    public IReadOnlyList<SoundClip> Variants => audioClipsVariants;

    /// <summary>Prevents the same clip from playing twice in a row.</summary>
    public bool NoRepeats { get; init; } = true;

    /// <summary>-1 left, 1 right.</summary>
    public float StereoPan { get; init; }

    /// <summary>Probability that a play is skipped, 0 to 1.</summary>
    public float SilenceChance { get; init; }

    public RangedFloat VolumeMultiplier { get; init; } = 1f;

    public RangedFloat PitchRange { get; init; } = 1f;

    public FadeData? FadeIn { get; init; }

    public FadeData? FadeOut { get; init; }

    public override FadeData? FadeInData => FadeIn;

    public override FadeData? FadeOutData => FadeOut;

    private static Chance Chance => Host.Current.Sound.Chance;

    public override float GetDefaultDuration() => audioClipsVariants.Length > 0 ? audioClipsVariants[0].Length : 0f;

    /// <summary>Returns any of the clips, ignoring <see cref="NoRepeats"/>.</summary>
    public SoundClip? GetRandomClip() => audioClipsVariants.Length > 0 ? Chance.Pick(audioClipsVariants) : null;

    public float GetVolumeMultiplier() => VolumeMultiplier.Get();

    public override void MakeReady()
    {
        foreach (var clip in audioClipsVariants)
            clip.Prepare();
    }

    public override BaseAudioEvent Panned(float pan)
    {
        var copy = (ComplexAudioEvent)MemberwiseClone();
        copy.pan = pan;
        return copy;
    }

    protected override void PrepareAudioSource(SoundSource audioSource, MixerGroup? audioMixerGroup)
    {
        audioSource.Loop = Loop;
        audioSource.Group = audioMixerGroup;
        audioSource.Clip = ChooseClip();
        audioSource.Volume = GetVolumeMultiplier();
        audioSource.Pitch = PitchRange.Get();
        audioSource.Pan = pan ?? StereoPan;
    }

    private SoundClip? ChooseClip()
    {
        var count = audioClipsVariants.Length;
        if (count == 0 || (SilenceChance > 0f && Chance.Happens(SilenceChance)))
            return null;
        if (NoRepeats && lastClipNumber.Value >= 0 && count > 1)
        {
            var other = Chance.Range(0, count - 1);
            lastClipNumber.Value = other < lastClipNumber.Value ? other : other + 1;
        }
        else
        {
            lastClipNumber.Value = Chance.Range(0, count);
        }

        return audioClipsVariants[lastClipNumber.Value];
    }
}
