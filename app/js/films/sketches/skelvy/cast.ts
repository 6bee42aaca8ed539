/*
 * Turns a table of plain colours and face shapes into five people the renderer can draw. buildCast
 * walks castIds, lookOf widens each entry of `looks` into a full PersonLook, and a Person is made
 * from the result. Some clothes are mere settings in that look, while hair, shirt, tie, robe and
 * collar are built by callbacks handed over in its `pieces`. All five share one body size, so they
 * differ by colours, heads, faces, hair and garments.
 */
import { type HeadShape, hairLocks, hairShell, type Locks } from '#kits/films/head.ts';
import { rowAt } from '#kits/films/person/cloth.ts';
import { headOf } from '#kits/films/person/heads.ts';
import { type Acting, Person, type PersonLook, type Solved } from '#kits/films/person/person.ts';
import { type Size, sizes } from '#kits/films/person/sizes.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { readColour, shade } from '#lib/gpu/colours.ts';
import type { Renderer } from '#lib/gpu/renderer.ts';
import { buildRobe, buildRobeSkirt, buildShirt, buildSkirt, tieQuads, torso } from './garments.ts';
import { buildEarrings, type HairStyle, hairLower, hairThick } from './hair.ts';

/**
 * The CastId type, the keys of `looks` and the people in buildCast all follow from this list. A
 * new id does not compile until `looks` has an entry for it.
 */
export const castIds = ['lad', 'girl', 'pal', 'warlock', 'reader'] as const;
export type CastId = (typeof castIds)[number];

export const pupil: Size = { ...sizes.lad, hipY: -0.03, headY: 0.162, shY: 0.25, headScale: 1.34 };

const locks: Record<HairStyle, Locks> = {
  shag: { count: 26, width: 0.017 },
  curls: { count: 32, wild: 0.6, curl: 0.09, width: 0.018 },
  short: { count: 24, wild: 0.45, width: 0.015 },
};

/** What of a pupil the school has given, and what is one's own. */
interface Pupil extends Pick<PersonLook, 'skin' | 'face' | 'head' | 'glasses' | 'size'> {
  robe: { col: number; trim: number };
  shirt: number;
  vest?: number;
  tie?: readonly [number, number];
  /**
   * Takes the place of the legs: with it set, lookOf leaves the `legs` colour out of the look.
   */
  skirt?: boolean;
  legs: number;
  shoe: number;
  /**
   * Decides more than the robe: a warlock gets boots, a collar and a second skirt, and goes
   * without a tie.
   */
  body: 'pupil' | 'warlock';
  hair: HairStyle;
  hairColour: number;
  earrings?: number;
}

const tieColours = [0x2a7f86, 0xf0a04c] as const;
/**
 * Each look spreads this first, so whatever it names afterwards wins. Without `as const`, `body`
 * would widen to string and no longer fit Pupil.
 */
const school = {
  robe: { col: 0x2b2d3a, trim: 0x2a7f86 },
  shirt: 0xe9e8ea,
  vest: 0x5c6068,
  tie: tieColours,
  legs: 0x34363e,
  shoe: 0x2a2422,
  body: 'pupil',
} as const;

export const looks: Record<CastId, Pupil> = {
  lad: {
    ...school,
    skin: 0xe8b596,
    face: { iris: 0x3f8a58, nose: 0.85, brows: 0x241a16 },
    hair: 'shag',
    hairColour: 0x2c1e1a,
  },
  girl: {
    ...school,
    skirt: true,
    skin: 0xf0c2a4,
    face: { iris: 0x7a4a24, nose: 0.72, brows: 0x5a301c, lips: 0xc85c62, lashes: true, browSize: 0.8 },
    head: { rx: 0.084, ry: 0.103, jaw: 0.2, gonion: 0.1, brow: 0 },
    hair: 'curls',
    hairColour: 0x84441f,
    earrings: 0xf0c040,
  },
  pal: {
    ...school,
    robe: { ...school.robe, col: 0x2e2c3a },
    vest: 0xa8662c,
    skin: 0xf2bfa0,
    face: { iris: 0x4a7c9a, brows: 0x9a4a1a, freckles: true },
    head: { rx: 0.091, cheek: 0.11, jaw: 0 },
    hair: 'short',
    hairColour: 0xcc5a1c,
  },
  warlock: {
    ...school,
    robe: { col: 0x34204a, trim: 0x5aa04c },
    shirt: 0x1c1a20,
    legs: 0x1a181e,
    shoe: 0x141014,
    body: 'warlock',
    skin: 0xdcd2cc,
    face: { iris: 0x7a9a34, lips: 0x8a6670, brows: 0x100c10, browSize: 1.2, nose: 1.25, shadow: 0.45 },
    head: { rx: 0.081, ry: 0.114, jaw: 0.24, gonion: 0.2, chinDrop: 0.08, brow: 0.005 },
    hair: 'short',
    hairColour: 0x16121a,
  },
  reader: {
    ...school,
    robe: { ...school.robe, col: 0x2c2c38 },
    vest: 0x3f6a7a,
    skirt: true,
    skin: 0xecbc9c,
    face: { iris: 0x5a7890, nose: 0.75, brows: 0xa88850, lashes: true, browSize: 0.8 },
    head: { rx: 0.085, ry: 0.103, jaw: 0.16, gonion: 0.1 },
    hair: 'shag',
    hairColour: 0xd6ae5c,
    glasses: ['round', 0xb83a5c],
  },
};

function buildHair(b: Builder, { hair, hairColour, earrings }: Pupil, head: HeadShape): void {
  const style = {
    lower: (yaw: number) => hairLower(hair, yaw),
    thickness: (yaw: number, pitch: number, edge: number) => hairThick(hair, yaw, pitch, edge),
    colour: readColour(hairColour),
  };
  hairShell(b, head, style, 36, 9);
  hairLocks(b, head, style, locks[hair]);
  // A colour of 0 counts as no earrings, just as a missing one does.
  if (earrings) buildEarrings(b, head, earrings);
}

/** A cloak with a collar that wants to be noticed. */
function buildCollar(b: Builder, { col, trim }: { col: number; trim: number }): void {
  // Two sheets: the cloth outside, and the darkened trim a little further in, at 0.965 of the
  // width, so that the two do not coincide.
  for (const [shift, colour] of [
    [1, readColour(col)],
    [0.965, readColour(shade(trim, 0.75))],
  ] as const)
    b.grid(18, 2, (u, v) => {
      // Runs from -1 to 1 around the neck, with 0 at the nape. The ends lie 1.9 radians to either
      // side of it, which leaves the collar open in front.
      const away = u * 2 - 1;
      const angle = Math.PI + away * 1.9;
      // The collar climbs towards its ends: at the nape the rise is 0.05 and the upper edge stands
      // at 0.395, at the ends the rise is about 0.167 and the edge at about 0.51.
      const rise = 0.05 + 0.12 * Math.sin(Math.abs(away) * 1.35);
      const wide = (0.085 + 0.1 * v) * shift;
      // The lining's normals point inwards, or it would be lit like the outside.
      const side = shift === 1 ? 1 : -1;
      const point = [Math.sin(angle) * wide, 0.315 + (0.03 + rise) * v, Math.cos(angle) * wide * 0.88];
      return b.vertex(point, [Math.sin(angle) * side, 0.2, Math.cos(angle) * side], colour);
    });
}

function lookOf(pupilLook: Pupil): PersonLook {
  const { robe, shirt, vest, tie, skirt, legs, shoe, body, skin, hairColour } = pupilLook;
  // Worked out once and used twice, for the look and for buildHair, so the hair is shaped on the
  // very head it sits on. A pupil without a `head`, such as the lad, leaves the key out.
  const head = headOf({ skin, ...(pupilLook.head && { head: pupilLook.head }) });
  // Passed to tieQuads as a function, so the tie can follow the torso's own rows at whatever
  // height it asks for.
  const front = (y: number) => {
    const row = rowAt(torso, y);
    return row[3] + row[2];
  };
  // The spread has to come first: `legs` is a bare number in a Pupil, and the keys below replace
  // it and the hair style with the forms PersonLook wants.
  return {
    ...pupilLook,
    size: pupil,
    head,
    hair: ['short', hairColour],
    top: { colour: shirt },
    over: { kind: 'robe', colour: robe.col, trim: robe.trim },
    legs: skirt
      ? { kind: 'skirt', colour: 0x454a5e, length: 0.42, pleats: 14, socks: 0xe4e2dc, sockHeight: 0.75 }
      : { colour: legs },
    shoes: { kind: body === 'warlock' ? 'boots' : 'shoes', colour: shoe },
    pieces: {
      hair: { head: (b) => buildHair(b, pupilLook, head) },
      torso: {
        chest: (b) => {
          buildShirt(b, shirt, vest);
          // The warlock inherits a tie from `school`, so asking for `tie` alone would not keep it
          // off him.
          if (tie && body === 'pupil') tieQuads(b, front, tie);
          buildRobe(b, robe.col, robe.trim);
          if (body === 'warlock') buildCollar(b, robe);
        },
        pelvis: (b) => {
          buildRobeSkirt(b, robe.col, robe.trim, body === 'warlock' ? 0.74 : 0.62);
          if (body === 'warlock') buildSkirt(b, shirt);
        },
      },
    },
  };
}

export type Cast = Record<CastId, Person>;
export const buildCast = (r: Renderer): Cast =>
  Object.fromEntries(castIds.map((id) => [id, new Person(r, lookOf(looks[id]))])) as Cast;

export const drawActor = (person: Person, m: Solved, acting: Acting): void => person.draw(m, acting);
export type { Acting } from '#kits/films/person/person.ts';
