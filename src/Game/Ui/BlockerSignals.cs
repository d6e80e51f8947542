namespace MorvaneWorld.Ui;

/// <summary>The servers are under maintenance until the end time. The player's id may be empty. Fired from any thread.</summary>
public sealed record ShowMaintenanceBlockerSignal(int Message, string EndTime, string MorvaneId);

public sealed record ToggleTimeoutBlockerSignal(bool ShowBlocker);
