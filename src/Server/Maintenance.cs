namespace MorvaneWorld.Server;

/// <summary>Closes the server to players, with a message.</summary>
/// <param name="Message">See <see cref="MaintenanceMessage"/>.</param>
/// <param name="End">When the server opens again by itself. Null for never.</param>
public sealed record Maintenance(int Message, DateTimeOffset? End = null);
