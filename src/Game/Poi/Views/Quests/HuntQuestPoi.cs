namespace MorvaneWorld.Poi;

/// <summary>Shows a circle that contains the target, and shrinks towards it each time the player enters.</summary>
public sealed class HuntQuestPoi(QuestPoiInstance instance, QuestNodeSettings nodeSettings, QuestViewContext context)
    : QuestPoiOnMapController(instance, nodeSettings, context)
{
    public const string AREA_INDICATOR_PREFAB_PATH = AssetsPaths.MAP_ASSETS_PATH + "/quest_zone/prefab_quest_zone.prefab";

    /// <summary>Radius of the circle's model.</summary>
    public const float AREA_INDICATOR_SELF_SIZE = 5;

    private const float AREA_INDICATOR_INITIAL_SIZE = 200;
    private const float MAX_POSITION_OFFSET = 0.9f;
    private const float SHRINKING_STEP = 0.3f;
    private const float MIN_DISTANCE = 80;

    /// <summary>Minimum distance walked before the graph starts, so that it does not start right after returning to the map.</summary>
    private const float WalkedBeforeStart = 8;
    private const float ShrinkSeconds = 0.1f;

    private readonly Vector3 positionOffset = OffsetOf(instance.Id);
    private float shrinkFactor = 1;
    private bool hasGraphStarted;
    private Vector3? cameFrom;
    private Tween? moving;
    private Tween? scaling;

    public Vector3 CircleCenter => Instance.Position + positionOffset * shrinkFactor;

    /// <summary>0 when the circle would be smaller than the distance at which the graph starts.</summary>
    public float CircleRadius => shrinkFactor * AREA_INDICATOR_INITIAL_SIZE is var radius && radius < MIN_DISTANCE - 1 ? 0 : radius;

    public override string DefaultViewPath => AREA_INDICATOR_PREFAB_PATH;

    protected override float HideDistance => Settings.HuntHideDistance;

    private float DistanceToPlayer => Vector3.Distance(CircleCenter, PlayerPosition);

    public override void UpdateView()
    {
        if (!HasCurrentView)
            return;
        base.UpdateView();
        cameFrom ??= PlayerPosition;
        if (DistanceToPlayer < MIN_DISTANCE && !hasGraphStarted)
            hasGraphStarted = Vector3.Distance(cameFrom.Value, PlayerPosition) > WalkedBeforeStart
                && StartQuestGraph(Instance.Position, Transform);
        else if (DistanceToPlayer < CircleRadius)
            Shrink();
    }

    public override void Shift(Vector3 offset)
    {
        cameFrom = null;
        OnInitializeView();
    }

    protected override bool CanBeShown(bool sensesEnabled) => true;

    protected override void OnInitializeView()
    {
        StopAnimating();
        Place(CircleCenter, CircleRadius / AREA_INDICATOR_SELF_SIZE);
    }

    protected override void OnDisabled() => StopAnimating();

    /// <summary>Returns a constant offset per instance. The target is always inside the first circle.</summary>
    private static Vector3 OffsetOf(long instanceId)
    {
        var random = new Random((int)instanceId);
        var distance = random.NextSingle() * AREA_INDICATOR_INITIAL_SIZE * MAX_POSITION_OFFSET;
        var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        return new Vector3(cos, 0, sin) * distance;
    }

    private void Shrink()
    {
        while (DistanceToPlayer < CircleRadius)
            shrinkFactor = MathF.Max(0, shrinkFactor - SHRINKING_STEP);
        StopAnimating();
        moving = Transform.MoveTo(CircleCenter, ShrinkSeconds);
        scaling = Transform.ScaleTo(CircleRadius / AREA_INDICATOR_SELF_SIZE, ShrinkSeconds);
    }

    private void StopAnimating()
    {
        moving?.Kill();
        scaling?.Kill();
    }
}
