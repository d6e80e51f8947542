/*
 * Finds a position for each living monster of a summoning by adding up costs on a grid and taking
 * one of the cheapest cells. Place runs as a routine: it waits for the terrain, rebuilds the grid,
 * adds the costs of the ground and then spawns one monster after the other, each of which raises
 * the costs around itself for the next. All summonings share the one locator. This works because
 * Place does not yield between the rebuild and its last monster, and a new yield there would let
 * their costs mix.
 */
using System.Collections;
using MorvaneWorld.Character;
using MorvaneWorld.Geo;
using MorvaneWorld.World;

namespace MorvaneWorld.Poi;

/// <summary>Places summoned monsters on free ground around the position of the summoning.</summary>
public sealed class SummoningPlacer(
    PoiSettings settings,
    PoiRegistry registry,
    MonsterPlacer monsters,
    PictureCosts picture,
    LocationModule location,
    IMapSource streets,
    IInteractionDistanceProvider reach,
    IGameConfigData gameConfig,
    ISyncedTimeSource time)
{
    // Additional costs. The locator's own costs stay below about 10, so higher ones are only accepted when there is no alternative.
    private const float NearWallCost = 0.4f;
    /// <summary>
    /// The gaps rank the compromises. A free cell out of reach (30) is better than an occupied one
    /// (100), and even a cell that is both (130) is better than blocked ground (300).
    /// </summary>
    private const float OutOfReachCost = 30;
    private const float OccupiedCost = 100;
    private const float BlockedCost = 300;

    /// <summary>Preferred distance between a monster's centre and a wall, in metres.</summary>
    private const float Clearance = 4;

    /// <summary>Seconds in which the server's other messages about the end of the prologue arrive.</summary>
    private const float WaitAfterPrologue = 0.3f;

    /// <summary>
    /// The four points around a spot at which GroundCost looks for walls, as offsets to the east,
    /// west, north and south.
    /// </summary>
    private static readonly Vector2[] Sides = [new(Clearance, 0), new(-Clearance, 0), new(0, Clearance), new(0, -Clearance)];

    private readonly SpawnPositionLocator locator = new(Host.Current.Chance);

    /// <summary>The monsters appear some frames later, when houses and water have been checked.</summary>
    public void SpawnMonstersAroundPlayer(LocalMonstersEntity summoning, SummonSource source)
    {
        if (source != SummonSource.Unspecified)
            RoutineRunner.PlayRoutine(Place(summoning, source));
    }

    /// <summary>Updates the costs for the player at <paramref name="center"/> and for all objects around it.</summary>
    public void RebuildGrid(Vector3 center)
    {
        var radius = gameConfig.LocalMonstersAuraDiameter / 2;
        locator.Init(center, gameConfig.LocalMonstersAuraDiameter, gameConfig.LocalMonstersMonsterSize);
        // Comes on top of the locator's own costs for the corners, which alone would be too low to
        // outweigh several other costs.
        locator.AddCost(spot => Vector3.Distance(spot, center) > radius ? OutOfReachCost : 0);
        Avoid(new SpawnLocatorEntity(gameConfig.LocalMonstersPlayerSize, center), settings.PlayerWeightMultiplier);
        var now = time.LinuxSeconds;
        // Objects whose centre is farther away than this are left out of the grid.
        var within = reach.InteractionDistance + NestInstance.ESTIMATED_AVERAGE_NEST_RADIUS;
        foreach (var instance in registry.Snapshot)
        {
            // Expired objects and those without a radius take up no ground.
            if (!instance.IsExpired(now) && instance.Radius > 0 && Vector3.Distance(instance.Position, center) <= within)
                Avoid(instance, instance is NestInstance or QuestPoiInstance ? settings.NestAndQuestPointsWeightMultiplier : 1);
        }
    }

    private IEnumerator Place(LocalMonstersEntity summoning, SummonSource source)
    {
        var center = S2LatLng.FromDegrees(WireDegrees.ToDegrees(summoning.Latitude), WireDegrees.ToDegrees(summoning.Longitude));
        var plane = new TangentPlane(center);
        // The whole diameter serves as the radius of the survey. The corners of the grid are only
        // about 0.71 diameters from its centre, so they are included.
        var radius = gameConfig.LocalMonstersAuraDiameter;
        var survey =
            MapQuery.Find<Terrain?>("the land around a summoning", () => Terrain.Around(streets, plane, center, radius), otherwise: null);
        yield return Wait.For(survey);
        var isFirst = source == SummonSource.InitSpawnAfterTutorial;
        if (isFirst)
            yield return Wait.RealSeconds(WaitAfterPrologue);

        // Must come after the waiting, because another summoning or RefreshAura may have used the
        // shared grid meanwhile. The world position is also calculated only now, since the world's
        // origin can move.
        RebuildGrid(location.CoordsToWorldSpace(center));
        // Without a terrain the monsters still appear, but walls and water have no influence on
        // their positions.
        if (survey.Result is { } terrain)
            locator.AddCost(spot => GroundCost(terrain, plane.FromLatLng(location.WorldSpaceToCoords(spot))));
        // AddTo also sets the direction of view that picture.Avoid needs in the loop below.
        if (isFirst)
            picture.AddTo(locator, location.CoordsToWorldSpace(center));
        foreach (var summoned in summoning.SummonedMonsterEntities.Where(summoned => summoned.Alive))
        {
            var record = new MapMonster
            {
                InstanceId = summoned.InstanceId,
                Type = summoned.MonsterId,
                Level = 1,
                SpawnTime = summoning.StartTime,
                Ttl = summoning.DespawnTime - summoning.StartTime,
            };
            var position = locator.FindBestPosition();
            var monster = source == SummonSource.Skill
                ? monsters.SpawnMonster<AuraMonsterInstance>(record, $"skillspawnedmonster-{record.InstanceId}", position)
                : monsters.SpawnMonster<SummonedMonsterInstance>(record, $"summoningspawnedmonster-{record.InstanceId}", position);
            // Nothing was placed, so the cell stays as cheap as before for the next monster.
            if (monster is null)
                continue;
            monster.SummonSource = source;
            monster.Discovered = true;
            // Without this, the next search would see the same costs and could choose the same
            // cell again.
            Avoid(monster, settings.MultipleSpawnPenaltyWeightMultiplier);
            if (isFirst)
                picture.Avoid(locator, position);
        }
    }

    private void Avoid(ISpawnLocatorEntity entity, float multiplier)
    {
        // The raw weight is 2 inside the entity and 1 next to it, so a multiplier of 3 adds 6 and
        // 3.
        locator.AddEntity(entity, weight => weight * multiplier);
        // Distance between centres below which a new monster would overlap the entity. The factor
        // 0.9 tolerates a slight overlap: radii of 5 and 4 give 8.6 instead of 9. Quest points
        // with a figure have a fixed distance instead.
        var touching = entity is QuestPoiInstance { HasFigure: true }
            ? QuestClearance.Distance
            : entity.Radius + MonsterInstance.ESTIMATED_AVERAGE_MONSTER_RADIUS * 0.9f;
        locator.AddCost(spot => Vector3.Distance(spot, entity.Position) < touching ? OccupiedCost : 0);
    }

    /// <summary>
    /// The terrain is queried relative to its middle, in metres. Blocked ground costs 300 whatever
    /// surrounds it. Elsewhere each blocked side adds 0.4, so a spot in a corner between two walls
    /// costs 0.8 and loses against open ground, but not against an occupied cell.
    /// </summary>
    private static float GroundCost(Terrain terrain, (double East, double North) onPlane)
    {
        var point = new Vector2((float)(onPlane.East - terrain.Middle.East), (float)(onPlane.North - terrain.Middle.North));
        return terrain.At(point) == GroundType.Blocked ? BlockedCost : Sides.Count(
            side => terrain.At(point + side) == GroundType.Blocked) * NearWallCost;
    }
}
