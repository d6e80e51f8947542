namespace MorvaneWorld.Ar;

/// <summary>A footprint on the floor. It is shown and hidden by its material's "_Level": 0 is fully visible, 1 is invisible.</summary>
public sealed class ARFootprint(SpriteRenderer renderer) : Component
{
    private (float Start, float Duration) appearing;
    private (float Start, float Duration) dissolving;
    private float age;

    /// <summary>Whether the print is part of the trail. The others are placed where the player looks.</summary>
    public bool IsInActiveState { get; private set; }

    public bool IsFaded => age >= dissolving.Start + dissolving.Duration;

    /// <summary>Shows this print again, flat on the floor and rotated by <paramref name="yaw"/>.</summary>
    public void Materialize(Vector3 position, float yaw, bool isActive, float duration, float delay)
    {
        Transform.Position = position;
        Transform.EulerAngles = new(-90, yaw, 0);
        IsInActiveState = isActive;
        age = 0;
        appearing = (delay, duration);
        dissolving = (float.PositiveInfinity, 0);
        Refresh();
    }

    public void FadeOut(float duration, float lifetime) => dissolving = (age + lifetime, duration);

    public void SetFootprint(Texture? basic, Texture? active, Vector3 scale)
    {
        renderer.Sprite = IsInActiveState ? active : basic;
        Transform.LocalScale = scale * 0.1f;
    }

    protected override void OnUpdate()
    {
        age += Host.Current.Clock.FrameTime;
        Refresh();
    }

    private void Refresh()
    {
        var level = Math.Max(1 - Progress(appearing), Progress(dissolving));
        renderer.Enabled = level < 1;
        renderer.Material.SetFloat(ShaderHashes.Level, level);
    }

    private float Progress((float Start, float Duration) fade) =>
        age < fade.Start ? 0 : age >= fade.Start + fade.Duration ? 1 : (age - fade.Start) / fade.Duration;
}
