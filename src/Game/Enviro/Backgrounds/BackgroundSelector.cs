using MorvaneWorld.Core;

namespace MorvaneWorld.Enviro;

/// <summary>Lets a developer force one background for all 3D encounters.</summary>
public sealed class BackgroundSelector : OptionSelector<string>
{
    public const string DEFAULT_OPTION = "Default Background";

    private SignalBus signalBus = null!;

    protected override void OnConfirmed() => signalBus.SafeFire(new ChangeForcedBackgroundSignal(Hovered));

    private void Construct(BackgroundManagerSettings settings, SignalBus bus)
    {
        signalBus = bus;
        Set([.. settings.BiomeBackgrounds.Select(background => background.SceneName), DEFAULT_OPTION], DEFAULT_OPTION);
    }
}
