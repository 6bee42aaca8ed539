/*
 * Runs the shell around a day's play: one object owns the stage, the drawing helpers, the sounds,
 * the save and the screens, and each screen is built with that object in hand. A frame starts the
 * blocks, lets the current screen draw, draws the boxes over it, and only then asks what lies
 * under the pointer. Buttons and sliders are drawn and given their hit areas in the same call, so
 * a screen has to call them again in every frame in which they should work. Changes to the save go
 * through one method, which also sets the volumes and writes the record.
 */
import '../plov.css';
import { Blocks } from '#kits/games/blocks.ts';
import { Boxes } from '#kits/games/boxes.ts';
import { HeldRecord } from '#kits/games/held-record.ts';
import { Screens } from '#kits/games/screens.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Words } from '#kits/games/words.ts';
import { readStored } from '#lib/stored.ts';
import type { UpgradeId, Upgrades } from '../rules/records.ts';
import { createAudio, type PlovCard } from '../sound.ts';
import { H, W } from '../tables/room.ts';
import { UPGRADES } from '../tables/upgrades.ts';
import { DaysScreen, EndingScreen, HelpScreen, OptionsScreen, ShopScreen, StoryScreen, TitleScreen } from './menus.ts';
import { PlayScreen } from './play.ts';
import { BROWN, FONT, glaze, label, SERIF } from './widgets.ts';

export interface DayRecord {
  best: number;
  stars: number;
  plays: number;
  /** How often it was not passed since it was last passed. */
  failed: number;
}
export interface Save {
  days: Record<string, DayRecord>;
  up: Upgrades;
  purse: number;
  relaxed: boolean;
  hints: boolean;
  effects: number;
  music: number;
  endings: string[];
}
type AllScreens = {
  title: TitleScreen;
  days: DaysScreen;
  shop: ShopScreen;
  options: OptionsScreen;
  help: HelpScreen;
  story: StoryScreen;
  ending: EndingScreen;
  play: PlayScreen;
};
const saveKey = 'orvane_plov_save';
/**
 * Defaults, merged field by field under what was stored: a field missing there keeps its default.
 * The merge is shallow, so a stored `up` or `days` replaces the default object whole.
 */
const fresh: Save = {
  days: {},
  up: {},
  purse: 0,
  relaxed: false,
  hints: true,
  effects: 0.8,
  music: 0.6,
  endings: [],
};

export interface ButtonOptions {
  color?: string;
  size?: number;
  isDisabled?: boolean;
  isMain?: boolean;
  /** Draws what stands on it instead of the text. */
  draw?(isHot: boolean): void;
}

/** Stage, sounds and save of the house; each screen is an object of its own. */
export class UI {
  readonly stage: Stage;
  readonly blocks: Blocks;
  readonly boxes: Boxes;
  readonly audio: PlovCard;
  readonly screens: Screens<AllScreens>;
  save: Save;
  private readonly stored: HeldRecord;
  t = 0;
  /** The last write was refused: the player has been told. */
  isUnsaved = false;
  private hot: string | undefined;
  private readonly playScreen: PlayScreen;

  constructor(root: HTMLElement, host?: Host) {
    // The shape is that of the 800 by 600 units in which the screens draw, W to H.
    this.stage = new Stage(root, { className: 'plov', words: new Words(), shape: 4 / 3, widest: 1600 }, host);
    const { stage } = this;
    this.save = { ...fresh, ...readStored(saveKey, fresh) };
    this.stored = new HeldRecord(saveKey, this.save, ['effects', 'music']);
    // Runs before any screen is built, so no screen meets a save with both the knife and the
    // icebox. It changes the save in memory and does not write it; the next persist does.
    this.takeKnifeBack();
    this.audio = createAudio({ effects: this.save.effects, music: this.save.music });
    const pen = stage.view.getContext('2d')!;
    this.blocks = new Blocks(
      pen,
      {
        face: FONT,
        serif: SERIF,
        size: 14,
        colour: BROWN,
        shadowColour: 'transparent',
        panel: {
          top: '#fff4d8',
          bottom: '#f0dcae',
          border: '#241006',
          light: '#c8432a',
          dark: '#e8b64a',
          title: '#8a2a1a',
        },
        button: { top: '#3a7ac0', bottom: '#1f4f8f', hot: '#c8432a', text: '#fff', dim: '#b8a890' },
      },
      W,
      H,
    );
    this.boxes = new Boxes(this.blocks, { width: 360, dim: 'rgba(20,10,5,0.6)', foot: 52 });
    // Kept in a field besides the screen table, because key releases, pointer releases and the
    // stage's rest reach it directly, whichever screen is up.
    this.playScreen = new PlayScreen(this);
    this.screens = new Screens(
      stage,
      {
        title: new TitleScreen(this),
        days: new DaysScreen(this),
        shop: new ShopScreen(this),
        options: new OptionsScreen(this),
        help: new HelpScreen(this),
        story: new StoryScreen(this),
        ending: new EndingScreen(this),
        play: this.playScreen,
      },
      { width: W, height: H },
    );
    // Both listeners carry the signal of the stage's life and go when it aborts, so they need no
    // removal by hand.
    const { signal } = stage.life;
    stage.element.addEventListener('pointerup', (event) => this.playScreen.release(stage.pointOf(event, W, H)), {
      signal,
    });
    stage.element.addEventListener('keyup', ({ code }) => this.playScreen.keyup(code), { signal });
    stage.onRest(() => {
      this.audio.rest(!stage.isActive);
      this.playScreen.letGo();
    });
    stage.life.onEnd(() => this.audio.destroy());
    stage.frames((seconds) => this.frame(seconds));
    this.screens.go('title');
  }

  /** Whether somebody plays a day: for tests, tools and the browser that asks before it closes. */
  get state(): string {
    // Both conditions are needed: the play screen can be up in another phase, and that counts as
    // menu.
    return this.screens.name === 'play' && this.playScreen.phase === 'play' ? 'play' : 'menu';
  }
  get isPlaying(): boolean {
    return this.state === 'play';
  }
  get play(): PlayScreen {
    return this.playScreen;
  }
  /**
   * Answers at once and does not wait for the player. During a day it pauses, puts the question
   * and returns false, so the caller has to stay open; a later yes goes to the title and then
   * tells the host through onExit, if it has one.
   */
  mayClose(): boolean {
    if (!this.isPlaying) return true;
    this.playScreen.pause();
    this.ask('Уйти посреди дня? Выручка пропадёт.', () => {
      this.screens.go('title');
      this.stage.host.onExit?.();
    });
    return false;
  }

  private frame(seconds: number): void {
    this.t += seconds;
    this.blocks.begin(seconds);
    this.screens.frame(seconds);
    this.boxes.draw();
    // Looked up after everything is drawn, so that the areas belong to this frame and not to the
    // one before.
    const { x, y } = this.blocks.pointer;
    const under = this.blocks.under(x, y);
    const isOver = under?.act !== undefined && !under.isDisabled;
    const hot = isOver ? under.id : undefined;
    // The id of the last frame is remembered, so the sound comes once on entering and not sixty
    // times a second while the pointer rests. Areas with any `data`, such as the slider's
    // 'silent', make none.
    if (hot && hot !== this.hot && !under?.data) this.audio.play('hover', { level: 0.4 });
    this.hot = hot;
    const isHand = isOver || (this.screens.name === 'play' && this.playScreen.cursor());
    this.stage.view.classList.toggle('is-hand', isHand);
  }

  // ── What all screens use ──

  button(x: number, y: number, w: number, h: number, text: string, act: () => void, options: ButtonOptions = {}): void {
    const { color = '#2a6ab0', size = 15, isDisabled, isMain, draw } = options;
    // Text and place together are the identity: a button that changes its text or moves counts as
    // a new one, and two with the same text on the same spot would share their lit state.
    const id = `${text}|${x}|${y}`;
    const isHot = !isDisabled && this.blocks.isHot(id);
    const { pen } = this.blocks;
    glaze(pen, x, y, w, h, isDisabled ? '#a89878' : color, { focus: isHot });
    if (draw) draw(isHot);
    else
      label(pen, text, x + w / 2, y + h / 2 + 1, {
        size,
        shadow: 'rgba(20,6,0,0.5)',
        color: isDisabled ? '#e0d4bc' : '#fff',
      });
    const press = () => {
      this.audio.play('click');
      act();
    };
    this.blocks.hit({ x, y, width: w, height: h }, id, {
      act: press,
      ...(isDisabled && { isDisabled }),
      ...(isMain && { isMain }),
    });
  }

  /** A value from 0 to 1, in steps of a twentieth. */
  slider(x: number, y: number, w: number, value: number, change: (value: number) => void): void {
    const { pen, pointer } = this.blocks;
    const id = `slider|${x}|${y}`;
    pen.beginPath();
    pen.roundRect(x, y - 4, w, 8, 4);
    pen.fillStyle = '#c8a878';
    pen.fill();
    pen.strokeStyle = BROWN;
    pen.lineWidth = 1.2;
    pen.stroke();
    pen.beginPath();
    pen.roundRect(x, y - 4, w * value, 8, 4);
    pen.fillStyle = '#2a6ab0';
    pen.fill();
    pen.beginPath();
    pen.arc(x + w * value, y, 9, 0, Math.PI * 2);
    pen.fillStyle = this.blocks.isHot(id) ? '#ffd23a' : '#f6e2b0';
    pen.fill();
    pen.stroke();
    label(pen, `${Math.round(value * 100)}%`, x + w + 34, y, { size: 12, color: BROWN });
    // The place along the bar is clamped and then rounded to twentieths. With w = 200, a press 67
    // units in gives 0.335, times 20 is 6.7, rounded 7, so 0.35. The clamp matters because the hit
    // area reaches 8 units past both ends.
    const set = (at: number) => change(Math.round(Math.min(1, Math.max(0, (at - x) / w)) * 20) / 20);
    this.blocks.hit({ x: x - 8, y: y - 14, width: w + 16, height: 28 }, id, {
      act: () => set(pointer.x),
      data: 'silent',
    });
  }

  ask(question: string, yes: () => void): void {
    // Enter and Escape both point at index 1, the no, which carries no act: a hasty key press
    // never confirms.
    this.boxes.ask({ title: question, buttons: [{ name: 'Да', act: yes }, { name: 'Нет' }], enter: 1, escape: 1 });
  }

  /** Menus hear everything the same way. */
  move(x: number, y: number): void {
    this.blocks.pointer = { x, y };
  }
  click(x: number, y: number, button: number): boolean {
    this.move(x, y);
    // The pointer has moved by now whichever button was pressed, but only button 0, the main one,
    // can press something.
    return button === 0 && this.blocks.click(x, y);
  }
  key(code: string, event?: Event): boolean {
    const isBackwards = (event as KeyboardEvent | undefined)?.shiftKey ?? false;
    // An open question comes first: a key it takes does not reach the buttons beneath it.
    if (this.boxes.key(code, isBackwards)) return true;
    // Held for the comparison below, which goes by identity: it relies on walk putting a new
    // object in place when it leads the pointer somewhere.
    const { pointer } = this.blocks;
    const isHeard = this.blocks.walk(code, { isBackwards });
    // With no button lit, Enter has only been led to the main one, which is red from the start: it presses that at once.
    const isLed = this.blocks.pointer !== pointer && (code === 'Enter' || code === 'NumpadEnter');
    return isLed ? this.blocks.walk(code) : isHeard;
  }

  // ── The save ──

  dayRecord(day: number): DayRecord | undefined {
    return this.save.days[day];
  }
  /**
   * Tells the player once per run of failures: the first refused write opens the box, further ones
   * stay quiet, and a write that succeeds clears the flag, so that a later failure is told again.
   */
  persist(): boolean {
    const isKept = this.stored.keep(this.save);
    if (!isKept && !this.isUnsaved)
      this.boxes.ask({
        title: 'Не записалось',
        lines: ['На диске нет места. Играть можно, но утром дом вас не вспомнит.'],
      });
    this.isUnsaved = !isKept;
    return isKept;
  }
  /**
   * Fields are replaced whole in the same save object. Whoever changes one upgrade must pass all
   * of `up`, as buy does with its spread, or the others are lost.
   */
  change(part: Partial<Save>): void {
    Object.assign(this.save, part);
    this.audio.setVolumes({ effects: this.save.effects, music: this.save.music });
    this.persist();
  }
  /** Days open one after the other; the first one always stands open. */
  isOpen(day: number): boolean {
    // Day 5 needs at least one star on day 4; a day without a record counts as none.
    return day === 1 || (this.dayRecord(day - 1)?.stars ?? 0) > 0;
  }
  /** Salads that lie ready need no knife: whoever has one gets its price off the icebox. */
  priceOf(id: UpgradeId): number {
    const { price } = UPGRADES.find((one) => one.id === id)!;
    // With the knife in hand the icebox costs 5200 - 3800 = 1400. The inner call ends at once,
    // since the knife's own price takes the other branch.
    return id === 'icebox' && this.save.up.pchak ? price - this.priceOf('pchak') : price;
  }
  /** Older releases sold both. */
  private takeKnifeBack(): void {
    // Whoever owns both loses the knife and gets 3800 back. Afterwards the condition no longer
    // holds, so a second run pays nothing.
    const { up, purse } = this.save;
    if (up.icebox && up.pchak)
      Object.assign(this.save, { up: { ...up, pchak: false }, purse: purse + this.priceOf('pchak') });
  }
  buy(id: UpgradeId): void {
    // Read before the change: buying the icebox takes the knife away, and with it the lower price.
    // A purse of 1400 and a knife buy the icebox and leave 0. Too little money, or an upgrade
    // already owned, ends the purchase without a sound.
    const price = this.priceOf(id);
    const { up, purse } = this.save;
    if (purse < price || up[id]) return;
    this.change({ purse: purse - price, up: { ...up, [id]: true, ...(id === 'icebox' && { pchak: false }) } });
    this.audio.play('pay');
  }

  destroy(): void {
    // The sounds and listeners hang on the stage's life, so they are not released one by one here.
    this.stage.destroy();
  }
}
