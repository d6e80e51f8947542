using MorvaneWorld.Story;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Dialogues;

/// <param name="CameraBounce">How the camera breathes, outside AR.</param>
public sealed record DialogSettings(NoiseProfile CameraBounce)
{
    /// <summary>Metres that the picture spans for a character's usual line.</summary>
    public const float WaistUp = 1.95f;

    /// <summary>Degrees; nobody stands square to the camera.</summary>
    public float BodyTurn { get; init; } = 14;

    /// <summary>Where the second character stands, from the first one: to the viewer's right, up, and away.</summary>
    public Vector3 SecondActorOffset { get; init; } = new(-0.58f, 0, 0.4f);
}

public sealed class EnviroDialogModuleInstaller(DialogSettings settings, DialogNpcsListing npcs, string dialogCanvasPrefabPath) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(settings);
        container.BindInstance(npcs);
        container.Bind<DialogWithActorDirector>();
        container.BindGUIObjectLoader(DialogPanel.LoaderId, dialogCanvasPrefabPath);
    }
}
