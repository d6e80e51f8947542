using MorvaneWorld.World;

namespace MorvaneWorld.Account;

/// <summary>Project scope: the checks before the game starts.</summary>
/// <param name="policyIn">Returns the links to policy and terms for a language code.</param>
public sealed class PreGameConditionsInstaller(
    PreGameIcons icons, Func<string, PrivacyPolicySettings> policyIn, Template popup, bool isAccepted = false) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(policyIn(container.Resolve<Texts>().Current.Code));
        container.Bind<PreGamePopup>().As<IPreGamePopup>().FromCopyOf(popup);
        container.BindModule<PreGameConditionsModule>().With(icons);
        if (isAccepted)
            PreGameConditionsModule.Accept(container.Resolve<IPersistentDataController>());
    }
}

/// <summary>Game scope.</summary>
public sealed class PostLoadingConditionsInstaller : Installer
{
    public override void Install(Container container) =>
        container.BindModule<PostLoadingConditionsModule>();
}
