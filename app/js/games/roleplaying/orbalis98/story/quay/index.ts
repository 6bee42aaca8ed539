import type { StoryModule } from '../format.ts';
import { areas } from './areas.ts';
import { people } from './people.ts';
import { quests } from './quests.ts';
import { talks } from './talks.ts';
import { newsTalks } from './talks-after-news.ts';
import { streetTalks } from './talks-street.ts';

const shops = {
  ilma: {
    n: 'Лоток Ильмы',
    stock: {
      shellfish: 6,
      medpac: 5,
      bun: -1,
      cloak_dust2: 1,
      cloak_rain: 1,
      cloak_towel: 1,
      card_p1: 2,
      card_m1: 2,
      antidote: 2,
    },
  },
  brunn: { n: 'Пекарня «У Брунна»', stock: { bun: -1, rolling_pin: 1, apron: 1, cloak_baker: 1 } },
  ottya: { n: 'Пекарня «У Отти»', stock: { bun: -1, tonic: 2, medpac: 2, cloak_curtain: 1 } },
  shveya: {
    n: 'Швейная',
    stock: {
      cloak_grey: 1,
      cloak_grey2: 1,
      cloak_tent: 1,
      cloak_quilt: 1,
      cloak_moth: 1,
      cloak_paper: 1,
      cloak_clerk: 1,
      padded: 1,
      work_suit: 1,
    },
  },
  sych: {
    n: 'Сыры и остальное',
    stock: { cheese_wheel: -1, medpac: 3, sec_spike: 3, frag: 2, pistol: 1, knife: 1, card_m3: 1, card_p5: 1 },
  },
};

export const quay: readonly StoryModule[] = [
  { areas, people, quests, shops, talks },
  { talks: streetTalks },
  { talks: newsTalks },
];
