namespace MorvaneWorld.Poi;

/// <summary>Starts the animator beside it in another state than its first.</summary>
public sealed class PlayAnimationOnStart(int stateNameHash) : Component
{
    protected override void OnStarted() => Object.Require<Animator>().Play(stateNameHash);
}
