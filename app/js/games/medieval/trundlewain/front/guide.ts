import { farWay, isStraight, localWay } from '../minds/ways.ts';
import type { Game } from '../rules/game.ts';
import { distance } from '../rules/people.ts';

type Point = readonly [number, number];

/** In steps of the game: so often somebody looks for the way anew. */
const often = 20;
/** Where a corner is reached, the next one is looked for sooner. */
const soon = 5;
const corner = 1.5;
/** So far ahead one turns already, where nothing stands in between. */
const ahead = 4;
/** Whoever stands so near can be spoken to, over a counter as well. */
const here = 2.6;

/** The diamond knows the way: out by the gate, and not through the palisade. */
export class Guide {
  private next: Point = [0, 0];
  private asked = Number.NEGATIVE_INFINITY;
  private to = '';
  /** Where he stood before he pressed himself to a wall: so near, nothing tells on which side of it he is. */
  private stood: Point = [0, 0];

  /** Where to turn now in order to come somewhere. */
  lead({ world, player, tick }: Game, to: { x: number; z: number; label: string }): { x: number; z: number } {
    const pressed = distance(player, { x: this.stood[0], z: this.stood[1] }) < 3 && !world.isOpen(player.x, player.z);
    if (!pressed) this.stood = [player.x, player.z];
    const isThere = distance(player, { x: this.next[0], z: this.next[1] }) < corner;
    if (to.label !== this.to || Math.abs(tick - this.asked) >= (isThere ? soon : often)) {
      this.next = this.find(world, this.stood, [to.x, to.z]);
      this.asked = tick;
      this.to = to.label;
    }
    return distance(player, to) < here ? to : { x: this.next[0], z: this.next[1] };
  }

  private find(world: Game['world'], from: Point, to: Point): Point {
    if (isStraight(world, from, to)) return to;
    const far = ([x, z]: Point) => Math.hypot(x - from[0], z - from[1]);
    const next = farWay(world, from, to).find((point) => far(point) > ahead) ?? to;
    if (isStraight(world, from, next)) return next;
    const way = localWay(world, from, next, 12_000) ?? [];
    // A corner close by is still to be walked around: what lies behind it may lie behind a wall.
    const left = way.filter((point) => far(point) > 0.7);
    return left.findLast((point) => isStraight(world, from, point)) ?? left[0] ?? next;
  }
}
