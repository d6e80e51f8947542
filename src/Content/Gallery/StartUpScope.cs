using MorvaneWorld.Content.Startup;

namespace MorvaneWorld.Content.Gallery;

/// <summary>The minimal scope that can show the loading screen.</summary>
internal static class StartUpScope
{
    /// <summary>Returns a scope that is not completed, so that a page can add its own bindings.</summary>
    public static Container Begin()
    {
        var scope = new Container();
        scope.BindInstance(GameTexts.Load());
        scope.BindInstance(Host.Current.MainThread);
        scope.BindInstance(GameSession.Of(Host.Current));
        scope.Install(LoadingScreenTemplate.Installer);
        return scope;
    }
}
