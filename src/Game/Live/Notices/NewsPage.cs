using Fallowmere.Core;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Live;

/// <summary>What the town crier has to say, with a picture. It may lead to a page of the web.</summary>
public sealed class NewsPage : Popup
{
    public Image? imageComp;
    public Label? text;

    /// <summary>There when there is something to follow.</summary>
    public Button? imageButton;

    string m_link = "";

    public void Init(NewsData news, Sprite picture)
    {
        m_link = news.Link;
        if (imageComp is not null) imageComp.Sprite = picture;
        if (text is not null) text.Text = LocalizationService.GetLocalizedText(news.Text);
        imageButton?.Object.SetActive(m_link != "");
        Open();
    }

    /// <summary>Named by the template as a listener. The host takes only addresses of the web.</summary>
    public void OnClick() => GameLoop.Current.Host.OpenUrl(m_link);

    public override void Close() => Finish(NewsPageManager.Forget);
}
