/*
 * Keeps the music and soundscapes in one table, Tracks, in which the index of a row is the id of
 * its track. Tracklist publishes id, address and categories of each row without making any sound.
 * AddTo registers a delegate per address that calls Make, and Make finds the row by name and runs
 * its factory. Names must be unique, since they form the addresses and IdOf stops at the first
 * match.
 */
using Fits = MorvaneWorld.Audio.TrackCategory;
using Row = (string Name, MorvaneWorld.Audio.TrackCategory Category, MorvaneWorld.Audio.TrackCategory Optional,
    System.Func<int, MorvaneWorld.Audio.TrackCategory, MorvaneWorld.Audio.Track> Make);

namespace MorvaneWorld.Content.Sounds;

/// <summary>All music and soundscapes with their categories. Each is synthesised at its first use.</summary>
public static class Soundtrack
{
    private const string Folder = "assets/_bundledassets/audio/ambient/";

    /// <summary>
    /// Place makes one row for each of these two sets. It compares with HeavyRain to add "_rain" to
    /// the name and to silence the animals, so the two must stay different.
    /// </summary>
    private const TrackCategory HeavyRain = Fits.Rain | Fits.Thunderstorm;
    private const TrackCategory QuietWeather = Fits.Clear | Fits.Clouds | Fits.Atmosphere | Fits.Snow | Fits.Drizzle;

    /// <summary>
    /// Inserting or moving a row changes the ids of those after it. Place yields four rows, day
    /// before night and quiet weather before heavy rain: field_day has id 16, field_day_rain 17,
    /// field_night 18, field_night_rain 19, and forest_day follows with 20.
    /// </summary>
    private static readonly Row[] Tracks =
    [
        ("day", Fits.Map, Fits.Day, (id, fits) => MapMusic.DayClips[0].Track(id, fits, variations: MapMusic.DayClips[1..])),
        ("night", Fits.Map, Fits.Night, (id, fits) => MapMusic.NightClips[0].Track(id, fits, variations: MapMusic.NightClips[1..])),
        ("cursed", Fits.Map | Fits.Cursed, 0, (id, fits) => MapMusic.NightClips[0].Track(id, fits, variations: MapMusic.NightClips[1..])),
        ("fight", Fits.Enviro | Fits.Combat, 0, (id, fits) => FightMusic.Clips.Track(id, fits, group: "Music")),
        ("epic_fight", Fits.Enviro | Fits.Combat | Fits.Epic, 0, (id, fits) => FightMusic.EpicClips.Track(id, fits, group: "Music")),
        ("cursed_fight", Fits.Enviro | Fits.Combat | Fits.Cursed, 0, (id, fits) => FightMusic.CursedClips.Track(id, fits, group: "Music")),
        ("senses", Fits.Senses, 0, (id, fits) => Weather.Senses(id, fits)),
        ("shore", Fits.Map | Fits.Water, 0, (id, fits) => Weather.Shore(id, fits)),
        ("clear", Fits.Clear, 0, (id, fits) => Weather.Breeze(id, "clear", fits, 0.1f)),
        ("clouds", Fits.Clouds, 0, (id, fits) => Weather.Breeze(id, "clouds", fits, 0.5f)),
        ("mist", Fits.Atmosphere, 0, (id, fits) => Weather.Breeze(id, "mist", fits, 0f)),
        ("drizzle", Fits.Drizzle, 0, (id, fits) => Weather.Rain(id, "drizzle", fits, 0.2f)),
        ("rain", Fits.Rain, 0, (id, fits) => Weather.Rain(id, "rain", fits, 0.8f)),
        ("snow", Fits.Snow, 0, (id, fits) => Weather.Breeze(id, "snow", fits, 0.7f)),
        ("blizzard", Fits.Blizzard, 0, (id, fits) => Weather.Breeze(id, "blizzard", fits, 1.2f)),
        ("thunderstorm", Fits.Thunderstorm, 0, (id, fits) => Weather.Storm(id, fits)),
        .. Place("field", 0),
        .. Place("forest", Fits.Forest),
        .. Place("street", Fits.Urban),
        .. Place("bank", Fits.Beach),
        ("cursed_quest", Fits.Enviro | Fits.Cursed, 0, (id, fits) => Soundscapes.Curse(id, fits, Notes.D3)),
        ("curse", Fits.Cursed, 0, (id, fits) => Soundscapes.Curse(id, fits, Notes.A4)),
        ("talk", Fits.Enviro | Fits.Dialogue, 0, Soundscapes.Talk),
        ("place_drizzle", Fits.Enviro | Fits.Drizzle, 0, (id, fits) => Soundscapes.Rain(id, fits, "drizzle")),
        ("place_rain", Fits.Enviro | Fits.Rain, 0, (id, fits) => Soundscapes.Rain(id, fits, "rain")),
        ("place_thunderstorm", Fits.Enviro | Fits.Thunderstorm, 0, (id, fits) => Soundscapes.Rain(id, fits, "thunderstorm", 0.65f)),
    ];

    /// <summary>
    /// Must stay below Tracks: static initialisers run in textual order, and Select would throw on
    /// a table that is still null. The optional categories are passed on only here, as Make gives
    /// the factory just the required ones.
    /// </summary>
    public static Tracklist Tracklist { get; } = new(
        [.. Tracks.Select((track, id) => new TrackReference(id, Folder + track.Name + ".asset", track.Category, track.Optional))]);

    /// <summary>Synthesises all fight music in advance, because the piece is selected only at the start of a fight. Thread-safe.</summary>
    public static void PrepareFightMusic()
    {
        // The rows fight, epic_fight and cursed_fight use these pieces, so another piece of fight
        // music has to be added here too.
        foreach (var piece in new[] { FightMusic.Clips, FightMusic.EpicClips, FightMusic.CursedClips })
            piece.Prepare();
    }

    /// <summary>
    /// The comparison is case-sensitive. FindIndex gives -1 for an unknown name, which fails the
    /// pattern and throws, whereas 0 is the valid id of "day".
    /// </summary>
    public static int IdOf(string name) =>
        Array.FindIndex(Tracks, track => track.Name == name) is >= 0 and var id
            ? id
            : throw new ArgumentException($"There is no track \"{name}\".");

    /// <summary>
    /// Nothing is kept here, so each call runs the factory of the row again.
    /// </summary>
    public static Track Make(string name)
    {
        var id = IdOf(name);
        return Tracks[id].Make(id, Tracks[id].Category);
    }

    /// <summary>
    /// Only delegates are stored, so no track is made until the table calls one.
    /// </summary>
    public static void AddTo(AssetTable table)
    {
        foreach (var reference in Tracklist.TrackReferences)
            table.Add(reference.Address, () => Make(Tracks[reference.Id].Name));
    }

    /// <summary>The soundscapes of a place by day and by night. Its animals are silent in heavy rain.</summary>
    private static IEnumerable<Row> Place(string name, Fits place) =>
        from time in new[] { Fits.Day, Fits.Night }
        from weather in new[] { QuietWeather, HeavyRain }
        select new Row(
            $"{name}_{time}{(weather == HeavyRain ? "_rain" : "")}".ToLowerInvariant(),
            Fits.Enviro | place | time,
            weather,
            (id, fits) => Soundscapes.Place(id, fits, hasAnimals: weather != HeavyRain));
}
