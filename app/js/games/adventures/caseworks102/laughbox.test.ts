/*
 * Replays the case's own solution up to a named step, then pokes at the finished state, so a check
 * starts from a position a player can reach. Deeds go in as text and results are read from the
 * log, the flags, the actors and the inventory. The rat chase is stepped by hand with fixed time
 * slices, and the themes are checked as plain data with no game at all.
 */
import { expect, test } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { Buf } from '../kit/paint/buffer.ts';
import { C } from '../kit/paint/palette.ts';
import { songSeq, type Theme, voices } from '../kit/sound/score.ts';
import { Walkthrough } from '../kit/stage/walkthrough.ts';
import { farness, RatChase } from './chase.ts';
import { solved } from './solution.ts';
import { themes } from './themes.ts';

/** The case right after a step of its solution. */
function after(step?: string): Walkthrough {
  const player = new Walkthrough(solved, 7);
  // Plays up to and including the named step. With no name, or one that matches nothing, findIndex
  // gives -1, the slice is empty and the game is left at its start.
  player.play(solved.steps.slice(0, solved.steps.findIndex(({ name }) => name === step) + 1));
  return player;
}
const said = (player: Walkthrough, deeds: string): string => {
  const before = player.game.log.length;
  player.do(deeds);
  return player.game.log.slice(before).join('\n');
};

test.each([
  [9, 60, 'green'],
  [15, 45, 'green'],
  [18.7, 36, 'orange'],
  [40, 0, 'orange'],
])('rats %f ahead fill %i pixels of their gauge in %s', (z, pixels, colour) => {
  const { game } = after();
  const chase = new RatChase(game);
  chase.rat.z = z;
  const frame = new Buf(320, 200);
  game.skipScene();
  for (let step = 0; step < 40; step++) game.update(0.1);
  chase.drawTools(frame, game);
  // Counts the pixels of the exact expected shade along row 8, so a bar of the right length in the
  // other colour counts as 0.
  const filled = Array.from({ length: 320 }, (_, x) => frame.get(x, 8)).filter(
    (one) => one === (colour === 'green' ? C.green[4] : C.orange[3]),
  );
  expect([filled.length, farness(z) < 0.4]).toEqual([pixels, colour === 'green']);
});

test('the chase can be won by somebody who only steers and shoots, and gives the foam once', () => {
  for (const seed of [1, 2, 3, 4, 5]) {
    const { game } = after('the foam');
    // Overwrites the generator's state with a whole number below 1e9, which makes each of the five
    // chases repeatable.
    game.rng.s = Math.floor(mulberry32(seed)() * 1e9);
    const chase = new RatChase(game);
    Object.assign(game, { mode: 'drive', drive: chase });
    // 12,000 slices of 0.05 allow 600 seconds; a chase still running then leaves the mode at drive
    // and fails below.
    for (let step = 0; step < 12_000 && game.mode === 'drive'; step++) {
      chase.autoplay();
      game.update(0.05);
    }
    expect([game.mode, game.flags.chaseWon, game.inv.filter((id) => id === 'cream').length]).toEqual(['room', true, 1]);
  }
});

test('the actor smells the cow at 22 seconds, sees her at 45, and sooner when one talks to her', () => {
  const player = after('a crying rabbit');
  player.do('at sitcom\ntalk director');
  const start = player.game.log.length;
  // 24 lies between the two marks, so she is smelt but not yet seen. The second talk, not the
  // clock, then reveals her well before 45.
  player.do('wait 24');
  expect(player.game.log.slice(start).filter((line) => line.includes('фермой'))).toHaveLength(1);
  expect(said(player, 'talk mulva')).not.toContain('ЭТО КОРОВА');
  expect(said(player, 'talk mulva\nwait 3')).toContain('ЭТО КОРОВА');
  expect(player.game.flags).toMatchObject({ take: null, takeNo: 1 });
  expect(said(player, 'lampshade > mulva\ntalk director')).toContain('Дубль 2');
  // A disguise that is not used up, and only one of them.
  expect(player.game.has('cream')).toBe(true);
  player.do('cream > mulva');
  expect([player.game.actor('mulva').v, player.game.has('cream')]).toEqual(['cream', true]);
  expect(said(player, 'say aunt')).toContain('дубль 3');
});

test('without water the hostess gets up again', () => {
  const player = after('both hands');
  const heard = said(player, 'talk tavra\nsay cow');
  expect(heard).toContain('КОРОВА?!');
  expect(heard).toContain('воды');
  expect(player.game.flags.bearFried).toBeFalsy();
  expect(player.game.actor('tavra').act).toBe('');
});

test('every theme of its own fills its bars', () => {
  // A bar is sixteen steps, so a part of 4 bars must come to 64 on every line it has.
  for (const [id, theme] of Object.entries<Theme>(themes))
    for (const part of theme.song)
      for (const line of ['chords', ...voices] as const)
        if (part[line])
          expect(
            songSeq(part[line], () => {}),
            `${id}, ${line}: ${part[line]}`,
          ).toBe(part.bars * 16);
});
