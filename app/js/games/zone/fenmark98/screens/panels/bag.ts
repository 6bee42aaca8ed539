/*
 * Draws the bag screen as markup and turns clicks, drags and keys into calls on the rules. open
 * has to come first, because it makes the box and ties redraw to it. Gestures bring a cell's key,
 * itemOf looks the item up by the number at its end, and act runs the deed that a word names;
 * after then draws everything again from the game's state. Whether other is set decides between
 * the hero's doll and a searched box or body, and with it which deeds are offered.
 */
import { escape } from '#lib/escape.ts';
import type { Actor, Item, SlotName, Stash } from '../../records.ts';
import {
  dropItem,
  equip,
  hasItem,
  inSlot,
  join,
  maxWeight,
  outfitStats,
  removeInstance,
  storeItem,
  takeItem,
  totalWeight,
  unequip,
  useConsumable,
  useRepairKit,
} from '../../rules/bag.ts';
import { unloadWeapon } from '../../rules/hands.ts';
import { BELT, ITEMS, stacks } from '../../rules/items.ts';
import { readings } from '../../story/pages.ts';
import type { UI } from '../../ui.ts';
import { glyphUrl } from '../skin/glyphs.ts';
import { holdThings } from './hold.ts';

/**
 * The word is what act looks up, the label is what the button shows, and a true third part greys
 * the button out.
 */
export type Deed = readonly [action: string, label: string, isDisabled?: boolean];

const PROTECTIONS = [
  ['armor', 'o_armor', 'Пули и когти'],
  ['burn', 'o_burn', 'Жар'],
  ['shock', 'o_shock', 'Ток'],
  ['chem', 'o_chem', 'Химия'],
] as const;

/**
 * Takes what follows the last colon, so "loot:17" gives 17. A key without a colon is read whole,
 * as lastIndexOf then gives -1.
 */
const uidOf = (key: string) => Number(key.slice(key.lastIndexOf(':') + 1));
const isStack = ({ id }: Item) => stacks.has(ITEMS[id]!.type);

/** The hero's bag with what he wears, and, beside it, a box or a body that he searches. */
export class BagScreen {
  private readonly ui: UI;
  private chosen: string | undefined;
  private other: Stash | Actor | undefined;

  constructor(ui: UI) {
    this.ui = ui;
  }

  private get g() {
    return this.ui.game!;
  }

  /**
   * Called again with the same other when a story has been read, which also clears the choice.
   */
  open(other?: Stash | Actor): void {
    this.other = other;
    this.chosen = undefined;
    const box = this.ui.sheets.screen(other ? 'loot' : 'inventory', '', other ? 'two' : 'bag-screen');
    holdThings(box, {
      primary: (key) => this.primary(key),
      select: (key) => {
        this.chosen = this.chosen === key ? undefined : key;
        this.draw(box);
      },
      drop: (key, target, isPart) => this.drop(key, target, isPart),
      hover: (cell) => this.ui.sheets.hoverCard(cell, cell && this.itemOf(cell.dataset.key!)),
      act: (word) => this.act(word),
    });
    this.redraw = () => this.draw(box);
    this.draw(box);
  }

  /**
   * Does nothing until open replaces it with a draw into the current box.
   */
  private redraw = (): void => {};

  /**
   * Looked up afresh each time, so a key whose item has left its list gives undefined, and callers
   * stop there. Keys that start with "loot:" need other to be set.
   */
  private itemOf(key: string): Item | undefined {
    const list = key.startsWith('loot:') ? this.other!.items : this.g.player.inv;
    return list.find(({ uid }) => uid === uidOf(key));
  }

  private draw(box: HTMLElement): void {
    const { g, ui, other } = this;
    const { cells } = ui;
    const { player } = g;
    const worn = new Set(Object.values(player.slots));
    // Without other, worn things show on the doll and are left out here. Beside a box or body
    // there is no doll, so they stay in the list and get the worn mark.
    const carried = other ? player.inv : player.inv.filter(({ uid }) => !worn.has(uid));
    const bag = cells.bagHTML(carried, {
      money: player.money,
      weight: [totalWeight(g), maxWeight(g)],
      minRows: 8,
      hint: 'Пусто.',
      extra: (item) => (worn.has(item.uid) ? '<em class="worn"></em>' : ''),
    });
    const left = other
      ? cells.bagHTML(other.items, {
          src: 'loot',
          cls: 'other',
          name: other.name,
          sub: 'look' in other ? 'Обыск' : 'Тайник',
          look: 'look' in other ? other.look : 'stash',
          minRows: 8,
          hint: 'Пусто.',
          foot: `<button type="button" data-act="takeAll" ${other.items.length ? '' : 'disabled'}>Взять всё <kbd>R</kbd></button>`,
        })
      : this.dollHTML();
    ui.sheets.rebuild(box, `<div class="columns">${left}${bag}</div>${this.barHTML()}`);
    // The mark is not part of the markup, so it has to be set after each rebuild. A chosen key
    // that no cell carries is passed over.
    if (this.chosen) box.querySelector(`[data-key="${CSS.escape(this.chosen)}"]`)?.classList.add('is-chosen');
  }

  private dollHTML(): string {
    const { g, ui } = this;
    const slot = (name: SlotName, cls = '') => ui.cells.slotHTML(name, inSlot(g, name), cls);
    const stats = outfitStats(g);
    const rows = PROTECTIONS.map(([key, glyph, name]) => {
      // Shares become percent: 0.35 shows as 35. Above 1 the bar stops at 100% while the number
      // goes on, so 1.2 reads 120.
      const value = Math.round(stats[key] * 100);
      return `<li title="${name}"><img src="${glyphUrl(glyph, 16, '#d8d2b8')}" alt=""><span>${name}</span><i style="--v:${Math.min(100, value)}%"></i><b>${value}</b></li>`;
    });
    return `<section class="doll"><h2>Снаряжение</h2><div class="slots">${slot('rifle', 'tall')}${slot('outfit')}${slot('pistol')}${slot('knife')}${slot('detector')}<div class="belt">${BELT.map((name) => slot(name)).join('')}</div></div><ul class="guards">${rows.join('')}</ul></section>`;
  }

  /** What can be done with the chosen thing, in words. */
  private barHTML(): string {
    const item = this.chosen ? this.itemOf(this.chosen) : undefined;
    const deeds = item ? this.deeds(this.chosen!, item) : [];
    const buttons = deeds.map(
      ([word, label, isDisabled]) =>
        `<button type="button" data-act="${word}" ${isDisabled ? 'disabled' : ''}>${escape(label)}</button>`,
    );
    const hint = this.other
      ? 'Двойной щелчок перекладывает. Shift при переносе: часть стопки.'
      : 'Двойной щелчок: использовать или надеть. Щелчок: что ещё можно.';
    return `<footer class="bar">${item ? `<strong>${escape(ITEMS[item.id]!.name)}</strong>${buttons.join('')}` : `<span>${hint}</span>`}<p class="note"></p><button type="button" data-act="close">Закрыть</button></footer>`;
  }

  /**
   * The worn check stands first, because a worn weapon would otherwise match its type and be
   * offered for equipping again. A thing that fits no case has no main deed.
   */
  primaryAction(item: Item): string | undefined {
    const { type } = ITEMS[item.id]!;
    if (Object.values(this.g.player.slots).includes(item.uid)) return 'unequip';
    if (type === 'consumable') return 'use';
    if (type === 'weapon' || type === 'outfit' || type === 'detector' || type === 'artifact') return 'equip';
    if (item.id === 'noah_letter') return 'readnoah';
    return Object.hasOwn(readings, item.id) ? 'read' : undefined;
  }

  /**
   * Words offered here must match those in act, and throwAway searches this list too. A thing in
   * the other list can be taken, whole or in part, and nothing else.
   */
  private deeds(key: string, item: Item): Deed[] {
    const { g, other } = this;
    if (key.startsWith('loot:'))
      return [['take', 'Взять'], ...(item.count > 1 ? [['takePart', 'Взять часть…'] as const] : [])];
    const { type } = ITEMS[item.id]!;
    const names: Record<string, string> = {
      unequip: 'Снять',
      use: 'Использовать',
      equip: type === 'artifact' ? 'На пояс' : 'Надеть',
      read: 'Читать',
      readnoah: 'Читать',
    };
    const main = this.primaryAction(item);
    const isWorn = main === 'unequip';
    return [
      ...(main ? [[main, isWorn || type !== 'weapon' ? names[main]! : 'Взять в руки'] as const] : []),
      ...(type === 'weapon' && item.mag ? [['unload', 'Разрядить'] as const] : []),
      ...((item.cond ?? 1) < 0.8 && hasItem(g, 'repair_kit') ? [['repair', 'Починить'] as const] : []),
      ...(other && type !== 'quest' ? [['store', 'Положить'] as const] : []),
      ...(item.count > 1
        ? [other ? (['storePart', 'Положить часть…'] as const) : (['dropPart', 'Выбросить часть…'] as const)]
        : []),
      ...(other ? [] : [['drop', 'Выбросить', type === 'quest'] as const]),
    ];
  }

  private act(word: string, key = this.chosen): void {
    const { g, ui, other } = this;
    if (word === 'close') {
      ui.closePanel();
      return;
    }
    if (word === 'takeAll') {
      // Walks over a copy, since takeItem gets the real list and taking things out of it during
      // the loop would skip some.
      for (const item of [...other!.items]) takeItem(g, other!.items, item);
      this.after();
      return;
    }
    const item = key === undefined ? undefined : this.itemOf(key);
    if (!item) return;
    // The deed waits until a count is given, so the redraw belongs inside the answer and not at
    // the end of act.
    const part = (title: string, act: (count: number) => void) => {
      ui.sheets.askCount(title, item, (count) => {
        act(count);
        this.after();
      });
    };
    const deeds: Record<string, () => void> = {
      use: () => void useConsumable(g, item.id),
      equip: () => {
        if (!equip(g, item)) ui.pushMsg('Пояс полон. Снимите что-нибудь.', '#e0a060');
      },
      unequip: () => unequip(g, item),
      read: () => this.read(item.id),
      readnoah: () => this.read(item.id),
      unload: () => unloadWeapon(g, item),
      repair: () => void useRepairKit(g, item),
      drop: () => dropItem(g, item),
      dropPart: () => part('Сколько выбросить?', (count) => dropItem(g, item, count)),
      take: () => void takeItem(g, other!.items, item),
      takePart: () => part('Сколько взять?', (count) => void takeItem(g, other!.items, item, count)),
      store: () => void storeItem(g, other!.items, item),
      storePart: () => part('Сколько положить?', (count) => this.storePart(item, count)),
    };
    deeds[word]?.();
    // Deeds in part redraw once the count is known, and reading may have put a story in place of
    // this screen. All other words redraw at once.
    if (!word.endsWith('Part') && !word.startsWith('read')) this.after();
  }

  /**
   * Splits the count off the hero's stack first, then joins that part to the other list; when
   * nothing comes off, nothing is joined.
   */
  private storePart(item: Item, count: number): void {
    const part = removeInstance(this.g, item, count);
    if (part) join(this.other!.items, part);
    this.ui.sound('drop');
  }

  private read(id: string): void {
    const text = readings[id];
    if (text) this.ui.menus.showStory(text.title, text.pages, () => this.open(this.other));
    else this.ui.pushMsg(ITEMS[id]!.desc, '#d8d2b8');
  }

  /**
   * The key is handed to act and also becomes the choice. With a box or body open a double click
   * moves the thing across; otherwise its main deed runs, if it has one.
   */
  private primary(key: string): void {
    const item = this.itemOf(key);
    if (!item) return;
    this.chosen = key;
    if (this.other) {
      this.act(key.startsWith('loot:') ? 'take' : 'store', key);
      return;
    }
    const action = this.primaryAction(item);
    if (action) this.act(action, key);
  }

  private drop(key: string, target: string, isPart: boolean): void {
    const item = this.itemOf(key);
    if (!item) return;
    const isMine = !key.startsWith('loot:');
    // Asking for a part counts only for stacking types with more than one piece; otherwise the
    // whole thing moves.
    const hasPart = isPart && item.count > 1 && isStack(item);
    // The order matters for worn things: pulled onto the box they are stored, pulled onto the bag
    // they are taken off. Pairs not named here, such as loot onto the ground, do nothing.
    if (target === 'loot' && isMine) this.act(hasPart ? 'storePart' : 'store', key);
    else if (target === 'bag' && !isMine) this.act(hasPart ? 'takePart' : 'take', key);
    else if (target === 'bag' && key.startsWith('slot:')) this.act('unequip', key);
    else if (target.startsWith('slot:') && isMine) this.wear(item, target.slice(5) as SlotName);
    else if (target === 'ground' && isMine) this.act(hasPart ? 'dropPart' : 'drop', key);
  }

  /** Pulled onto one slot of the belt, an artifact takes exactly that one. */
  private wear(item: Item, slot: SlotName): void {
    const { g, ui } = this;
    const isArtifact = ITEMS[item.id]!.type === 'artifact';
    // Artifacts and belt slots belong together, so a mismatch either way is refused: an artifact
    // on "rifle" as much as a knife on the belt.
    if (isArtifact !== slot.startsWith('belt')) {
      ui.pushMsg('Сюда это не надеть.', '#e0a060');
      return;
    }
    if (isArtifact) {
      // Leaves its old slot first, so that one uid does not stand in two, and then whatever holds
      // the target makes room. Only after that is the slot written directly, since equip is not
      // told which one was meant.
      unequip(g, item);
      const there = inSlot(g, slot);
      if (there) unequip(g, there);
      g.player.slots[slot] = item.uid;
    } else equip(g, item);
    this.after();
  }

  /** What somebody waits for is not thrown away. */
  private throwAway(key: string): void {
    // Delete goes through deeds, so it works only where an enabled button for the same word
    // exists. A chosen thing in the box has none, and nothing happens.
    const word = this.other ? 'store' : 'drop';
    const item = this.itemOf(key);
    if (item && this.deeds(key, item).some(([deed, , isDisabled]) => deed === word && !isDisabled)) this.act(word);
  }

  /**
   * The choice is dropped before drawing if its item is gone, for instance after storing the whole
   * stack; a stack that merely shrank stays chosen.
   */
  private after(): void {
    this.ui.hear();
    if (this.chosen && !this.itemOf(this.chosen)) this.chosen = undefined;
    this.redraw();
  }

  /** Keys of its own; the one that opened it closes it. */
  key(code: string): boolean {
    if (code === 'KeyR' && this.other) this.act('takeAll');
    else if (code === 'Delete' && this.chosen) this.throwAway(this.chosen);
    else return false;
    return true;
  }
}
