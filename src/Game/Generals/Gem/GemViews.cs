using System.Globalization;

namespace Game.Gem;

/// <summary>A gem in a list, dark while the player has none.</summary>
public sealed class Release_ComponentGemView : Release_BaseComponentView
{
    static readonly Color s_none = new(0.5f, 0.5f, 0.5f);

    public Release_Checkbox cb_gem = null!;
    Release_Sprite sp_gem_border = null!, sp_gem_image = null!;
    Release_Label lbl_gem_num = null!, lbl_gem_lv = null!;
    Release_GameObject go_full = null!;
    public BGemVo? gemVo;

    public override void GetCom() => panel!.Fill(this);

    public void UpdateInfo()
    {
        if (gemVo is not { configVo: { } row } gem) return;
        lbl_gem_num.Text = $"{gem.Count}";
        go_full.SetActive(gem.Count > 0 && gem.Count >= row.maxquantity);
        foreach (var sprite in (ReadOnlySpan<Release_Sprite>)[sp_gem_border, sp_gem_image]) sprite.SetSpriteColor(gem.Count > 0 ? Color.White : s_none);
        sp_gem_border.SetSpriteName(Item.Release_ComponentItemView.Frame + (int)row.eGemRare);
        sp_gem_image.SetSpriteName(row.gemicon);
        lbl_gem_lv.Text = $"{row.gemlevel}";
    }

    /// <summary>Changes the number that is shown, before the true one is known.</summary>
    public void Count(int change) => lbl_gem_num.Text = $"{GameUtil.IntParse(lbl_gem_num.Text) + change}";
}

/// <summary>What a gem gives to the general who wears it.</summary>
public sealed class Release_ComponentGemAttributeView : Release_BaseComponentView
{
    const string Better = "2af00f", Share = "fdc500", Plain = "bebeb7";

    Release_Label lbl_gem_name = null!, lbl_gem_atk = null!, lbl_gem_def = null!, lbl_gem_hp = null!, lbl_gem_brave = null!, lbl_gem_contest = null!;
    Release_Sprite sp_gem_flag = null!;

    public override void GetCom() => panel!.Fill(this);

    public void ShowGemInfo(int gemId, bool isAfter)
    {
        SetActive(false);
        if (Row<Release_GemConfigVo>(gemId) is not { } row) return;
        lbl_gem_name.Text = row.nameChinese;
        foreach (var (label, value) in (ReadOnlySpan<(Release_Label, int)>)
            [(lbl_gem_atk, row.atk), (lbl_gem_def, row.def), (lbl_gem_hp, row.hp), (lbl_gem_brave, row.brave)])
        {
            label.Text = isAfter ? Release_Const.GetColorString($"{value}", Better) : $"{value}";
        }
        ShowFlag(sp_gem_flag, row);
        lbl_gem_contest.Text = Contest(row) ?? "";
        SetActive(true);
    }

    /// <summary>The word of the army flag that a gem belongs to; the lowest has none.</summary>
    internal static void ShowFlag(Release_Sprite word, Release_GemConfigVo row)
    {
        var shown = (EGemFlagType)row.flaglevel is >= EGemFlagType.大将旗 and <= EGemFlagType.皇旗;
        word.SetActive(shown);
        if (shown) word.SetSpriteName("word_bs_0003_0" + (5 - row.flaglevel));
    }

    /// <summary>What a gem adds in fights for towns.</summary>
    internal static string? Contest(Release_GemConfigVo row)
    {
        if (row.contestUpList is not [var attack, var defense]) return null;
        return Release_Const.GetColorString(Text(466) + Percent(attack) + Text(467) + Percent(defense), Plain);

        static string Percent(float share) => Release_Const.GetColorString((share * 100).ToString("G7", CultureInfo.InvariantCulture) + "%", Share);
    }
}
