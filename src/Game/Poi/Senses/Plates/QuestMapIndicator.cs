/*
 * Prepares a quest plate in steps, each started by the callback of the one before: settings, then
 * the optional condition graph, then the icon, then Show. The plate stays hidden until the last
 * step. The links and the graph runner belong to one use of the pooled plate, and OnDespawned
 * gives them up.
 */
using MorvaneWorld.Graphs;
using MorvaneWorld.Story;

namespace MorvaneWorld.Poi;

/// <summary>The plate of a quest point. Shown when the point's settings have loaded and its condition graph, if any, has ended.</summary>
public sealed class QuestMapIndicator : MapIndicator, IPooled<QuestPoiInstance>
{
    [Inject] private IFactDatabaseModule facts = null!;
    private UnifiedAddressableLink<QuestNodeSettings>? settingsLink;
    private AddressablesAtlasedSpriteLink? iconLink;
    private SimpleGraphRunner<EventGraph>? condition;
    private QuestNodeSettings nodeSettings = null!;

    public required Sprite QuestGiverSprite { get; init; }

    public required Sprite QuestPoiSprite { get; init; }

    private QuestPoiInstance Point => (QuestPoiInstance)Instance;

    public void OnSpawned(QuestPoiInstance values, IPool pool)
    {
        Initialize(values, pool);
        settingsLink = Context.Links.Create<QuestNodeSettings>(this, values.SettingsPath);
        // If loading fails, the default settings take the same path, so the point still gets a
        // plate.
        settingsLink.LoadAsset(OnSettingsLoaded, onFailed: () => OnSettingsLoaded(Context.Settings.DefaultQuestNode));
    }

    public override void OnDespawned()
    {
        base.OnDespawned();
        settingsLink?.ReleaseAsset();
        iconLink?.ReleaseAsset();
        // Ends a condition graph that may still be running for the point that the plate is
        // leaving.
        condition?.Cleanup();
        settingsLink = null;
        iconLink = null;
        condition = null;
    }

    protected override ShowMorvaneSensesTooltipSignal Tooltip()
    {
        var (tag, hint) = Point.IsQuestGiver
            ? (InlineIconTags.QUEST_GIVER_ICON_TAG, "UI/PANELS/SENSES/QUEST_GIVER_HINT")
            : (InlineIconTags.QUEST_POI_ICON_TAG, "UI/PANELS/SENSES/QUEST_POI_HINT");
        // A custom title is a translation key, while the icon tag is used as it is. The settings
        // are present here, because the face can only be clicked after Show.
        var title = nodeSettings.CustomMorvaneSensesTitle is { Length: > 0 } key ? Texts.Translate(key) : tag;
        return new(
            Point.Id, title, Texts.Translate(nodeSettings.CustomMorvaneSensesSubtitle is { Length: > 0 } custom ? custom : hint), Ttl: 0);
    }

    private void OnSettingsLoaded(QuestNodeSettings loaded)
    {
        // The loaded settings may hold variants; the facts decide which one applies, and the later
        // steps use only that one.
        nodeSettings = loaded.GetCurrent(facts);
        if (nodeSettings.ConditionGraphPath.Length == 0)
        {
            LoadIcon();
            return;
        }

        condition = new SimpleGraphRunner<EventGraph>(Context.Links, Context.Container, nodeSettings.ConditionGraphPath)
            .SetOnEndGraphEvent(LoadIcon);
        condition.LoadAndStart();
    }

    /// <summary>
    /// Without a custom path a built-in sprite is shown at once; otherwise Show waits for the
    /// sprite to load.
    /// </summary>
    private void LoadIcon()
    {
        if (nodeSettings.CustomMorvaneSensesIconPath.Length == 0)
            ShowIcon(Point.IsQuestGiver ? QuestGiverSprite : QuestPoiSprite);
        else
            (iconLink = Context.SpriteLinks.Create(this, nodeSettings.CustomMorvaneSensesIconPath)).LoadAsset(ShowIcon);
    }

    private void ShowIcon(Sprite icon)
    {
        SetIcon(icon);
        Show();
    }
}
