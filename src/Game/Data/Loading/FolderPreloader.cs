using MorvaneWorld.Protocol.StaticData;

namespace MorvaneWorld.Data;

/// <summary>Takes the static data from the folder in which they are written, without a server: for the gallery and for tools.</summary>
public sealed class FolderPreloader(SignalBus signalBus) : IPreloader
{
    public void Preload() => signalBus.Fire(new StaticDataLoaded(CatalogueFolder.Read(
        Path.Combine(AppContext.BaseDirectory, "data", "catalogue"), fault => Log.Error(fault.ToString()))));
}
