namespace MorvaneWorld.Poi;

/// <summary>
/// Costs for the monsters that appear when the prologue ends. They stand where a narrow window shows them, and neither before nor behind
/// anything else that a new player should see.
/// </summary>
public sealed class PictureCosts(MapHeading heading, PoiRegistry registry, ISyncedTimeSource time)
{
    private const float OutsideCost = 2;
    private const float CoveredCost = 1;

    // In metres, on the ground. Icons stand so high that they cover what is far behind them.
    private const float WindowWidth = 68;
    private const float WindowDepth = 90;
    private const float CoveredWidth = 18;
    private const float CoveredDepth = 96;

    private Vector3 forward;

    public void AddTo(SpawnPositionLocator locator, Vector3 player)
    {
        var (sin, cos) = MathF.SinCos(heading.Expected * Rotation.Radians);
        forward = new Vector3(sin, 0, cos);
        locator.AddCost(spot => IsInLine(spot, player, WindowWidth, WindowDepth) ? 0 : OutsideCost);
        Avoid(locator, player);
        foreach (var instance in registry.Snapshot)
        {
            if (instance is HerbInstance or MonsterInstance or QuestPoiInstance { Activated: true }
                && instance.ShouldBeInstantiated(player, time.LinuxSeconds)
                && IsInLine(instance.Position, player, WindowWidth, WindowDepth))
                Avoid(locator, instance.Position);
        }
    }

    /// <summary>Keeps the following monsters out of the line between the camera and the position, and of the ground behind it.</summary>
    public void Avoid(SpawnPositionLocator locator, Vector3 position) =>
        locator.AddCost(spot => IsInLine(spot, position, CoveredWidth, CoveredDepth) ? CoveredCost : 0);

    /// <summary>Whether the spot is in a rectangle around the position, which is parallel to the view.</summary>
    private bool IsInLine(Vector3 spot, Vector3 position, float width, float depth)
    {
        var way = spot - position;
        return MathF.Abs(Vector3.Dot(way, forward)) < depth / 2 && MathF.Abs(way.X * forward.Z - way.Z * forward.X) < width / 2;
    }
}
