/*
 * Assembles the bestiary page as a sheet with a model preview, a card for trophy and progress,
 * weaknesses and lore. Labels for the monster's own data are created empty and handed to
 * MonsterDetailsWindow, which is added to the canvas itself. Headings and fixed notes are
 * translated here, those about weaknesses with the terms of the preparation.
 */
using MorvaneWorld.Content.Bestiary;
using MorvaneWorld.Encounter;

namespace MorvaneWorld.Content.Encounter;

/// <summary>The bestiary page of a monster type.</summary>
internal static class MonsterDetailsTemplate
{
    public static SceneObject Window()
    {
        var ar = IconButton(IconBook.Get("camera")).Explained("UI/TOOLTIPS/AR").Pin(Anchor.BottomRight, -20, 20);
        // The button is created before this because the preview needs a reference to it. It is
        // nevertheless a child of the well, listed after the preview.
        var previewArea = Box(Plates.Well).Height(760).Grow()
            .Holds(Halo(Palette.Frost.WithAlpha(0.25f)).Stretch(), ModelPreview(arButton: ar).Stretch().Out(out var preview), ar);
        var knowledge = Card(Row(32,
            BestiaryWidgets.Trophy(130).Width(190).Out(out var trophy),
            Column(12,
                Label("", Lettering.Title with { Size = 44 }).OneLine().ShrinkTo(34).Out(out var kills),
                BestiaryWidgets.ProgressBar().Out(out var bar),
                Note(Term("MAX_PROGRESS")).In(Palette.Gold).Out(out var max)).Grow()));
        // The window gets this array as it is, so the order matters: 0 stands under the heading, 1
        // below it, 2 and 3 side by side, and 4 in the well at the end.
        Label[] lore = [Text(""), Text(""), Text(""), Text(""), Text("")];

        // The column for vulnerabilities starts empty; the window receives it as parent together
        // with a prefab.
        var canvas = WindowFrames.Sheet("MonsterDetails", out var scaler, out var back,
            Column(4, Name("").Out(out var title), Text("").In(Palette.Ash).Centered().Out(out var family)),
            Divider(),
            previewArea,
            knowledge,
            Column(
                Gap,
                Section(PreparationTemplates.Term("WEAK_TO")),
                Column(14).Out(out var vulnerabilities),
                Note(PreparationTemplates.Term("NO_WEAKNESS")).Centered().Out(out var invulnerable)),
            Column(Gap, Section(Term("LORE")), Card(lore[0])),
            Card(lore[1]),
            Row(Gap, Card(lore[2]).Width(480), Card(lore[3]).Width(481)).Place(Align.Start, Align.Stretch),
            Well(lore[4].In(Palette.Ash).Centered()));
        return canvas.With(new MonsterDetailsWindow
        {
            Canvas = canvas,
            BackButton = back,
            ScrollableWindowScaler = scaler,
            Title = title,
            FamilyText = family,
            TotalKills = kills,
            Trophy = trophy,
            ProgressBar = bar,
            MaxProgress = max.Object,
            Preview = preview,
            PreviewArea = previewArea.Object,
            LoreTexts = lore,
            VulnerabilityPrefab = BestiaryWidgets.Vulnerability,
            VulnerabilitiesParent = vulnerabilities.Transform,
            InvulnerableText = invulnerable.Object,
            OnOpenAudioTags = [AudioEventTag.GlobalPaperAppear],
        }).Object;
    }

    private static string Term(string name) => Texts.Translate("UI/PANELS/BESTIARY/" + name);
}
