/*
 * LoadData fills the window from a glossary page: the model if the page has a matching person,
 * then the name and the entries whose facts hold. The AR button starts a presentation and leaves a
 * callback in OnNextMapShowSignal, which opens the same page and the journal's glossary tab again.
 */
using MorvaneWorld.Graphs;
using MorvaneWorld.Preview;
using MorvaneWorld.Story;

namespace MorvaneWorld.Journal;

/// <summary>The page of a person: text, and a button that presents their model if there is one.</summary>
public sealed class GlossaryCharacterWindow : ScrollableWindow<GlossaryCharacterData>
{
    private const string PRESENTATION_TAG = "_presentation";

    [Inject] private IBehaviourGraphModule graphs = null!;
    [Inject] private Glossary glossary = null!;
    [Inject] private IFactDatabaseModule facts = null!;
    [Inject] private StoryTexts texts = null!;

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
        // Without a replay action, Show leaves out comics, so a page of comics alone has a Count
        // of 0 and its area is hidden.
        Entries.Show(data.Log.Entries);
        Entries.Object.ActiveSelf = Entries.Count > 0;
        base.LoadData(data);
    }

    protected override void CleanUp() => Preview.CleanUp();

    private void ArButtonClicked()
    {
        // Does nothing without a page or while the graph module is busy.
        if (Data is not { } page || graphs.IsBusy)
            return;
        // This window may be destroyed before the map is shown again.
        var signalBus = SignalBus;
        // The slug is passed on without the suffix: "smith_presentation" becomes "smith".
        graphs.StartPresentation(new NonPoiInstanceData(page.Log.Slug.GetValue(facts).Replace(PRESENTATION_TAG, "")));
        signalBus.SafeFire(new OnNextMapShowSignal(() =>
        {
            signalBus.SafeFire(new ShowWindow(page, ignoreShowDelay: true, hideCurrentWindow: true));
            signalBus.SafeFire(new OpenPanelSignal(GUIPanelIdentifier.Journal, new JournalPanelData(JournalTab.Glossary)));
        }));
    }
}
