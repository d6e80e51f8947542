namespace MorvaneWorld.Audio;

/// <summary>
/// Plays music and soundscapes. Callers describe place and time by categories; the module loads and plays a matching track, each at most
/// once at a time.
/// </summary>
public sealed class AmbientModule(Tracklist tracklist, UnifiedLinkFactory linkFactory, SignalBus signalBus) : IModule
{
    /// <summary>Seconds in which the last piece of a mixer group fades when the next one starts.</summary>
    private const float ReplacedMusicFadeTime = 2.5f;

    private readonly List<Playback> playbacks = [];

    // Stopped music, which still plays until its next exit position and its outro.
    private readonly List<LoopPlayback> endings = [];
    private readonly Dictionary<int, UnifiedAddressableLink<Track>> links = [];

    // Requested tracks that are still loading. Stopping the music cancels them too.
    private readonly List<TrackReference> pendingTracks = [];

    // The variation with which each piece starts next, by track. Somebody who often fights would otherwise hear only the first one.
    private readonly Dictionary<int, int> nextVariations = [];
    private bool allowsPauses = true;

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.AmbientModule;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/AMBIENT_MODULE";

    public void InitializeModule()
    {
        signalBus.Subscribe<PlayAmbientTrackSignal>(OnPlay);
        signalBus.Subscribe<StopAmbientTrackSignal>(OnStop);
        signalBus.Subscribe<StopAllAmbientTracksContainingCategories>(OnStopContaining);
        signalBus.Subscribe<StopAmbientSignal>(OnStopAll);
        signalBus.Subscribe<MusicClimaxSignal>(OnClimax);
        signalBus.Subscribe<AllowMusicPausesSignal>(OnPausesAllowed);
        signalBus.Subscribe<ApplicationFocus>(OnFocus);
        Initialized = true;
    }

    /// <summary>For the developer console, like the next two.</summary>
    [Command("PlayMusic", "Play track with specified id")]
    public void PlayLoop(int id) => signalBus.Fire(new PlayAmbientTrackSignal(id));

    [Command("StopMusic", "Stop specified track")]
    public void StopLoop(int id) => signalBus.Fire(new StopAmbientTrackSignal(id));

    [Command("TestMusic", "Test track with specified id")]
    public void TestLoop(int id, int test) =>
        RoutineRunner.PlayRoutine(new AmbientModuleLoopTest(signalBus, tracklist, linkFactory).TestMusic(id, test));

    private static TrackCategory Union(IEnumerable<TrackCategory> categories) =>
        categories.Aggregate((TrackCategory)0, (all, category) => all | category);

    private void OnPlay(PlayAmbientTrackSignal signal)
    {
        var reference = signal.Categories is { } categories
            ? Choose(Union(categories), signal.Optional ?? [])
            : tracklist.TrackReferences.FirstOrDefault(track => track.Id == signal.TrackId);
        if (reference is not null)
            Load(reference);
    }

    private TrackReference? Choose(TrackCategory wanted, IReadOnlyList<TrackCategory> optional)
    {
        var best = tracklist.TrackReferences
            .Where(track => track.Category == wanted)
            .GroupBy(track => optional.Count(category => track.Optional.HasFlag(category)))
            .MaxBy(group => group.Key);
        return best is null ? null : Host.Current.Sound.Chance.Pick(best.ToArray());
    }

    private void Load(TrackReference reference)
    {
        var isKnown = links.TryGetValue(reference.Id, out var link);
        if (!isKnown)
            links[reference.Id] = link = linkFactory.Create<Track>(this, reference.Address);
        if (!pendingTracks.Contains(reference))
            pendingTracks.Add(reference);
        // A track that is already loading will start when its first request completes.
        if (!isKnown || !link!.LoadingInProgress)
            link!.LoadAsset(track => Start(track, reference));
    }

    private void Start(Track track, TrackReference reference)
    {
        if (!pendingTracks.Remove(reference))
            return;
        // Playbacks are destroyed with their scene.
        playbacks.RemoveAll(playback => playback.IsDestroyed);
        if (playbacks.Exists(playback => playback.TrackToPlay == track))
            return;
        var started = track.GetPlayback();
        var music = started as LoopPlayback;
        music?.Variation = nextVariations.GetValueOrDefault(track.ID);
        started.Initialize(track);
        if (music is not null)
        {
            music.CanPause = allowsPauses;
            FadeOutEndings(music.Group);
        }

        started.Play();
        MWLogger.Log(MWLoggerGroup.Audio, $"Ambient track {track.ID} plays");
        playbacks.Add(started);
    }

    /// <summary>Two pieces at the same time would be out of step, also if they are the same one.</summary>
    private void FadeOutEndings(string group)
    {
        foreach (var ending in endings.FindAll(ending => ending.Group == group))
        {
            endings.Remove(ending);
            if (!ending.IsDestroyed)
                ending.FadeOut(ReplacedMusicFadeTime);
        }
    }

    private void OnStop(StopAmbientTrackSignal signal)
    {
        if (signal.Categories is { } categories)
        {
            StopWhere(category => category == Union(categories));
            return;
        }

        pendingTracks.RemoveAll(track => track.Id == signal.TrackId);
        if (playbacks.Find(playback => playback.TrackToPlay.ID == signal.TrackId) is { } found)
            Stop(found);
    }

    private void OnStopContaining(StopAllAmbientTracksContainingCategories signal)
    {
        if (signal.Value is { Count: > 0 } categories)
            StopWhere(category => category.HasFlag(Union(categories)), signal.FadeTime);
    }

    /// <summary>The tracks stay loaded: the same ones are often requested again, for example after a change of weather.</summary>
    private void OnStopAll()
    {
        pendingTracks.Clear();
        foreach (var playback in playbacks)
            StopPlayback(playback);
        playbacks.Clear();
    }

    private void OnClimax(MusicClimaxSignal signal)
    {
        foreach (var playback in playbacks.OfType<LoopPlayback>())
            playback.SetClimax(signal.IsOn);
    }

    private void OnPausesAllowed(AllowMusicPausesSignal signal)
    {
        allowsPauses = signal.IsAllowed;
        foreach (var playback in playbacks.OfType<LoopPlayback>())
            playback.CanPause = allowsPauses;
    }

    private void OnFocus(ApplicationFocus focus)
    {
        foreach (var playback in playbacks)
        {
            if (playback.IsDestroyed)
                continue;
            if (focus.Value)
                playback.Resume();
            else
                playback.Pause();
        }
    }

    private void StopWhere(Predicate<TrackCategory> isMeant, float fadeTime = 0f)
    {
        pendingTracks.RemoveAll(track => isMeant(track.Category));
        foreach (var playback in playbacks.FindAll(playback => isMeant(playback.TrackToPlay.Category)))
            Stop(playback, fadeTime);
    }

    private void Stop(Playback playback, float fadeTime = 0f)
    {
        StopPlayback(playback, fadeTime);
        playbacks.Remove(playback);
        if (links.Remove(playback.TrackToPlay.ID, out var link) && !link.IsReleased)
            link.ReleaseAsset();
    }

    private void StopPlayback(Playback playback, float fadeTime = 0f)
    {
        if (playback is LoopPlayback piece)
            nextVariations[playback.TrackToPlay.ID] = piece.Variation + 1;
        if (playback.IsDestroyed)
            return;
        if (fadeTime > 0f)
        {
            playback.FadeOut(fadeTime);
            return;
        }

        playback.Stop();
        if (playback is LoopPlayback music)
        {
            endings.RemoveAll(static ending => ending.IsDestroyed);
            endings.Add(music);
        }
    }
}
