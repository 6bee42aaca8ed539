/*
 * Stages six moments of the case for pictures. An entry joins a finished story step and a room
 * with a script, held as text, that places actors, starts a line or runs a minigame forward. The
 * step names are those in solution.ts, so a step renamed there must be renamed here too.
 */
import { momentsOf } from '../kit/moments.mjs';

export { size } from '../kit/moments.mjs';

/**
 * Bound to this case's id, so the step names below are looked up among its own steps.
 */
const moments = momentsOf('caseworks103');
/**
 * Turns a bare room name into a deed: 'casino' becomes 'at casino', the form solution.ts uses.
 */
const after = (step, room, more) => moments.after(step, `at ${room}`, more);

/**
 * The scripts expect g, and in one case ui, to be in scope where they run. Loops have fixed ends:
 * the card one stops after 60 steps even if the mode stays 'room'.
 */
export const shots = [
  {
    do: after(
      'the word at the door',
      'playland',
      `g.place('drovik', 'playland', 206, 180, 'w'); g.place('plimb', 'playland', 250, 186, 's'); g.centerCam(true);
      g.say('lovey', 'Обнимите меня. Все обнимают. Кто сам, кто крепко.');`,
    ),
  },
  {
    do: after(
      'a lost game',
      'casino',
      `g.place('drovik', 'casino', 186, 172, 'e'); g.place('plimb', 'casino', 150, 184, 'e'); g.centerCam(true);
      g.say('wembric', 'Я никогда не встаю. Это моя природа.');`,
    ),
  },
  {
    do: after(
      'a token',
      'casino',
      `const { playCards } = await import('/js/games/adventures/caseworks103/cards.ts');
      g.run(playCards(g)); for (let step = 0; step < 60 && g.mode === 'room'; step++) { g.skipLine(); ui.step(0.1); }
      for (let step = 0; step < 8; step++) ui.step(0.1);`,
    ),
  },
  {
    do: after(
      'the family',
      'backroom',
      `g.setRoom('office', { x: 92, y: 170, dir: 'e' }); const w = g.actor('wembric');
      Object.assign(w, { act: 'aim', keepAct: true, dir: 'w' }); g.say('wembric', 'Руки вверх, господа! Я СТОЮ. Вы понимаете, насколько это серьёзно?');`,
    ),
  },
  {
    do: after(
      'the induction',
      'street',
      `const { MobChase } = await import('/js/games/adventures/caseworks103/chase.ts');
      const drive = new MobChase(g); Object.assign(g, { mode: 'drive', drive });
      for (let step = 0; step < 168; step++) drive.update(0.05);
      drive.mob.muzzle = 1; g.mx = 150; g.my = 90;`,
    ),
    at: 0.1,
  },
  {
    do: after(
      'a tool',
      'factory',
      `g.place('drovik', 'factory', 236, 176, 'w'); g.place('plimb', 'factory', 280, 182, 'w'); g.centerCam(true);
      g.say('borrel', 'Всем улыбаться! Я вычту за грусть!');`,
    ),
  },
];
