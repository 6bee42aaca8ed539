import { cleanMarkup } from '#lib/clean-markup.ts';
import { dataAddress } from '#lib/data-address.ts';
import type { Lifetime } from '#lib/lifetime.ts';
import { make, showName } from '#shell/controls/make.ts';
import { inLanguage } from '#shell/texts.ts';
import { straightenBlocks } from './blocks.ts';
import { PageHistory } from './history.ts';
import { placesOf, rangeAt } from './places.ts';
import { familyOf } from './tables.ts';
import { emptyParagraph, pastedText, plainText } from './to-markup.ts';

/** While the toolbar or a dialog has the focus, the selection of a page is still to be seen. */
const kept = new Highlight();
CSS.highlights.set('quilldesk-selection', kept);

const paragraphs = 'p, li, h1, h2, h3, h4, h5, h6, blockquote';

/** The seven sizes that markup had before style sheets, in points. */
const oldSizes = [8, 8, 10, 12, 14, 18, 24, 36];

export interface Look {
  font: string;
  /** In points. */
  size: number;
  colour: string;
}

export type PageCommand =
  | 'bold'
  | 'italic'
  | 'underline'
  | 'justifyLeft'
  | 'justifyCenter'
  | 'justifyRight'
  | 'insertUnorderedList'
  | 'cut'
  | 'copy'
  | 'delete'
  | 'selectAll';

/** The page that is written on: its selection, looks and versions. */
export class Page {
  readonly element = make('div', 'quilldesk-page');
  private readonly onChange: () => void;
  private selected: Range | undefined;
  private marked: Range | undefined;
  private history = new PageHistory({ markup: '', selection: undefined });
  /** The size chosen while nothing was selected: it holds for what is typed next. */
  private nextSize: number | undefined;
  /** Markup last copied here, for when the browser keeps its clipboard to itself. */
  private static copied = '';

  /** `onChange` is called after each change of the text or the selection. */
  constructor(onChange: () => void, life: Lifetime) {
    this.onChange = onChange;
    const { element } = this;
    const { signal } = life;
    element.contentEditable = 'true';
    Object.assign(element, { role: 'textbox', ariaMultiLine: 'true' });
    showName(element, () => inLanguage(['Текст', 'Text']), life);
    element.spellcheck = false;
    element.addEventListener('input', (event) => this.noteInput(event as InputEvent), { signal });
    element.addEventListener('paste', (event) => this.takePasted(event), { signal });
    element.addEventListener('focus', () => this.takeFocus(), { signal });
    element.addEventListener('blur', () => this.mark(), { signal });
    element.addEventListener('copy', (event) => this.copy(event), { signal });
    element.addEventListener('cut', (event) => this.copy(event) && this.run('delete'), { signal });
    document.addEventListener('selectionchange', () => this.remember() && this.onChange(), { signal });
    life.onEnd(() => this.unmark());
  }

  get markup(): string {
    return this.element.innerHTML;
  }

  /** Whether a text without any looks says all that is here. */
  get isPlain(): boolean {
    return !this.element.querySelector(':not(p, br), [style], [align]');
  }

  /** Another document: what was done to the last one cannot be undone here. */
  show(markup: string): void {
    this.selected = undefined;
    this.element.innerHTML = markup;
    straightenBlocks(this.element);
    this.modernise();
    this.history = new PageHistory({ markup: this.markup, selection: undefined });
    this.onChange();
  }

  // ── Selection ──

  /** Takes what is selected in the page now; answers whether anything is. */
  remember(): boolean {
    const selection = getSelection();
    const range = selection?.rangeCount ? selection.getRangeAt(0) : undefined;
    if (!range || !this.element.contains(range.commonAncestorContainer)) return false;
    this.selected = range.cloneRange();
    return true;
  }

  private mark(): void {
    this.unmark();
    this.marked = this.selected;
    if (this.marked) kept.add(this.marked);
  }

  private unmark(): void {
    if (this.marked) kept.delete(this.marked);
    this.marked = undefined;
  }

  /** After a dialog or another window, the browser would put the caret at the beginning. */
  private takeFocus(): void {
    const { selected } = this;
    this.unmark();
    if (selected && this.element.contains(selected.commonAncestorContainer)) this.select(selected);
  }

  /** Gives the focus back to the page, and to the page what was selected in it. */
  focus(): void {
    if (document.activeElement === this.element && this.remember()) return;
    this.element.focus({ preventScroll: true });
    this.takeFocus();
  }

  private select(range: Range): void {
    this.selected = range;
    const selection = getSelection();
    selection?.removeAllRanges();
    selection?.addRange(range);
  }

  get hasSelection(): boolean {
    return this.selected !== undefined && !this.selected.collapsed;
  }

  /** The one in which the selection begins. */
  get paragraph(): HTMLElement | undefined {
    const at = this.selected?.startContainer;
    const found = (at instanceof Element ? at : at?.parentElement)?.closest<HTMLElement>(paragraphs);
    return found && this.element.contains(found) ? found : this.selectedParagraphs[0];
  }

  get selectedParagraphs(): HTMLElement[] {
    const { selected } = this;
    if (!selected) return [];
    const all = this.element.querySelectorAll<HTMLElement>(paragraphs);
    return [...all].filter((paragraph) => selected.intersectsNode(paragraph));
  }

  // ── Looks ──

  get look(): Look {
    const at = this.selected?.startContainer ?? this.element;
    const holder = (at instanceof Element ? at : at.parentElement) ?? this.element;
    const { fontFamily, fontSize, color } = getComputedStyle(this.element.contains(holder) ? holder : this.element);
    const [font = ''] = fontFamily.split(',');
    return {
      font: font.replace(/["']/g, '').trim(),
      size: Math.round(Number.parseFloat(fontSize) * 0.75),
      colour: color,
    };
  }

  isOn(command: PageCommand): boolean {
    return document.activeElement === this.element && document.queryCommandState(command);
  }

  run(command: PageCommand): void {
    this.act(() => document.execCommand(command));
  }

  setFont(font: string): void {
    this.styled('fontName', familyOf(font));
  }

  setColour(colour: string): void {
    this.styled('foreColor', colour);
  }

  private styled(command: 'fontName' | 'foreColor', value: string): void {
    this.act(() => {
      document.execCommand('styleWithCSS', false, 'true');
      document.execCommand(command, false, value);
      document.execCommand('styleWithCSS', false, 'false');
    });
  }

  /** The browser knows seven sizes only. Its largest one marks the runs, which then get the size in points. */
  setSize(points: number): void {
    this.nextSize = points;
    this.act(() => {
      document.execCommand('styleWithCSS', false, 'false');
      document.execCommand('fontSize', false, '7');
      this.modernise(points);
    });
  }

  /** Browsers and files from elsewhere name fonts in the old way. */
  private modernise(points?: number): void {
    const fonts = this.element.querySelectorAll('font');
    if (fonts.length === 0) return;
    this.keepSelection(() => {
      for (const font of fonts) modern(font, points);
    });
  }

  /** Runs a change that puts other elements in the same places. */
  private keepSelection(change: () => void): void {
    this.remember();
    const places = this.selected && placesOf(this.element, this.selected);
    change();
    if (places) this.select(rangeAt(this.element, places));
  }

  setIndent(change: (style: CSSStyleDeclaration) => void): void {
    for (const paragraph of this.selectedParagraphs) change(paragraph.style);
    this.noteChange();
  }

  // ── Changes ──

  private act(change: () => void): void {
    this.focus();
    change();
    this.noteChange();
  }

  private noteInput({ inputType }: InputEvent): void {
    this.modernise(this.nextSize);
    const { element } = this;
    if (!element.textContent && !element.querySelector('p, li, img, table')) {
      element.innerHTML = emptyParagraph;
      getSelection()?.collapse(element.firstChild, 0);
    }
    this.noteChange(inputType === 'insertText' ? performance.now() : undefined);
  }

  private noteChange(moment?: number): void {
    straightenBlocks(this.element);
    this.remember();
    const selection = this.selected && placesOf(this.element, this.selected);
    this.history.note({ markup: this.markup, selection }, moment);
    this.onChange();
  }

  get canUndo(): boolean {
    return this.history.canUndo;
  }
  get canRedo(): boolean {
    return this.history.canRedo;
  }

  undo(): void {
    this.restore(this.history.undo());
  }
  redo(): void {
    this.restore(this.history.redo());
  }

  private restore(version: ReturnType<PageHistory['undo']>): void {
    if (!version) return;
    this.unmark();
    this.element.innerHTML = version.markup;
    this.element.focus({ preventScroll: true });
    if (version.selection) this.select(rangeAt(this.element, version.selection));
    this.onChange();
  }

  // ── Clipboard ──

  /** The browser would write out every style that the text has here. */
  private copy(event: ClipboardEvent): boolean {
    if (!this.remember() || !this.selected || this.selected.collapsed) return false;
    Page.copied = markupOf(this.selected);
    event.clipboardData?.setData('text/html', Page.copied);
    event.clipboardData?.setData('text/plain', plainText(Page.copied));
    event.preventDefault();
    return true;
  }

  private takePasted(event: ClipboardEvent): void {
    event.preventDefault();
    const { clipboardData } = event;
    const read = (type: string) => clipboardData?.getData(type) ?? '';
    const picture = [...(clipboardData?.files ?? [])].find(({ type }) => type.startsWith('image/'));
    if (picture && !read('text/plain')) void this.insertPicture(picture);
    else this.insertCopied(read('text/html'), read('text/plain'));
  }

  async paste(): Promise<void> {
    try {
      const items = await navigator.clipboard.read();
      const read = async (type: string) => items.find(({ types }) => types.includes(type))?.getType(type);
      const [markup, text, picture] = await Promise.all(['text/html', 'text/plain', 'image/png'].map(read));
      if (picture && !text) await this.insertPicture(picture);
      else this.insertCopied((await markup?.text()) ?? '', (await text?.text()) ?? '');
    } catch {
      this.insert(Page.copied);
    }
  }

  private insertCopied(markup: string, text: string): void {
    this.insert(markup ? cleanMarkup(markup) : pastedText(text));
  }

  async insertPicture(picture: Blob): Promise<void> {
    this.insert(`<img src="${await dataAddress(picture)}">`);
  }

  insertText(text: string): void {
    this.act(() => document.execCommand('insertText', false, text));
  }

  private insert(markup: string): void {
    if (!markup) return;
    this.act(() => {
      document.execCommand('insertHTML', false, markup);
      this.modernise();
    });
  }
}

const runs = 'b, strong, i, em, u, s, sub, sup, span, a';

/** The markup of a range, together with the looks that reach over all of it. */
function markupOf(range: Range): string {
  const holder = document.createElement('div');
  holder.append(range.cloneContents());
  const { commonAncestorContainer: common } = range;
  for (let at = common instanceof Element ? common : common.parentElement; at?.matches(runs); at = at.parentElement) {
    const run = at.cloneNode() as Element;
    run.append(...holder.childNodes);
    holder.append(run);
  }
  return holder.innerHTML;
}

function modern(font: Element, points?: number): void {
  const run = document.createElement('span');
  const [face, size, colour] = ['face', 'size', 'color'].map((name) => font.getAttribute(name));
  run.style.cssText = font.getAttribute('style') ?? '';
  if (face) run.style.fontFamily = face;
  if (colour) run.style.color = colour;
  if (size) run.style.fontSize = `${(size === '7' && points) || oldSizes[Number(size)] || 12}pt`;
  run.append(...font.childNodes);
  font.replaceWith(run);
}
