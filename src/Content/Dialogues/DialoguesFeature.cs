/*
 * Connects the dialogue module with its content. The installer receives the cast listing and the
 * panel's address, and Assets registers the panel under that same address, followed by the
 * characters, the props and the assets of each story scene.
 */
using MorvaneWorld.Content.Story;
using MorvaneWorld.Dialogues;

namespace MorvaneWorld.Content.Dialogues;

/// <summary>Dialogues, their characters, and the assets of all scenes that are defined in C#.</summary>
public sealed class DialoguesFeature : Feature
{
    public static Installer Installer =>
        new EnviroDialogModuleInstaller(new(CameraBounce: new(new(0.12f, 0.16f, 0.06f), 0.3f)), DialogCast.Listing, DialogPanelTemplate.Address);

    public override IEnumerable<Installer> Game(GameSetup setup) => [Installer];

    public override void Assets(AssetTable table)
    {
        table.AddTemplate(DialogPanelTemplate.Address, DialogPanelTemplate.Build);
        DialogCast.AddTo(table);
        DialogProps.AddTo(table);
        foreach (var scene in StoryScenes.All)
            scene.AddTo(table);
    }
}
