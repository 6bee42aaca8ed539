import { mulberry32, type Random } from '../lib/random.ts';

/** Draws a wallpaper in base coordinates; answering false means that something was still missing. */
export type WallpaperPainter = (context: CanvasRenderingContext2D, random: Random) => boolean | void;

export class WallpaperArt {
  readonly BASE_W = 1024;
  readonly BASE_H = 768;
  readonly painters: Record<string, { paint: WallpaperPainter; seed?: number }> = Object.create(null);
  private readonly cache = new Map<string, string>();

  has(id: string): boolean {
    return id in this.painters;
  }

  /** The picture as a JPEG data address, or an empty text. */
  url(id: string, width = this.BASE_W, height = this.BASE_H): string {
    const painter = this.painters[id];
    if (!painter) return '';
    const key = `${id}:${width}x${height}`;
    const known = this.cache.get(key);
    if (known) return known;
    try {
      const canvas = document.createElement('canvas');
      canvas.width = width;
      canvas.height = height;
      const context = canvas.getContext('2d')!;
      context.scale(width / this.BASE_W, height / this.BASE_H);
      const complete = painter.paint(context, mulberry32(painter.seed ?? 1)) !== false;
      const picture = canvas.toDataURL('image/jpeg', 0.9);
      if (complete) this.cache.set(key, picture);
      return picture;
    } catch (error) {
      console.warn(`The wallpaper ${id} could not be drawn`, error);
      return '';
    }
  }

  /** Forgets and redraws one wallpaper wherever it is shown. */
  refresh(id: string): void {
    for (const key of this.cache.keys()) if (key.startsWith(`${id}:`)) this.cache.delete(key);
    for (const element of document.querySelectorAll<HTMLElement>('[data-wall-art]')) {
      if (element.dataset.wallArt !== id) continue;
      const { wallW = this.BASE_W, wallH = this.BASE_H } = element.dataset;
      element.style.backgroundImage = `url("${this.url(id, Number(wallW), Number(wallH))}")`;
    }
    const settings = window.appDialogs?.getDisplaySettings();
    if (settings?.wallpaper === id) {
      window.appDialogs.applyWallpaperMode(document.getElementById('desktop'), settings.wallpaperMode, id);
    }
  }
}

export const wallpaperArt = new WallpaperArt();

declare global {
  interface Window {
    wallpaperArt: WallpaperArt;
  }
}
window.wallpaperArt = wallpaperArt;
