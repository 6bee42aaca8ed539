import { describe, expect, test } from 'vitest';
import { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour } from '#lib/gpu/colours.ts';
import {
  buildChest,
  buildHeap,
  buildHoodieDetails,
  buildUpper,
  CHEST_RINGS,
  chestAt,
  LOOK,
  SURFACE,
  WAIST,
} from './dromik.ts';
import { body } from './pose.ts';
import {
  buildPelvis,
  buildUpperSkin,
  FIGURES,
  chestAt as guestChestAt,
  headPt,
  OUTFITS,
  TORSOS,
  ZentikCast,
} from './zentik.ts';

const built = (fill: (b: Builder) => unknown): Builder => {
  const b = new Builder();
  fill(b);
  return b;
};
/** Twelve numbers a vertex: its place comes first, its colour after the normal. */
const vertices = (b: Builder) => {
  const data = b.vertexData;
  return Array.from({ length: b.vertexCount }, (_, at) => data.slice(at * 12, at * 12 + 12));
};
const heightsOf = (b: Builder, colour: Colour) => {
  const wanted = readColour(colour).slice(0, 3);
  return vertices(b)
    .filter((vertex) => wanted.every((part, at) => Math.abs(part - vertex[6 + at]!) < 1e-4))
    .map((vertex) => vertex[1]!);
};

describe('Dromik himself', () => {
  test('a hem that has slipped shows his belly between it and his trousers', () => {
    expect(
      heightsOf(
        built((b) => buildChest(b, LOOK.tee)),
        LOOK.belly,
      ),
    ).toEqual([]);
    const belly = heightsOf(
      built((b) => buildChest(b, LOOK.tee, -0.05)),
      LOOK.belly,
    );
    expect([Math.min(...belly), Math.max(...belly)]).toEqual([expect.closeTo(WAIST), expect.closeTo(-0.05)]);
  });
  test('a zip begins above a hem and still ends at the neck', () => {
    const zip = heightsOf(
      built((b) => buildHoodieDetails(b, 0.1)),
      LOOK.zip,
    );
    expect([Math.min(...zip), Math.max(...zip)]).toEqual([expect.closeTo(0.12), expect.closeTo(0.35)]);
  });
  test('short sleeves end above the elbow', () => {
    expect(
      Math.min(
        ...heightsOf(
          built((b) => buildUpper(b, 'tee')),
          LOOK.tee,
        ),
      ),
    ).toBeCloseTo(-0.13);
  });
  test('heaps of one seed are alike, and sections stay within the table', () => {
    expect(built(buildHeap).vertexData).toEqual(built((b) => buildHeap(b, 3)).vertexData);
    const [, rx, rz, cz] = CHEST_RINGS.at(-1)!;
    expect(chestAt(9)).toEqual({ rx, rz, cz });
    expect([SURFACE.chest.length, SURFACE.pelvis.length]).toEqual([60, 24]);
  });
});

describe('the people of the report', () => {
  test.each([
    ['ahead', 0, 0, [0, 0, 0.92]],
    ['aside', Math.PI / 2, 0, [0.8, 0, 0]],
    ['down', 0, -Math.PI / 2, [0, -1.12, 0]],
    ['back', Math.PI, 0, [0, 0, -0.88]],
  ])('a head, straight %s', (_, yaw, pitch, point) =>
    expect(headPt(1, 0.3, yaw, pitch)).toEqual(point.map((part) => expect.closeTo(part))),
  );
  test('long sleeves leave no skin, and a towel reaches below the knees of nobody', () => {
    const upper = (outfit: keyof typeof OUTFITS) =>
      built((b) => buildUpperSkin(b, FIGURES.dromik.D, OUTFITS[outfit])).vertexCount;
    expect([upper('puffer'), upper('towel') > 0]).toEqual([0, true]);
    const towel = vertices(built((b) => buildPelvis(b, FIGURES.dromik, OUTFITS.towel))).map((vertex) => vertex[1]!);
    expect(Math.min(...towel)).toBeCloseTo(-0.62);
  });
  test('sections beyond a trunk are those of its ends', () => {
    const [, rx, rz, cz] = TORSOS.slim[0]!;
    expect(guestChestAt(TORSOS.slim, -5)).toEqual({ rx, rz, cz });
  });
  test('a pose is solved once', () => {
    const pose = body({ p: [0, 1, 0], sit: true, yaw: 1 });
    expect(ZentikCast.solve('dromik', pose)).toBe(ZentikCast.solve('dromik', pose));
  });
});
