/*
 * Creates, moves and removes the foes of a course. stepFoes calls stepFoe for those near enough,
 * which counts the timer and picks the movement by kind; afterwards the list is rebuilt without
 * the dead and the distant. Movements lean on timer for their rhythm and on homeX and homeY as the
 * fixed point of their paths.
 */
import { bodyShape, flag, number, type Shape, word } from '#lib/saved-state.ts';
import { type Body, type Box, moveBody } from '../../kit/body.ts';
import { screenWidth } from '../../kit/camera.ts';
import type { IsleHop } from './islehop.ts';

export interface Foe extends Body {
  kind: string;
  alive: boolean;
  timer: number;
  homeX: number;
  homeY: number;
  hp: number;
  safe: number;
}

export const foeShape: Shape = {
  kind: word,
  ...bodyShape,
  alive: flag,
  timer: number,
  homeX: number,
  homeY: number,
  hp: number,
  safe: number,
};

export function makeFoe(kind: string, x: number, y: number, vx: number): Foe {
  // The pelican is lifted above its cell, and its home with it.
  const top = kind === 'pelican' ? y - 36 : y;
  return {
    kind,
    x,
    y: top,
    vx,
    vy: 0,
    ground: false,
    alive: true,
    timer: Math.floor(x) % 60,
    homeX: x,
    homeY: top,
    hp: kind === 'pelican' ? 4 : 1,
    safe: 0,
  };
}

const sizes: Record<string, readonly [width: number, height: number]> = {
  gull: [22, 14],
  coconut: [14, 16],
  puffer: [18, 18],
  pelican: [46, 48],
  fish: [14, 8],
  roller: [0, 0],
};

/**
 * Two pixels narrower on each side and at the top, but level with the feet. Kinds without an
 * entry, such as the crab, count as 16 by 16.
 */
export function foeBox({ kind, x, y }: Foe): Box {
  const [width, height] = sizes[kind] ?? [16, 16];
  return { x: x + 2, y: y + 2, width: width - 4, height: height - 2 };
}

/** Those far ahead wait until he comes. */
export function stepFoes(game: IsleHop): void {
  // A coconut or fish pushed during this loop is reached by the same loop, so it can move in the
  // step it appears.
  for (const foe of game.enemies) if (foe.alive && foe.x < game.scrollX + screenWidth + 32) stepFoe(game, foe);
  game.enemies = game.enemies.filter(({ alive, y, x }) => alive && y < 260 && x > game.scrollX - 200);
}

function stepFoe(game: IsleHop, foe: Foe): void {
  foe.timer++;
  if (foe.safe > 0) foe.safe--;
  // Since kind is a plain string, an unknown one walks like a crab.
  (moves[foe.kind] ?? moves.crab!)(game, foe);
}

const moves: Record<string, (game: IsleHop, foe: Foe) => void> = {
  /** To and fro on its piece of land. */
  crab(game, foe) {
    const { vx } = foe;
    // Looks at the column under its leading edge, two pixels below its feet. At y 152 that is (170
    // - 8) / 16, row 10. With nothing there it turns before stepping over the edge.
    const front = Math.floor((foe.vx > 0 ? foe.x + 16 : foe.x) / 16);
    const below = Math.floor((foe.y + 18 - game.top) / 16);
    foe.vy = Math.min(4, foe.vy + 0.25);
    if (foe.ground && game.solidAt(front, below) === 0) foe.vx = -vx;
    else if (moveBody(foe, 16, 16, game).side) foe.vx = -vx;
  },
  gull(game, foe) {
    foe.x += foe.vx * 1.3;
    const dives = Math.abs(game.hero.x - foe.x) < 80 && game.hero.x < foe.x;
    // While he is close on its left, the middle of its wave sinks, down to about 130.
    foe.homeY += dives && foe.homeY < 130 ? 0.7 : 0;
    foe.y = foe.homeY + Math.sin(foe.timer / 18) * 12;
  },
  /** Sends coconuts down the hill. */
  roller(game, foe) {
    if (foe.timer % 130 === 0 && Math.abs(game.hero.x - foe.x) < 260)
      game.enemies.push(makeFoe('coconut', foe.x, foe.y, game.hero.x < foe.x ? -1.5 : 1.5));
  },
  coconut(game, foe) {
    const { vx } = foe;
    foe.vy = Math.min(4, foe.vy + 0.22);
    if (moveBody(foe, 14, 16, game).side) foe.vx = -vx;
    if (foe.timer > 600) foe.alive = false;
  },
  /** Leaps out of the water. */
  puffer(_game, foe) {
    // 70 steps in the air and 60 in the water; at step 35 it is 86 above home.
    const phase = foe.timer % 130;
    foe.y = foe.homeY + 6 - (phase < 70 ? Math.sin((phase / 70) * Math.PI) * 92 : 0);
  },
  fish(_game, foe) {
    foe.vy += 0.1;
    foe.x += foe.vx;
    foe.y += foe.vy;
  },
  pelican,
};

/** Circles above, drops fish, comes down, and rests on the ground for a moment: then it can be reached. */
function pelican(game: IsleHop, foe: Foe): void {
  // Runs from 1 at full strength to 4 at the last point.
  const anger = 5 - foe.hp;
  const phase = foe.timer % 330;
  const left = foe.homeX - 120;
  if (phase < 200) {
    foe.x += foe.vx * (1.8 + anger * 0.3);
    // Setting the sign, not flipping it, keeps it from trembling when it is still outside on the
    // next step.
    if (foe.x < left) foe.vx = Math.abs(foe.vx);
    if (foe.x > foe.homeX + 20) foe.vx = -Math.abs(foe.vx);
    foe.y += (42 + Math.sin(foe.timer / 16) * 8 - foe.y) * 0.08;
    // At anger 1 this is true at 20, 61, 102, 143 and 184, at anger 4 seven times, unless eight
    // foes are about.
    if (phase % (46 - anger * 5) === 20 && game.enemies.length < 8)
      game.enemies.push({ ...makeFoe('fish', foe.x + 30, foe.y + 24, foe.vx), vy: 0 });
  } else if (phase < 240) foe.y += (118 - foe.y) * 0.12;
  else foe.y = 118;
}
