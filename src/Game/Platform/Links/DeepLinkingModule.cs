/*
 * Turns received deep links into signals for other modules. Links wait in a queue held by the
 * host; after InitializeModule, each Tick empties it, parses the links with DeeplinkData and fires
 * a signal for each known parameter.
 */
using System.Globalization;

namespace MorvaneWorld.Platform;

/// <summary>Follows deep links once the modules that handle them have started.</summary>
public sealed class DeepLinkingModule(SignalBus signalBus) : IModule, ITickable
{
    private readonly ReceivedLinks links = ReceivedLinks.Of(Host.Current);

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.DeepLinkingModule;

    public bool Interruptable => false;

    public string InitializationText => "";

    public void InitializeModule() => Initialized = true;

    public void Tick()
    {
        // Until Initialized is set nothing is taken out, so earlier links stay queued.
        while (Initialized && links.TryTake(out var url))
            ProcessDeeplinkData(new DeeplinkData(url));
    }

    private void ProcessDeeplinkData(DeeplinkData link)
    {
        if (link.Parameters.TryGetValue(DeeplinkData.ShuffledFriendId, out var friend))
            signalBus.SafeFire(new DeeplinkFriendInviteSignal(friend));
        if (link.Parameters.TryGetValue(DeeplinkData.GuiPanelIdToOpen, out var text)
            && int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var panel))
            signalBus.SafeFire(new DeeplinkOpenPanelSignal(panel));
    }
}

/// <summary>Bindings of the game scope.</summary>
public sealed class DeepLinkingInstaller : Installer
{
    public override void Install(Container container) =>
        container.BindModule<DeepLinkingModule>().As<ITickable>();
}
