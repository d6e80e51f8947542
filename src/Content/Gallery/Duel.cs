/*
 * Stages a fight in first person: a hound on a meadow, and a sword rig that hangs on the camera.
 * Open builds the scene and adds Swinging to the rig, whose routine triggers swings and the
 * hound's attack by the clock. The wounds are not timed there: the blade's clip calls Hit when it
 * arrives, and Hit answers with the hound's wound animation and a burst of blood.
 */
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.Effects;
using MorvaneWorld.Content.Scenery;

namespace MorvaneWorld.Content.Gallery;

/// <summary>A fight as one sees it: the blade swings in turn, its hits are felt, and the monster strikes back.</summary>
public sealed class Duel : GalleryEntry
{
    public override string Name => "duel";
    public override string About => "A blade against a hound on a meadow";

    public override void Open()
    {
        var picture = Host.Current.Picture;
        var place = Places.All["meadow"].Copy();
        DayLight.Apply(picture.Lighting, 9, 215);
        (picture.Lighting.ShadowDistance, picture.Lighting.FogStart, picture.Lighting.FogEnd) = (30, 14, 120);
        // The meadow's own light is switched off, so that it does not add to the light from
        // DayLight. The sun, fog and shadow values are set after DayLight.Apply so that they have
        // the last word.
        place.GetComponentInChildren<Light>()!.Enabled = false;
        picture.Lighting.SunIntensity = 1.5f;

        var hound = CreatureTemplate.Build("ditch_hound");
        hound.Transform.Position = new(0, 0, 2.6f);
        hound.Transform.EulerAngles = new(0, 176, 0);
        var camera = new SceneObject("Camera").Add(new Camera { FieldOfView = 62, Near = 0.05f, Far = 400 });
        camera.Transform.Position = new(0, 1.5f, 0);
        camera.Transform.LookAt(new(0, 0.95f, 2.6f));
        camera.Focus = new(0, 0, 4);

        var rig = SwordRig.Template.Copy(camera.Transform);
        // Without keeping its world pose, the sword takes the position and rotation of the blade
        // node and moves with the rig's animation.
        PersonTemplate.BuildSword("sword_tax_season").Transform.SetParent(rig.Find(SwordRig.BladeNode)!.Transform, keepWorldPose: false);
        rig.Add(new Swinging(hound));
    }

    /// <summary>
    /// Must be added to the object that has the blade's Animator, because the routine requires it
    /// from its own object.
    /// </summary>
    private sealed class Swinging(SceneObject enemy) : Component
    {
        private static readonly string[] Wounds = ["wounded_up", "wounded_down", "wounded_left", "wounded_right"];

        protected override void OnStarted() => StartRoutine(Fight());

        private System.Collections.IEnumerator Fight()
        {
            var blade = Object.Require<Animator>();
            var beast = enemy.Require<Animator>();
            // One round lasts 6.3 seconds: four swings 0.8 apart, a pause of 1, the hound's
            // attack, the parry 0.7 later and 1.4 to recover.
            while (true)
            {
                foreach (var swing in (string[])["Right", "Left", "Down", "Up"])
                {
                    yield return Wait.Seconds(0.8f);
                    blade.SetTrigger(swing);
                }

                yield return Wait.Seconds(1);
                beast.SetTrigger("heavy_attack");
                yield return Wait.Seconds(0.7f);
                blade.SetTrigger("Deflect");
                yield return Wait.Seconds(1.4f);
            }
        }

        /// <summary>The clip says when the blade arrives.</summary>
        public void Hit(int direction)
        {
            // The direction counts from 1 to 4 in the order of Wounds, so 1 plays "wounded_up" and
            // 4 "wounded_right". Any other number fails on the array index.
            var beast = enemy.Require<Animator>();
            beast.SetLayerWeight(beast.GetLayerIndex("Wounded"), 1);
            beast.SetTrigger(Wounds[direction - 1]);
            // The blood appears 0.5 in front of the hound, on the camera's side, and is removed
            // after 2 seconds.
            var blood = ParticleEffects.Blood.Copy();
            blood.Transform.Position = enemy.Transform.Position + new Vector3(0, 0.85f, -0.5f);
            blood.Destroy(2);
        }
    }
}
