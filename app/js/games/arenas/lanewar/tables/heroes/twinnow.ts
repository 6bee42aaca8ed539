/*
 * Describes a hero who fights through illusions of himself. Each of his casts calls game.copyHero,
 * which makes a unit with a share of his strength for a set time, and the passive then counts such
 * units to raise his blows. The hit hook also handles the illusions, and they count their company
 * in another way than the real hero does. The hook and the talents find abilities by list
 * position.
 */
import { av } from '../../rules/abilities.ts';
import type { Game } from '../../rules/game.ts';
import { dist, unitsIn } from '../../rules/query.ts';
import { addStatus } from '../../rules/status.ts';
import type { HeroDef, Unit } from '../../rules/types.ts';

/**
 * Matches by owner id, so it answers for the real hero only. Asked for an illusion, it would miss
 * the siblings, whose owner is the hero himself; that is why the hit hook has a second way to
 * count.
 */
const copies = (game: Game, hero: Unit) =>
  game.heroes.filter((one) => one.illusion && !one.dead && one.owner === hero.id);

export const twinnow: HeroDef = {
  id: 'twinnow',
  name: ['Твинноу', 'Twinnow'],
  title: ['Трижды храбрый (по его словам)', 'Thrice brave, by his own account'],
  about: [
    '«Я первый в бой! Нет, вон тот я первый. Нет, вон тот! Мы трое, нас семеро, нас тьма! А самый настоящий из нас… мама, можно домой?»',
    '“I am first into battle! No, that me is first. No, that one! We are three, we are seven, we are legion! And the real one of us… mum, can I go home?”',
  ],
  loses: ['Бей того, кто бежит.', 'Hit the one who runs.'],
  regret: ['Я ЕГО УБИЛ! А, копия. Я ЕГО УБ… А, копия.', 'I GOT HIM! Oh, a copy. I GOT H… Oh, a copy.'],
  attr: 'agi',
  roles: ['carry', 'mid'],
  stats: { str: [19, 2.2], agi: [23, 3], int: [17, 1.9] },
  base: { dmg: [22, 27], armor: 1, walkSpeed: 310, range: 100, attackTime: 1.7, windUp: 0.35 },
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
        'Копия выбегает вперёд и {dur} с бьёт на {deals} % силы.',
        'A copy runs ahead and strikes with {deals} % of his strength for {dur} s.',
      ],
      cast: (game, hero, { x, y }, slot) => {
        // The result is an x and y pair. Both the landing place and the order below use it, so the
        // copy is not sent to a raw aim point that may be unwalkable.
        const to = game.map.nearestWalkable(x, y);
        // The table holds percent and copyHero takes a share, so 45 becomes 0.45.
        const copy = game.copyHero(hero, ...to, av(hero, slot, 'deals') / 100, 2.4, av(hero, slot, 'dur'));
        copy.order = { type: 'amove', x: to[0], y: to[1] };
      },
    },
    {
      key: 'not_me',
      tgt: 'none',
      cd: [24, 21, 18, 15],
      mana: [70],
      v: { dur: [2, 2.75, 3.5, 4.25], walkSpeed: [15, 20, 25, 30] },
      use: 'escape',
      name: ['Это был не я', 'It Was Not Me'],
      text: [
        '{dur} с его не видно, и бежит он быстрее на {walkSpeed} %. На месте остаётся копия.',
        'Nobody sees him for {dur} s, and he runs {walkSpeed} % faster. A copy stays behind.',
      ],
      cast: (game, hero, _aim, slot) => {
        // This copy has fixed figures, a quarter of his strength for 5 seconds, whatever the rank.
        // It is made before the status below, while the hero is not yet hidden by it.
        game.copyHero(hero, hero.x, hero.y, 0.25, 3, 5);
        addStatus(game, hero, {
          tag: 'not_me',
          t: av(hero, slot, 'dur'),
          invis: true,
          walkShare: av(hero, slot, 'walkSpeed') / 100,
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
      name: ['Вместе не страшно', 'Safety in Numbers'],
      text: [
        'За каждую копию рядом бьёт сильнее на {dmg}, и одиночкой на столько же.',
        'Strikes {dmg} harder for each copy nearby, and by as much when alone.',
      ],
    },
    {
      key: 'full_house',
      tgt: 'none',
      cd: [75, 65, 55],
      mana: [125, 175, 225],
      v: { n: [2, 3, 4], deals: [43, 53, 62] },
      use: 'big',
      name: ['Нас тьма!', 'We Are Legion'],
      text: [
        '{n} копии 16 с бьют на {deals} % силы. Который дрожит, тот настоящий.',
        '{n} copies strike with {deals} % of his strength for 16 s. The one who trembles is real.',
      ],
      cast: (game, hero, _aim, slot) => {
        // The number must be whole, since it both bounds the loop and divides the circle.
        const n = Math.round(av(hero, slot, 'n'));
        game.fx('poof', { x: hero.x, y: hero.y });
        // Keeps each status not marked as a debuff. A new array replaces the old one, so a
        // reference taken earlier still shows the old list.
        hero.status = hero.status.filter(({ debuff }) => !debuff);
        for (let one = 0; one < n; one++) {
          // Spreads the copies evenly on a circle of 110 around him. With n of 4 the angles are 0,
          // 90, 180 and 270 degrees, so the first aims at x + 110 before nearestWalkable adjusts
          // it.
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
      // An illusion counts units within 900 that share its heroId and team. That takes in the real
      // hero and also itself, hence the minus one. The real hero counts only living copies he
      // owns.
      const near = hero.illusion
        ? unitsIn(game, hero.x, hero.y, 900, ({ heroId, team }) => heroId === hero.heroId && team === hero.team)
            .length - 1
        : copies(game, hero).filter((one) => dist(one, hero) < 900).length;
      // The 1 is the bonus for standing alone, and the cap holds the total at five times dmg. With
      // dmg 8, no copies give 8, three give 32, and four or more give 40.
      return av(hero, 2, 'dmg') * (1 + Math.min(4, near));
    },
  },
};
