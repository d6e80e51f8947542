/*
 * Checks where a player begins, given the map in use, the places remembered from earlier starts, a
 * specified position and the place of a shared world. Begin plays one run of the program: it opens
 * the preferences file in the test's folder, asks StartPlace for a place, reports where the player
 * leaves and closes the preferences. Successive Begin calls in a test are therefore successive
 * starts by the same player, and their order matters. The nested map sources stand for a file with
 * data around one or two towns, a map that cannot be reached and a generated town.
 */
using MorvaneWorld.Geo;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Game.World;

public sealed class StartPlaceTests : IDisposable
{
    private static readonly S2LatLng Town = S2LatLng.FromDegrees(43.7332, 7.4183), OtherTown = S2LatLng.FromDegrees(47.2, 11.3);

    private readonly TestGame game = new();
    private readonly TestFolder folder = new();

    /// <summary>The file's data is 300 m wide.</summary>
    private sealed class MapFile(S2LatLng middle) : IMapSource
    {
        /// <summary>Another town in the same file.</summary>
        public S2LatLng? Suburb { get; init; }

        /// <summary>
        /// This follows the middle and ignores Suburb, so a file with two towns still names the one
        /// it was built around.
        /// </summary>
        public S2CellId? BusiestCell => S2CellId.FromLatLng(middle).ParentForLevel(MapTile.Level);

        public MapTile Load(S2CellId cell) => MapTile.Empty(cell);

        public S2LatLng? FindMiddle() => middle;

        /// <summary>
        /// The nearer of the two towns counts, and 150 is half the width of the data. With a radius
        /// of 0, a place 100 m from the middle has data and one 1500 m away has none. Without a
        /// Suburb, the middle is simply measured twice.
        /// </summary>
        public bool HasDataWithin(double radius, S2LatLng place) =>
            Math.Min(place.DistanceTo(middle), place.DistanceTo(Suburb ?? middle)) < radius + 150;
    }

    /// <summary>The map of a server that does not answer.</summary>
    private sealed class CutOff : IMapSource
    {
        public S2CellId? BusiestCell => throw new HttpRequestException("Cut off, by intent.");

        public MapTile Load(S2CellId cell) => throw new HttpRequestException("Cut off, by intent.");

        public bool HasDataWithin(double radius, S2LatLng place) => throw new HttpRequestException("Cut off, by intent.");
    }

    /// <summary>A town that covers the whole earth.</summary>
    private sealed class NoFile : IMapSource
    {
        /// <summary>
        /// The remaining members of IMapSource come from its default implementations, which makes
        /// this the case of a map that knows no middle of its own.
        /// </summary>
        public MapTile Load(S2CellId cell) => MapTile.Empty(cell);
    }

    public void Dispose()
    {
        game.Dispose();
        folder.Dispose();
    }

    [Theory]
    [InlineData("the same file", true, true, true)]
    [InlineData("no file, as before", false, false, true)]
    [InlineData("the first file", false, true, false)]
    public void A_player_beyond_the_data_of_the_map_file_stays_there_until_the_file_changes(string next, bool hadFile, bool hasFile, bool stays)
    {
        // This is 5 km east of the middle, far outside the 150 m that the file covers.
        var beyond = new TangentPlane(Town).ToLatLng(5000, 0);
        Begin(hadFile ? new MapFile(Town) : new NoFile(), leavesAt: beyond);

        var begins = Begin(hasFile ? new MapFile(Town) : new NoFile());

        // The player is taken to the middle only in the third case, where a file replaces the
        // generated town. In the other two, the kind of map is the same in both starts.
        Assert.True((stays ? beyond : Town).DistanceTo(begins) < 0.1, $"With {next}, the game begins at {begins}.");
    }

    [Fact]
    public void A_start_without_the_map_file_does_not_take_the_player_back_to_its_middle()
    {
        var beyond = new TangentPlane(Town).ToLatLng(5000, 0);
        Begin(new MapFile(Town), leavesAt: beyond);
        // The result of this start does not matter. It is here because it must not replace the
        // place that was remembered for the file.
        Begin(new NoFile());
        Assert.InRange(Begin(new MapFile(Town)).DistanceTo(beyond), 0, 0.1);
    }

    /// <summary>
    /// Each start is "map file/specified position/where it begins/where the player walks", of which all but the third may be empty. The region's
    /// file contains the town, but its middle is far away.
    /// </summary>
    [Theory]
    [InlineData("a journey without the file", "town//middle/home", "/far/far/", "//far/", "town//home/", "town//home/", "//far/")]
    [InlineData("a journey with the file", "town//middle/home", "town/far/far/", "town//home/")]
    [InlineData("a journey with another file", "town//middle/home", "far//far/", "town//home/", "far//far/")]
    [InlineData("a journey within the region", "region/home/home/", "/capital/capital/", "region//home/")]
    [InlineData("a visit to the next village", "town//middle/home", "/beyond/beyond/", "town//home/")]
    [InlineData("a walk without the file", "town//middle/home", "/home/home/beyond", "town//home/", "//beyond/home", "town//home/")]
    [InlineData("a larger file", "town//middle/gap", "region//gap/", "town//gap/", "region//gap/")]
    [InlineData("a larger file after a journey", "town//middle/home", "/far/far/", "region//home/")]
    [InlineData("a first file for the place where the game was played", "/home/home/", "region//home/", "//home/")]
    [InlineData("a jump within the region", "region/home/home/capital", "region//capital/")]
    [InlineData("a move within the region", "region/home/home/", "region/capital/capital/", "region//capital/")]
    [InlineData("a file of the busiest town alone", "country/capital/capital/", "town//middle/home", "country//capital/", "town//home/")]
    [InlineData("a first start a little beyond the data", "town/beyond/beyond/", "town//beyond/")]
    [InlineData("a first start far beyond the data", "town/far/far/", "town//middle/")]
    public void Game_begins_where_the_player_was_last_on_this_map(string order, params string[] starts)
    {
        // Seen from the town, whose data ends at 150 m, "home" is inside, while "gap" at 1500 m
        // and "beyond" at 5000 m are outside at growing distances.
        var places = new Dictionary<string, S2LatLng>
        {
            ["middle"] = Town,
            ["home"] = new TangentPlane(Town).ToLatLng(100, 0),
            ["gap"] = new TangentPlane(Town).ToLatLng(1500, 0),
            ["beyond"] = new TangentPlane(Town).ToLatLng(5000, 0),
            ["far"] = OtherTown,
            ["capital"] = S2LatLng.FromDegrees(45.8, 4.9),
        };
        // "region" and "country" hold the same two towns but differ in their middle: the capital
        // for the first and Town for the second. A start that falls back to the middle can so be
        // told from one that finds the town in the data.
        var maps = new Dictionary<string, IMapSource>
        {
            [""] = new NoFile(),
            ["town"] = new MapFile(Town),
            ["region"] = new MapFile(places["capital"]) { Suburb = Town },
            ["country"] = new MapFile(Town) { Suburb = places["capital"] },
            ["far"] = new MapFile(OtherTown),
        };
        // The starts share one preferences file, so each one depends on those before it.
        foreach (var start in starts)
        {
            // Four parts come out, empty ones included. "town//middle/home" means the town's file,
            // no specified position, a beginning in the middle and a walk to "home" before the
            // program ends.
            var parts = start.Split('/');
            var begins = Begin(maps[parts[0]], parts[3] is { Length: > 0 } end ? places[end] : null, parts[1] is { Length: > 0 } told ? places[told] : null);
            Assert.True(begins.DistanceTo(places[parts[2]]) < 0.1, $"After {order}, {start} begins {begins.DistanceTo(places[parts[2]]):0} m away.");
        }
    }

    [Fact]
    public void Ride_far_beyond_the_data_of_the_map_file_does_not_end_in_its_middle()
    {
        // The block closes the preferences before Begin opens the same file below.
        using (var preferences = new DevicePrefsDataController(new Preferences(folder.File("preferences.json"))))
        {
            var start = new StartPlace(new LocationSettings(), preferences, new MapFile(Town), new GameSession());
            TestWait.Until(() => start.TryGet() is not null);
            // These are 81 reports, 500 m apart, from the middle out to 40 km within a single run.
            for (var east = 0; east <= 40_000; east += 500)
                start.Remember(new TangentPlane(Town).ToLatLng(east, 0), now: true);
        }

        // The ride went to 40 km, but the next start is about 15 km out: places further away did
        // not replace the remembered one, and the player is not sent back to the middle either.
        Assert.InRange(Begin(new MapFile(Town)).DistanceTo(Town), 14_000, 16_000);
    }

    [Fact]
    public void Player_of_a_shared_world_begins_where_the_others_do_and_then_where_they_were()
    {
        var shared = new TangentPlane(Town).ToLatLng(120, 0);
        Assert.Equal(shared, Begin(new MapFile(Town), shared: shared));
        // A specified position wins over the shared one.
        Assert.Equal(OtherTown, Begin(new NoFile(), told: OtherTown, shared: shared));
        Assert.InRange(Begin(new MapFile(Town), shared: shared).DistanceTo(shared), 0, 0.1);
    }

    [Fact]
    public void Players_of_a_shared_world_stay_together_when_it_goes_back_to_the_generated_town()
    {
        var home = new TangentPlane(Town).ToLatLng(100, 0);
        Begin(new MapFile(Town), leavesAt: home, shared: Town);
        Assert.Equal(OtherTown, Begin(new NoFile(), shared: OtherTown));
        // The place left on the file's map wins over the shared one, although a start on the
        // generated town came in between. The last start shows the same for the generated town, so
        // the two maps keep separate places.
        Assert.InRange(Begin(new MapFile(Town), shared: Town).DistanceTo(home), 0, 0.1);
        Assert.InRange(Begin(new NoFile(), shared: home).DistanceTo(OtherTown), 0, 0.1);
    }

    [Fact]
    public void Player_of_a_shared_world_is_placed_and_rides_far_while_its_map_is_cut_off()
    {
        Assert.Equal(Town, Begin(new CutOff(), leavesAt: OtherTown, shared: Town));
        // The map throws at each question about its data, so the remembered place has to be
        // accepted without it, however far it is from the shared one.
        Assert.Equal(OtherTown, Begin(new CutOff(), shared: Town));
    }

    [Fact]
    public void Another_map_file_begins_in_its_middle_unless_it_has_the_last_place_too()
    {
        Begin(new MapFile(Town), leavesAt: new TangentPlane(Town).ToLatLng(100, 0));
        // The second file's middle is 200 m east and its data reaches from 50 m to 350 m, so the
        // last place at 100 m is inside and is kept. Had the game begun in the middle, the
        // distance would be 200.
        Assert.InRange(Begin(new MapFile(new TangentPlane(Town).ToLatLng(200, 0))).DistanceTo(Town), 99.9, 100.1);
        Assert.Equal(OtherTown, Begin(new MapFile(OtherTown)));
    }

    /// <summary>Starts the program.</summary>
    private S2LatLng Begin(IMapSource map, S2LatLng? leavesAt = null, S2LatLng? told = null, S2LatLng? shared = null)
    {
        // The file is opened anew for each start and released on return, so the next start can
        // read only what this one has stored.
        using var preferences = new DevicePrefsDataController(new Preferences(folder.File("preferences.json")));
        var start = new StartPlace(new LocationSettings { Start = told, FirstStart = shared }, preferences, map, new GameSession());
        S2LatLng? place = null;
        // TryGet returns null until a place is known, so it is polled.
        TestWait.Until(() => (place = start.TryGet()) is not null);
        start.Remember(place!.Value);
        // Without leavesAt the player leaves where the game began. This report has to come last,
        // since it is the place that the next start should find.
        start.Remember(leavesAt ?? place.Value, now: true);
        return place.Value;
    }
}
