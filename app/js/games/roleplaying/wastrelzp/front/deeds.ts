/*
 * Decides what the player's hand and keys do while walking about. One look at the target feeds two
 * parallel paths: offerOf words the prompt, while act and useObject carry the deed out. Both test
 * the target in nearly the same order, so a new kind of object has to be added to both, or the
 * prompt will promise something else. Fixtures such as the stove or the bench are found by their
 * use string, which picks a prompt from uses and a function from deeds. playKeys handles the
 * remaining keys and opens the pages.
 */
import { clamp } from '../rules/core.ts';
import { hostileToPlayer } from '../rules/factions.ts';
import { giveXP } from '../rules/harm.ts';
import { isStuck, lookTarget, openBars, openLock, ownerPresent, pickupItem, useItem } from '../rules/objects.ts';
import type { WorldObject } from '../rules/records.ts';
import { NOTES } from '../story/notes.ts';
import { item } from '../tables/items.ts';
import type { UI } from '../ui.ts';
import { openDebug } from './debug.ts';
import { openDevice } from './device.ts';
import { openLoot } from './loot.ts';
import { message, openWait, quickLoad, quickSave } from './menus.ts';
import { startDialogue } from './talk.ts';

type Seen = ReturnType<typeof lookTarget>;
/**
 * The object's own name wins, then the name of the item it holds, then that of its type. An item
 * id that the table does not know gives an empty string.
 */
const nameOf = (object: WorldObject): string =>
  object.name ?? (object.item ? (item(object.item)?.name ?? '') : object.T.name);

/** What the hand would do with what is looked at. */
export function offerOf({ game }: UI, seen: Seen): string {
  // An empty string means there is nothing to offer.
  if (!seen || !game) return '';
  if ('actor' in seen) {
    const { actor } = seen;
    if (actor.dead) return `E: обыскать (${actor.name})`;
    // The same two tests stand in act, so nobody is offered a talk that act would refuse.
    if (actor.cdef || hostileToPlayer(game, actor)) return '';
    return `E: ${actor.name}`;
  }
  const { obj } = seen;
  // The mark appears only when the owner is present and there is something to take, loose or in an
  // inventory.
  const steals = ownerPresent(game, obj) && (obj.item || obj.inv) ? ' (чужое)' : '';
  if (obj.item || obj.note) return `E: взять. ${nameOf(obj)}${obj.n && obj.n > 1 ? ` × ${obj.n}` : ''}${steals}`;
  // Comes before doors and containers, so a locked one shows its lock instead of its usual prompt.
  // Once the unlocked flag for this id is set, the object reads as an ordinary one.
  if (obj.lock && !game.flags[`unlocked_${obj.id}`])
    return `E: ${nameOf(obj)} (${isStuck(obj) ? 'заело' : `заперто, ${obj.lock}`})`;
  if (obj.T.door)
    return obj.to === 'ext' ? 'E: на улицу' : obj.type === 'bars' ? `E: ${nameOf(obj)}` : `E: войти. ${nameOf(obj)}`;
  if (obj.inv) return `E: ${nameOf(obj)}${obj.inv.length === 0 ? ' (пусто)' : steals}`;
  if (obj.T.bed) return 'E: лечь';
  // A use set on the object itself overrides that of its type. One that has no wording in uses
  // falls back to the object's name.
  const use = obj.use ?? obj.T.use;
  return use ? `E: ${uses[use] ?? nameOf(obj)}` : '';
}
const uses: Readonly<Record<string, string>> = {
  cook: 'сварить что-нибудь',
  drink: 'попить',
  piano: 'сыграть',
  bench: 'починить вещь',
  radio: 'включить радио',
  tea: 'чаю',
  panel: 'поговорить с пультом',
};

const deeds: Readonly<Record<string, (ui: UI) => void>> = {
  cook(ui) {
    const { player } = ui.game!;
    // Both ingredients are checked before either is taken, so a failed attempt costs nothing.
    if (player.count('taranka') >= 2 && player.has('voda')) {
      player.take('taranka', 2);
      player.take('voda');
      player.give('borsch');
      ui.game!.msg('Уха. Называется борщ, потому что вкусно.', 'item');
    } else ui.game!.msg('Из ничего суп варят по четвергам. Принесите две таранки и воду.');
  },
  drink(ui) {
    // The need grows with thirst, so drinking lowers it, and never below zero: 450 becomes 150,
    // while 200 becomes 0.
    ui.game!.needs.water = Math.max(0, ui.game!.needs.water - 300);
    ui.game!.player.healOver += 5;
    ui.game!.msg('Холодная. С характером.');
  },
  piano(ui) {
    ui.audio.music('parohod');
    ui.game!.msg('Западает ля. Остальные притворяются.');
  },
  bench(ui) {
    const { player } = ui.game!;
    // Skill sets both which things can be mended and how far. At a repair skill of 34 the limit is
    // 0.4 + 0.2 = 0.6, so a thing at 0.5 ends at 0.6 and not at 0.75.
    const limit = 0.4 + player.sheet.skill('repair') / 170;
    // The most worn thing under the limit comes first. Entries without a condition are passed
    // over, and filter makes a new array, so sorting does not disturb the inventory.
    const worst = player.inv
      .filter(({ cond }) => cond !== undefined && cond < limit)
      .sort((a, b) => a.cond! - b.cond!)[0];
    if (!worst) ui.game!.msg('Лучше вы уже не сделаете. Хуже пока тоже.');
    else if (player.count('provod') < 1) ui.game!.msg('Нужен провод. Без провода это просто стол.');
    else {
      player.take('provod');
      worst.cond = clamp(worst.cond! + 0.25, 0, limit);
      ui.game!.msg(`${item(worst.id)?.name}: теперь ${Math.round(worst.cond * 100)}%. Лишняя деталь ваша.`, 'item');
    }
  },
  radio: (ui) => openDevice(ui, 'radio'),
  tea(ui) {
    ui.game!.player.addEffect('chai', { end: 1 }, 240);
    ui.game!.player.healOver += 12;
    ui.game!.needs.water = Math.max(0, ui.game!.needs.water - 200);
    ui.game!.msg('Чай. Разговор отдельно.');
  },
  panel(ui) {
    // Only the current cell is searched, so the panel answers only when the planner is in it.
    const machine = ui.game!.cell.actors.find(({ npcId }) => npcId === 'planner');
    if (machine) startDialogue(ui, machine);
    else ui.game!.msg('Лампочки мигнули. То ли вам, то ли про вас.');
  },
};

export function act(ui: UI): void {
  const game = ui.game!;
  const { cam, direction } = ui.eyes;
  const seen = lookTarget(game, [cam.x, cam.y, cam.z], direction);
  if (!seen) return;
  if ('actor' in seen) {
    // The dead are searched, whoever they were. A living actor that is hostile or has a cdef gets
    // no answer at all.
    if (seen.actor.dead) openLoot(ui, seen.actor, seen.actor.name);
    else if (!seen.actor.cdef && !hostileToPlayer(game, seen.actor)) startDialogue(ui, seen.actor);
    return;
  }
  useObject(ui, seen.obj);
}

/**
 * The first test that fits decides. Notes and items are taken without asking about a lock;
 * everything after them must first pass openLock, which therefore has to give a true result for
 * things that have no lock too.
 */
function useObject(ui: UI, obj: WorldObject): void {
  const game = ui.game!;
  if (obj.note) {
    obj.taken = true;
    // The list holds each note once, even if the same one is found in two places.
    if (!game.notes.includes(obj.note)) game.notes.push(obj.note);
    giveXP(game, 5, 'записка');
    const note = NOTES[obj.note];
    message(ui, note?.title ?? 'Записка', note?.text ?? '');
  } else if (obj.item) pickupItem(game, obj);
  else if (!openLock(game, obj)) ui.audio.uiSound('targexNo');
  else if (obj.type === 'bars') openBars(game, obj);
  else if (obj.to) {
    // The door itself is handed over when going into a cell, but not when going out to 'ext'.
    game.enterCell(obj.to, obj.to === 'ext' ? undefined : obj);
    ui.eyes.lookAhead();
  } else if (obj.inv) openLoot(ui, obj, nameOf(obj));
  else if (obj.T.bed) openWait(ui, true);
  else deeds[obj.use ?? obj.T.use ?? '']?.(ui);
}

/** Keys that mean something while one walks about. */
export function playKeys(ui: UI): void {
  const { input, pressed } = ui;
  const game = ui.game!;
  const { player } = game;
  if (ui.mode === 'play' && input.take('light')) {
    player.lightOn = !player.lightOn;
    ui.audio.uiSound('click');
    game.msg(
      player.lightOn ? 'Подсветка «Пионера» включена. Подсолнухи это заметят.' : 'Подсветка «Пионера» выключена.',
    );
  }
  if (ui.mode !== 'play') return;
  if (input.take('third')) ui.eyes.changeView();
  if (input.take('holster')) player.holstered = !player.holstered;
  // Neither saving nor loading is waited for, so the keys below are still handled in the same
  // call.
  if (input.take('save')) void quickSave(ui);
  if (input.take('load')) void quickLoad(ui);
  if (input.take('heal')) bandage(ui);
  if (input.take('next')) turnWeapons(ui, 1);
  if (input.take('previous')) turnWeapons(ui, -1);
  // One chain, so at most one of these pages opens per call, and the earlier branch wins when
  // several keys come together.
  if (pressed.has('F7')) openDebug(ui);
  else if (input.take('device')) openDevice(ui);
  else if (input.take('bag')) openDevice(ui, 'items');
  else if (input.take('map')) openDevice(ui, 'map');
  else if (input.take('deeds')) openDevice(ui, 'quests');
  else if (input.take('wait')) openWait(ui);
  else if (input.take('targex')) ui.targex.open();
}

function bandage({ game }: UI): void {
  const { player } = game!;
  // Searches in this order, so a bandage goes before the two other remedies, wherever they lie in
  // the inventory.
  const entry = ['bint', 'aptechka', 'stimul'].map((id) => player.inv.find((one) => one.id === id)).find(Boolean);
  if (!entry) game!.msg('Перевязаться нечем. Подорожник искали?', 'warn');
  else if (player.hp >= player.hpMax) game!.msg('Вы целы. Не портите бинт.');
  else {
    useItem(game!, entry);
    game!.msg(`${item(entry.id)?.name}: полегчало.`, 'item');
  }
}

/** Through all weapons and the bare hands. */
function turnWeapons({ game }: UI, by: 1 | -1): void {
  const { player } = game!;
  // Bare hands are the undefined at index 0, which is also where indexOf lands when no weapon is
  // equipped.
  const weapons = [undefined, ...player.inv.filter(({ id }) => item(id)?.cat === 'weapon')];
  if (weapons.length === 1) return;
  // Forward from the last weapon the remainder is 0, bare hands. Backward from bare hands it is
  // -1, which at() reads as the last weapon.
  player.equip.weapon = weapons.at((weapons.indexOf(player.equip.weapon) + by) % weapons.length);
  player.holstered = false;
}
