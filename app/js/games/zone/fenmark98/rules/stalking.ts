import type { Actor } from '../records.ts';
import { away, DT, wrapAngle } from './clock.ts';
import type { Game } from './game.ts';
import { MUTANTS } from './kinds.ts';
import { campfires } from './markers.ts';
import { burst } from './shots.ts';
import { stepTo } from './steps.ts';

/**
 * The invisible one does not come at once: frogs fall silent, one hears him breathe, and he goes round and waits for a
 * back. Light stops him, fire sends him home; whoever has only a pistol can get away.
 */
interface Hunt {
  /** Seconds that he will still go round, and has been going round. */
  left: number;
  gone: number;
  /** Seconds of light in his eyes. */
  fear: number;
  breathT: number;
  side: 1 | -1;
  /** In the game's real seconds. */
  shunsUntil: number;
}
const hunts = new WeakMap<Actor, Hunt>();

function huntOf(game: Game, a: Actor): Hunt {
  const known = hunts.get(a);
  if (known) return known;
  const hunt: Hunt = { left: 12, gone: 0, fear: 0, breathT: 0.4, side: game.rng.chance(0.5) ? 1 : -1, shunsUntil: 0 };
  hunts.set(a, hunt);
  return hunt;
}

/** He has had enough of light for now, and hunts nobody. */
export const isCowed = (game: Game, a: Actor): boolean => (hunts.get(a)?.shunsUntil ?? 0) > game.realTime;

/** Whether something that is not seen has chosen him. */
export const isStalked = ({ near }: Game): boolean =>
  near.some((one) => one.kind === 'bloodsucker' && !one.dead && one.target === 'player');

/** How far a fire keeps him off, and how far a lamp reaches. */
const [warmth, beam] = [8, 17];

const isAtFire = ({ world, player }: Game): boolean => campfires(world).some((fire) => away(fire, player) < warmth);

function leave(game: Game, a: Actor, hunt: Hunt, seconds: number): void {
  Object.assign(hunt, { shunsUntil: game.realTime + seconds, fear: 0, gone: 0, left: 12 });
  Object.assign(a, { target: null, lastSeen: null, goal: { x: a.home.x, y: a.home.y } });
  game.sound('bloodsucker_hurt', a.x, a.y, a.z + 1.4, 0.7);
  game.msg('Дыхание отдаляется. Через минуту подала голос лягушка.', '#a0e0ff');
}

/** After a bite he is gone again, for a few breaths. */
export const drawBack = (game: Game, a: Actor): void =>
  void Object.assign(huntOf(game, a), { left: game.rng.range(3.5, 5.5), gone: 3 });

/** One step of his hunt; answers whether he still keeps his distance. */
export function stalk(game: Game, a: Actor): boolean {
  const { player, world } = game;
  const hunt = huntOf(game, a);
  const far = away(a, player);
  if (isAtFire(game)) return (leave(game, a, hunt, 40), true);
  const yaw = Math.atan2(a.y - player.y, a.x - player.x);
  const aside = Math.abs(wrapAngle(yaw - player.yaw));
  const { speed } = MUTANTS.bloodsucker;
  const flee = () => void stepTo(game, a, { x: a.x + Math.cos(yaw) * 6, y: a.y + Math.sin(yaw) * 6 }, speed, 0.5);
  hunt.breathT -= DT;
  if (hunt.breathT <= 0) {
    hunt.breathT = far < 9 ? 1.1 : 1.7;
    game.sound('bloodsucker_breath', a.x, a.y, a.z + 1.6, 1);
    burst(game, [a.x, a.y, a.z + 1.75], 'dust', 5, 0.5); // One sees it in the cold.
    if (!game.flag('breath')) {
      game.setFlag('breath');
      game.emit({
        type: 'hint',
        text: 'Лягушки смолкли. Рядом кто-то дышит. Фонарь ему в глаза и пятиться: к огню или к людям. В темноту не бежать.',
      });
    }
  }
  const isLit =
    game.isTorchLit &&
    aside < 0.4 &&
    far < beam &&
    world.lineOfSight(player.x, player.y, game.eyeZ(), a.x, a.y, a.z + 1.4);
  if (isLit) {
    a.visibleT = Math.max(a.visibleT, 0.25);
    hunt.fear += DT;
    hunt.left = Math.max(hunt.left, 3);
    if (hunt.fear > 1.5 + 2.5 * game.diff.harm) leave(game, a, hunt, 60);
    else flee();
    return true;
  }
  hunt.left -= DT;
  hunt.gone += DT;
  // A back is what he waits for; in the end he comes anyhow.
  if (hunt.left <= 0 || (hunt.gone > 6 && aside > 2)) {
    hunt.left = 0;
    return false;
  }
  if (far < 6) flee();
  else {
    const round = yaw + hunt.side * 0.5;
    const range = Math.max(9, 15 - hunt.gone * 0.6);
    const to = { x: player.x + Math.cos(round) * range, y: player.y + Math.sin(round) * range };
    if (!world.walkable(to.x, to.y)) hunt.side = hunt.side === 1 ? -1 : 1;
    stepTo(game, a, to, speed * 0.62, 0.5);
  }
  return true;
}
