/*
 * Connects the fight UI to the application. It pairs data types with the window templates that
 * display them, names the console of commands and the installers for a game, and registers a
 * loader for the model of each creature in the library.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Encounter;

namespace MorvaneWorld.Content.Encounter;

/// <summary>The UI around fights: preparation, HUD, results, nests and the bestiary page.</summary>
public sealed class EncounterFeature : Feature
{
    public override IEnumerable<WindowKind> Windows =>
    [
        WindowKind.Of<CombatPreparationStartedSignal>(PreparationTemplates.Window),
        WindowKind.Of<CombatWinData>(ResultTemplates.RegularWin),
        WindowKind.Of<NestWinData>(ResultTemplates.NestWin),
        WindowKind.Of<TrophyOnlyWindowData>(ResultTemplates.TrophyOnly),
        WindowKind.Of<NestData>(NestTemplates.Window),
        WindowKind.Of<MonsterKnowledge>(MonsterDetailsTemplate.Window),
        WindowKind.Of<SpawnMonsterData>(SpawnMonsterTemplate.Window),
    ];

    public override IEnumerable<Type> Commands => [typeof(EncounterCommands)];

    public override IEnumerable<Installer> Game(GameSetup setup) => [new CombatPreparationInstaller(), HudTemplate.Installer];

    public override void Assets(AssetTable table)
    {
        foreach (var name in CreatureLibrary.Names)
        {
            // The loader is a callback, so registering does not build the creatures. Within it,
            // Prepare runs before Of for the same name.
            table.AddSlow(AssetsPaths.GetMonsterPresentationPrefabPath_HQ(name), () =>
            {
                CreatureTemplate.Prepare(name);
                return CreatureTemplate.Of(name);
            });
        }
    }
}
