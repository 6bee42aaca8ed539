import type { StoryModule } from '../format.ts';
import { areas } from './areas.ts';
import { people } from './people.ts';
import { quests } from './quests.ts';
import { smallTalk } from './small-talk.ts';
import { talks } from './talks.ts';

const shops = {
  kran: {
    n: 'Стойка',
    stock: {
      medpac: -1,
      medpac2: 3,
      tonic: 4,
      bun: 5,
      antidote: 3,
      cloak_sailor: 1,
      cloak_night: 1,
      card_p3: 2,
      card_m5: 2,
    },
  },
};

export const arc: readonly StoryModule[] = [{ areas, people, quests, shops, talks }, { talks: smallTalk }];
