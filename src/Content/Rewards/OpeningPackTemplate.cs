/*
 * Builds the opened pack and connects three helpers that share its elements. DynamicPackClaimView
 * holds the content and the sounds, OpeningPackClips animates rays, pack and item and calls the
 * view's methods by name, and OpeningPackCard places everything and tells the clips where items
 * come from and go. A click on the surface around them counts as a click on the button.
 */
using MorvaneWorld.Content.Items;
using MorvaneWorld.Items;
using MorvaneWorld.Rewards;

namespace MorvaneWorld.Content.Rewards;

/// <summary>A claimed pack. Its items appear one per click: above it, or beside it in a wide window.</summary>
internal static class OpeningPackTemplate
{
    public static SceneObject Build()
    {
        var rays = RewardRays(1100);
        var closed = Image(null, 520);
        // As large as the closed picture and pinned to the same place by the layout, so the clip
        // can swap the two through their alpha alone.
        var open = Image(null, 520);
        var icon = Image(null, 400).Pin(Anchor.Top);
        var plate = Box(Plates.Pill).Named("Count").Size(120, 72).Pin(Anchor.Center, 190, 0)
            .Holds(Label("", Lettering.Title).Centered().OneLine().Stretch().Out(out var count));
        count.Place = TextPlace.Midline;
        var quantity = new CountBadge { Root = plate.Rect, Text = count };
        // Starts at 440, below the icon of 400, and has the remaining 120 of the item's height of
        // 560.
        var name = Name("").Stretch(new Edges(0, 440, 0, 0));
        var item = Element<CanvasGroup>("Item", icon, plate, name).Size(1000, 560);
        var next = PrimaryButton(Texts.Translate("COMMON/CONTINUE"));
        var list = Scroll(SlotTemplates.PlateSpacing).Grow();
        var heading = Section(" ");
        var plates = Column(0, list).Pad(new Edges(18)).With(new Box { Style = Plates.Shelf, TakesPointer = false });
        var kept = Column(Gap, heading, plates.Grow()).Grow().Width(820).Across(Align.End);
        // The space at the bottom is for the button, which is not part of this column but is laid
        // over it by the layout.
        var card = Panel(kept, Space(ButtonHeight + 4)).Pin(Anchor.Center);
        var shelf = kept.Object.Add(new ClaimShelf
        {
            List = list,
            Plate = SlotTemplates.Plate,
            Heading = heading.Object.GetComponentInChildren<Label>()!,
        });

        // These must be the very objects that the view and the layout get below, since the clips
        // change their alpha and shift directly.
        var clips = new OpeningPackClips(rays, closed, open, item);
        var view = new DynamicPackClaimView
        {
            Animator = ClipTracks.Playing(clips.Show(), clips.NextReward(), clips.Leave("Hide"), clips.Leave("Close")),
            ItemIcon = icon,
            ItemName = name,
            Quantity = quantity,
            Shelf = shelf,
            ContinueButton = next,
            PackIcon = closed,
            OpenPackIcon = open,
            SmallReward = AudioEventTag.PathRewardMinorDelayed,
            BigRewardOf = new Dictionary<string, AudioEventTag>
            {
                ["pack_default"] = AudioEventTag.ContractsChestOpen,
                ["pack_iron_strongbox"] = AudioEventTag.PathChestOpenGigantic,
                ["pack_black_casket"] = AudioEventTag.PathChestOpenGigantic,
            },
            SecondaryBigReward = AudioEventTag.PathRewardMainDelayed,
        };
        // The order of the children puts the card behind the pack and the item, and the button in
        // front.
        var anywhere = InvisibleButton("Anywhere", card, rays, closed, open, item, next).Presses(next);
        // An impatient click shows the item that is appearing, and does not skip it.
        anywhere.Object.Require<MainButtons>().FinishAnimation = view.TryFinishAppearing;
        var layout = new OpeningPackCard
        {
            Card = card,
            Shelf = shelf,
            Rays = rays,
            Packs = [closed, open],
            Item = item,
            Next = next,
            Clips = clips,
        };
        // Animator and view go on the same object, because the clips name methods of the view,
        // such as SetNextReward.
        return anywhere.With(layout).With(view.Animator).With(quantity).With(view).Object;
    }
}
