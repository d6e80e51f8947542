namespace MorvaneWorld.Character;

/// <summary>Binding ids of the parts of the map avatar.</summary>
public static class PlayerIds
{
    public const string Animator = "PlayerAnimator";
    public const string PlayerObject = "PlayerObject";
    public const string RendererObject = "RendererObject";
    public const string MorvaneSensesIndicator = "MorvaneSensesIndicator";
    public const string HorseController = "HorseController";
    public const string MapRangeIndicator = "MapRangeIndicator";

    /// <summary>The rider, which is scaled when the player mounts.</summary>
    public const string Figure = "PlayerFigure";
}
