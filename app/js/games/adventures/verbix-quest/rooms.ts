/*
 * Lays out the three rooms as rectangles that the pointer can hit, each with the spot where the
 * hero stands to deal with it. The window takes the first rectangle that fits, so the order in a
 * list decides what is in front: at x 35, y 88 both candlestick and desk fit, and the candlestick
 * wins. The ids are the same ones under which the quest keeps its answers and deeds.
 */
import type { Thing } from './script.ts';

export type RoomId = 'lab' | 'basement' | 'rooftop';
export interface Hotspot {
  id: Thing;
  name: string;
  walkPos: { x: number; y: number };
  rect: { x: number; y: number; w: number; h: number };
}
/**
 * The four numbers are left, top, width and height. The duck covers x 58 to 69 and y 78 to 88,
 * since the far edges no longer count, and is reached from x 62 at the usual depth of 132. Give
 * walkY only where he must stand elsewhere, as at the cellar door.
 */
const spot = (
  id: Thing,
  name: string,
  [x, y, w, h]: readonly [number, number, number, number],
  walkX: number,
  walkY = 132,
): Hotspot => ({
  id,
  name,
  rect: { x, y, w, h },
  walkPos: { x: walkX, y: walkY },
});

/** In units of the picture, 320 by 160. What lies in front comes first. */
export const rooms: Readonly<Record<RoomId, { title: string; spots: readonly Hotspot[] }>> = {
  lab: {
    title: '1998 Mainframe Lab',
    spots: [
      spot('candlestick', 'candlestick', [32, 64, 11, 25], 44),
      spot('duck', 'rubber duck', [58, 78, 12, 11], 62),
      spot('desk', 'desk', [16, 88, 62, 32], 50),
      spot('window', 'window', [20, 20, 40, 38], 26),
      spot('pip', 'Pip', [127, 72, 20, 50], 112),
      spot('cellar', 'cellar door', [88, 50, 30, 70], 103, 126),
      spot('printer', 'printer', [156, 90, 32, 30], 172),
      spot('server', 'server', [194, 34, 62, 86], 222),
      spot('ficus', 'ficus', [270, 56, 38, 68], 262),
    ],
  },
  basement: {
    title: 'Sub-Level Archive & Power Grid',
    spots: [
      spot('stairs', 'stairs up', [4, 34, 42, 88], 34),
      spot('fusebox', 'fuse box', [60, 56, 24, 34], 72),
      spot('breaker', 'big red lever', [92, 52, 16, 40], 100),
      spot('grid', 'plan of the grid', [114, 30, 34, 28], 128),
      spot('ghost', 'Lord Nullwick', [152, 58, 28, 56], 142),
      spot('cabinet', 'archive', [192, 46, 54, 74], 206),
      spot('gate', 'iron gate', [266, 34, 42, 88], 276),
    ],
  },
  rooftop: {
    title: 'Rooftop Dial-up Satellite Station',
    spots: [
      spot('cake', 'cake', [74, 104, 16, 12], 78),
      spot('pipe', 'drainpipe', [2, 106, 14, 46], 22),
      spot('view', 'town', [0, 62, 100, 40], 86),
      spot('chimney', 'chimney', [108, 44, 30, 84], 94),
      spot('knight', 'Sir Baudrick', [160, 70, 24, 54], 194),
      spot('dish', 'satellite dish', [200, 36, 60, 78], 222),
      spot('towerDoor', 'tower stair', [276, 62, 36, 62], 284),
      spot('moon', 'moon', [132, 4, 40, 40], 150),
    ],
  },
};
/** West of it one has come by the window, east of it by the tower. */
export const chimneyAt = { west: 98, east: 146 };
