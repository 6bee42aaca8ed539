import { furnish } from './furnishing.ts';
import { profileOf } from './profiles.ts';

/**
 * A zone is written as a line of pieces: a letter, its length in units of 32 pixels, and what stands along it.
 *
 * f flat  u d gentle slopes  U D steep ones  h hill  v valley  w waves  r ramp  g gap  s S a step up or down  L loop
 *
 * o rings  a an arc of rings  q rings high up  e sweeper  y fan  b bellows  k spikes  ^ spring  > booster
 * B rings in a box  I shield  X shoes  1 a life  C weather vane  P platform  H higher platform  E emerald  . nothing
 */
const scripts: readonly { name: string; line: string; boss: readonly BossTrick[] }[] = [
  {
    name: 'LAVENDER STEPPE',
    boss: ['swoop'],
    line: `f10:.oo. u4:o f8:.e.B h8:o f6:P d4:oo L6 f6:.X f6:e.o r4 f8:a.. w12:o.e.o v8:oo f8:C..^ f6:.q. u6:o
      f8:y.P. D4:o f10:>..oo h10:.o.e g3:a f10:..I.e L6 f6:o U3 f8:E.P D3:o w8:e.e v10:o.o f10:b..o f8:B. r4 f10:a..`,
  },
  {
    name: 'COPPER CANYON',
    boss: ['bombs'],
    line: `f8:.o. s1 f5:e s1 f6:.B. S1 S1 f5:o g4:a f7:.k. f8:^..P f6:E U4:o f6:e.e D6:o f8:>.. L6 f4:o r4 g3:a f9:..b
      v8:o f6:C. s1 f7:y.y s1 f6:I S1 f6:ke D5:oo f6:>. L6 L6 f6:o g3:a f6:b g3:a f6:e s1 f8:X.. w12:o.e.o S1 f6:k
      h10:o f9:>..o r4 f12:a..e f8:B1`,
  },
  {
    name: 'GLASS HARBOR',
    boss: ['drill'],
    line: `f8:.o. d4:o f5:P g5:a f6:.e f6:P. g4:a f6:H w10:o.y.o f7:I.. g4:a f5:b g4:a f6:>. L6 f5:o r4 g4:a f8:..e
      f8:C.^. f7:qE U4 f7:y.k v10:o.o f6:X. D4:o L6 f5:o g4:a f5:e g4:a f5:e g4:a f8:B.. w12:o.y.o f9:>..b r4 g3:a
      f12:..oo f7:I`,
  },
  {
    name: 'NIGHT RAILWAY',
    boss: ['bombs', 'swoop'],
    line: `f9:.>.o f6:e L6 f6:o. f7:k.e h6:o h6:o f8:B.y U5:o f6:>. D7:oo L6 f5:e r4 f11:a..b s1 f6:k. s1 f6:e S1 S1
      f8:C.X w14:e.o.y.o f8:^E. f8:..P g4:a f7:b f9:>.oo L6 L6 f5:o U3 f6:y D6:o r4 g3:a f10:..k f8:I.e v10:o.b.o
      f10:>..1 L6 f9:o.o`,
  },
  {
    name: 'SNOW TURBINE',
    boss: ['wind', 'bombs'],
    line: `f8:.oo U4:o f6:b D4:o w8:e v8:oo f8:k.I g4:a f6:y.y h12:o.e.o f6:>. L6 f5:o r4 g4:a f9:..b s1 f5:k s1 f5:k s1
      f8:H.C D6:oo D4:o L6 f6:e f9:X..^ f7:qE w14:b.o.y.o f6:k. g3:a f5:e g3:a f5:k g3:a f9:.B> U3:o f6:y D5:o L6 r4
      f12:a..b f8:o`,
  },
  {
    name: 'CLOUD DEPOT',
    boss: ['drill', 'orbs'],
    line: `f8:.o. g5:a f6:P. g5:a f6:y. f7:H.. g4:a f6:b s1 g4:a f6:e f8:>.I L6 L6 r4 g4:a f9:..k f8:^.P f8:..E g5:a
      f7:C.y w10:o.b.o g4:a f6:e g4:a f6:k g4:a f9:X..> h12:o.y.o L6 f5:o D4:o r4 g4:a f9:..b S1 f6:y.y g5:a f9:B..
      f9:>.oo L6 r4 f12:a..1`,
  },
  {
    name: 'WIND ENGINE',
    boss: ['swoop', 'bombs', 'orbs', 'drill', 'wind'],
    line: `f9:.B.e f7:k.b s1 f6:y s1 f7:k.e S1 S1 g4:a f6:b f9:>..I L6 L6 L6 r4 g4:a f10:..e U5:o f7:k.y D6:o w12:b.e.b
      f9:C.^. f7:qE g5:a f6:k g5:a f6:y.y f9:X..> L6 r4 g4:a f9:..b s1 f6:k s1 f6:b s1 f7:y.e D6:oo L6 g4:a f6:k g4:a
      f8:B.1 v12:o.e.o f10:>..o L6 L6 r4 f12:a..I f8:oo`,
  },
];

export type BossTrick = 'swoop' | 'bombs' | 'drill' | 'orbs' | 'wind';

export interface Place {
  x: number;
  y: number;
}
export interface ThingPlace extends Place {
  kind: string;
}
export interface Loop extends Place {
  radius: number;
}
export interface Zone {
  name: string;
  boss: readonly BossTrick[];
  /** Height of the ground every four pixels; infinite over a gap. */
  heights: Float32Array;
  width: number;
  platforms: (Place & { width: number })[];
  loops: Loop[];
  things: ThingPlace[];
  rings: Place[];
  /** Where the countess waits. */
  arena: number;
}

export const zoneCount = scripts.length;
export const worldHeight = 520;
export const sample = 4;
const unit = 32;
const loopRadius = 50;

export const zoneNames = scripts.map(({ name }) => name);

export function buildZone(index: number): Zone {
  const { name, boss, line } = scripts[index] ?? scripts[0]!;
  const zone: Zone = {
    name,
    boss,
    heights: new Float32Array(),
    width: 0,
    platforms: [],
    loops: [],
    things: [],
    rings: [],
    arena: 0,
  };
  let level = 320;
  for (const word of `${line} f26`.trim().split(/\s+/)) level = addPiece(zone, word, level);
  zone.arena = zone.width - 24 * unit;
  return zone;
}

/** Answers on which level the next piece begins. */
function addPiece(zone: Zone, word: string, level: number): number {
  const [, kind = 'f', size = '1', along = ''] = /^([a-zA-Z])(\d+)(?::(.*))?$/.exec(word) ?? [];
  const length = Number(size);
  const from = zone.width;
  const [shape, rise] = profileOf(kind)(length);
  const count = (length * unit) / sample;
  const piece = Array.from({ length: count }, (_, at) => level + shape(at / count));
  zone.heights = Float32Array.from([...zone.heights, ...piece]);
  zone.width += length * unit;
  const next = level + rise;
  if (kind === 'L') zone.loops.push({ x: from + 3 * unit, y: next, radius: loopRadius });
  [...along].forEach((letter, place) => {
    const x = from + ((place + 0.5) / along.length) * length * unit;
    furnish(zone, letter, x, kind === 'g' ? next : heightAt(zone, x));
  });
  return next;
}

export function heightAt({ heights }: Zone, x: number): number {
  const at = x / sample;
  const left = Math.max(0, Math.min(heights.length - 1, Math.floor(at)));
  const [here, next] = [heights[left]!, heights[Math.min(heights.length - 1, left + 1)]!];
  // Between a wall or a gap and its neighbour there is nothing in the middle.
  return Math.abs(next - here) > 14 || next === here ? here : here + (next - here) * (at - left);
}
