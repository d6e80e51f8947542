/*
 * Prepares a journal with sample data, so that derived pages can show one of its tabs or windows.
 * AddTo registers the sample logs, Install binds a story and the services that the windows need,
 * and Fill then sets facts, adds notification marks and creates the windows manager. Only after
 * that does it call Show, where a derived page uses ShowPanel or ShowWindow.
 */
using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.People;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Journal;
using MorvaneWorld.Poi;
using MorvaneWorld.Story;

namespace MorvaneWorld.Content.Journal;

/// <summary>The journal of a player in the middle of the toll house quest, with some additional quests and people.</summary>
public abstract class JournalGalleryPage : ItemsPage
{
    /// <summary>
    /// Unread marks and claims are kept in separate trees. AddMarks fills both and answers the
    /// views that register for them.
    /// </summary>
    private readonly Branch<UnreadNotification> unread = new("Game");
    private readonly Branch<ClaimNotification> claims = new("Game");
    private CanvasGroup page = null!;

    /// <summary>
    /// Also waits for the asset loader, so the page does not count as ready while pictures or logs
    /// are still loading.
    /// </summary>
    public override bool IsReady => base.IsReady && !Services.Resolve<IAddressablesManager>().IsBusy;

    /// <summary>
    /// Each access creates a new module: Install binds one and AddMarks reads others. An override
    /// should therefore return the same contents each time. The sample addresses must match those
    /// that AddTo registers.
    /// </summary>
    protected virtual EmptyStoryModule Story => new()
    {
        TrackedQuestId = TollHouse.QuestId,
        ActiveJournalLogs = new Dictionary<int, string> { [TollHouse.QuestId] = TollHouse.Page.Address, [1] = "sample/open.asset" },
        LockedJournalLogs = new Dictionary<int, string> { [2] = "sample/locked.asset" },
        FinishedJournalLogs = new Dictionary<int, string> { [3] = "sample/done.asset" },
    };

    protected override Part Build() => page = Element<CanvasGroup>("Page").Stretch();

    protected override void AddTo(AssetTable assets)
    {
        foreach (var (slug, name, icon) in Samples)
        {
            assets.Add($"sample/{slug}.png", IconBook.Get(icon));
            assets.Add($"sample/{slug}.asset", new QuestLog { Slug = new(slug), Name = new(name), IconPath = new($"sample/{slug}.png") });
        }
    }

    protected override void Install(Container services)
    {
        services.BindInstance<IStoryModule>(Story);
        base.Install(services);
        services.BindInstance(new GuiSettings());
        services.BindInstance(Stub.Of<ICutsceneReplay>());
        services.Bind<StoryTexts>();
        services.Bind<QuestDirections>().With(new EmptyPoiModule(), () => Vector3.Zero);
        services.Bind<QuestItemGraphs>();
        services.Bind<Glossary>().With(GlossaryPage.AllLogs, DialogCast.Listing);
        foreach (var window in Feature.AllWindows)
            window.Bind(services);
    }

    /// <summary>
    /// Sealed because the order matters: facts and marks must be in place before Show opens a view
    /// that reads them.
    /// </summary>
    protected sealed override void Fill(Catalogues all)
    {
        Services.Resolve<IFactDatabaseModule>().ApplyFacts(new Dictionary<int, int>
        {
            [TollHouse.Objective] = TollHouse.Collect,
            [TollHouse.MetHedda] = 1,
            [TollHouse.HasLetter] = 1,
            [TollHouse.ToldHedda] = 1,
            [Hill.Accepted] = 1,
            [FactDatabaseKeys.ORVIK_HAS_JOINED] = 1,
        });
        AddMarks();
        // The manager has to exist before Show, because ShowWindow only fires a signal and needs a
        // listener.
        new Template(WindowLayer.Manager).Copy(null, Services).Require<WindowsManager>().Initialize(Services.ResolveAll<IWindowLoader>());
        Show(all);
    }

    protected abstract void Show(Catalogues all);

    protected void ShowPanel(JournalTab tab)
    {
        var panel = new Template(JournalTemplate.Build).Copy(page.Transform, Services).Require<JournalUI>();
        // The panel is shown from the callback of Prepare, not directly after the copy.
        panel.Prepare(() => panel.Show(new JournalPanelData(tab)));
    }

    protected void ShowWindow(IWindowContent content) => Services.Signals.Fire(new ShowWindow(content));

    private static (string Slug, string Name, string Icon)[] Samples =>
    [
        ("open", "UI/NEST_AVAILABLE/TITLE", "monster_gravegnaw"),
        ("locked", "UI/MENU/BESTIARY", "monster_mossjaw"),
        ("done", "UI/MENU/ALCHEMY", "monster_ditch_hound"),
    ];

    private void AddMarks()
    {
        var quests = Keys.Preset.JournalQuestNotifiContainerIds;
        // A derived page whose story has no active quests gets no quest marks, only the glossary
        // mark below.
        if (Story.ActiveJournalLogs.Count > 0)
        {
            unread.GetOrCreateBranch(quests).AddChild(new("1") { IsVisible = true });
            // The claim lies deeper, below the quest's slug and the entry "1", so that it belongs
            // to a single entry.
            claims.GetOrCreateBranch([.. quests, TollHouse.Page.Slug, "1"]).AddChild(new("read") { IsVisible = true });
        }

        unread.GetOrCreateBranch(Keys.Preset.JournalGlossaryNotifiContainerIds).AddChild(new(Cast.Hedda.Slug) { IsVisible = true });
        // A registering view receives the branch for its own IDs. A view without marks gets a new,
        // empty branch instead of an error.
        Services.Signals.Subscribe<RegisterUnreadNotificationContainer>(view =>
            view.Container.OnUpdate(unread.GetOrCreateBranch(view.Container.IDs)));
        Services.Signals.Subscribe<RegisterNotificationContainer>(view => view.Container.OnUpdate(claims.GetOrCreateBranch(view.Container.IDs)));
    }
}
