/*
 * Holds the drawing tools a match is painted with and the state they share: the camera, the clock,
 * the running effects, the floating texts and the dusk over unseen ground. The camera turns places
 * of the world into pixels and back. `pass` moves the clock and ages effects and floating texts,
 * and the poses and auras are worked out from that clock whenever they are drawn. The dusk goes
 * its own way and takes one step with each `drawFog`. Texts, panels and buttons go through the
 * blocks kit, which also keeps the areas that can be clicked.
 */
import { Blocks, type Region } from '#kits/games/blocks.ts';
import { Pops } from '#kits/games/pops.ts';
import { createSurface, fillBox } from '#lib/canvas.ts';
import { clamp } from '#lib/numbers.ts';
import type { TextPair } from '#shell/texts.ts';
import { buff, spell as spellIcon } from '../picture/icons.ts';
import { type SpriteSet, sprites } from '../picture/looks.ts';
import type { Game } from '../rules/game.ts';
import type { Ability, ChampDef, FxOptions, Status, Unit } from '../rules/types.ts';
import { MAP, VIS_CELL, VIS_N } from '../tables/constants.ts';
import { fountains } from '../tables/places.ts';
import type { Strings } from '../tables/strings.ts';
import { SPELLS } from '../tables/units.ts';
import { type Effect, newEffect } from './effects.ts';
import { AURA, FONT, GOLD, GOLD_D, H, HUD_Y, SERIF, VIEW_H, W, Z } from './measures.ts';

/**
 * Spells `color` and `shadowColor` where the blocks kit wants `colour` and `shadowColour`. `text`
 * and `wrap` translate, so a style must pass through them and not go straight to the kit.
 */
export interface TextStyle {
  bold?: boolean;
  size?: number;
  serif?: boolean;
  align?: CanvasTextAlign;
  base?: CanvasTextBaseline;
  shadow?: boolean;
  shadowColor?: string;
  color?: string;
  /** A longer text is squeezed. */
  most?: number;
}

/** What the renderer asks of whoever owns it. */
export interface Front {
  lang: 'ru' | 'en';
  S: Strings;
}

/**
 * What a clickable area may carry besides its place and its id, which `hit` and `button` take as
 * arguments of their own.
 */
type Act = Omit<Partial<Region>, 'x' | 'y' | 'width' | 'height' | 'id'>;
const tagIcons = new Set(['vimmet', 'kelvor', 'pimbrel', 'oakrise', 'fenlash']);

/** Under which picture a status is shown, if at all. */
export function buffKey({ type, tag, buffIcon }: Status): string | undefined {
  // The order decides when several would fit: an icon of its own wins, then the tag `vorgul`, then
  // the type. A `regen` status tagged `oakrise` therefore shows as `regen`, one tagged `vorgul` as
  // `vorgul`. Where nothing fits, `drawBuffs` passes the status over and leaves no gap.
  if (buffIcon) return buffIcon;
  if (tag === 'vorgul') return 'vorgul';
  if (type === 'regen') return 'regen';
  return tag && tagIcons.has(tag) ? tag : undefined;
}

/** One value of an ability as its description shows it. */
function shown(value: number | readonly number[] | undefined, key: string, rank: number): string {
  // Rounds to the nearest whole percent, halves upwards: 0.125 becomes 13%.
  const percent = (share: number) => `${Math.floor(100 * share + 0.5)}%`;
  if (typeof value === 'number') {
    // A single number counts as a share unless it is 5 or more or its key is listed here: 0.35
    // reads 35% and 1.5 reads 150%, while 60 stays 60.
    const isPlain = value >= 5 || ['ap', 'adr', 'bad', 'badr'].includes(key);
    return isPlain ? String(value) : percent(value);
  }
  // A key the ability has no value for shows as its bare name.
  if (!Array.isArray(value)) return key;
  // In a row of values only those between 0 and 1 become percent, and those under `t` and `poly`
  // stay as they are.
  const one = (entry: number) =>
    entry > 0 && entry < 1 && key !== 't' && key !== 'poly' ? percent(entry) : String(entry);
  // Ranks count from 1: `[0.2, 0.3]` at rank 2 gives `20%/[30%]`. At rank 0 no value gets
  // brackets.
  return value.map((entry: number, index) => (index === rank - 1 ? `[${one(entry)}]` : one(entry))).join('/');
}

/** How dark unseen ground lies, of 255, and how much darker or lighter it gets in a frame. */
const fogAlpha = 150;
/**
 * From clear to full dusk it takes 13 frames: twelve steps of 12 make 144, and the last one adds
 * the missing 6.
 */
const fogStep = 12;

/** Paints the game on one canvas, 800 by 600 whatever the window's size. */
export class Renderer {
  readonly cv: HTMLCanvasElement;
  readonly ctx: CanvasRenderingContext2D;
  readonly ui: Front;
  readonly blocks: Blocks;
  readonly cam = { x: 0, y: 0 };
  /** One pixel for each cell of sight; view and small map lie under the same one. */
  readonly fogCv = createSurface(VIS_N, VIS_N).canvas;
  private readonly fog = new ImageData(VIS_N, VIS_N);
  fx: Effect[] = [];
  /** Sums and words over heads, in units of the world. */
  readonly floats = new Pops({ most: 90 });
  /**
   * Seconds of the match so far, as summed by `pass`. Whatever is animated from it stands still
   * while `pass` is not called.
   */
  t = 0;
  terrain: HTMLCanvasElement | undefined;

  constructor(canvas: HTMLCanvasElement, ui: Front) {
    this.cv = canvas;
    this.ui = ui;
    this.ctx = canvas.getContext('2d', { alpha: false })!;
    this.blocks = new Blocks(
      this.ctx,
      {
        face: FONT,
        serif: SERIF,
        panel: { border: GOLD_D, light: GOLD, title: GOLD },
        button: { top: '#6c3260', bottom: '#2c1034', hot: '#b04c84' },
      },
      W,
      H,
    );
  }

  get hits(): readonly Region[] {
    return this.blocks.regions;
  }

  L(text: TextPair): string {
    return text[this.ui.lang === 'en' ? 1 : 0]!;
  }

  /** Name and title; only one of them brings a horse into it. */
  whole({ name, title }: Pick<ChampDef, 'name' | 'title'>): string {
    // A title that itself begins with "and", in either language, follows the name after a space
    // alone; the others get a comma before them.
    const more = this.L(title);
    return `${this.L(name)}${/^(и|and) /.test(more) ? '' : ','} ${more}`;
  }

  // ── What everything is written and framed with ──

  text(s: string, x: number, y: number, { color, shadowColor, ...style }: TextStyle = {}): number {
    return this.blocks.text(s, x, y, {
      colour: color ?? '#fff',
      ...(shadowColor && { shadowColour: shadowColor }),
      ...style,
    });
  }
  measure(s: string, size = 11, bold = false): number {
    return this.blocks.measure(s, { size, bold });
  }
  wrapHeight(s: string, width: number, size = 11): number {
    return this.blocks.wrapHeight(s, width, { size });
  }
  wrap(s: string, x: number, y: number, width: number, { color, shadowColor: _, ...style }: TextStyle = {}): number {
    return this.blocks.wrap(s, x, y, width, { colour: color ?? '#fff', ...style });
  }
  panel(
    x: number,
    y: number,
    w: number,
    h: number,
    { title, ...shades }: { top?: string; bottom?: string; title?: string } = {},
  ): void {
    // The caller's shades are spread last, so they replace the two default colours. The title was
    // taken out before and is written here instead.
    this.blocks.panel(x, y, w, h, { top: '#23283a', bottom: '#0d0f18', ...shades });
    if (!title) return;
    this.text(title, x + w / 2, y + 17, { bold: true, serif: true, size: 14, color: GOLD, align: 'center' });
    fillBox(this.ctx, GOLD_D, x + 10, y + 24, w - 20, 1);
  }
  button(
    x: number,
    y: number,
    w: number,
    h: number,
    label: string,
    id: string,
    { disabled, ...options }: Act & { disabled?: boolean; isActive?: boolean; size?: number } = {},
  ): void {
    this.blocks.button(x, y, w, h, label, id, { ...options, isDisabled: !!disabled });
  }
  icon(picture: CanvasImageSource, x: number, y: number, size: number): void {
    this.ctx.drawImage(picture, x, y, size, size);
  }
  frame(x: number, y: number, size: number, colour: string): void {
    this.blocks.bevel(x, y, size, size, colour);
  }
  hit(x: number, y: number, w: number, h: number, id: string, options: Act = {}): void {
    this.blocks.hit({ x, y, width: w, height: h }, id, options);
  }

  // ── Between the canvas and the world ──

  centerOn(x: number, y: number): void {
    // `cam` is the top left corner of the view, in units of the world. Half the view's width is
    // 800 / 2 / 0.3, about 1333 units, so a hero at 5000 puts the corner at 3667. The limits hold
    // the view 60 units inside the map, which is why a hero near an edge leaves the middle.
    this.cam.x = clamp(x - W / 2 / Z, 60, MAP - 60 - W / Z);
    this.cam.y = clamp(y - HUD_Y / 2 / Z, 60, MAP - 60 - HUD_Y / Z);
  }
  toWorld(x: number, y: number): [number, number] {
    return [this.cam.x + x / Z, this.cam.y + y / Z];
  }
  toScreen(x: number, y: number): [number, number] {
    // The inverse of `toWorld`, except that it rounds to whole pixels: there and back may miss by
    // half a pixel, about 1.7 units.
    return [Math.round((x - this.cam.x) * Z), Math.round((y - this.cam.y) * Z)];
  }

  champSet(unit: Unit): SpriteSet {
    return sprites(unit.skinId, { rocket: unit.cid === 'tessany' && !!unit.k.rocket });
  }

  addFx(kind: string, x: number, y: number, options: FxOptions = {}): void {
    this.fx.push(newEffect(kind, x, y, options));
    // A crowded fight may not pile up effects without end: beyond 140 the oldest one goes,
    // finished or not.
    if (this.fx.length > 140) this.fx.shift();
  }

  /** Effects age while the match goes on. */
  pass(seconds: number): void {
    this.t += seconds;
    for (const effect of this.fx) effect.t += seconds;
    // A new list is built only when some effect has run out; in other frames the old one stays.
    if (this.fx.some(({ t, seconds: long }) => t >= long)) this.fx = this.fx.filter(({ t, seconds: long }) => t < long);
    this.floats.step(seconds);
  }

  unitAnim({ anim, windup, id, x, y, px, py }: Unit): ['idle' | 'walk' | 'atk' | 'cast', number] {
    // The first match wins, so a cast hides a blow and a blow hides walking. The second value is
    // the frame within the chosen pose, and `drawUnit` uses it as an index into the sprite set.
    if (anim.cast > 0) return ['cast', anim.cast > 0.18 ? 0 : 1];
    if (windup > 0) return ['atk', 0];
    if (anim.atk > 0) return ['atk', anim.atk > 0.1 ? 1 : 2];
    // Having moved more than half a unit since the last place counts as walking even without the
    // flag. The `id` shifts the phase so that units do not step in unison: with `t` at 1, unit 3
    // shows frame 15 % 6 = 3.
    if (anim.moving || Math.abs(x - px) + Math.abs(y - py) > 0.5) return ['walk', Math.floor(12 * this.t + id) % 6];
    return ['idle', Math.floor(2.5 * this.t + 0.37 * id) % 4];
  }

  drawAura({ id, lookFx }: Unit, x: number, y: number, top: number): void {
    const { ctx, t } = this;
    const kind = lookFx.aura;
    if (!kind) return;
    const before = ctx.globalAlpha;
    const colour = AURA[kind] ?? '#ffffff';
    for (let i = 0; i < 6; i++) {
      // Each of the six specks runs from 0 to 1 in two seconds, a sixth of the way apart. The sine
      // below makes it fade in and out, so its jump back to the start is not seen.
      const p = (0.5 * t + i / 6 + 0.37 * id) % 1;
      ctx.globalAlpha = 0.9 * Math.sin(Math.PI * p);
      const atX = Math.round(x + 14 * Math.sin(2.4 * i + 1.3 * t + id));
      // Snow falls from the head to the feet, everything else rises.
      const atY = Math.round(kind === 'snow' ? y - top + p * top : y - 2 - p * top);
      if (kind === 'stars' || kind === 'sparkle') {
        fillBox(ctx, colour, atX - 2, atY, 5, 1);
        fillBox(ctx, colour, atX, atY - 2, 1, 5);
      } else fillBox(ctx, colour, atX, atY, 2, kind === 'sparks' ? 3 : 2);
    }
    // The caller may have been drawing half transparent and goes on with its own value.
    ctx.globalAlpha = before;
  }

  /** A small white somebody who grazes where nobody fights. */
  drawCritter(x: number, y: number): void {
    const { ctx } = this;
    const oval = (colour: string, atX: number, atY: number, rx: number, ry: number) => {
      ctx.fillStyle = colour;
      ctx.beginPath();
      ctx.ellipse(atX, atY, rx, ry, 0, 0, Math.PI * 2);
      ctx.fill();
    };
    oval('#ffffff', x, y - 8, 9, 7);
    ctx.strokeStyle = '#000';
    ctx.lineWidth = 1;
    // Strokes the path the body's oval has just left behind, so it has to come before the next
    // oval begins a new one.
    ctx.stroke();
    oval('#f0e0e0', x + 8, y - 12, 4, 3.5);
    fillBox(ctx, '#402020', x - 5, y - 3, 2, 4);
    fillBox(ctx, '#402020', x + 3, y - 3, 2, 4);
    fillBox(ctx, '#402020', x + 9, y - 13, 1, 1);
  }

  /** Unseen ground lies in a dusk, which closes and opens within a few frames. */
  drawFog(game: Game, team: number): void {
    const { ctx, cam, fogCv, fog } = this;
    const seen = game.vis[team]!;
    for (let cell = 0; cell < seen.length; cell++) {
      const at = cell * 4;
      const [wanted, now] = [seen[cell] ? 0 : fogAlpha, fog.data[at + 3]!];
      fog.data[at] = 8;
      fog.data[at + 1] = 10;
      fog.data[at + 2] = 24;
      // Each cell moves towards its goal by one step at most, and the last step is shortened so
      // that it lands exactly on 0 or 150.
      fog.data[at + 3] = now + clamp(wanted - now, -fogStep, fogStep);
    }
    fogCv.getContext('2d')!.putImageData(fog, 0, 0);
    const [wide, high] = [W / Z / VIS_CELL, VIEW_H / Z / VIS_CELL];
    // Smoothing blends the cells, each a single pixel, into soft edges. It is switched off again
    // afterwards because the sprites rely on hard pixels.
    ctx.imageSmoothingEnabled = true;
    ctx.drawImage(fogCv, cam.x / VIS_CELL, cam.y / VIS_CELL, wide, high, 0, 0, W, VIEW_H);
    ctx.imageSmoothingEnabled = false;
  }

  drawBuffs(game: Game, { status, team }: Unit, x: number, y: number): void {
    let at = x;
    let count = 0;
    for (const one of status) {
      const key = buffKey(one);
      if (!key || count === 11) continue;
      count++;
      fillBox(this.ctx, '#000', at - 1, y - 1, 20, 20);
      this.icon(buff(key, 18), at, y, 18);
      // The shade grows from the top as time runs out: with 2 of 8 seconds left it covers 13.5 of
      // the 18 pixels. A missing or zero `max` divides by 1 instead.
      fillBox(this.ctx, 'rgba(0,0,0,0.6)', at, y, 18, 18 * (1 - clamp(one.t / (one.max || 1))));
      at += 22;
    }
    // The dragon's stacks are not a status. They take the next place in the row and do not count
    // towards the eleven.
    const stacks = game.dragonStacks[team] ?? 0;
    if (!stacks) return;
    fillBox(this.ctx, '#000', at - 1, y - 1, 20, 20);
    this.icon(buff('dragon', 18), at, y, 18);
    this.text(`x${stacks}`, at + 17, y + 17, { align: 'right', bold: true, size: 9 });
  }

  hudButton(x: number, y: number, id: string, label: string, colour: string, size = 13, act?: () => void): void {
    const { ctx, blocks } = this;
    const { S } = this.ui;
    const tips: Readonly<Record<string, string>> = {
      shop: `${S.shop} (P)`,
      recall: `${S.recall} (B)`,
      menu: 'Esc',
      camlock: `${S.camlock} (Y)`,
      score: `${S.scoreboard} (Tab)`,
      help: S.help,
    };
    const isHot = blocks.isHot(id);
    const fill = ctx.createLinearGradient(0, y, 0, y + 36);
    fill.addColorStop(0, isHot ? '#46547a' : '#262e48');
    fill.addColorStop(1, isHot ? '#1e2640' : '#10141f');
    ctx.fillStyle = fill;
    ctx.fillRect(x, y, 28, 36);
    blocks.bevel(x, y, 28, 36, isHot ? GOLD : GOLD_D);
    fillBox(ctx, 'rgba(255,255,255,0.12)', x + 1, y + 1, 26, 1);
    this.text(label, x + 14, y + 23, { align: 'center', bold: true, size, color: colour });
    this.hit(x, y, 28, 36, id, { label: tips[id] ?? '', ...(act && { act }) });
  }

  drawSpell(_: Game, unit: Unit, index: number, x: number, y: number, act?: () => void): void {
    const id = unit.spells[index]!;
    const { cd, name, desc } = SPELLS[id]!;
    const left = unit.spellCds[index]!;
    fillBox(this.ctx, '#000', x - 2, y - 2, 34, 34);
    this.icon(spellIcon(id, 30), x, y, 30);
    if (left > 0) {
      this.blocks.sweep(x, y, 30, left / cd, false);
      // Rounded up, so that a spell with 0.3 seconds to wait still says 1 and never 0.
      this.text(String(Math.ceil(left)), x + 15, y + 20, { align: 'center', bold: true, size: 11 });
    }
    this.frame(x, y, 30, GOLD_D);
    fillBox(this.ctx, 'rgba(0,0,0,0.7)', x + 1, y + 1, 10, 11);
    this.text(index ? 'F' : 'D', x + 6, y + 10, { align: 'center', bold: true, size: 9, color: '#ffe8a0' });
    this.hit(x, y, 30, 30, 'spell', {
      data: [index, id],
      label: `${this.L(name)} (${index ? 'F' : 'D'})\n${this.L(desc)}`,
      ...(act && { act }),
    });
  }

  fmtAbility({ desc, v }: Pick<Ability, 'desc' | 'v'>, rank: number): string {
    // `Object.hasOwn` keeps a word such as `constructor` from finding something every object
    // inherits.
    return this.L(desc).replace(/\{(\w+)\}/g, (_, key: string) =>
      shown(Object.hasOwn(v, key) ? v[key] : undefined, key, rank),
    );
  }

  /** Where the critter grazes: beside each fountain, out of harm's way. */
  readonly critters = fountains.map(([x, y], team): [number, number] => [
    x + (team ? -1500 : 1500),
    y + (team ? 420 : -420),
  ]);
}
