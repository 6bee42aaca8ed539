/*
 * Places one hand-arranged scene of monsters and props on the floors that have an entry in the
 * scene table. The floor's index picks the scene, a random search finds an empty rectangle of its
 * size, and the scene then fills that rectangle from its top left corner. A floor without an
 * entry, or one where the search fails, is left as it was. The level must already have its tiles,
 * objects and step distances, since the search reads all three.
 */
import { MONSTERS } from '../tables/monsters.ts';
import { type Level, tile } from './level.ts';
import { createMonster } from './monsters.ts';
import type { RNG } from './random.ts';
import type { Monster, Thing } from './types.ts';

interface Stage {
  level: Level;
  rng: RNG;
  index: number;
  steps: Int32Array;
}

/** An empty piece of floor, away from where the hero arrives. */
function clearing({ level, rng, steps }: Stage, w: number, h: number): { x: number; y: number } | undefined {
  for (let tries = 0; tries < 700; tries++) {
    const [x, y] = [rng.int(2, level.w - w - 2), rng.int(2, level.h - h - 2)];
    // Distance is tested at the top left corner alone, so another cell of the rectangle may be
    // nearer than 11 steps.
    if (steps[y * level.w + x]! < 11) continue;
    let isClear = true;
    for (let row = y; row < y + h && isClear; row++)
      for (let column = x; column < x + w && isClear; column++)
        isClear = level.get(column, row) === tile.FLOOR && level.free(column, row) && !level.objectAt(column, row);
    if (isClear) return { x, y };
  }
  return undefined;
}

type Scene = (stage: Stage, x: number, y: number) => void;

/**
 * Numbers the monsters of a scene, so their sids run 9100, 9101 and so on; playScene sets it back
 * to 0 for each floor.
 */
let next = 0;
const stand = ({ level, rng, index }: Stage, id: string, x: number, y: number, more: Partial<Monster> = {}) => {
  const monster = createMonster(MONSTERS[id]!, index, rng, { sid: 9100 + next++ });
  // The extras are assigned after creation and so override what createMonster chose.
  Object.assign(monster, { home: { x, y }, ...more });
  level.place(monster, x, y);
  level.monsters.push(monster);
};
const put = ({ level }: Stage, type: Thing['type'], x: number, y: number, more: Partial<Thing> = {}) =>
  level.addObject({ type, x, y, solid: !['candles', 'bones', 'mushrooms'].includes(type), ...more });

/** What somebody will tell of afterwards: one on some of the floors. */
const scenes: Readonly<Record<number, { w: number; h: number; play: Scene }>> = {
  // The skeletons are queueing, and you have no number.
  4: {
    w: 3,
    h: 9,
    play: (stage, x, y) => {
      put(stage, 'note', x + 1, y + 1, { what: 'queue' });
      // Six skeletons fill rows y + 2 to y + 7, all facing up towards the note at y + 1.
      for (let place = 0; place < 6; place++)
        stand(stage, 'skeleton', x + 1, y + 2 + place, { asleep: false, waits: true, dirX: 0, dirY: -1 });
    },
  },
  // Somebody has laid the table for four who cannot come.
  8: {
    w: 6,
    h: 6,
    play: (stage, x, y) => {
      // Coffins at (1, 1) and (4, 4) have equal offsets and are trapped; those at (4, 1) and (1,
      // 4) are not.
      for (const [dx, dy] of [
        [1, 1],
        [4, 1],
        [1, 4],
        [4, 4],
      ] as const)
        put(stage, 'coffin', x + dx, y + dy, { trap: dx === dy });
      put(stage, 'candles', x + 2, y + 3);
      put(stage, 'candles', x + 3, y + 2);
    },
  },
  // The mushrooms hold a meeting and do not agree.
  12: {
    w: 6,
    h: 6,
    play: (stage, x, y) => {
      // Each one faces the middle of the 6 by 6 square: offset (1, 2) gives the direction (1.5,
      // 0.5).
      for (const [dx, dy] of [
        [1, 2],
        [2, 1],
        [4, 2],
        [3, 4],
        [1, 4],
      ] as const)
        stand(stage, 'sporeling', x + dx, y + dy, { asleep: true, dirX: 2.5 - dx, dirY: 2.5 - dy });
      put(stage, 'mushrooms', x + 2, y + 3);
      put(stage, 'mushrooms', x + 3, y + 2);
    },
  },
  // Office hours: always.
  14: {
    w: 7,
    h: 5,
    play: (stage, x, y) => {
      for (const place of [1, 3, 5]) put(stage, 'chair', x + place, y + 1);
      put(stage, 'note', x + 1, y + 3, { what: 'office' });
      stand(stage, 'clerk', x + 3, y + 3, { dirX: 0, dirY: -1 });
      stand(stage, 'clerk', x + 5, y + 3, { dirX: 0, dirY: -1 });
    },
  },
};

export function playScene(stage: Stage): void {
  const scene = scenes[stage.index];
  if (!scene) return;
  next = 0;
  const { w, h, play } = scene;
  const place = clearing(stage, w, h);
  if (place) play(stage, place.x, place.y);
}
