using System.Text.RegularExpressions;
using Fallowmere.Core;
using KRVBase;

namespace Fallowmere.Shell;

/// <summary>The player tells what went wrong. The report takes the game's messages and saves along.</summary>
public sealed partial class BugReportController : Popup
{
    public Button? sendButton;
    public TextEntry? nameInput, emailInput, messageInput;

    /// <summary>Seen while a report is on its way.</summary>
    public SceneObject? loadingCircle;

    protected override void OnStarted()
    {
        Open();
        ShowSending(false);
    }

    /// <summary>Bars part the pieces of a report.</summary>
    static string CleanString(TextEntry? input) => input?.Text.Replace("|", "").Trim() ?? "";

    public void ReportBug()
    {
        string name = CleanString(nameInput), email = CleanString(emailInput), message = CleanString(messageInput);
        if (name == "") Miss("bugReportNameText");
        else if (email == "") Miss("bugReportEmailText");
        else if (message == "") Miss("bugReportMessageText");
        else if (!IsValidEmail(email)) Tell("bugReportValidEmailText");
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
