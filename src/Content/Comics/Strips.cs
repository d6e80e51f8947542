using MorvaneWorld.Graphs;
using MorvaneWorld.World;
using static MorvaneWorld.Graphs.TransitionEffects;
using static MorvaneWorld.World.WeatherControl;

namespace MorvaneWorld.Content.Comics;

/// <summary>Functions for the definition of comics, for <c>using static</c>. See "docs/comics.md".</summary>
public static class Strips
{
    /// <param name="name">A unique name in snake case.</param>
    public static StripScript Strip(string name, PictureScript picture) => new(name, picture);

    /// <param name="place">"meadow", "forest", "street", "churchyard", "shore" or "crossroads".</param>
    public static PictureScript Picture(string place, TimeOfDay time, SelWeather weather = SelWeather.Default) => new(place, time, weather);
}

public static class ComicVerbs
{
    extension(GraphBuilder g)
    {
        /// <summary>
        /// Fades out, plays the comic and removes it. The screen is black afterwards. On the map, the GUI must be hidden first.
        /// </summary>
        public GraphBuilder Comic(StripScript strip) =>
            g.Stage(FadeOutEffect()).Cutscene(strip.Name).Stage(FadeOutEffect()).CutsceneCleanup();
    }
}
