/*
 * Gives the player signs and sword techniques by loading their assets into an inventory list.
 * Apply adds the asset in the load callback, and Remove takes it out of the same list and releases
 * the link. Both share the link and the loaded asset, so they must be called on the same instance.
 */
using MorvaneWorld.Player;

namespace MorvaneWorld.Combat;

/// <summary>Loads an asset and adds it to one of the inventory's lists. Applying it twice adds it only once.</summary>
public abstract class UnlockAsset<T>(string address) : UtilityEffect(1, ApplyTime.OnSkillUnlock)
    where T : class
{
    private UnifiedAddressableLink<T>? link;
    private T? loaded;

    public override void Apply(Container container)
    {
        var owned = ListOf(container.Resolve<IPlayerInventory>());
        // Reuses the link on a repeated Apply, so Remove has a single one to release.
        link ??= container.Resolve<UnifiedLinkFactory>().Create<T>(this, address);
        link.LoadAsset(asset =>
        {
            loaded = asset;
            if (!owned.Contains(asset))
                owned.Add(asset);
        });
    }

    public override void Remove(Container container)
    {
        // Nothing has been added as long as no asset has arrived.
        if (loaded is not null)
            ListOf(container.Resolve<IPlayerInventory>()).Remove(loaded);
        link?.ReleaseAsset();
        link = null;
        loaded = null;
    }

    protected abstract List<T> ListOf(IPlayerInventory inventory);
}

/// <summary>Unlocks a sign.</summary>
public sealed class UnlockSign(string slug) : UnlockAsset<ScriptableSign>(AssetsPaths.GetPathForScriptableSign(slug))
{
    protected override List<ScriptableSign> ListOf(IPlayerInventory inventory) => inventory.OwnedSigns;
}

/// <summary>Unlocks a sword technique.</summary>
public sealed class UnlockBrainPatch(string name) : UnlockAsset<BrainPatch>(AssetsPaths.GetBehaviourAssetPath(name))
{
    protected override List<BrainPatch> ListOf(IPlayerInventory inventory) => inventory.SwordBrainPatches;
}
