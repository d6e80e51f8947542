using System.Text.Json;
using MorvaneWorld.Core;
using MorvaneWorld.Engine.Files;

namespace MorvaneWorld.Backend;

/// <summary>Stores <see cref="UnansweredRequests"/> until the next start.</summary>
public sealed class UnansweredRequestFiles
{
    /// <summary>By file. They survive a restart inside this process even if the disk refuses the file.</summary>
    private readonly Dictionary<string, IReadOnlyList<UnansweredRequest>> kept = [];

    public static UnansweredRequestFiles Of(Host host)
    {
        if (host.KeptOnRestart.TryGetValue(typeof(UnansweredRequestFiles), out var known))
            return (UnansweredRequestFiles)known;
        var created = new UnansweredRequestFiles();
        host.KeptOnRestart.Add(typeof(UnansweredRequestFiles), created);
        return created;
    }

    /// <summary>Each player of a world has a file, because the account may change before the next start.</summary>
    public static string FileOf(DataFolder folder, IPlayerIdentity player) => folder.File($"unanswered-{player.GetHashedId()}.json");

    /// <summary>Replaces the requests in the file.</summary>
    public void Keep(string file, IReadOnlyList<UnansweredRequest> requests)
    {
        kept[file] = requests;
        SafeFile.Try(
            () =>
            {
                if (requests.Count == 0)
                    SafeFile.Delete(file);
                else
                    SafeFile.Write(file, JsonSerializer.SerializeToUtf8Bytes(new Content(ApplicationInfo.API_VERSION, requests)));
            },
            "the unanswered requests");
    }

    public IReadOnlyList<UnansweredRequest> Find(string file) =>
        kept.GetValueOrDefault(file) ?? SafeFile.Read(file, Parse)?.Requests ?? [];

    private static Content? Parse(byte[] bytes) =>
        JsonSerializer.Deserialize<Content>(bytes) is { Requests: not null } content && content.Requests.All(request => request?.Frame is not null)
            // Another version of the game may have serialized them differently.
            ? content.ApiVersion == ApplicationInfo.API_VERSION ? content : content with { Requests = [] }
            : null;

    private sealed record Content(int ApiVersion, IReadOnlyList<UnansweredRequest> Requests);
}
