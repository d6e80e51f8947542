namespace MorvaneWorld.Server;

/// <summary>Closes the server to players, with a message and the expected end.</summary>
/// <param name="Message">Id of the message that the client shows.</param>
/// <param name="EndTime">The expected end, shown as it is.</param>
public sealed record Maintenance(int Message, string EndTime);
