import type { Pose } from '#kits/films/figure/bones.ts';
import type { Grip } from '#kits/films/hands.ts';
import { putHand } from '#kits/films/person/hold.ts';
import { solvePose } from '#kits/films/person/joints.ts';
import { faceOf, mixFaces } from '#kits/films/person/moods.ts';
import { type Acting, Person, type PersonLook, type Solved } from '#kits/films/person/person.ts';
import { type Size, sizeOf } from '#kits/films/person/sizes.ts';
import { blinkAt } from '#kits/films/song.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Renderer } from '#lib/gpu/renderer.ts';
import type { ScoreReader } from '#lib/music/score.ts';

type Point = readonly number[];

/** Somebody at a moment: who he is, what he wears, how he stands. */
export interface Actor {
  /** Whose voice moves the mouth. */
  id: string;
  look: string;
  pose: Pose;
  /** Palms that lie on places of the world. */
  holds?: Partial<Record<'L' | 'R', Point | ((m: Solved) => Point)>>;
  /** Where the elbows of such arms point, seen from the chest. */
  poles?: Partial<Record<'L' | 'R', Point>>;
  grips?: Grip | Partial<Record<'L' | 'R', Grip>>;
  gaze?: Point;
  /** 0 to 1: closes the eyes and lets the face go. */
  asleep?: number;
  isHidden?: boolean;
  /** Does not sing along, whoever sings. */
  isSilent?: boolean;
  /** Where several wear the same, each has a number: whoever shares a body with others is bent anew at each draw. */
  double?: number;
}
export interface Acted extends Actor {
  m: Solved;
  acting: Acting;
}

/** Everybody who is seen in a clip, in all their clothes. */
export class Company {
  private readonly r: Renderer;
  private readonly looks: Readonly<Record<string, PersonLook>>;
  private readonly music: ScoreReader;
  private readonly people = new Map<string, Person>();

  constructor(r: Renderer, looks: Readonly<Record<string, PersonLook>>, music: ScoreReader) {
    this.r = r;
    this.looks = looks;
    this.music = music;
  }

  /** Builds everybody, one at each step. */
  *warm(): Generator<number> {
    const names = Object.keys(this.looks);
    for (const [at, name] of names.entries()) {
      this.personOf(name);
      yield (at + 1) / names.length;
    }
  }

  private personOf(look: string, double = 0): Person {
    const key = double ? `${look} ${double}` : look;
    let person = this.people.get(key);
    if (!person) this.people.set(key, (person = new Person(this.r, this.looks[look]!)));
    return person;
  }

  act(actor: Actor, t: number): Acted {
    return { ...actor, m: bonesOf(actor, this.looks), acting: this.faceAt(actor, t) };
  }

  private faceAt({ id, pose, grips, gaze, asleep = 0, isSilent }: Actor, t: number): Acting {
    const sung = isSilent ? { open: 0, wide: 0 } : this.music.mouth(id, t);
    const open = Math.max(sung.open, pose.mouth);
    const wide = sung.open > 0 ? sung.wide : pose.wide;
    const awake = faceOf(pose.mood);
    return {
      mood: asleep > 0 ? mixFaces(awake, faceOf('asleep'), asleep) : awake,
      blink: Math.max(pose.blink, blinkAt(t, seedOf(id))),
      ...(open > 0 && asleep < 0.5 && { open, wide }),
      ...(gaze && asleep < 0.5 && { gaze: gaze as [number, number] }),
      ...(grips && { grips }),
    };
  }

  draw({ look, double, m, acting, isHidden }: Acted, options?: DrawOptions): void {
    if (!isHidden) this.personOf(look, double).draw(m, acting, options);
  }
}

const seedOf = (id: string) => [...id].reduce((sum, sign) => sum * 3 + sign.charCodeAt(0), 0) % 97;

/** Bones need no meshes: cameras ask for them before anything is drawn. */
export function bonesOf({ look, pose, holds, poles }: Actor, looks: Readonly<Record<string, PersonLook>>): Solved {
  const size: Size = sizeOf(looks[look]!.size);
  const m = solvePose(pose, size);
  for (const side of ['L', 'R'] as const) {
    const place = holds?.[side];
    if (place) putHand(m, size, side, typeof place === 'function' ? place(m) : place, poles?.[side]);
  }
  return m;
}

/** The middle of a palm in the world. */
export const palmOf = ({ m }: Pick<Acted, 'm'>, side: 'L' | 'R' = 'L'): V => {
  const hand = m[`hand${side}`];
  return V3.add([hand[12]!, hand[13]!, hand[14]!], V3.mul([hand[4]!, hand[5]!, hand[6]!], -0.075));
};
