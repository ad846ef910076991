using Game.Instance;
using UpPropertyType = Game.Instance.Release_ComponentInsFailItemView.UpPropertyType;

namespace Game.Military;

/// <summary>The silver store is full: three ways to spend some before the troops' reward brings more, and the reward all the same.</summary>
public sealed class Release_ConsumeCoinMediator : Release_BaseMediator
{
    const int Tip = 2306;

    Release_Label lbl_tip = null!;
    Release_ScrollPanel spl_items = null!;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        Com<Release_Button>("btn_reward").SetClickDelegate(source =>
        {
            Close(source);
            Screen<Release_MilitaryExploitsMediator>()?.RefreshRewardUI(again: true);
            Release_MilitaryExploitsData.Ins.SendMeritInfo();
        });
    }

    /// <summary>Anew each time, as the role's level opens more.</summary>
    public override void UpdateWin()
    {
        if (Row<Release_CurConfigConfigVo>(Tip) is { } row) lbl_tip.Text = row.parameterChinese;
        spl_items.ClearItem();
        foreach (var way in (ReadOnlySpan<UpPropertyType>)[UpPropertyType.GeneralType, UpPropertyType.EquipType, UpPropertyType.RecruitType])
        {
            if (spl_items.AddItem<Release_ComponentInsFailItemView>() is not { } entry) continue;
            entry.isInsType = false;
            entry.RefreshUI((int)way);
            entry.btn_item_icon.SetClickDelegate(source =>
            {
                Close();
                entry.BtnClick(source);
            });
        }
        spl_items.Reposition(true, false);
    }
}
