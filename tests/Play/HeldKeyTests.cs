/*
 * Rides through a small invented town with the keys held down and checks where the rider gets to.
 * The constructor writes the streets, houses and water to a map file and starts a game on it. Ride
 * then does one journey and returns the places passed, of which the last is the end. Positions are
 * given in metres north and east of the town's centre, and Place turns them into degrees.
 */
using MorvaneWorld.Geo;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play;

/// <summary>Riding with a held key in the whole game, on a map of real streets.</summary>
public sealed class HeldKeyTests : IDisposable
{
    private readonly TestFolder folder = new();
    private readonly WholeGame game;

    public HeldKeyTests()
    {
        SmallExtract.Save(folder.File("town.osm"),
        [
            // A courtyard with a passage to the south.
            SmallExtract.House(30, -40, 40, 40),
            SmallExtract.House(-30, -40, 30, -30),
            SmallExtract.House(-30, 30, 30, 40),
            SmallExtract.House(-40, -40, -30, 40),
            ("highway=service", [(0, 0), (-30, 0)]),
            ("highway=service tunnel=building_passage", [(-30, 0), (-40, 0)]),
            ("highway=service", [(-40, 0), (-60, 0)]),
            ("highway=residential", [(-60, -60), (-60, 60), (60, 60)]),
            // A river with a bridge.
            ("waterway=river width=30", [(-300, 400), (300, 400)]),
            ("highway=residential", [(-300, 375), (0, 375), (300, 375)]),
            ("highway=residential", [(-300, 425), (0, 425), (300, 425)]),
            ("highway=residential bridge=yes", [(0, 375), (0, 425)]),
            // A harbour with a pier, and a mole around it.
            ("natural=water", [(-200, -600), (200, -600), (200, -300), (-200, -300), (-200, -600)]),
            ("highway=residential", [(210, -600), (210, -450), (210, -400), (210, -300)]),
            ("man_made=pier", [(210, -450), (120, -450)]),
            ("man_made=pier", [(210, -400), (20, -400), (20, -550)]),
        ]);
        game = new WholeGame(streets: WorldMap.Open(folder.File("town.osm"), library: new MapLibrary(folder.File("maps"))));
        game.Play();
    }

    [Fact]
    public void Rider_leaves_a_courtyard_passes_a_bridge_and_stays_at_the_end_of_a_pier()
    {
        var yard = Place(0, 0);
        // The ride starts towards the eastern wall. The farthest outer corner (40, 40) lies about
        // 57 m from the centre, so 60 m or more means that the rider has found the southern
        // passage.
        Assert.InRange(Ride(from: Place(10, 0), heading: 90)[^1].DistanceTo(yard), 60, 1000);

        // Starts on the western bank and steers towards the water. No place may lie east of the
        // river's middle at 400, yet the rider must get past the bridge, at least 30 m north of
        // it.
        var alongRiver = Ride(from: Place(-75, 377), heading: 19);
        Assert.InRange(alongRiver.Max(place => place.LngDegrees), 0, Place(0, 400).LngDegrees);
        Assert.InRange(alongRiver[^1].LatDegrees, Place(30, 0).LatDegrees, 90);

        // The pier ends 50 m south of the start, and the ride lasts long enough to go beyond it.
        Assert.InRange(Ride(from: Place(170, -450), heading: 180)[^1].DistanceTo(Place(120, -450)), 0, 5);
    }

    public void Dispose()
    {
        // The game goes first, because its map was opened from files in the folder.
        game.Dispose();
        folder.Dispose();
    }

    private static S2LatLng Place(int north, int east) =>
        S2LatLng.FromDegrees(SmallExtract.Latitude + north / SmallExtract.MetresNorth, SmallExtract.Longitude + east / SmallExtract.MetresEast);

    private List<S2LatLng> Ride(S2LatLng from, float heading)
    {
        var walker = game.Get<Walker>();
        game.Get<WalkerControls>().JumpTo(from);
        game.Frames(60);
        game.Until(() => walker.IsTerrainReady);
        game.Get<CameraModule>().LookAlong(heading);
        game.Host.Input.PressKey(Key.Space);
        game.Host.Input.PressKey(Key.W);
        List<S2LatLng> way = [];
        // Takes real time, so that detours are found as soon as for a player.
        game.Until(() =>
        {
            way.Add(walker.Place);
            // One place is noted at each check, so the ride ends with 901 places, about 15 seconds
            // at 60 checks a second.
            return way.Count > 15 * 60;
        });
        // The same game serves several rides, and a key still held would move the rider during the
        // next jump.
        game.Host.Input.ReleaseKey(Key.W);
        game.Host.Input.ReleaseKey(Key.Space);
        return way;
    }
}
