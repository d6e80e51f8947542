/*
 * Gives the settings installer the initial switches and three quality tiers, from lowest to
 * highest. Render scale rises from 0.75 through 0.8 to 1, grass starts with the middle tier, and
 * self shadows come only with the highest.
 */
using MorvaneWorld.Core;
using MorvaneWorld.Engine;

namespace MorvaneWorld.Content.Features;

/// <summary>What the player can set, and where it stands at first.</summary>
public static class SettingsFeature
{
    public static Installer Installer => new SettingsInstaller(
        new DefaultSettings { Music = true, Sound = true, Vibration = true, CellularData = true },
        [
            new QualityTier
            {
                // Chip names form one string, separated by semicolons. These are software
                // renderers, hence the lowest tier.
                Name = "UI/PANELS/SETTINGS/QUALITY_LOW", RenderScale = 0.75f, EngineQualityLevel = 0, GroundShadows = true,
                ChipNames = "llvmpipe;softpipe;SwiftShader",
            },
            new QualityTier { Name = "UI/PANELS/SETTINGS/QUALITY_MIDDLE", RenderScale = 0.8f, EngineQualityLevel = 1, GroundShadows = true, ShowGrass = true },
            new QualityTier
            {
                Name = "UI/PANELS/SETTINGS/QUALITY_HIGH", RenderScale = 1f, EngineQualityLevel = 2, GroundShadows = true, SelfShadows = true, ShowGrass = true,
                ChipNames = "NVIDIA;GeForce;Radeon;Arc;Apple",
            },
        ]);
}
