/*
 * Builds the window of a quest item: its picture, a text on paper and the interactions it offers.
 * Build leaves the column for interactions empty; QuestItemWindow fills it with rows from
 * Interaction. The paper and handwriting come from PageTemplates, so that items look like the
 * quest's notes.
 */
using MorvaneWorld.Journal;

namespace MorvaneWorld.Content.Journal;

internal static class QuestItemTemplate
{
    public static SceneObject Build()
    {
        var picture = Stack(Halo(Palette.Gold.WithAlpha(0.3f)).Size(620, 440), Image(null, 360).Out(out var image)).Height(440);
        var paper = PageTemplates.Notepaper(PageTemplates.Handwriting().Out(out var text));
        var rows = Column(GroupGap).Pad(new Edges(0, Gap, 0, 0));
        var canvas = WindowFrames.Sheet("QuestItem", out var scaler, out var back, Name("").Out(out var name), Divider(), picture, paper, rows);
        // Marks the picture as the first half of the content when the sheet is laid out in two
        // halves.
        scaler.ContentLayout.FirstHalf = picture.Rect;
        return canvas.With(new QuestItemWindow
        {
            Canvas = canvas,
            BackButton = back,
            ScrollableWindowScaler = scaler,
            ImageContainer = picture.Object,
            Image = image,
            NameText = name,
            LongTextContainer = paper.Object,
            LongText = text,
            InteractionsParent = rows.Transform,
            RowTemplate = Interaction,
            OnOpenAudioTags = [AudioEventTag.GlobalPaperAppear],
        }).Object;
    }

    /// <summary>
    /// Each row holds a plain button and a claim button. Both labels go into ButtonTexts, so the
    /// text can be set without regard to which button is in use.
    /// </summary>
    private static SceneObject Interaction()
    {
        var claim = ClaimButton("").With(new PressedByMainKey());
        var row = Column(Gap, Note("").Centered().Out(out var tip), Button("").Out(out var button), claim);
        return row.With(new QuestItemInteraction
        {
            TipText = tip,
            Button = button,
            ClaimButton = claim,
            ButtonTexts = [button.TextLabel(), claim.TextLabel()],
        }).Object;
    }
}
