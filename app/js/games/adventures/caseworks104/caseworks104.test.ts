/*
 * Checks the song, the chase, the budget, the hints, the calls and the calendar of this adventure.
 * Pure functions are called with small made-up flags, while the rest is tried in a real game that
 * the recorded solution has played up to a named step. That walkthrough sits in one shared
 * variable, replaced at each playTo, so a test has to call playTo before it uses the player.
 */
import { describe, expect, test } from 'vitest';
import { ScoreReader } from '#lib/music/score.ts';
import { Art } from '../kit/art.ts';
import { songSeq, voices } from '../kit/sound/score.ts';
import type { Game } from '../kit/stage/game.ts';
import { Walkthrough } from '../kit/stage/walkthrough.ts';
import { ASK, MISS } from './calls.ts';
import { GaveltonChase, NEAR } from './chase.ts';
import { signHint } from './election.ts';
import { budgetRows, targets } from './government.ts';
import { follow, mouthsOf, olvaris, singing } from './number/olvaris.ts';
import { cuts } from './number/show.ts';
import { END, lyrics, STEP, score } from './number/song.ts';
import { oathbreak } from './oathbreak.ts';
import { solved } from './solution.ts';
import { THEMES } from './theme.ts';

const art = new Art(oathbreak);
const { steps } = solved;
let player: Walkthrough;
/** The story up to this step, without it. */
const playTo = (name: string): Game => {
  // A fresh walkthrough each time, so nothing leaks from one test into the next; only the art is
  // shared. The named step itself is not played, which leaves the game just before it.
  player = new Walkthrough({ ...solved, art });
  player.play(
    steps.slice(
      0,
      steps.findIndex((step) => step.name === name),
    ),
  );
  return player.game;
};
/**
 * Time moves in twentieths of a second, as in a running game: 9 seconds are 180 updates. One big
 * update would not try the same path.
 */
const pass = (game: Game, seconds: number) => {
  for (let step = 0; step < seconds * 20; step++) game.update(0.05);
};

describe('the number', () => {
  // The keys are the steps where notes begin. Length 3 at step 1 opens 1 and 2 and closes 3, so
  // that the next note is seen to start; length 2 at step 5 opens only 5.
  test('a note of three steps opens the mouths for two, one of a single step for that one', () => {
    expect([...mouthsOf({ 1: { len: 3 }, 4: { len: 1 }, 5: { len: 2 } }, 8)]).toEqual([0, 1, 1, 0, 1, 1, 0, 0]);
    expect([singing(-1), singing(END + 5)]).toEqual([false, false]);
  });

  // Columns are the name, the clock before, the music's position and piece, and the clock expected
  // after. Half a second back is followed and 0.7 is not, so the limit lies between them, whereas
  // a jump forward has no limit here.
  test.each([
    ['behind by half a second: back to the music', 10, 9.5, 'olvaris', 9.5],
    ['behind by 0.7: on its own time', 10, 9.3, 'olvaris', 10],
    ['ahead by any distance', 10, 80, 'olvaris', 80],
    ['another piece', 10, 9.8, 'oval', 10],
  ])('the clock, with the music %s', (_, clock, t, id, expected) => {
    const show = { clock, audio: 5 };
    // Called twice with the same position: the second call must not move the clock, whatever the
    // first one decided.
    follow(show, { id, t });
    expect(show.clock).toBe(expected);
    follow(show, { id, t }); // It stands still.
    expect(show.clock).toBe(expected);
  });

  test('everybody sings what is read, when it is read, and the cuts fill the song', () => {
    const reader = new ScoreReader(score());
    expect(reader.lines).toHaveLength(lyrics.length);
    // Every sung line has to lie within the time its text is shown. The start may be early by a
    // rounding error only, the end late by one step.
    for (const [at, { from, to }] of lyrics.entries()) {
      expect(reader.lines[at]!.at).toBeGreaterThanOrEqual(from - 0.001);
      expect(reader.lines[at]!.end).toBeLessThanOrEqual(to + STEP);
    }
    // Song and cuts must end together at 150; a longer song would leave its end without a picture.
    // The set counts different shots, so repeated ones do not help to reach 27.
    expect([END, cuts.at(-1)!.to, new Set(cuts.map(({ shot }) => shot)).size]).toEqual([150, 150, 27]);
  });

  test('each line is logged once, whatever the music does, and who skips it is through at once', () => {
    const game = playTo('a picture of a door');
    const before = game.log.length;
    game.run(olvaris(game));
    pass(game, 9);
    // After nine seconds the music is put back to 8.8, as if it lagged. A second log entry for a
    // line already sung would show up in the comparison below.
    game.musicPos = { id: 'olvaris', t: 8.8 };
    pass(game, 3);
    expect(game.log.slice(before)).toEqual(lyrics.slice(0, 2).map(({ singer, text }) => `${singer}: ${text}`));
    // A single update after the skip has to be enough to end the scene, and the unsung lines must
    // not pour into the log.
    game.skipScene();
    game.update(0.05);
    expect([game.busy, game.log.length]).toEqual([false, before + 2]);
  });
});

// Each voice that a part has must come to 16 steps a bar, so 4 bars need 64. A voice that falls
// short would drift against the others; the message names the theme, the voice and its notes.
test('every theme fills its bars', () => {
  for (const [id, { song }] of Object.entries(THEMES))
    for (const part of song)
      for (const voice of ['chords', ...voices] as const)
        if (part[voice])
          expect(
            songSeq(part[voice], () => {}),
            `${id}, ${voice}: ${part[voice]}`,
          ).toBe(part.bars * 16);
});

describe('the beacon', () => {
  // Sets up a drive with the statue exactly at NEAR, the farthest distance that still counts, and
  // the beacon in hand. The box is measured after that, since the throws are aimed by its edges.
  const chase = () => {
    const game = playTo('a mosquito');
    const drive = new GaveltonChase(game);
    Object.assign(game, { mode: 'drive', drive });
    Object.assign(drive.gavel, { z: NEAR });
    drive.tool = 'beacon';
    return { game, drive, ...drive.gavelBox() };
  };

  // Three misses come first: 5 pixels to the right, 5 below, and a throw at the middle from one
  // unit too far. None of them may use up the beacon. The hit is then 4 pixels out on both axes at
  // once, the very edge of what is allowed.
  test('sticks when it is thrown 4 pixels beside the statue, but not farther, and not from afar', () => {
    const { game, drive, x1, y0, x0, y1 } = chase();
    drive.throwBeacon(x1 + 5, y0);
    drive.throwBeacon(x0, y1 + 5);
    drive.gavel.z = NEAR + 1;
    drive.throwBeacon(160, 90);
    expect([drive.won, game.has('beacon')]).toEqual([false, true]);
    drive.gavel.z = NEAR;
    drive.throwBeacon(x1 + 4, y0 - 4);
    expect([drive.won, game.has('beacon'), game.flags.beaconOn]).toEqual([true, false, true]);
    player.settle();
    expect([player.game.roomId, player.game.mode, drive.wrecks]).toEqual(['lawn', 'room', []]);
  });

  test('that one does not have only gives back the wheel', () => {
    const { game, drive } = chase();
    game.drop('beacon');
    drive.throwBeacon(160, 90);
    expect([drive.tool, drive.won]).toEqual(['steer', false]);
  });

  test('is what the first missile flies to', () => {
    // targets gets a bare object with flags, which is enough as long as it reads nothing else from
    // the game.
    const first = (flags: object) => targets({ flags } as Game)[0]!.name;
    expect([{}, { beaconTaken: true }, { beaconTaken: true, beaconOn: true }].map(first)).toEqual([
      'Маяк 1: лавка Воттла',
      'Маяк 1: рядом',
      'Маяк 1: шоссе 95',
    ]);
  });
});

test('dated things join the budget, the neighbour before the shop', () => {
  // The first three rows are always there, so the second check cuts them off and looks only at
  // what the flags add, including its order.
  const ids = (flags: object) => budgetRows({ flags } as Game).map(({ id }) => id);
  expect(ids({})).toEqual(['hall', 'alamo', 'liberty']);
  expect(ids({ weeniesDated: true, tikiDated: true }).slice(3)).toEqual(['quenna', 'vottle']);
});

test('a hint knows where the card is', () => {
  const hint = (flags: object, inv: string[] = []) =>
    signHint(
      { flags, has: (id: string) => inv.includes(id) } as unknown as Game,
      'saidArmy',
      'poster',
      'Что?',
      'Ищите.',
    );
  // Cases run from done to unknown. Something already said gives no hint, even with the card in
  // the pile; the same two cards in either order give different advice, so the place in the list
  // matters; then come a card in the pocket and one not found.
  expect(hint({ saidArmy: true, cards: ['poster'] })).toBeNull();
  expect(hint({ cards: ['poster', 'oath'] })).toContain('сверху');
  expect(hint({ cards: ['oath', 'poster'] })).toContain('Листайте');
  expect(hint({}, ['poster'])).toContain('Положите');
  expect(hint({})).toBe('Ищите.');
});

test('a wrong snippet keeps the question, and complaints come round', () => {
  playTo('a call that says yes');
  // The right first answer moves the talk to question 1, so the test also shows that a miss does
  // not fall back to question 0.
  player.do('at office\nuse phone\nsay quenna\nsay who');
  const { game } = player;
  // One round more than there are complaints, to see the first come back. Filtering for her lines
  // leaves out the partner, who whispers at some of the misses.
  for (let miss = 0; miss <= MISS.length; miss++) {
    player.do('say pigeons');
    expect(player.game.log.filter((said) => said.startsWith('quenna')).slice(-2)).toEqual([
      `quenna: ${MISS[miss % MISS.length]}`,
      `quenna: ${ASK[1]}`,
    ]);
  }
  expect(game.dialog?.stage).toBe(1);
});

test('the guru is away for nine seconds, and whoever saves meanwhile finds him again', () => {
  playTo('a sign, while nobody minds it');
  player.do('at street\ntalk oddrick\nsay vanish');
  const { game } = player;
  // Looks through player each time and not through the game kept above, so that it still sees the
  // right actor after the reload.
  const guru = () => player.game.actor('oddrick').visible;
  pass(game, 8);
  expect(guru()).toBe(false);
  pass(game, 2);
  expect(guru()).toBe(true);
  player.do('talk oddrick\nsay vanish');
  expect(guru()).toBe(false);
  // Reloaded while he is away: the script that would bring him back is not waited for, and he must
  // be there at once.
  player.do('reload');
  expect([guru(), player.missed]).toEqual([true, []]);
});

// The choices build on each other, each jump starting from the day chosen before. 17 to 20 and
// back to 12 keep the peace; from 12 to 24 the war begins. Another order would test other jumps.
test('the calendar: only who jumps over the day of friendship has a war', () => {
  playTo('a forgotten friend');
  const choose = (day: string) => {
    player.do('at oval\nuse calendar');
    (player.game.drive as unknown as { press(id: string): void }).press(day);
    player.settle();
    return Boolean(player.game.flags.war);
  };
  expect([choose('17'), choose('20'), choose('12'), choose('24')]).toEqual([false, false, false, true]);
});
