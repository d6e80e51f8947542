/*
 * Puts the start failure screen into the gallery in two forms and hands its UiCanvas to the page.
 * The first passes only the text of a storage event, the second a ready sentence with a text key
 * and an action that does nothing.
 */
using MorvaneWorld.Content.Gallery;

namespace MorvaneWorld.Content.Startup;

public sealed class StartFailurePage : InterfacePage
{
    public override string Name => "start-failure";

    public override string About => "Why the game cannot start";

    protected override Part Build() => StartFailureScreen
        .Show(new StorageEvent(StorageEventKind.NotWritable, "/home/odalind/.local/share/MorvaneWorld").ToString())
        .Require<UiCanvas>();
}

public sealed class MapFailurePage : InterfacePage
{
    public override string Name => "map-failure";

    public override string About => "A map file that is damaged";

    protected override Part Build() => StartFailureScreen
        .Show("/home/odalind/town.osm.pbf is cut off or damaged, so some streets and houses may be missing.", "UI/MAP_FILE/INCOMPLETE", () => { })
        .Require<UiCanvas>();
}
