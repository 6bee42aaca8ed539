/*
 * Runs what is neither hero nor foe: shots, blasts, breakables, levers, the rolling blade, the
 * board and things to pick up. Blows come in through swordObjects and shootObjects, which choose
 * the targets and hand them to hitObj, and that acts by kind. Harm to the living goes out through
 * hitFoe and hurtPlayer. updateShots and updateObjects each advance by one TICK; what is spent is
 * only marked, by life 0 or dead, and swept after the loop. Lasting results go into game.flags and
 * the sets of aState, the same ones that comeBack refills.
 */
import { away, faceTo, hitFoe, hurtPlayer, wayTo, wrapAng } from './combat.ts';
import type { Game } from './game.ts';
import type { Board, Foe, Hit, Machine, Thing } from './records.ts';
import { HERO, TICK } from './tables.ts';

// ── Shots and explosions ──

interface ShotOptions {
  /**
   * Shifts the muzzle sideways from the source: at face 0, which looks along +z, a positive side
   * moves it towards +x.
   */
  side?: number;
  /**
   * Height of the muzzle above the feet of the source.
   */
  hy?: number;
  /** Turns the aim aside, in radians. */
  spread?: number;
}

export function foeShot(
  game: Game,
  source: Foe,
  kind: string,
  speed: number,
  damage: number,
  { side = 0, hy = 1.4, spread = 0 }: ShotOptions = {},
): void {
  const [s, c] = [Math.sin(source.face), Math.cos(source.face)];
  const [x, y, z] = [source.x + s * 0.8 + c * side, source.y + hy, source.z + c * 0.8 - s * side];
  const { player } = game;
  const [dx, dy, dz] = [player.x - x, player.y + 1 - y, player.z - z];
  // At zero distance the 1 avoids a division by zero, and the shot gets no speed instead of NaN.
  const length = Math.hypot(dx, dy, dz) || 1;
  // The level share of the way. Spread turns only the yaw, so the whole speed stays as asked: a
  // hero 3 away and 4 above the muzzle gives length 5 and flat 0.6, and speed 10 splits into 6
  // level and 8 upwards.
  const flat = Math.hypot(dx, dz) / length;
  const yaw = Math.atan2(dx, dz) + spread;
  game.shots.push({
    kind,
    team: 'foe',
    x,
    y,
    z,
    vx: Math.sin(yaw) * flat * speed,
    vy: (dy / length) * speed,
    vz: Math.cos(yaw) * flat * speed,
    life: 3,
    r: kind === 'fireball' ? 0.6 : 0.3,
    dmg: damage,
    src: source,
  });
  if (kind !== 'bullet') return;
  game.sfx('gunE', x, y, z, 0.7);
  game.ev({ t: 'muzzle', x, y, z });
}

/**
 * up, key and hit count only for blasts of the hero's team. A foe's blast passes on the kind
 * alone, with a fixed push.
 */
interface ExplosionOptions {
  kind?: string;
  sfx?: string;
  up?: number;
  key?: string;
  hit?: Partial<Hit>;
}

// biome-ignore lint/complexity/useMaxParams: a place, a size and whose it is
export function explode(
  game: Game,
  x: number,
  y: number,
  z: number,
  radius: number,
  damage: number,
  team: 'foe' | 'hero',
  { kind = 'fire', sfx = 'boom', up = 0, key = 'charge', hit = {} }: ExplosionOptions = {},
): void {
  game.ev({ t: 'explode', x, y, z, r: radius, kind });
  game.sfx(sfx, x, y, z, Math.min(1, radius / 2));
  const at = { x, z };
  const { player } = game;
  if (team === 'foe') {
    // The blast must overlap the hero's 1.8 of height as well as his place on the floor, since
    // away measures only x and z.
    const isLevel = player.y + 1.8 >= y - radius && player.y <= y + radius;
    if (!isLevel || away(at, player) >= radius + 0.3) return;
    // hurtPlayer wants a source shaped like a shot, so a motionless one is made up for the call.
    // It never enters game.shots.
    const from = { kind, team, x, y, z, vx: 0, vy: 0, vz: 0, life: 0, r: radius, dmg: damage, src: player };
    hurtPlayer(game, damage, from, { knock: true, kb: 7, up: 5, kind });
    return;
  }
  for (const foe of game.foes) {
    if (foe.dead || foe.spawnT > 0 || foe.hidden || away(at, foe) >= radius + foe.r) continue;
    if (Math.abs(foe.y + foe.h / 2 - y) > radius + foe.h / 2) continue;
    // hit is spread last, so a caller can replace any of these values, even the damage.
    hitFoe(game, foe, { dmg: damage, kb: 4, up, stun: 0.6, key, fromX: x, fromZ: z, ...hit });
  }
}

export function updateShots(game: Game): void {
  for (const shot of game.shots) {
    // The old place is kept for the wall test below, which looks along the whole step and so
    // catches a wall thinner than one step.
    const { x, y, z } = shot;
    if (shot.kind === 'flask' || shot.kind === 'bell') shot.vy -= 6 * TICK;
    shot.x += shot.vx * TICK;
    shot.y += shot.vy * TICK;
    shot.z += shot.vz * TICK;
    shot.life -= TICK;
    // Targets are tested before walls, so somebody who stands close against a wall can still be
    // hit in the tick in which the shot enters it.
    if (shot.team === 'foe') meetHero(game, shot);
    else meetFoes(game, shot);
    if (shot.kind !== 'glad' && !game.W.boxes.los(x, y, z, shot.x, shot.y, shot.z)) {
      shot.life = 0;
      game.ev({ t: 'hit', x, y, z, kind: shot.kind === 'fireball' ? 'fire' : 'spark' });
    }
  }
  game.shots = game.shots.filter(({ life }) => life > 0);
}

type Flying = Game['shots'][number];

function meetHero(game: Game, shot: Flying): void {
  const { player } = game;
  const isLevel = shot.y > player.y - shot.r && shot.y < player.y + 1.8 + shot.r;
  if (!isLevel || away(shot, player) > player.r + shot.r) return;
  const isFlame = shot.kind === 'fireball' || shot.kind === 'bell';
  // The shot is spent only if hurtPlayer says that the blow counted. Otherwise it flies on and is
  // tested again in the next tick.
  if (hurtPlayer(game, shot.dmg, shot, { knock: isFlame, kb: 4, kind: shot.kind })) shot.life = 0;
}

function meetFoes(game: Game, shot: Flying): void {
  const { boss } = game;
  // A glad hurts the boss only within 1.2 of the fixed point (0, 6.8, 10), wherever his body is.
  // The loop below skips him for this kind, so touching him elsewhere does nothing.
  if (shot.kind === 'glad' && boss && !boss.dead && Math.hypot(shot.x, shot.y - 6.8, shot.z - 10) < 1.2) {
    shot.life = 0;
    hitFoe(game, boss, { dmg: 150, key: 'glad', raw: true });
    game.ev({ t: 'explode', x: shot.x, y: shot.y, z: shot.z, r: 2.5, kind: 'heart' });
    game.sfx('boom', shot.x, shot.y, shot.z);
    return;
  }
  for (const foe of game.foes) {
    if (foe.dead || foe.spawnT > 0 || foe === shot.src || (foe.boss && shot.kind === 'glad')) continue;
    const isLevel = shot.y > foe.y - shot.r && shot.y < foe.y + foe.h + shot.r;
    if (!isLevel || away(shot, foe) > foe.r + shot.r + 0.2) continue;
    // The damage doubles here: a cannon ball of 60 lands for 120. The origin lies one unit of
    // flight time behind the shot, so the direction from it to the foe follows the flight, not the
    // side on which they touched.
    hitFoe(game, foe, {
      dmg: shot.dmg * 2,
      kb: 6,
      up: 3,
      knock: true,
      key: 'charge',
      fromX: shot.x - shot.vx,
      fromZ: shot.z - shot.vz,
    });
    // The loop goes on after this, so one shot can strike several foes that it touches in the same
    // tick. A glad is not spent and passes through.
    if (shot.kind !== 'glad') shot.life = 0;
  }
}

// ── Things that can be struck ──

export function breakObj(game: Game, thing: Thing): void {
  const { x, y, z, key, b } = thing;
  if (thing.dead || !b) return;
  // Marked first, so that a second blow before the sweep in updateObjects cannot pay out the orbs
  // again.
  thing.dead = true;
  // Only things with a key are remembered as broken for this area.
  if (key) game.aState(game.areaId).breaks.add(key);
  game.dropOrbs(x, y + 0.5, z, b.orbs);
  if (game.rng() < 0.12) game.dropOrbs(x, y + 0.5, z, 1, 'green', 10);
  game.ev({ t: 'break', x, y, z, kind: b.kind });
  game.sfx(['vase', 'tombstone', 'rockpile'].includes(b.kind) ? 'breakstone' : 'breakwood', x, y, z);
  game.styleHit('break', 3);
}

export function hitSwitch(game: Game, thing: Thing): void {
  if (!thing.on) return;
  thing.on = false;
  game.flags.add(thing.flag!);
  // One flag may hold several barriers. Each needs both changes: on is the barrier's own state,
  // box.off that of its collision box. The hook comes last and finds them already open.
  for (const barrier of game.barriers)
    if (barrier.bar.flag === thing.flag) {
      barrier.on = false;
      barrier.box.off = true;
    }
  game.ev({ t: 'hit', x: thing.x, y: thing.y + 0.9, z: thing.z, kind: 'spark', big: true });
  game.sfx('machine', thing.x, thing.y, thing.z);
  game.msg('Механизм сработал. Решётка поднялась.', 3);
  game.hook('switch', thing.flag);
}

/** Opens whatever waits for a flag that no lever sets. */
export function openBars(game: Game, flag: string): void {
  game.flags.add(flag);
  for (const barrier of game.barriers) {
    if (barrier.bar.flag !== flag) continue;
    barrier.on = false;
    barrier.box.off = true;
  }
}

/** What each kind does when it is struck; answers whether it took the blow. */
export function hitObj(game: Game, thing: Thing, fromX: number, fromZ: number, bySword: boolean): boolean {
  if (thing.dead) return false;
  thing.flash = 0.12;
  const way = Math.atan2(thing.x - fromX, thing.z - fromZ);
  if (thing.kind === 'break') {
    // Blows left are set at the first strike. A rockpile starts at 2, so the first blow leaves 1
    // and only sparks, and the second breaks it; other kinds break at once. The blade calls
    // breakObj itself and needs no second pass.
    thing.left = (thing.left ?? (thing.b?.kind === 'rockpile' ? 2 : 1)) - 1;
    if (thing.left <= 0) breakObj(game, thing);
    else game.ev({ t: 'hit', x: thing.x, y: thing.y + 0.6, z: thing.z, kind: 'spark' });
  } else if (thing.kind === 'switch') {
    if (!thing.on) return false;
    hitSwitch(game, thing);
  } else if (thing.kind === 'gyro' && bySword) {
    // Whoever means a rope hits it.
    const meant = game.objs.find((one) => one.kind === 'rope' && Math.abs(wrapAng(wayTo(thing, one) - way)) < 0.4);
    // A rope within 0.4 radians of the stroke, about 23 degrees, bends the push straight towards
    // itself. With several such ropes the first in game.objs wins, not the nearest.
    const aim = meant ? wayTo(thing, meant) : way;
    Object.assign(thing, { vx: Math.sin(aim) * 13, vz: Math.cos(aim) * 13, moving: true, spin: 20 });
    game.sfx('gyro', thing.x, thing.y, thing.z);
  } else if (thing.kind === 'die' && bySword) return throwDie(game, thing);
  else if (thing.kind === 'cannon' && bySword) {
    // The cannon fires where it faces, whatever side it is struck from. At speed 22 and life 2 the
    // ball gets about 44 far if no wall or foe stops it.
    const face = thing.spin ?? 0;
    const speed = { vx: Math.sin(face) * 22, vy: 1, vz: Math.cos(face) * 22 };
    const shot = {
      kind: 'ball',
      team: 'hero' as const,
      x: thing.x + Math.sin(face),
      y: thing.y + 1.1,
      z: thing.z + Math.cos(face),
    };
    game.shots.push({ ...shot, ...speed, life: 2, r: 0.7, dmg: 60, src: game.player });
    game.ev({ t: 'muzzle', x: shot.x, y: shot.y, z: shot.z });
    game.sfx('boom', thing.x, thing.y, thing.z);
  } else return false;
  return true;
}

/** How many things a swing of the sword struck. */
export function swordObjects(game: Game, { arc = 150, reach = 2.7 }: Partial<Hit>): number {
  const { player } = game;
  const [s, c] = [Math.sin(player.face), Math.cos(player.face)];
  // arc is the full angle, so half of it lies on each side: 150 gives the cosine of 75 degrees,
  // about 0.26, and things with a smaller cosine are outside the swing.
  const least = Math.cos((arc * Math.PI) / 360);
  let count = 0;
  for (const thing of game.objs) {
    if (thing.dead || !['break', 'switch', 'gyro', 'die', 'cannon'].includes(thing.kind)) continue;
    const [dx, dz] = [thing.x - player.x, thing.z - player.z];
    const d = Math.hypot(dx, dz);
    // Reach is measured to the edge: at the default radius of 0.6, a thing 3.2 away is still
    // within 2.7.
    if (d - (thing.r ?? 0.6) > reach) continue;
    // A full circle needs no angle, and within 0.5 the direction says too little to refuse a blow.
    if (arc < 360 && d > 0.5 && (dx * s + dz * c) / d < least) continue;
    if (Math.abs(thing.y - player.y) > 2.6) continue;
    if (hitObj(game, thing, player.x, player.z, true)) count++;
  }
  return count;
}

export function shootObjects(game: Game, x: number, y: number, z: number, hx: number, hy: number, hz: number): void {
  const [dx, dy, dz] = [hx - x, hy - y, hz - z];
  const length = Math.hypot(dx, dy, dz) || 1;
  let nearest: Thing | undefined;
  // Shrinks to the nearest match so far: after a vase at 4 along the line, one at 6 is skipped.
  // The line strikes one thing at most.
  let least = length;
  for (const thing of game.objs) {
    if (thing.dead || (thing.kind !== 'break' && thing.kind !== 'switch')) continue;
    const [ox, oy, oz] = [thing.x - x, thing.y + (thing.kind === 'switch' ? 0.9 : 0.5) - y, thing.z - z];
    const along = (ox * dx + oy * dy + oz * dz) / length;
    if (along < 0 || along > least) continue;
    const aside = Math.hypot(ox - (dx * along) / length, oy - (dy * along) / length, oz - (dz * along) / length);
    if (aside >= 0.8) continue;
    nearest = thing;
    least = along;
  }
  if (nearest) hitObj(game, nearest, x, z, false);
}

// ── The gyro blade ──

export function spawnGyro(game: Game, { x, z, out }: Machine): void {
  // updateObjects calls this in each tick while the hero stands by the machine, so a live blade
  // must make it do nothing.
  if (game.objs.some(({ kind, dead }) => kind === 'gyro' && !dead)) return;
  const blade = { vx: 0, vz: 0, spin: 0, moving: false, t: 0 };
  game.objs.push({ kind: 'gyro', x: out[0], y: 0, z: out[1], r: 0.9, ...blade });
  game.sfx('machine', x, 1, z);
  game.msg('Гироклинок запущен. Ударьте его мечом, чтобы толкнуть.', 2.5);
}

/** Rolls on, comes back from walls, and cuts whatever waits for it. */
function rollGyro(game: Game, blade: Thing): void {
  if (!blade.moving) {
    leaveWall(game, blade);
    return;
  }
  blade.t = (blade.t ?? 0) + TICK;
  blade.spin = (blade.spin ?? 0) + 18 * TICK;
  const body = { x: blade.x + blade.vx! * TICK, y: blade.y, z: blade.z + blade.vz! * TICK, r: 0.8, h: 1.6 };
  const { x, z } = body;
  game.W.boxes.resolve(body);
  // resolve pushes the body out of walls, so an axis on which it was moved is one that met a wall.
  // Only that axis turns back, with 85 percent of its speed: 13 becomes -11.05.
  if (Math.abs(body.x - x) > 0.001) blade.vx = -blade.vx! * 0.85;
  if (Math.abs(body.z - z) > 0.001) blade.vz = -blade.vz! * 0.85;
  blade.x = body.x;
  blade.z = body.z;
  // The drag works per tick. From 13, without walls, it takes about 463 ticks to fall below 0.8,
  // where the blade comes to rest.
  blade.vx! *= 0.994;
  blade.vz! *= 0.994;
  for (const foe of game.foes)
    if (!foe.dead && foe.invul <= 0 && away(foe, blade) < foe.r + 1) {
      hitFoe(game, foe, { dmg: 45, kb: 10, up: 6, knock: true, key: 'gyro', fromX: blade.x, fromZ: blade.z });
      // Without this pause the blade would strike the same foe again in each tick of its passage.
      foe.invul = 0.4;
      game.styleHit('gyro', 16);
    }
  for (const thing of game.objs) {
    if (thing.dead || away(thing, blade) > (thing.r ?? 0.6) + 1) continue;
    if (thing.kind === 'break') breakObj(game, thing);
    else if (thing.kind === 'rope') cut(game, thing);
  }
  if (Math.hypot(blade.vx!, blade.vz!) < 0.8) blade.moving = false;
}

/** At rest it leaves room behind itself, or nobody could push it out of a corner. */
function leaveWall(game: Game, blade: Thing): void {
  const room = { x: blade.x, y: blade.y, z: blade.z, r: 3.4, h: 1.6 };
  game.W.boxes.resolve(room);
  // The much wider body is pushed out of walls, and the way it moved points to free room. The
  // blade creeps along it by at most 1.6 a second and stops once a radius of 3.4 is nearly clear.
  const [dx, dz] = [room.x - blade.x, room.z - blade.z];
  const d = Math.hypot(dx, dz);
  if (d < 0.02) return;
  const way = Math.min(d, 1.6 * TICK) / d;
  blade.x += dx * way;
  blade.z += dz * way;
  blade.spin = (blade.spin ?? 0) + 3 * TICK;
}

/** What only the blade can cut. */
function cut(game: Game, thing: Thing): void {
  thing.dead = true;
  openBars(game, thing.flag!);
  game.ev({ t: 'break', x: thing.x, y: thing.y + 1, z: thing.z, kind: 'crate' });
  game.sfx('breakwood', thing.x, thing.y, thing.z);
  game.msg('Трос лопнул. Противовес ушёл вниз!', 3);
  game.hook('cut', thing.flag);
}

// ── The board ──

export const squarePos = ({ places }: Board, index: number): readonly [number, number] =>
  places[Math.max(0, Math.min(places.length - 1, index))]!;

/** The die is as large as a cart. Struck, it says how far one hops. */
function throwDie(game: Game, thing: Thing): boolean {
  const { board, player } = game;
  // A refused throw answers false, so swordObjects does not count it. special is set to board
  // below, which also refuses a new throw until the hops are over.
  if (!board || game.fight || player.special) return false;
  if (board.pos >= board.kinds.length - 1) return false;
  const eyes = 1 + game.rng.int(6);
  board.die = eyes;
  board.left = eyes;
  thing.t = 0;
  game.msg(`Выпало: ${eyes}`, 1.6);
  game.sfx('die', thing.x, thing.y, thing.z);
  startHop(game, board);
  Object.assign(player, { special: 'board', sdur: 99, st: 'act', move: undefined, mt: 0 });
  return true;
}

function startHop({ player }: Game, board: Board): void {
  const [x1, z1] = squarePos(board, board.pos + 1);
  // Starts from where the hero really is, since he may strike the die from beside his square.
  // board.pos moves on only when he lands.
  board.hop = { t: 0, x0: player.x, z0: player.z, x1, z1 };
}

export function boardHop(game: Game): void {
  const { board, player } = game;
  const hop = board?.hop;
  if (!board || !hop) {
    Object.assign(player, { st: 'move', special: undefined });
    return;
  }
  hop.t += TICK;
  const u = Math.min(1, hop.t / 0.5);
  player.x = hop.x0 + (hop.x1 - hop.x0) * u;
  player.z = hop.z0 + (hop.z1 - hop.z0) * u;
  player.y = 0.3 + 2.2 * Math.sin(u * Math.PI);
  // Looks a hundredth of the hop beyond the landing point, because at u = 1 he stands on the point
  // itself and would have no direction to face.
  faceTo(player, hop.x1 + (hop.x1 - hop.x0) * 0.01, hop.z1 + (hop.z1 - hop.z0) * 0.01);
  Object.assign(player, { anim: 'hop', animU: u, vx: 0, vy: 0, vz: 0 });
  if (u < 1) return;
  board.pos++;
  board.left--;
  game.sfx('land', player.x, player.y, player.z, 0.7);
  // The last square ends the walk even if eyes are left: with 20 squares, a 5 thrown on index 17
  // makes two hops to 19, and the other three are dropped.
  if (board.left > 0 && board.pos < board.kinds.length - 1) {
    startHop(game, board);
    return;
  }
  board.hop = undefined;
  board.left = 0;
  Object.assign(player, { st: 'move', special: undefined, anim: undefined, ground: true, y: 0.3 });
  // Comes after the hero is free again, since the square may move him or call a hook that takes
  // over.
  squareEffect(game);
}

/** What the square says on which the hero has come to stand. */
export function squareEffect(game: Game): void {
  const { board, player, maxHp } = game;
  const kind = board!.kinds[board!.pos]!;
  const [x, z] = squarePos(board!, board!.pos);
  const effects: Record<string, () => void> = {
    orbs() {
      game.dropOrbs(x, 0.5, z, 60);
      game.msg('«Тётушка оставила наследство». Сферы ваши.', 2.5);
    },
    tea() {
      player.hp = Math.min(maxHp, player.hp + 40);
      game.sfx('heal');
      game.msg('«Пропустите ход, выпейте морса».', 2.5);
    },
    again: () => game.msg('«Бросайте ещё. Кубик скучал».', 2.5),
    back() {
      // Does not go below the first square, and the square he is put back on has no effect of its
      // own.
      board!.pos = Math.max(0, board!.pos - 2);
      const [bx, bz] = squarePos(board!, board!.pos);
      Object.assign(player, { x: bx, z: bz });
      game.msg('«Забыли утюг. Назад на два поля».', 2.5);
    },
  };
  if (kind in effects) effects[kind]!();
  else if (kind !== 'start') game.hook('square', kind);
}

// ── What is picked up ──

export function collectItem(game: Game, thing: Thing): void {
  const id = thing.id!;
  if (thing.dead) return;
  thing.dead = true;
  game.aState(game.areaId).items.add(id);
  // Fragments count in the save and set no flag; other items become flags that the hooks and doors
  // of the act can ask for.
  if (!id.startsWith('frag')) {
    game.flags.add(id);
    game.sfx('keyitem', thing.x, thing.y, thing.z);
    game.hook('item', id);
    return;
  }
  const { save, player, woods } = game;
  save.took[id] = true;
  save.frags++;
  // Each fourth fragment raises the limit and heals fully: going from 7 to 8 gives +10, and the
  // ninth shows 1/4 again.
  if (save.frags % 4 === 0) {
    game.maxHp += 10;
    player.hp = game.maxHp;
    game.msg('Синяя сфера собрана! Здоровье +10.', 3.5);
    game.sfx('fanfare');
  } else game.msg(`Осколок синей сферы (${save.frags % 4}/4)`, 3);
  game.sfx('frag', thing.x, thing.y, thing.z);
  if (woods?.frag === id) woods.trapDone = true;
}

export function updateObjects(game: Game): void {
  const { player, objs } = game;
  for (const thing of objs) {
    if (thing.flash) thing.flash = Math.max(0, thing.flash - TICK);
    if (thing.dead) continue;
    if (thing.kind === 'gyro') rollGyro(game, thing);
    else if (thing.kind === 'item') {
      const isNear = away(thing, player) < player.r + 0.9 && Math.abs(thing.y - player.y) < 1.8;
      if (isNear) collectItem(game, thing);
    } else if (thing.kind === 'trial' && !game.fight && away(thing, player) < 2.4) inviteTo(game, thing);
    else if (thing.kind === 'machine' && away(thing, player) < 2.2)
      spawnGyro(game, { x: thing.x, z: thing.z, out: thing.out! });
  }
  // Swept only after the loop, so that nothing is skipped while it runs. A blade pushed by
  // spawnGyro goes into this same array and is kept.
  if (objs.some(({ dead }) => dead)) game.objs = objs.filter(({ dead }) => !dead);
}

/** A stone says once what it wants. */
function inviteTo(game: Game, { fight, text }: Thing): void {
  // The flag is kept with the others in game.flags, so a stone already read stays silent after
  // comeBack.
  const flag = `read_${fight}`;
  if (game.flags.has(flag) || game.aState(game.areaId).fights.has(fight!)) return;
  game.flags.add(flag);
  game.hintMsg(`Лиловый камень: «${text}». Нажмите T, и начнётся испытание.`);
}

/** The grip point that the arm would reach for. */
export function gripsIn(game: Game, facing: number, range: number): Thing | undefined {
  const { player } = game;
  let best: Thing | undefined;
  let least = Number.POSITIVE_INFINITY;
  for (const thing of game.objs) {
    if (thing.kind !== 'grip') continue;
    const d = Math.hypot(thing.x - player.x, thing.y - player.y, thing.z - player.z);
    const angle = Math.abs(wrapAng(Math.atan2(thing.x - player.x, thing.z - player.z) - facing));
    // The lowest sum of distance and 8 per radian wins: a grip 6 away straight ahead costs 6 and
    // beats one 4 away at 0.5 radians, which costs 8. Grips nearer than 1.5 or more than 1.1
    // radians aside never count.
    if (d < 1.5 || d > range || angle > 1.1 || d + 8 * angle >= least) continue;
    best = thing;
    least = d + 8 * angle;
  }
  return best;
}
export const armReach = (game: Game): number => HERO.reach * (game.has('armLong') ? 1.33 : 1);
