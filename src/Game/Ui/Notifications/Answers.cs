namespace MorvaneWorld.Ui;

public static class Answers
{
    /// <summary>Shows the result of a click that is visible nowhere else, such as a copied text.</summary>
    public static void ShowAnswer(this SignalBus signalBus, string term) =>
        signalBus.SafeFire(new ShowNotification(new HeadsUpNotificationData(Texts.Translate(term)) { IsAnswer = true }));
}
