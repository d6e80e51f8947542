/*
 * Measures a complete start of the data layer: a fresh host, asset table and container for each
 * call, then frames until the data manager reports that it is initialized. Returning the item
 * count keeps the result in use.
 */
using BenchmarkDotNet.Attributes;
using MorvaneWorld.Content;
using MorvaneWorld.Content.Data;
using MorvaneWorld.Data;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Assets;
using MorvaneWorld.Platform;

namespace MorvaneWorld.Bench;

/// <summary>Creates all catalogues from the static data, including texts and effects.</summary>
[MemoryDiagnoser, ShortRunJob]
public class CatalogueLoadBenchmark
{
    private readonly ManualTime time = new();

    [Benchmark]
    public int BuildCatalogues()
    {
        using var host = new Host(time);
        GameTexts.Load();
        var assets = new AssetTable();
        CatalogueAssets.AddTo(assets);
        using var scope = new Container();
        scope.BindInstance(host.MainThread);
        scope.Install(new AddressablesInstaller(assets));
        scope.Install(DataFeature.Installer);
        scope.Bind<IPreloader, FolderPreloader>();
        scope.Complete();
        var manager = scope.Resolve<DataManager>();
        manager.InitializeModule();
        // Initialization goes on while frames run, so the loop drives the host itself, with 0.02
        // simulated seconds a frame instead of waiting for real time.
        while (!manager.Initialized)
        {
            time.Advance(0.02);
            host.Frame();
        }

        return scope.Resolve<Catalogues>().Items.Count;
    }
}
