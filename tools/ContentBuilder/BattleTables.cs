/*
 * Reads each battle table into the record type that its root element names, then checks that the
 * set is complete and that the waves of the stages can be laid out. Read must go through the
 * sources first, because it fills the list that the wave checks walk. Mistakes go to the report,
 * and the check carries on with the next table.
 */
using Fallowmere.Campaign;
using Fallowmere.Core;

namespace Fallowmere.ContentBuilder;

/// <summary>Whether the tables of the battles are whole. What they name is checked with all other names.</summary>
public sealed class BattleTables(IReadOnlyList<Source> sources, Report report)
{
    const int Places = 4;

    public static readonly Type[] Records =
    [
        typeof(MobData), typeof(MobVoiceData), typeof(SkillSetData), typeof(RPGActions), typeof(StatusEffectData), typeof(CampaignStage), typeof(DialogueData),
        typeof(BanterData), typeof(CampaignMapTalkData),
    ];

    readonly List<(Source Source, object Record)> tables = [];

    public void Check()
    {
        if (sources.Count == 0) return;   // a game without battles
        foreach (var source in sources) Read(source);
        for (int stage = 0; stage < CampaignMapDataParser.StageCount; stage++) Demand($"Campaign{stage}");
        // Stages are demanded one by one above, by number, and dialogues are not demanded at all.
        foreach (var record in Records.Except([typeof(CampaignStage), typeof(DialogueData)])) Demand(record.Name);
        foreach (var (source, record) in tables)
            if (record is CampaignStage { waves: var waves })
                foreach (var wave in waves)
                {
                    if (wave.units.Count != Places) report.Error(source.Name, 1, $"a wave has {wave.units.Count} units: there are {Places} places, and 0 leaves one empty");
                    // An empty list passes this test too, so a wave with no units gets both
                    // errors.
                    if (wave.units.TrueForAll(unit => unit.mobID == 0)) report.Error(source.Name, 1, "a wave without enemies");
                }

        void Demand(string table)
        {
            // Goes by file name, so a table that is there but cannot be read is not also called
            // missing.
            if (!sources.Any(source => source.BareName == table)) report.Error(sources[0].Folder, 1, $"there is no table {table}");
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
}
