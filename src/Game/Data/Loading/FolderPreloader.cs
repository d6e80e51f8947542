using MorvaneWorld.Protocol.StaticData;

namespace MorvaneWorld.Data;

/// <summary>Reads the static data from a folder instead of a server, for the gallery and tools.</summary>
public sealed class FolderPreloader(SignalBus signalBus) : IPreloader
{
    public void Preload() => signalBus.Fire(new StaticDataLoaded(CatalogueFolder.Read(
        Path.Combine(AppContext.BaseDirectory, "data", "catalogue"), fault => Log.Error(fault.ToString()))));
}
