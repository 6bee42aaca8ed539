import { farFrom } from '../core.ts';
import { brushOn, lengthOf, of, route } from '../move/nav.ts';
import type { World } from '../move/world.ts';
import type { Spot, State } from '../types.ts';

/** So near one is there. */
const THERE = 3;
/** So near a corner one turns to the next one, as soon as nothing stands between. */
const TURN = 6;
/** Whoever comes so much farther from the next corner than he was goes a way of his own. */
const ASTRAY = 5;
/** In seconds: a way is asked for again no sooner. */
const REST = 1.2;

/** Shows whoever walks somewhere the way that feet can go: through the gate, and not against the wall. */
export class Guide {
  private to: Spot | undefined;
  private way: Spot[] = [];
  private least = 0;
  private asked = Number.NEGATIVE_INFINITY;

  /** Where to turn now, and how far it is to walk. */
  lead(S: State, W: World, to: Spot): { at: Spot; far: number } {
    const { pos } = S.player.mv;
    const here: Spot = [pos[0], pos[2]];
    const straight = farFrom(pos, to);
    if (straight < THERE) return { at: to, far: straight };
    const hasMoved = !this.to || Math.hypot(to[0] - this.to[0], to[1] - this.to[1]) > 1.5 + 0.08 * straight;
    const isAstray = this.way[0] !== undefined && farFrom(pos, this.way[0]) > this.least + ASTRAY;
    if ((hasMoved || isAstray) && Math.abs(S.time - this.asked) > (hasMoved && !this.isNear(to) ? 0 : REST)) {
      const isOpen = straight < 60 && brushOn(of(W), here, to) >= 0;
      const { ok, pts } = isOpen ? { ok: false, pts: [] } : route(of(W), here, to, { side: S.player.team });
      Object.assign(this, { to: [...to], way: ok ? pts : [to], asked: S.time, least: Number.POSITIVE_INFINITY });
    }
    const isPast = (corner: Spot, next: Spot) =>
      farFrom(pos, corner) < 0.6 || (farFrom(pos, corner) < TURN && brushOn(of(W), here, next) >= 0);
    while (this.way.length > 1 && isPast(this.way[0]!, this.way[1]!)) {
      this.way.shift();
      this.least = Number.POSITIVE_INFINITY;
    }
    const at = this.way.length > 1 ? this.way[0]! : to;
    this.least = Math.min(this.least, farFrom(pos, at));
    return { at, far: lengthOf([here, ...this.way.slice(0, -1), to]) };
  }

  /** Whether it is the same goal, that only walks about. */
  private isNear([x, z]: Spot): boolean {
    return this.to !== undefined && Math.hypot(x - this.to[0], z - this.to[1]) < 20;
  }
}
