using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>Skia's calls for many triangles at once. SkiaSharp's own want arrays of the exact length, a new one for each call.</summary>
static unsafe partial class Native
{
    const string Skia = "libSkiaSharp";

    [LibraryImport(Skia)]
    private static partial nint sk_vertices_make_copy(
        SKVertexMode mode, int count, SKPoint* positions, SKPoint* texture, SKColor* colors, int indexCount, ushort* indices);

    [LibraryImport(Skia)]
    private static partial void sk_vertices_unref(nint vertices);

    [LibraryImport(Skia)]
    private static partial void sk_canvas_draw_vertices(nint canvas, nint vertices, SKBlendMode mode, nint paint);

    public static void DrawTriangles(SKCanvas canvas, ReadOnlySpan<SKPoint> positions, ReadOnlySpan<SKPoint> texture, ReadOnlySpan<SKColor> colors,
        ReadOnlySpan<ushort> indices, SKPaint paint)
    {
        fixed (SKPoint* p = positions, t = texture)
        fixed (SKColor* c = colors)
        fixed (ushort* i = indices)
        {
            var vertices = sk_vertices_make_copy(SKVertexMode.Triangles, positions.Length, p, t, c, indices.Length, i);
            sk_canvas_draw_vertices(canvas.Handle, vertices, SKBlendMode.Modulate, paint.Handle);
            sk_vertices_unref(vertices);
        }
    }
}
