using MorvaneWorld.Content.Combat;
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Poi;
using MorvaneWorld.Content.Scenery;
using MorvaneWorld.Content.World;
using MorvaneWorld.Geo;
using MorvaneWorld.World;

namespace MorvaneWorld.Bench;

/// <summary>A scene whose frame rate is measured.</summary>
/// <param name="Open">Creates the scene. The returned function is called in each frame, and returns whether the scene is ready.</param>
/// <param name="SettleFrames">Number of frames before the measurement.</param>
/// <param name="LoadingStep">
/// Game time per frame until the scene is ready. Loading takes another number of frames each time, so with almost none, all runs draw the same
/// pictures.
/// </param>
internal sealed record FrameScene(string Name, Func<Func<bool>> Open, int SettleFrames = 20, double LoadingStep = FrameScene.Step)
{
    /// <summary>Game time per frame in seconds. Constant, so that all machines draw the same frames.</summary>
    public const double Step = 1.0 / 20;

    private static readonly (string Place, string Monster)[] Fights =
    [
        ("forest", "mossjaw"), ("meadow", "thornback_sow"), ("crossroads", "bridge_lout"),
        ("churchyard", "sexton_maw"), ("shore", "gutterdrake"), ("street", "toll_keeper"),
    ];

    public static IReadOnlyList<FrameScene> All { get; } =
    [
        Map("map", tier: 0), Map("map-middle-tier", tier: 1), Map("map-high-tier", tier: 2), Map("map-riding", tier: 0, rides: true),
        Page("map-monsters")!,
        .. Fights.SelectMany(fight => (FrameScene[])[Empty(fight.Place), Fight(fight.Place, fight.Monster)]),
    ];

    /// <summary>One of <see cref="All"/>, or any page of the gallery.</summary>
    public static FrameScene? Find(string name) => All.FirstOrDefault(scene => scene.Name == name) ?? Page(name);

    private static FrameScene? Page(string name) => GalleryEntry.Find(name) is not { } page ? null : new(name, () =>
    {
        page.Open();
        return () => page.IsReady && SetTier((page as MapPages)?.Scope ?? (page as PoiPages)?.Scope, 0);
    });

    private static FrameScene Map(string name, int tier, bool rides = false) => new(name, LoadingStep: 1e-5, Open: () =>
    {
        var page = (MapPages)GalleryEntry.Find("map-day")!;
        page.Open();
        return () => page.IsReady && SetTier(page.Scope, tier) && (!rides || KeepRiding(page.Scope.Resolve<Walker>()));
    });

    private static FrameScene Empty(string place) => new(place, () =>
    {
        Show(place);
        Framing.CreateCamera();
        return () => true;
    });

    /// <summary>Measured from the first swipe, so that first uses of assets after it are visible as long frames.</summary>
    private static FrameScene Fight(string place, string monster) => new($"{place}-fight", SettleFrames: 2, Open: () =>
    {
        var arena = new FightArena();
        var look = Show(place);
        ScriptedPlayer? script = null;
        arena.Begin(new(monster, Level: 12) { Adjust = player => player with { MaxHP = 100_000, StartHP = 100_000 } });
        return () =>
        {
            look.ShadowTarget ??= arena.Fight?.GetEnemy()!.GetGameObject().Transform;
            // Otherwise the background thread that synthesises music would be included in the CPU time.
            if (arena.Fight is not null && !SoundClip.IsMakingAny)
                script ??= new ScriptedPlayer(arena, PlayStyle.Skilled, new Chance(1));
            return script is not null;
        };
    });

    private static PlaceLook Show(string place)
    {
        var look = Places.All[place].Copy().Require<PlaceLook>();
        look.Set(TimeOfDay.Day, WeatherControl.SelWeather.Default);
        return look;
    }

    private static bool SetTier(Container? scope, int tier)
    {
        if (scope?.Resolve<IGameSettingsProvider>().Quality() is { } quality && quality.Get() != tier)
            quality.Set(tier);
        return true;
    }

    private static bool KeepRiding(Walker walker)
    {
        Host.Current.Input.PressKey(Key.Space);
        if (walker is { IsTerrainReady: true, ForwardPush: 0 })
            walker.WalkTo(new TangentPlane(walker.Place).ToLatLng(-400, 600));
        return walker.ForwardPush > 0;
    }
}
