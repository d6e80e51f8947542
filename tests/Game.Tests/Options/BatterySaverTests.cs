/*
 * Checks that the battery saver follows the way the device is held, the player's setting and the
 * console command. The constructor wires real settings, stored in a temporary folder, to a saver
 * that reads a fake sensor, and switched records each change announced on the bus. Hold sets the
 * gravity and ticks the saver once per vector, so no game frames are needed.
 */
using MorvaneWorld.Options;

namespace MorvaneWorld.Tests.Game.Options;

public sealed class BatterySaverTests : IDisposable
{
    /// <summary>
    /// At rest in the upright position, gravity pulls along the negative Y axis; turned over, the
    /// sign flips.
    /// </summary>
    private static readonly Vector3 Upright = -Vector3.UnitY;
    private static readonly Vector3 Lowered = Vector3.UnitY;

    private readonly TestGame game = new();
    private readonly TestFolder folder = new();
    private readonly SignalBus signalBus = new();
    private readonly Sensor sensor = new();
    private readonly List<bool> switched = [];
    private readonly SettingsModule settings;
    private readonly BatterySaver saver;

    public BatterySaverTests()
    {
        var store = new DevicePrefsDataController(new Preferences(folder.File("preferences.json")));
        settings = new SettingsModule(
            [new QualityTier { Name = "only" }], new DefaultSettings { BatterySaver = true }, new GraphicsChipDetector(() => ""), store, signalBus);
        settings.InitializeModule();
        signalBus.Subscribe<BatterySaverEnabled>(signal => switched.Add(signal.Value));
        saver = new BatterySaver(new BatterySaverSettings(-0.5f, 10), settings, sensor, signalBus);
        saver.InitializeModule();
    }

    [Fact]
    public void Lowered_device_activates_the_battery_saver()
    {
        signalBus.Fire(new OnGameStarted());
        // Three lowered frames in a row give a single signal, as only changes are announced.
        Hold(Lowered, Lowered, Lowered);
        Assert.Equal([true], switched);
        Assert.Equal(10, game.Host.TargetFrameRate);

        Hold(Upright, Upright);
        Assert.Equal([true, false], switched);
        Assert.Equal(60, game.Host.TargetFrameRate);
    }

    [Fact]
    public void Battery_saver_needs_a_running_game_and_the_setting()
    {
        // Each half lacks one condition: here the setting is on but the game has not started,
        // below the game runs but the setting is off.
        Hold(Lowered);
        settings.BatterySaver().Set(false);
        signalBus.Fire(new OnGameStarted());
        Hold(Lowered);
        Assert.Empty(switched);
    }

    [Fact]
    public void Console_command_overrides_the_sensor()
    {
        signalBus.Fire(new OnGameStarted());
        saver.ToggleBatterySaver(1);
        // Upright frames would switch the saver off if the sensor still counted.
        Hold(Upright, Upright);
        Assert.Equal([true], switched);
        saver.ToggleBatterySaver(0);
        // Switching off by command works at once, without a tick.
        Assert.Equal([true, false], switched);
        Assert.Equal(60, game.Host.TargetFrameRate);
    }

    public void Dispose()
    {
        game.Dispose();
        folder.Dispose();
    }

    private void Hold(params Vector3[] frames)
    {
        foreach (var gravity in frames)
        {
            sensor.Gravity = gravity;
            saver.Tick();
        }
    }

    private sealed class Sensor : IMotionSensor
    {
        public Vector3 Gravity { get; set; } = Upright;
    }
}
