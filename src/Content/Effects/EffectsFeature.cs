/*
 * Supplies the installer for screen-space effects to the game and lets ScreenEffects fill the
 * asset table.
 */
using MorvaneWorld.Enviro;

namespace MorvaneWorld.Content.Effects;

/// <summary>Effects that cover the whole screen.</summary>
public sealed class EffectsFeature : Feature
{
    public override IEnumerable<Installer> Game(GameSetup setup) => [new ScreenSpaceFXInstaller()];

    public override void Assets(AssetTable table) => ScreenEffects.AddTo(table);
}
