/*
 * Builds a hall with a seven by seven board whose golden squares strike every eight seconds, and
 * runs those moves. The function move, hung on the area, warns, strikes whoever stands on gold,
 * then swaps the colours. The board's kinds hold the present colours, and own.turn counts the
 * moves.
 */
import { Builder } from '../rules/builder.ts';
import { away, hitFoe, hurtPlayer } from '../rules/combat.ts';
import type { Game } from '../rules/game.ts';
import type { AreaDef, Env } from '../rules/records.ts';
import { around, cold, every, gate, north, south, warm } from './parts.ts';

const period = 8;
const [rows, wide] = [7, 2.8];
/**
 * Runs row by row: index 0 is at (-8.4, 12), index 48 at (8.4, 28.8).
 */
const places = Array.from({ length: rows * rows }, (_, at): readonly [number, number] => [
  ((at % rows) - (rows - 1) / 2) * wide,
  12 + Math.floor(at / rows) * wide,
]);
/** Golden squares move next; whoever stands on one is taken. */
const colours = (turn: number) => places.map((_, at) => ((at + Math.floor(at / rows) + turn) % 2 ? 'end' : 'back'));

function move(game: Game): void {
  const { board, player, foes, own, t, fight } = game;
  if (!board || !fight) return;
  const isSoon = t % period > period - 1.6;
  // The second test looks one tick back, so the warning comes once, at 6.4 seconds into the
  // period.
  if (isSoon && (t - 1 / 60) % period <= period - 1.6) {
    game.msg('Сейчас походят золотые. Сойдите на тёмные!', 1.5);
    game.sfx('swell');
  }
  if (!every(game, period)) return;
  own.turn = (own.turn ?? 0) + 1;
  // Taken from the colours the player has been looking at. The swap must stay at the end of the
  // function, or the blow would fall on squares that were dark a moment ago.
  const golden = places.filter((_, at) => board.kinds[at] === 'end');
  // Measures the larger of the two offsets, which makes the area square. It is a little smaller
  // than the tile, 1.35 against 1.4, so on the seam between two tiles nobody is taken.
  const isTaken = (one: { x: number; z: number }) =>
    golden.some(([x, z]) => Math.max(Math.abs(one.x - x), Math.abs(one.z - z)) < 1.35);
  // Marks are shown only within 9 of the player; the blow itself reaches the whole board.
  for (const [x, z] of golden)
    if (away({ x, z }, player) < 9) game.ev({ t: 'explode', x, y: 0.3, z, r: 1.5, kind: 'mark' });
  game.sfx('die');
  for (const foe of foes) {
    if (!foe.ground || !isTaken(foe)) continue;
    if (hitFoe(game, foe, { dmg: 38, up: 9, kb: 2, stun: 0.8, key: 'charge' })) game.styleHit('taken', 14);
  }
  if (player.ground && isTaken(player)) hurtPlayer(game, 8, undefined, { knock: true, up: 8, kb: 2 });
  board.kinds = colours(own.turn);
}

/** Somebody else's game, which is not over. */
export function draughts(usual: Partial<Env>): AreaDef {
  const b = new Builder();
  b.env({ ...usual, fog: [0.14, 0.1, 0.16], far: 56 }, 'Чужая партия');
  b.room(-14, 0, 14, 42, 9, { wall: 'velvet', floor: 'wood', ceil: 'wood', gaps: { s: [gate(0)], n: [gate(0)] } });
  b.door('s', 0, 0.7, north, 'under:n').door('n', 0, 41.3, south, 'board:start', { need: 'fight_match' });
  for (const x of [-12, 12])
    for (const z of [8, 20, 34]) b.solid('pawn', x, z, 0.7, 2.6).light(x * 0.8, 4, z, z === 20 ? cold : warm, 1.6);
  for (const [x, z] of places) b.block(x - 1.4, -0.2, z - 1.4, x + 1.4, 0.3, z + 1.4, 'board', { render: false });
  // Here pos is -1, which is no index in places: nobody travels over this board.
  b.board({ kinds: colours(0), places, pos: -1, left: 0 });
  b.breaks('crate', 10, [-12, 4], [12, 4], [12, 39]).breaks('vase', 11, [-12, 39]);
  b.hint([-9, 2, 9, 7], 'Здесь уже играют. Золотые клетки ходят каждые восемь секунд и бьют всех, кто на них стоит.');
  b.fight(
    'match',
    [-13.4, 7, 13.4, 40],
    [
      around('pugalo', 6, 0, 20, 7),
      [...around('claw', 3, 0, 20, 6), ...around('strelok', 2, 0, 32, 6)],
      [...around('latnik', 3, 0, 20, 7), { type: 'horist', x: 0, z: 34 }],
    ],
  );
  b.each(move);
  return b.def;
}
