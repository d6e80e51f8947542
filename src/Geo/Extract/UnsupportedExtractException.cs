namespace MorvaneWorld.Geo;

/// <summary>A map file names a feature that is required to read it, and that this version does not know.</summary>
public sealed class UnsupportedExtractException(string feature)
    : IOException($"The map file needs a newer version of the game: it requires “{feature}”.");
