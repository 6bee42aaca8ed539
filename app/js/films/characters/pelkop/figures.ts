// Puts everybody and everything in its place.
import { K } from '#kits/films/kit.ts';
import { type Acting, Person } from '#kits/films/person/person.ts';
import { basisM, type Solved } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, type Matrix, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { type FigureName, lookOf, skinOf } from './cast.ts';
import { foes } from './foes.ts';
import { dishes, type FoodName } from './food.ts';
import { solve } from './poses.ts';
import type { Dish, Eyes, Figure, FigurePose, Foe, Mouth, Point, PropEntry, PropName } from './stage.ts';

const steel = [0.86, 0.89, 0.95, -0.8] as const;
const gold = [0.92, 0.72, 0.3, -0.6] as const;

/** Each has its base in the hand and goes up from there. */
const props: Record<PropName, (b: Builder) => void> = {
  dagger: (b) => blade(b, 0.3, 0.032),
  sword: (b) => blade(b, 0.72, 0.036),
  greatsword: (b) => blade(b, 1.15, 0.08, 1.5),
  staffKabooma(b) {
    // The shaft reaches 0.72 below the hand and 0.5 above it, so it overlaps the prongs, which
    // begin at 0.46.
    b.prism(8, 0.016, 0.016, -0.72, 0.02, 0.02, 0.5, 0x7a4a2c);
    // It ends in a ladle: nobody has ever asked.
    for (let side = 0; side < 5; side++) {
      // Five prongs stand 72 degrees apart. `out` turns a distance from the shaft and a height
      // into a point on this prong's side; the distances 0.015, 0.075, 0.07 and 0.03 let it swell
      // and close again, leaving room for the glowing ball of radius 0.052 inside.
      const angle = (side / 5) * 2 * Math.PI;
      const out = (far: number, y: number) => [Math.sin(angle) * far, y, Math.cos(angle) * far];
      K.tube(
        b,
        [out(0.015, 0.46), out(0.075, 0.56), out(0.07, 0.68), out(0.03, 0.74)],
        [0.012, 0.012, 0.01, 0.004],
        5,
        gold,
      );
    }
    b.at(0, 0.62, 0, () => b.ellipsoid(0.052, 0.062, 0.052, 12, 8, [1, 0.42, 0.2, 0.8]));
  },
  fork(b) {
    b.prism(6, 0.008, 0.008, -0.08, 0.01, 0.01, 0.14, steel);
    // A tine is 0.12 tall around 0.2, so it starts at 0.14, just where the handle ends. The
    // crossbar below hides that joint.
    for (const tine of [-1, 0, 1]) b.at(tine * 0.018, 0.2, 0, () => b.box(0.008, 0.12, 0.008, steel));
    b.at(0, 0.145, 0, () => b.box(0.05, 0.02, 0.01, steel));
  },
  salt(b) {
    b.prism(10, 0.05, 0.05, -0.06, 0.036, 0.036, 0.08, 0xf4f4f8);
    b.prism(10, 0.037, 0.037, 0.08, 0.024, 0.024, 0.115, steel);
  },
  bun: (b) => {
    // The dish is modelled at table size, so it is shrunk to fit a hand. The pop must follow, as
    // the scale would otherwise stay on the builder.
    b.push(M4.scale(0.24));
    dishes.bun(b);
    b.pop();
  },
  purse(b) {
    b.at(0, -0.05, 0, () => b.ellipsoid(0.06, 0.065, 0.05, 12, 8, 0x8a5a34));
    // The neck has no lid; a dark disc just under its rim makes it look open and deep.
    b.prism(12, 0.028, 0.028, 0, 0.05, 0.05, 0.035, 0xa8743f, { capTop: false });
    b.disc(0.044, 12, 0x20140e, 0.03);
  },
};

/**
 * Builds grip, pommel, guard and then the blade upwards along y. `grip` stretches the handle and
 * moves the guard but leaves the thickness alone.
 */
function blade(b: Builder, long: number, wide: number, grip = 1): void {
  b.prism(8, 0.015, 0.015, -0.09 * grip, 0.014, 0.014, 0.05 * grip, 0x5a3422);
  b.at(0, -0.1 * grip, 0, () => b.ellipsoid(0.024, 0.024, 0.024, 8, 6, gold));
  b.at(0, 0.06 * grip, 0, () => b.box(wide * 3.4, 0.028, 0.036, gold));
  // The blade starts just above the guard: a sword runs from 0.07 to 0.79, a greatsword with its
  // grip of 1.5 from 0.105 to 1.255.
  const [low, high] = [0.07 * grip, 0.07 * grip + long];
  // One round for each face. The edges lie at z 0 and the ridge 0.011 before or behind them, so
  // the cross-section is a flat diamond. The two halves of a face get different greys, which makes
  // the ridge visible.
  for (const side of [1, -1]) {
    const ridge = 0.011 * side;
    b.quad([-wide, low, 0], [0, low, ridge], [0, high - wide * 1.4, ridge], [-wide, high - wide * 1.8, 0], steel);
    b.quad(
      [0, low, ridge],
      [wide, low, 0],
      [wide, high - wide * 1.8, 0],
      [0, high - wide * 1.4, ridge],
      [0.68, 0.73, 0.84, -0.8],
    );
    // The tip closes the slanted ends of the two quads, so these corners must be the same as
    // theirs. For a sword the edges stop at 0.725, the ridge at 0.74 and the point is at 0.79.
    b.tri([-wide, high - wide * 1.8, 0], [0, high - wide * 1.4, ridge], [0, high, 0], steel);
    b.tri([0, high - wide * 1.4, ridge], [wide, high - wide * 1.8, 0], [0, high, 0], [0.68, 0.73, 0.84, -0.8]);
  }
}

const eyes: Record<Eyes, Acting> = {
  open: { lids: 0.02 },
  shut: { lids: 1 },
  wide: { lids: -0.9, pupils: 0.75, brows: 0.9 },
  half: { lids: 0.42 },
  sleep: { lids: 1, brows: 0.3, worry: 0.2 },
};
const mouths: Record<Mouth, Acting> = {
  shut: { wide: -0.45, smile: 0.12 },
  flat: { wide: -0.4, smile: -0.08 },
  smile: { wide: -0.2, smile: 0.75 },
  open: { wide: -0.35, open: 0.5, smile: 0.2 },
  grit: { wide: 0.3, open: 0.24, teeth: 1, smile: -0.4, worry: -0.8, brows: -0.2 },
  scream: { open: 1, wide: 0.15, smile: 0.1, worry: -0.6, brows: 0.2 },
  smirk: { wide: -0.25, smile: 0.5, smirk: 1, brows: 0.1 },
  happy: { open: 0.38, smile: 1, brows: 0.5, blush: 0.5 },
};

export function actingOf({
  eyes: lids = 'open',
  mouth = 'flat',
  gaze,
  blush,
  props: held,
  ...pose
}: FigurePose): Acting {
  // Gives undefined when there are no props at all, which counts as no below.
  const holds = (side: 'L' | 'R') => held?.some(({ hand }) => hand === side);
  // The first that applies decides: a raised thumb needs a fist, then comes a grip the pose asks
  // for, then 'hold' if a prop is in that hand, else 'relax'.
  const gripOf = (side: 'L' | 'R') =>
    pose[`thumb${side}`] ? 'fist' : (pose.grips?.[side] ?? (holds(side) ? 'hold' : 'relax'));
  // Later entries win. The eyes come after the mouth, so 'grit' with 'wide' eyes has brows at 0.9,
  // not -0.2, and a blush asked for by the pose is 1 even over the 0.5 of 'happy'.
  return {
    ...mouths[mouth],
    ...eyes[lids],
    ...(gaze && { gaze }),
    ...(blush && { blush: 1 }),
    grips: { L: gripOf('L'), R: gripOf('R') },
  };
}

/** The middle of a closed hand. */
export const gripPoint = (m: Solved, side: 'L' | 'R') => M4.point(m[`hand${side}`], [0, -0.078, 0.012]);

/** A thing that goes along its y from a point; `up` decides where its front looks. */
export function propMatrix(from: Point, dir: Point, up: Point = [0, 0, 1]): Matrix {
  // Builds three axes at right angles, with y along `dir`. For dir [0, 1, 0] and the default `up`,
  // x becomes [1, 0, 0] and z [0, 0, 1], so an upright thing isn't turned at all. A `dir` of
  // length zero has no direction to give.
  const y = V3.norm(dir);
  let x = V3.cross(y, up);
  // When `dir` runs nearly along `up`, their cross product almost vanishes and its direction means
  // nothing. The x axis then stands in for `up`: dir [0, 0, 1] yields [0, 1, 0].
  if (V3.len(x) < 0.05) x = V3.cross(y, [1, 0, 0]);
  x = V3.norm(x);
  return basisM(from, x, y, V3.cross(x, y));
}

/**
 * Draws people, props, dishes and foes, and keeps what it has built, so that a shape costs its
 * building only once.
 */
export class Figures {
  private readonly r: Renderer;
  private readonly people = new Map<string, Person>();
  /**
   * One map for every kind of mesh. The prefixes keep a held bun ('prop bun') apart from a served
   * one ('dish bun'); foes go by their bare names.
   */
  private readonly meshes = new Map<string, Mesh>();

  constructor(r: Renderer) {
    this.r = r;
  }

  /**
   * `build` runs only when the name is new. Whatever changes the shape or colour must therefore be
   * part of the name, or an older mesh comes back.
   */
  private mesh(name: string, build: (b: Builder) => void): Mesh {
    let mesh = this.meshes.get(name);
    if (!mesh) this.meshes.set(name, (mesh = this.r.build(build)));
    return mesh;
  }

  private person(who: FigureName, { hat = false, cloak = false }: FigurePose): Person {
    // Hat and cloak are built into the Person, so each combination is one of its own: 'ulmi true
    // false' is another than 'ulmi false false'.
    const key = `${who} ${hat} ${cloak}`;
    let person = this.people.get(key);
    if (!person) this.people.set(key, (person = new Person(this.r, lookOf(who, hat, cloak))));
    return person;
  }

  /** With options it is a shadow. */
  draw({ who, pose }: Figure, options?: DrawOptions): void {
    // Solved once and shared by body, props and thumbs, so that they can't drift apart within a
    // frame.
    const bones = solve(who, pose);
    this.person(who, pose).draw(bones, actingOf(pose), options);
    for (const entry of pose.props ?? []) this.drawProp(bones, entry, options);
    for (const side of ['L', 'R'] as const) {
      const way = pose[`thumb${side}`];
      if (!way) continue;
      const colour = pose.glove ? 0x2a2630 : skinOf(who);
      // Named by colour alone, so both hands, and people with the same skin, share one thumb.
      const thumb = this.mesh(`thumb ${colour}`, (b) => {
        b.prism(8, 0.014, 0.014, 0, 0.013, 0.013, 0.062, colour);
        b.at(0, 0.062, 0, () => b.ellipsoid(0.013, 0.014, 0.013, 8, 6, colour));
      });
      this.r.draw(thumb, propMatrix(M4.point(bones[`hand${side}`], [0, -0.04, 0.02]), way), options);
    }
  }

  private drawProp(bones: Solved, entry: PropEntry, options?: DrawOptions): void {
    const { kind, hand, pos = [0, 0, 0], off = [0, 0, 0], dir = [0, 1, 0], up, s = 1, glow } = entry;
    // With a hand, `pos` is ignored. `off` is added after the hand's matrix has been applied, so
    // it doesn't turn with the hand.
    const from = hand ? V3.add(gripPoint(bones, hand), off) : pos;
    const mesh = this.mesh(`prop ${kind}`, props[kind]);
    // The scale works first, around the base of the prop, so the base stays in the grip. `options`
    // come last in the object and can replace shine and tint for a shadow.
    this.r.draw(mesh, M4.mul(propMatrix(from, dir, up), M4.scale(s)), {
      spec: [0.4, 20],
      ...(glow && { tint: glow }),
      ...options,
    });
  }

  drawDish({ kind, pos, yaw = 0, pitch = 0, roll = 0, spin = 0, scale = 1 }: Dish, options?: DrawOptions): void {
    const mesh = this.mesh(`dish ${kind}`, dishes[kind as FoodName]);
    // Read from the last line up: the dish is scaled, spun about its own axis, then rolled,
    // pitched, yawed and moved. Spinning before tilting lets a tilted dish turn around its tilted
    // axis.
    const place = M4.chain(
      M4.translate(pos[0]!, pos[1]!, pos[2]!),
      M4.rotY(yaw),
      M4.rotX(pitch),
      M4.rotZ(roll),
      M4.rotY(spin),
      M4.scale(scale),
    );
    this.r.draw(mesh, place, { spec: [0.25, 16], rim: 0.12, ...options });
  }

  drawFoe({ kind, pos, yaw = 0, pitch = 0, scale = 1, open = 0 }: Foe, options?: DrawOptions): void {
    const place = M4.chain(M4.translate(pos[0]!, pos[1]!, pos[2]!), M4.rotY(yaw), M4.rotX(pitch), M4.scale(scale));
    // `more` moves a part within the foe's own frame before the whole foe is placed, so it scales
    // and turns along with it.
    const draw = (name: keyof typeof foes, more: Matrix = M4.ident()) =>
      this.r.draw(this.mesh(name, foes[name]), M4.mul(place, more), { spec: [0.3, 14], ...options });
    if (kind === 'debris') draw('debris');
    else if (kind === 'golemHead') {
      draw('skull');
      // At `open` 1 the jaw drops by 0.55, comes forward by 0.1 and turns by 0.34 radians, about
      // 19 degrees; at 0 it stays as it was modelled.
      draw('jaw', M4.chain(M4.translate(0, -0.55 * open, 0.1 * open), M4.rotX(0.34 * open)));
    } else {
      draw('morgrel');
      // For this foe `open` is merely a switch: anything above 0 shows the napkin.
      if (open > 0) draw('napkin');
    }
  }
}
