using System.Numerics;
using Game.Arena;
using Game.General;

namespace Game.Rank;

/// <summary>A row of a board: a lord, or one of his generals.</summary>
public sealed class Release_ComponetRankView : Release_BaseComponentView
{
    const int None = 154, FirstArmy = 148, Medals = 3;

    static readonly Vector2 s_seal = new(40, 40), s_plate = new(140, 32);

    Release_Sprite sp_icon_bg = null!, sp_index_icon = null!, sp_nation_icon = null!;
    Release_Label lbl_index = null!, lbl_name = null!, lbl_nation_name = null!, lbl_level = null!, lbl_office = null!;

    public Release_RankMessageVo? curRankMessageVo { get; private set; }

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        Com<Release_Button>("btn_look").SetClickDelegate(_ =>
        {
            if (curRankMessageVo is { } row) Release_RoleData.Ins.SendGetRoleDetail(row.roleid, Release_RoleData.Ins.GetCurServer()?.serverAreaId ?? 0);
        });
    }

    public void RefreshUI(bool isShow, Release_RankMessageVo? row, int type, int myRank)
    {
        SetActive(isShow);
        if (!isShow || row == null) return;
        curRankMessageVo = row;
        sp_icon_bg.SetActive(row.rank == myRank);
        sp_index_icon.SetActive(row.rank < Medals);
        lbl_index.SetActive(row.rank >= Medals);
        if (row.rank < Medals) sp_index_icon.SetSpriteName($"word_ph_000{row.rank + 1}_01");
        else lbl_index.Text = (row.rank + 1).ToString();
        (lbl_name.Text, lbl_level.Text) = (row.name, row.leaderfp.ToString());
        if (type == (int)RankTagType.GeneralMilitalyType) ShowGeneral(row);
        else ShowLord(row, (RankTagType)type);
    }

    void ShowLord(Release_RankMessageVo row, RankTagType type)
    {
        ShowIcon(s_seal, row.camp is >= 1 and <= 3 ? $"icon_ph_000{row.camp}_01" : "");
        if (row.camp is >= 1 and <= 3) lbl_nation_name.Text = Text(None + row.camp);
        else lbl_name.Text = lbl_nation_name.Text = lbl_level.Text = lbl_office.Text = Text(None);
        var value = type switch
        {
            RankTagType.MyRankType or RankTagType.LevelRankType => row.level.ToString(),
            RankTagType.MyMilitalyType or RankTagType.BattleEffectRankType => row.fp.ToString(),
            RankTagType.UnifyStateType => Row<Release_InstanceMainTaskConfigVo>(row.maintaskid)?.nameChinese ?? Text(None),
            RankTagType.BattleEffectUpRankType => row.fdAddition.ToString(),
            RankTagType.KillEnemyRankType => row.killEnemyCount.ToString(),
            RankTagType.ScoreRankType => row.score.ToString(),
            _ => null,
        };
        if (value != null) lbl_level.Text = value;
        lbl_office.Text = Release_Language.GetEOfficialPositionDesc((EOfficialPosition)row.offece);
    }

    void ShowGeneral(Release_RankMessageVo row)
    {
        var general = Row<Release_LeaderConfigVo>(row.leaderid);
        ShowIcon(s_plate, general == null ? "" : $"ui_ph_0003_0{general.quality}");
        lbl_nation_name.Text = general?.nameChinese ?? Text(None);
        if (general is { job: >= 1 and <= 5 }) lbl_office.Text = Text(FirstArmy + general.job);
    }

    /// <summary>A general's name stands on his plate; a camp's is cut into its seal.</summary>
    void ShowIcon(Vector2 size, string sprite)
    {
        sp_nation_icon.SetSpriteName(sprite);
        sp_nation_icon.Size = size;
        lbl_nation_name.SetActive(size != s_seal || sprite == "");
    }
}
