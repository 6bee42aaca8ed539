/*
 * Handles what comes out of blocks: an item rises, rolls about, and is taken or lost. releaseItem
 * puts it on the game's list, and stepItems moves each one and then drops those that have fallen
 * out or been taken.
 */
import { type Body, moveBody, touches } from '../../kit/body.ts';
import type { BlockDash } from './blockdash.ts';
import { grow, heroBox } from './hero.ts';

export interface Item extends Body {
  kind: 'meal' | 'pepper' | 'star' | 'tea';
  /** Steps until it has come out of its block. */
  rising: number;
}

/** What a block holds goes by its letter and by how big he is. */
export function releaseItem(game: BlockDash, letter: string, column: number, row: number): void {
  // The choice is made as the block is hit, so a pepper stays one even if he shrinks before he
  // reaches it.
  const kind = letter === 'S' ? 'star' : letter === 'L' ? 'tea' : game.brindo.power > 0 ? 'pepper' : 'meal';
  game.items.push({ kind, x: column * 16 + 1, y: row * 16, vx: 0, vy: 0, ground: false, rising: 16 });
  game.sound?.sfx('bounce');
}

export function stepItems(game: BlockDash): void {
  for (const item of game.items) {
    if (item.rising > 0) rise(item);
    else roll(game, item);
  }
  // takes also gives the reward, so it must run just once for an item in each step.
  game.items = game.items.filter((item) => item.y < 240 && !takes(game, item));
}

const paces: Record<Item['kind'], number> = { meal: 0.9, pepper: 0, star: 1.3, tea: 0.9 };

function rise(item: Item): void {
  item.y--;
  // It gets its speed only when it is out; until then it climbs a pixel a step without collisions.
  if (--item.rising === 0) item.vx = paces[item.kind];
}

function roll(game: BlockDash, item: Item): void {
  const { vx } = item;
  item.vy = Math.min(4, item.vy + 0.25);
  if (moveBody(item, 14, 16, game).side) item.vx = -vx;
  if (item.kind === 'star' && item.ground) item.vy = -4;
}

const effects: Record<Item['kind'], (game: BlockDash) => void> = {
  meal: ({ brindo }) => grow(brindo, 1),
  pepper: ({ brindo }) => grow(brindo, 2),
  star: ({ brindo }) => (brindo.starTimer = 600),
  tea: (game) => game.lives++,
};

function takes(game: BlockDash, item: Item): boolean {
  const isMet = touches(heroBox(game.brindo), { x: item.x, y: item.y, width: 14, height: 16 });
  // It cannot be taken before it is halfway out of the block.
  if (item.rising > 8 || !isMet) return false;
  game.score += 1000;
  effects[item.kind](game);
  game.sound?.sfx(item.kind === 'tea' ? 'life' : 'powerup');
  return true;
}
