using MorvaneWorld.Rewards;

namespace MorvaneWorld.Content.Rewards;

/// <summary>The animations of an opening pack. All times are in seconds.</summary>
internal sealed class OpeningPackClips(Image rays, Image closed, Image open, CanvasGroup item)
{
    private const float Landing = 0.3f;
    private const float Opening = 0.85f;

    private Vector2 fromPack;
    private Vector2 leaving;
    private Vector2 arriving;

    /// <summary>Sets where the items come from and go to, relative to their place.</summary>
    /// <param name="fromPack">Where the first one leaves the pack.</param>
    /// <param name="leaving">Where each disappears.</param>
    /// <param name="arriving">Where the others appear.</param>
    public void Turn(Vector2 fromPack, Vector2 leaving, Vector2 arriving)
    {
        this.fromPack = fromPack;
        this.leaving = leaving;
        this.arriving = arriving;
    }

    /// <summary>The pack drops in, shakes and opens, and the first item rises from it.</summary>
    public Clip Show() => new Clip("Show", 1.4f)
        .Along(() => closed.Rect.Shift, shift => closed.Rect.Shift = shift, DropAndShake, Vector2.Lerp)
        .Along(() => closed.Alpha, alpha => closed.Alpha = alpha, time => time < Opening ? 1 : 0, float.Lerp)
        .Along(() => open.Alpha, alpha => open.Alpha = alpha, time => time < Opening ? 0 : 1, float.Lerp)
        .Along(() => rays.Alpha, alpha => rays.Alpha = alpha, time => SinceOpening(time, 0.3f) * 0.9f, float.Lerp)
        .Along(() => item.Alpha, alpha => item.Alpha = alpha, time => SinceOpening(time, 0.25f), float.Lerp)
        .Along(
            () => item.Rect.Shift, shift => item.Rect.Shift = shift,
            time => fromPack * (1 - Ease.OutCubic(SinceOpening(time, 0.5f))), Vector2.Lerp)
        .Along(
            () => item.Transform.LocalScale.X, size => item.Transform.LocalScale = new(size, size, 1),
            time => 0.3f + 0.7f * Ease.OutCubic(SinceOpening(time, 0.5f)), float.Lerp)
        .Call(Opening, nameof(PackClaimView.PlayClaimSfx))
        .Call(Opening + 0.35f, nameof(PackClaimView.PutOnShelf));

    /// <summary>The current item leaves, and the next one arrives.</summary>
    public Clip NextReward()
    {
        const float half = 0.16f;
        return new Clip("NextReward", 2 * half)
            .Along(() => item.Alpha, alpha => item.Alpha = alpha, time => time < half ? 1 - time / half : time / half - 1, float.Lerp)
            .Along(
                () => item.Rect.Shift, shift => item.Rect.Shift = shift,
                time => time < half ? leaving * (time / half) : arriving * (2 - time / half), Vector2.Lerp)
            .Call(half, nameof(PackClaimView.SetNextReward))
            .Call(half, nameof(PackClaimView.PlaySmallRewardSfx))
            .Call(1.5f * half, nameof(PackClaimView.PutOnShelf));
    }

    public Clip Leave(string trigger) => new Clip(trigger, 0.14f).To(() => rays.Alpha, alpha => rays.Alpha = alpha, 0f);

    private static Vector2 DropAndShake(float time) => time switch
    {
        < Landing => new(0, 900 * (1 - Ease.OutBounce(time / Landing))),
        < Opening => new(14 * MathF.Sin(time * 60) * (time - Landing) / (Opening - Landing), 0),
        _ => Vector2.Zero,
    };

    /// <summary>From 0 to 1 within the given time after the pack has opened.</summary>
    private static float SinceOpening(float time, float length) => Math.Clamp((time - Opening) / length, 0f, 1f);
}
