using System.Numerics;
using System.Text.RegularExpressions;
using Fallowmere.Core;
using Fallowmere.Server;
using KRVBase;

namespace Fallowmere.Shell;

/// <summary>The player tells what went wrong. The report takes the game's messages and saves along.</summary>
public sealed partial class BugReportController : Popup
{
    public Button? sendButton;
    public TextEntry? nameInput, emailInput, messageInput;

    public LocalizeText? noteText, sendText;

    /// <summary>Seen while a report is on its way.</summary>
    public SceneObject? loadingCircle;

    /// <summary>Nobody gets it, so nobody asks who the player is.</summary>
    static bool StaysHere => ServerAddresses.Current.IsInside;

    protected override void OnStarted()
    {
        if (StaysHere) AskForWordsOnly();
        Open();
        ShowSending(false);
    }

    void AskForWordsOnly()
    {
        if (noteText is not null) noteText.Key = "bugReportHereNoteText";
        if (sendText is not null) sendText.Key = "saveAsFileText";
        nameInput?.Object.SetActive(false);
        emailInput?.Object.SetActive(false);
        if (nameInput?.Object.Rect is not { } name || messageInput?.Object.Rect is not { } message) return;
        float more = name.Position.Y + name.Height / 2 - message.Position.Y - message.Height / 2;   // they have the room of both
        (message.Height, message.Position) = (message.Height + more, message.Position + new Vector2(0, more / 2));
    }

    /// <summary>Bars part the pieces of a report.</summary>
    static string CleanString(TextEntry? input) => input?.Text.Replace("|", "").Trim() ?? "";

    public void ReportBug()
    {
        string name = CleanString(nameInput), email = CleanString(emailInput), message = CleanString(messageInput);
        if (name == "" && !StaysHere) Miss("bugReportNameText");
        else if (email == "" && !StaysHere) Miss("bugReportEmailText");
        else if (message == "") Miss("bugReportMessageText");
        else if (!IsValidEmail(email) && !StaysHere) Tell("bugReportValidEmailText");
        else if (KRVBugReporter.Instance is { } reporter)
        {
            ShowSending(true);
            reporter.ReportBug($"{name} | {email} \n \n {message} \n", Close, OnFail);
        }
    }

    /// <summary>Mail providers may begin with a digit. Four numbers will do as well.</summary>
    public static bool IsValidEmail(string text) => EmailPattern.IsMatch(text);

    [GeneratedRegex(@"^[\w!#$%&'*+\-/=?^`{|}~]+(\.[\w!#$%&'*+\-/=?^`{|}~]+)*@(([\w-]+\.)+[a-zA-Z]{2,}|[0-9]{1,3}(\.[0-9]{1,3}){3})\z")]
    private static partial Regex EmailPattern { get; }

    static void Miss(string field) =>
        PopupService.Instance?.ShowConfirmationPopup(null, LocalizationService.GetLocalizedText("bugReportFillOutText"), LocalizationService.GetLocalizedText(field));

    static void Tell(string key) => PopupService.Instance?.ShowConfirmationPopup(null, LocalizationService.GetLocalizedText(key));

    /// <summary>The player may have left long before the answer comes.</summary>
    void OnFail()
    {
        if (IsDestroyed) return;
        ShowSending(false);
        Tell("bugReportFailedText");
    }

    void ShowSending(bool sending)
    {
        if (sendButton is not null) sendButton.interactable = !sending;
        loadingCircle?.SetActive(sending);
    }
}
