/*
 * Shows a creature portrait in a clipped well, where SpinnableArea lets the pointer turn it. The
 * panel has a fixed width of 1065 and takes only its height from its content.
 */
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Scenery;

namespace MorvaneWorld.Content.Ui;

public sealed class TurningPage : InterfacePage
{
    public override string Name => "turning";

    public override string About => "A model that turns under the mouse";

    protected override Part Build() => Panel(
        Name("Kilnback"),
        Note("Brickworks, after dark").Centered(),
        Divider(),
        Well(Portrait.OfCreature("kilnback", 920, 900).With(new SpinnableArea { Sensitivity = 1.2f, Inertia = 120f })).Cut(20),
        Text("Take it by its back and turn it. It will not mind; it is asleep.").Centered()).Fit(width: false).Width(1065).Pin(Anchor.Center);
}
