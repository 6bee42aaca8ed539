/*
 * Turns a fighter's state into pixels. The art is parsed into rows once, when the module loads,
 * and drawFighter then picks a palette and a pose, draws the body and lays the gear over the head.
 * Callers in a running fight pass the fighter through seen first, which swaps lasting poses for
 * their current frame; still pictures use posing instead.
 */
import type { Brush } from '../../kit/cartridge.ts';
import { drawPixelSprite, type Palette, type Rows, rowsOf } from '../../kit/sprites.ts';
import { fighterArt, gearArt, headPlaces, skeletonArt } from './art.ts';
import type { FighterDef } from './fighters.ts';
import type { Fighter } from './stance.ts';

const poses: Record<string, Rows> = Object.fromEntries(
  Object.entries(fighterArt).map(([name, art]) => [name, rowsOf(art)]),
);
const gears: Record<string, Rows> = Object.fromEntries(
  Object.entries(gearArt).map(([name, art]) => [name, rowsOf(art)]),
);
const bones = rowsOf(skeletonArt.bones);
export const cell = 2.8;

const gearColours: Palette = {
  y: '#f8d850',
  w: '#fcfcfc',
  i: '#90e0fc',
  g: '#888898',
  G: '#d8d8e0',
  r: '#f83020',
  k: '#181820',
};

/** What is seen of a fighter. */
type Posed = Pick<Fighter, 'x' | 'y' | 'pose' | 'health' | 'freeze'>;
/**
 * Full health and no freeze keep the dizzy pose and the ice palette out of still pictures.
 */
export const posing = (x: number, y: number, pose: string): Posed => ({ x, y, pose, health: 100, freeze: 0 });

export function drawFighter(context: Brush, fighter: Posed, def: FighterDef, flipX: boolean, isSkeleton = false): void {
  const [x, y] = [Math.round(fighter.x), Math.round(fighter.y)];
  if (isSkeleton) {
    drawPixelSprite(context, bones, { w: '#fcfcfc', k: '#d82800' }, x, y + 8, 3, flipX);
    return;
  }
  const isFrozen = fighter.freeze > 0;
  const palette: Palette = isFrozen
    ? { k: '#1848a8', s: '#80e8ff', m: '#fcfcfc', c: '#3cbcfc', b: '#1848a8', y: '#fce000' }
    : { k: '#181820', s: '#fca044', m: def.mask, c: def.color, b: '#303030', y: '#fce000' };
  const pose = fighter.health <= 20 && fighter.pose === 'idle' ? 'dizzy' : fighter.pose;
  // A pose without art falls back to idle instead of failing on a missing sprite.
  const name = poses[pose] ? pose : 'idle';
  drawPixelSprite(context, poses[name]!, palette, x, y, cell, flipX);
  if (isFrozen || name === 'fall') return;
  const [headX, headY] = headPlaces[name]!;
  // Mirrors the gear across the figure's 20 cells: with headX 12 it starts at cell 7, or at cell 2
  // when flipped.
  const left = flipX ? 20 - headX - 6 : headX - 5;
  drawPixelSprite(context, gears[def.gear]!, gearColours, x + left * cell, y + (headY - 5) * cell, cell, flipX);
}

/** Which frame of a lasting pose is seen now. */
export function seen(fighter: Posed, frame: number): Posed {
  const others: Record<string, readonly string[]> = { idle: ['idle', 'idle2'], walk: ['walk', 'walk2'] };
  const frames = others[fighter.pose];
  if (fighter.pose === 'flykick') return { ...fighter, pose: 'kick' };
  // A weak idle fighter must keep the name 'idle', because drawFighter turns only that name into
  // 'dizzy'; 'idle2' would slip past.
  if (!frames || (fighter.pose === 'idle' && fighter.health <= 20)) return fighter;
  return { ...fighter, pose: frames[Math.floor(frame / (fighter.pose === 'walk' ? 9 : 22)) % 2]! };
}
