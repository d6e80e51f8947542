using MorvaneWorld.Ui;

namespace MorvaneWorld.Investigations;

/// <param name="CameraSmoothing">Seconds in which the weights of the views follow a drag.</param>
/// <param name="Jingle">Played when the investigation may first be ended.</param>
/// <param name="CamSensitivity">Pixels of a drag that give the neighbouring view the full weight.</param>
public sealed record InvestigationsSettings(float CameraSmoothing, AudioEventTag Jingle, float CamSensitivity = 500);

/// <summary>Ends the running investigation.</summary>
public sealed record InvestigationEndTrigger;

/// <summary>Hides the investigation's own buttons while something else is said.</summary>
public sealed record InvestigationDialogToggledSignal(bool IsDialogEnabled);

public sealed class InvestigationsInstaller(InvestigationsSettings settings) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(settings);
        container.Bind<InvestigationDialogDirector>();
    }
}
