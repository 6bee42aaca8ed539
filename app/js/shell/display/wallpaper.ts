import { loadPicture } from '../../lib/load-picture.ts';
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

/** What each element shall show, as pictures may come late. */
const wanted = new WeakMap<HTMLElement, string>();

const pictureIn = (wallpaper: string) => /^(?:url\(["']?)?(data:image\/[\w.+-]+;base64,[\w+/=]+)/.exec(wallpaper)?.[1];
/** Pictures of the user's own that can be shown. */
const sound = new Set<string>();

const placements: Record<string, [size: string, repeat: string, position: string]> = {
  center: ['auto', 'no-repeat', 'center'],
  tile: ['auto', 'repeat', 'left top'],
  stretch: ['cover', 'no-repeat', 'center'],
};

export function applyWallpaperMode(element: HTMLElement | null, mode: WallpaperMode, wallpaper: string): void {
  if (!element) return;
  wanted.set(element, wallpaper);
  const hasWallpaper = Boolean(wallpaper) && wallpaper !== 'none';
  const isDesktop = element.id === 'desktop';
  if (isDesktop) element.classList.toggle('has-wallpaper', hasWallpaper);
  if (!hasWallpaper) {
    element.style.backgroundImage = '';
    return;
  }
  const isLate = isDesktop && wallpaperArt.has(wallpaper) && !wallpaperArt.isReady(wallpaper);
  if (isLate) awaitPicture(element, mode, wallpaper);
  const [size, repeat, position] = placements[isLate ? 'stretch' : mode] ?? placements.stretch!;
  let image = isLate ? asPicture(wallpaperArt.url(wallpaper, 64, 48)) : getWallpaperCss(wallpaper);
  const picture = pictureIn(wallpaper);
  if (picture && !sound.has(picture)) {
    image = '';
    void tryPicture(element, wallpaper, picture);
  }
  element.style.backgroundImage = image;
  element.style.backgroundSize = size;
  element.style.backgroundRepeat = repeat;
  element.style.backgroundPosition = position;
}

/** One that is too large for the machine would keep the desktop from coming up; it is left out. */
async function tryPicture(element: HTMLElement, wallpaper: string, picture: string): Promise<void> {
  try {
    await loadPicture(picture);
  } catch (error) {
    console.warn('The wallpaper cannot be shown', error);
    return;
  }
  sound.add(picture);
  if (wanted.get(element) === wallpaper) element.style.backgroundImage = getWallpaperCss(wallpaper);
}

/** The large picture is painted aside; a small one stands in for it, if the user has not chosen another by then. */
async function awaitPicture(desktop: HTMLElement, mode: WallpaperMode, wallpaper: string): Promise<void> {
  try {
    await wallpaperArt.prepare(wallpaper);
  } catch (error) {
    console.warn('The wallpaper is painted at once instead of aside', error);
    wallpaperArt.url(wallpaper);
  }
  if (wanted.get(desktop) === wallpaper && wallpaperArt.isReady(wallpaper)) {
    applyWallpaperMode(desktop, mode, wallpaper);
  }
}
