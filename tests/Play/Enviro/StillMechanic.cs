/*
 * Takes the place of a real fight, dialog or investigation: loading, starting and cleaning up do
 * nothing, while ticks, interrupts and pauses leave a count or a flag for the test to read.
 */
using MorvaneWorld.Enviro;

namespace MorvaneWorld.Tests.Play;

/// <summary>A mechanic without content that counts calls.</summary>
internal sealed class StillMechanic(EnviroMechanicType type = EnviroMechanicType.Fight) : EnviroMechanic, ITickableMechanic, IPausable
{
    public override EnviroMechanicType Type => type;

    public override bool ShouldPlayMusic => true;

    public override bool IsEpic => false;

    public int Ticks { get; private set; }

    public int Interrupts { get; private set; }

    public bool IsPaused { get; private set; }

    public override void Load()
    {
    }

    public override void Prepare(Vector3 startPosition)
    {
    }

    /// <summary>
    /// Nothing in here ends the mechanic, so a test has to end, interrupt or abort it.
    /// </summary>
    public override void Start()
    {
    }

    public override void Cleanup()
    {
    }

    public override void Interrupt() => Interrupts++;

    public void Tick() => Ticks++;

    public void Pause() => IsPaused = true;

    public void Resume() => IsPaused = false;
}
