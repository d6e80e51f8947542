namespace MorvaneWorld.Server;

/// <summary>While it is set, players are sent away with a message and the time at which they may come back.</summary>
/// <param name="Message">Number of the message that the game shows.</param>
/// <param name="EndTime">Shown as it stands.</param>
public sealed record Maintenance(int Message, string EndTime);
