import { Animator, type Posed } from '../anim/animator.ts';
import type { Joints } from '../anim/skeleton.ts';
import { BODY, type Body } from '../rules/core.ts';
import type { FighterDef, Look } from '../rules/definition.ts';
import { betweenJoints, type Item } from '../view/scene.ts';

/** Somebody who only stands there, with all that the animator asks of a fighter. */
export const standIn = (def: FighterDef): Posed => ({
  def,
  sd: def,
  B: { ...BODY, ...def.body },
  state: 'idle',
  t: 0,
  dur: 0,
  pos: { x: 0, y: 0, z: 0 },
  yaw: 0,
  dir: 5,
  walkDir: 0,
  vy: 0,
  hp: 1,
  maxHp: 1,
  react: undefined,
  stance: '',
  bt: false,
  isLying: false,
  m: { throwS: undefined },
});

export const lookFor = (def: FighterDef, costume: number): Look => def.costumes[costume] ?? def.look;

export interface Show {
  def: FighterDef;
  costume: number;
  an: Animator;
  fake: Posed;
  look: Look;
  B: Body;
  t: number;
  o: { yaw?: number; x?: number; y?: number; z?: number };
  last: Joints;
}

/**
 * Takes one step at once, so there are joints to draw before the first tickShow.
 */
export function showcase(def: FighterDef, costume = 0, o: Show['o'] = {}): Show {
  const fake = standIn(def);
  const an = new Animator(fake);
  return { def, costume, an, fake, look: lookFor(def, costume), B: fake.B, t: 0, o, last: an.step() };
}

export function tickShow(show: Show, pose: 'idle' | 'win' | 'down'): void {
  const { fake } = show;
  show.t++;
  // A new pose starts from its beginning; the same pose keeps counting.
  if (fake.state !== pose) fake.t = 0;
  fake.state = pose;
  fake.t++;
  // Must be kept before the next step, because itemOf blends from these joints to the new ones.
  show.last = show.an.j;
  show.an.step();
}

/**
 * Eyes shut for 6 steps out of every 170, unless the figure is winning.
 */
export const itemOf = ({ def, costume, an, fake, look, B, o, last, t }: Show, share: number): Item => ({
  key: `${def.id}:${costume}`,
  look,
  B,
  mood: fake.state === 'win' ? 'glad' : fake.state === 'down' || t % 170 > 163 ? 'shut' : 'calm',
  j: betweenJoints(last, an.j, share),
  pos: { x: o.x ?? 0, y: o.y ?? 0, z: o.z ?? 0 },
  yaw: o.yaw ?? Math.PI / 2,
});
