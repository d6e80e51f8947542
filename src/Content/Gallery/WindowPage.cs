namespace MorvaneWorld.Content.Gallery;

/// <summary>A page with a window that is opened through its content, as in the game.</summary>
public abstract class WindowPage : InterfacePage
{
    private Container services = null!;

    protected abstract IWindowContent Content { get; }

    /// <summary>A window that exists only in the gallery.</summary>
    protected virtual WindowKind? Own => null;

    protected sealed override Part Build() => default;

    protected override void Install(Container container)
    {
        services = container;
        var assets = Feature.AllAssets();
        if (Own is { } own)
        {
            own.Bind(container);
            assets.AddTemplate(own.Address, own.Template);
        }

        container.Install(new AddressablesInstaller(assets));
        container.BindInstance(new GuiSettings());
        foreach (var window in Feature.AllWindows)
            window.Bind(container);
    }

    protected sealed override void Opened()
    {
        var manager = new Template(WindowLayer.Manager).Copy(null, services).Require<WindowsManager>();
        manager.Initialize(services.ResolveAll<IWindowLoader>());
        services.Signals.Fire(new ShowWindow(Content));
    }
}
