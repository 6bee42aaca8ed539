import { farWay, isStraight, localWay } from '../minds/ways.ts';
import type { Game } from '../rules/game.ts';
import { distance } from '../rules/people.ts';

type Point = readonly [number, number];

/** In steps of the game: so often somebody looks for the way anew. */
const often = 20;
/** So far ahead one turns already. */
const ahead = 4;

/** The diamond knows the way: out by the gate, and not through the palisade. */
export class Guide {
  private next: Point = [0, 0];
  private asked = Number.NEGATIVE_INFINITY;
  private to = '';

  /** Where to turn now in order to come somewhere. */
  lead({ world, player, tick }: Game, to: { x: number; z: number; label: string }): { x: number; z: number } {
    if (to.label !== this.to || Math.abs(tick - this.asked) >= often) {
      this.next = this.find(world, [player.x, player.z], [to.x, to.z]);
      this.asked = tick;
      this.to = to.label;
    }
    return distance(player, to) < ahead ? to : { x: this.next[0], z: this.next[1] };
  }

  private find(world: Game['world'], here: Point, to: Point): Point {
    if (isStraight(world, here, to)) return to;
    const isAhead = ([x, z]: Point) => Math.hypot(x - here[0], z - here[1]) > ahead;
    const next = farWay(world, here, to).find(isAhead) ?? to;
    if (isStraight(world, here, next)) return next;
    return localWay(world, here, next, 12_000)?.find(isAhead) ?? next;
  }
}
