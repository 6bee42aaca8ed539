/*
 * Paints the flock with as little work as it can. draw() sums the scene up in a text and stops if
 * that is the same as last time; otherwise it clears the rectangles painted before and paints
 * everything anew. Each drawing method adds the area it touches to covered, which the next draw()
 * clears. Until the sprite sheet has loaded, simple coloured patches stand in for the tiles.
 */
import { createSurface } from '#lib/canvas.ts';
import type { Particle, Prop, Sheep } from './sheep.ts';
import { columns, firstTile, tileCount, tileSize } from './tiles.ts';

/**
 * The part of a flock that painting needs, read-only: the painter changes nothing in it.
 */
interface Shown {
  readonly spriteSize: number;
  readonly screen: { ground: number };
  readonly sheepList: readonly Sheep[];
  readonly propsList: readonly Prop[];
  readonly particles: readonly Particle[];
}

/** Draws the flock on a canvas over the whole screen, and there only where something has changed. */
export class SheepPainter {
  readonly canvas: HTMLCanvasElement;
  readonly ctx: CanvasRenderingContext2D;
  spriteImg: HTMLImageElement | undefined;
  spriteLoaded = false;
  /**
   * Four numbers for each painted area, one after the other: x, y, width, height. Whatever is
   * painted without being entered here leaves a trail.
   */
  private covered: number[] = [];
  /**
   * Empty forces the next draw() to paint, since a signature at least holds the sprite size.
   */
  private shown = '';

  constructor() {
    const { canvas, context } = createSurface(1, 1);
    canvas.id = 'fleecy-canvas';
    this.canvas = canvas;
    this.ctx = context;
  }

  private loadSprites(): void {
    const picture = new Image();
    picture.onload = () => {
      this.spriteLoaded = true;
      // The scene may not have changed, but the patches have to give way to the real tiles.
      this.shown = '';
    };
    picture.src = 'content/fleecy/sprites.png';
    this.spriteImg = picture;
  }

  resize(width: number, height: number): void {
    // The picture is fetched at the first resize, not when the painter is made.
    if (!this.spriteImg) this.loadSprites();
    // Setting the size of a canvas wipes it even when the number is the same, so an unchanged size
    // must stop here.
    if (this.canvas.width === width && this.canvas.height === height) return;
    this.canvas.width = width;
    this.canvas.height = height;
    // A new size also resets the settings of the context, and without this one scaled tiles would
    // blur.
    this.ctx.imageSmoothingEnabled = false;
    this.covered = [];
    this.shown = '';
  }

  /** Gives the memory of the picture back. */
  release(): void {
    this.resize(1, 1);
  }

  draw(flock: Shown): void {
    const { spriteSize: size, sheepList, propsList, particles } = flock;
    const picture = signature(flock);
    if (picture === this.shown) return;
    this.shown = picture;
    const { ctx, covered } = this;
    for (let at = 0; at < covered.length; at += 4) {
      ctx.clearRect(covered[at]!, covered[at + 1]!, covered[at + 2]!, covered[at + 3]!);
    }
    // Emptied in place: the local name and the field are the same array, and the calls below fill
    // it again.
    covered.length = 0;
    // The order makes the layers: props at the back, sheep before them, tufts and numbers on top.
    for (const prop of propsList) this.drawProp(prop, size, flock.screen.ground);
    for (const { frame, x, y, offsetY, dir } of sheepList) {
      this.drawTile(ctx, frame, Math.round(x), Math.round(y + offsetY), size, size, dir === -1);
    }
    for (const { x, y, alpha, text } of particles) {
      if (text) this.drawCount(text, Math.round(x), Math.round(y), alpha);
      else this.drawTuft(Math.round(x), Math.round(y), alpha, size / tileSize);
    }
    // The particles set the alpha without restoring it.
    ctx.globalAlpha = 1;
  }

  /** What the sleeper has got to. */
  private drawCount(text: string, x: number, y: number, alpha: number): void {
    const { ctx } = this;
    // A count starts with an alpha of 2, so it stays solid until that has sunk to 1, and fades
    // only then.
    ctx.globalAlpha = Math.min(1, Math.max(0, alpha));
    ctx.font = 'bold 22px "Orvane Interface", Tahoma, sans-serif';
    ctx.textAlign = 'center';
    ctx.lineWidth = 4;
    ctx.lineJoin = 'round';
    ctx.strokeStyle = '#544c6c';
    ctx.strokeText(text, x, y);
    ctx.fillStyle = '#ffffff';
    ctx.fillText(text, x, y);
    // The text is centred on x with its baseline at y, hence 24 to either side, 24 above and 8
    // below.
    this.covered.push(x - 24, y - 24, 48, 32);
  }

  private drawTuft(x: number, y: number, alpha: number, scale: number): void {
    const { ctx } = this;
    const side = Math.round(4 * scale);
    ctx.globalAlpha = Math.max(0, alpha);
    ctx.fillStyle = '#a9a0c4';
    ctx.fillRect(x, y, side, side);
    ctx.fillStyle = '#ffffff';
    // One pixel smaller than the darker square, which leaves an edge at the right and the bottom.
    ctx.fillRect(x, y, side - 1, side - 1);
    this.covered.push(x, y, side, side);
  }

  drawProp(prop: Prop, size: number, ground: number): void {
    const { ctx } = this;
    const [x, y] = [Math.round(prop.x), Math.round(prop.y)];
    if (prop.type === 'ufo' && prop.beamActive) {
      ctx.globalAlpha = 0.28;
      ctx.fillStyle = '#ffff66';
      ctx.beginPath();
      // The beam widens from half a size under the saucer to 1.3 sizes on the ground.
      ctx.moveTo(x + 0.25 * size, y + 0.85 * size);
      ctx.lineTo(x + 0.75 * size, y + 0.85 * size);
      ctx.lineTo(x + 1.15 * size, ground);
      ctx.lineTo(x - 0.15 * size, ground);
      ctx.fill();
      ctx.globalAlpha = 1;
      this.covered.push(x - size, y, size * 3, ground - y + 1);
    }
    this.drawTile(ctx, prop.frame, x, y, size, size, prop.flipped, prop.opacity);
  }

  drawTile(
    ctx: CanvasRenderingContext2D | null,
    frameIdx: number | null | undefined,
    x: number,
    y: number,
    w: number,
    h: number,
    flipped = false,
    opacity = 1,
  ): void {
    // A frame from tileCount upwards paints nothing, and neither does a missing one.
    if (!ctx || typeof frameIdx !== 'number' || frameIdx >= tileCount) return;
    // Entered before the canvas is moved or mirrored, as clearing uses plain screen coordinates.
    this.covered.push(x, y, w, h);
    ctx.save();
    ctx.globalAlpha = Math.min(1, Math.max(0, opacity));
    // Mirrored, drawing runs leftwards from the right edge: with x 100 and width 40 it starts at
    // 140 and ends at 100.
    ctx.translate(flipped ? x + w : x, y);
    if (flipped) ctx.scale(-1, 1);
    if (this.spriteLoaded && this.spriteImg) {
      // The tiles lie row by row: if there were 10 columns, tile 23 would be in column 3 of row 2,
      // both counted from 0.
      const left = (frameIdx % columns) * tileSize;
      const top = Math.floor(frameIdx / columns) * tileSize;
      ctx.drawImage(this.spriteImg, left, top, tileSize, tileSize, 0, 0, w, h);
    } else this.drawFallbackTile(ctx, frameIdx, w, h);
    ctx.restore();
  }

  /** Until the pictures have arrived: a plain sheep, flower or saucer. */
  drawFallbackTile(ctx: CanvasRenderingContext2D, frameIdx: number, w: number, h: number): void {
    // Positions and sizes are fractions of the tile, so the patches fit any scale.
    const patch = (colour: string, x: number, y: number, width: number, height: number) => {
      ctx.fillStyle = colour;
      ctx.fillRect(x * w, y * h, width * w, height * h);
    };
    // These ranges rest on the order of the groups in the sheet: saucer, then daisy, then yawn.
    if (frameIdx >= firstTile.daisy && frameIdx < firstTile.yawn) {
      patch('#48a840', 0.48, 0.5, 0.05, 0.5);
      patch('#ffffff', 0.4, 0.4, 0.2, 0.15);
    } else if (frameIdx >= firstTile.saucer && frameIdx < firstTile.daisy) {
      patch('#98a0b0', 0.05, 0.5, 0.9, 0.15);
      patch('#b8e4fc', 0.35, 0.3, 0.3, 0.2);
    } else {
      patch('#544c6c', 0.2, 0.8, 0.1, 0.2);
      patch('#544c6c', 0.5, 0.8, 0.1, 0.2);
      patch('#ffffff', 0.05, 0.45, 0.65, 0.38);
      patch('#9088a8', 0.6, 0.25, 0.32, 0.3);
    }
  }
}

/** The same text: the same picture. */
function signature({ spriteSize, sheepList, propsList, particles }: Shown): string {
  let text = `${spriteSize}`;
  for (const { frame, x, y, offsetY, dir } of sheepList) {
    // Rounded as in draw(), so a move from 10.1 to 10.4 does not cause a repaint.
    text += `|${frame},${Math.round(x)},${Math.round(y + offsetY)},${dir}`;
  }
  for (const { frame, x, y, beamActive } of propsList)
    text += `/${frame},${Math.round(x)},${Math.round(y)},${beamActive}`;
  return particles.length > 0 ? `${text}${particles[0]!.x}${particles.length}` : text;
}
