/*
 * Building this module fills the shared tables on Cast: hair palettes and shells first, then body
 * forms, then props. The makers in between are functions that draw into a Builder (or, for faces,
 * onto a canvas pen) when a form that lists them is built, so nothing here is drawn on import.
 * Forms name their hair as "colour cut", the same strings the hair loop makes, so a renamed colour
 * or cut has to be changed in both places. The exported name lists come from the keys of the form
 * groups.
 */
import { cloth, type Row } from '#kits/films/person/cloth.ts';
import { rod } from '#kits/films/things/build.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { Cast } from '../kit/cast/cast.ts';
import { backHair, type Palette, type Shell } from '../kit/cast/hair.ts';
import { headPatch } from '../kit/cast/head.ts';
import { glassesMesh, hatMesh } from '../kit/cast/makers.ts';
import type { BodyMaker, Form } from '../kit/cast/types.ts';
import {
  blazerFront,
  bothSides,
  bunnyCollar,
  earLeaf,
  front,
  patch,
  ponytail,
  sailorCollar,
  strap,
  student,
  uniform,
} from './makers.ts';

// ── Hair ──

const colours: Record<string, Palette> = {
  black: { dark: 0x14121a, mid: 0x28242e, hi: 0x4a4658 },
  brown: { dark: 0x2c1a10, mid: 0x54341e, hi: 0x80583a },
  chestnut: { dark: 0x4a1e10, mid: 0x8a4020, hi: 0xc06a38 },
  sand: { dark: 0x7a5a28, mid: 0xb88c48, hi: 0xe4c078 },
  blue: { dark: 0x141c34, mid: 0x22304e, hi: 0x33466e },
  grey: { dark: 0x5a5a60, mid: 0x8a8a92, hi: 0xc0c0c8 },
  rose: { dark: 0x8a3454, mid: 0xd0648c, hi: 0xf4a0bc },
};
/**
 * Cuts carry no colour of their own: the palette comes in as an argument of extra, so one shell
 * serves hair of any colour. The head and the back of the hair are two separate builders.
 */
const cuts: Record<string, Shell> = {
  bob: {
    low: -0.55,
    tip: 0.56,
    k: 1.1,
    flare: 0.03,
    extra(head, back, palette) {
      Cast.sideLocks(head, palette, 0.9, 0.2, 0.06, false);
      backHair(back, palette, 0.8, 0.16, 0, 0.2);
    },
  },
  long: {
    low: -0.5,
    tip: 0.6,
    k: 1.1,
    flare: 0.03,
    extra(head, back, palette) {
      Cast.sideLocks(head, palette, 0.92, 0.36, 0.055, false);
      backHair(back, palette, 0.85, 0.4, 0, 0.15);
    },
  },
  tail: {
    low: -0.45,
    tip: 0.62,
    k: 1.08,
    flare: 0.02,
    extra(head, back, palette) {
      Cast.sideLocks(head, palette, 0.95, 0.2, 0.04, false);
      ponytail(back, palette);
    },
  },
  tuft: { ...Cast.SHELLS.boy! },
  /** Combed to one side, as for a photograph. */
  neat: {
    low: -0.36,
    tip: 0.68,
    k: 1.09,
    flare: 0.02,
    extra(head, _back, palette) {
      // Nine locks go from angle -0.72 to 0.88, and the far end of each prism grows from 0.034 to
      // 0.066, which makes the hair look swept to one side. In JavaScript -3 % 2 is -1, which
      // still counts as true, so mid and hi alternate on the negative side too.
      for (let lock = -4; lock <= 4; lock++) {
        const [x, y, z] = Cast.headPoint(lock * 0.2 + 0.08, 0.84, 1.11);
        head.push(M4.translate(x, y, z), M4.rotY(lock * 0.2 - 0.25), M4.rotZ(0.7), M4.rotX(2.5));
        head.prism(6, 0.024, 0.013, -0.014, 0.003, 0.003, 0.05 + 0.004 * lock, lock % 2 ? palette.mid : palette.hi);
        head.pop();
      }
    },
  },
};
// Seven colours times five cuts give 35 names such as "sand long". Names with the same cut share
// one shell object and names with the same colour share one palette, so changing a shell in place
// through one name changes it for all seven colours.
for (const [colour, palette] of Object.entries(colours)) {
  for (const [cut, shell] of Object.entries(cuts)) {
    Cast.HAIR[`${colour} ${cut}`] = palette;
    Cast.SHELLS[`${colour} ${cut}`] = shell;
  }
}

// ── Costumes ──

/** Cloth around the body between two heights, as wide as the body there. */
const wrap =
  (low: number, high: number, colour: number, layer = 0.008): BodyMaker =>
  (b, d) => {
    // Seven rows split the height into six equal steps, both ends included: from -0.02 to 0.32 the
    // middle row is at 0.15. The profile is asked again at each height, so the cloth follows the
    // waist instead of being a straight tube. The 3% extra width keeps it off the body.
    const rows = Array.from({ length: 7 }, (_, at): Row => {
      const y = low + ((high - low) * at) / 6;
      const [wide, deep] = Cast.profile(d, y);
      return [y, wide * 1.03, deep * 1.03, 0];
    });
    cloth(b, rows, layer, () => 0, colour, 22);
  };
const stripes: BodyMaker = (b, d) => {
  // Each band is 0.026 high and they repeat every 0.066, which leaves 0.04 of the shirt showing
  // between two. The first starts at 0.01 and the last ends at 0.366. wrap only returns a maker,
  // hence the second pair of brackets that runs it.
  for (let at = 0; at < 6; at++) wrap(0.01 + at * 0.066, 0.036 + at * 0.066, 0x2a3a78, 0.003)(b, d);
};
/** Hangs from the shoulders, with a lining that one sees when it swings, and a collar for dark plans. */
const cape: BodyMaker = (b, d) => {
  // Outer cloth and lining have the same rows and differ in layer and colour alone. The lining
  // needs the smaller layer, 0.028 against 0.035, or the red would come out on the outside.
  for (const [layer, colour] of [
    [0.035, 0x18141e],
    [0.028, 0xa81c2c],
  ] as const) {
    // Rows go from the hem up, as in wrap. At the first one down is 1, so the hem lies 0.88 below
    // the top of the torso and is 1.44 shoulders wide. At the last one down is 0, which gives 0.02
    // below and 1.02 shoulders. The span covers 0.88π around the angle π and leaves the rest of
    // the body uncovered.
    const rows = Array.from({ length: 8 }, (_, at): Row => {
      const down = 1 - at / 7;
      const wide = d.shoulder * (1.02 + 0.42 * down);
      return [d.torso - 0.02 - 0.86 * down, wide, 0.1 + 0.1 * down, -0.015 - 0.05 * down];
    });
    cloth(b, rows, layer, () => 0, colour, 20, { span: [Math.PI * 0.56, Math.PI * 1.44] });
  }
  // Each row is higher, wider and set further towards negative z than the one before, so the
  // collar flares as it rises.
  const collar: Row[] = [
    [d.torso - 0.03, 0.085, 0.07, -0.01],
    [d.torso + 0.05, 0.115, 0.095, -0.02],
    [d.torso + 0.12, 0.14, 0.11, -0.03],
  ];
  // Drawn twice like the cape itself, dark at layer 0.006 and red at layer 0. The span is 1.16π,
  // which leaves a gap of 0.84π around angle 0 for the face and the clasp.
  cloth(b, collar, 0.006, () => 0, 0x18141e, 16, { span: [Math.PI * 0.42, Math.PI * 1.58] });
  cloth(b, collar, 0, () => 0, 0xa81c2c, 16, { span: [Math.PI * 0.42, Math.PI * 1.58] });
  // The clasp takes its depth from front at the same x and y it is placed at, so it stays on the
  // chest when the proportions change. Move the two heights together.
  b.at(0, d.torso - 0.035, front(d, 0, d.torso - 0.035, 0.012), () =>
    b.ellipsoid(0.016, 0.016, 0.009, 10, 6, 0xe8c050),
  );
};
const apron =
  (colour: number): BodyMaker =>
  (b, d) => {
    // The outline is given in x and height, starting at the lower left and going round by way of
    // the lower right. The bib narrows from 0.15 to 0.12 at a height of 0.3, where the straps
    // begin.
    patch(
      b,
      d,
      [
        [-0.075, 0.02],
        [0.075, 0.02],
        [0.06, 0.3],
        [-0.06, 0.3],
      ],
      colour,
      0.016,
    );
    for (const side of [-1, 1]) {
      // The straps start at 0.3, the upper edge of the bib, and end 0.02 below the top of the
      // torso, so they stretch with a taller body.
      const line = [
        [side * 0.045, 0.3],
        [side * 0.06, 0.3],
        [side * 0.068, d.torso - 0.02],
        [side * 0.053, d.torso - 0.02],
      ] as const;
      // Multiplying x by -1 mirrors the strap but also turns the order of its corners around.
      // Reversing the list for the left side brings both straps back to the same winding as the
      // bib.
      patch(b, d, side > 0 ? line : line.toReversed(), colour, 0.016);
    }
  };
const apronHem =
  (colour: number): BodyMaker =>
  (b) => {
    // These corners are fixed numbers and take nothing from the body, unlike the bib, so they suit
    // only hips of about this size.
    b.quad([-0.15, -0.25, 0.2], [0.15, -0.25, 0.2], [0.1, 0.06, 0.118], [-0.1, 0.06, 0.118], colour);
    // At a height of -0.1 the slanted quad lies at a depth of about 0.16, so 0.17 sets the pocket
    // just in front of it. Change the slope and the pocket has to move too.
    b.at(0.06, -0.1, 0.17, () => b.box(0.07, 0.06, 0.006, shade(colour, 0.86)));
  };
/** What a pirate ties around her head. */
const bandana = (b: Builder) => {
  headPatch(b, 0.126, 0.145, 0.132, -Math.PI, Math.PI, 0.52, Math.PI / 2, 24, 6, 0xc8283c);
  // Dots are 0.7 apart in angle and alternate between the heights 0.78 and 0.96. The ninth sits at
  // 5.6, short of a full turn, so the row does not run over its own start.
  for (let at = 0; at < 9; at++) {
    const [x, y, z] = Cast.headPoint(at * 0.7, 0.78 + 0.18 * (at % 2), 1.155);
    b.at(x, y, z, () => b.ellipsoid(0.008, 0.008, 0.008, 6, 4, 0xffffff));
  }
  // The knot stays pushed while its loose end is drawn, so the end is placed relative to the knot
  // and tilts with it. The pop must come after both.
  b.push(M4.translate(...Cast.headPoint(2.5, 0.5, 1.15)), M4.rotZ(0.4));
  b.box(0.05, 0.022, 0.02, 0xc8283c);
  b.at(0.03, -0.04, 0, () => b.box(0.024, 0.09, 0.01, 0xa81c30));
  b.pop();
};
/** Round ears on a band. */
const pandaEars = (b: Builder) => {
  headPatch(b, 0.114, 0.145, 0.129, -1.6, 1.6, 0.9, 1.0, 10, 1, 0x18161c);
  // Only the angle changes sign. headPoint gives the place on the head, and 0.018 on top of it
  // lifts the ear above the band.
  for (const side of [-1, 1]) {
    const [x, y, z] = Cast.headPoint(0.75 * side, 0.95, 1.12);
    b.at(x, y + 0.018, z, () => b.ellipsoid(0.034, 0.034, 0.016, 12, 8, 0x18161c));
  }
};
const bunnyEars = (b: Builder) => {
  headPatch(b, 0.114, 0.145, 0.129, -1.6, 1.6, 0.9, 1.0, 10, 1, 0x2a242e);
  // bothSides returns a maker, which is called at once with b. The side turns both the angle and
  // the tilt around, so the ears lean as mirror images, and earLeaf draws within the pushed frame
  // until the pop.
  bothSides((each, side) => {
    each.push(M4.translate(...Cast.headPoint(0.4 * side, 1.05, 1.1)), M4.rotZ(-0.16 * side));
    earLeaf(each, side);
    each.pop();
  })(b);
};
/** A patch over one eye, which she forgets about when she laughs. */
const eyePatch = (pen: CanvasRenderingContext2D) => {
  // The ribbon passes x 173 at a height of about 93, well inside the ellipse, and has the same
  // colour, so patch and ribbon read as one piece. Moving the ellipse means moving the line along.
  pen.fillStyle = '#18141a';
  pen.beginPath();
  pen.ellipse(173, 108, 29, 31, 0, 0, 2 * Math.PI);
  pen.fill();
  pen.lineWidth = 5;
  pen.strokeStyle = '#18141a';
  pen.beginPath();
  pen.moveTo(40, 30);
  pen.lineTo(256, 132);
  pen.stroke();
};
const fangs = (pen: CanvasRenderingContext2D) => {
  pen.fillStyle = '#ffffff';
  // Each tooth is three points wide open at the end; fill closes the path by itself, so no line
  // back to the start is needed.
  for (const x of [116, 135]) {
    pen.beginPath();
    pen.moveTo(x, 181);
    pen.lineTo(x + 6, 181);
    pen.lineTo(x + 3, 192);
    pen.fill();
  }
};

const moustache = (pen: CanvasRenderingContext2D) => {
  // The curve is mirrored around x 128: the tips lie at 174 and 82, 46 to either side, and the
  // control points pair up likewise, such as 150 with 106. Change a point on one side and its
  // partner must follow.
  pen.fillStyle = '#9a9aa0';
  pen.beginPath();
  pen.moveTo(128, 156);
  pen.bezierCurveTo(150, 150, 168, 164, 174, 180);
  pen.bezierCurveTo(156, 172, 140, 172, 128, 167);
  pen.bezierCurveTo(116, 172, 100, 172, 82, 180);
  pen.bezierCurveTo(88, 164, 106, 150, 128, 156);
  pen.fill();
};

/**
 * satisfies checks each entry as a Form but keeps the exact keys, which band.polly further down
 * relies on. Limb colours are pieces with a start, an end and a colour; here the pieces of a limb
 * join up and cover 0 to 1, as in 0 to 0.2 and 0.2 to 1, so keep the shared edge equal when moving
 * it.
 */
const band = {
  /** The singer. */
  ellen: uniform('ellen', 0xf8d4bc, 'sand long', {
    face: { iris: '#c8463c', brow: '#8a6428', lip: '#d04860', mouth: '#6a1828' },
    torso: { body: 0xfafafa },
    torsoExtras: [wrap(-0.02, 0.32, 0x2a242e), bunnyCollar],
    hips: 0x2a242e,
    skirt: { type: 'pleat', col: 0x322a38, dark: 0x1c1720 },
    arm: {
      upper: [[0, 1, 0xfafafa]],
      fore: [
        [0, 0.2, 0x2a242e],
        [0.2, 1, 0xfafafa],
      ],
    },
    leg: {
      thigh: [[0, 1, 0x2c2833]],
      shin: [[0, 1, 0x2c2833]],
      shoe: { type: 'sneaker', col: 0xd8404c, sole: 0xf6f2ec },
    },
    gear: [bunnyEars],
  }),
  tamselWitch: uniform('tamsel', 0xf4ccb0, 'black long', {
    face: { iris: '#6a4ac0', brow: '#1c1826', lip: '#a84a78', mouth: '#4c1830', browW: 6 },
    torso: { body: 0x3a2a5a },
    torsoExtras: [strap(0xe8e0d0)],
    hips: 0x3a2a5a,
    skirt: { type: 'pleat', col: 0x3a2a5a, dark: 0x241a3c },
    arm: {
      upper: [[0, 1, 0x3a2a5a]],
      fore: [
        [0, 0.25, 0x8a4ab0],
        [0.25, 1, 0x3a2a5a],
      ],
    },
    leg: {
      thigh: [[0, 1, 0xf4ccb0]],
      shin: [
        [0, 0.9, 0x8a4ab0],
        [0.9, 1, 0xf4ccb0],
      ],
      shoe: { type: 'sneaker', col: 0x18141e, sole: 0x18141e },
    },
    gear: [hatMesh('witch')],
  }),
  borvaneBass: uniform('borvane', 0xe8b48c, 'chestnut bob', {
    face: { iris: '#3a8a6a', brow: '#5a2412', lip: '#c0504a', mouth: '#5c1c1c' },
    pieces: { over: eyePatch },
    torsoExtras: [stripes, strap(0x5a3420)],
    hips: 0x6a2c30,
    skirt: { type: 'pleat', col: 0x8a343a, dark: 0x5c2026 },
    leg: {
      thigh: [[0, 1, 0xe8b48c]],
      shin: [[0, 1, 0x3a2418]],
      shoe: { type: 'sneaker', col: 0x3a2418, sole: 0x1c120c },
    },
    gear: [bandana],
  }),
  /** The drummer. */
  polly: uniform('polly', 0xf4c8a8, 'rose tail', {
    face: { iris: '#3a7ac0', brow: '#a04468', lip: '#c8506a', mouth: '#5c1c2c' },
    torso: { body: 0xfafafa },
    torsoExtras: [wrap(0.2, 0.4, 0x1c1a20, 0.004)],
    hips: 0xf0f0f0,
    skirt: undefined as never,
    arm: { upper: [[0, 1, 0x1c1a20]], fore: [[0, 1, 0xf4c8a8]] },
    leg: {
      thigh: [[0, 1, 0x26242c]],
      shin: [[0, 1, 0x26242c]],
      shoe: { type: 'sneaker', col: 0xf0f0f0, sole: 0x26242c },
    },
    gear: [pandaEars],
  }),
} satisfies Record<string, Form>;

/**
 * A form is registered under its key, not under the id handed to student: the boy in the cape is
 * found as capeBoy although his id is 'cape'.
 */
const hall = {
  quillet: student('quillet', 0xf2d2b6, 'blue tuft', {
    face: { iris: '#3a5a9a', brow: '#1c2438', lip: '#b0645a', mouth: '#541c1c', browW: 8 },
    gear: [glassesMesh(0x20242c)],
  }),
  capeBoy: student('cape', 0xe8e0dc, 'black tuft', {
    face: { iris: '#a82c2c', brow: '#141218', lip: '#a83c48', mouth: '#4c1420' },
    pieces: { over: fangs },
    torsoExtras: [blazerFront, cape],
  }),
};

/**
 * This list and the three below are read with the same index and need six entries each, one for
 * each pair of students.
 */
const skins = [0xf8d4bc, 0xf2c8a4, 0xe0ac84, 0xf4ccb0, 0xc89068, 0xf6dac6];
const girls = ['black bob', 'brown long', 'chestnut tail', 'sand bob', 'black tail', 'brown tail'];
const boys = ['brown tuft', 'black neat', 'sand tuft', 'chestnut neat', 'black tuft', 'brown neat'];
const irises = ['#5a4a8a', '#6a4a24', '#3a7a5a', '#4a6a9a', '#7a3a3a', '#3a3a4a'];
const students = Object.fromEntries(
  Array.from({ length: 12 }, (_, index): [string, Form] => {
    // Two neighbours share an index, and with it skin and eyes: student4 and student5 both get 2,
    // so they become a girl with 'chestnut tail' and a boy with 'sand tuft'. More than twelve
    // students would run past the lists, and the exclamation marks would hide that from the
    // compiler.
    const at = index >> 1;
    const skin = skins[at]!;
    const face = { iris: irises[at]!, brow: '#2a1c1c', lip: '#c05a5a', mouth: '#541c24' };
    const id = `student${index}`;
    if (index % 2 === 0) {
      // Six girls go through three scarf colours twice, so student0 and student6 wear the same
      // red.
      const scarf = [0xd8404c, 0xe8b040, 0x48a078][at % 3]!;
      return [id, uniform(id, skin, girls[at]!, { face, torsoExtras: [sailorCollar(scarf)] })];
    }
    // Spreading false adds nothing, so the gear key is there only for index 1 and 4, that is
    // student3 and student9.
    return [id, student(id, skin, boys[at]!, { face, ...(at % 3 === 1 && { gear: [glassesMesh(0x2a2a30)] }) })];
  }),
);
/** Whoever cheers in the hall. */
export const STUDENTS = Object.keys(students);

/**
 * An apron comes in two halves, the bib on the torso and the hem on the hips. Each gets its colour
 * separately, so both calls have to be given the same one.
 */
const yard = {
  stallGirl: uniform('stallGirl', 0xf4ccb0, 'chestnut bob', {
    torsoExtras: [sailorCollar(), apron(0xf0d060)],
    hipExtras: [apronHem(0xf0d060)],
  }),
  stallLong: uniform('stallLong', 0xf8d4bc, 'black long', {
    torsoExtras: [sailorCollar(0x48a078), apron(0x8ac8e0)],
    hipExtras: [apronHem(0x8ac8e0)],
  }),
  girlTail: uniform('girlTail', 0xe0ac84, 'sand tail'),
  /** Looks after order, keys and fuses. */
  teacher: student('teacher', 0xf0c8a8, 'brown neat', {
    body: 'her',
    bust: 0.5,
    hair: 'brown bob',
    face: { iris: '#5a4a3a', brow: '#3a2418', lip: '#b8404a', mouth: '#5c1c1c', browW: 8 },
    torso: { body: 0x7a3c4a },
    torsoExtras: [],
    hips: 0x5c2c38,
    skirt: { type: 'pleat', col: 0x6a3440, dark: 0x5c2c38 },
    arm: { upper: [[0, 1, 0x7a3c4a]], fore: [[0, 1, 0x7a3c4a]] },
    leg: {
      thigh: [[0, 1, 0xd8b090]],
      shin: [[0, 1, 0xd8b090]],
      shoe: { type: 'sneaker', col: 0x2a1c1c, sole: 0x1a1010 },
    },
    gear: [glassesMesh(0x8a2030)],
  }),
  /** Has the keys to everything that can be switched off. */
  keeper: student('keeper', 0xe8b898, 'grey neat', {
    face: { iris: '#5a6a7a', brow: '#8a8a90', lip: '#a8584a', mouth: '#4c1818', browW: 13 },
    pieces: { over: moustache },
    torso: { body: 0x3a5a8a },
    torsoExtras: [
      (b, d) => {
        // Nearly a triangle: the lower edge is 0.001 wide rather than 0, which keeps its two
        // corners apart, and the shape opens to 0.1 near the neck.
        patch(
          b,
          d,
          [
            [0, 0.22],
            [0.001, 0.22],
            [0.05, d.torso - 0.01],
            [-0.05, d.torso - 0.01],
          ],
          0xd8c8a0,
          0.008,
        );
        patch(
          b,
          d,
          [
            [0.035, 0.2],
            [0.095, 0.2],
            [0.095, 0.28],
            [0.035, 0.28],
          ],
          0x2c4872,
          0.01,
        );
        // Stands in the middle of the pocket, whose sides are at 0.035 and 0.095, and sticks out
        // over its upper edge at 0.28.
        b.at(0.06, 0.29, front(d, 0.06, 0.29, 0.012), () => b.box(0.008, 0.05, 0.008, 0xe8b030));
      },
    ],
    hips: 0x3a5a8a,
    hipExtras: [
      (b) => {
        // Without caps this is an open tube around the hips, widening from 0.128 to 0.2 towards
        // the bottom.
        b.prism(14, 0.2, 0.18, -0.34, 0.128, 0.112, 0.07, 0x365482, { capTop: false, capBottom: false });
        b.at(-0.15, -0.02, 0.07, () => {
          b.prism(12, 0.035, 0.035, 0, 0.035, 0.035, 0.006, [0.85, 0.75, 0.4, -0.8]);
          // Places are relative to the ring around them. The keys lie 0.012 apart from -0.024 to
          // 0.024, and the second and fourth hang 0.008 lower so that they don't form one flat
          // row.
          for (let key = 0; key < 5; key++)
            b.at(0.012 * (key - 2), -0.05 - 0.008 * (key % 2), 0.01, () =>
              b.box(0.008, 0.07, 0.004, [0.8, 0.8, 0.75, -0.8]),
            );
        });
      },
    ],
    arm: { upper: [[0, 1, 0x3a5a8a]], fore: [[0, 1, 0x3a5a8a]] },
    leg: {
      thigh: [[0, 1, 0x3c3c44]],
      shin: [[0, 1, 0x3c3c44]],
      shoe: { type: 'sneaker', col: 0x2a2420, sole: 0x16120f },
    },
  }),
  boyBlack: student('boyBlack', 0xf2c8a4, 'black neat', {
    torso: { body: 0x1c1e26 },
    torsoExtras: [
      (b, d) => {
        // Five buttons from 0.05 up to 0.39. The depth is asked anew for each height, so the row
        // follows the curve of the chest.
        for (let button = 0; button < 5; button++) {
          const y = 0.05 + button * 0.085;
          b.at(0, y, front(d, 0, y, 0.002), () => b.ellipsoid(0.009, 0.009, 0.005, 8, 4, 0xe0b850));
        }
      },
    ],
    hips: 0x1c1e26,
    arm: { upper: [[0, 1, 0x1c1e26]], fore: [[0, 1, 0x1c1e26]] },
    leg: {
      thigh: [[0, 1, 0x1c1e26]],
      shin: [[0, 1, 0x1c1e26]],
      shoe: { type: 'sneaker', col: 0x14141a, sole: 0x0c0c10 },
    },
  }),
};

/**
 * The rest pattern copies the drummer without the skirt key, so the registered form lacks the
 * property altogether instead of holding undefined.
 */
const { skirt: _skirt, ...drummer } = band.polly;
// Later sources win in Object.assign, so the skirtless drummer has to come after band. The same
// goes for names: a key used in two groups would keep only the later form.
Object.assign(Cast.FORMS, band, { polly: drummer }, hall, students, yard);
export const FORMS = [...Object.keys(band), ...Object.keys(hall), ...STUDENTS, ...Object.keys(yard)];

// ── What one holds ──

/** From a hand to the tip of its stick. */
export const STICK = 0.36;
// satisfies makes the compiler check that each prop takes a Builder, while unknown lets it return
// whatever its last call gives.
Object.assign(Cast.PROPS, {
  /** The one finger that cannot help it. */
  finger: (b: Builder) => {
    // The finger points down from the hand, along negative y, with a rounded tip where the prism
    // ends and the nail in front of it. Its colour is the same as quillet's skin, so change the
    // two together.
    b.prism(8, 0.0095, 0.0095, -0.068, 0.0105, 0.0105, 0.01, 0xf2d2b6);
    b.at(0, -0.068, 0, () => b.ellipsoid(0.0095, 0.013, 0.0095, 8, 6, 0xf2d2b6));
    b.at(0, -0.071, 0.008, () => b.ellipsoid(0.006, 0.0085, 0.003, 8, 4, 0xfae4d4));
  },
  torch: (b: Builder) => {
    b.prism(12, 0.017, 0.017, -0.1, 0.017, 0.017, 0.08, 0xe0b030);
    // The lamp end widens from 0.018 to 0.03 downwards. It has no lower cap, as that would cut
    // across the bright disc just inside the opening.
    b.prism(12, 0.03, 0.03, -0.15, 0.018, 0.018, -0.1, 0x2a2a30, { capBottom: false });
    b.at(0, -0.148, 0, () => b.ellipsoid(0.027, 0.006, 0.027, 12, 4, [1, 0.96, 0.8, 1]));
  },
  waffle: (b: Builder) => {
    // Each piece is pushed from the hand and not from the piece before. The depth grows with the
    // square, 0, 0.012 and 0.048, which together with the rising bend makes the waffle droop in a
    // curve.
    for (const [at, bend] of [0, 0.35, 0.9].entries()) {
      b.push(M4.translate(0, -0.03 - 0.042 * at, 0.012 * at * at), M4.rotX(-bend));
      b.box(0.1, 0.045, 0.012, 0xd8a04c);
      b.pop();
    }
  },
  tray: (b: Builder) => {
    b.box(0.4, 0.012, 0.28, 0xb8884c);
    // Two rows of three: cup 4 has remainder 1 and row 1, so it stands at x 0 and z 0.06. The
    // height 0.006 is half the tray's thickness, which puts the cups on its surface.
    for (let cup = 0; cup < 6; cup++)
      b.at(-0.13 + (cup % 3) * 0.13, 0.006, -0.06 + Math.floor(cup / 3) * 0.12, () => {
        b.prism(10, 0.026, 0.026, 0, 0.034, 0.034, 0.1, 0xf4f4f0, { topColor: 0xf8c84c });
      });
  },
  umbrellaShut: (b: Builder) => {
    rod(
      b,
      [
        [0, 0.12, 0],
        [0, -0.5, 0],
      ],
      0.008,
      0x2a2a30,
      0.006,
    );
    // The folded cloth is narrow at the bottom and wide at the top, and shorter than the rod,
    // which shows 0.04 below it and 0.14 above.
    b.prism(10, 0.012, 0.012, -0.46, 0.034, 0.034, -0.02, 0x2c5a8a);
  },
} satisfies Record<string, (b: Builder) => unknown>);
