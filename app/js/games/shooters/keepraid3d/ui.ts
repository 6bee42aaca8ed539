import './keepraid3d.css';
import type { GameHost } from '#kits/games/desktop/game-window.ts';
import { showInLanguage } from '#shell/texts.ts';
import { type Colour, rgb } from './art/colours.ts';
import { Endings } from './front/endings.ts';
import type { Screen } from './front/menu-drawing.ts';
import { COLOURS } from './front/stage.ts';
import { SH, SW } from './view/screen.ts';

/** What is shown behind the menus while nobody plays, and for how long. */
const REST: Partial<Record<Screen, number>> = { title: 9000, credits: 9000, scores: 9000 };
const LONGEST_FRAME = 250;
const FIRST_FRAME = 16;

const KEPT_KEYS = /^(Tab|Space|Arrow(Up|Down|Left|Right)|Backspace|F\d+|Page(Up|Down))$/;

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
  private last: number | undefined;
  private wasActive = true;

  constructor(root: HTMLElement, host?: GameHost) {
    super(root, host);
    const { signal } = this.life;
    this.stage.addEventListener('keydown', (event) => this.keyDown(event), { signal });
    this.stage.addEventListener('keyup', ({ code }) => this.held.delete(code), { signal });
    this.stage.addEventListener('blur', () => this.release(), { signal });
    this.stage.addEventListener('mousedown', (event) => this.mouseDown(event), { signal });
    this.stage.addEventListener('mousemove', (event) => this.mouseMove(event), { signal });
    this.stage.addEventListener('contextmenu', (event) => event.preventDefault(), { signal });
    window.addEventListener('mouseup', ({ button }) => this.mouseUp(button), { signal });
    document.addEventListener('pointerlockchange', () => this.lockChanged(), { signal });
    window.addEventListener('beforeunload', (event) => this.askBeforeLeaving(event), { signal });
    this.life.onEnd(() => this.unlock());
    this.life.frames((_seconds, now) => this.frame(now));
    showInLanguage(this.life, () => this.translateMenu());
    this.audio.playMusic('title');
    this.stage.focus({ preventScroll: true });
  }

  /** An open menu still has the words of the other language. */
  private translateMenu(): void {
    if (!this.menu) return;
    this.menuStack = [];
    this.openMainMenu();
  }

  /** For the report of a problem. */
  reportState(): unknown {
    return { screen: this.screen, game: this.game?.serialize() };
  }

  private isActive = (): boolean => this.host?.isActive() ?? !document.hidden;

  frame(ts: number): void {
    if (this.life.ended) return;
    const dt = this.last === undefined ? FIRST_FRAME : Math.min(LONGEST_FRAME, ts - this.last);
    this.last = ts;
    const isActive = this.isActive();
    if (isActive !== this.wasActive) this.audio.rest(!isActive);
    if (!isActive) {
      this.release();
      if (!this.wasActive) return; // The picture stands still.
    }
    this.wasActive = isActive;
    if (isActive) this.update(dt);
    this.draw();
    this.present();
  }

  private release(): void {
    this.held.clear();
    this.tapped.clear();
    this.mouse.left = this.mouse.right = false;
  }

  update(dt: number): void {
    this.since += dt;
    this.updateHint();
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
    this.menuStack = [];
    this.show('scores', 'scores');
  }

  protected endGame(): void {
    this.menuStack = [];
    this.game = null;
    this.unlock();
    this.startFizzle({ time: 600 });
    this.showTitle();
  }

  // Keyboard

  /** Some browsers close the page at Ctrl and W whatever it says; then they ask at least. */
  private askBeforeLeaving(event: BeforeUnloadEvent): void {
    if (this.screen === 'play' && [...this.held].some((code) => code.startsWith('Control'))) event.preventDefault();
  }

  keyDown(event: KeyboardEvent): void {
    const { code, repeat } = event;
    if (event.altKey && code === 'F4') return; // This one belongs to the window.
    // With Ctrl for firing and W for walking, the browser would close the window.
    if (KEPT_KEYS.test(code) || event.altKey || event.ctrlKey) event.preventDefault();
    this.audio.ensure();
    this.idle = 0;
    if (this.screen === 'play') {
      if (this.held.has(code)) return;
      this.held.add(code);
      this.tap(code);
      if (!repeat) this.playKey(code);
    } else if (this.screen === 'menu') this.menuKey(event);
    else if (this.screen === 'scores' && this.entry >= 0) this.entryKey(event);
    else if (repeat) return;
    else if (this.screen === 'msg') this.msgKey(event);
    else if (this.screen === 'inter') this.interKey();
    else this.anyKey();
  }

  private playKey(code: string): void {
    if (this.demo) {
      this.stopDemo();
      this.openMainMenu();
    } else if (this.fz || this.game?.mode === 'deathcam') return;
    else if (code === 'Escape') this.openFromPlay(() => this.openMainMenu());
    else if (code === 'KeyP' || code === 'Pause') this.paused = !this.paused;
    else if (code === 'F1') this.openFromPlay(() => this.openReadThis());
    else if (code === 'F2' || code === 'F3') this.openFromPlay(() => this.slotMenu(code === 'F2'));
    else if (code === 'F8' || code === 'F9') this.openFromPlay(() => this.quickSlot(code === 'F8'));
    else if (code === 'F10') this.openFromPlay(() => this.quit());
  }

  /** A game that is being decided cannot be saved, or left for a menu. */
  private openFromPlay(open: () => void): void {
    if (this.game?.mode !== 'play') return;
    this.unlock();
    this.paused = false;
    this.audio.play('m_select');
    open();
  }

  anyKey(): void {
    const { screen } = this;
    if (screen === 'title' || screen === 'credits' || (screen === 'scores' && !this.game)) this.openMainMenu();
    else if (screen === 'epend') this.nextEndPage();
    else if (screen === 'victory' || screen === 'gameover') this.afterGame();
    else if (screen === 'deathcamText') this.startDeathcam();
    else if (screen === 'scores') {
      this.game = null;
      this.showTitle();
    }
  }

  // Mouse

  /** Where on the 320 × 200 screen the pointer is. */
  private pointAt({ clientX, clientY }: MouseEvent): [x: number, y: number] {
    const { left, top, width, height } = this.canvas.getBoundingClientRect();
    return [((clientX - left) / width) * SW, ((clientY - top) / height) * SH];
  }

  mouseDown(event: MouseEvent): void {
    event.preventDefault();
    this.stage.focus({ preventScroll: true });
    this.audio.ensure();
    this.idle = 0;
    if (this.screen === 'play' && !this.demo) {
      if (!this.locked) this.lockMouse();
      else {
        if (event.button === 0) this.mouse.left = true;
        if (event.button === 2) this.mouse.right = true;
        this.tap(`Mouse${event.button}`);
      }
    } else if (this.screen === 'menu') {
      if (event.button === 0) this.menuClick(...this.pointAt(event));
    } else if (this.screen === 'play') this.playKey('');
    else if (this.screen === 'msg') this.msgKey({ code: event.button === 0 ? 'Enter' : 'Escape' });
    else if (this.screen === 'inter') this.interKey();
    else if (this.entry < 0) this.anyKey();
  }

  private mouseUp(button: number): void {
    if (button === 0) this.mouse.left = false;
    if (button === 2) this.mouse.right = false;
  }

  private mouseMove(event: MouseEvent): void {
    if (this.locked) this.moveMouse(event.movementX, event.movementY);
    else if (this.screen === 'menu') this.menuHover(...this.pointAt(event));
  }

  /** Escape gives the pointer back; who presses it wants the menu. */
  private lockChanged(): void {
    if (this.locked || this.screen !== 'play' || this.fz || !this.isActive()) return;
    this.openFromPlay(() => this.openMainMenu());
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
    this.r.fb.fill(rgb(0, 0, 0));
    const lines = this.t('deathCamText').split('\n');
    for (const [index, line] of lines.entries()) {
      this.r.text(line, SW / 2, 70 + index * 24, COLOURS.title, 'big', 'center');
    }
  }
}
