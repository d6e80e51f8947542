/*
 * Builds the overlay of an investigation and hands its parts to a reference keeper, through which
 * they can be reached later. The button and the hint start switched off, separately from the
 * animator, which fades both together.
 */
using MorvaneWorld.Content.Encounter;
using MorvaneWorld.Investigations;

namespace MorvaneWorld.Content.Investigations;

/// <summary>The end button, and an animated hand that explains how to look around.</summary>
internal static class InvestigationCanvas
{
    private const string IsShown = InvestigationCanvasReferenceKeeper.IsShown;

    public static SceneObject Build()
    {
        var end = PrimaryButton(Texts.Translate("UI/INVESTIGATION/END"), IconBook.Get("search")).OnPurpose().Named("End investigation")
            .Size(720, ButtonHeight).Pin(Anchor.Bottom, 0, 170).Off();
        var hint = Hint();
        var all = Element<CanvasGroup>("Controls", hint, end).Stretch();

        var plan = new AnimatorPlan().Bool(IsShown);
        var layer = plan.Layer("Base");
        // Each clip only holds one opacity; the visible fade comes from blending between the two
        // states when IsShown changes.
        layer.State("Shown", new Clip("Shown", 0.01f).Fades(all, (0, 1))).To("Hidden", Motion.Leaving, When.Not(IsShown));
        layer.State("Hidden", new Clip("Hidden", 0.01f).Fades(all, (0, 0))).To("Shown", Motion.Appearing, IsShown);

        // One below the dialogue, so that lines appear in front of the controls.
        var canvas = Canvas("Investigation", CanvasOrder.Dialogue - 1, all);
        return canvas.With(new InvestigationCanvasReferenceKeeper
        {
            EndButton = end,
            OnboardingHelper = hint.Object,
            CanvasAnimator = canvas.Object.Add(new Animator(plan)),
        }).Object;
    }

    private static CanvasGroup Hint()
    {
        var gesture = new GestureHint();
        // The path runs from x = 260 to -260, a drag to the left, which selects the next view.
        var swipe = gesture.Showing("Swipe", 2.2f, loops: true, (0.45f, 0.9f, [new(260, -320), new(-260, -320)]));
        var text = Pill(Text(Texts.Translate("UI/INVESTIGATION/HINT")).Centered()).Pad(new Edges(48, 26)).Fit().Pin(Anchor.Bottom, 0, 350);
        var hint = Element<CanvasGroup>("Hint", gesture.Stage, text.Appears()).Stretch().With(new Animator(ClipTracks.Looping(swipe))).Off();
        // The hint is stretched over its parent and would otherwise catch the very drag that it
        // explains.
        hint.BlocksPointer = false;
        return hint;
    }
}
