import './ciriel98.css';
import { createSaves, Settings } from '#kits/games/saves.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Battle } from './rules/battle.ts';
import { Field } from './rules/field.ts';
import type { FieldEvent, FieldInput } from './rules/field-types.ts';
import { TS } from './rules/field-types.ts';
import { Flight } from './rules/flight.ts';
import { ensure, forget, gain, rest } from './rules/party.ts';
import { FORMAT, isSave, pack, type SaveRecord, upgrade, write } from './rules/save.ts';
import type { Statement } from './rules/script.ts';
import { type Direction, fit, newState, STEP, type State } from './rules/state.ts';
import { CHAPTERS } from './tables/chapters.ts';
import { HEROES } from './tables/heroes.ts';
import { MAPS } from './tables/maps.ts';
import { RESPITES } from './tables/respites.ts';
import { BACKGROUNDS } from './view/art/backgrounds.ts';
import { Audio } from './view/audio.ts';
import { type BattleResult, BattleView } from './view/battle/battle-view.ts';
import { FieldView } from './view/field-view.ts';
import { type FlightResult, FlightView } from './view/flight/flight-view.ts';
import { centred, draw, measure } from './view/font.ts';
import { Gfx, surface } from './view/gfx.ts';
import { Input } from './view/input.ts';
import { BOX, bevel, GOLD, INK, type Pen, SHADOW } from './view/kit.ts';
import { helpList, pauseList, titleEntries } from './view/menus.ts';
import { ChapterCard } from './view/screens/chapter-card.ts';
import { DraughtsScreen } from './view/screens/draughts.ts';
import { EndingScreen } from './view/screens/ending.ts';
import { type Area, drawList, type List, type Screen } from './view/screens/menu.ts';
import { PalaceScreen } from './view/screens/palace.ts';
import { RespiteScreen } from './view/screens/respite.ts';
import { TitleScreen } from './view/screens/title.ts';
import { Stroll } from './view/stroll.ts';
import { VN } from './view/vn.ts';

/** How many there are, for whoever looks for leaks. */
export const live = { uis: 0, loops: 0, audio: 0 };

export interface Encounter {
  group: string;
  advantage?: string | undefined;
  /** It belongs to a scene of the story. */
  script?: boolean;
  dev?: boolean;
  /** The object of the field that began it. */
  obj?: string;
}

export interface Options {
  difficulty: string;
  sound: number;
  music: number;
  /** Endings that somebody has seen. */
  endings: string;
}

export class UI {
  readonly root: HTMLElement;
  readonly stage: Stage;
  readonly gfx = new Gfx();
  readonly canvas = this.gfx.canvas;
  readonly observer: ResizeObserver;
  readonly sound = new Audio();
  readonly vn: VN;
  readonly options = new Settings<Options>('ciriel98', { difficulty: 'normal', sound: 8, music: 6, endings: '' });
  readonly store = createSaves<SaveRecord>('ciriel98', {
    store: 'web',
    slots: 7,
    version: FORMAT,
    upgrade,
    check: isSave,
  });
  screen = fit(0, 0);
  overlay: Screen | null = null;
  under: Screen | null = null;
  field: Field | null = null;
  fieldView: FieldView | null = null;
  /** Where the pointer has sent her. */
  stroll: Stroll | null = null;
  battle: BattleView | null = null;
  flight: FlightView | null = null;
  card: { chapter: string } | null = null;
  menu: List | null = null;
  menuIndex = 0;
  menuHits: Area[] = [];
  loc: unknown = null;
  titleShown = false;
  defeats = 0;
  readonly edges = new Set<string>();
  padHeld = new Set<string>();
  padPrev = new Set<string>();
  device = 'keys';
  acc = 0;
  last = 0;
  frames = 0;
  paused = false;
  dead = false;
  skyCanvas: HTMLCanvasElement | null = null;
  private readonly keys = new Set<string>();
  private notice = { text: '', left: 0 };
  private goal = { text: '', since: 0 };
  private scene = { shown: '', since: -1 };
  private readonly before = surface(640, 480).pen;
  private wasRunning = true;
  private isHeard = false;

  constructor(root: HTMLElement, host?: Host) {
    this.root = root;
    this.stage = new Stage(root, { className: 'ci-root', hasView: false }, host);
    this.stage.element.append(this.canvas);
    this.vn = new VN(this, this.sound);
    this.observer = new ResizeObserver(() => this.resize());
    this.observer.observe(root);
    this.resize();
    this.listen();
    this.setVolumes();
    live.uis++;
    live.loops++;
    this.showTitle();
    this.stage.life.frames((_seconds, now) => this.frame(now));
  }

  get state(): State {
    return this.vn.state;
  }
  get settings(): { difficulty: string } {
    return this.options.values;
  }
  get ac(): AudioContext | null {
    return this.sound.card.context ?? null;
  }
  get isActive(): boolean {
    return this.stage.isActive;
  }
  /** For whoever asks from outside whether somebody plays. */
  get mode(): 'title' | 'play' {
    return this.titleShown ? 'title' : 'play';
  }
  get resting(): boolean {
    return this.overlay instanceof RespiteScreen;
  }
  get place(): string {
    const { bg } = this.vn.story.vn;
    if (this.state.respite) return RESPITES[this.state.respite.id]?.name ?? '';
    return this.field?.def.name ?? (bg ? (BACKGROUNDS[bg]?.place ?? '') : '');
  }

  // ── Size and input ──

  resize(): void {
    this.screen = fit(this.root.clientWidth || 640, this.root.clientHeight || 480);
    const { x, y, w, h } = this.screen;
    Object.assign(this.canvas.style, {
      position: 'absolute',
      inset: 'auto',
      left: `${x}px`,
      top: `${y}px`,
      width: `${w}px`,
      height: `${h}px`,
    });
  }

  private listen(): void {
    const { signal } = this.stage.life;
    const isOurs = ({ target }: Event) =>
      this.isActive && !(target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement);
    window.addEventListener(
      'keydown',
      (event) => {
        if (!isOurs(event) || event.altKey || event.metaKey) return;
        const isOfPage = /^F\d+$/.test(event.code) && !['F1', 'F5'].includes(event.code);
        if (isOfPage || event.code === 'Tab') return;
        event.preventDefault(); // F5 saves, and must not load the page anew.
        this.keys.add(event.code);
        this.device = 'keys';
        if (!event.repeat) this.press(event.code);
      },
      { signal },
    );
    window.addEventListener('keyup', ({ code }) => this.keys.delete(code), { signal });
    window.addEventListener('blur', () => this.keys.clear(), { signal });
    this.root.addEventListener('pointerdown', (event) => this.point(event, true), { signal });
    this.canvas.addEventListener('pointermove', (event) => this.point(event, false), { signal });
    this.canvas.addEventListener('wheel', (event) => this.vn.scroll(event.deltaY < 0 ? 3 : -3), {
      signal,
      passive: true,
    });
    this.canvas.addEventListener('contextmenu', (event) => event.preventDefault(), { signal });
  }

  private point(event: PointerEvent, isPress: boolean): void {
    if (!this.isActive) return;
    const box = this.canvas.getBoundingClientRect();
    const x = ((event.clientX - box.left) / box.width) * 640;
    const y = ((event.clientY - box.top) / box.height) * 480;
    if (isPress) this.click(x, y, event.button);
    else this.hover(x, y);
  }

  private click(x: number, y: number, button: number): void {
    if (this.menu) {
      if (button === 2) this.closeMenu();
      else this.menuHits.find((one) => x >= one.x && x < one.x + one.w && y >= one.y && y < one.y + one.h)?.fn();
    } else if (this.card) this.cardKey('Enter');
    else if (this.overlay) this.overlay.click?.(x, y, button);
    else if (this.battle) this.battle.click(x, y, button);
    else if (this.flight) this.flight.click(x, y, button);
    else if (this.vn.active) this.vn.click(x, y, button);
    else if (this.field && button === 0) this.walkTo(x, y);
  }

  private walkTo(x: number, y: number): void {
    const [ox, oy] = this.fieldView!.camera();
    this.stroll ??= new Stroll(this.field!);
    if (!this.stroll.to(Math.floor((x / 2 + ox) / TS), Math.floor((y / 2 + oy) / TS))) this.sound.sfx('no');
  }

  private hover(x: number, y: number): void {
    if (this.menu) {
      const at = this.menuHits.findIndex((one) => x >= one.x && x < one.x + one.w && y >= one.y && y < one.y + one.h);
      if (at >= 0) this.menuIndex = at;
    } else if (this.overlay) this.overlay.hover?.(x, y);
    else (this.battle ?? this.flight ?? this.vn).hover(x, y);
  }

  press(code: string): void {
    if (!code) return;
    if (code === 'F1') {
      if (this.menu) this.closeMenu();
      else this.openList(helpList(this));
      return;
    }
    if (this.menu) {
      this.menuKey(code);
      return;
    }
    if (code === 'F5') {
      if (!this.overlay && !this.battle && !this.flight) this.quickSave();
      return;
    }
    if (this.card) {
      this.cardKey(code);
      return;
    }
    for (const mode of [this.overlay, this.battle, this.flight, this.vn]) if (mode?.key(code)) return;
    if (code === 'Escape') this.openMenu();
    else if (this.field) this.edges.add(code);
  }

  pollPad(): void {
    const pad = navigator.getGamepads?.().find((one) => one?.connected);
    const held = Input.pad(pad);
    this.padHeld = new Set([...held].map((name) => Input.TO_KEY[name]));
    const before = this.padPrev;
    this.padPrev = held;
    for (const name of held) {
      if (before.has(name)) continue;
      this.device = 'pad';
      this.audio();
      const isBack = this.menu || this.vn.backlog || this.overlay?.wantsBack || this.battle?.wantsBack;
      if (name !== 'b' || isBack) this.press(Input.TO_KEY[name]);
    }
  }

  /** Sound may begin once somebody has pressed something. */
  audio(): void {
    this.sound.card.wake();
  }

  held(): ReadonlySet<string> {
    return this.padHeld.size ? new Set([...this.keys, ...this.padHeld]) : this.keys;
  }

  fieldInput(): FieldInput {
    const held = this.held();
    const has = (...codes: string[]) => codes.some((code) => held.has(code));
    const isNew = (...codes: string[]) => codes.some((code) => this.edges.has(code));
    const record = {
      dx: Number(has('ArrowRight', 'KeyD')) - Number(has('ArrowLeft', 'KeyA')),
      dy: Number(has('ArrowDown', 'KeyS')) - Number(has('ArrowUp', 'KeyW')),
      sneak: has('ShiftLeft', 'ShiftRight'),
      interact: isNew('Enter', 'Space'),
      sense: isNew('KeyQ'),
      push: isNew('KeyZ'),
      pull: isNew('KeyX'),
    };
    this.edges.clear();
    const { dx, dy, interact, push, pull, sense } = record;
    if (dx || dy || interact || push || pull || sense) this.stroll?.stop();
    const strolled = this.stroll?.input(STEP);
    return strolled ? { ...strolled, sneak: record.sneak } : record;
  }

  // ── Menus ──

  openMenu(): void {
    if (!this.titleShown) this.openList(pauseList(this));
  }
  openList(list: List): void {
    this.menu = list;
    const at = list.rows.findIndex(({ isEnabled }) => isEnabled !== false);
    this.menuIndex = Math.max(0, at);
    this.sound.click();
  }
  closeMenu(): void {
    this.menu?.back();
  }
  /** What lay under the menu goes on. */
  restore(): void {
    this.menu = null;
    this.edges.clear();
    this.keys.clear();
  }
  get menuActs(): (() => void)[] {
    return this.menu?.rows.map(({ fn }) => fn) ?? [];
  }
  pick(index: number): void {
    const count = this.menuActs.length;
    if (count === 0) return;
    this.menuIndex = (index + count) % count;
    this.sound.blip(700);
  }
  menuKey(code: string): void {
    if (code === 'Escape') this.closeMenu();
    else if (code === 'ArrowUp' || code === 'KeyW') this.pick(this.menuIndex - 1);
    else if (code === 'ArrowDown' || code === 'KeyS') this.pick(this.menuIndex + 1);
    else if (code === 'Enter' || code === 'Space') {
      const entry = this.menu?.rows[this.menuIndex];
      if (entry?.isEnabled === false) this.sound.sfx('no');
      else entry?.fn();
    }
  }

  setVolumes(): void {
    const { sound, music } = this.options.values;
    this.sound.card.setVolumes({ effects: sound / 10, music: music / 10 });
  }

  say(text: string): void {
    this.notice = { text, left: 2.6 };
  }

  // ── Title, new game, saves ──

  showTitle(): void {
    this.menu = null;
    this.field = null;
    this.fieldView = null;
    this.battle = null;
    this.flight = null;
    this.card = null;
    this.loc = null;
    this.vn.load(newState());
    this.titleShown = true;
    this.under = null;
    this.overlay = new TitleScreen(this, titleEntries(this));
    this.edges.clear();
  }

  leaveTitle(): void {
    this.titleShown = false;
    this.overlay = null;
    this.menu = null;
  }

  newGame(difficulty: string): void {
    this.leaveTitle();
    this.options.change({ difficulty });
    const state = newState();
    state.difficulty = difficulty;
    this.defeats = 0;
    this.vn.load(state);
    this.vn.advance();
  }

  /** F5 and the menu; over a field the scene that is under way is kept, too. */
  saveTo(key: number | string, kind: string, name: string, resume: string | null = null): boolean {
    const { state, story } = this.vn;
    try {
      state.scene = { ...story.snapshot(), busy: this.vn.active };
      state.resume = resume;
      const thumb = resume ? null : this.thumb();
      write(this.store, key, pack(state, { place: this.place, thumb }, kind), this.saveName());
      if (name) this.say(`Сохранено: ${name}`);
      return true;
    } catch (error) {
      console.warn('The game could not be saved', error);
      this.say('Не удалось сохранить');
      return false;
    } finally {
      state.resume = null;
    }
  }

  private saveName(): string {
    const { short } = CHAPTERS[this.state.chapter]!;
    return `${short}${this.place ? ` · ${this.place}` : ''}`;
  }
  get canSave(): boolean {
    return !this.titleShown && !this.battle && !this.flight && !(this.overlay && !this.resting);
  }
  quickSave(): void {
    if (this.canSave && this.saveTo(0, 'quick', 'быстрая запись')) this.sound.sfx('save');
  }
  autosave(label: string | null): void {
    this.saveTo('auto', 'auto', '', label);
  }

  thumb(): string | null {
    try {
      const small = document.createElement('canvas');
      small.width = 160;
      small.height = 120;
      const pen = small.getContext('2d')!;
      pen.imageSmoothingEnabled = false;
      const source = this.resting ? this.overlay : this.under;
      if (source) {
        const whole = new Gfx();
        source.draw(whole);
        pen.drawImage(whole.canvas, 0, 0, 160, 120);
        whole.destroy();
      } else if (this.vn.hasStage) {
        const whole = new Gfx();
        this.vn.drawStage(whole.g);
        this.vn.drawBusts(whole.g);
        pen.drawImage(whole.canvas, 0, 0, 160, 120);
        whole.destroy();
      } else pen.drawImage(this.gfx.low, 0, 0, 160, 120);
      return small.toDataURL('image/jpeg', 0.7);
    } catch {
      return null;
    }
  }

  load(slot: number | string): void {
    const record = this.store.load(slot);
    if (record) this.loadGame(record);
    else this.say('Эту запись не прочитать');
  }

  loadGame(record: SaveRecord): void {
    const state = JSON.parse(JSON.stringify(record.S)) as State;
    const { resume } = state;
    state.resume = null;
    this.leaveTitle();
    Object.assign(this, {
      under: null,
      battle: null,
      flight: null,
      card: null,
      field: null,
      fieldView: null,
      defeats: 0,
    });
    this.vn.load(state);
    this.options.change({ difficulty: state.difficulty ?? 'normal' });
    const { field, respite, scene } = state;
    if (field && MAPS[field.map]) this.openField(field.map, field.x, field.y, field.dir);
    if (resume) this.vn.runLabel(resume);
    else if (respite) this.startRespite(respite.id);
    // A scene that was interrupted on the field goes on, or it would be lost: its trigger is spent.
    else if (!this.field || scene?.busy) this.vn.advance();
    else this.vn.story.done = true;
    this.say('Игра загружена');
  }

  // ── What the story asks for ──

  perform(statement: Statement): void {
    const { vn } = this;
    const { label } = vn.story.pc;
    const next = () => vn.advance();
    switch (statement.op) {
      case 'battle': {
        this.autosave(label);
        this.startBattle({ group: statement.words[0]!, advantage: statement.out.adv, script: true });
        break;
      }
      case 'flight':
        this.startFlight(statement.words[0]!, label);
        break;
      case 'field': {
        const [map = '', x, y, dir = 'down'] = statement.words;
        this.openField(map, Number(x) * TS + 8, Number(y) * TS + 14, dir as Direction);
        next();
        break;
      }
      case 'respite':
        vn.hold();
        this.startRespite(statement.words[0]!);
        this.autosave(null);
        break;
      case 'palace':
        this.overlay = new PalaceScreen(this, {
          state: this.state,
          done: () => {
            this.overlay = null;
            next();
          },
        });
        break;
      case 'draughts': {
        const who = statement.words[0]!;
        this.overlay = new DraughtsScreen(this, {
          who,
          done: (outcome) => {
            this.state.flags[`game_${who}`] = outcome;
            this.overlay = null;
            next();
          },
        });
        break;
      }
      case 'forget':
        forget(this.state);
        next();
        break;
      case 'chapter':
        this.beginChapter(statement.words[0]!, label);
        break;
      case 'card':
        this.card = { chapter: statement.words[0]! };
        break;
      case 'ending':
        this.finishGame(statement.words[0]!);
        break;
      default:
        next();
    }
  }

  private beginChapter(id: string, label: string): void {
    this.state.chapter = id;
    this.state.field = null;
    this.state.respite = null;
    this.closeField();
    this.under = null;
    if (id !== 'pro') this.autosave(label);
    this.overlay = new ChapterCard(this, {
      id,
      done: () => {
        this.overlay = null;
        this.vn.advance();
      },
    });
  }

  private finishGame(id: string): void {
    const seen = new Set(this.options.values.endings.split(' ').filter(Boolean));
    this.options.change({ endings: [...seen.add(id)].join(' ') });
    this.closeField();
    this.overlay = new EndingScreen(id, () => this.showTitle());
  }

  /** Nobody speaks any more: back to where one was. */
  idle(): void {
    Object.assign(this.vn.story.vn, { bg: null, still: null, cg: null, busts: {} });
    if (this.under) {
      this.overlay = this.under;
      this.under = null;
      if (this.overlay instanceof RespiteScreen) this.overlay.resume();
    } else if (this.field) {
      if (!this.state.field) this.closeField();
      else this.field.refresh();
      this.edges.clear();
    }
  }

  openField(map: string, x: number, y: number, dir: Direction): void {
    ensure(this.state);
    this.field = new Field(this.state, map, null, { x, y, dir });
    this.fieldView = new FieldView(this.field);
    this.stroll = null;
    Object.assign(this.vn.story.vn, { bg: null, still: null, cg: null, busts: {} });
    this.edges.clear();
  }
  private closeField(): void {
    this.field = null;
    this.fieldView = null;
  }

  startRespite(id: string): void {
    this.state.respite = { id };
    this.state.field = null;
    this.closeField();
    rest(this.state);
    this.overlay = new RespiteScreen(this, {
      id,
      pick: (label, isLeaving) => {
        this.under = isLeaving ? null : this.overlay;
        this.overlay = null;
        if (isLeaving) this.state.respite = null;
        this.vn.runLabel(label);
      },
    });
  }

  // ── Fights and flights ──

  startBattle(encounter: Encounter, help = false): void {
    const { state, defeats } = this;
    ensure(state);
    if (defeats > 0) rest(state);
    const fights = Number(state.flags.fights ?? 0) + 1;
    state.flags.fights = fights;
    const seed = 7919 * fights + Math.round(10 * state.time);
    const { group, advantage, script = false } = encounter;
    const battle = new Battle({ S: state, group, advantage, seed, help, retry: defeats, noFlee: script });
    this.battle = new BattleView(this, { battle, defeats, onEnd: (result) => this.endBattle(encounter, result) });
    this.edges.clear();
  }

  endBattle(encounter: Encounter, result: BattleResult): void {
    const battle = this.battle!.b;
    this.battle = null;
    this.keys.clear();
    if (result.over === 'lose') {
      this.defeats++;
      this.startBattle(encounter, result.help);
      return;
    }
    this.defeats = 0;
    this.reward(battle, encounter.group);
    if (encounter.script) {
      this.vn.advance();
      return;
    }
    if (encounter.dev || !this.field) {
      rest(this.state);
      this.startBattle(encounter);
      return;
    }
    if (result.over === 'win') this.field.resolve(encounter.obj!, 'won');
    else this.field.release(encounter.obj!);
  }

  private reward(battle: Battle, group: string): void {
    const { state } = this;
    battle.keep();
    const { xp, credits, dark, talked } = battle.rewards ?? { xp: 0, credits: 0, dark: 0, talked: 0 };
    state.credits = Math.max(0, state.credits + credits + battle.betResult());
    state.dark = Math.min(100, state.dark + dark);
    state.flags[`fight_${group}`] = battle.outcome ?? (talked ? 'talked' : 'won');
    const risen = gain(state, xp);
    if (risen.length) this.say(`Новый уровень: ${risen.map((id) => HEROES[id]!.name).join(', ')}`);
  }

  startFlight(id: string, label: string | null = null, isPractice = false, help = false): void {
    const { state } = this;
    if (label) this.autosave(label);
    const flights = Number(state.flags.flights ?? 0) + 1;
    state.flags.flights = flights;
    const seed = 104729 * flights + Math.round(10 * state.time);
    const flight = new Flight({ id, seed, difficulty: state.difficulty, help });
    this.flight = new FlightView(this, {
      flight,
      defeats: this.defeats,
      onEnd: (result) => this.endFlight(id, isPractice, result),
    });
    this.edges.clear();
  }

  endFlight(id: string, isPractice: boolean, result: FlightResult): void {
    this.flight = null;
    this.keys.clear();
    if (result.over === 'lose') {
      this.defeats++;
      this.startFlight(id, null, isPractice, result.help);
      return;
    }
    this.defeats = 0;
    gain(this.state, 30 + 4 * (result.stats?.kills ?? 0));
    if (isPractice) this.startFlight(id, null, true);
    else this.vn.advance();
  }

  dance(): void {
    const { field, state } = this;
    if (!field) return;
    state.flags[`danced_${field.id}`] = true;
    rest(state);
    this.sound.sfx('heal');
    const text =
      'Сириэль танцует так, как её учили: медленно, одним вессилом, чтобы не разбудить. Ссадины смотрят и закрываются.';
    this.vn.showLines([['-', text]], { id: 'field.dance' }, () => this.edges.clear());
  }

  private drain(field: Field): void {
    for (const event of field.events.splice(0)) {
      this.tell(event, field);
      if (this.vn.active || this.battle) break;
    }
  }

  private tell(event: FieldEvent, field: Field): void {
    switch (event.type) {
      case 'scene':
        if (event.autosave) this.autosave(event.label);
        this.sound.sfx('seen');
        this.vn.runLabel(event.label);
        break;
      case 'battle':
        this.startBattle({ group: event.group, advantage: event.advantage, obj: event.obj });
        break;
      case 'lines':
        this.sound.sfx('lamp');
        if (event.pay) this.say(`${event.name}: +${event.pay} кредитов`);
        this.vn.showLines(event.lines, { id: `field.${event.obj}`, name: event.name }, () => field.refresh());
        break;
      case 'dance':
        this.dance();
        break;
      case 'note':
        this.say(event.text);
        this.sound.sfx('find');
        break;
      case 'sense':
        this.sound.sfx('sense');
        if (event.found) this.say('Тут что-то есть');
        break;
      case 'cover':
        if (event.why === 'seen') {
          this.say(`Это заметили. Подозрение: ${Math.round(this.state.cover?.sus ?? 0)}`);
          this.sound.sfx('seen');
        }
        break;
      case 'storm':
        this.say({ calm: 'Стихло', warn: 'Сейчас задует. Под крышу', blow: 'Буря' }[event.phase] ?? '');
        this.sound.sfx('wind');
        break;
      case 'open':
        this.sound.sfx('open');
        break;
      case 'fill':
        this.sound.sfx('thud');
        break;
      case 'scorch':
        break;
    }
  }

  // ── Frames ──

  frame(now: number): void {
    if (this.dead) return;
    const seconds = Math.max(0, Math.min(0.25, (now - this.last) / 1000));
    this.last = now;
    const isRunning = this.isActive && !document.hidden;
    if (isRunning !== this.wasRunning) this.sound.card.rest(!isRunning);
    this.wasRunning = isRunning;
    if (this.ac && !this.isHeard) {
      this.isHeard = true;
      live.audio++;
    }
    this.paused = !isRunning || this.menu !== null;
    if (isRunning) this.pollPad();
    this.notice.left -= seconds;
    if (this.paused) this.acc = 0;
    else {
      this.acc += seconds;
      for (; this.acc >= STEP; this.acc -= STEP) this.update(STEP);
    }
    this.sound.music(this.musicWanted());
    this.draw(!isRunning);
    this.frames++;
  }

  update(seconds: number): void {
    if (!this.titleShown) this.state.time += seconds;
    if (this.overlay) this.overlay.update(seconds);
    else if (this.battle) this.battle.update(seconds);
    else if (this.flight) this.flight.update(seconds);
    else {
      this.vn.update(seconds);
      if (!this.field || this.vn.active || this.card) return;
      this.field.step(seconds, this.fieldInput());
      this.fieldView!.update(seconds);
      this.drain(this.field);
    }
  }

  musicWanted(): string | null {
    const { overlay, vn, field } = this;
    if (overlay && 'music' in overlay) return overlay.music ?? null;
    if (this.battle) return 'battle';
    if (this.flight) return 'flight';
    const own = vn.story.vn.music;
    if (vn.active || !field) return own;
    return field.def.music ?? own;
  }

  draw(isInactive: boolean): void {
    const { gfx, vn } = this;
    const { g } = gfx;
    g.globalAlpha = 1;
    if (this.overlay) this.overlay.draw(gfx);
    else if (this.battle) {
      this.battle.drawLayer(gfx.lowPen);
      gfx.showLow();
      this.battle.draw(g);
    } else if (this.flight) {
      this.flight.drawLayer(gfx.lowPen);
      gfx.showLow();
      this.flight.draw(g);
    } else this.drawStory(g);
    if (!this.overlay && !this.battle && !this.flight) vn.drawWords(g);
    if (this.card) this.drawCard(g);
    if (this.notice.left > 0) this.drawNotice(g);
    if (this.menu) {
      g.fillStyle = 'rgba(52,40,76,0.72)';
      g.fillRect(0, 0, 640, 480);
      this.menuHits = drawList(g, this.menu, this.menuIndex);
    }
    if (!isInactive) return;
    g.fillStyle = 'rgba(8,6,16,0.4)';
    g.fillRect(0, 0, 640, 480);
  }

  /** Keeps the last picture of the place that is left. */
  private noteScene(): void {
    const { bg, time, still, cg } = this.vn.story.vn;
    const shown = [bg, time, still, cg, this.field?.id].join(':');
    if (shown === this.scene.shown) return;
    this.scene = { shown, since: this.state.time };
    this.before.drawImage(this.gfx.canvas, 0, 0);
  }

  /** It gives way to the next one. */
  private fade(g: Pen): void {
    const left = 1 - (this.state.time - this.scene.since) / 0.35;
    if (left <= 0 || left > 1) return;
    g.globalAlpha = left;
    g.drawImage(this.before.canvas, 0, 0);
    g.globalAlpha = 1;
  }

  private drawStory(g: Pen): void {
    const { vn, field, fieldView, gfx } = this;
    this.noteScene();
    if (vn.hasStage) vn.drawStage(g);
    else if (this.under) this.under.draw(gfx);
    else if (field && fieldView) {
      fieldView.draw(gfx.lowPen);
      gfx.showLow();
      if (!vn.active) {
        this.drawGoalOfStroll(g, fieldView);
        this.prompts(g, field);
      }
    } else {
      g.fillStyle = '#05030a';
      g.fillRect(0, 0, 640, 480);
    }
    if (vn.active) vn.drawBusts(g);
    this.fade(g);
  }

  private drawNotice(g: Pen): void {
    const { text, left } = this.notice;
    const width = measure('text', text) + 24;
    g.globalAlpha = Math.min(1, left * 2);
    bevel(g, Math.round(320 - width / 2), 10, width, 24, ...BOX);
    centred(g, 'text', text, 320, 14, INK, SHADOW);
    g.globalAlpha = 1;
  }

  prompts(g: Pen, field: Field): void {
    this.drawGoal(g, field);
    if (field.p.sneak) draw(g, 'text', 'Сириэль крадётся', 96, 445, '#c8c0a0', SHADOW);
    const { verb, push, pull } = field.prompt;
    const label = (action: string) => Input.label(action, this.device);
    const parts = [
      ...(verb ? [`${label('ok')}: ${verb}`] : []),
      ...(push ? [`${label('push')}: Толчок`] : []),
      ...(pull ? [`${label('pull')}: Притяжение`] : []),
    ];
    if (this.state.cover)
      draw(
        g,
        'text',
        `Подозрение: ${Math.round(this.state.cover.sus)} %`,
        16,
        12,
        this.state.cover.sus > 60 ? '#ff8a60' : INK,
        SHADOW,
      );
    if (parts.length === 0) return;
    const text = parts.join('    ');
    const width = measure('text', text) + 28;
    bevel(g, Math.round(320 - width / 2), 424, width, 24, 'rgba(20,14,32,0.88)', '#8a7a60', '#2a2018');
    centred(g, 'text', text, 320, 428, INK, SHADOW);
  }

  private drawGoalOfStroll(g: Pen, view: FieldView): void {
    const goal = this.stroll?.goal;
    if (!goal) return;
    const [ox, oy] = view.camera();
    g.strokeStyle = GOLD;
    g.lineWidth = 2;
    g.globalAlpha = 0.55 + 0.3 * Math.sin(this.state.time * 8);
    g.beginPath();
    g.ellipse((goal[0] * TS + 8 - ox) * 2, (goal[1] * TS + 12 - oy) * 2, 14, 7, 0, 0, 7);
    g.stroke();
    g.globalAlpha = 1;
  }

  /** Bright when it is new, then only a reminder. */
  private drawGoal(g: Pen, field: Field): void {
    const { goal } = field;
    if (goal !== this.goal.text) this.goal = { text: goal, since: this.state.time };
    const isNew = this.state.time - this.goal.since < 5;
    if (!goal) return;
    const width = measure('text', goal);
    const x = 624 - width;
    g.fillStyle = 'rgba(20,14,32,0.66)';
    g.fillRect(x - 8, 452, width + 16, 22);
    draw(g, 'text', goal, x, 456, isNew ? GOLD : '#b0a890', SHADOW);
  }

  drawCard(g: Pen): void {
    const { done, after, next, stage } = CHAPTERS[this.card!.chapter] ?? CHAPTERS.ch1!;
    const lines = [
      done,
      after,
      `${next} появится на этапе ${stage}.`,
      `${Input.label('ok', this.device)}: в главное меню`,
    ];
    const width = Math.max(...lines.map((text, at) => measure(at ? 'text' : 'bold', text))) + 60;
    const height = 30 + 20 * lines.length;
    const top = 200 - height / 2;
    bevel(g, Math.round(320 - width / 2), top, width, height, 'rgba(20,14,32,0.96)', '#d8b884', '#4a3020');
    for (const [at, text] of lines.entries())
      centred(g, at ? 'text' : 'bold', text, 320, top + 14 + 20 * at, at ? INK : GOLD, SHADOW);
  }

  cardKey(code: string): void {
    if (['Enter', 'Space', 'Escape'].includes(code)) this.showTitle();
  }

  // ── Leaving ──

  /** The way out keeps what can be kept. */
  keepAll(): void {
    if (this.titleShown) return;
    if (this.canSave) this.saveTo('auto', 'auto', '', null);
    this.vn.keepRead();
  }
  reportState(): unknown {
    return { place: this.place, label: this.vn.story.pc, state: this.state };
  }

  destroy(): void {
    if (this.dead) return;
    this.keepAll();
    this.dead = true;
    live.loops--;
    live.uis--;
    if (this.isHeard) live.audio--;
    this.observer.disconnect();
    this.sound.destroy();
    this.gfx.destroy();
    this.stage.destroy();
  }
}
