import { winManager } from './windows.ts';

/** What those see who walk about on the screen: its width, the floor they stand on, and the windows. */

const taskbarHeight = 28;

/** The floor is the top of the taskbar; one that has slid away still leaves a floor. */
export function measureScreen(): { width: number; ground: number } {
  const { innerWidth, innerHeight } = window;
  const { top, height } = document.getElementById('taskbar')?.getBoundingClientRect() ?? { top: 0, height: 0 };
  const isThere = height > 0 && top > 100 && top <= innerHeight;
  return { width: innerWidth, ground: isThere ? Math.round(top) : innerHeight - taskbarHeight };
}

/** The screen saver lies over everything: whoever walks about may rest. */
export const isScreenCovered = (): boolean => window.appScreensaver?.isActive === true;

interface WindowInView {
  id: string;
  left: number;
  top: number;
  right: number;
  bottom: number;
  /** The higher, the farther in front. */
  zIndex: number;
}

/** Open windows that are neither minimised nor hidden. */
export function windowsInView(): WindowInView[] {
  const inView: WindowInView[] = [];
  for (const { id, element, isMinimized } of winManager.windows.values()) {
    if (isMinimized) continue;
    const { left, top, right, bottom, width } = element.getBoundingClientRect();
    if (width === 0) continue;
    inView.push({ id, left, top, right, bottom, zIndex: Number.parseInt(element.style.zIndex, 10) || 0 });
  }
  return inView;
}
