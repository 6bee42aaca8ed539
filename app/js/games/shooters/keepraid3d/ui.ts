import './keepraid3d.css';
import type { Host } from '#kits/games/stage.ts';
import { type Colour, rgb } from '#lib/pixels.ts';
import { Endings } from './front/endings.ts';
import type { Screen } from './front/menu-drawing.ts';
import { COLOURS } from './front/stage.ts';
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
export class UI extends Endings {
  idle = 0;

  constructor(root: HTMLElement, host?: Host) {
    super(root, host);
    const { place, wishes } = this;
    this.applyKeys();
    wishes.onPress((code, event) => this.pressed(code, event), { repeats: true });
    const hover = (event: PointerEvent) => {
      if (this.screen === 'menu') this.menuHover(...this.pointAt(event));
    };
    place.element.addEventListener('pointermove', hover, { signal: this.life.signal });
    place.onRest(() => this.rest());
    place.inLanguage(() => this.translateMenu());
    place.frames((seconds) => this.frame(seconds * 1000));
    this.audio.playMusic('title');
  }

  /** An open menu still has the words of the other language. */
  private translateMenu(): void {
    if (!this.menu || this.typing >= 0) return;
    this.menus.close();
    this.openMainMenu();
  }

  /** Nobody comes back into the middle of a fight. */
  private rest(): void {
    const { isActive } = this.place;
    this.audio.rest(!isActive);
    if (!isActive && this.screen === 'play' && !this.demo && this.game?.mode === 'play') this.pause(true);
  }

  /** For the report of a problem. */
  reportState(): unknown {
    return { screen: this.screen, game: this.game?.serialize() };
  }

  private frame(milliseconds: number): void {
    this.update(milliseconds);
    this.draw();
    this.present();
  }

  update(dt: number): void {
    this.since += dt;
    this.updateHint();
    if (this.fz || this.paused) this.wishes.forgetPresses();
    if (this.fz) {
      this.updateFizzle(dt);
      return;
    }
    if (this.screen === 'play') this.updatePlay(dt);
    else if (this.screen === 'psyched') this.updatePsyched(dt);
    else if (this.screen === 'inter') this.updateInter(dt);
    else if (this.screen === 'deathcamText' && this.since > 2500) this.startDeathcam();
    this.passTime(dt);
  }

  /** Title, credits, the best, and a game that plays itself. */
  private passTime(dt: number): void {
    const rest = REST[this.screen];
    this.idle = rest && !this.game ? this.idle + dt : 0;
    if (!rest || this.idle < rest) return;
    this.idle = 0;
    if (this.screen === 'scores') {
      this.startDemo();
      return;
    }
    this.startFizzle({ time: 700 });
    this.screen = this.screen === 'title' ? 'credits' : 'scores';
  }

  protected showTitle(): void {
    this.screen = 'title';
    this.idle = 0;
    this.audio.playMusic('title');
  }

  protected showScores(): void {
    this.menus.close();
    this.show('scores', 'scores');
  }

  endGame(): void {
    this.bookmark.keep();
    this.menus.close();
    this.game = null;
    this.wishes.unlockPointer();
    this.startFizzle({ time: 600 });
    this.showTitle();
  }

  // Keys and mouse

  /** Answers whether the press was meant for something else than walking and fighting. */
  private pressed(code: string, event?: Event): boolean {
    this.audio.ensure();
    this.idle = 0;
    const isRepeated = event instanceof KeyboardEvent && event.repeat;
    const isClick = event instanceof PointerEvent;
    if (this.screen === 'play') {
      if (isClick && !this.demo) return this.clickedWorld();
      if (!isRepeated) this.playKey(isClick ? '' : code);
      return this.screen !== 'play';
    }
    if (this.screen === 'menu') {
      if (!isClick) this.menuKey(code);
      else if (event.button === 0) this.menuClick(...this.pointAt(event));
    } else if (isRepeated || this.entry >= 0) return true;
    else if (this.screen === 'msg') this.msgKey(isClick ? (event.button === 0 ? 'Enter' : 'Escape') : code);
    else if (this.screen === 'inter') this.interKey();
    else this.anyKey();
    return true;
  }

  /** Answers whether the click was meant for something else than firing. */
  private clickedWorld(): boolean {
    const wasPaused = this.paused;
    if (wasPaused) this.pause(false);
    return wasPaused || !this.options.mouse;
  }

  private playKey(code: string): void {
    if (this.demo) {
      this.stopDemo();
      this.openMainMenu();
    } else if (this.fz || this.game?.mode === 'deathcam') return;
    else if (code === 'Escape') this.openFromPlay(() => this.openMainMenu());
    else if (code === 'KeyP' || code === 'Pause') this.pause(!this.paused);
    else if (code === 'F1') this.openFromPlay(() => this.openReadThis());
    else if (code === 'F2' || code === 'F3') this.openFromPlay(() => this.slotMenu(code === 'F2'));
    else if (code === 'F5' || code === 'F8') void this.quickSave();
    else if (code === 'F9') void this.quickLoad();
    else if (code === 'F10') this.openFromPlay(() => this.quit());
  }

  /** A game that is being decided cannot be saved, or left for a menu. */
  private openFromPlay(open: () => void): void {
    if (this.game?.mode !== 'play') return;
    this.wishes.unlockPointer();
    this.paused = false;
    this.audio.play('m_select');
    open();
  }

  anyKey(): void {
    const { screen } = this;
    if (screen === 'title' || screen === 'credits' || (screen === 'scores' && !this.game)) this.openMainMenu();
    else if (screen === 'epend') this.nextEndPage();
    else if (screen === 'gameover') this.afterGameOver();
    else if (screen === 'victory') this.afterGame();
    else if (screen === 'deathcamText') this.startDeathcam();
    else if (screen === 'scores') {
      this.game = null;
      this.showTitle();
    }
  }

  /** Where on the 320 × 200 screen the pointer is. */
  private pointAt(event: MouseEvent): [x: number, y: number] {
    const { x, y } = this.place.pointOf(event, SW, SH);
    return [x, y];
  }

  // Drawing

  draw(): void {
    const screen = this.shownScreen;
    if (screen === 'title') this.drawTitle();
    else if (screen === 'credits') this.drawCredits();
    else if (screen === 'menu') this.drawMenu();
    else if (screen === 'play') this.drawPlay();
    else if (screen === 'psyched') this.drawPsyched();
    else if (screen === 'inter') this.drawInter();
    else if (screen === 'epend') this.drawEpEnd();
    else if (screen === 'victory') this.drawVictory();
    else if (screen === 'gameover') this.drawGameOver();
    else if (screen === 'scores') this.drawScores();
    else if (screen === 'deathcamText') this.drawDeathcamText();
    if (this.screen === 'msg') this.drawMessage();
    this.fz?.apply(this.r);
  }

  private drawTitle(): void {
    const { r } = this;
    this.titleImage();
    // Those he will meet stand in the dark behind him.
    for (const [index, [x, y]] of foes.entries()) r.blit(r.misc[`foe${index + 1}`]!, x, y, { tint: inTheDark });
    r.blit(r.misc.brannocBig!, 100, 54);
    r.text('KEEPRAID', SW / 2, 8, COLOURS.title, 'huge', 'center', rgb(30, 0, 0));
    r.text('3D', 286, 42, COLOURS.selected, 'big', 'center', rgb(30, 0, 0));
    if (Math.floor(performance.now() / 600) % 3) {
      r.text(this.t('pressKey'), SW / 2, 182, COLOURS.selected, 'small', 'center', rgb(20, 0, 0));
    }
  }

  private drawCredits(): void {
    const { r } = this;
    this.titleImage();
    this.windowBox(30, 44, 260, 108);
    r.text(this.t('creditsTitle'), SW / 2, 18, COLOURS.title, 'big', 'center', rgb(30, 0, 0));
    let y = 54;
    for (const line of this.t('credits').split('\n')) {
      r.text(line, SW / 2, y, COLOURS.text, 'small', 'center');
      y += line ? 13 : 8;
    }
  }

  private drawDeathcamText(): void {
    this.r.px.fill(rgb(0, 0, 0));
    const lines = this.t('deathCamText').split('\n');
    for (const [index, line] of lines.entries()) {
      this.r.text(line, SW / 2, 70 + index * 24, COLOURS.title, 'big', 'center');
    }
  }
}
