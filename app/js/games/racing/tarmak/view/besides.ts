/*
 * Draws what stands along the strip: walls, crowds, posters, lamps, distance boards, the finish
 * gate and the trees behind it. The add methods do not paint at once; they put closures with a
 * position into one list, which draw sorts from far to near and then runs, so that near things
 * cover far ones. Sizes are given in feet and turned into pixels through the projection. The list
 * is not emptied afterwards, so an instance serves for a single picture, made for one eye
 * position.
 */
import { crowd } from './cars.ts';
import type { Look } from './skies.ts';
import { type Projection, spot, wall } from './strip.ts';

type Pen = CanvasRenderingContext2D;

const posters = ['ШИНЫ «КРУГ»', 'МАСЛО «ВЯЗКОЕ»', 'СВЕЧИ «ИСКРА-2»', 'ЧАЙ У ФИНИША', 'РЕМНИ «НАТЯГ»', 'РАДИО 103,7'];
/** What one reads behind the finish, while one still can. */
export const lastWords = [
  [1420, 'ПАРАШЮТ: СЕЙЧАС'],
  [1590, 'ТОРМОЗА: 2 ШТ.'],
  [1760, 'МЕТРОВ ОСТАЛОСЬ: МНОГО'],
  [1930, 'ТАЛОНЫ: НАПРАВО'],
  [2130, 'ДАЛЬШЕ ПОЛЕ'],
] as const;

/**
 * An upright rectangle in pixels: x and y are its upper left corner, s is the scale at its
 * distance, and ground is the height on the screen where its posts meet the earth.
 */
interface Billboard {
  x: number;
  y: number;
  w: number;
  h: number;
  s: number;
  ground: number;
}

/** Everything that stands beside the strip. It is collected first, and drawn from far to near. */
export class Besides {
  private readonly things: { pos: number; draw(): void }[] = [];
  private readonly pen: Pen;
  private readonly p: Projection;
  private readonly look: Look;
  private readonly nearest: number;

  constructor(pen: Pen, p: Projection, look: Look) {
    this.pen = pen;
    this.p = p;
    this.look = look;
    // Just in front of the eye. Walls that reach past the camera are cut off here instead of being
    // projected from beside or behind it.
    this.nearest = p.eye + 2.2;
  }

  draw(): void {
    this.addWalls();
    this.addStands();
    this.addMarks();
    this.addGate();
    this.addRunOff();
    // Things at the same distance keep the order in which they were added, because the sort is
    // stable.
    this.things.sort((one, other) => other.pos - one.pos);
    for (const { draw } of this.things) draw();
  }

  private add(pos: number, draw: () => void): void {
    // The one place that decides what is in sight: more than 5.2 and less than 925 feet ahead of
    // the eye. Callers may therefore offer things that are too near or too far.
    if (pos > this.nearest + 3 && pos < this.p.eye + 925) this.things.push({ pos, draw });
  }

  /**
   * Width, height and lift are feet, and the rectangle is centred on `across`. Lift is the gap
   * beneath it: a poster 7 high with a lift of 4 has its upper edge 11 feet above the ground.
   */
  private billboard(across: number, pos: number, wide: number, high: number, lift: number): Billboard {
    const { foot } = this.p;
    const { x, y, s } = spot(this.p, across, pos);
    return {
      x: x - (wide * foot * s) / 2,
      y: y - (high + lift) * foot * s,
      w: wide * foot * s,
      h: high * foot * s,
      s,
      ground: y,
    };
  }

  private addWalls(): void {
    const { pen, p, look, nearest } = this;
    const length = 24;
    // Starting at a multiple of 24 keeps the pieces fixed to the strip while the eye moves. With
    // nearest at 102.2 the first piece begins at 96 and is cut off at 102.2.
    for (let pos = Math.floor(nearest / length) * length; pos < p.eye + 900; pos += length) {
      // A piece is sorted by its far end, so things standing along it are painted over it. The
      // lower bound lifts the piece beside the camera just over the limit in add, which would
      // otherwise drop it and leave a hole in the wall.
      this.add(Math.max(pos + length, nearest + 3.1), () => {
        for (const side of [-wall, wall]) {
          const [a, b] = [spot(p, side, Math.max(pos, nearest)), spot(p, side, pos + length)];
          const high = 3.3 * p.foot;
          // Fills the wall from the ground up to a share of its height. Each end uses its own
          // scale, which makes the piece taper into the distance.
          const piece = (share: number, fill: string) => {
            pen.fillStyle = fill;
            pen.beginPath();
            pen.moveTo(a.x, a.y);
            pen.lineTo(b.x, b.y);
            pen.lineTo(b.x, b.y - high * share * b.s);
            pen.lineTo(a.x, a.y - high * share * a.s);
            pen.fill();
          };
          // Odd and even pieces take turns with the two colours. The bit test also gives 0 or 1
          // for positions before the start, where a remainder could be negative.
          piece(1, look.wall[(Math.round(pos / length) & 1) as 0 | 1]);
          piece(0.35, '#00000028');
        }
      });
    }
  }

  /** People at the start and at the finish, posters between them, lamps everywhere. */
  private addStands(): void {
    const { pen, p, look } = this;
    for (let pos = -100; pos < 1500; pos += 46) {
      if (pos < p.eye || pos > p.eye + 900) continue;
      if (pos < 300 || pos > 1130)
        for (const side of [-44, 44])
          this.add(pos, () => {
            const { x, y, w, h } = this.billboard(side, pos, 40, 17, 1);
            // The picture of the crowd is chosen from its place and not by chance, so the same
            // people stay there from frame to frame.
            pen.drawImage(crowd(Math.abs(pos + side) % 5, look.isNight), x, y, w, h);
          });
      else if (pos % 3 === 0)
        this.addPoster(pos, pos % 2 ? -31 : 31, posters[Math.abs(pos) % posters.length]!, Math.abs(pos) % 4);
      // Every other step of 46 feet gets lamps, 92 feet apart, moved on by 9 so that they do not
      // share a position with the stand.
      if (pos % 4 === 0) this.addLamps(pos + 9);
    }
  }

  private addPoster(pos: number, side: number, words: string, colour: number): void {
    const { pen } = this;
    this.add(pos, () => {
      const { x, y, w, h, ground } = this.billboard(side, pos, 22, 7, 4);
      pen.fillStyle = '#3a3f46';
      pen.fillRect(x + w * 0.15, y, w * 0.04, ground - y);
      pen.fillRect(x + w * 0.8, y, w * 0.04, ground - y);
      pen.fillStyle = ['#f2d24a', '#e8e4d6', '#c8402e', '#2f6a9c'][colour]!;
      pen.fillRect(x, y, w, h);
      // On a board narrower than 26 pixels the words could not be read, so only the coloured panel
      // is drawn.
      if (w < 26) return;
      // The last two panel colours are dark and take white words; the first two are pale and take
      // dark ones.
      pen.fillStyle = colour > 1 ? '#fff' : '#1b1e24';
      pen.font = `bold ${h * 0.42}px Arial, sans-serif`;
      pen.textAlign = 'center';
      pen.fillText(words, x + w / 2, y + h * 0.64, w * 0.92);
    });
  }

  private addLamps(pos: number): void {
    const { pen, look, p } = this;
    for (const side of [-22, 22])
      this.add(pos, () => {
        const { x, y, w, ground, s } = this.billboard(side, pos, 0.8, 30, 0);
        pen.fillStyle = '#4a5058';
        // A far mast would be thinner than a pixel; at least one keeps it visible.
        pen.fillRect(x, y, Math.max(1, w), ground - y);
        pen.fillStyle = look.isNight ? '#fff3c8' : '#c4cad0';
        pen.fillRect(x - w * 2, y, w * 5, Math.max(1, w * 1.4));
        if (!look.isNight) return;
        // The light reaches 11 feet at the scale of the lamp. Its gradient ends fully transparent,
        // so the square that is filled shows no edge.
        const reach = 11 * p.foot * s;
        const glow = pen.createRadialGradient(x, y, 0, x, y, reach);
        glow.addColorStop(0, '#fff0c090');
        glow.addColorStop(1, '#ffe0a000');
        pen.fillStyle = glow;
        pen.fillRect(x - reach, y - reach, reach * 2, reach * 2);
      });
  }

  private addMarks(): void {
    const { pen } = this;
    // The boards stand just outside the walls. The mark at 1320 is missing here because the gate
    // carries it.
    for (const mark of [60, 330, 660, 1000])
      this.add(mark, () => {
        for (const side of [-wall - 2, wall + 2]) {
          const { x, y, w, h, ground } = this.billboard(side, mark, 5.4, 3.6, 5);
          pen.fillStyle = '#2a2e34';
          pen.fillRect(x + w * 0.46, y, w * 0.08, ground - y);
          pen.fillStyle = '#16181c';
          pen.fillRect(x, y, w, h);
          pen.fillStyle = '#ffc13a';
          pen.font = `bold ${h * 0.74}px Arial, sans-serif`;
          pen.textAlign = 'center';
          pen.fillText(String(mark), x + w / 2, y + h * 0.78, w * 0.9);
        }
      });
  }

  private addGate(): void {
    const { pen } = this;
    this.add(1320, () => {
      // The beam is 44 feet wide and hangs 17 feet above the strip, centred on it; the posts run
      // from its top to the ground at both ends.
      const { x, y, w, h, ground } = this.billboard(0, 1320, 44, 6, 17);
      pen.fillStyle = '#343a42';
      pen.fillRect(x, y, w * 0.02, ground - y);
      pen.fillRect(x + w * 0.98, y, w * 0.02, ground - y);
      pen.fillStyle = '#17191d';
      pen.fillRect(x, y, w, h);
      pen.fillStyle = '#ffc13a';
      pen.font = `bold ${h * 0.7}px Arial, sans-serif`;
      pen.textAlign = 'center';
      pen.fillText('ФИНИШ  1320', x + w / 2, y + h * 0.76, w * 0.9);
    });
  }

  /** Behind the finish: boards for whoever still reads, trees for the others, and the hut where slips are printed. */
  private addRunOff(): void {
    const { pen, p, look } = this;
    // Until then the first board, at 1420, is about as far away as add allows, so collecting all
    // this would be wasted.
    if (p.eye < 500) return;
    for (const [at, [pos, words]] of lastWords.entries()) this.addPoster(pos, at % 2 ? -30 : 30, words, at % 4);
    for (let pos = 1530; pos < 2900; pos += 44) {
      this.add(pos, () => {
        for (const side of [-1, 1]) {
          // The distance from the middle varies between 46 and 79 feet but depends only on place
          // and side, so the trees do not jump between frames. At 1574 they stand 50 feet out on
          // one side and 54 on the other.
          const away = 46 + ((pos * 7 * (side + 3)) % 34);
          const { x, y, w, h, ground } = this.billboard(side * away, pos, 19, 15 + (pos % 5), 3);
          pen.fillStyle = '#4a3a2a';
          pen.fillRect(x + w * 0.46, y + h * 0.6, w * 0.08, ground - y - h * 0.6);
          pen.fillStyle = look.hills[1];
          pen.beginPath();
          // An end angle of 7 is more than a full turn, so the ellipse closes.
          pen.ellipse(x + w / 2, y + h * 0.5, w * 0.5, h * 0.5, 0, 0, 7);
          pen.fill();
          pen.fillStyle = '#ffffff18';
          pen.beginPath();
          pen.ellipse(x + w * 0.4, y + h * 0.36, w * 0.28, h * 0.26, 0, 0, 7);
          pen.fill();
        }
      });
      if (pos % 3 === 0) this.addLamps(pos + 12);
    }
    // The hut is one thing in the list, and its parts are painted in this order over one another:
    // wall, roof, window, paper.
    this.add(2030, () => {
      const { x, y, w, h } = this.billboard(30, 2030, 20, 11, 0);
      pen.fillStyle = '#e8e0c8';
      pen.fillRect(x, y, w, h);
      pen.fillStyle = '#b3261e';
      pen.fillRect(x - w * 0.05, y - h * 0.14, w * 1.1, h * 0.2);
      pen.fillStyle = look.isNight ? '#ffd978' : '#4a6478';
      pen.fillRect(x + w * 0.14, y + h * 0.3, w * 0.42, h * 0.34);
      pen.fillStyle = '#f6f0de'; // The paper hangs out of the window.
      pen.fillRect(x + w * 0.28, y + h * 0.58, w * 0.13, h * 0.4);
    });
  }
}
