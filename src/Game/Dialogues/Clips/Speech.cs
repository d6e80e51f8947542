using System.Text.RegularExpressions;

namespace MorvaneWorld.Dialogues;

/// <param name="Vowel">From 0 to 4 for a, e, i, o and u.</param>
/// <param name="Pitch">A factor; 1 is the speaker's normal pitch.</param>
public readonly record struct Syllable(float Start, float Length, int Vowel, float Pitch, float Strength)
{
    public const int VowelCount = 5;

    private static readonly float[] Openings = [1, 0.8f, 0.6f, 0.9f, 0.65f];

    public float OpeningAt(float time) => Strength * Openings[Vowel] * MathF.Sin(MathF.PI * Smooth.Part(Start, Start + Length, time));
}

/// <summary>
/// The rhythm and pitch of a text: one syllable per group of vowels, with pauses at punctuation and a rising pitch in questions.
/// </summary>
public sealed partial class Speech
{
    private const string Vowels = "aeiouäyöü";
    private const float StressedSeconds = 0.21f, PlainSeconds = 0.16f, WordGap = 0.035f, CommaPause = 0.2f, SentencePause = 0.42f;

    private static readonly int[] VowelKinds = [0, 1, 2, 3, 4, 1, 2, 3, 4];

    private readonly List<Syllable> syllables = [];

    public Speech(string text)
    {
        var time = 0f;
        foreach (Match clause in Clause().Matches(Tag().Replace(text.ToLowerInvariant(), "name")))
        {
            var words = clause.Groups[1].Value;
            var ending = clause.Groups[2].Value;
            var groups = VowelGroup().Matches(words);
            for (var i = 0; i < groups.Count; i++)
            {
                var at = groups[i].Index;
                var progress = (i + 1f) / groups.Count;
                var beginsWord = i == 0 || words.AsSpan(groups[i - 1].Index..at).Contains(' ');
                var melody = ending.Contains('?') ? 0.97f + 0.2f * MathF.Pow(progress, 4) : 1.07f - 0.17f * progress * progress;
                var wobble = (words[Math.Max(0, at - 1)] * 7 + i * 3) % 5 * 0.018f;
                var length = (beginsWord ? StressedSeconds : PlainSeconds) * (i == groups.Count - 1 ? 1.25f : 1);
                time += beginsWord ? WordGap : 0;
                syllables.Add(new(time, length, VowelKinds[Vowels.IndexOf(words[at])], melody + wobble, beginsWord ? 1 : 0.7f));
                Length = time += length;
            }

            time += ending is "," or ";" or ":" ? CommaPause : SentencePause;
        }
    }

    public IReadOnlyList<Syllable> Syllables => syllables;

    /// <summary>The end of the last syllable in seconds.</summary>
    public float Length { get; }

    [GeneratedRegex("([^.,;:!?…]+)([.,;:!?…]*)")]
    private static partial Regex Clause();

    [GeneratedRegex($"[{Vowels}]+")]
    private static partial Regex VowelGroup();

    [GeneratedRegex("<<.*?>>")]
    private static partial Regex Tag();
}
