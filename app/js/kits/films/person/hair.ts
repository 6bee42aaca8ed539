/*
 * Turns the hair and beard of a look into geometry: a cap over the skull, strands on it, extras
 * such as curls or spikes, locks that hang down the back, and beards. The cap is described by two
 * functions, how low it reaches and how thick it is at a place, and strands, curls and hanging
 * locks are placed on that same surface so that they follow it. A hat changes the result through
 * its line: hair above it gets thinner, strands start lower and some extras are left out. Scatter
 * comes from generators with fixed seeds, so a look gives the same hair each time it is built.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { readColour, shade } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { ease, lerp } from '../frame.ts';
import { type Hair, type HeadShape, hairPoint, hairShell, headPt, headVertex } from '../head.ts';
import { K } from '../kit.ts';
import { hatLine } from './hats.ts';
import type { PersonLook } from './look.ts';
import type { Size } from './sizes.ts';
import type { SkinBuilder } from './skin.ts';

export const hairStyles = [
  'none',
  'crop',
  'short',
  'side',
  'slick',
  'quiff',
  'shag',
  'curls',
  'afro',
  'bob',
  'long',
  'waves',
  'bun',
  'ponytail',
  'pigtails',
  'braid',
  'mohawk',
  'spikes',
  'dreads',
  'bald',
] as const;
export type HairStyle = (typeof hairStyles)[number];
export type BeardStyle = 'stubble' | 'moustache' | 'handlebar' | 'goatee' | 'full' | 'long';

interface Style {
  /** Lower edge at forehead, temple, ear and neck, as pitches of the head. */
  edge: readonly [front: number, temple: number, ear: number, neck: number];
  /**
   * Added to a base of 0.0035 and reached in full 0.22 above the lower edge.
   */
  thick: number;
  /** Chunky strands over the cap: how many, how wide, how far they leave their way. */
  strands?: readonly [count: number, width: number, wild?: number];
  /** More hair at a place. */
  more?: (yaw: number, pitch: number) => number;
  /**
   * How ragged the lower edge is, as a pitch. Two waves are added, so the edge can stray up to one
   * and a half times this.
   */
  jag?: number;
}

/**
 * One straight ahead, falling to nothing at the sides and staying there all round the back.
 */
const front = (yaw: number) => Math.max(0, Math.cos(yaw));
/**
 * The type asks for an entry for each style but none, so a new name in the list above doesn't
 * compile until it has one. Pitches are in radians: 0 is level with the middle of the head and
 * about 1.57 is the crown, so a lower edge means longer hair. Styles without strands show the bare
 * cap or get their form from the extras.
 */
const styles: Record<Exclude<HairStyle, 'none'>, Style> = {
  crop: { edge: [0.78, 0.6, 0.12, -0.4], thick: 0.006 },
  short: { edge: [0.66, 0.5, 0.1, -0.5], thick: 0.015, strands: [24, 0.02, 0.7], jag: 0.03 },
  side: {
    edge: [0.72, 0.55, 0.12, -0.5],
    thick: 0.015,
    strands: [22, 0.021, 0.3],
    // The heap lies towards yaw 0.5 instead of the middle, which makes the parting lopsided. The
    // value given to ease runs from 0 at pitch 0.29 to 1 at pitch 1.
    more: (yaw, pitch) => 0.012 * front(yaw - 0.5) * ease(pitch * 1.4 - 0.4),
  },
  slick: { edge: [0.84, 0.66, 0.1, -0.55], thick: 0.01, strands: [26, 0.016, 0.15] },
  quiff: {
    edge: [0.8, 0.62, 0.14, -0.42],
    thick: 0.011,
    strands: [22, 0.02, 0.4],
    // A ridge over the forehead: 0.042 high at pitch 1, gone at about 0.55 and 1.45. The square
    // narrows it, so at 60 degrees to the side a quarter is left.
    more: (yaw, pitch) => 0.042 * front(yaw) ** 2 * Math.max(0, 1 - Math.abs(pitch - 1) * 2.2),
  },
  shag: { edge: [0.46, 0.28, -0.42, -0.8], thick: 0.021, strands: [30, 0.021, 1], jag: 0.07 },
  curls: { edge: [0.68, 0.45, -0.1, -0.6], thick: 0.02 },
  afro: {
    edge: [0.74, 0.5, -0.05, -0.55],
    thick: 0.07,
    // Shallow lumps, up or down by at most 0.006, far less than the thickness of 0.07, so the
    // surface stays outside the head.
    more: (yaw, pitch) => 0.006 * Math.sin(yaw * 9) * Math.sin(pitch * 11),
  },
  bob: { edge: [0.5, 0.42, -0.86, -0.82], thick: 0.025, strands: [30, 0.023, 0.35], jag: 0.02 },
  long: { edge: [0.72, 0.52, -0.72, -0.8], thick: 0.02, strands: [26, 0.022, 0.35] },
  waves: { edge: [0.7, 0.48, -0.72, -0.8], thick: 0.026, strands: [26, 0.026, 1.2] },
  bun: { edge: [0.76, 0.6, 0.02, -0.5], thick: 0.013, strands: [24, 0.018, 0.1] },
  ponytail: { edge: [0.7, 0.56, 0, -0.5], thick: 0.015, strands: [24, 0.02, 0.15] },
  pigtails: { edge: [0.54, 0.5, -0.02, -0.5], thick: 0.016, strands: [26, 0.02, 0.2] },
  braid: { edge: [0.7, 0.54, -0.1, -0.6], thick: 0.016, strands: [24, 0.02, 0.15] },
  mohawk: { edge: [0.86, 0.6, 0.2, -0.4], thick: 0.003 },
  spikes: { edge: [0.7, 0.56, 0.1, -0.45], thick: 0.013 },
  dreads: { edge: [0.72, 0.5, 0, -0.55], thick: 0.018, strands: [26, 0.016, 0.4] },
  bald: { edge: [1.5, 1.5, 0.1, -0.5], thick: 0.008 },
};

/**
 * A look may give nothing, a name, or a name with a colour. Nothing means short, and without a
 * colour the hair is dark brown.
 */
export const hairOf = ({ hair = 'short' }: PersonLook): readonly [HairStyle, number] =>
  typeof hair === 'string' ? [hair, 0x3a2a1e] : (hair as [HairStyle, number]);

/**
 * Holds the forehead height up to a yaw of 0.55, then blends to the temple at 1.02, the ear at
 * 1.45 and the neck at 2.55. It works on the distance from straight ahead, so yaw must lie between
 * -pi and pi; a caller that goes round the back has to fold it first. The raggedness uses the
 * signed yaw, so left and right don't mirror each other.
 */
function edgeAt({ edge: [top, temple, ear, neck], jag = 0 }: Style, yaw: number): number {
  const a = Math.abs(yaw);
  const wave = jag * (Math.sin(yaw * 13) + 0.5 * Math.sin(yaw * 29));
  if (a < 0.55) return top + wave;
  if (a < 1.02) return lerp(top, temple, ease((a - 0.55) / 0.47)) + wave;
  if (a < 1.45) return lerp(temple, ear, ease((a - 1.02) / 0.43)) + wave;
  return lerp(ear, neck, ease((a - 1.45) / 1.1)) + wave;
}

/** The hair of somebody as a surface over the head; a hat presses it down. */
export function hairSurface(look: PersonLook): Hair | undefined {
  const [name, colour] = hairOf(look);
  if (name === 'none') return undefined;
  const style = styles[name] ?? styles.short;
  const line = hatLine(look);
  // The square root makes the hair swell quickly above its edge and gives a round rim instead of a
  // wedge. The base of 0.0035 keeps that rim off the skin. Under a hat the thickness falls to a
  // fifth: short hair, 0.0185 when full, is pressed to 0.0037. The pressing begins 0.25 below the
  // line of the hat, so there is no step at its rim.
  const thickness = (yaw: number, pitch: number, low: number) => {
    const rise = clamp((pitch - low) / 0.22);
    const free = line === undefined ? 1 : 1 - 0.8 * ease((pitch - line + 0.25) / 0.3);
    return (0.0035 + style.thick * Math.sqrt(rise) + (style.more?.(yaw, pitch) ?? 0) * rise) * free;
  };
  // The slice drops a fourth part the colour may have, so that -0.22 is the fourth.
  return { lower: (yaw) => edgeAt(style, yaw), thickness, colour: [...readColour(colour).slice(0, 3), -0.22] };
}

export interface Strand {
  /** From a yaw and pitch of the head to another. */
  from: readonly [yaw: number, pitch: number];
  to: readonly [yaw: number, pitch: number];
  /**
   * Measured from the middle to one side, so a strand is twice this wide at its broadest.
   */
  width: number;
  /** How far its middle stands up. */
  bulge?: number;
  /**
   * Extra height that grows from nothing at the start to this at the end, so the tip stands off.
   */
  lift?: number;
  /**
   * How far the strand swings sideways, in yaw.
   */
  wave?: number;
  colour: readonly number[];
  steps?: number;
}

/** One strand over the hair of a head: wide, round on top, pointed at its end. */
export function addStrand(b: Builder, h: HeadShape, hair: Hair, strand: Strand): void {
  const { from, to, width, bulge = width * 0.42, lift = 0, wave = 0, colour, steps = 5 } = strand;
  // A place along the strand, from 0 at the start to 1 at the end. Pitch moves evenly while yaw
  // lags: halfway down, 37.5 percent of the turn is done, so the strand curves. The extra height
  // serves to find which way is outwards.
  const place = (k: number, more = 0) => {
    const yaw = lerp(from[0], to[0], k * k * 0.5 + k * 0.5) + wave * Math.sin(k * 9);
    return hairPoint(h, hair, yaw, lerp(from[1], to[1], k), lift * k + more);
  };
  b.grid(3, steps, (u, v) => {
    const centre = place(v);
    // The direction comes from two neighbours on the strand, held within 0 and 1, so at either end
    // it is taken from one side.
    const way = V3.sub(place(Math.min(1, v + 0.05)), place(Math.max(0, v - 0.05)));
    const out = V3.norm(V3.sub(place(v, 0.01), centre));
    const across = V3.norm(V3.cross(way, out));
    // Starts at 35 percent of the width, is full from about v 0.22 to 0.64 and narrows to 6
    // percent at the tip.
    const wide = width * Math.min(1, 0.35 + v * 3) * Math.min(1, (1 - v) * 2.6 + 0.06);
    const angle = (u - 0.5) * Math.PI;
    const [s, c] = [Math.sin(angle), Math.cos(angle)];
    // The cross section is half an ellipse, open below. It is sunk by 0.002, so its two edges lie
    // in the cap and no gap shows under them.
    const point = V3.add(
      centre,
      V3.add(V3.mul(across, s * wide), V3.mul(out, c * bulge * Math.min(1, (1 - v) * 3 + 0.1) - 0.002)),
    );
    // Hair shines in a ring around the crown.
    const light = (0.82 + 0.2 * c) * (1 + 0.32 * Math.exp(-(((v - 0.3) * 7) ** 2)));
    return b.vertex(point, V3.add(V3.mul(across, s), V3.mul(out, c + 0.2)), [
      colour[0]! * light,
      colour[1]! * light,
      colour[2]! * light,
      0,
    ]);
  });
}

/**
 * The weights add up to 0.86, so a shaved scalp comes out darker than the skin, with a touch of
 * the hair's colour.
 */
const shaved = (skin: number, hair: readonly number[]) =>
  readColour(skin).map((part, at) => part * 0.72 + hair[at]! * 0.14);

/** The hair that goes with the head. */
export function buildHair(b: Builder, look: PersonLook, h: HeadShape): void {
  const hair = hairSurface(look);
  if (!hair) return;
  const [name, colour] = hairOf(look);
  const style = styles[name as keyof typeof styles] ?? styles.short;
  const line = hatLine(look);
  if (name === 'bald') {
    fringe(b, h, hair);
    return;
  }
  // The cap of a mohawk is painted as shaved scalp; the spikes that follow in the extras carry the
  // real colour.
  hairShell(b, h, { ...hair, colour: name === 'mohawk' ? shaved(look.skin, hair.colour) : hair.colour }, 30, 7);
  const [count, width, wild = 0.5] = style.strands ?? [0, 0];
  // The seed depends on the number of strands alone. The order of the calls to g matters as well:
  // one more call in the loop would shift each value after it and change existing hairdos.
  const g = rand(count * 7 + 3);
  for (let at = 0; at < count; at++) {
    // Each strand strays by at most a quarter of its slot, so the scatter can't open a wide gap or
    // swap neighbours.
    const yaw = ((at + 0.5 + (g() - 0.5) * 0.5) / count) * 2 * Math.PI - Math.PI;
    // Strands reach a little below the cap, which hides its smooth rim.
    const low = hair.lower(yaw) - (0.03 + g() * 0.1) * Math.min(1, wild);
    const tone = 0.86 + g() * 0.34;
    const sweep = name === 'side' || name === 'slick' ? 0.35 : (g() - 0.5) * 0.5 * wild;
    const top = line === undefined ? 1.32 - g() * 0.3 : Math.min(line, 1);
    // Under a hat strands start at its line, 0.42. Short hair ends at about 0.57 or higher in the
    // middle of the forehead, so no strand is left there, while those towards the neck remain.
    if (top < low + 0.15) continue;
    addStrand(b, h, hair, {
      from: [yaw - sweep, top],
      to: [yaw + sweep * 0.4, low],
      width: width * (0.85 + g() * 0.4),
      lift: 0.004 * wild,
      wave: wild > 1 ? 0.07 : 0,
      colour: shade(hair.colour, tone),
    });
  }
  // A bun, a mohawk or spikes would stick through a hat and are dropped. Curls may stay, because
  // they check the line themselves.
  if (line === undefined || name === 'curls') extras[name]?.(b, h, hair, colour, line);
}

/** Hair only around the ears and the neck. */
function fringe(b: Builder, h: HeadShape, hair: Hair): void {
  b.grid(28, 4, (u, v) => {
    // Runs from behind one temple round the back to the other, so it passes pi and must be folded
    // before the lower edge is asked for.
    const yaw = 1.15 + u * (2 * Math.PI - 2.3);
    // Over the first and last ninth the band narrows and thins out, so it doesn't end in a blunt
    // wall.
    const away = Math.min(1, Math.min(u, 1 - u) * 9);
    const turned = yaw > Math.PI ? yaw - 2 * Math.PI : yaw;
    const low = lerp(0.1, hair.lower(turned), away);
    const pitch = lerp(low, 0.34, v);
    const { point, normal } = headVertex(h, yaw, pitch);
    const thick = 0.016 * Math.sin(v * Math.PI) ** 0.5 * away + 0.0008;
    const tone = 0.9 + 0.14 * Math.sin(yaw * 23);
    return b.vertex(V3.add(point, V3.mul(normal, thick)), V3.add(normal, [0, v - 0.5, 0]), shade(hair.colour, tone));
  });
}

const extras: Partial<
  Record<HairStyle, (b: Builder, h: HeadShape, hair: Hair, colour: number, line?: number) => void>
> = {
  curls(b, h, hair, _colour, line) {
    const g = rand(11);
    for (let row = 0; row < 6; row++) {
      const pitch = -0.5 + row * 0.37;
      // Fewer curls where the ring round the head is smaller: 13 in the lowest row, 3 in the
      // highest. Odd rows are shifted by half a slot to cover the gaps.
      const count = Math.max(3, Math.round(15 * Math.cos(pitch)));
      for (let at = 0; at < count; at++) {
        const yaw = ((at + (row % 2) * 0.5) / count) * 2 * Math.PI - Math.PI;
        if (pitch < hair.lower(yaw) + 0.05 || (line !== undefined && pitch > line)) continue;
        const [x, y, z] = hairPoint(h, hair, yaw, pitch, 0.004);
        const size = 0.021 + g() * 0.007;
        b.at(x, y, z, () => b.ellipsoid(size, size * 0.92, size, 7, 5, shade(hair.colour, 0.84 + g() * 0.4)));
      }
    }
  },
  bun(b, h, hair) {
    b.push(M4.translate(0, h.ry * 1.06, -h.rz * 0.52), M4.rotX(-0.5));
    b.ellipsoid(0.043, 0.038, 0.043, 14, 9, shade(hair.colour, 1.06));
    b.at(0, -0.026, 0, () => b.prism(12, 0.034, 0.034, -0.007, 0.034, 0.034, 0.007, shade(hair.colour, 0.55)));
    b.pop();
  },
  mohawk(b, h, hair) {
    for (let at = 0; at < 9; at++) {
      // Walks over the head in one arc from the forehead to the neck. Past the crown the place has
      // to be told from behind: an angle of 1.8 becomes yaw pi and pitch 1.34.
      const angle = 0.72 + at * 0.27;
      const [yaw, pitch] = angle < Math.PI / 2 ? [0, angle] : [Math.PI, Math.PI - angle];
      spike(b, h, yaw, pitch, 0.066 + 0.03 * Math.sin(at * 0.45), 0.021, shade(hair.colour, at % 2 ? 1.16 : 0.95));
    }
  },
  spikes(b, h, hair) {
    const g = rand(5);
    for (let row = 0; row < 4; row++) {
      const count = [13, 11, 7, 3][row]!;
      for (let at = 0; at < count; at++) {
        const yaw = ((at + row * 0.5) / count) * 2 * Math.PI - Math.PI;
        // A spike starts at least 0.1 above the edge of the hair. In front that lifts the lowest
        // row from 0.3 to 0.8, and the limit of 1.5 below keeps the top row just off the crown.
        const pitch = Math.max(hair.lower(yaw) + 0.1, 0.3 + row * 0.37);
        spike(b, h, yaw, Math.min(1.5, pitch), 0.046 + g() * 0.02, 0.02, shade(hair.colour, 0.88 + g() * 0.4));
      }
    }
  },
};

function spike(
  b: Builder,
  h: HeadShape,
  yaw: number,
  pitch: number,
  length: number,
  thick: number,
  colour: readonly number[],
): void {
  const [x, y, z] = headPt(h, yaw, pitch, 0.99);
  // Turns the upright spike until it points away from the head, then 0.12 back towards upright. It
  // starts slightly inside the skin, so it needs no cap at its foot.
  b.push(M4.translate(x, y, z), M4.rotY(yaw), M4.rotX(Math.PI / 2 - pitch - 0.12));
  b.prism(5, thick, thick * 0.8, 0, 0.001, 0.001, length, colour, { capBottom: false, capTop: false, flat: true });
  b.pop();
}

// ── What hangs from the head and lies on the back ──

/** A thick lock through points, wider than deep. */
function lock(
  b: Builder,
  points: readonly V[],
  widths: readonly number[],
  colour: readonly number[],
  flat = 0.55,
): void {
  // One ring of vertices for each point, so widths needs as many entries as points. Rounding
  // recovers the exact index from the fraction the grid hands in.
  const last = points.length - 1;
  b.grid(7, last, (u, v) => {
    const at = Math.round(v * last);
    const point = points[at]!;
    // Outwards means away from the upright axis of the head, ignoring height. A point on that axis
    // would have no such direction.
    const out = V3.norm([point[0], 0, point[2]]);
    const across: V = [out[2], 0, -out[0]];
    const angle = u * 2 * Math.PI;
    const [s, c] = [Math.sin(angle), Math.cos(angle)];
    const wide = widths[at]!;
    const light = 0.9 + 0.14 * c + 0.1 * Math.sin(v * 9);
    return b.vertex(
      V3.add(point, V3.add(V3.mul(across, s * wide), V3.mul(out, c * wide * flat))),
      V3.add(V3.mul(across, s), V3.mul(out, c)),
      shade(colour, light),
    );
  });
}

/**
 * Spread is the yaw on each side of straight back, and the locks are shared out evenly over it.
 * There must be at least two, because the spacing divides by count - 1.
 */
const manes: Partial<
  Record<HairStyle, { length: number; spread: number; count: number; width: number; wave: number }>
> = {
  long: { length: 0.25, spread: 1.5, count: 9, width: 0.027, wave: 0 },
  waves: { length: 0.23, spread: 1.65, count: 10, width: 0.031, wave: 0.009 },
  dreads: { length: 0.2, spread: 1.8, count: 15, width: 0.0125, wave: 0.003 },
};

/** Long hair, in metres from the middle of the head. */
export function buildMane(skin: SkinBuilder, look: PersonLook, { headScale }: Size, h: HeadShape): void {
  const hair = hairSurface(look);
  if (!hair) return;
  const [name] = hairOf(look);
  const { colour } = hair;
  // The hair first leaves along way, done before half its length, and falls ever faster meanwhile.
  // Halfway down, a ponytail is the full 0.045 behind its root and about 0.07 below it.
  const tail = (b: Builder, root: V, way: V, length: number, width: number, band: number, isBraid = false) => {
    b.at(...root, () => b.ellipsoid(0.017, 0.015, 0.017, 9, 6, band));
    const steps = 8;
    const points = Array.from({ length: steps + 1 }, (_, at): V => {
      const k = at / steps;
      const out = Math.sin(Math.min(1, k * 2.2) * 1.57);
      return [root[0] + way[0] * out, root[1] - length * k ** 1.5 + way[1] * out * (1 - k), root[2] + way[2] * out];
    });
    // A braid alternates between full width and 72 percent, which gives its knots, and its last
    // ring is pinched. Loose hair swells from the band and then thins to a tip.
    const widths = points.map((_, at) => {
      const k = at / steps;
      return isBraid
        ? width * (at % 2 ? 1 : 0.72) * (k > 0.95 ? 0.3 : 1)
        : width * Math.sin(Math.min(1, 0.2 + k * 1.6) * 1.57) * Math.min(1, (1 - k) * 2.6 + 0.08);
    });
    lock(b, points, widths, [...colour], isBraid ? 0.9 : 0.75);
  };
  skin.on('mane', (b) => {
    b.push(M4.scale(headScale));
    const mane = manes[name];
    if (mane) {
      const { length, spread, count, width, wave } = mane;
      for (let at = 0; at < count; at++) {
        // From -1 at one side through 0 at the back to 1 at the other. The middle lock of long
        // hair gets the full 0.25, the outermost 0.145.
        const away = (at / (count - 1)) * 2 - 1;
        const yaw = Math.PI + away * spread;
        // The root lies 0.006 inside the hair and the lock starts 0.03 above it, so its open upper
        // end stays hidden in the cap.
        const root = hairPoint(h, hair, yaw > Math.PI ? yaw - 2 * Math.PI : yaw, -0.3, -0.006);
        // On the shoulders there is less room than on the back.
        const reach = length * (1 - 0.42 * away * away);
        const steps = 7;
        const points = Array.from({ length: steps + 1 }, (_, step): V => {
          const k = step / steps;
          const swing = wave * Math.sin(k * 13 + at * 2);
          return [
            root[0] * (1 + 0.1 * k) + swing,
            root[1] + 0.03 - (reach + 0.03) * k,
            root[2] * (1 + 0.02 * k) - 0.004 * k + swing * 0.5,
          ];
        });
        const widths = points.map((_, step) => width * Math.min(1, (1 - step / steps) * 3.2 + 0.12));
        lock(b, points, widths, shade([...colour], 0.9 + ((at * 5) % 3) * 0.1), name === 'dreads' ? 1 : 0.55);
      }
    }
    const band = 0xd8443a;
    if (name === 'ponytail') tail(b, [0, h.ry * 0.42, -h.rz * 1.16], [0, 0.01, -0.045], 0.21, 0.033, band);
    if (name === 'braid') tail(b, [0, -h.ry * 0.3, -h.rz * 1.12], [0, 0, -0.012], 0.25, 0.021, band, true);
    if (name === 'pigtails')
      for (const side of [-1, 1])
        tail(b, [side * h.rx * 1.13, h.ry * 0.2, -h.rz * 0.3], [side * 0.04, 0.01, -0.01], 0.15, 0.027, band);
    b.pop();
  });
}

// ── Beards ──

export function buildBeard(b: Builder, look: PersonLook, h: HeadShape): void {
  if (!look.beard) return;
  // Without a colour of its own, a beard takes that of the hair, a tenth darker.
  const [style, colour] =
    typeof look.beard === 'string' ? [look.beard, shade(hairOf(look)[1], 0.9)] : (look.beard as [BeardStyle, number]);
  const paint = readColour(colour);
  const skin = readColour(look.skin);
  if (style === 'stubble' || style === 'full' || style === 'long') {
    const isStubble = style === 'stubble';
    b.grid(26, 12, (u, v) => {
      const yaw = (u * 2 - 1) * 1.62;
      const a = Math.abs(yaw);
      // Below the lip, then up along the cheek to the ear.
      const top = a < 0.42 ? -0.98 : lerp(-0.98, 0.02, ease((a - 0.42) / 0.75));
      const pitch = lerp(-1.42, top, v);
      const { point, normal } = headVertex(h, yaw, pitch);
      // Full over the lower two thirds, then fading to nothing at the upper edge, so the beard
      // runs out on the cheek without a step.
      const soft = Math.sin(Math.min(1, (1 - v) * 3) * 1.57);
      const thick = isStubble ? 0.0028 : 0.0008 + 0.0145 * soft;
      // A long beard hangs 0.085 lower at the chin. The pull fades towards the cheeks and upwards,
      // so the upper edge stays on the face.
      const down = style === 'long' ? 0.085 * Math.max(0, Math.cos(yaw * 1.2)) * (1 - v) ** 1.5 : 0;
      const k = isStubble ? 0.28 * soft : 1;
      const tone = 0.9 + 0.12 * Math.sin(yaw * 19 + v * 3);
      const colourAt = skin.map((part, at) => lerp(part, paint[at]! * (isStubble ? 1 : tone), k));
      return b.vertex(V3.add(V3.add(point, V3.mul(normal, thick)), [0, -down, down * 0.2]), normal, colourAt);
    });
  }
  if (style === 'goatee') {
    const [x, y, z] = headPt(h, 0, -1.12, 1.02);
    b.push(M4.translate(x, y - 0.004, z), M4.rotX(0.2))
      .ellipsoid(0.017, 0.022, 0.011, 9, 7, colour)
      .pop();
  }
  // The other styles go on from here, so goatee, full and long get a moustache too.
  if (style === 'stubble') return;
  const size = style === 'handlebar' ? 1.3 : 1;
  const at = headPt(h, 0, -0.39);
  for (const side of [-1, 1]) {
    // One half, from under the nose outwards, mirrored by side. The last point turns up for a
    // handlebar and down otherwise. The four radii passed to the tube belong to these four points.
    const points = [
      [0.002, 0, 0.006],
      [0.013, 0.001, 0.007],
      [0.026 * size, -0.005, 0.001],
      [0.036 * size, style === 'handlebar' ? 0.007 : -0.013, -0.007],
    ].map(([x, y, z]) => [side * x!, at[1] + y!, at[2] + z!]);
    K.tube(b, points, [0.0065, 0.0078, 0.006, 0.0012], 7, colour);
  }
}
