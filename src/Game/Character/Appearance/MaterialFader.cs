using System.Collections;

namespace MorvaneWorld.Character;

/// <summary>Fades the marks of a curse in and out on one renderer.</summary>
public sealed class MaterialFader(Renderer renderer, bool hasOverlay = true) : Component
{
    private Routine? running;

    /// <summary>Further renderers of the same part, such as the hair of a head.</summary>
    public IReadOnlyList<Renderer> Others { get; init; } = [];

    public float Overlay => renderer.SharedMaterial.TryGet(ShaderHashes.DiffuseBlendAmount, out var value) ? value.X : 0;

    public void SetOverlay(float target)
    {
        if (!hasOverlay)
            return;
        renderer.Material.Set(ShaderHashes.DiffuseBlendAmount, new(target, 0, 0, 0));
        foreach (var other in Others)
            other.Material.Set(ShaderHashes.DiffuseBlendAmount, new(target, 0, 0, 0));
    }

    /// <summary>Inactive objects run no routines, so they change immediately.</summary>
    public void FadeOverlay(float target, float duration)
    {
        running?.Stop();
        if (IsDestroyed || !Object.ActiveInHierarchy)
            SetOverlay(target);
        else if (hasOverlay)
            running = StartRoutine(Fade(target, duration));
    }

    private IEnumerator Fade(float target, float duration)
    {
        var clock = Host.Current.Clock;
        var start = clock.GameTime;
        var from = Overlay;
        while (clock.GameTime - start < duration)
        {
            SetOverlay(float.Lerp(from, target, (float)(clock.GameTime - start) / duration));
            yield return null;
        }

        SetOverlay(target);
    }
}
