import { wallpaperArt } from '../wallpapers.ts';
import type { WallpaperMode } from './settings.ts';

const isReady = /^(url\(|linear-gradient|radial-gradient)/;

/** The falling glyphs, drawn like every other wallpaper. */
export const getGlyphfallWallpaperUrl = (): string => wallpaperArt.url('glyphfall');

const asPicture = (address: string) => (address ? `url("${address.replace(/["\\\n]/g, '')}")` : '');

/** The background value of a wallpaper; empty when there is none. */
export function getWallpaperCss(wallpaper: string): string {
  if (!wallpaper || wallpaper === 'none') return '';
  if (isReady.test(wallpaper)) return wallpaper;
  if (wallpaper.startsWith('data:image')) return asPicture(wallpaper);
  return asPicture(wallpaper === 'glyphfall' ? getGlyphfallWallpaperUrl() : wallpaperArt.url(wallpaper));
}

const placements: Record<string, [size: string, repeat: string, position: string]> = {
  center: ['auto', 'no-repeat', 'center'],
  tile: ['auto', 'repeat', 'left top'],
  stretch: ['cover', 'no-repeat', 'center'],
};

export function applyWallpaperMode(element: HTMLElement | null, mode: WallpaperMode, wallpaper: string): void {
  if (!element) return;
  const hasWallpaper = Boolean(wallpaper) && wallpaper !== 'none';
  if (element.id === 'desktop') element.classList.toggle('has-wallpaper', hasWallpaper);
  element.style.backgroundImage = hasWallpaper ? getWallpaperCss(wallpaper) : '';
  if (!hasWallpaper) return;
  const [size, repeat, position] = placements[mode] ?? placements.stretch!;
  element.style.backgroundSize = size;
  element.style.backgroundRepeat = repeat;
  element.style.backgroundPosition = position;
}
