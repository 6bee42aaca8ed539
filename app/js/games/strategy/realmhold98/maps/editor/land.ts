/*
 * Draws the edited map and turns pointer positions back into cells. The camera is the map pixel
 * shown at the top left of the large canvas; the wheel, the arrow keys, the small map and resizing
 * move it through scrollTo, which keeps it within the map. Each call of frame applies held keys,
 * paints the land, lays the marks over it and, when due, redraws the small map. Painted ground
 * stays in the painter's chunks, so after a change to the map repaint or clear has to drop the
 * stale ones.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import { make } from '#lib/make.ts';
import { T } from '../../land/ground.ts';
import { MapPainter } from '../../land/painter.ts';
import { paintPictures } from '../../land/pictures.ts';
import { minimap } from '../../land/sprites.ts';
import * as MapData from '../../rules/map-data.ts';
import type { GameState, Hero } from '../../rules/types.ts';
import { CLASSES } from '../../tables/factions.ts';
import { HEROES } from '../../tables/heroes.ts';
import { draw as drawText } from '../../view/font.ts';
import type { Cell, Editor } from './editor.ts';

/** The land as it is drawn, large and small, and which part of it one sees. */
export class EditorLand {
  readonly canvas = make('canvas');
  readonly mini = make('canvas', 'mini');
  readonly area = make('div', 'area', this.canvas);
  private readonly editor: Editor;
  private readonly painter: MapPainter;
  private readonly camera = { x: 0, y: 0 };
  private time = 0;
  /**
   * Seconds since the small map was drawn. It starts above the limit of 0.5 in frame, so the first
   * frame draws it.
   */
  private miniAge = 1;

  constructor(editor: Editor, life: Lifetime) {
    this.editor = editor;
    this.painter = new MapPainter(editor.ui.figures);
    const { signal } = life;
    this.canvas.addEventListener(
      'wheel',
      (event) => {
        event.preventDefault();
        this.scrollTo(this.camera.x + event.deltaX, this.camera.y + event.deltaY);
      },
      { signal, passive: false },
    );
    // Hovering has buttons 0 and does nothing; with a button held, each move scrolls again, so the
    // view can be dragged.
    for (const type of ['pointerdown', 'pointermove'] as const)
      this.mini.addEventListener(type, (event) => event.buttons && this.goMini(event), { signal });
    // An observer takes no abort signal, unlike the listeners above, so it is disconnected by hand
    // when the life ends. Observing also reports the first size, which sizes the canvas without a
    // separate call.
    const observer = new ResizeObserver(() => this.resize());
    observer.observe(this.area);
    life.onEnd(() => observer.disconnect());
  }

  /** Everything is painted anew. */
  clear(): void {
    this.painter.chunks.clear();
    this.refresh();
  }
  /**
   * Pushes the age past the limit, so the small map is redrawn in the next frame and several edits
   * in between cost one redraw.
   */
  refresh(): void {
    this.miniAge = 1;
  }
  lookAt(c: number, r: number): void {
    this.scrollTo((c + 0.5) * T - this.canvas.width / 2, (r + 0.5) * T - this.canvas.height / 2);
  }
  /**
   * Drops the 8×8 chunks of the current level near a cell; half is how far the edit reaches to
   * each side. The two extra cells catch neighbouring chunks: for c = 9 and half = 0 the columns
   * 7, 9 and 11 fall into chunks 0, 1 and 1. The three samples must lie no more than 8 cells
   * apart, so a half above 6 could step over a chunk.
   */
  repaint(c: number, r: number, half = 0): void {
    for (const dr of [-half - 2, 0, half + 2])
      for (const dc of [-half - 2, 0, half + 2])
        this.painter.chunks.delete(`${this.editor.level}:${Math.floor((c + dc) / 8)},${Math.floor((r + dr) / 8)}`);
    this.miniAge = 1;
  }

  /**
   * Keeps the view inside the map. If the map is smaller than the canvas, the inner maximum makes
   * the limit 0 and the map sticks to the top left corner. Rounding keeps the camera on whole
   * pixels.
   */
  scrollTo(x: number, y: number): void {
    const { w, h } = this.editor.doc.map;
    this.camera.x = Math.round(Math.max(0, Math.min(Math.max(0, w * T - this.canvas.width), x)));
    this.camera.y = Math.round(Math.max(0, Math.min(Math.max(0, h * T - this.canvas.height), y)));
  }
  /**
   * Undoes the layout of drawMini, then centres the view on the point. On a 64×32 map the scale is
   * 2 and the top margin 32, so a click at y = 64 means row 16.
   */
  private goMini(event: PointerEvent): void {
    const { w, h } = this.editor.doc.map;
    const scale = 128 / Math.max(w, h);
    const box = this.mini.getBoundingClientRect();
    const [x, y] = [((event.clientX - box.left) * 128) / box.width, ((event.clientY - box.top) * 128) / box.height];
    const [left, top] = [(128 - w * scale) / 2, (128 - h * scale) / 2];
    this.scrollTo(((x - left) / scale) * T - this.canvas.width / 2, ((y - top) / scale) * T - this.canvas.height / 2);
  }
  private resize(): void {
    const { clientWidth, clientHeight } = this.area;
    this.canvas.width = Math.max(64, clientWidth);
    this.canvas.height = Math.max(64, clientHeight);
    // The old position may lie beyond the new limits, so it is clamped again.
    this.scrollTo(this.camera.x, this.camera.y);
  }

  /** A state with which the map can be drawn: everybody sees everything. */
  private get state(): GameState {
    // Built afresh at each reading, so edits to the document show at once; frame reads it once and
    // passes it on.
    const { doc } = this.editor;
    const heroes = doc.heroes.map((hero, id) => {
      // A hero without a hid, or with one not in the table, is drawn as a captain, since the
      // faction is looked up by class.
      const cls = (hero.hid && HEROES[hero.hid]?.cls) || 'captain';
      return {
        ...hero,
        l: hero.l ?? 0,
        id,
        cls,
        faction: CLASSES[cls]!.faction,
        alive: true,
        boat: null,
        dir: 1,
      } as unknown as Hero;
    });
    return {
      map: doc.map,
      players: doc.players.map((_, id) => ({ id, color: id, seen: [] })),
      heroes,
      caravans: [],
      ver: 0,
    } as unknown as GameState;
  }

  frame(seconds: number, keys: ReadonlySet<string>): void {
    this.time += seconds;
    paintPictures(4);
    this.editor.ui.figures.paint(3);
    const step = 900 * seconds;
    const held = (code: string) => (keys.has(code) ? step : 0);
    const [dx, dy] = [held('ArrowRight') - held('ArrowLeft'), held('ArrowDown') - held('ArrowUp')];
    // Scrolling comes before painting, so land and marks use the same camera. Opposite keys cancel
    // out; a frame of 0.02 seconds moves 18 pixels.
    if (dx || dy) this.scrollTo(this.camera.x + dx, this.camera.y + dy);
    const { level } = this.editor;
    const { canvas, camera } = this;
    const pen = canvas.getContext('2d')!;
    const { state } = this;
    this.painter.draw(pen, {
      state,
      level,
      pid: -1,
      inSight: [],
      camera,
      view: { x: 0, y: 0, w: canvas.width, h: canvas.height },
      time: this.time,
      text: (text, x, y) => void drawText(pen, 'bold', text, x, y, '#ffffff'),
    });
    this.drawMarks(pen);
    this.miniAge += seconds;
    if (this.miniAge > 0.5) this.drawMini(state);
  }

  private drawMarks(pen: CanvasRenderingContext2D): void {
    const { sel, line, dragging, doc } = this.editor;
    const { camera, canvas } = this;
    const frame = (c: number, r: number, colour: string) => {
      pen.strokeStyle = colour;
      // The half pixel puts a line of width 1 exactly on one row of pixels, and T - 1 keeps it
      // inside the cell.
      pen.strokeRect(c * T - camera.x + 0.5, r * T - camera.y + 0.5, T - 1, T - 1);
    };
    pen.lineWidth = 1;
    if (this.editor.showGrid) {
      pen.strokeStyle = 'rgba(255,255,255,0.16)';
      pen.beginPath();
      // Starts at the grid line on or just left of the edge: with camera.x = T + 5 that is -5.
      // Rectangles of no width serve as lines, and a single stroke keeps the crossings from
      // getting brighter.
      for (let x = -(camera.x % T); x < canvas.width; x += T) pen.rect(x, 0, 0, canvas.height);
      for (let y = -(camera.y % T); y < canvas.height; y += T) pen.rect(0, y, canvas.width, 0);
      pen.stroke();
    }
    // While dragging, the selection is shown moved by the distance dragged; the document itself is
    // not touched here.
    const [dc, dr] = dragging ? [dragging.to.c - dragging.from.c, dragging.to.r - dragging.from.r] : [0, 0];
    if (sel?.hero) frame(sel.hero.c + dc, sel.hero.r + dr, '#ffffff');
    if (sel?.obj) {
      for (const { c, r } of MapData.cells(sel.obj)) frame(c + dc, r + dr, '#ffffff');
      const door = MapData.entry(sel.obj);
      pen.fillStyle = 'rgba(255,240,80,0.5)';
      if (door) pen.fillRect((door.c + dc) * T - camera.x + 8, (door.r + dr) * T - camera.y + 8, 16, 16);
    }
    if (line)
      for (const [c, r] of MapData.lineOf([line.from.c, line.from.r], [line.to.c, line.to.r])) frame(c, r, '#ffe060');
    if (this.editor.lastCell && MapData.inside(doc.map, this.editor.lastCell.c, this.editor.lastCell.r) && !sel)
      frame(this.editor.lastCell.c, this.editor.lastCell.r, 'rgba(255,224,96,0.7)');
  }

  private drawMini(state: GameState): void {
    this.miniAge = 0;
    const { w, h } = this.editor.doc.map;
    // Setting the size also resets the pen, so smoothing has to be switched off after this, each
    // time.
    this.mini.width = this.mini.height = 128;
    const pen = this.mini.getContext('2d')!;
    const scale = 128 / Math.max(w, h);
    const [left, top] = [(128 - w * scale) / 2, (128 - h * scale) / 2];
    pen.fillStyle = '#000000';
    pen.fillRect(0, 0, 128, 128);
    pen.imageSmoothingEnabled = false;
    // One byte per cell, all set to 1, marks the whole map as seen.
    const all = new Uint8Array(w * h).fill(1);
    pen.drawImage(minimap({ ...state, heroes: [] }, this.editor.level, -1, all), left, top, w * scale, h * scale);
    pen.strokeStyle = '#ffffff';
    const { camera, canvas } = this;
    pen.strokeRect(
      left + (camera.x / T) * scale,
      top + (camera.y / T) * scale,
      Math.min(w, canvas.width / T) * scale,
      Math.min(h, canvas.height / T) * scale,
    );
  }

  /**
   * Allows for a canvas shown at another size than its pixel size. The result is not limited to
   * the map, so the caller has to check that the cell is inside.
   */
  cellOf(event: PointerEvent): Cell {
    const box = this.canvas.getBoundingClientRect();
    const at = (client: number, start: number, size: number, pixels: number) => ((client - start) * pixels) / size;
    return {
      c: Math.floor((at(event.clientX, box.left, box.width, this.canvas.width) + this.camera.x) / T),
      r: Math.floor((at(event.clientY, box.top, box.height, this.canvas.height) + this.camera.y) / T),
    };
  }
}
