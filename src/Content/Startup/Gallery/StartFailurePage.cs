using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Content.Startup;

public sealed class StartFailurePage : InterfacePage
{
    public override string Name => "start-failure";

    public override string About => "Why the game cannot start";

    protected override Part Build() => StartFailureScreen
        .Show(new StorageEvent(StorageEventKind.NotWritable, "/home/odalind/.local/share/MorvaneWorld").ToString())
        .Require<UiCanvas>();
}
