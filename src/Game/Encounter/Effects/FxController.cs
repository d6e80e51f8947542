/*
 * Maps effect ids to EncounterFxInstance objects and forwards calls to them. Before Initialize and
 * after CleanUp an id finds nothing, and the call does nothing. Subclasses add their own effects
 * in OnInitialize and release them in CleanUp, which also runs at the start of Initialize.
 * Materials are looked up once per shader property, for SetShaderValue and for subclasses.
 */
namespace MorvaneWorld.Encounter;

/// <summary>Plays a model's effects. Placed next to the model's animator, whose events refer to effects by id.</summary>
public class FxController : Component
{
    private readonly Dictionary<int, EncounterFxInstance> instances = [];
    private readonly Dictionary<int, List<Material>> materialsByShaderProperty = [];
    private List<Renderer> renderers = [];
    private bool audioEnabled = true;
    private bool vfxEnabled = true;

    public IReadOnlyList<EncounterSpecialFxData> Effects { get; init; } = [];
    public bool IsInitialized { get; private set; }

    public void Initialize(SignalBus signalBus)
    {
        CleanUp();
        renderers = Object.GetComponentsInChildren<Renderer>(includeInactive: true).FindAll(renderer => renderer is not ParticleSystem);
        // Add throws if an id is already present, so the ids in Effects must be unique, and a
        // second Initialize depends on the CleanUp above.
        foreach (var effect in Effects)
            instances.Add(effect.Id, new EncounterFxInstance(Transform, effect, signalBus));
        // Comes after the renderers are collected, because an override may call MaterialsWith.
        OnInitialize(signalBus);
        IsInitialized = true;
    }

    public void PlayEffect(int id) => Find(id)?.Play(audioEnabled, vfxEnabled);

    /// <summary>
    /// Ignores the switches set by ToggleAudio and ToggleVFX.
    /// </summary>
    public void ForcePlayEffect(int id) => PlayEffectInstance(Find(id));

    public void StopEffect(int id) => Find(id)?.Stop(force: false);

    public void ForceStopEffect(int id) => Find(id)?.Stop(force: true);

    public void StartAudioLoop(int id)
    {
        // Must precede Play, which wraps the sounds for looping only if the mode is already set.
        Find(id)?.ForceAudioLoop(true);
        Find(id)?.Play(audioEnabled, vfx: false);
    }

    public void StopAudioLoop(int id) => Find(id)?.ForceAudioLoop(false);

    public void StopAllEffects()
    {
        foreach (var effect in instances.Values)
            effect.Stop(force: false);
    }

    public void SilenceAllNonLoopEffects()
    {
        foreach (var effect in instances.Values.Where(effect => !effect.IsPersistent))
            effect.StopAllNonLoops();
    }

    /// <summary>
    /// Affects later plays only; sounds that are already playing go on.
    /// </summary>
    public void ToggleAudio(bool isEnabled) => audioEnabled = isEnabled;

    public void ToggleVFX(bool isEnabled) => vfxEnabled = isEnabled;

    public void SkipTime(float seconds)
    {
        foreach (var effect in instances.Values)
            effect.SkipTime(seconds);
    }

    public void SetShaderValue(int propertyId, float value)
    {
        foreach (var material in MaterialsWith(propertyId))
            material.Set(propertyId, new Vector4(value, 0, 0, 0));
    }

    public virtual void CleanUp()
    {
        foreach (var effect in instances.Values)
            effect.CleanUp();
        instances.Clear();
        materialsByShaderProperty.Clear();
        IsInitialized = false;
    }

    protected static void PlayEffectInstance(EncounterFxInstance? effect) => effect?.Play(audio: true, vfx: true);

    protected virtual void OnInitialize(SignalBus signalBus)
    {
    }

    protected List<Material> MaterialsWith(int propertyId)
    {
        // An empty result is cached as well. One that was stored before Initialize is dropped by
        // the CleanUp there, so the new renderers are searched.
        if (materialsByShaderProperty.TryGetValue(propertyId, out var materials))
            return materials;
        return materialsByShaderProperty[propertyId] =
            [.. renderers.Where(renderer => renderer.SharedMaterial.HasProperty(propertyId)).Select(renderer => renderer.Material)];
    }

    /// <summary>Stops looping sounds together with the model.</summary>
    protected override void OnDestroyed() => CleanUp();

    private EncounterFxInstance? Find(int id) => instances.GetValueOrDefault(id);
}
