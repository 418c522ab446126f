using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Server;

/// <summary>A bar with a line that says what it stands for.</summary>
public sealed class AndroidLoadingBarHandler : Component
{
    /// <summary>Shows a share by its fill amount.</summary>
    public Image? progressBarImage;
    public Label? loadingText;

    public void SetProgress(float share)
    {
        if (progressBarImage is not null) progressBarImage.FillAmount = share;
    }

    public void SetLoadingText(string text)
    {
        if (loadingText is not null && loadingText.Text != text) loadingText.Text = text;
    }
}

/// <summary>How far a download has come. The player can do without it at any time.</summary>
public sealed class DLCUI : Popup
{
    public AndroidLoadingBarHandler? slider;
    public LocalizeText? statusText;

    Download? download;
    string total = "";

    /// <param name="status">Key of the text that tells what is fetched.</param>
    public void Init(Download download, string status)
    {
        (this.download, total) = (download, Megabytes(download.Total));
        if (statusText is not null) statusText.Key = status;
        Open(Cancel);
    }

    /// <summary>Of a million bytes, with one decimal; never none.</summary>
    public static string Megabytes(long bytes) => LocalizationService.WriteFraction(Math.Max(.1, bytes / 1e6), "0.0");

    protected override void Tick()
    {
        if (download is null) return;
        slider?.SetProgress(download.Total == 0 ? 1 : (float)download.Received / download.Total);
        slider?.SetLoadingText($"{Megabytes(download.Received)} / {total} MB");
    }

    public void Cancel()
    {
        download?.Cancel();
        Close();
    }
}
