namespace MorvaneWorld.Poi;

public enum IndicatorSize
{
    Normal = 0,
    Big = 1,
}

/// <summary>A pulsing ring on the ground below an object in range.</summary>
public sealed class InteractionIndicator : Component, IPooled<IndicatorSize>
{
    [Inject] private PoiSettings settings = null!;
    private Func<Color>? color;

    /// <summary>Radius of one unit.</summary>
    public required MeshRenderer Ring { get; init; }

    public void OnSpawned(IndicatorSize values, IPool pool)
    {
        var radius = values == IndicatorSize.Big ? settings.BigIndicatorSize : settings.DefaultIndicatorSize;
        Transform.LocalPosition = Vector3.Zero;
        Transform.LocalScale = new Vector3(radius) / Transform.Parent!.WorldScale;
    }

    public void OnDespawned() => color = null;

    /// <param name="current">Returns the current colour. That of a nest changes with its contents.</param>
    public void SetColor(Func<Color> current)
    {
        color = current;
        OnUpdate();
    }

    protected override void OnUpdate()
    {
        if (color is not null)
            Ring.Material.Color = color();
    }
}
