/*
 * Keeps a capped list of short-lived glowing sprites and works out where each one is from its age
 * alone, so nothing is stepped from frame to frame. burst, fly and wave add sparks stamped with
 * the caller's time; sprites drops those that have run out and turns the rest into draw records.
 * All of them need the same clock, in seconds.
 */
import type { Triple } from './mesh.ts';
import type { Sprite } from './renderer.ts';

interface Spark {
  cell: string;
  /**
   * Kept by reference and shared by all sparks of one burst or one flight, so the caller must not
   * write into the array afterwards.
   */
  from: Triple;
  way: Triple;
  /**
   * Downward acceleration: after t seconds the spark has lost fall * t * t / 2 in height.
   */
  fall: number;
  size: number;
  /**
   * Size gained per second, not a factor.
   */
  grow: number;
  tint: Triple;
  alpha: number;
  /**
   * May lie in the future, as it does for the tail in fly; sprites holds such a spark back until
   * its time comes.
   */
  since: number;
  life: number;
  spin: number;
  isFlat: boolean;
}
interface Burst {
  cell: string;
  tint: Triple;
  count?: number;
  speed?: number;
  size?: number;
  life?: number;
  fall?: number;
  /**
   * Scales the upward speed and leaves the sideways push alone.
   */
  up?: number;
}
const most = 260;

/** What flies, glows and is gone again. It only looks like something: no rule asks for it. */
export class Sparks {
  private list: Spark[] = [];

  /**
   * The defaults come first and the spread last, so what the caller gives wins. A key passed as
   * undefined would wipe out its default, too.
   */
  private add(spark: Partial<Spark> & Pick<Spark, 'cell' | 'from' | 'tint' | 'since'>): void {
    // When the list is full, the spark added first makes room, even if it has longer to live than
    // others.
    if (this.list.length >= most) this.list.shift();
    this.list.push({
      way: [0, 0, 0],
      fall: 0,
      size: 0.3,
      grow: 0,
      alpha: 1,
      life: 0.6,
      spin: 0,
      isFlat: false,
      ...spark,
    });
  }

  burst(
    from: Triple,
    time: number,
    { cell, tint, count = 8, speed = 2.4, size = 0.28, life = 0.55, fall = 4, up = 1 }: Burst,
  ): void {
    for (let at = 0; at < count; at++) {
      // Seven is a little more than a full turn of about 6.28 radians, so every direction can come
      // up.
      const angle = Math.random() * 7;
      // Between 0.4 and 1.2 times the speed: the default 2.4 gives 0.96 to 2.88 units a second.
      const push = speed * (0.4 + Math.random() * 0.8);
      const way: Triple = [Math.sin(angle) * push, up * (0.4 + Math.random()) * speed * 0.7, Math.cos(angle) * push];
      this.add({
        cell,
        from,
        tint,
        since: time,
        way,
        fall,
        size: size * (0.6 + Math.random() * 0.7),
        life: life * (0.7 + Math.random() * 0.6),
        spin: Math.random() * 5 - 2.5,
      });
    }
  }
  /** From somebody to somebody, with a tail. */
  fly(from: Triple, to: Triple, time: number, cell: string, tint: Triple): void {
    // Speed is 34 units a second over the floor, height left out: 17 units take half a second. The
    // lower limit of 0.12 also keeps the division below from dividing by zero when both stand on
    // one spot.
    const seconds = Math.max(0.12, Math.hypot(to[0] - from[0], to[2] - from[2]) / 34);
    const way = [0, 1, 2].map((axis) => (to[axis]! - from[axis]!) / seconds) as unknown as Triple;
    // The first spark has the asked-for cell; the four behind it are glows that start 0.018
    // seconds apart and shrink from 0.62 to 0.26 at the end, while their alpha goes down to 0.28.
    for (let tail = 0; tail < 5; tail++)
      this.add({
        cell: tail ? 'glow' : cell,
        from,
        tint,
        since: time + tail * 0.018,
        way,
        size: 0.62 - tail * 0.09,
        life: seconds,
        alpha: 1 - tail * 0.18,
        spin: 7,
      });
  }
  /**
   * Lays a flat ring just above the given point. It starts at 0.5 and lives half a second, so
   * growing by size / 0.5 per second adds exactly size: the default 5 ends at 5.5.
   */
  wave(from: Triple, time: number, tint: Triple, size = 5): void {
    this.add({
      cell: 'ring',
      from: [from[0], from[1] + 0.12, from[2]],
      tint,
      since: time,
      size: 0.5,
      grow: size / 0.5,
      life: 0.5,
      isFlat: true,
    });
  }

  sprites(time: number): Sprite[] {
    // Dropping the expired ones first also keeps t below life further down, so alpha cannot become
    // negative.
    this.list = this.list.filter(({ since, life }) => time < since + life);
    const sprites: Sprite[] = [];
    for (const { cell, from, way, fall, size, grow, tint, alpha, since, life, spin, isFlat } of this.list) {
      const t = time - since;
      // Not begun yet: it stays in the list but is not drawn.
      if (t < 0) continue;
      const [x, y, z] = [from[0] + way[0] * t, from[1] + way[1] * t - (fall * t * t) / 2, from[2] + way[2] * t];
      // Alpha falls with the square of the age, so a spark stays bright for long and fades late:
      // at half its life it still has three quarters.
      sprites.push({
        cell,
        x,
        y,
        z,
        size: size + grow * t,
        tint,
        alpha: alpha * (1 - (t / life) ** 2),
        turn: spin * t,
        isFlat,
      });
    }
    return sprites;
  }
}
