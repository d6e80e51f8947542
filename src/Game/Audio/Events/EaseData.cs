namespace MorvaneWorld.Audio;

/// <summary>Fades a sound out before it stops, for example with <see cref="Engine.Ease.OutQuad"/> over two seconds.</summary>
public sealed record EaseData(Func<float, float> Ease, float Duration);
