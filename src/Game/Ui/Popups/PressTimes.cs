namespace MorvaneWorld.Ui;

/// <summary>
/// When a press counts on a button that often appears under a pointer that is still clicking. In seconds since the button has appeared,
/// including opening animations.
/// </summary>
/// <param name="Reading">From then on, a press after a pause counts, and those that follow it.</param>
/// <param name="Pause">Presses with shorter pauses belong to one series.</param>
/// <param name="Noticed">From then on, even a series counts that began before: the player has seen the button.</param>
/// <param name="Aimed">From then on, a series counts whose first press was aimed (<see cref="PointerInput.IsAimed"/>).</param>
public sealed record PressTimes(float Reading, float Pause, float Noticed, float Aimed = float.PositiveInfinity)
{
    /// <summary>Longer than the pauses of somebody who clicks as quickly as they can.</summary>
    public const float QuickPause = 0.35f;

    /// <summary>For a page that is closed, such as a reward.</summary>
    public static PressTimes Page { get; } = new(0.55f, QuickPause, 1.5f);

    /// <summary>For a page after another one that the player has just closed on purpose, so that quick presses are meant for this one too.</summary>
    public static PressTimes NextPage { get; } = new(QuickPause, QuickPause, 0.8f);

    /// <summary>For leaving a fight, for example. One slower press does not end a series.</summary>
    public static PressTimes Leaving { get; } = new(0.55f, 0.6f, 1.5f, PointerInput.ReactionTime);

    /// <summary>For what is paid, used up, thrown away or chosen for good.</summary>
    public static PressTimes Spending { get; } = Leaving with { Noticed = 2.5f };
}
