/*
 * Builds the screen that is visible while a map file is read, from the same picture, embers and
 * word layout as the start-up screens. Show puts the parts together and adds a Display, which asks
 * the progress function for the state on each update and writes it to the labels and the bar. Show
 * itself closes nothing, neither on skip nor at a share of 1, and returns the scene object to its
 * caller.
 */
using MorvaneWorld.Geo;

namespace MorvaneWorld.Content.Startup;

/// <summary>Shown before the game starts, while a map file is read for the first time. Uses only the host, because there is no scope yet.</summary>
public static class MapReadingScreen
{
    /// <param name="onSkip">Called when the player wants to play without the map.</param>
    public static SceneObject Show(string file, Func<MapImportState> progress, Action onSkip)
    {
        var language = GameTexts.Load().Current.Code;
        var screen = Canvas(
            "Map reading",
            CanvasOrder.LoadingScreen,
            LoadingPicture.Canvas(CanvasOrder.LoadingScreen + 1),
            Embers.Canvas(CanvasOrder.LoadingScreen + 2),
            StartUpLayout.Words(
                CanvasOrder.LoadingScreen + 3,
                Logo.Picture(language),
                Column(
                    20,
                    Row(
                        Gap,
                        Text(NameOf(file)).OneLine().ShrinkTo(34).Grow(),
                        Title("").RightAligned().OneLine().Width(150).Out(out var percentage)),
                    Bar(Palette.Ember, 0f, 26).Out(out var bar),
                    Note("").OneLine().ShrinkTo(30).Out(out var note),
                    QuietButton(Texts.Translate("UI/MAP_FILE/SKIP")).Out(out var skip).Across(Align.Center))
                    .Fit(width: false).AlongLowerEdge(50, 50)));
        skip.OnClick(onSkip);
        return screen.With(new Display { Progress = progress, Percentage = percentage, Bar = bar, Note = note }).Object;
    }

    /// <summary>
    /// Cuts the file name at the first dot, because map files often have two endings:
    /// "town.osm.pbf" becomes "town", where removing one extension would leave "town.osm".
    /// </summary>
    private static string NameOf(string file) =>
        LocalizationHelper.ReplaceTag(Texts.Translate("UI/MAP_FILE/READING"), 0, LocalizationHelper.WithoutMarks(Path.GetFileName(file).Split('.')[0]));

    private sealed class Display : Component
    {
        public required Func<MapImportState> Progress { get; init; }

        public required Label Percentage { get; init; }

        public required Bar Bar { get; init; }

        public required Label Note { get; init; }

        /// <summary>
        /// Runs the progress function on every update, so that function has to return quickly and
        /// must not wait for the import.
        /// </summary>
        protected override void OnUpdate()
        {
            var state = Progress();
            // The cast cuts off the decimals, so 0.999 shows as 99 and 100 appears only when the
            // share is really 1.
            Percentage.Text = Texts.Percent((int)(state.Share * 100));
            Bar.Value = (float)state.Share;
            // The first match wins, so waiting hides a known time. Times above 90 seconds are
            // rounded up to minutes, 91 seconds to 2, and shorter ones up to steps of 5 seconds,
            // 74 to 75. At zero it still says 5.
            Note.Text = state switch
            {
                { IsWaiting: true } => Texts.Translate("UI/MAP_FILE/WAITING"),
                { TimeLeft: { } left } => LocalizationHelper.ReplaceTag(Texts.Translate("UI/MAP_FILE/TIME_LEFT"), 0, Rounded(left)),
                _ => Texts.Translate("UI/MAP_FILE/ONLY_ONCE"),
            };
        }

        /// <summary>An estimate to the second would only jump.</summary>
        private static string Rounded(TimeSpan left) => left.TotalSeconds > 90
            ? $"{Math.Ceiling(left.TotalMinutes)} {Texts.Translate("COMMON/MINUTES_ABBREVATION")}"
            : $"{Math.Max(1, Math.Ceiling(left.TotalSeconds / 5)) * 5} {Texts.Translate("COMMON/SECOND_ABBREVATION")}";
    }
}
