using MorvaneWorld.Content.Creatures.Moving;

namespace MorvaneWorld.Content.Creatures;

/// <summary>
/// Adapts the monster's material to its animation: the outline glows until an attack's last hit, and the eyes close when it dies.
/// </summary>
public sealed class MonsterLook(Animator animator, Renderer skin, CreatureClips clips) : Component
{
    private const float RiseSeconds = 0.1f;
    private const float FallSeconds = 0.16f;
    private const float ClosingSeconds = 0.9f;

    /// <summary>From 0 to 1.</summary>
    public float WindUp { get; private set; }

    /// <summary>From 0 to 1.</summary>
    public float EyesClosed { get; private set; }

    protected override void OnLateUpdate()
    {
        var state = animator.GetNextState() ?? animator.GetState();
        var seconds = Host.Current.Clock.FrameTime;
        WindUp = Math.Clamp(WindUp + (IsBeforeHit(state) ? seconds / RiseSeconds : -seconds / FallSeconds), 0, 1);
        EyesClosed = state.Name is "death" or "knockout" ? Math.Min(EyesClosed + seconds / ClosingSeconds, 1) : 0;
        skin.Material.SetFloat("_WindUp", WindUp);
        skin.Material.SetFloat("_EyesClosed", EyesClosed);
    }

    private bool IsBeforeHit(AnimatorStateInfo state)
    {
        if (state.Name is not ("attack" or "heavy_attack"))
            return false;
        var events = clips[state.Name].Events;
        for (var i = events.Count - 1; i >= 0; i--)
            if (events[i].Method == "OnAttack")
                return state.NormalizedTime * state.Length < events[i].Time;
        return false;
    }
}
