namespace MorvaneWorld.Engine.Animation;

/// <param name="NormalizedTime">Number of repetitions played. Keeps rising after 1, even if the state does not loop.</param>
public readonly record struct AnimatorStateInfo(string Name, float NormalizedTime, float Length, bool Loops)
{
    public bool Is(string name) => Name == name;
}
