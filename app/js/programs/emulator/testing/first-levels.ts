/*
 * Supplies automatic players that can finish the first level of a cartridge, looked up by rom id.
 * Some react to the game's state at each step, one stacks pieces by a cost, and the others hand a
 * goal to solve and play back the path it returns. Planner and stacker count their calls and
 * remember choices, so a player belongs to one game and hold must be called once for each step.
 * The two tests, isDone and isLost, only read the game.
 */
import type { AcornDuo } from '../cartridges/acornduo/acornduo.ts';
import type { BladeClash } from '../cartridges/bladeclash/bladeclash.ts';
import type { BlockDash } from '../cartridges/blockdash/blockdash.ts';
import type { DropStack } from '../cartridges/dropstack/dropstack.ts';
import { columns, type Piece, rows, turnCells } from '../cartridges/dropstack/shaft.ts';
import type { InkPanel } from '../cartridges/inkpanel/inkpanel.ts';
import type { IsleHop } from '../cartridges/islehop/islehop.ts';
import type { JungleGuns } from '../cartridges/jungleguns/jungleguns.ts';
import { bottleX } from '../cartridges/ringrush/boss.ts';
import type { RingRush } from '../cartridges/ringrush/ringrush.ts';
import { allyPad } from '../cartridges/tankyard/drivers.ts';
import type { TankYard } from '../cartridges/tankyard/tankyard.ts';
import type { Cartridge, PadKey } from '../kit/cartridge.ts';
import { brawl } from './brawler.ts';
import { fight } from './fighter.ts';
import { type Goal, solve } from './solve.ts';

/** Somebody who plays the first level of a cartridge: what he holds in the next step. */
export interface Player<T = Cartridge> {
  hold(game: T): readonly PadKey[];
  isDone(game: T): boolean;
  isLost(game: T): boolean;
}

/** Looks for the whole way once the level has begun, then holds what it found. */
function planner<T extends Cartridge>(goal: Goal<T>): Player<T> {
  let path: (readonly PadKey[])[] | undefined;
  let step = 0;
  return {
    hold(game) {
      // The same counter serves the start taps and the playback, which is why it goes back to 0
      // once the path is there.
      if (game.mode !== 'play') return step++ % 30 < 15 ? ['start'] : [];
      if (!path) {
        path = solve(game, goal).path;
        step = 0;
      }
      // Each entry of the path is held for goal.steps calls: with 8, calls 0 to 7 use entry 0 and
      // calls 8 to 15 entry 1. After the last entry nothing is held.
      return path[Math.floor(step++ / goal.steps)] ?? [];
    },
    isDone: goal.isWon,
    isLost: goal.isLost,
  };
}

const press = (...keys: PadKey[]): readonly PadKey[] => keys;
const runAndJump = [
  press('right', 'b'),
  press('right', 'b', 'a'),
  press('right'),
  press('right', 'a'),
  press(),
  press('left'),
  press('left', 'a'),
  press('a'),
];

/** Drops each piece where the stack stays lowest and has the fewest holes. */
function stacker(): Player<DropStack> {
  let wanted: { turns: number; column: number } | undefined;
  let held: PadKey | undefined;
  return {
    hold(game) {
      const last = held;
      held = undefined;
      if (last) return []; // Every press is let go again.
      if (game.mode !== 'play') held = 'start';
      else {
        // Chosen once for each piece and kept over many calls, while turns counts down what is
        // still to be pressed. Turning comes before moving because the column was worked out for
        // the turned shape.
        wanted ??= bestPlace(game);
        if (wanted.turns > 0) {
          wanted.turns--;
          held = 'a';
        } else if (game.piece.column !== wanted.column) held = game.piece.column < wanted.column ? 'right' : 'left';
        else {
          // Cleared with the drop so that the next piece gets a choice of its own.
          wanted = undefined;
          held = 'b';
        }
      }
      return [held];
    },
    isDone: ({ lines }) => lines >= 10,
    isLost: () => false,
  };
}

function bestPlace(game: DropStack): { turns: number; column: number } {
  // Any place that fits beats the infinite cost. If none fits, the piece stays unturned in its
  // column. Equal costs keep the earlier find, which means fewer turns, then the column further
  // left.
  let best = { turns: 0, column: game.piece.column, cost: Number.POSITIVE_INFINITY };
  let cells = game.piece.cells;
  for (let turns = 0; turns < 4; turns++) {
    for (let column = 0; column <= columns - cells[0]!.length; column++) {
      const piece: Piece = { ...game.piece, cells };
      if (game.collides(piece, column, 0)) continue;
      let row = 0;
      // Lets the piece fall from row 0 to the last row where it still fits.
      while (!game.collides(piece, column, row + 1)) row++;
      const cost = costOf(game.board, piece, column, row);
      if (cost < best.cost) best = { turns, column, cost };
    }
    // Starts from the piece as it now lies, so the count of turns equals the presses of a still
    // needed.
    cells = turnCells(cells);
  }
  return best;
}

function costOf(board: readonly (readonly number[])[], { cells }: Piece, column: number, row: number): number {
  // The piece is laid into a copy, since the game's own board must not change while places are
  // compared.
  const after = board.map((line) => [...line]);
  cells.forEach((line, r) => {
    line.forEach((cell, c) => {
      if (cell) after[row + r]![column + c] = 1;
    });
  });
  // Each full line earns 12, but stays in the copy while heights and holes are counted.
  let cost = -after.filter((line) => line.every(Boolean)).length * 12;
  for (let c = 0; c < columns; c++) {
    const top = after.findIndex((line) => line[c]);
    // An empty column costs nothing, and going on with -1 would read a row that does not exist.
    if (top < 0) continue;
    // Height counts squared, so one tall column is worse than several low ones: 5 high costs 3, 10
    // high costs 12. Each gap below the top adds 6.
    cost += (rows - top) ** 2 * 0.12;
    for (let r = top; r < rows; r++) if (!after[r]![c]) cost += 6;
  }
  return cost;
}

/** By rom id. Each call makes a fresh player. */
export const firstLevels: Readonly<Record<string, () => Player>> = {
  tankyard: (): Player<TankYard> => ({
    hold(game) {
      if (game.mode !== 'play') return game.frame % 20 < 10 ? ['start'] : [];
      // The game's own ally driver steers the player here; its pad of flags is turned into a list
      // of the held keys.
      const pad = allyPad(game, game.player);
      return (['up', 'right', 'down', 'left', 'a'] as const).filter((key) => pad[key]);
    },
    isDone: ({ mode }) => mode === 'tally',
    isLost: ({ mode }) => mode === 'over',
  }),
  blockdash: () =>
    planner<BlockDash>({
      moves: runAndJump,
      steps: 8,
      isWon: ({ mode }) => mode === 'clear',
      isLost: ({ mode }) => mode === 'dying',
      // One step of power is worth 20 units of the way, and 20 counts of the timer cost one unit.
      progress: ({ brindo, timer }) => brindo.x + brindo.power * 20 - timer * 0.05,
      // Near states give the same text: x 100 and x 103 both become 12, and the timer changes the
      // text only every 32 counts.
      place: ({ brindo: { x, y, vx, vy, power }, timer }) =>
        [x >> 3, y >> 3, Math.round(vx), Math.round(vy / 2), power, timer >> 5].join(),
    }),
  jungleguns: () =>
    planner<JungleGuns>({
      moves: [
        press('right', 'b'),
        press('right', 'b', 'a'),
        press('b'),
        press('down', 'b'),
        press('right', 'up', 'b'),
        press('a', 'b'),
        press('left', 'b'),
      ],
      steps: 12,
      shared: ['tiles'],
      isWon: ({ mode }) => mode === 'clear',
      isLost: ({ mode }) => mode === 'dying',
      // Each point of health the boss has lost counts like 40 units of way, so hurting it pays
      // even while standing still.
      progress: ({ player, boss, score, timer }) => player.x + (28 - boss.health) * 40 + score * 0.03 - timer * 0.08,
      place: ({ player: { x, y, vy }, boss, enemies, timer }) =>
        [x >> 3, y >> 3, Math.round(vy / 2), boss.health, enemies.length, timer >> 5].join(),
    }),
  acornduo: () =>
    planner<AcornDuo>({
      moves: [
        press('right'),
        press('left'),
        press('right', 'a'),
        press('left', 'a'),
        press('b'),
        press('a'),
        press(),
        press('right', 'b'),
        press('left', 'b'),
      ],
      steps: 12,
      shared: ['plan'],
      isWon: ({ room }) => room > 0,
      isLost: ({ mode }) => mode === 'dying',
      progress: ({ enemies, hero, hearts, timer }) => {
        const left = enemies.filter(({ alive }) => alive);
        const away = left.map(({ x, y }) => Math.abs(x - hero.x) + Math.abs(y - hero.y) * 1.5);
        const health = left.reduce((sum, { hp }) => sum + hp, 0);
        // With enemies left, being near the closest one counts. In an empty room the way right
        // counts instead, with 200 more below y 140: x 100 and y 150 give 500. The length is
        // tested first because the minimum of no distances is Infinity.
        const door = left.length > 0 ? -Math.min(...away) / 2 : hero.x * 3 + (hero.y > 140 ? 200 : 0);
        // A point of enemy health weighs 400 and a heart 150, so landing a hit is worth losing a
        // heart.
        return hearts * 150 - health * 400 + (hero.holding === null ? 0 : 90) + door - timer * 0.12;
      },
      place: ({ hero: { x, y, dir, holding }, enemies, hearts, timer, crates }) =>
        [
          x >> 4,
          y >> 4,
          dir,
          holding,
          enemies.map(({ hp, alive }) => (alive ? hp : 0)),
          hearts,
          timer >> 6,
          crates.filter(({ thrown }) => thrown).length,
        ].join(),
    }),
  ringrush: () =>
    planner<RingRush>({
      moves: [
        press('right'),
        press('right', 'a'),
        press('right', 'down'),
        press(),
        press('left'),
        press('left', 'a'),
        press('a'),
      ],
      steps: 10,
      shared: ['zone'],
      isWon: ({ mode }) => mode === 'tally',
      isLost: ({ mode }) => mode === 'dying',
      progress: (game) => {
        const { boss, zephro, rings, time } = game;
        // Until the boss appears, the way counts, plus at most 60 for rings.
        if (!boss) return zephro.x + Math.min(20, rings) * 3;
        const target = boss.hp > 0 ? boss.x : bottleX(game);
        // The 20,000 is meant to lift the boss fight above the run before it. With hp 18, 10
        // rings, a distance of 50 and time 100 the sum is 20,000 + 2000 + 200 - 50 - 30 = 22,120.
        // At 0 hp the target becomes the bottle.
        return 20_000 + (20 - boss.hp) * 1000 + Math.min(20, rings) * 20 - Math.abs(target - zephro.x) - time * 0.3;
      },
      place: ({ zephro: { x, y, speed, vx, vy, ground, loop }, boss, time }) =>
        [
          x >> 4,
          y >> 4,
          Math.round((ground ? speed : vx) / 2),
          Math.round(vy / 3),
          loop,
          boss ? [boss.hp, time >> 4] : '',
        ].join(),
    }),
  bladeclash: (): Player<BladeClash> => ({
    hold: fight,
    // One win is enough; the whole bout need not be over.
    isDone: ({ player }) => player.wins > 0,
    isLost: ({ mode }) => mode === 'lost',
  }),
  inkpanel: (): Player<InkPanel> => ({
    hold: brawl,
    isDone: ({ page }) => page > 1,
    isLost: ({ mode }) => mode === 'lost',
  }),
  islehop: () =>
    planner<IsleHop>({
      moves: [
        press('right'),
        press('right', 'a'),
        press('right', 'b'),
        press('right', 'x'),
        press(),
        press('left'),
        press('a'),
      ],
      steps: 10,
      isWon: ({ mode }) => mode === 'clear',
      isLost: ({ mode }) => mode === 'falling',
      // Riding and flying each count like 60 units of way, which makes a detour for them
      // worthwhile.
      progress: ({ hero }) => hero.x + (hero.rides ? 60 : 0) + (hero.flies ? 60 : 0),
      place: ({ hero: { x, y, vx, vy, rides, flies }, timer }) =>
        [x >> 3, y >> 3, Math.round(vx), Math.round(vy / 2), rides, flies, timer >> 6].join(),
    }),
  dropstack: stacker,
};
