/*
 * Lists the scenes to be pictured for this adventure. Each one names a walkthrough step to start
 * from and a room to be in, then adds a piece of script, as text, that sets the figures, the
 * camera and a spoken line.
 */
import { momentsOf } from '../kit/moments.mjs';

export { size } from '../kit/moments.mjs';

/**
 * Kept as text because it is pasted in front of each scene's own script, where g must be in reach.
 * Plimb stands 32 to the right and 8 lower: stand(176, 182, 'w') puts him at (208, 190).
 */
const stand = `
  const stand = (x, y, dir) => {
    g.place('drovik', g.roomId, x, y, dir);
    g.place('plimb', g.roomId, x + 32, y + 8, dir);
    g.centerCam(true);
  };
`;
const moments = momentsOf('caseworks106');
/**
 * The step has to match a name in the solution's list letter for letter, such as 'a glove'.
 * Renaming a step there means changing it here too.
 */
const after = (step, room, more) => moments.after(step, `at ${room}`, stand + more);

/**
 * The scripts are strings, so the type checker does not look inside them. In the prism scene, time
 * minus 1.2 stands for the wait that split makes before the colours part.
 */
export const shots = [
  {
    do: after(
      'a consolation',
      'moon',
      `stand(470, 180, 'e'); g.say('harnic', 'Стоп. Вход с красного уровня. Ваш жёлтый. Вы прохладный человек.');`,
    ),
  },
  {
    do: after(
      'a consolation',
      'moon',
      `const { KeypadGame } = await import('/js/games/adventures/caseworks106/keypad.ts');
      const pad = new KeypadGame(g, function* () {}); Object.assign(g, { mode: 'keypad', drive: pad });
      pad.board = ['x', 'o', 'x', 'o', 'o', '', 'x', '', '']; pad.last = 4;
      g.say('brommet', 'Я обхожу свои победы за клетку.', { x: 160, y: 44 }); g.mx = 196; g.my = 138;`,
    ),
    at: 0.1,
  },
  {
    do: after(
      'a lamp that bows',
      'sanctum',
      `stand(170, 180, 'e'); g.place('plimb', 'sanctum', 222, 160, 'n'); g.actor('plimb').scripted = true;
      for (const [at, part] of ['red', 'green', 'blue'].entries()) {
        g.place('plimb' + part, 'sanctum', 282 + at * 22, 164 + at * 9, 'e'); g.actor('plimb' + part).v = part;
      }
      g.camLock = 74; g.centerCam(true); g.visit.prism = g.time - 1.2;
      g.say('plimbred', 'КТО ЗДЕСЬ?! Я ЗДЕСЬ! ГДЕ ГОРКА?!');`,
    ),
    at: 0.3,
  },
  {
    do: after(
      'a glove',
      'vottle',
      `stand(176, 182, 'w'); g.say('plimbgreen', 'Я попробовал ценник. Кисло. Но съедобно.');`,
    ),
  },
  {
    do: after(
      'a glove',
      'street',
      `stand(196, 178, 'e'); g.say('plimb', 'Им хорошо. И мне хорошо. Дровик, а почему тебе нехорошо?');`,
    ),
  },
  {
    do: after(
      'gluttony',
      'sanctum',
      `g.visit.fight = { trap: 1, bound: true, oddrickIn: false, lander: 'up', cycle: 1, started: true };
      g.room.setup(g); g.ep.dress(g); g.camLock = 20; g.centerCam(true);
      g.say('oddrick', 'Номер первый! Доброволец согласен, он просто ещё не знает!');`,
    ),
    at: 0.2,
  },
];
