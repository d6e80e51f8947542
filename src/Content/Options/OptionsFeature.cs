/*
 * Registers the settings window, the settings with their defaults and quality tiers, and the
 * battery saver. The settings are installed for the project, the battery saver only with the game.
 */
using MorvaneWorld.Options;

namespace MorvaneWorld.Content.Options;

/// <summary>The settings and their default values.</summary>
public sealed class OptionsFeature : Feature
{
    public override IEnumerable<WindowKind> Windows => [WindowKind.Of<SettingsData>(SettingsTemplate.Build)];

    public override IEnumerable<Installer> Project(GameSetup setup) => [Settings];

    public override IEnumerable<Installer> Game(GameSetup setup) => [BatterySaverTemplate.Installer];

    /// <summary>
    /// The tiers run from low to high, and their number must match QualityTiers in
    /// SettingsTemplate, whose slider runs from 0 to 2. Names are terms to translate, and chip
    /// names are joined by semicolons. The middle tier names no chips.
    /// </summary>
    public static Installer Settings => new SettingsInstaller(
        new DefaultSettings { Music = true, Sound = true, Vibration = true, CellularData = true },
        [
            new QualityTier
            {
                Name = "UI/PANELS/SETTINGS/QUALITY_LOW", RenderScale = 0.75f, EngineQualityLevel = 0, GroundShadows = true,
                ChipNames = string.Join(';', RenderScene.SoftwareDevices),
            },
            new QualityTier
            {
                Name = "UI/PANELS/SETTINGS/QUALITY_MIDDLE", RenderScale = 0.85f, EngineQualityLevel = 1, GroundShadows = true,
                ShowGrass = true,
            },
            new QualityTier
            {
                Name = "UI/PANELS/SETTINGS/QUALITY_HIGH", RenderScale = 1f, EngineQualityLevel = 2, GroundShadows = true,
                SelfShadows = true, ShowGrass = true,
                ChipNames = "NVIDIA;GeForce;Radeon;Arc;Apple",
            },
        ]);
}
