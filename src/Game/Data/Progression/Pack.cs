using MorvaneWorld.Protocol;

namespace MorvaneWorld.Data;

/// <summary>A box of rewards, with a picture of it closed and one of it open.</summary>
public sealed class Pack(ItemIcons? icons = null) : Item(icons)
{
    /// <summary>The pack that stands in for one without a look of its own.</summary>
    public const int DefaultPackId = -100;

    public const string DefaultPrefabPath = "assets/_bundledassets/ui/packs/prefab_pack_default.prefab";

    private SharedIcon? openIcon;

    public Sprite? ClosedImage => Image;

    public Sprite? OpenImage { get; private set; }

    /// <summary>The address of its look; empty for the usual one.</summary>
    public string PrefabPath { private get; init; } = "";

    public override ItemTypeIds GetItemType() => ItemTypeIds.Pack;

    public string GetPrefabPath() => PrefabPath.Length > 0 ? PrefabPath : DefaultPrefabPath;

    public void LoadOpenSprite(object owner, Action? onLoaded)
    {
        if (OpenImage is not null)
        {
            onLoaded?.Invoke();
            return;
        }

        openIcon ??= Icons?.Share(this, GetSpriteAddress() + "_open");
        openIcon?.Load(owner, sprite =>
        {
            OpenImage = sprite;
            onLoaded?.Invoke();
        });
    }

    public void UnloadOpenSprite(object owner) => openIcon?.Release(owner);
}
