import type { Pose } from '#kits/films/figure/bones.ts';
import type { Player } from '../kit/theatre.ts';
import type { Kind } from './cast.ts';
import { SPOTS } from './office.ts';
import { base, seated, setArms } from './poses.ts';
import { mouthFor, music } from './shots.ts';

const { sin } = Math;

export interface Extras extends Partial<Omit<Player, 'id' | 'look' | 'pose' | 'name'>> {
  /** Throws no shadow of his own: he stands where none could fall. */
  noShadow?: boolean;
}

/** Somebody of this clip: who he is, whose body and clothes he has, how he stands, and with whom he opens his mouth. */
export const actor = (
  id: string,
  _kind: Kind,
  look: string,
  pose: Pose,
  role: string,
  extras: Extras = {},
): Player => ({
  id: role,
  name: id,
  look,
  pose,
  isSilent: true,
  ...extras,
});

/** Opens the mouth as the song wants it; whoever sings loudest gives it its shape. */
function sung(p: Pose, role: string, t: number): Pose {
  p.mouth = Math.max(p.mouth, mouthFor(role, t));
  if (p.mouth > 0) p.wide = Math.max(...music.singers.map((singer) => music.mouth(singer, t).wide));
  return p;
}

export const agentA = (id: string, p: Pose, t: number, opts: Extras & { look?: string } = {}): Player => {
  const { look = 'agent', ...extras } = opts;
  return actor(id, 'agent', look, sung(p, 'agent', t), 'agent', extras);
};
export const crooner = (p: Pose, t: number, opts: Extras = {}): Player =>
  actor('crooner', 'agent', 'crooner', sung(p, 'crooner', t), 'crooner', opts);

/** At his desk, where he belongs. */
export function presidentSeated(t: number, extra: Extras & { neck?: Pose['neck']; mood?: string } = {}): Player {
  const { neck, mood, ...extras } = extra;
  const [x, z] = SPOTS.chair;
  const p = seated('president', base(x, z + 0.06, 0), 0.57);
  setArms(p, [0.7, -0.2, 0.25, 0.7], [0.7, -0.2, 0.25, 0.7]);
  p.neck = neck ?? [0.02 * sin(0.8 * t), 0.1 * sin(0.45 * t), 0.05 * sin(0.6 * t)];
  p.spine = [0.02, 0, 0];
  if (mood) p.mood = mood;
  return actor('president', 'president', 'president', sung(p, 'president', t), 'president', extras);
}

export const president = (p: Pose, t: number, extras: Extras = {}): Player =>
  actor('president', 'president', 'president', sung(p, 'president', t), 'president', extras);

export const partner = (p: Pose, t: number, extras: Extras = {}): Player =>
  actor('partner', 'partner', 'partner', sung(p, 'partner', t), 'partner', extras);

/** Beside the desk, with her weight on one leg. */
export function partnerStand(x: number, z: number, yaw: number, t: number): Pose {
  const p = base(x, z, yaw);
  p.hipL = [0.03, 0, 0.12];
  p.knR = [0.12, 0, 0];
  p.spine = [0, 0.04 * sin(0.7 * t), 0.03];
  return p;
}
