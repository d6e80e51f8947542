namespace MorvaneWorld.Audio;

/// <summary>Asks for a stop that fades out, for example with <see cref="Engine.Ease.OutQuad"/> over two seconds.</summary>
public sealed record EaseData(Func<float, float> Ease, float Duration);
