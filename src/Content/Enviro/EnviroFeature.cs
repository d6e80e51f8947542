/*
 * Adds the encounter scenes to the game scope through one EnviroInstaller, which gets the curse
 * settings, the background settings and the HUD as a build method. The background scenes are
 * registered separately, by address, in Assets.
 */
using MorvaneWorld.Enviro;

namespace MorvaneWorld.Content.Enviro;

/// <summary>The scenes for fights, dialogues, investigations and presentations.</summary>
public sealed class EnviroFeature : Feature
{
    public static EnviroSettings Settings { get; } = new()
    {
        EnviroCurseOverlay = SSFXPaths.CURSED_EFFECT_ADDRESS,
        EnableCurseInMechanics = EnviroMechanicType.Dialog | EnviroMechanicType.Fight | EnviroMechanicType.Investigation,
        CursedAmbientCategories = TrackCategory.Cursed,
    };

    public override IEnumerable<Installer> Game(GameSetup setup) =>
        [new EnviroInstaller(Settings, Backgrounds.Settings, EnviroHud.Build, setup.Developer)];

    public override void Assets(AssetTable table) => Backgrounds.AddTo(table);
}
