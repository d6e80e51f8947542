namespace MorvaneWorld.People;

/// <summary>Each is the name of a state in the animator's layer "Gesture".</summary>
public enum Gesture { Explain, Offer, Point, Shrug, Nod, ShakeHead, Wave, Think, HandOnHeart, Warn, Bow, Laugh }

/// <summary>
/// How the hands carry a prop. Each is the name of a state in the animator's layer "Hold". <see cref="LoweredFlute"/> is another pose for
/// the flute.
/// </summary>
public enum Hold { Nothing, Ledger, Letter, Lantern, Flute, Coin, Loaf, Broom, Sword, SilverSword, LoweredFlute }

/// <summary>
/// Plays gestures and holding poses in addition to a person's stance. Props are held in the left hand, and most gestures use the right one.
/// If both use the same arm, the holding pose takes precedence.
/// </summary>
public sealed class PersonGestures(Animator animator) : Component
{
    public const string GestureLayer = "Gesture";
    public const string HoldLayer = "Hold";
    public const string RestState = "Rest";

    /// <summary>The bone that props are attached to. Their templates need no offset.</summary>
    public const string PropBone = "prop.l";

    public const float FadeSeconds = 0.4f;

    public Hold Holding { get; private set; }

    public bool IsGesturing => TargetState(GestureLayer) != RestState;

    /// <summary>Plays the gesture once, then returns to the stance.</summary>
    public void Play(Gesture gesture) => FadeTo(gesture.ToString(), GestureLayer, FadeSeconds);

    public void Stop() => FadeTo(RestState, GestureLayer, FadeSeconds);

    /// <summary>Sets the pose of the arms. The caller must show the prop.</summary>
    public void SetHold(Hold hold, float fadeSeconds = FadeSeconds)
    {
        if (hold == Holding)
            return;
        Holding = hold;
        FadeTo(hold.ToString(), HoldLayer, fadeSeconds);
    }

    /// <summary>The animator is reset when its object is activated again, so the holding pose is restored.</summary>
    protected override void OnUpdate()
    {
        if (Holding != Hold.Nothing && TargetState(HoldLayer) == nameof(Hold.Nothing))
            FadeTo(Holding.ToString(), HoldLayer, 0);
    }

    private void FadeTo(string state, string layer, float seconds) => animator.CrossFade(state, seconds, animator.GetLayerIndex(layer));

    private string TargetState(string layer)
    {
        var index = animator.GetLayerIndex(layer);
        return (animator.GetNextState(index) ?? animator.GetState(index)).Name;
    }
}
