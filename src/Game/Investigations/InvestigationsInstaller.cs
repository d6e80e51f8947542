namespace MorvaneWorld.Investigations;

/// <param name="CameraSmoothing">The time in seconds for transitions between cameras.</param>
/// <param name="Jingle">Played when the investigation can be ended for the first time.</param>
/// <param name="CamSensitivity">The drag distance in pixels at which the next camera has its full weight.</param>
public sealed record InvestigationsSettings(float CameraSmoothing, AudioEventTag Jingle, float CamSensitivity = 500);

/// <summary>Ends the current investigation.</summary>
public sealed record InvestigationEndTrigger;

/// <summary>Hides the investigation's buttons while another dialogue is shown.</summary>
public sealed record InvestigationDialogToggledSignal(bool IsDialogEnabled);

public sealed class InvestigationsInstaller(InvestigationsSettings settings) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(settings);
        container.Bind<InvestigationDialogDirector>();
    }
}
