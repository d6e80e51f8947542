using System.Text.Json;
using MorvaneWorld.Engine.Files;

namespace MorvaneWorld.Backend;

/// <summary>Stores <see cref="UnansweredRequests"/> until the next start.</summary>
public sealed class UnansweredRequestFiles
{
    /// <summary>By file. They survive a restart inside this process even if the disk refuses the file.</summary>
    private readonly Dictionary<string, IReadOnlyList<UnansweredRequest>> kept = [];

    /// <summary>Files that the disk has refused to change.</summary>
    private readonly HashSet<string> outdated = [];

    /// <summary>Whether a file may still have requests that are answered by now.</summary>
    public bool IsAnyOutdated => outdated.Count > 0;

    public static UnansweredRequestFiles Of(Host host)
    {
        if (host.KeptOnRestart.TryGetValue(typeof(UnansweredRequestFiles), out var known))
            return (UnansweredRequestFiles)known;
        var created = new UnansweredRequestFiles();
        host.KeptOnRestart.Add(typeof(UnansweredRequestFiles), created);
        return created;
    }

    /// <summary>
    /// Each player has a file, because the account may change before the next start, and another one for the testing server, which has a copy
    /// of the world.
    /// </summary>
    public static string FileOf(DataFolder folder, string playerKey, bool isTesting) =>
        folder.File($"unanswered-{playerKey}{(isTesting ? "-testing" : "")}.json");

    /// <summary>Replaces the requests in the file.</summary>
    public void Keep(string file, IReadOnlyList<UnansweredRequest> requests)
    {
        kept[file] = requests;
        Write(file);
    }

    /// <summary>Tries again to change the files that the disk has refused.</summary>
    public void Retry()
    {
        foreach (var file in outdated.ToArray())
            Write(file);
    }

    /// <summary>Drops requests that the server could not read either.</summary>
    public IReadOnlyList<UnansweredRequest> Find(string file)
    {
        if (kept.GetValueOrDefault(file) is { } known)
            return known;
        if (SafeFile.Read(file, Parse) is not { ApiVersion: >= GameVersion.OldestReadable and <= GameVersion.Current } content)
            return [];
        var readable = content.Requests.Where(IsReadable).ToArray();
        if (readable.Length < content.Requests.Count)
        {
            Log.Warning($"{content.Requests.Count - readable.Length} unanswered requests cannot be read and were dropped.");
            Keep(file, readable);
        }

        return readable;
    }

    private void Write(string file)
    {
        var requests = kept[file];
        var isWritten = SafeFile.Try(
            () =>
            {
                if (requests.Count == 0)
                    SafeFile.Delete(file);
                else
                    SafeFile.Write(file, JsonSerializer.SerializeToUtf8Bytes(new Content(ApplicationInfo.API_VERSION, requests)));
            },
            "the unanswered requests",
            isLogged: !outdated.Contains(file));
        if (isWritten)
            outdated.Remove(file);
        else
            outdated.Add(file);
    }

    private static Content? Parse(byte[] bytes) =>
        JsonSerializer.Deserialize<Content>(bytes) is { Requests: not null } content && content.Requests.All(request => request?.Frame is not null)
            ? content
            : null;

    private static bool IsReadable(UnansweredRequest request)
    {
        try
        {
            var frame = new ByteBuffer(request.Frame);
            if (!frame.Take(Frame.Marker.Length).SequenceEqual(Frame.Marker) || (Channel)frame.ReadByte() != Channel.API
                || frame.ReadInt() != frame.RemainingToRead())
                return false;
            var envelope = Wire.Read(frame, new ApiMessage());
            if (envelope.Id != request.Id || MethodCatalogue.Find(envelope.MethodId) is not { HasRequest: true } method)
                return false;
            method.ReadRequest(frame);
            return frame.RemainingToRead() == 0;
        }
        catch (ProtocolException)
        {
            return false;
        }
    }

    private sealed record Content(int ApiVersion, IReadOnlyList<UnansweredRequest> Requests);
}
