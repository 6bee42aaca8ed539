import { serialize } from '../rules/saves.ts';
import { showPda } from './pda.ts';
import './ui.css';
import { Bookmark, type Place } from '#kits/games/bookmark.ts';
import { heardBy } from '#kits/games/hearing.ts';
import { Input } from '#kits/games/input.ts';
import { keyLabel } from '#kits/games/key-label.ts';
import { Look } from '#kits/games/look.ts';
import { type PanelAction, Panels } from '#kits/games/panels.ts';
import { createSaves, Settings } from '#kits/games/saves.ts';
import { pictureOf, shooterDefaults, shooterSettings, volumesOf } from '#kits/games/shooter-options.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Between, Steps } from '#kits/games/steps.ts';
import { type Line, Words } from '#kits/games/words.ts';
import { make } from '#lib/make.ts';
import { isInDanger } from '../minds/senses.ts';
import { LEVEL_ORDER, levelOf } from '../places/levels.ts';
import { inSlot } from '../rules/bag.ts';
import { clockText, dayOf } from '../rules/daylight.ts';
import { Game } from '../rules/game.ts';
import { changeAmmo } from '../rules/hands.ts';
import type { Actor, Command, Exit, HandSlot, Happening, SaveRecord } from '../rules/records.ts';
import { createAudio, hasSound } from '../sound/audio.ts';
import { clearHud, drawHud } from '../view/hud.ts';
import { View } from '../view/renderer.ts';
import { type Action, actions, fixed, keys } from './controls.ts';
import { Crosshair } from './crosshair.ts';
import { Ears } from './ears.ts';
import { Notices } from './notices.ts';
import { t } from './texts.ts';
import { Windows } from './windows.ts';

const bad = '#ff8060';
const good = '#c0f0a0';
const slots: readonly HandSlot[] = ['knife', 'pistol', 'rifle', 'grenade', 'bolt', 'binoc'];

const isRecord = (data: unknown): data is SaveRecord => Object(data).v === 1 && typeof Object(data).level === 'string';

/** As a save is called in lists. */
const nameOf = (game: Game): string =>
  `${game.inLanguage(game.def.name)}, ${dayOf(game.time)}.11, ${clockText(game.time)}, ${game.inLanguage(game.rank().name)}`;

/** An evening at the border, seen behind the menu. */
function* eveningWork(view: View, lang: Words['language']): Generator<number, Game> {
  levelOf(LEVEL_ORDER[0]!);
  yield 0.2;
  const demo = new Game({ skill: 0, seed: 7, lang });
  demo.time = 18.6 * 3600;
  // Nobody looks at him there, and nobody stumbles over him.
  demo.player.y = -60;
  demo.events = [];
  yield 0.4;
  yield* view.prepare(demo);
  return demo;
}

type State = 'title' | 'intro' | 'loading' | 'play';

/** Blightrun 98 in a window or on a page of its own. */
export class UI {
  readonly options = new Settings('blightrun98', shooterDefaults);
  readonly words = new Words({});
  readonly audio = createAudio(volumesOf(this.options));
  readonly saves = createSaves<SaveRecord>('blightrun98', { slots: 8, check: isRecord });
  readonly panels: Panels;
  readonly windows: Windows;
  private isIn: State = 'title';
  game: Game | undefined;
  demo: Game | undefined;
  view: View | undefined;
  /** The picture could not be had; nothing runs. */
  failed = false;
  destroyed = false;
  pendingSkill: number | undefined;
  private opened = '';
  private readonly stage: Stage;
  readonly input: Input<Action>;
  private readonly look: Look<Action>;
  private readonly steps = new Steps(60);
  private readonly between = new Between<'x' | 'y' | 'z' | 'yaw'>(['x', 'y', 'z', 'yaw'], { angles: ['yaw'], jump: 2 });
  private crouchToggle = false;
  private time = 0;
  private deadT = 0;
  /** What the player keeps himself may be any moment; the game itself keeps none that one could not live through. */
  private isAsked = false;
  readonly bookmark: Bookmark<SaveRecord>;
  private readonly crosshair = new Crosshair();
  readonly ears = new Ears(this.audio, this.options);
  readonly notices = new Notices();
  /** The land behind the menu as long as it is being built: nobody waits for it. */
  private scenery: Generator<number, Game> | undefined;

  constructor(root: HTMLElement, host?: Host) {
    this.stage = new Stage(root, { className: 'blightrun98', words: this.words, ...pictureOf(this.options) }, host);
    const { stage } = this;
    this.input = new Input<Action>(stage, { actions, keys, store: 'orvane_blightrun98_keys', most: 3, fixed });
    this.look = new Look(this.input);
    this.input.hintWhile(() => this.state === 'play' && !this.panels.isOpen && !this.game?.player.dead);
    this.panels = new Panels(stage, {
      input: this.input,
      look: {
        back: '#1c211bf0',
        light: '#5c6a50',
        dark: '#080a08',
        title: '#c8d898',
        text: '#dcdcc4',
        chosen: '#3c4a34',
        shade: 'rgb(0 0 0 / 26%)',
      },
      sound: () => void this.audio.play('ui_click'),
    });
    this.windows = new Windows(this);
    stage.life.onEnd(() => this.audio.destroy());
    stage.life.onEnd(() => this.view?.dispose());
    stage.life.onEnd(() => void this.saves.close());
    this.bookmark = new Bookmark(stage, {
      saves: this.saves,
      panels: this.panels,
      here: () => this.here(),
      open: (record) => this.takeSave(record),
      wasQuickNumbered: true,
    });
    try {
      this.view = this.makeView();
    } catch (error) {
      this.fail(error);
    }
    this.input.onPress((code) => this.pressed(code));
    this.input.onWord('WARDEN', () => this.state === 'play' && !this.panels.isOpen && this.windows.spawner());
    // Panels keep their keys from the game: what closes them is heard before.
    const hear = (event: KeyboardEvent) => {
      if (!this.panels.isOpen || event.repeat || !this.windows.key(event.code)) return;
      event.preventDefault();
      event.stopPropagation();
    };
    stage.element.addEventListener('keydown', hear, { capture: true, signal: stage.life.signal });
    stage.onRest(() => this.rest());
    stage.inLanguage(() => this.speak());
    stage.frames((seconds) => this.frame(seconds));
    if (this.failed) return;
    this.mainMenu();
    // Whoever has saved is offered to go on, as soon as that is known.
    void this.saves.ready.then(() => !this.destroyed && this.win === 'main' && this.saves.newest && this.mainMenu());
  }

  get state(): State {
    return this.isIn;
  }
  /** The panel that is open. */
  get win(): string {
    return this.opened;
  }
  /** Something lies over the land: which panel it is. */
  cover(panel: string): void {
    this.opened = panel;
  }
  /** The tale is told, and one stays. */
  stay(): void {
    this.isIn = 'play';
  }

  /** The machine may take the picture away and give it back empty. */
  private makeView(): View {
    return new View(this.stage.view, () => {
      const game = this.view?.game;
      this.view?.dispose();
      this.view = this.makeView();
      if (game) this.view.setLevel(game);
    });
  }

  fail(error: unknown): void {
    console.warn('Blightrun 98 found no 3D picture', error);
    this.failed = true;
    const more = error instanceof Error ? error.message : '';
    const body = () => make('p', 'blr98-err', `${this.words.say(t.noPicture)}${more}`);
    this.panels.open({ title: 'Blightrun 98', body, escape: 'nothing' });
  }

  private speak(): void {
    for (const game of [this.game, this.demo]) if (game) game.lang = this.words.language;
  }

  private here(): Place<SaveRecord> | undefined {
    const { game } = this;
    if (!game || game.player.dead || (!this.isAsked && isInDanger(game))) return undefined;
    return { data: serialize(game), name: nameOf(game) };
  }

  private rest(): void {
    const { isActive } = this.stage;
    this.audio.rest(!isActive);
    if (!isActive && this.state === 'play' && !this.panels.isOpen && !this.game?.player.dead) this.pauseMenu();
  }

  // ── Each frame ──

  private frame(seconds: number): void {
    const { game, panels, view } = this;
    const shown = game ?? this.demo;
    if (this.scenery) this.buildScenery();
    if (!view || !shown || this.state === 'loading') return;
    this.time += seconds;
    const isRunning = game ? this.state === 'play' && !panels.isOpen : true;
    const movers = [shown.player, ...shown.actors];
    if (isRunning) this.advance(shown, movers, seconds);
    this.between.show(movers, isRunning ? this.steps.share : 1, () => this.draw(shown, isRunning ? seconds : 0));
    if (!game) return;
    this.ears.blink = Math.max(0, this.ears.blink - seconds);
    if (this.notices.step(seconds, this.win === 'dialog')) this.audio.play('pda');
    if (isRunning) this.follow(game, seconds);
  }

  private advance(shown: Game, movers: (Game['player'] | Actor)[], seconds: number): void {
    if (shown === this.game)
      this.look.follow(seconds, { ...this.options.values, pace: (this.view!.camera.fov ?? 66) / 66 });
    for (let due = this.steps.due(seconds); due > 0; due--) {
      this.between.remember(movers);
      shown.tick(shown === this.game ? this.command() : undefined);
      if (shown === this.game) this.handleEvents(shown);
      else {
        for (const event of shown.events) this.view!.show(event);
        shown.events = [];
      }
      if (this.panels.isOpen && shown === this.game) break;
    }
  }

  /** What the keys say in this step; each press reaches exactly one. */
  private command(): Command {
    const { input } = this;
    const turn = this.look.take();
    const [lx, ly, rx, ry] = input.sticks as [number, number, number, number];
    if (input.take('creep')) this.crouchToggle = !this.crouchToggle;
    const slot = slots.find((name) => input.take(name as Action));
    const quick = [1, 2, 3, 4].find((number) => input.take(`quick${number}` as Action));
    const keyTurn = (Number(input.isDown('turnLeft')) - Number(input.isDown('turnRight'))) * 2.2 * this.steps.length;
    const command: Command = {
      fwd: Math.abs(ly) > 0.1 ? -ly : input.axis('back', 'forward'),
      strafe: Math.abs(lx) > 0.1 ? lx : input.axis('left', 'right'),
      // Looking along +z, the right hand lies at −x: a turn to the right makes the yaw smaller.
      dyaw: keyTurn - turn.right - rx * 0.045,
      dpitch: turn.up - ry * 0.03,
      jump: input.wants('jump'),
      sprint: input.isDown('sprint'),
      crouch: input.isDown('crouch') || this.crouchToggle,
      lean: input.axis('leanLeft', 'leanRight'),
      fire: input.wants('fire'),
      aim: input.isDown('aim'),
      cycle: Number(input.take('next')) - Number(input.take('previous')),
      use: input.take('use'),
      reload: input.take('reload'),
      mode: input.take('mode'),
      ...(slot && { slot }),
      ...(quick && { quick }),
    };
    if (input.take('rounds')) this.otherRounds();
    return command;
  }

  private otherRounds(): void {
    const game = this.game!;
    if (game.cur !== 'pistol' && game.cur !== 'rifle') return;
    const record = inSlot(game, game.cur);
    if (record?.ammo && game.player.w.state === 'idle') changeAmmo(game, record);
  }

  private draw(shown: Game, seconds: number): void {
    const { view, stage, options } = this;
    const { light, shadows } = options.values;
    const isDemo = shown !== this.game;
    const way = this.time * 0.035;
    const camera = isDemo
      ? {
          eye: [-74 + Math.sin(way) * 9, 4.1, -188 + Math.cos(way) * 9],
          at: [-73.6, 2.9, -188],
          fov: 58,
          near: 0.1,
          far: 165,
        }
      : undefined;
    view!.draw(seconds, { time: this.time, brightness: 0.72 + light * 0.07, shadows, ...(camera && { camera }) });
    if (isDemo || this.state !== 'play') {
      clearHud(stage.hud);
      return;
    }
    drawHud(stage.hud, shown, {
      words: this.words,
      useKey: this.input.keys.use[0] ?? 'KeyF',
      camera: view!.camera,
      flash: this.notices.flash,
      hurts: this.notices.hurts,
      toasts: this.notices.toasts,
      subs: this.notices.subs,
      news: this.win === 'dialog' ? undefined : this.notices.call, // It would cover a face.
      aim: this.game && this.crosshair.target(this.game, this.words.say),
      detBlink: this.ears.blink,
      isFree: !this.win,
    });
  }

  // ── Ears ──

  /** Names the keys in a text: `{use}` stands for the one that the player has chosen. */
  withKeys(text: string): string {
    return text.replace(/\{(\w+)\}/g, (_, action: Action) => {
      const [code] = this.input.keys[action];
      return code ? this.words.say(keyLabel(code)) : '?';
    });
  }

  toast(text: Line, color = good): void {
    this.notices.toasts.push({ text: this.words.say(text), color, t: 0 });
  }

  handleEvents(game: Game): void {
    const { events } = game;
    game.events = [];
    for (const event of events) {
      this.view!.show(event);
      (this.hears[event.t] as ((event: Happening, game: Game) => void) | undefined)?.(event, game);
    }
  }

  private readonly hears: { [Kind in Happening['t']]?: (event: Extract<Happening, { t: Kind }>, game: Game) => void } =
    {
      sound: ({ s, x, z, vol = 1 }, game) => {
        if (hasSound(s))
          this.audio.play(s, {
            ...heardBy(game.player, x, z),
            level: vol,
            pitch: s.startsWith('step_') ? this.ears.stepPitch() : 0.94 + Math.random() * 0.12,
          });
      },
      bark: (event, game) => {
        const { uid, text, voice, x, z } = event;
        const { notices } = this;
        notices.subs = [...notices.subs.filter((one) => one.uid !== uid), { ...event, t: 0 }].slice(-3);
        this.ears.babble(voice, uid, text, heardBy(game.player, x, z));
      },
      pickup: ({ name }) => {
        this.toast(name, '#c8d8a8');
        this.audio.play('pickup');
      },
      switch: () => void this.audio.play('switch', { level: 0.6 }),
      reload: () => void this.audio.play('reload', { level: 0.8 }),
      hurt: ({ dmg, dir }) => {
        this.notices.flash.r = Math.min(1, this.notices.flash.r + dmg / 40);
        this.notices.hurts.push({ dir, t: 1.1 });
      },
      lightning: () => {
        this.notices.flash.w = 0.35;
        this.stage.life.after(400 + Math.random() * 2200, () => void this.audio.play('thunder', { level: 0.9 }));
      },
      anom: ({ type, x, z, phase }, game) => {
        const { player } = game;
        if (type === 'clock' && phase === 'strike' && Math.hypot(x - player.x, z - player.z) < 12)
          this.notices.flash.w = 1;
      },
      msg: ({ text, color }) => this.toast(text, color),
      news: ({ from, text }) => void this.notices.calls.push({ from, text: this.withKeys(text) }),
      task: ({ kind, title }) => {
        const line = kind === 'done' ? t.taskDone : kind === 'new' ? t.newTask : t.taskStage;
        this.toast(`${this.words.say(line)}: ${title}`, kind === 'done' ? good : '#f0d070');
        this.audio.play('task');
      },
      loot: ({ target }) => this.windows.loot(target),
      dialog: ({ actor }) => this.windows.dialog(actor),
      exitPrompt: ({ exit }) => this.windows.exitPrompt(exit),
      autosave: () => this.bookmark.keep(),
      ended: () => {
        this.windows.endMenu();
        this.bookmark.keep();
      },
    };

  played(seconds: number): void {
    if (!isInDanger(this.game!)) this.bookmark.step(seconds);
  }

  /** What a step has brought beside movement. */
  private follow(game: Game, seconds: number): void {
    const { player } = game;
    this.ears.listen(game, seconds);
    if (!player.dead) {
      this.deadT = 0;
      this.played(seconds);
      return;
    }
    this.deadT += seconds;
    if (this.deadT > 2.4) {
      this.audio.stopLoops();
      this.windows.deathScreen();
    }
  }

  // ── Keys ──

  private pressed(code: string): boolean {
    if (this.panels.isOpen) return false;
    if (this.state !== 'play' || !this.game) return true;
    const { dead } = this.game.player;
    if (this.input.isPause(code)) dead ? this.windows.deathScreen() : this.pauseMenu();
    else if (this.input.keys.load.includes(code)) void this.quickLoad();
    else if (dead) return true;
    else if (this.input.keys.bag.includes(code)) this.windows.inventory();
    else if (this.input.keys.pda.includes(code)) showPda(this.windows);
    else if (this.input.keys.save.includes(code)) void this.quickSave();
    else return false;
    return true;
  }

  resume(): void {
    this.opened = '';
    this.stage.focus();
  }

  // ── Saves ──

  private async quickSave(): Promise<void> {
    this.isAsked = true;
    const isKept = this.bookmark.quickSave();
    this.isAsked = false;
    if (await isKept) this.toast(t.saved);
  }

  async quickLoad(): Promise<void> {
    if (!(await this.bookmark.quickLoad())) this.toast(t.noQuickSave, bad);
  }

  private takeSave(record: SaveRecord): void {
    const revive = () => {
      try {
        return Game.deserialize(record, { lang: this.words.language });
      } catch (error) {
        console.warn('A saved game could not be used', error);
        return undefined;
      }
    };
    void this.load(t.loading, record.level, revive).then((game) => {
      if (!game) {
        this.mainMenu();
        void this.panels.message(t.noSave);
        return;
      }
      this.game = game;
      this.enterGame();
      this.toast(t.loaded);
    });
  }

  loadMenu(): void {
    this.panels.load(this.saves, (record) => this.takeSave(record));
  }

  /** Builds a place and all who are in it, while a bar tells how far it is. */
  private async load(title: Line, level: string, make: () => Game | undefined): Promise<Game | undefined> {
    this.panels.close();
    this.input.lockPointer(); // From the click that starts: afterwards the browser gives it back without another one.
    this.isIn = 'loading';
    this.opened = 'loading';
    this.scenery = undefined;
    let game: Game | undefined;
    const { view } = this;
    const work = function* () {
      yield 0;
      if (levelOf.has(level)) levelOf(level);
      yield 0.2;
      game = make();
      yield 0.4;
      if (game) for (const share of view!.prepare(game)) yield 0.4 + 0.6 * share;
    };
    await this.panels.loading(title, work());
    return game;
  }

  // ── Menus ──

  private loadDemo(): void {
    if (this.failed) return;
    this.game = undefined;
    clearHud(this.stage.hud);
    this.audio.stopLoops();
    this.audio.music('menu');
    if (this.demo) return;
    this.stage.element.classList.add('blr98-dusk');
    // The menu is seen first.
    this.stage.life.after(80, () => {
      if (!this.game && !this.demo && this.state !== 'loading')
        this.scenery ??= eveningWork(this.view!, this.words.language);
    });
  }

  private buildScenery(): void {
    const until = performance.now() + 12;
    while (performance.now() < until) {
      const { done, value } = this.scenery!.next();
      if (!done) continue;
      this.demo = value;
      this.scenery = undefined;
      this.stage.element.classList.remove('blr98-dusk');
      return;
    }
  }

  mainMenu(): void {
    this.panels.close();
    this.input.unlockPointer();
    this.isIn = 'title';
    this.loadDemo();
    const { isThere } = this.bookmark;
    const list: PanelAction[] = [
      ...(isThere ? [{ label: t.continue, stays: true, act: () => this.bookmark.goOn() }] : []),
      { label: t.newGame, stays: true, act: () => this.windows.skillMenu() },
      ...(isThere ? [{ label: t.load, stays: true, act: () => this.loadMenu() }] : []),
      { label: t.options, stays: true, act: () => this.optionsMenu() },
      { label: t.controls, stays: true, act: () => this.windows.controlsMenu(() => this.mainMenu()) },
      { label: t.credits, stays: true, act: () => this.windows.credits() },
      ...(this.stage.host.onExit ? [{ label: t.exit, stays: true, act: () => this.stage.host.onExit!() }] : []),
    ];
    const body = () =>
      make(
        'div',
        '',
        make('h1', 'blr98-logo', 'Blightrun 98'),
        make('p', 'blr98-name', 'Cindervale'),
        make('p', 'blr98-under', this.words.say(t.motto)),
      );
    this.opened = 'main';
    this.panels.open({ body, actions: list, escape: 'nothing', className: 'blr98-panel blr98-mainmenu' });
  }

  newGame(skill: number): void {
    // The old game is set aside first, which may take a moment; whatever opens next takes the sign away.
    this.panels.element.querySelector('.game-panel')?.classList.add('is-waiting');
    this.bookmark.begin(() => {
      this.pendingSkill = skill;
      this.isIn = 'intro';
      this.windows.intro();
    });
  }

  startNewGame(): void {
    const make = () =>
      new Game({ skill: this.pendingSkill ?? 1, seed: Date.now() & 0xffff, lang: this.words.language });
    void this.load(['Камнеброд', 'Stoneweir'], LEVEL_ORDER[0]!, make).then((game) => {
      this.game = game;
      this.enterGame();
      this.bookmark.keep();
    });
  }

  /** A fresh game, at once. */
  begin(seed: number, skill = this.pendingSkill ?? 1): void {
    this.game = new Game({ skill, seed, lang: this.words.language });
    this.enterGame();
  }

  private enterGame(): void {
    const game = this.game!;
    this.demo = undefined;
    this.scenery = undefined;
    this.stage.element.classList.remove('blr98-dusk');
    this.view!.setLevel(game);
    this.panels.close();
    this.isIn = 'play';
    this.steps.reset();
    this.input.release();
    this.look.take();
    this.notices.clear();
    this.deadT = 0;
    this.audio.stopLoops();
    this.handleEvents(game);
    // Whoever left at the end reads it again.
    if (game.flags.finished && !game.flags.ended) this.windows.endMenu();
    if (!this.panels.isOpen) this.resume();
  }

  travel(exit: Exit): void {
    const game = this.game!;
    const before = game.levelId;
    const go = () => {
      game.travel(exit);
      return game;
    };
    void this.load(exit.label, exit.to, go).then(() => {
      this.isIn = 'play';
      if (game.levelId === before) this.handleEvents(game);
      else this.enterGame();
    });
  }

  pauseMenu(): void {
    if (this.state !== 'play') return;
    const game = this.game!;
    const save = () =>
      this.panels.save(
        this.saves,
        () => nameOf(game),
        () => serialize(game),
      );
    this.windows.open(
      'pause',
      {
        title: t.paused,
        actions: [
          { label: t.resume, act: () => this.resume() },
          { label: t.save, stays: true, act: save },
          { label: t.load, stays: true, act: () => this.loadMenu() },
          { label: t.options, stays: true, act: () => this.optionsMenu() },
          { label: t.controls, stays: true, act: () => this.windows.controlsMenu(() => this.pauseMenu()) },
          { label: t.mainMenu, act: () => this.leaveToMenu() },
        ],
        escape: () => this.resume(),
      },
      'blr98-pausemenu',
    );
  }

  leaveToMenu(): void {
    this.bookmark.keep();
    this.mainMenu();
  }

  private optionsMenu(): void {
    const { options, audio, stage } = this;
    const settings = shooterSettings(options, {
      heard: () => audio.setVolumes(volumesOf(options)),
      seen: () => stage.show(pictureOf(options)),
    });
    this.panels.options(t.options, settings, { keys: false });
  }

  /** For the report of a problem. */
  reportState(): unknown {
    const { game } = this;
    return {
      state: this.state,
      level: game?.levelId,
      quests: game?.quests,
      at: game && [game.player.x, game.player.y, game.player.z],
      weather: game?.weather,
    };
  }

  destroy(): void {
    if (this.destroyed) return;
    this.destroyed = true;
    this.stage.destroy();
  }
}
