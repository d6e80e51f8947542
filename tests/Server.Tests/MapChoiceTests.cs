/*
 * Checks how a world remembers its map and seed between starts. Each step calls Open, which starts
 * a real server on the test's folders, reads the streets from its world address and stops it
 * again. What one start stores is therefore visible to the next only through the files. Tests
 * compare these answers to see which map was kept, replaced or missing.
 */
using System.Net.Http.Json;
using MorvaneWorld.Geo;
using MorvaneWorld.Server;

namespace MorvaneWorld.Tests.Server;

public sealed class MapChoiceTests : IDisposable
{
    private readonly TestFolder folder = new();
    private readonly string town, village;

    public MapChoiceTests()
    {
        town = folder.File("town.osm");
        village = folder.File("village.osm");
        // The two extracts differ in their number of houses, so that the worlds can be told apart
        // by their maps.
        SmallExtract.Save(town, houses: 3);
        SmallExtract.Save(village, houses: 1);
    }

    public void Dispose() => folder.Dispose();

    [Fact]
    public async Task World_keeps_its_map_and_seed()
    {
        var first = await Open(town, seed: 5);
        Assert.Equal((5L, true), (first.Seed, first.MapId is not null));
        Assert.Equal(first, await Open());

        // Nobody has to keep what they have downloaded.
        File.Delete(town);
        // With the extract gone, this passes only if the world has a map of its own to open.
        Assert.Equal(first, await Open());

        Assert.NotEqual(first, await Open(village));
        // The seed was given only at the first start, yet it outlasts both the change of map and
        // the choice of none.
        Assert.Equal(new WorldStreets(Seed: 5), await Open(MapChoice.None));
        Assert.Equal(new WorldStreets(Seed: 5), await Open());
    }

    [Fact]
    public async Task Map_of_a_start_that_fails_or_only_takes_a_picture_is_not_kept()
    {
        var notes = folder.File("notes.osm");
        File.WriteAllText(notes, "A shopping list");
        var first = await Open(town);

        await Assert.ThrowsAsync<IOException>(() => Open(notes));
        // The running server uses the same players folder, so the second start fails after it was
        // given a valid map. That map must not replace the town.
        using (GameServer.Start(Options()))
            await Assert.ThrowsAsync<IOException>(() => Open(village));
        Assert.NotEqual(first, await Open(village, keeps: false));

        Assert.Equal(first, await Open());
    }

    [Theory]
    [InlineData("the map was deleted")]
    [InlineData("the players were copied")]
    [InlineData("the players were copied into another world")]
    public async Task World_without_its_map_says_how_it_can_be_opened(string cause)
    {
        await Open(town);
        var players = "players";
        if (cause == "the map was deleted")
        {
            File.Delete(town);
            Directory.Delete(folder.File("maps"), recursive: true);
        }
        else
        {
            players = "copy";
            if (cause == "the players were copied into another world")
                await Open(players: players);
            Directory.CreateDirectory(folder.File(players));
            // Copies the players alone. The town's map still lies in the shared maps folder, but
            // the start must ask for a choice and not go on with another map or none.
            File.Copy(folder.File("players/players.db"), folder.File("copy/players.db"), overwrite: true);
        }

        var failure = await Assert.ThrowsAsync<MissingMapException>(() => Open(players: players));
        Assert.Contains("--map FILE", failure.Message);
        Assert.Contains("--map none", failure.Message);

        Assert.Null((await Open(MapChoice.None, players: players)).MapId);
        // Choosing no map is remembered too, so the next start needs no option.
        Assert.Null((await Open(players: players)).MapId);
    }

    /// <summary>Starts the program and ends it.</summary>
    private async Task<WorldStreets> Open(string? map = null, long? seed = null, bool keeps = true, string players = "players")
    {
        using var http = new HttpClient();
        // A null map or seed means that the operator gave no option, and the world uses what it
        // has kept. The server is disposed on return, which frees the folder for the next call.
        using var server = GameServer.Start(Options(players) with { MapFile = map, Seed = seed, KeepsMap = keeps });
        return (await http.GetFromJsonAsync<WorldInfo>(server.WorldUrl))!.Streets!;
    }

    private ServerOptions Options(string players = "players") =>
        new() { PlayersFolder = folder.File(players), Maps = new(folder.File("maps")) };
}
