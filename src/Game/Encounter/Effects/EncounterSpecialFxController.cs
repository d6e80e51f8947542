using System.Collections;
using MorvaneWorld.Combat;

namespace MorvaneWorld.Encounter;

/// <summary>Effects of the monster in a fight: sword hits and blood by direction, the monster's own hits, and the hit flash.</summary>
public sealed class EncounterSpecialFxController : FxController
{
    private const float BlinkIntensity = 5;

    /// <summary>Duration of the hit flash in real seconds. A single frame would be too short at high frame rates.</summary>
    private const float BlinkSeconds = 0.04f;

    private readonly Dictionary<SwipeDirection, EncounterFxInstance[]> swordEffectInstances = [];
    private readonly Dictionary<SwipeDirection, EncounterFxInstance[]> bloodEffectInstances = [];
    private EncounterFxInstance? hitEffectInstance;
    private (Material Material, float Value)[] valueByMaterial = [];
    private float blinkDelay;

    /// <summary>Up to three effects per direction: for all hits, strong hits and finishers.</summary>
    public DirectionalFx SwordEffects { get; init; } = DirectionalFx.None;

    public DirectionalFx BloodEffects { get; init; } = DirectionalFx.None;

    public EncounterFxData? HitEffect { get; init; }

    public void FillFightSettings(FightSettings settings) => blinkDelay = settings.HitInfoDelay;

    public void PlayHit() => PlayEffectInstance(hitEffectInstance);

    public void PlayBlood(SwipeDirection direction) => PlayEffectInstance(bloodEffectInstances.GetValueOrDefault(direction)?.FirstOrDefault());

    public void PlaySwordHit(SwipeDirection direction, HitType hitType)
    {
        var index = hitType switch
        {
            HitType.Strong or HitType.First => 1,
            HitType.ImproperFinisher or HitType.ProperFinisher => 2,
            _ => 0,
        };
        if (swordEffectInstances.GetValueOrDefault(direction) is [var plain, ..] all)
            PlayEffectInstance(all.ElementAtOrDefault(index) ?? plain);
    }

    /// <summary>Does nothing soon after another flash. Quick hits are still shown by their other effects.</summary>
    public void Blink()
    {
        if (Host.Current.Flashes.TryFlash())
            StartRoutine(Flash());
    }

    public override void CleanUp()
    {
        foreach (var instance in swordEffectInstances.Values.Concat(bloodEffectInstances.Values).SelectMany(instances => instances))
            instance.CleanUp();
        hitEffectInstance?.CleanUp();
        hitEffectInstance = null;
        swordEffectInstances.Clear();
        bloodEffectInstances.Clear();
        base.CleanUp();
    }

    protected override void OnInitialize(SignalBus signalBus)
    {
        foreach (var direction in DirectionalFx.Directions)
        {
            bloodEffectInstances[direction] = [.. BloodEffects.GetEffects(direction).Select(Create)];
            swordEffectInstances[direction] = [.. SwordEffects.GetEffects(direction).Select(Create)];
        }

        hitEffectInstance = HitEffect is null ? null : Create(HitEffect);
        valueByMaterial =
            [.. MaterialsWith(ShaderHashes.EmissiveBlink).Select(material => (material, material.GetFloat(ShaderHashes.EmissiveBlink)))];

        EncounterFxInstance Create(EncounterFxData data) => new(Transform, data, signalBus);
    }

    private IEnumerator Flash()
    {
        if (blinkDelay > 0)
            yield return Wait.RealSeconds(blinkDelay);
        SetShaderValue(ShaderHashes.EmissiveBlink, BlinkIntensity);
        yield return Wait.RealSeconds(BlinkSeconds);
        foreach (var (material, value) in valueByMaterial)
            material.SetFloat(ShaderHashes.EmissiveBlink, value);
    }
}
