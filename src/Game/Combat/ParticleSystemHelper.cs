namespace MorvaneWorld.Combat;

/// <summary>Lets the events of a clip play the particles of its object.</summary>
public sealed class ParticleSystemHelper : Component
{
    public void Play()
    {
        if (GetComponent<ParticleSystem>() is not { } particles)
            return;
        particles.Restart();
        // Clip events come after the particles' update; the effect would lag a frame behind.
        particles.SkipAhead(Clock.FixedStep);
    }
}
