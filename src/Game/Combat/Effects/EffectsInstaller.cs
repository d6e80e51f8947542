/*
 * Binds IEffectFactory to Effects, which builds effects from catalogue rows.
 */
namespace MorvaneWorld.Combat;

public sealed class EffectsInstaller : Installer
{
    public override void Install(Container container) => container.Bind<IEffectFactory, Effects>();
}
