import type { Collider, Prop } from '../world/records.ts';
import type { World } from '../world/world.ts';

/** Small things that were run over: they stand up again when nobody looks. */
export class Fallen {
  /** Told of everything that falls or stands again. */
  onChange: (prop: Prop, isBroken: boolean) => void = () => undefined;
  private readonly world: World;
  private list: { prop: Prop; t: number }[] = [];

  constructor(world: World) {
    this.world = world;
  }

  add(prop: Prop, collider: Collider): void {
    prop.isBroken = true;
    collider.y0 = 1e6;
    // A board of the festival is found only once.
    if (!collider.board) this.list.push({ prop, t: 0 });
    this.onChange(prop, true);
  }

  step(dt: number, { x, z }: { x: number; z: number }): void {
    this.list = this.list.filter((entry) => {
      entry.t += dt;
      const { prop } = entry;
      if (entry.t <= 60 || Math.hypot(prop.x - x, prop.z - z) <= 180) return true;
      this.raise(prop);
      return false;
    });
  }

  /** All of them, at once. */
  standUp(): void {
    for (const { prop } of this.list) this.raise(prop);
    this.list = [];
  }

  private raise(prop: Prop): void {
    prop.isBroken = false;
    for (const collider of this.world.colliders(prop.x - 3, prop.z - 3, prop.x + 3, prop.z + 3))
      if (collider.src === prop) collider.y0 = prop.y - 1;
    this.onChange(prop, false);
  }
}
