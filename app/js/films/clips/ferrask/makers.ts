/*
 * Makes the clothes and small parts that people in the film wear, and the two uniforms that put
 * them together. Parts for the chest go through front and patch, which lay flat shapes on the
 * curve of the body; small differences in the offset decide which layer covers which. Many parts
 * are made once and mirrored by a side of -1 or 1, and where mirroring would turn a face inside
 * out, the corners are reversed. uniform and student return whole forms, in which a caller can
 * replace entries.
 */
import { cloth, type Row } from '#kits/films/person/cloth.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { Cast } from '../kit/cast/cast.ts';
import type { Palette } from '../kit/cast/hair.ts';
import type { BodyMaker, Dimensions, Form, HeadMaker } from '../kit/cast/types.ts';

export const UNI_WHITE = 0xf4f6fa;
export const UNI_SKIRT = 0x2f3f6e;
export const UNI_BLUE = 0x3a5aa8;
export const UNI_SOCK = 0x20263c;
export const BLAZER = 0x2c3a5c;
export const TROUSER = 0x565c6c;
export const SHIRT = 0xf6f6f2;
export const TIE = 0xb8323c;

/** How far the front of somebody is from the middle, so that what he wears lies on him. */
export const front = (d: Dimensions, x: number, y: number, off = 0.006): number => {
  const [wide, deep] = Cast.profile(d, y);
  // The chest is taken as an ellipse, slightly larger than the body. In the middle, with a depth
  // of 0.1, it gives 0.103 + 0.006 = 0.109. Beyond the side the root would be of a negative
  // number; the 0.05 holds it at about 0.22.
  return deep * 1.03 * Math.sqrt(Math.max(0.05, 1 - (x / (wide * 1.05)) ** 2)) + off;
};
type Spot = readonly [x: number, y: number];
/** A patch on the chest by its corners, counted against the clock; the first two lie below. */
export function patch(b: Builder, d: Dimensions, corners: readonly Spot[], colour: Colour, off?: number): void {
  // With three corners the last counts twice, and the patch narrows to a point at the top.
  const [first, second, third, fourth = third] = corners as readonly [Spot, Spot, Spot, Spot?];
  const mix = (one: Spot, other: Spot, k: number) => {
    const [x, y] = [one[0] + (other[0] - one[0]) * k, one[1] + (other[1] - one[1]) * k];
    return [x, y, front(d, x, y, off)];
  };
  // In steps, or the chest would come through.
  const steps = 4;
  for (let at = 0; at < steps; at++) {
    const [low, high] = [at / steps, (at + 1) / steps];
    // Each strip runs from the lower edge towards the upper one and asks front again at its
    // corners. Across its width it stays flat, so a wide patch can still sink into the chest.
    b.quad(
      mix(first, fourth, low),
      mix(second, third, low),
      mix(second, third, high),
      mix(first, fourth, high),
      colour,
    );
  }
}

/** A wide collar that ends in a point before the chest and in a square behind, and a scarf through it. */
export const sailorCollar =
  (scarf = 0xd8404c): BodyMaker =>
  (b, d) => {
    const top = d.torso;
    for (const side of [-1, 1]) {
      // Mirroring turns the order of the corners round, and the patch would look into the body.
      // Reversing the list puts that right.
      const turn = (corners: Spot[]) => (side > 0 ? corners : corners.toReversed());
      // Each row holds the inner and then the outer point at one height, from the neck down to
      // where the scarf is tied.
      const line = [
        [0.05, top - 0.005, 0.105, top - 0.045],
        [0.035, top - 0.07, 0.09, top - 0.1],
        [0.01, top - 0.15, 0.045, top - 0.165],
      ] as const;
      for (const [at, [x0, y0, x1, y1]] of line.slice(0, -1).entries()) {
        const [x2, y2, x3, y3] = line[at + 1]!;
        const place = (x: number, y: number): Spot => [x * side, y];
        patch(b, d, turn([place(x2, y2), place(x3, y3), place(x1, y1), place(x0, y0)]), UNI_BLUE, 0.009);
        const inner = (x: number, y: number): Spot => [x * side - 0.008 * side, y + 0.002];
        // The white edge is 0.008 wide and lies at 0.011, over the blue at 0.009. Its corners are
        // listed the other way round, hence the extra reversal.
        patch(b, d, turn([place(x3, y3), inner(x3, y3), inner(x1, y1), place(x1, y1)].toReversed()), 0xffffff, 0.011);
      }
    }
    const back: Row[] = [0.13, 0.09, 0.045, 0.012].map((down): Row => {
      const [wide, deep] = Cast.profile(d, top - down);
      return [top - down, wide * 1.05, deep * 1.08, 0];
    });
    // The half turn, pi, is the middle of the back, so this span covers 144 degrees behind and
    // leaves the front to the patches.
    cloth(b, back, 0.007, () => 0, UNI_BLUE, 14, { span: [Math.PI * 0.6, Math.PI * 1.4] });
    b.at(0, top - 0.165, front(d, 0, top - 0.165, 0.014), () => {
      b.ellipsoid(0.017, 0.016, 0.011, 8, 5, shade(scarf, 0.85));
      for (const side of [-1, 1]) {
        // The turn spreads the two ends of the scarf apart below the knot.
        b.push(M4.rotZ(0.32 * side));
        b.at(0, -0.055, 0.002, () => b.box(0.026, 0.09, 0.006, scarf));
        b.pop();
      }
    });
  };

export const cuffStripe: BodyMaker = (b, d) => {
  for (const share of [0.05, 0.11]) {
    // The forearm hangs down from 0 to -d.fore, and share counts up from the wrist. With a length
    // of 0.2 the stripes are at -0.19 and -0.178, both within the blue cuff that uniform gives the
    // lowest 0.16.
    const y = -d.fore * (1 - share);
    b.prism(10, 0.0335, 0.0335, y, 0.0335, 0.0335, y + 0.006, 0xffffff, { capTop: false, capBottom: false });
  }
};

export const blazerFront: BodyMaker = (b, d) => {
  const top = d.torso - 0.01;
  const lie = (corners: readonly Spot[], colour: Colour, off: number) => patch(b, d, corners, colour, off);
  // The shirt is a V that opens from y 0.2 to the neck. The offsets order the layers: shirt 0.008,
  // lapels 0.012, tie 0.014.
  lie(
    [
      [0, 0.2],
      [0.001, 0.2],
      [0.05, top],
      [-0.05, top],
    ],
    SHIRT,
    0.008,
  );
  lie(
    [
      [-0.014, 0.17],
      [0.016, 0.17],
      [0.011, top - 0.03],
      [-0.011, top - 0.03],
    ],
    TIE,
    0.014,
  );
  b.at(0, top - 0.02, front(d, 0, top - 0.02, 0.012), () => b.box(0.026, 0.02, 0.01, shade(TIE, 0.8)));
  for (const s of [-1, 1]) {
    const lapel: Spot[] = [
      [s * 0.004, 0.2],
      [s * 0.02, 0.19],
      [s * 0.085, top - 0.015],
      [s * 0.05, top],
    ];
    lie(s > 0 ? lapel : lapel.toReversed(), shade(BLAZER, 0.78), 0.012);
    const flap = [
      [s * 0.04, top + 0.03, 0.045],
      [s * 0.065, top + 0.03, 0],
      [s * 0.05, top - 0.01, 0.02],
      [s * 0.03, top - 0.01, 0.07],
    ];
    // Unlike the lapel, the flap is listed from the top, so here it is the other side that has to
    // be reversed.
    const [a, c, e, f] = s > 0 ? flap.toReversed() : flap;
    b.quad(a!, c!, e!, f!, SHIRT);
  }
  // Both buttons sit below 0.2, where the V ends and the blazer is closed.
  for (const y of [0.12, 0.06])
    b.at(0.018, y, front(d, 0.018, y, 0.004), () => b.ellipsoid(0.007, 0.007, 0.004, 6, 3, 0xc8b070));
};

/** White neckband, bow tie, and the hem of a dark bodice. */
export const bunnyCollar: BodyMaker = (b, d) => {
  const neck = Cast.NECK_TOP;
  // The band and the bow hang on the height of the neck, while the hem below has a fixed height
  // and takes only its width and depth from the body.
  const [low, high] = [neck - 0.05, neck - 0.02];
  b.prism(12, 0.04, 0.038, low, 0.039, 0.037, high, 0xfafafa, { capTop: false });
  for (const side of [-1, 1])
    b.at(0.019 * side, neck - 0.042, 0.04, () => b.ellipsoid(0.02, 0.012, 0.007, 8, 4, 0x16141a));
  b.at(0, neck - 0.042, 0.044, () => b.ellipsoid(0.008, 0.009, 0.007, 6, 4, 0x0e0c10));
  const { chest, depth } = d;
  b.prism(12, chest * 1.035, depth * 1.02, 0.315, chest * 1.03, depth * 0.9, 0.33, 0x2a242e, { capTop: false });
};

/**
 * Height, half the width and shift to the side, from the root to the tip. The kink comes from the
 * shift, which grows only in the upper half.
 */
const earStations = [
  [0, 0.026, 0],
  [0.11, 0.04, 0],
  [0.2, 0.038, 0.04],
  [0.28, 0.004, 0.1],
] as const;
/** A tall ear with a kink. */
export function earLeaf(b: Builder, s: 1 | -1): void {
  const white = (wide: number, off: number) => (station: number, side: number) => {
    const [y, half, aside] = earStations[station]!;
    // s mirrors the shift alone. The corners keep their order, so the faces of both ears look the
    // same way without a reversal.
    return [s * aside + side * half * wide, y, -0.004 - 0.012 * (y / 0.28) + off];
  };
  for (let at = 0; at < 3; at++) {
    const face = (place: ReturnType<typeof white>, colour: number, isBack = false) => {
      const corners = [place(at, -1), place(at, 1), place(at + 1, 1), place(at + 1, -1)];
      const [p, q, r, t] = isBack ? corners.toReversed() : corners;
      b.quad(p!, q!, r!, t!, colour);
    };
    // Back, front and inner panel are 0.004 apart in depth. The back is reversed to be seen from
    // behind, and the inner panel, about 0.6 as wide, leaves a darker rim.
    face(white(1, -0.006), 0x3a3036, true);
    face(white(1, -0.002), 0x463a42);
    face((station, side) => {
      const isLow = station === at;
      const [x, y, z] = white(isLow ? 0.62 : 0.6, 0.002)(station, side);
      return [x!, y! + (isLow ? 0.01 : 0), z!];
    }, 0x5a4a54);
  }
}

/** A tie around the hair, and a tail from it. */
export function ponytail(b: Builder, { mid }: Palette): void {
  // The point is at the back of the head, and the turn lets the tail swing away from the neck as
  // it hangs down.
  b.push(M4.translate(...Cast.headPoint(Math.PI, 0.15, 1.12)), M4.rotX(0.35));
  b.prism(8, 0.03, 0.03, -0.02, 0.032, 0.032, 0.02, 0xe0407a, { capTop: false });
  b.prism(8, 0.045, 0.04, -0.3, 0.028, 0.028, -0.02, mid);
  b.pop();
}

/** What an instrument hangs on: from the left shoulder over the chest to the right hip. */
export const strap =
  (colour: Colour): BodyMaker =>
  (b, d) => {
    // Only the height at the shoulder follows the body. The other points are fixed, so a much
    // deeper chest would come through the band.
    const line = [
      [0.13, d.torso * 0.94, 0],
      [0.07, 0.32, 0.112],
      [-0.04, 0.16, 0.122],
      [-0.13, 0.02, 0.1],
    ];
    for (const [at, [x0 = 0, y0 = 0, z0 = 0]] of line.slice(0, -1).entries()) {
      const [x1 = 0, y1 = 0, z1 = 0] = line[at + 1]!;
      const [from, to] = [z0 + 0.006, z1 + 0.006];
      b.quad(
        [x1 - 0.018, y1 + 0.012, to],
        [x1 + 0.018, y1 - 0.012, to],
        [x0 + 0.018, y0 - 0.012, from],
        [x0 - 0.018, y0 + 0.012, from],
        colour,
      );
    }
    // The piece behind goes from the shoulder over to the back and ends at a height of 0.25.
    b.quad([0.14, 0.25, -0.1], [0.1, 0.25, -0.11], [0.11, d.torso * 0.94, 0.02], [0.15, d.torso * 0.94, 0], colour);
  };

const ringOf = (cx: number, cy: number, rx: number, ry: number, n: number) =>
  Array.from({ length: n + 1 }, (_, at) => {
    const angle = (at / n) * 2 * Math.PI;
    return [cx + rx * Math.cos(angle), cy + ry * Math.sin(angle)] as const;
  });

/** An elliptic disc that looks to +z. */
export function flat(
  b: Builder,
  cx: number,
  cy: number,
  rx: number,
  ry: number,
  z: number,
  colour: Colour,
  n = 16,
): void {
  const ring = ringOf(cx, cy, rx, ry, n);
  for (let at = 0; at < n; at++) b.tri([cx, cy, z], [...ring[at]!, z], [...ring[at + 1]!, z], colour);
}

/** A solid elliptic slab between two depths. */
export function slab(
  b: Builder,
  cx: number,
  cy: number,
  rx: number,
  ry: number,
  z0: number,
  z1: number,
  top: Colour,
  side: Colour,
  n = 16,
): void {
  flat(b, cx, cy, rx, ry, z1, top, n);
  const ring = ringOf(cx, cy, rx, ry, n);
  for (let at = 0; at < n; at++) {
    const [here, next] = [ring[at]!, ring[at + 1]!];
    // The lower face takes its points in reverse, so that it looks away from the upper one. The
    // sides look outwards as long as z0 is below z1.
    b.tri([cx, cy, z0], [...next, z0], [...here, z0], side);
    b.quad([...here, z0], [...next, z0], [...next, z1], [...here, z1], side);
  }
}

const SNEAKER = 'sneaker' as const;

/** A girl in the school's uniform. */
export const uniform = (person: string, skin: number, hair: string, extra: Partial<Form> = {}): Form => ({
  person,
  body: 'her',
  skin,
  hair,
  face: { iris: '#5a4a8a', brow: '#2a1c24', lip: '#c8586a', mouth: '#5c1c2c' },
  bust: 0.45,
  torso: { body: UNI_WHITE },
  torsoExtras: [sailorCollar()],
  hips: UNI_SKIRT,
  skirt: { type: 'pleat', col: UNI_SKIRT, dark: shade(UNI_SKIRT, 0.82) },
  arm: {
    upper: [[0, 1, UNI_WHITE]],
    fore: [
      [0, 0.16, UNI_BLUE],
      [0.16, 1, UNI_WHITE],
    ],
    foreExtras: [cuffStripe],
  },
  leg: {
    thigh: [[0, 1, skin]],
    shin: [
      [0, 0.82, UNI_SOCK],
      [0.82, 1, skin],
    ],
    shoe: { type: SNEAKER, col: 0xeceef2, sole: 0xc0c4cc },
  },
  ...extra,
});

/** A boy in the school's uniform. */
export const student = (person: string, skin: number, hair: string, extra: Partial<Form> = {}): Form => ({
  person,
  body: 'him',
  skin,
  hair,
  face: { iris: '#4a6a8a', brow: '#241a18', lip: '#b0645a', mouth: '#541c1c' },
  torso: { body: BLAZER },
  torsoExtras: [blazerFront],
  hips: TROUSER,
  arm: {
    upper: [[0, 1, BLAZER]],
    fore: [
      [0, 0.08, SHIRT],
      [0.08, 1, BLAZER],
    ],
  },
  leg: {
    thigh: [[0, 1, TROUSER]],
    shin: [[0, 1, TROUSER]],
    shoe: { type: SNEAKER, col: 0x5a3a28, sole: 0x3a2418 },
  },
  ...extra,
});

export const bothSides =
  (make: (b: Builder, side: 1 | -1) => void): HeadMaker =>
  (b) => {
    // Makes the part first for the side of -x and then for +x; make has to do the mirroring
    // itself, as earLeaf does.
    for (const side of [-1, 1] as const) make(b, side);
  };
