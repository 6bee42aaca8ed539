import { av } from '../../rules/abilities.ts';
import { damage } from '../../rules/damage.ts';
import { fall } from '../../rules/death.ts';
import { tickSummon } from '../../rules/minds.ts';
import { dist, enemyTargets } from '../../rules/query.ts';
import { addStatus, stun } from '../../rules/status.ts';
import type { HeroDef } from '../../rules/types.ts';

export const voidcaller: HeroDef = {
  id: 'voidcaller',
  name: ['Пустослов', 'Voidcaller'],
  title: ['Открывает рот, и туда всё проваливается', 'Opens his mouth, and everything falls in'],
  about: [
    'Без ног, без лица, зато с мнением. Делает из крипа двух пустяков, и пустяки растут. Его пасть собирает всех в одном месте и не отпускает.',
    'No legs, no face, but an opinion. He turns a creep into voidlings, and they grow on you. His maw gathers everybody in one place and keeps them there.',
  ],
  loses: ['Открывает пасть. В ней никого. Закрывает.', 'He opens the maw. Nobody is in it. He closes it.'],
  regret: ['«Сейчас я вас всех соберу».', '"I shall gather you all now."'],
  attr: 'int',
  roles: ['mid', 'off'],
  stats: { str: [20, 2.4], agi: [14, 1], int: [23, 3] },
  base: { dmg: [19, 25], armor: 1, ms: 300, range: 500, bat: 1.7, ap: 0.4, proj: 900 },
  abilities: [
    {
      key: 'void_grip',
      tgt: 'unit',
      range: 550,
      cd: [14, 13, 12, 11],
      mana: [110, 120, 130, 140],
      v: { dur: [1.3, 1.6, 1.9, 2.2], dmg: [75, 125, 175, 225] },
      use: 'disable',
      name: ['Пауза', 'Pause'],
      text: [
        'Пустота берёт за плечо: {dmg} урона и {dur} с тишины.',
        'The void takes somebody by the shoulder: {dmg} damage and {dur} s of silence.',
      ],
      cast: (game, hero, { target }, slot) => {
        if (!target) return;
        game.fx('void', { x: target.x, y: target.y, r: 80 });
        stun(game, hero, target, av(hero, slot, 'dur'));
        damage(game, hero, target, av(hero, slot, 'dmg'), 'mag');
      },
    },
    {
      key: 'void_brood',
      tgt: 'unit',
      range: 500,
      cd: [32, 29, 26, 23],
      mana: [110, 120, 130, 140],
      v: { n: [2, 2, 3, 3], hp: [220, 300, 380, 460], dmg: [20, 28, 36, 44] },
      use: 'farm',
      name: ['Сущие пустяки', 'Mere Trifles'],
      text: [
        'Крип или лесной житель становится {n} пустяками: {hp} здоровья, {dmg} урона, 35 с жизни.',
        'A creep or a dweller of the wood becomes {n} voidlings with {hp} health and {dmg} damage for 35 s.',
      ],
      cast: (game, hero, { target }, slot) => {
        if (!target || (target.kind !== 'creep' && target.kind !== 'neutral') || target.ancient) return;
        const { x, y } = target;
        fall(game, target, hero);
        game.fx('void', { x, y, r: 90 });
        for (let one = 0; one < av(hero, slot, 'n'); one++) {
          const spawn = game.mkUnit('voidling', hero.team, ...game.map.nearestWalkable(x + one * 50 - 50, y + 30), {
            owner: hero.id,
            ownerU: hero,
            r: 14,
            expires: game.time + 35,
            tick: tickSummon,
          });
          const dmg = av(hero, slot, 'dmg');
          spawn.base = {
            ...spawn.base,
            dmg: [dmg, dmg + 4],
            armor: 2,
            ms: 350,
            range: 360,
            bat: 1.1,
            proj: 900,
            vision: [700, 700],
          };
          game.recalc(spawn);
          spawn.maxHp = spawn.hp = av(hero, slot, 'hp');
        }
      },
    },
    {
      key: 'dusk_pulse',
      tgt: 'point',
      range: 700,
      cd: [26, 24, 22, 20],
      mana: [95, 110, 125, 140],
      v: { pct: [3, 3.5, 4, 4.5], dur: [6], r: [360] },
      use: 'area',
      name: ['Неловкое молчание', 'Awkward Silence'],
      text: [
        '{dur} с все на этом месте теряют {pct} % своего здоровья в секунду.',
        'For {dur} s everybody on the spot loses {pct} % of their health a second.',
      ],
      cast: (game, hero, { x, y }, slot) =>
        game.zone({
          kind: 'dusk',
          team: hero.team,
          x,
          y,
          r: av(hero, slot, 'r'),
          dur: av(hero, slot, 'dur'),
          every: 0.5,
          tick: (zone) => {
            for (const unit of enemyTargets(game, hero, zone.x, zone.y, zone.r))
              damage(game, hero, unit, Math.min(120, (unit.maxHp * av(hero, slot, 'pct')) / 200), 'mag', {
                dot: true,
                quiet: true,
              });
          },
        }),
    },
    {
      key: 'void_maw',
      tgt: 'point',
      range: 300,
      cd: [150, 130, 110],
      mana: [250, 350, 450],
      channel: 3.5,
      v: { dmg: [75, 115, 155], r: [420] },
      use: 'big',
      name: ['Пасть', 'The Maw'],
      text: [
        '3,5 с держит всех вместе и снимает {dmg} в секунду. Главное, не отвлекать.',
        'For 3.5 s it holds everybody together and takes {dmg} a second. Just do not disturb him.',
      ],
      cast: (game, hero, { x, y }, slot) => {
        const r = av(hero, slot, 'r');
        game.zone({ kind: 'maw', team: hero.team, x, y, r, dur: 3.5, every: 9 });
        const zone = game.zones.at(-1)!;
        hero.channel = {
          slot,
          left: 3.5,
          tick: (seconds) => {
            for (const unit of enemyTargets(game, hero, x, y, r)) {
              addStatus(game, unit, { tag: 'void_maw', src: hero.id, t: 0.2, maw: true, debuff: true, pierce: true });
              damage(game, hero, unit, av(hero, slot, 'dmg') * seconds, 'mag', {
                dot: true,
                quiet: true,
                pierce: true,
              });
              const away = dist(unit, { x, y });
              if (away > 40 && unit.base.ms > 0)
                game.place(unit, unit.x + ((x - unit.x) / away) * 7, unit.y + ((y - unit.y) / away) * 7);
            }
          },
          end: () => {
            zone.left = 0;
          },
        };
      },
    },
  ],
  talents: [
    [
      { ab: 1, k: 'hp', v: 150 },
      { ab: 0, k: 'dmg', v: 60 },
    ],
    [
      { ab: 2, k: 'pct', v: 1 },
      { ab: 1, k: 'dmg', v: 18 },
    ],
    [
      { ab: 0, k: 'dur', v: 0.6 },
      { ab: 1, k: 'n', v: 1 },
    ],
    [
      { ab: 3, k: 'dmg', v: 90 },
      { ab: 3, k: 'cd', v: -40 },
    ],
  ],
  builds: [
    ['stonehide', 'pirog', 'boots', 'bottle', 'arcaneboots', 'hopper', 'headphones', 'scepter', 'stoolstaff', 'heart'],
    ['stonehide', 'pirog', 'boots', 'wand', 'arcaneboots', 'soupbowl', 'hopper', 'scepter', 'scythe'],
  ],
  learns: [0, 1, 2],
};
