using System.Net;

namespace MorvaneWorld.Server.Requests;

/// <summary>For whom the server works. Used to share its time fairly, see <see cref="SerialQueue"/>.</summary>
/// <param name="Network">The client's network, see <see cref="ClientNetwork"/>. Null for the server itself.</param>
/// <param name="Player">0 before the client has signed in.</param>
internal readonly record struct Sender(IPAddress? Network, long Player = 0)
{
    public static Sender Server => default;

    public static Sender At(IPAddress address) => new(ClientNetwork.Of(address));
}
