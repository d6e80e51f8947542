using MorvaneWorld.Story;

namespace MorvaneWorld.Dialogues;

/// <param name="CameraBounce">The slight movement of the camera outside AR.</param>
public sealed record DialogSettings(NoiseProfile CameraBounce)
{
    /// <summary>The height of the visible area in metres for most lines.</summary>
    public const float WaistUp = 1.95f;

    /// <summary>Rotation of the body away from the camera, in degrees.</summary>
    public float BodyTurn { get; init; } = 14;

    /// <summary>Position of the second character relative to the first one: to the viewer's right, up, and away from the viewer.</summary>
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
