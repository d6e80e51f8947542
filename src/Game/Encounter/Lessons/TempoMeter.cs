using MorvaneWorld.Combat;

namespace MorvaneWorld.Encounter;

/// <summary>
/// The timing bar of the lessons on fast and strong attacks. After each hit a pointer moves down for one second of game time; the highlight
/// shows whether a swipe would now be the requested attack.
/// </summary>
public sealed class TempoMeter : Component
{
    /// <summary>Seconds after a hit during which an attack is fast. Also the height of that section of the bar.</summary>
    public const float FastAttackWindowTime = 0.27f;

    /// <summary>Seconds after a hit at which the blade stops glowing. From the fast section until then an attack is well timed.</summary>
    public const float GlowEndTime = 0.51f;

    private const float FastFraction = 1f - FastAttackWindowTime;
    private const float GlowFraction = 1f - GlowEndTime;

    [Inject] private SignalBus signalBus = null!;
    [Inject] private Container container = null!;
    private bool isDeveloper;
    private TutorialMode mode;
    private bool isFalling;
    private float fraction;

    public required SceneObject Content { get; init; }
    public required Label FastText { get; init; }
    public required Label StrongText { get; init; }

    /// <summary>Child of the bar, like the pointer.</summary>
    public required RectTransform GoodBarRect { get; init; }
    public required Image PointerImage { get; init; }
    public required Sprite PointerBad { get; init; }
    public required Sprite PointerGood { get; init; }
    public required Sprite PointerFull { get; init; }
    public required Color NormalColor { get; init; }
    public required Color SelectedColor { get; init; }

    public void Init(TutorialMode lesson)
    {
        mode = lesson;
        isFalling = false;
        var isFast = mode == TutorialMode.Fast;
        Content.ActiveSelf = mode is TutorialMode.Fast or TutorialMode.Strong;
        FastText.Color = isFast ? SelectedColor : NormalColor;
        StrongText.Color = isFast ? NormalColor : SelectedColor;
        GoodBarRect.AnchorMin = new(0, isFast ? FastFraction : GlowFraction);
        GoodBarRect.AnchorMax = new(1, isFast ? 1 : FastFraction);
        SetPointer(0f);
    }

    public void CleanUp() => Init(TutorialMode.None);

    protected override void OnCreated()
    {
        isDeveloper = container.IsBound<DeveloperConsole>();
        signalBus.Subscribe<AttackAdded>(() => isFalling = false);
        signalBus.Subscribe<OnSwordHit>(() =>
        {
            isFalling = Content.ActiveSelf;
            SetPointer(1f);
        });
    }

    protected override void OnUpdate()
    {
        if (isDeveloper && Content.ActiveSelf && Host.Current.Input.IsPressed(Key.S))
            Init(mode == TutorialMode.Fast ? TutorialMode.Strong : TutorialMode.Fast);
        if (isFalling && fraction > 0f)
            SetPointer(Math.Max(0f, fraction - Host.Current.Clock.FrameTime));
    }

    private void SetPointer(float value)
    {
        fraction = value;
        PointerImage.Rect.AnchorMin = PointerImage.Rect.AnchorMax = new Vector2(0.5f, value);
        PointerImage.Sprite = (mode, value) switch
        {
            (TutorialMode.Strong, > GlowFraction and <= FastFraction) or (TutorialMode.Fast, > FastFraction) => PointerFull,
            (TutorialMode.Strong, <= GlowFraction) => PointerGood,
            _ => PointerBad,
        };
    }
}
