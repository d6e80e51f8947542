namespace MorvaneWorld.Content.Combat;

/// <summary>The behaviour of a <see cref="ScriptedPlayer"/>. Times are in real seconds.</summary>
/// <param name="BlowInterval">Time between two swipes.</param>
/// <param name="ParryChance">Fraction of the monster's attacks that the player tries to parry.</param>
/// <param name="TimingError">Maximum error in the timing of parries and finishers.</param>
public sealed record PlayStyle(string Name, float BlowInterval, float ParryChance, float TimingError, bool CastsSigns = false)
{
    public static PlayStyle Idle { get; } = new("idle", float.PositiveInfinity, 0, 0);

    public static PlayStyle Flailing { get; } = new("flailing", 0.3f, 0, 0.5f);

    public static PlayStyle Average { get; } = new("average", 1, 0.7f, 0.3f) { Reaction = 0.35f };

    public static PlayStyle Skilled { get; } = new("skilled", 0.65f, 0.9f, 0.08f, CastsSigns: true) { Reaction = 0.25f };

    /// <summary>
    /// Time from the start of an attack until the player recognises it. They parry faster attacks early, which is never perfect.
    /// </summary>
    public float Reaction { get; init; }

    /// <summary>Whether the player throws the bombs of the <see cref="FightSetup"/> as soon as they can.</summary>
    public bool ThrowsBombs { get; init; }
}
