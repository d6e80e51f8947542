/*
 * Checks when a ParticleSystem emits, moves and removes particles. Each test adds an emitter to a
 * new scene object, lets the test game run some frames, and then looks at the particle count or at
 * the particles collected for drawing.
 */
namespace MorvaneWorld.Tests.Engine.Drawing;

public sealed class ParticleSystemTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The fixed seed makes each run emit the same particles.
    /// </summary>
    private static ParticleSystem Emit(ParticlePlan plan) => new SceneObject("Emitter").Add(new ParticleSystem(plan, seed: 5));

    [Fact]
    public void Burst_emits_at_once_and_ends_by_itself()
    {
        var sparks = Emit(new() { Rate = 0, Burst = 30, Duration = 0.1f, Loops = false, Life = (0.5f, 0.8f), Spread = 40 });
        game.Frames(2);
        Assert.Equal(30, sparks.Count);
        // The emission of 0.1 s and the longest life of 0.8 s are over by then, and nothing loops.
        game.Frames(60);
        Assert.False(sparks.IsPlaying);
    }

    [Fact]
    public void Burst_with_a_head_start_is_no_single_blot_in_its_first_frame()
    {
        Emit(new() { Rate = 0, Burst = 30, Speed = (4, 4), HeadStart = 0.1f });
        game.Frames(2);
        var drawn = game.Host.RenderScene.Collect(game.Host.Clock).Particles.ToArray();
        Assert.Equal(30, drawn.Length);
        // At speed 4 a head start of 0.1 s carries a particle 0.4 at most. Some must be far out
        // and some near the centre, so their ages have to differ.
        Assert.InRange(drawn.Max(particle => particle.Position.Length()), 0.25f, 0.4001f);
        Assert.InRange(drawn.Min(particle => particle.Position.Length()), 0, 0.1f);
    }

    [Fact]
    public void Existing_particles_remain_when_emission_stops()
    {
        var smoke = Emit(new() { Rate = 100, Life = (1, 1) });
        game.Frames(30);
        var flying = smoke.Count;
        Assert.InRange(flying, 40, 60);
        smoke.StopEmitting();
        // The particles live for one second. At about 60 frames a second the 45 frames take 0.75
        // s, so none has died yet.
        game.Frames(15);
        Assert.Equal(flying, smoke.Count);
        smoke.StopAndClear();
        Assert.Equal(0, smoke.Count);
    }

    [Fact]
    public void Emitter_can_skip_ahead_and_respects_its_maximum()
    {
        var rain = Emit(new() { Rate = 10_000, MaxParticles = 200, Life = (2, 2) });
        // Without the maximum, 10,000 a second with a life of 2 s would leave some 20,000
        // particles.
        rain.SkipAhead(3);
        Assert.Equal(200, rain.Count);
        Assert.Equal(200, game.Host.RenderScene.Collect(game.Host.Clock).Particles.Length);
    }
}
