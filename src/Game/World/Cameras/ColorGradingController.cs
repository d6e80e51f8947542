namespace MorvaneWorld.World;

/// <summary>Sets the lookup texture for colour grading: a strip of 32 squares.</summary>
public sealed record ChangeLUTSignal(Texture2D Value);

public sealed record ToggleLUTSignal(bool Value);

/// <summary>Applies colour grading to the player's camera.</summary>
public sealed class ColorGradingController
{
    private readonly ColorGradingPass pass = new() { Enabled = false };

    public ColorGradingController([Id(CameraTags.World)] Camera camera, SignalBus signalBus)
    {
        camera.PostPasses.Add(pass);
        signalBus.Subscribe<ChangeLUTSignal>(change => pass.Table = change.Value);
        signalBus.Subscribe<ToggleLUTSignal>(toggle => pass.Enabled = toggle.Value && pass.Table is not null);
    }
}
