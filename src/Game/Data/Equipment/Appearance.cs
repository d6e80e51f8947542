using MorvaneWorld.Platform;

namespace MorvaneWorld.Data;

/// <summary>An item that is also seen in the world.</summary>
public abstract class Appearance(ItemIcons? icons) : Item(icons)
{
    /// <summary>The address of its look.</summary>
    public string PrefabPath => AssetsPaths.GetPathForCustomizationElement(GetType(), Slug);

    /// <summary>The address of the look that windows show; empty when there is none.</summary>
    public virtual string GetPreviewPath() => "";
}
