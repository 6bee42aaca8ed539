import type { GameHost } from '#kits/games/desktop/game-window.ts';
import { wrapText } from '#lib/canvas.ts';
import { Lifetime } from '#lib/lifetime.ts';
import { i18n } from '#shell/texts.ts';
import { type Colour, hex, mix, rgb, shade } from '../art/colours.ts';
import { Pic } from '../art/picture.ts';
import { eagle } from '../art/surfaces.ts';
import { STR } from '../data/texts.ts';
import { Audio } from '../sound/audio.ts';
import type { FontName } from '../view/fonts.ts';
import { Renderer } from '../view/renderer.ts';
import { SH, SW } from '../view/screen.ts';
import { loadOptions, type Options, saveOptions } from './options.ts';

export const COLOURS = {
  back: rgb(84, 10, 14),
  window: rgb(44, 6, 14),
  light: rgb(168, 56, 48),
  dark: rgb(20, 0, 4),
  text: rgb(216, 188, 168),
  selected: rgb(255, 236, 150),
  title: rgb(255, 214, 96),
  faint: rgb(150, 110, 100),
  disabled: rgb(120, 72, 68),
};

/** The frame that is shown, the look of its boxes, and the options. */
export class Stage {
  readonly root: HTMLElement;
  readonly host: GameHost | undefined;
  readonly life = new Lifetime();
  readonly r = new Renderer();
  readonly options: Options = loadOptions();
  readonly audio = new Audio(this.options);
  protected readonly stage = document.createElement('div');
  protected readonly canvas = document.createElement('canvas');
  protected readonly hint = document.createElement('div');
  private readonly context: CanvasRenderingContext2D;
  private readonly image: ImageData;
  private readonly pixels: Uint32Array;
  private readonly backgrounds = new Map<string, Uint32Array>();

  constructor(root: HTMLElement, host?: GameHost) {
    this.root = root;
    this.host = host;
    root.classList.add('keepraid3d');
    this.stage.className = 'kr-stage';
    this.stage.tabIndex = 0;
    this.hint.className = 'kr-hint';
    this.canvas.width = SW;
    this.canvas.height = SH;
    this.stage.append(this.canvas, this.hint);
    root.replaceChildren(this.stage);
    this.context = this.canvas.getContext('2d', { alpha: false })!;
    this.image = this.context.createImageData(SW, SH);
    this.pixels = new Uint32Array(this.image.data.buffer);
    this.r.setViewSize(this.options.view);
    const observer = new ResizeObserver(() => this.resize());
    observer.observe(root);
    this.life.onEnd(() => observer.disconnect());
    this.life.onEnd(() => this.audio.destroy());
    this.resize();
  }

  get lang(): 'ru' | 'en' {
    return i18n.currentLang;
  }

  t(key: string): string {
    return STR[key]?.[this.lang === 'en' ? 1 : 0] ?? key;
  }

  /** As large as the root allows at 4:3. */
  resize(): void {
    const width = this.root.clientWidth || 640;
    const height = this.root.clientHeight || 480;
    const isWide = (width * 3) / 4 > height;
    const [w, h] = isWide ? [(height * 4) / 3, height] : [width, (width * 3) / 4];
    Object.assign(this.stage.style, {
      width: `${w}px`,
      height: `${h}px`,
      left: `${(width - w) / 2}px`,
      top: `${(height - h) / 2}px`,
    });
  }

  /** Copies the frame buffer onto the surface. */
  protected present(): void {
    this.pixels.set(this.r.fb);
    this.context.putImageData(this.image, 0, 0);
  }

  saveOptions(): void {
    saveOptions(this.options);
  }

  applyAudio(): void {
    this.audio.apply();
  }

  // Boxes and backgrounds

  windowBox(x: number, y: number, w: number, h: number): void {
    const { r } = this;
    r.fill(x + 2, y + 2, w, h, COLOURS.dark);
    r.fill(x, y, w, h, COLOURS.window);
    r.bevel(x, y, w, h, COLOURS.light, COLOURS.dark);
    r.bevel(x + 1, y + 1, w - 2, h - 2, COLOURS.dark, COLOURS.light);
  }

  /** The little pistol before the chosen line. */
  cursorAt(x: number, y: number): void {
    const pic = this.r.weapons.pistol_icon!;
    const sway = Math.floor(performance.now() / 350) % 2;
    this.r.blit(pic, x - 4 + sway, y - 5, { scale: 0.4 });
  }

  /** A text on a plate in the middle of the view. */
  plaque(text: string, y: number): void {
    const width = this.r.textWidth(text) + 20;
    const x = Math.round((SW - width) / 2);
    this.windowBox(x, y, width, 17);
    this.r.text(text, SW / 2, y + 5, COLOURS.selected, 'small', 'center');
  }

  drawMsgBox(text: string): void {
    const { r } = this;
    const lines = text.split('\n');
    const width = Math.min(300, Math.max(...lines.map((line) => r.textWidth(line))) + 24);
    const height = 12 * lines.length + 16;
    const x = Math.round((SW - width) / 2);
    const y = Math.max(4, Math.round(r.vy + r.vh / 2 - height / 2));
    this.windowBox(x, y, width, height);
    for (const [row, line] of lines.entries()) {
      r.text(line, SW / 2, y + 8 + row * 12, COLOURS.text, 'small', 'center');
    }
  }

  /** Draws a text in lines of a width; answers the row after the last. */
  paragraph(
    text: string,
    x: number,
    y: number,
    width: number,
    colour: Colour,
    step = 11,
    font: FontName = 'small',
  ): number {
    let row = y;
    for (const line of wrapText(text, width, (part) => this.r.textWidth(part, font))) {
      this.r.text(line, x, row, colour, font);
      row += line ? step : Math.ceil(step * 0.6);
    }
    return row;
  }

  /** A picture of the whole screen that is painted once. */
  protected background(name: string, paint: (pic: Pic) => void): void {
    let pixels = this.backgrounds.get(name);
    if (!pixels) {
      const pic = new Pic(SW, SH);
      paint(pic);
      pixels = pic.px;
      this.backgrounds.set(name, pixels);
    }
    this.r.fb.set(pixels);
  }

  titleImage(): void {
    this.background('title', (pic) => {
      pic.map((_, x, y) => {
        const colour = mix(rgb(70, 0, 0), rgb(8, 0, 0), y / (SH - 1));
        return (x + 3 * y) % 7 === 0 ? shade(colour, 1.15) : colour;
      });
      eagle(pic, 92, 36, 136, 104, rgb(110, 12, 12));
      eagle(pic, 96, 40, 128, 98, rgb(150, 20, 20));
      for (let i = 0; i < 6; i++) pic.rect(0, 150 + 8 * i, SW, 3, rgb(30 + 4 * i, 0, 0));
    });
  }

  redBackground(title: string): void {
    const { r } = this;
    r.fb.fill(COLOURS.back);
    for (const y of [6, 12, 18, 24]) r.fill(0, y, SW, 2, shade(COLOURS.back, 0.6));
    const width = r.textWidth(title, 'big') + 20;
    const x = Math.round((SW - width) / 2);
    r.fill(x, 2, width, 26, COLOURS.window);
    r.bevel(x, 2, width, 26, COLOURS.light, COLOURS.dark);
    r.text(title, SW / 2, 6, COLOURS.title, 'big', 'center', hex('#180004'));
  }

  destroy(): void {
    if (this.life.ended) return;
    this.life.end();
    this.root.replaceChildren();
    this.root.classList.remove('keepraid3d');
  }
}
