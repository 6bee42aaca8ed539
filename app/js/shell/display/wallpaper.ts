import { wallpaperArt } from '../wallpapers.ts';
import type { WallpaperMode } from './settings.ts';

const isReady = /^(url\(|linear-gradient|radial-gradient)/;

/** The falling glyphs, painted like every other wallpaper. */
export const getGlyphfallWallpaperUrl = (): string => wallpaperArt.url('glyphfall');

const asPicture = (address: string) => (address ? `url("${address.replace(/["\\\n]/g, '')}")` : '');

/** The background value of a wallpaper; empty when there is none. */
export function getWallpaperCss(wallpaper: string): string {
  if (!wallpaper || wallpaper === 'none') return '';
  if (isReady.test(wallpaper)) return wallpaper;
  if (wallpaper.startsWith('data:image')) return asPicture(wallpaper);
  return asPicture(wallpaper === 'glyphfall' ? getGlyphfallWallpaperUrl() : wallpaperArt.url(wallpaper));
}

let onDesktop = '';

const placements: Record<string, [size: string, repeat: string, position: string]> = {
  center: ['auto', 'no-repeat', 'center'],
  tile: ['auto', 'repeat', 'left top'],
  stretch: ['cover', 'no-repeat', 'center'],
};

export function applyWallpaperMode(element: HTMLElement | null, mode: WallpaperMode, wallpaper: string): void {
  if (!element) return;
  const hasWallpaper = Boolean(wallpaper) && wallpaper !== 'none';
  const isDesktop = element.id === 'desktop';
  if (isDesktop) {
    element.classList.toggle('has-wallpaper', hasWallpaper);
    onDesktop = wallpaper;
  }
  if (!hasWallpaper) {
    element.style.backgroundImage = '';
    return;
  }
  const isLate = isDesktop && wallpaperArt.has(wallpaper) && !wallpaperArt.isReady(wallpaper);
  if (isLate) awaitPicture(element, mode, wallpaper);
  const [size, repeat, position] = placements[isLate ? 'stretch' : mode] ?? placements.stretch!;
  element.style.backgroundImage = isLate ? asPicture(wallpaperArt.url(wallpaper, 64, 48)) : getWallpaperCss(wallpaper);
  element.style.backgroundSize = size;
  element.style.backgroundRepeat = repeat;
  element.style.backgroundPosition = position;
}

/** The large picture is painted aside; a small one stands in for it, if the user has not chosen another by then. */
async function awaitPicture(desktop: HTMLElement, mode: WallpaperMode, wallpaper: string): Promise<void> {
  try {
    await wallpaperArt.prepare(wallpaper);
  } catch (error) {
    console.warn('The wallpaper is painted at once instead of aside', error);
    wallpaperArt.url(wallpaper);
  }
  if (onDesktop === wallpaper && wallpaperArt.isReady(wallpaper)) {
    applyWallpaperMode(desktop, mode, wallpaper);
  }
}
