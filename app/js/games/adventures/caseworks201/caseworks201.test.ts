/*
 * Plays the case's own solution up to a named step, then leaves that path and checks how the game
 * answers. Each call of playTo builds a new player, so a flag changed in one test can't reach
 * another; only the art and the list of steps are shared. Some tests go through typed deeds, while
 * others call the quiz, the presents or the hint directly on the player's game.
 */
import { describe, expect, test } from 'vitest';
import { Art } from '../kit/art.ts';
import { Walkthrough } from '../kit/stage/walkthrough.ts';
import { plimbHint } from './advice.ts';
import { frostledger } from './frostledger.ts';
import { Quiz } from './games/quiz.ts';
import { sendGift } from './rooms/workshop.ts';
import { solved } from './solution.ts';

const art = new Art(frostledger);
const { steps } = solved;
/**
 * Plays the steps before the named one, not that step itself. The name must match exactly: for an
 * unknown one findIndex gives -1, and slice(0, -1) plays everything but the last step.
 */
const playTo = (name: string): Walkthrough => {
  const player = new Walkthrough({ ...solved, art });
  player.play(
    steps.slice(
      0,
      steps.findIndex((step) => step.name === name),
    ),
  );
  return player;
};
/**
 * Remembers the length of the log first, so only the lines added by these deeds come back.
 */
const said = (player: Walkthrough, deeds: string): readonly string[] => {
  const before = player.game.log.length;
  player.do(deeds);
  return player.game.log.slice(before);
};

test('nobody drives before he knows where to', () => {
  const player = playTo('a label');
  player.do('at street\nuse car');
  expect(player.game.dialog).toBeNull();
  player.do('at office\nuse parcel\nparcel > radiator\nat street\nuse car');
  expect(player.game.dialog?.id).toBe('trip');
});

test('a doll is wound up once', () => {
  const player = playTo('a boxer');
  expect(said(player, 'key > betty')).toHaveLength(2);
  expect(said(player, 'key > betty')).toEqual(['drovik: Ещё оборот, и у неё лопнет пружина. А у нас второй нет.']);
});

describe('the quiz:', () => {
  // The body of describe runs once, so the three cases share this quiz. The empty generator stands
  // in for the ending, which judge never reaches.
  const quiz = new Quiz(playTo('hunger').game, function* () {});
  test.each([
    ['a free letter is always the right one', 0, 0, { declared: 3, winner: undefined }],
    ['the vain answer wins when none is free', 0, 3, { declared: 3, winner: 'drovik' }],
    ['also when the candidate gives it', 3, 0, { declared: 3, winner: 'gavelton' }],
  ])('%s', (_, whisper, own, verdict) => {
    expect(quiz.judge(0, whisper, own)).toEqual(verdict);
  });
});

test('a wrong present is refused for one reason, a second one for another', () => {
  const player = playTo('eight presents');
  const { game } = player;
  // Returns only the first line that the sending added; later ones are left out.
  const send = (to: string, what: string) => {
    const before = game.log.length;
    game.run(sendGift(game, to, what));
    player.settle();
    return game.log[before];
  };
  // The order matters: the third call expects the refusal that the second one has brought about.
  expect(send('Воттлу', 'quiet')).toContain('НЕ ЗАГАДЫВАЛ');
  expect(send('Воттлу', 'till')).toContain('УПАКОВАН');
  expect(send('Воттлу', 'till')).toContain('УЖЕ ОТПРАВЛЕН');
});

test('the partner knows the finale before the crate, and the crate once it is over', () => {
  const { game } = playTo('a repair');
  // Asked before santaDown is set, because the hint is worked out from the flags as they are at
  // the call.
  const finale = plimbHint(game);
  expect(finale).toContain('самолётик');
  game.flags.santaDown = true;
  expect(plimbHint(game)).toContain('на ящике');
});
