/*
 * Builds the menus, lets keys and mouse work them, and draws them in a space of 320 × 200.
 * `buildMenu` turns an id into a `Menu` whose items carry closures over `ui`, so a choice acts on
 * the game directly and an adjustable value is read afresh at each drawing. Keys and clicks share
 * `choose` and `answer`, and the only thing they change in the menu itself is `selected`. Drawing
 * and mouse both place rows by `menu.top` and `rowHeight`, which keeps a click on the row that is
 * seen.
 */
import { isSpared, namedSlots } from '#kits/games/spared.ts';
import { HUDS, type Options } from './options.ts';
import { text } from './overlay.ts';
import { quitQuestions } from './texts.ts';
import type { UI } from './ui.ts';

interface Item {
  label: string;
  /** What stands beside an adjustable item. */
  value?(): string;
  /**
   * An item that has this is adjusted, never run: `choose` looks for `step` before `act`.
   */
  step?(direction: 1 | -1): void;
  act?(): void;
}

/**
 * A menu is shown and worked as a question first, then as a page, and only then as rows, so the
 * items of the first two are never reached.
 */
export interface Menu {
  id: string;
  title?: string;
  items: Item[];
  selected: number;
  /** Where its first row stands. */
  top: number;
  /** A question: yes runs it. */
  question?: { words: string; yes(): void };
  /** A page to read. */
  page?: string;
}

/** Under the name of the game, or without it. */
const [TOP, TOP_IN_PLAY] = [74, 58];
/** More than ten rows end above the bar, too. */
const TOP_OF_MANY = 34;
const LEFT = 52;
const VALUES = 220;

/** Long menus stand closer, and end above the bar as long as they can be read. */
const rowHeight = ({ items }: Menu): number => Math.max(10, Math.min(14, 94 / items.length));

/** The keys that open a menu in play, and close it again. */
export const menuOfKey: Readonly<Record<string, string>> = { F1: 'help', F2: 'save', F3: 'load', F4: 'options' };

/** Where the columns of a page begin. */
const COLUMNS = [18, 78, 162, 244];

// ── What the menus hold ──

export function buildMenu(ui: UI, id: string): Menu {
  const { t } = ui;
  const make = (items: Item[], title?: string): Menu => ({
    id,
    items,
    selected: 0,
    title,
    top: ui.game ? TOP_IN_PLAY : TOP,
  });
  const go = (label: string, to: string): Item => ({ label: t(label), act: () => ui.openMenu(to) });
  switch (id) {
    case 'skill':
      return {
        ...make(
          [0, 1, 2, 3, 4].map((skill) => {
            // The start is wrapped in a closure because the hardest skill runs it only after a
            // yes, while the others run it at once.
            const begin = () => ui.bookmark.begin(() => ui.newGame(skill));
            return { label: t(`skill${skill}`), act: () => (skill === 4 ? ui.ask('askSkill4', begin) : begin()) };
          }),
          t('chooseSkill'),
        ),
        selected: 2,
      };
    case 'load':
    case 'save': {
      const slots = Array.from({ length: ui.saves.slots }, (_, slot) => ({
        label: `${slot + 1}. ${ui.nameOfSlot(slot) ?? t('empty')}`,
        // Saving closes the menus only if `saveSlot` reports success; otherwise the list stays
        // open for another try.
        act: () => (id === 'save' ? ui.saveSlot(slot) && ui.closeMenus() : ui.loadSlot(slot)),
      }));
      // Named slots can be loaded but not chosen for saving, and those without a name are left out
      // instead of shown as empty.
      const own = namedSlots.flatMap((slot) => {
        const name = id === 'load' && ui.nameOfSlot(slot);
        return name
          ? [{ label: `${t(isSpared(slot) ? 'sparedSlot' : `${slot}Slot`)}. ${name}`, act: () => ui.loadSlot(slot) }]
          : [];
      });
      // The named slots stand above the numbered ones and shift them: with two of them, quick slot
      // 3 is row 5. A negative `quickSlot` means none, and the first row is taken.
      const selected = ui.quickSlot < 0 ? 0 : own.length + ui.quickSlot;
      const list = { ...make([...own, ...slots], t(id)), selected };
      return list.items.length > 10 ? { ...list, top: TOP_OF_MANY } : list;
    }
    case 'options':
      return make(optionItems(ui), t('options'));
    case 'help':
      return { ...make([]), page: t('helpText') };
    default: {
      const items = [
        ...(ui.game ? [{ label: t('continue'), act: () => ui.closeMenus() }, go('save', 'save')] : []),
        ...(!ui.game && ui.bookmark.isThere ? [{ label: t('continue'), act: () => ui.bookmark.goOn() }] : []),
        ...(ui.game ? [] : [go('new', 'skill')]),
        go('load', 'load'),
        ...(ui.game
          ? [{ label: t('again'), act: () => ui.ask('askAgain', () => ui.bookmark.begin(() => ui.restartLevel())) }]
          : []),
        go('options', 'options'),
        { label: t('keys'), act: () => ui.panels.keys() },
        go('help', 'help'),
        ...(ui.game ? [{ label: t('endgame'), act: () => ui.ask('askEnd', () => ui.endShift()) }] : []),
        ...(ui.canQuit
          ? [
              {
                label: t('quit'),
                // The number is drawn when the item is chosen and runs from 0 to `quitQuestions` -
                // 1, so a text `askQuit…` must exist for each of these.
                act: () => ui.ask(`askQuit${Math.floor(Math.random() * quitQuestions)}`, () => ui.quit()),
              },
            ]
          : []),
      ];
      return make(items, ui.game && t('paused'));
    }
  }
}

function optionItems(ui: UI): Item[] {
  const { t } = ui;
  const change = (part: Partial<Options>) => ui.changeOptions(part);
  const toggle = (name: 'freelook' | 'invert' | 'run' | 'subtitles' | 'crosshair'): Item => ({
    label: t(name),
    value: () => t(ui.options[name] ? 'on' : 'off'),
    // The direction is ignored, so left, right and Enter all flip the value.
    step: () => change({ [name]: !ui.options[name] }),
  });
  const slider = (name: 'sound' | 'music' | 'mouse' | 'gamma', most: number): Item => ({
    label: t(name),
    // Sound at 7 of 10 gives seven full marks and three hollow ones. `repeat` throws on a negative
    // count, so the value has to stay within 0 and `most`, as `step` keeps it.
    value: () => '▮'.repeat(ui.options[name]) + '▯'.repeat(most - ui.options[name]),
    step: (direction) => change({ [name]: Math.max(0, Math.min(most, ui.options[name] + direction)) }),
  });
  return [
    slider('sound', 10),
    slider('music', 10),
    slider('mouse', 10),
    toggle('invert'),
    slider('gamma', 5),
    {
      label: t('detail'),
      value: () => t(ui.options.detail ? 'detailHigh' : 'detailLow'),
      step: () => change({ detail: !ui.options.detail }),
    },
    {
      label: t('hud'),
      value: () => t(`hud${ui.options.hud}`),
      // Adding the length keeps the remainder from going negative: a step back from the first
      // entry lands on the last.
      step: (direction) =>
        change({ hud: HUDS[(HUDS.indexOf(ui.options.hud) + direction + HUDS.length) % HUDS.length]! }),
    },
    toggle('freelook'),
    toggle('run'),
    toggle('subtitles'),
    toggle('crosshair'),
  ];
}

// ── Keys and mouse ──

export function menuKey(ui: UI, menu: Menu, code: string): void {
  const { audio } = ui;
  if (menu.question) {
    // Every key but these counts as no, so a stray press never confirms.
    answer(ui, menu, ['KeyY', 'KeyL', 'Enter', 'NumpadEnter', 'Pad0'].includes(code));
    return;
  }
  // The key that opened a menu closes it too: F2 leaves `save`, but F4 does nothing there.
  const isBack = ['Backspace', 'Pad1'].includes(code) || ui.input.isPause(code) || menuOfKey[code] === menu.id;
  if (menu.page !== undefined || isBack) {
    ui.backMenu();
    return;
  }
  if (code === 'F1') {
    ui.openMenu('help');
    return;
  }
  const { items } = menu;
  const item = items[menu.selected];
  const move = { ArrowUp: -1, ArrowDown: 1, KeyW: -1, KeyS: 1, PadUp: -1, PadDown: 1 }[code];
  const step = ({ ArrowLeft: -1, ArrowRight: 1, KeyA: -1, KeyD: 1, PadLeft: -1, PadRight: 1 } as const)[code as 'KeyA'];
  if (move) {
    // Wraps at both ends: with five rows, up from row 0 gives (0 - 1 + 5) % 5 = 4. It needs at
    // least one item, which holds because the menu without any is a page and has returned above.
    menu.selected = (menu.selected + move + items.length) % items.length;
    audio.play('stnmov', 0.6);
  } else if (step && item?.step) {
    item.step(step);
    audio.play('stnmov', 0.6);
  } else if (['Enter', 'NumpadEnter', 'Space', 'KeyE', 'Pad0'].includes(code)) choose(ui, item);
}

function choose(ui: UI, item: Item | undefined): void {
  if (item?.step) {
    // Enter counts as a step up: a slider at its top stays there, and a switch flips.
    item.step(1);
    ui.audio.play('stnmov', 0.6);
  } else if (item?.act) {
    ui.audio.play('pistol', 0.7);
    item.act();
  }
}

function answer(ui: UI, { question }: Menu, isYes: boolean): void {
  // The question is put away first, since `yes` may open or close menus itself and going back
  // afterwards would undo that.
  ui.backMenu();
  if (isYes) question?.yes();
}

export function menuItemAt(menu: Menu, x: number, y: number): number {
  // With the eleven options in play, rows are 10 high from 58 on, so y = 81 gives 2.3 and thus row
  // 2, the mouse slider. Outside the rows the result is -1, for which the caller finds no item.
  const row = Math.floor((y - menu.top) / rowHeight(menu));
  return x >= LEFT - 20 && x < 310 && row >= 0 && row < menu.items.length ? row : -1;
}

/** A press of the mouse at a point of the 320 × 200 space. */
export function menuClick(ui: UI, menu: Menu, button: number, x: number, y: number): void {
  if (menu.question) {
    answer(ui, menu, button === 0);
    return;
  }
  if (menu.page !== undefined) {
    ui.backMenu();
    return;
  }
  if (button === 2) {
    // The right button goes back one menu. With none beneath, it closes the last one only in play;
    // in other states that menu stays.
    if (ui.menuStack.length > 0) ui.backMenu();
    else if (ui.state === 'play') ui.closeMenus();
    return;
  }
  const row = menuItemAt(menu, x, y);
  const item = menu.items[row];
  if (!item) return;
  menu.selected = row;
  if (item.step) {
    // The values begin at 220, so a click on the label lowers and one on the value raises.
    item.step(x < 200 ? -1 : 1);
    ui.audio.play('stnmov', 0.6);
  } else choose(ui, item);
}

// ── Drawing ──

export function drawMenu(pen: CanvasRenderingContext2D, ui: UI, menu: Menu, milliseconds: number): void {
  pen.fillStyle = ui.state === 'title' ? 'rgba(8, 0, 0, 0.45)' : 'rgba(8, 0, 0, 0.62)';
  pen.fillRect(0, 0, 320, 200);
  if (menu.question) {
    const rows = menu.question.words.split('\n');
    rows.forEach((row, at) => {
      text(pen, row, 160, 80 + at * 13, { size: 11, colour: 'red', align: 'center' });
    });
    text(pen, ui.t('yesno'), 160, 92 + rows.length * 13, { size: 7, colour: '#c0a080', align: 'center' });
    return;
  }
  if (menu.page !== undefined) {
    // A second coat over the first, for long text needs a darker ground: in play two layers of
    // 0.62 cover about 0.86 of the view.
    pen.fillRect(0, 0, 320, 200);
    menu.page.split('\n').forEach((row, at) => {
      row.split('\t').forEach((words, column) => {
        text(pen, words, COLUMNS[column]!, 22 + at * 12.5, { size: 7.6, colour: column % 2 ? '#c0a080' : '#e8c890' });
      });
    });
    return;
  }
  if (menu.title) text(pen, menu.title, 160, menu.top - 20, { size: 13, colour: 'red', align: 'center' });
  const height = rowHeight(menu);
  // Letters shrink with the rows so that they don't touch: 14 high gives the full 11, 10 high
  // gives 8.1.
  const size = Math.min(11, height * 0.81);
  menu.items.forEach(({ label, value }, at) => {
    const isChosen = at === menu.selected;
    const y = menu.top + at * height;
    text(pen, label, LEFT, y, { size, colour: isChosen ? '#ffd080' : 'red' });
    if (value) text(pen, value(), VALUES, y, { size: size - 1, colour: isChosen ? '#ffd080' : '#c08060' });
    if (isChosen) drawSkull(pen, LEFT - 14, y + size / 2 - 0.5, milliseconds);
  });
}

/** The cursor: it cannot keep its jaw shut. */
function drawSkull(pen: CanvasRenderingContext2D, x: number, y: number, milliseconds: number): void {
  // Switches between 0 and 1 every quarter of a second, and both the drop of the jaw and the glow
  // of the eyes follow it.
  const gape = Math.floor(milliseconds / 250) % 2;
  pen.fillStyle = '#e8dcc0';
  pen.beginPath();
  pen.ellipse(x, y - 1, 4.6, 4.2, 0, 0, Math.PI * 2);
  pen.fill();
  pen.fillRect(x - 2.4, y + 1.5 + gape, 4.8, 2.4);
  pen.fillStyle = gape ? '#ff3010' : '#300000';
  pen.fillRect(x - 3, y - 1.6, 2, 2);
  pen.fillRect(x + 1, y - 1.6, 2, 2);
}
