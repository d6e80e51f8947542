namespace MorvaneWorld.Analytics;

/// <summary>A line for the diagnostic log. May be fired from any thread.</summary>
public readonly record struct LogSignal(string Value);

public enum ErrorSeverity
{
    Default = 0,
    Debug = 1,
    Info = 2,
    Warning = 3,
    Error = 4,
    Critical = 5,
}

/// <summary>An error that developers want to count.</summary>
public readonly record struct QualityEvent(string Message, ErrorSeverity Severity);

/// <summary>A gameplay event: a name and its parameters.</summary>
public record UniversalEvent(
    string Name,
    IReadOnlyDictionary<string, string>? StringMap = null,
    IReadOnlyDictionary<string, bool>? BoolMap = null,
    IReadOnlyDictionary<string, long>? LongMap = null,
    IReadOnlyDictionary<string, double>? DoubleMap = null,
    bool FireBaseOnly = false);

/// <summary>An event for the attribution service, which tracks where players come from.</summary>
public sealed record AFDedicatedEvent(string Name, IReadOnlyDictionary<string, string> Data);

public sealed record GameLoadingStartedSignal;

public sealed record GameLoadingFinishedSignal;

/// <summary>The quality tier has changed.</summary>
public readonly record struct QualityChangedSignal(
    int Level, bool ShowGrass, bool GroundShadowsEnabled, bool SelfShadowsEnabled, int FpsDivider, float RenderScale);

/// <summary>A one-way hash of the account's id, or of the device's for a guest. The ids themselves are secrets.</summary>
public sealed record PlayerIdAssigned(string CurrentValue);
