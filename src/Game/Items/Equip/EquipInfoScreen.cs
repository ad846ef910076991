using System.Numerics;
using Game.Assistant;
using Game.General;

namespace Game.Equip;

/// <summary>What a piece is worth, alone and in a suit; for one that a general wears also what can be done with it.</summary>
public sealed class Release_EquipInfoMediator : Release_BaseMediator, IItemInfoScreen
{
    const int BORDER_HEIGHT_MARGIN = 50;

    static readonly (string Label, int Text)[] s_captions =
    [
        ("lbl_d_starlevel", 677), ("lbl_d_arr", 678), ("lbl_d_catk", 671), ("lbl_d_cdef", 672), ("lbl_d_chp", 673), ("lbl_d_narr", 679),
        ("lbl_d_natk", 671), ("lbl_d_ndef", 672), ("lbl_d_nhp", 673), ("lbl_d_out", 680), ("lbl_d_change", 681), ("lbl_d_upgrade", 682),
    ];

    Release_Sprite sp_border = null!, sp_equip_border = null!, sp_equip_icon = null!;
    Release_Table tbl_equip_info = null!;
    Release_GameObject go_equip_info = null!, go_equip_attribute = null!, go_equip_suit = null!, go_equip_buttons = null!;
    Release_Label lbl_equip_name = null!, lbl_equip_type = null!, lbl_equip_atk = null!, lbl_equip_def = null!, lbl_equip_hp = null!,
        lbl_suit_desc = null!, lbl_suit_atk = null!, lbl_suit_def = null!, lbl_suit_hp = null!, lbl_suit_contest_up = null!;
    Release_Grid grid_equip_star = null!;
    Release_Button btn_equip_out = null!, btn_equip_change = null!, btn_equip_upgrade = null!;

    Release_Sprite[] starArr = [];
    int curGeneralType, borderHeight;
    Release_EquipVo? curEquipVo;

    /// <summary>The piece that the player wants to better; the smithy takes it over when it opens.</summary>
    public Release_EquipVo? CurSelectEquipVo { get; set; }

    public Vector2 BtnUpGrade => btn_equip_upgrade == null ? default : Guidance.GetGoPos(btn_equip_upgrade.Go);

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        mRelease_Panel!.SetTexts(s_captions);
        starArr = [.. Enumerable.Range(1, 5).Select(i => Com<Release_Sprite>($"sp_equip_star_0{i}"))];
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        btn_equip_out.SetClickDelegate(_ => TakeOff());
        btn_equip_change.SetClickDelegate(_ => Change());
        btn_equip_upgrade.SetClickDelegate(_ => Upgrade());
    }

    public override void Open()
    {
        (borderHeight, curGeneralType, curEquipVo) = (0, 0, null);
        base.Open();
    }

    public override void SetDepthOffset(int offset) => base.SetDepthOffset(Math.Max(offset, IItemInfoScreen.AboveWindows));

    protected override void Destory() => (borderHeight, curEquipVo) = (0, null);

    // ---- what it shows ----------------------------------------------------------------------------------------

    public void OpenUI(int id) => ShowEquipInfo(Row<Release_EquipConfigVo>(id));

    public void ShowEquipInfo(Release_EquipVo? equipVo)
    {
        if (equipVo is { configVo: { } row, messageVo: { } record }) Show(row, equipVo.Name, equipVo.Stars, new(record.atk, record.def, record.hp));
    }

    public void ShowEquipInfo(Release_EquipConfigVo? configVo)
    {
        if (configVo != null) Show(configVo, configVo.nameChinese, 1, new(configVo.atk, configVo.def, configVo.hp));
    }

    /// <summary>A piece that somebody else owns.</summary>
    public void ShowEquipInfo(Release_EquipMessageVo? equipMessageVo)
    {
        if (equipMessageVo == null) return;
        var piece = new Release_EquipVo(equipMessageVo.id, equipMessageVo);
        piece.UpdateInfo();
        ShowEquipInfo(piece);
    }

    public void ShowGeneralEquipInfo(int generalType, Release_EquipVo? equipVo)
    {
        if (generalType == 0 || equipVo == null) return;
        ShowEquipInfo(equipVo);
        if (!IsOpen) return;
        AddSection(go_equip_buttons);
        Fit();
        (curGeneralType, curEquipVo) = (generalType, equipVo);
        btn_equip_change.SetSpriteName(CanChange ? "ui_button_jade" : "ui_button_jade_disabled"); // a click still says why
    }

    void Show(Release_EquipConfigVo row, string name, int stars, Smithing.Stats stats)
    {
        Open();
        if (!IsOpen) return;
        AddSection(go_equip_info);
        sp_equip_border.SetSpriteName(Release_ComponentItemView.Frame + row.quality);
        sp_equip_icon.SetSpriteName(row.icon);
        lbl_equip_name.Text = name;
        lbl_equip_name.SetColor(Release_Const.GetRareColor(row.eEquipRare));
        lbl_equip_type.Text = Release_EquipData.GetTypeDesc(row);
        Release_EquipData.SetStar(starArr, grid_equip_star, stars);
        AddSection(go_equip_attribute);
        (lbl_equip_atk.Text, lbl_equip_def.Text, lbl_equip_hp.Text) = ($"{stats.Attack}", $"{stats.Defense}", $"{stats.Hp}");
        go_equip_suit.SetActive(false);
        if (Release_EquipData.GetEquipSuit(row.quality, stars) is { } suit)
        {
            AddSection(go_equip_suit);
            (lbl_suit_desc.Text, lbl_suit_atk.Text, lbl_suit_def.Text, lbl_suit_hp.Text) = (suit.desc, $"{suit.atk}", $"{suit.def}", $"{suit.hp}");
            lbl_suit_contest_up.Text = Text(284, suit.contestup);
        }
        go_equip_buttons.SetActive(false);
        Fit();
    }

    void AddSection(Release_GameObject section)
    {
        section.SetActive(true);
        borderHeight += (int)section.GetWidget()!.Height;
    }

    void Fit()
    {
        sp_border.GetWidget()!.Height = borderHeight + BORDER_HEIGHT_MARGIN;
        tbl_equip_info.Reposition();
    }

    // ---- what can be done with a worn piece -------------------------------------------------------------------

    void TakeOff()
    {
        var (general, piece) = (curGeneralType, curEquipVo);
        Close();
        if (general != 0 && piece != null) Release_GeneralData.Ins.SendGeneralEquipOut(general, piece.id);
        else MediatorMgr.g_Ins.OpenTipsMediator(282);
    }

    bool CanChange => curEquipVo is { configVo: { } row } && Release_EquipData.Ins.IsHadEquipCanDress(curGeneralType, row.eEquipType);

    void Change()
    {
        if (!CanChange)
        {
            MediatorMgr.g_Ins.OpenTipsMediator(283);
            return;
        }
        var (general, kind) = (curGeneralType, curEquipVo!.configVo!.eEquipType);
        Close();
        Screen<Release_GeneralEquipInMediator>()?.ShowEquipList(general, kind);
    }

    void Upgrade()
    {
        var piece = curGeneralType == 0 ? null : curEquipVo;
        Close();
        if (piece == null) MediatorMgr.g_Ins.OpenTipsMediator(282);
        else
        {
            CurSelectEquipVo = piece;
            var back = Screen<Release_GeneralInfoMediator>() is { IsOpen: true } general ? general.MakeWay() : null;
            Screen<Release_EquipMediator>()?.Open(back);
        }
        Guidance.CheckAssistantStep(AssistantStepTypes.WeaponInfo_Upgrade);
    }
}
