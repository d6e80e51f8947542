/*
 * Offers the debug overrides as settings that share one persistent store. Consumers depend on the
 * interface, and DebugSettingsModule creates one setting object per property when it is
 * constructed, so readers and writers of a property use the same object.
 */
namespace MorvaneWorld.Core;

/// <summary>Debug overrides: weather, time of day, signs without cooldown.</summary>
public interface IDebugSettingsProvider
{
    BoolGameSetting Cursor { get; }

    BoolGameSetting DPSMeter { get; }

    BoolGameSetting Move { get; }

    BoolGameSetting FrameGraph { get; }

    BoolGameSetting ARDebug { get; }

    BoolGameSetting ARLightEstimation { get; }

    BoolGameSetting Weather { get; }

    BoolGameSetting FullMoon { get; }

    BoolGameSetting Skills { get; }

    IntGameSetting WeatherType { get; }

    IntGameSetting TimeOfDay { get; }

    IntGameSetting SignsCooldown { get; }

    IntGameSetting WalkDistanceScale { get; }
}

public sealed class DebugSettingsModule(IPersistentDataController store) : IDebugSettingsProvider
{
    /// <summary>
    /// The text is the key in the store. Renaming a key separates the setting from a value saved
    /// earlier.
    /// </summary>
    public BoolGameSetting Cursor { get; } = new("Debug.Cursor", store, false);

    public BoolGameSetting DPSMeter { get; } = new("Debug.DPSMeter", store, false);

    /// <summary>
    /// Unlike most switches here, this one and ARLightEstimation are created with true.
    /// </summary>
    public BoolGameSetting Move { get; } = new("Debug.Move", store, true);

    public BoolGameSetting FrameGraph { get; } = new("Debug.FrameGraph", store, false);

    /// <summary>
    /// The key is "Debug.AR", not the property's name, so search for both when changing it.
    /// </summary>
    public BoolGameSetting ARDebug { get; } = new("Debug.AR", store, false);

    public BoolGameSetting ARLightEstimation { get; } = new("Debug.ARLightEstimation", store, true);

    public BoolGameSetting Weather { get; } = new("Debug.Weather", store, false);

    public BoolGameSetting FullMoon { get; } = new("Debug.FullMoon", store, false);

    public BoolGameSetting Skills { get; } = new("Debug.Skills", store, false);

    public IntGameSetting WeatherType { get; } = new("Debug.WeatherType", store, 0);

    public IntGameSetting TimeOfDay { get; } = new("Debug.TimeOfDay", store, 0);

    public IntGameSetting SignsCooldown { get; } = new("Debug.SignsCooldown", store, 8);

    public IntGameSetting WalkDistanceScale { get; } = new("Debug.WalkDistanceScale", store, 1);
}
