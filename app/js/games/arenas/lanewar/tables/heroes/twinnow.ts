import { av } from '../../rules/abilities.ts';
import type { Game } from '../../rules/game.ts';
import { dist, unitsIn } from '../../rules/query.ts';
import { addStatus } from '../../rules/status.ts';
import type { HeroDef, Unit } from '../../rules/types.ts';

const copies = (game: Game, hero: Unit) =>
  game.heroes.filter((one) => one.illusion && !one.dead && one.owner === hero.id);

export const twinnow: HeroDef = {
  id: 'twinnow',
  name: ['Твинноу', 'Twinnow'],
  title: ['Трус, чьи копии храбрее его', 'A coward whose copies are braver than he is'],
  about: [
    'Сам он идёт домой, а вперёд идут другие он. Копии не боятся ничего, и рядом с ними ему стыдно убегать. Иногда он забывает, который из них он.',
    'He himself goes home; other hims go forward. His copies fear nothing, and beside them he is ashamed to run. Now and then he forgets which one he is.',
  ],
  loses: ['Прячется за копию. Копия отходит: у неё дела.', 'He hides behind a copy. The copy moves on: it is busy.'],
  regret: ['«Я вон тот, слева».', '"I am the one on the left."'],
  attr: 'agi',
  roles: ['carry', 'mid'],
  stats: { str: [19, 2.2], agi: [23, 3], int: [17, 1.9] },
  base: { dmg: [22, 27], armor: 1, ms: 310, range: 100, bat: 1.7, ap: 0.35 },
  abilities: [
    {
      key: 'braver_me',
      tgt: 'point',
      range: 800,
      cd: [14, 12, 10, 8],
      mana: [60, 70, 80, 90],
      v: { deals: [45, 55, 65, 75], dur: [14] },
      use: 'nuke',
      name: ['Я похрабрее', 'A Braver Me'],
      text: [
        'Копия выбегает вперёд и {dur} с бьёт на {deals} % силы. Её слова потом повторяют.',
        'A copy runs ahead and fights at {deals} % strength for {dur} s. Its words are quoted later.',
      ],
      cast: (game, hero, { x, y }, slot) => {
        const to = game.map.nearestWalkable(x, y);
        const copy = game.copyHero(hero, ...to, av(hero, slot, 'deals') / 100, 2.4, av(hero, slot, 'dur'));
        copy.order = { type: 'amove', x: to[0], y: to[1] };
      },
    },
    {
      key: 'not_me',
      tgt: 'none',
      cd: [24, 21, 18, 15],
      mana: [70],
      v: { dur: [2, 2.75, 3.5, 4.25], ms: [15, 20, 25, 30] },
      use: 'escape',
      name: ['Это был не я', 'It Was Not Me'],
      text: [
        '{dur} с его не видно, и он быстрее на {ms} %. На месте преступления остаётся копия.',
        'For {dur} s he cannot be seen and is {ms} % faster. A copy stays at the scene.',
      ],
      cast: (game, hero, _aim, slot) => {
        game.copyHero(hero, hero.x, hero.y, 0.25, 3, 5);
        addStatus(game, hero, {
          tag: 'not_me',
          t: av(hero, slot, 'dur'),
          invis: true,
          msPct: av(hero, slot, 'ms') / 100,
          buff: true,
        });
      },
    },
    {
      key: 'borrowed_courage',
      tgt: 'passive',
      cd: [0],
      v: { dmg: [8, 13, 18, 23] },
      use: 'never',
      name: ['Храбрость взаймы', 'Borrowed Courage'],
      text: [
        'За каждую копию рядом бьёт сильнее на {dmg}, и даже в одиночку — на столько же.',
        'For each copy nearby he hits {dmg} harder, and even alone by as much.',
      ],
    },
    {
      key: 'full_house',
      tgt: 'none',
      cd: [75, 65, 55],
      mana: [125, 175, 225],
      v: { n: [2, 3, 4], deals: [43, 53, 62] },
      use: 'big',
      name: ['Нас много', 'There Are Many of Us'],
      text: [
        '{n} копии на 16 с бьют на {deals} % силы. Попробуйте найти испуганного.',
        '{n} copies fight at {deals} % strength for 16 s. Try to find the frightened one.',
      ],
      cast: (game, hero, _aim, slot) => {
        const n = Math.round(av(hero, slot, 'n'));
        game.fx('poof', { x: hero.x, y: hero.y });
        hero.status = hero.status.filter(({ debuff }) => !debuff);
        for (let one = 0; one < n; one++) {
          const angle = (one / n) * 2 * Math.PI;
          const to = game.map.nearestWalkable(hero.x + Math.cos(angle) * 110, hero.y + Math.sin(angle) * 110);
          game.copyHero(hero, ...to, av(hero, slot, 'deals') / 100, 2.2, 16);
        }
      },
    },
  ],
  talents: [
    [
      { ab: 0, k: 'deals', v: 15 },
      { ab: 1, k: 'dur', v: 1 },
    ],
    [
      { ab: 2, k: 'dmg', v: 10 },
      { ab: 0, k: 'cd', v: -2 },
    ],
    [
      { ab: 0, k: 'dur', v: 6 },
      { ab: 3, k: 'deals', v: 20 },
    ],
    [
      { ab: 3, k: 'n', v: 2 },
      { ab: 3, k: 'cd', v: -25 },
    ],
  ],
  builds: [
    ['slipper', 'pirog', 'boots', 'treads', 'kiru_mirel', 'sheet', 'butterfly', 'heart', 'chain', 'starfang'],
    ['slipper', 'pirog', 'boots', 'treads', 'broom', 'kiru_mirel', 'heart', 'butterfly', 'thornstaff'],
  ],
  learns: [2, 0, 1],
  kit: {
    onHit: (game, hero) => {
      if (!hero.ranks[2]) return 0;
      const near = hero.illusion
        ? unitsIn(game, hero.x, hero.y, 900, ({ hid, team }) => hid === hero.hid && team === hero.team).length - 1
        : copies(game, hero).filter((one) => dist(one, hero) < 900).length;
      return av(hero, 2, 'dmg') * (1 + Math.min(4, near));
    },
  },
};
