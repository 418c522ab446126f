using Fallowmere.Core;

namespace Fallowmere.Vn;

/// <summary>Date and time at the moment when it comes up. It does not follow the clock.</summary>
public sealed class VNDateTimeUI : Component
{
    public Label? timeTxt, dateTxt;

    protected override void OnActivated()
    {
        if (TimeDataContainer.Instance?.CurrentDateTime is not { } now) return;
        if (timeTxt is not null) timeTxt.Text = now.GetTimeString(useMilitary: false);
        if (dateTxt is not null) dateTxt.Text = $"{now.GetMonthPlain()} {now.GetCurrentDayString()} {now.GetDayPlain()}";
    }
}
