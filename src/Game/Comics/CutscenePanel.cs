/*
 * Each caption takes an inactive box or a new copy of the template, and the caller hides the
 * current box before showing the next.
 */
namespace MorvaneWorld.Comics;

/// <summary>Shows the captions of a comic. Boxes are reused after they have been faded out.</summary>
public sealed class CutscenePanel : Component
{
    private readonly List<CutsceneTextPanel> panels = [];
    private CutsceneTextPanel? currentPanel;

    public required Template TextPanelPrefab { get; init; }

    public required RectTransform TextsContainer { get; init; }

    public required Vector2 TextPanelScreenMargin { get; init; }

    public void ShowTextPanel(string text, Vector2 anchor)
    {
        // A box that is still fading out is active and so is not taken; two captions can overlap
        // briefly.
        currentPanel = panels.Find(panel => !panel.Object.ActiveSelf);
        if (currentPanel is null)
            panels.Add(currentPanel = TextPanelPrefab.Copy(TextsContainer).Require<CutsceneTextPanel>());
        // Margins point away from the edge: anchor (1, 0) with margin (40, 30) gives (-40, 30).
        var inwards = TextPanelScreenMargin * new Vector2(anchor.X == 1 ? -1 : 1, anchor.Y == 1 ? -1 : 1);
        currentPanel.Pin(anchor, inwards.X, inwards.Y).Show(text);
    }

    public void HideCurrentPanel()
    {
        currentPanel?.Hide();
        currentPanel = null;
    }

    protected override void OnDisabled()
    {
        panels.ForEach(panel => panel.Object.ActiveSelf = false);
        currentPanel = null;
    }
}
