import { winManager } from '../../shell/windows.ts';
import type { Platform } from './surfaces.ts';

const taskbarHeight = 28;

/** The width of the screen, and where the taskbar begins. One that has slid away still leaves a floor. */
export function measureScreen(): { width: number; ground: number } {
  const { innerWidth, innerHeight } = window;
  const { top, height } = document.getElementById('taskbar')?.getBoundingClientRect() ?? { top: 0, height: 0 };
  const isThere = height > 0 && top > 100 && top <= innerHeight;
  return { width: innerWidth, ground: isThere ? Math.round(top) : innerHeight - taskbarHeight };
}

/** The windows that are open and in view. */
export function platformsOf(sheepSize: number, ground: number): Platform[] {
  const platforms: Platform[] = [];
  for (const { id, element, isMinimized } of winManager.windows.values()) {
    if (isMinimized) continue;
    const { left, top, right, bottom, width } = element.getBoundingClientRect();
    if (width === 0 || top >= ground) continue;
    const zIndex = Number.parseInt(element.style.zIndex, 10) || 0;
    platforms.push({ id, left, top, right, bottom, zIndex, isCover: top < sheepSize * 0.75 });
  }
  return platforms;
}
