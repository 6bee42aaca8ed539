import './emberlore98.css';
import { Bookmark, type Place } from '#kits/games/bookmark.ts';
import { Input } from '#kits/games/input.ts';
import { Panels } from '#kits/games/panels.ts';
import type { Slot } from '#kits/games/saves.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { isSlowMachine } from '#lib/gpu/renderer.ts';
import { isRecord } from '#lib/records.ts';
import { layOver, readStored, writeStored } from '#lib/stored.ts';
import { Audio } from './front/audio.ts';
import * as book from './front/book.ts';
import * as creation from './front/creation.ts';
import * as hud from './front/hud.ts';
import * as over from './front/over.ts';
import { make } from './front/parts.ts';
import * as play from './front/play.ts';
import { Shelf } from './front/shelf.ts';
import * as shown from './front/shown.ts';
import * as title from './front/title.ts';
import * as travel from './front/travel.ts';
import { Game, type SaveRecord } from './rules/game.ts';
import { lend, type Operations } from './rules/operations.ts';
import type { Creature } from './rules/types.ts';
import { AREAS } from './story/index.ts';
import { ACHIEVEMENTS } from './tables/texts.ts';
import type { Camera, Hover } from './view/eye.ts';
import { type Mark, Renderer } from './view/renderer.ts';

const profileKey = 'emberlore98_profile';
const settingsKey = 'emberlore98_settings';
const slotNames: Readonly<Record<string, string>> = {
  quick: 'Быстрая',
  auto: 'Сама',
  1: '1',
  2: '2',
  3: '3',
  4: '4',
  5: '5',
};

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

export interface Float {
  uid: number;
  text: string;
  col: string;
  t: number;
  life: number;
  isSaying: boolean;
  /** Where it was written last, and how much it was raised above others. */
  at?: readonly [x: number, y: number];
  up?: number;
}

/** The game on its root: one loop that steps it, shows what happened, and draws. */
export class UI {
  readonly stage: Stage;
  readonly box: HTMLElement;
  readonly hud = make('div', 'ember-hud');
  readonly layer = make('div', 'ember-layer');
  readonly toastBox = make('div', 'ember-toasts');
  readonly veil = make('div', 'ember-veil');
  readonly ov: HTMLCanvasElement;
  readonly input: Input<Action>;
  readonly menus: Panels;
  private readonly shelf = new Shelf();
  readonly bookmark: Bookmark<SaveRecord>;
  readonly audio = new Audio();
  readonly settings: Settings;
  readonly keys: ReadonlySet<string>;
  readonly mouse = { x: 0, y: 0 };
  R: Renderer | null = null;
  private painter: Renderer | null | undefined;
  readonly pcv = make('canvas', 'ember-preview');

  g: Game | null = null;
  screen: 'title' | 'create' | 'game' = 'title';
  cam: Camera & { zoom: number; before?: number | undefined } = {
    tx: 0,
    ty: 1,
    tz: 0,
    yaw: 0,
    pitch: 0.7,
    dist: 10,
    fov: 0.95,
    zoom: 0.3,
  };
  loadingEl: HTMLElement | null = null;
  pendingLoad = 0;
  pendingArea = '';
  renderSerial = -1;
  miniBase: HTMLCanvasElement | null = null;
  dlgEl: HTMLElement | null = null;
  slidesEl: HTMLElement | null = null;
  mapEl: HTMLElement | null = null;
  lootEl: HTMLElement | null = null;
  logLines: { text: string; kind: string; t: number }[] = [];
  portraits: Record<string, string> = {};

  hover: Hover = null;
  aim: { x: number; z: number; r: number; ok: boolean } | null = null;
  targeting: { kind: string; id: string; r?: number } | null = null;
  marks: Mark[] = [];
  floats: Float[] = [];
  isShowing = false;

  panel: string | null = null;
  panelChar: Creature | null = null;
  topbar: HTMLElement | null = null;
  bookEl: HTMLElement | null = null;
  menuPanel: HTMLElement | null = null;
  previewOn = false;
  picked = '';
  /** The camera stays with him while a tale is told. */
  lastSpeaker: Creature | null = null;

  /** Somebody has begun to choose: the light stays where it is. */
  isChoosing = false;
  cr: creation.Creation | null = null;
  crEnt: Creature | null = null;

  dead = false;
  time = 0;
  /** When the talk that is shown began. */
  talkSince = -1;
  hudT = 0;
  hudKey = '';

  constructor(root: HTMLElement, host?: Host) {
    this.settings = readStored(settingsKey, { ...usualSettings });
    this.stage = new Stage(root, { className: 'emberlore98', widest: 1440, quality: isSlowMachine() ? 0.6 : 1 }, host);
    const { stage } = this;
    this.box = stage.element;
    this.ov = stage.hud;
    this.box.append(this.hud, this.toastBox, this.veil, this.layer);
    stage.lightOne(this.layer);
    this.input = new Input<Action>(stage, { actions, keys, fixed, store: 'orvane_emberlore98_keys' });
    this.keys = this.input.held;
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
    });
    this.bookmark = new Bookmark(stage, {
      saves: this.shelf,
      panels: this.menus,
      here: () => this.here(),
      open: (record) => this.takeUp(record),
    });
    try {
      this.R = new Renderer(stage.view);
    } catch (error) {
      console.warn('Emberlore 98 goes on without its picture', error);
    }
    this.applySettings();
    stage.life.onEnd(() => {
      this.R?.destroy();
      this.painter?.destroy();
      this.audio.destroy();
    });
    stage.onResize(() => this.fit());
    stage.onRest(() => this.rest());
    this.listen();
    this.showTitle();
    stage.frames((seconds) => this.frame(seconds));
  }

  /** Paints portraits. It is made when the first one is wanted, so that the menu stands at once. */
  get PR(): Renderer | null {
    if (this.painter !== undefined || !this.R) return this.painter ?? null;
    Object.assign(this.pcv, { width: 192, height: 192 });
    try {
      this.painter = new Renderer(this.pcv, { keeps: true });
    } catch (error) {
      console.warn('Emberlore 98 draws its portraits by hand', error);
      this.painter = null;
    }
    return this.painter;
  }

  private fit(): void {
    const { width, ov } =
      this.stage.hud === this.ov ? { width: this.stage.width, ov: this.ov } : { width: 1, ov: this.ov };
    const scale = ov.width / Math.max(1, width);
    ov.getContext('2d')!.setTransform(scale, 0, 0, scale, 0, 0);
    this.box.classList.toggle('is-narrow', width < 760);
  }
  private rest(): void {
    const { isActive } = this.stage;
    const { ctx } = this.audio;
    if (isActive) void ctx?.resume();
    else {
      void ctx?.suspend();
      this.audio.hush();
      if (this.screen === 'game' && this.g?.mode === 'play' && !this.panel && !this.menus.isOpen) this.showGameMenu();
    }
  }

  // ── The loop ──

  frame(seconds: number): void {
    if (this.dead) return;
    this.time += seconds;
    const { g } = this;
    if (this.screen !== 'game' || !g) {
      this.drawFront(seconds);
      return;
    }
    const isWaiting = this.menus.isOpen || this.loadingEl !== null;
    this.pollMove();
    if (!isWaiting) this.pickHover();
    if (!isWaiting && !this.panel) g.update(seconds);
    this.handleEvents();
    if (this.g !== g) return;
    if (this.pendingLoad > 0) {
      this.pendingLoad--;
      if (this.pendingLoad === 0) this.finishLoading();
    } else if (g.areaSerial !== this.renderSerial || (g.pendingGoto && !this.loadingEl))
      this.showLoading(g.pendingGoto?.[0] ?? g.areaId);
    if (!isWaiting && !this.panel) this.bookmark.step(seconds);
    this.follow(g, seconds);
    if (this.R && this.renderSerial === g.areaSerial) this.R.render(g, this.cam, seconds, this.allMarks(g));
    this.drawOver(g, seconds);
    this.updateHud(seconds);
  }

  // ── Beginning, saving, ending ──

  startGame(game: Game): void {
    this.g = game;
    this.screen = 'game';
    this.layer.replaceChildren();
    this.panel = null;
    this.bookEl = null;
    this.hideDialog();
    this.slidesEl = null;
    this.mapEl = null;
    this.lootEl = null;
    this.targeting = null;
    this.hud.hidden = false;
    this.buildHud();
    this.logLines = [];
    this.portraits = {};
    this.floats = [];
    this.marks = [];
    this.renderSerial = -1;
    game.beforeScene = () => this.bookmark.keep();
    this.cam.yaw = game.leader?.face ?? 0;
    this.cam.zoom = 0.3;
    game.autoPause = this.settings.autoPause;
    this.fade(0, 0.1);
    this.showLoading(game.areaId);
    this.box.focus({ preventScroll: true });
  }

  /** Where "Continue" leads: a talk and a fight begin anew, from the moment before them. */
  private here(): Place<SaveRecord> | undefined {
    const { g } = this;
    if (this.screen !== 'game' || !g?.canSave) return undefined;
    return { data: g.serialize(), name: `${AREAS[g.areaId]!.name}, ${g.pc.name}, ур. ${g.pc.lvl}` };
  }
  private takeUp(record: SaveRecord): void {
    try {
      const game = Game.load(record, {});
      this.menus.close();
      this.startGame(game);
    } catch (error) {
      console.error(error);
      this.toast(`Не удалось загрузить: ${(error as Error).message}`, 'warn');
    }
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
    if (!this.g) return;
    this.g.difficulty = this.settings.difficulty;
    this.g.autoPause = this.settings.autoPause;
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
    this.closePanel(true);
    this.menus.open({
      title: 'Привал',
      actions: () => [
        { label: 'Дальше', act: () => {} },
        { label: 'Сохранить', stays: true, act: () => this.openSlots(true), isDisabled: !g?.canSave },
        { label: 'Загрузить', stays: true, act: () => this.openSlots(false), isDisabled: !this.bookmark.isThere },
        { label: 'Настройки', stays: true, act: () => this.openSettings() },
        { label: 'Клавиши', stays: true, act: () => this.menus.keys() },
        { label: 'Главное меню', stays: true, act: () => this.leaveGame() },
      ],
    });
  }
  showMenu(): void {
    this.showTitle();
  }
  private leaveGame(): void {
    this.bookmark.keep();
    this.menus.close();
    this.showTitle();
  }

  openSlots(isSaving: boolean): void {
    const { shelf, menus } = this;
    const { list } = shelf;
    const when = (time: number) =>
      time ? new Date(time).toLocaleString('ru', { dateStyle: 'short', timeStyle: 'short' }) : '';
    const keep = (slot: Slot) => {
      const place = this.here();
      const isKept = place && shelf.save(slot, place.name ?? '', place.data);
      if (isKept) this.toast('Игра сохранена', 'plain');
      else void menus.message('Не удалось сохранить: нет места. Прежняя запись цела.');
    };
    const rows = Object.entries(slotNames).map(([key, name]) => {
      const slot = Number(key) ? Number(key) - 1 : key;
      const save = list.find((one) => one.slot === slot);
      const told = save?.isDamaged ? 'не читается' : save ? `${save.name}, ${when(save.time)}` : 'пусто';
      return {
        label: `${name}: ${told}`,
        isDisabled: isSaving ? slot === 'auto' || save?.isDamaged : !save || save.isDamaged,
        act: () => {
          const record = isSaving ? undefined : shelf.load(slot);
          if (record) this.takeUp(record);
          else if (isSaving) keep(slot);
        },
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
      if (!(event instanceof MouseEvent)) return this.pressed(code, event);
      const [x, y] = at(event);
      Object.assign(this.mouse, { x, y });
      if (code === 'Mouse0') this.clickWorld(event.shiftKey);
      return false;
    });
    const { view } = stage;
    box.addEventListener(
      'pointermove',
      (event) => {
        const [x, y] = at(event);
        if (this.keys.has('Mouse2')) {
          this.cam.yaw -= (x - this.mouse.x) * 0.008;
          this.cam.zoom = Math.max(0, Math.min(1, this.cam.zoom + (y - this.mouse.y) * 0.002));
        }
        Object.assign(this.mouse, { x, y });
      },
      { signal },
    );
    view.addEventListener(
      'wheel',
      ({ deltaY }) => {
        this.cam.zoom = Math.max(0, Math.min(1, this.cam.zoom + Math.sign(deltaY) * 0.06));
      },
      { signal, passive: true },
    );
  }

  destroy(): void {
    if (this.dead) return;
    this.dead = true;
    this.stage.destroy();
  }
}

export interface UI
  extends Operations<typeof book>,
    Operations<typeof creation>,
    Operations<typeof hud>,
    Operations<typeof over>,
    Operations<typeof play>,
    Operations<typeof shown>,
    Operations<typeof title>,
    Operations<typeof travel> {}

lend(UI.prototype, [book, creation, hud, over, play, shown, title, travel]);
