namespace MorvaneWorld.ShopKeeper;

public interface IShopKeeper
{
    /// <summary>Whether a longer dialogue is available in the shop.</summary>
    bool ShopKeeperWantsToTalk { get; }
}
