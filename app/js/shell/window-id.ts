import { winManager } from './windows.ts';

/** An id for the next window of a program that may open several: its prefix and the moment, such as `app_paint_`. */
export function newWindowId(prefix: string): string {
  let moment = Date.now();
  while (winManager.hasWindow(`${prefix}${moment}`)) moment++;
  return `${prefix}${moment}`;
}
