using MorvaneWorld.Combat.Fsm;

namespace MorvaneWorld.Combat;

/// <summary>Extends a machine before it starts. Patches are shared between fights, so they keep nothing of one.</summary>
public abstract class BrainPatch
{
    public abstract void Apply(IBrain brain);
}

/// <summary>A patch for one kind of brain; it leaves the others alone.</summary>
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
