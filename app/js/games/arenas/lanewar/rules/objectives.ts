/*
 * Sets up what a match is fought over and brings it back by the clock: buildings, creep waves,
 * camps, runes and trees, plus two abilities that a whole team shares. All state lives on `game`,
 * where stored times are compared with `game.time`, so callers may ask again and again. Buildings,
 * creeps and neutrals are made in one order: `mkUnit`, then the table's values laid over `base`,
 * then `recalc`, then health. Health has to be written by hand, because `recalc` sets `maxHp` for
 * heroes alone.
 */
import { CAMP_TYPES, CREEPS, type CreepType, NEUTRALS, RUNES, STRUCTURES } from '../tables/units.ts';
import type { Game } from './game.ts';
import { LANES, type LaneName } from './numbers.ts';
import { isTrueHero, isWardLike, unitsIn } from './query.ts';
import { recalc } from './stats.ts';
import { addStatus } from './status.ts';
import type { Camp, Unit } from './types.ts';

export function buildStructures(game: Game, walls: number): void {
  const { map } = game;
  for (const spot of map.structures) {
    const def = STRUCTURES[spot.kind === 'tower' ? `tower${spot.tier}` : spot.kind]!;
    const unit = game.mkUnit(spot.kind, spot.team, ...spot.p, {
      structure: true,
      r: def.r,
      lane: spot.lane,
      tier: spot.tier ?? 0,
      raxType: spot.raxType ?? '',
    });
    // `turn: 9` comes last and so wins over whatever the table says. This must be done before
    // `recalc`, which reads armour, range and damage from `base`.
    unit.base = { ...unit.base, ...def.base, turn: 9 };
    recalc(game, unit);
    unit.maxHp = unit.hp = def.hp * walls;
    game.structs.push(unit);
    map.setFootprint(spot, true);
  }
}

export function glyph(game: Game, team: number): boolean {
  // A refusal changes nothing. Used at 100, the next one is possible from 400.
  if (game.glyphCd[team]! > game.time) return false;
  game.glyphCd[team] = game.time + 300;
  // Buildings carry a time of their own because `isInvuln` never looks at their statuses; creeps
  // get a status instead. Creeps that spawn during the five seconds are not covered.
  for (const one of game.structs) if (!one.dead && one.team === team) one.glyphUntil = game.time + 5;
  for (const unit of game.units)
    if (unit.kind === 'creep' && unit.team === team && !unit.dead)
      addStatus(game, unit, { tag: 'glyph', t: 5, invuln: true, buff: true });
  game.msg('glyphUsed', { team });
  game.sfx('glyph', 0, 0, { global: true, team });
  return true;
}

export function scan(game: Game, team: number, x: number, y: number): boolean {
  if (game.scanCd[team]! > game.time || game.time < 0) return false;
  game.scanCd[team] = game.time + 210;
  // Decided once, at the moment of the call: a hero who walks in later does not change `found`.
  // Illusions do not count.
  const found = game.heroes.some(
    (hero) => hero.team !== team && !hero.dead && isTrueHero(hero) && Math.hypot(hero.x - x, hero.y - y) <= 900,
  );
  // `scan: true` makes `look` pass over this entry, so it lights no ground.
  game.scans.push({ team, x, y, r: 900, until: game.time + 8, found, scan: true });
  game.emit({ type: 'scan', team, x, y, found });
  return true;
}

export function spawnWaves(game: Game): void {
  game.waveN++;
  const minute = game.time / 60;
  const melee = 3 + (minute >= 15 ? 1 : 0) + (minute >= 30 ? 1 : 0) + (minute >= 45 ? 1 : 0);
  const ranged = minute >= 30 ? 2 : 1;
  for (const team of [0, 1]) {
    // A team's creeps grow stronger by the barracks that the other side has lost, hence `1 -
    // team`.
    const fallen = game.raxDead[1 - team]!;
    // Takes both barracks in all the lanes, also in a lesson, where only the middle one gets
    // creeps.
    const isMega = LANES.every((lane) => fallen[lane]!.melee && fallen[lane]!.ranged);
    for (const lane of game.isLesson ? (['mid'] as const) : LANES) {
      // Mega goes before super. With only the enemy's melee barracks in the middle fallen, that
      // lane gets `melee_super` beside plain `ranged`.
      const type = (kind: 'melee' | 'ranged'): CreepType =>
        isMega ? `${kind}_mega` : fallen[lane]![kind] ? `${kind}_super` : kind;
      // Runs on through melee, ranged and siege, so that no two creeps of a wave get the same
      // place.
      let index = 0;
      for (let one = 0; one < melee; one++) spawnCreep(game, type('melee'), team, lane, index++);
      for (let one = 0; one < ranged; one++) spawnCreep(game, type('ranged'), team, lane, index++);
      // Waves 4, 9, 14 and so on bring a siege creep, as `waveN` has already been raised.
      if (game.waveN % 5 === 4) spawnCreep(game, 'siege', team, lane, index);
    }
  }
}

export function spawnCreep(game: Game, type: CreepType, team: number, lane: LaneName, i: number): Unit {
  // A share of the lane's length, counted from the side of team 0. For `i` = 3 it is 0.0054, and
  // team 1 starts at 0.9946.
  const start = 0.012 - i * 0.0022;
  const [x, y] = game.map.lanePoint(lane, team === 0 ? start : 1 - start);
  // Spreads the wave over three columns and two rows: `i` = 4 is moved by 0 and −20. The shifted
  // point may lie in an obstacle, so the nearest free one is taken.
  const [px, py] = game.map.nearestWalkable(x + ((i % 3) - 1) * 45, y + ((i % 2) - 0.5) * 40);
  const { hp, gold, xp, r, ...base } = CREEPS[type];
  // They grow with the clock.
  const age = Math.max(0, Math.floor(game.time / 450));
  // At 1000 seconds `age` is 2: 2 more gold, 4 more damage and 28 more health. Before time 0 it
  // stays 0.
  const creep = game.mkUnit('creep', team, px, py, { r, lane, creepType: type, gold: gold + age, xp });
  creep.base = { ...creep.base, ...base, dmg: [base.dmg[0] + age * 2, base.dmg[1] + age * 2] };
  recalc(game, creep);
  creep.maxHp = creep.hp = hp + age * 14;
  creep.anim.face = team === 0 ? -0.8 : 2.4;
  return creep;
}

export function spawnCamp(game: Game, camp: Camp): void {
  const types = CAMP_TYPES[camp.def.type]!;
  const [x, y] = camp.def.p;
  types.forEach((type, i) => {
    // The neutrals stand in a ring of radius 90 around the camp; three of them stand at 0, 120 and
    // 240 degrees.
    const angle = (i / types.length) * 2 * Math.PI;
    const home = game.map.nearestWalkable(x + Math.cos(angle) * 90, y + Math.sin(angle) * 90, 300);
    const {
      r,
      hp,
      gold,
      xp,
      ancient = false,
      stomp = false,
      missileSpeed = 0,
      dmg,
      armor,
      walkSpeed,
      range,
      attackTime,
    } = NEUTRALS[type]!;
    // Team 2 belongs to neither side. Other rules rely on the number: `canSee` lets it see
    // everybody, and `acquire` treats its units apart.
    const unit = game.mkUnit('neutral', 2, ...home, {
      neutralType: type,
      camp,
      home,
      r,
      gold,
      xp,
      ancient,
      stomp,
      stompCd: 5,
    });
    const common = { windUp: 0.4, vision: [800, 800] as const, turn: 0.5, magicResist: 0, healthRegen: 1 };
    unit.base = { ...unit.base, ...common, dmg, armor, walkSpeed, range, attackTime, missileSpeed };
    recalc(game, unit);
    unit.maxHp = unit.hp = hp;
    unit.anim.face = angle;
    camp.units.push(unit);
  });
}

/** A camp fills again on the minute, when nobody is looking. */
export function tendCamps(game: Game): void {
  for (const camp of game.camps) {
    camp.units = camp.units.filter(({ dead }) => !dead);
    // One survivor is enough to hold back the refill, since a camp is never topped up.
    if (camp.units.length > 0 || game.time < camp.next) continue;
    const [x, y] = camp.def.p;
    // Anything living of the two teams counts, wards and couriers too. `next` stays as it is then,
    // so the following call tries again.
    const isWatched = unitsIn(game, x, y, 420, ({ team, structure }) => team < 2 && !structure).length > 0;
    if (isWatched) continue;
    spawnCamp(game, camp);
    // Counted from the filling, not from the last kill: a camp filled at 60 can fill again at 135
    // if it is empty by then.
    camp.next = game.time + 75;
  }
}

export function spawnRunes(game: Game, kind: 'power' | 'bounty'): void {
  const spots = kind === 'power' ? game.map.powerRunes : game.map.bountyRunes;
  const kinds = Object.keys(RUNES).filter((one) => one !== 'bounty');
  // One of the two places only has the strong one: whoever goes to the other has had a walk.
  const chosen = kind === 'power' ? [spots[Math.floor(game.rng() * spots.length)]!] : spots;
  for (const [x, y] of chosen) {
    // An untaken rune on the same spot gives way, so runes do not pile up.
    game.runes = game.runes.filter((rune) => rune.x !== x || rune.y !== y);
    game.runes.push({ kind: kind === 'bounty' ? 'bounty' : kinds[Math.floor(game.rng() * kinds.length)]!, x, y });
  }
}

export function regrowTrees(game: Game): void {
  // Backwards, because `splice` moves the later entries down, and those have been visited already.
  for (let at = game.treeRegrow.length - 1; at >= 0; at--) {
    const tree = game.treeRegrow[at]!;
    if (tree.regrowAt > game.time) continue;
    // A tree does not grow onto somebody; buildings and wards do not stop it. If taken, it tries
    // again in five seconds.
    const isTaken = unitsIn(game, tree.x, tree.y, 100, (unit) => !unit.structure && !isWardLike(unit)).length > 0;
    if (isTaken) {
      tree.regrowAt = game.time + 5;
      continue;
    }
    tree.alive = true;
    game.treeRegrow.splice(at, 1);
    game.emit({ type: 'treeGrow', id: tree.id });
  }
}

export function fellTrees(game: Game, x: number, y: number, r: number, most = 99): number {
  // Fallen trees are left out before the cut, so they do not use up `most`. With four standing and
  // `most` = 1, one falls and 1 is returned.
  const trees = game.map.treesNear(x, y, r).filter(({ alive }) => alive);
  for (const tree of trees.slice(0, most)) {
    tree.alive = false;
    tree.regrowAt = game.time + 240;
    game.treeRegrow.push(tree);
    game.emit({ type: 'treeFall', id: tree.id, x: tree.x, y: tree.y });
  }
  if (trees.length) game.sfx('tree', x, y);
  return Math.min(most, trees.length);
}
