import './blightrun.css';
import { escape } from '#lib/escape.ts';
import { make } from '#lib/make.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { soundSys } from '#shell/sound.ts';
import { i18n, inLanguage, showInLanguage, type TextPair } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { answerTo } from './story/answers.ts';
import { endings, kinds } from './story/endings.ts';
import { type Flags, freshFlags, freshState } from './story/flags.ts';
import { heroName } from './story/markup.ts';
import { englishNodes, nodes } from './story/nodes.ts';
import { arts, artTitles, frame, inEnglishLetters } from './story/pictures.ts';
import { fits, type StoryNode } from './story/scenes.ts';
import { t } from './texts.ts';
import { TypedBlock } from './typed-block.ts';

const id = 'app_blightrun';
const keys = {
  prefs: 'orvane_blightrun_prefs',
  checkpoint: 'orvane_blightrun_checkpoint',
  /** Where somebody was when the window was closed. */
  place: 'orvane_blightrun_place',
  endings: 'orvane_blightrun_endings',
};
const palettes = ['green', 'amber', 'ash', 'paper'];
const mostBlocks = 160;
/** After so many milliseconds without an answer somebody asks. */
const patience = 90_000;

const cues = {
  geiger: 'playGeiger',
  pda: 'playPDABeep',
  guitar: 'playBlightrunGuitar',
  drone: 'playZoneDrone',
  blowout: 'playBlowout',
  gunshot: 'playGunshot',
  click: 'playClick',
} as const;
export type CueKind = keyof typeof cues;
export const isCue = (name: string): name is CueKind => Object.hasOwn(cues, name);

interface Item {
  /** Markup. */
  text: string;
  tag?: string | undefined;
  /** The choices stay after this one. */
  keep?: boolean;
  run(): void;
}
interface Menu {
  items: readonly Item[];
  element: HTMLElement;
}
interface Checkpoint {
  node: string;
  flags: Partial<Flags>;
  told: readonly string[];
  moves: number;
}

/** The keys at the bottom, and those of the keyboard that do the same. */
const commands = [
  ['F1', 'help', ['Помощь', 'Help']],
  ['F2', 'restart', ['Заново', 'Restart']],
  ['F3', 'load', ['Точка', 'Back']],
  ['F4', 'codex', ['Концовки', 'Endings']],
  ['F6', 'goal', ['Цель', 'Goal']],
  ['F7', 'typing', ['Печать', 'Typing']],
  ['F8', 'sound', ['Звук', 'Sound']],
  ['F9', 'crt', ['ЭЛТ', 'CRT']],
  ['F10', 'pal', ['Цвет', 'Colour']],
] as const;
type Command = (typeof commands)[number][1];

const say = (text: TextPair, ...values: readonly (string | number)[]): string =>
  values.reduce<string>((said, value, at) => said.replace(`{${at}}`, `${value}`), inLanguage(text));
const story = () => (i18n.currentLang === 'en' ? englishNodes : nodes);

const markup = `
  <div class="bln-status"><span></span><span></span><span></span></div>
  <div class="bln-screen">
    <div class="bln-log" aria-live="polite"></div>
    <label class="bln-line">&gt; <span class="bln-typed"></span><span class="bln-cursor"></span>
      <input class="bln-input" maxlength="60" autocomplete="off" spellcheck="false">
    </label>
  </div>
  <div class="bln-keys">${commands
    .map(([key, command]) => `<button class="bln-key" data-cmd="${command}"><b>${key}</b><span></span></button>`)
    .join('')}</div>`;

/** A story that types itself into a window, and waits for a number. */
export class AppBlightrun {
  win: WindowRecord | undefined;
  root = make('div', 'blightrun-app');
  screen = this.root;
  log = this.root;
  input = make('input');
  typed = this.root;
  prefs = { pal: 'green', crt: true, typing: true, sound: true };
  state = freshState();
  nodeId: string | undefined;
  moves = 0;
  menu: Menu | undefined;
  typing: TypedBlock | undefined;
  lastArt: string | undefined;
  readonly discovered = new Set<string>();
  private forgetQuestion = () => {};
  /** What the disk had no room for, by its key: the open window remembers it. */
  private readonly unwritten = new Map<string, Checkpoint>();

  // ── The window ──

  open(): void {
    if (winManager.hasWindow(id)) {
      winManager.createWindow({ id });
      return;
    }
    this.root = make('div', 'blightrun-app');
    this.root.innerHTML = markup;
    const find = <Found extends HTMLElement>(name: string) => this.root.querySelector<Found>(`.bln-${name}`)!;
    [this.screen, this.log, this.typed, this.input] = [find('screen'), find('log'), find('typed'), find('input')];
    this.win = winManager.createWindow({
      id,
      title: inLanguage(t.window),
      icon: 'blightrun',
      width: 700,
      height: Math.min(672, innerHeight - 60), // A picture, what is told, and the answers.
      minWidth: 420,
      minHeight: 320,
      resizable: true,
      content: this.root,
      onClose: () => this.close(),
    });
    this.prefs = readStored(keys.prefs, this.prefs);
    for (const found of readStored<{ found: string[] }>(keys.endings, { found: [] }).found) this.discovered.add(found);
    this.bindEvents(this.win.life.signal);
    this.applyPrefs();
    this.speak();
    this.showTitle();
    let language = i18n.currentLang;
    showInLanguage(this.win.life, () => {
      if (language === i18n.currentLang) return;
      language = i18n.currentLang;
      this.speak();
      this.retell();
    });
    this.beep('pda');
    this.input.focus({ preventScroll: true });
  }

  /** What stands around the story. */
  private speak(): void {
    winManager.setTitle(id, inLanguage(t.window));
    this.input.setAttribute('aria-label', inLanguage(t.answer));
    for (const [, command, label] of commands)
      this.root.querySelector(`[data-cmd=${command}] span`)!.textContent = inLanguage(label);
  }

  /** The same place once more, in the language in which the machine speaks now. */
  private retell(): void {
    this.typing?.stop();
    this.typing = undefined;
    this.menu = undefined;
    this.log.replaceChildren();
    if (this.nodeId) this.renderNode(this.nodeId, { fresh: true });
    else this.showTitle();
  }

  private close(): void {
    this.typing?.stop();
    this.forgetQuestion();
    this.typing = undefined;
    this.menu = undefined;
    this.win = undefined;
  }

  private bindEvents(signal: AbortSignal): void {
    this.screen.addEventListener('mouseup', ({ button }) => {
      if (button !== 0) return;
      if (this.typing) this.finishTyping();
      else if (!getSelection()?.toString()) this.input.focus({ preventScroll: true });
    });
    this.screen.addEventListener('scroll', () => {
      const { scrollHeight, scrollTop, clientHeight } = this.screen;
      this.root.classList.toggle('bln-more', scrollHeight - scrollTop - clientHeight > 20);
    });
    this.input.addEventListener('input', () => this.mirror());
    for (const key of this.root.querySelectorAll<HTMLElement>('.bln-key')) {
      key.addEventListener('click', () => this.command(key.dataset.cmd as Command));
    }
    document.addEventListener('keydown', (event) => this.press(event), { signal });
  }

  private mirror(): void {
    this.typed.textContent = this.input.value;
  }

  /** Hears the keys of the whole page, but only while this window is the one in front. */
  private press(event: KeyboardEvent): void {
    const { key, target } = event;
    if (!winManager.isTopWindow(id) || event.ctrlKey || event.altKey || event.metaKey) return;
    const command = commands.find(([name]) => name === key)?.[1];
    const isOnButton = target instanceof HTMLButtonElement;
    if (command) this.command(command);
    else if (this.typing && (key === 'Enter' || key === ' ' || key === 'Escape')) this.finishTyping();
    else if (/^[1-9]$/.test(key) && !this.input.value) this.pick(Number(key) - 1);
    else if (key === 'PageUp') this.turnPage(-1);
    else if (key === 'PageDown') this.turnPage(1);
    else if ((key === 'Enter' || key === ' ') && !isOnButton && !this.input.value) this.turnPage(1);
    else if (key === 'Enter' && !isOnButton) this.answer();
    else {
      if (key.length === 1 && !isOnButton) this.input.focus({ preventScroll: true }); // The letter goes there.
      return;
    }
    event.preventDefault();
  }

  private turnPage(way: 1 | -1): void {
    this.screen.scrollBy({ top: way * 0.8 * this.screen.clientHeight });
  }

  /** What was typed: the number of a choice, or words, to which the zone has words of its own. */
  private answer(): void {
    const words = this.input.value.trim();
    this.input.value = '';
    this.mirror();
    if (!words) return;
    if (/^\d+$/.test(words)) {
      this.pick(Number(words) - 1);
      return;
    }
    this.line(`&gt; ${escape(words)}`, 'bln-echo');
    this.out(`<p class="bln-voice">${escape(answerTo(words, i18n.currentLang))}</p>`);
  }

  private command(command: Command): void {
    const { prefs } = this;
    if (command === 'restart') this.confirmRestart();
    else if (command === 'load') this.loadCheckpoint();
    else if (command === 'codex') this.showCodex();
    else if (command === 'help') this.line(inLanguage(t.howToPlay), 'bln-sys');
    else if (command === 'goal') this.line(escape(this.state.objective || inLanguage(t.noGoal)), 'bln-sys');
    else {
      if (command === 'pal') prefs.pal = palettes[(palettes.indexOf(prefs.pal) + 1) % palettes.length]!;
      else prefs[command] = !prefs[command];
      writeStored(keys.prefs, prefs);
      this.applyPrefs();
      this.beep('click');
    }
  }

  applyPrefs(): void {
    const { root, prefs } = this;
    root.dataset.pal = prefs.pal;
    root.classList.toggle('bln-crt', prefs.crt);
    for (const command of ['sound', 'crt', 'typing'] as const) {
      root.querySelector(`[data-cmd=${command}]`)?.classList.toggle('off', !prefs[command]);
    }
  }

  updateStatus(): void {
    const [left, middle, right] = this.root.querySelectorAll('.bln-status > span');
    const { state, moves } = this;
    const isPlaying = this.nodeId !== undefined;
    left!.textContent = isPlaying
      ? `${heroName(state).toUpperCase()} │ ${state.location.toUpperCase()}`
      : 'BLIGHTRUN  CINDERVALE';
    middle!.textContent = isPlaying ? say(t.dose, state.radiation) : '';
    middle!.classList.toggle('bln-hot', isPlaying && state.danger);
    right!.textContent = isPlaying ? say(t.moves, moves) : '';
  }

  beep(kind: CueKind): void {
    if (!this.prefs.sound) return;
    if (kind === 'geiger') soundSys.playGeiger(this.state.danger ? 7 : 4);
    else soundSys[cues[kind]]();
  }

  // ── Printing ──

  out(
    markup: string,
    { cls = '', items, instant = false }: { cls?: string; items?: readonly Item[]; instant?: boolean } = {},
  ): HTMLElement {
    this.finishTyping();
    const block = make('div', `bln-block ${cls}`.trim());
    block.innerHTML = markup;
    if (items) this.menu?.element.remove();
    this.log.append(block);
    if (items) this.buildMenu(items);
    if (this.menu) {
      this.log.append(this.menu.element); // Choices always stand last.
      this.menu.element.hidden = true;
    }
    while (this.log.childElementCount > mostBlocks) this.log.firstElementChild!.remove();
    this.typeOut(block, instant);
    return block;
  }

  line(markup: string, classes = ''): HTMLElement {
    return this.out(`<p>${markup}</p>`, { cls: classes, instant: true });
  }

  typeOut(block: HTMLElement, instant: boolean): void {
    const isStill = matchMedia('(prefers-reduced-motion: reduce)').matches;
    this.typing = new TypedBlock(block);
    if (instant || isStill || !this.prefs.typing) this.finishTyping();
    else this.typing.start(() => this.typeStep());
  }

  typeStep(): void {
    const isDone = this.typing?.step();
    if (isDone) this.finishTyping();
    this.scrollDown(); // Whoever reads along is at the end now.
  }

  finishTyping(): void {
    if (!this.typing) return;
    const { block } = this.typing;
    this.typing.finish();
    this.typing = undefined;
    if (this.menu) this.menu.element.hidden = false;
    this.scrollDown();
    const top = (part: Element) => part.getBoundingClientRect().top - this.screen.getBoundingClientRect().top;
    const picture = block.querySelector('.bln-art');
    if (picture && top(picture) < 0) {
      picture.classList.add('bln-small');
      this.scrollDown();
    }
    // What came at once is read from its first word; a picture above it may go, so that the answers have room.
    const words = block.querySelector(':scope > :not(.bln-art)') ?? block;
    const above = top(words);
    if (above < 0) this.screen.scrollTop += above - 6;
  }

  private scrollDown(): void {
    this.screen.scrollTop = this.screen.scrollHeight;
  }

  buildMenu(items: readonly Item[]): void {
    const element = make('div', 'bln-menu');
    for (const [index, { text, tag }] of items.entries()) {
      const button = make('button', 'blightrun-choice-btn');
      button.innerHTML = `<b>${index + 1}.</b> ${text}${tag ? ` [${escape(tag)}]` : ''}`;
      button.addEventListener('click', () => this.pick(index));
      element.append(button);
    }
    this.log.append(element);
    this.menu = { items, element };
  }

  pick(index: number): void {
    if (this.typing) {
      this.finishTyping();
      return;
    }
    const item = this.menu?.items[index];
    if (!this.menu || !item) return;
    const { items, element } = this.menu;
    const echo = make('p', 'bln-echo');
    echo.innerHTML = item.text;
    echo.textContent = `> ${index + 1}. ${echo.textContent}`;
    element.replaceWith(echo);
    this.menu = undefined;
    this.beep('click');
    if (item.keep) this.buildMenu(items);
    item.run();
    if (this.win) this.input.focus({ preventScroll: true });
  }

  // ── The story ──

  showTitle(): void {
    this.nodeId = undefined;
    this.state = freshState();
    this.moves = 0;
    this.lastArt = undefined;
    this.updateStatus();
    const checkpoint = this.checkpoint();
    const place = this.checkpoint(keys.place);
    const begin: Item = { text: inLanguage(t.newGame), run: () => this.askNewGame() };
    const goOn: Item[] = checkpoint ? [{ text: inLanguage(t.goOn), run: () => this.loadCheckpoint() }] : [];
    if (place && place.node !== checkpoint?.node)
      goOn.unshift({ text: inLanguage(t.goOnHere), run: () => this.goTo(place) });
    const codex: Item = { text: inLanguage(t.codex), keep: true, run: () => this.showCodex() };
    this.out(
      `<pre class="bln-art">${escape(this.art('title'))}</pre>
      ${t.opening.map((line) => `<p>${inLanguage(line)}</p>`).join('')}`,
      { items: [...goOn, begin, codex], instant: true },
    );
  }

  newGame(): void {
    this.state = freshState();
    this.moves = 0;
    this.log.replaceChildren();
    this.menu = undefined;
    this.renderNode('gate', { fresh: true });
  }

  /** `fresh` draws the scene's picture even if it was the last one shown. */
  renderNode(nodeId: string, { fresh = false } = {}): void {
    const node = story()[nodeId];
    if (!node) throw new Error(`The story has no scene ${nodeId}`);
    this.nodeId = nodeId;
    const { state } = this;
    Object.assign(state, {
      location: node.place,
      objective: node.goal,
      ...node.dose(state),
    });
    const hadRoom = this.unwritten.size === 0;
    if (node.isCheckpoint) this.keep(keys.checkpoint, nodeId);
    if (node.ending) this.forgetPlace();
    else this.keep(keys.place, nodeId);
    if (hadRoom && this.unwritten.size > 0) this.line(inLanguage(t.notSaved), 'bln-alarm');
    const parts: string[] = [];
    const art = node.art && fits(node.art, state) ? node.art.text : undefined;
    if (art && (fresh || art !== this.lastArt)) {
      parts.push(`<pre class="bln-art">${escape(this.art(art))}</pre>`);
      this.lastArt = art;
    }
    parts.push(node.text(state));
    if (node.ending) parts.push(this.tellEnding(node.ending));
    this.updateStatus();
    this.out(parts.join(''), { items: this.nodeItems(node) });
    if (node.isCheckpoint && !fresh) this.markSaved();
    for (const cue of node.cues) if (isCue(cue.text) && fits(cue, state)) this.beep(cue.text);
    this.waitForAnswer(nodeId);
  }

  private markSaved(): void {
    const sign = make('span', 'bln-saved');
    sign.textContent = inLanguage(t.saved);
    this.menu?.element.prepend(sign);
  }

  private tellEnding(endingId: string): string {
    this.discovered.add(endingId);
    // Another window may have found others.
    const { found } = readStored<{ found: string[] }>(keys.endings, { found: [] });
    writeStored(keys.endings, { found: [...new Set([...found, ...this.discovered])] });
    const { title, kind } = endings.find((ending) => ending.id === endingId)!;
    const name = `<b>${escape(inLanguage(title))}</b> [${inLanguage(kinds[kind])}]`;
    return `<p class="bln-end">${name}</p><p class="bln-sys">${say(t.found, this.discovered.size, endings.length)}</p>`;
  }

  private waitForAnswer(nodeId: string): void {
    this.forgetQuestion();
    const ask = () => {
      if (this.nodeId === nodeId && !this.typing && winManager.isTopWindow(id))
        this.line(inLanguage(t.stillThere), 'bln-voice');
    };
    this.forgetQuestion = this.win?.life.after(patience, ask) ?? (() => {});
  }

  nodeItems(node: StoryNode): Item[] {
    const { back, backText = '', ending, choices } = node;
    if (ending) {
      const wayBack: Item[] = back ? [{ text: escape(backText), run: () => this.renderNode(back) }] : [];
      return [
        ...wayBack,
        { text: inLanguage(t.toCheckpoint), run: () => this.loadCheckpoint() },
        { text: inLanguage(t.openCodex), keep: true, run: () => this.showCodex() },
        { text: inLanguage(t.again), run: () => this.newGame() },
      ];
    }
    return choices
      .filter(({ condition }) => condition(this.state))
      .map(({ text, tag, action, next }) => ({
        text: escape(text),
        tag,
        run: () => {
          action(this.state);
          this.moves++;
          this.renderNode(next);
        },
      }));
  }

  art(key: string): string {
    const picture = arts[key] ?? '';
    const title = artTitles[key];
    return frame(i18n.currentLang === 'en' ? inEnglishLetters(picture) : picture, title ? inLanguage(title) : '');
  }

  // ── Checkpoint and journal ──

  private keep(key: string, node: string): void {
    const flags = Object.fromEntries(Object.keys(freshFlags()).map((name) => [name, this.state[name as keyof Flags]]));
    const here = { node, flags, told: this.state.told, moves: this.moves };
    if (writeStored(key, here)) this.unwritten.delete(key);
    else this.unwritten.set(key, here);
  }

  private forgetPlace(): void {
    this.unwritten.delete(keys.place);
    localStorage.removeItem(keys.place);
  }

  private checkpoint(key = keys.checkpoint): Checkpoint | undefined {
    const stored = this.unwritten.get(key) ?? readStored<Checkpoint>(key, { node: '', flags: {}, told: [], moves: 0 });
    return Object.hasOwn(nodes, stored.node) ? stored : undefined;
  }

  private goTo({ node, flags, told, moves }: Checkpoint): void {
    this.state = { ...freshState(), ...flags, told };
    this.moves = moves || 0;
    this.lastArt = undefined;
    this.renderNode(node, { fresh: true });
  }

  loadCheckpoint(): void {
    const stored = this.checkpoint();
    if (!stored) {
      this.line(inLanguage(t.noCheckpoint), 'bln-sys');
      if (!this.menu) this.showTitle();
      return;
    }
    this.line(inLanguage(t.loaded), 'bln-sys bln-center');
    this.goTo(stored);
  }

  showCodex(): void {
    const rows = endings.map(({ id: endingId, title, kind, desc }, index) =>
      this.discovered.has(endingId)
        ? `<p>${index + 1}. <b>${escape(inLanguage(title))}</b> [${inLanguage(kinds[kind])}] ${escape(inLanguage(desc))}</p>`
        : `<p class="bln-dim">${index + 1}. ? ? ?   ${inLanguage(t.unknown)}</p>`,
    );
    const head = say(t.codexHead, this.discovered.size, endings.length);
    this.out(`<p class="bln-sys">${head}</p>${rows.join('')}`, { cls: 'bln-codex', instant: true });
  }

  askNewGame(): void {
    if (!this.checkpoint()) {
      this.newGame();
      return;
    }
    this.out(`<p>${inLanguage(t.reallyNew)}</p>`, {
      items: [
        { text: inLanguage(t.yesAgain), run: () => this.newGame() },
        { text: inLanguage(t.no), run: () => this.showTitle() },
      ],
    });
  }

  confirmRestart(): void {
    if (!this.nodeId) {
      this.askNewGame();
      return;
    }
    const asked = this.nodeId;
    const goOn = () => {
      const items = this.nodeItems(story()[asked]!);
      if (items.length > 0) this.out('', { items, instant: true });
      else this.showTitle();
    };
    this.out(`<p>${inLanguage(t.reallyRestart)}</p>`, {
      items: [
        { text: inLanguage(t.yesAgain), run: () => this.newGame() },
        { text: inLanguage(t.noGoOn), run: goOn },
      ],
    });
  }
}

export const appBlightrun = new AppBlightrun();
window.appBlightrun = appBlightrun;
