import './emberlore98.css';
import { Bookmark, type Place } from '#kits/games/bookmark.ts';
import { Input } from '#kits/games/input.ts';
import { Panels } from '#kits/games/panels.ts';
import type { Slot } from '#kits/games/saves.ts';
import { isSpared, namedSlots } from '#kits/games/spared.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { isSlowMachine } from '#lib/gpu/renderer.ts';
import { isRecord } from '#lib/records.ts';
import { layOver, readStored, writeStored } from '#lib/stored.ts';
import { AreaMap } from './front/area-map.ts';
import { Audio } from './front/audio.ts';
import { Book } from './front/book.ts';
import { Chest } from './front/chest.ts';
import { Newcomer } from './front/creation.ts';
import { hearEvents } from './front/events.ts';
import { howTo } from './front/how-to.ts';
import { Hud } from './front/hud.ts';
import { Loading } from './front/loading.ts';
import { Over } from './front/over.ts';
import { make } from './front/parts.ts';
import { pollMove, pressed } from './front/play.ts';
import { Pointer } from './front/pointer.ts';
import { Portraits } from './front/portraits.ts';
import { Shelf } from './front/shelf.ts';
import { Sight } from './front/sight.ts';
import { Slides } from './front/slides.ts';
import { Talk } from './front/talk.ts';
import { paintTitle } from './front/title.ts';
import { LandMap } from './front/travel.ts';
import { Game, type SaveRecord } from './rules/game.ts';
import { AREAS } from './story/index.ts';
import { ACHIEVEMENTS } from './tables/texts.ts';
import { Renderer } from './view/renderer.ts';
import { textureNames } from './view/textures.ts';

const profileKey = 'emberlore98_profile';
const settingsKey = 'emberlore98_settings';
const slotNames: Readonly<Record<string, string>> = { quick: 'Быстрая', auto: 'Сама' };

const actions = {
  up: 'Вперёд',
  down: 'Назад',
  left: 'Влево',
  right: 'Вправо',
  turnLeft: 'Камера влево',
  turnRight: 'Камера вправо',
  pause: 'Пауза и приказы',
  use: 'Заговорить, открыть, взять',
  steal: 'Залезть в карман',
  next: 'Вести другого',
  swap: 'Сменить оружие',
  hold: 'Отряд стоит / идёт',
  show: 'Показать предметы',
  inv: 'Сумка',
  char: 'Герой',
  abil: 'Способности',
  journal: 'Журнал',
  map: 'Карта',
  tactics: 'Тактика',
  craft: 'Ремесло',
  party: 'Отряд',
  save: 'Быстрое сохранение',
  load: 'Быстрая загрузка',
};
export type Action = keyof typeof actions;
const keys: Record<Action, string[]> = {
  up: ['KeyW', 'ArrowUp', 'PadUp'],
  down: ['KeyS', 'ArrowDown', 'PadDown'],
  left: ['KeyA', 'ArrowLeft', 'PadLeft'],
  right: ['KeyD', 'ArrowRight', 'PadRight'],
  turnLeft: ['KeyQ', 'Pad4'],
  turnRight: ['KeyE', 'Pad5'],
  pause: ['Space', 'Pad2'],
  use: ['KeyF', 'Enter', 'Pad0'],
  steal: ['KeyG'],
  next: ['Tab', 'Pad3'],
  swap: ['KeyX'],
  hold: ['KeyH'],
  show: ['KeyV'],
  inv: ['KeyI'],
  char: ['KeyC'],
  abil: ['KeyK'],
  journal: ['KeyJ'],
  map: ['KeyM'],
  tactics: ['KeyT'],
  craft: ['KeyR'],
  party: ['KeyO'],
  save: ['F5'],
  load: ['F9'],
};

const fixed = [
  ['1–9, 0', 'Нижний ряд: удар, умения, припарки'],
  ['⇧ + 1–9, 0', 'Второй ряд'],
  ['⇧ + щелчок по врагу', 'Бить его всем отрядом'],
  ['Правая кнопка, колесо', 'Повернуть камеру, подойти ближе'],
] as const;

export interface Settings {
  master: number;
  music: number;
  sfx: number;
  speech: boolean;
  speechVol: number;
  rate: number;
  m: string;
  f: string;
  narr: string;
  camSpeed: number;
  difficulty: string;
  autoPause: boolean;
  hints: boolean;
}
const usualSettings: Settings = {
  master: 0.8,
  music: 0.5,
  sfx: 0.8,
  speech: true,
  speechVol: 0.9,
  rate: 1,
  m: '',
  f: '',
  narr: '',
  camSpeed: 1,
  difficulty: 'normal',
  autoPause: false,
  hints: true,
};

function painter(canvas: HTMLCanvasElement): Renderer | null {
  try {
    return new Renderer(canvas);
  } catch (error) {
    console.warn('Emberlore 98 goes on without its picture', error);
    return null;
  }
}

/** The game on its root: one loop that steps it, shows what happened, and draws. */
export class UI {
  readonly stage: Stage;
  readonly box: HTMLElement;
  /** Screens and pages lie here, over the picture. */
  readonly layer = make('div', 'ember-layer');
  readonly input: Input<Action>;
  readonly menus: Panels;
  readonly bookmark: Bookmark<SaveRecord>;
  readonly audio = new Audio();
  readonly settings: Settings;
  readonly R: Renderer | null;

  readonly cam = new Sight();
  readonly map = new AreaMap();
  readonly portraits = new Portraits();
  readonly hud: Hud = new Hud(this);
  readonly pointer: Pointer = new Pointer(this);
  readonly over: Over;
  readonly loading: Loading = new Loading(this);
  readonly talk: Talk = new Talk(this);
  readonly slides: Slides = new Slides(this);
  readonly chest: Chest = new Chest(this);
  readonly land: LandMap = new LandMap(this);
  readonly book: Book = new Book(this);
  private readonly newcomer = new Newcomer(this);
  private readonly shelf = new Shelf();
  private readonly toastBox = make('div', 'ember-toasts');
  private readonly veil = make('div', 'ember-veil');

  private game: Game | null = null;
  private shown: 'title' | 'create' | 'game' = 'title';
  private clock = 0;

  constructor(root: HTMLElement, host?: Host) {
    this.settings = readStored(settingsKey, { ...usualSettings });
    this.stage = new Stage(root, { className: 'emberlore98', widest: 1440, quality: isSlowMachine() ? 0.6 : 1 }, host);
    const { stage } = this;
    this.box = stage.element;
    this.over = new Over(this, stage.hud);
    this.box.append(this.hud.element, this.toastBox, this.veil, this.layer);
    stage.lightOne(this.layer);
    this.input = new Input<Action>(stage, { actions, keys, fixed, store: 'orvane_emberlore98_keys' });
    this.menus = new Panels(stage, {
      input: this.input,
      look: {
        back: '#241a12f6',
        light: '#8a6434',
        dark: '#100a06',
        text: '#ecdcbc',
        title: '#f0c060',
        chosen: '#6a3a18',
      },
      sound: () => this.audio.play('click'),
      help: () => howTo(this),
    });
    this.bookmark = new Bookmark(stage, {
      saves: this.shelf,
      panels: this.menus,
      here: () => this.here(),
      open: (record) => this.takeUp(record),
    });
    this.R = painter(stage.view);
    this.applySettings();
    stage.life.onEnd(() => {
      this.R?.destroy();
      this.portraits.destroy();
      this.audio.destroy();
    });
    stage.onResize(() => this.fit());
    stage.onRest(() => this.rest());
    this.listen();
    this.showTitle();
    stage.frames((seconds) => this.frame(seconds));
  }

  /** The game that is played. */
  get g(): Game | null {
    return this.game;
  }
  get screen(): 'title' | 'create' | 'game' {
    return this.shown;
  }
  /** Seconds since the window was opened. */
  get time(): number {
    return this.clock;
  }

  private fit(): void {
    const { hud, width } = this.stage;
    const scale = hud.width / Math.max(1, width);
    hud.getContext('2d')!.setTransform(scale, 0, 0, scale, 0, 0);
    this.box.classList.toggle('is-narrow', width < 760);
  }
  private rest(): void {
    const { isActive } = this.stage;
    const { ctx } = this.audio;
    if (isActive) void ctx?.resume();
    else {
      void ctx?.suspend();
      this.audio.hush();
      if (this.game?.mode === 'play' && !this.book.panel && !this.menus.isOpen) this.showGameMenu();
    }
  }

  // ── The loop ──

  frame(seconds: number): void {
    this.clock += seconds;
    const { game: g } = this;
    if (!g) {
      this.R?.runWork(5); // Nothing moves in the menu but the work behind it.
      return;
    }
    const isWaiting = this.menus.isOpen || this.loading.isShown;
    pollMove(this);
    if (!isWaiting) this.pointer.look();
    if (!isWaiting && !this.book.panel) g.update(seconds);
    hearEvents(this);
    if (this.game !== g) return;
    this.loading.step(g);
    if (!isWaiting && !this.book.panel) this.bookmark.step(seconds);
    this.cam.follow(g, g.mode === 'dialog' ? this.talk.speaker : null, seconds);
    if (this.loading.isBuilt(g)) this.R?.render(g, this.cam.view, seconds, this.over.marks(g));
    this.over.draw(g, seconds);
    this.hud.update(g, seconds);
  }

  // ── Notices ──

  toast(text: string, kind = 'plain'): void {
    const { toastBox } = this;
    if (!text) return;
    const notice = make('p', `is-${kind}`, text);
    toastBox.append(notice);
    const seen = kind === 'area' ? 2600 : 3200;
    this.stage.life.after(seen, () => notice.classList.add('is-leaving'));
    this.stage.life.after(seen + 800, () => notice.remove());
    while (toastBox.childElementCount > 6) toastBox.firstElementChild!.remove();
  }
  fade(to: number, seconds: number): void {
    this.veil.style.transition = `opacity ${seconds}s`;
    this.veil.style.opacity = String(to);
  }

  // ── Beginning, saving, ending ──

  showTitle(): void {
    this.leave('title');
    this.hud.hide();
    this.fade(0, 0);
    this.audio.hush();
    this.audio.music('title');
    paintTitle(this);
    // What areas are made of is painted while somebody still reads the menu.
    this.R?.prepare(textureNames);
  }
  showCreate(): void {
    this.leave('create');
    this.newcomer.show();
  }
  startGame(game: Game): void {
    this.leave('game');
    this.game = game;
    this.hud.begin();
    game.beforeScene = () => this.bookmark.keep();
    game.autoPause = this.settings.autoPause;
    this.cam.look(game.leader?.face ?? 0);
    this.fade(0, 0.1);
    this.loading.show(game.areaId);
    this.box.focus({ preventScroll: true });
  }
  /** Whatever was open belongs to the screen before. */
  private leave(next: UI['shown']): void {
    this.book.close(true);
    for (const page of [this.talk, this.slides, this.chest, this.land]) page.hide();
    this.loading.reset();
    this.pointer.letGo();
    this.over.clear();
    this.layer.replaceChildren();
    this.game = null;
    this.shown = next;
  }

  /** Where "Continue" leads: a talk and a fight begin anew, from the moment before them. */
  private here(): Place<SaveRecord> | undefined {
    const { g } = this;
    if (!g?.canSave) return undefined;
    return { data: g.serialize(), name: `${AREAS[g.areaId]!.name}, ${g.pc.name}, ур. ${g.pc.lvl}` };
  }
  private takeUp(record: SaveRecord): boolean {
    let game: Game;
    try {
      game = Game.load(record, {});
    } catch (error) {
      console.error(error);
      this.toast(`Не удалось загрузить: ${(error as Error).message}`, 'warn');
      return false;
    }
    this.menus.close();
    this.startGame(game);
    return true;
  }
  async quickSave(): Promise<void> {
    if (!this.g?.canSave) this.toast('Сейчас нельзя сохраниться', 'warn');
    else if (await this.bookmark.quickSave()) this.toast('Игра сохранена', 'plain');
  }
  async quickLoad(): Promise<void> {
    if (!(await this.bookmark.quickLoad())) this.toast('Сохранение не найдено', 'warn');
  }

  profile(): { ach: Record<string, number> } {
    try {
      const found: unknown = JSON.parse(localStorage.getItem(profileKey) ?? '{}');
      const ach = isRecord(found) && isRecord(found.ach) ? (found.ach as Record<string, number>) : {};
      return { ...(found as object), ach };
    } catch {
      return { ach: {} };
    }
  }
  achieve(id: string): void {
    const profile = this.profile();
    if (profile.ach[id]) return;
    profile.ach[id] = Date.now();
    writeStored(profileKey, profile);
    const known = ACHIEVEMENTS[id];
    if (known) this.toast(`Достижение: ${known.name}`, 'gold');
  }

  // ── Settings ──

  applySettings(): void {
    const { audio, settings } = this;
    Object.assign(audio.vol, { master: settings.master, music: settings.music, sfx: settings.sfx });
    Object.assign(audio.speech, {
      on: settings.speech,
      vol: settings.speechVol,
      rate: settings.rate,
      m: settings.m,
      f: settings.f,
      narr: settings.narr,
    });
    audio.setVolumes();
  }
  set(change: Partial<Settings>): void {
    Object.assign(this.settings, layOver(this.settings, change));
    writeStored(settingsKey, this.settings);
    this.applySettings();
    if (!this.game) return;
    this.game.difficulty = this.settings.difficulty;
    this.game.autoPause = this.settings.autoPause;
  }

  openSettings(): void {
    const { settings } = this;
    const level = (label: string, key: 'master' | 'music' | 'sfx' | 'speechVol') => ({
      label,
      get: () => Math.round(settings[key] * 10),
      set: (value: number) => this.set({ [key]: value / 10 }),
      from: 0,
      to: 10,
    });
    const flag = (label: string, key: 'speech' | 'autoPause' | 'hints') => ({
      label,
      get: () => settings[key],
      set: (value: boolean) => this.set({ [key]: value }),
    });
    const voices =
      typeof speechSynthesis === 'undefined'
        ? []
        : speechSynthesis.getVoices().filter(({ lang }) => lang.toLowerCase().startsWith('ru'));
    const voice = (label: string, key: 'm' | 'f' | 'narr') => ({
      label,
      get: () => settings[key],
      set: (value: string) => this.set({ [key]: value }),
      choices: {
        '': 'Сам выберет',
        ...Object.fromEntries(voices.map(({ name }) => [name, name])),
        ...(key === 'narr' && { off: 'Молчит' }),
      },
    });
    this.menus.options('Настройки', [
      level('Общая громкость', 'master'),
      level('Музыка', 'music'),
      level('Звуки', 'sfx'),
      flag('Реплики вслух', 'speech'),
      level('Громкость речи', 'speechVol'),
      voice('Мужской голос', 'm'),
      voice('Женский голос', 'f'),
      voice('Рассказчик', 'narr'),
      {
        label: 'Скорость камеры',
        get: () => Math.round(settings.camSpeed * 5),
        set: (value: number) => this.set({ camSpeed: value / 5 }),
        from: 1,
        to: 10,
      },
      {
        label: 'Сложность',
        get: () => settings.difficulty,
        set: (value: string) => this.set({ difficulty: value }),
        choices: { calm: 'Ужин', normal: 'Поход', hard: 'Свадьба' },
      },
      flag('Пауза в начале боя', 'autoPause'),
      flag('Подсказки', 'hints'),
    ]);
  }

  showGameMenu(): void {
    const { g } = this;
    this.book.close(true);
    this.menus.open({
      title: 'Привал',
      actions: () => [
        { label: 'Дальше', act: () => {} },
        { label: 'Сохранить', stays: true, act: () => this.openSlots(true), isDisabled: !g?.canSave },
        { label: 'Загрузить', stays: true, act: () => this.openSlots(false), isDisabled: !this.bookmark.isThere },
        { label: 'Настройки', stays: true, act: () => this.openSettings() },
        { label: 'Как тут живут', stays: true, act: () => this.menus.open(howTo(this)) },
        { label: 'Клавиши', stays: true, act: () => this.menus.keys() },
        { label: 'Главное меню', stays: true, act: () => this.leaveGame() },
      ],
    });
  }
  private leaveGame(): void {
    this.bookmark.keep();
    this.menus.close();
    this.showTitle();
  }

  openSlots(isSaving: boolean): void {
    const { shelf, menus, bookmark } = this;
    const { list } = shelf;
    const when = (time: number) =>
      time ? new Date(time).toLocaleString('ru', { dateStyle: 'short', timeStyle: 'short' }) : '';
    const keep = (slot: Slot) => {
      const place = this.here();
      const isKept = place && shelf.save(slot, place.name ?? '', place.data, place.picture, bookmark.played);
      if (isKept) this.toast('Игра сохранена', 'plain');
      else void menus.message('Не удалось сохранить: нет места. Прежняя запись цела.');
    };
    const own = Array.from({ length: shelf.slots }, (_, slot) => slot);
    const named = isSaving
      ? ['quick']
      : namedSlots.filter((slot) => !isSpared(slot) || list.some((one) => one.slot === slot));
    const rows = [...named, ...own].map((slot) => {
      const save = list.find((one) => one.slot === slot);
      const name = typeof slot === 'number' ? slot + 1 : (slotNames[slot] ?? 'Отложенная');
      const told = save?.isDamaged ? 'не читается' : save ? `${save.name}, ${when(save.time)}` : 'пусто';
      return {
        label: `${name}: ${told}`,
        isDisabled: save ? save.isDamaged : !isSaving,
        act: () => (isSaving ? keep(slot) : void bookmark.goOn(slot)),
      };
    });
    menus.open({
      title: isSaving ? 'Сохранить игру' : 'Загрузить игру',
      className: 'ember-slots',
      actions: [...rows, { label: 'Назад', act: () => {} }],
    });
  }

  // ── The player's hand ──

  private listen(): void {
    const { input, stage, box } = this;
    const { signal } = stage.life;
    const at = (event: MouseEvent) => {
      const { left, top, width } = box.getBoundingClientRect();
      const scale = box.clientWidth / width;
      return [(event.clientX - left) * scale, (event.clientY - top) * scale] as const;
    };
    box.addEventListener('pointerdown', () => this.audio.ensure(), { signal });
    input.onPress((code, event) => {
      this.audio.ensure();
      if (!(event instanceof MouseEvent)) return pressed(this, code, event);
      this.pointer.moveTo(...at(event));
      if (code === 'Mouse0') this.pointer.click(event.shiftKey);
      return false;
    });
    const { view } = stage;
    box.addEventListener(
      'pointermove',
      (event) => {
        const [x, y] = this.pointer.moveTo(...at(event));
        if (!input.held.has('Mouse2')) return;
        this.cam.turn(-x * 0.008);
        this.cam.goBack(y * 0.002);
      },
      { signal },
    );
    view.addEventListener('wheel', ({ deltaY }) => this.cam.goBack(Math.sign(deltaY) * 0.06), {
      signal,
      passive: true,
    });
  }

  destroy(): void {
    this.stage.destroy();
  }
}
