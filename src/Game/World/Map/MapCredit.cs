using MorvaneWorld.GlobalSignals;

namespace MorvaneWorld.World;

/// <summary>Names the source of the streets as long as they are on the screen.</summary>
public sealed class MapCredit : Component
{
    public required UiCanvas Canvas { get; init; }

    private void Construct(SignalBus signalBus)
    {
        signalBus.Subscribe<HideMap>(() => Canvas.Enabled = false);
        signalBus.Subscribe<ShowMap>(() => Canvas.Enabled = true);
    }
}

public sealed class MapCreditInstaller(Template credit) : Installer
{
    public override void Install(Container container) => container.Bind<MapCredit>().FromCopyOf(credit).AtOnce();
}
