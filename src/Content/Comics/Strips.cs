using MorvaneWorld.Graphs;
using MorvaneWorld.World;
using static MorvaneWorld.Graphs.TransitionEffects;
using static MorvaneWorld.World.WeatherControl;

namespace MorvaneWorld.Content.Comics;

/// <summary>The words that a comic is written in; import them with <c>using static</c>. "docs/comics.md" shows how.</summary>
public static class Strips
{
    /// <param name="name">Unique, in snake case.</param>
    public static StripScript Strip(string name, PictureScript picture) => new(name, picture);

    /// <param name="place">"meadow", "forest", "street", "churchyard", "shore" or "crossroads".</param>
    public static PictureScript Picture(string place, TimeOfDay time, SelWeather weather = SelWeather.Default) => new(place, time, weather);
}

public static class ComicVerbs
{
    extension(GraphBuilder g)
    {
        /// <summary>Fades out, plays the comic and takes it down; it ends on black. On the map, hide the GUI first.</summary>
        public GraphBuilder Comic(StripScript strip) => g.Stage(FadeOut()).Cutscene(strip.Name).Stage(FadeOut()).CutsceneCleanup();
    }
}
