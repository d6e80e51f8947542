namespace MorvaneWorld.Data;

/// <summary>A loading step of a feature that keeps its own records. Bind an instance; it runs after the shared catalogues are filled.</summary>
public sealed record CatalogueStep(Action<CatalogueLoad> Load);
