namespace MorvaneWorld.Content.Combat;

/// <summary>The behaviour of a <see cref="ScriptedPlayer"/>. Times are in real seconds.</summary>
/// <param name="BlowInterval">Time between two swipes.</param>
/// <param name="ParryChance">Fraction of the monster's attacks that the player tries to parry.</param>
/// <param name="TimingError">Maximum error in the timing of parries and finishers.</param>
public sealed record PlayStyle(string Name, float BlowInterval, float ParryChance, float TimingError, bool CastsSigns = false)
{
    public static PlayStyle Idle { get; } = new("idle", float.PositiveInfinity, 0, 0);

    public static PlayStyle Flailing { get; } = new("flailing", 0.3f, 0, 0.5f);

    public static PlayStyle Reckless { get; } = new("no parry", 1, 0, 0.3f);

    public static PlayStyle Careful { get; } = new("careful", 1, 0.8f, 0.3f);

    public static PlayStyle Expert { get; } = new("expert", 0.65f, 1, 0.08f, CastsSigns: true);

    public static IReadOnlyList<PlayStyle> All { get; } = [Idle, Flailing, Reckless, Careful, Expert];
}
