using MorvaneWorld.Audio;
using MorvaneWorld.Engine.Assets;
using static MorvaneWorld.Audio.TrackCategory;

namespace MorvaneWorld.Content.Sounds;

/// <summary>All music and soundscapes, and where they belong. Each is made when it is first wanted.</summary>
public static class Soundtrack
{
    private const string Folder = "assets/_bundledassets/audio/ambient/";

    private static readonly (string Name, TrackCategory Category, TrackCategory Optional, Func<int, Track> Make)[] Tracks =
    [
        ("day", Map, Day, id => MapMusic.DayClips.Track(id, Map, Day)),
        ("night", Map, Night, id => MapMusic.NightClips.Track(id, Map, Night)),
        ("cursed", Map | Cursed, 0, id => MapMusic.NightClips.Track(id, Map | Cursed)),
        ("fight", Enviro | TrackCategory.Combat, 0, id => FightMusic.Clips.Track(id, Enviro | TrackCategory.Combat, group: "Music")),
        ("epic_fight", Enviro | TrackCategory.Combat | Epic, 0, id => FightMusic.EpicClips.Track(id, Enviro | TrackCategory.Combat | Epic, group: "Music")),
        ("cursed_fight", Enviro | TrackCategory.Combat | Cursed, 0, id => FightMusic.CursedClips.Track(id, Enviro | TrackCategory.Combat | Cursed, group: "Music")),
        ("senses", Senses, 0, id => Weather.Senses(id, Senses)),
        ("shore", Map | Water, 0, id => Weather.Shore(id, Map | Water)),
        ("clear", Clear, 0, id => Weather.Breeze(id, "clear", Clear, 0.1f)),
        ("clouds", Clouds, 0, id => Weather.Breeze(id, "clouds", Clouds, 0.5f)),
        ("mist", Atmosphere, 0, id => Weather.Breeze(id, "mist", Atmosphere, 0f)),
        ("drizzle", Drizzle, 0, id => Weather.Rain(id, "drizzle", Drizzle, 0.2f)),
        ("rain", Rain, 0, id => Weather.Rain(id, "rain", Rain, 0.8f)),
        ("snow", Snow, 0, id => Weather.Breeze(id, "snow", Snow, 0.7f)),
        ("blizzard", Blizzard, 0, id => Weather.Breeze(id, "blizzard", Blizzard, 1.2f)),
        ("thunderstorm", Thunderstorm, 0, id => Weather.Storm(id, Thunderstorm)),
    ];

    public static Tracklist Tracklist { get; } = new(
        [.. Tracks.Select((track, id) => new TrackReference(id, Folder + track.Name + ".asset", track.Category, track.Optional))]);

    public static void AddTo(AssetTable table)
    {
        for (var id = 0; id < Tracks.Length; id++)
        {
            var (own, make) = (id, Tracks[id].Make);
            table.Add(Tracklist.TrackReferences[id].Address, () => make(own));
        }
    }
}
