using MorvaneWorld.Combat.Fsm;

namespace MorvaneWorld.Combat;

/// <summary>Extends a state machine before it starts. Patches are shared by fights, so they must not store the state of one.</summary>
public abstract class BrainPatch
{
    public abstract void Apply(IBrain brain);
}

/// <summary>A patch for one type of brain. Other brains are not changed.</summary>
public abstract class BrainPatch<TBrain> : BrainPatch
    where TBrain : IBrain
{
    public sealed override void Apply(IBrain brain)
    {
        if (brain is TBrain own)
            Patch(own);
    }

    protected abstract void Patch(TBrain brain);
}
