/*
 * Collects a level piece by piece and turns it into one plain record. The base class takes boxes
 * and props; the builder here adds desert ground, items, triggers, waves, gates, lights and
 * effects, each in a list of its own. Most sights are a prop to look at plus an invisible hull to
 * run into, and the two have to be kept in step by hand. Waves and gates are known by name only,
 * and nothing here checks that a name exists.
 */
import type { Box } from '#kits/games/box-world.ts';
import type { LandShape } from '#kits/games/land.ts';
import { type BoxOptions, LevelBuilder, type Prop, type Side } from '#kits/games/level-builder.ts';
import { Desert, type Rim } from './desert.ts';
import { RNG } from './random.ts';
import type {
  Deed,
  Env,
  Group,
  Item,
  ItemId,
  Level,
  Light,
  Solid,
  Text,
  Trigger,
  WaveDef,
  WeaponId,
} from './records.ts';

/**
 * Weapons left out become an empty list in build(); gaps in the rim are filled from the desert's
 * plain one.
 */
interface Options extends Pick<Level, 'id' | 'name' | 'env' | 'bounds' | 'start' | 'intro'> {
  weapons?: readonly WeaponId[];
  terrain?: Partial<LandShape>;
  rim?: Partial<Rim>;
}

export type Area = readonly [x0: number, z0: number, x1: number, z1: number];

/** Lays out a level of wide arenas. */
export class Builder extends LevelBuilder {
  override readonly land: Desert;
  readonly level: Options;
  readonly env: Env;
  readonly items: Item[] = [];
  readonly triggers: Trigger[] = [];
  readonly waves: WaveDef[] = [];
  readonly gates: string[] = [];
  readonly marks: string[] = [];
  readonly lights: Light[] = [];
  readonly fx: Level['fx'] = [];
  secrets = 0;

  constructor(options: Options) {
    const { bounds, terrain = {}, rim } = options;
    super({ bounds, terrain, tex: 'block', uvs: 4, hasFullStairs: true });
    this.land = new Desert(bounds, terrain, rim);
    this.level = options;
    this.env = options.env;
  }

  /**
   * Takes the gate's name out of the options before the base class sees them, and writes it on the
   * finished box instead.
   */
  override box(
    ax: number,
    az: number,
    bx: number,
    bz: number,
    y0: number,
    y1: number,
    tex?: string,
    { gate, ...options }: BoxOptions & { gate?: string } = {},
  ): Solid {
    const box: Solid = super.box(ax, az, bx, bz, y0, y1, tex, options);
    if (gate) box.gate = gate;
    return box;
  }

  override stairs(
    x0: number,
    z0: number,
    x1: number,
    z1: number,
    y0: number,
    y1: number,
    dir: Side = 'n',
    tex = 'block',
    stepH = 0.5,
  ) {
    super.stairs(x0, z0, x1, z1, y0, y1, dir, tex, stepH);
  }

  // ── Sights ──

  /** A lying statue, and the hull that one runs into. */
  sphinx(x: number, z: number, rot = 0, s = 1): void {
    this.prop('sphinx', x, z, { rot, s });
    // Boxes cannot turn, so the hull only swaps its sides: within 60 degrees of 0 or of a half
    // turn it is long in z, otherwise long in x.
    const [halfX, halfZ] = Math.abs(Math.cos(rot)) > 0.5 ? [1.6 * s, 5.2 * s] : [5.2 * s, 1.6 * s];
    this.hull(x - halfX, z - halfZ, x + halfX, z + halfZ, 0, 3.4 * s);
  }

  /**
   * Solid but not drawn. As floorAt() skips what is not drawn, items do not come to lie on a hull.
   */
  hull(x0: number, z0: number, x1: number, z1: number, y0: number, y1: number, tex = 'block'): void {
    this.box(x0, z0, x1, z1, y0, y1, tex, { render: false });
  }

  pyramid(
    x: number,
    z: number,
    half: number,
    h: number,
    options: { collide?: boolean; layers?: number; [more: string]: unknown } = {},
  ): void {
    const { collide, layers = 12, ...more } = options;
    this.prop('pyramid', x, z, { half, h, ...more });
    if (!collide) return;
    for (let layer = 0; layer < layers; layer++) {
      // Each layer is as wide as the pyramid at half the layer's height. With half 12 and 12
      // layers the lowest reaches 11.5 and the topmost 0.5.
      const reach = half * (1 - (layer + 0.5) / layers);
      this.hull(x - reach, z - reach, x + reach, z + reach, (h * layer) / layers, (h * (layer + 1)) / layers, 'lime');
    }
  }

  /** A boulder; solid where said so. */
  rock(x: number, z: number, r: number, h: number, { collide = false } = {}): void {
    this.prop('rock', x, z, { r, h });
    // The box reaches 0.75 of the radius, which puts its corners at about 1.06, close to the round
    // edge.
    if (collide) this.hull(x - r * 0.75, z - r * 0.75, x + r * 0.75, z + r * 0.75, -1, this.h(x, z) + h * 0.8, 'rock');
  }

  column(x: number, z: number, r = 1, h = 8, options: Partial<Prop> = {}): void {
    this.prop('column', x, z, { r, h, ...options });
    this.hull(x - r, z - r, x + r, z + r, -1, this.h(x, z) + h);
  }

  obelisk(x: number, z: number, h = 12): void {
    this.prop('obelisk', x, z, { h });
    this.hull(x - h * 0.07, z - h * 0.07, x + h * 0.07, z + h * 0.07, -1, this.h(x, z) + h);
  }

  palm(x: number, z: number, s = 1): void {
    // The turn comes from the place, so the same palm looks the same in each build: at 10, 10 it
    // is 104 % 6.28 = 3.52.
    this.prop('palm', x, z, { s, rot: (x * 7.1 + z * 3.3) % 6.28 });
    this.hull(x - 0.3 * s, z - 0.3 * s, x + 0.3 * s, z + 0.3 * s, -1, this.h(x, z) + 6 * s);
  }

  /** A bowl of fire on a foot. */
  torch(x: number, z: number, h = 2): void {
    const y = this.h(x, z);
    this.prop('torch', x, z, { h });
    this.hull(x - 0.4, z - 0.4, x + 0.4, z + 0.4, -1, y + h);
    this.fx.push({ kind: 'fire', x, y: y + h, z });
    this.lights.push({ x, y: y + h + 0.8, z, r: 15, c: [1.5, 0.85, 0.35] });
  }

  water(x0: number, z0: number, x1: number, z1: number, y: number): void {
    this.fx.push({ kind: 'water', x: x0, y, z: z0, w: x1 - x0, d: z1 - z0 });
  }

  // ── What happens ──

  /** A gate between two points of a wall; it sinks when it opens. */
  gate(id: string, x0: number, z0: number, x1: number, z1: number, h = 7, tex = 'gate'): void {
    // The name is noted in the list and on the box. The height h is absolute, not measured from
    // the ground.
    this.gates.push(id);
    this.box(x0, z0, x1, z1, -0.5, h, tex, { gate: id });
  }

  item(kind: ItemId, x: number, z: number, y = this.floorAt(x, z)): void {
    this.items.push({ kind, x, y, z });
  }

  /** Several of a kind in a row. */
  row(kind: ItemId, count: number, x: number, z: number, dx: number, dz: number): void {
    for (let at = 0; at < count; at++) this.item(kind, x + dx * at, z + dz * at);
  }

  private floorAt(x: number, z: number): number {
    const isUnder = ({ x0, x1, z0, z1 }: Box) => x > x0 && x < x1 && z > z0 && z < z1;
    // Of all boxes under the point the highest top counts: 3.5 and 7 give 7. Boxes that begin at 1
    // or higher, such as a lintel over a gate, are left out, or an item in the gateway would lie
    // on top of it. With no box the ground remains.
    const tops = this.boxes
      .filter((box) => box.render && box.collide && isUnder(box) && box.y0 < 1)
      .map(({ y1 }) => y1);
    return Math.max(this.h(x, z), ...tops);
  }

  trigger([x0, z0, x1, z1]: Area, ...deeds: Deed[]): Trigger {
    const trigger: Trigger = { x0, z0, x1, z1, deeds };
    this.triggers.push(trigger);
    return trigger;
  }

  /** A place that nobody has to find, with its joke. */
  secret([x0, z0, x1, z1]: Area, secret: Text, ...deeds: Deed[]): void {
    // Counted apart from the triggers, so a secret has to come through here to be part of the
    // total.
    this.secrets++;
    this.triggers.push({ x0, z0, x1, z1, deeds, secret });
  }

  wave(id: string, groups: readonly Group[], ...then: Deed[]): void {
    this.waves.push({ id, groups, then });
  }

  /** After the end of each of these waves a scene is over: whoever falls later begins again there. */
  scenes(...waves: string[]): void {
    this.marks.push(...waves);
  }

  /**
   * The lists are handed over as they are, not copied; only the count of secrets is fixed at this
   * moment.
   */
  build(): Level {
    const { id, name, env, bounds, start, intro, weapons = [] } = this.level;
    const { land, boxes, props, items, triggers, waves, gates, lights, fx, secrets, marks } = this;
    return {
      id,
      name,
      env,
      bounds,
      start,
      intro,
      weapons,
      land,
      boxes: boxes as Solid[],
      props,
      items,
      triggers,
      waves,
      gates,
      lights,
      fx,
      secrets,
      marks,
    };
  }
}

/**
 * W and E are the sides at x0 and x1, S and N those at z0 and z1.
 */
interface Keep {
  keepW?: boolean;
  keepE?: boolean;
  keepS?: boolean;
  keepN?: boolean;
}

/** A canyon's wall out of uneven pieces; a side that is kept stays even. */
export function cliff(
  b: Builder,
  x0: number,
  z0: number,
  x1: number,
  z1: number,
  h: number,
  seed: number,
  keep: Keep = {},
): void {
  // The seed fixes the whole wall. Both insets are drawn for each piece even where a side is kept,
  // so changing a keep flag leaves the other pieces as they were.
  const next = RNG(seed);
  const isAlongZ = z1 - z0 >= x1 - x0;
  const length = isAlongZ ? z1 - z0 : x1 - x0;
  // Pieces are 5 to 10 metres long and the last is cut to fit; the 0.01 keeps rounding from adding
  // a sliver.
  for (let a = 0; a < length - 0.01; ) {
    const len = Math.min(length - a, 5 + 5 * next());
    const hh = h + 7 * (next() - 0.5);
    const [j0, j1] = [1.6 * next(), 1.6 * next()];
    const options = { uvs: 6 };
    if (isAlongZ)
      b.box(x0 + (keep.keepW ? 0 : j0), z0 + a, x1 - (keep.keepE ? 0 : j1), z0 + a + len, 0, hh, 'rock', options);
    else b.box(x0 + a, z0 + (keep.keepS ? 0 : j0), x0 + a + len, z1 - (keep.keepN ? 0 : j1), 0, hh, 'rock', options);
    // About every third piece gets a boulder at its foot, on one of the long sides. It is not
    // solid.
    if (next() < 0.35) {
      const isFirst = next() < 0.5;
      const middle = a + len / 2;
      const [x, z] = isAlongZ ? [isFirst ? x0 : x1, z0 + middle] : [x0 + middle, isFirst ? z0 : z1];
      const r = 1.6 + 1.4 * next();
      b.rock(x, z, r, 2 + 3 * next());
    }
    a += len;
  }
}
