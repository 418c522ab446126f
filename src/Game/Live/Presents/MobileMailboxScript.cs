using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Live;

/// <summary>The squire's letters: a list, and beside it the open one with what lies in it.</summary>
public sealed class MobileMailboxScript : Popup
{
    /// <summary>The rows of the list, and the pictures of the contents.</summary>
    public RowList? messages, contents;

    /// <summary>The open letter, and what shows when there is none.</summary>
    public SceneObject? messagePanel, noPresentsText;
    public Label? messageTitleText, messageBodyText, messageExpiryText;
    public Button? claimButton, claimAllButton;

    SquirePresentData? selectedPresent;

    static SquirePresentService Service => SquirePresentService.Needed;

    public void Init()
    {
        Refresh();
        Open();
    }

    void Refresh()
    {
        var all = Service.GetAllPresentsList();
        selectedPresent ??= all.FirstOrDefault(present => present.IsClaimable) ?? all.FirstOrDefault();
        messagePanel?.SetActive(all.Count > 0);
        noPresentsText?.SetActive(all.Count == 0);
        messages?.Fill(all, (MailbuttonScript row, SquirePresentData present) => row.Show(present, present == selectedPresent, () => OnMessageClick(present)));
        if (claimAllButton is not null) claimAllButton.interactable = all.Any(present => present.IsClaimable);
        if (selectedPresent is not null) Show(selectedPresent);
    }

    void OnMessageClick(SquirePresentData present)
    {
        selectedPresent = present;
        Refresh();
    }

    void Show(SquirePresentData present)
    {
        SquirePresentService.ReadContents(present);
        if (messageTitleText is not null) messageTitleText.Text = LocalizationService.GetLocalizedText(present.PresentTitle);
        if (messageBodyText is not null) messageBodyText.Text = LocalizationService.GetLocalizedText(present.PresentText);
        if (messageExpiryText is not null) messageExpiryText.Text = Remark(present);
        claimButton?.Object.SetActive(present.IsClaimable);
        contents?.Fill(present.Contents, (MailPresentItem icon, RewardObject content) => icon.Show(content, present.Recieved));
    }

    /// <summary>What there is to know of its contents: taken, too late, or how long they will wait.</summary>
    public static string Remark(SquirePresentData present)
    {
        static string Text(string key, params object[] numbers) => LocalizationService.GetLocalizedText(key, numbers);
        if (present.Recieved) return present.HasReward ? Text("takenText") : "";
        if (present.TimeLeft is not { } left) return "";
        return left < TimeSpan.Zero ? Text("expiredText") : left.Days < 1 ? Text("hoursLeftText", left.Hours, left.Minutes) : Text("daysLeftText", left.Days);
    }

    // ---- Named by the template as listeners ----

    public void Claim()
    {
        if (selectedPresent is { } present) Service.ClaimPresent(present, RefreshIfOpen);
    }

    public void ClaimAll() => Service.ClaimAllPresents(RefreshIfOpen);

    void RefreshIfOpen()
    {
        if (!IsDestroyed) Refresh();
    }
}

/// <summary>A letter in the list.</summary>
public sealed class MailbuttonScript : Component
{
    public Label? messageTitle, messageExpires;
    public Button? button;

    /// <summary>Seen while something in it waits, or it has not been read.</summary>
    public SceneObject? newMark;

    /// <summary>Lies on the letter that is open.</summary>
    public SceneObject? openMark;

    public void Show(SquirePresentData present, bool isOpen, Action open)
    {
        if (messageTitle is not null) messageTitle.Text = LocalizationService.GetLocalizedText(present.PresentTitle);
        if (messageExpires is not null) messageExpires.Text = MobileMailboxScript.Remark(present);
        messageExpires?.Object.SetActive(messageExpires.Text != "");
        newMark?.SetActive(present.IsClaimable || !present.Read && !isOpen);
        openMark?.SetActive(isOpen);
        button?.Clicked.Set(open);
    }
}

/// <summary>Something that lies in a letter, or has lain there.</summary>
public sealed class MailPresentItem : Component
{
    public Image? presentIcon;
    public Label? presentQuantity;
    public SceneObject? claimedMark;

    public void Show(RewardObject content, bool claimed)
    {
        if (presentIcon is not null) presentIcon.Sprite = content.Icon;
        if (presentQuantity is not null) presentQuantity.Text = $"{content.Quantity}";
        claimedMark?.SetActive(claimed);
    }
}
