import type { Game } from './game.ts';
import { wrapAng } from './random.ts';
import type { BreedId, Deed, Enemy, Group, Wave } from './records.ts';
import { BREEDS, skills } from './tables.ts';

export function startWave(game: Game, id: string): void {
  const wave = game.waves.get(id);
  if (!wave || wave.started) return;
  wave.started = true;
  const { friends } = skills[game.skillIndex]!;
  wave.groups = wave.def.groups.map((g) => {
    const isMany = friends > 0 && !BREEDS[g.t].boss;
    const left = g.n + (isMany ? Math.floor(g.n / friends) : 0);
    game.stats.total += left;
    return { g, left, t: g.after ?? 0 };
  });
}

export function updateWaves(game: Game): void {
  for (const wave of game.waves.values()) {
    if (!wave.started || wave.done) continue;
    let isPending = false;
    for (const group of wave.groups) {
      if (group.left <= 0) continue;
      isPending = true;
      group.t -= game.DT;
      // A group that fell behind catches up within the step.
      while (group.t <= 0 && group.left > 0) {
        spawnFromGroup(game, wave, group.g);
        group.left--;
        if (group.g.every) group.t += group.g.every * game.tired;
      }
    }
    if (isPending || wave.alive > 0) continue;
    wave.done = true;
    game.emit({ t: 'waveDone', id: wave.id });
    runActions(game, wave.def.then);
    if (game.def.marks.includes(wave.id)) game.isSceneOver = true;
  }
}

export function runActions(game: Game, deeds: readonly Deed[]): void {
  for (const deed of deeds) {
    if (deed[0] === 'wave') startWave(game, deed[1]);
    else if (deed[0] === 'gate' || deed[0] === 'shut') game.moveGate(deed[1], deed[0] === 'gate' ? 1 : 0);
    else if (deed[0] === 'say') game.emit({ t: 'say', line: deed[1] });
    else if (deed[0] === 'item') {
      const [, kind, x, z] = deed;
      game.items.push({ kind, x, z, y: game.W.groundAt(x, z, 0.2) });
      game.emit({ t: 'spawn', x, y: game.W.groundAt(x, z, 0.2), z, r: 0.5, h: 1 });
    } else game.finish();
  }
}

export function spawnFromGroup(game: Game, wave: Wave, group: Group): Enemy {
  const { def, rng } = { def: BREEDS[group.t], rng: game.rng };
  const spread = group.r ?? 3;
  const [x, z] =
    def.ai === 'flyer'
      ? [group.x + (rng() - 0.5) * spread, group.z + (rng() - 0.5) * spread]
      : findStandSpot(game, group.x, group.z, spread, Math.min(def.r, 1.5));
  wave.alive++;
  return spawnEnemy(game, group.t, x, z, wave.id, group.y);
}

export function spawnEnemy(game: Game, kind: BreedId, x: number, z: number, wave?: string, y?: number): Enemy {
  const def = BREEDS[kind];
  const fly = def.ai === 'flyer';
  const ground = game.W.groundAt(x, z, 0.2);
  const enemy: Enemy = {
    uid: ++game.guests,
    kind,
    def,
    x,
    z,
    y: y ?? ground + (fly ? 5 : 0),
    r: def.r,
    h: def.h,
    hp: def.hp,
    vx: 0,
    vy: 0,
    vz: 0,
    yaw: Math.atan2(game.player.x - x, game.player.z - z),
    onGround: !fly && y === undefined,
    hitWall: false,
    fly,
    state: 'chase',
    t: 0,
    attackT: 0.4,
    callT: 0.2 + game.rng() * def.calls,
    flash: 0,
    spawnT: 0.6,
    lostT: 0,
    burnT: 0,
    isClear: false,
    dead: false,
    wave,
    way: 0,
    count: 0,
    was: { x, z },
    anim: { walk: game.rng() * 6, move: 0, attack: 0, aim: 0 },
  };
  game.enemies.push(enemy);
  game.emit({ t: 'spawn', x, y: enemy.y, z, r: def.r, h: def.h });
  return enemy;
}

/** A free place to stand near a point: by chance first, then ring by ring. */
export function findStandSpot(game: Game, x0: number, z0: number, spread: number, r: number): [x: number, z: number] {
  const refY = game.W.groundAt(x0, z0, 0.2);
  for (let tries = 0; tries < 24; tries++) {
    const angle = 2 * Math.PI * game.rng();
    const away = spread * Math.sqrt(game.rng());
    const [x, z] = [x0 + Math.sin(angle) * away, z0 + Math.cos(angle) * away];
    if (canStand(game, x, z, r, refY)) return [x, z];
  }
  for (let ring = 1; ring < 40; ring++) {
    for (let at = 0; at < 8 * ring; at++) {
      const angle = (at / (8 * ring)) * 2 * Math.PI;
      const [x, z] = [x0 + Math.cos(angle) * ring, z0 + Math.sin(angle) * ring];
      if (canStand(game, x, z, r, refY)) return [x, z];
    }
  }
  return [x0, z0];
}

export function canStand({ W }: Game, x: number, z: number, r: number, refY?: number): boolean {
  const cell = W.cellOf(x, z);
  if (cell < 0 || !W.navOK[cell]) return false;
  const y = W.groundAt(x, z, 0.2);
  if (Math.abs(y - W.navH[cell]!) > 0.7) return false;
  if (refY !== undefined && Math.abs(y - refY) > 1.2) return false;
  let isFree = true;
  W.near(x - r, z - r, x + r, z + r, ({ x0, x1, z0, z1, y0, y1 }) => {
    if (y1 <= y + 0.7 || y0 >= y + 2) return true;
    const away = Math.hypot(x - Math.max(x0, Math.min(x1, x)), z - Math.max(z0, Math.min(z1, z)));
    isFree = away >= r;
    return isFree;
  });
  return isFree;
}

/** Runs towards the player over the ways of the level, or straight at him. */
export function steer(game: Game, e: Enemy, speed: number, direct = false): void {
  const { player, W, DT } = game;
  // Below somebody who stands on something they run up to it, and jump.
  const isBelow = player.y > e.y + 0.6 && Math.hypot(player.x - e.x, player.z - e.z) < 7;
  let way = direct || isBelow ? undefined : W.flowDir(e.x, e.z, e.y);
  if (!way) {
    const away = Math.hypot(player.x - e.x, player.z - e.z) || 1;
    way = [(player.x - e.x) / away, (player.z - e.z) / away];
  }
  go(game, e, way[0] * speed, way[1] * speed);
  faceTo(e, e.x + way[0], e.z + way[1], 7 * DT);
}

/** Changes its speed as quickly as its feet, or its fall, allow. */
export function go({ DT }: Game, e: Enemy, vx: number, vz: number): void {
  const most = (e.onGround || e.fly ? 30 : 4) * DT;
  e.vx += Math.max(-most, Math.min(most, vx - e.vx));
  e.vz += Math.max(-most, Math.min(most, vz - e.vz));
  e.anim.move = Math.min(1, Math.hypot(e.vx, e.vz) / Math.max(1, e.def.speed));
}

export function faceTo(e: Enemy, x: number, z: number, most: number): void {
  const turn = wrapAng(Math.atan2(x - e.x, z - e.z) - e.yaw);
  e.yaw += Math.max(-most, Math.min(most, turn));
}

/** Whoever finds no way for long comes to the player by another one. */
export function rescueStranded(game: Game, e: Enemy): boolean {
  const { player, W, rng } = game;
  e.lostT = 0;
  for (let tries = 0; tries < 40; tries++) {
    const angle = 2 * Math.PI * rng();
    const away = 14 + 16 * rng();
    const [x, z] = [player.x + Math.sin(angle) * away, player.z + Math.cos(angle) * away];
    if (!W.hasRoute(x, z) || !canStand(game, x, z, Math.min(e.r, 1.5))) continue;
    Object.assign(e, { x, z, y: W.groundAt(x, z, 0.2), vx: 0, vy: 0, vz: 0, spawnT: 0.6, onGround: true });
    game.emit({ t: 'spawn', x, y: e.y, z, r: e.r, h: e.h });
    return true;
  }
  return false;
}
