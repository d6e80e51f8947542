namespace MorvaneWorld.Enviro;

/// <summary>Lays an effect over the whole picture, or takes it away. Each user has effects of his own.</summary>
public sealed record ToggleSSFXInstanceSignal(object User, string Address, bool IsEnabled);
