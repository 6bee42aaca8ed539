import { Blocks } from '#kits/games/blocks.ts';
import { paintModel } from '#kits/games/canvas-models.ts';
import { Pictures, paint } from '#kits/games/pictures.ts';
import { createSurface, fillBox } from '#lib/canvas.ts';
import { clamp } from '#lib/numbers.ts';
import type { Game } from '../rules/game.ts';
import { hash2 } from '../rules/map.ts';
import { MAP, SLOT, SN } from '../rules/numbers.ts';
import type { Unit } from '../rules/types.ts';
import { HEROES } from '../tables/heroes.ts';
import { type Asides, partCrowd } from './crowd.ts';
import { heroModel } from './hero-art.ts';
import { type ChestOptions, chest } from './item-icons.ts';
import { MODELS, mk } from './model.ts';
import { SpriteCache } from './sprites.ts';
import { KX, KY, landHeight, landWidth } from './terrain.ts';

export const [W, H] = [800, 600];
export const FONT = 'Verdana, "DejaVu Sans", sans-serif';
export const SERIF = 'Georgia, "DejaVu Serif", serif';
export const BRONZE = '#c0985a';
export const BRONZE_D = '#6a4c28';
export const PCOL = [
  '#4a80ff',
  '#60e8c0',
  '#c050d0',
  '#f0e840',
  '#ff8a30',
  '#ff90c8',
  '#a0b850',
  '#70d8ff',
  '#10a040',
  '#b07030',
] as const;
export const teamColours = [
  { name: '#8aff8a', bar: '#40c040' },
  { name: '#ff8a7a', bar: '#e04030' },
  { name: '#f0e0a0', bar: '#d0a040' },
] as const;
/** Where the panel of the match begins, and the middle of what is seen above it. */
export const hudTop = 474;
const middle = { x: W / 2, y: 240 };

export interface Float {
  text: string;
  x: number;
  y: number;
  t: number;
  dur?: number;
  dx?: number;
  big?: boolean;
  color: string;
  /** Over whom it stands. */
  unit?: object;
}
export interface Effect {
  kind: string;
  t: number;
  dur: number;
  x: number;
  y: number;
  [more: string]: unknown;
}

/** Draws whatever screen is up on one canvas of 800 by 600. */
export class Renderer {
  readonly pen: CanvasRenderingContext2D;
  readonly blocks: Blocks;
  readonly cam = { x: 0, y: 0 };
  fx: Effect[] = [];
  floats: Float[] = [];
  t = 0;
  nightK = 0;
  /** How far the time has come between two steps of the match. */
  share = 1;
  /** How high on the picture the top of a figure was when it was last drawn. */
  readonly tops = new WeakMap<Unit, number>();
  private asides: Asides = new Map();
  readonly sprites = new SpriteCache();
  private readonly fog = createSurface(SN, SN, { willReadFrequently: true });
  private readonly fogImage = new ImageData(SN, SN);
  private fogTick = -1;
  private fogTeam = -1;
  private readonly portraits = new Pictures(200);
  private readonly chests = new Pictures(80, 'all');
  private background: HTMLCanvasElement | undefined;

  constructor(canvas: HTMLCanvasElement) {
    this.pen = canvas.getContext('2d', { alpha: false, willReadFrequently: true })!;
    this.blocks = new Blocks(
      this.pen,
      {
        face: FONT,
        serif: SERIF,
        shadowColour: 'rgba(0,0,0,0.9)',
        panel: {
          top: '#4a3e30',
          bottom: '#1e1812',
          border: BRONZE_D,
          light: BRONZE,
          dark: '#20160c',
          title: '#f0d890',
        },
        button: { top: '#5c4830', bottom: '#2a1e12', hot: '#94703c', text: '#f4e6c4', dim: '#857660' },
      },
      W,
      H,
    );
  }

  // ── The place of things ──

  sx(x: number, y: number): number {
    return KX * (x + y) - this.cam.x;
  }
  sy(x: number, y: number): number {
    return KY * (y - x) - this.cam.y;
  }
  /** The place in the world under a point of the picture. */
  worldAt(px: number, py: number): [number, number] {
    const sum = (px + this.cam.x) / KX;
    const gap = (py + this.cam.y) / KY;
    return [clamp((sum - gap) / 2, 0, MAP), clamp((sum + gap) / 2, 0, MAP)];
  }
  clampCam(): void {
    const { cam } = this;
    cam.x = clamp(cam.x, 0, landWidth - W);
    cam.y = clamp(cam.y, -landHeight / 2, landHeight / 2 - hudTop - 4);
  }
  centerOn(x: number, y: number): void {
    this.cam.x = Math.round(KX * (x + y) - middle.x);
    this.cam.y = Math.round(KY * (y - x) - middle.y);
    this.clampCam();
  }

  /** Who fights in a heap is drawn beside the others; nobody steps aside for one whom the player does not see. */
  partCrowd(game: Game, team: number, own: Unit | undefined, seconds: number): void {
    const figures = game.units
      .filter(
        (unit) => !unit.dead && !unit.structure && !unit.flying && unit.base.walkSpeed > 0 && game.shows(team, unit),
      )
      .map((unit) => ({
        id: unit.id,
        x: unit.px + (unit.x - unit.px) * this.share,
        y: unit.py + (unit.y - unit.py) * this.share,
        room: unit.kind === 'hero' ? 95 : 30 + unit.r * 2,
        gives: unit === own || unit.kind === 'grothak' ? 0 : unit.kind === 'hero' ? 0.4 : 1,
      }));
    this.asides = partCrowd(figures, this.asides, seconds);
  }
  asideOf({ id }: Unit): readonly [number, number] {
    return this.asides.get(id) ?? [0, 0];
  }
  /** Where in the world somebody is seen, which may be a step beside where he is. */
  seen(unit: Unit): [number, number] {
    const [x, y] = this.asideOf(unit);
    return [unit.px + (unit.x - unit.px) * this.share + x, unit.py + (unit.y - unit.py) * this.share + y];
  }
  stone(x: number, y: number, w: number, h: number, title?: string): void {
    this.blocks.panel(x, y, w, h);
    if (!title) return;
    this.blocks.text(title, x + w / 2, y + 18, {
      bold: true,
      serif: true,
      size: 15,
      align: 'center',
      colour: '#f0d890',
    });
    fillBox(this.pen, BRONZE_D, x + 10, y + 25, w - 20, 1);
  }

  cooldown(x: number, y: number, w: number, h: number, share: number): void {
    if (share <= 0) return;
    const { pen } = this;
    pen.save();
    pen.beginPath();
    pen.rect(x, y, w, h);
    pen.clip();
    pen.beginPath();
    pen.moveTo(x + w / 2, y + h / 2);
    pen.arc(x + w / 2, y + h / 2, Math.max(w, h), -Math.PI / 2, -Math.PI / 2 + Math.min(1, share) * 2 * Math.PI);
    pen.fillStyle = 'rgba(0,0,0,0.65)';
    pen.fill();
    pen.restore();
  }

  glyph(kind: string, x: number, y: number, colour = '#e8d8b0'): void {
    const { pen } = this;
    pen.save();
    pen.translate(x, y);
    pen.strokeStyle = colour;
    pen.fillStyle = colour;
    pen.lineWidth = 1.6;
    pen.lineCap = 'round';
    pen.beginPath();
    if (kind === 'dmg') {
      pen.moveTo(1, 9);
      pen.lineTo(9, 1);
      pen.moveTo(1.5, 5.5);
      pen.lineTo(4.5, 8.5);
      pen.stroke();
    } else if (kind === 'armor') {
      pen.moveTo(1, 1);
      pen.lineTo(9, 1);
      pen.lineTo(9, 5);
      pen.quadraticCurveTo(9, 8, 5, 10);
      pen.quadraticCurveTo(1, 8, 1, 5);
      pen.fill();
      fillBox(pen, 'rgba(0,0,0,0.45)', 4.4, 2, 1.2, 7);
    } else if (kind === 'walkSpeed') {
      for (const [px, py] of [
        [2, 1],
        [5, 1],
        [5, 6],
        [9, 7.5],
        [9, 10],
        [2, 10],
      ] as const)
        pen.lineTo(px, py);
      pen.fill();
      pen.globalAlpha = 0.6;
      pen.fillRect(0, 3, 1.4, 1);
      pen.fillRect(-1, 6, 2, 1);
    }
    pen.restore();
  }

  icon(picture: HTMLCanvasElement | undefined, x: number, y: number, w: number, h: number): void {
    if (!picture) return;
    this.pen.imageSmoothingEnabled = true;
    this.pen.drawImage(picture, x, y, w, h);
  }

  /** Head and shoulders of a figure. */
  portrait(model: string, w: number, h: number): HTMLCanvasElement {
    return this.portraits.get(`${model}|${w}|${h}`, () =>
      paint(w, h, (pen) => {
        this.sprites.static(model);
        const figure = MODELS[model] ?? MODELS.kobold!;
        const fill = pen.createLinearGradient(0, 0, 0, h);
        fill.addColorStop(0, '#6a5a48');
        fill.addColorStop(1, '#1c1610');
        pen.fillStyle = fill;
        pen.fillRect(0, 0, w, h);
        const tall = (figure.sh?.[2] ?? 80) + 22;
        const scale = w / 62;
        const room = mk(w, h);
        paintModel(room.getContext('2d')!, figure, {
          x: w * 0.47,
          y: h * 0.46 + tall * 0.866 * scale,
          face: 2.05,
          scale,
        });
        pen.drawImage(room, 0, 0);
      }),
    );
  }

  /** The whole figure, for screens where one chooses. */
  figure(model: string, x: number, y: number, scale: number, face: number): void {
    const sprite = this.sprites.get(model, face, 'idle', Math.floor(this.t * 1.6), scale);
    this.pen.drawImage(sprite.picture, Math.round(x - sprite.x), Math.round(y - sprite.y));
  }

  menuBg(): void {
    this.background ??= paint(W, H, (pen) => {
      const fill = pen.createLinearGradient(0, 0, W, H);
      fill.addColorStop(0, '#1a2a14');
      fill.addColorStop(0.5, '#140e0a');
      fill.addColorStop(1, '#2a0e0a');
      pen.fillStyle = fill;
      pen.fillRect(0, 0, W, H);
      for (let i = 0; i < 2600; i++) {
        const alpha = 0.03 + hash2(i, 8) * 0.05;
        pen.fillStyle = hash2(i, 9) < 0.5 ? `rgba(0,0,0,${alpha})` : `rgba(255,230,180,${alpha})`;
        pen.fillRect(hash2(i, 1) * W, hash2(i, 2) * H, 1 + hash2(i, 3) * 4, 1 + hash2(i, 4) * 3);
      }
      pen.strokeStyle = BRONZE_D;
      pen.lineWidth = 3;
      pen.strokeRect(6, 6, W - 12, H - 12);
      pen.strokeStyle = BRONZE;
      pen.lineWidth = 1;
      pen.strokeRect(10, 10, W - 20, H - 20);
    });
    this.pen.drawImage(this.background, 0, 0);
  }

  chestArt(w: number, h: number, hero: string | undefined, o: ChestOptions = {}): HTMLCanvasElement {
    const attr = hero ? HEROES[hero]?.attr : undefined;
    const tone = attr ? { str: '#c85030', agi: '#50b050', int: '#5080e0' }[attr] : '#c89030';
    const options = { gem: tone, ...o, glowA: Math.round((o.glowA ?? 0) * 12) / 12 };
    const key = [w, h, hero, o.lid ?? 0, o.glow ?? '', Math.round((o.glowA ?? 0) * 12), options.gem].join('|');
    return this.chests.get(key, () => chest(w, h, options));
  }

  // ── The world's own ──

  drawFog(game: Game, team: number): void {
    const { pen, cam } = this;
    if (game.tickN !== this.fogTick || team !== this.fogTeam) {
      this.fogTick = game.tickN;
      this.fogTeam = team;
      const seen = game.vis[team]!;
      const pixels = new Uint32Array(this.fogImage.data.buffer);
      // Alpha, blue, green and red, as they lie in memory.
      for (let at = 0; at < seen.length; at++) pixels[at] = seen[at] ? 0x000e0806 : 0x960e0806;
      this.fog.context.putImageData(this.fogImage, 0, 0);
    }
    pen.save();
    pen.imageSmoothingEnabled = true;
    pen.transform(KX * SLOT, -KY * SLOT, KX * SLOT, KY * SLOT, -cam.x, -cam.y);
    pen.drawImage(this.fog.canvas, 0, 0);
    pen.restore();
  }

  drawFloats(seconds: number): void {
    const { pen, floats } = this;
    for (let at = floats.length - 1; at >= 0; at--) {
      const float = floats[at]!;
      float.t += seconds;
      const share = float.t / (float.dur ?? 1.1);
      if (share > 1) {
        floats.splice(at, 1);
        continue;
      }
      pen.globalAlpha = 1 - share * share;
      const [x, y] = [this.sx(float.x, float.y) + (float.dx ?? 0), this.sy(float.x, float.y) - 50 - 30 * share];
      this.blocks.text(float.text, x, y, {
        align: 'center',
        bold: true,
        size: float.big ? 15 : 11,
        colour: float.color,
      });
    }
    pen.globalAlpha = 1;
  }

  modelOf(unit: Unit, skinOf: (unit: Unit) => string = ({ heroId }) => heroModel(heroId)): string {
    switch (unit.kind) {
      case 'hero':
        return skinOf(unit);
      case 'creep':
        return `creep_${unit.creepType}_${unit.team}`;
      case 'neutral':
        return unit.neutralType;
      case 'courier':
        return unit.flying ? 'courier_fly' : 'courier';
      case 'ward':
        return unit.wardType === 'obs' ? 'ward_obs' : 'ward_sentry';
      case 'mine':
        return `mine_${unit.mineType || 'land'}`;
      case 'tower':
        return `tower_${unit.team}_${unit.tier}`;
      case 'rax':
        return `rax_${unit.team}_${unit.raxType}`;
      case 'ancient':
      case 'fountain':
        return `${unit.kind}_${unit.team}`;
      case 'grothak':
      case 'voidling':
      case 'sign':
      case 'hward':
        return unit.kind;
      default:
        return 'kobold';
    }
  }

  forget(): void {
    this.fx = [];
    this.floats = [];
    this.asides = new Map();
    this.fogTick = -1;
    this.nightK = 0;
  }
}
