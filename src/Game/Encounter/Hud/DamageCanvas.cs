using MorvaneWorld.Combat;
using MorvaneWorld.World;

namespace MorvaneWorld.Encounter;

/// <summary>Displays damage numbers and floating texts at the monster.</summary>
public sealed class DamageCanvas : EncounterUIComponent
{
    private static readonly Rect Box = new(0.3f, 0.35f, 0.4f, 0.35f);
    private static readonly Rect BoxAboveLesson = new(0.3f, 0.56f, 0.4f, 0.14f);

    /// <summary>Distance of words below the point that numbers start from, in UI units. A finisher's verdict has the same.</summary>
    private const float WordOffset = 330f;

    /// <summary>The same above the instructions of a lesson.</summary>
    private const float WordOffsetAboveLesson = 150f;

    [Inject] private EncounterUISettings settings = null!;
    [Inject] private FightSettings fightSettings = null!;
    [Inject] private ICameraSource cameras = null!;
    private Pool<DamageIndicator> pool = null!;

    public required Template Indicator { get; init; }

    /// <summary>Whether the instructions of a lesson are shown below the numbers.</summary>
    public bool IsAboveLesson { get; set; }

    public void OnHit(OnHit hit, Vector3 position)
    {
        var caption = hit.HitType == HitType.Default
            ? settings.DamageAppends.GetValueOrDefault(hit.Damage.Type)
            : settings.Appends.GetValueOrDefault(hit.HitType);
        var damage = (int)MathF.Round(hit.Damage.Value, MidpointRounding.ToEven);
        var number = damage > 0 ? Texts.Number(damage) : "";
        // The verdict of a finisher is shown below its number.
        var direction = hit.HitType == HitType.ProperFinisher ? SwipeDirection.Up : hit.SwipeDirection;
        Tween.Call(fightSettings.HitInfoDelay, () => Show(number, position, direction, caption)).Unscaled().Of(this);
    }

    public void ShowMessage(string message, Vector3 position)
    {
        var indicator = Take(position);
        indicator.Rect.AnchoredPosition -= new Vector2(0, IsAboveLesson ? WordOffsetAboveLesson : WordOffset);
        indicator.ShowWord(message);
    }

    public override void Cleanup()
    {
        Host.Current.Tweens.Kill(this);
        pool.ReturnEverything();
    }

    protected override void OnCreated() => pool = new(settings.DamageIndicatorPoolSize, Indicator, Transform);

    private void Show(string message, Vector3 position, SwipeDirection direction, DamageIndicatorAppend? caption)
    {
        foreach (var older in pool.GetContent())
        {
            if (!older.IsReusable())
                older.GiveWay();
        }

        Take(position).Show(message, direction, caption);
    }

    private DamageIndicator Take(Vector3 position)
    {
        var indicator = pool.Get();
        indicator.Rect.PlaceOver(position, cameras.CurrentCamera, IsAboveLesson ? BoxAboveLesson : Box);
        return indicator;
    }
}
