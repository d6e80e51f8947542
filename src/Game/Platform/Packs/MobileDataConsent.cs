namespace MorvaneWorld.Platform;

/// <summary>Asks for permission before large packs are downloaded over a metered network.</summary>
public sealed class MobileDataConsent(NetworkWatch network, IPreGamePopup popup, DOXASettings settings)
{
    private PreGamePopupContent? question;
    private bool isGiven = settings.IsAccepted;

    public bool IsMissing => network.IsMobileData && !isGiven;

    /// <param name="size">Remaining bytes.</param>
    public void Ask(long size) => popup.Show(question = new(
        Texts.Translate("UI/POPUP/MOBILE_DATA/TITLE"),
        LocalizationHelper.ReplaceTag(Texts.Translate("UI/POPUP/MOBILE_DATA/MESSAGE"), 0, SizeFormatter.FormatSize(size, 1)),
        Texts.Translate("UI/POPUP/MOBILE_DATA/ACCEPT"),
        Give)
    {
        Icon = settings.WarningIcon,
        DismissText = Texts.Translate("UI/POPUP/MOBILE_DATA/WAIT"),
    });

    /// <summary>Closes the question, because it is no longer needed.</summary>
    public void Withdraw()
    {
        if (question is not null)
            popup.Close(question);
        question = null;
    }

    private void Give()
    {
        isGiven = true;
        Withdraw();
    }
}
