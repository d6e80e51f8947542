namespace MorvaneWorld.Engine.Animation;

/// <param name="NormalizedTime">1 = played once; goes on rising, also when the state does not loop.</param>
public readonly record struct AnimatorStateInfo(string Name, float NormalizedTime, float Length, bool Loops)
{
    public bool Is(string name) => Name == name;
}
