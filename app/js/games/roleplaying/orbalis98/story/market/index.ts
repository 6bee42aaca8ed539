import type { StoryModule } from '../format.ts';
import { areas } from './areas.ts';
import { people } from './people.ts';
import { quests } from './quests.ts';
import { smallTalk } from './small-talk.ts';
import { talks } from './talks.ts';

const shops = {
  om: {
    n: 'Мастерская Гайка Ома',
    stock: {
      stink: 3,
      flare: 1,
      belt_tools: 1,
      sec_spike: 4,
      wrench: 1,
      cog: -1,
      frag: 3,
      foam: 3,
      blaster: 1,
      cloak_steam: 1,
    },
  },
  sim: {
    n: 'Руки и что в них держат',
    stock: { cutlass: 1, boathook: 1, twin: 2, blaster: 2, carbine: 1, rapier: 1, medpac: 5, battle_med: 3, stim: 3 },
  },
  okul: { n: 'Глаза и вокруг них', stock: { eye: 3, goggles: 1, earpiece: 1, monocle: 1, ear: 2, long_rifle: 1 } },
  tarif: {
    n: 'У «Тарифа», без обвеса',
    stock: { salt: 4, medpac: -1, medpac2: 4, antidote: 4, tonic: 4, smelling: 3 },
  },
  sorok: {
    n: 'Плащи Сорока',
    stock: {
      cloak_red: 1,
      cloak_black: 1,
      cloak_rain: 1,
      cloak_moss: 1,
      cloak_heroine: 1,
      cloak_notary: 1,
      cloak_foil: 1,
      cloak_flag: 1,
      cloak_captain: 1,
      cloak_grey: 1,
      cloak_curtain: 1,
    },
  },
  cards: {
    n: 'Карты для твентика',
    stock: {
      card_p1: 3,
      card_p2: 3,
      card_p3: 3,
      card_p4: 2,
      card_m1: 3,
      card_m2: 3,
      card_m3: 2,
      card_m4: 2,
      card_f1: 1,
      card_f2: 1,
      card_f4: 1,
    },
  },
  prokat: {
    n: 'Прокат у Агафьи',
    stock: {
      shell: 1,
      diving_suit: 1,
      guard_vest: 1,
      padded: 1,
      diver_helmet: 1,
      belt_life: 1,
      cap: 1,
      belt_medic: 1,
      belt_thief: 1,
    },
  },
};

export const market: readonly StoryModule[] = [{ areas, people, quests, shops, talks }, { talks: smallTalk }];
