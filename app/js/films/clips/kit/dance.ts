import {
  type ArmPose,
  Dance,
  type Danced,
  type DanceParts,
  LEGS,
  type LegPose,
  MOVES,
  type Move,
} from '#kits/films/dance.ts';
import { blinkAt, heldTo, type SongTime, singingFace } from '#kits/films/song.ts';
import { Ferrask } from './cast/arm.ts';
import type { CastPose } from './cast/types.ts';

export type { ArmPose, Choreography, Danced, KeyPose, LegPose, Move } from '#kits/films/dance.ts';

/**
 * Dances of the clips' cast. Tables go in, the pose of a time comes out:
 *
 *     const dance = castDance({ song, form: 'nerraKelpin', arms: { roof: { ik: [0.05, 0.78, 0.04] } }, moves: { … } });
 *     const danced = dance.at([[0, 'idle'], [4.6, 'roof']], t);
 *     const pose = castPose(danced, { x: 0, z: -1, ry: 0 }, { face: danceFace(song, 'nerra', t, danced) });
 *
 * Each body has a dance of its own, since arms are solved once for each name and side. A place that both hands hold, such
 * as a steering wheel, is an arm like any other: `{ ik: [0.15, 0.3, 0.4] }`.
 */
export interface CastDance extends Omit<DanceParts, 'beatAt' | 'beat' | 'reach' | 'size'> {
  song: SongTime;
  /** The form whose arms reach for the places. */
  form: string;
  /** Larger bodies reach further: all places are so many times farther from the hips. */
  scale?: number;
}

/** Arms that most dances know, as the cast holds them. */
export const CAST_ARMS = {
  down: { a: [0.05, 0, 0.13, 0.22] },
  bent: { a: [0.3, 0.15, 0.2, 1.6], wig: [0.06, 0, 0.05, 0.12] },
  up: { a: [2.85, 0, -0.22, 0.2], wig: [0, 0, 0.05, 0.08] },
  high: { a: [3, 0, -0.06, 0.05] },
  out: { a: [0.1, 0, 1.42, 0.12], wig: [0, 0, 0.05, 0.06] },
  front: { a: [1.5, 0.1, 0.02, 0.1] },
  back: { a: [-0.6, 0, 0.25, 0.3] },
  hip: { ik: [0.165, 0.045, 0.035], hint: [-0.3, 0.3, 0.85, 1.6] },
  heart: { ik: [0.03, 0.29, 0.15], hint: [0.5, -0.5, 0.4, 1.9] },
  clap: { ik: [0.024, 0.36, 0.3], hint: [0.9, -0.3, 0.25, 1.5] },
  wave: { a: [2.5, 0, -0.35, 0.7], wig: [0, 0, 0.22, 0.25] },
  fist: { a: [1.3, 0.1, 0.25, 1.9] },
} as const satisfies Record<string, ArmPose>;

export function castDance({ song, form, scale = 1, arms, ...tables }: CastDance): Dance {
  return new Dance({
    ...tables,
    arms: { ...CAST_ARMS, ...arms },
    beatAt: song.beatAt,
    beat: song.beat,
    reach: (side, place, hint) =>
      Ferrask.ik(
        form,
        side,
        place.map((part) => part * scale),
        hint,
      ),
  });
}

/** A dancer on his place; `dx` of a key is a step to his left. */
export function castPose(
  danced: Danced,
  { x = 0, z = 0, ry = 0 }: { x?: number; z?: number; ry?: number } = {},
  rest: CastPose = {},
): CastPose {
  const { shL, shR, elL, elR, hipL, hipR, knL, knR, spine, neck, dx, dy, more } = danced;
  const limbs = { shL, shR, elL, elR, hipL, hipR, knL, knR, spine, neck };
  return {
    ...limbs,
    x: x + dx * Math.cos(ry),
    z: z - dx * Math.sin(ry),
    ry: ry + danced.ry,
    lift: dy,
    hair: more.hair ?? 0,
    ...rest,
  };
}

export interface SungSteps {
  /** Above these the mouth is `belt` or `beam`, `sing`, and `say`. */
  loud?: number;
  sings?: number;
  says?: number;
  /** Eyes with which a loud voice is a `belt`; with all others it beams. */
  belts?: readonly string[];
}

/** Eyes and mouth of a dancer who sings, drawn twelve times a second: `open|sing`. */
export function danceFace(
  song: SongTime,
  who: string,
  time: number,
  { eyes, mood }: Pick<Danced, 'eyes' | 'mood'>,
  { loud = 0.82, sings = 0.5, says = 0.2, belts = ['happy'] }: SungSteps = {},
): string {
  const t = heldTo(time);
  const isBlinking = eyes === 'open' && blinkAt(t, who.length) > 0.5;
  const steps = [
    [loud, belts.includes(eyes) ? 'belt' : 'beam'],
    [sings, 'sing'],
    [says, 'say'],
  ] as const;
  return `${isBlinking ? 'shut' : eyes}|${singingFace<string>(song.voiceAt(who, t), steps, mood === 'kiss' ? 'oh' : mood)}`;
}

/** Tables of the kit, for those that a film makes of them. */
export const danceTables: { legs: Record<string, LegPose>; moves: Record<string, Move> } = { legs: LEGS, moves: MOVES };
