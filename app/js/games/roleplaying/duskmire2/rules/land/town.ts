import type { Dice } from '#lib/dice.ts';
import type { Area, NpcId, ObjectType, QuestId } from '../types.ts';
import { floodFrom, TER, WK } from './area.ts';
import { add, carvePath, clear, close } from './build.ts';

/** Sixteen paces from end to end, so that nobody has to look for the smith. */
const things: readonly (readonly [ObjectType, number, number, number?])[] = [
  ['firepit', 23, 24],
  ['stash', 26, 22],
  ['wp', 19, 21],
  ['wagon', 32, 30, 1],
  ['wagon', 36, 27],
  ['well', 29, 17],
  ['tent', 14, 24],
  ['tent', 15, 30, 1],
  ['tent', 30, 35, 2],
  ['house', 34, 18],
  ['house', 17, 14, 1],
  ['tripod', 21, 27],
  ['barrel', 36, 21],
  ['barrel', 37, 21, 1],
  ['sign', 25, 11],
  ['tree', 11, 34, 2],
  ['tree', 35, 36, 5],
  ['tree', 10, 17, 1],
  ['rocks', 12, 28],
];
const people: readonly (readonly [NpcId, number, number, QuestId?])[] = [
  ['orsela', 16, 26],
  ['kelmra', 32, 21],
  ['tarrin', 21, 16],
  ['gudrik', 28, 31],
  ['dunmarl', 33, 27],
  ['elderan', 25, 27, 'elderan'],
  ['goose', 29, 20],
];

export function town(area: Area, rng: Dice): void {
  for (let y = 0; y < area.h; y++)
    for (let x = 0; x < area.w; x++) {
      const away = Math.hypot((x - 23) / 17, (y - 24) / 16);
      if (away < 1) clear(area, x, y, away < 0.45 + rng.next() * 0.15 ? TER.dirt : TER.grass);
      else if (away < 1.07) close(area, x, y, WK.fence, true);
      else {
        close(area, x, y, WK.none);
        area.ter[area.i(x, y)] = away < 1.5 ? TER.water : 0;
        if (away < 1.5) area.wall[area.i(x, y)] = WK.water;
      }
    }
  // The ford, and the gate that waves.
  carvePath(area, { x: 23.5, y: 0.5 }, { x: 23.5, y: 22 }, 3.4, TER.road);
  carvePath(area, { x: 18, y: 25 }, { x: 33, y: 24 }, 2.2, TER.road);
  for (const [type, x, y, v = 0] of things) {
    const thing = add(area, type, x + 0.5, y + 0.5, { v });
    if (type !== 'house' && type !== 'wagon' && type !== 'tent') continue;
    thing.cells = [];
    const [across, down] = type === 'house' ? [2, 2] : [1, 1];
    for (let row = y - down; row <= y; row++)
      for (let column = x - across; column <= x; column++) {
        area.walk[area.i(column, row)] = 0;
        thing.cells.push(area.i(column, row));
      }
  }
  area.objs.push({ type: 'gate', x: 23.5, y: 8.5, open: true });
  area.exits.push({ zone: [22, 23, 24].map((x) => area.i(x, 0)), to: 'heath' });
  area.entries = {
    start: { x: 23.5, y: 27.5 },
    portal: { x: 20.5, y: 31.5 },
    wp: { x: 20.5, y: 22.5 },
    'from:heath': { x: 23.5, y: 6.5 },
  };
  area.npcs = people.map(([id, x, y, needs]) => ({ id, x: x + 0.5, y: y + 0.5, ...(needs && { needs }) }));
  area.dist = floodFrom(area, 23.5, 27.5);
}
