/*
 * Turns each species' measurements and colours into named recipes for the separate parts of its
 * body. The part functions only read the species and return a closure; shapes are added when that
 * closure is later run with a mesh builder, which is the only thing it changes. Parts are laid out
 * around their own origin with y up and negative z ahead. Trunk and head are first turned upright
 * around y and then tipped forward, while necks, legs and furred tails stay along y. The exported
 * list gathers the closures under names made of species id and part number.
 */
import type { Vector } from '#lib/vector.ts';
import { HEAD, LOWER, NECK, TAIL, TRUNK, UPPER } from '../flesh/anim.ts';
import { SPECIES, type Species } from '../tables/beasts.ts';
import { box, ell, lathe, type MeshBuilder, obox, type Ring, turnFrom, wedge } from './builder.ts';

type Maker = (b: MeshBuilder) => void;
const x: Vector = [1, 0, 0];
const z: Vector = [0, 0, 1];

/** Lays what was turned around y along the beast: up becomes ahead. */
function lying(b: MeshBuilder, make: () => void): void {
  // Taken before `make` runs, so the turn starts at what `make` adds and leaves earlier shapes in
  // the same builder as they were.
  const start = b.a.length;
  make();
  // A point at (0, 2, 0) lands at (0, 0, -2), and a ring's z offset becomes height. Inside
  // `lying`, positive ring positions therefore lie towards the front and positive offsets raise
  // the ring.
  turnFrom(b, start, ([px, py, pz]) => [px, pz, -py]);
}

/**
 * Rings run from rump to chest, each giving position, half width, half height and offsets. The
 * belly reuses them, so a change to the trunk's outline carries over to it.
 */
function trunk({ body: { rx, ry, long, leg }, mind, bird, colours }: Species): Maker {
  return (b) => {
    const l = long / 2;
    // Wool needs both the `stock` mind and a first main colour component above 0.8. It swells the
    // middle ring from 0.95 to 1.1 of `rx` and rules out the separate belly.
    const isWoolly = mind === 'stock' && colours.main[0] > 0.8;
    const rings: Ring[] = [
      [-l * 1.06, rx * 0.3, ry * 0.34, 0, ry * 0.12],
      [-l * 0.92, rx * 0.8, ry * 0.8, 0, ry * 0.06],
      [-l * 0.5, rx * 1.02, ry * 0.98],
      [0, rx * (isWoolly ? 1.1 : 0.95), ry * 0.94, 0, -ry * 0.06],
      [l * 0.55, rx * 1.04, ry * 1.08, 0, -ry * 0.03],
      [l * 0.92, rx * 0.78, ry * 0.86, 0, ry * 0.08],
      [l * 1.08, rx * 0.34, ry * 0.42, 0, ry * 0.2],
    ];
    lying(b, () =>
      lathe(b, rings, 11, isWoolly ? 'hair' : 'main', isWoolly ? 'wool' : 'fur', { cap0: true, cap1: true }),
    );
    // A lighter belly.
    if (!bird && !isWoolly)
      lying(b, () =>
        lathe(
          b,
          rings.slice(1, 6).map(([y, w, h, , dz]): Ring => [y, w * 0.86, (h ?? w) * 0.92, 0, (dz ?? 0) - ry * 0.1]),
          11,
          'hair',
          'fur',
          { keep: (_px, _py, pz) => pz < -ry * 0.2 },
        ),
      );
    // Bristles are built outside `lying`, so z is used directly: `at` runs from -0.8 of `l` near
    // the shoulders to 0.6 towards the rump. `high` follows the curve of the back, 0.98 of `ry` at
    // the middle but 0.788 at the first bristle. Feet at 0.9 of that height are sunk into the
    // body, and each tip leans backwards.
    if (mind === 'boar' && leg < 0.06)
      for (let k = 0; k < 8; k++) {
        const at = -l * 0.8 + (k * l * 1.6) / 8;
        const high = ry * (0.98 - 0.3 * (at / l) ** 2);
        const foot = (side: number, ahead: number): Vector => [side, high * 0.9, at + ahead];
        wedge(
          b,
          [foot(-0.03, 0), foot(0.03, 0), foot(0.03, 0.12), foot(-0.03, 0.12)],
          [0, high + 0.07, at + 0.12],
          'hair',
          'fur',
        );
      }
  };
}

/**
 * The neck stands along y and gets its forward lean from ring offsets alone. Its lowest ring lies
 * below the origin, so that it overlaps the trunk.
 */
function neck({ body: { neck: long, rx, ry }, colours }: Species): Maker {
  return (b) => {
    const thick = Math.min(rx, ry) * 0.62;
    // Gives the z of the neck's centre line at a share of its length: at 0.3 it is 0.165 of `long`
    // ahead. The mane uses it too, so both keep the same lean.
    const ahead = (share: number) => -long * 0.55 * share;
    lathe(
      b,
      [
        [-long * 0.16, thick * 1.2, thick * 1.5, 0, ahead(-0.1)],
        [long * 0.3, thick, thick * 1.2, 0, ahead(0.3)],
        [long * 0.95, thick * 0.72, thick * 0.86, 0, ahead(1)],
      ],
      8,
      'skin',
      'fur',
      { cap1: true },
    );
    // Only long necks with dark hair get a mane. Each lock starts behind the centre line and falls
    // down and back, and the 0.14 step spreads the roots from 0.2 to 0.9 of the length.
    if (colours.hair[0] < 0.2 && long > 0.5)
      for (let k = 0; k < 6; k++)
        obox(
          b,
          [0, long * (0.2 + 0.14 * k), ahead(0.2 + 0.14 * k) + thick * 1.1],
          [0.03, long * (0.02 + 0.14 * k), ahead(0.1 + 0.14 * k) + thick * 1.5],
          x,
          0.02,
          0.05,
          'hair',
          'hair',
        );
  };
}

function head({ body: { head: long, rx }, horns, ears = 0, bird, mind }: Species, isMale: boolean): Maker {
  return (b) => {
    // The smaller limit wins, so a long head on a slim body stays narrow. Eyes, ears, beak and
    // horns are placed in multiples of `w` and follow it.
    const w = Math.min(long * 0.36, rx * 0.62);
    const isPig = mind === 'boar' && horns === 'tusks';
    lying(b, () =>
      lathe(
        b,
        [
          [-long * 0.34, w * 0.5, w * 0.6],
          [-long * 0.12, w, w * 1.08, 0, w * 0.1],
          [long * 0.2, w * 0.82, w * 0.9],
          [long * 0.52, w * (isPig ? 0.56 : 0.5), w * 0.52, 0, -w * 0.16],
          [long * 0.72, w * (isPig ? 0.5 : 0.34), w * 0.34, 0, -w * 0.2],
        ],
        9,
        'skin',
        'fur',
        { cap0: true, cap1: true },
      ),
    );
    box(b, [0, -w * 0.12, -long * 0.73], [w * 0.24, w * 0.16, 0.01], 'dark', 'skin');
    const eye = Math.min(0.014, w * 0.15);
    for (const s of [-1, 1]) {
      box(b, [w * 0.8 * s, w * 0.36, -long * 0.24], [eye, eye, eye * 1.3], 'dark', 'steel');
      // `ears` is the height of the tip above its base, and zero leaves them out. Tall ears on a
      // very short head point almost straight up, as 0.7 is close to the base's middle at 0.65;
      // others splay out to 1.2.
      if (ears)
        wedge(
          b,
          [
            [w * 0.4 * s, w * 0.7, long * 0.1],
            [w * 0.9 * s, w * 0.6, long * 0.1],
            [w * 0.9 * s, w * 0.6, long * 0.2],
            [w * 0.4 * s, w * 0.7, long * 0.2],
          ],
          [w * (ears > 0.12 && long < 0.12 ? 0.7 : 1.2) * s, w * 0.7 + ears, long * 0.24],
          'skin',
          'fur',
        );
    }
    if (bird) {
      wedge(
        b,
        [
          [-w * 0.4, w * 0.2, -long * 0.66],
          [w * 0.4, w * 0.2, -long * 0.66],
          [w * 0.4, -w * 0.4, -long * 0.66],
          [-w * 0.4, -w * 0.4, -long * 0.66],
        ],
        [0, -w * 0.2, -long * 1.5],
        'leather',
        'skin',
      );
      // Leaves before the horn cases, so a bird gets none whatever its `horns` say.
      return;
    }
    // The one place where `isMale` matters; the other kinds of horn are the same on both heads.
    if (horns === 'antlers' && isMale) antlers(b, w, long);
    if (horns === 'horns')
      for (const s of [-1, 1]) {
        obox(b, [w * 0.6 * s, w * 0.9, 0], [w * 2.1 * s, w * 1.2, -0.04], z, 0.03, 0.03, 'cloth', 'skin');
        obox(b, [w * 2.05 * s, w * 1.15, -0.04], [w * 2.4 * s, w * 2.1, -0.1], z, 0.018, 0.018, 'cloth', 'skin');
      }
    if (horns === 'goat')
      for (const s of [-1, 1]) {
        obox(b, [w * 0.4 * s, w * 0.9, 0.02], [w * 0.7 * s, w * 2.6, 0.06], x, 0.022, 0.026, 'leather', 'wood');
        obox(b, [w * 0.7 * s, w * 2.55, 0.06], [w * 1.1 * s, w * 2.7, 0.2], x, 0.015, 0.018, 'leather', 'wood');
      }
    if (horns === 'tusks')
      for (const s of [-1, 1])
        obox(
          b,
          [w * 0.44 * s, -w * 0.4, -long * 0.56],
          [w * 0.66 * s, w * 0.24, -long * 0.6],
          x,
          0.011,
          0.011,
          'cloth',
          'steel',
        );
  };
}

/**
 * Each side is a beam of three pieces, thinning from 0.016 to 0.008, with four tines branching
 * from its points. Only the root is measured by `w`, to sit on the skull; the rest has fixed
 * lengths, where `size` stretches width and height but not depth.
 */
function antlers(b: MeshBuilder, w: number, long: number): void {
  const size = long > 0.3 ? 1.35 : 1;
  for (const s of [-1, 1]) {
    const points: Vector[] = [
      [w * 0.4 * s, w * 0.9, 0.02],
      [0.14 * s * size, 0.24 * size, 0.1],
      [0.26 * s * size, 0.44 * size, 0.08],
      [0.28 * s * size, 0.62 * size, -0.04],
    ];
    for (let at = 1; at < points.length; at++)
      obox(b, points[at - 1]!, points[at]!, x, 0.02 - 0.004 * at, 0.02 - 0.004 * at, 'leather', 'wood');
    // The first number picks the beam point a tine grows from, so it must stay a valid index into
    // `points`.
    for (const [at, tip] of [
      [0, [0.1, 0.2, -0.16]],
      [1, [0.2, 0.36, -0.12]],
      [2, [0.4, 0.6, 0.06]],
      [2, [0.16, 0.62, 0.14]],
    ] as const)
      obox(b, points[at]!, [tip[0] * s * size, tip[1] * size, tip[2]], x, 0.011, 0.011, 'leather', 'wood');
  }
}

function leg({ body: { leg: r, high, ry }, mind }: Species, isLower: boolean, isHind: boolean): Maker {
  // Shared by upper and lower leg, so the two halves match. Slightly over half the height is used:
  // with `high` 1 and `ry` 0.25, each is 0.85 * 0.52 = 0.442 long. The rings also run a little
  // past the joint ends to hide gaps.
  const long = (high - ry * 0.6) * 0.52;
  return (b) => {
    if (!isLower) {
      lathe(
        b,
        [
          [-long * 1.03, r * 0.8, r * 0.9],
          [-long * 0.5, r * (isHind ? 1.5 : 1.1), r * (isHind ? 1.9 : 1.35)],
          [0.02, r * (isHind ? 2 : 1.7), r * (isHind ? 2.6 : 2)],
          [ry * 0.3, r, r * 1.6],
        ],
        7,
        'skin',
        'fur',
        { cap1: true },
      );
      return;
    }
    lathe(
      b,
      [
        [-long * 0.94, r * 0.52, r * 0.56],
        [-long * 0.4, r * 0.56, r * 0.62],
        [0.02, r * 0.84, r * 0.94],
      ],
      7,
      'skin',
      'fur',
    );
    // The `boar` mind covers two builds: above 0.08 leg thickness it gets paws, otherwise hooves.
    const isPaw = mind === 'pack' || mind === 'shy' || (mind === 'boar' && r > 0.08);
    if (isPaw) ell(b, [0, -long * 0.95, -r * 0.5], [r * 0.86, r * 0.6, r * 1.4], 6, 3, 'main', 'fur');
    else
      lathe(
        b,
        [
          [-long, r * 0.92, r * 1.05, 0, -r * 0.2],
          [-long * 0.88, r * 0.62, r * 0.66],
        ],
        7,
        'dark',
        'leather',
        { cap0: true },
      );
  };
}

function wing({ body: { long, rx } }: Species, isOuter: boolean, s: number): Maker {
  // Carries the side's sign, so one set of sums serves both wings; thickness must therefore take
  // its absolute value.
  const far = long * 1.05 * s;
  return (b) => {
    const feathers = isOuter ? 6 : 4;
    for (let f = 0; f < feathers; f++) {
      const from = (far * f) / feathers;
      // Outer feathers shorten towards the tip, from 0.75 of `long` to 0.45 at the sixth, while
      // the inner ones keep one length.
      const deep = long * (isOuter ? 0.75 - 0.06 * f : 0.72);
      obox(
        b,
        [from + far * 0.06, 0, -long * 0.12],
        [from + far * (isOuter ? 0.3 : 0.16), -0.01, deep],
        x,
        Math.abs(far) * 0.13,
        0.006,
        isOuter && f > 2 ? 'skin' : 'main',
        'fur',
      );
    }
    obox(b, [0, 0, -long * 0.1], [far, 0, -long * 0.08], z, rx * 0.28, rx * 0.2, 'main', 'fur');
  };
}

function tail({ body: { tail: long, rx }, bird, colours }: Species): Maker {
  return (b) => {
    if (bird) {
      for (const s of [-1, 0, 1]) obox(b, [0, 0, 0], [s * long * 0.4, 0, long], x, rx * 0.4, 0.006, 'main', 'fur');
      return;
    }
    // Bushiness is tested before dark hair when the material is chosen. A tail of 0.5 with a hair
    // component of 0.1 is thin, at 0.03, and takes `hair`; with 0.6 it is 0.07 thick and takes
    // `skin`.
    const isBushy = long > 0.3 && colours.hair[0] > 0.55;
    const r = isBushy ? 0.07 : long > 0.4 ? 0.03 : 0.025;
    lathe(
      b,
      [
        [-long, 0.004, 0.004, 0, long * 0.1],
        [-long * 0.7, r, r, 0, long * 0.12],
        [-long * 0.3, r * 0.9, r * 0.9, 0, long * 0.1],
        [0.01, r * 0.5, r * 0.5],
      ],
      7,
      isBushy ? 'skin' : colours.hair[0] < 0.2 ? 'hair' : 'main',
      'fur',
    );
  };
}

/** `b.wolf.2` is a wolf's trunk; stags have heads of their own. */
export const beastRecipes: readonly (readonly [string, Maker])[] = Object.entries(SPECIES).flatMap(([id, species]) => {
  // Every species yields the same 13 names. The `m` head is listed even where it equals the plain
  // one, so a lookup needs no special case.
  const parts: (readonly [string, Maker])[] = [
    [`b.${id}.${HEAD}`, head(species, false)],
    [`b.${id}.${HEAD}m`, head(species, true)],
    [`b.${id}.${NECK}`, neck(species)],
    [`b.${id}.${TRUNK}`, trunk(species)],
    [`b.${id}.${TAIL}`, tail(species)],
  ];
  // Limbs 0 and 1 are the front pair and 2 and 3 the hind pair; even numbers take the negative x
  // side. Adding `at` to `UPPER` and `LOWER` relies on four consecutive part numbers for each.
  for (let at = 0; at < 4; at++) {
    const s = at % 2 ? 1 : -1;
    // Decided by `fly`, not `bird`, so a bird without `fly` walks on ordinary legs in all four
    // places.
    const isWing = species.fly && at < 2;
    if (species.fly && !isWing) {
      parts.push([
        `b.${id}.${UPPER + at}`,
        (b) => obox(b, [0, 0, 0], [0, -species.body.high * 0.3, 0.06], x, 0.006, 0.006, 'leather', 'skin'),
      ]);
      // The upper piece is already the whole visible leg of a flyer; this speck just keeps the
      // lower part's name filled.
      parts.push([`b.${id}.${LOWER + at}`, (b) => box(b, [0, 0, 0], [0.005, 0.005, 0.005], 'leather', 'skin')]);
      continue;
    }
    parts.push([`b.${id}.${UPPER + at}`, isWing ? wing(species, false, s) : leg(species, false, at > 1)]);
    parts.push([`b.${id}.${LOWER + at}`, isWing ? wing(species, true, s) : leg(species, true, at > 1)]);
  }
  return parts;
});
