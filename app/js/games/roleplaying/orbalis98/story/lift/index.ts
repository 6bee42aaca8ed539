import type { StoryModule } from '../format.ts';
import { themes } from '../themes.ts';
import { companionTalks } from './companions.ts';
import { opinions } from './companions-opinions.ts';
import { quests } from './quests.ts';
import { banter, remarks } from './remarks.ts';
import { sightTalks } from './sights.ts';
import { talks } from './talks.ts';

const areas: NonNullable<StoryModule['areas']> = {
  lift: {
    n: 'Лифт',
    tier: 0,
    theme: themes.lift,
    music: 'lift',
    floor: ':',
    map: `
######////########////######
#:::::::::::::::::::S:::::@#
#:b::::::*::::::::*::::::::#
/:::::::::::::::::::::::k::/
/::::::::::=======:::::::::/
/:::::::::::::p::::::::::::/
/::::::::::=======:::::::::/
#:::++++::::::::::::++++:::#
#:::::U:::::::::::::::::c::#
#@:::r:::::::a::::::::::::@#
######////########////######
`,
    marks: {
      U: { obj: { t: 'sign', n: 'Окошко вагоновожатого', dlg: 'see_driver' } },
      S: { obj: { t: 'sign', n: 'Эмалевая дощечка', dlg: 'see_rules' } },
      a: {},
      b: { bench: true },
      p: { obj: { t: 'sign', n: 'Панель лифта', dlg: 'tram' }, on: '&' },
      k: { npc: 'passenger' },
      r: { obj: { t: 'sign', n: 'Откидная койка', dlg: 'bunk' } },
      c: {
        obj: {
          t: 'box',
          n: 'Корзина под сиденьем',
          loot: [
            ['cloak_lift', 1],
            ['tonic', 1],
            ['card_m4', 1],
            ['shellfish', 2],
          ],
          cr: 12,
        },
      },
    },
  },
};

export const lift: readonly StoryModule[] = [
  {
    areas,
    quests,
    talks,
    people: {
      passenger: { n: 'Пассажир Пых', model: 'clerk', dlg: 'passenger', wander: 2 },
    },
  },
  { talks: companionTalks, remarks, banter },
  { talks: opinions },
  { talks: sightTalks },
];
