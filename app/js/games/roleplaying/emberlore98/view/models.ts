/*
 * Builds the jointed figures that are later posed and drawn. `buildModel` sends manlike kinds to
 * `human` and the rest to `beast`. `human` settles measures and colours, then adds parts to one
 * shared `Figure`: the trunk with its clothes, the limbs, the head and what is held. Parts hang
 * from one another by name, so hips and torso come before what is tied to them, and `done` turns
 * the collected batches into plain data.
 */
import { M4 } from '#lib/gpu/matrices.ts';
import type { Item, Look } from '../rules/types.ts';
import { ITEMS } from '../tables/items.ts';
import { beast } from './beasts.ts';
import { buildHead } from './faces.ts';
import { putInHands } from './gear.ts';
import { Batches, type Colour, type Geo, mix, type P3, type Rgb, type Ring, rgb, shade } from './geo.ts';

/** A piece that turns about its joint; `at` is the joint in the piece that holds it. */
export interface Part {
  /**
   * Also the key under which a pose gives this part its turn, as `uarmL` or `hem`, so a new name
   * here needs the same one in the poses.
   */
  name: string;
  parent?: string;
  at: P3;
  /**
   * `done` fills in `tex` and `geo` only; `buf` and `count` stay unset here.
   */
  batches: { geo?: Geo; tex: string; buf?: unknown; count?: number }[];
}
export interface Model {
  kind: string;
  parts: Part[];
  /** Of the figure, to the top of its head. */
  tall: number;
  /** Everything is drawn in this size. */
  size: number;
}

/** Puts pieces together while a figure is built. */
export class Figure {
  readonly parts: { name: string; parent?: string; at: P3; batches: Batches }[] = [];

  /**
   * Registers a part at once and hands back its empty batches, which the caller goes on filling
   * until `done` is called.
   */
  add(name: string, at: P3, parent?: string): Batches {
    const batches = new Batches();
    this.parts.push({ name, at, batches, ...(parent && { parent }) });
    return batches;
  }
  /**
   * Finds a part added earlier; asking for one that has not been added throws, so callers depend
   * on the order of building.
   */
  part(name: string): Batches {
    return this.parts.find((one) => one.name === name)!.batches;
  }
  /**
   * Only the height is multiplied by `size` here; the parts keep their unscaled measures. An ogre
   * of ordinary size is (0.62 + 0.62 + 0.42) * 1.72, about 2.86 tall.
   */
  done(kind: string, tall: number, size = 1): Model {
    const parts = this.parts.map(({ batches, ...part }) => ({
      ...part,
      batches: [...batches.all].map(([tex, geo]) => ({ tex, geo })),
    }));
    return { kind, parts, tall: tall * size, size };
  }
}

interface ArmorLook {
  col: string;
  /**
   * A look with a tabard also needs a `skirt`, because `overcoat` hangs its flaps on that part.
   */
  tabard?: string;
  legCol: string;
  trim?: string;
  /** Of the body's surface. */
  tex?: string;
  skirt?: 'short' | 'long';
  /**
   * How large the shoulder pieces are; without it there are none.
   */
  pads?: number;
}
/**
 * Keyed by the `look` of a worn item or the `armor` of a person. `cloth` has to stay, since
 * unknown keys fall back to it.
 */
export const ARMOR_LOOKS: Readonly<Record<string, ArmorLook>> = {
  cloth: { col: '#9a8462', legCol: '#5a4a38', trim: '#6a4a2a', skirt: 'short' },
  robe: { col: '#4a5a8a', legCol: '#3a3428', trim: '#c8a04a', skirt: 'long' },
  noble: { col: '#6a2a3a', legCol: '#3a3040', trim: '#d8b04a', skirt: 'short' },
  wedding: { col: '#e8dcc0', legCol: '#8a6a4a', trim: '#c83a3a', skirt: 'short' },
  dress: { col: '#6a5a6a', legCol: '#4a3a34', trim: '#cabfa8', skirt: 'long' },
  apron: { col: '#a8603a', legCol: '#5a4030', trim: '#e8e0cc', skirt: 'long' },
  rags: { col: '#6a5a44', legCol: '#4a3e30', skirt: 'short' },
  leather: { col: '#7a5234', legCol: '#4a3a2a', trim: '#3a281a', tex: 'leather', pads: 0.6 },
  sylvar: { col: '#5a6a34', legCol: '#4a4228', trim: '#8aa04a', tex: 'leather', pads: 0.7, skirt: 'short' },
  chain: {
    col: '#9aa0a8',
    tabard: '#7a2a2a',
    legCol: '#4a4a50',
    trim: '#5a3a20',
    tex: 'chain',
    pads: 0.5,
    skirt: 'short',
  },
  tabard: {
    col: '#9aa0a8',
    tabard: '#3a4a6a',
    legCol: '#4a4a50',
    trim: '#c8a04a',
    tex: 'chain',
    pads: 0.6,
    skirt: 'short',
  },
  plate: { col: '#b0b4bc', legCol: '#8a8e96', trim: '#c8a04a', tex: 'metal', pads: 1.15 },
  dwarf: { col: '#a89070', legCol: '#5a4a3a', trim: '#d8a83a', tex: 'metal', pads: 1, skirt: 'short' },
  stone: { col: '#8a8478', legCol: '#7a746a', tex: 'rock', pads: 1.3 },
};
/**
 * Looks whose main colour may be replaced by the person's own tint; the others keep theirs unless
 * the worn item has a tint.
 */
const clothLike = ['dress', 'robe', 'noble', 'cloth', 'wedding'];

export interface ArmorColours {
  a: ArmorLook;
  /**
   * The key as it was asked for, even where `a` fell back to cloth; the sleeve, apron and bare-arm
   * cases go by it.
   */
  key: string;
  col: Rgb;
  tabard?: Rgb;
  legCol: Rgb;
  trim?: Rgb;
}
type Equipment = Readonly<Record<string, string | null | undefined>>;

/**
 * What is worn on the chest decides first, then the person's usual armour, then cloth. For the
 * main colour the order is the item's tint, the person's tint on clothlike looks, and the colour
 * in the table.
 */
export function armorFor(look: Look, equip: Equipment | null): ArmorColours {
  const worn = ITEMS[equip?.chest ?? ''];
  const key = worn?.look ?? look.armor ?? 'cloth';
  const a = ARMOR_LOOKS[key] ?? ARMOR_LOOKS.cloth!;
  const own = clothLike.includes(key) ? look.tint : undefined;
  // A personal tint recolours the tabard, except over `chain`, which keeps its own. Looks without
  // a tabard do not gain one through a tint.
  const tabard = a.tabard && (look.tint && key !== 'chain' ? look.tint : a.tabard);
  return {
    a,
    key,
    col: rgb(worn?.tint ?? own ?? a.col),
    ...(tabard && { tabard: rgb(tabard) }),
    legCol: rgb(a.legCol),
    ...(a.trim && { trim: rgb(a.trim) }),
  };
}

// ── The human shape ──

interface Measures {
  /** Leg and body in cells, and how broad. */
  leg: number;
  body: number;
  /**
   * `wide` and `deep` multiply the body's half widths sideways and front to back; `thick` does so
   * for arms and legs, and `head` scales the finished head.
   */
  wide: number;
  deep: number;
  arm: number;
  head: number;
  thick: number;
}
const usual: Measures = { leg: 0.83, body: 0.47, wide: 1, deep: 1, arm: 0.54, head: 1.12, thick: 1 };
/**
 * Only what differs from `usual`; `human` lays these over it, and a kin not listed keeps the usual
 * measures.
 */
const shapes: Readonly<Record<string, Partial<Measures>>> = {
  elf: { wide: 0.9, thick: 0.88, leg: 0.86, head: 1.06 },
  dwarf: { leg: 0.52, body: 0.46, wide: 1.28, deep: 1.2, thick: 1.3, head: 1.2, arm: 0.5 },
  troll: { wide: 1.12, thick: 1.25, arm: 0.6, head: 1.08 },
  goblin: { leg: 0.56, body: 0.42, wide: 1.05, arm: 0.56, head: 1.42, thick: 0.85 },
  mute: { wide: 1.02, thick: 0.92, arm: 0.6, head: 1.04 },
  ogre: { leg: 0.62, body: 0.62, wide: 1.5, deep: 1.55, arm: 0.68, head: 1.05, thick: 1.55 },
  golem: { leg: 0.6, body: 0.62, wide: 1.6, deep: 1.4, arm: 0.7, head: 0.9, thick: 1.75 },
};

const bone: Colour = '#d8cfb4';

/** The six joints of one side, and how long what hangs between them is. */
function joints(figure: Figure, m: Measures, side: string, s: number) {
  // The shares add up to 0.96 of the arm and 0.95 of the leg. The usual leg of 0.83 gives a thigh
  // of 0.415 and a shin of 0.3735, and the foot makes up the rest down to the ground.
  const upper = m.arm * 0.5;
  const lower = m.arm * 0.46;
  const thigh = m.leg * 0.5;
  const shin = m.leg * 0.45;
  return {
    s,
    t: m.thick,
    upper,
    lower,
    thigh,
    shin,
    uarm: figure.add(`uarm${side}`, [s * 0.192 * m.wide, m.body - 0.058, 0], 'torso'),
    larm: figure.add(`larm${side}`, [0, -upper, 0], `uarm${side}`),
    hand: figure.add(`hand${side}`, [0, -lower, 0], `larm${side}`),
    uleg: figure.add(`uleg${side}`, [s * 0.088 * m.wide, 0, 0], 'hips'),
    lleg: figure.add(`lleg${side}`, [0, -thigh, 0], `uleg${side}`),
    foot: figure.add(`foot${side}`, [0, -shin, 0], `lleg${side}`),
  };
}
type Joints = ReturnType<typeof joints>;

/**
 * Stands in for `arm` and `leg` on a skeleton. The rods follow the same joint lengths, so the
 * human poses fit, but `thick` has no effect on them.
 */
function bones({ uarm, larm, hand, uleg, lleg, foot, upper, lower, thigh, shin }: Joints): void {
  uarm.of('skin').rod([0, 0.02, 0], [0, -upper, 0], 0.022, 0.018, { col: bone });
  uarm.of('skin').ball(0, -upper, 0, 0.03, 0.03, 0.03, { segs: 6, rows: 4, col: bone });
  larm
    .of('skin')
    .rod([0.012, 0, 0], [0.012, -lower, 0], 0.014, 0.011, { col: bone })
    .rod([-0.014, 0, 0], [-0.014, -lower, 0], 0.012, 0.01, { col: bone });
  hand.of('skin').box([-0.03, -0.09, -0.02], [0.03, 0, 0.025], bone, { top: 0.7 });
  uleg
    .of('skin')
    .rod([0, 0, 0], [0, -thigh, 0], 0.028, 0.022, { col: bone })
    .ball(0, -thigh, 0, 0.036, 0.036, 0.036, { segs: 6, rows: 4, col: bone });
  lleg.of('skin').rod([0, 0, 0], [0, -shin, 0], 0.02, 0.016, { col: bone });
  foot.of('skin').box([-0.035, -0.05, -0.05], [0.035, 0, 0.13], bone, { top: 0.8 });
}

function arm(
  { uarm, larm, hand, s, t, upper, lower }: Joints,
  skin: Colour,
  gloves: Item | undefined,
  colours: ArmorColours,
): void {
  // In the rings below the first three numbers are the middle, the next two the half widths across
  // and in depth, and a sixth entry colours that ring alone.
  const { a, col, legCol, trim = shade(legCol, 0.7), key } = colours;
  const bodyTex = a.tex ?? 'cloth';
  const isBare = key === 'rags' || key === 'apron';
  // Widens only the two lower rings of the upper arm, so even the loose sleeve of a robe still
  // meets the shoulder.
  const sleeve = key === 'robe' ? 1.45 : a.tex ? 1.08 : 1.2;
  uarm.of(bodyTex).tube(
    [
      [0, -upper - 0.01, 0, 0.052 * t * sleeve, 0.052 * t * sleeve],
      [0, -upper * 0.55, 0, 0.058 * t * sleeve, 0.06 * t * sleeve],
      [0, -0.035, 0, 0.069 * t, 0.072 * t],
      [-s * 0.006, 0.015, 0, 0.06 * t, 0.064 * t],
      [-s * 0.016, 0.048, 0, 0.036 * t, 0.042 * t],
      [-s * 0.022, 0.06, 0, 0.004, 0.004],
    ],
    { segs: 9, col: isBare ? skin : col },
  );
  // The powers below 1 make the width grow more slowly than `pads` itself: 1.3 widens the middle
  // ring by only 1.14.
  if (a.pads)
    uarm.of(a.tex === 'leather' ? 'leather' : 'metal').tube(
      [
        [s * 0.012, -0.09 * a.pads, 0, 0.084 * t * a.pads ** 0.4, 0.092 * t],
        [s * 0.018, -0.01, 0, 0.1 * t * a.pads ** 0.5, 0.1 * t],
        [s * 0.006, 0.07, 0, 0.03, 0.04],
      ],
      { segs: 9, col: trim && a.tex !== 'chain' ? mix(col, trim, 0.35) : shade(col, 0.9) },
    );
  // A robe, metal or chain carries its own surface down to the wrist. Other clothed arms get a
  // cloth forearm with a leather wrap over it, and bare ones get neither wrap nor sleeve colour.
  const isCovered = key === 'robe' || a.tex === 'metal' || a.tex === 'chain';
  larm.of(isCovered ? bodyTex : 'cloth').tube(
    [
      [
        0,
        -lower,
        0,
        (key === 'robe' ? 0.082 : 0.036) * t,
        (key === 'robe' ? 0.09 : 0.038) * t,
        key === 'robe' && trim ? trim : shade(isBare ? skin : col, 0.9),
      ],
      [0, -lower * 0.4, 0, 0.05 * t, 0.052 * t],
      [0, 0.02, 0, 0.052 * t, 0.052 * t],
    ],
    { segs: 9, col: isBare ? shade(skin, 0.97) : shade(col, 0.95) },
  );
  if (!isCovered && !isBare)
    larm.of('leather').tube(
      [
        [0, -lower * 0.95, 0, 0.042 * t, 0.044 * t],
        [0, -lower * 0.4, 0, 0.054 * t, 0.056 * t],
      ],
      { segs: 8, col: '#5a4028' },
    );
  // Gloves with armour above 1 look like steel and others like brown leather; without gloves the
  // hand takes the skin's colour.
  const palm = gloves ? (gloves.icon === 'gloves' && (gloves.arm ?? 0) > 1 ? '#9a9ea8' : '#5a4028') : skin;
  const fist = hand.of(gloves ? 'leather' : 'skin');
  fist.ball(0, -0.045, 0.004, 0.036 * t, 0.052 * t, 0.042 * t, { segs: 8, rows: 5, col: palm });
  // The thumb, in front of the fist; `-s` leans it towards the body on either side.
  fist.rod([-s * 0.012, -0.03, 0.034], [-s * 0.02, -0.07, 0.05], 0.014 * t, 0.011 * t, { segs: 5, col: palm });
  if (gloves)
    hand.of('leather').tube(
      [
        [0, -0.01, 0, 0.046 * t, 0.05 * t],
        [0, 0.05, 0, 0.058 * t, 0.062 * t],
      ],
      { segs: 8, col: shade(palm, 0.8) },
    );
}

function leg({ uleg, lleg, foot, t, thigh, shin }: Joints, boots: Item | undefined, { a, legCol }: ArmorColours): void {
  const isHeavy = (boots?.arm ?? 0) > 1;
  // Without boots the feet are still shod, in a plain brown. Armour above 1 also switches the
  // surface to metal further down.
  const bootCol: Colour = boots?.icon === 'boots' && isHeavy ? '#8a8e98' : boots ? '#5a3e28' : '#6a5644';
  const legTex = a.tex === 'metal' ? 'metal' : a.tex === 'rock' ? 'rock' : 'cloth';
  uleg.of(legTex).tube(
    [
      [0, -thigh - 0.01, 0, 0.062 * t, 0.064 * t],
      [0, -thigh * 0.4, 0.004, 0.083 * t, 0.086 * t],
      [0, 0.05, 0, 0.092 * t, 0.098 * t],
    ],
    { segs: 9, col: legCol },
  );
  lleg.of(legTex).tube(
    [
      [0, -shin, 0, 0.044 * t, 0.046 * t],
      [0, -shin * 0.35, -0.008, 0.062 * t, 0.068 * t],
      [0, 0.02, 0, 0.06 * t, 0.063 * t],
    ],
    { segs: 9, col: shade(legCol, 0.94) },
  );
  const leather = isHeavy ? 'metal' : 'leather';
  // The boot's shaft is wider than the trouser tube at the same heights, 0.052 against 0.044 at
  // the ankle, so it covers the cloth.
  lleg.of(leather).tube(
    [
      [0, -shin, 0, 0.052 * t, 0.056 * t],
      [0, -shin * 0.3, -0.006, 0.072 * t, 0.078 * t],
      [0, -shin * 0.25, -0.006, 0.078 * t, 0.084 * t],
    ],
    { segs: 9, col: bootCol },
  );
  foot.of(leather).tube(
    [
      [0, -0.062, 0.05, 0.056 * t, 0.13 * t],
      [0, -0.035, 0.048, 0.056 * t, 0.128 * t],
      [0, 0.005, 0.02, 0.05 * t, 0.08 * t],
      [0, 0.05, 0, 0.05 * t, 0.055 * t],
    ],
    { segs: 10, col: shade(bootCol, 0.85) },
  );
}

/**
 * Needs `hips` and `torso` on the figure already, as the joints name them as parents. Left is the
 * side of positive x, and `s` mirrors whatever is built for it.
 */
function limbs(figure: Figure, m: Measures, look: Look, equip: Equipment | null, colours: ArmorColours): void {
  for (const [side, s] of [
    ['L', 1],
    ['R', -1],
  ] as const) {
    const at = joints(figure, m, side, s);
    // A skeleton gets the same joints but neither sleeves, gloves nor boots.
    if (look.kind === 'skeleton') {
      bones(at);
      continue;
    }
    arm(at, rgb(look.skin ?? '#e0b896'), ITEMS[equip?.gloves ?? ''], colours);
    leg(at, ITEMS[equip?.boots ?? ''], colours);
  }
}

function ribs(hips: Batches, torso: Batches, b: number, rag: Colour | undefined): void {
  hips.of('skin').tube(
    [
      [0, -0.06, 0, 0.05, 0.04],
      [0, 0, 0, 0.13, 0.07],
      [0, 0.05, 0, 0.09, 0.05],
    ],
    { col: bone },
  );
  torso.of('skin').rod([0, -0.02, -0.03], [0, b, -0.02], 0.02, 0.018, { col: bone });
  for (let rib = 0; rib < 5; rib++) {
    // Five ribs from 0.14 up to 0.372; the sine makes the middle one widest, 0.135 against 0.1 at
    // both ends.
    const y = 0.14 + rib * 0.058;
    const r = 0.1 + 0.035 * Math.sin((rib / 4) * Math.PI);
    const ring = Array.from({ length: 9 }, (_, at): P3 => {
      // Runs from -2.6 to 2.6 radians with 0 at the front, so each rib stays open at the back, by
      // the spine. The cosine in the height lets it sag most in front.
      const turn = ((at - 4) / 4) * 2.6;
      return [Math.sin(turn) * r, y - Math.abs(Math.cos(turn / 2)) * 0.03, Math.cos(turn) * r * 0.72];
    });
    torso.of('skin').line(ring, 0.011, 0.011, { segs: 5, col: bone });
  }
  torso.of('skin').rod([-0.2, b - 0.05, 0], [0.2, b - 0.05, 0], 0.017, 0.017, { col: bone });
  // The rag is passed only for looks with a skirt, as a skeleton gets no `skirt` part.
  if (rag)
    torso.of('cloth').tube(
      [
        [0, -0.14, 0, 0.15, 0.11],
        [0, 0.02, 0, 0.12, 0.085],
      ],
      { col: rag },
    );
}

/** A long one has a joint at the knees, so that one can sit in it. */
function skirt(figure: Figure, m: Measures, { a, col, trim = shade(col, 0.6), key }: ArmorColours): void {
  const { wide: w, deep: d } = m;
  const long = a.skirt === 'long';
  // Depth of the fold below the hips, and also the length of the lower piece of a long skirt.
  const knee = -m.leg * 0.45;
  const flare = long ? 0.23 : 0.185;
  const tex = a.tex === 'chain' ? 'chain' : a.tex === 'leather' ? 'leather' : 'cloth';
  const cloth = { segs: 14, col: shade(col, 0.94) };
  const border = !a.tex ? trim : shade(col, 0.75);
  // The lowest ring carries the border colour and the one 0.05 above does not, which keeps the
  // border to a narrow band.
  const hem = (down: number): Ring[] => [
    [0, down, 0, flare * w, flare * 0.92 * d, border],
    [0, down + 0.05, 0, flare * 0.97 * w, flare * 0.88 * d],
  ];
  const middle = [0.172 * w, 0.142 * d] as const;
  const waist: Ring = [0, 0.05, 0, 0.141 * w, 0.108 * d];
  const upper = figure.add('skirt', [0, 0, 0], 'hips');
  // A short skirt ends at 0.3 of the leg, above the knee, so one piece without a second joint will
  // do.
  if (!long) {
    upper.of(tex).tube([...hem(-m.leg * 0.3), [0, -m.leg * 0.135, 0, ...middle], waist], cloth);
    return;
  }
  // The lower piece hangs another `knee` down from its joint. On the usual leg the edge is 0.747
  // below the hips, which stand at 0.8505, and so stays about 0.1 above the ground.
  const lower = figure.add('hem', [0, knee, 0], 'skirt');
  upper.of(tex).tube([[0, knee, 0, ...middle], waist], cloth);
  // Its top ring has the same widths as the bottom ring of the upper piece and reaches 0.01 above
  // the joint, so the two overlap there.
  lower.of(tex).tube([...hem(knee), [0, 0.01, 0, ...middle]], cloth);
  if (key !== 'apron') return;
  const [near, far] = [0.12 * d, flare * 0.97 * d];
  // The apron's front is split at the same joint as the skirt, so that it folds with it when
  // somebody sits.
  upper.of('cloth').box([-0.088 * w, knee, near], [0.088 * w, 0.03, far], '#efe8d4', { top: 0.85 });
  lower.of('cloth').box([-0.1 * w, knee * 0.9, near], [0.1 * w, 0, far], '#efe8d4', { top: 0.88 });
}

/**
 * Looks up `torso` and `skirt` by name, so both must have been added before.
 */
function overcoat(figure: Figure, m: Measures, tabard: Colour): void {
  const { wide: w, deep: d, body: b } = m;
  const cloth = figure.part('torso').of('cloth');
  cloth.tube(
    [
      [0, 0.03, 0.003, 0.118 * w, 0.122 * d],
      [0, b * 0.6, 0.006, 0.12 * w, 0.126 * d],
      [0, b * 0.95, 0, 0.1 * w, 0.092 * d],
    ],
    { segs: 12, col: tabard },
  );
  // Front and back flaps belong to the skirt's part and so swing with it rather than with the
  // chest.
  const flap = figure.part('skirt').of('cloth');
  for (const side of [1, -1])
    flap.box([-0.085 * w, -0.3, side * 0.15 * d - 0.012], [0.085 * w, 0.05, side * 0.15 * d + 0.012], tabard, {
      top: 0.95,
    });
  // A small flame on the chest.
  cloth.tube(
    [
      [0, b * 0.42, 0.12 * d, 0.03, 0.012],
      [0, b * 0.52, 0.122 * d, 0.038, 0.014],
      [0, b * 0.68, 0.118 * d, 0.002, 0.006],
    ],
    { segs: 8, col: '#e8b04a' },
  );
}

function trunk(figure: Figure, m: Measures, look: Look, colours: ArmorColours): void {
  const { a, col, tabard, legCol, trim = shade(col, 0.6) } = colours;
  // The ankles end up 0.062 above the ground once 0.95 of the leg is taken off, and the soles
  // reach 0.062 below the ankles, so the figure stands at height 0.
  const hips = figure.add('hips', [0, m.leg * 0.95 + 0.062, 0]);
  const torso = figure.add('torso', [0, 0.045, 0], 'hips');
  const { wide: w, deep: d, body: b } = m;
  const fem = look.sex === 'f';
  // Leaves before any clothes are made, so a skeleton has no belt, skirt or tabard.
  if (look.kind === 'skeleton') {
    ribs(hips, torso, b, a.skirt && shade(col, 0.6));
    return;
  }
  const tex = a.tex ?? 'cloth';
  const waist = fem ? 0.118 : look.wide && look.wide > 1.15 ? 0.165 : 0.14;
  const chest = fem ? 0.148 : 0.172;
  // Above a width of 1.15 the trunk also gains depth and its middle moves forward. Belt, buckle
  // and trim add the same amount so that they are not buried in it.
  const belly = look.wide && look.wide > 1.15 ? 0.05 : 0;
  // Rings from below the waist up to the neck; the lowest dips under the top of the hips so that
  // no gap opens when the torso turns.
  torso.of(tex).tube(
    [
      [0, -0.05, 0, 0.136 * w, 0.1 * d],
      [0, 0.06, belly * 0.5, waist * w, (0.096 + belly) * d],
      [0, b * 0.42, belly * 0.4, (waist + 0.012) * w, (0.1 + belly) * d],
      [0, b * 0.66, fem ? 0.018 : 0.008, chest * w, (fem ? 0.122 : 0.112) * d],
      [0, b * 0.86, 0, (chest + 0.012) * w, 0.1 * d],
      [0, b * 0.95, -0.004, 0.14 * w, 0.08 * d],
      [0, b + 0.02, 0, 0.058 * w, 0.056 * d],
    ],
    { segs: 14, col },
  );
  hips.of(tex === 'rock' ? 'rock' : 'cloth').tube(
    [
      [0, -0.09, 0, 0.1 * w, 0.085 * d],
      [0, 0, 0, 0.142 * w, 0.106 * d],
      [0, 0.05, 0, 0.136 * w, 0.102 * d],
    ],
    { segs: 12, col: legCol },
  );
  // A belt with a buckle.
  torso.of('leather').tube(
    [
      [0, -0.012, 0, 0.15 * w, 0.116 * d + belly],
      [0, 0.04, 0, 0.148 * w, 0.113 * d + belly],
    ],
    { segs: 14, col: a.tex === 'rock' ? shade(col, 0.8) : '#4a3220' },
  );
  torso.of('metal').box([-0.026, -0.014, 0.108 * d + belly], [0.026, 0.042, 0.124 * d + belly], '#d8b05a');
  if (trim && !a.tex) {
    torso.of('cloth').tube(
      [
        [0, b * 0.93, 0, 0.135 * w, 0.09 * d],
        [0, b + 0.012, 0.002, 0.078 * w, 0.074 * d],
      ],
      { segs: 12, col: trim },
    );
    torso.of('cloth').box([-0.018, 0.05, 0.09 * d + belly], [0.018, b * 0.9, 0.125 * d + belly], trim, { top: 0.8 });
  }
  // The skirt has to come first, as `overcoat` fastens its flaps to it.
  if (a.skirt) skirt(figure, m, colours);
  if (tabard) overcoat(figure, m, tabard);
}

function human(look: Look, equip: Equipment | null): Model {
  const figure = new Figure();
  // The kind outweighs the race for ogres and tunneks: an ogre is a golem or an ogre, and a tunnek
  // has a goblin's shape unless its race is `mute`. Otherwise the race decides.
  const kin =
    look.kind === 'ogre'
      ? look.race === 'golem'
        ? 'golem'
        : 'ogre'
      : look.kind === 'tunnek' && look.race !== 'mute'
        ? 'goblin'
        : (look.race ?? 'human');
  // A fresh object, because the lines below multiply its fields and must not change the shared
  // tables.
  const m = { ...usual, ...shapes[kin] };
  const wide = look.wide ?? 1;
  // Width counts in full, depth by 0.8 and limbs by 0.45: at `wide` 1.2 they grow by 1.2, 1.16 and
  // 1.09.
  m.wide *= wide;
  m.deep *= 1 + (wide - 1) * 0.8;
  m.thick *= 1 + (wide - 1) * 0.45;
  const colours = armorFor(look, equip);
  trunk(figure, m, look, colours);
  limbs(figure, m, look, equip, colours);
  const head = figure.add('head', [0, m.body + 0.01, 0.005], 'torso');
  // The face is built in batches of its own and scaled as it is appended, so the head grows about
  // its joint while the joint stays on the neck.
  const face = new Batches();
  buildHead(face, look, kin, ITEMS[equip?.head ?? '']?.id);
  head.append(face, M4.scale(m.head));
  // Comes after `limbs`, when `handL` and `handR` are on the figure.
  putInHands(figure, equip, look);
  // The ogre's factor comes on top of a size given in the look.
  const size = (look.size ?? 1) * (look.kind === 'ogre' ? 1.72 : 1);
  return figure.done('humanoid', m.leg + m.body + 0.42, size);
}

const humanKinds = ['humanoid', 'grendak', 'tunnek', 'ogre', 'skeleton'];
/**
 * What `human` builds is reported as `humanoid`, whatever the look's kind, so one set of poses
 * serves them all. Equipment has no effect on a beast.
 */
export function buildModel(look: Look, equip: Equipment | null): Model {
  const { kind = 'humanoid' } = look;
  return humanKinds.includes(kind) ? human(look, equip) : beast(look);
}
