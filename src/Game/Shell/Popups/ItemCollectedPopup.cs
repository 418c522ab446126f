using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>What the player has just received: gems, gold and energy first, then a row for each stack of items.</summary>
public sealed class ItemCollectedPopup : Popup
{
    const float MostRows = 6.5f;   // half a row tells that there is more

    public Label? m_TitleText;

    /// <summary>As high as its rows, within limits.</summary>
    public RowList? list;

    Action? m_Callback;

    /// <param name="message">Empty leaves the title of the template.</param>
    public void Init(string message, int gold, IReadOnlyList<ItemObject>? items, Action? callback, int gems = 0, int energy = 0)
    {
        m_Callback = callback;
        if (m_TitleText is not null && message != "") m_TitleText.Text = message;
        var received = new List<(Sprite? Picture, string Text)>();
        foreach (var (icon, number) in ((string, int)[])[("Gem", gems), ("Gold", gold), ("Energy", energy)])
            if (number > 0) received.Add((Resources.Find<Sprite>("ui/Icon" + icon), FormattableString.Invariant($"{number}")));
        foreach (var stack in items ?? [])
        {
            string name = LocalizationService.GetXMLLocalizedText($"ITEM_{stack.ItemID}");
            received.Add((AssetService.Instance?.GetRegularAsset<Sprite>(AssetBundleConstants.ITEMS, stack.GetItem()?.image ?? "error"),
                stack.Quantity > 1 ? $"{name} x {stack.Quantity}" : name));
        }
        list?.Fill(received, (ItemCollectedRow row, (Sprite? Picture, string Text) stack) => row.Show(stack.Picture, stack.Text));
        if (list is { Object.Rect: { } frame, Rows: [{ Rect: { } first }, ..] }) frame.Height = Math.Min(received.Count, MostRows) * (first.Height + 8) - 8;
        Open();
    }

    public override void Close() => Finish(m_Callback);
}

public sealed class ItemCollectedRow : Component
{
    public Image? icon;
    public Label? text;

    public void Show(Sprite? picture, string words)
    {
        if (icon is not null) icon.Sprite = picture;
        if (text is not null) text.Text = words;
    }
}
