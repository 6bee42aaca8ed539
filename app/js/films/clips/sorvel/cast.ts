/*
 * Builds the people of one clip, from hair and glasses to clothes and things in the hand, and
 * enters them in the shared tables of `Cast`. That happens while the module loads, so it must be
 * imported before anyone asks for these names. Functions such as `suitV` and `catShades` take
 * colours and return a maker that draws later, on whatever body it is handed. Clothes go through
 * `strip` and `onFront`, which bend flat pieces to the chest, and a form ties it together by
 * naming its hair, print and extras.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { Cast } from '../kit/cast/cast.ts';
import type { Palette } from '../kit/cast/hair.ts';
import { glow, headPoint, shine } from '../kit/cast/head.ts';
import { type Strand, strand } from '../kit/cast/strand.ts';
import type { Bands, BodyMaker, Form, HeadMaker } from '../kit/cast/types.ts';

const { sin, cos, PI, abs } = Math;
/**
 * Multiplying x, yaw or roll by -1 or 1 mirrors a piece, so pairs are written once.
 */
const sides = [-1, 1] as const;

// ── Hair ──

const lock = (b: Builder, colour: Colour, shape: Strand) => strand(b, colour, shape, { bulge: 0.02, width: 0.6 });

export function quiff(b: Builder, { dark, mid, hi }: Palette): void {
  // Two tilted lumps, the lighter one higher and further forward, make the raised front. The loop
  // adds a flat strip before either ear.
  b.push(M4.translate(0, 0.104, 0.052), M4.rotX(-0.42));
  b.ellipsoid(0.088, 0.046, 0.08, 10, 5, mid).pop();
  b.push(M4.translate(0.012, 0.118, 0.096), M4.rotX(-0.7), M4.rotZ(-0.12));
  b.ellipsoid(0.062, 0.03, 0.05, 8, 4, hi).pop();
  for (const s of sides) {
    b.push(M4.translate(...headPoint(1.3 * s, -0.26, 1)), M4.rotY(1.3 * s));
    b.box(0.026, 0.056, 0.008, dark).pop();
  }
}

export function featherFlicks(b: Builder, { mid, hi }: Palette): void {
  for (const s of sides)
    for (const [at, [yaw, w]] of [
      [1.25, 0.08],
      [1.55, 0.09],
      [1.9, 0.09],
    ].entries())
      lock(b, at === 1 ? hi : mid, {
        yaw: s * yaw!,
        w: w!,
        top: -0.2,
        tip: -0.62,
        kTop: 1.12,
        kTip: 1.28,
        curl: s * 0.22,
      });
  for (const [at, yaw] of [-0.5, -0.25, 0, 0.25].entries())
    lock(b, at % 2 ? mid : hi, {
      yaw,
      w: at === 3 ? 0.1 : 0.11,
      top: 0.5,
      tip: 0.16 + 0.12 * yaw,
      kTop: 1.13,
      kTip: 1.16,
      curl: 0.18,
    });
}

export function pigtails(b: Builder, { dark, mid }: Palette): void {
  for (const s of sides) {
    // Everything after this is measured from the hair tie: the tail hangs from -0.012 down to
    // -0.25, and the darker tip covers its open end.
    b.push(M4.translate(...headPoint(1.95 * s, -0.32, 1.06)), M4.rotY(0.5 * s), M4.rotZ(0.18 * s), M4.rotX(0.18));
    b.ellipsoid(0.026, 0.022, 0.026, 8, 4, [0.86, 0.12, 0.16, 0.12]);
    b.prism(8, 0.03, 0.03, -0.25, 0.012, 0.012, -0.012, mid, { capTop: false });
    b.at(0, -0.24, 0, () => b.ellipsoid(0.014, 0.022, 0.014, 6, 3, dark));
    b.pop();
  }
}

/** Silver paper that has seen every feast. */
const TINSEL = [0xe8ecf4, 0xb8c4d8, 0xf4f0ff, 0x9ab4d8, 0xd8dce8, 0xc8a8e0, 0xa8e0e8].map((colour) =>
  shine(colour, 0.5),
);
const tinselAt = (at: number) => TINSEL[at % TINSEL.length]!;
export function tinsel(b: Builder): void {
  for (let i = 0; i < 26; i++) {
    // Sines of the index stand in for chance: the strands look uneven, yet come out the same each
    // time they are built.
    const yaw = -PI + (2 * PI * i) / 26 + 0.06 * sin(3.1 * i);
    // Strands over the face stop at 0.12 or higher to leave the eyes free, while the others hang
    // to between -0.42 and -0.60.
    const isFront = abs(yaw) < 0.75;
    lock(b, tinselAt(i), {
      yaw,
      w: 0.1,
      top: 0.62,
      tip: isFront ? 0.18 + 0.06 * sin(1.7 * i) : -0.42 - 0.18 * abs(sin(2.3 * i)),
      kTop: 1.15,
      kTip: isFront ? 1.18 : 1.34,
      curl: 0.18 * sin(1.3 * i),
    });
  }
  // A shorter layer on top, turned by 0.11 and started three colours on, so it doesn't repeat the
  // strands beneath it.
  for (let i = 0; i < 18; i++) {
    const yaw = -PI + (2 * PI * i) / 18 + 0.11;
    const tip = abs(yaw) < 0.75 ? 0.32 : -0.1;
    lock(b, tinselAt(i + 3), { yaw, w: 0.08, top: 1.1, tip, kTop: 1.22, kTip: 1.32, curl: -0.2 * sin(2.1 * i) });
  }
}

// ── On the nose ──

type Outline = readonly (readonly [number, number])[];
/** The outer corner above sweeps up like a wing. */
export const catEye = (s: number, k: number): Outline =>
  Array.from({ length: 16 }, (_, i) => {
    // Points run anticlockwise for either eye, as `s` affects just the wing. For `s` and `k` of 1,
    // point 2 is at 45 degrees: y is 0.0148, the wing adds 0.012 * 0.5 = 0.006, and the corner
    // ends at 0.0208.
    const angle = (2 * PI * i) / 16;
    const x = 0.033 * k * cos(angle);
    const y = sin(angle) * (sin(angle) > 0 ? 0.021 : 0.017) * k;
    const wing = s * x > 0 && y > 0 ? 0.012 * k * ((s * x) / (0.033 * k)) ** 2 : 0;
    return [x, y + wing] as const;
  });
const NZ = [0, 0, 1];
function ring(b: Builder, outer: Outline, inner: Outline, z: number, colour: Colour): void {
  // Pairs the outlines by index, so they need equally many points in the same order. The last
  // point joins the first again through the remainder.
  for (const [i, [x0, y0]] of outer.entries()) {
    const next = (i + 1) % outer.length;
    const [x1, y1] = outer[next]!;
    const [[u0, v0], [u1, v1]] = [inner[i]!, inner[next]!];
    b.quad([u0, v0, z], [x0, y0, z], [x1, y1, z], [u1, v1, z], colour, null, [NZ, NZ, NZ, NZ]);
    // The edge faces away from the origin, which works as long as the outline goes round it. It
    // gives the frame a thickness of 0.007.
    const out = V3.norm([x0 + x1, y0 + y1, 0]);
    b.quad([x0, y0, z], [x0, y0, z - 0.007], [x1, y1, z - 0.007], [x1, y1, z], colour, null, [out, out, out, out]);
  }
}
export const catShades =
  (frame: Colour, lens: Colour): HeadMaker =>
  (b) => {
    for (const s of sides) {
      const [x, y, z] = headPoint(0.31 * s, -0.12, 1.1);
      b.push(M4.translate(x, y, z + 0.008), M4.rotY(0.24 * s));
      // The lens edge and the hole in the frame are the same outline; the frame is that shape at
      // 1.28 times the size.
      const inner = catEye(s, 1);
      for (const [i, [x0, y0]] of inner.entries()) {
        const [x1, y1] = inner[(i + 1) % 16]!;
        // The lens is a fan of triangles round one middle point, set 0.002 back so the frame
        // stands out before it.
        b.tri([0, 0.002, -0.002], [x0, y0, -0.002], [x1, y1, -0.002], lens, null, [NZ, NZ, NZ]);
      }
      ring(b, catEye(s, 1.28), inner, 0, frame);
      b.pop();
      // The arm of the glasses is drawn after the `pop`, in the space of the head, so it runs
      // straight back and doesn't take the turn of the lens.
      const high = headPoint(0, -0.12, 1.1)[1];
      b.at(0.092 * s, high + 0.006, 0.04, () => b.box(0.005, 0.006, 0.15, frame));
    }
    const [x, y, z] = headPoint(0, -0.07, 1.13);
    b.at(x, y, z + 0.006, () => b.box(0.022, 0.008, 0.008, frame));
  };

// ── On the chest ──

/** Pieces were cut for one chest; here they lie on whatever chest there is. */
const onFront = (d: Parameters<BodyMaker>[1], x: number, y: number, lift = 0.004): V => {
  // Treats the chest at this height as an oval and finds how far forward it comes at `x`. Halfway
  // to the side the root is 0.87 of the full depth. The floor of 0.05 keeps the root real where a
  // piece is wider than the chest. `lift` decides which of two layers lies on top.
  const [wide, deep] = Cast.profile(d, y);
  return [x, y, deep * Math.sqrt(Math.max(0.05, 1 - (x / wide) ** 2)) * 1.05 + lift + 0.003];
};
/** A strip down the front between two edges, bent with the chest. */
function strip(
  b: Builder,
  d: Parameters<BodyMaker>[1],
  top: readonly [left: number, right: number, y: number],
  low: readonly [left: number, right: number, y: number],
  colour: Colour,
  lift: number,
): void {
  // Five steps down and two halves across give ten small quads, enough to follow the curve. Left
  // must be less than right, since the corners go anticlockwise from the front; swapped edges
  // would turn the faces inwards.
  const steps = 5;
  // Gives left edge, right edge and height at the share `k` of the way down.
  const at = (k: number): readonly [number, number, number] =>
    [0, 1, 2].map((part) => top[part]! + (low[part]! - top[part]!) * k) as [number, number, number];
  for (let step = 0; step < steps; step++) {
    const [a, c] = [at(step / steps), at((step + 1) / steps)];
    const across = (row: readonly number[], k: number) => row[0]! + (row[1]! - row[0]!) * k;
    for (const k of [0, 0.5])
      b.quad(
        onFront(d, across(c, k), c[2], lift),
        onFront(d, across(c, k + 0.5), c[2], lift),
        onFront(d, across(a, k + 0.5), a[2], lift),
        onFront(d, across(a, k), a[2], lift),
        colour,
      );
  }
}
const button = (b: Builder, d: Parameters<BodyMaker>[1], x: number, y: number, colour: Colour, size = 0.007) =>
  b.at(...onFront(d, x, y), () => b.ellipsoid(size, size, 0.004, 6, 3, colour));

/**
 * `deep` is the height at which the opening ends, so a smaller number makes a longer V. `tie` may
 * be null for an open collar; the test is against null because 0 is a colour too.
 */
export const suitV =
  (lapel: number, shirt: Colour, tie: number | null, deep: number): BodyMaker =>
  (b, d) => {
    const top = d.torso - 0.07;
    // The lifts build the layers: shirt 0.003, tie 0.007, lapels 0.009. Equal values would let the
    // pieces cut through one another.
    strip(b, d, [-0.055, 0.055, top], [-0.002, 0.002, deep], shirt, 0.003);
    if (tie !== null) {
      strip(b, d, [-0.011, 0.011, top - 0.01], [-0.014, 0.016, deep + 0.02], tie, 0.007);
      b.at(...onFront(d, 0, top, 0.006), () => b.box(0.026, 0.02, 0.01, shade(tie, 0.8)));
    }
    for (const s of sides) {
      const [inside, outside, below] = [0.05 * s, 0.088 * s, 0.022 * s];
      // Mirroring swaps which edge is the left one, so the pair is put in order again for `strip`.
      // The lower end on the next line is turned round for the same reason.
      const [left, right] = s > 0 ? [inside, outside] : [outside, inside];
      strip(b, d, [left, right, top], s > 0 ? [0.002, below, deep] : [below, -0.002, deep], lapel, 0.009);
    }
    for (const y of [0.11, 0.05]) button(b, d, 0.024, y, shade(lapel, 0.7));
  };

export const standCollar =
  (colour: Colour, placket: Colour): BodyMaker =>
  (b, d) => {
    // Measured from the top of the torso, so the collar sits at the neck of a tall or a short
    // body. The buttons have fixed heights.
    b.prism(12, 0.058, 0.054, d.torso - 0.035, 0.052, 0.05, d.torso + 0.025, colour, { capTop: false });
    strip(b, d, [0.012, 0.022, d.torso - 0.06], [0.016, 0.026, 0], placket, 0.004);
    for (const y of [0.36, 0.28, 0.2, 0.12, 0.04]) button(b, d, 0.02, y, 0xb8b8b0, 0.006);
  };

export const bib =
  (colour: number): BodyMaker =>
  (b, d) => {
    strip(b, d, [-0.075, 0.075, 0.27], [-0.085, 0.085, 0.02], colour, 0.005);
    // The pocket, at a lift of 0.009, lies over the bib at 0.005.
    strip(b, d, [-0.035, 0.035, 0.225], [-0.035, 0.035, 0.175], shade(colour, 0.82), 0.009);
    for (const s of sides) {
      const [left, right] = s > 0 ? [0.06, 0.08] : [-0.08, -0.06];
      strip(b, d, [left, right, d.torso - 0.06], [left, right, 0.27], colour, 0.006);
      // The strap behind is a plain quad at a fixed depth, not bent to the back. Its corners start
      // at the larger x, which makes it face backwards.
      b.quad(
        [0.07 * s + 0.01, 0.12, -0.104],
        [0.07 * s - 0.01, 0.12, -0.104],
        [0.08 * s - 0.01, d.torso - 0.06, -0.096],
        [0.08 * s + 0.01, d.torso - 0.06, -0.096],
        colour,
      );
      // Covers the place where strap and bib meet at 0.27.
      button(b, d, 0.07 * s, 0.262, 0xe8d070, 0.008);
    }
  };

export const yokeV =
  (colour: Colour): BodyMaker =>
  (b, d) => {
    const top = d.torso - 0.06;
    for (const s of sides) {
      // For the left side the mirrored numbers come out in falling order; sorting them restores
      // the left-to-right order that `strip` expects.
      const [high, low] = [
        [0.062 * s, 0.11 * s],
        [0.004 * s, 0.05 * s],
      ].map((pair) => pair.toSorted((a, c) => a - c)) as [number[], number[]];
      // Before and behind.
      for (const turn of [0, Math.PI]) {
        // Half a turn lets the same front strips serve for the back, which gets the depth that the
        // profile gives for the front.
        b.push(M4.rotY(turn));
        strip(b, d, [high[0]!, high[1]!, top], [low[0]!, low[1]!, 0.13], colour, 0.004);
        b.pop();
      }
    }
  };

// ── In the hand ──

export function vintageMic(b: Builder): void {
  b.prism(10, 0.007, 0.007, -0.26, 0.008, 0.008, -0.05, 0x2a2a2e, { capTop: false });
  b.at(0, -0.05, 0, () => b.box(0.03, 0.02, 0.03, 0x8a8e96));
  for (const s of sides) b.at(0.034 * s, 0, 0, () => b.box(0.006, 0.06, 0.012, 0xb8bcc4));
  b.at(0, 0.035, 0, () => {
    b.ellipsoid(0.03, 0.05, 0.022, 12, 8, shine(0xc8ccd4, 0.18));
    for (const s of sides)
      for (let i = -3; i <= 3; i++) {
        // The bars stand at 0.0225, a hair outside the 0.022 depth of the head, on its front and
        // its back.
        const [x, z] = [0.0075 * i, 0.0225 * s];
        // Swapped for the back, so that those bars face outwards too.
        const [from, to] = s > 0 ? [x - 0.0018, x + 0.0018] : [x + 0.0018, x - 0.0018];
        // Shortens the bars towards the sides to follow the oval: the middle one reaches 0.034,
        // the outermost about 0.025. Dividing by 4.4 keeps the root above zero for an `i` of up to
        // 3.
        const high = 0.034 * Math.sqrt(1 - (i / 4.4) ** 2);
        b.quad([from, -high, z], [to, -high, z], [to, high, z], [from, high, z], 0x26262c);
      }
  });
}

/** The valve without which nothing sings. */
const lamp = (glass: Colour) => (b: Builder) => {
  b.prism(10, 0.03, 0.03, -0.03, 0.03, 0.03, 0.02, 0xc09a48);
  b.at(0, 0.075, 0, () => b.ellipsoid(0.036, 0.062, 0.036, 12, 8, glass));
  b.at(0, 0.135, 0, () => b.ellipsoid(0.01, 0.016, 0.01, 8, 4, 0xd8dce4));
};
/** Its glass is grey, and black above from soot. */
const burntLamp = (b: Builder) => {
  // Draws a whole lamp with dull glass, then a dark shape over it. That shape sits higher and is
  // slightly narrower, so it comes through the glass just in the upper part.
  lamp(shine(0xa8b2c4, 0.3))(b);
  b.at(0, 0.098, 0, () => b.ellipsoid(0.034, 0.043, 0.034, 12, 6, 0x1c181c));
};

const RAINBOW = ['#e8384a', '#f48a30', '#f8d440', '#4ac06a', '#3a90e0', '#7a4ad0', '#e04ab0'];
/** Bands that narrow to the middle below, like a fan. */
export const sorvelRainbow: TexturePainter = (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  // The silver ground stays visible on both sides of the fan, where no band is painted.
  pen.fillStyle = '#c8ccd6';
  pen.fillRect(0, 0, w, h);
  const n = RAINBOW.length;
  const band = w / n;
  for (const [i, colour] of RAINBOW.entries()) {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.moveTo(i * band, 0);
    pen.lineTo((i + 1) * band, 0);
    // Below, a band has a quarter of its width and is counted from the middle. On a canvas 700
    // wide the first band goes from 0 to 100 above and from 262.5 to 287.5 below.
    pen.lineTo(w / 2 + (i + 1 - n / 2) * band * 0.25, h);
    pen.lineTo(w / 2 + (i - n / 2) * band * 0.25, h);
    pen.fill();
  }
};

// ── Everybody ──

const whole = (colour: Colour): Bands => [[0, 1, colour]];
const shoe = (col: Colour, sole: Colour = 0xe8e8ec) => ({ type: 'sneaker' as const, col, sole });
/**
 * Name, then palette, the function for the added locks, and the `tip` of the shell beneath them.
 * Two styles may share a function and differ in colour, as the feather and the bob do.
 */
const hairs: Readonly<Record<string, readonly [Palette, (b: Builder, own: Palette) => void, number]>> = {
  'sorvel quiff': [{ dark: 0x16141c, mid: 0x2a2634, hi: 0x54506a }, quiff, 0.72],
  'sorvel feather': [{ dark: 0xa8702c, mid: 0xe0a850, hi: 0xffe09a }, featherFlicks, 0.6],
  'sorvel pigtails': [{ dark: 0x6a2c18, mid: 0xb85428, hi: 0xe88a4a }, pigtails, 0.55],
  'sorvel tinsel': [{ dark: 0x7a86a0, mid: 0xb4bcd0, hi: 0xe8ecf8 }, tinsel, 0.6],
  'sorvel grey': [{ dark: 0x6a6c74, mid: 0x9a9ca4, hi: 0xd0d2d8 }, quiff, 0.78],
  'sorvel bob': [{ dark: 0x14283c, mid: 0x1f5a80, hi: 0x54b4d8 }, featherFlicks, 0.58],
};
for (const [name, [palette, extra, tip]] of Object.entries(hairs)) {
  // A quiff leaves ears and neck free.
  const isShort = extra === quiff;
  // Shell and palette must go under the same name, because a form gives that one name for its
  // hair.
  Cast.HAIR[name] = palette;
  Cast.SHELLS[name] = {
    low: isShort ? -0.16 : -0.42,
    tip,
    k: isShort ? 1.05 : 1.08,
    flare: isShort ? 0 : 0.012,
    // Drops the second argument, as these styles draw front and back in one go.
    extra: (head, _back, own) => extra(head, own),
  };
}

/**
 * What the singer keeps through a change of clothes. Both of his forms spread it first, so a field
 * written after it would win.
 */
const singer = {
  person: 'sorvelSinger',
  body: 'him',
  skin: 0xf0c8a8,
  hair: 'sorvel quiff',
  face: { iris: '#3a6aa0', brow: '#1c1822', lip: '#b4605a', mouth: '#501a1c', browW: 9 },
} as const;
/**
 * The keys become the public names of the forms. Bands on a limb are shares of its length from 0
 * to 1 and join without a gap: the twin's shin is sock to 0.55, a stripe to 0.62 and bare skin
 * from there on.
 */
const forms: Readonly<Record<string, Form>> = {
  sorvelSingerStudio: {
    ...singer,
    torso: { body: 0x2c5aa8 },
    torsoExtras: [suitV(0x1c3c78, 0xf8f4ec, 0xe8384a, 0.17)],
    hips: 0x2c5aa8,
    arm: { upper: whole(0x2c5aa8), fore: whole(0x2c5aa8) },
    leg: { thigh: whole(0x2c5aa8), shin: whole(0x2c5aa8), shoe: shoe(0xf4f4f8) },
  },
  sorvelSingerPoster: {
    ...singer,
    torso: { body: 0xd8dce8 },
    torsoExtras: [suitV(0x9aa4bc, 0x30343e, null, 0.2)],
    hips: 0xd8dce8,
    arm: { upper: whole(0xd8dce8), fore: whole(0xd8dce8) },
    leg: { thigh: whole(0xd8dce8), shin: whole(0xd8dce8), shoe: shoe(0x202028) },
  },
  sorvelTwin: {
    body: 'her',
    skin: 0xf8d4bc,
    hair: 'sorvel feather',
    bust: 0.45,
    face: { iris: '#3aa0b0', brow: '#a8702c', lip: '#e0406a', mouth: '#6a1630', blush: '#f0608a' },
    torso: { body: 0xf4f0fa },
    torsoExtras: [yokeV(0xe83a80)],
    hips: 0xe83a80,
    skirt: { type: 'pleat', col: 0xf04a90, dark: 0xb82866 },
    arm: {
      upper: whole(0xf4f0fa),
      fore: [
        [0, 0.2, 0xe83a80],
        [0.2, 1, 0xf4f0fa],
      ],
    },
    leg: {
      thigh: whole(0xf8d4bc),
      shin: [
        [0, 0.55, 0xf4f0fa],
        [0.55, 0.62, 0xe83a80],
        [0.62, 1, 0xf8d4bc],
      ],
      shoe: shoe(0xe83a80),
    },
  },
  sorvelKeysSilver: {
    body: 'him',
    skin: 0xe4b48c,
    hair: 'sorvel grey',
    face: { iris: '#5a5a62', brow: '#6a6c74', lip: '#a8584e', mouth: '#481818' },
    torso: { body: shine(0xb8c0d0, 0.4) },
    torsoExtras: [standCollar(0xd8dce8, 0x7a86a0)],
    hips: 0x30343e,
    arm: { upper: whole(shine(0xb8c0d0, 0.4)), fore: whole(shine(0xb8c0d0, 0.4)) },
    leg: { thigh: whole(0x30343e), shin: whole(0x30343e), shoe: shoe(0x18181c) },
    gear: [catShades(0x18181c, shine(0x30406a, 0.6))],
  },
  sorvelSynth: {
    body: 'her',
    skin: 0xc89068,
    hair: 'sorvel bob',
    bust: 0.45,
    face: { iris: '#3a7a4a', brow: '#14283c', lip: '#b84a5a', mouth: '#501424' },
    torso: { body: 0xf8d440 },
    torsoExtras: [bib(0x2a8a7a)],
    hips: 0x2a8a7a,
    arm: {
      upper: whole(0xf8d440),
      fore: [
        [0, 0.7, 0xc89068],
        [0.7, 1, 0xf8d440],
      ],
    },
    leg: { thigh: whole(0x2a8a7a), shin: whole(0x2a8a7a), shoe: shoe(0xe8384a) },
    gear: [catShades(0xf0f0f4, shine(0xc83a70, 0.5))],
  },
  sorvelGirl: {
    body: 'her',
    skin: 0xf8d0b0,
    hair: 'sorvel pigtails',
    face: { iris: '#4a8a3a', brow: '#8a4420', lip: '#c8584e', mouth: '#5c1c1c', blush: '#f0705a' },
    torso: { body: 0xf4ead8 },
    torsoExtras: [bib(0xb83a34)],
    hips: 0xb83a34,
    skirt: { type: 'pleat', col: 0xc8443c, dark: 0x8a2624 },
    arm: {
      upper: whole(0xf4ead8),
      fore: [
        [0, 0.6, 0xf8d0b0],
        [0.6, 1, 0xf4ead8],
      ],
    },
    leg: {
      thigh: whole(0xf8d0b0),
      shin: [
        [0, 0.5, 0xf4f0e4],
        [0.5, 1, 0xf8d0b0],
      ],
      shoe: shoe(0x5a3420, 0x2c1a12),
    },
  },
  sorvelSilver: {
    body: 'her',
    skin: 0xd4dcec,
    hair: 'sorvel tinsel',
    bust: 0.4,
    face: { iris: '#6a7ae0', brow: '#8a94b0', lip: '#9a7ac0', mouth: '#3a2c60', blush: '#b0a0f0' },
    torso: { body: shine(0xc8ccd6, 0.5) },
    prints: { torso: 'sorvelRainbow' },
    hips: shine(0xc8ccd6, 0.6),
    arm: { upper: whole(shine(0xc8ccd6, 0.6)), fore: whole(shine(0xe8ecf4, 0.6)), hand: 0xe8ecf4 },
    leg: {
      thigh: whole(shine(0xc8ccd6, 0.6)),
      shin: whole(shine(0xe8ecf4, 0.6)),
      shoe: shoe(shine(0xe8ecf4, 0.6), glow(0xa0b4ff, 0.6)),
    },
  },
  sorvelLabKeys: {
    body: 'him',
    skin: 0xf0c8a8,
    hair: 'sorvel grey',
    face: { iris: '#4a6a5a', brow: '#6a6c74', lip: '#b0645a', mouth: '#501a1c' },
    torso: { body: 0xf0f2f4 },
    torsoExtras: [standCollar(0xf0f2f4, 0xb0b8c0)],
    hips: 0xf0f2f4,
    arm: { upper: whole(0xf0f2f4), fore: whole(0xf0f2f4) },
    leg: { thigh: whole(0x4a5058), shin: whole(0x4a5058), shoe: shoe(0x2a2a2e) },
    gear: [catShades(0x2a6a5a, shine(0x60d0a0, 0.5))],
  },
};
// Adds to the shared table in place; a form already there under one of these names would be
// replaced.
Object.assign(Cast.FORMS, forms);
// `lamp` is called here with its glass and hands back the maker, while `burntLamp` is a maker
// already and is passed as it is.
Object.assign(Cast.PROPS, { sorvelMic: vintageMic, sorvelLamp: lamp(glow(0xffe0a0, 0.8)), sorvelBurntLamp: burntLamp });
// The same name stands under `prints` in `sorvelSilver`; rename one and the other has to follow.
Cast.PAINTERS.sorvelRainbow = sorvelRainbow;
/**
 * Taken from the local object and not from `Cast.FORMS`, so the list holds just the forms of this
 * clip, in the order written above.
 */
export const FORMS = Object.keys(forms);
