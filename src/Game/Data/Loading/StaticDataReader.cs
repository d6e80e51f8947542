using MorvaneWorld.GlobalSignals;
using MorvaneWorld.Protocol.StaticData;

namespace MorvaneWorld.Data;

/// <summary>Unpacks and reads a document on the thread that calls it, and tells the game of it on the main thread.</summary>
internal static class StaticDataReader
{
    public static void Read(Stream packed, int size, MainThread mainThread, SignalBus signalBus)
    {
        mainThread.Enqueue(() => signalBus.SafeFire(new OnGameInitializingDownload(size, 1)));
        var database = Read(packed);
        mainThread.Enqueue(() => signalBus.SafeFire(new StaticDataLoaded(database)));
    }

    public static Protocol.StaticData.Container Read(Stream packed) => StaticDataDocument.ReadPacked(
        packed, fault => Log.Error($"The static data go on without {fault.Table} {fault.Id}: it {fault.Problem}."));
}
