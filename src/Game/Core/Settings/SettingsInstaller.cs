/*
 * Registers the settings module and its detector; the chip name is passed as a function, so the
 * device is read only when detection asks for it.
 */
namespace MorvaneWorld.Core;

public sealed class SettingsInstaller(DefaultSettings defaults, IReadOnlyList<QualityTier> tiers) : Installer
{
    public override void Install(Container container)
    {
        container.Bind<ISettingsDetector, GraphicsChipDetector>().With((Func<string>)(() => Host.Current.RenderScene.Device));
        container.BindModule<SettingsModule>().With(defaults, tiers).As<IGameSettingsProvider>();
    }
}
