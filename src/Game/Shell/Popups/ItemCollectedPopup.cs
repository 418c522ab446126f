using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>What the player has just received: gold first, then a row for each stack of items.</summary>
public sealed class ItemCollectedPopup : Component
{
    const float MostRows = 6.5f;   // half a row tells that there is more

    public Label? m_TitleText;

    /// <summary>As high as its rows, within limits.</summary>
    public ScrollView? list;

    /// <summary>The row to copy.</summary>
    public ItemCollectedRow? m_ItemTextTemplate;

    Action? m_Callback;

    /// <param name="message">Empty leaves the title of the template.</param>
    public void Init(string message, int gold, IReadOnlyList<ItemObject>? items, Action? callback)
    {
        m_Callback = callback;
        if (m_TitleText is not null && message != "") m_TitleText.Text = message;
        if (gold > 0) AddRow(Resources.Find<Sprite>("ui/IconGold"), FormattableString.Invariant($"{gold}"));
        foreach (var stack in items ?? [])
        {
            string name = LocalizationService.GetXMLLocalizedText($"ITEM_{stack.ItemID}");
            AddRow(AssetService.Instance?.GetRegularAsset<Sprite>(AssetBundleConstants.ITEMS, stack.GetItem()?.image ?? "error"),
                stack.Quantity > 1 ? $"{name} x {stack.Quantity}" : name);
        }
        FitList((items?.Count ?? 0) + (gold > 0 ? 1 : 0));
        this.TakeKeys(OnClick);
    }

    void FitList(int rows)
    {
        if (m_ItemTextTemplate?.Object is not { Rect: { } row } template || list?.Object.Rect is not { } frame) return;
        frame.Height = Math.Min(rows, MostRows) * (row.Height + 8) - 8;
        template.Destroy();
    }

    void AddRow(Sprite? picture, string text)
    {
        if (m_ItemTextTemplate?.Object.Copy(m_ItemTextTemplate.Object.Parent, active: true).Get<ItemCollectedRow>() is not { } row) return;
        if (row.icon is not null) row.icon.Sprite = picture;
        if (row.text is not null) row.text.Text = text;
    }

    public void OnClick()
    {
        if (PopupService.Instance?.Close(this) == true) m_Callback?.Invoke();
    }
}

public sealed class ItemCollectedRow : Component
{
    public Image? icon;
    public Label? text;
}
