import { make } from '../controls/make.ts';
import { wallpaperArt } from '../wallpapers.ts';
import type { DisplaySettings } from './settings.ts';
import { applyWallpaperMode } from './wallpaper.ts';

/** The screen in the picture of the monitor. */
export const screenWidth = 152;
export const screenHeight = 114;

export interface Monitor {
  element: HTMLElement;
  /** What the small screen shows is put in here. */
  screen: HTMLElement;
  showBackground(settings: DisplaySettings): void;
}

/** The monitor that shows how the screen will look. */
export function createMonitor(): Monitor {
  const screen = make('div', 'monitor-screen');
  const tube = make('div', 'monitor-case', screen, make('span', 'monitor-lamp'));
  const element = make('div', 'monitor', tube, make('div', 'monitor-neck'), make('div', 'monitor-foot'));
  return { element, screen, showBackground: (settings) => showBackground(screen, settings) };
}

function showBackground(screen: HTMLElement, { bgColor, wallpaper, wallpaperMode }: DisplaySettings): void {
  screen.style.backgroundColor = bgColor;
  const isPainted = wallpaperArt.has(wallpaper);
  if (isPainted) {
    screen.dataset.wallArt = wallpaper;
    screen.dataset.wallW = String(screenWidth);
    screen.dataset.wallH = String(screenHeight);
    const picture = wallpaperArt.url(wallpaper, screenWidth, screenHeight);
    applyWallpaperMode(screen, wallpaperMode, `url("${picture}")`);
    return;
  }
  delete screen.dataset.wallArt;
  delete screen.dataset.picture;
  applyWallpaperMode(screen, wallpaperMode, wallpaper);
  if (wallpaperMode !== 'stretch' && wallpaper.startsWith('data:image')) showSmaller(screen, wallpaper);
}

/** A picture in its own size is as much smaller here as the whole screen is. */
async function showSmaller(screen: HTMLElement, address: string): Promise<void> {
  const picture = new Image();
  picture.src = address;
  screen.dataset.picture = address.slice(-64);
  await picture.decode().catch(() => {});
  if (screen.dataset.picture !== address.slice(-64) || !picture.naturalWidth) return;
  screen.style.backgroundSize = `${(picture.naturalWidth * screenWidth) / window.innerWidth}px auto`;
}
