using System.Text.Json;
using MorvaneWorld.Core;
using MorvaneWorld.Engine.Files;

namespace MorvaneWorld.Backend;

/// <param name="Starts">How many starts of the game have sent it again and received no response.</param>
public sealed record UnansweredRequest(long Id, byte[] Frame, int Starts);

/// <summary>
/// Requests that had no response when the game ended or restarted. The next start sends them first, so that a fight won without a
/// connection still counts. The server executes a request only once, even if it had received it before.
/// </summary>
public sealed class UnansweredRequests
{
    /// <summary>By file. They survive a restart inside this process even if the disk refuses the file.</summary>
    private readonly Dictionary<string, IReadOnlyList<UnansweredRequest>> kept = [];

    public static UnansweredRequests Of(Host host)
    {
        if (host.KeptOnRestart.TryGetValue(typeof(UnansweredRequests), out var known))
            return (UnansweredRequests)known;
        var created = new UnansweredRequests();
        host.KeptOnRestart.Add(typeof(UnansweredRequests), created);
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
