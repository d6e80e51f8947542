using MorvaneWorld.Poi;
using MorvaneWorld.World;

namespace MorvaneWorld.Hud;

/// <summary>The medallion on the map. Opens senses mode. Shakes more strongly the more monsters are in range.</summary>
public sealed class MedallionController : Component
{
    private const float HAPTIC_COOLDOWN = 0.25f;

    /// <summary>UI units per monster.</summary>
    private const float MINIMUM_SHAKE_POWER = 2;

    private const float MAXIMUM_SHAKE_POWER = 5;
    private const float ButtonCooldown = 2;

    private readonly HashSet<long> monsters = [];
    [Inject] private SignalBus signalBus = null!;
    private double lastHapticTime = double.NegativeInfinity;
    private double lastPressTime = double.NegativeInfinity;

    public required Button MorvaneSensesButton { get; init; }

    public required RectTransform MedallionRect { get; init; }

    /// <summary>Visible while the medallion shakes.</summary>
    public required CanvasGroup Glow { get; init; }

    public float ShakePower => MathF.Min(monsters.Count * MINIMUM_SHAKE_POWER, MAXIMUM_SHAKE_POWER);

    private static double Now => Host.Current.Clock.GameTime;

    private void Construct()
    {
        MorvaneSensesButton.OnClick(OnPressed);
        signalBus.Subscribe<ToggleMedallionSignal>(toggle => MorvaneSensesButton.Object.ActiveSelf = toggle.Enabled);
        signalBus.Subscribe<POIInRangeSignal>(OnInRange);
        signalBus.Subscribe<POIOutOfRangeSignal>(left => monsters.Remove(left.Id));
        signalBus.Subscribe<ClearMedallion>(monsters.Clear);
    }

    protected override void OnUpdate()
    {
        MorvaneSensesButton.Interactable = Now - lastPressTime >= ButtonCooldown;
        Glow.Alpha += (monsters.Count > 0 ? 3 : -3) * Host.Current.Clock.FrameTime;
        if (monsters.Count == 0)
        {
            MedallionRect.AnchoredPosition = Vector2.Zero;
            return;
        }

        // Uses the sound system's random numbers, so that the shaking does not change random results of the game.
        var chance = Host.Current.Sound.Chance;
        var (sin, cos) = MathF.SinCos(chance.Next() * MathF.Tau);
        MedallionRect.AnchoredPosition = new Vector2(cos, sin) * MathF.Sqrt(chance.Next()) * ShakePower;
    }

    private void OnPressed()
    {
        lastPressTime = Now;
        MorvaneSensesButton.Interactable = false;
        signalBus.SafeFire(new MedallionPressedSignal(IsEnabled: true));
    }

    private void OnInRange(POIInRangeSignal entered)
    {
        if (!Enabled || entered.Id == 0)
            return;
        if (entered.Type == POIType.Monster)
            monsters.Add(entered.Id);
        if (Now - lastHapticTime < HAPTIC_COOLDOWN)
            return;
        lastHapticTime = Now;
        signalBus.SafeFire(new VibrateSignal(entered.Type == POIType.Monster ? HapticKind.Warning : HapticKind.LightImpact));
    }
}
