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

    /// <summary>Throws for a document without monsters, because the game would start into an empty world.</summary>
    public static Protocol.StaticData.Container Read(Stream packed)
    {
        var database = StaticDataDocument.ReadPacked(
            packed, fault => Log.Error($"The static data omits {fault.Table} {fault.Id}: it {fault.Problem}."));
        return database.Monsters.Count > 0 ? database : throw new InvalidDataException("The document is empty.");
    }
}
