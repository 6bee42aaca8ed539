import type { Missile, Person, Place, State } from '../types.ts';
import type { SoundName } from './recipes.ts';

type Player = Pick<Person, 'fight' | 'mv'>;

/** What is heard when somebody begins with it. */
const begun: readonly (readonly [SoundName, (player: Player) => boolean])[] = [
  ['torch', ({ fight }) => fight.torch === true],
  ['torchOut', ({ fight }) => !fight.torch],
  ['windUp', ({ fight }) => fight.act?.kind === 'wind'],
  ['draw', ({ fight }) => fight.mode === 'bow' && fight.draw !== null],
  ['reload', ({ fight }) => fight.reload !== null],
  ['bandage', ({ fight }) => fight.binding !== null],
  ['jump', ({ mv }) => !mv.onGround && !mv.ladder && !mv.swim && mv.vel[1] > 1],
];
/** Between two rungs, and two turns of a wheel, in metres. */
const rung = 0.45;
const turn = 1.3;
/** An arrow that passes so near is heard. */
const close = 4;

/** What the player's hands and feet do without telling anybody, and what flies past his ears. */
export class Doings {
  private before: boolean[] | undefined;
  private last: Place | undefined;
  private way = 0;
  private readonly passed = new WeakSet<Missile>();

  step({ player, missiles }: State): SoundName[] {
    const { mv, fight } = player;
    const now = begun.map(([, is]) => is(player));
    const heard = begun.filter((_, at) => now[at] && this.before?.[at] === false).map(([name]) => name);
    this.before = now;

    const [x, y, z] = mv.pos;
    const { last = mv.pos } = this;
    this.last = [x, y, z];
    const isRolling = mv.chair !== null || mv.pushing !== null;
    this.way += mv.ladder ? Math.abs(y - last[1]) : isRolling ? Math.hypot(x - last[0], z - last[2]) : 0;
    if (this.way > (mv.ladder ? rung : turn)) {
      this.way = 0;
      heard.push(mv.ladder ? 'ladder' : 'wheel');
    }

    const [ex, ey, ez] = fight.aim.eye;
    for (const missile of missiles) {
      const { pos, by } = missile;
      if (by === 0 || this.passed.has(missile) || Math.hypot(pos[0] - ex, pos[1] - ey, pos[2] - ez) > close) continue;
      this.passed.add(missile);
      heard.push('whistle');
    }
    return heard;
  }
}
