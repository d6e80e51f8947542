namespace MorvaneWorld.Poi;

/// <summary>Starts the animator of its object in a state other than the default.</summary>
public sealed class PlayAnimationOnStart(int stateNameHash) : Component
{
    protected override void OnStarted() => Object.Require<Animator>().Play(stateNameHash);
}
