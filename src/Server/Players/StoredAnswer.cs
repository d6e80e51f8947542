namespace MorvaneWorld.Server.Players;

/// <summary>The response to a request that has changed something, for repeats of the request.</summary>
/// <param name="Created">In seconds since 1970.</param>
internal sealed record StoredAnswer(long Request, byte[] Frames, long Created);
