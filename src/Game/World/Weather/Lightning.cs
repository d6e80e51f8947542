namespace MorvaneWorld.World;

/// <summary>Shows lightning at random intervals, and lights up the land.</summary>
public sealed class Lightning : Component
{
    private MapSky? sky;
    private float toNext = 1.5f;
    private float age = float.PositiveInfinity;

    protected override void OnStarted() => sky = Host.Current.Scenes.Find<MapSky>();

    protected override void OnUpdate()
    {
        var frameTime = Host.Current.Clock.FrameTime;
        age += frameTime;
        toNext -= frameTime;
        if (toNext <= 0)
        {
            age = 0;
            toNext = 4 + Host.Current.Chance.Next() * 9;
        }

        // A flash has two peaks and then fades.
        if (sky is not null)
            sky.Flash = MathF.Exp(-age * 9) + (age > 0.16f ? 0.7f * MathF.Exp(-(age - 0.16f) * 6) : 0);
    }

    protected override void OnDisabled()
    {
        if (sky is not null)
            sky.Flash = 0;
    }
}
