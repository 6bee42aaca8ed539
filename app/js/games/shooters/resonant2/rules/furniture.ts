import { onUse } from '../minds/npcs.ts';
import { aimDir, eye, heightOf, playerBox } from './bodies.ts';
import { damageNpc, damagePlayer, noise } from './damage.ts';
import type { Game } from './game.ts';
import { dropHeld, wake } from './held.ts';
import { dist, distXZ, type Vec, vadd, vcopy, vec } from './math.ts';
import { breakProp, light, makeProp } from './phys.ts';
import { giveWeapon } from './player.ts';
import type {
  Box,
  Button,
  Charger,
  ChargerSpec,
  Command,
  Door,
  DoorSpec,
  Hazard,
  HazardSpec,
  HazardType,
  Item,
  ItemSpec,
  Prop,
} from './records.ts';
import { GRAVITY, ITEMS, type ItemType, mostAmmo, NPCS, PR, PROPS, WEAPONS } from './tables.ts';
import { enterVehicle, leaveVehicle } from './vehicle.ts';
import { hold, traceLine } from './weapons.ts';

// ── Items ──

export function spawnItem(game: Game, type: ItemType, x: number, z: number, o: Partial<ItemSpec> = {}): Item {
  if (!Object.hasOwn(ITEMS, type)) throw new Error(`resonant2: unknown item ${type}`);
  const item: Item = {
    kind: 'item',
    id: game.id('i', o.id),
    type,
    pos: vec(x, o.y ?? game.world.spawnY(x, z, o.from, 0), z),
    vel: vec(),
    settled: false,
    tag: o.tag,
    spin: game.rng() * 6,
    dead: false,
  };
  if (game.time === 0) game.fromMap(item.id);
  game.items.push(item);
  return item;
}

export function updateItems(game: Game, dt: number): void {
  for (const item of game.items) {
    item.spin += dt;
    if (item.settled) continue;
    const { pos, vel } = item;
    vel.y -= GRAVITY * dt;
    let ground = game.world.surfaceAt(pos.x, pos.z, pos.y + 0.2, 0.05);
    for (const { dead, box } of game.props)
      if (!dead && box.y2 <= pos.y + 0.2 && pos.x > box.x1 && pos.x < box.x2 && pos.z > box.z1 && pos.z < box.z2)
        ground = Math.max(ground, box.y2);
    Object.assign(pos, vadd(pos, vel, dt));
    if (pos.y > ground) continue;
    pos.y = ground;
    item.vel = vec();
    item.settled = true;
  }
}

export function pickupItems(game: Game): void {
  const { player } = game;
  if (player.dead) return;
  const { vehicle } = player;
  const centre = vehicle ? vehicle.pos : player.pos;
  const reach = vehicle ? 2.6 : 0.9;
  let isTaken = false;
  for (const item of game.items) {
    if (distXZ(item.pos, centre) > reach || item.pos.y < centre.y - 1.2 || item.pos.y > centre.y + 1.8) continue;
    if (!tryPickup(game, item)) continue;
    item.dead = true;
    isTaken = true;
  }
  if (isTaken) game.items = game.items.filter(({ dead }) => !dead);
}

/** Takes what is of use; the rest stays where it is. */
export function tryPickup(game: Game, item: Item): boolean {
  const { player } = game;
  const { title, health, armour, ammo, count = 0, weapon, isKey } = ITEMS[item.type];
  const most = ammo ? mostAmmo[ammo] : 0;
  const had = ammo ? (player.ammo[ammo] ?? 0) : 0;
  if (health && player.hp >= 100) return false;
  if (armour && (!player.suit || player.armour >= 100)) return false;
  if (ammo && had >= most && (!weapon || player.weapons[weapon])) return false;
  if (health) player.hp = Math.min(100, player.hp + health);
  if (armour) player.armour = Math.min(100, player.armour + armour);
  if (ammo) player.ammo[ammo] = Math.min(most, had + count);
  if (item.type === 'ammo_grenade') player.weapons.grenade = true;
  if (item.type === 'ammo_pods') player.weapons.lurepod = true;
  if (weapon && !player.weapons[weapon]) {
    giveWeapon(player, weapon, false);
    player.prev = player.cur;
    if (player.cur !== weapon) dropHeld(game, false);
    player.cur = weapon;
    player.drawT = 0.45;
    game.emit({ type: 'weapon', id: weapon });
  }
  if (item.type === 'suit') {
    player.suit = true;
    player.armour = Math.max(player.armour, 40);
  }
  if (isKey) {
    player.keys.push(item.tag ?? item.type);
    game.flags[`item:${item.tag ?? item.type}`] = 1;
  }
  game.flags[`took:${item.type}`] = game.flag(`took:${item.type}`) + 1;
  game.emit({ type: 'pickup', text: title });
  game.sound(weapon || item.type === 'suit' ? 'pickup_big' : health ? 'pickup_health' : 'pickup');
  return true;
}

// ── Doors and lifts ──

export function makeDoor(game: Game, spec: DoorSpec): Door {
  const { type, base, lift = false, auto = false } = spec;
  const isField = type === 'field';
  const door: Door = {
    kind: 'door',
    id: game.id('d', spec.id),
    type,
    base,
    open: spec.open ?? false,
    t: spec.open ? 1 : 0,
    locked: spec.locked ?? false,
    move: spec.move ?? (type === 'slide' ? [0, base[4] - base[1] - 0.12, 0] : [0, 0, 0]),
    speed: spec.speed ?? 1.1,
    auto,
    use: spec.use ?? !(auto || lift),
    lift,
    autoTeam: spec.autoTeam,
    tex: spec.tex ?? (isField ? 'field' : 'door_metal'),
    hinge: spec.hinge ?? 'x1',
    solid: true,
    closeT: 0,
    blocksDominion: !isField,
    tag: spec.tag,
    box: { x1: 0, y1: 0, z1: 0, x2: 0, y2: 0, z2: 0, solid: true, tex: '', index: -1 },
    sound: isField ? 'field' : 'door',
    says: spec.says,
  };
  door.box.ref = door;
  updateDoorBox(door);
  return door;
}

export function updateDoorBox(door: Door): void {
  const { type, t, base, move, box } = door;
  const by = type === 'slide' ? t : 0;
  box.x1 = base[0] + move[0] * by;
  box.y1 = base[1] + move[1] * by;
  box.z1 = base[2] + move[2] * by;
  box.x2 = base[3] + move[0] * by;
  box.y2 = base[4] + move[1] * by;
  box.z2 = base[5] + move[2] * by;
  door.solid = type === 'slide' || t < (type === 'field' ? 0.5 : 0.35);
  box.solid = door.solid;
}

const middleOf = ({ x1, x2, y1, y2, z1, z2 }: Omit<Box, 'solid' | 'tex' | 'index'>): Vec =>
  vec((x1 + x2) / 2, (y1 + y2) / 2, (z1 + z2) / 2);

export function doorCmd(game: Game, idOrTag: string, cmd: 'open' | 'close' | 'lock' | 'unlock'): void {
  for (const door of game.doors) {
    if (door.id !== idOrTag && door.tag !== idOrTag) continue;
    if (cmd === 'lock' || cmd === 'unlock') {
      door.locked = cmd === 'lock';
      continue;
    }
    const isOpening = cmd === 'open';
    if (door.open !== isOpening) game.sound(door.lift ? 'lift' : door.sound, middleOf(door.box));
    door.open = isOpening;
    if (isOpening) door.locked = false;
  }
}

export function stepDoors(game: Game, dt: number): void {
  for (const door of game.doors) {
    if (door.auto && !door.locked) watch(game, door, dt);
    const goal = door.open ? 1 : 0;
    if (door.t === goal && dt > 0) continue;
    const before = { ...door.box };
    const t = door.t;
    door.t = goal > t ? Math.min(goal, t + dt * door.speed) : Math.max(goal, t - dt * door.speed);
    updateDoorBox(door);
    const [dx, dy, dz] = [door.box.x1 - before.x1, door.box.y1 - before.y1, door.box.z1 - before.z1];
    if (door.type === 'slide' && (door.lift || dy > 0)) carryOnLift(game, before, before.y2, dy, dx, dz);
    // Nobody is crushed: what closes waits until they have stepped aside, and so does a lift.
    if ((!door.open || door.lift) && door.solid && isAnybodyIn(game, door.box)) {
      door.t = t;
      updateDoorBox(door);
    }
  }
}

function watch(game: Game, door: Door, dt: number): void {
  const at = middleOf({
    x1: door.base[0],
    y1: door.base[1],
    z1: door.base[2],
    x2: door.base[3],
    y2: door.base[4],
    z2: door.base[5],
  });
  const isNear = (pos: Vec) => distXZ(pos, at) < 3 && Math.abs(pos.y - door.base[1]) < 2.5;
  const team = door.autoTeam;
  const comes =
    ((!team || team === 'player' || team === 'rebel') && !game.player.dead && isNear(game.player.pos)) ||
    game.npcs.some((npc) => npc.alive && (!team || npc.team === team) && isNear(npc.pos));
  if (comes) {
    door.closeT = 1.6;
    if (!door.open) game.sound(door.sound, at, 0.6);
    door.open = true;
  } else if (door.open && (door.closeT -= dt) <= 0) door.open = false;
}

function isAnybodyIn(game: Game, box: Box): boolean {
  const meets = ({ x1, x2, y1, y2, z1, z2 }: Omit<Box, 'solid' | 'tex' | 'index'>) =>
    x2 > box.x1 + 0.01 &&
    x1 < box.x2 - 0.01 &&
    y2 > box.y1 + 0.01 &&
    y1 < box.y2 - 0.06 &&
    z2 > box.z1 + 0.01 &&
    z1 < box.z2 - 0.01;
  const { player } = game;
  if (!player.dead && !player.vehicle && meets(playerBox(player))) return true;
  return game.npcs.some(
    ({ alive, type, pos: { x, y, z } }) =>
      alive &&
      !NPCS[type].flying &&
      meets({ x1: x - 0.3, x2: x + 0.3, y1: y, y2: y + NPCS[type].height, z1: z - 0.3, z2: z + 0.3 }),
  );
}

/** Takes along whatever stands on a platform that has just moved. */
export function carryOnLift(game: Game, box: Box, top: number, dy: number, dx: number, dz: number): void {
  const { player } = game;
  const stands = ({ x, y, z }: Vec, r: number) =>
    Math.abs(y - top) <= 0.12 && x + r > box.x1 && x - r < box.x2 && z + r > box.z1 && z - r < box.z2;
  const shift = (pos: Vec) => {
    pos.y = top + dy + 0.001;
    pos.x += dx;
    pos.z += dz;
  };
  if (!player.vehicle && stands(player.pos, 0.9 * PR)) {
    shift(player.pos);
    if (!player.dead) {
      player.onGround = true;
      if (dy > 0) player.vel.y = Math.max(0, player.vel.y);
    }
  }
  for (const npc of game.npcs) if (npc.alive && !NPCS[npc.type].flying && stands(npc.pos, 0.3)) shift(npc.pos);
  for (const prop of game.props)
    if (!prop.dead && !prop.held && stands(prop.pos, Math.min(prop.half.x, prop.half.z))) {
      shift(prop.pos);
      prop.moved = true;
      wake(prop);
    }
}

// ── Chargers and hazards ──

const fullCharge = { health: 50, suit: 75 } as const;

export function makeCharger(game: Game, { id, type, x, y, z, yaw, charge }: ChargerSpec): Charger {
  const max = charge ?? (type in fullCharge ? fullCharge[type as 'health'] : 1e9);
  return {
    kind: 'charger',
    id: game.id('c', id),
    type,
    pos: vec(x, y, z),
    yaw,
    charge: max,
    max,
    active: false,
    tick: 0,
  };
}

/** Gives as long as the key is held, a point at a time. */
export function stepChargers(game: Game, dt: number, { using }: Command): void {
  const { player } = game;
  for (const charger of game.chargers) {
    const isUsed =
      using && !player.dead && !player.vehicle && dist(vadd(player.pos, vec(0, 1.2, 0)), charger.pos) < 1.7;
    charger.active = isUsed;
    if (!isUsed || (charger.tick -= dt) > 0) continue;
    charger.tick = 0.1;
    const wants =
      charger.type === 'health'
        ? player.hp < 100
        : charger.type === 'suit'
          ? player.suit && player.armour < 100
          : needsAmmo(game);
    if (!wants || charger.charge <= 0) {
      charger.tick = 0.6;
      game.sound('use_deny', charger.pos);
      continue;
    }
    charger.charge--;
    if (charger.type === 'health') player.hp = Math.min(100, player.hp + 1);
    else if (charger.type === 'suit') player.armour = Math.min(100, player.armour + 1);
    else fillAmmo(game);
    game.sound('charge', charger.pos, 0.5);
  }
}
const needsAmmo = ({ player }: Game) =>
  Object.keys(player.weapons).some((id) => {
    const { ammo } = WEAPONS[id as keyof typeof WEAPONS];
    return ammo !== undefined && ammo !== 'balls' && (player.ammo[ammo] ?? 0) < mostAmmo[ammo];
  });
function fillAmmo({ player }: Game): void {
  for (const id of Object.keys(player.weapons)) {
    const { ammo } = WEAPONS[id as keyof typeof WEAPONS];
    if (ammo && ammo !== 'balls')
      player.ammo[ammo] = Math.min(mostAmmo[ammo], (player.ammo[ammo] ?? 0) + Math.ceil(mostAmmo[ammo] / 20));
  }
}

const harm: Partial<Record<HazardType, number>> = {
  fire: 22,
  electric: 30,
  blades: 400,
  toxic: 12,
  hurt: 15,
  kill: 1000,
  crush: 1000,
};

export function makeHazard(game: Game, { id, type, box, on = true, dps }: HazardSpec): Hazard {
  const [x1, y1, z1, x2, y2, z2] = box;
  return {
    kind: 'hazard',
    id: game.id('h', id),
    type,
    box: { x1, y1, z1, x2, y2, z2 },
    on,
    dps: dps ?? harm[type] ?? 15,
    t: 0,
  };
}

export function stepHazards(game: Game, dt: number): void {
  const { player } = game;
  for (const hazard of game.hazards) {
    hazard.t += dt;
    if (!hazard.on || hazard.t < 0.25) continue;
    hazard.t = 0;
    const { box, dps, type } = hazard;
    const hits = ({ x, y, z }: Vec, height: number, r = 0.25) =>
      x + r > box.x1 && x - r < box.x2 && z + r > box.z1 && z - r < box.z2 && y < box.y2 && y + height > box.y1;
    const info = {
      type: type === 'fire' ? 'fire' : type === 'electric' ? 'energy' : type === 'blades' ? 'slash' : 'crush',
    } as const;
    const wears = type === 'toxic' && player.suit ? 0.4 : 1;
    if (!player.dead && !player.vehicle && !game.menu && hits(player.pos, heightOf(player)))
      damagePlayer(game, dps * 0.25 * wears, info);
    for (const npc of game.npcs)
      if (npc.alive && !NPCS[npc.type].boss && hits(npc.pos, NPCS[npc.type].height))
        damageNpc(game, npc, dps * 0.25, info);
    if (type === 'fire')
      for (const prop of game.props) if (hits(prop.pos, prop.half.y * 2, prop.half.x + 0.15)) light(game, prop);
    if (type !== 'fire' && type !== 'blades') continue;
    for (const prop of game.props)
      if (
        !prop.dead &&
        (PROPS[prop.type].explode || type === 'blades') &&
        PROPS[prop.type].hp &&
        hits(prop.pos, prop.half.y * 2, prop.half.x)
      )
        breakProp(game, prop);
  }
}

// ── The use key ──

/** Uses what the player looks at; what he carries he puts down. */
export function interact(game: Game): void {
  const { player } = game;
  if (player.vehicle) {
    leaveVehicle(game);
    return;
  }
  if (player.held) {
    dropHeld(game, true);
    return;
  }
  const [from, way] = [eye(player), aimDir(player)];
  const hit = traceLine(game, from, way, 2.4, { ignore: player });
  const at = hit?.point ?? vadd(from, way, 2.2);
  const button = nearest(game.buttons, from, way, at);
  if (button) {
    press(game, button);
    return;
  }
  if (nearest(game.chargers, from, way, at)) return;
  const thing = hit?.ent;
  if (thing?.kind === 'npc') {
    onUse(game, thing);
    return;
  }
  if (thing?.kind === 'vehicle') {
    enterVehicle(game, thing);
    return;
  }
  if (thing?.kind === 'door') {
    useDoor(game, thing);
    return;
  }
  if (thing?.kind === 'prop') {
    useProp(game, thing);
    return;
  }
  const loose = nearestProp(game, from, way);
  if (loose) {
    useProp(game, loose);
    return;
  }
  game.sound('use_deny', undefined, 0.3);
}

/** What one looks at closely enough. */
function nearest<Thing extends { pos: Vec }>(
  things: readonly Thing[],
  from: Vec,
  way: Vec,
  at: Vec,
): Thing | undefined {
  return things.find(({ pos }) => {
    const far = dist(pos, from);
    return far < 2.4 && (dist(pos, at) < 0.45 || dist(vadd(from, way, far), pos) < 0.35);
  });
}

/** Small things are hard to hit: the nearest one beside the ray will do. */
function nearestProp(game: Game, from: Vec, way: Vec): Prop | undefined {
  let best: Prop | undefined;
  let least = 0.55;
  for (const prop of game.props) {
    if (prop.dead || prop.held) continue;
    const middle = vadd(prop.pos, vec(0, prop.half.y, 0));
    const far = dist(middle, from);
    if (far > 2.4) continue;
    const aside = dist(vadd(from, way, far), middle) - prop.half.x;
    if (aside < least && game.world.lineClear(from, middle)) [best, least] = [prop, aside];
  }
  return best;
}

function press(game: Game, button: Button): void {
  if (button.locked) {
    game.sound('use_deny', button.pos);
    if (button.spec.says) game.emit({ type: 'hint', text: button.spec.says, time: 3, isAnswer: true });
    return;
  }
  if (button.pressed && !button.spec.again) return;
  button.pressed = true;
  game.flags[`button:${button.id}`] = game.flag(`button:${button.id}`) + 1;
  game.sound('button', button.pos);
}

export function useDoor(game: Game, door: Door): void {
  if (!door.use) return;
  if (door.locked && door.tag && game.player.keys.includes(door.tag)) {
    door.locked = false;
    game.sound('unlock', middleOf(door.box));
  }
  if (door.locked) {
    game.sound('door_locked', middleOf(door.box));
    if (door.says) game.emit({ type: 'hint', text: door.says, time: 3, isAnswer: true });
    game.flags[`tried:${door.tag ?? door.id}`] = 1;
    return;
  }
  doorCmd(game, door.id, door.open ? 'close' : 'open');
}

const byHand = 36;

function useProp(game: Game, prop: Prop): void {
  if (prop.type === 'fridge' && !prop.open) {
    openFridge(game, prop);
    return;
  }
  if (prop.type === 'soda') {
    kickSoda(game, prop);
    return;
  }
  if (prop.opts.text) game.emit({ type: 'read', text: prop.opts.text });
  else if (prop.frozen || prop.mass > byHand || prop.type === 'dominion_ball') game.sound('use_deny', undefined, 0.3);
  else hold(game, prop, 'use');
}

/** There are forty-one of them in the game, and something stands in each. */
export function openFridge(game: Game, prop: Prop): void {
  prop.open = true;
  prop.moved = true;
  game.flags.fridges = game.flag('fridges') + 1;
  game.sound('fridge', prop.pos);
  const front = vec(prop.pos.x + Math.sin(prop.yaw) * 0.7, prop.pos.y + 0.6, prop.pos.z + Math.cos(prop.yaw) * 0.7);
  if (prop.tag === 'thinker') {
    const pet = makeProp(game, 'pippet', front.x, front.y, front.z, { tag: 'cheese' });
    pet.vel = vec(Math.sin(prop.yaw) * 2, 3, Math.cos(prop.yaw) * 2);
    wake(pet);
    game.sound('pippet', front);
    game.emit({ type: 'hint', text: ['Это не сыр.', 'That is not cheese.'], time: 4, isAnswer: true });
    return;
  }
  if (game.player.hp < 100) {
    game.player.hp = Math.min(100, game.player.hp + 5);
    game.emit({ type: 'pickup', text: ['Суп. Тёплый', 'Soup. Warm'] });
  } else game.emit({ type: 'pickup', text: ['Суп. Кому-то оставлен', 'Soup. Left for someone'] });
}

/** Nothing breaks it, but sometimes a can falls out. */
export function kickSoda(game: Game, prop: Prop): void {
  game.sound('soda', prop.pos);
  if (game.flag(`soda:${prop.id}`) >= 6) return;
  game.flags[`soda:${prop.id}`] = game.flag(`soda:${prop.id}`) + 1;
  const can = makeProp(
    game,
    'can',
    prop.pos.x + Math.sin(prop.yaw) * 0.7,
    prop.pos.y + 0.3,
    prop.pos.z + Math.cos(prop.yaw) * 0.7,
    {},
  );
  can.vel = vec(Math.sin(prop.yaw) * 1.5, 1, Math.cos(prop.yaw) * 1.5);
  wake(can);
  game.player.hp = Math.min(100, game.player.hp + 1);
  noise(game, vcopy(prop.pos), 8, game.player);
}
