import { Bookmark, type Place } from '#kits/games/bookmark.ts';
import { Settings, type Slot } from '#kits/games/saves.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Words } from '#kits/games/words.ts';
import { Art } from '../art.ts';
import { cursor } from '../cast/cursors.ts';
import type { Buf } from '../paint/buffer.ts';
import { bigText, starfield } from '../paint/lettering.ts';
import { C } from '../paint/palette.ts';
import { blit, panel } from '../paint/tools.ts';
import type { Case } from '../records.ts';
import { Audio } from '../sound/audio.ts';
import { answerByKey } from './dialog-bar.ts';
import { errandOf } from './errand.ts';
import { Game, type SavedGame } from './game.ts';
import { endsPause, type Menu, type MenuItem, type MenuKind, menuItems, menuTitles, savedTexts } from './menus.ts';
import { verbs } from './pointer.ts';
import { Presses } from './presses.ts';
import { type Asked, questions } from './questions.ts';
import { Renderer } from './renderer.ts';
import { Screen } from './screen.ts';
import { Shelf } from './slots.ts';

const menuRamp = [...C.navy, C.suit[3]];

/** The window of a case: title, game, menus, credits, saved games. */
export class FrontEnd {
  readonly ep: Case;
  readonly r: Renderer;
  readonly audio: Audio;
  readonly settings: Settings<{ speed: number; music: number; effects: number }>;
  g: Game | null = null;
  screen: 'title' | 'game' | 'credits' = 'title';
  menu: Menu | null = null;
  /** The menu was opened from the room itself, and leads back there. */
  private isFirstMenu = false;
  paused = false;
  t = 0;
  creditsT = 0;
  /** Outside, until the mouse has moved. */
  mx = -30;
  my = -30;
  lastRoom = '';
  readonly shelf: Shelf;
  readonly bookmark: Bookmark<SavedGame>;
  /** The last moment that a save could tell, for whoever leaves in the middle of a scene. */
  private before: SavedGame | undefined;
  /** Said over the picture for a moment. */
  private note = { text: '', until: 0 };
  private readonly presses = new Presses();
  private readonly stage: Stage;
  private readonly shown: Screen;
  private readonly art: Art;

  constructor(root: HTMLElement, ep: Case, host?: Host) {
    this.ep = ep;
    this.art = new Art(ep);
    this.audio = new Audio(ep);
    this.r = new Renderer(ep.LOOK);
    const { W, H, pal } = this.r;
    const picture = { shape: W / H, lines: H, columns: W, isHard: true };
    this.stage = new Stage(root, { ...picture, words: new Words() }, host);
    this.stage.element.style.cursor = 'none'; // The game draws its own.
    this.shown = new Screen(this.stage.view, W, H, pal);
    this.settings = new Settings(ep.SAVE_KEY.replace(/^orvane_/, ''), { speed: 1, music: 0.5, effects: 0.75 });
    this.shelf = new Shelf(ep);
    this.bookmark = new Bookmark<SavedGame>(this.stage, {
      saves: this.shelf,
      panels: questions(this.stage.words, (asked) => this.ask(asked)),
      here: (isAsked) => this.here(isAsked),
      open: (state) => this.open(state),
    });
    this.setVolumes();
    this.stage.life.onEnd(() => this.audio.destroy());
    this.stage.onRest(() => this.audio.card.rest(!this.stage.isActive));
    this.listen();
    this.stage.frames((seconds) => {
      this.step(seconds);
      this.draw();
    });
    this.toTitle();
  }

  private listen(): void {
    const { element, life } = this.stage;
    const point = (event: PointerEvent) => {
      const { x, y } = this.stage.pointOf(event, this.r.W, this.r.H);
      this.moveTo(x, y);
    };
    const { signal } = life;
    element.addEventListener('pointermove', point, { signal });
    element.addEventListener(
      'pointerdown',
      (event) => {
        point(event);
        this.click(event.button);
      },
      { signal },
    );
    element.addEventListener('keydown', (event) => this.keyDown(event), { signal });
    element.addEventListener('keyup', ({ key }) => this.g?.drive?.keyUp?.(key), { signal });
    element.addEventListener('wheel', ({ deltaY }) => this.turnVerb(Math.sign(deltaY)), { signal, passive: true });
  }

  moveTo(x: number, y: number): void {
    this.mx = Math.max(0, Math.min(this.r.W - 1, Math.floor(x)));
    this.my = Math.max(0, Math.min(this.r.H - 1, Math.floor(y)));
    if (this.screen === 'game' && !this.menu) this.g?.pointer(this.mx, this.my);
  }

  private turnVerb(by: number): void {
    const { g } = this;
    if (!g || this.menu || g.mode !== 'room') return;
    g.held = null;
    g.verb = verbs[(verbs.indexOf(g.verb) + by + verbs.length) % verbs.length]!;
  }

  private keyDown(event: KeyboardEvent): void {
    const { key, code, altKey, ctrlKey, metaKey } = event;
    if (altKey || ctrlKey || metaKey) return;
    if (this.key(key, code)) event.preventDefault();
  }

  /** A key by its letter; the letter keys of the engine work on every keyboard. */
  key(key: string, code = ''): boolean {
    const before = this.menu;
    const isUsed = this.press(key, code);
    // Whoever opens a menu with a key may have left the mouse anywhere.
    const isNew = this.menu && this.menu !== before?.under && this.menu.kind !== before?.kind;
    if (isNew) this.pointAt(this.firstEntry);
    return isUsed;
  }

  private press(key: string, code: string): boolean {
    const { g } = this;
    if (this.menu && (key === 'Escape' || (key === 'F1' && this.menu.kind === 'keys'))) {
      this.backInMenu();
      return true;
    }
    if (this.screen === 'title' && !this.menu && key === 'F1') this.openMenu('keys');
    if (this.menu || this.screen === 'title') return this.walkEntries(key);
    if (this.screen === 'credits' && key === 'Escape') this.click(0);
    if (this.screen !== 'game' || !g) return false;
    if (key === 'F5') void this.quickSave();
    else if (key === 'F9') this.quickLoad();
    else if (key === 'F1') this.openMenu('keys');
    else return this.playKey(g, key, code);
    return true;
  }

  private playKey(g: Game, key: string, code: string): boolean {
    if (this.paused && endsPause.includes(key)) {
      this.paused = false;
      return true;
    }
    if (g.mode !== 'room' && !g.busy && g.drive?.key?.(key)) return true;
    if (answerByKey(g, key, (x, y) => this.moveTo(x, y))) return true;
    if (key === 'Escape') {
      if (g.busy) g.skipScene();
      else this.openMenu('main');
    } else if (code === 'KeyP' || key === 'Pause') this.paused = !this.paused;
    else if (key === ' ' || key === '.') g.skipLine();
    else if (code === 'KeyI' || key === 'Tab') g.invOpen = !g.invOpen && !g.busy && !g.dialog;
    else if (/^[1-4]$/.test(key) && g.mode === 'room') {
      g.held = null;
      g.verb = verbs[Number(key) - 1]!;
    } else return false;
    return true;
  }

  /** The entry that is lit, and that Enter presses: the one under the pointer, or else the first of use. */
  private get lit(): number {
    if (this.menu) {
      const { menuHit: hit, menuItems: items } = this;
      return items[hit]?.act ? hit : this.firstEntry;
    }
    const hit = this.ep.TITLE.hit(this.mx, this.my);
    // Whoever has a game is led to it first.
    return this.titleEnabled[hit] ? hit : Number(this.titleEnabled[1]);
  }

  private get firstEntry(): number {
    return this.menu?.asked?.enter ?? this.menuItems.findIndex(({ act }) => act);
  }

  /** The arrows lead the pointer from entry to entry of a menu, Enter and Space press the one that is lit. */
  private walkEntries(key: string): boolean {
    const items = this.menu ? this.menuItems : this.titleEnabled.map((isOn) => ({ act: isOn }));
    const open = [...items.keys()].filter((at) => items[at]!.act);
    const way = { ArrowUp: -1, ArrowDown: 1, Tab: 1, Enter: 0, ' ': 0 }[key];
    const side = ({ ArrowLeft: -1, ArrowRight: 1 } as const)[key as 'ArrowLeft'];
    if (side) this.menuItems[this.lit]?.step?.(side);
    else if (way === undefined) return false;
    else {
      this.pointAt(open[(open.indexOf(this.lit) + way + open.length) % open.length]!);
      if (way === 0) this.click(0);
    }
    return true;
  }

  private pointAt(entry: number): void {
    const { x, y, top } = this.menuRect;
    this.moveTo(...(this.menu ? ([x + 4, y + top + 4 + entry * this.rowHeight] as const) : this.ep.TITLE.spot(entry)));
  }

  private tell(text: string): void {
    this.note = { text, until: this.t + 2 };
  }

  // ── Clicks ──

  click(button = 0): void {
    const isDouble = button === 0 && this.presses.isDouble(this.t, this.mx, this.my);
    if (this.menu) this.menuClick();
    else if (this.screen === 'credits') {
      if (this.creditsT >= 1) this.toTitle();
    } else if (this.screen === 'title') this.titleClick();
    else if (this.paused) this.paused = false;
    else if (this.g) {
      if (this.g.canSave) this.before = this.g.saveState(); // The click may begin a scene.
      this.g.click(this.mx, this.my, button, isDouble);
    }
  }

  private titleClick(): void {
    const item = this.ep.TITLE.hit(this.mx, this.my);
    if (!this.titleEnabled[item]) return;
    const deeds = [
      () => this.bookmark.begin(() => this.newGame()),
      () => this.bookmark.goOn(),
      () => this.openMenu('load'),
      () => this.openMenu('options'),
      () => this.stage.host.onExit?.(),
    ];
    deeds[item]?.();
  }

  get titleEnabled(): boolean[] {
    return [true, this.bookmark.isThere, this.shelf.list.length > 0, true, this.stage.host.onExit !== undefined];
  }

  /** Whoever leaves a game finds it again under "continue". */
  toTitle(): void {
    this.bookmark.keep();
    this.screen = 'title';
    this.menu = null;
    this.g = null;
    this.paused = false;
    this.audio.music('title');
  }

  // ── Menus ──

  openMenu(kind: MenuKind, msg?: string): void {
    this.g?.pointer(-30, -30); // Nothing of the game is pointed at meanwhile.
    this.isFirstMenu = !this.menu;
    const errand = kind === 'keys' && this.g ? errandOf(this.g) : '';
    this.menu = { kind, msg, ...(errand && { errand: `Плимб: «${errand}»` }) };
  }

  closeMenu(): void {
    this.menu = null;
  }

  ask(asked: Asked): void {
    const under = this.menu;
    this.openMenu('question');
    this.menu = { kind: 'question', asked, under };
  }

  closeQuestion(): void {
    this.menu = this.menu?.under ?? null;
  }

  backInMenu(): void {
    const { asked } = this.menu ?? {};
    if (asked) {
      this.closeQuestion();
      asked.escape();
    } else if (this.menu?.kind === 'main' || this.isFirstMenu || this.screen === 'title') this.closeMenu();
    else this.openMenu('main');
  }

  get menuItems(): MenuItem[] {
    return this.menu ? menuItems(this, this.menu.kind) : [];
  }

  /** What stands above the entries: a question, or on the page of keys what comes next in the tale. */
  private get menuText(): string[] {
    const text = this.menu?.asked?.text ?? this.menu?.errand;
    return text ? this.r.font.wrap(text, this.menuWidth - 24) : [];
  }

  private get menuWidth(): number {
    return ['keys', 'save', 'load'].includes(this.menu?.kind ?? '') ? 304 : 226;
  }

  /** With games that were set aside, a list is as high as the picture, and what came of a click stands below it. */
  private get rowHeight(): number {
    return this.menuItems.length > 11 ? 11 : 13;
  }

  /** `top` is where its entries begin. */
  get menuRect(): { x: number; y: number; w: number; h: number; top: number } {
    const rows = this.menuText.length;
    const top = 22 + (rows && rows * this.r.font.LINE_H + 5);
    const h = top + 6 + this.menuItems.length * this.rowHeight;
    const w = this.menuWidth;
    return { x: Math.round((this.r.W - w) / 2), y: Math.round((this.r.H - h) / 2), w, h, top };
  }

  get menuHit(): number {
    const { x, y, w, top } = this.menuRect;
    const item = Math.floor((this.my - y - top + 2) / this.rowHeight);
    return this.mx >= x && this.mx < x + w && item >= 0 && item < this.menuItems.length ? item : -1;
  }

  private menuClick(): void {
    this.audio.sfx('click');
    this.menuItems[this.menuHit]?.act?.();
  }

  changeSettings(part: Partial<{ speed: number; music: number; effects: number }>): void {
    const isKept = this.settings.change(part);
    if (this.g) this.g.textSpeed = this.settings.values.speed;
    this.setVolumes();
    this.openMenu('options', isKept ? undefined : 'До закрытия игры: записать негде.');
  }

  private setVolumes(): void {
    const { music, effects } = this.settings.values;
    this.audio.card.setVolumes({ music, effects });
  }

  // ── Games ──

  newGame(): void {
    this.enter(this.fresh(Math.floor(Math.random() * 2 ** 32)));
    this.lastRoom = ''; // Kept as soon as somebody may do something.
  }

  private fresh(seed: number): Game {
    const game = new Game(seed, this.ep, this.art);
    this.ep.newGame(game);
    game.textSpeed = this.settings.values.speed;
    return game;
  }

  private enter(game: Game): void {
    this.g = game;
    this.screen = 'game';
    this.menu = null;
    this.paused = false;
    this.lastRoom = game.roomId;
    this.before = undefined;
  }

  private here(isAsked = false): Place<SavedGame> | undefined {
    const { g } = this;
    if (!g || this.screen !== 'game') return undefined;
    if (g.canSave) this.before = g.saveState();
    else if (isAsked) return undefined;
    return this.before && { data: this.before, name: this.nameOf(this.before) };
  }

  private nameOf({ room }: SavedGame): string {
    return this.ep.ROOMS[room]?.name ?? room;
  }

  /** Answers what the player is told. */
  saveAndTell(slot: Slot): string {
    if (!this.g?.canSave) return savedTexts.busy;
    const state = this.g.saveState();
    const isKept = this.shelf.save(slot, this.nameOf(state), state, undefined, this.bookmark.played);
    return isKept ? savedTexts.yes : savedTexts.full;
  }

  private async quickSave(): Promise<void> {
    if (!this.g?.canSave) this.tell(savedTexts.busy);
    else if (await this.bookmark.quickSave()) this.tell(savedTexts.yes);
  }

  private quickLoad(): void {
    const failure = this.shelf.failure('quick');
    if (failure) this.tell(savedTexts[failure]);
    else void this.bookmark.quickLoad();
  }

  /** Answers why it could not be done. */
  loadSlot(slot: Slot): string | undefined {
    const failure = this.shelf.failure(slot) ?? (this.bookmark.goOn(slot) === false ? 'damaged' : undefined);
    return failure && savedTexts[failure];
  }

  /** The running game stays until the saved one stands whole. */
  private open(state: SavedGame): boolean {
    try {
      const game = this.fresh(state.seed);
      game.loadState({ ...state, textSpeed: this.settings.values.speed });
      this.enter(game);
      return true;
    } catch (error) {
      console.warn('A saved game could not be read', error);
      this.tell(savedTexts.damaged);
      return false;
    }
  }

  // ── Time ──

  step(seconds: number): void {
    this.t += seconds;
    if (this.screen === 'game' && this.g) this.stepGame(this.g, seconds);
    if (this.screen === 'credits') this.creditsT += seconds;
    this.audio.update();
    if (this.g) this.g.musicPos = this.audio.position;
  }

  private stepGame(game: Game, seconds: number): void {
    if (!this.menu && !this.paused) {
      game.update(seconds);
      game.pointer(this.mx, this.my); // People walk under a resting pointer, too.
    }
    for (const event of game.events.splice(0)) {
      if (event.t === 'autosave') {
        this.before = event.state;
        this.bookmark.keep();
      } else this.audio[event.t](event.id);
    }
    if (game.roomId !== this.lastRoom && game.canSave) {
      this.lastRoom = game.roomId;
      this.bookmark.keep();
    }
    if (!this.menu && !this.paused) this.bookmark.step(seconds);
    if (game.ended) this.finish();
  }

  private finish(): void {
    this.screen = 'credits';
    this.creditsT = 0;
    this.menu = null;
    this.audio.music(this.ep.CREDITS_MUSIC);
    this.bookmark.finish();
  }

  // ── Pictures ──

  draw(): void {
    const { frame } = this.r;
    if (this.screen === 'game' && this.g) {
      this.r.render(this.g);
      if (this.paused) {
        const [x, y] = [this.r.W / 2, this.r.H / 2];
        panel(frame, x - 50, y - 12, 100, 24, C.navy);
        this.r.font.drawCentered(frame, 'ПАУЗА', x, y - 4, C.yellow[4]);
      }
      if (this.menu) this.drawMenu(frame);
      else if (this.t < this.note.until) this.r.notify(this.note.text);
      this.shown.show(frame, this.menu ? { ...this.g, time: this.g.time, fade: 0 } : this.g);
      return;
    }
    if (this.screen === 'credits') this.drawCredits(frame);
    else {
      const enabled = this.titleEnabled;
      this.ep.TITLE.draw(frame, this.t, this.menu ? -1 : this.lit, enabled, this.art);
      if (this.menu) this.drawMenu(frame);
      else this.drawPointer(frame, Boolean(enabled[this.ep.TITLE.hit(this.mx, this.my)]));
    }
    this.shown.show(frame);
  }

  private drawPointer(frame: Buf, isHot: boolean): void {
    const { buf, hx, hy } = cursor('use', isHot);
    blit(frame, buf, this.mx - hx, this.my - hy);
  }

  private drawMenu(frame: Buf): void {
    const { menuRect, menuItems: items, lit } = this;
    const { x, y, w, h, top } = menuRect;
    const { font } = this.r;
    const { kind, msg } = this.menu!;
    panel(frame, x, y, w, h, menuRamp);
    font.drawCentered(frame, menuTitles[kind], x + w / 2, y + 7, C.orange[3]);
    for (const [at, text] of this.menuText.entries())
      font.draw(frame, text, x + 12, y + 22 + at * font.LINE_H, C.cream[4]);
    for (const [at, { text }] of items.entries())
      font.draw(frame, text, x + 12, y + top + at * this.rowHeight, at === lit ? C.yellow[4] : C.grey[5]);
    if (msg) font.drawCentered(frame, msg, x + w / 2, y + h + 4, C.red[4]);
    this.drawPointer(frame, items[this.menuHit]?.act !== undefined);
  }

  private drawCredits(frame: Buf): void {
    const { font, H, W } = this.r;
    starfield(frame, 5, C.night[0], C.night[1], C.night[2], C.purple[1]);
    let y = H - 16 * this.creditsT;
    for (const [text, size] of this.ep.CREDITS) {
      if (y > -30 && y < H + 20) {
        if (size >= 2) {
          const [colour, light] = size === 3 ? [C.orange[3], C.yellow[4]] : [C.sky[3], C.sky[4]];
          bigText(frame, text, W / 2, y, size, colour, light, 1);
        } else font.drawCentered(frame, text, W / 2, Math.round(y), C.grey[5]);
      }
      y += size >= 2 ? 10 * size + 6 : 12;
    }
    if (y < 0) this.creditsT = 0;
  }

  destroy(): void {
    this.stage.destroy();
  }
}
