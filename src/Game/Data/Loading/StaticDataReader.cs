using MorvaneWorld.GlobalSignals;
using MorvaneWorld.Protocol.StaticData;

namespace MorvaneWorld.Data;

/// <summary>Decompresses and parses a document on the calling thread, and fires the result on the main thread.</summary>
internal static class StaticDataReader
{
    public static void Read(Stream packed, int size, MainThread mainThread, SignalBus signalBus)
    {
        mainThread.Enqueue(() => signalBus.SafeFire(new OnGameInitializingDownload(size, 1)));
        var database = Read(packed);
        mainThread.Enqueue(() => signalBus.SafeFire(new StaticDataLoaded(database)));
    }

    public static Protocol.StaticData.Container Read(Stream packed) => StaticDataDocument.ReadPacked(
        packed, fault => Log.Error($"The static data omits {fault.Table} {fault.Id}: it {fault.Problem}."));
}
