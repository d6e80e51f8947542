namespace MorvaneWorld.Combat;

/// <summary>Plays the object's particle systems from animation events.</summary>
public sealed class ParticleSystemHelper : Component
{
    public void Play()
    {
        if (GetComponent<ParticleSystem>() is not { } particles)
            return;
        particles.Restart();
        // Animation events are handled after the particle update, so the effect would start one frame late.
        particles.SkipAhead(Clock.FixedStep);
    }
}
