/*
 * Checks how SettingsModule picks, applies and stores the game's settings. Start builds and
 * initializes a module over the shared store, so a second call in one test acts like a restart
 * with the stored values. The chip name passed in selects a quality tier if no valid one is
 * stored, and the tier sets render scale, shadows and target frame rate on the host. Tests with
 * signals pass their own bus, as otherwise a module gets a private one.
 */
namespace MorvaneWorld.Tests.Game.Core;

public sealed class SettingsModuleTests : IDisposable
{
    /// <summary>
    /// ChipNames is a list separated by semicolons, here with empty entries, which must match
    /// nothing; otherwise unknown chips would get the low tier. The frame rate is the display's
    /// rate divided by FPSDivider, and a divider of 0 leaves it whole.
    /// </summary>
    private static readonly QualityTier[] Tiers =
    [
        new() { Name = "low", RenderScale = 0.6f, ChipNames = "Old 1;;Old 2;" },
        new() { Name = "middle", RenderScale = 0.8f, GroundShadows = true, FPSDivider = 2 },
        new() { Name = "high", RenderScale = 1f, GroundShadows = true, ShowGrass = true, FPSDivider = 0, ChipNames = "New" },
    ];

    private readonly TestGame game = new();
    private readonly TestFolder folder = new();
    private readonly Preferences settings;
    private readonly DevicePrefsDataController store;

    public SettingsModuleTests()
    {
        settings = new Preferences(folder.File("settings.json"));
        store = new DevicePrefsDataController(new Preferences(folder.File("preferences.json")), settings);
    }

    /// <summary>
    /// A listed name also matches a longer chip name, as Old 2 does for Old 2000. Unknown and empty
    /// names get the middle tier.
    /// </summary>
    [Theory]
    [InlineData("Old 2000", 0)]
    [InlineData("New 7", 2)]
    [InlineData("Unheard of", 1)]
    [InlineData("", 1)]
    public void First_start_selects_the_quality_by_the_graphics_chip(string chip, int tier)
    {
        Assert.Equal(tier, Start(chip).Quality().Get());
        Assert.Equal(tier, settings.Get<int>("Quality"));
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(7)]
    public void Unknown_quality_tier_is_selected_again(int stored)
    {
        // Only 0 to 2 are valid indices, so the stored value is dropped and the chip decides
        // again.
        settings.Set("Quality", stored);
        Assert.Equal("low", Start("Old 1").QualityTier().Name);
        Assert.Equal(0, settings.Get<int>("Quality"));
    }

    [Fact]
    public void Quality_changes_resolution_and_frame_rate_and_is_stored()
    {
        var module = Start("Old 1");
        Assert.Equal((0.6f, false, 60), Shown());
        module.Quality().Set(1);
        Assert.Equal((0.8f, true, 30), Shown());
        module.Quality().Set(2);
        Assert.Equal((1f, true, 60), Shown());

        // The chip alone would give the low tier, so the stored choice has priority.
        Assert.Equal("high", Start("Old 1").QualityTier().Name);

        (float, bool, int) Shown() =>
            (game.Host.RenderScene.RenderScale, game.Host.RenderScene.HasShadows, game.Host.TargetFrameRate);
    }

    [Fact]
    public void Scene_can_request_the_full_frame_rate()
    {
        var signalBus = new SignalBus();
        Start("", signalBus);
        signalBus.Fire(new OverrideFPSCap(true));
        Assert.Equal(60, game.Host.TargetFrameRate);
        signalBus.Fire(new OverrideFPSCap(false));
        Assert.Equal(30, game.Host.TargetFrameRate);
    }

    [Fact]
    public void Frame_rate_follows_the_display()
    {
        var module = Start("");
        game.Host.Screen.RefreshRate = 144;
        // The new rate is picked up in a tick: 144 divided by 2 is 72.
        module.Tick();
        Assert.Equal(72, game.Host.TargetFrameRate);
    }

    [Fact]
    public void Signing_in_keeps_the_settings_and_the_announced_level()
    {
        var signalBus = new SignalBus();
        var module = Start("", signalBus);
        module.Quality().Set(2);
        module.BatterySaver().Set(true);
        module.Language().Set(1);
        store.SaveKey("KeepMenuOpen", true);
        store.SaveKey("AnnouncedLevel", "somebody:3");
        store.SaveKey("TrackedQuest", 7);
        // The module answers this signal by clearing the store, sparing the settings and some
        // other keys.
        signalBus.Fire(new ClearData());
        Assert.Equal((2, 1), (store.GetInt("Quality"), store.GetInt("Language")));
        Assert.True(store.GetKey("BatterySaver", out bool isSaving) && isSaving);
        Assert.True(store.GetKey("KeepMenuOpen", out bool isKept) && isKept);
        Assert.Equal("somebody:3", store.GetString("AnnouncedLevel"));
        Assert.False(store.HasKey("TrackedQuest"));
    }

    [Fact]
    public void Start_fires_no_signals_about_changed_settings()
    {
        var signalBus = new SignalBus();
        var heard = new List<object>();
        signalBus.Subscribe<SoundToggled>(heard.Add);
        signalBus.Subscribe<HideUITagsChanged>(heard.Add);
        // The subscriptions come first, so signals fired during initialization would be heard.
        var module = Start("", signalBus);
        Assert.Empty(heard);
        module.Sound().Set(false);
        Assert.Equal([new SoundToggled(false)], heard);
    }

    public void Dispose()
    {
        game.Dispose();
        folder.Dispose();
    }

    private SettingsModule Start(string chip, SignalBus? signalBus = null)
    {
        var module = new SettingsModule(
            Tiers, new DefaultSettings { Sound = true }, new GraphicsChipDetector(() => chip), store, signalBus ?? new SignalBus());
        module.InitializeModule();
        return module;
    }
}
