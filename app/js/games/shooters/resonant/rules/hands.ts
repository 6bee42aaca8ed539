/*
 * Turns one step's command into what the player does with body and hands: turn, walk, use a thing,
 * then fight. The order matters, because the usable target, blows and shots are all reckoned from
 * where the walk ended. All state lives in the world that is passed in; here there are only
 * constant tables. Enemies are hurt through strikeEnemy, while breakables simply lose health.
 */
import { clipSize, type Interactable, Station, type Weapon } from './core.ts';
import { type Enemy, natures, strikeEnemy } from './enemies.ts';
import type { Command, World } from './world.ts';

/**
 * Rest is in seconds between two blows or shots, and reach in metres. Noise only counts for the
 * pistol, since a swing leaves world.noise alone.
 */
const weapons: Readonly<Record<Weapon, { damage: number; rest: number; reach: number; noise: number }>> = {
  mug: { damage: 10, rest: 0.42, reach: 1.85, noise: 0 },
  crowbar: { damage: 20, rest: 0.46, reach: 1.95, noise: 0 },
  pistol: { damage: 12, rest: 0.2, reach: 30, noise: 15 },
};
const reloadTime = 1.1;

export function stepPlayer(world: World, command: Command, dt: number): void {
  const { player } = world;
  player.hurt += dt;
  player.angle += command.turn;
  // Stops short of a right angle (about 1.57), so that the tangent in shoot stays finite: at 1.45
  // it is about 8.2.
  player.pitch = Math.max(-1.45, Math.min(1.45, player.pitch + command.look));
  // Flips on each step that carries it, so the command must set it for one step per press.
  if (command.lamp) {
    player.lamp = !player.lamp;
    world.sound('lamp');
  }
  walk(world, command, dt);
  world.target = findTarget(world);
  const { target } = world;
  // A health station works for as long as the key is held; everything else wants a new press.
  if (target && (command.use || (command.uses && target.type === 'health-station'))) {
    target.interact(world, dt);
    if (target.type === 'chair') sit(world, target);
  } else if (command.use && !target) world.sound('nothing');
  fight(world, command, dt);
}

function sit(world: World, { x, z }: Interactable): void {
  // The speed is cleared, so that he does not slide on when he gets up.
  Object.assign(world.player, { x, z, vx: 0, vz: 0, sits: true });
}

function walk(world: World, command: Command, dt: number): void {
  const { player } = world;
  const { forward, side, run, jump, crouch } = command;
  const wish = Math.hypot(forward, side);
  if (player.sits) {
    // While he sits nothing below runs, neither crouching nor falling. Any wish to walk, or a
    // jump, gets him up.
    if (wish === 0 && !jump) return;
    player.sits = false;
  }
  // Has to be set before the test below: blocked looks at player.crouch to decide whether a vent
  // is too low for him.
  player.crouch = crouch;
  // Whoever is in a duct stays low, whatever he wants.
  if (!crouch && world.blocked(player.x, player.z, 0.25, player)) player.crouch = true;
  // Closes a share of the gap in each step, about 18 % at 60 steps a second. The limit of 1 keeps
  // a long step from overshooting.
  player.low += ((player.crouch ? 1 : 0) - player.low) * Math.min(1, dt * 11);
  const speed = player.crouch ? 1.7 : run ? 5.2 : 3.5;
  // Diagonals are no faster: forward 1 and side 1 make a wish of 1.41, so 3.5 becomes 2.47 on each
  // axis and 3.5 together. Wishes below 1 stay slower.
  const scale = wish > 1 ? speed / wish : speed;
  const [s, c] = [Math.sin(player.angle), Math.cos(player.angle)];
  // North is negative z: at angle 0, forward gives −z and side gives +x.
  const [wantedX, wantedZ] = [(s * forward + c * side) * scale, (s * side - c * forward) * scale];
  // In the air he can hardly change his course.
  const grip = Math.min(1, dt * (player.y > 0 ? 2.5 : 11));
  player.vx += (wantedX - player.vx) * grip;
  player.vz += (wantedZ - player.vz) * grip;
  const { x, z } = player;
  world.move(player, player.vx * dt, player.vz * dt);
  // Measured after the collision, so pushing against a wall makes no footsteps.
  const gone = Math.hypot(player.x - x, player.z - z);
  if (jump && player.y === 0 && !player.crouch) {
    player.vy = 4.3;
    world.sound('jump');
  }
  // The speed is tested too, because in the first step of a jump y is still 0. With 4.3 up and 12
  // down he rises about 0.77 m.
  if (player.vy !== 0 || player.y > 0) {
    player.vy -= 12 * dt;
    player.y += player.vy * dt;
    if (player.y <= 0) {
      // Exactly 0 again, since the next jump asks for y === 0.
      player.y = 0;
      player.vy = 0;
      world.sound('step');
    }
    return;
  }
  // One sound for each 1.9 m: from 3.7 to 3.9 m the count goes from 1 to 2, and a step is heard.
  const before = Math.floor(player.walked / 1.9);
  player.walked += gone;
  if (Math.floor(player.walked / 1.9) > before) world.sound(player.crouch ? 'crawl' : 'step');
}

/** The nearest thing before the player that he could use. */
function findTarget(world: World): Interactable | undefined {
  const { player, doors, pickups, stations } = world;
  const ahead = [Math.sin(player.angle), -Math.cos(player.angle)] as const;
  let best: Interactable | undefined;
  let least = Number.POSITIVE_INFINITY;
  for (const thing of [...stations, ...pickups, ...doors]) {
    // Things without a prompt offer nothing, and an open door is passed over.
    if (!thing.prompt || ('open' in thing && 'axis' in thing && thing.open)) continue;
    const [ex, ez] = 'axis' in thing ? world.extent(thing) : [0.2, 0.2];
    const [dx, dz] = [thing.x - player.x, thing.z - player.z];
    // To the nearest point of it.
    const [nx, nz] = [dx - Math.max(-ex, Math.min(ex, dx)), dz - Math.max(-ez, Math.min(ez, dz))];
    const away = Math.hypot(nx, nz);
    if (away > 1.5) continue;
    // The cosine between view and thing. Very close by, the direction means little, and at a
    // distance of 0 it would divide by zero.
    const facing = away < 0.3 ? 1 : (nx * ahead[0] + nz * ahead[1]) / away;
    // The chair that one sits on gives way to what one looks at.
    const worth = thing.type === 'chair' && away < 0.3 ? 1.13 : away + (1 - facing) * 2.2;
    // 0.6 is about 53° to either side. Lower worth wins: a thing 1 m straight ahead (1.0) beats
    // one 0.6 m away with a facing of 0.7 (1.26). On a tie the earlier one stays.
    if (facing < 0.6 || worth >= least) continue;
    // Doors are left out, as a shut one would block the line to its own middle.
    if (!('axis' in thing) && !world.sees(player.x, player.z, thing.x, thing.z, true)) continue;
    best = thing;
    least = worth;
  }
  return best;
}

function fight(world: World, command: Command, dt: number): void {
  const { player } = world;
  player.rest = Math.max(0, player.rest - dt);
  // Comes before the reloading, because a change of weapon breaks it off through world.equip.
  choose(world, command.weapon);
  if (player.reloading > 0) {
    // The rounds move only when the time is up, so a reload that was broken off costs nothing.
    player.reloading = Math.max(0, player.reloading - dt);
    if (player.reloading === 0) load(world);
    return;
  }
  // Firing an empty pistol reloads it as long as there is a reserve; without one it gets down to
  // the click below.
  const wantsMore = command.reload || (command.fire && player.clip === 0);
  if (player.weapon === 'pistol' && wantsMore && player.clip < clipSize && player.reserve > 0) {
    player.reloading = reloadTime;
    world.sound('reload');
    return;
  }
  if (!command.fire || player.rest > 0 || player.sits) return;
  const { rest, noise, reach, damage } = weapons[player.weapon];
  // Set before the empty clip is looked at, so the clicks keep the same pace as shots.
  player.rest = rest;
  if (player.weapon !== 'pistol') {
    swing(world, reach, damage);
    return;
  }
  if (player.clip === 0) {
    world.sound('empty');
    return;
  }
  player.clip--;
  // Lasts for this step: World.step clears it before the player's turn and moves the enemies after
  // it.
  world.noise = noise;
  world.sound('shot');
  shoot(world, reach, damage);
}

function load({ player }: World): void {
  // With room for 10 and 4 in reserve, 4 go over and the reserve ends at 0.
  const rounds = Math.min(clipSize - player.clip, player.reserve);
  player.clip += rounds;
  player.reserve -= rounds;
}

function choose(world: World, wanted: Command['weapon']): void {
  const { player } = world;
  const owned = (['mug', 'crowbar', 'pistol'] as const).filter((one) => one === 'mug' || player[one]);
  // Going back is a step of length − 1, which keeps the index from falling below 0: with three
  // weapons, from the mug (0 + 2) % 3 is the pistol.
  const turns = { next: 1, previous: owned.length - 1 };
  const weapon =
    wanted === 'next' || wanted === 'previous'
      ? owned[(owned.indexOf(player.weapon) + turns[wanted]) % owned.length]
      : wanted;
  if (!weapon || weapon === player.weapon || !owned.includes(weapon)) return;
  world.equip(weapon);
  world.sound('draw');
}

/** How far along the view a thing lies, and how far beside it. */
function aim(world: World, { x, z }: { x: number; z: number }): [along: number, beside: number] {
  const { player } = world;
  const [s, c] = [Math.sin(player.angle), Math.cos(player.angle)];
  const [dx, dz] = [x - player.x, z - player.z];
  // Projects onto the view and onto its right-hand side: at angle 0, a thing 5 m north and 1 m
  // east gives 5 and 1.
  return [dx * s - dz * c, dx * c + dz * s];
}

const alive = ({ mood }: Enemy) => mood !== 'dead';

function swing(world: World, reach: number, damage: number): void {
  const { player } = world;
  const { weapon } = player;
  world.sound('swing');
  // One blow meets one enemy, the first in the list that fits. Breakables get their turn only if
  // there is none.
  const enemy = world.enemies.filter(alive).find((one) => {
    const [along, beside] = aim(world, one);
    return along > -0.1 && along < reach && Math.abs(beside) < 0.75 && world.sees(player.x, player.z, one.x, one.z);
  });
  if (enemy) {
    strikeEnemy(world, enemy, damage, weapon);
    world.sound(weapon === 'mug' ? 'clink' : 'thud', enemy);
    return;
  }
  const thing = world.breakables.find((one) => {
    if (one.broken) return false;
    const [ex, ez] = world.extent(one);
    const [dx, dz] = [one.x - player.x, one.z - player.z];
    const [nx, nz] = [dx - Math.max(-ex, Math.min(ex, dx)), dz - Math.max(-ez, Math.min(ez, dz))];
    // The nearest point of the box counts, not its middle; the player's place is added because aim
    // takes it off again.
    const [along, beside] = aim(world, { x: player.x + nx, z: player.z + nz });
    return along > -0.1 && along < reach - 0.3 && Math.abs(beside) < 0.6;
  });
  if (!thing) return;
  thing.hp -= damage;
  world.sound(thing.type === 'glass' ? 'clink' : 'wood', thing);
}

function shoot(world: World, reach: number, damage: number): void {
  const { player } = world;
  const rise = Math.tan(player.pitch);
  const eye = world.eyeHeight() - 0.05;
  // The strike waits until the way to the enemy has been walked and found free.
  let hit: { along: number; strike(): void } | undefined;
  for (const enemy of world.enemies.filter(alive)) {
    const [along, beside] = aim(world, enemy);
    const { radius, height } = natures[enemy.kind];
    // Keeps the nearest one, with 0.14 m to spare at each side.
    if (along < 0 || along > reach || (hit && along > hit.along) || Math.abs(beside) > radius + 0.14) continue;
    // Up and down the hand forgives much more than to the sides.
    const slope = Math.atan2(enemy.y + height * 0.55 - eye, Math.max(0.3, along));
    if (Math.abs(slope - player.pitch) > 0.4) continue;
    if (!world.sees(player.x, player.z, enemy.x, enemy.z)) continue;
    hit = { along, strike: () => strikeEnemy(world, enemy, damage, 'pistol') };
  }
  const [s, c] = [Math.sin(player.angle), Math.cos(player.angle)];
  const far = hit?.along ?? reach;
  // Feels along the shot every 10 cm, up to the enemy or the full reach. Glass counts as 0.22 m
  // thick below, so a straight shot cannot skip it.
  for (let along = 0.2; along < far; along += 0.1) {
    const [x, z, y] = [player.x + s * along, player.z - c * along, eye + rise * along];
    const thing = world.breakables.find((one) => {
      const [ex, ez] = world.extent(one);
      const height = one.type === 'crate' ? 0.9 : 2.4;
      return !one.broken && y < height && Math.abs(x - one.x) < ex + 0.05 && Math.abs(z - one.z) < ez;
    });
    if (thing) thing.hp -= damage;
    // Whatever is met first takes the bullet, and the return spares the enemy behind it.
    if (thing || y < 0 || y > 3 || world.stops(x, z)) {
      world.shotAt = { x, y, z };
      return;
    }
  }
  hit?.strike();
  if (hit) world.shotAt = { x: player.x + s * far, y: Math.max(0.2, eye + rise * far), z: player.z - c * far };
}

/** For whoever knows the word. */
export function giveAll({ player, stations }: World): void {
  Object.assign(player, { hp: 100, crowbar: true, pistol: true, reserve: 136, clip: clipSize });
  // What is no Station in this list is a health station, and only those have a charge.
  for (const station of stations) if (!(station instanceof Station)) station.charge = 100;
}
