import './tarmak.css';
import { Input } from '#kits/games/input.ts';
import { Panels } from '#kits/games/panels.ts';
import { Settings } from '#kits/games/saves.ts';
import { settingRows } from '#kits/games/setting-rows.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Words } from '#kits/games/words.ts';
import { make } from '#lib/make.ts';
import { Pages } from '../kit/pages.ts';
import { TarmakAudio } from './audio.ts';
import { TarmakGarage } from './garage.ts';
import { enter, isOpen, kept, type Progress } from './progress.ts';
import { Driver } from './rules/driver.ts';
import { type GameMode, TarmakPhysics } from './rules/physics.ts';
import { rivals } from './rules/rivals.ts';
import { type WeatherName, weatherNames } from './rules/weather.ts';
import { TarmakUI } from './ui.ts';
import { type CameraMode, TarmakRenderer } from './view/renderer.ts';

export type View = 'title' | 'race' | 'garage' | 'timeslip';
type Action = 'gas' | 'lineLock' | 'shift' | 'nitrous' | 'camera';

const words = new Words();
/** Seconds between the finish and the printer's paper. */
const printing = 1.7;

/** Ties sound, race, picture, garage and pages together, and leads from one view to the other. */
export class AppTarmak {
  /** How the desktop opens the window; on a page of its own there is none. */
  open?: (view?: View) => unknown;
  /** What the window begins with. */
  firstView: View = 'title';
  currentView: View = 'title';
  audio?: TarmakAudio;
  physics?: TarmakPhysics;
  renderer?: TarmakRenderer;
  garage?: TarmakGarage;
  ui?: TarmakUI;
  isRecord = false;
  /** The last rival of a ladder has just been beaten for the first time. */
  hasClimbed = false;
  isHelping = false;

  private stage?: Stage;
  private input?: Input<Action>;
  private panels?: Panels;
  private overlay?: HTMLElement;
  private pages?: Pages;
  private viewport?: HTMLElement;
  private settings = new Settings('tarmak', { volume: 7, camera: 'chase' as string });
  /** Somebody drives behind the title. */
  private show = { race: new TarmakPhysics(), driver: new Driver({ revs: false }) };
  private sincePaper = 0;
  private isHushed = false;

  get progress(): Progress {
    return kept.current;
  }

  initGame(root: HTMLElement, host?: Host): void {
    this.destroy();
    this.isHushed = false;
    const stage = (this.stage = new Stage(root, { className: 'tarmak', words, hasView: false }, host));
    const { life } = stage;
    this.viewport = make('div', 'tarmak-viewport');
    this.viewport.id = 'tarmak_viewport';
    const canvas = make('canvas');
    canvas.id = 'tarmak_canvas';
    this.overlay = make('div', 'tarmak-overlay');
    this.overlay.id = 'tarmak_overlay_root';
    this.viewport.append(canvas, this.overlay);
    stage.element.append(this.viewport);

    const audio = (this.audio = new TarmakAudio());
    audio.init();
    audio.setVolume(this.settings.values.volume / 10);
    const physics = (this.physics = new TarmakPhysics());
    physics.audio = audio;
    physics.weather = this.progress.weather;
    this.renderer = new TarmakRenderer(canvas);
    this.garage = new TarmakGarage(physics);
    this.ui = new TarmakUI(this, physics, audio);
    this.input = new Input<Action>(stage, {
      actions: { gas: 'Газ', lineLock: 'Линия', shift: 'Передача', nitrous: 'Закись', camera: 'Камера' },
      keys: {
        gas: ['ArrowUp', 'KeyW', 'Pad7'],
        lineLock: ['Space', 'Pad6'],
        shift: ['ArrowRight', 'KeyD', 'Pad0'],
        nitrous: ['KeyN', 'Pad2'],
        camera: ['KeyC', 'Pad3'],
      },
      store: 'orvane_tarmak_keys',
      most: 3,
    });
    this.panels = new Panels(stage, {
      input: this.input,
      look: { back: '#f3ecd8', text: '#22252b', title: '#b3261e', chosen: '#ffd25e', light: '#fff', dark: '#8d836a' },
    });
    this.garage.onRefused = () =>
      void this.panels!.message('Не записалось: места нет. До закрытия винты останутся так.');
    this.input.onPress((code) => this.press(code), { repeats: true });
    this.pages = new Pages(stage, this.overlay, {
      choose: (button) => this.choose(button),
      leave: (code) => void this.press(code),
    });
    stage.onResize(() => this.onResize());
    stage.onRest(() => this.hush());
    life.onEnd(() => {
      audio.destroy();
      this.renderer?.forget();
      this.currentView = 'title';
    });
    const { race, driver } = this.show;
    race.weather = this.progress.weather;
    race.resetRace();
    for (let step = 0; step < 60 * 8; step++) {
      driver.drive(race);
      race.update(1 / 60);
    }
    if (this.firstView === 'race') this.startRace();
    else if (this.firstView === 'garage') this.showGarage();
    else this.showTitleScreen();
    this.firstView = 'title';
    stage.frames((seconds) => this.frame(seconds));
  }

  /** Which keys are down, by their code. */
  get keys(): Record<string, boolean> {
    return Object.fromEntries([...(this.input?.held ?? [])].map((code) => [code, true]));
  }
  get canExit(): boolean {
    return this.stage?.host.onExit !== undefined;
  }

  /** Whoever has warmed his tyres, or stands at the line, loses a race by closing: it is not taken up again. */
  mayClose(): boolean {
    return this.panels?.mayClose(this.isRaceOn, 'Этот заезд не напечатают. Закрыть?') ?? true;
  }
  get isRaceOn(): boolean {
    const { physics, currentView } = this;
    return (
      currentView === 'race' &&
      !!physics &&
      physics.state !== 'FINISHED' &&
      (physics.burnTime > 0 || physics.state !== 'TARMAK')
    );
  }

  onResize(): void {
    const { clientWidth = 0, clientHeight = 0 } = this.viewport ?? {};
    if (clientWidth > 0 && clientHeight > 0) this.renderer?.resize(clientWidth, clientHeight);
  }

  // ── Views ──

  private showPage(html: string): void {
    this.pages?.show(html);
  }

  startRace(mode: GameMode = 'race'): void {
    const { physics, renderer, audio } = this;
    if (!physics || !renderer) return;
    this.currentView = 'race';
    this.isHelping = false;
    this.sincePaper = 0;
    this.showPage('');
    physics.weather = this.progress.weather;
    physics.resetRace(mode);
    renderer.clear();
    renderer.isBare = false;
    renderer.cameraMode = this.settings.values.camera as CameraMode;
    if (!['cockpit', 'chase', 'trackside'].includes(renderer.cameraMode)) renderer.cameraMode = 'chase';
    this.input?.release();
    audio?.ensureContext();
    audio?.startEngine();
  }

  showGarage(): void {
    this.currentView = 'garage';
    this.isHelping = false;
    this.audio?.stopEngine();
    this.showPage(this.garage?.renderGarageHTML() ?? '');
    if (this.overlay) this.garage?.bindEvents(this.overlay, () => {});
  }

  showHelp(): void {
    this.isHelping = true;
    this.input?.release();
    this.showPage(this.ui?.renderHelpHTML() ?? '');
  }

  /** Back to where help was asked for. */
  private closeHelp(): void {
    this.isHelping = false;
    const views: Partial<Record<View, () => void>> = {
      title: () => this.showTitleScreen(),
      garage: () => this.showGarage(),
      timeslip: () => this.showTimeSlip(),
    };
    (views[this.currentView] ?? (() => this.showPage('')))();
  }

  showTimeSlip(): void {
    this.currentView = 'timeslip';
    this.isHelping = false;
    this.audio?.stopEngine();
    this.showPage(this.ui?.renderTimeSlipHTML(this.physics?.timeSlip) ?? '');
  }

  showTitleScreen(): void {
    this.currentView = 'title';
    this.isHelping = false;
    this.audio?.stopEngine();
    this.showPage(this.ui?.renderTitleHTML() ?? '');
  }

  // ── A frame ──

  /** While the race stands: behind a panel, the page of help, another window. */
  private get isWaiting(): boolean {
    return this.isHelping || !!this.panels?.isOpen;
  }

  /** Then the motors are silent, too. */
  private hush(): void {
    const isHushed = !this.stage?.isActive || (this.currentView === 'race' && this.isWaiting);
    if (isHushed !== this.isHushed) this.audio?.rest(isHushed);
    this.isHushed = isHushed;
  }

  private frame(seconds: number): void {
    const { physics, renderer, currentView, isWaiting } = this;
    if (!physics || !renderer) return;
    this.hush();
    if (currentView === 'title' || currentView === 'garage') {
      this.driveBehind(isWaiting ? 0 : seconds);
      return;
    }
    const passes = isWaiting ? 0 : seconds;
    if (currentView === 'race' && passes > 0) this.drive(passes);
    renderer.render(physics, currentView === 'race' ? passes : 0);
  }

  private drive(seconds: number): void {
    const { physics, input, renderer } = this;
    Object.assign(physics!.controls, {
      gas: input!.wants('gas'),
      lineLock: input!.isDown('lineLock'),
      nitrous: input!.isDown('nitrous'),
    });
    if (input!.take('shift')) physics!.shiftUp();
    if (input!.take('camera')) {
      renderer!.nextCamera();
      this.settings.change({ camera: renderer!.cameraMode });
    }
    physics!.update(seconds);
    if (physics!.state !== 'FINISHED') return;
    if (this.sincePaper === 0) this.enterRace();
    this.sincePaper += seconds;
    if (this.sincePaper > printing) this.showTimeSlip();
  }

  private enterRace(): void {
    const { physics, progress, audio } = this;
    const { timeSlip, rung } = physics!;
    const { weather } = timeSlip!;
    const before = progress.rungs[weather];
    this.garage?.book.enter(physics!);
    this.isRecord = enter(progress, timeSlip!, rung);
    this.hasClimbed = before < rivals.length && progress.rungs[weather] === rivals.length;
    if (timeSlip!.hasWon && timeSlip!.mode === 'race') audio?.playCrowd();
    this.keep();
  }

  private keep(): void {
    if (!kept.keep()) void this.panels?.message('Талон выдан, но не подшит: для записи нет места.');
  }

  private driveBehind(seconds: number): void {
    const { race, driver } = this.show;
    const { renderer, progress } = this;
    if (race.state === 'FINISHED' && race.player.speed < 40) {
      race.rung = Math.floor(Math.random() * rivals.length);
      race.resetRace();
    }
    if (race.clock === 0) race.weather = progress.weather;
    if (seconds > 0) {
      driver.drive(race);
      race.update(seconds);
    }
    renderer!.isBare = true;
    renderer!.cameraMode = 'trackside';
    renderer!.render(race, seconds);
  }

  // ── Keys and buttons ──

  private press(code: string): boolean {
    const { panels, input, currentView, overlay } = this;
    if (panels!.isOpen) return false;
    if (input!.isHelp(code)) {
      if (this.isHelping) this.closeHelp();
      else this.showHelp();
      return true;
    }
    if (this.isHelping || currentView !== 'race') {
      if (input!.isPause(code) || code === 'Pad1') this.stepBack();
      else return this.pages!.press(code);
      return true;
    }
    if (!input!.isPause(code) || !overlay) return false;
    this.pause();
    return true;
  }

  private stepBack(): void {
    if (this.isHelping) this.closeHelp();
    else if (this.currentView !== 'title') this.showTitleScreen();
  }

  private choose({ id, dataset }: HTMLButtonElement): void {
    this.audio?.playClick();
    if (dataset.weather) this.chooseWeather(dataset.weather as WeatherName);
    else this.buttons[id]?.();
  }

  private chooseWeather(weather: WeatherName): void {
    if (!weatherNames.includes(weather) || !isOpen(this.progress, weather)) return;
    this.progress.weather = this.physics!.weather = weather;
    this.keep();
    this.show.race.weather = weather;
    this.showTitleScreen();
  }

  private begin(mode: GameMode, rung?: number): void {
    this.physics!.rung = rung;
    this.startRace(mode);
  }

  private readonly buttons: Readonly<Record<string, () => void>> = {
    btn_ladder: () => this.begin('race', Math.min(rivals.length - 1, this.progress.rungs[this.progress.weather])),
    btn_race: () => this.begin('race'),
    btn_test: () => this.begin('test'),
    btn_garage: () => this.showGarage(),
    btn_help: () => this.showHelp(),
    btn_options: () => this.options(),
    btn_exit: () => this.stage?.host.onExit?.(),
    btn_close_help: () => this.closeHelp(),
    btn_slip_next: () => this.begin('race', this.physics!.rung! + 1),
    btn_slip_replay: () => this.startRace(this.physics!.gameMode),
    btn_slip_garage: () => this.showGarage(),
    btn_slip_menu: () => this.showTitleScreen(),
    btn_garage_test: () => this.begin('test'),
    btn_garage_reset: () => {
      this.garage!.resetToDefault();
      this.showGarage();
      this.overlay!.querySelector<HTMLElement>('#btn_garage_reset')?.focus();
    },
    btn_garage_help: () => this.showHelp(),
    btn_garage_back: () => this.showTitleScreen(),
  };

  private options(): void {
    const { settings, audio } = this;
    const { level } = settingRows(settings, () => audio?.setVolume(settings.values.volume / 10));
    this.panels!.options('Настройки', [level('volume', 'Звук')]);
  }

  private pause(): void {
    const leave = (label: string, act: () => void) => {
      const left = () => {
        this.panels!.close();
        act();
      };
      const ask = () => void this.panels!.leave(this.isRaceOn, left, 'Этот заезд не напечатают. Уйти?');
      return { label, stays: true, act: ask };
    };
    this.panels!.open({
      title: 'Пауза. Секунды стоят',
      actions: [
        { label: 'Дальше', act: () => {} },
        { label: 'Заезд заново', act: () => this.startRace(this.physics!.gameMode) },
        leave('Гараж', () => this.showGarage()),
        { label: 'Помощь', act: () => this.showHelp() },
        { label: 'Настройки', stays: true, act: () => this.options() },
        leave('В меню', () => this.showTitleScreen()),
      ],
    });
  }

  destroy(): void {
    this.stage?.destroy();
  }
}

/** Keeps what the desktop has already put there. */
export const appTarmak: AppTarmak = Object.assign(new AppTarmak(), window.appTarmak);

/** The game as a window of the desktop starts and ends it. */
export class WindowGame {
  constructor(root: HTMLElement, host?: Host) {
    appTarmak.initGame(root, host);
  }
  destroy(): void {
    appTarmak.destroy();
  }
  mayClose(): boolean {
    return appTarmak.mayClose();
  }
  get isPlaying(): boolean {
    return appTarmak.isRaceOn;
  }
  /** `play` while somebody drives. */
  get state(): string {
    return appTarmak.currentView === 'race' && !appTarmak.isHelping ? 'play' : appTarmak.currentView;
  }
  reportState(): unknown {
    const { physics, progress, currentView } = appTarmak;
    if (!physics) return undefined;
    const { setup, state, player, weather, rung } = physics;
    return { currentView, setup, state, player, weather, rung, progress };
  }
}

declare global {
  interface Window {
    AppTarmak: typeof AppTarmak;
    TarmakUI: typeof TarmakUI;
    TarmakPhysics: typeof TarmakPhysics;
    TarmakRenderer: typeof TarmakRenderer;
    TarmakGarage: typeof TarmakGarage;
    TarmakAudio: typeof TarmakAudio;
  }
}
Object.assign(window, { AppTarmak, TarmakUI, TarmakPhysics, TarmakRenderer, TarmakGarage, TarmakAudio, appTarmak });
