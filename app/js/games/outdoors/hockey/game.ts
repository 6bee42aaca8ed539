import './hockey.css';
import { HeldRecord } from '#kits/games/held-record.ts';
import { Input } from '#kits/games/input.ts';
import { Panels } from '#kits/games/panels.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Between, Steps } from '#kits/games/steps.ts';
import { Words } from '#kits/games/words.ts';
import { make } from '#lib/make.ts';
import { readStored } from '#lib/stored.ts';
import { type Difficulty, levels, own } from './rules/levels.ts';
import { Match } from './rules/match.ts';
import { Bench } from './rules/shouts.ts';
import { createSounds } from './sounds.ts';
import { picture, RinkView } from './view/rink-view.ts';

export type Command = 'new' | 'resume' | 'pause' | 'sound' | 'shoot' | 'pass' | 'full';
type Action = 'up' | 'down' | 'left' | 'right' | 'shoot' | 'pass';

const commands: readonly (readonly [Command, string])[] = [
  ['new', 'Новая игра'],
  ['resume', 'Дальше'],
  ['pause', 'Пауза'],
  ['shoot', 'Удар / силовой'],
  ['pass', 'Пас / другой'],
  ['sound', 'Звук: вкл.'],
  ['full', 'Во весь экран'],
];
const storeKey = 'orvane_hockey_results';

interface Results {
  won: Record<string, number>;
  difficulty: string;
}

/** Pucklane 98: a rink, a bench that shouts, and a bar of buttons below them. */
export class Game {
  match = new Match();
  started = false;
  paused = false;
  muted = false;
  readonly panel = make('div', 'pucklane-panel');
  /** Whether the game's window is on top. */
  readonly isActive: () => boolean;
  private readonly stage: Stage;
  private readonly input: Input<Action>;
  private readonly panels: Panels;
  private readonly sounds = createSounds();
  private readonly steps = new Steps(60);
  private readonly bodies = new Between(['x', 'y'], { jump: 60 });
  private readonly view = new RinkView();
  private bench = new Bench();
  /** How high the buttons below the rink are; in a narrow window they stand in two rows. */
  private bar = 0;
  private readonly list = make('select');
  private results: Results;
  private readonly stored: HeldRecord;
  /** The match whose end was told. */
  private told: Match | undefined;

  constructor(root: HTMLElement, host?: Host) {
    this.stage = new Stage(root, { className: 'pucklane', words: new Words(), widest: 1500 }, host);
    const { stage } = this;
    this.isActive = () => stage.isActive;
    this.results = readStored<Results>(storeKey, { won: {}, difficulty: 'easy' });
    this.stored = new HeldRecord(storeKey, this.results);
    this.input = new Input(stage, {
      actions: {
        up: 'Вверх',
        down: 'Вниз',
        left: 'Влево',
        right: 'Вправо',
        shoot: 'Удар, силовой приём',
        pass: 'Пас, другой игрок',
      },
      keys: {
        up: ['ArrowUp', 'KeyW', 'PadUp'],
        down: ['ArrowDown', 'KeyS', 'PadDown'],
        left: ['ArrowLeft', 'KeyA', 'PadLeft'],
        right: ['ArrowRight', 'KeyD', 'PadRight'],
        shoot: ['Space', 'KeyZ', 'Pad2'],
        pass: ['KeyX', 'ShiftLeft', 'Pad0'],
      },
      store: 'orvane_hockey_keys',
      most: 3,
    });
    this.panels = new Panels(stage, {
      input: this.input,
      look: {
        back: '#f2f5f8f7',
        light: '#ffffff',
        dark: '#59647c',
        text: '#1c2434',
        title: '#b8202c',
        chosen: '#f6d9a0',
        shade: 'rgb(20 34 58 / 38%)',
      },
      sound: (name) => this.sounds.play(name === 'move' ? 'move' : 'choose'),
    });
    this.buildPanel();
    this.input.onPress((code) => this.press(code));
    stage.onRest(() => this.sounds.rest(!stage.isActive));
    stage.life.onEnd(() => this.sounds.destroy());
    stage.frames((seconds) => this.frame(seconds));
    this.showTitle();
  }

  get state(): string {
    return this.started && !this.paused && !this.panels.isOpen ? 'play' : 'menu';
  }

  /** No save keeps a match. */
  get isPlaying(): boolean {
    return this.started && this.match.phase !== 'final';
  }

  mayClose(): boolean {
    return this.panels.mayClose(this.isPlaying);
  }

  private buildPanel(): void {
    for (const [id, { name }] of Object.entries(levels)) this.list.append(new Option(name, id));
    this.list.value = this.results.difficulty;
    this.list.ariaLabel = 'Соперник';
    this.list.addEventListener('change', () => {
      this.remember(this.list.value);
      this.stage.focus();
    });
    this.panel.append(this.list);
    for (const [command, label] of commands) {
      const button = make('button', '', label);
      button.type = 'button';
      button.tabIndex = -1; // Space is for the stick, not for whatever was clicked last.
      button.dataset.command = command;
      button.addEventListener('mousedown', (event) => event.preventDefault());
      button.addEventListener('click', () => this.action(command));
      this.panel.append(button);
    }
    this.stage.element.append(this.panel);
    this.stage.onResize(() => {
      this.bar = this.panel.offsetHeight;
      this.stage.element.style.setProperty('--bar', `${this.bar}px`);
    });
  }

  /** The rival that the title offers first. */
  private remember(difficulty: string): void {
    this.results.difficulty = difficulty;
    this.stored.keep(this.results);
  }

  // ── Commands ──

  action(command: Command): void {
    const { match, panels } = this;
    switch (command) {
      case 'new':
        void panels.leave(this.isPlaying, () => this.begin(this.list.value || 'normal'));
        break;
      case 'resume':
        this.resume();
        break;
      case 'pause':
        if (this.paused && this.started && match.phase !== 'final') this.resume();
        else this.pause();
        break;
      case 'sound':
        this.muted = !this.muted;
        this.sounds.mute(this.muted);
        this.panel.querySelector('[data-command="sound"]')!.textContent = `Звук: ${this.muted ? 'выкл.' : 'вкл.'}`;
        break;
      case 'shoot':
      case 'pass':
        if (this.started && !this.paused) match.action(command === 'pass');
        break;
      case 'full':
        void this.toggleFull();
    }
  }

  private async toggleFull(): Promise<void> {
    try {
      if (document.fullscreenElement) await document.exitFullscreen();
      else await this.stage.root.requestFullscreen();
    } catch {
      // The browser may refuse; the rink stays as large as it is.
    }
  }

  private begin(difficulty: string): void {
    this.list.value = difficulty;
    this.remember(difficulty);
    this.match = new Match(difficulty);
    this.bench = new Bench();
    this.started = true;
    this.sounds.music();
    this.resume();
    this.sounds.play('whistle');
  }

  resume(): void {
    if (!this.started || this.match.phase === 'final') return; // Its result stays on the ice.
    this.paused = false;
    this.panels.close();
    this.steps.reset();
    this.input.forgetPresses();
  }

  pause(): void {
    if (this.paused || !this.started) return;
    this.paused = true;
    if (this.match.phase === 'final') return;
    this.panels.open({
      title: 'Пауза',
      body: 'На скамейке пьют.',
      escape: () => this.resume(),
      actions: [
        { label: 'Дальше', act: () => this.resume() },
        { label: 'Новая игра', stays: true, act: () => this.action('new') },
        { label: 'Клавиши', stays: true, act: () => this.panels.keys() },
        { label: 'В меню', stays: true, act: () => void this.panels.leave(this.isPlaying, () => this.showTitle()) },
      ],
    });
  }

  private showTitle(): void {
    this.started = false;
    this.paused = false;
    // Two benches that nobody steers, until somebody does.
    this.match = new Match('normal');
    this.match.isWatched = true;
    this.sounds.stopLoops();
    this.sounds.music('title');
    this.panels.close();
    const { won } = this.results;
    const entries = Object.entries(levels).map(([id, { name, rival, about }]) => ({
      id: id as Difficulty,
      name,
      rival,
      about,
    }));
    entries.sort((a, b) => Number(b.id === this.results.difficulty) - Number(a.id === this.results.difficulty));
    this.panels.open({
      title: 'PUCKLANE 98',
      className: 'pucklane-title',
      escape: 'nothing',
      body: () => {
        const buttons = entries.map(({ id, name, rival, about }) => {
          const button = make('button', '', make('b', '', `${name}: «${rival}»`), make('span', '', about));
          if (won[id]) button.append(make('small', '', `Побед: ${won[id]}`));
          button.type = 'button';
          button.addEventListener('click', () => this.begin(id));
          return button;
        });
        return make('div', 'pucklane-levels', ...buttons);
      },
      actions: [
        { label: 'Как играть', stays: true, act: () => void this.panels.message(help, 'Как играть') },
        { label: 'Клавиши', stays: true, act: () => this.panels.keys() },
        ...(this.stage.host.onExit ? [{ label: 'Выход', stays: true, act: () => this.stage.host.onExit!() }] : []),
      ],
    });
  }

  private press(code: string): boolean {
    if (this.panels.isOpen) return false;
    if (code === 'Enter' || code === 'Space') this.match.skipPause();
    if (!this.input.isPause(code)) return false;
    this.action('pause');
    return true;
  }

  // ── Time ──

  private frame(seconds: number): void {
    const { match, steps, input, bench } = this;
    const isMoving = !this.paused && (!this.panels.isOpen || !this.started);
    if (isMoving) {
      if (this.started) {
        if (input.take('shoot')) match.action();
        if (input.take('pass')) match.action(true);
      }
      for (let due = steps.due(seconds); due > 0; due--) {
        this.bodies.remember([...match.players, match.puck]);
        match.step(steps.length, { x: input.axis('left', 'right'), y: input.axis('up', 'down') });
        bench.hear(match.happenings);
        if (this.started) this.listen(match);
      }
      bench.step(seconds);
      if (this.started && match.phase === 'final' && this.told !== match) this.finish(match);
    }
    this.draw(isMoving ? seconds : 0);
  }

  private listen(match: Match): void {
    for (const happening of match.happenings) {
      this.sounds.play(happening);
      if (happening === 'goal' || happening === 'against') this.sounds.play('horn');
      if (happening === 'penalty' || happening === 'theirPenalty') this.sounds.play('whistle');
    }
    const own = match.players[match.selected]!;
    const isOn = match.phase === 'play';
    this.sounds.loop('skates', isOn ? Math.min(0.16, Math.hypot(own.vx, own.vy) / 1600) : 0, 0.1);
    this.sounds.loop('crowd', match.phase === 'goal' ? 0.5 : 0.18);
    this.sounds.loop('cleaner', match.phase === 'break' ? 0.2 : 0);
    this.sounds.music(match.phase === 'break' ? 'organ' : undefined);
  }

  private draw(seconds: number): void {
    const { stage, match, bar } = this;
    const { view: canvas } = stage;
    const ratio = canvas.width / Math.max(1, stage.width);
    const scale = Math.min(stage.width / picture.width, (stage.height - bar) / picture.height);
    const pen = canvas.getContext('2d')!;
    pen.setTransform(1, 0, 0, 1, 0, 0);
    pen.fillStyle = '#141a2c';
    pen.fillRect(0, 0, canvas.width, canvas.height);
    const [left, top] = [(stage.width - picture.width * scale) / 2, (stage.height - bar - picture.height * scale) / 2];
    pen.setTransform(scale * ratio, 0, 0, scale * ratio, left * ratio, top * ratio);
    this.bodies.show([...match.players, match.puck], this.steps.share, () =>
      this.view.draw(pen, match, this.bench, scale * ratio, seconds),
    );
    this.drawHint(pen, match);
  }

  /** The first seconds belong to whoever has never skated. */
  private drawHint(pen: CanvasRenderingContext2D, { period, clock, phase }: Match): void {
    const isBreak = phase === 'break';
    if (!this.started || (!isBreak && (period > 1 || clock < 106 || phase === 'goal'))) return;
    pen.font = 'bold 15px "Trebuchet MS", "Liberation Sans", sans-serif';
    pen.textAlign = 'center';
    pen.fillStyle = 'rgba(20,26,44,0.82)';
    pen.fillRect(isBreak ? 340 : 160, 536, isBreak ? 280 : 640, 26);
    pen.fillStyle = '#ffe6a8';
    const text = isBreak
      ? 'Пробел — не ждать, пока замёрзнет'
      : 'С шайбой: Пробел — бросок, X — пас. Без шайбы: Пробел — силовой, X — другой игрок';
    pen.fillText(text, 480, 554, isBreak ? 264 : 620);
  }

  private finish(match: Match): void {
    this.told = match;
    const [ours, theirs] = match.score;
    if (ours > theirs) {
      this.results.won[match.difficulty] = (this.results.won[match.difficulty] ?? 0) + 1;
      this.stored.keep(this.results);
    }
    const verdict =
      ours > theirs ? 'Победа! Чай горячий!' : ours === theirs ? 'Ничья. Чай пополам.' : 'Проиграли. Чай крепкий.';
    this.sounds.stopLoops();
    this.panels.open({
      title: verdict,
      body: `${own.name} ${ours} : ${theirs} ${match.level.rival}\nБроски: ${match.shots[0]} и ${match.shots[1]}`,
      escape: () => this.showTitle(),
      actions: [
        { label: 'Ещё раз', act: () => this.begin(match.difficulty) },
        { label: 'В меню', act: () => this.showTitle() },
      ],
    });
  }

  destroy(): void {
    this.stage.destroy();
  }
}

const help = `Три периода по две минуты. Стрелки: ехать. На льду не тормозят, на льду поворачивают заранее.

С шайбой: Пробел — бросок туда, куда смотрите, X — пас ближнему.
Без шайбы: Пробел — силовой приём, X — другой игрок.

Бить корпусом того, у кого шайбы нет, можно один раз. Потом сидят пятнадцать секунд и думают.`;
