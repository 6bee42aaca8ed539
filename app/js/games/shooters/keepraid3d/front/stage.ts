import { keyLabel } from '#kits/games/key-label.ts';
import { type Host, Stage as Place } from '#kits/games/stage.ts';
import { Words } from '#kits/games/words.ts';
import { wrapText } from '#lib/canvas.ts';
import type { Lifetime } from '#lib/lifetime.ts';
import type { FontName } from '#lib/pixel-font.ts';
import { type Colour, hex, mix, Picture, rgb, shade } from '#lib/pixels.ts';
import { eagle } from '../art/surfaces.ts';
import { STR } from '../data/texts.ts';
import { Audio } from '../sound/audio.ts';
import { Renderer } from '../view/renderer.ts';
import { SH, SW } from '../view/screen.ts';
import { Fade, type FadeOptions } from './fade.ts';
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

export const BLUE = rgb(16, 16, 40);
export const PANEL = rgb(24, 24, 64);
export const PANEL_LIGHT = rgb(80, 80, 160);

/** The frame that is shown and fades, the look of its boxes, and the options. */
export class Stage {
  readonly place: Place;
  readonly life: Lifetime;
  readonly host: Host | undefined;
  readonly r = new Renderer();
  readonly options: Options = loadOptions();
  readonly audio = new Audio(this.options);
  fz: Fade | null = null;
  private readonly context: CanvasRenderingContext2D;
  private readonly image: ImageData;
  private readonly pixels: Uint32Array;
  private readonly backgrounds = new Map<string, Uint32Array>();

  constructor(root: HTMLElement, host?: Host) {
    this.host = host;
    const look = { shape: 4 / 3, lines: SH, columns: SW, isHard: true, longestFrame: 0.25 };
    this.place = new Place(root, { className: 'keepraid3d', words: new Words({}), ...look }, host);
    this.life = this.place.life;
    this.context = this.place.view.getContext('2d', { alpha: false })!;
    this.image = this.context.createImageData(SW, SH);
    this.pixels = new Uint32Array(this.image.data.buffer);
    this.r.setViewSize(this.options.view);
    this.life.onEnd(() => this.audio.card.destroy());
  }

  get lang(): 'ru' | 'en' {
    return this.place.words.language;
  }

  t(key: string): string {
    return this.place.words.say(STR[key] ?? key);
  }

  /** Copies the frame buffer onto the surface. */
  present(): void {
    this.pixels.set(this.r.px);
    this.context.putImageData(this.image, 0, 0);
  }

  change(part: Partial<Options>): void {
    Object.assign(this.options, part);
    saveOptions(this.options);
    this.audio.apply();
  }

  // Boxes and backgrounds

  windowBox(x: number, y: number, w: number, h: number): void {
    const { r } = this;
    r.rect(x + 2, y + 2, w, h, COLOURS.dark);
    r.rect(x, y, w, h, COLOURS.window);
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
  background(name: string, paint: (pic: Picture) => void): void {
    let pixels = this.backgrounds.get(name);
    if (!pixels) {
      const pic = new Picture(SW, SH);
      paint(pic);
      pixels = pic.px;
      this.backgrounds.set(name, pixels);
    }
    this.r.px.set(pixels);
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
    r.px.fill(COLOURS.back);
    for (const y of [6, 12, 18, 24]) r.rect(0, y, SW, 2, shade(COLOURS.back, 0.6));
    const width = r.textWidth(title, 'big') + 20;
    const x = Math.round((SW - width) / 2);
    r.rect(x, 2, width, 26, COLOURS.window);
    r.bevel(x, 2, width, 26, COLOURS.light, COLOURS.dark);
    r.text(title, SW / 2, 6, COLOURS.title, 'big', 'center', hex('#180004'));
  }

  keyName(code: string | undefined): string {
    return code ? this.place.words.say(keyLabel(code)) : '—';
  }

  statusTexts() {
    return {
      floor: this.t('barFloor'),
      score: this.t('barScore'),
      lives: this.t('barLives'),
      health: this.t('barHealth'),
      ammo: this.t('barAmmo'),
    };
  }

  nightPanel(): void {
    this.r.px.fill(BLUE);
    this.r.rect(8, 8, 304, 184, PANEL);
    this.r.bevel(8, 8, 304, 184, PANEL_LIGHT, PANEL_LIGHT);
  }

  breathingHero(x: number, y: number): void {
    const { r } = this;
    r.rect(x - 2, y - 2, 76, 76, BLUE);
    r.bevel(x - 2, y - 2, 76, 76, BLUE, PANEL_LIGHT);
    r.blit(r.misc[`brannocBust${Math.floor(performance.now() / 400) % 4}`]!, x, y);
  }

  blinkingHint(y: number): void {
    if (Math.floor(performance.now() / 500) % 2) return;
    this.r.text(this.t('pressKey'), SW / 2, y, COLOURS.title, 'small', 'center');
  }

  startFizzle(options: FadeOptions): void {
    this.fz = new Fade(this.r.px, options);
  }

  updateFizzle(dt: number): void {
    const { fz } = this;
    if (!fz?.advance(dt)) return;
    this.fz = null;
    fz.finish();
  }
}
