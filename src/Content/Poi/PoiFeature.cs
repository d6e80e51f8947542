/*
 * Connects the points of interest to the game: Settings gives the module its sizes, colors, icons,
 * sounds and effects, Installers adds the modules, and Assets registers the models under the
 * addresses by which they are loaded. Sizes start from FigureScale, so a change to it affects the
 * figures here as well as the particles and nest icons.
 */
using MorvaneWorld.Content.Character;
using MorvaneWorld.Content.Sounds;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Content.Poi;

/// <summary>Monsters, herbs, nests and quest points on the map.</summary>
public sealed class PoiFeature : Feature
{
    /// <summary>Models are life-sized. On the map they are scaled like the avatar.</summary>
    public const float FigureScale = PlayerTemplates.SizeOnFoot;

    /// <summary>
    /// Creates a new object with each access, so changes to a returned one are not seen by later
    /// readers such as MapFigures.Herb.
    /// </summary>
    public static PoiSettings Settings => new()
    {
        PoiModuleSpawnTickRate = 3,

        MonsterOnMapScaleFactor = FigureScale * 1.4f,
        HerbsOnMapScaleFactor = FigureScale * 1.6f,
        NestOnMapScaleFactor = FigureScale,
        QuestOnMapScaleFactor = FigureScale,

        MonsterIconGlobalOffset = new(0, 0.12f, 0),
        QuestIndicatorOffset = new(0, 0.12f, 0),
        MonsterOnMapDifficultyIconScaleFactor = MapFigures.IconSize / FigureScale,
        QuestIconPath = "icon_marker_quest",
        QuestGiverIconPath = "icon_marker_giver",

        InactiveOutlineColor = Color.FromHex("3C3834"),
        MonstersInteractionColor = Color.FromHex("E8501C"),
        AuraInteractionColor = Color.FromHex("78C8F0"),
        BoosterInteractionColor = Color.FromHex("A868F0"),
        InactiveBoosterColor = Color.FromHex("5A4484"),
        HerbsInteractionColor = Color.FromHex("DCFF8C"),
        NestsInteractionColor = Color.FromHex("F0503C"),
        QuestsInteractionColor = Color.FromHex("FFD060"),

        DefaultIndicatorSize = 8,
        BigIndicatorSize = 15,
        InteractionIndicatorPrefab = PoiEffects.Indicator,
        MonsterSpawnVfx = PoiEffects.Spawn,
        MonsterDespawnVfx = PoiEffects.Despawn,
        HerbCollectSFX = SoundAssets.Get("herb_collect"),
        NestLoopSFX = (ComplexAudioEvent)SoundAssets.Get("nest_loop"),
        DefaultQuestNode = new() { PrefabPath = MapFigures.SignpostAddress },
    };

    public override IEnumerable<Type> Commands => [typeof(PoiCommands)];

    public override IEnumerable<Installer> Game(GameSetup setup) => Installers();

    /// <summary>
    /// Static, so that the modules can be installed without an instance of the feature.
    /// </summary>
    public static IEnumerable<Installer> Installers() =>
        [new PoiModuleInstaller(Settings), new TargetCompassModuleInstaller(new(PoiEffects.Compass))];

    public override void Assets(AssetTable table)
    {
        // The slow entries take a method that first does expensive work and then returns the
        // template. The others take the template itself, which must be cheap because it runs for
        // each object.
        table.AddSlow(AssetsPaths.NEST_PREFAB_PATH, NestModel.Prepare);
        table.AddSlow(CurseConfigurator.AppearancePath, MapFigures.CursedForm);
        table.AddTemplate(MapFigures.SignpostAddress, MapFigures.Signpost);
        table.AddTemplate(HuntQuestPoi.AREA_INDICATOR_PREFAB_PATH, PoiEffects.HuntZone);
    }
}
