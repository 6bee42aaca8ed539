/*
 * Builds the people of one clip out of small part makers and registers them on the shared Cast
 * when the module is loaded. Helpers for hair, headgear and clothing return functions that draw
 * later, once a builder and, for clothing, the body's measures are handed to them. The form tables
 * collect those functions with colours and with the hair names that hair() has just registered, so
 * helpers called by the tables must be defined above them. Hand props are plain drawing functions
 * put into Cast.PROPS under the names listed at the end.
 */
import { rod } from '#kits/films/things/build.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { Cast } from '../kit/cast/cast.ts';
import type { Palette } from '../kit/cast/hair.ts';
import { glow, headNormal, headPoint, R, shine } from '../kit/cast/head.ts';
import { strand } from '../kit/cast/strand.ts';
import type { Bands, BodyMaker, Form, HeadMaker } from '../kit/cast/types.ts';
import { bouquet } from './car.ts';

const { sin, cos, PI } = Math;
const sides = [-1, 1] as const;

// ── Hair ──

const lock = (
  b: Builder,
  colour: Colour,
  yaw: number,
  w: number,
  top: number,
  tip: number,
  kTop: number,
  kTip: number,
  curl = 0,
) => strand(b, colour, { yaw, w, top, tip, kTop, kTip, curl }, { bulge: 0.015, width: 0.6 });

/**
 * Seven small patches climb the middle of the head from 0.5 to 1.34 in steps of 0.12. Each starts
 * where the one before it ends, so the line has no gaps, and one normal per patch keeps its
 * shading flat.
 */
function middlePart(b: Builder, { dark }: Palette): void {
  for (let i = 0; i < 7; i++) {
    const [low, high] = [0.5 + 0.12 * i, 0.62 + 0.12 * i];
    const normal = headNormal(0, low);
    b.quad(
      headPoint(-0.012, low, 1.17),
      headPoint(0.012, low, 1.17),
      headPoint(0.012, high, 1.17),
      headPoint(-0.012, high, 1.17),
      dark,
      null,
      [normal, normal, normal, normal],
    );
  }
}
/**
 * Hung at yaw PI, the side away from the face. The tie spans y -0.02 to 0.02 and the tail begins
 * at its lower edge; the lighter piece lies from -0.36 to -0.2, shifted back by 0.012 so that it
 * shows through the surface.
 */
function ponytail(b: Builder, { mid, hi }: Palette): void {
  const [x, y, z] = headPoint(PI, 0.62, 1.14);
  b.push(M4.translate(x, y, z - 0.01), M4.rotX(0.5));
  b.prism(8, 0.026, 0.026, -0.02, 0.026, 0.026, 0.02, 0x2a2a30, { capTop: false });
  b.prism(9, 0.03, 0.026, -0.42, 0.046, 0.04, -0.02, mid, { capTop: false });
  b.at(0, -0.2, -0.012, () => b.prism(7, 0.044, 0.02, -0.16, 0.05, 0.022, 0, hi, { capTop: false }));
  b.pop();
}
function braid(b: Builder, { dark, mid, hi }: Palette): void {
  const [x, y, z] = headPoint(PI, -0.35, 1.08);
  b.push(M4.translate(x, y, z - 0.03), M4.rotX(0.08));
  // Ten beads shrink from radius 0.026 to 0.0143. They are 0.052 high but only 0.042 apart, so
  // neighbours overlap and read as one plait; the sine moves each up to 0.004 sideways, and the
  // shades alternate.
  for (let i = 0; i < 10; i++) {
    const r = 0.026 - 0.0013 * i;
    b.at(0.004 * sin(1.9 * i), -0.02 - 0.042 * i, 0, () => b.ellipsoid(r, 0.026, 0.85 * r, 7, 4, i % 2 ? mid : hi));
  }
  b.at(0, -0.46, 0, () => b.prism(6, 0.012, 0.012, -0.08, 0.02, 0.02, 0, dark, { capTop: false }));
  b.pop();
}
/**
 * Six locks across the forehead. The remainder by three cycles the shades and the remainder by two
 * alternates the tip between 0.16 and 0.2, so the edge is not a straight line.
 */
const fringe = (b: Builder, { mid, hi, dark }: Palette) => {
  for (const [at, yaw] of [-0.72, -0.48, -0.24, 0.02, 0.28, 0.54].entries())
    lock(b, [mid, hi, dark][at % 3]!, yaw, 0.13, 0.55, 0.16 + 0.04 * (at % 2), 1.14, 1.15, 0.1);
};
/**
 * Nine locks fan from yaw -0.9 to 0.86, with tips repeating 0.36, 0.44, 0.52. Their last argument,
 * the curl, is twice that of the fringe.
 */
const tousled = (b: Builder, own: Palette) => {
  for (let at = 0; at < 9; at++)
    lock(b, at % 2 ? own.mid : own.hi, -0.9 + at * 0.22, 0.12, 0.8, 0.36 + 0.08 * (at % 3), 1.12, 1.22, 0.2);
};

// ── On the head ──

export function roundRect(hw: number, hh: number, rad: number, n: number): (readonly [number, number])[] {
  // The centres of the four corner arcs. They must stay in this order, because corner k is swept
  // from k to k + 1 quarter turns; rad should not exceed hw or hh, or the centres change sides.
  const [x, y] = [hw - rad, hh - rad];
  return [
    [x, y],
    [-x, y],
    [-x, -y],
    [x, -y],
  ].flatMap(([cx, cy], corner) =>
    Array.from({ length: n + 1 }, (_, i) => {
      // With n = 3 a corner gives four points and the outline sixteen. Corner 1 starts at a
      // quarter turn around (-x, y), which is the point (-x, hh), and the straight sides arise
      // from joining one corner's last point to the next one's first.
      const a = (corner + i / n) * (PI / 2);
      return [cx! + rad * cos(a), cy! + rad * sin(a)] as const;
    }),
  );
}
/**
 * The returned maker draws two rims, their side pieces and the bridge. Passing null as the lens
 * leaves the rims empty.
 */
const frames =
  (hw: number, hh: number, rad: number, rim: number, frame: Colour, lens: Colour | null): HeadMaker =>
  (b) => {
    const outer = roundRect(hw, hh, rad, 3);
    // The inner outline needs the same number of points as the outer one, since the two are paired
    // by index below. The lower limit of 0.002 keeps its corners from turning inside out when the
    // rim is thick against the radius: 0.01 with a rim of 0.004 gives 0.0076.
    const inner = roundRect(hw - rim, hh - rim, Math.max(0.002, rad - 0.6 * rim), 3);
    const high = headPoint(0, -0.11, 1.1)[1];
    for (const s of sides) {
      const [x, y, z] = headPoint(0.31 * s, -0.11, 1.1);
      b.push(M4.translate(x, y, z + 0.008), M4.rotY(0.22 * s));
      for (const [i, [u, v]] of outer.entries()) {
        // Wraps at the end so that the last piece closes the ring.
        const next = (i + 1) % outer.length;
        const [[p, q], [c, d], [e, f]] = [outer[next]!, inner[i]!, inner[next]!];
        b.quad([c, d, 0], [u, v, 0], [p, q, 0], [e, f, 0], frame);
        // The lens is a fan of triangles around its centre, set 0.002 behind the rim so that the
        // two surfaces do not coincide.
        if (lens) b.tri([0, 0, -0.002], [c, d, -0.002], [e, f, -0.002], lens);
      }
      // Popped before the side pieces, because their ends are given in the coordinates of the head
      // and not in those of the turned lens.
      b.pop();
      rod(
        b,
        [
          [0.072 * s, high + 0.006, 0.112],
          [0.112 * s, high + 0.008, -0.035],
        ],
        0.003,
        frame,
      );
    }
    const [x, y, z] = headPoint(0, -0.06, 1.13);
    b.at(x, y, z + 0.006, () => b.box(0.022, 0.006, 0.006, frame));
  };
/**
 * A prism stands along y, so a quarter turn about z lays its axis sideways. Without caps only a
 * narrow band remains, which makes it a ring and not a disc.
 */
const hoops =
  (colour: Colour): HeadMaker =>
  (b) => {
    for (const s of sides) {
      b.push(M4.translate(0.9 * R * s, -0.42 * R - 0.018, -0.004), M4.rotZ(PI / 2));
      b.prism(12, 0.02, 0.02, -0.002, 0.02, 0.02, 0.002, colour, { capTop: false, capBottom: false });
      b.pop();
    }
  };
/** A hat with a brim: of straw, felt or a kitchen. */
const hat =
  (colour: Colour, brim: number, high: number, band: Colour = shade(colour, 0.6)): HeadMaker =>
  (b) => {
    b.push(M4.translate(0, 0.072, -0.012), M4.rotX(-0.12));
    // A brim of 0 leaves the crown alone, which is how the cook's hat is made.
    if (brim > 0) b.prism(22, brim, brim, -0.004, brim * 0.98, brim * 0.98, 0.008, colour);
    b.prism(18, 0.128, 0.138, 0, 0.118, 0.128, high, colour);
    // The band is 0.002 wider than the foot of the crown; at equal radius the two surfaces would
    // flicker through each other.
    b.prism(18, 0.13, 0.14, 0.004, 0.129, 0.139, 0.03, band, { capTop: false, capBottom: false });
    b.pop();
  };
const bathingCap: HeadMaker = (b) => {
  b.at(0, 0.02, -0.006, () => b.ellipsoid(0.12, 0.135, 0.128, 18, 10, shine(0xf05a30, 0.4)));
};
const snorkel: HeadMaker = (b) => {
  b.at(0, 0.055, 0.105, () => b.box(0.14, 0.062, 0.05, shine(0x2a6ad0, 0.3)));
  b.at(0, 0.055, 0.132, () => b.box(0.12, 0.044, 0.004, shine(0xa0e0f0, 0.8)));
  b.at(0.135, 0.08, 0.01, () => b.prism(8, 0.012, 0.012, -0.1, 0.012, 0.012, 0.14, 0xf8d030));
};
/**
 * Painted with a 2D pen, mirrored about x = 128: the strokes run from 132 to 164 and from 124 to
 * 92. Round caps of a 13 wide line reach 6.5 past each start, more than the 4 to the middle, so
 * the halves join.
 */
const moustache: NonNullable<Form['pieces']> = {
  over(pen) {
    pen.strokeStyle = '#d8d4cc';
    pen.lineWidth = 13;
    pen.lineCap = 'round';
    for (const s of sides) {
      pen.beginPath();
      pen.moveTo(128 + 4 * s, 160);
      pen.quadraticCurveTo(128 + 22 * s, 156, 128 + 36 * s, 170);
      pen.stroke();
    }
  },
};

// ── On the body ──

const wrap =
  (low: number, high: number, colour: Colour, out = 1.05): BodyMaker =>
  (b, d) => {
    // The body's half width and depth are read at both edges, so the band tapers with the torso;
    // out then lifts it off the cloth, by 5 percent unless told otherwise.
    const [[a, c], [e, f]] = [Cast.profile(d, low), Cast.profile(d, high)];
    b.prism(24, a * out, c * out, low, e * out, f * out, high, colour, { capTop: false, capBottom: false });
  };
const belt =
  (colour: Colour, buckle: Colour): BodyMaker =>
  (b, d) => {
    // Sized by the waist and not by the profile, so the belt keeps one width from y 0.05 to 0.085.
    // The buckle sits at 0.067, about the middle of that.
    b.prism(14, d.waist * 1.14, d.depth * 1.05, 0.05, d.waist * 1.14, d.depth * 1.05, 0.085, colour, { capTop: false });
    b.at(0, 0.067, d.depth * 1.06, () => b.box(0.05, 0.034, 0.008, buckle));
    b.at(0, 0.067, d.depth * 1.07, () => b.box(0.03, 0.016, 0.006, colour));
  };
/** Down the front, from one height to another. */
const front =
  (x: number, wide: number, low: number, high: number, colour: Colour, lift = 0.006): BodyMaker =>
  (b, d) => {
    const steps = 6;
    // Finds the depth of the chest at a point, treating the cross-section as an ellipse. Halfway
    // to the side, px / w = 0.5, the root is 0.866 of the full depth. The floor of 0.1 keeps the
    // root real when px goes past the body's edge.
    const at = (px: number, y: number) => {
      const [w, deep] = Cast.profile(d, y);
      return [px, y, deep * Math.sqrt(Math.max(0.1, 1 - (px / w) ** 2)) * 1.05 + lift];
    };
    for (let step = 0; step < steps; step++) {
      // Six short pieces follow the curve of the chest; one long quad would cut through it.
      // Neighbours compute their shared height from the same fraction, so they meet.
      const [y0, y1] = [low + ((high - low) * step) / steps, low + ((high - low) * (step + 1)) / steps];
      b.quad(at(x - wide / 2, y0), at(x + wide / 2, y0), at(x + wide / 2, y1), at(x - wide / 2, y1), colour);
    }
  };
/**
 * Layers strips from front() and tells them apart by lift: shirt 0.003, tie 0.007, lapels 0.009
 * and the darker piece at the top of the tie 0.012. Keep these distinct where strips overlap, or
 * they fight for the same depth. The opening begins at height deep and ends just below d.torso.
 */
const suitV =
  (lapel: number, shirt: Colour, tie: Colour, deep: number): BodyMaker =>
  (b, d) => {
    front(0, 0.075, deep, d.torso - 0.07, shirt, 0.003)(b, d);
    front(0, 0.026, deep + 0.01, d.torso - 0.08, tie, 0.007)(b, d);
    for (const s of sides) front(0.058 * s, 0.034, deep - 0.01, d.torso - 0.08, lapel, 0.009)(b, d);
    front(0, 0.032, d.torso - 0.098, d.torso - 0.076, shade(tie, 0.8), 0.012)(b, d);
    // Placed relative to the foot of the opening: with deep at 0.17 it lies between 0.11 and
    // 0.124.
    front(0.02, 0.014, deep - 0.06, deep - 0.046, 0x0e0e10, 0.009)(b, d);
    for (const s of sides) front(0.07 * s, 0.056, 0.064, 0.076, lapel, 0.008)(b, d);
  };
/**
 * Three stacked layers, each a grid wrapped round the body. The inner radius is 0.1 and the outer
 * ones are 0.35, 0.33 and 0.31, so the lower layers are shorter and do not hide the upper edge.
 */
const tutu =
  (colour: Colour): HeadMaker =>
  (b) => {
    for (const [layer, y] of [0.03, 0.012, -0.006].entries())
      b.grid(40, 2, (u, v) => {
        // The ripple has 13 waves, a whole number, so the last column meets the first without a
        // step. It is multiplied by v and therefore vanishes at the waist, and the layer number
        // shifts its phase so that the folds do not line up.
        const a = u * 2 * PI;
        const r = 0.1 + v * (0.25 - layer * 0.02);
        return b.vertex(
          [r * sin(a), y - v * 0.05 + 0.016 * sin(a * 13 + layer) * v, r * cos(a) * 0.95],
          [0.2 * sin(a), 1, 0.2 * cos(a)],
          [...V3.mul([1, 1, 1], 0.86 + 0.14 * v).map((k, i) => k * (tone(colour)[i] ?? 1)), 0.1],
          u,
          v,
        );
      });
  };
/**
 * Unpacks a hex number into three shares of one, 0xf4a0b8 giving about 0.957, 0.627 and 0.722; a
 * colour already given as a list passes through. The tutu needs the separate channels to darken
 * them towards the waist.
 */
const tone = (colour: Colour): readonly number[] =>
  typeof colour === 'number' ? [(colour >> 16) / 255, ((colour >> 8) & 255) / 255, (colour & 255) / 255] : colour;

// ── Who drives, who waits ──

const whole = (colour: Colour): Bands => [[0, 1, colour]];
/**
 * Two bands that together cover 0 to 1. A share of 0 or 1 leaves one of them with no length, so
 * callers need no special case for fully covered or fully bare.
 */
const upTo = (share: number, colour: Colour, above: Colour): Bands => [
  [0, share, colour],
  [share, 1, above],
];
const shoe = (col: Colour, sole: Colour = 0xf0f0f0) => ({ type: 'sneaker' as const, col, sole });
const palettes: Readonly<Record<string, Palette>> = {
  sand: { dark: 0x8a5a28, mid: 0xc8924c, hi: 0xf0c884 },
  fox: { dark: 0x7a2c16, mid: 0xb8502a, hi: 0xe8844c },
  night: { dark: 0x14121a, mid: 0x2c2834, hi: 0x504a5e },
  snow: { dark: 0xa8a8ac, mid: 0xd0d0d2, hi: 0xf4f4f4 },
  nut: { dark: 0x3a2216, mid: 0x643e28, hi: 0x946042 },
};
/**
 * The shapes a hairstyle can take. The numbers go to the shell unchanged, and extra adds whatever
 * strands lie on top of it; the short style adds none.
 */
const styles = {
  tousled: { low: -0.34, tip: 0.7, extra: (b: Builder, own: Palette) => tousled(b, own) },
  tail: {
    low: -0.4,
    tip: 0.6,
    extra(b: Builder, own: Palette) {
      fringe(b, own);
      ponytail(b, own);
    },
  },
  braid: {
    low: -0.46,
    tip: 0.62,
    extra(b: Builder, own: Palette) {
      middlePart(b, own);
      braid(b, own);
    },
  },
  bob: { low: -0.66, tip: 0.56, extra: fringe },
  short: { low: -0.3, tip: 0.78, extra: () => {} },
} as const;
/**
 * Registers the palette and the shell under one name and returns that name for use in a form.
 * Asking twice for the same pair, as happens with short and night, only writes equal entries
 * again. The colour must be a key of palettes, because the lookup is asserted to succeed.
 */
const hair = (style: keyof typeof styles, colour: keyof typeof palettes): string => {
  const name = `yorpel ${style} ${colour}`;
  const { low, tip, extra } = styles[style];
  Cast.HAIR[name] = palettes[colour]!;
  // The shell passes three arguments, while the styles draw with the head builder and the palette
  // only.
  Cast.SHELLS[name] = { low, tip, k: 1.08, flare: 0.012, extra: (head, _back, own) => extra(head, own) };
  return name;
};
const face = (iris: string, brow: string, lip = '#b8605a') => ({ iris, brow, lip, mouth: '#541c1c', blush: '#f0705a' });

interface Dress {
  top: Colour;
  low: Colour;
  skin: number;
  /** Shares of forearms and shins that are bare. */
  arms?: number;
  /**
   * Values above 1 go on past the joint: 1.4 bares the whole shin and 0.4 of the thigh.
   */
  legs?: number;
  feet?: Colour;
}
/**
 * Turns the short description into the colour bands of a form. Arms of 0.4 bare the first 0.4 of
 * the forearm and leave the upper arm covered; 1.5 bares the forearm and half the upper arm; 2
 * bares both. The same arithmetic serves the legs.
 */
const dressed = ({ top, low, skin, arms = 0, legs = 0, feet = 0xf4f0ea }: Dress) => ({
  skin,
  torso: { body: top },
  hips: low,
  arm: {
    upper: arms > 1 ? upTo(arms - 1, skin, top) : whole(top),
    fore: arms >= 1 ? whole(skin) : upTo(arms, skin, top),
  },
  leg: {
    thigh: legs > 1 ? upTo(legs - 1, skin, low) : whole(low),
    shin: legs >= 1 ? whole(skin) : upTo(legs, skin, low),
    shoe: shoe(feet),
  },
});
/**
 * The leg entry must come after the spread of dressed(), since it replaces the bands made there
 * with pale ones over the full length.
 */
const ballerina = (colour: number, skin: number, style: string, iris: string): Form => ({
  body: 'her',
  bust: 0.3,
  hair: style,
  face: face(iris, '#4a3020', '#d0506a'),
  ...dressed({ top: colour, low: colour, skin, arms: 2, legs: 0, feet: colour }),
  leg: { thigh: whole(0xf8e4e0), shin: whole(0xf8e4e0), shoe: shoe(colour, colour) },
  skirt: tutu(colour),
});

/**
 * The two leading figures are kept apart from the others so that DANCER_IDS does not contain them.
 * Optional brow widths are added by spreading face() first.
 */
const lead: Readonly<Record<string, Form>> = {
  yorpelSinger: {
    body: 'him',
    hair: hair('tousled', 'nut'),
    face: { ...face('#4a7a9a', '#3a2216'), browW: 9 },
    ...dressed({ top: 0xf8f4e8, low: 0x3a5a8a, skin: 0xecbc94, arms: 1.5, feet: 0xd84a38 }),
    torsoExtras: [wrap(0.16, 0.2, 0xd84a38), wrap(0.24, 0.28, 0xd84a38), belt(0x5a3a22, 0xe0c060)],
  },
  yorpelGirl: {
    body: 'her',
    bust: 0.45,
    hair: hair('tail', 'fox'),
    face: face('#4a8a4a', '#8a3c1c', '#d0505a'),
    ...dressed({ top: 0xf8d048, low: 0xf8d048, skin: 0xf6ceb0, arms: 2, legs: 2, feet: 0xf4f0ea }),
    skirt: { type: 'pleat', col: 0xfadc68, dark: 0xe0a82c },
    torsoExtras: [belt(0xc8503a, 0xf8f0e0)],
    gear: [hoops(0xf0c040)],
  },
};
/**
 * The order of the entries is the order of DANCER_IDS, so moving one changes its index there. Gear
 * is drawn on the head and torsoExtras on the body, each taking its own kind of maker.
 */
const dancers: Readonly<Record<string, Form>> = {
  yorpelLamp: {
    body: 'him',
    hair: hair('short', 'night'),
    face: face('#5a5a6a', '#1c1a22'),
    ...dressed({ top: 0x6a6e7c, low: 0x5a5e6a, skin: 0xf0c8a8, feet: 0x1c1c20 }),
    torsoExtras: [suitV(0x4a4e5a, 0xffffff, 0xa82c3a, 0.17)],
    gear: [frames(0.034, 0.024, 0.02, 0.005, 0x20222a, null)],
  },
  yorpelFish: {
    body: 'him',
    hair: hair('short', 'snow'),
    face: { ...face('#5a8ab0', '#c8c4bc'), browW: 11 },
    pieces: moustache,
    ...dressed({ top: 0xb8a078, low: 0x6a5a44, skin: 0xe8b08c, arms: 0.4, feet: 0x4a3626 }),
    gear: [hat(0xe8d4a0, 0.24, 0.1, 0x8a4a30)],
  },
  yorpelPink: ballerina(0xf4a0b8, 0xf8d4c0, hair('short', 'fox'), '#4a8a9a'),
  yorpelMint: ballerina(0x9adcc0, 0xa87450, hair('short', 'night'), '#6a4a2a'),
  yorpelWhite: ballerina(0xf8f4f0, 0xf0c8a8, hair('short', 'sand'), '#5a7ac0'),
  yorpelTrumpet: {
    body: 'him',
    hair: hair('tousled', 'night'),
    face: face('#6a4a2a', '#14121a'),
    ...dressed({ top: 0xf0f0f0, low: 0x2a2c3a, skin: 0x8a5a3c, arms: 0.3, feet: 0x1c1c20 }),
    torsoExtras: [front(-0.07, 0.022, 0.02, 0.38, 0xc83a34), front(0.07, 0.022, 0.02, 0.38, 0xc83a34)],
    gear: [hat(0x2a2c3a, 0.17, 0.08, 0xc83a34), frames(0.034, 0.022, 0.01, 0.004, 0x18181c, shine(0x18181c, 0.6))],
  },
  yorpelAthlete: {
    body: 'him',
    hair: hair('short', 'sand'),
    face: face('#4a8ac0', '#8a5a28'),
    ...dressed({ top: 0x3a6ad0, low: 0x2a2c3a, skin: 0xe8a878, arms: 2, legs: 1.4, feet: 0xf8f8f8 }),
    torsoExtras: [wrap(0.2, 0.25, 0xffffff)],
  },
  yorpelFlippers: {
    body: 'her',
    bust: 0.4,
    hair: hair('bob', 'nut'),
    face: face('#3a9a8a', '#3a2216'),
    ...dressed({ top: 0x22262e, low: 0x22262e, skin: 0xf4c8a8, feet: 0xf8d030 }),
    torsoExtras: [wrap(0.28, 0.32, 0xf05a30), wrap(0.1, 0.12, 0xf05a30)],
    gear: [bathingCap, snorkel],
  },
  yorpelCook: {
    body: 'him',
    hair: hair('short', 'nut'),
    face: { ...face('#6a5a3a', '#3a2216'), browW: 10 },
    ...dressed({ top: 0xfafafa, low: 0x5a6a7a, skin: 0xf0b898, feet: 0x2a2a2e }),
    torsoExtras: [
      front(-0.03, 0.014, 0.04, 0.34, 0x3a4a5a),
      front(0.03, 0.014, 0.04, 0.34, 0x3a4a5a),
      wrap(0.37, 0.4, 0xd84a38, 1.1),
    ],
    gear: [hat(0xffffff, 0, 0.2, 0xe8e8e8)],
  },
  yorpelCactus: {
    body: 'her',
    bust: 0.3,
    hair: hair('braid', 'sand'),
    face: face('#5a6ac0', '#8a5a28'),
    ...dressed({ top: 0x8a4a9a, low: 0x8a4a9a, skin: 0xf6d0b4, arms: 0.8, legs: 0.9, feet: 0xf8d030 }),
    skirt: { type: 'pleat', col: 0x9a5aaa, dark: 0x6a3078 },
    gear: [frames(0.032, 0.028, 0.026, 0.005, 0xe8384a, null)],
  },
};
export const DANCER_IDS = Object.keys(dancers);
/**
 * The leads come first, then the dancers in their own order.
 */
export const FORMS = [...Object.keys(lead), ...DANCER_IDS];
// Runs on import and makes the forms known to the shared Cast by their keys, which therefore must
// not clash with those of other clips.
Object.assign(Cast.FORMS, lead, dancers);

// ── In their hands ──

function phone(b: Builder): void {
  // The body is 0.009 thick, so its faces lie at 0.0045 in front and behind. The screen and the
  // camera parts are centred just beyond those faces to stay visible.
  b.box(0.07, 0.145, 0.009, 0x1a1a1e);
  b.at(0, 0, 0.0048, () => b.box(0.064, 0.138, 0.001, [0.1, 0.12, 0.16, 0.3]));
  b.at(-0.018, 0.05, -0.0055, () => b.box(0.026, 0.03, 0.004, 0x2a2a2e));
  b.push(M4.translate(-0.018, 0.056, -0.008), M4.rotX(PI / 2));
  b.prism(8, 0.005, 0.005, -0.002, 0.005, 0.005, 0.002, 0x08080a).pop();
}
/** It spits the picture out below. */
function instant(b: Builder): void {
  b.box(0.13, 0.09, 0.07, 0xf4f0e6);
  b.at(0, -0.03, 0.042, () => b.box(0.13, 0.03, 0.02, 0x2a2c34));
  // A quarter turn about x points the barrel along z, out of the front. The lens glass begins at
  // 0.025, exactly where the barrel ends.
  b.push(M4.translate(0, 0.01, 0.036), M4.rotX(PI / 2));
  b.prism(14, 0.03, 0.03, 0, 0.026, 0.026, 0.025, 0x22242a);
  b.prism(14, 0.018, 0.018, 0.025, 0.018, 0.018, 0.027, shine(0x4a6a9a, 0.8)).pop();
  b.at(0.045, 0.03, 0.036, () => b.box(0.026, 0.016, 0.006, glow(0xfff8e0, 0.5)));
  for (const [at, colour] of [0xe8384a, 0xf8a030, 0x4ab060, 0x3a80d0].entries())
    b.at(-0.055 + at * 0.005, 0, 0.036, () => b.box(0.004, 0.088, 0.002, colour));
}
/** As tall as a man, and it works: there is no telling how. */
function floorLamp(b: Builder): void {
  b.prism(16, 0.15, 0.15, 0, 0.14, 0.14, 0.03, 0x8a6a3a);
  b.prism(8, 0.014, 0.014, 0.03, 0.012, 0.012, 1.52, 0xc8a050);
  b.prism(18, 0.24, 0.24, 1.42, 0.13, 0.13, 1.72, glow(0xffd890, 0.75), { capTop: false, capBottom: false });
  for (let tassel = 0; tassel < 16; tassel++) {
    const a = (tassel * PI) / 8;
    // The shade's lower edge is at 1.42 and a tassel is 0.05 high, so a centre at 1.395 makes its
    // top touch the edge. Sixteen steps of PI / 8 make the full circle. The lamp's origin is on
    // the floor.
    b.at(0.235 * sin(a), 1.395, 0.235 * cos(a), () => b.box(0.01, 0.05, 0.01, 0xc84a3a));
  }
}
const aquarium = (b: Builder) => {
  // Each sign serves twice: as the left or right wall, and as the bottom or top pair of bars.
  for (const s of sides) {
    b.at(0.19 * s, 0, 0, () => b.box(0.01, 0.26, 0.22, 0x3a4a50));
    for (const z of [-0.11, 0.11]) b.at(0, 0.13 * s, z, () => b.box(0.39, 0.012, 0.012, 0x3a4a50));
  }
  b.at(0, -0.01, 0, () => b.box(0.37, 0.22, 0.21, [0.42, 0.74, 0.84, -0.7]));
  b.at(0, -0.115, 0, () => b.box(0.375, 0.03, 0.215, 0xd8b878));
  // The fish and the weeds are set at the front pane and not inside: the water ends at z 0.105,
  // and the fish is centred at 0.113 with its eye at 0.123, so the water box does not cover them.
  b.at(0.03, 0.01, 0.113, () => b.ellipsoid(0.045, 0.028, 0.01, 12, 6, 0xf07a20));
  b.tri([0.07, 0.01, 0.114], [0.1, -0.018, 0.114], [0.1, 0.038, 0.114], 0xf07a20);
  b.at(0.005, 0.016, 0.123, () => b.ellipsoid(0.006, 0.006, 0.003, 8, 4, 0x101010));
  for (const x of [-0.13, -0.09]) b.at(x, -0.05, 0.108, () => b.box(0.008, 0.12, 0.004, 0x3a8a4a));
};
/**
 * Hangs below its origin, with the handle just under it, so it can be carried from that point. The
 * straps stand 0.003 proud of the case on each side.
 */
const suitcase = (b: Builder) => {
  b.at(0, -0.24, 0, () => b.box(0.16, 0.38, 0.54, 0x9a5a34));
  for (const z of [-0.15, 0.15]) b.at(0, -0.24, z, () => b.box(0.166, 0.386, 0.035, 0x5a3220));
  b.at(0, -0.03, 0, () => b.box(0.025, 0.03, 0.14, 0x5a3220));
};
/**
 * Tube and bell are built upright and laid along z together. They meet at 0.2 with the same radius
 * of 0.01, and the bell stays open at its wide end.
 */
const horn = (b: Builder) => {
  b.push(M4.rotX(PI / 2));
  b.prism(8, 0.01, 0.01, -0.22, 0.01, 0.01, 0.2, shine(0xf0c040, 0.6));
  b.prism(14, 0.01, 0.01, 0.2, 0.07, 0.07, 0.33, shine(0xf0c040, 0.6), { capTop: false });
  b.pop();
  b.at(0, -0.035, 0, () => b.box(0.02, 0.05, 0.16, shine(0xe0b030, 0.6)));
};
/**
 * Built upright and turned to lie along x. The plates end at 0.705 on either side, so the bar
 * shows a little beyond them.
 */
const barbell = (b: Builder) => {
  b.push(M4.rotZ(PI / 2));
  b.prism(8, 0.014, 0.014, -0.75, 0.014, 0.014, 0.75, 0xc8ccd4);
  for (const s of sides)
    for (const [y, r] of [
      [0.62, 0.17],
      [0.68, 0.13],
    ] as const)
      b.at(0, y * s, 0, () => b.prism(18, r, r, -0.025, r, r, 0.025, 0x2a2c34));
  b.pop();
};
/**
 * Turned a little less than a quarter, which leaves the pale skin tilted.
 */
const drum = (b: Builder) => {
  b.push(M4.rotX(PI / 2 - 0.25));
  b.prism(18, 0.2, 0.2, -0.1, 0.2, 0.2, 0.1, 0xd83a34, { topColor: 0xf4f0e4 });
  b.pop();
};
const flipper = (b: Builder) => {
  b.quad([-0.06, 0, 0], [0.06, 0, 0], [0.12, 0, 0.3], [-0.12, 0, 0.3], shine(0xf8d030, 0.3));
  for (const x of [-0.05, 0, 0.05]) b.at(x * 1.3, 0.006, 0.15, () => b.box(0.012, 0.012, 0.28, 0xe0a820));
};
/**
 * The origin is in the handle, which spans -0.12 to 0.08; the bowl is centred 0.2 below and turned
 * so that its open side faces along x.
 */
const pan = (b: Builder) => {
  b.at(0, -0.2, 0, () => {
    b.push(M4.rotZ(PI / 2));
    b.prism(18, 0.11, 0.11, -0.02, 0.13, 0.13, 0.025, 0x2a2c30, { capTop: false });
    b.pop();
  });
  b.at(0, -0.02, 0, () => b.box(0.02, 0.2, 0.026, 0x5a3a24));
};
const cactus = (b: Builder) => {
  b.prism(12, 0.06, 0.06, -0.07, 0.08, 0.08, 0.05, 0xc86a3a);
  b.at(0, 0.14, 0, () => b.ellipsoid(0.055, 0.12, 0.055, 12, 8, 0x4a9a54));
  // The sign also enters the height, so one arm sits at 0.17 and the other at 0.13.
  for (const s of sides) b.at(0.07 * s, 0.15 + 0.02 * s, 0, () => b.ellipsoid(0.03, 0.05, 0.03, 8, 6, 0x58a860));
  b.at(0.01, 0.265, 0, () => b.ellipsoid(0.024, 0.016, 0.024, 8, 5, 0xf06a9a));
};
const flowers = (b: Builder) => {
  // Half a turn about x points the local y axis down, so the blossoms hang: 0.09 in here ends up
  // at -0.12 below the hand.
  b.push(M4.translate(0, -0.03, 0), M4.rotX(PI));
  b.prism(7, 0.014, 0.014, -0.16, 0.03, 0.03, 0.08, 0x4a7a34);
  bouquet(b, [0, 0.09, 0], [0xfaf4e8, 0xf4c030, 0xe86a8a], 13, 0.09, 7);
  b.pop();
};
// Props are looked up by these keys and not by function name; the cactus, for instance, goes under
// yorpelPot.
Object.assign(Cast.PROPS, {
  yorpelPhone: phone,
  yorpelInstant: instant,
  yorpelFloorLamp: floorLamp,
  yorpelAquarium: aquarium,
  yorpelSuitcase: suitcase,
  yorpelHorn: horn,
  yorpelBarbell: barbell,
  yorpelDrum: drum,
  yorpelFlipper: flipper,
  yorpelPan: pan,
  yorpelPot: cactus,
  yorpelFlowers: flowers,
});
