/*
 * Plays the sounds and particles of one EncounterFxData. Sounds are started and stopped through
 * signals that identify this instance, while the particle copies are held here. Play creates the
 * copies once and restarts them on later calls; CleanUp destroys them, after which Play can create
 * new ones. ForceAudioLoop starts nothing itself but sets a mode that the next Play uses.
 */
namespace MorvaneWorld.Encounter;

/// <summary>An effect on one model. Its sounds use an id of their own, so that models do not stop each other's sounds.</summary>
public sealed class EncounterFxInstance(Transform model, EncounterFxData data, SignalBus signalBus)
{
    private static readonly EaseData FadeOut = new(Ease.Linear, 1f);

    /// <summary>Created on first use, because most models on the map never play their effects.</summary>
    private List<SceneObject>? particles;
    private bool isLooping;

    public bool IsPersistent => data is EncounterSpecialFxData { IsPersistent: true };

    public void Play(bool audio, bool vfx)
    {
        if (audio)
        {
            foreach (var sound in data.AudioEvents)
                signalBus.SafeFire(new PlayAudioSignal(this, isLooping ? new LoopedAudio(sound) : sound));
        }

        if (!vfx)
            return;
        // The first call sends no Play to the new copies, so they have to start by themselves.
        // ForEachSystem already visits nested systems, hence withChildren is false.
        if (particles is null)
            particles = [.. data.VfxPrefabs.Select(Create)];
        else
            ForEachSystem(system => system.Play(withChildren: false));
    }

    public void Stop(bool force)
    {
        if (IsPersistent && !force)
            return;
        StopSounds(_ => true, null);
        StopEmitting();
    }

    /// <summary>
    /// Persistence is not checked here, so the caller has to filter. In loop mode no sound is
    /// stopped, but the particles stop emitting either way.
    /// </summary>
    public void StopAllNonLoops()
    {
        StopSounds(sound => !isLooping && !sound.Loop, FadeOut);
        StopEmitting();
    }

    /// <summary>Sets whether the sounds are repeated. Shared sound assets are not changed.</summary>
    public void ForceAudioLoop(bool loop)
    {
        // Sounds that loop by themselves play on; those repeated only through LoopedAudio fade
        // out.
        if (isLooping && !loop)
            StopSounds(sound => !sound.Loop, FadeOut);
        isLooping = loop;
    }

    public void SkipTime(float seconds)
    {
        foreach (var sound in data.AudioEvents)
            signalBus.SafeFire(new SkipAudioTimeSignal(AudioEventUtilities.GenerateId(this, sound), seconds));
    }

    /// <summary>
    /// Ends persistent effects too.
    /// </summary>
    public void CleanUp()
    {
        isLooping = false;
        StopSounds(_ => true, FadeOut);
        particles?.ForEach(copy => copy.Destroy());
        particles = null;
    }

    private SceneObject Create(EncounterVfx vfx)
    {
        var copy = vfx.Vfx.Copy(vfx.Target ?? model);
        copy.Transform.LocalPosition = vfx.Position;
        copy.Transform.LocalEulerAngles = vfx.Rotation;
        // Multiplies the system's own scale: 2 in the template and 0.5 here give 1.
        foreach (var system in copy.GetComponentsInChildren<ParticleSystem>())
            system.Scale *= vfx.Scale;
        return copy;
    }

    private void StopSounds(Func<IPlayableAudio, bool> which, EaseData? fade)
    {
        // The id is generated from the plain sound, even if a LoopedAudio was played.
        foreach (var sound in data.AudioEvents.Where(which))
            signalBus.SafeFire(new StopAudioSignal(AudioEventUtilities.GenerateId(this, sound), EaseData: fade));
    }

    private void StopEmitting() => ForEachSystem(system => system.StopEmitting(withChildren: false));

    private void ForEachSystem(Action<ParticleSystem> action) =>
        particles?.ForEach(copy => copy.GetComponentsInChildren<ParticleSystem>().ForEach(action));
}
