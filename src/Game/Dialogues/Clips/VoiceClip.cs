using MorvaneWorld.Engine.Timelines;

namespace MorvaneWorld.Dialogues;

/// <summary>Plays the actor's voice for a line, and opens the mouth with each syllable.</summary>
public sealed class VoiceClip(Speech speech) : ActorClip<DialogActorReferencesKeeper>
{
    /// <summary>Syllables that are older than this, after a skip, are not played.</summary>
    private const float MaxDelay = 0.11f;

    private int next;

    public override float Length
    {
        get => speech.Length;
        set { }
    }

    protected override void OnEnter() => next = 0;

    protected override void OnUpdate(float time, float previousTime)
    {
        var actor = Actor;
        var syllables = speech.Syllables;
        for (; next < syllables.Count && syllables[next].Start <= time; next++)
        {
            if (time - syllables[next].Start > MaxDelay || actor.Vowels.Count == 0)
                continue;
            actor.AudioSource.Pitch = syllables[next].Pitch;
            // Every second syllable begins with a consonant.
            var sound = syllables[next].Vowel + next % 2 * Syllable.VowelCount;
            actor.AudioSource.PlayOneShot(actor.Vowels[sound % actor.Vowels.Count], syllables[next].Strength);
        }

        actor.EyeController.Voice = next > 0 ? syllables[next - 1].OpeningAt(time) : 0;
    }

    protected override void OnExit() => Actor.EyeController.Voice = 0;
}
