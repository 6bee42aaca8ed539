/*
 * Handles rings from gathering to loss, and the super form that feeds on them. Rings lying in the
 * zone and loose ones both pass through winRings, which keeps the count within 999 and grants
 * lives. Loose rings fly, bounce and vanish by their own timer.
 */
import type { RingRush } from './ringrush.ts';

/** A ring that he has lost and may catch again. */
export interface LooseRing {
  x: number;
  y: number;
  vx: number;
  vy: number;
  timer: number;
}

export function takeRings(game: RingRush): void {
  const { x, y } = game.zephro;
  const before = game.ringsLeft.length;
  game.ringsLeft = game.ringsLeft.filter((ring) => {
    const isTaken = Math.abs(ring.x - x) < 18 && ring.y > y - 42 && ring.y < y + 8;
    if (isTaken) game.fx.push({ kind: 'glitter', x: ring.x, y: ring.y, maxTimer: 14, color: '#fff' });
    return !isTaken;
  });
  // One call for all rings of this step, so the sound is asked for once.
  if (game.ringsLeft.length < before) winRings(game, before - game.ringsLeft.length);
}

/** Each hundred is a life. */
export function winRings(game: RingRush, count: number): void {
  // Compares full hundreds before and after: 95 and 10 more make 105, which is one life. Once the
  // count rests at 999 no more lives come.
  const hundreds = Math.floor(game.rings / 100);
  game.rings = Math.min(999, game.rings + count);
  game.sound?.sfx('coin');
  if (Math.floor(game.rings / 100) > hundreds) winLife(game);
}

export function winLife(game: RingRush): void {
  game.lives++;
  game.sound?.sfx('life');
}

/** In two circles around him, and all are gone. */
export function scatterRings(game: RingRush): void {
  const { x, y } = game.zephro;
  // At most 24 fly, however many are lost.
  const count = Math.min(24, game.rings);
  for (let ring = 0; ring < count; ring++) {
    // Pairs spread to the left and right of straight up, 0.24 apart. The first twelve fill the
    // upper half quickly, the next twelve the lower half more slowly.
    const angle = -Math.PI / 2 + (ring % 2 ? 1 : -1) * (0.12 + Math.floor(ring / 2) * 0.24);
    const force = ring < 12 ? 4 : 2.4;
    const [vx, vy] = [Math.cos(angle) * force, Math.sin(angle) * force];
    game.scatteredRings.push({ x, y: y - 16, vx, vy, timer: 0 });
  }
  game.rings = 0;
}

export function stepLooseRings(game: RingRush): void {
  const { zephro } = game;
  for (const ring of game.scatteredRings) {
    bounceRing(game, ring);
    const isNear = Math.abs(ring.x - zephro.x) < 16 && Math.abs(ring.y - zephro.y + 16) < 24;
    // For the first 40 steps he cannot catch them, or he would take them back at once.
    if (!isNear || ring.timer <= 40) continue;
    // Far past the limit of 220, so the filter below removes it.
    ring.timer = 999;
    winRings(game, 1);
  }
  game.scatteredRings = game.scatteredRings.filter(({ timer }) => timer < 220);
}

function bounceRing(game: RingRush, ring: LooseRing): void {
  ring.timer++;
  ring.vy += 0.14;
  ring.x += ring.vx;
  ring.y += ring.vy;
  // Looks from 8 higher, so that a platform it has just sunk into is still found.
  const ground = game.surfaceAt(ring.x, ring.y - 8);
  if (ring.vy <= 0 || ring.y <= ground - 6) return;
  ring.y = ground - 6;
  // Falling at 5, it leaps up again at 3.5.
  ring.vy *= -0.7;
}

export function becomeSuper(game: RingRush): void {
  if (game.superZephro || game.emeralds < 7 || game.rings < 50) return;
  game.superZephro = true;
  game.sound?.sfx('powerup');
}

/** Shining costs a ring a second. */
export function payForShine(game: RingRush): void {
  if (!game.superZephro) return;
  const { frame, fx } = game;
  if (frame % 60 === 0) game.rings = Math.max(0, game.rings - 1);
  if (game.rings === 0) game.superZephro = false;
  if (frame % 5 > 0) return;
  // The remainders scatter the sparks without chance: frame 10 gives 10 to the right and 16 above
  // the feet.
  const [x, y] = [game.zephro.x + ((frame * 7) % 24) - 12, game.zephro.y - ((frame * 5) % 34)];
  fx.push({ kind: 'glitter', x, y, maxTimer: 16, color: '#fff' });
}
