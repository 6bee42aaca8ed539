/*
 * Handles what the player can touch or reach in a mission: doors, charges and works, the use key,
 * things to pick up, and objectives. findFocus stores the best candidate near the player in
 * game.focus, and useFocus acts on that stored choice, so the search has to run first. The results
 * are left as flags and lists, such as a plant's done, an actor's freed and game.items, which door
 * locks and objectives read later. Doors, plants and fuses advance by DT at each update.
 */
import { away, turnBetween, yawTo } from '#kits/games/minds.ts';
import { papersShown } from '../minds/inspection.ts';
import { sleep } from '../minds/people.ts';
import { damageTank } from '../minds/tanks.ts';
import { type WeaponId, weapons } from './arms.ts';
import type { Game } from './game.ts';
import type { Actor, Aim, Focus, Good, Objective, Plant, Text, Zone } from './records.ts';
import { destroyTarget, explode } from './shots.ts';
import { DT } from './world.ts';

// ── Doors ──

/** They open for whoever comes, and close behind him. */
export function updateDoors(game: Game): void {
  const { player, actors } = game;
  for (const door of game.def.doors) {
    const [x, z] = door.dir === 'x' ? [(door.a + door.b) / 2, door.c] : [door.c, (door.a + door.b) / 2];
    // Half the doorway plus 0.9, so a door 2 wide reacts within 1.9 of its centre along both axes.
    const reach = (door.b - door.a) / 2 + 0.9;
    const isNear = (one: { x: number; y: number; z: number }) =>
      Math.abs(one.x - x) < reach && Math.abs(one.z - z) < reach && Math.abs(one.y - door.y) < 2.2;
    // Only the player can unlock a door, and until then the loop skips the opening part, so
    // soldiers don't open it either.
    if (door.locked) {
      if (!isNear(player)) continue;
      const { locked } = door;
      // The lock names either an item to carry or a plant to finish; one of the two is enough.
      if (!game.items.includes(locked) && !game.def.plants.some(({ id, done }) => id === locked && done)) {
        game.msg(game.str('locked'), '#e0b080', `locked ${door.id}`, 6);
        continue;
      }
      door.locked = undefined;
      // The navigation is refreshed over the door's box once the lock is gone, so that routes can
      // take the change into account.
      game.W.refreshNav(door.box.x0, door.box.z0, door.box.x1, door.box.z1);
      game.msg(game.str('unlocked'), '#a0e0a0');
      game.sound('unlock', { x, y: door.y + 1, z });
    }
    const isWanted =
      isNear(player) || actors.some((one) => !one.dead && !one.hidden && one.kind === 'human' && isNear(one));
    // The comparison with 0 binds first, so this asks whether the wish differs from the present
    // target. The sound thus plays once per change.
    if (isWanted !== door.target > 0) {
      door.target = isWanted ? 1 : 0;
      game.sound(door.gate ? 'gate' : isWanted ? 'door_open' : 'door_close', { x, y: door.y + 1, z }, 0.5);
    }
    if (door.open === door.target) continue;
    const rate = door.gate ? 0.8 : 2.8;
    // The smaller of the remaining gap and the step is taken, so the door never overshoots. A full
    // swing takes about 0.36 seconds, a gate's 1.25.
    door.open += Math.sign(door.target - door.open) * Math.min(Math.abs(door.target - door.open), rate * DT);
    // The box goes off just before the door is half open, and comes back on the same mark when
    // closing.
    door.box.off = door.open > 0.45;
  }
}

// ── Charges and works ──

export function updatePlants(game: Game): void {
  const { player, planting } = game;
  if (planting) {
    planting.t -= DT;
    // Walking more than 2.6 away, or dying, drops the work. Nothing is kept: startPlant sets the
    // time afresh.
    const hasLeft = away(player, planting) > 2.6;
    if (hasLeft || player.dead) game.planting = undefined;
    else if (planting.t <= 0) finishPlant(game, planting);
  }
  for (const plant of game.def.plants) {
    // A fuse burns only after planting is finished. A spent one is at or below 0 and is skipped
    // here, so no charge goes off twice.
    if (!plant.done || plant.fuse === undefined || plant.fuse <= 0) continue;
    const before = Math.ceil(plant.fuse);
    plant.fuse -= DT;
    // Ticks when the fuse crosses a whole second in its last five: going from 3.01 to 2.99 moves
    // the rounded value from 4 to 3.
    if (plant.fuse < 5 && Math.ceil(plant.fuse) !== before) game.sound('tick', plant);
    if (plant.fuse > 0) continue;
    const target = game.targets.find(({ id }) => id === plant.target);
    // The named target or tank is dealt with directly, so its fate doesn't hang on its distance
    // from the explosion below.
    if (target) destroyTarget(game, target);
    const tank = game.tanks.find(({ id }) => id === plant.target);
    if (tank) damageTank(game, tank, 1000, 'player');
    explode(game, plant, 8, 160, 'player');
  }
}

function finishPlant(game: Game, plant: Plant): void {
  game.planting = undefined;
  plant.done = true;
  if (!plant.work) {
    // The charge is spent on finishing, so a planting broken off costs nothing.
    game.charges--;
    game.msg(game.str(plant.fuse ? 'timed' : 'planted'), '#f0d080');
    game.sound('planted', plant);
  } else game.sound('work', plant);
  if (plant.says) game.msg(game.L(plant.says), '#d8e0c0');
  // Works can hand over an item, but not a second copy of one already carried.
  if (plant.gives && !game.items.includes(plant.gives)) game.items.push(plant.gives);
  if (plant.page) game.emit({ t: 'page', title: plant.label, lines: plant.page });
}

/**
 * The refusals come in order: no charges, then a missing item. A press while something is already
 * being planted is ignored without a message.
 */
function startPlant(game: Game, plant: Plant): void {
  if (!plant.work && game.charges <= 0) game.msg(game.str('noCharges'), '#e0b080', 'nocharge', 2);
  else if (plant.needs && !game.items.includes(plant.needs)) game.msg(game.str('needs'), '#e0b080', 'needs', 2);
  else if (!game.planting) {
    game.planting = plant;
    // The time is written onto the plant itself, which updatePlants then counts down through
    // game.planting. A charge takes 2 seconds, a work its own time.
    plant.t = plant.work ? plant.seconds : 2;
    game.msg(game.str(plant.work ? 'working' : 'planting'), '#e0e0c0');
    game.sound('planting');
  }
}

// ── What the use key acts on ──

const isUnaware = ({ ai }: Actor) =>
  ai.state === 'idle' || ai.state === 'inspect' || (ai.state === 'alert' && ai.t < 0.5);

export function findFocus(game: Game): void {
  const { player } = game;
  let best: Focus | undefined;
  let nearest = Number.POSITIVE_INFINITY;
  // The reach is a hard limit, while more shifts the rank only: a negative value lets an offer win
  // over slightly nearer ones.
  const offer = (focus: Focus, reach: number, more = 0) => {
    const { o } = focus;
    const far = away(player, o);
    if (far > reach || Math.abs(o.y - player.y) > 2.4) return;
    const aside = Math.abs(turnBetween(player.yaw, yawTo(player, o)));
    // Closer than 0.7 the angle no longer matters, since a small step there swings it widely.
    if (aside > 1.2 && far > 0.7) return;
    // Distance and angle are simply added, and the lowest sum wins. A captive 2 away and 0.2 aside
    // scores 1.7 with his bonus, beating a plant 1.5 away and 0.3 aside at 1.8.
    const worth = far + aside + more;
    if (worth < nearest) [best, nearest] = [focus, worth];
  };
  // A finished plant stays on offer if it has a page, so that it can be read again.
  for (const plant of game.def.plants) if (!plant.done || plant.page) offer({ kind: 'plant', o: plant }, 2.2);
  for (const siren of game.def.alarms) if (!siren.cut) offer({ kind: 'siren', o: siren }, 1.8);
  for (const actor of game.actors) {
    if (actor.dead || actor.hidden || actor.saved) continue;
    // Tested before the ally check, so a captive is offered whichever side he counts as; once
    // freed he is an ally and is passed over.
    if (actor.beh === 'captive' && !actor.freed) offer({ kind: 'free', o: actor }, 2.2, -0.5);
    else if (actor.ally) continue;
    else if (actor.kind === 'dog') {
      if (game.items.includes('sausage') && actor.beh !== 'fed') offer({ kind: 'feed', o: actor }, 6, -0.5);
    } else if (actor.ai.state === 'inspect') offer({ kind: 'papers', o: actor }, 4);
    else if (isUnaware(actor) && actor.tpl !== 'worker') {
      // Compares his facing with the line from the player to him. Under 1.25, about 72 degrees, he
      // is looking away from the player.
      const isBehind = Math.abs(turnBetween(actor.yaw, yawTo(player, actor))) < 1.25;
      if (isBehind) offer({ kind: 'strike', o: actor }, 1.7);
    }
  }
  // Written even when nothing was found, so an old focus doesn't linger.
  game.focus = best;
}

export function useFocus(game: Game): void {
  const { focus } = game;
  if (!focus) {
    // With nothing in focus the key can still show papers, to an inspecting soldier who is outside
    // the view angle.
    if (game.disguised || game.actors.some(({ ai, dead }) => !dead && ai.state === 'inspect')) showPapers(game);
  } else if (focus.kind === 'free') freeActor(game, focus.o);
  else if (focus.kind === 'papers') showPapers(game);
  else if (focus.kind === 'strike') strike(game, focus.o);
  else if (focus.kind === 'feed') feed(game, focus.o);
  else if (focus.kind === 'siren') {
    focus.o.cut = true;
    game.msg(game.str('cut'), '#a0e0a0');
    game.sound('cut', focus.o);
  } else if (focus.kind !== 'plant') return;
  else if (focus.o.done) game.emit({ t: 'page', title: focus.o.label, lines: focus.o.page ?? [] });
  else startPlant(game, focus.o);
}

/** A pistol's butt from behind: he sleeps until the war is over. */
function strike(game: Game, actor: Actor): void {
  game.sound('punch', actor, 0.7);
  game.msg(game.str('struck'), '#a0e0a0', 'struck', 1);
  sleep(game, actor);
}

function feed(game: Game, dog: Actor): void {
  // Relies on findFocus, which offers feeding only while a sausage is carried; with none, indexOf
  // would give -1 and the last item would go.
  game.items.splice(game.items.indexOf('sausage'), 1);
  dog.beh = 'fed';
  // Path, target and suspicion are cleared together, so the dog doesn't go on with a chase it had
  // begun.
  Object.assign(dog.ai, { state: 'idle', path: null, target: null, sus: 0 });
  game.msg(game.str('fed'), '#a0e0a0');
  game.sound('dog_happy', dog);
}

export function showPapers(game: Game): boolean {
  const soldier = game.actors.find((one) => !one.dead && one.ai.state === 'inspect' && away(one, game.player) < 4);
  if (!soldier) return false;
  // Without the papers in hand there is only a reminder, and false tells the caller that nothing
  // was shown.
  if (game.cur !== 'papers') {
    game.msg(game.str('showPapers'), '#e0d0a0', 'papers', 2);
    return false;
  }
  papersShown(game, soldier);
  return true;
}

export function freeActor(game: Game, actor: Actor): void {
  // A second call does nothing, so the message, event and sound come once for each actor.
  if (actor.freed || actor.dead) return;
  actor.freed = true;
  actor.ally = true;
  actor.surrender = 0;
  // An agent follows the player, while anyone else freed runs off.
  actor.beh = actor.tpl === 'agent' ? 'follow' : 'flee';
  Object.assign(actor.ai, { state: 'idle', path: null });
  game.msg(game.str(actor.tpl === 'agent' ? 'escort' : 'freed'), '#a0e0a0');
  game.emit({ t: 'freed', id: actor.id ?? '' });
  game.sound('ally', actor);
}

// ── Things to take ──

export function updatePickups(game: Game): void {
  const { player } = game;
  if (player.dead) return;
  let hasTaken = false;
  for (const good of game.pickups) {
    const [dx, dz] = [Math.abs(good.x - player.x), Math.abs(good.z - player.z)];
    // The cheap checks on each axis come first, and the round reach of 1.1 decides last.
    if (good.taken || dx > 1.2 || dz > 1.2 || Math.abs(good.y - player.y) > 1.6 || Math.hypot(dx, dz) > 1.1) continue;
    // Something refused, such as a medkit at full health, isn't marked and stays where it lies.
    if (takePickup(game, good)) hasTaken = good.taken = true;
  }
  if (hasTaken) game.pickups = game.pickups.filter(({ taken }) => !taken);
}

const bandage: Text = ['Перевязка', 'Bandaged'];

function takePickup(game: Game, good: Good): boolean {
  const { kind, count = 1 } = good;
  // Always returns true, so that callers can chain it after a check and report the thing as taken
  // in one expression.
  const tell = (name: Text, more = ''): true => {
    game.msg(`${game.L(name)}${more}`, '#c8d8a8');
    if (good.says) game.msg(game.L(good.says), '#d8e0c0');
    game.sound('take', undefined, 0.7);
    return true;
  };
  if (kind === 'medkit') {
    if (game.player.hp >= 100) return false;
    // Capped at 100: from 80 a medkit gives 20, not 45.
    game.player.hp = Math.min(100, game.player.hp + 45);
    return tell(bandage);
  }
  if (kind === 'item') {
    game.items.push(good.item!);
    if (good.item === 'uniform') {
      // A uniform put on during an alarm gives no disguise.
      game.disguised = !game.alarm;
      game.hint(game.str('disguised'));
      // A rifle from the wrong factory would give him away at once.
      if (game.own.includes('papers') && game.cur !== 'papers')
        Object.assign(game.player.w, { state: 'switch', t: 0.45, next: 'papers' });
    }
    return tell(good.name ?? ['Находка', 'A find']);
  }
  if (kind === 'charges') {
    game.charges += count;
    return tell(['Взрывчатка', 'Charges'], ` ×${count}`);
  }
  if (kind === 'grenades') return game.giveAmmo('nades', count) && tell(['Гранаты', 'Grenades'], ` ×${count}`);
  if (kind === 'rounds') {
    // The set merges weapons that share a kind of ammunition, so owning two of them doesn't double
    // the gain. Grenades are left out, as they have their own pickup.
    const kinds = new Set(game.own.flatMap((id) => weapons[id].ammo ?? []).filter((one) => one !== 'nades'));
    // Each kind is supplied before the results are looked at; calling giveAmmo inside some would
    // stop at the first success. A count of 2 gives 40 of each kind, but one rocket.
    const results = [...kinds].map((one) => game.giveAmmo(one, one === 'rocket' ? 1 : count * 20));
    return results.some(Boolean) && tell(['Патроны', 'Ammunition']);
  }
  return takeWeapon(game, kind, count, tell);
}

function takeWeapon(game: Game, id: WeaponId, count: number, tell: (name: Text, more?: string) => true): boolean {
  const { ammo, name } = weapons[id];
  // A weapon already owned counts as ammunition only, and stays on the ground if none of it can be
  // used.
  if (game.own.includes(id)) return ammo !== undefined && game.giveAmmo(ammo, count) && tell(name, ` +${count}`);
  game.giveWeapon(id);
  if (ammo) {
    const { mag = 0 } = weapons[id];
    // The magazine is filled first and the rest goes to the reserve: a count of 12 with a magazine
    // of 8 gives 8 and 4. It comes after giveWeapon, so this amount is the one that stands.
    game.mag[id] = Math.min(mag, count);
    game.giveAmmo(ammo, Math.max(0, count - mag));
  }
  return tell(name);
}

// ── Objectives and zones ──

const isIn = ({ x0, z0, x1, z1 }: Zone, { x, z }: { x: number; z: number }) => x > x0 && x < x1 && z > z0 && z < z1;

export function updateObjectives(game: Game): void {
  const { def, player, objectives } = game;
  if (game.done || game.failed) return;
  for (const zone of def.zones) {
    if (zone.entered || !isIn(zone, player)) continue;
    // The zone isn't marked as entered yet, so it can still fire once the objective it waits for
    // is done.
    if (zone.after && objectives.some(({ id, state }) => id === zone.after && state !== 'done')) continue;
    zone.entered = true;
    if (zone.says) game.hint(game.L(zone.says));
    if (zone.wakes) game.wake(zone.wakes);
  }
  for (const goal of objectives) {
    if (goal.state !== 'open') continue;
    // Stealth can only fail in this loop; it is granted at the end, when everything required is
    // finished.
    if (goal.type === 'stealth') {
      if (game.stats.alarms > 0 && !game.alarmLate) settle(game, goal, 'failed');
    } else if (isReached(game, goal)) settle(game, goal, 'done');
  }
  // Optional goals, even failed ones, don't hold up the end.
  const isOver = objectives.every(({ optional, state }) => optional || state === 'done');
  if (!isOver) return;
  // Set directly rather than through settle, so no message or event is sent for it.
  for (const goal of objectives) if (goal.type === 'stealth' && goal.state === 'open') goal.state = 'done';
  game.done = true;
}

function settle(game: Game, goal: Objective, state: 'done' | 'failed'): void {
  goal.state = state;
  const isDone = state === 'done';
  game.msg(`${game.str(isDone ? 'objective' : 'failed')}: ${game.L(goal.text)}`, isDone ? '#a0e0a0' : '#ff9070');
  game.emit({ t: 'objective', id: goal.id, state });
  if (isDone) game.sound('goal');
}

function isReached(game: Game, goal: Objective): boolean {
  const { def, player, objectives } = game;
  // A goal marked last waits for the other required ones, even if its own test would already pass.
  if (goal.last && objectives.some((one) => one !== goal && !one.optional && one.state !== 'done')) return false;
  // Without a count all the ids are needed; a count of 2 with three ids asks for any two.
  const { ids = [], count = ids.length } = goal;
  const all = (test: (id: string) => boolean) => ids.filter(test).length >= count;
  const person = (id: string) => game.actors.find((one) => one.id === id);
  // The entries are functions, so only the test for this goal's type runs, and the message in
  // 'reach' isn't sent by other goals.
  const tests: Record<Aim['type'], () => boolean> = {
    do: () => all((id) => def.plants.some((plant) => plant.id === id && plant.done)),
    item: () => all((id) => game.items.includes(id)),
    free: () => all((id) => person(id)?.freed === true),
    saved: () => all((id) => person(id)?.saved === true),
    // An id may belong to a target, a tank or an actor, and for an actor surrender is as good as
    // death.
    down: () =>
      all(
        (id) =>
          game.targets.some((one) => one.id === id && one.down) ||
          game.tanks.some((one) => one.id === id && one.dead) ||
          game.actors.some((one) => one.id === id && (one.dead || one.ai.state === 'surrender')),
      ),
    reach: () => {
      // The zone is the one sharing the goal's own id; the goal's ids name the people who must be
      // alive and within 14 of the player.
      const zone = def.zones.find(({ id }) => id === goal.id);
      // Whoever was freed must have come along.
      const isTogether = ids.every((id) => {
        const one = person(id);
        return one !== undefined && !one.dead && away(one, player) < 14;
      });
      if (!zone || !isIn(zone, player) || !isTogether) return false;
      // A goal with an unseen text stays open while the alarm lasts, and the text tells the player
      // why.
      if (game.alarm && goal.unseen) game.msg(game.L(goal.unseen), '#ffb070', 'unseen', 12);
      return !game.alarm || !goal.unseen;
    },
    stealth: () => false,
  };
  return tests[goal.type]();
}
