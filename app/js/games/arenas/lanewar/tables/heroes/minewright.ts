/*
 * Describes a trapper whose mines and sign share one life cycle. The two spells call lay, which
 * puts a unit on the ground and gives it a tick that watches for enemies; once tripped, it waits
 * briefly and runs the action handed over by the spell, which ends in blow. The pitch pot and the
 * flying leap do not use that path: they set a timer and look for enemies when it runs out. Most
 * numbers are read through av at the moment of the effect, so they follow the hero's rank at that
 * time.
 */
import { abRange, av } from '../../rules/abilities.ts';
import { damage } from '../../rules/damage.ts';
import { fall } from '../../rules/death.ts';
import type { Game } from '../../rules/game.ts';
import { enemiesIn, enemyTargets } from '../../rules/query.ts';
import { recalc } from '../../rules/stats.ts';
import { addStatus, push, stun } from '../../rules/status.ts';
import type { HeroDef, Unit } from '../../rules/types.ts';

/**
 * Blows up a mine or sign where it stands and then removes it. The search takes in structures as
 * well as units, and the mine itself, not the hero, is passed to damage as the source.
 */
function blow(game: Game, hero: Unit, mine: Unit, dmg: number, r: number): void {
  // Between the click and the blast there is 0.45 s in which the mine can be destroyed, and then
  // it must not go off.
  if (mine.dead) return;
  game.fx('blast', { x: mine.x, y: mine.y, r });
  game.sfx('blast', mine.x, mine.y);
  for (const unit of enemiesIn(game, hero.team, mine.x, mine.y, r, { structures: true, anyVis: true, noImmune: true }))
    damage(game, mine, unit, dmg, 'mag');
  // Comes last, so the mine is still standing while it serves as the source of the damage above.
  fall(game, mine, undefined);
}

/** What waits in the ground until somebody comes near. */
function lay(
  game: Game,
  hero: Unit,
  x: number,
  y: number,
  mineType: string,
  expires: number,
  act: (mine: Unit) => void,
): Unit {
  // The unit goes to the nearest walkable spot, which may differ from the point asked for. Later
  // code therefore uses mine.x and mine.y, not x and y. The lifetime is given in seconds and
  // stored as a moment of game time.
  const mine = game.mkUnit(mineType === 'sign' ? 'sign' : 'mine', hero.team, ...game.map.nearestWalkable(x, y, 200), {
    r: 12,
    owner: hero.id,
    mineType,
    wardHits: 1,
    expires: game.time + expires,
  });
  // Base is copied instead of changed in place, so an object that other units may share keeps its
  // own vision. The recalc has to follow for the new base to be taken into account.
  mine.base = { ...mine.base, vision: [250, 250] };
  recalc(game, mine);
  // A mine hides after 1.5 s, for 9999 s, far beyond its life of 420 s. A sign is left visible, as
  // it is meant to be read.
  if (mineType !== 'sign') game.later(1.5, () => void addStatus(game, mine, { tag: 'dug', t: 9999, invis: true }));
  let armed = game.time + 1.5;
  mine.tick = () => {
    // Each mine searches on one tick in four, chosen by its id: number 7 looks when tickN leaves
    // 3. This spreads the cost of many mines over different ticks.
    if (game.time < armed || game.tickN % 4 !== mine.id % 4) return;
    // The trigger radius of 170 is smaller than the blast, which starts at 330 for a mine and 480
    // for a sign. Creeps set off a mine but not a sign.
    if (!enemiesIn(game, hero.team, mine.x, mine.y, 170, { heroesOnly: mineType === 'sign', anyVis: true }).length)
      return;
    // Infinity keeps the time check above from passing again, so the action is scheduled once.
    armed = Number.POSITIVE_INFINITY;
    game.emit({ type: 'mineClick', unit: mine });
    game.later(0.45, () => act(mine));
  };
  return mine;
}

export const minewright: HeroDef = {
  id: 'minewright',
  name: ['Майнрайт', 'Minewright'],
  title: ['Копатель рыжие уши', 'Minewright of the ginger ears'],
  about: [
    '«Под первым камнем пусто. Под вторым камнем пусто. А третий, мил человек, сам подними! Хи-хи! Подними, подними, не бойся!»',
    '“Under the first stone there is nothing. Under the second stone there is nothing. The third, good sir, lift yourself! Hee-hee! Lift it, do, do not be afraid!”',
  ],
  loses: ['Забывает, где копал.', 'He forgets where he dug.'],
  regret: ['НИКТО НИКУДА НЕ ИДЁТ. Стоим. Где этот рыжий?', 'NOBODY MOVES. Stand still. Where’s that ginger?'],
  attr: 'int',
  roles: ['support'],
  stats: { str: [20, 2.4], agi: [14, 1.3], int: [23, 2.9] },
  base: { dmg: [14, 18], armor: 3, walkSpeed: 290, range: 500, attackTime: 1.7, windUp: 0.5, missileSpeed: 900 },
  abilities: [
    {
      key: 'land_mine',
      tgt: 'point',
      range: 400,
      cd: [17, 15, 13, 11],
      mana: [90, 100, 110, 120],
      charges: 3,
      v: { dmg: [150, 240, 330, 420], r: [330] },
      use: 'mine',
      name: ['Сюрприз', 'Surprise'],
      text: [
        'Мина: через 1,5 с её не видно, щёлкнет под ногой и снимет {dmg} вокруг. В кармане до трёх.',
        'A mine: unseen after 1.5 s, it clicks underfoot and takes {dmg} around. Up to three in the pocket.',
      ],
      // Damage and radius are read inside the callback, so a mine laid at rank 1 and stepped on at
      // rank 3 strikes with 330, not 150.
      cast: (game, hero, { x, y }, slot) =>
        void lay(game, hero, x, y, 'land', 420, (mine) =>
          blow(game, hero, mine, av(hero, slot, 'dmg'), av(hero, slot, 'r')),
        ),
    },
    {
      key: 'glue_pot',
      tgt: 'point',
      range: 700,
      cd: [16, 15, 14, 13],
      mana: [80, 90, 100, 110],
      v: { dur: [1.4, 1.8, 2.2, 2.6], dmg: [50, 90, 130, 170], r: [260] },
      use: 'disable',
      name: ['Горшок смолы', 'Pot of Pitch'],
      text: [
        'Через секунду разбивается: {dmg} урона, и {dur} с никто не сходит с места.',
        'Bursts in a second: {dmg} damage, and nobody leaves the spot for {dur} s.',
      ],
      cast: (game, hero, { x, y }, slot) => {
        // Read once, so the circle drawn as a warning and the one that bursts are the same size.
        const r = av(hero, slot, 'r');
        game.fx('mark', { x, y, r, color: '#e0c060', t: 0.8 });
        game.later(0.8, () => {
          game.fx('glue', { x, y, r });
          // Who is hit is decided at the burst, 0.8 s after the cast: leaving the circle in time
          // saves a unit, and walking in late does not.
          for (const unit of enemyTargets(game, hero, x, y, r)) {
            addStatus(game, unit, { tag: 'glue', src: hero.id, t: av(hero, slot, 'dur'), root: true, debuff: true });
            damage(game, hero, unit, av(hero, slot, 'dmg'), 'mag');
          }
        });
      },
    },
    {
      key: 'flying_visit',
      tgt: 'point',
      range: 900,
      cd: [34, 31, 28, 25],
      mana: [100, 115, 130, 145],
      v: { dmg: [200, 290, 380, 470], r: [360] },
      use: 'nuke',
      name: ['Лёгок на помине', 'Speak of the Devil'],
      text: [
        'Прилетает сам: {dmg} урона всем, кто встречал. Теряет пятую часть здоровья и хохочет.',
        'Comes flying himself: {dmg} damage to the reception. Loses a fifth of his health and laughs.',
      ],
      cast: (game, hero, { x, y }, slot) => {
        const away = Math.hypot(x - hero.x, y - hero.y);
        push(game, hero, Math.atan2(y - hero.y, x - hero.x), away, 0.6);
        // Slightly longer than the 0.6 s push, so the flight is over first. The blast is centred
        // on where he really is, not on the point aimed at, and does not happen if he died on the
        // way.
        game.later(0.62, () => {
          if (hero.dead) return;
          game.fx('blast', { x: hero.x, y: hero.y, r: av(hero, slot, 'r') });
          game.sfx('blast', hero.x, hero.y);
          for (const unit of enemyTargets(game, hero, hero.x, hero.y, av(hero, slot, 'r'))) {
            damage(game, hero, unit, av(hero, slot, 'dmg'), 'mag');
            addStatus(game, unit, { tag: 'deafened', src: hero.id, t: 3, silence: true, debuff: true });
          }
          // A fifth of the health he has now, not of his maximum: at 1000 he pays 200, at 500 he
          // pays 100. The nonLethal flag keeps his own leap from killing him.
          damage(game, hero, hero, hero.hp * 0.2, 'pure', { nonLethal: true, quiet: true });
        });
      },
    },
    {
      key: 'no_mines_sign',
      tgt: 'point',
      range: 300,
      cd: [60, 50, 40],
      mana: [150, 220, 290],
      v: { dmg: [380, 560, 740], dur: [1.5], r: [480] },
      use: 'mine',
      name: ['Табличка «Мин нет»', '"No Mines" Sign'],
      text: [
        'Стоит на виду 3 минуты. Герой, который подошёл прочесть, теряет {dmg}, и все вокруг {dur} с оглушены.',
        'Stands in plain view for 3 minutes. A hero who comes to read it loses {dmg}, and all around are stunned for {dur} s.',
      ],
      cast: (game, hero, { x, y }, slot) => {
        // Pulls a point beyond the range back along the same line. With a range of 300 and an aim
        // 600 away, reach is 0.5 and the sign stands halfway. Closer aims give 1. The || 1 avoids
        // dividing by zero when he aims at his own feet.
        const reach = Math.min(1, abRange(hero, slot) / (Math.hypot(x - hero.x, y - hero.y) || 1));
        lay(game, hero, hero.x + (x - hero.x) * reach, hero.y + (y - hero.y) * reach, 'sign', 180, (sign) => {
          const r = av(hero, slot, 'r');
          // The stun comes before blow, so those around are held first and then take the damage.
          // Both use the same r.
          for (const unit of enemyTargets(game, hero, sign.x, sign.y, r)) stun(game, hero, unit, av(hero, slot, 'dur'));
          blow(game, hero, sign, av(hero, slot, 'dmg'), r);
        });
      },
    },
  ],
  talents: [
    [
      { ab: 0, k: 'dmg', v: 60 },
      { ab: 1, k: 'dur', v: 0.5 },
    ],
    [
      { ab: 2, k: 'dmg', v: 110 },
      { ab: 0, k: 'cd', v: -3 },
    ],
    [
      { ab: 1, k: 'cd', v: -5 },
      { ab: 0, k: 'r', v: 110 },
    ],
    [
      { ab: 3, k: 'dmg', v: 300 },
      { ab: 3, k: 'cd', v: -15 },
    ],
  ],
  builds: [
    ['obs', 'mango', 'boots', 'wand', 'arcaneboots', 'soupbowl', 'shover', 'scepter', 'stoolstaff', 'scythe'],
    ['obs', 'mango', 'boots', 'wand', 'arcaneboots', 'windbag', 'scepter', 'hopper', 'scythe'],
  ],
  learns: [0, 2, 1],
};
