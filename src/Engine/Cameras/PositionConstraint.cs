namespace MorvaneWorld.Engine.Cameras;

/// <summary>Keeps its object at the weighted average position of its sources. Evaluated before the cameras.</summary>
public sealed class PositionConstraint : Component
{
    private readonly List<(Transform Source, float Weight)> sources = [];

    /// <summary>0 keeps the rest position, 1 the average of the sources.</summary>
    public float Weight { get; set; } = 1f;

    /// <summary>Position used without active sources.</summary>
    public Vector3 Rest { get; set; }

    public void AddSource(Transform source, float weight) => sources.Add((source, weight));

    public float GetSourceWeight(int index) => sources[index].Weight;

    public void SetSourceWeight(int index, float weight) => sources[index] = (sources[index].Source, weight);

    protected internal override void OnEnabled() => Host.Current.Cameras.Add(this);

    protected internal override void OnDisabled() => Host.Current.Cameras.Remove(this);

    internal void Apply()
    {
        var sum = 0f;
        var middle = Vector3.Zero;
        foreach (var (source, weight) in sources)
        {
            if (weight <= 0f || source.Object.IsDestroyed)
                continue;
            sum += weight;
            middle += source.Position * weight;
        }

        Transform.Position = sum > 0f ? Vector3.Lerp(Rest, middle / sum, Weight) : Rest;
    }
}
