/*
 * Paints four rows of shop fronts, doors and gateways into a picture 512 pixels square and returns
 * the rectangles of their glass. paintGroundFloors lays the wall, spreads the units of each row
 * over 16 m and hands every one a Unit, which turns metres into pixels and offers the building
 * parts. The recipes in UNITS call these parts from back to front, since later paint covers
 * earlier. All units of a call share one pen and one glass list, so a recipe that clips must
 * restore the pen.
 */
import type { Pen } from './tex.ts';
import type { Palette } from './windows.ts';

/** Ground floors are painted in metres, from the pavement up. */
export const PPM = 32;
const moulding = 0.1;

type Shape = (pen: Pen) => void;
/**
 * In pixels of the whole picture, with y downwards, unlike the metres used by the recipes.
 */
type Glass = [x: number, y: number, width: number, height: number];

/** One bay of a ground floor: x runs from its left edge, y up from the pavement. */
export class Unit {
  readonly W: number;
  readonly pen: Pen;
  readonly palette: Required<Palette>;
  readonly glass: Glass[];
  private readonly left: number;
  private readonly base: number;

  constructor(pen: Pen, palette: Required<Palette>, glass: Glass[], left: number, base: number, width: number) {
    Object.assign(this, { pen, palette, glass });
    this.pen = pen;
    this.palette = palette;
    this.glass = glass;
    this.left = left;
    this.base = base;
    this.W = width;
  }

  /**
   * X and Y are the one place where metres become pixels. They read left and base when called, so
   * it does not matter that these are set later, in the constructor.
   */
  X = (m: number): number => this.left + m * PPM;
  Y = (m: number): number => this.base - m * PPM;

  /**
   * Takes the lower left and upper right corner in metres. The canvas wants the upper edge, hence
   * Y(y1): with base 128, a height from 0 to 0.5 starts at pixel 112 and is 16 high.
   */
  rect(x0: number, y0: number, x1: number, y1: number, colour: string): void {
    this.pen.fillStyle = colour;
    this.pen.fillRect(this.X(x0), this.Y(y1), (x1 - x0) * PPM, (y1 - y0) * PPM);
  }
  plinth(x0: number, x1: number): void {
    this.rect(x0, 0, x1, 0.5, this.palette.stone);
    this.rect(x0, 0.5, x1, 0.56, this.palette.shade);
  }

  // ── Shapes ──

  arch(x0: number, x1: number, y0: number, y1: number, rise: number): Shape {
    // A shape only lays a path and paints nothing, so the same one can be filled, stroked or used
    // for clipping. Each starts with beginPath and drops the path before it.
    return (pen) => {
      pen.beginPath();
      pen.moveTo(this.X(x0), this.Y(y0));
      pen.lineTo(this.X(x0), this.Y(y1));
      // The curve reaches half the height of its control point, which is why the rise is doubled.
      // With y1 = 3 and rise = 0.38 the control point lies at 3.76 and the crown at 3.38.
      pen.quadraticCurveTo(this.X((x0 + x1) / 2), this.Y(y1 + 2 * rise), this.X(x1), this.Y(y1));
      pen.lineTo(this.X(x1), this.Y(y0));
      pen.closePath();
    };
  }
  round(x0: number, x1: number, y0: number, y1: number, r: number): Shape {
    return (pen) => {
      pen.beginPath();
      // The radii go clockwise from the upper left, so only the two upper corners are rounded and
      // the foot stays square.
      pen.roundRect(this.X(x0), this.Y(y1), (x1 - x0) * PPM, (y1 - y0) * PPM, [r * PPM, r * PPM, 0, 0]);
    };
  }
  box(x0: number, y0: number, x1: number, y1: number): Shape {
    return this.round(x0, x1, y0, y1, 0);
  }
  fill(shape: Shape, colour: string): void {
    shape(this.pen);
    this.pen.fillStyle = colour;
    this.pen.fill();
  }
  /**
   * The stroke is 3.2 pixels wide and centred on the outline. The fill that follows covers its
   * inner half, leaving a shadow line of about 1.6 pixels outside.
   */
  framed(shape: Shape, colour: string): void {
    const { pen, palette } = this;
    shape(pen);
    pen.lineWidth = moulding * PPM;
    pen.strokeStyle = palette.shade;
    pen.stroke();
    this.fill(shape, colour);
  }
  glassIn(shape: Shape): void {
    this.fill(shape, '#33465a');
    // What is noted is the whole bay up to 4 m, not the outline of the shape. In a bay of 3.5 m
    // that is 112 by 128 pixels.
    this.glass.push([this.X(0), this.Y(4), this.W * PPM, 4 * PPM]);
  }

  // ── What is in them ──

  pane(x0: number, y0: number, x1: number, y1: number, colour: string, columns = 1, rows = 1): void {
    const { pen } = this;
    this.rect(x0, y0, x1, y1, colour);
    // The colour laid first stays visible as a frame 5 cm wide. A pane must therefore be more than
    // 0.1 m wide and high, or nothing is left for the glass.
    const [x, y, w, h] = [this.X(x0 + 0.05), this.Y(y1 - 0.05), (x1 - x0 - 0.1) * PPM, (y1 - y0 - 0.1) * PPM];
    const glass = pen.createLinearGradient(x, y, x + w, y + h);
    for (const [at, own] of [
      [0, '#60788c'],
      [0.5, '#2e4050'],
      [1, '#22303e'],
    ] as const)
      glass.addColorStop(at, own);
    pen.fillStyle = glass;
    pen.fillRect(x, y, w, h);
    this.glass.push([x, y, w, h]);
    pen.fillStyle = colour;
    // columns and rows count the fields, not the bars: 2 gives one bar in the middle, and 1 gives
    // none. Each bar is centred on its dividing line.
    for (let k = 1; k < columns; k++) pen.fillRect(x + (w * k) / columns - 0.8, y, 1.6, h);
    for (let k = 1; k < rows; k++) pen.fillRect(x, y + (h * k) / rows - 0.8, w, 1.6);
  }
  /**
   * glazing is the height of the glazed part in metres, measured down from the top; 0 means a
   * closed door with a second panel in its place. leaves divides the width evenly and must be at
   * least 1.
   */
  door(x0: number, y0: number, x1: number, y1: number, colour: string, leaves: number, glazing: number): void {
    this.rect(x0, y0, x1, y1, colour);
    const wide = (x1 - x0) / leaves;
    for (let leaf = 0; leaf < leaves; leaf++) {
      const [a, b] = [x0 + leaf * wide, x0 + (leaf + 1) * wide];
      if (glazing) this.pane(a + 0.08, y1 - glazing, b - 0.08, y1 - 0.08, colour);
      else this.panel(a + 0.1, y0 + 1.2, b - 0.1, y1 - 0.14);
      // The lower panel ends 0.1 below the glazed part. A door from 0.02 to 2.36 with glazing 1.3
      // has glass from 1.06 to 2.28 and a panel from 0.16 to 0.96.
      this.panel(a + 0.1, y0 + 0.14, b - 0.1, y0 + (glazing ? y1 - y0 - glazing - 0.1 : 1.06));
      this.rect(a - 0.012, y0, a + 0.012, y1, 'rgba(0,0,0,0.4)');
    }
    this.rect(x1 - 0.18, y0 + 1, x1 - 0.12, y0 + 1.1, '#c8b070');
  }
  panel(x0: number, y0: number, x1: number, y1: number): void {
    this.rect(x0, y0, x1, y1, 'rgba(0,0,0,0.22)');
    // The light layer leaves 3 cm free at the left and at the top. These edges stay darker, which
    // makes the panel look sunk in.
    this.rect(x0 + 0.03, y0, x1, y1 - 0.03, 'rgba(255,255,255,0.1)');
  }
  keystone(x: number, y: number): void {
    const { pen, palette } = this;
    pen.fillStyle = palette.trim;
    pen.beginPath();
    // Wider above than below: 0.32 against 0.2 m. The given point lies inside the stone, 0.14
    // below its top, and the recipes put it at or near the crown of the opening.
    for (const [dx, dy] of [
      [-0.16, 0.14],
      [0.16, 0.14],
      [0.1, -0.26],
      [-0.1, -0.26],
    ] as const)
      pen.lineTo(this.X(x + dx), this.Y(y + dy));
    pen.fill();
  }
  bars(x0: number, x1: number, step: number, y0: number, y1: number, width: number): void {
    // x1 is the left edge of the last bar, not the end of the grille. The small allowance keeps
    // that bar when repeated adding lands just above x1: 0.6 to 1.35 by 0.15 should give six bars.
    for (let x = x0; x <= x1 + 1e-6; x += step) this.rect(x, y0, x + width, y1, this.palette.iron);
  }
  sign(x: number, y: number, text: string, colour: string, width: number): void {
    const { pen } = this;
    pen.font = '900 10px Arial';
    pen.textAlign = 'center';
    pen.textBaseline = 'middle';
    pen.fillStyle = colour;
    // The last argument is the greatest width. A longer word is squeezed to fit and does not run
    // over the frame; 1.4 m allows 44.8 pixels.
    pen.fillText(text, this.X(x), this.Y(y), width * PPM);
  }
}

type Paint = (p: Unit, text: string) => void;
export interface UnitKind {
  W: number;
  paint: Paint;
}

/**
 * paintGroundFloors picks units by their place in these lists, so new ones belong at the end. W
 * must match the width the recipe draws for, since spacing is reckoned from it alone.
 */
export const UNITS: Readonly<Record<'hansa' | 'jugend', readonly UnitKind[]>> = {
  hansa: [
    {
      W: 3.5,
      paint: (p, text) => {
        const wood = '#2e4636';
        p.plinth(0, p.W);
        p.framed(p.arch(0.15, 3.35, 0, 3, 0.38), p.palette.trim);
        // The smaller arch lies inside the framed one and leaves a ring of trim 0.15 m wide.
        p.fill(p.arch(0.3, 3.2, 0, 2.9, 0.33), wood);
        p.glassIn(p.arch(0.45, 3.05, 2.82, 2.86, 0.26));
        // This bar covers the straight foot of the arched glass, which starts at 2.82, and parts
        // it from the window below.
        p.rect(0.3, 2.76, 3.2, 2.84, wood);
        for (const x of [1.1, 1.75, 2.4]) p.rect(x, 2.84, x + 0.05, 3.2, wood);
        p.rect(0.45, 0.1, 2, 0.55, '#24382a');
        p.panel(0.55, 0.16, 1.9, 0.48);
        p.pane(0.45, 0.6, 2, 2.7, wood, 2, 1);
        p.rect(0.45, 2.2, 2, 2.25, wood);
        p.door(2.15, 0.02, 3.05, 2.36, wood, 1, 1.3);
        p.pane(2.15, 2.44, 3.05, 2.72, wood, 2, 1);
        p.rect(2.1, 0, 3.1, 0.06, '#8a8478');
        p.keystone(1.75, 3.38);
        p.sign(1.22, 2.46, text, '#f0e0b0', 1.4);
      },
    },
    {
      W: 3.5,
      paint: (p) => {
        const wood = '#5a3622';
        p.plinth(0, p.W);
        for (const x of [0.3, 2.38]) {
          p.framed(p.box(x - 0.13, 0.62, x + 0.95, 2.92), p.palette.trim);
          p.pane(x, 0.74, x + 0.82, 2.8, wood, 2, 2);
          p.rect(x - 0.18, 0.6, x + 1, 0.7, p.palette.trim);
        }
        // The door frame comes after both windows, so where it meets their surrounds it lies on
        // top.
        p.framed(p.box(1.16, 0, 2.34, 2.96), p.palette.trim);
        p.door(1.3, 0.02, 2.2, 2.4, wood, 2, 0);
        p.pane(1.3, 2.5, 2.2, 2.84, wood, 3, 1);
        p.rect(1.06, 2.96, 2.44, 3.05, p.palette.trim);
        p.rect(1.25, 0, 2.25, 0.06, '#8a8478');
      },
    },
    {
      W: 3.5,
      paint: (p, text) => {
        const wood = '#6a2418';
        p.plinth(0, p.W);
        p.framed(p.box(0.18, 0, 3.32, 2.96), p.palette.trim);
        p.rect(0.28, 0, 3.22, 2.86, wood);
        p.rect(0.4, 0.08, 2.25, 0.5, '#4a180e');
        p.panel(0.5, 0.14, 2.15, 0.44);
        p.pane(0.4, 0.56, 2.25, 2.44, wood, 3, 1);
        p.door(2.42, 0.02, 3.1, 2.42, wood, 1, 0.9);
        p.pane(2.42, 2.5, 3.1, 2.74, wood);
        p.sign(1.3, 2.62, text, '#f4d890', 1.7);
      },
    },
    {
      W: 2.25,
      paint: (p) => {
        p.plinth(0, p.W);
        p.framed(p.arch(0.5, 1.75, 0, 2.5, 0.3), p.palette.trim);
        p.door(0.62, 0.02, 1.63, 2.3, '#3a4a5a', 1, 0);
        p.pane(0.62, 2.36, 1.63, 2.6, '#3a4a5a', 2, 1);
        p.rect(0.5, 0, 1.75, 0.08, '#8a8478');
      },
    },
    {
      W: 2,
      paint: (p) => {
        p.plinth(0, p.W);
        p.framed(p.box(0.42, 0.98, 1.58, 2.98), p.palette.trim);
        p.pane(0.52, 1.08, 1.48, 2.88, '#f4f2ea', 2, 2);
        p.bars(0.6, 1.35, 0.15, 1.08, 2.1, 0.03);
        p.rect(0.52, 2.06, 1.48, 2.1, p.palette.iron);
        p.rect(0.34, 0.92, 1.66, 1, p.palette.trim);
        p.rect(0.36, 2.98, 1.64, 3.1, p.palette.trim);
        p.rect(0.36, 2.94, 1.64, 2.98, p.palette.shade);
      },
    },
    {
      W: 3.25,
      paint: (p) => {
        const wood = '#5a3a22';
        p.plinth(0, 0.25);
        p.plinth(3, p.W);
        p.framed(p.arch(0.2, 3.05, 0, 2.7, 0.6), p.palette.trim);
        // One path serves twice: it is filled as the gate, then laid again as the clip, because
        // filling each strip and restoring the pen says nothing about which path is current.
        const inner = p.arch(0.38, 2.87, 0, 2.62, 0.52);
        p.fill(inner, wood);
        p.pen.save();
        inner(p.pen);
        p.pen.clip();
        // The planks are drawn straight up to 3.4 m, higher than the arch, and the clip trims them
        // to its curve.
        for (let x = 0.38; x < 2.87; x += 0.18) p.rect(x, 0, x + 0.025, 3.4, 'rgba(0,0,0,0.25)');
        for (const y of [0.5, 1.5, 2.35]) p.rect(0.38, y, 2.87, y + 0.07, '#2a1c12');
        p.pen.restore();
        p.rect(1.6, 0, 1.65, 3.2, 'rgba(0,0,0,0.5)');
        p.pen.strokeStyle = 'rgba(0,0,0,0.55)';
        p.pen.lineWidth = 2;
        // A smaller door is only outlined in the gate, 0.82 m wide and from 0.05 to 2 m high.
        p.pen.strokeRect(p.X(0.62), p.Y(2), 0.82 * PPM, 1.95 * PPM);
        for (const x of [0.38, 2.73]) p.rect(x, 0, x + 0.14, 0.55, p.palette.stone);
        p.keystone(1.625, 3.32);
      },
    },
  ],
  jugend: [
    {
      W: 4,
      paint: (p, text) => {
        const wood = '#2a2c2a';
        p.plinth(0, p.W);
        p.framed(p.round(0.15, 3.85, 0, 3.16, 0.45), p.palette.trim);
        p.fill(p.round(0.28, 3.72, 0, 3.04, 0.36), wood);
        p.rect(0.42, 0.08, 2.55, 0.5, '#3a3c38');
        // Eight small tiles, from 0.5 to 2.25. The limit 2.26 lies just above the last one, so it
        // is still drawn.
        for (let x = 0.5; x <= 2.26; x += 0.25) p.rect(x, 0.18, x + 0.18, 0.42, '#5a7a8a');
        p.pane(0.42, 0.56, 2.55, 2.6, wood, 2, 1);
        p.pane(0.42, 2.68, 2.55, 2.94, wood, 8, 1);
        p.door(2.72, 0.02, 3.58, 2.6, wood, 1, 1.2);
        p.pane(2.72, 2.68, 3.58, 2.94, wood, 3, 1);
        p.pen.fillStyle = p.palette.trim;
        p.pen.beginPath();
        p.pen.arc(p.X(2), p.Y(3.06), 0.1 * PPM, 0, 7);
        p.pen.fill();
        p.sign(1.5, 2.42, text, '#e8d8a0', 2);
      },
    },
    {
      W: 4,
      paint: (p, text) => {
        const wood = '#3a2a1e';
        p.plinth(0, p.W);
        p.framed(p.round(0.15, 3.85, 0, 3.24, 0.4), p.palette.trim);
        p.fill(p.round(0.28, 3.72, 0, 3.12, 0.32), wood);
        for (const x of [0.4, 2.5]) {
          p.rect(x, 0.08, x + 1.1, 0.5, '#2a1e14');
          p.panel(x + 0.08, 0.14, x + 1.02, 0.44);
          p.pane(x, 0.54, x + 1.1, 2.76, wood, 2, 1);
        }
        // The darkened strip is 0.11 m wider than the door on each side, so the door seems to
        // stand back between the windows.
        p.rect(1.55, 0, 2.45, 2.8, 'rgba(0,0,0,0.45)');
        p.door(1.66, 0.02, 2.34, 2.56, '#2e2016', 1, 1.1);
        p.pane(0.4, 2.86, 3.6, 3.04, wood, 12, 1);
        p.sign(2, 2.68, text, '#e0c890', 0.84);
      },
    },
    {
      W: 4,
      paint: (p, text) => {
        const wood = '#1e3a32';
        p.plinth(0, p.W);
        p.framed(p.round(0.15, 3.85, 0, 3.04, 0.5), p.palette.trim);
        p.fill(p.round(0.28, 3.72, 0, 2.94, 0.42), wood);
        p.rect(0.42, 0.08, 2.6, 0.5, '#14281f');
        p.panel(0.5, 0.14, 2.52, 0.44);
        p.pane(0.42, 0.56, 2.6, 2.5, wood, 4, 2);
        p.door(2.8, 0.02, 3.6, 2.5, wood, 1, 0.9);
        p.pane(2.8, 2.56, 3.6, 2.8, wood, 2, 1);
        p.sign(1.5, 2.66, text, '#f0e8c0', 2);
      },
    },
    {
      W: 2.25,
      paint: (p) => {
        p.plinth(0, p.W);
        p.framed(p.round(0.4, 1.85, 0, 3.1, 0.6), p.palette.trim);
        p.door(0.56, 0.04, 1.69, 2.4, '#4a2c1a', 2, 0.8);
        p.pane(0.56, 2.46, 1.69, 2.84, '#4a2c1a', 3, 1);
        p.keystone(1.125, 3.16);
      },
    },
    {
      W: 2.25,
      paint: (p) => {
        p.plinth(0, p.W);
        p.framed(p.box(0.45, 0.98, 1.8, 3.26), p.palette.trim);
        for (const x of [0.31, 1.8]) p.rect(x, 3, x + 0.14, 3.26, p.palette.trim);
        p.pane(0.55, 1.1, 1.7, 3.12, '#f4f2ea', 2, 1);
        // The crossbar at 2.5 divides the pane. The two short uprights stand only above it, while
        // the pane's own middle bar runs the full height.
        p.rect(0.55, 2.5, 1.7, 2.54, '#f4f2ea');
        for (const x of [0.94, 1.31]) p.rect(x, 2.54, x + 0.03, 3.12, '#f4f2ea');
        p.bars(0.68, 1.48, 0.16, 1.1, 2.2, 0.03);
        p.rect(0.36, 0.92, 1.89, 1, p.palette.trim);
        p.keystone(1.125, 3.34);
      },
    },
    {
      W: 3.75,
      paint: (p) => {
        p.framed(p.arch(0.2, 3.55, 0, 2.95, 0.65), p.palette.trim);
        // An open passage without plinth or pane, so it adds nothing to the glass list.
        const inner = p.arch(0.4, 3.35, 0, 2.85, 0.55);
        const dark = p.pen.createLinearGradient(0, p.Y(3.4), 0, p.Y(0));
        for (const [at, colour] of [
          [0, '#121416'],
          [0.7, '#2a2c2a'],
          [1, '#4a4a44'],
        ] as const)
          dark.addColorStop(at, colour);
        // From here to restore, the darkness, the light patch and the iron gate are cut to the
        // inner arch. The keystone comes after restore because it reaches above that arch.
        p.pen.save();
        inner(p.pen);
        p.pen.clip();
        p.pen.fillStyle = dark;
        p.pen.fillRect(p.X(0), p.Y(4), p.W * PPM, 4 * PPM);
        p.rect(1.3, 0, 2.45, 2, 'rgba(170,180,150,0.32)');
        p.bars(0.46, 3.35, 0.13, 0, 3.5, 0.04);
        for (const y of [0.25, 1.1, 2.3]) p.rect(0.4, y, 3.35, y + 0.06, p.palette.iron);
        p.pen.strokeStyle = p.palette.iron;
        p.pen.lineWidth = 2;
        // Six half rings, 0.49 m apart and 0.22 in radius, stand on the upper rail; their centres
        // run from 0.65 to 3.1.
        for (let k = 0; k < 6; k++) {
          p.pen.beginPath();
          p.pen.arc(p.X(0.65 + 0.49 * k), p.Y(2.36), 0.22 * PPM, Math.PI, 0);
          p.pen.stroke();
        }
        p.rect(1.86, 0, 1.89, 3.4, p.palette.iron);
        p.pen.restore();
        p.keystone(1.875, 3.6);
      },
    },
  ],
};

/** Trades and names, as they stand over the windows. */
const shops = [
  'MAIZE',
  'ZIEDI',
  'KAFEJNĪCA',
  'GRĀMATAS',
  'PULKSTEŅI',
  'AUDUMI',
  'TĒJA',
  'FOTO',
  'CEPURES',
  'ATSLĒGAS',
  'ZIVIS',
  'APAVI',
  'MĒBELES',
  'ANTIKVARIĀTS',
  'POGAS',
  'LAMPAS',
];

/** Four fronts of 16 m, one above the other in one picture of 512 lines. */
export function paintGroundFloors(
  pen: Pen,
  style: 'hansa' | 'jugend',
  palette: Required<Palette>,
  wall: (pen: Pen) => void,
): Glass[] {
  // Each row lists units by their place in UNITS, from left to right, and stands for one front.
  const orders =
    style === 'hansa'
      ? [
          [0, 4, 1, 4, 2, 4],
          [2, 3, 4, 0, 3, 3],
          [5, 4, 1, 4, 4, 5],
          [0, 2, 4, 1, 0],
        ]
      : [
          [0, 4, 3, 1, 0],
          [2, 4, 4, 5, 1],
          [5, 4, 3, 0, 2],
          [1, 2, 4, 3, 4, 4],
        ];
  const glass: Glass[] = [];
  wall(pen);
  orders.forEach((order, row) => {
    const base = (row + 1) * 128;
    const kinds = order.map((at) => UNITS[style][at]!);
    // Can be below zero: the last jugend row adds up to 17 m, so spare is -1. Each of its six
    // units then moves about 0.17 m closer to the one before, and the first starts 0.08 m left of
    // the edge. A positive rest becomes even gaps, with half a gap at both ends.
    const spare = 16 - kinds.reduce((sum, { W }) => sum + W, 0);
    let x = spare / kinds.length / 2;
    pen.save();
    pen.beginPath();
    pen.rect(0, base - 128, 512, 128);
    // Keeps a row from painting into its neighbours or past the edge. The matching restore is
    // needed, as clips would otherwise add up and leave nothing visible in the next row.
    pen.clip();
    pen.fillStyle = palette.stone;
    // 16 pixels are 0.5 m, the height of plinth, so the stone also runs on through the gaps
    // between units.
    pen.fillRect(0, base - 16, 512, 16);
    kinds.forEach((kind, at) => {
      // The shop name goes to every unit, though doors and gateways ignore it. Steps of 3 through
      // 16 names do not repeat within a row of at most six: hansa row 1, unit 2 gives 5 + 6 = 11,
      // 'APAVI'.
      kind.paint(
        new Unit(pen, palette, glass, x * PPM, base, kind.W),
        shops[(row * 5 + at * 3 + (style === 'hansa' ? 0 : 7)) % shops.length]!,
      );
      x += kind.W + spare / kinds.length;
    });
    // The cornice and its shadow come after the units and so lie over whatever reaches that high.
    pen.fillStyle = palette.trim;
    pen.fillRect(0, base - 128, 512, 7);
    pen.fillStyle = palette.shade;
    pen.fillRect(0, base - 121, 512, 3);
    pen.restore();
  });
  return glass;
}
