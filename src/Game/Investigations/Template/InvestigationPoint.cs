namespace MorvaneWorld.Investigations;

/// <summary>
/// A clickable point. Its object contains the tag, the collider and the particles. The outlined model is a separate object, which stays
/// visible when the point is hidden.
/// </summary>
public sealed class InvestigationPoint : Component
{
    public const string INVESTIGATION_POINT_TAG = "PointToInvestigate";

    public required InvestPointNode ConnectedNode { get; init; }

    public bool IsRequired { get; init; }

    public IReadOnlyList<Renderer> PointSensesRenderers { get; init; } = [];

    public IReadOnlyList<ParticleSystem> ParticleEffects { get; init; } = [];

    public required (Color Particles, Color Outline) NormalColors { get; init; }

    public required (Color Particles, Color Outline) RequiredColors { get; init; }

    public void Init()
    {
        var (particles, outline) = IsRequired ? RequiredColors : NormalColors;
        SetOutlineColor(outline);
        foreach (var effect in ParticleEffects)
            effect.StartColor = particles;
    }

    public void SetOutlineColor(Color color)
    {
        foreach (var renderer in PointSensesRenderers)
            renderer.Material.SetColor(ShaderHashes.OutlineColor, color);
    }

    public void ClearOutline() => SetOutlineColor(Color.Clear);
}
