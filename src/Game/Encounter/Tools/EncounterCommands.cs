/*
 * Offers a developer command that opens the monster list and spawns the chosen monster at level 1.
 */
using MorvaneWorld.Poi;
using MorvaneWorld.World;

namespace MorvaneWorld.Encounter;

public sealed class EncounterCommands(PoiCommands pois, LocationModule location, SignalBus signalBus)
{
    private const int SpawnSeconds = 600;
    private static readonly Vector3 BesidePlayer = new(0, 0, 25);

    [Command("SpawnMonster", "Shows a searchable list of monsters, and spawns the chosen one next to the player.")]
    public void SpawnMonster() => signalBus.SafeFire(new ShowWindow(new SpawnMonsterData(monster =>
    {
        // Runs on selection, so the player's position at that moment counts. The offset is added
        // in world space, before conversion to degrees.
        var place = location.WorldSpaceToCoords(location.PlayerWorldSpaceLocation + BesidePlayer);
        pois.Spawn((float)place.LatDegrees, (float)place.LngDegrees, monster.Id, level: 1, SpawnSeconds);
    })));
}
