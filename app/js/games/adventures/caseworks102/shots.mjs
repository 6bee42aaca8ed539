/*
 * Lists staged moments of this case, each made by after from a title, the name of a place and a
 * string of code. The strings use g and ui to set flags, place actors, open close-ups or start
 * speech, so a picture can begin in mid-scene.
 */
import { momentsOf } from '../kit/moments.mjs';

export { size } from '../kit/moments.mjs';

const { after } = momentsOf('caseworks102');

/**
 * The scene code is text, so renaming a flag, actor or room elsewhere raises no type error here;
 * search these strings too.
 */
export const shots = [
  {
    do: after(
      'a crying rabbit',
      'at sitcom',
      `g.flags.take = { dis: 'lampshade', clock: 9, warned: false }; g.actor('mulva').v = 'lampshade';
       g.place('drovik', 'sitcom', 96, 176, 'e'); g.place('plimb', 'sitcom', 52, 180, 'e');
       g.say('tamsel', 'Боже! Какая шляпа! Кто эта светлая особа?');`,
    ),
  },
  {
    do: after(
      'the comedy',
      'at cooking',
      `g.flags.cook = { dish: 'sauce', picks: ['hot'] }; g.closeup = { kind: 'dark', t0: 0 }; g.talkTo('cook');
       ui.step(0.1); ui.moveTo(250, 174);`,
    ),
  },
  {
    do: after(
      'the foam',
      'at street',
      `const { RatChase } = await import('/js/games/adventures/caseworks102/chase.ts');
       const chase = new RatChase(g);
       Object.assign(g, { mode: 'drive', drive: chase });
       chase.manholes.push({ lane: 1, x: 1, z: 15 }, { lane: -1, x: -1, z: 34 });
       Object.assign(chase.rat, { z: 11 });
       chase.tool = 'gun'; ui.moveTo(150, 136);`,
    ),
  },
  {
    do: after(
      'its words',
      'at quiz',
      `g.place('drovik', 'quiz', 132, 158, 'e'); g.place('plimb', 'quiz', 76, 176, 'e'); g.actor('oddrick').v = 'green';
       g.say('oddrick', 'Сколько углов у круга, если он очень старается?');`,
    ),
  },
  { do: after('the list', 'at tavra', `g.say('tavra', 'СИДЕТЬ! Нет-нет, это я любя!');`) },
];
