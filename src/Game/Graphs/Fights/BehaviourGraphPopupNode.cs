using MorvaneWorld.Combat;
using MorvaneWorld.Encounter;
using MorvaneWorld.Player;

namespace MorvaneWorld.Graphs;

/// <summary>A step that opens a window in which the player selects equipment. A restart skips it and keeps the selection.</summary>
public abstract class BehaviourGraphPopupNode : StepNode, IRestartRedundantNode
{
    private IFightEquipment? equipment;

    public Out<IFightEquipment> FightEquipmentOutput =>
        new(() => equipment ?? throw new InvalidOperationException($"The equipment of {this} is read before it was chosen."));

    protected FightEquipmentFactory Equipment => Graph.Resolve<FightEquipmentFactory>();

    protected void OpenWindow(IWindowContent content)
    {
        Graph.Resolve<BehaviourGraphModule>().OnPreparationOpened();
        Graph.Signals.SafeFire(new ShowWindow(content, hideCurrentWindow: true));
        foreach (var entry in Graph.Nodes.OfType<LoadEnviroNode>())
            entry.Preload();
    }

    protected void Finish(IFightEquipment chosen)
    {
        equipment = chosen;
        MoveOn();
    }

    protected void ConfirmBombs(CombatPreparationCompletedSignal choice) =>
        Confirm<PrepareToCombatResponse>(new PrepareToCombatRequest(choice.ServerIdBombs), () => Finish(Equipment.FromInventory(choice)));

    /// <summary>
    /// The response contains neither the remaining potions nor the active effects. Both are requested before the equipment is created.
    /// </summary>
    protected void ConfirmPotions(CombatPreparationCompletedSignal choice) =>
        Confirm<UseOilPotionsResponse>(new UseOilPotionsRequest(choice.ServerIdPotions), () =>
        {
            if (choice.ServerIdPotions.Count == 0)
            {
                Finish(Equipment.FromInventory(choice));
                return;
            }

            Graph.Resolve<IPlayerInventory>().RequestInventorySynchronization();
            Waits.Send<GetPlayerModifiersResponse>(new GetPlayerModifiersRequest(), _ => Finish(Equipment.FromInventory(choice)));
        });

    private void Confirm<TResponse>(IMethodMessageRequest request, Action onAccepted)
        where TResponse : BooleanResponse => Waits.Send<TResponse>(request, response =>
    {
        if (response.Result)
        {
            onAccepted();
            return;
        }

        // So that the bag shows what is missing.
        Graph.Resolve<IPlayerInventory>().RequestInventorySynchronization();
        Graph.Abort(GraphTexts.PreparationRefused);
    });
}
