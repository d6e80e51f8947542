namespace MorvaneWorld.World;

/// <summary>Another table for the picture's colours: 32 squares side by side.</summary>
public sealed record ChangeLUTSignal(Texture2D Value);

public sealed record ToggleLUTSignal(bool Value);

/// <summary>Gives the picture of the player's camera its tone.</summary>
public sealed class ColorGradingController
{
    private readonly ColorGrading pass = new() { Enabled = false };

    public ColorGradingController([Id(CameraTags.World)] Camera camera, SignalBus signalBus)
    {
        camera.PostPasses.Add(pass);
        signalBus.Subscribe<ChangeLUTSignal>(change => pass.Table = change.Value);
        signalBus.Subscribe<ToggleLUTSignal>(toggle => pass.Enabled = toggle.Value && pass.Table is not null);
    }
}
