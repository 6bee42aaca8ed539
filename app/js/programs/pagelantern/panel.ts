/*
 * Builds the reader's window around a small state: the writing, its text in the current language,
 * the page, the zoom and the query in the field. Controls change that state and then redraw. A new
 * page, document or query goes through `showPages`, which refreshes the contents and ends in
 * `showPage`; a new zoom needs `showPage` alone. The sheet is rebuilt as markup each time, and the
 * current search mark exists only as a class on its elements, so `search` and `findNext` call
 * `showMark` after drawing.
 */
import { keptTicks } from '#shell/ticks.ts';
import './pagelantern.css';
import { createList } from '#shell/controls/create-list.ts';
import { createSelect } from '#shell/controls/create-select.ts';
import { createToolbar } from '#shell/controls/create-toolbar.ts';
import { translatedText } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { menuBar } from '#shell/controls/menu-bar.ts';
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { inLanguage, showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { basic } from './documents/basic.ts';
import { type PagedDocument, readWriting, type Writing } from './documents/document.ts';
import { evening } from './documents/evening.ts';
import { kettle } from './documents/kettle.ts';
import { modem } from './documents/modem.ts';
import { countMarks, highlight, pageSheet } from './page-sheet.ts';
import type { AppPagelantern } from './pagelantern.ts';

/**
 * The documents menu keeps this order, and a new window opens the first one.
 */
const shelf: readonly Writing[] = [evening, basic, modem, kettle];
/**
 * Ascending, because the two ends serve as limits and `stepZoom` moves to a neighbor. 100 has to
 * be here: it is the zoom at the start.
 */
const zooms = [50, 75, 100, 125, 150, 200];
const line: MenuItem = { separator: true };

interface Entry {
  index: number;
  heading: string;
  found: number;
}

/** The reader's window: the contents, the page and the search. */
export class ReaderPanel {
  private readonly app: AppPagelantern;
  private readonly window: WindowRecord;
  private readonly sheet = make('div', 'lantern-desk sunken');
  private readonly field = make('input', 'field lantern-query');
  private readonly result = make('span', 'lantern-result');
  private readonly place = make('div', 'status-pane');
  private readonly name = make('div', 'status-pane lantern-name');
  private readonly toolbar;
  private readonly list;
  private readonly zoomBox;
  private writing = shelf[0]!;
  /**
   * Initializers run in order, so `writing` must stand above. They also run before the
   * constructor's body, so the callbacks given to the controls there find a document and a page.
   */
  private document: PagedDocument = readWriting(this.writing);
  private page = 0;
  private zoom = 100;
  private readonly ticks = keptTicks('pagelantern', { contents: true });

  constructor(app: AppPagelantern, window: WindowRecord) {
    this.app = app;
    this.window = window;
    const { life, body } = window;
    const menus = menuBar({ shortcuts: true, menus: () => this.menus() }, life);
    this.toolbar = createToolbar(
      {
        buttons: [
          { icon: 'tool-open', tooltip: () => t('lantern.documents'), menu: () => this.documentsMenu() },
          {
            icon: 'tool-list',
            tooltip: () => t('lantern.contents'),
            pressed: () => this.ticks.contents,
            action: this.toggleContents,
          },
          { separator: true },
          {
            icon: 'tool-back',
            tooltip: () => t('lantern.previous'),
            disabled: () => this.page === 0,
            action: this.previous,
          },
          { icon: 'tool-forward', tooltip: () => t('lantern.next'), disabled: () => this.isLast, action: this.next },
          { separator: true },
          {
            icon: 'tool-zoom-out',
            tooltip: () => t('lantern.zoomOut'),
            disabled: () => this.zoom <= zooms[0]!,
            action: () => this.stepZoom(-1),
          },
          {
            icon: 'tool-zoom-in',
            tooltip: () => t('lantern.zoomIn'),
            disabled: () => this.zoom >= zooms.at(-1)!,
            action: () => this.stepZoom(1),
          },
        ],
      },
      life,
    );
    this.zoomBox = createSelect(
      {
        name: () => inLanguage(['Масштаб', 'Zoom']),
        items: zooms.map((zoom) => ({ label: `${zoom}%`, value: String(zoom) })),
        value: '100',
        width: 62,
        onChange: (value) => this.setZoom(Number(value)),
      },
      life,
    );
    this.list = createList<Entry>(
      {
        columns: [{ label: '', text: ({ heading, found }) => (found ? `${heading} (${found})` : heading), width: 165 }],
        withoutHeader: true,
        // An empty choice has no entry and does nothing.
        onChoose: ([entry]) => entry && this.go(entry.index),
      },
      life,
    );
    const caption = make('label', 'lantern-find');
    const label = translatedText('lantern.find', life);
    caption.append(label, this.field);
    this.toolbar.element.append(this.zoomBox.element, caption, this.result);
    // Without a tab index a `div` takes no focus, and the keys that turn pages are heard on the
    // sheet.
    this.sheet.tabIndex = 0;
    this.list.element.hidden = !this.ticks.contents;
    body.append(
      make(
        'div',
        'lantern',
        menus.element,
        this.toolbar.element,
        make('div', 'lantern-middle', this.list.element, this.sheet),
        make('div', 'status-bar', this.name, this.place),
      ),
    );
    this.field.addEventListener('input', () => this.search());
    this.field.addEventListener('keydown', (event) => {
      if (event.key === 'Enter') this.findNext();
      // Escape removes the query with its marks and gives the keys back to the sheet.
      if (event.key === 'Escape') {
        this.field.value = '';
        this.search();
        this.sheet.focus();
      }
    });
    this.sheet.addEventListener('keydown', (event) => this.turn(event));
    // The constructor draws the pages nowhere else, so the first page comes from here as well. On
    // a change of language the page number stays.
    showInLanguage(life, () => {
      this.document = readWriting(this.writing);
      this.showPages();
    });
    this.sheet.focus();
  }

  private get query(): string {
    return this.field.value.trim();
  }

  private get isLast(): boolean {
    // With no pages at all this is 0 >= -1, so the document counts as being at its end.
    return this.page >= this.document.pages.length - 1;
  }

  private get entries(): Entry[] {
    // The same `highlight` that draws a page also counts its marks, so the number beside a heading
    // agrees with the sheet.
    return this.document.pages.map(({ heading, bodyHtml }, index) => ({
      index,
      heading: `${index + 1}. ${heading}`,
      found: this.query.length < 2 ? 0 : countMarks(highlight(bodyHtml, this.query)),
    }));
  }

  private showPages(): void {
    const entries = this.entries;
    this.list.show(entries);
    this.list.choose(entries.slice(this.page, this.page + 1));
    const found = entries.reduce((sum, entry) => sum + entry.found, 0);
    this.result.textContent = this.query.length < 2 ? '' : found ? t('lantern.found', found) : t('lantern.notFound');
    winManager.setTitle(this.window.id, `${this.document.title} - ${t('lantern.title')}`);
    this.name.textContent = this.document.author;
    this.showPage();
  }

  private showPage(): void {
    this.sheet.innerHTML = pageSheet(this.document, this.page, this.zoom, this.query);
    this.place.textContent = `${t('lantern.page')}${this.page + 1} / ${this.document.pages.length}`;
    this.zoomBox.value = String(this.zoom);
    this.toolbar.refresh();
  }

  /**
   * The query stays in the field, so the new document is marked at once. The page returns to 0
   * before drawing, since the old number may not exist in a shorter document.
   */
  private read(writing: Writing): void {
    this.writing = writing;
    this.document = readWriting(writing);
    this.page = 0;
    this.showPages();
    this.sheet.scrollTop = 0;
  }

  private go(page: number, atEnd = false): void {
    // Numbers such as -1 or the page count end here, so `previous` and `next` need no check of
    // their own.
    if (page === this.page || !this.document.pages[page]) return;
    this.page = page;
    this.showPages();
    // Set after drawing, because the height is that of the new page. The browser cuts
    // `scrollHeight` down to the lowest position possible.
    this.sheet.scrollTop = atEnd ? this.sheet.scrollHeight : 0;
  }

  private readonly previous = (): void => this.go(this.page - 1);
  private readonly next = (): void => this.go(this.page + 1);

  /** At the edge of a page the keys that scroll turn it. */
  private turn(event: KeyboardEvent): void {
    const { scrollTop, clientHeight, scrollHeight } = this.sheet;
    const isAtTop = scrollTop <= 0;
    // One pixel of slack for fractional positions: 299.5 + 400 counts as the bottom of 700.
    const isAtBottom = scrollTop + clientHeight >= scrollHeight - 1;
    // Away from an edge the scrolling keys are not in the table, and the browser scrolls as usual;
    // spreading `false` adds nothing. A page that fits the window is at both edges. PageUp opens
    // the previous page at its end, so that reading backwards goes on without a jump.
    const acts: Record<string, () => void> = {
      ArrowLeft: this.previous,
      ArrowRight: this.next,
      ...(isAtTop && { PageUp: () => this.go(this.page - 1, true) }),
      ...(isAtBottom && { PageDown: this.next, ' ': this.next }),
    };
    const act = acts[event.key];
    if (!act || event.ctrlKey || event.altKey) return;
    event.preventDefault();
    act();
  }

  private setZoom(zoom: number): void {
    this.zoom = zoom;
    this.showPage();
  }
  private stepZoom(step: number): void {
    // From 100 a step of 1 gives 125. Past either end, index -1 or 6, there is no value and the
    // zoom stays.
    const next = zooms[zooms.indexOf(this.zoom) + step];
    if (next) this.setZoom(next);
  }

  private readonly toggleContents = (): void => {
    this.ticks.contents = !this.ticks.contents;
    this.list.element.hidden = !this.ticks.contents;
    this.toolbar.refresh();
  };

  // ── Searching ──

  private search(): void {
    this.showPages();
    // A page that has the words is kept and its first mark chosen; otherwise the search moves on
    // to another page.
    if (this.query.length >= 2 && !this.sheet.querySelector('mark')) this.findNext();
    else this.showMark(0);
  }

  /** The next place on the page where the words stand, and after the last one the next page that has them. */
  private readonly findNext = (): void => {
    // Read before `go`, which replaces the sheet and the marks in it.
    const { entries, page, marks } = this;
    // With no current mark this is -1, so at + 1 is the first one.
    const at = marks.findIndex((mark) => mark.classList.contains('is-current'));
    if (marks[at + 1]) {
      this.showMark(at + 1);
      return;
    }
    // The pages after this one come first, then those from the start up to this one. From the
    // second of four pages the order of indexes is 2, 3, 0, 1.
    const found = [...entries.slice(page + 1), ...entries.slice(0, page + 1)].find((entry) => entry.found > 0);
    if (!found) return;
    // If this is the only page with the words, `go` returns at once and the search starts again at
    // its first mark.
    this.go(found.index);
    this.showMark(0);
  };

  private get marks(): HTMLElement[] {
    return [...this.sheet.querySelectorAll('mark')];
  }
  private showMark(index: number): void {
    // Clears the old mark while setting the new one, so at most one is current. An index without a
    // mark only clears.
    for (const [at, mark] of this.marks.entries()) mark.classList.toggle('is-current', at === index);
    this.marks[index]?.scrollIntoView({ block: 'center' });
  }

  private documentsMenu(): MenuItem[] {
    return shelf.map((writing) => ({
      label: inLanguage(writing.title),
      icon: writing.icon,
      checked: writing === this.writing && 'dot',
      action: () => this.read(writing),
    }));
  }

  /**
   * Called anew through the function given to `menuBar`, so ticks and disabled items follow the
   * state at that moment.
   */
  private menus() {
    const lastPage = this.document.pages.length - 1;
    return [
      {
        label: t('menu.file'),
        items: () => [
          ...this.documentsMenu(),
          line,
          { label: t('menu.exit'), action: () => winManager.closeWindow(this.window.id) },
        ],
      },
      {
        label: t('menu.edit'),
        items: () => [
          { label: t('lantern.findMenu'), shortcut: 'Ctrl+F', action: () => this.field.select() },
          { label: t('lantern.findNext'), shortcut: 'F3', disabled: this.query.length < 2, action: this.findNext },
        ],
      },
      {
        label: t('menu.view'),
        items: () => [
          { label: t('lantern.first'), disabled: this.page === 0, action: () => this.go(0) },
          { label: t('lantern.previous'), shortcut: 'Left', disabled: this.page === 0, action: this.previous },
          { label: t('lantern.next'), shortcut: 'Right', disabled: this.isLast, action: this.next },
          { label: t('lantern.last'), disabled: this.isLast, action: () => this.go(lastPage) },
          line,
          { label: t('lantern.zoomIn'), shortcut: 'Ctrl++', action: () => this.stepZoom(1) },
          { label: t('lantern.zoomOut'), shortcut: 'Ctrl+-', action: () => this.stepZoom(-1) },
          { label: t('lantern.actualSize'), shortcut: 'Ctrl+0', action: () => this.setZoom(100) },
          line,
          { label: t('lantern.contents'), checked: this.ticks.contents, action: this.toggleContents },
        ],
      },
      { label: t('menu.help'), items: () => [{ label: t('menu.about'), action: () => this.app.about() }] },
    ];
  }
}
