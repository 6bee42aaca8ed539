import { createSurface } from '#lib/canvas.ts';
import { make } from '#shell/controls/make.ts';
import type { Point } from './shapes.ts';

const svg = 'http://www.w3.org/2000/svg';

export type HandleName = 'e' | 's' | 'se';
const handleNames: readonly HandleName[] = ['e', 's', 'se'];
const smallestGrid = 4;

/** The picture on its grey table, and what is shown above it without being part of it. */
export class Sheet {
  readonly canvas: HTMLCanvasElement;
  readonly pen: CanvasRenderingContext2D;
  readonly paper = make('div', 'paint-paper');
  readonly area = make('div', 'paint-area sunken', this.paper);
  readonly handles: Record<HandleName, HTMLElement>;
  private readonly piece = createSurface(1, 1);
  private readonly grid = make('div', 'paint-grid');
  private readonly ghost = make('div', 'paint-ghost');
  private readonly overlay = document.createElementNS(svg, 'svg');
  private readonly dashes = document.createElementNS(svg, 'path');
  private readonly gaps = document.createElementNS(svg, 'path');
  private zoom = 1;

  constructor(width: number, height: number) {
    this.canvas = make('canvas', 'paint-picture');
    this.canvas.width = width;
    this.canvas.height = height;
    this.pen = this.canvas.getContext('2d', { willReadFrequently: true })!;
    const handles = handleNames.map((name) => make('div', `paint-handle is-${name}`));
    this.handles = { e: handles[0]!, s: handles[1]!, se: handles[2]! };
    this.piece.canvas.className = 'paint-piece';
    this.overlay.classList.add('paint-overlay');
    this.gaps.classList.add('is-light');
    this.overlay.append(this.gaps, this.dashes);
    this.ghost.hidden = true;
    this.paper.append(this.canvas, this.piece.canvas, this.grid, this.overlay, this.ghost, ...handles);
    this.area.tabIndex = 0;
    this.clearOverlay();
  }

  /** Shows the picture at this size; its own pixels stay as they are. */
  applyZoom(zoom: number, grid: boolean): void {
    this.zoom = zoom;
    const { width, height } = this.canvas;
    this.paper.style.width = `${width * zoom}px`;
    this.paper.style.height = `${height * zoom}px`;
    this.paper.style.setProperty('--cell', `${zoom}px`);
    this.grid.hidden = !grid || zoom < smallestGrid;
  }

  /** The pixel under a place of the screen; it may lie outside of the picture. */
  pointAt({ clientX, clientY }: { clientX: number; clientY: number }): Point {
    const { left, top } = this.paper.getBoundingClientRect();
    return { x: Math.floor((clientX - left) / this.zoom), y: Math.floor((clientY - top) / this.zoom) };
  }

  /** The pixel in the corner of what is seen. */
  get corner(): Point {
    return { x: Math.floor(this.area.scrollLeft / this.zoom), y: Math.floor(this.area.scrollTop / this.zoom) };
  }

  /** The pixel in the middle of what is seen of the picture. */
  get middle(): Point {
    const { scrollLeft, scrollTop, clientWidth, clientHeight } = this.area;
    const middleOf = (start: number, seen: number, size: number) =>
      Math.floor((start + Math.min(seen, size * this.zoom - start) / 2) / this.zoom);
    return {
      x: middleOf(scrollLeft, clientWidth, this.canvas.width),
      y: middleOf(scrollTop, clientHeight, this.canvas.height),
    };
  }

  /** The rectangle that is being pulled open. */
  drawMarquee(a: Point, b: Point): void {
    this.dashes.setAttribute('d', this.path([a, { x: b.x, y: a.y }, b, { x: a.x, y: b.y }], true));
  }

  /** The way of the lasso so far. */
  drawLasso(points: readonly Point[]): void {
    this.dashes.setAttribute('d', this.path(points, false));
  }

  /** The edge of what is selected, to be seen on every colour. */
  drawFrame(points: readonly Point[]): void {
    for (const line of [this.dashes, this.gaps]) line.setAttribute('d', this.path(points, true));
  }

  /** On whole pixels of the screen. */
  private path(points: readonly Point[], closed: boolean): string {
    const places = points.map(({ x, y }) => `${x * this.zoom + 0.5} ${y * this.zoom + 0.5}`);
    return `M${places.join('L')}${closed ? 'z' : ''}`;
  }

  showPiece(picture: HTMLCanvasElement, { x, y }: Point): void {
    const { canvas, context } = this.piece;
    canvas.width = picture.width;
    canvas.height = picture.height;
    context.drawImage(picture, 0, 0);
    canvas.hidden = false;
    canvas.style.cssText =
      `left:${x * this.zoom}px;top:${y * this.zoom}px;` +
      `width:${picture.width * this.zoom}px;height:${picture.height * this.zoom}px`;
  }

  clearOverlay(): void {
    for (const line of [this.dashes, this.gaps]) line.removeAttribute('d');
    this.piece.canvas.hidden = true;
  }

  /** The outline of the size that the picture is about to take. */
  showGhost(width: number, height: number): void {
    this.ghost.hidden = false;
    this.ghost.style.width = `${width * this.zoom}px`;
    this.ghost.style.height = `${height * this.zoom}px`;
  }

  hideGhost(): void {
    this.ghost.hidden = true;
  }
}
