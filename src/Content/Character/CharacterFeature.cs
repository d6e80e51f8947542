/*
 * Connects the avatar and the character panel with the game. It registers the windows by the type
 * of their data, the panel by its identifier, the console commands, the installers and the assets.
 * OnMap is public and static, so the avatar's installer can also be created without the feature,
 * with a given outfit.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Content.Effects;
using MorvaneWorld.Content.People;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Character;

/// <summary>The player's avatar and the character panel.</summary>
public sealed class CharacterFeature : Feature
{
    /// <summary>
    /// Used twice, as the effect's path in the player settings and as the key in the asset table.
    /// Both must be the same for the effect to be found.
    /// </summary>
    private const string HorseCloud = "assets/_bundledassets/vfx/map/horse_cloud.prefab";

    /// <summary>
    /// Game passes no outfit, so the installer gets null. The change to the horse is set to 40
    /// ticks and the change back to 60, so that a short stop weighs less than a start.
    /// </summary>
    public static Installer OnMap(IPlayerOutfit? outfit = null) => new PlayerModuleInstaller(
        new PlayerSettings(PlayerTemplates.Avatar, PlayerTemplates.Range)
        {
            MaleAnimator = PersonPlan.AvatarClips(Gender.Male, onMap: true),
            FemaleAnimator = PersonPlan.AvatarClips(Gender.Female, onMap: true),
            MapColorGrading = new(new ColorGradingSet()),
            MorvaneSensesColorGrading = new(new ColorGradingSet { Contrast = 1.12f, Desaturation = 0.35f, VignetteIntensity = 0.5f }),
            LocomotionTypeChangeVfxPath = HorseCloud,
            SpawnVfxScale = new(8),
            // Positions from keys are exact, unlike those of a phone, so the avatar can follow closely and stop quickly.
            TowardsMovementScalar = 0,
            MinDistanceStop = 0.6f,
            MinStep = 0.02f,
            MinFinishStep = 0.06f,
            RotationSpeedFactor = 5,
            AnimationSpeedFactor = 1.5f,
            AnimationResponse = 6,
            MinSpeedToActivateHorse = 4.2f,
            MinTicksToGoToHorseLocomotion = 40,
            MinTicksToGoToHumanLocomotion = 60,
            NormalPlayerScale = new(PlayerTemplates.SizeOnFoot),
            MountedPlayerScale = new(PlayerTemplates.SizeOnHorse),
        },
        outfit);

    public override IEnumerable<WindowKind> Windows =>
    [
        WindowKind.Of<TutorialCharacterPanelData>(CreationTemplate.Window),
        WindowKind.Of<ItemPreviewWindowData>(WardrobeTemplates.Preview),
        WindowKind.Of<SkillDetailsWindowData>(SkillTemplates.Details),
        WindowKind.Of<MorvanePathNewRankWindowData>(PathTemplates.NewRank),
    ];

    public override IEnumerable<PanelKind> Panels => [new(GUIPanelIdentifier.Character, CharacterPanelTemplate.Panel)];

    public override IEnumerable<Type> Commands => [typeof(CharacterCommands)];

    /// <summary>
    /// The installer for a missing name is added only with a game server; without one the avatar's
    /// installer is enough.
    /// </summary>
    public override IEnumerable<Installer> Game(GameSetup setup) => setup.Servers.Game is null ? [OnMap()] : [OnMap(), new MissingNameInstaller()];

    /// <summary>
    /// The appearances and the horse cloud are registered here by path, and objects are built from
    /// their templates.
    /// </summary>
    public override void Assets(AssetTable table)
    {
        AppearanceAssets.AddTo(table);
        table.AddTemplate(HorseCloud, ParticleEffects.HorseCloud);
    }
}
