/*
 * Paints two square canvases for a car body: a white picture carrying the artwork, and a mask
 * whose channels say where the second colour and the artwork go. A livery name picks a shape
 * painter, which fills red areas of the mask, and perhaps a decal painter, which draws on a
 * separate transparent layer. That layer is copied to the picture, then turned green and added to
 * the mask. Both kinds of painter work through Skin, which turns places on the body into canvas
 * pixels by way of the layout.
 */
import { SKIN, type SkinLayout } from '../cars/skin-layout.ts';
import { canvas, type Pen, penOf } from './tex.ts';

/** Ground, letters, and two lines; nobody has ever bought anything there. */
export const SPONSORS: Readonly<Record<string, readonly [back: string, front: string, first: string, second: string]>> =
  {
    reveli: ['#1d3c8c', '#f6d23a', 'REVELIS', 'SMĒRVIELAS'],
    dzirkstele: ['#c42a1c', '#ffffff', 'DZIRKSTELE', 'SVECES'],
    kaija: ['#f4f2ea', '#1a6a8a', 'KAIJA', 'ŠPROTES'],
    vilnis: ['#0e5a4a', '#e8f0e0', 'RADIO VILNIS', '104,9'],
    tilts: ['#20242a', '#f08a1a', 'TILTS', 'RIEPAS'],
    rasa: ['#d8e8f4', '#a01e50', 'RASA', 'LIMONĀDE'],
  };

/**
 * Sets font, alignment and colours on the pen without restoring them, so callers who care must
 * save the pen first, as Skin.at does. Text wider than maxW is squeezed by the canvas.
 */
export function label(
  pen: Pen,
  text: string,
  cx: number,
  cy: number,
  size: number,
  style: string,
  fill: string,
  maxW: number,
  edge?: string,
): void {
  pen.font = `${style} ${size}px Arial`;
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  if (edge) {
    pen.strokeStyle = edge;
    // The outline is stroked before the fill, which then hides its inner half. At size 30 the line
    // is 4.8 wide and about 2.4 of it shows.
    pen.lineWidth = size * 0.16;
    pen.lineJoin = 'round';
    pen.strokeText(text, cx, cy, maxW);
  }
  pen.fillStyle = fill;
  pen.fillText(text, cx, cy, maxW);
}

/**
 * Draws a sign centred on the origin, so the pen has to be moved into place beforehand. The key
 * must exist in SPONSORS, or the unpacking throws. Both colours pass through colourOf, which lets
 * a caller alter them.
 */
export function sponsor(pen: Pen, colourOf: (colour: string) => string, key: string, w: number, h: number): void {
  const [back, front, first, second] = SPONSORS[key]!;
  const small = Math.min(w, h);
  pen.beginPath();
  pen.roundRect(-w / 2, -h / 2, w, h, small * 0.2);
  pen.fillStyle = colourOf(back);
  pen.fill();
  pen.beginPath();
  // The border sits 1.5 units inside the edge: a 54 by 21 sign gets a 51 by 18 line. Signs must
  // therefore be larger than 3 each way.
  pen.roundRect(-(w - 3) / 2, -(h - 3) / 2, w - 3, h - 3, small * 0.16);
  pen.strokeStyle = colourOf(front);
  pen.lineWidth = Math.max(0.6, h * 0.04);
  pen.stroke();
  label(pen, first, 0, -h * 0.17, h * 0.34, 'bold italic', colourOf(front), w * 0.86);
  label(pen, second, 0, h * 0.24, h * 0.27, 'bold', colourOf(front), w * 0.8);
}

/**
 * The pair of numbers changes meaning with the side. On L and R it is share of length, then
 * height; on T share of length, then distance across from the middle; on F and B distance across,
 * then height.
 */
type Side = 'L' | 'R' | 'T' | 'F' | 'B';
/** One side of the body at a time, in shares of its length and metres. */
class Skin {
  readonly pen: Pen;
  readonly layout: SkinLayout;
  constructor(pen: Pen, layout: SkinLayout) {
    this.pen = pen;
    this.layout = layout;
  }
  /**
   * Every corner goes through the layout on its own, then the polygon is filled with whatever fill
   * style the pen holds. The colour has to be set before the call.
   */
  area(side: Side, points: readonly (readonly [number, number])[]): void {
    const { pen, layout } = this;
    pen.beginPath();
    for (const [p, q] of points) pen.lineTo(...layout.skinPx(side, p, q));
    pen.closePath();
    pen.fill();
  }
  rect(side: Side, p0: number, q0: number, p1: number, q1: number): void {
    this.area(side, [
      [p0, q0],
      [p1, q0],
      [p1, q1],
      [p0, q1],
    ]);
  }
  /** Draws in centimetres round a point of the body. */
  at(side: Side, p: number, q: number, draw: (pen: Pen) => void): void {
    // The saved state undoes both the transform and any font or colour that draw sets, so one
    // decal cannot affect the next.
    this.pen.save();
    this.pen.transform(...this.layout.skinFrame(side, p, q));
    draw(this.pen);
    this.pen.restore();
  }
}

/** Below the belt, all round. */
function band(skin: Skin): void {
  const { yLo } = skin.layout;
  const { sh } = skin.layout.lines;
  // The upper edge follows the lower of two limits, so it stays under the belt and also dips where
  // the body top drops, as over a sloping end.
  const belt = (f: number) => Math.min(sh.belt - 0.14, skin.layout.lines.top(f) - 0.12);
  // 21 samples from 0 to 1 in steps of 0.05; index 10 gives the edge at mid-length.
  const edge = Array.from({ length: 21 }, (_, at): [number, number] => [at / 20, belt(at / 20)]);
  for (const side of ['L', 'R'] as const) skin.area(side, [[0, yLo - 0.1], ...edge, [1, yLo - 0.1]]);
  skin.rect('F', -1.5, yLo - 0.1, 1.5, sh.nose - 0.12);
  skin.rect('B', -1.5, yLo - 0.1, 1.5, sh.tail[1] - 0.12);
}

/** Where the second colour goes. */
const second: Readonly<Record<string, (skin: Skin) => void>> = {
  none: () => {},
  band,
  twotone: (skin) => {
    const { yLo, lines } = skin.layout;
    // The split lies 46 percent of the way up: with yLo 0.2 and belt 0.9 it is at 0.522.
    for (const side of ['L', 'R'] as const) skin.rect(side, 0, yLo - 0.1, 1, yLo + (lines.sh.belt - yLo) * 0.46);
    skin.rect('F', -1.5, yLo - 0.1, 1.5, yLo + 0.3);
    skin.rect('B', -1.5, yLo - 0.1, 1.5, yLo + 0.3);
  },
  roof: (skin) => skin.rect('T', skin.layout.lines.sh.wt - 0.03, -2, skin.layout.lines.sh.rt + 0.04, 2),
  stripes: (skin) => {
    // Each stripe is 0.26 wide, covering 0.13 to 0.39 on either side of the middle. Top, front and
    // back take the same offsets so that the stripes carry on from one side to the next.
    for (const x of [-0.26, 0.26]) {
      skin.rect('T', 0, x - 0.13, 1, x + 0.13);
      skin.rect('F', x - 0.13, 0, x + 0.13, 2);
      skin.rect('B', x - 0.13, 0, x + 0.13, 2);
    }
  },
  rally: (skin) => {
    const { sh } = skin.layout.lines;
    // The leading edge leans from 0.45 at the bottom to 0.62 at height 2, and everything behind it
    // is filled.
    for (const side of ['L', 'R'] as const)
      skin.area(side, [
        [0.45, sh.gc],
        [0.62, 2],
        [1, 2],
        [1, sh.gc],
      ]);
    skin.rect('T', sh.rb - 0.02, -2, 1, 2);
  },
  number: (skin) => {
    const { sh } = skin.layout.lines;
    // Both edges lean by 0.14 of the length, which keeps the slash 0.08 wide all the way up.
    for (const side of ['L', 'R'] as const)
      skin.area(side, [
        [0.2, sh.gc],
        [0.34, 2],
        [0.42, 2],
        [0.28, sh.gc],
      ]);
    skin.rect('T', 0.02, -0.12, 0.3, 0.12);
  },
  flames: (skin) => {
    const { sh } = skin.layout.lines;
    const middle = sh.gc + (sh.belt - sh.gc) * 0.55;
    for (const side of ['L', 'R'] as const) {
      // One tongue starts at the end where the share is 0 and points at `to`; high lifts or lowers
      // it about the middle line. The three overlap, and since the fill is solid red they merge
      // into one shape.
      const tongue = (from: number, to: number, high: number) =>
        skin.area(side, [
          [0, middle + high * 0.5],
          [from, middle + high],
          [to, middle + high * 0.4],
          [from * 0.8, middle - high * 0.2],
          [0, middle - 0.2],
        ]);
      tongue(0.2, 0.46, 0.2);
      tongue(0.26, 0.62, 0.06);
      tongue(0.16, 0.4, -0.1);
    }
    for (const x of [-0.4, 0, 0.4])
      skin.area('T', [
        [0, x - 0.2],
        [0.24, x],
        [0, x + 0.2],
      ]);
  },
  checker: (skin) => {
    const { sh } = skin.layout.lines;
    const size = 0.14;
    // Columns count from the far end, share 1, forwards over about 42 percent of the length.
    // Squares are 0.14 each way, so the width is divided by the length to make a share. With a
    // length of 4.2, column 0 spans about 0.967 to 1.
    for (const side of ['L', 'R'] as const)
      for (let k = 0; k * size < sh.len * 0.42; k++)
        for (let row = 0; row < 6; row++) {
          if ((k + row) % 2) continue;
          const p = 1 - ((k + 1) * size) / sh.len;
          skin.rect(side, p, sh.gc + row * size, p + size / sh.len, sh.gc + (row + 1) * size);
        }
    skin.rect('T', sh.rb, -2, 1, 2);
  },
  /** A belt of signs that grandmothers can read. */
  folk: (skin) => {
    const { sh } = skin.layout.lines;
    const y = sh.gc + (sh.belt - sh.gc) * 0.62;
    const unit = 0.035;
    // Each string is one upright column of seven cells, and the ten columns repeat along the body:
    // column 12 uses the third string.
    const signs = [
      '1000001',
      '0101010',
      '0010100',
      '0101010',
      '1000001',
      '0011100',
      '0100010',
      '1001001',
      '0100010',
      '0011100',
    ];
    for (const side of ['L', 'R'] as const) {
      skin.rect(side, 0, y + unit * 4.4, 1, y + unit * 5);
      skin.rect(side, 0, y - unit * 5, 1, y - unit * 4.4);
      // Row 3 is centred on y, so the pattern reaches 3.5 units either way and clears the border
      // lines, which begin at 4.4. The last column may run slightly past 1 when the length is no
      // multiple of the unit.
      for (let k = 0; k * unit < sh.len; k++)
        for (const [row, cell] of [...signs[k % signs.length]!].entries())
          if (cell === '1')
            skin.rect(
              side,
              (k * unit) / sh.len,
              y + (row - 3.5) * unit,
              ((k + 1) * unit) / sh.len,
              y + (row - 2.5) * unit,
            );
    }
  },
  festival: (skin) => {
    const { sh } = skin.layout.lines;
    for (const side of ['L', 'R'] as const)
      skin.area(side, [
        [0, sh.gc + 0.1],
        [0.5, sh.gc + (sh.belt - sh.gc) * 0.4],
        [1, sh.belt],
        [1, sh.gc],
        [0, sh.gc],
      ]);
    skin.rect('T', sh.wt - 0.02, -0.3, sh.rt + 0.02, 0.3);
  },
  taxi: (skin) => {
    const { sh } = skin.layout.lines;
    for (const side of ['L', 'R'] as const)
      for (let k = 0; k < 26; k++)
        skin.rect(
          side,
          0.16 + k * 0.026,
          sh.belt - 0.28 - (k % 2) * 0.07,
          0.186 + k * 0.026,
          sh.belt - 0.21 - (k % 2) * 0.07,
        );
  },
};
/**
 * One drawing serves both sides and the top: a disc of radius 25 with the number held to a width
 * of 44, inside the 50 of the disc.
 */
const plate = (skin: Skin, number: string, back: string, ink: string) => {
  const { sh } = skin.layout.lines;
  const y = (sh.gc + sh.belt) / 2 + 0.03;
  const draw = (pen: Pen) => {
    pen.fillStyle = back;
    pen.beginPath();
    pen.arc(0, 0, 25, 0, 7);
    pen.fill();
    label(pen, number, 0, 2, 33, '900 italic', ink, 44);
  };
  for (const side of ['L', 'R'] as const) skin.at(side, 0.53, y, draw);
  skin.at('T', 0.14, 0, draw);
};
/**
 * Artwork in its own colours, keyed by the same names as the second-colour shapes. A livery with
 * no entry here simply gets no drawing.
 */
const decals: Readonly<Record<string, (skin: Skin) => void>> = {
  number: (skin) => plate(skin, '66', '#f4f2ea', '#16181a'),
  flames: (skin) => plate(skin, '8', '#16181a', '#ffb020'),
  checker: (skin) => {
    const { sh } = skin.layout.lines;
    // The colour function passes colours through unchanged, so the sign keeps its listed ones.
    for (const side of ['L', 'R'] as const)
      skin.at(side, 0.33, (sh.gc + sh.belt) / 2, (pen) => sponsor(pen, (colour) => colour, 'reveli', 54, 21));
  },
  festival: (skin) => {
    const { sh } = skin.layout.lines;
    const y = sh.gc + (sh.belt - sh.gc) * 0.68;
    for (const side of ['L', 'R'] as const)
      skin.at(side, 0.46, y, (pen) => label(pen, 'APEXIA', 0, 0, 30, '900 italic', '#f4f2ea', 190, '#16181a'));
    skin.at('T', 0.14, 0, (pen) => label(pen, 'RĪGA 2001', 0, 0, 20, '900 italic', '#f4f2ea', 110, '#16181a'));
  },
  rally: (skin) => {
    const { sh } = skin.layout.lines;
    const y = (sh.gc + sh.belt) / 2 + 0.03;
    for (const side of ['L', 'R'] as const) {
      skin.at(side, 0.52, y, (pen) => {
        pen.fillStyle = '#fff';
        pen.beginPath();
        pen.arc(0, 0, 24, 0, 7);
        pen.fill();
        label(pen, '27', 0, 2, 34, '900 italic', '#111', 44);
      });
      skin.at(side, 0.9, y + 0.06, (pen) => sponsor(pen, (colour) => colour, 'tilts', 52, 20));
      skin.at(side, 0.33, y, (pen) => sponsor(pen, (colour) => colour, 'vilnis', 46, 18));
    }
    skin.at('T', 0.16, 0, (pen) => sponsor(pen, (colour) => colour, 'dzirkstele', 80, 30));
  },
  taxi: (skin) => {
    for (const side of ['L', 'R'] as const)
      skin.at(side, 0.5, skin.layout.lines.sh.gc + 0.28, (pen) =>
        label(pen, 'TAKSOMETRS', 0, 0, 15, '900', '#111', 120),
      );
  },
};
/**
 * The list comes from the second-colour shapes alone, so a new livery needs an entry there even if
 * it has only decals.
 */
export const LIVERIES = Object.keys(second);

/** What is drawn on a body, and a mask: red takes the second colour, green shows the drawing. */
export function carSkin(layout: SkinLayout, livery: string): { tex: HTMLCanvasElement; mask: HTMLCanvasElement } {
  const picture = () => {
    const own = canvas(SKIN, SKIN);
    return { own, pen: penOf(own) };
  };
  const [tex, mask] = [picture(), picture()];
  tex.pen.fillStyle = '#fff';
  tex.pen.fillRect(0, 0, SKIN, SKIN);
  mask.pen.fillStyle = '#000';
  mask.pen.fillRect(0, 0, SKIN, SKIN);
  // Red is set once here, and the shape painters count on it because they set no fill of their
  // own.
  mask.pen.fillStyle = '#f00';
  // An unknown livery falls back to none, leaving the mask black.
  (second[livery] ?? second.none!)(new Skin(mask.pen, layout));
  const drawn = decals[livery];
  if (drawn) {
    // The separate layer starts transparent, so its alpha records just where the artwork is.
    // Drawing straight onto the white picture would lose that.
    const layer = picture();
    drawn(new Skin(layer.pen, layout));
    // The copy must happen before the layer is recoloured below, or the picture would receive
    // green shapes.
    tex.pen.drawImage(layer.own, 0, 0);
    // Its outline alone, in green.
    layer.pen.globalCompositeOperation = 'source-in';
    // With source-in the fill keeps the alpha already there, soft edges included, and replaces
    // only the colour.
    layer.pen.fillStyle = '#0f0';
    layer.pen.fillRect(0, 0, SKIN, SKIN);
    // Adding keeps both channels: red #f00 under green #0f0 becomes #ff0, so a decal over the
    // second colour does not erase it.
    mask.pen.globalCompositeOperation = 'lighter';
    mask.pen.drawImage(layer.own, 0, 0);
  }
  return { tex: tex.own, mask: mask.own };
}
