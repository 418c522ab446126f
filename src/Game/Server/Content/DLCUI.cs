using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Server;

/// <summary>How far a download has come. The player can do without it at any time.</summary>
public sealed class DLCUI : Popup
{
    /// <summary>Shows a share by its fill amount.</summary>
    public Image? progressBarImage;
    public Label? loadingText;

    Download? download;
    string total = "", shown = "";

    public void Init(Download download)
    {
        (this.download, total) = (download, Megabytes(download.Total));
        Open(Cancel);
    }

    /// <summary>Of a million bytes, with one decimal; never none.</summary>
    public static string Megabytes(long bytes) => Math.Max(.1, bytes / 1e6).ToString("0.0", CultureInfo.InvariantCulture);

    protected override void Tick()
    {
        if (download is null) return;
        if (progressBarImage is not null) progressBarImage.FillAmount = download.Total == 0 ? 1 : (float)download.Received / download.Total;
        string received = Megabytes(download.Received);
        if (received == shown || loadingText is null) return;
        shown = received;
        loadingText.Text = $"{received} / {total} MB";
    }

    public void Cancel()
    {
        download?.Cancel();
        Close();
    }
}
