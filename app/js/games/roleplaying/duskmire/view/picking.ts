/*
 * Finds what lies under a point on the stage by trying monsters, item names, people, items, useful
 * things and stairs in turn, and falls back to the bare tile. The first hit wins, so this order is
 * the priority of a click. Names are tested against the boxes left by the last drawn frame.
 */
import type { Game } from '../rules/game.ts';
import { tile } from '../rules/level.ts';
import { isUseful } from '../rules/things.ts';
import { monsterSize } from './looks.ts';
import type { Pick, Spot } from './measures.ts';
import type { Renderer } from './renderer.ts';

export function pick(renderer: Renderer, game: Game, x: number, y: number): Pick {
  const { level } = game;
  const isSeen = (tx: number, ty: number) => level.visible[ty * level.w + tx] === 1;
  // The spot is at the feet: the box reaches up by high and 6 pixels below.
  const isOn = (spot: Spot, wide: number, high: number, below = 6) =>
    Math.abs(x - spot.x) <= wide && y <= spot.y + below && y >= spot.y - high;
  const nearest = <One extends { x: number; y: number }>(
    list: readonly One[],
    test: (one: One, spot: Spot) => boolean,
  ) => {
    // The greatest x + y is drawn in front, so it wins where figures overlap; on a tie the earlier
    // one in the list stays.
    let best: One | undefined;
    for (const one of list)
      if (test(one, renderer.toScreen(one.x, one.y)) && (!best || one.x + one.y > best.x + best.y)) best = one;
    return best;
  };
  const m = nearest(level.monsters, (one, spot) => {
    const scale = monsterSize(one);
    return !one.asleep && isSeen(one.tx, one.ty) && isOn(spot, 15 * scale, 50 * scale);
  });
  if (m) return { m };
  // A name never stands between the hero and his enemy; the thing can wait.
  const label = renderer.labelBoxes.find((one) => x >= one.x && x <= one.x + one.w && y >= one.y && y <= one.y + one.h);
  if (label) return { f: label.f };
  const n = nearest(level.npcs, (one, spot) => isOn(spot, 16, one.id === 'goose' ? 34 : 48));
  if (n) return { n };
  const f = nearest(level.items, (one, spot) => isSeen(one.x, one.y) && isOn(spot, 14, 20));
  if (f) return { f };
  const o = nearest(level.objects, (one, spot) => {
    const [wide, high] = { portal: [20, 62], board: [28, 62], well: [28, 60], rack: [18, 36], shrine: [14, 54] }[
      one.type as string
    ] ?? [18, 32];
    return isUseful(one) && level.explored[one.y * level.w + one.x] === 1 && isOn(spot, wide!, high!);
  });
  if (o) return { o };
  const at = renderer.toTile(x, y);
  // Stairs up stand tall, so a pointer on their upper part falls on the tile behind: for stairs at
  // 5,5 that is 4,4, and the second step finds them. Stairs down lie flat and count only on their
  // own tile.
  for (const step of [
    [0, 0],
    [1, 1],
  ] as const) {
    const stairs = { x: at.x + step[0], y: at.y + step[1] };
    const kind = level.get(stairs.x, stairs.y);
    if ((kind === tile.DOWN && step[0] === 0) || kind === tile.UP)
      if (level.explored[stairs.y * level.w + stairs.x]) return { stairs };
  }
  return { tile: at };
}
