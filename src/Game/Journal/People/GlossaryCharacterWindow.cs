using MorvaneWorld.GlobalSignals;
using MorvaneWorld.Graphs;
using MorvaneWorld.Preview;
using MorvaneWorld.Story;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Journal;

/// <summary>The page of a person: text, and a button that presents their model if there is one.</summary>
public sealed class GlossaryCharacterWindow : ScrollableWindow<GlossaryCharacterData>
{
    private const string PRESENTATION_TAG = "_presentation";

    private IBehaviourGraphModule graphs = null!;
    private Glossary glossary = null!;
    private IFactDatabaseModule facts = null!;
    private StoryTexts texts = null!;

    public required Label NameText { get; init; }

    public required SceneObject PreviewArea { get; init; }

    public required RenderUi3d Preview { get; init; }

    public required PageEntries Entries { get; init; }

    protected override void OnInitialized()
    {
        Preview.ArButtonClick += ArButtonClicked;
        base.OnInitialized();
    }

    protected override void LoadData(GlossaryCharacterData data)
    {
        var npc = glossary.PersonOf(data.Log);
        PreviewArea.ActiveSelf = npc is not null;
        if (npc is not null)
            Preview.LoadModelForPreview(npc.PrefabPath, enableSounds: false);
        NameText.Text = texts.Of(data.Log.Name);
        Entries.Show(data.Log.Entries);
        Entries.Object.ActiveSelf = Entries.Count > 0;
        base.LoadData(data);
    }

    protected override void CleanUp() => Preview.CleanUp();

    private void Construct(IBehaviourGraphModule graphModule, Glossary pages, IFactDatabaseModule factDatabase, StoryTexts storyTexts)
    {
        graphs = graphModule;
        glossary = pages;
        facts = factDatabase;
        texts = storyTexts;
    }

    private void ArButtonClicked()
    {
        if (Data is not { } page || graphs.IsBusy)
            return;
        // This window may be destroyed before the map is shown again.
        var bus = SignalBus;
        graphs.StartPresentation(new NonPoiInstanceData(page.Log.Slug.GetValue(facts).Replace(PRESENTATION_TAG, "")));
        bus.SafeFire(new OnNextMapShowSignal(() =>
        {
            bus.SafeFire(new ShowWindow(page, ignoreShowDelay: true, hideCurrentWindow: true));
            bus.SafeFire(new OpenPanelSignal(GUIPanelIdentifier.Journal, new JournalPanelData(JournalTab.Glossary)));
        }));
    }
}
