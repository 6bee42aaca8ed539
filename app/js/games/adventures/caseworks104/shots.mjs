/*
 * Builds the list of staged scenes for this case, each entry pairing a walkthrough step with a
 * room and a piece of code to run there. `after` turns these into one `do` value through the
 * shared moments kit. The step names are those of solution.ts, so a step renamed there must be
 * renamed here too. The code is held in strings that rely on `g` and `ui` being in scope where
 * they run, so a mistake inside one shows up only then.
 */
import { momentsOf } from '../kit/moments.mjs';

export { size } from '../kit/moments.mjs';

const moments = momentsOf('caseworks104');
/**
 * Writes the room as a deed: 'oval' becomes `at oval`, the same wording that the deeds in
 * solution.ts use.
 */
const after = (step, room, more) => moments.after(step, `at ${room}`, more);

/**
 * The chase entry runs its own loop of 190 updates of 0.05, which puts the drive 9.5 time units in
 * before the gavel and tool are set.
 */
export const shots = [
  {
    do: after(
      'the president agrees',
      'oval',
      `g.place('drovik', 'oval', 96, 178, 'e'); g.place('plimb', 'oval', 126, 186, 'e'); g.centerCam(true);
      g.say('pres', 'Здравствуйте! Я согласен! С вами тоже!');`,
    ),
  },
  {
    do: after(
      'a flyer',
      'lawn',
      `g.place('drovik', 'lawn', 470, 178, 'e'); g.place('plimb', 'lawn', 500, 186, 'e'); g.centerCam(true);
      g.say('gavelton', 'Отвечу коротко: я Гэвелтон. Шесть метров характера.');`,
    ),
  },
  {
    do: after(
      'a call that says yes',
      'oval',
      `g.place('drovik', 'oval', 330, 180, 'e'); g.place('plimb', 'oval', 362, 186, 'e'); g.centerCam(true);
      g.say('harnic', 'Военной комнаты нет. Это картина. В жанре двери.');`,
    ),
  },
  {
    do: after(
      'the first one',
      'street',
      `const { GaveltonChase } = await import('/js/games/adventures/caseworks104/chase.ts');
      const drive = new GaveltonChase(g); Object.assign(g, { mode: 'drive', drive });
      for (let step = 0; step < 190; step++) drive.update(0.05);
      drive.gavel.z = 9; drive.tool = 'beacon'; g.say('plimb', 'Между лопаток! Он же просит!', { x: 160, y: 24 }); g.mx = 176; g.my = 90;`,
    ),
    at: 0.1,
  },
  {
    do: after(
      'a secretary',
      'oval',
      `const { openCalendar } = await import('/js/games/adventures/caseworks104/government.ts');
      g.run(openCalendar(g)); for (let step = 0; step < 12; step++) ui.step(0.1); ui.moveTo(150, 98);`,
    ),
  },
  {
    do: after(
      'a call that says yes',
      'oval',
      `g.closeup = { kind: 'olvaris', t0: g.time, clock: 46.4 }; g.hideUI = true; ui.step(0.01);`,
    ),
  },
];
