using System.Collections;
using MorvaneWorld.Enviro;

namespace MorvaneWorld.Poi;

/// <summary>Plays a monster's death and dissolve animations as soon as the player can see them, then despawns it.</summary>
/// <param name="delay">In real seconds.</param>
public sealed class MonsterDeathPOIControllerBehaviour(float delay) : IPOIControllerBehaviour
{
    /// <summary>In seconds. A player who closes the results may open a panel immediately afterwards.</summary>
    private const float TimeInSight = 0.5f;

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
        for (var seen = 0f; seen < TimeInSight;)
        {
            yield return null;
            seen = monster.IsVisible && monster.Context.Walker.IsMapInSight ? seen + Host.Current.Clock.UnscaledFrameTime : 0;
        }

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
