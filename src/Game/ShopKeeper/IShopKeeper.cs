namespace MorvaneWorld.ShopKeeper;

public interface IShopKeeper
{
    /// <summary>A full dialogue waits in the shop.</summary>
    bool ShopKeeperWantsToTalk { get; }
}
