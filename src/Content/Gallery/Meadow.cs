/*
 * Composes one scene on top of the shared stage: light, two fields of grass, a mounted rider and a
 * wood. Horse and rider are built separately and joined by PersonTemplate.Mount, so both must
 * exist before that call.
 */
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.People;
using MorvaneWorld.Content.Scenery;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Content.Gallery;

public sealed class Meadow : GalleryEntry
{
    public override string Name => "meadow";
    public override string About => "A rider on a meadow of a thousand tufts in the wind";

    public override void Open()
    {
        var light = Host.Current.Picture.Lighting;
        Stage.Build(9, 1.4f, grass: 0);
        DayLight.Apply(light, 11, 235);
        (light.ShadowDistance, light.FogStart, light.FogEnd) = (34, 16, 130);
        new SceneObject("Grass").Add(new GrassField(11, 1000, 0.5f));
        new SceneObject("Far grass").Add(new GrassField(60, 3200, 0.7f) { Clearing = 10 });

        var horse = CreatureTemplate.Build("horse");
        horse.Transform.EulerAngles = new(0, 128, 0);
        // Drives only the animation: nothing here moves the horse through the scene.
        horse.Require<Animator>().SetFloat("Speed", 4);
        var rider = PersonTemplate.Build("head_candle_scar", "armor_travellers_wool", "sword_second_opinion", Gender.Female);
        PersonTemplate.Mount(rider, horse);
        Flora.Wood(30, 24, 75);
    }
}
