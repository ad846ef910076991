using System.Numerics;

namespace Game.Building;

/// <summary>The steps by which a building is extended, and what each brings.</summary>
public sealed class Release_BuildingExtendMediator : Release_BaseMediator
{
    const int Frame = 100, Narrowest = 450, BelowText = 20, Foot = 10;

    Release_Sprite sp_bg = null!;
    Release_Button btn_close = null!, btn_extend = null!;
    Release_Table tb_building_extend = null!;
    Release_GameObject go_title = null!, go_content = null!, go_button = null!;
    Release_Label lbl_content = null!, lbl_extend = null!;
    Release_BuildingVo? currentBuildingVo;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        btn_close.SetClickDelegate(Close);
        btn_extend.SetClickDelegate(ExtendBtnClick);
    }

    protected override void FirstOpen()
    {
        currentBuildingVo = null;
        Release_BuildingData.Ins.updateBuildingDelegate += UpdateBuilding;
    }

    void UpdateBuilding(int buildingId)
    {
        if (IsOpen && buildingId == currentBuildingVo?.id) UpdateBuildingExtendInfo();
    }

    void ExtendBtnClick(Release_Button source)
    {
        if (currentBuildingVo is { } vo && vo.CanExtend()) Release_BuildingData.Ins.SendExtBuild(vo.id);
        else
        {
            Close();
            currentBuildingVo = null;
        }
    }

    public void Show(Release_BuildingVo building)
    {
        Open();
        currentBuildingVo = building;
        UpdateBuildingExtendInfo();
    }

    public void UpdateBuildingExtendInfo()
    {
        if (currentBuildingVo is not { configVo: { } row } vo) return;
        var lines = new List<string>();
        for (var i = 0; i < row.technologyList.Count; i++)
        {
            if (Row<Release_BuildingTechnologyConfigVo>(row.technologyList[i]) is not { } technology) continue;
            var (condition, colour) = i < vo.extLevel ? (Text(524), "fdc500")
                : i < row.extendBuildingLevelList.Count ? (Text(525) + row.extendBuildingLevelList[i], "AAB5D2")
                : i < row.extendPlayerLevelList.Count ? (Text(526) + row.extendPlayerLevelList[i], "AAB5D2") : ("", "");
            if (condition != "") lines.Add(Release_Const.GetColorString($"{technology.effectc}  ({condition})", colour));
        }
        lbl_content.Text = string.Join('\n', lines);
        lbl_extend.Text = Text(vo.CanExtend() ? 435 : 1);
        RePosition();
    }

    /// <summary>Makes the window as large as its text.</summary>
    void RePosition()
    {
        var text = lbl_content.uiLabel.PrintedSize;
        go_content.GetWidget()!.Height = (int)text.Y + BelowText;
        lbl_content.Position = new(-text.X / 2, lbl_content.Position.Y);
        tb_building_extend.Reposition();
        Release_GameObject[] parts = [go_title, go_content, go_button];
        sp_bg.Size = new(Math.Max(Narrowest, text.X + Frame), parts.Sum(static part => part.GetWidget()!.Height) + Foot);
        btn_close.Position = sp_bg.Size / 2 - new Vector2(24);
    }
}
