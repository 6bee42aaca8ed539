import './ui.css';
import { Bookmark, type Place } from '#kits/games/bookmark.ts';
import { Input } from '#kits/games/input.ts';
import { keyLabel } from '#kits/games/key-label.ts';
import { Look } from '#kits/games/look.ts';
import { type PanelAction, Panels } from '#kits/games/panels.ts';
import { Settings, type Slot } from '#kits/games/saves.ts';
import { Speech } from '#kits/games/speech.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Between, Steps } from '#kits/games/steps.ts';
import { type Line, Words } from '#kits/games/words.ts';
import { isSlowMachine } from '#lib/gpu/renderer.ts';
import { make } from '#lib/make.ts';
import { chapters, maps } from '../maps/index.ts';
import { eye } from '../rules/bodies.ts';
import { Game, type Kit, type SavedGame } from '../rules/game.ts';
import { distXZ } from '../rules/math.ts';
import type { Command, GameEvent } from '../rules/records.ts';
import { Audio98 } from '../sound/audio.ts';
import { Director } from '../sound/director.ts';
import { women } from '../texts/barks.ts';
import { credits } from '../texts/credits.ts';
import { type Camera, playerCamera, View } from '../view/renderer.ts';
import { type Action, actions, keys } from './controls.ts';
import { Dialogs } from './dialogs.ts';
import { emptyHud, HudPainter, tellHint } from './hud.ts';
import { Progress } from './progress.ts';
import { SaveStore } from './saves.ts';
import { obey } from './typed.ts';

/** Lines of the picture; 0 are as many as the window has. */
export const RES: Readonly<Record<string, number>> = {
  '240': 240,
  '360': 360,
  '480': 480,
  '600': 600,
  '768': 768,
  full: 0,
};
type MenuId = 'resume' | 'continue' | 'new' | 'load' | 'save' | 'options' | 'quitmenu' | 'exit';
const still = 0;
const newSeed = () => Math.floor(Math.random() * 2 ** 31);

/** What is shown between two steps. */
function moversOf({ player, npcs, vehicles, props }: Game) {
  const turning = [player, ...npcs, ...vehicles];
  return { turning, places: [...turning, ...props].map(({ pos }) => pos) };
}

/** Resonant 2 in a window or on a page of its own. */
export class UI {
  mode: 'menu' | 'play' | 'paused' = 'menu';
  game: Game | undefined;
  bg: Game | undefined;
  bgCam: Camera | undefined;
  hud = emptyHud();
  readonly words = new Words({});
  readonly stage: Stage;
  readonly input: Input<Action>;
  private readonly look: Look<Action>;
  readonly panels: Panels;
  readonly audio = new Audio98();
  readonly saves = new SaveStore((slot, isKept) => this.tellSaved(slot, isKept));
  readonly bookmark: Bookmark<SavedGame>;
  readonly settings = new Settings('resonant2', {
    renderer: isSlowMachine() ? 'software' : 'card',
    res: '600',
    dither: false,
    bright: 1,
    fov: 72,
    draw: 1,
    vol: 0.8,
    music: 0.6,
    mouse: 5,
    inverts: false,
    voices: true,
  });
  readonly progress = new Progress();
  private readonly dialogs = new Dialogs(this);
  private readonly director = new Director(this.audio);
  private readonly speech = new Speech();
  private readonly steps = new Steps(60, { longest: 0.1 });
  private readonly places = new Between<'x' | 'y' | 'z'>(['x', 'y', 'z'], { jump: 2 });
  private readonly turns = new Between<'yaw'>(['yaw'], { angles: ['yaw'] });
  private readonly sway = new Between<'pitch' | 'bob' | 'punch'>(['pitch', 'bob', 'punch']);
  private readonly painter = new HudPainter(this.words);
  private view: View | undefined;
  private wantsSave = false;
  private calmFor = 0;
  private shownLines = -1;
  private isLoading = false;
  private eyeY = 0;

  constructor(root: HTMLElement, opts?: Host) {
    this.stage = new Stage(root, { className: 'resonant2', words: this.words }, opts);
    const { stage } = this;
    this.input = new Input<Action>(stage, { actions, keys, store: 'orvane_resonant2_keys', most: 4 });
    this.look = new Look(this.input);
    this.panels = new Panels(stage, {
      input: this.input,
      look: {
        back: '#1d1814f2',
        light: '#8a5a2c',
        dark: '#0c0704',
        title: '#ffc05c',
        text: '#efe4cf',
        chosen: '#6a3c14',
        shade: 'rgb(0 0 0 / 8%)',
      },
      sound: (name) => this.audio.play(name === 'move' ? 'switch' : 'button'),
    });
    this.bookmark = new Bookmark(stage, {
      saves: this.saves,
      panels: this.panels,
      here: (isAsked) => this.here(isAsked),
      open: (saved) => this.loadGame(saved),
    });
    this.view = this.makeView();
    this.input.onPress((code) => this.pressed(code));
    this.input.onWord('FILIPP', () => this.cheat('filipp'));
    this.input.onWord('SUP', () => this.cheat('sup'));
    this.input.onWord('OVES', () => this.cheat('oves'));
    stage.onRest(() => this.rest());
    stage.life.onEnd(() => this.audio.card.destroy());
    stage.life.onEnd(() => this.speech.destroy());
    stage.life.onEnd(() => this.view?.destroy());
    stage.onResize(() => this.sizeCanvases());
    this.applyVideo();
    stage.frames((seconds) => this.frame(seconds));
    this.showMenu();
  }

  get dialogOpen(): boolean {
    return this.panels.isOpen;
  }

  /** The machine may take the drawing context away and give it back empty. */
  private makeView(): View | undefined {
    try {
      return new View(this.stage.view, () => {
        this.view?.destroy();
        this.view = this.makeView();
        this.applyVideo();
      });
    } catch (error) {
      console.warn('Resonant 2 found nothing to draw with', error);
      return undefined;
    }
  }

  // ── Picture and sound as the player has set them ──

  applyVideo(): void {
    const { renderer, dither, bright, fov, draw, vol, music } = this.settings.values;
    const isSoft = renderer === 'software';
    if (this.view) {
      Object.assign(this.view.opts, { dither: dither && !isSoft, bright, fov, fogScale: draw });
      this.view.setFilter(isSoft ? 'point' : 'linear');
    }
    this.audio.setVolume(vol, music);
    this.shownLines = -1;
    this.sizeCanvases();
  }

  sizeCanvases(): void {
    const { renderer, res } = this.settings.values;
    const height = Math.max(48, this.stage.root.clientHeight);
    const isSoft = renderer === 'software';
    let lines = RES[res] ?? 0;
    if (isSoft) lines = Math.min(240, lines || 240);
    lines = Math.min(height, lines || height);
    // Setting it sizes the canvases, which asks again.
    if (lines === this.shownLines) return;
    this.shownLines = lines;
    this.stage.show({ lines, isHard: isSoft || (Number(res) || 999) <= 360 });
  }

  // ── Each frame ──

  private frame(seconds: number): void {
    const { game, stage } = this;
    if (this.mode === 'play' && game && !this.dialogOpen) this.play(game, seconds);
    const shown = this.mode === 'menu' ? this.bg : game;
    if (!shown || !this.view) {
      this.painter.clear(stage.hud);
      return;
    }
    if (this.mode === 'menu') {
      shown.time += seconds;
      this.view.draw(shown, { ...this.bgCam!, yaw: this.bgCam!.yaw + Math.sin(shown.time * 0.1) * 0.14 });
      this.painter.clear(stage.hud);
      return;
    }
    const { places, turning } = moversOf(shown);
    const { share } = this.steps;
    const draw = () => this.draw(shown, this.view!, seconds);
    const swaying = () => this.sway.show([shown.player], share, draw);
    this.places.show(places, share, () => this.turns.show(turning, share, swaying));
    const key = (action: string) => this.words.say(keyLabel(this.input.keys[action as Action]?.[0] ?? ''));
    const isLocked = !this.input.wantsPointer || this.dialogOpen || shown.player.dead;
    // The menu lies where titles and words would be.
    const hud = this.mode === 'paused' ? { ...this.hud, title: undefined, said: undefined, hints: [] } : this.hud;
    this.painter.draw(stage.hud, shown, hud, this.dialogOpen ? 0 : seconds, { key, isLocked });
  }

  private draw(shown: Game, view: View, seconds: number): void {
    const { shake } = this.hud;
    const camera = playerCamera(shown, shake ? shake.amount * (1 - shake.t / shake.dur) : 0);
    // Steps are walked up at once; the eye follows a little later.
    const jump = camera.eye.y - this.eyeY;
    this.eyeY =
      Math.abs(jump) > 2.2 || shown.player.vehicle || !shown.player.onGround
        ? camera.eye.y
        : this.eyeY + jump * Math.min(1, seconds * 16);
    camera.eye.y = this.eyeY;
    view.draw(shown, camera);
  }

  private play(game: Game, seconds: number): void {
    const { mouse, inverts } = this.settings.values;
    this.look.follow(seconds, { mouse, invert: inverts });
    for (let due = this.steps.due(seconds); due > 0 && this.game === game && !this.dialogOpen; due--) {
      const { places, turning } = moversOf(game);
      this.places.remember(places);
      this.turns.remember(turning);
      this.sway.remember([game.player]);
      game.step(this.steps.length, this.gatherInput());
      for (const event of game.events.splice(0)) this.hear(event, game);
    }
    if (this.game !== game) return;
    const { listener } = this.audio;
    Object.assign(listener, { pos: eye(game.player), yaw: game.player.yaw });
    this.director.step(game, seconds);
    this.saveWhenCalm(game, seconds);
  }

  /** What the player wants of the next step. */
  gatherInput(): Command {
    const { input, steps } = this;
    const turn = this.look.take();
    const [lx, ly, rx, ry] = input.sticks as [number, number, number, number];
    const slot = [1, 2, 3, 4, 5, 6, 7, 8].find((number) => input.take(`slot${number}` as Action)) ?? still;
    if (input.take('goal') && this.game) this.hud.goal = { text: this.game.goal, t: 5 };
    const command: Command = {
      fwd: lx || ly ? -ly : input.axis('fwd-', 'fwd+'),
      side: lx || ly ? lx : input.axis('side-', 'side+'),
      yaw: -turn.right - (rx * 2.8 + input.axis('turnLeft', 'turnRight') * 2.2) * steps.length,
      pitch: turn.up - (ry * 1.9 - input.axis('lookDown', 'lookUp') * 1.3) * steps.length,
      jump: input.wants('jump'),
      duck: input.isDown('duck'),
      sprint: input.isDown('sprint'),
      walk: input.isDown('walk'),
      use: input.take('use'),
      using: input.isDown('use'),
      reload: input.take('reload'),
      flashlight: input.take('flashlight'),
      fire1: input.wants('fire1'),
      fire2: input.wants('fire2'),
      last: input.take('last'),
      squad: input.take('squad'),
      slot,
      next: input.take('next'),
      prev: input.take('prev'),
    };
    return command;
  }

  // ── What the game tells ──

  private hear(event: GameEvent, game: Game): void {
    const { hud, audio } = this;
    switch (event.type) {
      case 'sound':
        audio.play(event.name, event.pos, event.vol);
        break;
      case 'say':
      case 'bark':
        if (event.type === 'bark' && (hud.said || distXZ(event.pos, game.player.pos) > 35)) break;
        hud.said = {
          text: event.text,
          speaker: event.speaker,
          t: Math.max(event.type === 'say' ? event.time + 0.4 : 2.4, 1 + this.words.say(event.text).length / 19),
        };
        if (this.settings.values.voices) {
          if (event.type === 'say') this.speech.hush();
          const sex = women.has(event.speaker) ? 'woman' : 'man';
          const isMasked = event.speaker === 'soldier' || event.speaker === 'patrolhelm';
          this.speech.say(this.words.say(event.text), {
            key: event.speaker,
            language: this.words.language,
            sex,
            pitch: isMasked ? 0.6 : 1,
            pace: 1.1,
            volume: this.settings.values.vol,
          });
        }
        break;
      case 'hurt':
        hud.hurt.push({ t: 1.2, ...(event.dir && { dir: event.dir }) });
        this.calmFor = 0;
        break;
      case 'pickup':
        hud.pickups.push({ text: event.text, t: 3.5 });
        break;
      case 'hint':
        tellHint(hud, event);
        break;
      case 'goal':
        hud.goal = { text: event.text, t: 7 };
        break;
      case 'cache':
        hud.cache = {
          text: [`Тайник найден: ${event.n} из ${event.total}`, `Cache found: ${event.n} of ${event.total}`],
          t: 4,
        };
        break;
      case 'shake':
        hud.shake = { amount: Math.max(event.amount, 0.1), dur: event.dur, t: 0 };
        break;
      case 'flash':
        hud.flash = { col: event.col, dur: event.dur, t: 0 };
        break;
      case 'music':
        this.director.ask(event.title);
        break;
      case 'save':
        this.wantsSave = true;
        break;
      case 'read':
        this.dialogs.read(event.text);
        break;
      case 'dead':
        this.die(game);
        break;
      case 'next':
        this.nextChapter(game);
        break;
      case 'credits':
        this.showCredits(true);
        break;
      default:
        break;
    }
  }

  /** Never while somebody falls, burns or shoots. */
  private saveWhenCalm(game: Game, seconds: number): void {
    const { player } = game;
    const isCalm =
      !player.dead &&
      (player.onGround || player.vehicle) &&
      player.hp > 15 &&
      game.time - (game.flags.firedAt ?? -9) > 1.5;
    const isHunted = game.npcs.some(
      ({ alive, enemy, tipped, pos }) => alive && !tipped && enemy === player && distXZ(pos, player.pos) < 30,
    );
    this.calmFor = isCalm && !isHunted ? this.calmFor + seconds : 0;
    this.bookmark.step(seconds);
    if (!this.wantsSave || !this.isCalm) return;
    this.wantsSave = false;
    this.bookmark.keep();
  }

  // ── Saving ──

  saveTo(slot: Slot): boolean {
    const { game } = this;
    if (!game || game.player.dead) return false;
    return this.saves.save(slot, '', game.serialize(), undefined, this.bookmark.played);
  }

  private tellSaved(slot: Slot, isKept: boolean): void {
    const text: Line = !isKept
      ? ['Ошибка сохранения', 'Saving failed']
      : slot === 'auto'
        ? ['Автосохранение...', 'Autosaving...']
        : ['Игра сохранена', 'Game saved'];
    this.hud.notice = { text, t: 2 };
  }

  private get isCalm(): boolean {
    return this.calmFor > 0.5;
  }

  /** From the end of a chapter one goes on to the next, and by himself nobody comes back into the middle of a fight. */
  private here(isAsked = false): Place<SavedGame> | undefined {
    const { game, mode } = this;
    if (!game || mode === 'menu' || game.player.dead) return undefined;
    const next = game.over && chapters[game.chapter + 1];
    if (next) return { data: new Game(next.map, game.skill, newSeed(), game.kit).serialize() };
    return isAsked || this.isCalm ? { data: game.serialize() } : undefined;
  }

  private async quickLoad(): Promise<void> {
    if (!(await this.bookmark.quickLoad()))
      this.hud.notice = { text: ['Быстрой записи нет', 'There is no quick save'], t: 2 };
  }

  private begin(make: () => Game, isNewChapter: boolean): void {
    if (this.isLoading) return;
    this.isLoading = true;
    this.panels.close();
    this.speech.hush();
    this.panels.open({ body: ['Загрузка…', 'Loading…'], escape: 'nothing' });
    // The picture is shown once more before the long work begins.
    this.stage.life.after(40, () => {
      this.isLoading = false;
      let game: Game;
      try {
        game = make();
        this.view?.loadWorld(game);
      } catch (error) {
        console.error('Resonant 2: the chapter could not be opened', error);
        this.mode = 'menu';
        this.showMenu();
        void this.panels.message(['Эту запись прочитать не удалось.', 'This record could not be read.']);
        return;
      }
      this.panels.close();
      this.enter(game, isNewChapter);
    });
  }

  private enter(game: Game, isNewChapter: boolean): void {
    this.game = game;
    this.bg = undefined;
    this.mode = 'play';
    this.hud = emptyHud();
    this.steps.reset();
    this.input.release();
    this.input.lockPointer();
    this.look.take();
    this.director.begin();
    this.calmFor = 1;
    this.wantsSave = false;
    this.stage.focus();
    if (!isNewChapter) {
      this.hud.goal = { text: game.goal, t: 5 };
      this.director.ask(chapters[game.chapter]?.music ?? '');
      return;
    }
    this.hud.title = { t: 0, ch: game.chapter };
    this.progress.reach(game.chapter);
    this.bookmark.keep(); // Whoever falls at once comes back to this game and no other.
  }

  /** The game that is played is kept first; what no save can tell of it is asked about. */
  newGame(index: number): void {
    void this.panels.leave(this.isPlaying, () => {
      this.bookmark.keep();
      this.bookmark.begin(() => this.startChapter(index));
    });
  }

  startChapter(index: number, skill = this.progress.skill, kit?: Kit): void {
    const { map } = chapters[index] ?? chapters[0]!;
    this.begin(() => new Game(map, skill, newSeed(), kit), true);
  }
  loadGame(data: SavedGame): void {
    this.begin(() => new Game(data), false);
  }

  private nextChapter(game: Game): void {
    if (chapters[game.chapter + 1]) this.startChapter(game.chapter + 1, game.skill, game.kit);
    else this.showCredits(true);
  }

  private die(game: Game): void {
    this.speech.hush();
    this.stage.life.after(1600, () => {
      if (this.game !== game || this.dialogOpen) return;
      const { list, newest } = this.saves;
      const hasOlderQuickSave = newest?.slot !== 'quick' && list.some(({ slot }) => slot === 'quick');
      const { came } = game;
      this.panels.open({
        title: ['Спасибо, что были с нами', 'Thank you for being with us'],
        body: [
          'Согласие благодарит вас. Ваше место уже занято.',
          'The Concord thanks you. Your place has already been taken.',
        ],
        actions: [
          { label: ['С последней записи', 'From the last save'], act: () => this.bookmark.goOn() },
          ...(hasOlderQuickSave
            ? [{ label: ['С быстрой записи', 'From the quick save'] as const, act: () => void this.quickLoad() }]
            : []),
          {
            label: ['Главу сначала', 'Chapter from its start'],
            act: () =>
              this.bookmark.begin(() => this.startChapter(game.chapter, game.skill, came && { ...came, hp: 100 })),
          },
          { label: ['В меню', 'Main menu'], act: () => this.menuAction('quitmenu') },
        ],
        escape: 'nothing',
      });
    });
  }

  // ── Menus ──

  private pressed(code: string): boolean {
    if (this.dialogOpen) return false;
    if (this.mode !== 'play') return true;
    const { input } = this;
    // P belongs to the words that are typed.
    if (input.isPause(code) && code !== 'KeyP') this.pause();
    else if (input.keys.save.includes(code)) void this.bookmark.quickSave();
    else if (input.keys.load.includes(code)) void this.quickLoad();
    else return false;
    return true;
  }

  private leaveToMenu(): void {
    void this.panels.leave(this.isPlaying, () => this.menuAction('quitmenu'));
  }

  /** In a fight, which no save keeps. */
  get isPlaying(): boolean {
    return this.mode !== 'menu' && !this.isCalm && !this.game?.player.dead;
  }

  mayClose(): boolean {
    return this.panels.mayClose(this.isPlaying);
  }

  private pause(): void {
    this.mode = 'paused';
    this.showMenu();
  }

  /** Nobody comes back into the middle of a fight. */
  private rest(): void {
    const { isActive } = this.stage;
    this.audio.card.rest(!isActive);
    if (!isActive && this.mode === 'play' && !this.dialogOpen && !this.game?.player.dead) this.pause();
  }

  private showMenu(): void {
    this.panels.close();
    this.ensureBackground();
    const isPaused = this.mode === 'paused';
    const item = (id: MenuId, label: Line): PanelAction => ({ label, stays: true, act: () => this.menuAction(id) });
    const actions = (): PanelAction[] => [
      ...(isPaused
        ? [item('resume', ['Продолжить', 'Resume'])]
        : this.bookmark.isThere
          ? [item('continue', ['Продолжить', 'Continue'])]
          : []),
      ...(isPaused ? [item('save', ['Сохранить', 'Save'])] : []),
      item('new', ['Новая игра', 'New game']),
      ...(this.saves.newest ? [item('load', ['Загрузить', 'Load'])] : []),
      item('options', ['Настройки', 'Options']),
      ...(isPaused
        ? [{ ...item('quitmenu', ['В главное меню', 'Main menu']), act: () => this.leaveToMenu() }]
        : [{ label: ['Титры', 'Credits'] as const, stays: true, act: () => this.showCredits(false) }]),
      ...(this.stage.host.onExit && !isPaused ? [item('exit', ['Выход', 'Exit'])] : []),
    ];
    const under: Line =
      isPaused && this.game ? this.game.goal : ['Бери, что потяжелее. Пошли.', "Take something heavy. Let's go."];
    const body = () =>
      make('div', '', make('p', 'resonant2-logo', 'RESONANT²'), make('p', 'resonant2-under', this.words.say(under)));
    this.panels.open({
      body,
      actions,
      className: isPaused ? 'resonant2-menu resonant2-paused' : 'resonant2-menu',
      escape: isPaused ? () => this.menuAction('resume') : 'nothing',
    });
  }

  /** A chapter that one has reached, behind the menu. */
  ensureBackground(): void {
    if (this.mode !== 'menu') return;
    const { map } = chapters[this.progress.farthest] ?? chapters[0]!;
    if (this.bg?.mapId === map) return;
    try {
      const bg = new Game(map, 1);
      bg.menu = true;
      const spot = bg.def.menuCam ?? bg.def.start;
      const y = spot.y ?? bg.world.spawnY(spot.x, spot.z, undefined, 0.3) + 1.7;
      this.bgCam = { eye: { x: spot.x, y, z: spot.z }, yaw: spot.yaw ?? 0, pitch: -0.04, isBare: true };
      this.view?.loadWorld(bg);
      this.bg = bg;
    } catch (error) {
      console.warn('Resonant 2: no scene behind the menu', error);
      this.bg = undefined;
    }
  }

  menuAction(id: MenuId): void {
    this.audio.card.wake(); // What is asked for next comes at once.
    this.audio.play('button');
    const acts: Record<MenuId, () => void> = {
      resume: () => {
        this.panels.close();
        this.mode = 'play';
        this.steps.reset();
      },
      continue: () => this.bookmark.goOn(),
      new: () => this.dialogs.newDialog(),
      load: () => this.dialogs.loadDialog(),
      save: () => this.dialogs.saveDialog(),
      options: () => this.dialogs.optionsDialog(),
      quitmenu: () => {
        this.bookmark.keep();
        this.game = undefined;
        this.mode = 'menu';
        this.input.unlockPointer();
        this.audio.card.stopLoops();
        this.audio.music('title');
        this.speech.hush();
        this.showMenu();
      },
      exit: () => this.stage.host.onExit?.(),
    };
    acts[id]();
  }

  /** At the end of the game they roll by themselves, and then the menu comes. */
  showCredits(isEnd: boolean): void {
    if (isEnd) {
      this.game = undefined;
      this.mode = 'menu';
      this.bookmark.finish();
      this.input.unlockPointer();
      this.audio.card.stopLoops();
      this.ensureBackground();
      this.panels.close();
    }
    this.audio.music('credits');
    const leave = () => {
      stop();
      if (isEnd) this.menuAction('quitmenu');
      else {
        this.panels.back();
        this.audio.music('title');
      }
    };
    const stop = this.stage.life.after(62_000, leave);
    const body = () =>
      make(
        'div',
        'resonant2-reel',
        make('div', 'resonant2-roll', ...credits.map((line) => make('p', '', this.words.say(line)))),
      );
    this.panels.open({
      className: 'resonant2-credits',
      body,
      actions: [{ label: ['Дальше', 'Go on'], stays: true, act: leave }],
      escape: leave,
    });
  }

  // ── Words that are typed ──

  private cheat(word: 'filipp' | 'sup' | 'oves'): void {
    if (this.mode !== 'play' || !this.game) return;
    this.hud.notice = obey(word, this.game);
    this.audio.play('cache');
  }

  /** For the report of a problem. */
  reportState(): unknown {
    return { mode: this.mode, map: this.game?.mapId, goal: this.game?.goal, known: Object.keys(maps).length };
  }

  destroy(): void {
    this.stage.destroy();
    this.game = undefined;
  }
}
