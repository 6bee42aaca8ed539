/*
 * Runs one window of the game: it takes keys, clicks and the pad, moves the time on in fixed steps
 * and draws whatever is on top. Clicks and keys look for a taker from above to below: the menu,
 * the closing card, an overlay, a fight or flight, the words of the story, and last the field. The
 * story in vn leads; perform carries out a statement and then either lets the story go on at once
 * or leaves that to whoever finishes the fight, board or screen. The state belongs to vn and is
 * exchanged on load, so it is asked for anew through the getter. Saves go through keeping and come
 * back by loadGame, which has to rebuild the place before the scene.
 */
import { drawLayer } from './view/battle/draw.ts';
import './ciriel98.css';
import { createSaves, Settings } from '#kits/games/saves.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Bouts } from './bouts.ts';
import { Field } from './rules/field.ts';
import type { FieldInput } from './rules/field-types.ts';
import { TS } from './rules/field-types.ts';
import { ensure, forget, rest } from './rules/party.ts';
import { FORMAT, isSave, type SaveRecord, upgrade } from './rules/save.ts';
import type { Statement } from './rules/script.ts';
import { type Direction, newState, STEP, type State } from './rules/state.ts';
import { MAPS } from './tables/maps.ts';
import { RESPITES } from './tables/respites.ts';
import { BACKGROUNDS } from './view/art/backgrounds.ts';
import { Audio } from './view/audio.ts';
import type { BattleView } from './view/battle/battle-view.ts';
import { Controls } from './view/controls.ts';
import { FieldHud } from './view/field-hud.ts';
import { FieldNews } from './view/field-news.ts';
import { FieldView } from './view/field-view.ts';
import type { FlightView } from './view/flight/flight-view.ts';
import { Gfx } from './view/gfx.ts';
import { Keeping } from './view/keeping.ts';
import { cover, type Pen } from './view/kit.ts';
import { Melt } from './view/melt.ts';
import { MenuBox } from './view/menu-box.ts';
import { helpList, helpTitle, pauseList, titleEntries } from './view/menus.ts';
import { Notice } from './view/notice.ts';
import { ChapterCard, drawComing } from './view/screens/chapter-card.ts';
import { DraughtsScreen } from './view/screens/draughts.ts';
import { EndingScreen } from './view/screens/ending.ts';
import type { List, Screen } from './view/screens/menu.ts';
import { PalaceScreen } from './view/screens/palace.ts';
import { RespiteScreen } from './view/screens/respite.ts';
import { TitleScreen } from './view/screens/title.ts';
import { Stroll } from './view/stroll.ts';
import { VN } from './view/vn.ts';

/** How many there are, for whoever looks for leaks. */
export const live = { uis: 0, loops: 0, audio: 0 };

export interface Options {
  difficulty: string;
  /**
   * Ten is full: setVolumes divides by ten, so 8 is handed on as 0.8.
   */
  sound: number;
  music: number;
  /** Endings that somebody has seen. */
  endings: string;
}

export class UI {
  readonly root: HTMLElement;
  readonly stage: Stage;
  /**
   * The order of these fields matters, as they are set from top to bottom: canvas reads gfx, and
   * box is given sound.
   */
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
  /**
   * While this is set, update and draw pass by the fight, the field and the words.
   */
  overlay: Screen | null = null;
  /**
   * The screen a scene is told above, such as a place of rest. idle puts it back into overlay when
   * the talk is over.
   */
  under: Screen | null = null;
  field: Field | null = null;
  fieldView: FieldView | null = null;
  /** Where the pointer has sent her. */
  stroll: Stroll | null = null;
  /**
   * Set when the story has come to the last thing it can show. From here the keys lead to the
   * title and not to the next statement.
   */
  card: { chapter: string } | null = null;
  titleShown = false;
  /**
   * Controls, Bouts and FieldNews get this window before the constructor's body has run, so vn and
   * keeping do not exist yet. They may keep the reference but must not ask for either while they
   * are being built.
   */
  readonly controls = new Controls(this);
  /**
   * Seconds that have passed but do not fill a whole STEP yet; they wait here for the next frame.
   */
  acc = 0;
  last = 0;
  frames = 0;
  paused = false;
  dead = false;
  readonly box = new MenuBox(this.sound);
  readonly bouts = new Bouts(this);
  readonly keeping: Keeping;
  private readonly hud = new FieldHud();
  private readonly news = new FieldNews(this);
  private readonly melt = new Melt();
  readonly notice = new Notice();
  private wasRunning = true;
  /**
   * Whether this window has been counted in live.audio. The context appears later than the window,
   * so destroy must know if there is something to count down.
   */
  private isHeard = false;
  private placed = '';

  constructor(root: HTMLElement, host?: Host) {
    this.root = root;
    this.stage = new Stage(root, { className: 'ci-root', hasView: false }, host);
    this.stage.element.append(this.canvas);
    // Both are needed before showTitle, which loads a fresh state into vn and builds the title's
    // entries. The frames are asked for last, when everything they touch is there.
    this.vn = new VN(this, this.sound);
    this.keeping = new Keeping(this);
    this.observer = new ResizeObserver(() => this.resize());
    this.observer.observe(root);
    this.resize();
    this.controls.listen(this.root, this.canvas, this.stage.life.signal);
    this.setVolumes();
    live.uis++;
    live.loops++;
    this.showTitle();
    this.stage.life.frames((_seconds, now) => this.frame(now));
  }

  get state(): State {
    return this.vn.state;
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
  /**
   * True while the place itself is on top. During a talk there the hub lies in under and this is
   * false, though state.respite is still set.
   */
  get resting(): boolean {
    return this.overlay instanceof RespiteScreen;
  }
  get place(): string {
    const { bg } = this.vn.story.vn;
    if (this.state.respite) return RESPITES[this.state.respite.id]?.name ?? '';
    return this.field?.def.name ?? (bg ? (BACKGROUNDS[bg]?.place ?? '') : '');
  }

  // ── Size and input ──

  /** The canvas has the dots of the screen, and begins on one: a window may stand between two. */
  resize(): void {
    const { clientWidth, clientHeight } = this.root;
    // A window without size would leave a canvas of nothing; the old one is kept until there is
    // room again.
    if (!clientWidth || !clientHeight) return; // Minimised.
    const dots = devicePixelRatio || 1;
    const { left, top } = this.root.getBoundingClientRect();
    // How far the canvas must move to start on a whole dot. With 1.5 dots to a pixel and an edge
    // at 101, the edge lies at dot 151.5; the next whole one is 152, so the canvas moves by 0.5 /
    // 1.5, a third of a pixel. The 0.01 keeps a tiny rounding error above a whole dot from costing
    // another dot.
    const [x, y] = [left, top].map((edge) => (Math.ceil(edge * dots - 0.01) - edge * dots) / dots) as [number, number];
    const [width, height] = [Math.round(clientWidth * dots), Math.round(clientHeight * dots)];
    const placed = [x, y, width, height, dots].join(':');
    // frame calls this again and again, so an unchanged place must end here before the canvas is
    // touched.
    if (placed === this.placed) return;
    this.placed = placed;
    this.gfx.resize(width, height);
    Object.assign(this.canvas.style, {
      position: 'absolute',
      inset: 'auto',
      left: `${x}px`,
      top: `${y}px`,
      width: `${width / dots}px`,
      height: `${height / dots}px`,
    });
  }

  get edges(): Set<string> {
    return this.controls.edges;
  }
  get device(): string {
    return this.controls.device;
  }
  get wantsBack(): boolean {
    return Boolean(this.menu || this.vn.wantsBack || this.overlay?.wantsBack || this.battle?.wantsBack);
  }

  /** What a dot of the window is to whatever is shown there. */
  private pointAt(x: number, y: number): readonly [x: number, y: number] {
    // Fights and flights measure in their own stage, but a menu, card or overlay above them is
    // laid out like everything else. The order of the layers therefore decides which measure a
    // click is given in.
    const isOnStage = !this.menu && !this.card && !this.overlay && (this.battle ?? this.flight);
    return this.gfx.pointAt(x, y, isOnStage ? 'onStage' : 'onLayout');
  }

  click(dotX: number, dotY: number, button: number): void {
    const [x, y] = this.pointAt(dotX, dotY);
    if (this.menu) this.box.click(x, y, button);
    else if (this.card) this.cardKey('Enter');
    else if (this.overlay) this.overlay.click?.(x, y, button);
    else if (this.battle) this.battle.click(x, y, button);
    else if (this.flight) this.flight.click(x, y, button);
    else if (this.vn.active) this.vn.click(x, y, button);
    else if (this.field && button === 0) this.walkTo(...this.gfx.pointAt(dotX, dotY, 'onLayer'));
  }

  private walkTo(x: number, y: number): void {
    const [ox, oy] = this.fieldView!.camera();
    this.stroll ??= new Stroll(this.field!);
    // The layer has two units for a dot of the map, so x is halved, the camera's corner added and
    // the sum divided by the size of a tile. With x at 100 and the camera at 30 that is dot 80 of
    // the map. to answers whether there is a way.
    if (this.stroll.to(Math.floor((x / 2 + ox) / TS), Math.floor((y / 2 + oy) / TS))) return;
    this.sound.sfx('no');
    this.notice.say('Туда не пройти');
  }

  hover(dotX: number, dotY: number): void {
    const [x, y] = this.pointAt(dotX, dotY);
    if (this.menu) this.box.hover(x, y);
    else if (this.overlay) this.overlay.hover?.(x, y);
    else (this.battle ?? this.flight ?? this.vn).hover(x, y);
  }

  press(code: string): void {
    if (!code) return;
    // Comes before the menu's own keys, so help also opens above a menu. It then gets a way back
    // that opens that same menu again; without a menu beneath, leaving help goes back to the game.
    if (code === 'F1') {
      const { menu } = this;
      if (menu?.title === helpTitle) this.closeMenu();
      else this.box.open(helpList(this, menu ? () => this.box.open(menu) : undefined));
      return;
    }
    if (this.menu) {
      this.box.key(code);
      return;
    }
    // Below the menu and above all the rest: an open menu gets these keys itself, while a fight or
    // a scene does not see them.
    if (code === 'F5' || code === 'F9') {
      void (code === 'F5' ? this.quickSave() : this.quickLoad());
      return;
    }
    if (this.card) {
      this.cardKey(code);
      return;
    }
    // Each is asked in turn and the first that answers true has used the key. What nobody wanted
    // opens the pause if it was Escape, or is left in edges for the field's next step.
    for (const mode of [this.overlay, this.battle, this.flight, this.vn]) if (mode?.key(code)) return;
    if (code === 'Escape') this.openMenu();
    else if (this.field) this.edges.add(code);
  }
  /** Sound may begin once somebody has pressed something. */
  audio(): void {
    this.sound.card.wake();
  }
  /** What is held, for whatever the screen shows. */
  held(): ReadonlySet<string> {
    return this.controls.held();
  }
  scroll(lines: number): void {
    this.vn.scroll(lines);
  }
  get canPause(): boolean {
    return !this.menu && !this.card && !this.titleShown && (!this.overlay || this.resting);
  }
  fieldInput(): FieldInput {
    return this.controls.fieldInput(this.stroll);
  }

  // ── Menus ──

  openMenu(): void {
    if (!this.titleShown) this.box.open(pauseList(this));
  }
  closeMenu(): void {
    // Asks the list itself to go back, so a list opened from another one can lead there and need
    // not end the menu.
    this.menu?.back();
  }
  /** What lay under the menu goes on. */
  restore(): void {
    this.box.list = null;
    // A key let go under the menu may never be noticed by the field. Forgetting the held keys, the
    // fresh ones and the way she was sent keeps her from walking on by herself.
    this.letGo();
  }
  letGo(): void {
    this.stroll?.stop();
    this.controls.edges.clear();
    this.controls.keys.clear();
  }
  get menu(): List | null {
    return this.box.list;
  }
  get menuIndex(): number {
    return this.box.index;
  }
  set menuIndex(index: number) {
    this.box.index = index;
  }
  setVolumes(): void {
    const { sound, music } = this.options.values;
    this.sound.card.setVolumes({ effects: sound / 10, music: music / 10 });
  }

  // ── Title, new game, saves ──

  showTitle(): void {
    // Throws the running game away without storing it, so whoever wants to keep it must do so
    // first, as toTitle does.
    this.box.list = null;
    this.field = null;
    this.fieldView = null;
    this.bouts.clear();
    this.card = null;
    this.vn.load(newState());
    this.titleShown = true;
    this.under = null;
    this.overlay = new TitleScreen(this, titleEntries(this));
    this.edges.clear();
  }

  leaveTitle(): void {
    this.titleShown = false;
    this.overlay = null;
    this.box.list = null;
  }

  newGame(difficulty: string): void {
    this.leaveTitle();
    // What was kept in mind for the old game must go before the new state is loaded, or it would
    // be taken for part of the new one.
    this.keeping.forget();
    this.options.change({ difficulty });
    const state = newState();
    state.difficulty = difficulty;
    this.bouts.clear();
    this.vn.load(state);
    this.vn.advance();
  }
  get canSave(): boolean {
    return !this.titleShown && !this.battle && !this.flight && !(this.overlay && !this.resting);
  }
  get bookmark(): Keeping['bookmark'] {
    return this.keeping.bookmark;
  }
  async quickSave(): Promise<void> {
    // Read before the wait. A fight may end while the write is under way, and the notice would
    // then say the wrong thing about what was stored. If it cannot save here, the kept scene will
    // start from its beginning.
    const { canSave } = this;
    if (!(await this.bookmark.quickSave())) return;
    this.sound.sfx('save');
    this.notice.say(canSave ? 'Сохранено: быстрая запись' : 'Сохранено: начнётся сначала');
  }
  async quickLoad(): Promise<void> {
    if (!(await this.bookmark.quickLoad())) this.notice.say('Быстрой записи ещё нет');
  }

  /** What stands behind the words of a scene. */
  get behind(): Screen | null {
    return this.resting ? this.overlay : this.under;
  }

  loadGame(record: SaveRecord): void {
    // A copy of its own, since playing changes the state in place. The record stays as it was
    // stored and can be loaded again.
    const state = JSON.parse(JSON.stringify(record.S)) as State;
    const { field, respite, resume, scene } = state;
    // resume is used up by this load. Left in the state, it would go into the next save and start
    // its label once more.
    state.resume = null;
    this.leaveTitle();
    Object.assign(this, { under: null, card: null, field: null, fieldView: null });
    this.bouts.clear();
    this.keeping.forget();
    this.vn.load(state);
    this.options.change({ difficulty: state.difficulty ?? 'normal' });
    // openField clears the stage, so the picture of the scene is copied before the place is built
    // and laid back afterwards.
    const stage = structuredClone(this.vn.story.vn);
    // A save may name a map that no longer exists. Then no field is opened, and without a place of
    // rest the story goes on below.
    if (field && MAPS[field.map]) {
      this.openField(field.map, field.x, field.y, field.dir);
      this.field!.truce = 1.5; // Nobody is attacked before he has looked around.
    }
    if (respite) {
      this.startRespite(respite.id);
      // startRespite has just put a bare id into the state. The saved record can hold more, such
      // as a meeting, and must replace it.
      state.respite = respite;
    }
    // Nothing is left to tell if no label waits, the scene was not busy and there is a place to
    // stand in. With no place at all the story has to go on, since the screen would have nothing
    // to show.
    const isTold = !resume && !scene?.busy && (this.field || respite);
    if (isTold) this.vn.story.end();
    else {
      // A scene that was interrupted goes on where it was, or it would be lost: whatever began it is spent.
      if (this.overlay instanceof RespiteScreen) this.stepAside(this.overlay);
      Object.assign(this.vn.story.vn, stage);
      if (resume) this.vn.runLabel(resume);
      else this.vn.advance();
    }
    this.notice.say('Игра загружена');
  }

  /** Somebody talks in a place of rest. */
  private stepAside(hub: RespiteScreen): void {
    hub.stepAside();
    this.under = hub;
    this.overlay = null;
  }

  // ── What the story asks for ──

  perform(statement: Statement): void {
    const { vn } = this;
    const { label } = vn.story.pc;
    const next = () => vn.advance();
    switch (statement.op) {
      case 'battle': {
        // Kept before the fight begins, because canSave is false during it. Whoever closes the
        // window then comes back to this statement.
        this.bookmark.keep();
        this.bouts.startBattle({ group: statement.words[0]!, advantage: statement.out.adv, script: true });
        break;
      }
      case 'flight':
        this.bouts.startFlight(statement.words[0]!, label);
        break;
      case 'field': {
        const [map = '', x, y, dir = 'down'] = statement.words;
        // The script counts in tiles and the field in dots. The added 8 and 14 set her inside the
        // tile and not on its upper left corner; tile 0, 0 gives 8, 14.
        this.openField(map, Number(x) * TS + 8, Number(y) * TS + 14, dir as Direction);
        next();
        break;
      }
      case 'respite':
        // The story is held first, and the bookmark is written once the place is in the state, so
        // that loading finds her there.
        vn.hold();
        this.startRespite(statement.words[0]!);
        this.bookmark.keep();
        break;
      case 'palace':
        this.bookmark.keep();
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
        this.bookmark.keep();
        this.overlay = new DraughtsScreen(this, {
          who,
          done: (outcome) => {
            // The outcome is written before the story moves, as the next statement may already ask
            // for it.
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
        this.beginChapter(statement.words[0]!);
        break;
      case 'card':
        this.card = { chapter: statement.words[0]! };
        break;
      case 'crossroads':
        // Noted before next, while the question is still ahead; finishGame goes back to this
        // point.
        this.keeping.noteCrossroads();
        next();
        break;
      case 'ending':
        this.finishGame(statement.words[0]!);
        break;
      default:
        next();
    }
  }

  private beginChapter(id: string): void {
    this.state.chapter = id;
    // The old place is taken out before the bookmark is kept. Otherwise a load would open the new
    // chapter with the map or the rest of the last one.
    this.state.field = null;
    this.state.respite = null;
    this.closeField();
    this.under = null;
    this.bookmark.keep();
    this.overlay = new ChapterCard(this, {
      id,
      done: () => {
        this.overlay = null;
        this.vn.advance();
      },
    });
  }

  private finishGame(id: string): void {
    // Endings are one string with spaces between. An empty string splits into one empty piece,
    // which the filter drops; so '' and 'dark' give 'dark', and a second 'dark' changes nothing
    // because of the set.
    const seen = new Set(this.options.values.endings.split(' ').filter(Boolean));
    this.options.change({ endings: [...seen.add(id)].join(' ') });
    this.closeField();
    // Puts the kept game back at the last question before the title is shown, so going on from
    // there offers another choice and not the end again.
    this.keeping.backToCrossroads();
    this.overlay = new EndingScreen(id, () => this.showTitle());
  }

  /** Nobody speaks any more: back to where one was. */
  idle(): void {
    this.vn.story.clearStage();
    // A scene told above a screen gives way to that screen first. The field is looked at when
    // there is none, and it is closed if the state no longer has a map to stand on.
    if (this.under) {
      this.overlay = this.under;
      this.under = null;
      if (this.overlay instanceof RespiteScreen) this.overlay.resume();
    } else if (this.field) {
      if (!this.state.field) this.closeField();
      else this.field.refresh();
      this.stroll?.stop(); // Whoever was stopped does not walk on by herself.
      this.edges.clear();
    }
  }

  openField(map: string, x: number, y: number, dir: Direction): void {
    ensure(this.state);
    // x and y are dots of the map, not tiles. The party is made ready by ensure before the field
    // reads the state.
    this.field = new Field(this.state, map, null, { x, y, dir });
    this.fieldView = new FieldView(this.field);
    // A stroll is built for one field. Dropping it here makes walkTo build a new one and not look
    // for ways on the old map.
    this.stroll = null;
    this.vn.story.clearStage();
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
    const hub = new RespiteScreen(this, {
      id,
      pick: (label, isLeaving) => {
        this.stepAside(hub);
        if (isLeaving) {
          // On leaving, the hub must not wait beneath the scene, or idle would bring it back. Both
          // marks go before the label runs, as that may already open the next place.
          this.under = null;
          this.state.respite = null;
        }
        this.vn.runLabel(label);
      },
    });
    this.overlay = hub;
  }

  // ── Fights and flights ──

  get battle(): BattleView | null {
    return this.bouts.battle;
  }
  get flight(): FlightView | null {
    return this.bouts.flight;
  }
  get defeats(): number {
    return this.bouts.defeats;
  }

  dance(): void {
    if (this.field) this.news.dance(this.field);
  }

  // ── Frames ──

  frame(now: number): void {
    if (this.dead) return;
    // The first frame counts from zero and a hidden window may rest for minutes; both would give a
    // huge gap. Three seconds count as 0.25, and a clock that runs backwards counts as nothing.
    const seconds = Math.max(0, Math.min(0.25, (now - this.last) / 1000));
    this.last = now;
    const isRunning = this.isActive && !document.hidden;
    // The sound is told when the window falls asleep or wakes, and not on each frame.
    if (isRunning !== this.wasRunning) this.sound.card.rest(!isRunning);
    this.wasRunning = isRunning;
    if (this.ac && !this.isHeard) {
      this.isHeard = true;
      live.audio++;
    }
    this.paused = !isRunning || this.menu !== null;
    if (isRunning) this.controls.pollPad();
    this.notice.update(seconds);
    // Without this a remainder from before the pause would still be waiting when the menu closes.
    if (this.paused) this.acc = 0;
    else {
      this.acc += seconds;
      // Rules move in equal steps whatever the screen's rate. If 2.5 steps have gathered, two are
      // played and the half stays for the next frame.
      for (; this.acc >= STEP; this.acc -= STEP) this.update(STEP);
    }
    this.sound.music(musicWanted(this));
    if (this.frames % 30 === 0) this.resize(); // The window may have been moved, or the page enlarged.
    this.draw(!isRunning);
    this.frames++;
  }

  update(seconds: number): void {
    if (!this.titleShown) {
      // Also counted in fights, talks and screens; the title alone stands outside the game's time.
      this.state.time += seconds;
      this.bookmark.step(seconds);
    }
    if (this.overlay) this.overlay.update(seconds);
    else if (this.battle) this.battle.update(seconds);
    else if (this.flight) this.flight.update(seconds);
    else {
      this.vn.update(seconds);
      // The map stands still while somebody speaks or the card is shown, so nobody can run into
      // her during a talk.
      if (!this.field || this.vn.active || this.card) return;
      // First the rules move, then the picture follows, then the news of this step is told. News
      // may open a fight or a scene, so nothing of the field comes after it.
      this.field.step(seconds, this.fieldInput());
      this.fieldView!.update(seconds);
      this.news.tell(this.field);
    }
  }

  draw(isInactive: boolean): void {
    const { gfx, vn } = this;
    const { g } = gfx;
    const { overlay, battle, flight } = this;
    g.globalAlpha = 1;
    gfx.onLayout();
    if (overlay) overlay.draw(gfx);
    else if (battle ?? flight) {
      gfx.showStage((pen) => (battle ? drawLayer(battle, pen) : flight!.drawLayer(pen)));
      gfx.onStage();
      (battle ?? flight!).draw(g);
      // Notice and menu are laid out in the common measure, so the stage's own must not stay set.
      gfx.onLayout();
    } else this.drawStory(g);
    if (!this.overlay && !this.battle && !this.flight) vn.drawWords(g);
    if (this.card) this.drawCard(g);
    this.notice.draw(g, this.flight ? 66 : this.overlay?.noticeAt);
    this.box.draw(g);
    if (!isInactive) return;
    cover(g, 'rgba(8,6,16,0.4)');
  }

  private drawStory(g: Pen): void {
    const { vn, field, fieldView, gfx, state } = this;
    const { bg, time, still, cg } = vn.story.vn;
    // Must come before anything is drawn: the canvas still holds the last frame, which melt can
    // blend from when the background, the light, the picture or the map has changed.
    this.melt.note([bg, time, still, cg, field?.id].join(':'), gfx.canvas, state.time);
    // A scene with its own picture hides the place it is told in. Without one, the screen beneath
    // or the map shows through, and the last resort is plain dark.
    if (vn.hasStage) vn.drawStage(g);
    else if (this.under) this.under.draw(gfx);
    else if (field && fieldView) {
      fieldView.draw(gfx.lowPen);
      gfx.showLow();
      if (!vn.active) {
        gfx.onLayer();
        this.hud.drawAim(g, fieldView, this.stroll, state.time);
        gfx.onLayout();
        this.prompts(g, field);
      }
    } else cover(g, '#05030a');
    if (vn.active) vn.drawBusts(g);
    this.melt.draw(g, state.time);
  }

  prompts(g: Pen, field: Field): void {
    this.hud.prompts(g, field, this.state, this.device);
  }
  drawCard(g: Pen): void {
    drawComing(g, this.card!.chapter, this.device);
  }
  cardKey(code: string): void {
    // Other keys are ignored. click hands in Enter, so a click anywhere leaves the card as well.
    if (['Enter', 'Space', 'Escape'].includes(code)) this.showTitle();
  }

  // ── Leaving ──

  toTitle(): void {
    // Both must happen before showTitle, which puts a new state in the place of the one to be
    // stored.
    this.bookmark.keep();
    this.vn.keepRead();
    this.showTitle();
  }
  reportState(): unknown {
    return { place: this.place, label: this.vn.story.pc, state: this.state };
  }

  destroy(): void {
    // May be called twice; a second pass would count live below zero.
    if (this.dead) return;
    this.vn.keepRead();
    this.stage.destroy(); // First, since it keeps the game with its picture.
    this.dead = true;
    live.loops--;
    live.uis--;
    if (this.isHeard) live.audio--;
    this.observer.disconnect();
    this.sound.card.destroy();
    this.gfx.destroy();
  }
}

/** The music of what is seen now. */
function musicWanted({ overlay, vn, field, battle, flight }: UI): string | null {
  // A screen that has music decides alone, and an empty value there means silence. A screen
  // without that property lets the question through to the fight, the flight, the scene and at
  // last the map, whose own tune goes before the scene's when nobody speaks.
  if (overlay && 'music' in overlay) return overlay.music ?? null;
  if (battle) return 'battle';
  if (flight) return 'flight';
  const own = vn.story.vn.music;
  if (vn.active || !field) return own;
  return field.def.music ?? own;
}
