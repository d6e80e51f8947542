namespace MorvaneWorld.Core;

public static class ModuleBindings
{
    /// <summary>Binds a module under its own type and registers it for the start-up.</summary>
    public static Binding BindModule<T>(this Container container)
        where T : IModule => container.Bind<T>().As<IModule>(IModule.InitializeOnStart);
}
