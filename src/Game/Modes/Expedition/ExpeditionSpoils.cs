using Game.Building;

namespace Game.Expedition;

/// <summary>What duels with other lords bring: the windows promise it and the realm pays it by the same reckoning.</summary>
/// <param name="Books">Multiplies the strategy books that strong opponents bring, from <paramref name="BooksLevel"/> on; 1 when that art isn't learnt.</param>
/// <param name="Times">Multiplies the first reward of this very fight.</param>
public readonly record struct ExpeditionSpoils(float Books, int BooksLevel, int Times)
{
    public const int Field = 600001, LevelUnit = 3601, Prestige = 1000009;

    public static ExpeditionSpoils Of(Release_BuildingTechnologyConfigVo? books, int times) =>
        new(books == null ? 1 : GameUtil.FloatParse(books.value2), books == null ? 0 : GameUtil.IntParse(books.value1), Math.Max(1, times));

    float BooksFrom(int level) => level >= BooksLevel ? Books : 1;

    /// <summary>What a victory over somebody brings: strategy books, and the more prestige the higher he stands.</summary>
    public (int Id, float Count)[] OfVictory(Release_ExpeditionConfigVo? row, Release_ExpeditionFieldConfigVo? field, int levelUnit, int opponent, int own)
    {
        if (row is not { itemIdList: [var first, var second], numberList: [var books, var prestige] }) return [];
        var above = field == null || levelUnit <= 0 ? 0 : (int)Math.Ceiling((float)Math.Max(0, opponent - own) / levelUnit * field.details);
        return [(first, books * BooksFrom(opponent) * Times), (second, prestige + above)];
    }

    /// <summary>What holding out against a challenger brings. The first part is for those who haven't earned it too often today.</summary>
    public (int Id, float Count)[] OfDefence(Release_ExpeditionFieldConfigVo? field, int opponent) =>
        field?.fightreward.Split(';').Select(static part => Cells.Ints(part, '|')).ToArray() is [[var first, var books], [var second, var prestige]]
            ? [(first, books * BooksFrom(opponent)), (second, prestige)] : [];
}
