/*
 * Describes the game's figures as lists of named parts, with drawing functions that run when a
 * mesh is wanted. Most two-legged figures come from person, which builds a standard body from
 * colours and sizes and lets more and extra decorate it; others write their parts out by hand.
 * scaled wraps a finished model to change its size. Callers fetch a model by name through model
 * and turn it into one mesh with rigMesh, which numbers the vertices by the part's place in the
 * list. The offsets and parents stay in the list, so geometry is drawn in the part's own space,
 * around its joint.
 */
import { M4 } from '#lib/gpu/matrices.ts';
import { type Colour, G, Mesh, type Point, rgb } from './mesh.ts';

/**
 * The name n is what children refer to in p and what more is keyed by. The offset at is counted
 * from the parent's joint, and a part without p is the root. In the lists below a parent stands
 * before its children.
 */
export interface Part {
  n: string;
  at: Point;
  p?: string;
  /**
   * The result is ignored, which lets a builder simply return its chain of mesh calls.
   */
  build(mesh: Mesh): unknown;
}
export interface Model {
  parts: readonly Part[];
  /** The family of its poses. */
  fam: string;
}

/**
 * Colours are plain hex numbers, turned into mesh colours when drawn. The hat colour matters for
 * the styles 'hat' and 'cap' alone.
 */
interface HairLook {
  hair?: number;
  style?: 'short' | 'crest' | 'long' | 'bun' | 'bald' | 'hat' | 'cap' | 'curls';
  hat?: number;
}
interface HeadLook extends HairLook {
  skin: number;
  glasses?: boolean;
  beard?: boolean;
}

function hair(mesh: Mesh, { hair: colour = 0x2a1c18, style = 'short', hat = 0x30283c }: HairLook): void {
  const c = rgb(colour);
  // Bald, hat and cap leave early and so get none of the hair blocks below; a hat replaces the
  // hair instead of sitting on it.
  if (style === 'bald') return;
  if (style === 'hat') {
    // The crown starts at 0.22 while the brim reaches up to 0.23, so the two overlap and leave no
    // slit.
    mesh.cyl(0, 0.2, 0, 0.22, 0.22, 0.03, 10, rgb(hat)).cyl(0, 0.22, 0, 0.13, 0.14, 0.18, 10, rgb(hat));
    return;
  }
  if (style === 'cap') {
    mesh.cbox(0, 0.25, -0.01, 0.115, 0.035, 0.12, rgb(hat)).cbox(0, 0.225, 0.14, 0.09, 0.01, 0.05, rgb(hat));
    return;
  }
  // The cover of crown, nape and temples is common to the remaining styles. 'short' stops at this,
  // and the others add to it.
  mesh.cbox(0, 0.245, -0.015, 0.112, 0.03, 0.112, c).cbox(0, 0.15, -0.1, 0.108, 0.1, 0.022, c);
  for (const side of [-1, 1]) mesh.cbox(side * 0.106, 0.18, -0.03, 0.012, 0.07, 0.075, c);
  // Five spikes run from front to back, 0.05 apart: z goes from 0.09 to -0.11, with the tallest,
  // 0.12, in the middle.
  if (style === 'crest')
    for (const [at, high] of [0.05, 0.1, 0.12, 0.1, 0.07].entries())
      mesh.taper(0, 0.26, 0.09 - at * 0.05, [0.035, 0.035], [0.008, 0.012], high, c);
  else if (style === 'long') {
    // The fall of hair is set by its lower end: it rises from -0.22 by 0.4 to 0.18, behind the
    // neck, and is narrower at the bottom than at the top.
    mesh.taper(0, -0.22, -0.12, [0.06, 0.02], [0.11, 0.03], 0.4, c);
    for (const side of [-1, 1]) mesh.taper(side * 0.11, -0.08, -0.02, [0.01, 0.03], [0.018, 0.06], 0.26, c);
  } else if (style === 'bun') mesh.ball(0, 0.29, -0.06, 0.07, 0.06, 0.07, c, 6);
  else if (style === 'curls')
    for (const [x, y, z] of [
      [0.09, 0.25, 0.05],
      [-0.09, 0.25, 0.05],
      [0, 0.28, 0],
      [0.1, 0.16, -0.07],
      [-0.1, 0.16, -0.07],
      [0, 0.2, -0.12],
    ] as const)
      mesh.ball(x, y, z, 0.06, 0.055, 0.06, c, 6);
}

/** A head that looks along +z. */
export function head(mesh: Mesh, look: HeadLook): void {
  const skin = rgb(look.skin);
  mesh.cbox(0, 0.13, 0, 0.1, 0.12, 0.105, skin).cbox(0, 0.03, 0.02, 0.065, 0.04, 0.07, skin);
  // The face ends at z 0.105 and the eyes reach 0.108. That small step keeps them from lying in
  // the same plane as the skin.
  for (const side of [-1, 1]) mesh.cbox(side * 0.042, 0.15, 0.104, 0.02, 0.012, 0.004, rgb(0x141414));
  mesh.cbox(0, 0.115, 0.11, 0.013, 0.028, 0.012, skin).cbox(0, 0.07, 0.103, 0.03, 0.006, 0.004, rgb(0x8a4a40));
  // The lenses are larger than the eyes and reach z 0.114, so they cover them.
  if (look.glasses) for (const side of [-1, 1]) mesh.cbox(side * 0.042, 0.15, 0.11, 0.032, 0.022, 0.004, rgb(0xd0d8e0));
  if (look.beard) mesh.cbox(0, 0.03, 0.08, 0.075, 0.07, 0.04, rgb(0xf0f0f0));
  hair(mesh, look);
}

/**
 * Extra drawing by part name. A name that the body does not have is silently passed over.
 */
type More = Partial<Record<string, (mesh: Mesh) => unknown>>;
interface BodyLook extends HeadLook {
  top: number;
  /** Sleeves, gloves, trousers, boots, belt. */
  sleeve?: number;
  hand?: number;
  legs: number;
  boots: number;
  belt?: number;
  /** Breadth of the body and of its limbs. */
  wide?: number;
  limb?: number;
  /** Instead of a head of flesh. */
  ownHead?: boolean;
  /**
   * Drawn after the standard shape of the part, in the same space and under the same bone. It adds
   * to that shape and does not replace it; with ownHead the head has no standard shape, so 'hd'
   * here draws the whole of it.
   */
  more?: More;
  extra?: readonly Part[];
}

/** People and whoever goes on two legs, 1.8 high. */
export function person(look: BodyLook, fam = 'hum'): Model {
  // Sleeves take the colour of the top and hands that of the skin unless told otherwise, so bare
  // arms need a sleeve in the skin colour.
  const { top, legs, boots, belt = 0x2a2018, wide = 1, limb = 1, sleeve = top, hand = look.skin, more = {} } = look;
  // Breadth changes thickness and how far the limbs stand from the middle, but not their length.
  // Joint heights stay the same for every body, and a change of height is left to scaled.
  const [w, l] = [wide, limb];
  const part = (n: string, at: Point, p: string | undefined, own: (mesh: Mesh) => unknown): Part => ({
    n,
    at,
    ...(p && { p }),
    // The standard shape goes first and the additions follow. Both belong to one part, so they
    // move together.
    build(mesh) {
      own(mesh);
      more[n]?.(mesh);
    },
  });
  // Runs from -0.28 to 0.04, a little past the shoulder above and the elbow at -0.27 below. The
  // overlap fills the joint when the arm bends. One function serves both arms, as the shape is
  // symmetric.
  const upper = (mesh: Mesh) =>
    mesh.taper(0, -0.28, 0, [0.045 * l, 0.05 * l], [0.062 * l, 0.066 * l], 0.32, rgb(sleeve));
  const fore = (mesh: Mesh) =>
    mesh
      .taper(0, -0.25, 0, [0.036 * l, 0.04 * l], [0.048 * l, 0.052 * l], 0.26, rgb(sleeve))
      .cbox(0, -0.29, 0.005, 0.034 * l, 0.052 * l, 0.044 * l, rgb(hand));
  // Reaches down to -0.45, just past the knee at -0.44, for the same reason as the upper arm.
  const thigh = (mesh: Mesh) =>
    mesh.taper(0, -0.45, 0, [0.058 * l, 0.066 * l], [0.086 * l, 0.092 * l], 0.48, rgb(legs));
  // The sole lies at -0.47. Added up from the hips, 0.94 - 0.05 - 0.44 - 0.47 is -0.02, so a
  // straight leg just meets the ground at 0; lengths and joint offsets have to change together.
  const shin = (mesh: Mesh) =>
    mesh
      .taper(0, -0.42, 0, [0.05 * l, 0.056 * l], [0.06 * l, 0.066 * l], 0.44, rgb(boots))
      .cbox(0, -0.43, 0.05, 0.055 * l, 0.04, 0.115 * l, rgb(boots));
  // The figure looks along +z, so its left limbs, the names ending in l, stand at positive x. The
  // head joint is at 0.94 + 0.08 + 0.5 = 1.52, and the hair on top of it brings the height to
  // about 1.8.
  return {
    fam,
    parts: [
      part('hips', [0, 0.94, 0], undefined, (mesh) =>
        mesh
          .taper(0, -0.08, 0, [0.13 * w, 0.095 * w], [0.125 * w, 0.09 * w], 0.16, rgb(legs))
          .cbox(0, 0.07, 0, 0.132 * w, 0.025, 0.1 * w, rgb(belt)),
      ),
      part('t', [0, 0.08, 0], 'hips', (mesh) =>
        mesh
          .taper(0, 0, 0, [0.12 * w, 0.085 * w], [0.185 * w, 0.115 * w], 0.34, rgb(top))
          .taper(0, 0.34, 0, [0.185 * w, 0.115 * w], [0.1 * w, 0.075 * w], 0.1, rgb(top))
          .cbox(0, 0.47, 0, 0.045, 0.05, 0.05, rgb(look.skin)),
      ),
      part('hd', [0, 0.5, 0.01], 't', (mesh) => look.ownHead || head(mesh, look)),
      part('ul', [0.225 * w, 0.37, 0], 't', upper),
      part('fl', [0, -0.27, 0], 'ul', fore),
      part('ur', [-0.225 * w, 0.37, 0], 't', upper),
      part('fr', [0, -0.27, 0], 'ur', fore),
      part('tl', [0.085 * w, -0.05, 0], 'hips', thigh),
      part('sl', [0, -0.44, 0], 'tl', shin),
      part('tr', [-0.085 * w, -0.05, 0], 'hips', thigh),
      part('sr', [0, -0.44, 0], 'tr', shin),
      ...(look.extra ?? []),
    ],
  };
}

/**
 * A thing for the right hand, with its grip at the part's origin and its length along +z. The part
 * is made without person's wrapper, so an entry 'sw' in more would have no effect on it.
 */
const inHand = (build: Part['build']): Part => ({ n: 'sw', at: [0, -0.3, 0.02], p: 'fr', build });

// ── The hero ──

/** A sword with an engine at its guard; the exhaust glows. */
const motorSword = (mesh: Mesh) =>
  mesh
    .cbox(0, 0, -0.06, 0.018, 0.022, 0.13, rgb(0x3a2418))
    .cbox(0, 0, -0.2, 0.026, 0.03, 0.02, rgb(0xb08838))
    .cbox(0, 0, 0.1, 0.045, 0.1, 0.05, rgb(0x70747c))
    .cyl(0.05, -0.07, 0.1, 0.018, 0.018, 0.14, 6, rgb(0xb08838))
    .cbox(0, 0.075, 0.14, 0.03, 0.02, 0.07, rgb(0x2c2c34))
    .cbox(0, 0.075, 0.215, 0.022, 0.014, 0.008, G(0xff7020))
    .cbox(0, 0, 0.62, 0.011, 0.062, 0.48, rgb(0xc8d2dc))
    .cbox(0, 0.05, 0.62, 0.014, 0.014, 0.48, rgb(0x8a929c))
    .cbox(0, -0.058, 0.6, 0.005, 0.012, 0.48, rgb(0xf4f8ff))
    .taper(0, -0.03, 1.1, [0.011, 0.001], [0.006, 0.001], 0.06, rgb(0xc8d2dc))
    .cbox(0, 0.01, 1.14, 0.008, 0.034, 0.05, rgb(0xdde6ee));

const demon = rgb(0x7a1420);
const ember = G(0xff5a28);
/**
 * Thicker than the standard sleeve at both ends and slightly longer, so it encloses the sleeve
 * that person has already drawn there.
 */
const demonUpper = (mesh: Mesh) =>
  mesh
    .taper(0, -0.29, 0, [0.062, 0.066], [0.092, 0.09], 0.33, demon)
    .taper(0.05, -0.06, 0, [0.05, 0.06], [0.01, 0.01], 0.17, rgb(0x3c0a14))
    .cbox(0.08, -0.16, 0, 0.006, 0.1, 0.016, ember);
/**
 * Wraps the standard forearm in the same way, and its larger palm takes in the hand beneath.
 */
const demonFore = (mesh: Mesh) => {
  mesh
    .taper(0, -0.27, 0, [0.072, 0.076], [0.062, 0.066], 0.3, demon)
    .cbox(0.066, -0.14, 0.01, 0.008, 0.1, 0.018, ember);
  mesh
    .taper(0.03, -0.04, -0.07, [0.03, 0.03], [0.004, 0.004], 0.14, rgb(0x3c0a14))
    .cbox(0, -0.32, 0.01, 0.05, 0.055, 0.062, demon);
  // Claws point down because the foot of the taper is the thin end: 0.005 at y -0.47, widening to
  // 0.017 at -0.35, inside the palm.
  for (const [x, z] of [
    [0.034, 0.05],
    [0.0, 0.062],
    [-0.034, 0.05],
    [0.05, -0.02],
  ] as const)
    mesh.taper(x, -0.47, z, [0.005, 0.005], [0.017, 0.017], 0.12, rgb(0x2a060c));
};

/** A mechanic's waistcoat, goggles, a yellow scarf, and on the left an arm that is not his own. */
const tarven = person({
  skin: 0xd8a684,
  hair: 0x1c1a22,
  style: 'crest',
  top: 0x2c4a58,
  sleeve: 0xd8a684,
  hand: 0x3a2a20,
  legs: 0x2a2630,
  boots: 0x4a3020,
  belt: 0xb08838,
  more: {
    // Goggles pushed up on the forehead: the strap is at y 0.205 and the lenses at 0.208, above
    // the eyes at 0.15.
    hd: (mesh) =>
      mesh
        .cbox(0, 0.205, 0.1, 0.11, 0.022, 0.02, rgb(0x5a3a20))
        .cbox(0.045, 0.208, 0.12, 0.034, 0.026, 0.012, rgb(0x88c8d8))
        .cbox(-0.045, 0.208, 0.12, 0.034, 0.026, 0.012, rgb(0x88c8d8)),
    t: (mesh) =>
      mesh
        .cbox(0, 0.45, 0.01, 0.105, 0.045, 0.1, rgb(0xe8b020))
        .cbox(0, 0.2, 0.1, 0.03, 0.16, 0.012, rgb(0xe8dcc0))
        .cbox(0.1, 0.24, 0.108, 0.03, 0.03, 0.01, rgb(0xb08838))
        .cbox(-0.13, 0.1, 0.06, 0.035, 0.05, 0.05, rgb(0x4a3020)),
    ul: demonUpper,
    fl: demonFore,
    // The thigh's outer side is at negative x on the right leg, which is where both pouches hang.
    tr: (mesh) =>
      mesh
        .cbox(-0.085, -0.14, 0.02, 0.03, 0.1, 0.05, rgb(0x4a3020))
        .cbox(-0.1, -0.05, 0.03, 0.02, 0.05, 0.03, rgb(0x8a8078)),
  },
  extra: [
    inHand(motorSword),
    {
      n: 'scarf',
      at: [0.03, 0.46, -0.1],
      p: 't',
      // Hangs from its own origin, as the first taper ends at y 0. Being a part of its own, it can
      // swing from the neck apart from the chest.
      build: (mesh) =>
        mesh
          .taper(0, -0.62, -0.1, [0.07, 0.008], [0.05, 0.02], 0.62, rgb(0xe8b020))
          .cbox(0.08, -0.2, -0.02, 0.03, 0.2, 0.01, rgb(0xc89018)),
    },
  ],
});

/** The same with his revolver drawn: its barrel goes on where the arm ends. */
const tarvenGun: Model = {
  fam: 'hum',
  parts: [
    ...tarven.parts,
    {
      n: 'gn',
      at: [0, -0.36, 0.03],
      p: 'fl',
      // Drawn along -y, the way a forearm hangs, with the barrel from -0.09 to -0.39. The list it
      // joins still holds the sword, and since the gun comes last the numbers of the other parts
      // stay as they are in tarven.
      build: (mesh) =>
        mesh
          .cbox(0, 0, -0.05, 0.022, 0.03, 0.07, rgb(0x5a3420))
          .cyl(0, -0.13, 0.03, 0.045, 0.045, 0.12, 8, rgb(0x8a8f9a))
          .cbox(0, -0.24, 0.045, 0.018, 0.15, 0.02, rgb(0x6a6e78))
          .cbox(0, -0.38, 0.066, 0.006, 0.012, 0.01, rgb(0xd8a838)),
    },
  ],
};

/** Lives upstairs, and has work in the morning. */
const vesta = person({
  skin: 0xe8bc98,
  hair: 0xa84820,
  style: 'bun',
  top: 0x587850,
  sleeve: 0x587850,
  legs: 0x40304c,
  boots: 0x5a2c30,
  more: {
    // The skirt belongs to the hips, so it stays put when the thighs swing inside it. It reaches
    // from 0.05 down to -0.5, which is 0.44 above the ground.
    hips: (mesh) => mesh.taper(0, -0.5, 0, [0.24, 0.2], [0.13, 0.1], 0.55, rgb(0x40304c)),
    t: (mesh) => mesh.cbox(0, 0.4, 0.09, 0.08, 0.03, 0.03, rgb(0xf0e8d8)),
  },
});

// ── Straw ──

const sack = rgb(0xb89a60);
const straw = rgb(0xe0c060);
/**
 * Takes the hat's colour and returns the builder, so differently dressed straw figures share one
 * face.
 */
const stitchedHead = (hat: number) => (mesh: Mesh) => {
  mesh.ball(0, 0.14, 0, 0.13, 0.15, 0.13, sack, 8);
  // The eyes reach z 0.132, while the ball's surface here is at about 0.117, so they stand clear
  // of the sacking.
  for (const side of [-1, 1]) mesh.cbox(side * 0.05, 0.17, 0.122, 0.022, 0.018, 0.01, G(0xff5a20));
  mesh.cbox(0, 0.08, 0.118, 0.055, 0.006, 0.012, rgb(0x2a1810));
  for (const x of [-0.04, -0.01, 0.02, 0.05]) mesh.cbox(x, 0.08, 0.124, 0.004, 0.02, 0.006, rgb(0x2a1810));
  mesh.cyl(0, 0.24, 0, 0.24, 0.22, 0.03, 9, rgb(hat)).cyl(0.01, 0.26, 0, 0.13, 0.07, 0.2, 8, rgb(hat));
};
/**
 * Loose straw at a wrist or ankle: for y = -0.24 the stalks run from -0.38, where they are thin,
 * up to -0.22 inside the limb.
 */
const tuft = (y: number) => (mesh: Mesh) => {
  for (const [x, z] of [
    [0.03, 0.03],
    [-0.03, 0.02],
    [0, -0.04],
  ] as const)
    mesh.taper(x, y - 0.14, z, [0.012, 0.012], [0.03, 0.03], 0.16, straw);
};
/**
 * Gives back a look and not a model, so a caller can still change it before person is called. The
 * given more is spread last: an entry for 'fl' or 'sr' takes the place of the tuft there instead
 * of joining it.
 */
const strawMan = (top: number, hat: number, more: More = {}, extra: readonly Part[] = []): BodyLook => ({
  skin: 0xb89a60,
  ownHead: true,
  top,
  legs: 0x4a4034,
  boots: 0x5a4c34,
  more: { hd: stitchedHead(hat), fl: tuft(-0.24), fr: tuft(-0.24), sl: tuft(-0.36), sr: tuft(-0.36), ...more },
  extra,
});
const sickle = inHand((mesh) => {
  mesh.cbox(0, 0, 0.12, 0.016, 0.018, 0.2, rgb(0x4a3018));
  // Three short straight pieces make the curve, each shifted to its place and turned by its own
  // angle. The middle one is upright and farthest out.
  for (const [y, z, turn] of [
    [0.06, 0.36, 0.5],
    [0.18, 0.42, 0],
    [0.29, 0.36, -0.6],
  ] as const)
    mesh.with(M4.chain(M4.translate(0, y, z), M4.rotX(turn)), (one) =>
      one.cbox(0, 0, 0, 0.006, 0.07, 0.024, rgb(0xc0c8cc)),
    );
});
/**
 * The empty object only holds the place of more, so that the sickle can be given as extra.
 */
const scarecrow = person(strawMan(0x7a3428, 0x3a2c20, {}, [sickle]), 'scare');
const scarecrowLeg = person(
  strawMan(0x365468, 0x5a2430, {
    // This entry replaces the tuft that strawMan would put on the right shin, so the tuft is drawn
    // here by hand before the blade.
    sr: (mesh) => {
      tuft(-0.36)(mesh);
      mesh.taper(0, -0.5, 0.08, [0.006, 0.02], [0.02, 0.07], 0.36, rgb(0xc8d0d4));
    },
  }),
  'scare',
);
/**
 * Breadth and limb size are set after the spread of strawMan, then the whole is enlarged by half.
 * scaled is declared further down but can be called here, because function declarations are
 * hoisted.
 */
const mega = scaled(
  person(
    {
      ...strawMan(0x6a5a28, 0x4a2a18, {
        t: (mesh) =>
          mesh
            .ball(0, 0.14, 0.02, 0.32, 0.32, 0.28, rgb(0xc8a448), 9)
            .cyl(0, 0.1, 0, 0.335, 0.335, 0.05, 10, rgb(0x5a3418), false),
        // A ball of straw in place of the tuft at the wrist, while the ankles keep theirs.
        fl: (mesh) => mesh.ball(0, -0.3, 0, 0.13, 0.13, 0.13, rgb(0xc8a448), 7),
        fr: (mesh) => mesh.ball(0, -0.3, 0, 0.13, 0.13, 0.13, rgb(0xc8a448), 7),
      }),
      wide: 1.45,
      limb: 1.6,
    },
    'scare',
  ),
  1.5,
);

/** A larger or smaller copy of a model. */
function scaled({ fam, parts }: Model, by: number): Model {
  // Offsets and shapes must grow by the same factor, or the limbs would come apart at the joints:
  // at 1.5 the hips go from 0.94 to 1.41 and the pieces drawn around them grow alike. Names,
  // parents and order are kept. The source model is not changed, since new parts are made around
  // its builders.
  return {
    fam,
    parts: parts.map(({ at, build, ...part }) => ({
      ...part,
      at: [at[0] * by, at[1] * by, at[2] * by] as const,
      build: (mesh: Mesh) => mesh.with(M4.scale(by), build),
    })),
  };
}

// ── The rest of the choir ──

const gold = rgb(0xd8a838);
const ivory = rgb(0xe8e0d0);
const angelo = person(
  {
    skin: 0xe8e0d0,
    ownHead: true,
    top: 0xd8d0c0,
    legs: 0xb8b0a4,
    boots: 0xd8a838,
    belt: 0xd8a838,
    limb: 1.15,
    wide: 1.1,
    more: {
      hd: (mesh) =>
        mesh
          .cbox(0, 0.14, 0, 0.12, 0.14, 0.125, ivory)
          .cbox(0, 0.15, 0.127, 0.085, 0.013, 0.005, G(0x70c8ff))
          .cbox(0, 0.07, 0.127, 0.012, 0.055, 0.005, rgb(0x4a443c))
          .taper(0, 0.26, -0.02, [0.018, 0.1], [0.008, 0.16], 0.13, rgb(0xc02838)),
      t: (mesh) => {
        mesh.cbox(0, 0.25, 0.11, 0.07, 0.07, 0.02, gold);
        // One wing is the mirror of the other: side flips the shift, the turn and the offsets of
        // the plates. Missing it in one of them would break the symmetry.
        for (const side of [-1, 1])
          mesh.with(M4.chain(M4.translate(side * 0.12, 0.3, -0.13), M4.rotZ(-side * 0.5)), (wing) =>
            wing
              .cbox(side * 0.22, 0.1, 0, 0.22, 0.13, 0.014, ivory)
              .cbox(side * 0.34, -0.1, 0, 0.12, 0.16, 0.012, rgb(0xc8c0b0)),
          );
      },
      // The shield is layered outwards along x, on the outer side of the left arm. Gold ends at
      // 0.095, ivory at 0.106 and the glowing boss at 0.116, so every layer shows in front of the
      // one before.
      fl: (mesh) =>
        mesh
          .cyl(0.07, -0.2, 0.04, 0.001, 0.001, 0.001, 3, ivory)
          .cbox(0.075, -0.16, 0.03, 0.02, 0.36, 0.24, gold)
          .cbox(0.098, -0.16, 0.03, 0.008, 0.3, 0.19, ivory)
          .cbox(0.108, -0.16, 0.03, 0.008, 0.08, 0.05, G(0x70c8ff)),
    },
    extra: [
      inHand((mesh) =>
        mesh
          .cbox(0, 0, 0.3, 0.024, 0.024, 0.78, rgb(0xb08840))
          .taper(0, -0.07, 1.12, [0.008, 0.06], [0.008, 0.02], 0.14, rgb(0xe0e8f0))
          .cbox(0, 0, 1.2, 0.01, 0.05, 0.16, rgb(0xe0e8f0)),
      ),
    ],
  },
  'angelo',
);
const ice = rgb(0x9ad0e8);
const frost = person(
  {
    skin: 0x9ad0e8,
    ownHead: true,
    top: 0x5a98c0,
    legs: 0x3a6a90,
    boots: 0x9ad0e8,
    limb: 1.2,
    more: {
      hd: (mesh) => {
        mesh
          .taper(0, 0, 0.02, [0.09, 0.11], [0.11, 0.1], 0.22, ice)
          .cbox(0, 0.13, 0.125, 0.07, 0.014, 0.006, G(0xe8ffff));
        // The outer spikes turn by opposite angles around z and the middle one stands straight,
        // which makes a symmetric crown.
        for (const [x, turn] of [
          [-0.08, 0.5],
          [0, 0],
          [0.08, -0.5],
        ] as const)
          mesh.with(M4.chain(M4.translate(x, 0.2, -0.02), M4.rotZ(turn)), (one) =>
            one.taper(0, 0, 0, [0.035, 0.035], [0.004, 0.004], 0.26, rgb(0xd8f4ff)),
          );
      },
      // Three spikes share one backward offset and one turn around x, so they form a row across
      // the shoulders with the middle one set lower.
      t: (mesh) => {
        for (const [x, y] of [
          [-0.14, 0.36],
          [0.14, 0.36],
          [0, 0.28],
        ] as const)
          mesh.with(M4.chain(M4.translate(x, y, -0.08), M4.rotX(-0.6)), (one) =>
            one.taper(0, 0, 0, [0.05, 0.05], [0.005, 0.005], 0.3, rgb(0xd8f4ff)),
          );
      },
      fl: (mesh) => claws(mesh, rgb(0xe8fcff)),
      fr: (mesh) => claws(mesh, rgb(0xe8fcff)),
    },
  },
  'frost',
);
/**
 * Works in forearm space and takes no account of limb. The claws start at -0.32, and the hands of
 * the figures that use them end near -0.35, so the roots stay buried; much smaller hands would
 * leave them floating.
 */
function claws(mesh: Mesh, colour: Colour): void {
  for (const x of [-0.035, 0, 0.035]) mesh.taper(x, -0.56, 0.04, [0.003, 0.006], [0.014, 0.02], 0.24, colour);
}
const assault = person(
  {
    skin: 0x5a4a3c,
    ownHead: true,
    top: 0x6a3a5c,
    legs: 0x3c2c3c,
    boots: 0x2c2028,
    limb: 1.1,
    more: {
      hd: (mesh) => {
        mesh
          .taper(0, 0.02, 0.04, [0.07, 0.12], [0.1, 0.1], 0.19, rgb(0x7a4a6a))
          .cbox(0, 0.05, 0.17, 0.045, 0.03, 0.04, rgb(0x8a5a78));
        // Eye and ear are drawn together and mirrored by side; the ears taper nearly to a point at
        // 0.36.
        for (const side of [-1, 1])
          mesh
            .cbox(side * 0.05, 0.15, 0.14, 0.018, 0.018, 0.01, G(0xd8ff40))
            .taper(side * 0.08, 0.19, -0.02, [0.04, 0.02], [0.004, 0.004], 0.17, rgb(0x7a4a6a));
      },
      t: (mesh) => mesh.cbox(0, 0.2, 0.11, 0.13, 0.12, 0.016, rgb(0xb08838)),
      fl: (mesh) => claws(mesh, rgb(0xf0e0c0)),
      fr: (mesh) => claws(mesh, rgb(0xf0e0c0)),
    },
  },
  'assault',
);
const cloth = rgb(0x38204c);
/**
 * Written out by hand because there are no legs, only a robe. The names of hips, chest, head and
 * arms are the ones person uses.
 */
const meph: Model = {
  fam: 'meph',
  parts: [
    {
      n: 'hips',
      at: [0, 0.9, 0],
      // The glowing inner robe lies within the outer one and is a hundredth longer, -0.86 against
      // -0.85, so its light shows just under the hem. With the hips at 0.9 the hem is 0.05 above
      // the ground.
      build: (mesh) =>
        mesh
          .taper(0, -0.85, 0, [0.34, 0.26], [0.16, 0.12], 0.95, cloth)
          .taper(0, -0.86, 0.02, [0.3, 0.22], [0.12, 0.1], 0.5, G(0x381060)),
    },
    {
      n: 't',
      at: [0, 0.1, 0],
      p: 'hips',
      build: (mesh) =>
        mesh
          .taper(0, 0, 0, [0.16, 0.12], [0.26, 0.14], 0.4, cloth)
          .taper(0, 0.4, -0.02, [0.26, 0.14], [0.12, 0.1], 0.12, rgb(0x6a1c30)),
    },
    {
      n: 'hd',
      at: [0, 0.5, 0],
      p: 't',
      // The dark face box pushes out of the hood to z 0.13, and the eyes reach 0.138, so they glow
      // in front of the blackness.
      build: (mesh) => {
        mesh
          .taper(0, 0, -0.01, [0.13, 0.13], [0.05, 0.08], 0.34, cloth)
          .cbox(0, 0.13, 0.1, 0.08, 0.1, 0.03, rgb(0x080410));
        for (const side of [-1, 1]) mesh.cbox(side * 0.035, 0.15, 0.134, 0.015, 0.02, 0.004, G(0xff3060));
      },
    },
    ...(['l', 'r'] as const).flatMap((side): Part[] => {
      // Positive x is the left side, as in person. Each side yields an upper arm and a forearm
      // hanging from it, and flatMap puts the four in one row.
      const s = side === 'l' ? 1 : -1;
      return [
        {
          n: `u${side}`,
          at: [s * 0.26, 0.37, 0],
          p: 't',
          build: (mesh) => mesh.taper(0, -0.32, 0, [0.11, 0.11], [0.07, 0.07], 0.36, cloth),
        },
        {
          n: `f${side}`,
          at: [0, -0.3, 0],
          p: `u${side}`,
          // The sleeve widens towards the wrist, 0.14 against 0.1 at the elbow, and the glowing
          // hand sticks out below it.
          build: (mesh) =>
            mesh
              .taper(0, -0.3, 0, [0.14, 0.12], [0.1, 0.1], 0.3, cloth)
              .cbox(0, -0.33, 0.02, 0.03, 0.06, 0.03, G(0xff3060)),
        },
      ];
    }),
  ],
};

/** A sword that nobody holds. */
export const gladiusParts: readonly Part[] = [
  {
    n: 'hips',
    at: [0, 0, 0],
    // One root part at the origin, so the sword turns about a point between blade and grip. The
    // blade runs along +z, as with the swords held in a hand.
    build(mesh) {
      mesh.cbox(0, 0, 0.35, 0.012, 0.06, 0.45, G(0x9ad0ff));
      mesh.cbox(0, 0, -0.12, 0.02, 0.12, 0.03, rgb(0xd0b060)).cbox(0, 0, -0.25, 0.02, 0.02, 0.12, rgb(0x3a5aa0));
      // Two thin glowing sheets, one on either side of the blade, cover its root from z -0.2 to
      // 0.2.
      for (const side of [-1, 1]) mesh.cbox(side * 0.04, 0, 0, 0.004, 0.14, 0.2, G(0x9ad0ff));
    },
  },
];

const gunner = person({
  skin: 0xd0b090,
  hair: 0x706860,
  style: 'cap',
  hat: 0x4a5a38,
  top: 0x4a5a38,
  legs: 0x5a5040,
  boots: 0x2a2420,
  glasses: true,
  more: {
    // The ruled lines end at z 0.134 and the sheet at 0.13; in one plane they would flicker
    // against each other.
    t: (mesh) =>
      mesh
        .cbox(0, 0.16, 0.11, 0.11, 0.1, 0.02, rgb(0xf0e8d0))
        .cbox(0, 0.2, 0.132, 0.08, 0.006, 0.002, rgb(0x302820))
        .cbox(0, 0.15, 0.132, 0.08, 0.006, 0.002, rgb(0x302820)),
    // The gun is drawn lengthwise along z, and the quarter turn around x lays it along the
    // forearm, which runs down y. It belongs to the left forearm and so follows that arm.
    fl: (mesh) =>
      mesh.with(M4.rotX(Math.PI / 2), (gun) =>
        gun
          .cbox(0, 0.02, 0.34, 0.02, 0.024, 0.42, rgb(0x3a3a42))
          .cbox(0, -0.03, 0.1, 0.024, 0.05, 0.14, rgb(0x6a4020))
          .cyl(0, -0.01, 0.7, 0.05, 0.05, 0.06, 6, rgb(0xb08838)),
      ),
  },
});
const weeper = scaled(
  person({
    skin: 0xa8c8e0,
    ownHead: true,
    top: 0x88a8d0,
    legs: 0x6888b0,
    boots: 0x5878a0,
    wide: 1.35,
    limb: 1.1,
    more: {
      // A drop-shaped head from two blocks: the first ends at 0.4 and the second starts at 0.38
      // with the same width, so the outline runs on without a gap.
      hd: (mesh) => {
        mesh
          .taper(0, -0.02, 0, [0.2, 0.19], [0.08, 0.08], 0.42, rgb(0x98c0e8))
          .taper(0, 0.38, 0, [0.08, 0.08], [0.01, 0.01], 0.16, rgb(0x98c0e8));
        // Pupils and tears are set a little farther forward than the whites, which end at z 0.17.
        for (const side of [-1, 1])
          mesh
            .cbox(side * 0.07, 0.17, 0.15, 0.034, 0.04, 0.02, rgb(0xffffff))
            .cbox(side * 0.066, 0.155, 0.172, 0.014, 0.018, 0.006, rgb(0x101830))
            .cbox(side * 0.08, 0.08, 0.168, 0.012, 0.05, 0.006, G(0xb0e8ff));
        mesh.cbox(0, 0.035, 0.178, 0.04, 0.012, 0.006, rgb(0x203860));
      },
    },
  }),
  0.86,
);
const singer = person({
  skin: 0xe0b8a0,
  hair: 0x382820,
  style: 'curls',
  top: 0x1c1c24,
  legs: 0x1c1c24,
  boots: 0x101014,
  wide: 1.5,
  more: {
    t: (mesh) =>
      mesh
        .ball(0, 0.14, 0.05, 0.24, 0.22, 0.18, rgb(0xf0ece4), 8)
        .cbox(0, 0.42, 0.11, 0.06, 0.025, 0.02, rgb(0xb02030)),
    // An open mouth laid over the closed one that head has drawn: it spans y 0.01 to 0.09 and
    // comes forward to z 0.125, hiding the thin lips at 0.07.
    hd: (mesh) => mesh.ball(0, 0.05, 0.105, 0.035, 0.04, 0.02, rgb(0x401018), 6),
  },
});
const dancer = person({
  skin: 0xf4e4e0,
  hair: 0x281820,
  style: 'bun',
  top: 0xd86080,
  sleeve: 0xf4e4e0,
  legs: 0xf4dce0,
  boots: 0xd86080,
  limb: 0.85,
  wide: 0.86,
  more: {
    // Two short cones with the wide end down make the layers of the skirt. The upper one is
    // narrower, 0.36 against 0.42, so the rim of the lower one shows.
    hips: (mesh) =>
      mesh.cyl(0, -0.03, 0, 0.42, 0.12, 0.12, 12, rgb(0xf0a8bc)).cyl(0, 0.01, 0, 0.36, 0.12, 0.1, 12, rgb(0xffd0dc)),
    t: (mesh) => mesh.cyl(0, 0.12, -0.14, 0.02, 0.02, 0.2, 6, gold).cbox(0, 0.2, -0.2, 0.09, 0.03, 0.012, gold),
    hd: (mesh) => mesh.cbox(0, 0.245, 0.07, 0.08, 0.018, 0.03, G(0xffe890)),
  },
});
const organ: Model = {
  fam: 'organ',
  parts: [
    {
      n: 'hips',
      at: [0, 0.6, 0],
      build(mesh) {
        const wood = rgb(0x5a3018);
        mesh
          .taper(0, -0.1, 0, [0.7, 0.42], [0.6, 0.36], 0.8, wood)
          .cbox(0, 0.35, 0.46, 0.5, 0.05, 0.12, ivory)
          .cbox(0, 0.4, 0.42, 0.46, 0.015, 0.05, rgb(0x181418));
        for (let pipe = 0; pipe < 7; pipe++) {
          // Pipe lengths follow half a sine wave: 0.9 at both ends and 1.45 for the middle one of
          // the seven. Their feet at 0.66 are sunk in the case, which ends at 0.7.
          const high = 0.9 + 0.55 * Math.sin((pipe / 6) * Math.PI);
          mesh
            .cyl((pipe - 3) * 0.17, 0.66, -0.05, 0.075, 0.075, high, 8, gold)
            .cbox((pipe - 3) * 0.17, 0.86, 0.026, 0.03, 0.025, 0.01, rgb(0x201008));
        }
        for (const side of [-1, 1]) mesh.cbox(side * 0.22, 0.54, 0.4, 0.06, 0.04, 0.02, G(0xff8030));
        // Three feet from -0.6 up to -0.05. The hips are at 0.6, so they stand on the ground, and
        // their tops disappear in the case, whose bottom is at -0.1.
        for (const [x, z] of [
          [-0.5, 0.2],
          [0.5, 0.2],
          [0, -0.35],
        ] as const)
          mesh.taper(x, -0.6, z, [0.05, 0.05], [0.1, 0.1], 0.55, gold);
      },
    },
  ],
};
const hound: Model = {
  fam: 'dog',
  parts: [
    {
      n: 'hips',
      at: [0, 0.72, 0],
      build(mesh) {
        const velvet = rgb(0x8a2c3c);
        mesh.cbox(0, 0.02, 0, 0.26, 0.2, 0.5, velvet).cbox(0, 0.23, -0.1, 0.28, 0.05, 0.36, rgb(0xa83c4c));
        // Six buttons in two rows. They start at y 0.275, just inside the cushion that ends at
        // 0.28, so they look pressed in.
        for (const z of [-0.28, 0, 0.28])
          for (const x of [-0.12, 0.12]) mesh.cbox(x, 0.285, z - 0.1, 0.02, 0.01, 0.02, gold);
        // The end caps are left out, so the tube stays open.
        mesh.cyl(0.1, 0.2, -0.34, 0.04, 0.03, 0.16, 6, rgb(0xb8c0c8), false);
      },
    },
    {
      n: 'hd',
      at: [0, 0.2, 0.5],
      p: 'hips',
      build(mesh) {
        mesh
          .taper(0, -0.06, 0.12, [0.15, 0.15], [0.17, 0.16], 0.26, rgb(0xa83c4c))
          .cbox(0, -0.02, 0.34, 0.1, 0.075, 0.12, rgb(0x8a2c3c))
          .cbox(0, 0.05, 0.46, 0.035, 0.025, 0.015, rgb(0x181014));
        for (const side of [-1, 1])
          mesh
            .cbox(side * 0.08, 0.12, 0.285, 0.03, 0.03, 0.01, G(0xffd040))
            .cbox(side * 0.19, 0.06, 0.08, 0.03, 0.13, 0.07, gold);
        for (const x of [-0.06, -0.02, 0.02, 0.06])
          mesh.taper(x, -0.15, 0.42, [0.004, 0.004], [0.016, 0.016], 0.06, ivory);
      },
    },
    {
      n: 'tail',
      at: [0, 0.2, -0.5],
      p: 'hips',
      // Grows upwards from its joint at the back of the body, so turning the part wags the whole
      // tail.
      build: (mesh) => mesh.taper(0, 0, -0.06, [0.03, 0.03], [0.015, 0.015], 0.34, gold),
    },
    ...(
      [
        ['ul', 0.2, 0.38],
        ['ur', -0.2, 0.38],
        ['tl', 0.2, -0.38],
        ['tr', -0.2, -0.38],
      ] as const
    ).map(
      ([n, x, z]): Part => ({
        n,
        at: [x, -0.12, z],
        p: 'hips',
        // The paw ends at -0.6, and 0.72 - 0.12 - 0.6 is 0, the ground. Front legs carry the names
        // of arms and hind legs those of thighs, with no knee below them.
        build: (mesh) =>
          mesh
            .taper(0, -0.58, 0, [0.035, 0.04], [0.08, 0.09], 0.6, rgb(0x5a3018))
            .cbox(0, -0.57, 0.03, 0.05, 0.03, 0.07, gold),
      }),
    ),
  ],
};

// ── The seven ──

const pyrrak = scaled(
  person(
    {
      skin: 0x5a2010,
      ownHead: true,
      top: 0x3a2420,
      sleeve: 0x4a2818,
      hand: 0xe85818,
      legs: 0x2c2020,
      boots: 0x5a5058,
      wide: 1.7,
      limb: 1.9,
      more: {
        hd: (mesh) => {
          mesh
            .taper(0, 0, 0.03, [0.15, 0.14], [0.12, 0.12], 0.24, rgb(0x3a1810))
            .cbox(0, 0.04, 0.16, 0.1, 0.04, 0.03, G(0xff6a10));
          for (const side of [-1, 1])
            mesh
              .cbox(side * 0.06, 0.16, 0.16, 0.028, 0.018, 0.01, G(0xffd040))
              .taper(side * 0.15, 0.15, 0, [0.05, 0.05], [0.01, 0.01], 0.28, rgb(0x181014));
          // Flames of unequal height, the middle one tallest. They glow, unlike the two dark horns
          // at the sides.
          for (const [x, high] of [
            [-0.06, 0.2],
            [0, 0.3],
            [0.06, 0.22],
          ] as const)
            mesh.taper(x, 0.22, -0.03, [0.05, 0.05], [0.005, 0.005], high, G(0xff7a18));
        },
        // The three glowing slats end at z 0.245, in front of the breastplate at 0.23, and grow
        // paler from bottom to top.
        t: (mesh) =>
          mesh
            .cbox(0, 0.2, 0.2, 0.2, 0.16, 0.03, rgb(0x5a5058))
            .cbox(0, 0.2, 0.235, 0.12, 0.022, 0.01, G(0xff8a20))
            .cbox(0, 0.13, 0.235, 0.12, 0.022, 0.01, G(0xff6a10))
            .cbox(0, 0.27, 0.235, 0.12, 0.022, 0.01, G(0xffb040)),
        // The shoulder plates are moved outwards by 0.02, hence the opposite signs on the two
        // arms.
        ul: (mesh) => mesh.cbox(0.02, 0, 0, 0.15, 0.09, 0.14, rgb(0x5a5058)),
        ur: (mesh) => mesh.cbox(-0.02, 0, 0, 0.15, 0.09, 0.14, rgb(0x5a5058)),
        fl: (mesh) => mesh.ball(0, -0.3, 0, 0.12, 0.12, 0.12, G(0xe85010), 7),
        fr: (mesh) => mesh.ball(0, -0.3, 0, 0.12, 0.12, 0.12, G(0xe85010), 7),
      },
    },
    'pyrrak',
  ),
  1.95,
);

const toad = rgb(0x3c6a3c);
const belly = rgb(0xc8c88a);
/**
 * A puppet for a given dress colour, with its origin just above the head so that it swings from
 * there. The rod goes up to 0.8 above the origin, where the stalk should meet it.
 */
const little =
  (colour: number): Part['build'] =>
  (mesh) =>
    mesh
      .cyl(0, -0.1, 0, 0.02, 0.02, 0.9, 5, rgb(0x2c4c2c))
      .taper(0, -0.75, 0, [0.3, 0.3], [0.1, 0.08], 0.5, rgb(colour))
      .cbox(0, -0.12, 0, 0.1, 0.12, 0.1, rgb(0xe8c8a8))
      .cbox(0.04, -0.1, 0.104, 0.02, 0.012, 0.004, rgb(0x141414))
      .cbox(-0.04, -0.1, 0.104, 0.02, 0.012, 0.004, rgb(0x141414))
      .ball(0, -0.18, 0.1, 0.03, 0.035, 0.02, rgb(0x801828), 6)
      .ball(0, 0.02, -0.02, 0.12, 0.08, 0.12, G(0xffe080), 7);
const glauven: Model = {
  fam: 'glauven',
  parts: [
    {
      n: 'hips',
      at: [0, 1.3, 0],
      build(mesh) {
        // The lighter belly is a second ball, lower and farther forward, that comes out of the
        // body in front. The hips at 1.3 less the radius 1.25 leave the body 0.05 above the
        // ground.
        mesh.ball(0, 0, -0.4, 1.7, 1.25, 1.9, toad, 11).ball(0, -0.35, 0.2, 1.5, 0.95, 1.6, belly, 10);
        for (const side of [-1, 1])
          mesh
            .ball(side * 0.75, 1.05, 0.6, 0.36, 0.36, 0.36, toad, 8)
            .ball(side * 0.78, 1.1, 0.84, 0.2, 0.22, 0.16, G(0xffd860), 7)
            .cbox(side * 0.78, 1.1, 1, 0.05, 0.15, 0.03, rgb(0x101008));
        for (const [x, y, z] of [
          [0.6, 0.9, -1.2],
          [-0.8, 0.8, -0.9],
          [0.1, 1.15, -0.7],
          [1.2, 0.4, -0.6],
          [-1.3, 0.3, -0.2],
        ] as const)
          mesh.ball(x, y, z, 0.24, 0.2, 0.24, rgb(0x2c5030), 6);
        // A dark mouth, seen when the jaw falls, and teeth that have sung a lot.
        mesh.ball(0, -0.24, 0.95, 1.16, 0.4, 0.94, rgb(0x30040e), 10);
        // The teeth follow the round of the mouth: in the middle z is 1.84, and at x 0.7 it is
        // 1.84 - 0.49 * 0.42, about 1.63. Their thin end is at the bottom, so they hang from the
        // upper jaw.
        for (const x of [-0.7, -0.35, 0, 0.35, 0.7])
          mesh.taper(x, -0.24, 1.84 - x * x * 0.42, [0.015, 0.015], [0.09, 0.05], 0.2, ivory);
      },
    },
    {
      n: 'jw',
      at: [0, -0.15, 0.8],
      p: 'hips',
      // Drawn forward of its joint, so turning the part drops the chin while the back of the jaw
      // stays near its place.
      build: (mesh) =>
        mesh.ball(0, -0.2, 0.42, 1.25, 0.3, 0.85, belly, 10).ball(0, -0.04, 0.45, 1.1, 0.14, 0.7, rgb(0xa02840), 8),
    },
    { n: 'la', at: [1.4, 3.1, 2.6], p: 'hips', build: little(0xd04868) },
    { n: 'lb', at: [-1.4, 3.1, 2.6], p: 'hips', build: little(0x4868c8) },
    { n: 'ra', at: [0.5, 1.2, 0.7], p: 'hips', build: (mesh) => stalk(mesh, 1) },
    { n: 'rb', at: [-0.5, 1.2, 0.7], p: 'hips', build: (mesh) => stalk(mesh, -1) },
    ...(['l', 'r'] as const).map((side): Part => {
      const s = side === 'l' ? 1 : -1;
      return {
        n: `t${side}`,
        at: [s * 1.35, -0.5, -0.5],
        p: 'hips',
        // Thigh and foot are one part, with no knee. The foot's underside is at -0.8, and 1.3 -
        // 0.5 - 0.8 is 0, the ground.
        build: (mesh) =>
          mesh.ball(s * 0.2, -0.05, 0, 0.55, 0.5, 0.9, toad, 8).cbox(s * 0.3, -0.7, 0.6, 0.35, 0.1, 0.5, toad),
      };
    }),
  ],
};
/**
 * Four straight pieces follow a curve that rises fast and then bends forward. It ends at 0.9 to
 * the side, 2.75 up and 1.9 forward, which from its joint is [1.4, 3.95, 2.6]: just over the rod
 * of the puppet at [1.4, 3.1, 2.6], whose tip is at 3.9. Stalk and puppet are separate parts of
 * the hips, so moving one joint means moving the other.
 */
function stalk(mesh: Mesh, side: number): void {
  for (let piece = 0; piece < 4; piece++) {
    // The end of one piece is computed from the same fraction as the start of the next, so the
    // pieces meet exactly.
    const [from, to] = [piece / 4, (piece + 1) / 4];
    const at = (u: number): Point => [side * 0.9 * u, 2.75 * Math.sin((u * Math.PI) / 2), 1.9 * u * u];
    const [a, b] = [at(from), at(to)];
    const w = 0.05;
    mesh.poly4(
      [a[0] - w, a[1], a[2]],
      [a[0] + w, a[1], a[2]],
      [b[0] + w, b[1], b[2]],
      [b[0] - w, b[1], b[2]],
      rgb(0x2c4c2c),
    );
    // A second ribbon across the first. A single flat strip would vanish when seen edge on.
    mesh.poly4(
      [a[0], a[1] - w, a[2]],
      [a[0], a[1] + w, a[2]],
      [b[0], b[1] + w, b[2]],
      [b[0], b[1] - w, b[2]],
      rgb(0x3c6a3c),
    );
  }
}

const doktor = person({
  skin: 0xd8c8b0,
  hair: 0xe8e8ec,
  style: 'curls',
  glasses: true,
  top: 0xf0f4f4,
  legs: 0x384858,
  boots: 0x181c20,
  wide: 1.05,
  more: {
    // The coat's skirt hangs from the hips and flares to 0.22 at the hem, so it does not follow
    // the legs.
    hips: (mesh) => mesh.taper(0, -0.55, 0, [0.22, 0.17], [0.14, 0.11], 0.6, rgb(0xe4ecec)),
    t: (mesh) =>
      mesh
        .cbox(0, 0.3, 0.115, 0.03, 0.12, 0.008, rgb(0x208870))
        .cbox(0.1, 0.22, 0.118, 0.04, 0.03, 0.006, rgb(0xc02830)),
  },
  extra: [
    inHand((mesh) =>
      mesh
        .cbox(0, 0, 0.05, 0.05, 0.008, 0.01, rgb(0xa0a8b0))
        .cyl(0, 0, 0, 0.001, 0.001, 0.001, 3)
        .cbox(0, 0, 0.35, 0.05, 0.05, 0.28, G(0x50e0a0))
        .cbox(0, 0, 0.68, 0.03, 0.03, 0.05, rgb(0xa0a8b0))
        .cbox(0, 0, 1, 0.007, 0.007, 0.3, rgb(0xe8f0f8)),
    ),
  ],
});

const crystal = G(0xffe8a8);
const lyustra = scaled(
  person({
    skin: 0xf4e8d8,
    hair: 0xd8a838,
    style: 'bun',
    top: 0xd8b050,
    sleeve: 0xf4e8d8,
    legs: 0xb88830,
    boots: 0xd8a838,
    limb: 0.9,
    more: {
      hips: (mesh) => {
        // The skirt is a wide cone from radius 0.62 at the hem to 0.14 at the waist. The rings of
        // drops below are fitted to it: at y -0.58 its radius is about 0.59 and at -0.36 about
        // 0.44. Another slope needs other radii there.
        mesh.cyl(0, -0.62, 0, 0.62, 0.14, 0.68, 14, rgb(0xc89838));
        for (const [radius, y] of [
          [0.6, -0.58],
          [0.44, -0.36],
        ] as const)
          for (let at = 0; at < 12; at++) {
            // Twelve drops to a ring, 30 degrees apart. They are thin at the bottom, and their
            // tops end 0.02 above the given y.
            const angle = (at / 12) * Math.PI * 2;
            mesh.taper(
              Math.sin(angle) * radius,
              y - 0.12,
              Math.cos(angle) * radius,
              [0.006, 0.006],
              [0.028, 0.028],
              0.14,
              crystal,
            );
          }
      },
      hd: (mesh) => {
        mesh.cyl(0, 0.27, 0, 0.16, 0.22, 0.03, 10, gold);
        for (let at = 0; at < 6; at++) {
          const angle = (at / 6) * Math.PI * 2;
          // The radius 0.19 lies between the cup's 0.16 and 0.22. The candles start at 0.3, where
          // the cup ends, and the flames at 0.42, where the candles end.
          const [x, z] = [Math.sin(angle) * 0.19, Math.cos(angle) * 0.19];
          mesh
            .cbox(x, 0.36, z, 0.014, 0.06, 0.014, ivory)
            .taper(x, 0.42, z, [0.016, 0.016], [0.003, 0.003], 0.07, G(0xffc040));
        }
      },
      fl: (mesh) => mesh.taper(0, -0.46, 0, [0.006, 0.006], [0.034, 0.034], 0.16, crystal),
      fr: (mesh) => mesh.taper(0, -0.46, 0, [0.006, 0.006], [0.034, 0.034], 0.16, crystal),
    },
  }),
  1.28,
);

const bronze = rgb(0xa87838);
/**
 * The bell on the pole is drawn upright and then turned a quarter around x to lie along it. Its
 * two tubes share the radius 0.17 where they meet at 0.2, and the ball at 0.44 shows beyond the
 * rim at 0.4. The style 'bald' makes hair return at once, while the beard comes from head.
 */
const zvonar = scaled(
  person({
    skin: 0xc09878,
    hair: 0x585048,
    style: 'bald',
    beard: true,
    top: 0x5a4434,
    sleeve: 0xc09878,
    legs: 0x3a3030,
    boots: 0x2a2220,
    wide: 1.5,
    limb: 1.55,
    more: {
      hd: (mesh) => {
        for (const side of [-1, 1]) mesh.cbox(side * 0.115, 0.13, 0, 0.03, 0.06, 0.05, rgb(0xe8e0d0)); // Wax in his ears.
      },
      t: (mesh) => mesh.cbox(0, 0.2, 0.17, 0.24, 0.03, 0.02, rgb(0x8a8078)),
    },
    extra: [
      inHand((mesh) =>
        mesh
          .cbox(0, 0, 0.3, 0.02, 0.02, 0.3, rgb(0x8a8078))
          .with(M4.chain(M4.translate(0, 0, 0.62), M4.rotX(Math.PI / 2)), (bell) =>
            bell
              .cyl(0, 0, 0, 0.12, 0.17, 0.2, 10, bronze)
              .cyl(0, 0.2, 0, 0.17, 0.3, 0.2, 10, bronze)
              .ball(0, 0.44, 0, 0.07, 0.07, 0.07, rgb(0x5a5058), 6),
          ),
      ),
    ],
  }),
  1.6,
);

const kaldor = person({
  skin: 0xc8a088,
  hair: 0xd8d8e0,
  style: 'long',
  top: 0x1c2c4c,
  legs: 0xe0d8c8,
  boots: 0x181820,
  belt: 0xc02838,
  wide: 1.06,
  more: {
    t: (mesh) => {
      for (const y of [0.08, 0.17, 0.26])
        for (const side of [-1, 1]) mesh.cbox(side * 0.06, y, 0.112, 0.012, 0.012, 0.008, gold);
      for (const side of [-1, 1]) mesh.cbox(side * 0.2, 0.41, 0, 0.065, 0.018, 0.07, gold);
      // The coat-tails hang from the chest and not from the hips, so they lean with the upper
      // body. They run from 0.35 behind the back down to -0.55.
      mesh.taper(0, -0.55, -0.12, [0.2, 0.02], [0.15, 0.02], 0.9, rgb(0x14203c));
    },
    // The hat is put over the long hair, which is still drawn: its brim at 0.275 covers the top of
    // the hair.
    hd: (mesh) =>
      mesh
        .cbox(0, 0.275, 0, 0.2, 0.02, 0.11, rgb(0x14203c))
        .taper(0, 0.28, 0, [0.12, 0.1], [0.15, 0.03], 0.1, rgb(0x14203c))
        .cbox(0, 0.32, 0.095, 0.03, 0.03, 0.01, gold),
  },
  extra: [
    inHand((mesh) =>
      mesh
        .cbox(0, 0, -0.02, 0.016, 0.018, 0.1, rgb(0x181820))
        .cyl(0, -0.06, 0.09, 0.06, 0.06, 0.12, 8, gold, false)
        .cbox(0, 0, 0.65, 0.008, 0.024, 0.56, rgb(0xe0f0ff))
        .cbox(0, 0, 0.65, 0.004, 0.03, 0.56, G(0x60b8e8)),
    ),
  ],
});

const brick = rgb(0x9a5a40);
const stone = rgb(0xa89c8c);
/**
 * A wall that stands as a figure. Its root is at the ground, so the heights in the root part are
 * true heights, before any pose.
 */
const morvash: Model = {
  fam: 'wall',
  parts: [
    {
      n: 'hips',
      at: [0, 0, 0],
      build(mesh) {
        // The wall starts at 2.2 and rests on two feet that reach up to 2.4, leaving an opening
        // between them.
        mesh.cbox(0, 5.2, 0, 3.6, 3, 1, brick).cbox(0, 8.3, 0, 3.8, 0.16, 1.2, stone);
        // Seven battlements, 1.1 apart, from -3.3 to 3.3.
        for (let at = -3; at <= 3; at++) mesh.cbox(at * 1.1, 8.8, 0.7, 0.34, 0.4, 0.3, stone);
        for (const side of [-1, 1]) {
          // The roof begins at 9.6, exactly where the tower ends (2 + 7.6), and spreads wider than
          // the tower's top, 1.5 against 1.15.
          mesh
            .cyl(side * 3.9, 2, 0, 1.25, 1.15, 7.6, 10, stone)
            .cyl(side * 3.9, 9.6, 0, 1.5, 0.05, 2, 10, rgb(0x3a4a68));
          mesh
            .cbox(side * 1.5, 7.3, 1.02, 0.42, 0.3, 0.06, G(0xffb040))
            .cbox(side * 1.5, 7.72, 1.1, 0.55, 0.1, 0.1, stone);
          mesh.taper(side * 2.3, -0.1, 0, [0.9, 1.1], [0.75, 0.8], 2.5, stone);
        }
        mesh.cbox(0, 6.75, 1.06, 0.62, 0.62, 0.1, rgb(0x2a1410)).ball(0, 6.8, 1.2, 0.4, 0.42, 0.24, G(0xff3040), 8);
        // Odd bricks that stand 0.03 out of the wall's front at z 1.
        for (const [x, y] of [
          [-2.6, 5.4],
          [2.7, 4.6],
          [-1, 3.1],
          [1.9, 6.2],
          [-2.9, 7.2],
        ] as const)
          mesh.cbox(x, y, 1.01, 0.3, 0.16, 0.02, rgb(0x7a4432));
      },
    },
    {
      n: 'gate',
      at: [-0.95, 4.2, 1.05],
      p: 'hips',
      // The pieces lie to one side of the origin, from x 0 to 1.9, so the part turns about its
      // edge like a door on hinges. The joint at -0.95 then centres the shut gate on the wall.
      build: (mesh) =>
        mesh
          .cbox(0.95, -0.1, 0, 0.95, 1.15, 0.08, rgb(0x4a2c18))
          .cbox(0.95, -0.7, 0.09, 0.95, 0.06, 0.03, rgb(0x2a2a30))
          .cbox(0.95, 0.5, 0.09, 0.95, 0.06, 0.03, rgb(0x2a2a30))
          .cbox(1.65, -0.1, 0.1, 0.08, 0.08, 0.05, gold),
    },
    ...(['l', 'r'] as const).map((side): Part => {
      const s = side === 'l' ? 1 : -1;
      return {
        n: `u${side}`,
        at: [s * 4.6, 7, 0.3],
        p: 'hips',
        // The arm is a single part without an elbow. The offset 0.4 is multiplied by s, which puts
        // it on the outer side of the shoulder for both arms.
        build: (mesh) =>
          mesh
            .taper(s * 0.4, -3, 0, [0.55, 0.6], [0.75, 0.75], 3.2, brick)
            .cbox(s * 0.4, -3.8, 0.1, 0.95, 0.85, 0.95, stone)
            .cbox(s * 0.4, -4.5, 0.5, 0.8, 0.25, 0.5, stone),
      };
    }),
  ],
};

const crow: Model = {
  fam: 'crow',
  parts: [
    {
      n: 'hips',
      at: [0, 0.2, 0],
      build: (mesh) => {
        const black = rgb(0x1c1c28);
        mesh
          .ball(0, 0.05, 0, 0.09, 0.1, 0.17, black, 7)
          .ball(0, 0.17, 0.13, 0.07, 0.07, 0.08, black, 6)
          .taper(0, 0.14, 0.22, [0.02, 0.05], [0.01, 0.01], 0.04, rgb(0x8a7a40));
        mesh
          .cbox(0, 0.1, -0.2, 0.05, 0.01, 0.1, black)
          .cbox(0.04, 0.19, 0.18, 0.012, 0.012, 0.012, G(0xffe060))
          .cbox(-0.04, 0.19, 0.18, 0.012, 0.012, 0.012, G(0xffe060));
        // The legs end at -0.2, and the root is at 0.2, so the bird stands on the ground.
        for (const side of [-1, 1]) mesh.cbox(side * 0.03, -0.12, 0, 0.006, 0.08, 0.006, rgb(0x8a7a40));
        mesh.cbox(0, 0.08, 0.2, 0.02, 0.012, 0.06, gold).cyl(0, 0.05, 0.28, 0.03, 0.03, 0.02, 6, gold);
      },
    },
  ],
};

/**
 * The keys are the names that model accepts. The models are built once when the module loads, but
 * no mesh is drawn until a part's build is called.
 */
export const MODELS: Readonly<Record<string, Model>> = {
  tarven,
  tarvenGun,
  vesta,
  scarecrow,
  scarecrowLeg,
  mega,
  angelo,
  frost,
  assault,
  meph,
  gladius: { fam: 'gladius', parts: gladiusParts },
  gunner,
  weeper,
  singer,
  dancer,
  organ,
  hound,
  pyrrak,
  glauven,
  doktor,
  lyustra,
  zvonar,
  kaldor,
  morvash,
  crow,
};

export function model(name: string): Model {
  // An unknown name fails here with the name in the message, and not later as an undefined model.
  const found = MODELS[name];
  if (!found) throw new Error(`There is no model ${name}`);
  return found;
}

/** All parts of a model in one mesh; each vertex knows the part that moves it. */
export function rigMesh({ parts }: Model): Mesh {
  const mesh = new Mesh();
  for (const [at, part] of parts.entries()) {
    // The bone is the part's index, so the order of the list is part of the mesh: putting a part
    // in the middle renumbers those after it. Whoever moves the parts must use the same list in
    // the same order.
    mesh.bone = at;
    // The offset and the parent are not applied here. Vertices stay around their own joint, so
    // without a pose that places the parts the pieces would lie on top of each other.
    part.build(mesh);
  }
  return mesh;
}
