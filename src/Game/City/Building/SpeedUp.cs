using Game.Vip;

namespace Game.Building;

/// <summary>A way to shorten a construction: a hammer, or gold with a count of -1.</summary>
public sealed class AccelerateItem
{
    public int GoodsId, ItemNum = -1, AccelerateTime = -1;
    public string PictureName = "";
    public string ItemNumToString => ItemNum < 0 ? "" : ItemNum.ToString();
}

/// <summary>Picks the hammer that suits the time left: the largest that is used up whole, else a larger one, else gold.</summary>
public sealed class AccelerateSelectUseTool
{
    static AccelerateSelectUseTool? s_ins;
    public static AccelerateSelectUseTool Ins => s_ins ??= new();

    readonly List<AccelerateItem> m_Hammers =
    [
        Hammer(ESpeedUpType.LowHammer, "icon_zc_0005_01"),
        Hammer(ESpeedUpType.InHammer, "icon_zc_0005_02"),
        Hammer(ESpeedUpType.HighHammer, "icon_zc_0005_03"),
    ];
    readonly AccelerateItem m_Gold = new() { GoodsId = ESpeedUpType.Gold, PictureName = "icon_zc_0006_01" };

    static AccelerateItem Hammer(int id, string picture)
    {
        var seconds = GameUtil.IntParse(Row<Release_ItemConfigVo>(id)?.param1 ?? "");
        return new() { GoodsId = id, ItemNum = 0, AccelerateTime = seconds, PictureName = picture };
    }

    public AccelerateItem GetApplayAccelerate(float residueTime)
    {
        var best = m_Hammers.FindLastIndex(hammer => hammer == m_Hammers[0] || GetAcceleratePracticalTime(residueTime, hammer.GoodsId) > hammer.AccelerateTime);
        for (var i = best; i >= 0; i--) if (JudgeIsHaveGoods(m_Hammers[i])) return m_Hammers[i];
        for (var i = best + 1; i < m_Hammers.Count; i++) if (JudgeIsHaveGoods(m_Hammers[i])) return m_Hammers[i];
        return m_Gold;
    }

    /// <summary>The time left beyond what the player's VIP level adds to a hammer.</summary>
    public static float GetAcceleratePracticalTime(float residueTime, int hammerId)
    {
        if (hammerId is not (ESpeedUpType.LowHammer or ESpeedUpType.InHammer or ESpeedUpType.HighHammer)) Log.Error("没有此类型的加速锤");
        var vip = Row<Release_VipConfigVo>(Role?.vipLevel ?? 0);
        return residueTime - hammerId switch
        {
            ESpeedUpType.LowHammer => vip?.acc_time ?? 0,
            ESpeedUpType.InHammer => vip?.acc_intermediate ?? 0,
            ESpeedUpType.HighHammer => vip?.acc_senior ?? 0,
            _ => 0,
        };
    }

    static bool JudgeIsHaveGoods(AccelerateItem item) => (item.ItemNum = Release_ItemData.g_Ins.GetItemCount(item.GoodsId)) > 0;
}
