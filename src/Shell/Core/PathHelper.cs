using Engine;
using Game.Enum;

namespace Game.Enum
{
    /// <summary>The kinds of resource; each has a folder of its own.</summary>
    public enum EM_ResPathType
    {
        TextureLogin, TextureHead, TextureBg, TextureUI, Atlas, BmFont, SoundWav, SoundMp3, UiEffect, Effect, ModelFlag, ModelRole, ModelShadow, Fight,
        UiCom, UiPanel, MapJson, MapSmall, MapGround, MapWall, Config, AppSetting, ResFont, ResPrefab, ResDefault, ResTextureLogin, ResVideo,
    }
}

namespace Game.Tool
{
    /// <summary>Names every place where a resource can live.</summary>
    public static class PathHelper
    {
        public const string c_FilePrefix = "file:///";
        const string Root = "AllRes";

        static readonly string[] m_ResPathDic =
        [
            "ab/texture/login", "ab/texture/head", "ab/texture/bg", "ab/texture/ui", "ab/atlas", "ab/bmf", "ab/sound/wav", "ab/sound/mp3",
            "ab/prefabs/effect/uieff", "ab/prefabs/effect", "ab/prefabs/model/flag", "ab/prefabs/model/role", "ab/prefabs/model/shadow", "ab/prefabs/fight",
            "ab/prefabs/ui/com", "ab/prefabs/ui/panel", "ab/map/json", "ab/map/small", "ab/map/ground", "ab/map/wall", "ab/cfg", "ab/setting",
            "font", "prefab", "default", "texture", "video",
        ];

        public static string v_PackagedDataPath => Folders.Packaged + "/" + Root;
        public static string v_WritableDataPath => Folders.Data + "/" + Root;

        public static string PathCombineStream(string path) => Join(v_PackagedDataPath, path);
        public static string PathCombineRes(string path) => Join(v_WritableDataPath, path);
        public static string PathWebRes(string resUrl, string path) => Join(resUrl + Root, path);

        static string Join(string root, string path) => Path.Combine(root, path).Replace('\\', '/');

        public static string GetPathCombineResNotPersistent(string path) => path.Replace(Slashes(v_WritableDataPath) + "/", "");
        public static string AddFilePro(string path) => path.Contains(c_FilePrefix) ? path : c_FilePrefix + path;

        static string Slashes(string path) => path.Replace('\\', '/');

        public static string GetResPath(EM_ResPathType kind, string name)
        {
            if ((uint)kind < m_ResPathDic.Length) return m_ResPathDic[(int)kind] + "/" + name;
            Log.Error("没有找到资源类型对应的目录");
            return "";
        }

        public static string GetMediatorName(string name) => name;

        public static bool CheckFilePath(string filePath)
        {
            var folder = filePath[..filePath.LastIndexOf('/')];
            if (Directory.Exists(folder)) return true;
            Directory.CreateDirectory(folder);
            return false;
        }
    }
}
