using MorvaneWorld.Combat;

namespace MorvaneWorld.Encounter;

/// <summary>
/// Notices what a lesson does not count although it resembles its goal, and names the text that says what to do instead.
/// </summary>
public sealed class LessonMistakes(TutorialMode lesson)
{
    private int openingBlows;
    private bool hasParried;

    /// <summary>To be called before the hit that was parried.</summary>
    public void OnParried() => hasParried = true;

    /// <summary>Returns the key of the text, or null if nothing was wrong.</summary>
    public string? Judge(OnHit hit)
    {
        if (hit.Character is PlayerCharacter)
        {
            var isThrough = lesson == TutorialMode.Parry && !hasParried;
            hasParried = false;
            return isThrough ? "NOT_PARRIED" : null;
        }

        // The first blow of a series never counts. Two in a row mean that the player waits too long after each.
        openingBlows = hit.HitType == HitType.First ? openingBlows + 1 : 0;
        return (lesson, hit.HitType) switch
        {
            (TutorialMode.Fast, HitType.Strong) => "TOO_SLOW",
            (TutorialMode.Fast, HitType.First) when openingBlows > 1 => "TOO_SLOW",
            (TutorialMode.Strong, HitType.Fast) => "TOO_EARLY",
            (TutorialMode.Strong, HitType.First) when openingBlows > 1 => "TOO_LATE",
            _ => null,
        };
    }
}
