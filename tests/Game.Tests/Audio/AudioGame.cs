/*
 * Builds the audio and settings modules in a container of their own on top of a TestGame, for
 * tests that fire signals and then look at mixer volumes or playing sources. Time stands still
 * until a test calls Pass, which runs whole frames.
 */
using Groups = MorvaneWorld.Core.SettingsProperty.Audio.Groups;

namespace MorvaneWorld.Tests.Game.Audio;

/// <summary>The audio module with a mixer that has all groups.</summary>
public sealed class AudioGame : IDisposable
{
    private readonly TestGame game = new();

    public AudioGame(IReadOnlyList<GuiSfxBase>? sets = null, IReadOnlyList<AudioEventTagPair>? events = null)
    {
        game.Frame();
        Scope = new Container();
        Settings = new SettingsModule(
            [new QualityTier { Name = "only" }], new DefaultSettings { Sound = true, Music = true, Vibration = true },
            new GraphicsChipDetector(() => ""), new FakeDataController(), Scope.Signals);
        Settings.InitializeModule();
        Scope.BindInstance<IGameSettingsProvider>(Settings);
        Scope.Bind<MyCustomNative>();
        // The mixer paths are the volume names without their suffix. Sorting by length puts a path
        // before those that extend it. Only Music has an authored volume other than 0 dB, so tests
        // can tell a restored volume from a default.
        var paths = Groups.EffectsGroup.Concat(Groups.MusicGroup).Select(name => name[..^"/Volume".Length])
            .Concat(["Map Interactions", "Misc"]).OrderBy(path => path.Length);
        var plan = new MixerPlan([.. paths.Select(path => new GroupPlan(path, path == "Music" ? -6f : 0f))]);
        new AudioModuleInstaller(new AudioModuleSettings(plan), new GuiSfxManager(sets ?? [], events ?? [])).Install(Scope);
        Scope.Complete();
        Module = Scope.Resolve<AudioModule>();
        Module.InitializeModule();
    }

    public Container Scope { get; }

    public SettingsModule Settings { get; }

    public AudioModule Module { get; }

    public SignalBus Signals => Scope.Signals;

    public Host Host => game.Host;

    public List<LogEntry> Log => game.Log;

    /// <summary>
    /// Each call takes a new snapshot, but the sources in it stay live.
    /// </summary>
    public IReadOnlyList<SoundSource> Playing =>
        [.. Host.Scenes.AllObjects(includeInactive: true).SelectMany(o => o.Components).OfType<SoundSource>().Where(source => source.IsPlaying)];

    public static SoundClip Clip(float seconds = 1f, string name = "clip") => new(name, new float[(int)(seconds * SoundClip.Rate)]);

    /// <summary>
    /// An unknown group gives NaN, which fails a comparison with any expected volume.
    /// </summary>
    public float Volume(string name) => Module.AudioMixer.TryGet(name, out var value) ? value : float.NaN;

    public void Pass(double seconds, double frame = 0.05)
    {
        // Rounding absorbs inexact quotients, so 0.6 / 0.05 gives 12 frames. At least one frame
        // runs, even for 0 seconds.
        for (var i = 0; i < Math.Max(1, Math.Round(seconds / frame)); i++)
            game.Frame(frame);
    }

    public void Dispose()
    {
        // The container goes first, while the host that its modules use still exists.
        Scope.Dispose();
        game.Dispose();
    }
}
