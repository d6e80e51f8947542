/*
 * Computes the fog of the picture from two values that change independently: Strength, which a
 * routine moves along a curve, and the four distances, which a tween mixes. Construct subscribes
 * to the signals for senses, fights and new distances, and starts the fade in for the map. A
 * request goes through Fade or OnNewDistances, where it replaces the one before. OnFollowPicture
 * then mixes the distances by the camera's height and writes the result to the scene's lighting.
 */
using System.Collections;
using MorvaneWorld.Enviro;
using MorvaneWorld.Poi;

namespace MorvaneWorld.World;

/// <summary>Distances at which fog starts and is opaque, for a camera near the ground and for one high above it.</summary>
public readonly record struct DistanceFogDistanceSet(
    float LowCameraStartDistance, float LowCameraEndDistance, float HighCameraStartDistance, float HighCameraEndDistance);

/// <summary>Fade curves of the fog, over 0 to 1.</summary>
public sealed record DistanceFogSet(Curve BlendInCurve, Curve BlendOutCurve, float BlendInDuration = 2, float BlendOutDuration = 2);

public sealed record DistanceFogSettings(DistanceFogSet MapSet, DistanceFogSet SensesSet, DistanceFogSet FightSet);

public readonly record struct UpdateDistanceFogSignal(DistanceFogDistanceSet NewSet);

/// <summary>Distance fog of the player's camera. Applied while objects are drawn, so it needs no separate render pass.</summary>
public sealed class DistanceFog(DistanceFogSettings settings) : Component
{
    private const float DistanceBlendTime = 0.25f;
    private const float MinStrength = 0.01f;
    private const float LowCamera = 20;
    private const float HighCamera = 300;

    private Routine? fade;
    private Tween? distanceTween;
    private DistanceFogDistanceSet distances = new(120, 900, 400, 1400);

    /// <summary>0 disables the fog.</summary>
    public float Strength { get; private set; }

    private void Construct(SignalBus signalBus)
    {
        signalBus.Subscribe<MedallionPressAcceptedSignal>(() => Fade(settings.SensesSet, true));
        // Only leaving the senses is handled here, since the fade in starts with the accepted
        // press.
        signalBus.Subscribe<MorvaneSensesToggledSignal>(senses =>
        {
            if (!senses.IsEnabled)
                Fade(settings.SensesSet, false);
        });
        signalBus.Subscribe<BackgroundLoaded>(() => Fade(settings.FightSet, true));
        signalBus.Subscribe<BackgroundUnloaded>(() => Fade(settings.FightSet, false));
        signalBus.Subscribe<UpdateDistanceFogSignal>(OnNewDistances);
        Fade(settings.MapSet, true);
    }

    public void Fade(DistanceFogSet set, bool blendIn)
    {
        // Two running routines would both write Strength, so the old one is stopped first. The new
        // one starts at its curve's value at 0, whatever the strength is now.
        fade?.Stop();
        fade = RoutineRunner.PlayRoutine(blendIn
            ? FadeSteps(set.BlendInCurve, set.BlendInDuration)
            : FadeSteps(set.BlendOutCurve, set.BlendOutDuration));
    }

    public void SetFogStrength(float value) => Strength = value;

    protected override void OnFollowPicture()
    {
        var lighting = Host.Current.RenderScene.Lighting;
        var high = Smooth.Part(LowCamera, HighCamera, Transform.Position.Y);
        lighting.FogStart = float.Lerp(distances.LowCameraStartDistance, distances.HighCameraStartDistance, high);
        // Below a strength of 0.01 the end distance is 0 instead of the mixed value, while the
        // density still gets the small strength.
        lighting.FogEnd = Strength < MinStrength ? 0 : float.Lerp(distances.LowCameraEndDistance, distances.HighCameraEndDistance, high);
        lighting.FogDensity = Strength;
    }

    private void OnNewDistances(UpdateDistanceFogSignal fog)
    {
        // The blend starts at the distances reached so far, so a signal that interrupts another
        // blend causes no jump. If a distance has reached 160 on its way from 120 to 200, the next
        // blend starts at 160.
        var from = distances;
        var to = fog.NewSet;
        var share = 0f;
        distanceTween?.Kill();
        distanceTween = Tween.To(() => share, t => distances = Mix(from, to, share = t), 1, DistanceBlendTime).Of(this);
    }

    private static DistanceFogDistanceSet Mix(in DistanceFogDistanceSet a, in DistanceFogDistanceSet b, float t) => new(
        float.Lerp(a.LowCameraStartDistance, b.LowCameraStartDistance, t),
        float.Lerp(a.LowCameraEndDistance, b.LowCameraEndDistance, t),
        float.Lerp(a.HighCameraStartDistance, b.HighCameraStartDistance, t),
        float.Lerp(a.HighCameraEndDistance, b.HighCameraEndDistance, t));

    private IEnumerator FadeSteps(Curve curve, float duration)
    {
        for (var elapsed = 0f; elapsed < duration; elapsed += Host.Current.Clock.FrameTime)
        {
            SetFogStrength(curve.Evaluate(elapsed / duration));
            yield return null;
        }

        // The loop ends before it evaluates the curve at 1, so the final value is set here. With a
        // duration of 0 this is the only step.
        SetFogStrength(curve.Evaluate(1));
    }
}
