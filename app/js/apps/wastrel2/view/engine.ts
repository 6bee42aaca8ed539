import { createSurface } from '../../../lib/canvas.ts';
import type { Lifetime } from '../../../lib/lifetime.ts';
import type { WastrelCharacter } from '../rules/character.ts';
import type { Place } from '../rules/paths.ts';
import { rock, type WastrelTemple, wall } from '../rules/temple.ts';

interface Particle {
  wx: number;
  wy: number;
  vx: number;
  vy: number;
  size: number;
  color: string;
  life: number;
  maxLife: number;
}

/** Draws the temple in an isometric projection and turns the pointer into tiles. */
export class WastrelEngine {
  readonly canvas: HTMLCanvasElement;
  readonly context: CanvasRenderingContext2D;
  readonly tileW = 64;
  readonly tileH = 32;
  readonly sprites: Record<string, HTMLCanvasElement> = {};
  hoverTile: Place | null = null;
  particles: Particle[] = [];
  floatingTexts: { text: string; x: number; y: number; color: string; alpha: number }[] = [];
  screenShake = 0;
  readonly char: WastrelCharacter;
  readonly temple: WastrelTemple;
  private readonly life: Lifetime;

  constructor(char: WastrelCharacter, temple: WastrelTemple, life: Lifetime, isActive: () => boolean) {
    this.char = char;
    this.temple = temple;
    this.life = life;
    const { canvas, context } = createSurface(800, 450);
    this.canvas = canvas;
    this.context = context;
    this.initSprites();
    this.bindEvents();
    life.frames(() => {
      if (isActive()) this.render();
    });
  }

  initSprites(): void {
    this.createTileSprite('#3c342a', '#2b241c', 'floor');
    this.createTileSprite('#443c32', '#322a22', 'floorAlt');
  }

  createTileSprite(fill: string, edge: string, name: string): void {
    const { canvas, context } = createSurface(this.tileW, this.tileH);
    this.traceDiamond(context, 0, 0);
    context.fillStyle = fill;
    context.fill();
    context.strokeStyle = edge;
    context.stroke();
    this.sprites[name] = canvas;
  }

  private traceDiamond(context: CanvasRenderingContext2D, x: number, y: number): void {
    const { tileW, tileH } = this;
    context.beginPath();
    context.moveTo(x + tileW / 2, y);
    context.lineTo(x + tileW, y + tileH / 2);
    context.lineTo(x + tileW / 2, y + tileH);
    context.lineTo(x, y + tileH / 2);
    context.closePath();
  }

  worldToScreen(x: number, y: number): Place {
    const { canvas, char, tileW, tileH } = this;
    return {
      x: canvas.width / 2 - tileW / 2 + ((x - char.x - (y - char.y)) * tileW) / 2,
      y: canvas.height / 2 - tileH / 2 + ((x - char.x + y - char.y) * tileH) / 2,
    };
  }

  screenToWorld(x: number, y: number): Place {
    const origin = this.worldToScreen(0, 0);
    const across = (x - origin.x - this.tileW / 2) / this.tileW;
    const down = (y - origin.y) / this.tileH;
    return { x: Math.floor(down + across), y: Math.floor(down - across) };
  }

  isTileRevealed(_x: number, y: number): boolean {
    return (y <= 12 || this.temple.isOpen('door_1')) && (y <= 28 || this.temple.isOpen('door_blast'));
  }

  render(): void {
    const { context, canvas, temple } = this;
    context.fillStyle = '#000';
    context.fillRect(0, 0, canvas.width, canvas.height);
    for (let y = 0; y < temple.height; y++) {
      for (let x = 0; x < temple.width; x++) {
        const code = temple.map[y]![x]!;
        if (code === rock || code === wall || !this.isTileRevealed(x, y)) continue;
        const place = this.worldToScreen(x, y);
        context.drawImage(this.sprites[(x + y) % 2 ? 'floor' : 'floorAlt']!, place.x, place.y);
      }
    }
    this.renderHoverMarker();
  }

  renderHoverMarker(): void {
    if (!this.hoverTile) return;
    const place = this.worldToScreen(this.hoverTile.x, this.hoverTile.y);
    this.traceDiamond(this.context, place.x, place.y);
    this.context.strokeStyle = 'rgba(0, 255, 68, 0.7)';
    this.context.lineWidth = 2;
    this.context.stroke();
  }

  addFloatingText(text: string, x: number, y: number, color: string): void {
    const place = this.worldToScreen(x, y);
    this.floatingTexts.push({ text, x: place.x + this.tileW / 2, y: place.y, color, alpha: 1 });
  }

  addBloodEffect(_x: number, _y: number): void {}
  addExplosionEffect(_x: number, _y: number): void {
    this.screenShake = 18;
  }
  triggerAttackAnim(_entity: object, _dx: number, _dy: number): void {}

  bindEvents(): void {
    const { canvas, life } = this;
    const tileAt = ({ clientX, clientY }: MouseEvent) => {
      const box = canvas.getBoundingClientRect();
      return this.screenToWorld(clientX - box.left, clientY - box.top);
    };
    const on = { signal: life.signal };
    canvas.addEventListener(
      'mousemove',
      (event) => {
        this.hoverTile = tileAt(event);
      },
      on,
    );
    canvas.addEventListener(
      'contextmenu',
      (event) => {
        event.preventDefault();
        window.wastrelUI?.onRightClick();
      },
      on,
    );
    canvas.addEventListener(
      'click',
      (event) => {
        const { x, y } = tileAt(event);
        window.wastrelUI?.onWorldClick(x, y);
      },
      on,
    );
  }
}
