using Fallowmere.Campaign;
using Fallowmere.Core;

namespace Fallowmere.ContentBuilder;

/// <summary>The tables of the battles name each other's rows. A name without a row would leave a gap in the field, or a unit that does nothing.</summary>
public sealed class BattleTables(IReadOnlyList<Source> sources, Report report)
{
    const int Places = 4;

    static readonly Type[] Records =
    [
        typeof(MobData), typeof(MobVoiceData), typeof(SkillSetData), typeof(RPGActions), typeof(StatusEffectData), typeof(CampaignStage), typeof(DialogueData),
        typeof(BanterData), typeof(CampaignMapTalkData),
    ];

    readonly List<(Source Source, object Record)> tables = [];

    public void Check()
    {
        if (sources.Count == 0) return;   // a game without battles
        foreach (var source in sources) Read(source);
        if (Find<MobData>() is not { } mobs || Find<SkillSetData>() is not { } skills || Find<RPGActions>() is not { } actions || Find<MobVoiceData>() is not { } voices) return;

        foreach (var mob in mobs.Record.mobs)
        {
            string row = $"<Mob id=\"{mob.id}\"";
            Demand(skills.Record.Get(mob.skillSet), mobs.Source, row, $"no skill set '{mob.skillSet}'");
            Demand(voices.Record.GetGroup(mob.voice), mobs.Source, row, $"no voice '{mob.voice}'");
        }
        foreach (var skill in skills.Record.skillsets.SelectMany(set => set.actions))
        {
            Demand(actions.Record.Get(skill.key), skills.Source, $"key=\"{skill.key}\"", $"no action '{skill.key}'");
            if (skill.key != "Summon") continue;
            foreach (int id in new SummonAction { Attribute = skill.attribute }.MobIDs) DemandMob(id, skills.Source, skill.attribute);
        }
        for (int stage = 0; stage < CampaignMapDataParser.StageCount; stage++)
            if (!tables.Exists(table => table.Source.BareName == $"Campaign{stage}")) report.Error(mobs.Source.Name, 1, $"there is no table Campaign{stage}");
        foreach (var (source, record) in tables)
        {
            if (record is CampaignStage { waves: var waves })
                foreach (var wave in waves)
                {
                    if (wave.units.Count != Places) report.Error(source.Name, 1, $"a wave has {wave.units.Count} units: there are {Places} places, and 0 leaves one empty");
                    if (wave.units.TrueForAll(unit => unit.mobID == 0)) report.Error(source.Name, 1, "a wave without enemies");
                    foreach (var unit in wave.units) DemandMob(unit.mobID, source, $"mobID=\"{unit.mobID}\"");
                }
            var lines = record switch
            {
                DialogueData data => data.dialogueSets.SelectMany(set => set.dialogues),
                BanterData data => data.banterGroups.SelectMany(group => group.starterDialogues.Concat(group.responseDialogues)),
                _ => [],
            };
            foreach (var line in lines)
                Demand(mobs.Record.mobs.Find(mob => mob.name == line.speaker), source, $"va=\"{line.va}\"", $"no unit '{line.speaker}' to say it");
        }

        void DemandMob(int id, Source source, string at)
        {
            if (id != 0) Demand(mobs.Record.mobs.Find(mob => mob.id == id), source, at, $"no mob {id}");
        }
    }

    void Read(Source source)
    {
        try
        {
            string root = System.Xml.Linq.XElement.Parse(source.Text).Name.LocalName;
            var record = Array.Find(Records, record => record.Name == root) ?? throw new FormatException($"'{root}' is no table of the battles");
            tables.Add((source, TableReader.Read(record, source.Text)));
        }
        catch (Exception error)
        {
            report.Error(source.Name, (error as TableException)?.Line ?? (error as System.Xml.XmlException)?.LineNumber ?? 1, (error as TableException)?.Problem ?? error.Message);
        }
    }

    (Source Source, T Record)? Find<T>() where T : class
    {
        foreach (var (source, record) in tables)
            if (record is T found) return (source, found);
        report.Error("tables/Campaign", 1, $"there is no {typeof(T).Name}");
        return null;
    }

    /// <param name="at">What stands in the line at fault.</param>
    void Demand(object? found, Source source, string at, string problem)
    {
        if (found is null) report.Error(source.Name, source.Text[..Math.Max(0, source.Text.IndexOf(at, StringComparison.Ordinal))].Count(letter => letter == '\n') + 1, problem);
    }
}
