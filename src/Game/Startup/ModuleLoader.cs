using System.Collections;

namespace MorvaneWorld.Startup;

/// <summary>Starts modules one after the other, by priority.</summary>
public sealed class ModuleLoader(IEnumerable<IModule> modules, AssetStore assets, SignalBus signalBus)
{
    /// <summary>Sorted by priority, then by the order of their bindings.</summary>
    public IReadOnlyList<IModule> Modules { get; } = [.. modules.OrderBy(module => module.Priority)];

    /// <summary>The module that is currently starting.</summary>
    public IModule? Current { get; private set; }

    /// <summary>Starts all modules that are not initialized. Calls back with each module and its index before it starts.</summary>
    public IEnumerator Load(Action<IModule, int> onNextModuleStartLoading)
    {
        for (var i = 0; i < Modules.Count; i++)
        {
            var module = Modules[i];
            if (module.Initialized)
                continue;
            Current = module;
            onNextModuleStartLoading(module, i);
            yield return null;
            signalBus.SafeFire(new BlockLoaderSignal(true, module));
            module.InitializeModule();
            while (assets.IsBusy || !module.Initialized)
                yield return null;
            signalBus.SafeFire(new BlockLoaderSignal(false, module));
        }

        Current = null;
    }
}
