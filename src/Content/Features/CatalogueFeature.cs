using MorvaneWorld.Content.Look;
using MorvaneWorld.Data;
using MorvaneWorld.Engine;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Content.Features;

/// <summary>What the game knows about its world, as the server tells it.</summary>
public static class CatalogueFeature
{
    /// <summary>Values in descriptions are written in the one colour that asks to be noticed.</summary>
    public static Installer Installer => new DataManagerInstaller(new BracketFormatter(0, Palette.EmberLit));
}
