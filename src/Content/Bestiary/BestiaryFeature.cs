/*
 * Registers the bestiary panel, built by BestiaryTemplate.Panel, under its GUI identifier.
 */
namespace MorvaneWorld.Content.Bestiary;

public sealed class BestiaryFeature : Feature
{
    public override IEnumerable<PanelKind> Panels => [new(GUIPanelIdentifier.Bestiary, BestiaryTemplate.Panel)];
}
