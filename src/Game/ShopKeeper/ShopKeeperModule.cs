/*
 * Builds the shopkeeper's figure and speech when his view is shown, and takes them down again.
 * BuildOrvik starts loading the model; once it has arrived, the callback picks a conversation,
 * ShowNpc places the figure and starts the short line through the director, and the details button
 * is set up if a longer dialogue comes with it. The nullable fields hold what the current showing
 * has created, and Hide releases them and sets them to null.
 */
using MorvaneWorld.Dialogues;
using MorvaneWorld.Encounter;
using MorvaneWorld.Graphs;
using MorvaneWorld.Story;
using MorvaneWorld.World;

namespace MorvaneWorld.ShopKeeper;

/// <summary>Adds the shopkeeper to the shop's scene, and plays the line of the first provider that has one.</summary>
public sealed class ShopKeeperModule(
    List<ILinesProvider> linesProviders,
    ShopKeeperLines lines,
    ShopKeeperSettings settings,
    ShopDialogDirector director,
    IBehaviourGraphModule graphs,
    IFactDatabaseModule facts,
    WeatherModule weather,
    UnifiedLinkFactory links,
    Container container,
    SignalBus signalBus) : IModule, IShopKeeper
{
    /// <summary>
    /// The sort is stable, so providers of equal priority, such as the welcome and curiosity ones
    /// at 40, keep the order in which they were injected.
    /// </summary>
    private readonly List<ILinesProvider> providers = [.. linesProviders.OrderBy(provider => provider.Priority)];
    private UnifiedAddressableLink<Template>? modelLink;
    private SceneObject? model;
    private FxControllerRunner? effects;
    private DialogGraph? entryGraph;
    /// <summary>
    /// Takes the click handler off the details button; null while no longer dialogue is offered.
    /// </summary>
    private Action? releaseButton;

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.ShopKeeperModule;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/SHOP_KEEPER_MODULE";

    /// <summary>Whether a longer dialogue is available. Checking does not mark it as used.</summary>
    public bool ShopKeeperWantsToTalk => GetConversationData(saveUsed: false).EnviroDialogGraph is not null;

    public void InitializeModule() => Initialized = true;

    /// <summary>
    /// Select is lazy, so providers after the first one with a line are not asked. If the weather
    /// provider (30) has a remark, the welcome provider (40) is not called and its greeting stays
    /// unused for a later visit.
    /// </summary>
    public ShopConversationData GetConversationData(bool saveUsed) =>
        providers.Select(provider => provider.GetLine(saveUsed)).FirstOrDefault(line => line is not null) ?? new(lines.EmptyEnterGraph);

    /// <summary>Called each time the shopkeeper's view is shown. <see cref="Hide"/> ends it.</summary>
    /// <param name="pulseButtonAnimator">Needs the bool parameter "Pulse".</param>
    public void BuildOrvik(IDialogUI shopDialogUI, Button detailsDialogButton, Animator pulseButtonAnimator)
    {
        // Ends an earlier showing first; otherwise its model would stay in the scene and its
        // handler on the button.
        Hide();
        pulseButtonAnimator.SetBool(AnimatorHashes.Pulse, false);
        detailsDialogButton.Object.ActiveSelf = false;
        modelLink = links.Create<Template>(this, AssetsPaths.ORVIK_IN_SHOP_PATH);
        modelLink.LoadAsset(template =>
        {
            // A line is marked as used only here, when the model has arrived, and not when loading
            // begins.
            var conversation = GetConversationData(saveUsed: true);
            ShowNpc(template, shopDialogUI, conversation.EntryDialogGraph);
            if (conversation.EnviroDialogGraph is not { } details)
                return;
            // Kept in a variable because Remove must get the same delegate that Add was given.
            var start = () =>
            {
                // The return to the shop is requested only if the dialogue did start; while
                // another story runs, the click has no effect.
                if (StartFullDialog(details))
                    signalBus.SafeFire(new OnNextMapShowSignal(() => signalBus.SafeFire(new OpenPanelSignal(GUIPanelIdentifier.Shop))));
            };
            detailsDialogButton.Clicked.Add(start);
            releaseButton = () => detailsDialogButton.Clicked.Remove(start);
            detailsDialogButton.Object.ActiveSelf = true;
            pulseButtonAnimator.SetBool(AnimatorHashes.Pulse, true);
        });
    }

    /// <summary>Returns false if another story is running.</summary>
    public bool StartFullDialog(Script<QuestInputs> enviroDialogGraph) => graphs.StartQuestGraph(enviroDialogGraph, Vector3.Zero, -1, -1);

    public void Hide()
    {
        // Needed when the view is hidden before the first sequence has started; removing a handler
        // that is not subscribed does nothing.
        director.SequenceStarted -= OnSequenceStarted;
        director.CleanUp();
        entryGraph?.CleanUpGraph();
        effects?.Cleanup();
        model?.Destroy();
        modelLink?.ReleaseAsset();
        releaseButton?.Invoke();
        entryGraph = null;
        effects = null;
        model = null;
        modelLink = null;
        releaseButton = null;
    }

    private void ShowNpc(Template template, IDialogUI ui, GraphAsset<DialogGraph> line)
    {
        model = template.Copy(container: container);
        model.Transform.Position = settings.KeeperPosition;
        model.GetComponent<PropHub>()?.Initialize();
        model.GetComponentInChildren<Light>()?.Color = weather.GetCurrentLightColor();
        effects = new FxControllerRunner(model, signalBus);
        var actor = new DialogActor(model, DialogActor.VoiceGroup);
        actor.SetMainLookAtTarget(model.Require<ShopDialogActorReferencesKeeper>().LookAtTarget, Vector3.Zero);

        // Short lines can read facts but must not change them, because they are not reported to the server.
        var readFacts = new ChangesTrackingFactDatabase(facts.FactSource);
        entryGraph = line.Copy();
        entryGraph.BuildGraph(container);
        entryGraph.InitializeGraphData(readFacts, readFacts);
        director.SetDialogActor(actor);
        director.SetDialogUI(ui);
        // Subscribed before StartDialog, because a sequence that starts within that call would
        // otherwise be missed.
        director.SequenceStarted += OnSequenceStarted;
        director.StartDialog("", entryGraph);
    }

    private void OnSequenceStarted()
    {
        // Unsubscribes itself, so later sequences of the same dialogue do not fire the signal
        // again.
        director.SequenceStarted -= OnSequenceStarted;
        signalBus.Fire(new ShopKeeperSequenceStarted());
    }
}
