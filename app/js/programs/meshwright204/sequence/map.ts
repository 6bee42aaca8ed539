import type { Area } from '../frame/area.ts';

export interface SequenceSpace {
  /** The frames at the left and right end, and the channels at the lower and upper one. */
  x1: number;
  x2: number;
  y1: number;
  y2: number;
  preview: boolean;
}

/** The strip with the frame numbers. */
export const SCALE = 16;

/** From frames and channels to pixels, and back. */
export function mapping({ win, winx, winy, space }: Area) {
  const { x1, x2, y1, y2 } = space as SequenceSpace;
  const [perFrame, perChannel] = [winx / (x2 - x1), (winy - SCALE) / (y2 - y1)];
  const low = win.y1 + SCALE;
  return {
    x: (frame: number) => win.x1 + (frame - x1) * perFrame,
    y: (channel: number) => low + (channel - y1) * perChannel,
    fx: (x: number) => x1 + (x - win.x1) / perFrame,
    fy: (y: number) => y1 + (y - low) / perChannel,
    perFrame,
  };
}
