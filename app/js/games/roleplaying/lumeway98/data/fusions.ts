/*
 * A fixed table of joint moves, each tied to two ids and carrying the same fields as an ordinary
 * ability, so code that accepts an Ability can take an entry as it stands. The table has no logic
 * of its own: finding the entry for two partners and deciding whether they may act is left to its
 * reader. An entry is reached by its key, such as teatime, or by searching the pairs, since no
 * index from partners to keys is kept here.
 */
import type { Ability } from '../rules/types.ts';

/**
 * Extending Ability brings in name, to and fx, so the compiler checks each entry by the same rules
 * as any other ability, and a change to Ability reaches this table too. Only the partners and the
 * sentence are added.
 */
export interface Fusion extends Ability {
  /**
   * Both ids are needed to settle on one fusion, because one id can stand in several: pellin is in
   * teatime with ilyena and in dance with tibbet. Compare whole ids, too, since vessmark in watch
   * and thevessmark in portrait are different ones and a search for part of a word would mix them
   * up. No two entries have the same two partners, and a new entry should keep it so.
   */
  pair: readonly [string, string];
  /**
   * Prose for the player. None of these sentences quotes a figure from its entry, so the numbers
   * can be tuned without rewriting it.
   */
  text: string;
}

/** Two whose ultimates are ready do one thing together. */
export const FUSIONS: Readonly<Record<string, Fusion>> = {
  teatime: {
    name: 'Чай и печенье',
    pair: ['ilyena', 'pellin'],
    text: 'Проводница поит, девочка обжигается и бьёт.',
    to: 'foes',
    fx: [
      ['hit', 3],
      ['burn', 0.6, 3],
      ['leech', 1],
    ],
  },
  cloakroom: {
    name: 'Номерок и чемодан',
    pair: ['sabrel', 'trail'],
    text: 'Он держит вещи, она не держит себя.',
    to: 'near',
    fx: [
      ['hit', 6.4],
      ['crack', 60],
    ],
  },
  winter: {
    name: 'Окно настежь',
    pair: ['haldor', 'sellwyn'],
    text: 'Старший открыл, младший закрыл. В промежутке была зима.',
    to: 'foes',
    fx: [
      ['hit', 2.6],
      ['stun', 0.9],
    ],
  },
  casino: {
    name: 'Красное и чёрное',
    pair: ['dravick', 'quillane'],
    text: 'Он ставит, она уже знает.',
    to: 'foe',
    fx: [
      ['hit', 8],
      ['down', 'vuln', 0.3, 3],
    ],
  },
  live: {
    name: 'Прямой эфир с поправками',
    pair: ['flamlet', 'bladelin'],
    text: '«Звонит». «Звонит».',
    to: 'foes',
    fx: [
      ['hit', 3.4],
      ['burn', 0.5, 2],
    ],
  },
  dance: {
    name: 'Танцы до моря',
    pair: ['tibbet', 'pellin'],
    text: 'Две девочки, одна кирка, пола больше нет.',
    to: 'near',
    fx: [
      ['hit', 5],
      ['down', 'def', 0.4, 3],
    ],
  },
  portrait: {
    name: 'Портрет с зеркалом',
    pair: ['thevessmark', 'silvette'],
    text: 'Основатель делает ход. Она сорок лет ждала.',
    to: 'foes',
    fx: [
      ['hit', 2.6],
      ['delay', 0.5],
      ['down', 'atk', 0.2, 3],
    ],
  },
  garden: {
    name: 'Пруд в саду',
    pair: ['mirrel', 'maelor'],
    text: 'Она поливает, у него всходит вчера.',
    to: 'foes',
    fx: [
      ['hit', 2],
      ['burn', 1.2, 4],
    ],
  },
  concert: {
    name: 'Рояль и гитара',
    pair: ['lutessa', 'nerinna'],
    text: 'Три ноты настроены. Этого хватает.',
    to: 'foes',
    fx: [
      ['hit', 3.2],
      ['crack', 50],
    ],
  },
  watch: {
    name: 'Ночной караул',
    pair: ['vessmark', 'dorrin'],
    text: 'Фонарь и алебарда. Никто не кричит.',
    to: 'foes',
    fx: [
      ['hit', 2.9],
      ['down', 'spd', 0.25, 3],
    ],
  },
  post: {
    name: 'Письмо до востребования',
    pair: ['pavrin', 'ysmene'],
    text: 'Девять лет нёс именно ей.',
    to: 'foe',
    fx: [
      ['hit', 7.2],
      ['delay', 0.5],
    ],
  },
  thunder: {
    name: 'Слово генерала',
    pair: ['swiftan', 'brakmor'],
    text: 'Один обещал, другой командует.',
    to: 'foes',
    fx: [
      ['hit', 3.6],
      ['down', 'vuln', 0.15, 2],
    ],
  },
  chart: {
    name: 'Курс на север',
    pair: ['velia', 'kestrin'],
    text: 'Карта и флажки. Весь мир уступает дорогу.',
    to: 'allies',
    fx: [
      ['rush', 1],
      ['up', 'atk', 0.4, 3],
    ],
  },
  silence: {
    name: 'Двое молчат',
    pair: ['rhaniel', 'grevald'],
    text: 'Один не говорит, другой не помнит о чём.',
    to: 'foe',
    fx: [['hit', 7], ['strip'], ['down', 'def', 0.4, 3]],
  },
  lost: {
    name: 'Бюро находок',
    pair: ['zelna', 'tamsel'],
    text: 'Найдено, пробито, выдано на руки.',
    to: 'foes',
    fx: [['hit', 2.4], ['down', 'def', 0.4, 3], ['strip']],
  },
  kitchen: {
    name: 'Горячий цех',
    pair: ['galdo', 'brosk'],
    text: 'Уха. Из чего, лучше не знать.',
    to: 'allies',
    fx: [
      ['heal', 0.5],
      ['shield', 0.2],
      ['up', 'atk', 0.25, 3],
    ],
  },
  fire: {
    name: 'Пожар и лёд',
    pair: ['rufina', 'ondrell'],
    text: 'Она потушила его лучшую работу. Та взорвалась.',
    to: 'foes',
    fx: [
      ['hit', 3.3],
      ['stun', 0.6],
    ],
  },
  lullaby: {
    name: 'Колыбельная с диагнозом',
    pair: ['ludvig', 'emmerly'],
    text: 'Спит весь вагон. Врач разрешил.',
    to: 'foes',
    fx: [
      ['delay', 0.7],
      ['down', 'atk', 0.35, 3],
      ['hit', 1.6],
    ],
  },
  kites: {
    name: 'Змей и рогатка',
    pair: ['lirra', 'vostrik'],
    text: 'Не попал в змея. Попал во всех остальных.',
    to: 'foes',
    fx: [
      ['hit', 3],
      ['burn', 0.5, 3],
    ],
  },
  backstage: {
    name: 'За кулисами',
    pair: ['wrenna', 'mirabo'],
    text: 'Она сняла, куда делся кролик.',
    to: 'foes',
    fx: [
      ['hit', 2.8],
      ['fear', 4],
      ['down', 'vuln', 0.2, 2],
    ],
  },
};
