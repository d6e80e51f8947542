using MorvaneWorld.Engine.Animation;

namespace MorvaneWorld.Engine.Drawing;

public enum EmitterShape
{
    Point,
    /// <summary>Anywhere in a sphere, flying outwards.</summary>
    Ball,
    /// <summary>Anywhere on a horizontal disc, rising.</summary>
    Disc,
    /// <summary>On the rim of a horizontal disc, flying outwards.</summary>
    Ring,
    /// <summary>In a box of the emitter's size, moving along its up axis.</summary>
    Box,
}

/// <summary>
/// Settings of a particle emitter, shared by any number of <see cref="ParticleSystem"/>s. Pairs are minimum and maximum.
/// </summary>
public sealed record ParticlePlan
{
    public Material Material { get; init; } = new("Particle") { Blending = Blending.Alpha };

    /// <summary>Particles per second.</summary>
    public float Rate { get; init; } = 10;

    /// <summary>Number of particles emitted at the start of each loop.</summary>
    public int Burst { get; init; }

    /// <summary>Seconds of one loop. Without looping the emitter then stops.</summary>
    public float Duration { get; init; } = 5;
    public bool Loops { get; init; } = true;
    public int MaxParticles { get; init; } = 500;

    public EmitterShape Shape { get; init; }
    public Vector3 Area { get; init; } = Vector3.One;

    public (float Min, float Max) Life { get; init; } = (1, 1);
    public (float Min, float Max) Speed { get; init; } = (1, 1);
    public (float Min, float Max) Size { get; init; } = (0.1f, 0.1f);

    /// <summary>Angle in degrees by which directions vary.</summary>
    public float Spread { get; init; } = 15;

    public Vector3 Gravity { get; init; }

    /// <summary>Drag: the fraction of the speed lost per second.</summary>
    public float Drag { get; init; }

    /// <summary>Turbulence in metres per second.</summary>
    public float Turbulence { get; init; }

    /// <summary>Maximum rotation speed in degrees per second, in either direction.</summary>
    public float Spin { get; init; }

    /// <summary>Stretches particles along their velocity, by the distance covered in this time in seconds.</summary>
    public float Stretch { get; init; }

    /// <summary>
    /// Particles start up to this many seconds ahead on their way. Without it, a burst from a point is a single blot until time moves on,
    /// which takes a while when a hit stops the game.
    /// </summary>
    public float HeadStart { get; init; }

    /// <summary>Over the lifetime of a particle, from 0 to 1.</summary>
    public Gradient Color { get; init; } = new((0, Drawing.Color.White), (1, Drawing.Color.White.WithAlpha(0)));
    public Curve SizeOverLife { get; init; } = Curve.Constant(1);
}
