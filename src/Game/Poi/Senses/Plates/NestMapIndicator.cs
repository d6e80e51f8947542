/*
 * Shows a nest as soon as it is spawned, with an icon and a tooltip that depend on whether it is
 * cleared. The state is cached with the icon, and OnUpdate sets the icon again only when the
 * nest's state differs.
 */
namespace MorvaneWorld.Poi;

public sealed class NestMapIndicator : MapIndicator, IPooled<NestInstance>
{
    [Inject] private IIntStorage<Monster> catalogue = null!;
    [Inject] private ISyncedTimeSource time = null!;
    private bool isCleared;

    public required Sprite FullIcon { get; init; }

    public required Sprite EmptyIcon { get; init; }

    public NestInstance Nest => (NestInstance)Instance;

    /// <summary>
    /// A cleared nest counts as expired in Dispose, so its plate fades out.
    /// </summary>
    protected override float Fill => Nest.IsCleared ? 0 : 1;

    public void OnSpawned(NestInstance values, IPool pool)
    {
        Initialize(values, pool);
        ShowContents();
        Show();
    }

    protected override void OnUpdate()
    {
        if (isCleared != Nest.IsCleared)
            ShowContents();
    }

    protected override ShowMorvaneSensesTooltipSignal Tooltip()
    {
        var title = Texts.Translate("UI/PANELS/NEST/TITLE");
        // Ttl 0 hides the countdown. Otherwise it ends at the new day: at second 1000 with 60.9
        // seconds left, Ttl is 1060.
        return Nest.IsCleared
            ? new(Nest.Id, title, Texts.Translate("UI/PANELS/NEST/NEXT_BAIT"), Ttl: 0)
            : new(Nest.Id, title, catalogue.Get(Nest.BossType).Name, time.LinuxSeconds + (long)time.TimeToNewDay.TotalSeconds);
    }

    private void ShowContents()
    {
        isCleared = Nest.IsCleared;
        SetIcon(isCleared ? EmptyIcon : FullIcon);
    }
}
