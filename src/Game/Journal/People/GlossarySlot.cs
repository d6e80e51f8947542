using MorvaneWorld.Items;
using MorvaneWorld.Story;

namespace MorvaneWorld.Journal;

/// <summary>A person in the glossary. A locked one shows neither name nor picture, and is not found by searches.</summary>
public sealed class GlossarySlot : ActionSlot
{
    public required SceneObject Unread { get; init; }

    public required SceneObject HiddenBackground { get; init; }

    public required SceneObject VisibleBackground { get; init; }

    public GlossaryLog Page { get; private set; } = null!;

    public void Assign(GlossaryLog page, bool isUnlocked)
    {
        Page = page;
        HiddenBackground.ActiveSelf = !isUnlocked;
        VisibleBackground.ActiveSelf = isUnlocked;
        SlotButton.Interactable = isUnlocked;
        if (isUnlocked)
            LoadAssets();
        else
            Tags = [];
    }
}
