namespace MorvaneWorld.Tests.Server;

/// <summary>Apart from <see cref="EditedContent"/>, which the whole-game tests share.</summary>
internal static class EditedContentServers
{
    public static TestServer StartServer(this EditedContent content, bool isDeveloper = true) =>
        new(options => options with { ContentFolder = content.Folder, Developer = isDeveloper });
}
