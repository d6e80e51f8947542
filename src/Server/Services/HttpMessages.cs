using System.Net;
using System.Text;

namespace MorvaneWorld.Server.Services;

/// <param name="Path">The decoded path without the query.</param>
/// <param name="Reached">The server's own address that the client is connected to.</param>
/// <param name="From">The client's address.</param>
internal sealed record HttpRequest(string Method, string Path, byte[] Body, IPAddress Reached, IPAddress From);

internal sealed record HttpAnswer(int Status, string ContentType, byte[] Body)
{
    /// <summary>Maximum speed in bytes per second; 0 for unlimited.</summary>
    public int BytesPerSecond { get; init; }

    public static HttpAnswer NotFound { get; } = Text(404, "Not found");

    public static HttpAnswer Text(int status, string text) => new(status, "text/plain; charset=utf-8", Encoding.UTF8.GetBytes(text));

    public static HttpAnswer Json(string json) => new(200, "application/json; charset=utf-8", Encoding.UTF8.GetBytes(json));
}
