import './keepraid3d.css';
import { Input as Wishes } from '#kits/games/input.ts';
import type { Host } from '#kits/games/stage.ts';
import { type Colour, rgb } from '#lib/pixels.ts';
import type { TextPair } from '#shell/texts.ts';
import { ACTIONS, DEFAULT_KEYS, WHEEL, type Wish } from './data/controls.ts';
import { STR } from './data/texts.ts';
import { Endings } from './front/endings.ts';
import type { Screen } from './front/menu-drawing.ts';
import { Menus } from './front/menus.ts';
import { Messages } from './front/messages.ts';
import { Play } from './front/play.ts';
import { Slots } from './front/slots.ts';
import { COLOURS, Stage } from './front/stage.ts';
import { Tally } from './front/tally.ts';
import type { Game } from './rules/game.ts';
import { SH, SW } from './view/screen.ts';

/** What is shown behind the menus while nobody plays, and for how long. */
const REST: Partial<Record<Screen, number>> = { title: 9000, credits: 9000, scores: 9000 };

const foes = [
  [62, 78],
  [194, 78],
  [14, 86],
  [242, 86],
  [-22, 96],
  [278, 96],
] as const;
const inTheDark = (colour: Colour): Colour => {
  const bright = (colour & 255) + ((colour >> 8) & 255) + ((colour >> 16) & 255);
  return rgb(24 + bright * 0.2, 4 + bright * 0.03, 8 + bright * 0.035);
};

/** The game in a window or on a page of its own. */
export class UI {
  readonly stage: Stage;
  readonly wishes: Wishes<Wish>;
  readonly messages: Messages;
  readonly menus: Menus;
  readonly slots: Slots;
  readonly play: Play;
  readonly tally: Tally;
  readonly endings: Endings;
  private shown: Screen = 'title';
  private played: Game | null = null;
  private stands = 0;
  private idle = 0;

  constructor(root: HTMLElement, host?: Host) {
    this.stage = new Stage(root, host);
    this.wishes = new Wishes<Wish>(this.stage.place, {
      actions: Object.fromEntries([...ACTIONS, 'next', 'last'].map((name) => [name, STR[name]!])) as Record<
        Wish,
        TextPair
      >,
      keys: { ...DEFAULT_KEYS, ...WHEEL },
    });
    this.messages = new Messages(this);
    this.menus = new Menus(this);
    this.slots = new Slots(this);
    this.play = new Play(this);
    this.tally = new Tally(this);
    this.endings = new Endings(this);
    const { place } = this.stage;
    const { wishes } = this;
    this.play.applyKeys();
    wishes.onPress((code, event) => this.pressed(code, event), { repeats: true });
    const hover = (event: PointerEvent) => {
      if (this.screen === 'menu') this.menus.menuHover(...this.pointAt(event));
    };
    place.element.addEventListener('pointermove', hover, { signal: this.stage.life.signal });
    place.onRest(() => this.rest());
    place.inLanguage(() => this.translateMenu());
    place.frames((seconds) => this.frame(seconds * 1000));
    this.stage.audio.playMusic('title');
  }

  // What is shown, and what is played

  get screen(): Screen {
    return this.shown;
  }

  /** Milliseconds that the screen stands; a message over it stops no clock. */
  get since(): number {
    return this.stands;
  }

  turnTo(screen: Screen): void {
    if (screen !== 'msg' && this.shown !== 'msg') this.stands = 0;
    this.shown = screen;
  }

  get game(): Game | null {
    return this.played;
  }

  take(game: Game): void {
    this.played = game;
  }

  giveUp(): void {
    this.played = null;
  }

  /** An open menu still has the words of the other language. */
  private translateMenu(): void {
    if (!this.menus.menu || this.slots.typing >= 0) return;
    this.menus.pile.close();
    this.menus.openMainMenu();
  }

  /** Nobody comes back into the middle of a fight. */
  private rest(): void {
    const { isActive } = this.stage.place;
    this.stage.audio.card.rest(!isActive);
    if (!isActive && this.screen === 'play' && !this.play.demo && this.game?.mode === 'play') this.play.pause(true);
  }

  destroy(): void {
    this.stage.place.destroy();
  }

  /** For the report of a problem. */
  reportState(): unknown {
    return { screen: this.screen, game: this.game?.serialize() };
  }

  private frame(milliseconds: number): void {
    this.update(milliseconds);
    this.draw();
    this.stage.present();
  }

  update(dt: number): void {
    this.stands += dt;
    this.play.updateHint();
    if (this.stage.fz || this.play.paused) this.wishes.forgetPresses();
    if (this.stage.fz) {
      this.stage.updateFizzle(dt);
      return;
    }
    if (this.screen === 'play') this.play.updatePlay(dt);
    else if (this.screen === 'psyched') this.play.updatePsyched(dt);
    else if (this.screen === 'inter') this.tally.updateInter(dt);
    else if (this.screen === 'deathcamText' && this.since > 2500) this.play.startDeathcam();
    this.passTime(dt);
  }

  /** Title, credits, the best, and a game that plays itself. */
  private passTime(dt: number): void {
    const rest = REST[this.screen];
    this.idle = rest && !this.game ? this.idle + dt : 0;
    if (!rest || this.idle < rest) return;
    this.idle = 0;
    if (this.screen === 'scores') {
      this.play.startDemo();
      return;
    }
    this.stage.startFizzle({ time: 700 });
    this.turnTo(this.screen === 'title' ? 'credits' : 'scores');
  }

  showTitle(): void {
    this.turnTo('title');
    this.idle = 0;
    this.stage.audio.playMusic('title');
  }

  showScores(): void {
    this.menus.pile.close();
    this.show('scores', 'scores');
  }

  endGame(): void {
    this.slots.bookmark.keep();
    this.menus.pile.close();
    this.giveUp();
    this.wishes.unlockPointer();
    this.stage.startFizzle({ time: 600 });
    this.showTitle();
  }

  // Keys and mouse

  /** Answers whether the press was meant for something else than walking and fighting. */
  private pressed(code: string, event?: Event): boolean {
    this.stage.audio.card.wake();
    this.idle = 0;
    const isRepeated = event instanceof KeyboardEvent && event.repeat;
    const isClick = event instanceof PointerEvent;
    if (this.screen === 'play') {
      if (isClick && !this.play.demo) return this.clickedWorld();
      if (!isRepeated) this.playKey(isClick ? '' : code);
      return this.screen !== 'play';
    }
    if (this.screen === 'menu') {
      if (!isClick) this.menus.menuKey(code);
      else this.menus.menuClick(...this.pointAt(event), event.button);
    } else if (isRepeated || this.endings.entry >= 0) return true;
    else if (this.screen === 'msg') this.messages.key(isClick ? (event.button === 0 ? 'Enter' : 'Escape') : code);
    else if (this.screen === 'inter') this.tally.interKey();
    else this.anyKey();
    return true;
  }

  /** Answers whether the click was meant for something else than firing. */
  private clickedWorld(): boolean {
    const wasPaused = this.play.paused;
    if (wasPaused) this.play.pause(false);
    return wasPaused || !this.stage.options.mouse;
  }

  private playKey(code: string): void {
    if (this.play.demo) {
      this.play.stopDemo();
      this.menus.openMainMenu();
    } else if (this.stage.fz || this.game?.mode === 'deathcam') return;
    else if (code === 'Escape') this.openFromPlay(() => this.menus.openMainMenu());
    else if (code === 'KeyP' || code === 'Pause') this.play.pause(!this.play.paused);
    else if (code === 'F1') this.openFromPlay(() => this.menus.openReadThis());
    else if (code === 'F2' || code === 'F3') this.openFromPlay(() => this.slots.slotMenu(code === 'F2'));
    else if (code === 'F5' || code === 'F8') void this.play.quickSave();
    else if (code === 'F9') void this.play.quickLoad();
    else if (code === 'F10') this.openFromPlay(() => this.menus.quit());
  }

  /** A game that is being decided cannot be saved, or left for a menu. */
  private openFromPlay(open: () => void): void {
    if (this.game?.mode !== 'play') return;
    this.wishes.unlockPointer();
    this.play.forgetPause();
    this.stage.audio.play('m_select');
    open();
  }

  anyKey(): void {
    const { screen } = this;
    if (screen === 'title' || screen === 'credits' || (screen === 'scores' && !this.game)) this.menus.openMainMenu();
    else if (screen === 'epend') this.endings.nextEndPage();
    else if (screen === 'gameover') this.endings.afterGameOver();
    else if (screen === 'victory') this.endings.afterGame();
    else if (screen === 'deathcamText') this.play.startDeathcam();
    else if (screen === 'scores') {
      this.giveUp();
      this.showTitle();
    }
  }

  /** Where on the 320 × 200 screen the pointer is. */
  private pointAt(event: MouseEvent): [x: number, y: number] {
    const { x, y } = this.stage.place.pointOf(event, SW, SH);
    return [x, y];
  }

  // Drawing

  draw(): void {
    const screen = this.messages.shownScreen;
    if (screen === 'title') this.drawTitle();
    else if (screen === 'credits') this.drawCredits();
    else if (screen === 'menu') this.menus.draw();
    else if (screen === 'play') this.play.drawPlay();
    else if (screen === 'psyched') this.play.drawPsyched();
    else if (screen === 'inter') this.tally.drawInter();
    else if (screen === 'epend') this.endings.drawEpEnd();
    else if (screen === 'victory') this.endings.drawVictory();
    else if (screen === 'gameover') this.endings.drawGameOver();
    else if (screen === 'scores') this.endings.drawScores();
    else if (screen === 'deathcamText') this.drawDeathcamText();
    if (this.screen === 'msg') this.messages.draw();
    this.stage.fz?.apply(this.stage.r);
  }

  private drawTitle(): void {
    const { r } = this.stage;
    this.stage.titleImage();
    // Those he will meet stand in the dark behind him.
    for (const [index, [x, y]] of foes.entries()) r.blit(r.misc[`foe${index + 1}`]!, x, y, { tint: inTheDark });
    r.blit(r.misc.brannocBig!, 100, 54);
    r.text('KEEPRAID', SW / 2, 8, COLOURS.title, 'huge', 'center', rgb(30, 0, 0));
    r.text('3D', 286, 42, COLOURS.selected, 'big', 'center', rgb(30, 0, 0));
    if (Math.floor(performance.now() / 600) % 3) {
      r.text(this.stage.t('pressKey'), SW / 2, 182, COLOURS.selected, 'small', 'center', rgb(20, 0, 0));
    }
  }

  private drawCredits(): void {
    const { r } = this.stage;
    this.stage.titleImage();
    this.stage.windowBox(30, 44, 260, 108);
    r.text(this.stage.t('creditsTitle'), SW / 2, 18, COLOURS.title, 'big', 'center', rgb(30, 0, 0));
    let y = 54;
    for (const line of this.stage.t('credits').split('\n')) {
      r.text(line, SW / 2, y, COLOURS.text, 'small', 'center');
      y += line ? 13 : 8;
    }
  }

  private drawDeathcamText(): void {
    this.stage.r.px.fill(rgb(0, 0, 0));
    const lines = this.stage.t('deathCamText').split('\n');
    for (const [index, line] of lines.entries()) {
      this.stage.r.text(line, SW / 2, 70 + index * 24, COLOURS.title, 'big', 'center');
    }
  }

  /** Shows a screen with its music, over the old picture. */
  show(screen: 'inter' | 'epend' | 'victory' | 'gameover' | 'scores', music: string): void {
    this.stage.startFizzle({ time: 500 });
    this.turnTo(screen);
    this.stage.audio.playMusic(music);
  }
}
