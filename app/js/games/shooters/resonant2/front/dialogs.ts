// The game's own small windows: new game, saves, options, and papers that one finds.
import { settingRows } from '#kits/games/setting-rows.ts';
import type { Line } from '#kits/games/words.ts';
import { escape } from '#lib/escape.ts';
import { make } from '#lib/make.ts';
import { chapters } from '../maps/index.ts';
import { keyOf, type SlotRecord, slotOf } from './saves.ts';
import type { UI } from './ui.ts';

/**
 * A skill is stored as its position in this list: newDialog puts the index into data-skill and
 * hands it to chooseSkill. Reordering the list would change what an already stored number means; a
 * fresh profile holds 1, 'As it is'.
 */
const skills: readonly Line[] = [
  ['Вполголоса (легко)', 'Under your breath (easy)'],
  ['Как есть', 'As it is'],
  ['Без света (тяжело)', 'Lights out (hard)'],
];
const aside: Line = ['Отложено', 'Set aside'];
/**
 * Names only for the keys that need one. slotRow shows a key that is missing here as it stands, so
 * a new kind of slot still gets a readable row.
 */
const slotNames: Readonly<Record<string, Line>> = {
  auto: ['Автосохранение', 'Autosave'],
  quick: 'F5',
  spared1: aside,
  spared2: aside,
  spared3: aside,
};

/**
 * The list windows share one pattern: rows are built as markup with the choice in a data
 * attribute, and a single click listener on the returned body reads it back. Whatever goes into
 * the attribute comes out as a string and has to be turned back into a number or slot.
 */
export class Dialogs {
  private readonly ui: UI;

  constructor(ui: UI) {
    this.ui = ui;
  }

  /** One window over the game. The title is text; whoever writes the markup escapes what stands in it. */
  openDialog(title: string, html: string, width = 520): HTMLElement {
    const body = make('div', 'resonant2-win-body');
    body.innerHTML = html;
    const close = make('button', 'resonant2-x', '×');
    close.type = 'button';
    close.addEventListener('click', () => this.ui.panels.back());
    const bar = make('div', 'resonant2-win-title', make('span', '', title), close);
    const frame = make('div', 'resonant2-win', bar, body);
    // The smaller of the two wins: at the default 520, a view 400 pixels wide gives a window of
    // 368.
    frame.style.width = `min(${width}px, 92vw)`;
    // Opened before the focus call below, since focus() does nothing on an element outside the
    // document. The selector there asks for a button in a list item, so in the new game window it
    // passes over the skill buttons and takes the first chapter.
    this.ui.panels.open({ className: 'resonant2-dialog', body: () => frame });
    body.querySelector<HTMLElement>('li button')?.focus(); // What one came for: a chapter, a save.
    return body;
  }

  newDialog(): void {
    const say = (line: Line) => escape(this.ui.words.say(line));
    // The index is attached before filtering, so each row keeps its place in the full list. With
    // chapters 0 and 3 reached, the rows read "1." and "4." and the second one starts chapter 3.
    const rows = chapters
      .map(({ title }, index) => ({ title, index }))
      .filter(({ index }) => this.ui.progress.hasReached(index))
      .map(
        ({ title, index }) =>
          `<li><button type="button" data-chapter="${index}"><span>${index + 1}. ${say(title)}</span></button></li>`,
      );
    const levels = skills.map(
      (name, index) =>
        `<button type="button" data-skill="${index}" aria-pressed="${index === this.ui.progress.skill}">${say(name)}</button>`,
    );
    const body = this.openDialog(
      this.ui.words.say(['Новая игра', 'New game']),
      `<div class="resonant2-skill">${levels.join('')}</div><ul>${rows.join('')}</ul>`,
    );
    // A click often lands on the span inside a button, hence closest(). A click between buttons
    // finds none, both values stay undefined and nothing happens.
    body.addEventListener('click', ({ target }) => {
      const button = (target as Element).closest('button');
      const { chapter, skill } = button?.dataset ?? {};
      // Choosing a skill stores it at once and leaves the window open, so it is already set when a
      // chapter is clicked afterwards.
      if (skill !== undefined) {
        this.ui.progress.chooseSkill(Number(skill));
        // The buttons are not built again, so the pressed state is moved by hand: true on the
        // clicked one, false on the rest.
        for (const one of body.querySelectorAll('[data-skill]')) one.ariaPressed = `${one === button}`;
      } else if (chapter !== undefined) this.ui.newGame(Number(chapter));
    });
  }

  /** Names of slots and all that is stored are text, not markup. */
  private slotRow(slot: string, record: SlotRecord | undefined): string {
    const name = this.ui.words.say(slotNames[slot] ?? slot);
    // A record whose chapter number is no longer in the list still gets a title, the name of its
    // map.
    const title = record
      ? this.ui.words.say(chapters[record.chapter]?.title ?? record.map)
      : this.ui.words.say(['Пусто', 'Empty']);
    const when = record
      ? new Date(record.when).toLocaleString(this.ui.words.language, { dateStyle: 'short', timeStyle: 'short' })
      : '';
    return `<li><button type="button" data-slot="${escape(slot)}"><span>${escape(name)}. ${escape(title)}</span><small>${escape(when)}</small></button></li>`;
  }

  loadDialog(): void {
    const { records } = this.ui.saves;
    // Only slots that hold something are listed, so 'Empty' does not occur here. The keys sort as
    // plain strings: 'auto', then 'quick', then 'spared1'.
    const slots = Object.keys(records).sort();
    const rows = slots.map((slot) => this.slotRow(slot, records[slot]));
    const body = this.openDialog(this.ui.words.say(['Загрузить', 'Load']), `<ul>${rows.join('')}</ul>`);
    body.addEventListener('click', ({ target }) => {
      const slot = (target as Element).closest('button')?.dataset.slot;
      if (slot !== undefined) this.ui.bookmark.goOn(slotOf(slot));
    });
  }

  saveDialog(): void {
    const { records, slots } = this.ui.saves;
    // Unlike loading, this goes through the numbered places from 0 to slots - 1, filled or not;
    // one without a record shows as 'Empty' and can be chosen too.
    const rows = Array.from({ length: slots }, (_, slot) => this.slotRow(keyOf(slot), records[keyOf(slot)]));
    const body = this.openDialog(this.ui.words.say(['Сохранить', 'Save']), `<ul>${rows.join('')}</ul>`);
    body.addEventListener('click', ({ target }) => {
      const slot = (target as Element).closest('button')?.dataset.slot;
      // Whether the place is taken decides if saveTo asks first. Nothing waits for the promise
      // here, as saveTo reports a failure itself.
      if (slot !== undefined) void this.saveTo(slot, records[slot] !== undefined);
    });
  }

  /** One Enter too many must not cost an older record. */
  private async saveTo(slot: string, isTaken: boolean): Promise<void> {
    const { panels } = this.ui;
    const question: Line = ['Записать поверх прежней?', 'Save over the older record?'];
    // A free place skips the question. A refusal returns before anything is written or closed, so
    // the list stays open for another choice.
    if (isTaken && !(await panels.question(question, { enter: 1 }))) return;
    const isKept = this.ui.saveTo(slot);
    // The list is left whether or not the save worked, and before the failure message opens, so
    // that back() is not called on the message.
    panels.back();
    if (!isKept) void panels.message(['Ошибка сохранения', 'Saving failed']);
  }

  optionsDialog(): void {
    // The three helpers make rows tied to ui.settings by the key given first, so these keys must
    // match the names of the settings. applyVideo is handed over as the callback for changes.
    const { level, flag, choice } = settingRows(this.ui.settings, () => this.ui.applyVideo());
    const tenths = { from: 0, to: 1, step: 0.1 };
    this.ui.panels.options(
      ['Настройки', 'Options'],
      [
        level('vol', ['Звук', 'Sound'], tenths),
        level('music', ['Музыка', 'Music'], tenths),
        level('mouse', ['Скорость мыши', 'Mouse speed']),
        flag('inverts', ['Мышь наоборот', 'Invert the mouse']),
        level('bright', ['Яркость', 'Brightness'], { from: 0.7, to: 1.5, step: 0.05 }),
        choice('renderer', ['Рисует', 'Drawn by'], {
          card: ['Ускоритель', 'Accelerator'],
          software: ['Процессор', 'Processor'],
        }),
        choice('res', ['Строк в картинке', 'Lines of the picture'], {
          '240': '240',
          '360': '360',
          '480': '480',
          '600': '600',
          '768': '768',
          full: ['Все', 'All'],
        }),
        flag('dither', ['16 бит', '16 bits']),
        level('fov', ['Угол зрения', 'Field of view'], { from: 60, to: 95 }),
        level('draw', ['Дальность', 'Distance'], { from: 0.5, to: 1.6, step: 0.1 }),
        flag('voices', ['Голоса', 'Voices']),
      ],
    );
  }

  /**
   * Each line becomes a paragraph of its own. The lines go through make() as text and not through
   * innerHTML, so callers need not escape them as they must for openDialog.
   */
  read(text: readonly Line[]): void {
    this.ui.panels.open({
      className: 'resonant2-page',
      key: 'use',
      body: () => make('div', '', ...text.map((line) => make('p', '', this.ui.words.say(line)))),
      actions: [{ label: ['Закрыть', 'Close'], act: () => {} }],
    });
  }
}
