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
        public S2LatLng? Middle => middle;

        public S2CellId? BusiestCell => S2CellId.FromLatLng(middle).ParentForLevel(MapTile.Level);

        public MapTile Load(S2CellId cell) => MapTile.Empty(cell);

        public bool Covers(S2LatLng place) => place.DistanceTo(middle) < 150;
    }

    /// <summary>A town that covers the whole earth.</summary>
    private sealed class NoFile : IMapSource
    {
        public MapTile Load(S2CellId cell) => MapTile.Empty(cell);
    }

    public void Dispose()
    {
        game.Dispose();
        folder.Dispose();
    }

    [Theory]
    [InlineData("the same file", true, true, true)]
    [InlineData("no file any more", true, false, true)]
    [InlineData("the first file", false, true, false)]
    public void A_player_beyond_the_data_of_the_map_file_stays_there_until_the_file_changes(string next, bool hadFile, bool hasFile, bool stays)
    {
        var beyond = new TangentPlane(Town).ToLatLng(5000, 0);
        Begin(hadFile ? new MapFile(Town) : new NoFile(), leavesAt: beyond);

        var begins = Begin(hasFile ? new MapFile(Town) : new NoFile());

        Assert.True((stays ? beyond : Town).DistanceTo(begins) < 0.1, $"With {next}, the game begins at {begins}.");
    }

    [Fact]
    public void A_start_without_the_map_file_does_not_take_the_player_back_to_its_middle()
    {
        var beyond = new TangentPlane(Town).ToLatLng(5000, 0);
        Begin(new MapFile(Town), leavesAt: beyond);
        Begin(new NoFile());
        Assert.InRange(Begin(new MapFile(Town)).DistanceTo(beyond), 0, 0.1);
    }

    [Theory]
    [InlineData(5000, 5000)]
    [InlineData(1_000_000, 0)]
    public void Player_of_a_version_that_did_not_store_the_map_file_stays_in_its_surroundings(double east, double startsAt)
    {
        var last = new TangentPlane(Town).ToLatLng(east, 0);
        using (var preferences = new DevicePrefsDataController(new Preferences(folder.File("preferences.json"))))
        {
            preferences.SaveKey("LastPlace", FormattableString.Invariant($"{last.LatDegrees:R},{last.LngDegrees:R}"));
            preferences.SaveData(force: true);
        }

        Assert.Equal(startsAt, Begin(new MapFile(Town)).DistanceTo(Town), 1.0);
    }

    [Fact]
    public void Another_map_file_begins_in_its_middle_unless_it_has_the_last_place_too()
    {
        Begin(new MapFile(Town), leavesAt: new TangentPlane(Town).ToLatLng(100, 0));
        Assert.InRange(Begin(new MapFile(new TangentPlane(Town).ToLatLng(200, 0))).DistanceTo(Town), 99.9, 100.1);
        Assert.Equal(OtherTown, Begin(new MapFile(OtherTown)));
    }

    /// <summary>Starts the program.</summary>
    private S2LatLng Begin(IMapSource map, S2LatLng? leavesAt = null)
    {
        using var preferences = new DevicePrefsDataController(new Preferences(folder.File("preferences.json")));
        var start = new StartPlace(new LocationSettings(), preferences, map, new GameSession());
        S2LatLng? place = null;
        TestWait.Until(() => (place = start.TryGet()) is not null);
        start.Remember(leavesAt ?? place!.Value, now: true);
        return place!.Value;
    }
}
