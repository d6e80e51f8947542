namespace MorvaneWorld.Enviro;

/// <summary>Lays an effect over the whole picture, or takes it away. It stays while any user wants it.</summary>
public sealed record ToggleSSFXInstanceSignal(object User, string Address, bool IsEnabled);

/// <summary>Tells an effect that is in use what to do next.</summary>
public sealed record SetSSFXTriggerSignal(string Address, int TriggerHash);

/// <summary>While any owner says so, no effect shows or ages.</summary>
public sealed record SuppressSSFXSignal(object Owner, bool IsSuppressed);
