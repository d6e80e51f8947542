namespace MorvaneWorld.Content.Scenery;

/// <summary>The cold light of a ghost on the ground below it, which replaces its shadow. It goes out as the ghost dissolves.</summary>
public sealed class GhostLight(SkinnedMeshRenderer ghost) : Component
{
    /// <summary>Takes away red, because a ghost mostly stands on ground that is brightly lit already.</summary>
    private static readonly Vector4 Cold = new(-0.42f, 0.34f, 0.62f, 0.4f);

    /// <summary>More than that of a fire: without a shadow, only this light shows where the ghost is.</summary>
    private const float ByDay = 0.55f;

    protected override void OnLateUpdate()
    {
        if (ghost.Bones.Length == 0)
            return;
        var time = (float)Host.Current.Clock.GameTime;
        var strength = ghost.Enabled ? 1 - Math.Clamp(ghost.SharedMaterial.GetFloat("_Amount"), 0, 1) : 0;
        var body = ghost.Bones[0].Position;
        FireLight.Show(new(body.X, Transform.Position.Y, body.Z), strength * (0.92f + 0.08f * MathF.Sin(time * 1.9f)), Cold, ByDay);
    }

    protected override void OnDisabled() => FireLight.Show(default, 0, Cold);
}
