import type { Game } from './game.ts';
import { inventory } from './player.ts';
import type { Mark } from './records.ts';
import { AMMO, WEAPONS } from './tables.ts';
import { startWave } from './waves.ts';

/** Whoever falls gets up with half his health at least, and has a moment to look round. */
const [leastHealth, breath] = [50, 1.5];

/**
 * Whoever has fallen twice or more in one scene finds the property men on his side: nobody is left before a fight
 * that he cannot win with what he had. Each time they bring more.
 */
export function helpAgain({ player }: Game, falls: number): void {
  const boxes = Math.min(4, falls - 1);
  if (boxes <= 0) return;
  player.hp = Math.max(player.hp, Math.min(200, 50 + 50 * boxes));
  player.armor = Math.max(player.armor, 50 * boxes);
  for (const id of player.weapons) {
    const { ammo } = WEAPONS[id];
    if (ammo) player.ammo[ammo] = Math.max(player.ammo[ammo], Math.min(AMMO[ammo].max, AMMO[ammo].box * boxes));
  }
}

/** How everything stands between two fights. Nobody is about then. */
export function markOf(game: Game): Mark {
  const { player, waves, def, stats, items, scene, openGates } = game;
  const { x, z, yaw } = player;
  const begun = [...waves.values()].filter(({ started }) => started);
  const ids = (isDone: boolean) => begun.filter(({ done }) => done === isDone).map(({ id }) => id);
  return {
    scene: scene + 1,
    x,
    z,
    yaw,
    had: inventory(game),
    stats: { ...stats },
    gates: openGates,
    done: ids(true),
    next: ids(false),
    triggers: def.triggers.flatMap(({ done }, at) => (done ? [at] : [])),
    // What fell out of somebody's pocket is gone by then.
    items: items.filter(({ taken, left }) => !taken && left === undefined).map((item) => ({ ...item })),
  };
}

/** Puts a new game where a mark was made. What the level does not know is passed over. */
export function goToMark(game: Game, mark: Mark): void {
  const { player, waves, def, stats } = game;
  player.hp = Math.max(leastHealth, mark.had.hp);
  game.time = mark.stats.time;
  Object.assign(stats, mark.stats, { total: mark.stats.kills, secretsTotal: def.secrets, falls: stats.falls });
  game.items = mark.items.map((item) => ({ ...item }));
  for (const at of mark.triggers) if (def.triggers[at]) def.triggers[at].done = true;
  for (const id of mark.gates) game.openAtOnce(id);
  for (const id of mark.done) if (waves.has(id)) Object.assign(waves.get(id)!, { started: true, done: true });
  for (const id of mark.next) {
    startWave(game, id);
    for (const group of waves.get(id)?.groups ?? []) group.t += breath;
  }
}
