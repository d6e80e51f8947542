/*
 * Opens the map reading screen from the gallery with a fixed state of 42 percent and 74 seconds
 * left, which the screen rounds to 75.
 */
using MorvaneWorld.Content.Gallery;

namespace MorvaneWorld.Content.Startup;

public sealed class MapReadingPage : GalleryEntry
{
    public override string Name => "map-reading";

    public override string About => "The first start with a new map file";

    public override void Open() => MapReadingScreen.Show(
        "/home/odalind/grossraum-oberer-fluss-und-umgebung.osm.pbf", () => new(0.42, TimeSpan.FromSeconds(74)), onSkip: static () => { });
}
