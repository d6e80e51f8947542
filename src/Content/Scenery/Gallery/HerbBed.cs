/*
 * Lays out a copy of each herb in `Herbs.Names` on the ground in two columns, before a camera that
 * looks down on them.
 */
using MorvaneWorld.Content.Gallery;

namespace MorvaneWorld.Content.Scenery;

public sealed class HerbBed : GalleryEntry
{
    public override string Name => "herbs";

    public override string About => "All herbs that can be picked";

    public override void Open()
    {
        var camera = Stage.Build(3.2f, 0.4f);
        camera.Transform.Position = new(0, 3.1f, -3.4f);
        camera.Transform.LookAt(new(0, 0.2f, 0.75f));
        var place = 0;
        foreach (var name in Herbs.Names)
        {
            var herb = Herbs.Of(name).Copy();
            // The integer division gives two neighbours the same row: places 2 and 3 both stand at
            // z 0.15.
            herb.Transform.Position = new(place % 2 == 0 ? -0.5f : 0.5f, 0, place / 2 * 1.05f - 0.9f);
            place++;
        }
    }
}
