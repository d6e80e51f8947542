/*
 * Opens the settings window in the gallery, with the services that it needs replaced by local
 * ones. Settings are kept in a temporary folder, and accounts point to an address on this
 * computer.
 */
using MorvaneWorld.Account;
using MorvaneWorld.Content.Account;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Friends;
using MorvaneWorld.Options;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Options;

public sealed class SettingsPage : WindowPage
{
    public override string Name => "settings";

    public override string About => "Everything that the player can set up";

    protected override IWindowContent Content => new SettingsData();

    protected override void Install(Container container)
    {
        base.Install(container);
        var nowhere = new Uri("http://localhost/");
        // Also returns a folder that already exists, so what was stored there remains for the next
        // opening.
        container.BindInstance(new DataFolder(Directory.CreateDirectory(Path.Combine(Path.GetTempPath(), "morvane-gallery")).FullName));
        container.Bind<StorageEvents>();
        container.BindInstance(new PrivacyPolicySettings("", "", ""));
        container.BindInstance<IAccountDeletionProcessor>(new NoDeletion());
        container.BindInstance(Stub.Of<IFriendsModule>());
        container.BindInstance(GameTexts.Load());
        container.Bind<LanguageModule>();
        // Comes after the bindings above, so that they are in place when the module starts.
        container.Resolve<SettingsModule>().InitializeModule();
        container.Install(SignInTemplates.Installer(nowhere));
    }

    /// <summary>
    /// Lets the page offer the deletion of an account without deleting anything.
    /// </summary>
    private sealed class NoDeletion : IAccountDeletionProcessor
    {
        public void BeginAccountDeletionProcess()
        {
        }
    }
}
