/*
 * Connects the comic player to the game: the installer receives the address under which Assets
 * registers the director's template, so both must use the same constant.
 */
using MorvaneWorld.Comics;

namespace MorvaneWorld.Content.Comics;

/// <summary>The comic player. Comics register themselves as story scenes.</summary>
public sealed class ComicsFeature : Feature
{
    public static Installer Installer => new CutsceneModuleInstaller(ComicTemplates.DirectorAddress);

    public override IEnumerable<Installer> Game(GameSetup setup) => [Installer];

    public override void Assets(AssetTable table) => table.AddTemplate(ComicTemplates.DirectorAddress, ComicTemplates.Director);
}
