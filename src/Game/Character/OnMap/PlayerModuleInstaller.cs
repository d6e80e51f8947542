using MorvaneWorld.Player;

namespace MorvaneWorld.Character;

/// <summary>Bindings of the player on the map.</summary>
/// <param name="outfit">Replaces the player's own gender, head and equipment.</param>
public sealed class PlayerModuleInstaller(PlayerSettings settings, IPlayerOutfit? outfit = null) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(settings);
        container.Bind<PlayerStates>();
        if (outfit is null)
            container.Bind<IPlayerOutfit, EquippedOutfit>();
        else
            container.BindInstance(outfit);
        container.Bind<PlayerRangeIndicator>().As<PlayerRangeIndicator>(PlayerIds.MapRangeIndicator).FromCopyOf(settings.RangeIndicatorPrefab);
        container.BindModule<PlayerModule>().AndInterfaces().AtOnce();
    }
}
