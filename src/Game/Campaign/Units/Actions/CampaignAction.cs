namespace Fallowmere.Campaign;

/// <summary>
/// Something that a unit can do in its turn. It belongs to that unit and is used again and again. What happens is written in
/// <see cref="Perform"/>; when that is over, however it went, the action is complete and the battle goes on.
/// </summary>
public abstract class CampaignAction
{
    /// <summary>Who does it. The spawner sets it.</summary>
    public CampaignCharacterController Source = null!;
    public CampaignCharacterController? Target { get; set; }

    public string Name = "", LimitBreakName = "";

    /// <summary>The line that tells it: "$u" does something to "$t".</summary>
    public string ActionString = "";

    public int Cooldown, CurrentCooldown, ChargeIncrease;
    public int CurrentSelectWeight, WeightIncrease, ResetSelectionWeight;

    /// <summary>For the action alone: what to summon, or that an attack grows.</summary>
    public string Attribute = "";

    /// <summary>The player has chosen it while the limit break was on.</summary>
    public bool limitBreakMode;

    /// <summary>The next use is a limit break, whatever the rules say.</summary>
    public bool forcedUltimate;

    /// <summary>This use is one.</summary>
    protected bool isLimitBreak;

    /// <summary>May be swapped for another to hold the battle: it goes on when the first one is raised.</summary>
    public ActionCompleteEvent OnActionCompleteEvent = new();

    protected CampaignController Battle => Source.Battle;
    protected CampaignCharacterData Stats => Source.CharacterData;

    /// <summary>The squire is strong enough for it.</summary>
    public virtual bool IsUltimateUnlocked => false;

    public virtual bool IsReady(bool isLimitBreak) => CurrentCooldown <= 0 && (!isLimitBreak || IsUltimateUnlocked);

    /// <summary>Of an enemy: whether it can be used so many turns from now.</summary>
    /// <param name="before">What those on its side will have done by then.</param>
    public virtual bool WillBeReady(int turns, List<CampaignAction> before) => CurrentCooldown <= turns;

    public void Do()
    {
        CurrentCooldown = Cooldown;
        Source.CurrentCampaignAction = this;
        isLimitBreak = forcedUltimate || limitBreakMode && IsUltimateUnlocked && Stats.Charge >= Stats.MaxCharge;
        Battle.StartRoutine(Run());
    }

    IEnumerator<Wait> Run()
    {
        yield return Wait.For(Battle.StartRoutine(Perform()));   // a routine of its own: an error ends only that one
        forcedUltimate = false;
        OnActionCompleteEvent.Invoke(Outcome);
    }

    protected abstract IEnumerator<Wait> Perform();

    /// <summary>What is told when it is complete.</summary>
    protected virtual object?[] Outcome => [this];

    protected void PrintActionString()
    {
        string text = ActionString.Replace("$u", Source.CharacterData.AltName);
        if (Target is not null) text = text.Replace("$t", Target.CharacterData.AltName);
        Battle.m_CampaignUIController?.ShowReport(text);
    }

    protected List<CampaignCharacterController> Friends => Battle.GetCharactersOfSide(Source.BattleSide);
    protected List<CampaignCharacterController> Foes => Battle.GetCharactersOfSide(Source.GetOppositeSide);

    /// <summary>A limit break spends the charge, anything else adds to it.</summary>
    protected void Charge()
    {
        if (isLimitBreak) Source.SetCharge(0);
        else Source.AddCharge(ChargeIncrease);
    }

    protected void Apply(CampaignCharacterController unit, StatusEffect status, float value1 = 0, float value2 = 0, int duration = 0,
        StatusEffectObject.DisplayNumberType number = StatusEffectObject.DisplayNumberType.None) => unit.ApplyStatusEffect(new()
    {
        effectType = 3, stat = (int)status, value1 = value1, value2 = value2, duration = duration, sourceID = Source.EntityID, displayNumberType = (int)number,
    });

    protected bool Banter(string id) => Battle.banterSystem?.PlayGenericBanter(id) ?? false;
}
