/*
 * Holds what a player reads about the campaigns, and what each mission offers and allows. One
 * constant list carries it all; small helpers build the bonuses and number the missions, so the
 * entries themselves stay close to plain text. A mission's place in its campaign decides its id
 * and its level cap, which means that reordering the rows changes both. Heroes, units and
 * artifacts appear only as string keys into other tables.
 */
import type { Bonus, FactionId } from '../rules/types.ts';

// What the list of campaigns tells; their lands lie in files of the missions' names.

export interface MissionTitle {
  /**
   * Made from the campaign's id and the mission's number, counted from 1, as in nabat1. Lands are
   * found by this name, so a changed id needs its file renamed as well.
   */
  id: string;
  /**
   * For reading only, and not unique: «Брод семи лун» closes every campaign, and «Набат» is both a
   * campaign and its third mission. Use the id to tell missions apart.
   */
  name: string;
  about: string;
  /**
   * Each mission below has one sum of gold, one group of units and one artifact, in no fixed
   * order, so look at the kind and not at the position.
   */
  bonuses: readonly Bonus[];
  levelCap: number;
}
export interface CampaignTitle {
  /**
   * The same word is passed to the missions helper inside each entry. Change the two together, or
   * the mission ids will no longer begin with their campaign's id.
   */
  id: string;
  name: string;
  /**
   * Typed as a faction id, so a wrong people is caught by the compiler, unlike the plain string
   * keys of the hero and his friends.
   */
  faction: FactionId;
  /** Key in the roster. */
  hero: string;
  /** Friends who come along later, by their keys. */
  ring: readonly string[];
  about: string;
  /**
   * Kept in playing order, five in each campaign, with the great battle at the ford as the last.
   */
  missions: readonly MissionTitle[];
  /** The last page. */
  end: readonly string[];
}

/**
 * Wraps the amount as a set of resources with gold as its only entry, so gold(3000) becomes {
 * kind: 'res', res: { gold: 3000 } }. The sums below rise by place in the campaign: 3000, 4000,
 * 5000, 6000 and 8000.
 */
const gold = (amount: number): Bonus => ({ kind: 'res', res: { gold: amount } });
/**
 * The key is any string to the compiler, so a misspelt unit shows up only when something looks it
 * up. Counts fall as the troops get dearer: 20 to 24 in the first missions, 5 or 6 in the last.
 */
const unit = (key: string, count: number): Bonus => ({ kind: 'unit', unit: key, count });
/**
 * Like the unit helper, it takes the artifact's id as a plain string, without checking it against
 * a table.
 */
const art = (id: string): Bonus => ({ kind: 'art', id });
/**
 * One cap for each place, shared by all campaigns: a change here shifts the same mission in all
 * six at once. The list has to be at least as long as the longest campaign. A sixth mission would
 * read undefined, and the assertion in the helper below would hide that from the compiler.
 */
const caps = [6, 10, 14, 18, 24];
/**
 * Completes the rows with what follows from their order. For 'nabat' the first row gets the id
 * nabat1 and cap 6, the third nabat3 and cap 14, the fifth nabat5 and cap 24. The row type leaves
 * out id and levelCap, so an entry cannot spell them out by hand. Putting a new row in the middle
 * renumbers the ones after it, and their lands would then be looked for under other names.
 */
const missions = (id: string, rows: readonly Pick<MissionTitle, 'name' | 'about' | 'bonuses'>[]): MissionTitle[] =>
  rows.map((row, at) => ({ id: `${id}${at + 1}`, ...row, levelCap: caps[at]! }));

/**
 * Six campaigns of one shape: a hero, two friends, five missions and three closing pages. They
 * tell the same battle from six sides, so each last mission says that its own people won. That
 * contradiction is the joke of the story and should survive edits. The closing pages also mention
 * heroes of other campaigns, as when Агата sends Макоша a bill, so a renamed hero has to be
 * followed through the texts of the others too.
 */
export const CAMPAIGNS: readonly CampaignTitle[] = [
  {
    id: 'nabat',
    name: 'Набат',
    faction: 'league',
    hero: 'agata',
    ring: ['klim', 'fekla'],
    about: 'Агата Безменова считала убытки, пока не досчитала до войны.',
    missions: missions('nabat', [
      {
        name: 'Кассовый день',
        about: 'Война стоит тридцать тысяч. Их надо заработать.',
        bonuses: [gold(3000), unit('militia', 20), art('ringtin')],
      },
      {
        name: 'Обоз идёт',
        about: 'Довести обоз до города. Обоз медленный, дорога тоже.',
        bonuses: [unit('crossbow', 14), gold(4000), art('whistle')],
      },
      {
        name: 'Набат',
        about: 'Три недели за стеной. Снаружи мёртвые, и у них есть время.',
        bonuses: [unit('guard', 12), gold(5000), art('lid')],
      },
      {
        name: 'Без единого выстрела',
        about: 'Дойти до чужого князя и поговорить.',
        bonuses: [unit('rider', 5), art('velvetboots'), gold(6000)],
      },
      {
        name: 'Брод семи лун',
        about: 'Та самая битва. Лига в ней победила.',
        bonuses: [unit('alchemist', 6), art('marketscale'), gold(8000)],
      },
    ]),
    end: [
      'Агата записала победу в доход. Графа «расход» не поместилась на странице.',
      'Колокол с башни сняли и продали: город без набата спит лучше. Покупатель просил не говорить, кто он.',
      'В летописи Лиги сказано: «Взято с боя, с наценкой». У мёртвых сказано иначе. Спросите Макошу.',
    ],
  },
  {
    id: 'tys',
    name: 'Тысяча лет',
    faction: 'barrows',
    hero: 'makosha',
    ring: ['dremuch', 'bortnik'],
    about: 'Макоша Нитяная будит своих. Они просят ещё пять минут.',
    missions: missions('tys', [
      {
        name: 'Перекличка',
        about: 'Поднять сто своих. Не все ещё легли.',
        bonuses: [gold(3000), unit('shade', 24), art('ringbone')],
      },
      {
        name: 'Три камня',
        about: 'На трёх камнях стёрты имена. Их надо вспомнить.',
        bonuses: [unit('rustman', 14), gold(4000), art('candle')],
      },
      {
        name: 'Венец из корней',
        about: 'Корона князя лежит у тех, кто её не носит.',
        bonuses: [unit('gravehound', 12), gold(5000), art('dawnbell')],
      },
      {
        name: 'Та, что шумит',
        about: 'Прасковья Клёпаная строит завод на погосте.',
        bonuses: [unit('crone', 6), art('kurganchain'), gold(6000)],
      },
      {
        name: 'Брод семи лун',
        about: 'Та самая битва. Курганы в ней победили.',
        bonuses: [unit('chariot', 5), art('kurgansword'), gold(8000)],
      },
    ]),
    end: [
      '«Мы выиграли?» — «Выиграли, внучка». — «А почему так тихо?» — «Вот поэтому».',
      'Макоша смотала нить и посчитала узлы. Узлов было столько же, сколько имён, и ни одного лишнего.',
      'Агата Безменова прислала счёт за беспокойство. Счёт положили в курган, с почестями.',
    ],
  },
  {
    id: 'zhar',
    name: 'Жар',
    faction: 'forge',
    hero: 'praskovya',
    ring: ['matryona', 'egor'],
    about: 'Прасковья Клёпаная обещала пустить печь к празднику. Какому, не уточнила.',
    missions: missions('zhar', [
      {
        name: 'Пуск',
        about: 'Построить бараний цех. Площадка занята гусями.',
        bonuses: [gold(3000), unit('spark', 24), art('sackore')],
      },
      {
        name: 'Норма',
        about: 'Шестьдесят мер руды к концу третьей недели.',
        bonuses: [unit('hammerer', 14), gold(4000), art('tinpot')],
      },
      {
        name: 'Полный состав',
        about: 'Собрать под одну трубу сто молотобойцев.',
        bonuses: [unit('gunner', 10), gold(5000), art('ironribbon')],
      },
      {
        name: 'Три смены',
        about: 'Лес идёт на завод. Пешком.',
        bonuses: [unit('ironram', 7), art('foreapron'), gold(6000)],
      },
      {
        name: 'Брод семи лун',
        about: 'Та самая битва. Горн в ней победил.',
        bonuses: [unit('salamander', 5), art('foregauntlet'), gold(8000)],
      },
    ]),
    end: [
      'Приказ! Победу считать выданной в полном объёме. Остаток сдать на склад.',
      'Печь погасили сами, в одиннадцать утра, чтобы послушать. Слышно было птиц. Прасковья велела записать, каких.',
      'Росяна оставила у ворот саженец. Его посадили в каске.',
    ],
  },
  {
    id: 'cha',
    name: 'Чаща',
    faction: 'thicket',
    hero: 'rosyana',
    ring: ['suchok', 'kalina'],
    about: 'Росяна выходит из леса. Лес идёт следом и делает вид, что гуляет.',
    missions: missions('cha', [
      {
        name: 'Три кольца',
        about: 'Пройти три грибных кольца, пока роса не высохла.',
        bonuses: [gold(3000), unit('boletus', 22), art('foxtail')],
      },
      {
        name: 'Тихий ход',
        about: 'Дойти до озера так, чтобы никто не упал.',
        bonuses: [unit('hedgehog', 14), art('boots'), gold(4000)],
      },
      {
        name: 'Что стучит под корнями',
        about: 'Под дубом бьётся Сердце. Соседи уже с лопатами.',
        bonuses: [unit('lynx', 11), gold(5000), art('mossbook')],
      },
      {
        name: 'Указ о лесе',
        about: 'Глафира Подпись отменила деревья. Вчера.',
        bonuses: [unit('woodwife', 7), art('barkmask'), gold(6000)],
      },
      {
        name: 'Брод семи лун',
        about: 'Та самая битва. Чаща в ней победила.',
        bonuses: [unit('elk', 5), art('barkshield'), gold(8000)],
      },
    ]),
    end: [
      'Сто колец спустя здесь снова вырос лес. О битве помнит одна ольха, и та неточно.',
      'Росяна вернулась той же тропой. Тропа за это время отвернулась, потом узнала.',
      'На заводе за холмом один саженец дал листья. Гудок в то утро опоздал на дождь.',
    ],
  },
  {
    id: 'zap',
    name: 'Запятая',
    faction: 'throne',
    hero: 'glafira',
    ring: ['rafail', 'zinaida'],
    about: 'В старом указе пропала запятая. Глафира Подпись едет её вернуть.',
    missions: missions('zap', [
      {
        name: 'Казнить нельзя',
        about: 'Найти библиотеку, где указ видели целым.',
        bonuses: [gold(3000), unit('page', 24), art('inkwell')],
      },
      {
        name: 'Место для трона',
        about: 'Построить Престол. Сидеть на нём пока некому.',
        bonuses: [unit('quill', 14), gold(4000), art('slate')],
      },
      {
        name: 'Жезл повеления',
        about: 'Без жезла указ считается просьбой.',
        bonuses: [unit('mirrorman', 11), gold(5000), art('ringecho')],
      },
      {
        name: 'Серебро на чернила',
        about: 'Сорок мер лунного серебра. Лист большой.',
        bonuses: [unit('clockmaid', 7), art('decreering'), gold(6000)],
      },
      {
        name: 'Брод семи лун',
        about: 'Та самая битва. Престол в ней победил, вчера.',
        bonuses: [unit('knight', 5), art('decreerobe'), gold(8000)],
      },
    ]),
    end: [
      'Запятая поставлена. Указ теперь читается так: «Помиловать, нельзя казнить». Палача перевели в садовники.',
      'Глафира подписала мир вчерашним числом, чтобы никто не успел погибнуть. Успели не все, но бумага старалась.',
      'С моря пришёл ответ от Марфы. Он начинался словами «И поэтому мы согласны».',
    ],
  },
  {
    id: 'sol',
    name: 'Соль',
    faction: 'tide',
    hero: 'marfa',
    ring: ['kuzma', 'evdokia'],
    about: 'Марфа Обратная уже вернулась домой. Осталось рассказать, откуда.',
    missions: missions('sol', [
      {
        name: 'Домой',
        about: 'Дойти до маяка. Он горит для кого-то другого.',
        bonuses: [gold(3000), unit('crab', 22), art('oar')],
      },
      {
        name: 'Шестьдесят пудов',
        about: 'Соль вернуть в море. Сперва её надо собрать.',
        bonuses: [unit('diver', 14), gold(4000), art('saltpig')],
      },
      {
        name: 'Раковина слухача',
        about: 'В ней слышно не море, а тех, кто про него врал.',
        bonuses: [unit('pelican', 11), gold(5000), art('waterwalkers')],
      },
      {
        name: 'Сухой сезон',
        about: 'Море отступило. Продержаться, пока передумает.',
        bonuses: [unit('songmaid', 7), art('pearlring'), gold(6000)],
      },
      {
        name: 'Брод семи лун',
        about: 'Та самая битва. Прилив в ней победил.',
        bonuses: [unit('hippocamp', 5), art('pearlbelt'), gold(8000)],
      },
    ]),
    end: [
      'Вода вернулась. До этого был бой, до боя спор, а до спора все шестеро пили чай на одном берегу.',
      'Марфа нашла на дне шесть летописей. Чернила разошлись, и страницы наконец сошлись: было холодно, брод был мелкий.',
      'Агата попросила вернуть соль. Марфа вернула: вся, до пуда, в море.',
    ],
  },
];
