namespace MorvaneWorld.Poi;

/// <summary>A quest point that is moved next to the player when they are too far away.</summary>
public class CloseFollowQuestPoi(QuestPoiInstance instance, QuestNodeSettings nodeSettings, QuestViewContext context)
    : QuestPoiOnMapController(instance, nodeSettings, context)
{
    /// <summary>Squared distance.</summary>
    private const float MIN_DISTANCE_TO_ANY_POI = 400;

    private const float MOVE_TO_PLAYER_DISTANCE_ON_TOO_CLOSE = 40;
    private const float DISTANCE_TO_PLAYER_AFTER_TELEPORT = 50;

    /// <summary>The angles repeat after nine.</summary>
    private const int Angles = 9;

    private readonly QuestViewContext services = context;

    public override void UpdateView()
    {
        base.UpdateView();
        if (!HasCurrentView || Disabled || Vector3.Distance(Transform.Position, PlayerPosition) <= GetInteractionDistance())
            return;
        // After a jump the camera needs a moment to follow. Until then it cannot tell which spots will be visible.
        if (!IsOnScreen(PlayerPosition))
            return;
        services.Scene.ShowEffect(services.Scene.DespawnFxPool, Instance.Position);
        SetPositionCloseToPlayer();
        services.Scene.ShowEffect(services.Scene.SpawnFxPool, Instance.Position);
    }

    protected virtual float GetInteractionDistance() => Context.Player.CloseRange;

    protected override void OnInitializeView() => SetPositionCloseToPlayer();

    private void SetPositionCloseToPlayer()
    {
        var spot = NextSpot(DISTANCE_TO_PLAYER_AFTER_TELEPORT);
        // Makes three rounds with decreasing distance to the player, who is on walkable ground. Only the first one requires a visible spot,
        // because the map's camera may be disabled.
        for (var attempt = 1; attempt < 3 * Angles && !(IsFree(spot) && (attempt > Angles || IsOnScreen(spot))); attempt++)
            spot = NextSpot(DISTANCE_TO_PLAYER_AFTER_TELEPORT * (1 - attempt / Angles * 0.3f));
        Place(Instance.Position = spot, Settings.QuestOnMapScaleFactor);
    }

    private bool IsFree(Vector3 spot) =>
        Vector3.Distance(spot, PlayerPosition) > MonsterInstance.ESTIMATED_AVERAGE_MONSTER_RADIUS
        && !IsNearMonster(spot)
        && !services.Walker.IsBlocked(services.Location.WorldSpaceToCoords(spot));

    private bool IsNearMonster(Vector3 spot)
    {
        var now = services.Time.LinuxSeconds;
        foreach (var instance in services.Registry.Snapshot)
        {
            if (instance is MonsterInstance monster && monster.IsAlive(now) && monster.IsWithin(QuestClearance.Distance, spot))
                return true;
        }

        return false;
    }

    private Vector3 NextSpot(float distance)
    {
        var (sin, cos) = MathF.SinCos(Context.Player.GetNextFreeAngle() * Rotation.Radians);
        var direction = new Vector3(sin, 0, cos);
        foreach (var place in services.Registry.Locations.Values)
        {
            var position = services.Location.CoordsToWorldSpace(place.Coords);
            if (Vector3.DistanceSquared(position, PlayerPosition + direction * distance) <= MIN_DISTANCE_TO_ANY_POI)
                distance = MathF.Max(0, distance - MOVE_TO_PLAYER_DISTANCE_ON_TOO_CLOSE);
        }

        return PlayerPosition + direction * distance + Settings.PoiMapOffset;
    }
}
