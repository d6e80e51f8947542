/*
 * Builds the sword cut, the knockout vignette, the attack warning and the finisher's ring with its
 * verdict. Each method creates its layers, an animator with named clips that change them, and the
 * component that receives this animator. The clip names are the animator's states, so they must
 * change together with whatever plays them. Apart from the verdict's text and colour, the clips
 * only turn, move, scale and fade.
 */
using MorvaneWorld.Encounter;
using static MorvaneWorld.Content.Encounter.HudLayers;
using static MorvaneWorld.Content.Look.ClipTracks;

namespace MorvaneWorld.Content.Encounter;

/// <summary>Short full-screen effects during fights.</summary>
internal static class HudEffects
{
    /// <summary>
    /// The streak lies inside a turned element, so a single shift along its own x axis serves cuts
    /// at different angles.
    /// </summary>
    public static SwordCut SwordCut()
    {
        var streak = Layer("Streak", HudLayer.Effects, Image(HudArt.Streak).Stretch()).At(Anchor.Center, 0, 0, 1120, 140).Fade(0);
        var turned = Element<CanvasGroup>("Turned", streak).Pin(Anchor.Center);
        var animator =
            Playing(Cut("Right", 8), Cut("Left", 188), Cut("Up", 76), Cut("Down", 250), Cut("Finisher", 235, size: 1.9f, length: 0.5f));
        return Element<CanvasGroup>("Sword cut", turned).Pin(Anchor.Center).With(animator).Object.Add(new SwordCut { Animator = animator });

        // The angle is set at time 0. The streak then comes from 260 units behind, reaches the
        // middle after 0.06 seconds and drifts on by 0.25 * 260 = 65. The length must stay above
        // 0.06 to keep the keys in order.
        Clip Cut(string name, float degrees, float size = 1, float length = 0.24f) => new Clip(name, length)
            .Call(0, () => turned.Transform.LocalEulerAngles = new(0, 0, degrees))
            .Scales(streak, (0, size * 0.45f), (0.06f, size * 0.95f), (length, size))
            .Shifts(streak, new(260, 0), (0, -1), (0.06f, 0), (length, 0.25f))
            .Fades(streak.Group(), (0, 1), (length * 0.35f, 0.9f), (length, 0));
    }

    public static KnockoutPlane Knockout()
    {
        var edges = Image(HudArt.LowHealth).Stretch();
        // The picture is square and has to be distorted to fill a window of another shape.
        edges.KeepsAspect = false;
        var dark = Layer("Knockout", HudLayer.Vignettes, edges).Fade(0);
        dark.Area = CanvasArea.Window;
        // The vignette beats twice: it is full at 0.12 seconds, falls to 0.3, rises to 0.7 at half
        // a second and is gone at 0.9.
        var animator = Playing(
            new Clip("Hidden", 0.01f).Fades(dark.Group(), (0, 0)),
            new Clip("Show", 0.9f).Fades(dark.Group(), (0, 0), (0.12f, 1), (0.34f, 0.3f), (0.5f, 0.7f), (0.9f, 0)));
        return dark.With(animator).Object.Add(new KnockoutPlane { Canvas = dark, Animator = animator });
    }

    public static AttackWarning Warning()
    {
        // Shared by the sign's first position and the component's Height, so that the two agree.
        const float height = 260;
        var sign = Layer("Warning", HudLayer.Hints, Image(HudArt.Warning).Stretch()).At(Anchor.Bottom, 0, height, 300, 300).Fade(0);
        var animator = Playing(
            new Clip("Hidden", 0.01f).Fades(sign.Group(), (0, 0)),
            new Clip("AttackWarning", 1)
                .Fades(sign.Group(), (0, 0), (0.06f, 1), (0.7f, 1), (1, 0))
                .Scales(sign, (0, 1.7f), (0.12f, 0.95f), (0.3f, 1.12f), (0.48f, 0.98f), (0.66f, 1.12f), (1, 0.9f)));
        return sign.With(animator).Object.Add(new AttackWarning { Canvas = sign, Animator = animator, Height = height, HeightAboveSigns = 640 });
    }

    public static FinisherController Finisher()
    {
        var ring = Layer("Ring", HudLayer.Numbers, Image(HudArt.FinisherRing).Stretch()).At(Anchor.Center, 0, 0, 420, 420);
        var mark = Layer("Mark", HudLayer.Numbers, Image(HudArt.FinisherMark).Stretch()).At(Anchor.Center, 0, 0, 400, 400);
        var verdict = Layer("Verdict", HudLayer.Hints, Label("", Lettering.Name.Inked()).Centered().OneLine().Stretch().Out(out var word))
            .At(Anchor.Center, 0, -330, 800, 130);
        // The controller gets this group around the mark, while the clips fade the mark's own, so
        // neither overwrites the other's alpha.
        var indicator = Layer("Indicator", HudLayer.Numbers, mark).At(Anchor.Center, 0, 0, 400, 400);
        var canvas = Canvas("Finisher", null, ring, indicator, verdict).At(Anchor.Center, 0, 0, 420, 420);
        // Aim also undoes what an earlier result left: it hides the verdict and restores the
        // mark's alpha and scale.
        var animator = Playing(
            new Clip("Aim", 0.3f).Fades(verdict.Group(), (0, 0)).Fades(ring.Group(), (0, 0), (0.2f, 1)).Fades(mark.Group(), (0, 1))
                .Scales(ring, (0, 2), (0.3f, 1)).Scales(mark, (0, 1)),
            Result("Perfect", "UI/COMBAT_LOG/PERFECT", Palette.Gold.Lighter(0.2f), 2.6f),
            Result("Normal", "UI/FIGHT_HUD/FINISHER_NORMAL", Palette.Bone, 1.6f),
            Result("Fail", "UI/FIGHT_HUD/FINISHER_FAIL", Palette.Blood.Lighter(0.3f), 0.5f));
        return canvas.With(animator).Object.Add(new FinisherController
        {
            Canvas = canvas,
            Box = new Rect(0.35f, 0.4f, 0.3f, 0.2f),
            Animator = animator,
            Indicator = indicator.Group(),
        });

        // The mark changes half as much as the ring: for Perfect the ring ends at 2.6 and the mark
        // at (1 + 2.6) / 2 = 1.8, for Fail at 0.5 and 0.75. Hide is called at the end, once the
        // verdict has faded.
        Clip Result(string name, string term, Color color, float endSize) => new Clip(name, 0.8f)
            .Call(0, () =>
            {
                // Translated when the clip plays, not when the HUD is built.
                word.Text = Texts.Translate(term);
                word.Color = color;
            })
            .Scales(ring, (0, 1), (0.3f, endSize))
            .Scales(mark, (0, 1), (0.3f, (1 + endSize) / 2))
            .Fades(ring.Group(), (0, 1), (0.35f, 0))
            .Fades(mark.Group(), (0, 1), (0.3f, 0))
            .Fades(verdict.Group(), (0, 1), (0.55f, 1), (0.8f, 0))
            .Scales(verdict, (0, 1.4f), (0.12f, 1))
            .Call(0.8f, nameof(FinisherController.Hide));
    }
}
