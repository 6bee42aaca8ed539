import './lamps.css';
import { filler } from '#lib/canvas.ts';
import { Lettering } from '#lib/lettering.ts';
import { fonts } from '#lib/pixel-font.ts';
import { Bookmark } from '../bookmark.ts';
import { Input } from '../input.ts';
import { Panels } from '../panels.ts';
import { createSaves, Settings } from '../saves.ts';
import { settingRows } from '../setting-rows.ts';
import { createSoundCard } from '../sound-card.ts';
import { type Host, Stage } from '../stage.ts';
import { Between, Steps } from '../steps.ts';
import { field, Lamps, words } from './rules.ts';

type Saved = Pick<Lamps, 'caught' | 'broken'>;
const savedOf = ({ caught, broken }: Lamps): Saved => ({ caught, broken });
const { say } = words;
const letters = new Lettering(fonts.small);

export class UI {
  game: Lamps | undefined;
  private readonly stage: Stage;
  private readonly input: Input<'left' | 'right'>;
  private readonly panels: Panels;
  private readonly steps = new Steps(60);
  private readonly between = new Between(['x', 'y'], { jump: 50 });
  private readonly settings = new Settings('lamps', { volume: 7 });
  private readonly saves = createSaves<Saved>('lamps', {
    store: 'web',
    check: (data): data is Saved => Number.isInteger(Object(data).caught) && Number.isInteger(Object(data).broken),
  });
  private readonly bookmark: Bookmark<Saved>;
  private readonly sound = createSoundCard({
    sounds: { caught: [{ f: 880, dur: 0.1 }], broken: 'glass' },
    volumes: { all: this.settings.values.volume / 10 },
  });

  constructor(root: HTMLElement, host?: Host) {
    this.stage = new Stage(root, { className: 'lamps', words, shape: 8 / 5, lines: 200, isHard: true }, host);
    this.input = new Input(this.stage, {
      actions: { left: 'Влево', right: 'Вправо' },
      keys: { left: ['ArrowLeft', 'KeyA', 'PadLeft'], right: ['ArrowRight', 'KeyD', 'PadRight'] },
      store: 'orvane_lamps_keys',
    });
    this.panels = new Panels(this.stage, { input: this.input, look: { title: '#ffe28a' } });
    this.bookmark = new Bookmark(this.stage, {
      saves: this.saves,
      panels: this.panels,
      here: () => this.game && { data: savedOf(this.game), name: this.game.message },
      open: (data) => this.start(data),
    });
    this.input.onPress((code) => code === 'Escape' && this.pause());
    this.stage.onRest(() => this.sound.rest(!this.stage.isActive));
    this.stage.life.onEnd(() => this.sound.destroy());
    this.stage.frames((seconds) => this.frame(seconds));
    this.showMenu();
  }

  /** The test of the first minutes asks for it. */
  get mode(): 'menu' | 'play' {
    return this.game ? 'play' : 'menu';
  }

  private frame(seconds: number): void {
    const { game, steps, between, input } = this;
    if (game && !this.panels.isOpen) {
      this.bookmark.step(seconds);
      for (let due = steps.due(seconds); due > 0 && !game.isOver; due--) {
        between.remember([game.lamp]);
        game.step(steps.length, input.axis('left', 'right'));
        for (const name of game.sounds) this.sound.play(name);
      }
      if (game.isOver) this.finish(game);
    }
    between.show(game ? [game.lamp] : [], steps.share, () => this.draw());
  }

  private draw(): void {
    const pen = this.stage.view.getContext('2d')!;
    const box = filler(pen);
    box('#0c1630', 0, 0, field.width, field.height);
    box('#2a2f3a', 0, field.floor + 4, field.width, 20);
    if (!this.game) return;
    const { lamp, x, message } = this.game;
    box('#ffe28a', lamp.x - 4, lamp.y - 8, 8, 10);
    box('#a8b4c8', x - 20, field.floor, 40, 3);
    letters.draw(pen, message, 6, 6, '#a8b4c8');
  }

  private start(saved?: Saved): void {
    this.panels.close();
    this.steps.reset();
    this.game = new Lamps(Math.random, saved);
  }

  private readonly setUp = () => {
    const { settings, sound } = this;
    const { level } = settingRows(settings, () => sound.setVolumes({ all: settings.values.volume / 10 }));
    this.panels.options('Настройки', [level('volume', 'Звук')]);
  };
  private readonly load = () => this.panels.load(this.saves, (data) => this.start(data));

  private showMenu(): void {
    this.game = undefined;
    this.panels.open({
      title: 'Лампы',
      escape: 'nothing',
      actions: [
        ...(this.bookmark.isThere ? [{ label: 'Продолжить', act: () => this.bookmark.goOn() }] : []),
        { label: 'Новая игра', act: () => this.bookmark.begin(() => this.start()) },
        { label: 'Загрузить', stays: true, act: this.load },
        { label: 'Настройки', stays: true, act: this.setUp },
        ...(this.stage.host.onExit ? [{ label: 'Выход', stays: true, act: () => this.stage.host.onExit!() }] : []),
      ],
    });
  }

  private pause(): true {
    const data = () => savedOf(this.game!);
    this.panels.open({
      actions: [
        { label: 'Продолжить', act: () => {} },
        { label: 'Сохранить', stays: true, act: () => this.panels.save(this.saves, () => this.game!.message, data) },
        { label: 'Загрузить', stays: true, act: this.load },
        { label: 'Настройки', stays: true, act: this.setUp },
        { label: 'Клавиши', stays: true, act: () => this.panels.keys() },
        { label: 'В меню', act: () => (this.bookmark.keep(), this.showMenu()) },
      ],
    });
    return true;
  }

  private finish({ caught }: Lamps): void {
    this.bookmark.finish();
    this.showMenu();
    void this.panels.message(say`Маяк горит. Ламп уцелело: ${caught}.`);
  }

  destroy(): void {
    this.stage.destroy();
  }
}
