import { expect, test } from 'vitest';
import { Bot } from './bot.ts';
import { corridor } from './levels/corridor.ts';
import { sector } from './levels/sector.ts';
import { Station } from './rules/core.ts';
import { World } from './rules/world.ts';

const tic = 1 / 30;

/** Goes from flag to flag, and says where it stuck. */
function playTo(world: World, goals: readonly (readonly [flag: string, x: number, z: number])[]): string[] {
  const bot = new Bot(world);
  const log: string[] = [];
  for (const [flag, x, z] of goals) {
    const begun = world.time;
    const isDone = () => (flag === 'exit' ? world.isAtExit : world.flags.has(flag));
    while (!isDone()) {
      world.step(tic, bot.to({ x, z }, tic));
      const { player } = world;
      if (world.isDead || world.time - begun > 150)
        throw new Error(
          `${world.isDead ? 'Dead' : 'Stuck'} on the way to ${flag} at ${player.x.toFixed(1)} ${player.z.toFixed(1)}, ${log.join(', ')}, target ${world.target?.type}`,
        );
    }
    log.push(`${flag} ${world.time.toFixed(0)} s ${world.player.hp.toFixed(0)} hp ${world.player.reserve}`);
  }
  return log;
}

const first = [
  ['button', 32.7, 18.1],
  ['accident', 32.7, 18.1],
  ['crowbar', 2.5, 13.5],
  ['sent', 29.3, 17.4],
  ['signed', 31.6, 18.2],
  ['key', 29.3, 17.4],
  ['called', 55.8, 11.2],
  ['arrived', 53, 11.2],
  ['exit', 58.5, 13.5],
] as const;
const second = [
  ['pistol', 10.2, 19.5],
  ['fuseA', 17.2, 3.2],
  ['fuseB', 25.5, 31.8],
  ['pumped', 34, 23],
  ['found', 34.5, 39.5],
  ['running', 48, 25.5],
  ['power', 48, 26.3],
  ['exit', 58.5, 21.5],
] as const;

test('a bot plays both levels from start to end, with what it carries', () => {
  const one = new World(corridor());
  const log = playTo(one, first);
  const { hp, reserve, crowbar } = one.player;
  const two = new World(sector(), { player: { hp, reserve, crowbar } });
  console.log(log, playTo(two, second));
  expect(Station).toBeDefined();
}, 60000);
