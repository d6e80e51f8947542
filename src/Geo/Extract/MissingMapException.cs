namespace MorvaneWorld.Geo;

/// <summary>The map file of a world is not on this computer.</summary>
public sealed class MissingMapException(string what)
    : IOException($"{what} Start once with --map FILE, or with --map none for the invented town.");
