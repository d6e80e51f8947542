/*
 * Gallery pages for listening to the game's audio and adjusting it by hand. SoundsPage plays music
 * tracks and named events and changes the live mixer, VoicesPage plays the sound assets by name,
 * and VolumesPage opens the mixer's debug view. Buttons are generated from the sound tables, so a
 * new entry there appears without a change here. Only music is tracked after it starts: one
 * playback is held at a time, and a new track stops the last.
 */
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Sounds;
using Groups = MorvaneWorld.Core.SettingsProperty.Audio.Groups;
using Snapshots = MorvaneWorld.Core.SettingsProperty.Audio.Snapshots;

namespace MorvaneWorld.Content.Audio;

public sealed class SoundsPage : InterfacePage
{
    /// <summary>
    /// A table of its own, filled in Build, from which Play loads the tracks.
    /// </summary>
    private readonly AssetTable tracks = new();
    private SoundSource source = null!;
    /// <summary>
    /// The music started last, or null after StopMusic.
    /// </summary>
    private Playback? playback;

    public override string Name => "sounds";

    public override string About => "Everything that can be heard: music, weather, sounds by name; volumes and snapshots";

    private static Mixer Mixer => Host.Current.Sound;

    protected override Part Build()
    {
        Soundtrack.AddTo(tracks);
        source = new SceneObject("Sounds").Add<SoundSource>();

        var music = Elements.Grid(3, 16);
        foreach (var track in Soundtrack.Tracklist.TrackReferences)
            music.Holds(Button(Title(Path.GetFileNameWithoutExtension(track.Address))).OnClick(() => Play(track)));
        music.Holds(PrimaryButton("Silence").OnClick(StopMusic));

        var sounds = Elements.Grid(2, 14);
        // These events play in parallel, so quick clicks overlap instead of cutting each other
        // off. The mixer group is looked up at the click, not when the page is built.
        foreach (var (tag, audio) in SoundBook.Events)
            sounds.Holds(Button(Title(tag.ToString())).OnClick(() => audio.PlayParallel(source, Mixer.FindGroup(audio.AudioMixerGroupName))));

        var list = Scroll(26, Section("Music and weather"), music, Section("Sounds by name"), sounds);
        return Panel(
            Name("What is heard"),
            Divider(),
            Volume("All", Groups.MASTER_VOLUME),
            Volume("Map music", Groups.AMBIENT_MUSIC_VOLUME),
            Volume("Weather", Groups.AMBIENT_ENVIRONMENT),
            Volume("Interface", Groups.UI_VOLUME),
            Elements.Row(24, Text("Hunter's senses").Grow(),
                Switch().OnChange(on => Mixer.TransitionTo(on ? Snapshots.MORVANE_SENSES_SNAPSHOT : Snapshots.BASE_SNAPSHOT, 0.8f))),
            Elements.Row(24, Text("Slow motion").Grow(), Switch().OnChange(SlowDown)),
            list.Grow()).Stretch(new Edges(30));
    }

    /// <summary>
    /// Makes a readable label from an identifier: "GlobalSelect" becomes "Global select" and
    /// "footprint_boot" becomes "Footprint boot". The first letter is handled before the other
    /// cases, so it gets no space in front.
    /// </summary>
    internal static string Title(string name) =>
        string.Concat(
            name.Select((letter, i) => i == 0 ? char.ToUpperInvariant(letter)
                .ToString() : letter == '_' ? " " : char.IsUpper(letter) ? " " + char.ToLowerInvariant(letter) : letter.ToString()));

    /// <summary>
    /// The slider starts at the mixer's current value. Its lowest position, -40, sets full silence,
    /// because -40 dB could still be heard faintly.
    /// </summary>
    private static Part Volume(string name, string number)
    {
        Mixer.TryGet(number, out var decibels);
        return Elements.Row(
            24,
            Text(name).Width(300),
            Slider(-40f, 6f, decibels).OnChange(value => Mixer.Set(number, value <= -40f ? Decibels.Silence : value)).Grow());
    }

    /// <summary>
    /// Slows everything except the interface. The UI's pitch of 1 / 0.3 cancels the master's 0.3,
    /// since 0.3 × 3.33 is 1. Change both numbers together.
    /// </summary>
    private static void SlowDown(bool isSlow)
    {
        Mixer.Set(Groups.MASTER_PITCH, isSlow ? 0.3f : 1f);
        Mixer.Set(Groups.UI_UNSCALED_PITCH, isSlow ? 1f / 0.3f : 1f);
    }

    /// <summary>
    /// Stops the old track first, or both would be heard. Reading Result blocks until the track is
    /// loaded, and the playback needs Initialize before Play.
    /// </summary>
    private void Play(TrackReference reference)
    {
        StopMusic();
        var track = new AssetStore(tracks).Load<Track>(reference.Address).Result!;
        playback = track.GetPlayback();
        playback.Initialize(track);
        playback.Play();
    }

    /// <summary>
    /// Does nothing if no music was started or if its playback is already destroyed. The reference
    /// is cleared in each case, so a second call has no effect.
    /// </summary>
    private void StopMusic()
    {
        if (playback is { IsDestroyed: false })
            playback.Stop();
        playback = null;
    }
}

public sealed class VoicesPage : InterfacePage
{
    public override string Name => "voices";

    public override string About => "Blades, signs, steps and the cries of every monster";

    protected override Part Build()
    {
        var source = new SceneObject("Sounds").Add<SoundSource>();
        var sounds = Elements.Grid(2, 14);
        foreach (var name in SoundAssets.Names)
        {
            // Declared inside the loop, so each button keeps its own sound.
            var audio = SoundAssets.Get(name);
            sounds.Holds(Button(SoundsPage.Title(name)).OnClick(() => audio.Play(source, audio.AudioMixerGroupName)));
        }

        return Panel(Name("Steel and teeth"), Divider(), Scroll(20, sounds).Grow()).Stretch(new Edges(30));
    }
}

public sealed class VolumesPage : InterfacePage
{
    public override string Name => "volumes";

    public override string About => "The debug view of the mixer";

    /// <summary>
    /// The page has no content of its own, because the debug view brings its own canvas when the
    /// page opens.
    /// </summary>
    protected override Part Build() => Elements.Space(0);

    protected override void Opened() => AudioFeature.Volumes();
}
