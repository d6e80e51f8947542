/*
 * Shows six people and a rider, all facing nearly the same way, as two gallery pages that differ
 * in the turn. The reflected instance lists itself and a second one with another angle. Open sets
 * up camera and light, then builds each person from the table and drives the walk through the
 * animator's Speed.
 */
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.Scenery;

namespace MorvaneWorld.Content.Gallery;

/// <summary>The player in what he may wear: standing, walking, running and on horseback.</summary>
public sealed class AvatarPages(string name, string about, float turn) : GalleryEntry
{
    /// <summary>
    /// Side and Back are x and z on the ground. The camera stands at z -10.5, so the three with a
    /// Back near -2.6 form the front row. Speed 0 stands, 1.4 walks and 3.2 runs.
    /// </summary>
    private static readonly (string Head, string Armor, string Sword, string Variant, float Speed, float Side, float Back)[] Cast =
    [
        ("head_grey_temple", "armor_travellers_wool", "sword_plain_answer", "male", 0, -0.95f, -2.6f),
        ("head_broken_nose", "armor_absent_knights_plate", "sword_long_goodbye", "male", 1.4f, 0.05f, -2.9f),
        ("head_ash_braid", "armor_toll_collectors_mail", "sword_second_opinion", "female", 1.4f, 1.05f, -2.5f),
        ("head_candle_scar", "armor_mourners_velvet", "sword_widows_thread", "female", 3.2f, -1.2f, 0.2f),
        ("head_river_tattoo", "armor_gravediggers_coat", "sword_butchers_bill", "male", 3.2f, 0.1f, 0.1f),
        ("head_plain_face", "armor_bell_founders_apron", "sword_tax_season", "female", 0, 1.35f, 0.3f),
    ];

    public AvatarPages()
        : this("avatar", "The player in several outfits", 172)
    {
    }

    public override string Name => name;

    public override string About => about;

    /// <summary>
    /// The gallery reads Entries from the reflected instances alone, so the second page is not
    /// asked for its own and the list does not grow without end.
    /// </summary>
    protected override IEnumerable<GalleryEntry> Entries => [this, new AvatarPages("avatar-back", "The same as the map shows them", -12)];

    public override void Open()
    {
        var camera = Stage.Build(9.4f, 1.35f, grass: 0.5f);
        camera.Transform.Position = new(0, 5.2f, -10.5f);
        camera.Transform.LookAt(new(0, 0.9f, 0));
        DayLight.Apply(Host.Current.Picture.Lighting, 14, 215);
        foreach (var (head, armor, sword, variant, speed, side, back) in Cast)
        {
            var person = PersonTemplate.Build(head, armor, sword, variant);
            person.Transform.Position = new(side, 0, back);
            // Fans the group out by 8 degrees per unit: with a turn of 172, a Side of 1.35 gives
            // 182.8 and a Side of -1.2 gives 162.4.
            person.Transform.EulerAngles = new(0, turn + side * 8, 0);
            person.Require<Animator>().SetFloat("Speed", speed);
        }

        // The horse stands at z 3.6, behind both rows, and is placed before the rider mounts it.
        var horse = CreatureTemplate.Build("horse");
        horse.Transform.Position = new(0.1f, 0, 3.6f);
        horse.Transform.EulerAngles = new(0, turn + 38, 0);
        horse.Require<Animator>().SetFloat("Speed", 5);
        PersonTemplate.Mount(PersonTemplate.Build("head_candle_scar", "armor_travellers_wool", "sword_moth_and_candle", "male"), horse);
    }
}
