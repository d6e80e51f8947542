/*
 * Registers senses mode with its settings, plate pools, wave and detection. The three pools share
 * one root, which is created during the installation. SensesState is not bound here, but
 * MorvaneSensesModule needs it, so PoiModuleInstaller has to supply it.
 */
namespace MorvaneWorld.Poi;

public sealed class MorvaneSensesInstaller(MorvaneSensesSettings settings) : Installer
{
    public override void Install(Container container)
    {
        var root = new SceneObject("Senses Plates Root").Transform;
        container.BindInstance(settings);
        container.Bind<ObjectPool<MonsterMapIndicator, MonsterInstance>>()
            .With(new PoolPlan(settings.MonsterPlate, 30, "Senses Monster Plate", root));
        container.Bind<ObjectPool<NestMapIndicator, NestInstance>>().With(new PoolPlan(settings.NestPlate, 5, "Senses Nest Plate", root));
        container.Bind<ObjectPool<QuestMapIndicator, QuestPoiInstance>>()
            .With(new PoolPlan(settings.QuestPlate, 30, "Senses Quest Plate", root));
        container.Bind<MorvaneSensesWave>().FromCopyOf(settings.Wave);
        container.Bind<SensesPlates>();
        container.Bind<SensesDetection>();
        container.BindModule<MorvaneSensesModule>().As<ITickable>();
    }
}
