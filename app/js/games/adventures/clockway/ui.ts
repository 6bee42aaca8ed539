import { Bookmark, type Place } from '#kits/games/bookmark.ts';
import { Settings, type Slot } from '#kits/games/saves.ts';
import { isSpared } from '#kits/games/spared.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Words } from '#kits/games/words.ts';
import { Art } from '../kit/art.ts';
import type { Buf } from '../kit/paint/buffer.ts';
import { font, largeFont } from '../kit/paint/font.ts';
import { blit, enlarged } from '../kit/paint/tools.ts';
import { Audio } from '../kit/sound/audio.ts';
import { answerByKey } from '../kit/stage/dialog-bar.ts';
import { Game, type SavedGame } from '../kit/stage/game.ts';
import { endsPause } from '../kit/stage/menus.ts';
import { verbs } from '../kit/stage/pointer.ts';
import { Presses } from '../kit/stage/presses.ts';
import { type Asked, questions } from '../kit/stage/questions.ts';
import { Renderer } from '../kit/stage/renderer.ts';
import { Screen } from '../kit/stage/screen.ts';
import { Shelf } from '../kit/stage/slots.ts';
import { goalsOf, recapOf } from './advice.ts';
import { titleArt } from './cine/films.ts';
import { clockway } from './clockway.ts';
import { arrow, box, center, drawHeading, drawKeys, drawRecap, logo, rollCredits } from './overlays/menu-kit.ts';
import { bevel } from './overlays/overlay.ts';
import { C } from './palette.ts';
import { CHAPTERS, chapterOf } from './story.ts';
import { packThumb, unpackThumb } from './thumbs.ts';
import { cursor } from './view/cursors.ts';

const [W, H] = [640, 480];
export const SPEEDS = [
  { k: 'slow', name: 'неспешно', value: 1.5 },
  { k: 'usual', name: 'обычно', value: 1 },
  { k: 'fast', name: 'быстро', value: 0.6 },
] as const;
export const FLASH = [
  { k: 'full', name: 'яркие' },
  { k: 'soft', name: 'мягкие' },
] as const;
const usual = { speed: 'usual', music: 0.5, sfx: 0.7, tips: true, hints: true, flash: 'full' };

type Kind = 'pause' | 'save' | 'load' | 'confirm' | 'options' | 'hints' | 'recap' | 'keys';
interface Menu {
  kind: Kind;
  goal?: string;
  asked?: Asked;
  /** What a question or the page of keys lies over. */
  under?: Menu | undefined;
}
interface Entry {
  id: string;
  text: string;
  on?: boolean;
}
const labelOf = (slot: Slot): string =>
  typeof slot === 'number' ? String(slot + 1) : ({ auto: 'Само', quick: 'F5' }[slot] ?? 'Ещё');
const slotRow = { y: 76, h: 36 };
/** Where the list of records ends: below it stands what came of the latest click. */
const slotsEnd = 424;
const savedTexts = {
  yes: 'Записано. Время не возражает.',
  full: 'Не записалось: кончилось место.',
  busy: 'Сейчас не до записей.',
  damaged: 'Сохранение повреждено.',
  none: 'Возвращаться пока некуда.',
} as const;
const headingStays = 4;
const hintButton = { x: 330, y: 382, w: 180, h: 22 };
const keysButton = { ...hintButton, x: 126 };
const answer = { y: 300, w: 100, h: 24 };

export class UI {
  readonly ep = clockway;
  readonly stage: Stage;
  readonly r = new Renderer(clockway.LOOK);
  readonly audio = new Audio(clockway);
  readonly settings: Settings<typeof usual>;
  screen: 'title' | 'game' | 'credits' = 'title';
  menu: Menu | undefined;
  paused = false;
  t = 0;
  creditsT = 0;
  mx = -30;
  my = -30;
  lastRoom = '';
  g: Game | undefined;
  readonly shelf = new Shelf(clockway);
  readonly bookmark: Bookmark<SavedGame>;
  /** The last moment that a save could tell, for whoever leaves in the middle of a scene. */
  private before: SavedGame | undefined;
  /** The chapter whose name is on the picture, and since when. */
  private heading = { chapter: -1, since: 0 };
  private note = { text: '', until: 0 };
  /** The picture before the menu came. */
  private thumb = '';
  private readonly art = new Art(clockway);
  private readonly presses = new Presses();
  private readonly shown: Screen;

  constructor(root: HTMLElement, host?: Host) {
    this.stage = new Stage(root, { shape: W / H, lines: H, columns: W, isHard: true, words: new Words() }, host);
    this.stage.element.style.cursor = 'none';
    this.shown = new Screen(this.stage.view, W, H, this.r.pal);
    this.settings = new Settings('clockway', usual);
    this.applySettings();
    this.bind();
    const { stage } = this;
    this.bookmark = new Bookmark<SavedGame>(stage, {
      saves: this.shelf,
      panels: questions(stage.words, (asked) => this.ask(asked)),
      here: (isAsked) => this.here(isAsked),
      open: (state) => this.open(state),
    });
    stage.life.onEnd(() => this.audio.destroy());
    stage.onRest(() => this.audio.card.rest(!stage.isActive));
    stage.frames((seconds) => {
      this.step(seconds);
      this.draw();
    });
    this.toTitle();
  }

  get state(): string {
    return this.screen === 'game' && !this.menu && !this.paused ? 'play' : this.screen;
  }

  // ── Input ──

  private bind(): void {
    const { element, life } = this.stage;
    const { signal } = life;
    const point = (event: PointerEvent) => {
      const { x, y } = this.stage.pointOf(event, W, H);
      this.move(x, y);
    };
    element.addEventListener('pointermove', point, { signal });
    element.addEventListener(
      'pointerdown',
      (event) => {
        this.audio.card.wake();
        point(event);
        this.down(event.button === 2 ? 2 : 0);
      },
      { signal },
    );
    element.addEventListener('wheel', ({ deltaY }) => this.wheel(Math.sign(deltaY)), { signal, passive: true });
    element.addEventListener(
      'keydown',
      (event) => {
        const { key, code, altKey, ctrlKey, metaKey } = event;
        if (!altKey && !ctrlKey && !metaKey && this.key(key, code)) event.preventDefault();
      },
      { signal },
    );
  }
  move(x: number, y: number): void {
    this.mx = Math.max(0, Math.min(W - 1, Math.floor(x)));
    this.my = Math.max(0, Math.min(H - 1, Math.floor(y)));
    if (this.screen === 'game' && !this.menu) this.g?.pointer(this.mx, this.my);
  }
  private wheel(by: number): void {
    const { g } = this;
    if (!g || this.menu || g.mode !== 'room') return;
    g.held = null;
    g.verb = verbs[(verbs.indexOf(g.verb) + by + verbs.length) % verbs.length]!;
  }

  down(btn: 0 | 2): void {
    const isDouble = btn === 0 && this.presses.isDouble(this.t, this.mx, this.my);
    if (this.screen === 'credits') {
      if (this.creditsT > 1) this.toTitle();
    } else if (this.menu) this.menuClick(btn);
    else if (this.screen === 'title') this.titleClick();
    else if (this.paused) this.paused = false;
    else if (this.overHints) this.openMenu({ kind: 'hints' });
    else if (this.g) {
      if (this.g.canSave) this.before = this.g.saveState(); // The click may begin a scene.
      this.g.click(this.mx, this.my, btn, isDouble);
    }
  }

  key(key: string, code = ''): boolean {
    const before = this.menu;
    const isUsed = this.press(key, code);
    // Whoever opens a menu with a key may have left the mouse anywhere.
    const isNew = this.menu && this.menu !== before?.under && this.menu.kind !== before?.kind;
    const [first] = isNew ? this.menuSpots() : [];
    if (first) this.move(...first);
    return isUsed;
  }
  private press(key: string, code: string): boolean {
    const { g, menu } = this;
    if (this.screen === 'credits') {
      if (key === 'Escape') this.down(0);
      return key === 'Escape';
    }
    if (menu) return this.menuKey(key);
    if (this.screen === 'title') {
      if (key === 'F1') this.openMenu({ kind: 'keys' });
      return key === 'F1' || this.walk(key, this.titleSpots());
    }
    if (!g) return false;
    if (this.paused && endsPause.includes(key)) {
      this.paused = false;
      return true;
    }
    if (g.mode !== 'room' && !g.busy && g.drive?.key?.(key)) return true;
    if (answerByKey(g, key, (x, y) => this.move(x, y))) return true;
    if (key === 'Escape') {
      if (g.busy) g.skipScene();
      else this.openMenu({ kind: 'pause' });
    } else if (key === 'F5') void this.quickSave();
    else if (key === 'F9') this.quickLoad();
    else if (key === 'F1') this.openMenu({ kind: 'hints' });
    else if (code === 'KeyP' || key === 'Pause') this.paused = !this.paused;
    else if (key === ' ' || key === '.') g.skipLine();
    else if (code === 'KeyI' || key === 'Tab') g.invOpen = !g.invOpen && !g.busy && !g.dialog;
    else if (/^[1-4]$/.test(key) && g.mode === 'room') {
      g.held = null;
      g.verb = verbs[Number(key) - 1]!;
    } else return false;
    return true;
  }
  /** Arrows lead the pointer from one place to the next, Enter presses what is lit: with no pointer there, the first. */
  private walk(key: string, spots: readonly (readonly [number, number])[]): boolean {
    const way = { ArrowUp: -1, ArrowDown: 1, Tab: 1, Enter: 0, ' ': 0 }[key];
    if (way === undefined) return false;
    const aside = ([x]: readonly [number, number]) => Math.abs(x - this.mx);
    const inRow = spots.filter(([, y]) => Math.abs(y - this.my) < 13 && this.mx > 0);
    const now = inRow.length ? spots.indexOf(inRow.reduce((best, one) => (aside(one) < aside(best) ? one : best))) : 0;
    if (spots.length) this.move(...spots[(now + way + spots.length) % spots.length]!);
    if (way === 0) this.down(0);
    return true;
  }
  private menuKey(key: string): boolean {
    const { menu } = this;
    const isSameKey = key === 'F1' && (menu!.kind === 'hints' || menu!.kind === 'keys');
    if (key === 'Escape' || isSameKey) {
      this.back();
      return true;
    }
    const side = { ArrowLeft: -1, ArrowRight: 1 }[key] as -1 | 1 | undefined;
    if (menu!.kind === 'options' && side) {
      const row = this.optionRows()[this.optionAt()];
      if (row && row.id !== 'back') this.adjust(row.id, side);
      return true;
    }
    if (menu!.asked) return this.answerKey(menu!.asked, key);
    return this.walk(key, this.menuSpots()) || side !== undefined;
  }
  /** Where the keys lead the pointer. */
  private menuSpots(): (readonly [number, number])[] {
    const spots: Record<Kind, () => (readonly [number, number])[]> = {
      pause: () => this.pauseItems().map((_, i) => [this.pauseRect.x + 40, this.pauseRect.y + 70 + 26 * i]),
      options: () => this.optionRows().map((_, i) => [440, 132 + 30 * i]),
      save: () => this.slotSpots,
      load: () => this.slotSpots,
      confirm: () => [[this.answerX(this.menu!.asked!.enter) + 50, answer.y + 12]],
      hints: () => [
        ...this.goals().map((_, i): readonly [number, number] => [200, 112 + 20 * i]),
        [200, 392],
        [400, 392],
      ],
      recap: () => [[320, 400]],
      keys: () => [[320, 400]],
    };
    return spots[this.menu!.kind]();
  }

  private answerKey({ answers }: Asked, key: string): boolean {
    const side = { ArrowLeft: -1, ArrowUp: -1, ArrowRight: 1, ArrowDown: 1, Tab: 1, Enter: 0, ' ': 0 }[key];
    if (side === undefined) return false;
    const next = (this.litAnswer + side + answers.length) % answers.length;
    this.move(this.answerX(next) + 50, answer.y + 12);
    if (side === 0) this.down(0);
    return true;
  }

  // ── Title ──

  titleItems(): Entry[] {
    return [
      ...(this.bookmark.isThere ? [{ id: 'continue', text: 'Продолжить', on: true }] : []),
      { id: 'new', text: 'Новая игра', on: true },
      { id: 'load', text: 'Загрузить', on: this.shelf.list.length > 0 },
      { id: 'options', text: 'Настройки', on: true },
      ...(this.stage.host.onExit ? [{ id: 'exit', text: 'Выход', on: true }] : []),
    ];
  }
  private titleSpots(): (readonly [number, number])[] {
    return this.titleItems().flatMap(({ on }, i) => (on ? [[240, 311 + 26 * i] as const] : []));
  }
  private titleHit(): number {
    const i = Math.floor((this.my - 300) / 26);
    const isIn = this.mx >= 230 && this.mx < 410 && i >= 0 && (this.my - 300) % 26 < 22;
    return isIn && i < this.titleItems().length ? i : -1;
  }
  private titleClick(): void {
    const item = this.titleItems()[this.titleHit()];
    if (!item?.on) return;
    this.audio.sfx('click');
    if (item.id === 'continue') this.bookmark.goOn();
    else if (item.id === 'new') this.bookmark.begin(() => this.enter(this.fresh(Math.floor(Math.random() * 2 ** 32))));
    else if (item.id === 'exit') this.stage.host.onExit?.();
    else this.openMenu({ kind: item.id as Kind });
  }
  toTitle(): void {
    this.bookmark.keep();
    Object.assign(this, { screen: 'title', menu: undefined, paused: false, g: undefined });
    this.audio.music('title');
  }

  // ── Games ──

  private fresh(seed: number): Game {
    const game = new Game(seed, this.ep, this.art);
    this.ep.newGame(game);
    this.applyTo(game);
    return game;
  }
  private enter(game: Game): void {
    Object.assign(this, { g: game, screen: 'game', menu: undefined, paused: false, lastRoom: game.roomId });
    this.heading = { chapter: -1, since: 0 };
    this.before = undefined;
  }
  private here(isAsked = false): Place<SavedGame> | undefined {
    const { g } = this;
    if (!g || this.screen !== 'game') return undefined;
    if (g.canSave) this.before = g.saveState();
    else if (isAsked) return undefined;
    return this.before && { data: this.before, name: this.nameOf(this.before), picture: this.picture };
  }
  private nameOf({ room }: SavedGame): string {
    return this.ep.ROOMS[room]?.name ?? room;
  }
  private get picture(): string {
    return this.menu ? this.thumb : packThumb(this.r.frame);
  }
  /** The running game stays until the saved one stands whole. */
  private open(state: SavedGame): boolean {
    try {
      const game = this.fresh(state.seed);
      game.loadState({ ...state, textSpeed: game.textSpeed });
      this.enter(game);
      return true;
    } catch (error) {
      console.warn('A saved game could not be read', error);
      this.say(savedTexts.damaged);
      return false;
    }
  }
  /** Says why, if it cannot be read. */
  private isSound(slot: Slot): boolean {
    const failure = this.shelf.failure(slot);
    if (failure) this.say(savedTexts[failure]);
    return !failure;
  }
  loadSlot(slot: Slot): boolean {
    return this.isSound(slot) && this.bookmark.goOn(slot) !== false;
  }
  private quickLoad(): void {
    if (this.isSound('quick')) void this.bookmark.quickLoad();
  }
  private async quickSave(): Promise<void> {
    if (!this.g?.canSave) this.say(savedTexts.busy);
    else if (await this.bookmark.quickSave()) this.say(savedTexts.yes);
  }
  saveSlot(slot: Slot): boolean {
    const { g } = this;
    if (!g?.canSave) {
      this.say(savedTexts.busy);
      return false;
    }
    const state = g.saveState();
    const isKept = this.shelf.save(slot, this.nameOf(state), state, this.picture, this.bookmark.played);
    this.say(isKept ? savedTexts.yes : savedTexts.full);
    return isKept;
  }
  private say(text: string): void {
    this.note = { text, until: this.t + 2.4 };
  }

  // ── Menus ──

  private openMenu(menu: Menu): void {
    if (!this.menu) this.thumb = packThumb(this.r.frame);
    this.g?.pointer(-30, -30);
    this.menu = menu;
  }
  back(): void {
    const { menu } = this;
    const isFirst = !menu || menu.kind === 'pause' || menu.kind === 'hints' || this.screen === 'title';
    if (menu?.asked) {
      this.menu = menu.under;
      menu.asked.escape();
    } else if (menu?.under) this.menu = menu.under;
    else this.menu = isFirst ? undefined : { kind: 'pause' };
  }
  private ask(asked: Asked): void {
    this.openMenu({ kind: 'confirm', asked, under: this.menu });
  }
  private answerX(at: number): number {
    return 320 + (at - this.menu!.asked!.answers.length / 2) * 110 + 5;
  }
  private answerAt(): number {
    const isIn = this.my >= answer.y && this.my < answer.y + answer.h;
    return isIn
      ? this.menu!.asked!.answers.findIndex(
          (_, at) => this.mx >= this.answerX(at) && this.mx < this.answerX(at) + answer.w,
        )
      : -1;
  }
  /** The one under the pointer, or else the one that Enter gives. */
  private get litAnswer(): number {
    const at = this.answerAt();
    return at < 0 ? this.menu!.asked!.enter : at;
  }
  pauseItems(): Entry[] {
    return [
      { id: 'resume', text: 'Вернуться' },
      { id: 'save', text: 'Сохранить' },
      { id: 'load', text: 'Загрузить' },
      { id: 'recap', text: 'Что было раньше' },
      { id: 'options', text: 'Настройки' },
      { id: 'keys', text: 'Клавиши' },
      { id: 'quit', text: 'Выйти в главное меню' },
    ];
  }
  get pauseRect(): { x: number; y: number; w: number; h: number } {
    return { x: 130, y: 110, w: 380, h: 72 + 26 * this.pauseItems().length };
  }
  private pauseAt(): number {
    const { x, y, w } = this.pauseRect;
    return this.mx >= x && this.mx < x + w ? Math.floor((this.my - y - 60) / 26) : -1;
  }
  private optionAt(): number {
    return this.mx >= 120 && this.mx < 520 ? Math.floor((this.my - 120) / 30) : -1;
  }
  /** The rows of the list of records: who saves is shown only his own. */
  private get slots(): readonly Slot[] {
    return this.menu?.kind === 'save' ? this.shelf.numbered : this.shelf.shown;
  }
  /** Games set aside make the rows narrower. */
  private get slotHeight(): number {
    return Math.min(slotRow.h, Math.floor((slotsEnd - slotRow.y) / this.slots.length));
  }
  private get slotSpots(): (readonly [number, number])[] {
    const { slots, slotHeight } = this;
    return slots.map((_, row) => [300, slotRow.y + slotHeight * (row + 0.5)]);
  }
  private slotAt(): number {
    const row = Math.floor((this.my - slotRow.y) / this.slotHeight);
    return this.mx >= 120 && this.mx < 520 && row >= 0 && row < this.slots.length ? row : -1;
  }

  private menuClick(btn: 0 | 2): void {
    const menu = this.menu!;
    if (btn === 2) {
      this.back();
      return;
    }
    this.audio.sfx('click');
    const deeds: Record<Kind, () => void> = {
      pause: () => {
        const id = this.pauseItems()[this.pauseAt()]?.id;
        if (id === 'resume') this.back();
        else if (id === 'quit') this.toTitle();
        else if (id) this.menu = { kind: id as Kind };
      },
      options: () => {
        const row = this.optionRows()[this.optionAt()];
        if (row?.id === 'back') this.back();
        else if (row) this.adjust(row.id, this.mx < 420 ? -1 : 1);
      },
      save: () => this.pickSlot(true),
      load: () => this.pickSlot(false),
      confirm: () => {
        const chosen = menu.asked!.answers[this.answerAt()];
        if (!chosen) return;
        this.menu = menu.under;
        chosen.act();
      },
      hints: () => this.hintClick(),
      recap: () => this.back(),
      keys: () => this.back(),
    };
    deeds[menu.kind]();
  }
  private pickSlot(isSave: boolean): void {
    const slot = this.slots[this.slotAt()];
    if (slot === undefined) this.back();
    else if (!isSave) this.loadSlot(slot);
    else if (!this.shelf.read(slot)) this.saveSlot(slot);
    else {
      const answers = [
        { text: 'Да', act: () => this.saveSlot(slot) },
        { text: 'Нет', act() {} },
      ];
      this.ask({ text: `Записать поверх места ${labelOf(slot)}?`, answers, enter: 0, escape() {} });
    }
  }

  optionRows(): { id: string; text: string; val: string }[] {
    const { speed, music, sfx, tips, hints, flash } = this.settings.values;
    const tenths = (level: number) => `${Math.round(level * 10)} / 10`;
    const yes = (is: boolean) => (is ? 'да' : 'нет');
    return [
      { id: 'speed', text: 'Скорость текста', val: (SPEEDS.find(({ k }) => k === speed) ?? SPEEDS[1]).name },
      { id: 'music', text: 'Музыка', val: tenths(music) },
      { id: 'sfx', text: 'Звуки', val: tenths(sfx) },
      { id: 'tips', text: 'Таблички управления', val: yes(tips) },
      { id: 'hints', text: 'Кнопка подсказок', val: yes(hints) },
      { id: 'flash', text: 'Вспышки', val: (FLASH.find(({ k }) => k === flash) ?? FLASH[0]).name },
      { id: 'back', text: 'Назад', val: '' },
    ];
  }
  adjust(id: string, dir: -1 | 1): void {
    const { values } = this.settings;
    if (id === 'speed') {
      const now = Math.max(
        0,
        SPEEDS.findIndex(({ k }) => k === values.speed),
      );
      values.speed = SPEEDS[Math.max(0, Math.min(SPEEDS.length - 1, now + dir))]!.k;
    } else if (id === 'music' || id === 'sfx')
      values[id] = Math.max(0, Math.min(1, Math.round((values[id] + dir * 0.1) * 10) / 10));
    else if (id === 'tips' || id === 'hints') values[id] = !values[id];
    else if (id === 'flash') values.flash = values.flash === 'full' ? 'soft' : 'full';
    if (!this.settings.change(values)) this.say('До закрытия игры: записать негде.');
    this.applySettings();
    if (id === 'sfx') this.audio.sfx('click');
  }
  private applySettings(): void {
    const { music, sfx } = this.settings.values;
    this.audio.card.setVolumes({ music, effects: sfx });
    if (this.g) this.applyTo(this.g);
  }
  private applyTo(game: Game): void {
    const { speed, flash } = this.settings.values;
    game.textSpeed = (SPEEDS.find(({ k }) => k === speed) ?? SPEEDS[1]).value;
    game.softFlash = flash === 'soft';
  }

  // ── Hints ──

  goals() {
    return this.g ? goalsOf(this.g) : [];
  }
  private get overHints(): boolean {
    const { g, mx, my } = this;
    const isShown =
      g?.mode === 'room' && !g.cutscene && !g.dialog && !g.closeup && !g.invOpen && this.settings.values.hints;
    return Boolean(isShown) && mx >= 596 && my >= 48 && my < 84;
  }
  private isOver({ x, y, w, h }: typeof hintButton): boolean {
    return this.mx >= x && this.mx < x + w && this.my >= y && this.my < y + h;
  }
  private hintClick(): void {
    const { mx, my, menu, g } = this;
    if (mx < 110 || mx > 530 || my < 60 || my > 420) {
      this.back();
      return;
    }
    const goals = this.goals();
    const row = Math.floor((my - 104) / 20);
    if (my >= 104 && goals[row]) {
      menu!.goal = goals[row].id;
      return;
    }
    const goal = goals.find(({ id }) => id === menu!.goal) ?? goals[0];
    if (this.isOver(keysButton)) this.menu = { kind: 'keys', under: menu };
    if (!goal || !g || !this.isOver(hintButton)) return;
    const told = (g.flags.hints ??= {}) as Record<string, number>;
    told[goal.id] = Math.min(goal.hints.length, (told[goal.id] ?? 0) + 1);
  }

  // ── Time ──

  private step(seconds: number): void {
    this.t += seconds;
    const { g } = this;
    if (this.screen === 'game' && g) this.stepGame(g, seconds);
    if (this.screen === 'credits') this.creditsT += seconds;
    this.audio.update();
    if (g) g.musicPos = this.audio.position;
  }
  private stepGame(g: Game, seconds: number): void {
    if (!this.menu && !this.paused) {
      g.update(seconds);
      g.pointer(this.mx, this.my);
    }
    for (const event of g.events.splice(0)) {
      if (event.t === 'autosave') {
        this.before = event.state;
        this.bookmark.keep();
      } else this.audio[event.t](event.id);
    }
    const chapter = chapterOf(g);
    if (chapter !== this.heading.chapter && !g.closeup && g.mode === 'room' && g.fade < 0.2)
      this.heading = { chapter, since: this.t };
    if (g.roomId !== this.lastRoom && g.canSave && !this.menu) {
      this.lastRoom = g.roomId;
      this.bookmark.keep();
    }
    if (!this.menu && !this.paused) this.bookmark.step(seconds);
    if (!g.ended) return;
    Object.assign(this, { screen: 'credits', creditsT: 0, menu: undefined });
    this.audio.music(this.ep.CREDITS_MUSIC);
    this.bookmark.finish();
  }

  // ── Pictures ──

  private draw(): void {
    const { frame } = this.r;
    const { g, menu } = this;
    const isGame = this.screen === 'game' && g !== undefined;
    if (isGame) this.r.render(g);
    else if (this.screen !== 'credits') this.drawTitle(frame);
    else if (!rollCredits(frame, this.ep.CREDITS, this.creditsT)) this.creditsT = 0;
    if (isGame && !menu) {
      this.drawTips(frame, g);
      if (this.t - this.heading.since <= headingStays) drawHeading(frame, g, this.heading.chapter);
    }
    if (this.paused) {
      bevel(frame, [250, 220, 140, 34], C.navy);
      center(frame, 'ПАУЗА', 320, 234, C.gold[4]);
    }
    if (menu) this.drawMenu(frame);
    if (this.t < this.note.until) center(frame, this.note.text, 320, 440, C.yellow[4]);
    if (menu || this.screen === 'title') {
      const { buf, hx, hy } = cursor('arrow', true);
      blit(frame, enlarged(buf, 2), this.mx - hx * 2, this.my - hy * 2);
    }
    this.shown.show(frame, isGame ? (menu ? { ...g, time: g.time, fade: 0 } : g) : undefined);
  }
  private drawTips(f: Buf, g: Game): void {
    if (g.mode !== 'room' || g.cutscene || g.dialog || g.closeup || g.invOpen) return;
    const { tips, hints } = this.settings.values;
    if (hints) {
      bevel(f, [600, 52, 32, 30], this.overHints ? C.vest : C.steel);
      center(f, '?', 616, 63, C.snow[4]);
    }
    if (tips && !g.streak.deed && this.t >= this.note.until) {
      const tip = ['Левая кнопка: сделать. Правая: сменить дело.', 'Tab: карманы. F1: подсказки. Esc: меню.'];
      const wide = Math.max(...tip.map(largeFont.measure)) + 24;
      bevel(f, [320 - Math.round(wide / 2), 438, wide, 40], C.navy);
      for (const [row, text] of tip.entries()) largeFont.drawCentered(f, text, 320, 440 + row * 18, C.snow[4]);
    }
  }

  private drawTitle(f: Buf): void {
    titleArt(f, this.t);
    logo(f, 'CLOCKWAY', [320, 66], 4, [C.gold[4], C.gold[3], C.vest[4], C.vest[3], C.red[3], C.red[2]]);
    logo(f, 'THE GAME', [320, 130], 3, [C.steel[4], C.steel[3], C.steel[2], C.steel[3], C.steel[4]]);
    center(f, 'Эпизод 1. Вспятье', 320, 176, C.snow[4]);
    const hovered = this.menu ? -1 : Math.max(0, this.titleHit());
    for (const [i, { text, on }] of this.titleItems().entries()) {
      box(f, [230, 300 + 26 * i, 180, 22], i === hovered && on === true);
      center(f, text, 320, 307 + 26 * i, on ? C.snow[4] : C.steel[2]);
    }
  }
  private drawMenu(f: Buf): void {
    const menu = this.menu!;
    if (menu.kind === 'pause') this.drawPause(f);
    else if (menu.kind === 'options') this.drawOptions(f);
    else if (menu.kind === 'hints') this.drawHints(f);
    else if (menu.kind === 'keys') drawKeys(f);
    else if (menu.kind === 'recap') drawRecap(f, this.g ? recapOf(this.g) : []);
    else if (menu.asked) this.drawQuestion(f, menu.asked);
    else this.drawSlots(f, menu.kind === 'save');
  }
  private drawQuestion(f: Buf, { text, answers }: Asked): void {
    const rows = largeFont.wrap(text, 360);
    const top = answer.y - 20 - rows.length * 18;
    bevel(f, [120, top - 14, 400, answer.y + answer.h + 28 - top], C.maroon);
    for (const [row, line] of rows.entries()) center(f, line, 320, top + 4 + row * 18, C.snow[4]);
    for (const [at, { text: label }] of answers.entries()) {
      const x = this.answerX(at);
      box(f, [x, answer.y, answer.w, answer.h], at === this.litAnswer);
      center(f, label, x + answer.w / 2, answer.y + 8, C.snow[4]);
    }
  }
  private drawPause(f: Buf): void {
    const r = this.pauseRect;
    bevel(f, [r.x, r.y, r.w, r.h], C.navy);
    center(f, 'ПАУЗА', r.x + r.w / 2, r.y + 12, C.gold[4]);
    const chapter = this.g && CHAPTERS.find(({ id }) => id === chapterOf(this.g!));
    const strip = `${chapter ? `${chapter.date}   ` : ''}${this.g?.room?.name ?? ''}`.toUpperCase();
    font.draw(f, strip, r.x + Math.round((r.w - font.measure(strip)) / 2), r.y + 36, C.ledR);
    for (const [i, { text }] of this.pauseItems().entries()) {
      box(f, [r.x + 30, r.y + 60 + 26 * i, r.w - 60, 22], Math.max(0, this.pauseAt()) === i);
      center(f, text, r.x + r.w / 2, r.y + 67 + 26 * i, C.snow[4]);
    }
  }
  private drawOptions(f: Buf): void {
    bevel(f, [100, 70, 440, 330], C.navy);
    center(f, 'НАСТРОЙКИ', 320, 86, C.gold[4]);
    for (const [i, { text, val }] of this.optionRows().entries()) {
      const y = 120 + 30 * i;
      box(f, [120, y, 400, 24], Math.max(0, this.optionAt()) === i);
      largeFont.draw(f, text, 126, y + 4, C.snow[4]);
      if (!val) continue;
      arrow(f, 394, y + 12, -1);
      center(f, val, 450, y + 8, C.gold[4]);
      arrow(f, 506, y + 12, 1);
    }
  }
  private drawSlots(f: Buf, isSave: boolean): void {
    const { slots, slotHeight: high } = this;
    bevel(f, [100, 40, 440, slotRow.y - 30 + high * slots.length], C.navy);
    center(f, isSave ? 'СОХРАНИТЬ' : 'ЗАГРУЗИТЬ', 320, 56, C.gold[4]);
    const lit = Math.max(0, this.slotAt());
    for (const [i, slot] of slots.entries()) {
      const y = slotRow.y + high * i;
      const record = this.shelf.read(slot);
      box(f, [120, y, 400, high - 2], lit === i);
      // A strip of its picture, as high as the row.
      if (record?.thumb) {
        const picture = unpackThumb(record.thumb);
        for (let row = 0; row < high - 6; row++)
          for (let x = 0; x < 80; x++) f.set(122 + x, y + 2 + row, picture.get(x, row + 14));
      }
      const name = record?.name ?? (this.shelf.isDamaged(slot) ? 'повреждено' : 'пусто');
      const top = y + high / 2 - 5;
      font.draw(f, labelOf(slot), 210, top, C.gold[4]);
      font.draw(f, name, 250, top, record ? C.snow[4] : C.steel[3]);
      const told = record ? [...(isSpared(slot) ? ['отложена'] : []), record.when] : [];
      for (const [row, text] of told.entries())
        font.draw(f, text, 512 - font.measure(text), top + (row - (told.length - 1) / 2) * 12, C.steel[4]);
    }
  }
  private drawHints(f: Buf): void {
    bevel(f, [110, 60, 420, 360], C.navy);
    center(f, 'ПОДСКАЗКИ', 320, 72, C.gold[4]);
    const goals = this.goals();
    const goal = goals.find(({ id }) => id === this.menu!.goal) ?? goals[0];
    box(f, [keysButton.x, keysButton.y, keysButton.w, keysButton.h], this.isOver(keysButton));
    center(f, 'Клавиши', keysButton.x + keysButton.w / 2, keysButton.y + 7, C.snow[4]);
    for (const [i, { id, name }] of goals.entries())
      largeFont.draw(f, name, 126, 106 + i * 20, id === goal?.id ? C.yellow[4] : C.snow[3]);
    if (!goal || !this.g) {
      center(f, 'Сейчас всё идёт само.', 320, 200, C.snow[4]);
      return;
    }
    const told = ((this.g.flags.hints ?? {}) as Record<string, number>)[goal.id] ?? 0;
    let y = Math.max(200, 120 + goals.length * 20);
    for (const hint of goal.hints.slice(0, told))
      for (const line of largeFont.wrap(hint, 390)) {
        largeFont.draw(f, line, 126, y, C.cream[4]);
        y += 18;
      }
    const { x, y: top, w, h } = hintButton;
    const isOut = told >= goal.hints.length;
    box(f, [x, top, w, h], !isOut && this.isOver(hintButton));
    center(f, isOut ? 'Больше нечего' : 'Ещё намёк', x + w / 2, top + 7, isOut ? C.steel[2] : C.snow[4]);
  }
  destroy(): void {
    this.stage.destroy();
  }
}
