/*
 * Builds a gallery page for each pair of armour and head: a street at sunset, and the arm attached
 * to a new camera with a sword in its hand.
 */
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.People;
using MorvaneWorld.Content.Scenery;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Combat;

/// <summary>Shows the first-person arm of each armour, each with another head's skin.</summary>
public sealed class SwordArmPages(string armor, string head) : GalleryEntry
{
    public SwordArmPages() : this(Armors.Slugs.First(), PlayerHeads.Slugs.First())
    {
    }

    public override string Name => armor.Replace("armor_", "arm-");

    public override string About => $"The arm in a fight, with the skin of {head}";

    /// <summary>
    /// Zip pairs by position and stops at the shorter list, so surplus armours or heads get no
    /// page.
    /// </summary>
    protected override IEnumerable<GalleryEntry> Entries => Armors.Slugs.Zip(PlayerHeads.Slugs, (armor, head) => new SwordArmPages(armor, head));

    public override void Open()
    {
        Places.All["street"].Copy().Require<PlaceLook>().Set(TimeOfDay.Sunset, WeatherControl.SelWeather.Default);
        var rig = SwordArm.Of(new Head { Slug = head }, new Armor(() => Gender.Male) { Slug = armor }).Copy(Framing.CreateCamera().Transform);
        // Without its world pose, the sword takes on the position and rotation of the blade node.
        CreatureTemplate.BuildRigid("sword_plain_answer").Transform.SetParent(rig.Find(SwordRig.BladeNode)!.Transform, keepWorldPose: false);
    }
}
