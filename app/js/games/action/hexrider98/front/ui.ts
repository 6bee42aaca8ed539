import './hexrider.css';
import type { Bookmark } from '#kits/games/bookmark.ts';
import { Input as Hands } from '#kits/games/input.ts';
import { Panels } from '#kits/games/panels.ts';
import { Settings } from '#kits/games/saves.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Between, Steps } from '#kits/games/steps.ts';
import { type Line, Words } from '#kits/games/words.ts';
import { isSlowMachine } from '#lib/gpu/renderer.ts';
import { make } from '#lib/make.ts';
import { missionAt, names } from '../levels/missions.ts';
import { Game } from '../rules/game.ts';
import type { Moment } from '../rules/moments.ts';
import type { Happening, Input, ItemId, Press } from '../rules/records.ts';
import { freshProfile } from '../rules/tables.ts';
import { Audio } from '../sound/audio.ts';
import { Renderer } from '../view/renderer.ts';
import { Acts, bookmarkOf } from './acts.ts';
import { Camera } from './camera.ts';
import { type Action, actions, keys, renderSize } from './controls.ts';
import { holdData, loadData, type UserData } from './data.ts';
import { drawHud, freshHud, type HudState, write } from './hud.ts';
import { Overlay } from './overlay.ts';
import { deadMenu, mainMenu, nextMission, pause, results, titleScreen } from './screens.ts';

const defaults = {
  effects: 8,
  music: 6,
  mouse: 5,
  invert: false,
  light: 5,
  res: '2',
  calm: false,
};
const presses: readonly Press[] = ['sword', 'gun', 'bring', 'jump', 'exceed', 'ravokKey', 'taunt', 'skip'];
const items: readonly ItemId[] = ['vitalS', 'vitalL', 'devilStar', 'holyWater'];

/** Hexrider 4 98 in a window or on a page of its own. */
export class UI {
  state: 'title' | 'menu' | 'loading' | 'play' | 'pause' | 'dead' | 'results' = 'title';
  readonly root: HTMLElement;
  readonly stage: Stage;
  readonly hands: Hands<Action>;
  readonly panels: Panels;
  readonly ov: Overlay;
  readonly audio: Audio;
  readonly options: Settings<typeof defaults>;
  readonly data: UserData = loadData();
  private readonly stored = holdData(this.data);
  readonly acts = new Acts();
  readonly bookmark: Bookmark<Moment>;
  readonly camS = new Camera();
  renderer: Renderer | undefined;
  game: Game | undefined;
  /** What is seen behind the menus. */
  private demo: Game | undefined;
  hudState: HudState = freshHud(0);
  loadT = 0;
  loadName = '';
  private loadVerse = '';
  private readonly steps = new Steps(60);
  private readonly between = new Between(['x', 'y', 'z', 'face'], { angles: ['face'], jump: 3 });
  private readonly error = make('p', 'hxr98-err');
  private time = 0;
  private clearT = 0;
  private wasStored = true;

  constructor(root: HTMLElement, host?: Host) {
    this.root = root;
    this.stage = new Stage(root, { className: 'hxr98', words: new Words() }, host);
    const { stage } = this;
    this.options = new Settings('hexrider98', { ...defaults, res: isSlowMachine() ? '1' : '2', calm: prefersCalm() });
    this.audio = new Audio(stage.life, this.volumes);
    this.hands = new Hands<Action>(stage, { actions, keys, store: 'orvane_hexrider98_keys', most: 3 });
    this.ov = new Overlay(stage, (name) => this.audio.sfx(name, undefined));
    this.panels = new Panels(stage, {
      input: this.hands,
      look: {
        back: '#1c0814f2',
        light: '#a8783c',
        dark: '#080206',
        title: '#e8b860',
        text: '#f4e4cc',
        chosen: '#8a1a28',
      },
      sound: (name) => this.audio.sfx(name, undefined),
    });
    this.bookmark = bookmarkOf(this);
    this.error.hidden = true;
    stage.element.append(this.error);
    stage.life.onEnd(() => this.renderer?.dispose());
    this.listen();
    try {
      this.renderer = this.makeRenderer();
    } catch (error) {
      this.error.textContent = `Занавес не поднялся: ${error instanceof Error ? error.message : 'нет картинки'}. Игре нужна трёхмерная графика.`;
      this.error.hidden = false;
      return;
    }
    stage.onResize(() => this.resize());
    stage.frames((seconds, now) => this.frame(seconds, now));
    titleScreen(this);
  }

  /** The machine may take the picture away and give it back empty. */
  private makeRenderer(): Renderer {
    return new Renderer(this.stage.view, () => {
      this.renderer?.dispose();
      this.renderer = this.makeRenderer();
      this.resize();
    });
  }

  private listen(): void {
    const { stage, hands } = this;
    hands.onPress((code, event) => this.pressed(code, event), { repeats: true });
    hands.hintWhile(() => this.state === 'play' && !this.panels.isOpen && !this.game?.cut);
    stage.onRest(() => {
      this.audio.card.rest(!stage.isActive);
      if (!stage.isActive && this.state === 'play' && !this.panels.isOpen) pause(this);
    });
    hands.onWord('encore', () => this.cheat());
  }

  private get volumes() {
    const { effects, music } = this.options.values;
    return { effects: effects / 10, music: music / 10 };
  }

  applyOptions(): void {
    this.audio.card.setVolumes(this.volumes);
    this.resize();
  }

  resize(): void {
    const { stage, renderer } = this;
    if (!stage.width || !renderer) return;
    const res = Number(this.options.values.res);
    renderer.resize(...renderSize(stage.width, stage.height, Math.min(2, devicePixelRatio || 1), res));
    stage.view.classList.toggle('is-hard', res <= 1);
  }

  // ── Each frame ──

  private frame(seconds: number, now: number): void {
    const { game, renderer, stage } = this;
    if (!renderer) return;
    this.time += seconds;
    const pen = stage.hud.getContext('2d')!;
    const { width, height } = stage.hud;
    if (this.state === 'loading') {
      this.drawCard(pen, width, height, 1);
      return;
    }
    const isRunning = game !== undefined && this.state === 'play' && !this.panels.isOpen;
    if (isRunning) this.advance(game, seconds);
    const shown = game ?? this.demo;
    if (!shown) return;
    const { light, calm } = this.options.values;
    const shot = game ? this.camS.shot(game, isRunning ? seconds : 0, calm) : this.backstage(shown);
    const common = { seconds: isRunning || !game ? seconds : 0, brightness: 0.75 + light * 0.075, calm };
    const who = shown.cut ? [] : [shown.player, ...shown.foes];
    this.between.show(who, isRunning ? this.steps.share : 1, () => renderer.render(shown, { ...shot, ...common }));
    if (game && this.state !== 'results') {
      drawHud(pen, this.hudState, game, {
        width,
        height,
        seconds: isRunning ? seconds : 0,
        now,
        renderer,
        names,
        calm,
        keys: this.hands.keys,
      });
      if (!this.wasStored)
        write(pen, 'Сохранить не удалось: нет места', width / 2, height - 8, 13, '#ff9080', 'center');
    } else pen.clearRect(0, 0, width, height);
    this.loadT = Math.max(0, this.loadT - seconds);
    if (this.loadT > 0) this.drawCard(pen, width, height, this.loadT / 0.6);
  }

  private advance(game: Game, seconds: number): void {
    const { camS, hands, options } = this;
    this.bookmark.step(seconds);
    camS.turn(hands, seconds, { speed: options.values.mouse, invert: options.values.invert });
    for (let due = this.steps.due(seconds); due > 0; due--) {
      this.between.remember([game.player, ...game.foes]);
      const scene = game.cut;
      game.step(this.input());
      if (scene?.c.player && !game.cut) camS.begin(game); // He stands elsewhere now, and looks there.
    }
    camS.follow(game, seconds);
    if (game.state === 'dead' && game.deadT > 1.4) deadMenu(this);
    if (game.state !== 'clear') return;
    this.clearT += seconds;
    if (this.clearT > 1.6) results(this);
  }

  /** What keys, mouse and pad say in this step; each press stands in exactly one. */
  input(): Input {
    const { hands, camS } = this;
    const [sx, sy] = hands.sticks as [number, number, number, number];
    const hasStick = sx !== 0 || sy !== 0;
    const record: Input = {
      mx: hasStick ? sx : hands.axis('left', 'right'),
      mz: hasStick ? -sy : hands.axis('back', 'forward'),
      cam: camS.yaw,
      lock: hands.isDown('lock'),
      swordHeld: hands.isDown('sword'),
      gunHeld: hands.isDown('gun'),
    };
    for (const press of presses) if (hands.take(press)) record[press] = true;
    const item = items.find((id) => hands.take(id as Action));
    if (item) record.item = item;
    return record;
  }

  /** The hero stands on his stage, and the camera goes around him. */
  private backstage({ player }: Game) {
    const angle = 0.5 + Math.sin(this.time * 0.13) * 0.5;
    const [x, y, z] = [player.x, player.y + 1.15, player.z];
    const side = -1.05;
    // He stands on the right, where neither title nor menu lies.
    const shift = [Math.cos(angle) * side, -Math.sin(angle) * side] as const;
    const eye = [x + Math.sin(angle) * 4 + shift[0], y + 0.35, z + Math.cos(angle) * 4 + shift[1]] as const;
    return { eye, at: [x + shift[0], y + 0.15, z + shift[1]] as const, fov: 46 };
  }

  private drawCard(pen: CanvasRenderingContext2D, width: number, height: number, alpha: number): void {
    const s = Math.min(width / 800, height / 560);
    if (alpha >= 1) pen.clearRect(0, 0, width, height);
    pen.save();
    pen.globalAlpha = alpha;
    pen.fillStyle = '#12040c';
    pen.fillRect(0, 0, width, height);
    write(pen, this.loadName, width / 2, height * 0.46, 28 * s, '#f0c878', 'center', 'italic bold');
    write(pen, this.loadVerse, width / 2, height * 0.46 + 38 * s, 16 * s, '#e8d4bc', 'center', 'italic');
    pen.restore();
  }

  // ── What happens in the mission ──

  private listenTo(game: Game): void {
    game.ev = (happening) => this.hear(happening, game);
    game.sfx = (name, x, _y, z, level) => {
      const { player } = game;
      this.audio.sfx(name, { x: player.x, z: player.z, yaw: this.camS.yaw }, x, z, level);
    };
  }

  private hear(event: Happening, game: Game): void {
    const { hudState, audio } = this;
    this.renderer?.fx.show(event);
    if (event.t === 'music') {
      if (event.m === 'explore' && game.boss) audio.goOn(game.env.music ?? 'vineyard');
      else audio.music(event.m);
    } else if (event.t === 'boss') audio.meet(event.id);
    else if (event.t === 'bossdown')
      this.stage.life.after(
        4500,
        () => this.game === game && this.state === 'play' && audio.goOn(game.env.music ?? 'vineyard'),
      );
    else if (event.t === 'title') {
      hudState.cards.push({ text: event.text, choir: event.choir, t: 0 });
      audio.answer(event.choir);
    } else if (event.t === 'verse')
      hudState.popups.push({ text: event.text, x: event.x, y: event.y, z: event.z, t: 0 });
    else if (event.t === 'flash') hudState.flash = { c: event.c, a: event.a };
    else if (event.t === 'hurt') hudState.hurt = 1;
    else if (event.t === 'speak') audio.speak(event.who, event.seconds);
    else if (event.t === 'enter') {
      this.camS.begin(game);
      void audio.prepare(game.def.bosses[0]?.type);
    } else if (event.t === 'clear') {
      this.bookmark.finish();
      this.saveData();
    }
  }

  // ── Missions ──

  startMission(mission: number, diff: number, from?: Moment): void {
    const { M, stage, ov, data } = { M: missionAt(mission), ...this };
    ov.clearOv();
    this.hands.lockPointer();
    this.game = undefined;
    Object.assign(this, { state: 'loading', loadT: 0.6, loadName: M.name, loadVerse: M.verse, clearT: 0 });
    data.diff = diff;
    this.saveData();
    stage.life.after(60, () => {
      const seed = (Date.now() & 0xffff) + 1;
      const game = new Game({ mission, diff, save: data.profile, seed, from });
      this.game = game;
      this.demo = undefined;
      this.renderer!.setArea(game);
      this.state = 'play';
      this.camS.begin(game);
      this.hudState = freshHud(data.profile.orbs);
      this.listenTo(game);
      this.audio.music(game.env.music ?? 'vineyard');
      void this.audio.prepare(game.def.bosses[0]?.type);
      this.steps.reset();
      this.hands.release();
      stage.focus();
    });
  }

  continueGame(): void {
    const { game, renderer } = this;
    this.ov.clearOv();
    this.hands.lockPointer();
    game!.continueGame();
    renderer!.setArea(game!);
    this.state = 'play';
    this.listenTo(game!);
    this.audio.goOn(game!.env.music ?? 'vineyard');
    this.hands.release();
    this.stage.focus();
  }

  resume(): void {
    this.ov.clearOv();
    this.hands.lockPointer();
    this.state = 'play';
    this.hands.release();
    this.stage.focus();
  }

  quitToMenu(): void {
    this.bookmark.keep();
    this.saveData();
    this.game = undefined;
    mainMenu(this);
  }

  /** The menus have the next act's first place behind them. */
  toBackstage(state: 'title' | 'menu'): void {
    this.state = state;
    this.hands.unlockPointer();
    const mission = nextMission(this);
    if (this.demo?.mission !== mission) {
      this.demo = new Game({ mission, diff: 1, save: freshProfile(), seed: 98 });
      Object.assign(this.demo.player, { combat: 9, face: 0 }); // He looks at whoever looks at him.
    }
    this.audio.music('menu');
  }

  saveData(): void {
    const isStored = this.stored.keep(this.data);
    if (!isStored && this.wasStored && !this.stage.life.ended)
      void this.tellFull('Сохранить не удалось: для записи нет места. Прежняя запись цела.');
    this.wasStored = isStored;
  }

  /** The purse and the act are refused at once, and told once. */
  async tellFull(text: Line): Promise<void> {
    if (!this.panels.isOpen) await this.panels.message(text);
  }

  /** Everything for whoever asks for it loudly. */
  private cheat(): void {
    const { game } = this;
    if (!game || this.state !== 'play') return;
    Object.assign(game.player, { hp: game.maxHp, exceed: 3, ravok: game.ravokMax });
    game.save.ravok = true;
    game.msg('БИС! Здоровье, газ и второй голос: полные.', 2.5);
  }

  // ── Keys ──

  private pressed(code: string, event?: Event): boolean {
    const { ov, panels, hands } = this;
    if (panels.isOpen || !this.renderer) return false;
    const isRepeated = event instanceof KeyboardEvent && event.repeat;
    if (this.state === 'title') {
      const isOn = ['Enter', 'NumpadEnter', 'Space', 'Pad0', 'Pad9'].includes(code);
      event?.preventDefault(); // Or the same press would choose the first entry of the menu.
      if (isOn && !isRepeated) mainMenu(this);
      return isOn;
    }
    if (ov.isOpen) return ov.key(code, event);
    if (this.state !== 'play' || isRepeated) return false;
    if (code === 'Pad9' && this.game?.cut) return false; // It skips the scene.
    if (!hands.isPause(code)) return false;
    if (this.game?.state === 'play') pause(this);
    return true;
  }

  destroy(): void {
    if (!this.stage.life.ended) this.saveData();
    this.stage.destroy();
  }
}

const prefersCalm = () => matchMedia('(prefers-reduced-motion: reduce)').matches;
