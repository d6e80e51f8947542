using System.Collections;
using MorvaneWorld.Enviro;

namespace MorvaneWorld.Poi;

/// <summary>Plays a monster's death and dissolve animations, then despawns it.</summary>
/// <param name="delay">In real seconds.</param>
public sealed class MonsterDeathPOIControllerBehaviour(float delay) : IPOIControllerBehaviour
{
    public POIInvokeTime InvokeTime => POIInvokeTime.OnViewCreated;

    public bool Do(PoiOnMapController controller)
    {
        if (controller is MonsterOnMapController monster)
        {
            monster.LockClicks();
            monster.StartRoutine(Die(monster, monster.CurrentView!));
        }

        return true;
    }

    private IEnumerator Die(MonsterOnMapController monster, SceneObject view)
    {
        var dissolve = view.GetComponent<DissolveChanger>();
        dissolve?.Init();
        if (monster.MonsterData.Settings?.OnMapDefeatedVfx is { } defeat)
        {
            var effect = defeat.Vfx.Copy(monster.Transform).Transform;
            effect.LocalPosition = defeat.Position;
            effect.LocalScale = new Vector3(defeat.Scale);
            effect.Object.GetComponent<ParticleSystem>()?.ScaleAll(effect.WorldScale.X);
        }

        view.GetComponent<Animator>()?.Play(AnimatorHashes.Death);
        yield return null;
        dissolve?.Enable(monster.Context.SignalBus);
        yield return Wait.RealSeconds(delay);
        monster.Instance.Despawn();
    }
}
