import { nearColumn, wakeColumns } from '../../kit/camera.ts';
import { type Coin, makeCoin } from './coins.ts';
import { courses, tilesOf } from './courses.ts';
import { type Foe, makeFoe } from './foes.ts';
import type { IsleHop } from './islehop.ts';

// Every course begins on the same shore; what lies behind the first mailbox is its own.

export const firstCoins = (): Coin[] => [
  makeCoin('coin', 130, 118),
  makeCoin('coin', 160, 118),
  makeCoin('coin', 240, 96),
  makeCoin('coin', 340, 118),
];
export const firstFoes = (): Foe[] => [makeFoe('crab', 210, 152, -0.85), makeFoe('crab', 380, 152, -0.95)];
/** The first columns have only these; those of the map begin here. */
const firstAwake = 32;

type Settler = (game: IsleHop, x: number, y: number, cell: { column: number; row: number }) => void;

/** What stands in the course from the beginning. */
const settlers: Readonly<Record<string, Settler | undefined>> = {
  u(game, x, _y, { column, row }) {
    game.planks.push({ x, y: 120, phase: column * 1.3 });
    game.tiles[row]![column] = '~';
  },
  '^': (game, x, y) => game.flowers.push({ x, y, timer: 0 }),
  M: (game, x) => game.gates.push(x),
};

export function layOut(game: IsleHop): void {
  game.tiles = tilesOf(courses[game.course]!);
  game.planks = [];
  game.flowers = [];
  game.gates = [];
  game.served = [];
  game.awake = firstAwake;
  game.tiles.forEach((line, row) => {
    line.forEach((letter, column) => {
      settlers[letter]?.(game, column * 16, row * 16 + game.top, { column, row });
    });
  });
}

const foes: Readonly<Record<string, string | undefined>> = {
  c: 'crab',
  g: 'gull',
  k: 'roller',
  p: 'puffer',
  P: 'pelican',
};
const coins: Readonly<Record<string, Coin['kind'] | undefined>> = { o: 'coin', m: 'mango', '*': 'stamp' };

/** Things of the map come alive shortly before they are seen. */
export function wake(game: IsleHop): void {
  game.awake = wakeColumns(game.tiles, game.awake, nearColumn(game.scrollX, 3), (letter, column, row) => {
    const [x, y] = [column * 16, row * 16 + game.top];
    const foe = foes[letter];
    if (foe) game.enemies.push(makeFoe(foe, x, y, -0.7 - game.course * 0.05));
    const coin = coins[letter];
    if (coin && !(coin === 'stamp' && game.stamps.includes(game.course))) game.coins.push(makeCoin(coin, x, y));
    if (letter === 'p') game.tiles[row]![column] = '~';
  });
}

/** What was met before a game was put down is in its record. */
export function skipMet(game: IsleHop): void {
  game.awake = Math.max(firstAwake, nearColumn(game.scrollX, 3));
}
