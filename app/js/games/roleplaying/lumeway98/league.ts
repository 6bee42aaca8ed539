// node tools/league.mjs app/js/games/roleplaying/lumeway98/league.ts --seeds 3: crews race through the last hall.
import { mulberry32 } from '#lib/random.ts';
import { CHARS, CLASHES } from './data/chars.ts';
import { STANDARD } from './data/cones.ts';
import { fightOut } from './rules/auto.ts';
import { Battle } from './rules/battle.ts';
import { Game } from './rules/game.ts';
import { hallOptions } from './rules/halls.ts';
import type { PathId } from './rules/types.ts';

const strikers: readonly PathId[] = ['edge', 'flood', 'rush'];
const roles: readonly (readonly PathId[])[] = [strikers, [...strikers, 'hex'], ['choir', 'hex'], ['ward', 'mend']];

/** Three crews for everybody: themselves, and whoever fills the other places that day. */
function makeCrews(): Record<string, readonly string[]> {
  const random = mulberry32(98);
  const crews: Record<string, readonly string[]> = {};
  const ids = Object.keys(CHARS) as (keyof typeof CHARS)[];
  for (const id of ids)
    for (let count = 1; count <= 3; count++) {
      const own = roles.findIndex((paths) => paths.includes(CHARS[id].path));
      const crew: string[] = [id];
      roles.forEach((paths, role) => {
        if (role === own) return;
        const fits = ids.filter(
          (one) =>
            paths.includes(CHARS[one].path) &&
            !crew.includes(one) &&
            !CLASHES.some((pair) => pair.includes(one) && crew.some((other) => pair.includes(other))),
        );
        crew.push(fits[Math.floor(random() * fits.length)]!);
      });
      crews[`${id} ${count}`] = crew;
    }
  return crews;
}
export const sides = makeCrews();

/** Of two stages that fear different things, one half each. */
const course = [
  [6, 0],
  [7, 1],
] as const;
const times = new Map<string, number>();

/** Cycles that a crew needs; whoever falls on the way has used up all there are, and some more. */
export function cyclesOf(crew: readonly string[], seed: number): number {
  const key = `${crew} ${seed}`;
  const known = times.get(key);
  if (known !== undefined) return known;
  const game = new Game({ seed: 1 });
  for (const id of crew) {
    game.debugChar(id, 80);
    game.fillTraces(id);
    const { path } = CHARS[id as keyof typeof CHARS];
    game.equipCone(id, game.debugCone(STANDARD[path]!, 80)!);
  }
  let sum = 0;
  for (const [stage, node] of course) {
    const { budget, ...options } = hallOptions(stage, node, 0);
    const battle = fightOut(
      new Battle({
        ...options,
        party: game.fhSpecs(crew),
        seed: seed * 31 + node,
        noContact: true,
        fh: { budget: 99 },
      }),
    );
    sum += battle.result.win ? battle.fh.cyc : 2 * budget;
  }
  times.set(key, sum);
  return sum;
}

export const meet = (one: readonly string[], other: readonly string[], seed: number): number =>
  Math.sign(cyclesOf(other, seed) - cyclesOf(one, seed));
