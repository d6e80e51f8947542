namespace MorvaneWorld.Tests.Server;

/// <summary>Separate from <see cref="EditedContent"/>, which is also used by the tests of the whole game.</summary>
internal static class EditedContentServers
{
    public static TestServer StartServer(this EditedContent content, bool isDeveloper = true) =>
        new(options => options with { ContentFolder = content.Folder, Developer = isDeveloper });
}
