import { DT, VIS_CELL, VIS_N } from '../tables/constants.ts';
import { fountains, structures, turned } from '../tables/places.ts';
import { MINIONS, MONSTERS, TOWER, TOWER_HP } from '../tables/units.ts';
import { attackRange, attackUnit, startAttack } from './fights.ts';
import type { Game } from './game.ts';
import { moveToward, walkTo } from './moving.ts';
import { addStatus, canAttack, canMove, has } from './statuses.ts';
import type { Camp, LaneName, Stats, Unit } from './types.ts';
import { baseStats, distance, firstNear, mkUnit, near } from './units.ts';

export const laneNames: readonly LaneName[] = ['top', 'mid', 'bot'];
const swapped = { top: 'bot', mid: 'mid', bot: 'top' } as const;

export function buildStructures(game: Game): void {
  for (const team of [0, 1]) {
    for (const { what, lane, at } of structures) {
      const [x, y] = team ? turned(at) : at;
      const own = lane && (team ? swapped[lane] : lane);
      const isTower = what !== 'inhibitor' && what !== 'heart';
      const hp = TOWER_HP[what];
      const unit = mkUnit(game, isTower ? 'tower' : what === 'heart' ? 'nexus' : 'inhib', team, x, y, {
        structure: true,
        hp,
        maxHp: hp,
        r: what === 'heart' ? 150 : isTower ? 85 : 110,
        lane: own,
        ...(isTower && { tier: what }),
        st: {
          ...baseStats,
          ad: isTower ? TOWER.ad : 0,
          as: TOWER.as,
          range: TOWER.range,
          armor: TOWER.armor,
          mr: TOWER.mr,
          ms: 0,
        },
        vis: [true, true],
      });
      unit.face = team ? -1 : 1;
      game.structs.push(unit);
    }
  }
}

export function makeCamps(): Camp[] {
  return MONSTERS.flatMap((def) =>
    def.places.flatMap((place): Camp[] => {
      const own = { def, alive: [], at: def.first };
      if (def.key === 'dragon' || def.key === 'vorgul') return [{ ...own, x: place[0], y: place[1], side: 2 }];
      const [x, y] = turned(place);
      return [
        { ...own, x: place[0], y: place[1], side: 0 },
        { ...own, alive: [], x, y, side: 1 },
      ];
    }),
  );
}

export function fillCamps(game: Game): void {
  for (const camp of game.camps) {
    if (camp.alive.length || game.time < camp.at) continue;
    const stronger = 1 + Math.max(0, game.time - 120) / 1500;
    camp.alive = camp.def.beasts.map((beast, index) => {
      const [x, y] = [camp.x + (index ? (index % 2 ? 130 : -130) : 0), camp.y + (index ? 100 : 0)];
      const hp = beast.hp * stronger;
      return mkUnit(game, 'monster', 2, x, y, {
        hp,
        maxHp: hp,
        r: beast.r,
        mtype: beast.look,
        camp,
        home: [x, y],
        gives: beast.gold,
        xpGives: beast.xp * (0.7 + 0.3 * stronger),
        baseAd: beast.ad * stronger,
        baseAs: beast.as,
        baseMs: 330,
        st: {
          ...baseStats,
          ad: beast.ad * stronger,
          as: beast.as,
          range: beast.range,
          armor: beast.armor,
          mr: beast.armor,
          ms: 330,
        },
        vis: [false, false],
      });
    });
  }
}

// ── Admirers ──

const waveEvery = 30;

export function sendWaves(game: Game): void {
  if (game.time < game.nextWave) return;
  game.nextWave += waveEvery;
  game.wave++;
  for (const team of [0, 1]) {
    for (const lane of game.isLesson ? (['mid'] as const) : laneNames) {
      const kinds = ['melee', 'melee', 'melee', 'caster', 'caster', 'caster'];
      if (game.wave % (game.time > 1200 ? 2 : 3) === 0) kinds.push('siege');
      const isOpen = game.structs.some(
        (one) => one.kind === 'inhib' && one.team !== team && one.lane === lane && one.dead,
      );
      if (isOpen) kinds.unshift('super');
      kinds.forEach((kind, index) => void minion(game, team, lane, kind, index));
    }
  }
}

/** One admirer in his lane, `index` places behind the first, who starts `from` the crystal. */
export function minion(game: Game, team: number, lane: LaneName, mtype: string, index: number, from = 420): Unit {
  const def = MINIONS[mtype]!;
  const line = game.map.lanes[lane];
  const whole = game.map.lengthOf(line);
  const along = team ? whole - from + index * 62 : from - index * 62;
  const [x, y] = game.map.pointAt(line, along);
  const grown = game.time / 180;
  const late = 1 + Math.max(0, game.time - 1500) / 1500;
  const isPraised = game.praised.team === team && game.praised.until > game.time ? 1.35 : 1;
  const hp = (def.hp + def.grow[0] * grown) * isPraised * late;
  const ad = (def.ad + def.grow[1] * grown) * isPraised * late;
  const st: Stats = { ...baseStats, ad, as: def.as, range: def.range, armor: def.armor + grown, mr: grown, ms: 330 };
  return mkUnit(game, 'minion', team, x + ((index * 37) % 90) - 45, y + ((index * 53) % 90) - 45, {
    mtype,
    hp,
    maxHp: hp,
    r: mtype === 'siege' || mtype === 'super' ? 48 : 34,
    lane,
    along,
    gives: def.gold + def.grow[2] * grown,
    xpGives: def.xp,
    baseAd: ad,
    baseAs: def.as,
    baseMs: 330,
    st,
  });
}

/** Whom a minion attacks: whoever has struck a champion of its side, then what is nearest. */
function minionTarget(game: Game, unit: Unit): Unit | undefined {
  let best: Unit | undefined;
  let least = Number.POSITIVE_INFINITY;
  for (const one of near(game, unit.x, unit.y, 620)) {
    if (
      one.team === unit.team ||
      one.team === 2 ||
      one.kind === 'trap' ||
      one.kind === 'ward' ||
      !game.targetable(one, unit.team)
    )
      continue;
    const isRude = one.kind === 'champ' && game.time - (one.passives.rude ?? -9) < 1.5;
    const score = distance(unit, one) + (isRude ? -700 : one.kind === 'champ' ? 260 : one.structure ? 180 : 0);
    if (score < least) [best, least] = [one, score];
  }
  return best;
}

export function updateMinion(game: Game, unit: Unit): void {
  const { target } = unit;
  const isLost = !target || target.dead || !game.targetable(target, unit.team) || distance(unit, target) > 900;
  if ((game.tick + unit.id) % 9 === 0 && (isLost || target.structure || target.kind === 'champ'))
    unit.target = minionTarget(game, unit);
  else if (isLost) unit.target = undefined;
  if (unit.windup > 0) return;
  if (unit.target) {
    const reach = attackRange(unit, unit.target);
    if (distance(unit, unit.target) <= reach) {
      unit.anim.moving = false;
      if (canAttack(unit) && unit.atkCd <= 0) startAttack(game, unit, unit.target);
    } else if (canMove(unit)) {
      const aside = ((unit.id * 47) % 120) - 60;
      moveToward(game, unit, unit.target.x + aside, unit.target.y - aside, reach * 0.8);
    }
    apart(game, unit);
    return;
  }
  if (!canMove(unit)) return;
  if ((game.tick + unit.id) % 12 === 0 || unit.home[0] === unit.x) {
    const line = game.map.lanes[unit.lane!];
    unit.along = game.map.project(line, unit.x, unit.y).s;
    const aside = ((unit.id * 47) % 200) - 100;
    unit.home = game.map.pointAt(line, unit.along + (unit.team ? -380 : 380));
    unit.home[0] += aside * 0.7;
    unit.home[1] += aside * 0.7;
  }
  moveToward(game, unit, unit.home[0], unit.home[1]);
  apart(game, unit);
}

/** Nobody stands on another one's feet. */
function apart(game: Game, unit: Unit): void {
  if ((game.tick + unit.id) % 5) return;
  const other = firstNear(game, unit.x, unit.y, 40, (one) => one !== unit && one.kind === 'minion');
  if (!other) return;
  const away = distance(unit, other);
  const push = Math.max(0, 62 - away) * 0.3;
  const [dx, dy] =
    away > 1 ? [(unit.x - other.x) / away, (unit.y - other.y) / away] : [Math.cos(unit.id), Math.sin(unit.id)];
  if (game.map.walkable(unit.x + dx * push, unit.y + dy * push)) {
    unit.x += dx * push;
    unit.y += dy * push;
  }
}

// ── What stands ──

export function updateTower(game: Game, unit: Unit): void {
  if (unit.windup > 0) return;
  const { range } = unit.st;
  const inReach = (one: Unit) =>
    !one.dead && distance(unit, one) <= range + one.r * 0.5 && game.targetable(one, unit.team);
  const { target } = unit;
  if ((game.tick + unit.id) % 5 === 0) {
    const rude = near(
      game,
      unit.x,
      unit.y,
      range,
      (one) => one.kind === 'champ' && one.team === 1 - unit.team && inReach(one),
    ).find((one) => game.time - (one.passives.rude ?? -9) < 0.5);
    if (rude && target?.kind !== 'champ') unit.target = rude;
    else if (!target || !inReach(target)) {
      const others = near(
        game,
        unit.x,
        unit.y,
        range,
        (one) => one.team === 1 - unit.team && one.kind !== 'ward' && one.kind !== 'trap' && inReach(one),
      );
      others.sort((one, other) => rank(one) - rank(other) || distance(unit, one) - distance(unit, other));
      unit.target = others[0];
    }
  }
  if (unit.target && inReach(unit.target) && unit.atkCd <= 0) startAttack(game, unit, unit.target);
}
const rank = (unit: Unit) => (unit.kind === 'pet' ? 0 : unit.kind === 'champ' ? 2 : 1);

export function updateInhibitor(game: Game, unit: Unit): void {
  unit.respawnT -= DT;
  if (unit.respawnT > 0) return;
  unit.dead = false;
  unit.hp = unit.maxHp;
  game.emit({
    type: 'sys',
    text: unit.team
      ? ['Гримёрка Луны снова открыта.', 'A dressing room of the Moon is open again.']
      : ['Гримёрка Солнца снова открыта.', 'A dressing room of the Sun is open again.'],
  });
}

// ── Beasts and companions ──

export function updateMonster(game: Game, unit: Unit): void {
  const [homeX, homeY] = unit.home;
  if (!unit.aggro) {
    unit.target = undefined;
    if (Math.hypot(unit.x - homeX, unit.y - homeY) > 20) walkTo(game, unit, homeX, homeY, 5);
    else unit.anim.moving = false;
    if (unit.hp < unit.maxHp && game.time - unit.lastDmgT > 3)
      unit.hp = Math.min(unit.maxHp, unit.hp + unit.maxHp * 0.08 * DT);
    return;
  }
  if (Math.hypot(unit.x - homeX, unit.y - homeY) > 950) {
    unit.aggro = false;
    unit.hp = Math.min(unit.maxHp, unit.hp + unit.maxHp * 0.4);
    return;
  }
  if ((game.tick + unit.id) % 10 === 0) {
    const [next] = near(
      game,
      unit.x,
      unit.y,
      700,
      (one) => one.team !== 2 && (one.kind === 'champ' || one.kind === 'pet') && game.targetable(one, 2),
    ).sort((one, other) => distance(unit, one) - distance(unit, other));
    unit.target = next;
    if (!next && game.time - unit.lastDmgT > 2.5) unit.aggro = false;
  }
  if (unit.target && !unit.target.dead && unit.windup <= 0) attackUnit(game, unit, unit.target);
}

export function updatePet(game: Game, unit: Unit): void {
  unit.life -= DT;
  if (unit.life <= 0 || (unit.owner?.dead && unit.mtype !== 'horse')) {
    game.killUnit(unit);
    return;
  }
  if (unit.windup > 0) return;
  if (
    !unit.target ||
    unit.target.dead ||
    !game.targetable(unit.target, unit.team) ||
    (game.tick + unit.id) % 20 === 0
  ) {
    const reach = unit.st.ms ? 900 : unit.st.range + 60;
    unit.target = autoPetTarget(game, unit, reach);
  }
  if (unit.target) attackUnit(game, unit, unit.target, unit.st.ms === 0);
  else if (unit.st.ms && unit.owner && distance(unit, unit.owner) > 250)
    walkTo(game, unit, unit.owner.x, unit.owner.y, 160);
  else unit.anim.moving = false;
}

const autoPetTarget = (game: Game, unit: Unit, reach: number) =>
  near(
    game,
    unit.x,
    unit.y,
    reach,
    (one) => game.validAttackTarget(unit, one) && (one.kind !== 'monster' || one.aggro) && one.kind !== 'ward',
  ).sort((one, other) => rankForPet(one) - rankForPet(other) || distance(unit, one) - distance(unit, other))[0];
const rankForPet = (unit: Unit) => (unit.kind === 'champ' ? 0 : unit.structure ? 2 : 1);

// ── What each team sees ──

const sights: Readonly<Record<string, number>> = {
  champ: 1250,
  minion: 1000,
  tower: 1250,
  nexus: 1300,
  inhib: 900,
  pet: 900,
  trap: 150,
};

const sightOf = ({ sight, kind }: Unit) => sight || sights[kind] || 800;
/** How far a team sees around its fountain. */
const homeSight = 1600;

export function updateVision(game: Game): void {
  for (const team of [0, 1]) {
    const grid = game.vis[team]!;
    grid.fill(0);
    const eyes = game.units.filter((one) => one.team === team && !one.dead);
    for (const one of eyes) light(grid, one.x, one.y, sightOf(one));
    const [fountainX, fountainY] = fountains[team]!;
    light(grid, fountainX, fountainY, homeSight);
    const brushes = new Set(eyes.map((one) => game.map.brushAt(one.x, one.y)));
    const trueEyes = eyes.filter(({ trueR, pink, structure }) => (trueR && pink) || structure);
    for (const one of game.units) {
      if (one.team === team || one.dead) continue;
      if (one.structure) {
        one.vis[team] = true;
        continue;
      }
      const cell =
        Math.min(VIS_N - 1, Math.floor(one.y / VIS_CELL)) * VIS_N + Math.min(VIS_N - 1, Math.floor(one.x / VIS_CELL));
      let isSeen = grid[cell]! > 0;
      const grass = isSeen ? game.map.brushAt(one.x, one.y) : 0;
      if (grass && !brushes.has(grass)) isSeen = false;
      if (one.stealth || one.kind === 'trap')
        isSeen = isSeen && trueEyes.some((eye) => distance(eye, one) < (eye.trueR || 800));
      one.vis[team] = isSeen || has(one, 'revealed');
    }
  }
}

function light(grid: Uint8Array, x: number, y: number, r: number): void {
  const [column, row, reach] = [x / VIS_CELL, y / VIS_CELL, r / VIS_CELL];
  for (
    let j = Math.max(0, Math.ceil(row - reach - 0.5));
    j <= Math.min(VIS_N - 1, Math.floor(row + reach - 0.5));
    j++
  ) {
    const half = Math.sqrt(Math.max(0, reach * reach - (j + 0.5 - row) ** 2));
    const from = Math.max(0, Math.ceil(column - half - 0.5));
    const to = Math.min(VIS_N - 1, Math.floor(column + half - 0.5));
    if (to >= from) grid.fill(1, j * VIS_N + from, j * VIS_N + to + 1);
  }
}

/** Home heals, and burns whoever is no guest. */
export function updateFountains(game: Game): void {
  for (const champ of game.champs) {
    if (champ.dead) continue;
    const [x, y] = fountains[champ.team]!;
    if (Math.hypot(champ.x - x, champ.y - y) < 900) {
      game.heal(champ, champ.maxHp * 0.045, champ, true);
      champ.mp = Math.min(champ.maxMp, champ.mp + champ.maxMp * 0.045);
    }
    const [theirX, theirY] = fountains[1 - champ.team]!;
    if (Math.hypot(champ.x - theirX, champ.y - theirY) < 950) {
      game.damage(undefined, champ, champ.maxHp * 0.15, 'true');
      addStatus(game, champ, { type: 'slow', amt: 0.4, t: 0.5, tag: 'fountain' });
    }
  }
}
