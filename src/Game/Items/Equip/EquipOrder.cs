using Game.Equip;
using Game.General;

public static partial class SortUtil
{
    /// <summary>Just forged first, then what is worn, then the better one.</summary>
    public static int CompareEquipVo(Release_EquipVo a, Release_EquipVo b) => Chain(
        First(a.isNew, b.isNew), First(a.IsWorn, b.IsWorn), (b.configVo?.quality ?? 0).CompareTo(a.configVo?.quality ?? 0),
        (b.messageVo?.level ?? 0).CompareTo(a.messageVo?.level ?? 0), (b.messageVo?.strengthenLevel ?? 0).CompareTo(a.messageVo?.strengthenLevel ?? 0),
        WearerRarity(b).CompareTo(WearerRarity(a)), (a.messageVo?.equipid ?? 0).CompareTo(b.messageVo?.equipid ?? 0), a.id.CompareTo(b.id));

    static int WearerRarity(Release_EquipVo piece) =>
        piece.IsWorn ? (int)(Release_GeneralData.Ins.GetGeneral(piece.messageVo!.generalsType)?.configVo?.eGeneralRare ?? 0) : 0;

    public static void Sort(List<Release_EquipVo> list) => list.Sort(CompareEquipVo);
}
