/*
 * Lists the moments of the case to picture, each a string of code that drives the game into
 * position. Most start from a named walkthrough step, so the names given to after must match step
 * names in solution.ts.
 */
import { momentsOf } from '../kit/moments.mjs';

export { size } from '../kit/moments.mjs';

const moments = momentsOf('caseworks');
const after = (step, room, more) => moments.after(step, `at ${room}`, more);

/**
 * The opening shot has no step to start from, so it plays a new game in ticks of 0.1, at most 130
 * of them (13 in game time), and stops once the log holds Nibbet's refusal.
 */
export const shots = [
  {
    do: `const ui = window.caseworks; ui.newGame();
      for (let step = 0; step < 130 && !ui.g.log.some((line) => line.startsWith('nibbet: Нет')); step++) ui.step(0.1);`,
    at: 0.6,
  },
  {
    do: after(
      'Ofrey',
      'vottle',
      `g.place('drovik', 'vottle', 196, 176, 'e'); g.say('vottle', 'Смотреть бесплатно. Моргать по тарифу.');`,
    ),
  },
  {
    do: after(
      'words',
      'quenna',
      `g.run(g.exec(() => g.talkTo('blots'), 'x')); for (let line = 0; line < 6; line++) { g.skipLine(); ui.step(0.1); }`,
    ),
  },
  {
    do: after(
      'a blow',
      'dream',
      `g.setRoom('dream', { x: 160, y: 176, dir: 's' }); g.say('drovik', 'Моё бюро. Только фиолетовое.');`,
    ),
  },
  { do: after('the second visit', 'studio', `g.say('flinder', 'НЕ САДИСЬ!');`) },
];
