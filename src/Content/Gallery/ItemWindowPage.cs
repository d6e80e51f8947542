using System.Collections;
using MorvaneWorld.Player;

namespace MorvaneWorld.Content.Gallery;

/// <summary>A window that shows records of the catalogue, opened in the same way as by the game.</summary>
public abstract class ItemWindowPage : ItemsPage
{
    protected abstract IWindowContent Describe(Catalogues all);

    protected BrewerInstance Station(Catalogues all, AlchemyBrewer state) =>
        Services.Create<BrewerInstance>(all.Brewers.Records.First(), state);

    protected sealed override Part Build() => default;

    protected override void Install(Container services)
    {
        base.Install(services);
        services.BindInstance(new GuiSettings());
        foreach (var window in Feature.AllWindows)
            window.Bind(services);
    }

    protected sealed override void Fill(Catalogues all)
    {
        var manager = new Template(WindowLayer.Manager).Copy(null, Services).Require<WindowsManager>();
        manager.Initialize(Services.ResolveAll<IWindowLoader>());
        Services.Signals.Fire(new ShowWindow(Describe(all)));
        RoutineRunner.PlayRoutine(Continue(manager));
    }

    /// <summary>For pages that show a later state of their window.</summary>
    protected virtual IEnumerator Continue(WindowsManager manager)
    {
        yield break;
    }
}
