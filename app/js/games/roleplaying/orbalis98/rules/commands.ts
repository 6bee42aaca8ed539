import { ITEMS } from '../data/items.ts';
import { POWERS } from '../data/tables.ts';
import { hasEffect, rollSave, skillValue } from './character.ts';
import type { Game } from './game.ts';
import { countItem, removeItem } from './goods.ts';
import { baseWalk, los } from './ground.ts';
import { alertGroup, applyDamage, enterCombat, isHostile } from './harm.ts';
import { startDialog } from './story.ts';
import { disarmMine, openContainer, useDoor, useExit } from './things.ts';
import type { Creature, Door, Order, Place, Thing } from './types.ts';
import { pathTo } from './walking.ts';
import { dist } from './ways.ts';

const refused = '#ffb0b0';
const refuse = (game: Game, text: string): false => {
  game.addLog(text, refused);
  return false;
};

// ── Orders of the player ──

/** What stops an arm that is drawn back comes before all else. */
function tell(c: Creature, order: Order, target: Creature | null): void {
  if (target?.heavy?.isDrawn) c.queue.unshift(order);
  else c.queue.push(order);
}

export function cmdMove(game: Game, x: number, z: number): boolean {
  const { leader } = game;
  if (!leader || leader.dead || game.mode !== 'play' || hasEffect(leader, 'stun')) return false;
  Object.assign(leader, { queue: [], target: null, attacking: false, interact: null, walkSlow: false });
  const isFound = pathTo(game, leader, x, z, false);
  if (isFound) game.emit({ kind: 'moveMark', x, z });
  return isFound;
}

export function cmdAttack(game: Game, target: Creature | null, feat?: string): void {
  const { leader } = game;
  if (!leader || leader.dead || !target || target.dead) return;
  if (!isHostile(leader, target)) {
    if (target.faction === 'neutral' && !target.caged && target.dlg) interact(game, target);
    return;
  }
  leader.interact = null;
  if (feat) tell(leader, { k: 'attack', target: target.uid, feat }, target);
  Object.assign(leader, { target: target.uid, attacking: true, path: null });
  if (!target.aggro) alertGroup(game, target);
  enterCombat(game);
}

export function cmdItem(game: Game, id: string, user = game.leader, target: Creature | null = null): boolean {
  const item = ITEMS[id];
  if (!item?.use || countItem(game, id) < 1 || !user || user.dead) return false;
  if (item.use.grenade) {
    const aim = target ?? game.creatureByUid(user.target ?? -1);
    if (!aim) return refuse(game, 'Выберите цель для гранаты.');
    tell(user, { k: 'grenade', item: id, target: aim.uid }, aim);
    user.target ??= aim.uid;
    return true;
  }
  if (!game.combat) return useItemNow(game, user, id, target ?? user);
  user.queue.push({ k: 'item', item: id, target: (target ?? user).uid });
  return true;
}

export function cmdPower(game: Game, id: string, user = game.leader, target: Creature | null = null): boolean {
  const power = POWERS[id];
  if (!power || !user?.powers.includes(id) || user.dead) return false;
  if (user.fp < power.fp) return refuse(game, 'Недостаточно очков Силы.');
  if (power.target === 'enemy') {
    const aim = target ?? game.creatureByUid(user.target ?? -1);
    if (!aim || !isHostile(user, aim)) return refuse(game, 'Выберите врага.');
    tell(user, { k: 'power', power: id, target: aim.uid }, aim);
    user.target ??= aim.uid;
    return true;
  }
  if (game.combat) user.queue.push({ k: 'power', power: id, target: user.uid });
  else castPower(game, user, id, null);
  return true;
}

export function useItemNow(game: Game, user: Creature, id: string, target: Creature): boolean {
  const { use, n } = ITEMS[id] ?? {};
  if (!use || countItem(game, id) < 1) return false;
  if (target.dead && !use.revive) return refuse(game, `${target.name} сейчас не до этого.`);
  if (use.revive && !target.dead && target.hp >= target.maxHp) return refuse(game, 'Все и так на ногах.');
  if (use.heal && !use.revive && target.hp >= target.maxHp) return refuse(game, `${target.name} в полном здравии.`);
  if (use.cure && !hasEffect(target, 'plague')) return refuse(game, `${target.name}: отравы в крови нет.`);
  removeItem(game, id, 1);
  user.anim = { a: 'use', t: 0 };
  if (use.revive) Object.assign(target, { dead: false, deadT: 0, anim: { a: 'idle', t: 0 } });
  if (use.heal) {
    const amount = use.heal + Math.max(0, skillValue(user, 'tre'));
    target.hp = Math.min(target.maxHp, Math.max(0, target.hp) + amount);
    game.emit({ kind: 'float', uid: target.uid, text: `+${amount}`, col: '#80ff90' });
  }
  if (use.fp) target.fp = Math.min(target.maxFp, target.fp + use.fp);
  if (use.cure) target.effects = target.effects.filter((effect) => effect.id !== 'plague');
  if (use.effect && !use.grenade) target.effects.push({ id: use.effect, t: use.t ?? 30, tick: 0 });
  game.addLog(`${target.name}: ${n}.`, '#c0ffc0');
  game.sfx('heal');
  return true;
}

export function castPower(game: Game, user: Creature, id: string, target: Creature | null): boolean {
  const power = POWERS[id]!;
  if (user.fp < power.fp) return false;
  user.fp -= power.fp;
  user.anim = { a: 'cast', t: 0 };
  game.sfx('tide');
  const { rng } = game;
  const dc = 11 + Math.floor(user.level / 2) + Math.floor((user.attrs.wis - 10) / 2);
  if (power.target !== 'enemy') {
    const meant = power.target === 'party' ? game.partyCreatures().filter(({ dead }) => !dead) : [target ?? user];
    for (const c of meant) {
      game.emit({ kind: 'fx', fx: 'tide', x: c.x, z: c.z });
      if (power.heal) {
        const amount = power.heal + user.level * 2;
        c.hp = Math.min(c.maxHp, c.hp + amount);
        game.emit({ kind: 'float', uid: c.uid, text: `+${amount}`, col: '#80ff90' });
      }
      if (power.cure) c.effects = c.effects.filter((effect) => effect.id === 'stim' || effect.id === 'battle_med');
      if (power.effect) c.effects.push({ id: power.effect[0], t: power.effect[1], tick: 0 });
    }
    return true;
  }
  if (!target) return false;
  const near = power.area
    ? game.creatures.filter((c) => !c.dead && isHostile(user, c) && dist(c.x, c.z, target.x, target.z) <= power.area!)
    : [target];
  for (const c of near) {
    game.emit({ kind: 'fx', fx: 'tide', x: c.x, z: c.z });
    if (power.mech && !c.mech) {
      game.emit({ kind: 'float', uid: c.uid, text: 'не механизм', col: '#a0a8b0' });
      continue;
    }
    const isSaved = power.save ? rollSave(rng, c, power.save, dc) : false;
    if (power.calm) calm(game, c, isSaved);
    else if (power.effect && !isSaved) c.effects.push({ id: power.effect[0], t: power.effect[1], tick: 0 });
    if (power.dmg) {
      const full = rng.roll(...power.dmg) + user.level;
      const amount = isSaved ? Math.floor(full / 2) : full;
      applyDamage(game, c, { amount, by: user });
      if (power.drain) user.hp = Math.min(user.maxHp, user.hp + amount);
    } else if (c.faction === 'hostile' && !c.aggro) alertGroup(game, c);
  }
  return true;
}

/** Nobody is hurt: whoever forgets what the quarrel was about goes home. */
function calm(game: Game, c: Creature, isSaved: boolean): void {
  if (isSaved || c.tpl === 'director') {
    game.emit({ kind: 'float', uid: c.uid, text: 'упрямство', col: '#a0a8b0' });
    return;
  }
  game.addLog(`${c.name} опускает руки: вспомнилось что-то хорошее.`, '#a0e0ff');
  Object.assign(c, {
    faction: 'neutral',
    aggro: false,
    target: null,
    attacking: false,
    queue: [],
    path: null,
    wander: 2,
  });
  c.bark = 'Слушай, а мы с тобой раньше не встречались? На море, летом? У тебя была шляпа.';
  if (c.spawn && game.area) game.areaState(game.area.id).gone[c.spawn] = true;
  game.gainXp(20 + c.level * 20);
}

// ── Using things ──

const isCreature = (thing: Thing | Creature | Door): thing is Creature => 'uid' in thing;

/** The nearest cell beside a thing may lie behind the very door that is meant: then it is reached from another side. */
function walkTo(game: Game, c: Creature, thing: Thing | Creature | Door): boolean {
  const [x, z] = middleOf(thing);
  const sides = [
    [0, 1],
    [0, -1],
    [1, 0],
    [-1, 0],
  ] as const;
  return (
    pathTo(game, c, x, z, true) ||
    sides.some(
      ([dx, dz]) => baseWalk(game, Math.floor(x + dx), Math.floor(z + dz)) && pathTo(game, c, x + dx, z + dz, false),
    )
  );
}

/** Walks there, and uses it on arrival. */
export function interact(game: Game, thing: Thing | Creature | Door): void {
  const { leader } = game;
  if (!leader || leader.dead || game.mode !== 'play') return;
  Object.assign(leader, { queue: [], target: null, attacking: false, path: null });
  leader.interact = thing as Thing;
  if (isAt(game, leader, thing)) approach(game, leader);
  else {
    leader.walkSlow = false;
    if (!walkTo(game, leader, thing)) {
      leader.interact = null;
      game.toast('Туда не пройти');
    }
  }
}
const middleOf = (thing: Thing | Creature | Door): Place =>
  'type' in thing && thing.type === 'door' ? [thing.x + 0.5, thing.z + 0.5] : [thing.x, thing.z];
/** Things within reach; people are talked to over a counter, too, but not through a wall. */
const isAt = (game: Game, c: Creature, thing: Thing | Creature | Door): boolean => {
  const [x, z] = middleOf(thing);
  const away = dist(c.x, c.z, x, z);
  return isCreature(thing) ? away < 2.5 && los(game, c.x, c.z, x, z) : away < 1.75;
};

export function approach(game: Game, c: Creature): void {
  const thing = c.interact as Thing | Creature | Door | null;
  if (!thing) return;
  if (isAt(game, c, thing)) {
    Object.assign(c, { interact: null, path: null });
    const [x, z] = middleOf(thing);
    c.ang = Math.atan2(x - c.x, z - c.z);
    useThing(game, thing);
  } else if (!c.path && !walkTo(game, c, thing)) c.interact = null;
  else if (c.path && isCreature(thing) && dist(...c.path.at(-1)!, thing.x, thing.z) > 2)
    pathTo(game, c, thing.x, thing.z, true);
}

function useThing(game: Game, thing: Thing | Creature | Door): void {
  if (game.combat && (isCreature(thing) || thing.type === 'sign')) {
    game.toast('Сейчас не до разговоров');
    return;
  }
  if (isCreature(thing)) {
    meet(game, thing);
    return;
  }
  if (thing.type === 'door') {
    if (!thing.open) useDoor(game, thing);
  } else if (thing.type === 'exit') useExit(game, thing);
  else if (thing.type === 'mine') disarmMine(game, thing);
  else if (thing.type === 'sign') {
    if (thing.def.dlg) startDialog(game, thing.def.dlg, thing);
    else game.toast(thing.n);
  } else if (thing.type === 'corpse') {
    game.loot = thing;
    game.setMode('loot');
    game.sfx('open');
  } else if (thing.looted) game.toast('Пусто');
  else openContainer(game, thing);
}

function meet(game: Game, c: Creature): void {
  const { leader } = game;
  if (c.dead || !leader) return;
  if (!c.runTo) c.ang = Math.atan2(leader.x - c.x, leader.z - c.z);
  leader.ang = Math.atan2(c.x - leader.x, c.z - leader.z);
  const id = c.dlg ?? (c.pid && c.pid !== 'player' ? c.pid : null);
  if (id && startDialog(game, id, c)) return;
  if (c.bark) game.say(c, c.bark);
}
