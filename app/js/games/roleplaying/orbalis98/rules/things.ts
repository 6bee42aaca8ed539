import { loadArea } from './area.ts';
import { cond } from './conditions.ts';
import type { Game } from './game.ts';
import { addItem, countItem, removeItem } from './goods.ts';
import { hasKey } from './ground.ts';
import { enterCombat, explosion } from './harm.ts';
import { closeDialog, startDialog } from './story.ts';
import type { Door, Thing } from './types.ts';
import { pathTo } from './walking.ts';
import { dist } from './ways.ts';

const done = '#a0ffa0';
const refused = '#ffb0b0';

// ── Doors ──

export function updateDoors(game: Game, dt: number): void {
  for (const door of game.doors) {
    if (door.open) {
      door.anim = Math.min(1, door.anim + 3 * dt);
      continue;
    }
    if (door.locked && !hasKey(game, door)) continue;
    const visitor = game.creatures.find(
      (c) =>
        !c.dead &&
        !c.static &&
        Math.abs(c.x - door.x - 0.5) < 1.35 &&
        Math.abs(c.z - door.z - 0.5) < 1.35 &&
        (c.path !== null || c.moving || c.faction === 'hostile') &&
        (!door.locked || c.faction === 'party'),
    );
    if (!visitor) continue;
    if (door.locked) useDoor(game, door);
    else openDoor(game, door);
  }
}

export function openDoor(game: Game, door: Door): void {
  if (door.open) return;
  Object.assign(door, { open: true, locked: false });
  game.areaState(game.area!.id).doors[door.key] = 'open';
  game.sfx('door');
}

export function useDoor(game: Game, door: Door): boolean {
  if (door.open) return true;
  if (door.locked) {
    const refuse = (text: string) => {
      game.addLog(text, refused);
      game.toast(text);
      game.sfx('locked');
      return false;
    };
    const check = lockCheck(game, door.lock, door.keyItem);
    const isInvited = door.req !== null && cond(game, door.req);
    if (!check.ok && !isInvited) {
      if (door.lock && !door.msg) return refuse(lockText(game, door.lock));
      return refuse(door.msg ?? 'Заперто.');
    }
    if (check.ok && check.how !== 'key' && door.lock) game.gainXp(door.lock * 4);
    game.sfx('unlock');
    if (door.alarm && check.how !== 'key') raiseAlarm(game);
  }
  openDoor(game, door);
  return true;
}

const lockText = (game: Game, lock: number): string =>
  `Заперто. Нужна Безопасность ${lock} (лучшая в отряде: ${game.bestSkill('sec') + 10}).`;

export function lockCheck(
  game: Game,
  lock: number,
  keyItem: string | null = null,
): { ok: boolean; how?: 'key' | 'skill' | 'spike'; need?: number } {
  if (keyItem && countItem(game, keyItem) > 0) return { ok: true, how: 'key' };
  if (!lock) return { ok: false, need: lock };
  const best = game.bestSkill('sec');
  if (best + 10 >= lock) return { ok: true, how: 'skill' };
  if (best + 15 >= lock && countItem(game, 'sec_spike') > 0) {
    removeItem(game, 'sec_spike', 1);
    return { ok: true, how: 'spike' };
  }
  return { ok: false, need: lock };
}

/** Once in a game. */
export function raiseAlarm(game: Game): void {
  if (game.flags.estate_alarm) return;
  game.flags.estate_alarm = true;
  const guards = game.creatures.filter(({ npcId, dead }) => npcId === 'skorr_guard_npc' && !dead);
  for (const guard of guards) Object.assign(guard, { faction: 'hostile', aggro: true, dlg: null });
  game.addLog('Тревога! Охрана Скорра атакует!', '#ff6060');
  game.toast('Тревога!');
  if (guards.length > 0) enterCombat(game);
}

// ── Boxes and exits ──

export function openContainer(game: Game, thing: Thing): boolean {
  const state = game.areaState(game.area!.id);
  const { req, dlg } = thing.def;
  if (req && dlg && !cond(game, req)) {
    startDialog(game, dlg, null);
    return false;
  }
  if (thing.locked) {
    const check = lockCheck(game, thing.lock ?? 0);
    if (!check.ok) {
      const text = lockText(game, thing.lock ?? 0);
      game.addLog(text, refused);
      game.toast(text);
      game.sfx('locked');
      return false;
    }
    thing.locked = false;
    state.doors[thing.key] = 'unlocked';
    game.gainXp((thing.lock ?? 0) * 4);
    game.sfx('unlock');
    if (thing.def.alarm) raiseAlarm(game);
  }
  // There is one of each thing that the story needs: whoever was given it does not find it here, too.
  thing.items = thing.items?.filter(({ id }) => !game.flags[`had_${id}`]) ?? [];
  game.loot = thing;
  game.setMode('loot');
  game.sfx('open');
  return true;
}

export function takeLoot(game: Game, index?: number): void {
  const { loot } = game;
  if (!loot) return;
  loot.items ??= [];
  if (index !== undefined && !loot.items[index]) return;
  const taken = index === undefined ? loot.items.splice(0) : loot.items.splice(index, 1);
  for (const { id, n } of taken) addItem(game, id, n, true);
  if (index === undefined && loot.cr) {
    game.addCredits(loot.cr);
    game.addLog(`Получено: ${loot.cr} кр.`, '#c0ffc0');
    loot.cr = 0;
  }
  keepLoot(game, loot);
}

/** What is left in a box or with the fallen stays as it is. */
function keepLoot(game: Game, loot: Thing): void {
  const state = game.areaState(game.area!.id);
  const isEmpty = loot.items!.length === 0 && !loot.cr;
  const left = { items: loot.items!.map((one) => ({ ...one })), cr: loot.cr ?? 0 };
  if (loot.type === 'corpse') {
    state.corpses = state.corpses.filter(({ key }) => key !== loot.key || !isEmpty);
    Object.assign(state.corpses.find(({ key }) => key === loot.key) ?? {}, left);
    if (isEmpty) game.objects = game.objects.filter((one) => one !== loot);
  } else if (isEmpty) {
    loot.looted = true;
    state.looted[loot.key] = true;
    delete state.left[loot.key];
  } else state.left[loot.key] = left;
}

export function closeLoot(game: Game): void {
  game.loot = null;
  if (game.mode === 'loot') game.setMode('play');
}

export function useExit(game: Game, exit: Thing): void {
  const { def } = exit;
  if (game.combat) {
    game.addLog('Нельзя уйти во время боя.', refused);
    game.toast('Нельзя уйти во время боя');
    return;
  }
  if (def.req && !def.req.split(',').every((each) => cond(game, each))) {
    game.addLog(def.msg ?? 'Проход закрыт.', refused);
    game.toast(def.msg ?? 'Проход закрыт');
    game.script(def.onBlocked, { obj: exit });
    return;
  }
  if (def.setFlag) game.flags[def.setFlag] = true;
  if (def.script) {
    game.script(def.script, { obj: exit });
    return;
  }
  game.sfx('door');
  game.travel(def.to!, def.at ?? 'a');
}

export function doTravel(game: Game): void {
  const { travelTo } = game;
  if (!travelTo) return;
  game.travelTo = null;
  if (game.dialog) closeDialog(game, true);
  for (const c of game.partyCreatures()) {
    if (c.dead) Object.assign(c, { dead: false, hp: 1, deadT: 0 });
    c.effects = c.effects.filter(({ id }) => id === 'battle_med' || id === 'stim');
  }
  loadArea(game, travelTo.area, travelTo.mark);
  if (game.mode !== 'ending' && game.mode !== 'gameover' && game.mode !== 'play') game.setMode('play');
}

// ── Mines ──

/** Who looks closely finds them before they are stepped on. */
export function updateThings(game: Game): void {
  const { leader } = game;
  if (!leader || game.mode !== 'play') return;
  const awareness = Math.max(game.bestSkill('awa'), game.bestSkill('dem')) + 10;
  for (const thing of [...game.objects]) {
    if (thing.type === 'mine' && thing.armed) {
      const nearest = Math.min(
        ...game.creatures
          .filter(({ dead, faction }) => !dead && faction === 'party')
          .map((c) => dist(c.x, c.z, thing.x, thing.z)),
      );
      if (!thing.found && nearest < 5 && awareness >= (thing.def.dc ?? 15)) {
        thing.found = true;
        game.area!.mined.add(thing.tz * game.area!.w + thing.tx);
        // Whoever was on the way there looks for another one.
        for (const c of game.partyCreatures()) {
          const end = c.path?.at(-1);
          if (end) pathTo(game, c, ...end, false);
        }
        game.addLog('Замечена мина.', '#ffe080');
        game.sfx('alert');
      }
      if (nearest < 0.55) detonateMine(game, thing);
    } else if (thing.type === 'trig' && !game.combat && dist(leader.x, leader.z, thing.x, thing.z) < 1.6) {
      if (thing.def.req && !thing.def.req.split(',').every((each) => cond(game, each))) continue;
      if (!thing.def.again) {
        game.areaState(game.area!.id).trig[thing.key] = true;
        game.objects = game.objects.filter((one) => one !== thing);
      }
      game.script(thing.def.script, { obj: thing });
      if (thing.def.dlg) startDialog(game, thing.def.dlg, null);
      return;
    }
  }
}

function removeMine(game: Game, mine: Thing): void {
  mine.armed = false;
  game.areaState(game.area!.id).mines[mine.key] = 1;
  game.area!.mined.delete(mine.tz * game.area!.w + mine.tx);
  game.objects = game.objects.filter((one) => one !== mine);
}

export function disarmMine(game: Game, mine: Thing): void {
  if (!mine.found || !mine.armed) return;
  const best = game.bestSkill('dem') + 10;
  const dc = mine.def.dc ?? 15;
  if (best >= dc) {
    removeMine(game, mine);
    game.addLog('Мина обезврежена.', done);
    addItem(game, 'frag', 1, true);
    game.gainXp(dc * 5);
    game.sfx('unlock');
    return;
  }
  game.addLog(`Не удалось обезвредить мину (Взрывчатка ${best} из ${dc}).`, refused);
  if (best < dc - 5) detonateMine(game, mine);
}

export function detonateMine(game: Game, mine: Thing): void {
  if (!mine.armed) return;
  removeMine(game, mine);
  const { dc = 15, dmg = [3, 6] } = mine.def;
  explosion(game, mine, { dmg, dc });
}
