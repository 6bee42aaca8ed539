/*
 * Paints a head and shoulders from a kit, back to front, onto a canvas of whatever size it is
 * given. Nearly all measures are shares of the width and height, and `broad` stretches the face
 * together with what sits on it. drawPortrait sets up a Brush and lays down background, back hair,
 * shoulders and face, then hands the brush to eye, beard, hair and hat. Their order is what hides
 * one thing behind another, so a step moved is a step seen differently.
 */
import type { Kit } from '../types.ts';
import { rgb } from '../view/tex.ts';

/** The pen, the picture's size and middle, and how broad the face is. */
interface Brush {
  pen: CanvasRenderingContext2D;
  w: number;
  h: number;
  c: number;
  broad: number;
  /**
   * Fills an ellipse and leaves its colour in fillStyle, so whoever draws a rectangle or path
   * after it must set the colour again.
   */
  round(x: number, y: number, rx: number, ry: number, colour: string): void;
}

/**
 * Indexed by kit.face, so a face must be from 0 to 3 here.
 */
const irises = ['#3c5a78', '#4a3018', '#48683a', '#5c5448'];

function eye({ pen, w, h, c, broad, round }: Brush, kit: Kit, s: 1 | -1): void {
  // `s` is 1 for the right half of the picture, which holds the left eye, as the face looks at the
  // viewer.
  const [x, y] = [c + s * w * 0.092 * broad, h * 0.415];
  const eye = kit.eyes[s > 0 ? 'l' : 'r'];
  if (eye === 'patch') {
    round(x, y, w * 0.062, h * 0.045, '#140d08');
    pen.fillStyle = '#140d08';
    // The strap runs across the whole face from the middle of the picture, whichever eye is
    // covered.
    pen.fillRect(c - w * 0.24, y - h * 0.055, w * 0.48, 3);
  } else if (eye) {
    // Any other loss leaves a closed red line in place of the eye.
    pen.fillStyle = '#7c2a1c';
    pen.fillRect(x - w * 0.05, y, w * 0.1, 2);
  } else {
    // White, iris and pupil lie one on the other, so their order matters; the lid comes last and
    // cuts off the top.
    round(x, y, w * 0.048, h * 0.02, '#f1ede2');
    round(x, y, w * 0.02, h * 0.019, irises[kit.face]!);
    round(x, y, w * 0.009, h * 0.009, '#0c0806');
    pen.fillStyle = '#2a1a10';
    pen.fillRect(x - w * 0.052, y - h * 0.022, w * 0.104, 2);
  }
  pen.fillStyle = rgb(kit.hairColor, 0.7);
  pen.save();
  // The brow turns about its own middle. It is drawn for a lost eye as well.
  pen.translate(x, y - h * 0.056);
  // Multiplying by `s` mirrors the tilt. Face 2 draws the inner ends down into a frown, face 1
  // lifts them, and the others are almost level.
  pen.rotate(s * (kit.face === 2 ? -0.2 : kit.face === 1 ? 0.14 : 0.02));
  pen.fillRect(-w * 0.055, 0, w * 0.11, kit.fig === 'f' ? 2 : 4);
  pen.restore();
}

function beard({ pen, w, h, c, broad, round }: Brush, kit: Kit): void {
  pen.fillStyle = rgb(kit.hairColor);
  pen.beginPath();
  // Goes down round the chin to 0.77 of the height and back along an upper edge at 0.54, which
  // leaves the cheeks bare.
  pen.moveTo(c - w * 0.21 * broad, h * 0.48);
  pen.quadraticCurveTo(c - w * 0.19, h * 0.72, c, h * 0.77);
  pen.quadraticCurveTo(c + w * 0.19, h * 0.72, c + w * 0.21 * broad, h * 0.48);
  pen.quadraticCurveTo(c + w * 0.13, h * 0.53, c, h * 0.54);
  pen.quadraticCurveTo(c - w * 0.13, h * 0.53, c - w * 0.21 * broad, h * 0.48);
  pen.fill();
  // The beard has covered the mouth at 0.573, so lips are laid on top of it again.
  round(c, h * 0.585, w * 0.05, h * 0.012, rgb(kit.skin, 0.5));
}

function hair({ pen, w, h, c, broad, round }: Brush, kit: Kit): void {
  const colour = rgb(kit.hairColor);
  pen.fillStyle = colour;
  pen.beginPath();
  // From half a turn to 0 clockwise is the upper half of the ellipse, the crown. The two curves
  // below bring the outline back as a fringe, which hangs lower for a bowl cut: 0.33 of the height
  // against 0.265.
  pen.ellipse(c, h * 0.36, w * 0.25 * broad, h * 0.225, 0, Math.PI, 0);
  pen.quadraticCurveTo(c + w * 0.17, h * 0.25, c, h * (kit.hair === 'bowl' ? 0.33 : 0.265));
  pen.quadraticCurveTo(c - w * 0.17, h * 0.25, c - w * 0.25 * broad, h * 0.36);
  pen.fill();
  if (kit.hair === 'bun') round(c, h * 0.13, w * 0.08, h * 0.06, colour);
  // Six beads from 0.48 to 0.83 of the height, in two shades by turns so that the plait can be
  // seen.
  if (kit.hair === 'braid')
    for (let k = 0; k < 6; k++)
      round(c + w * 0.25 * broad, h * (0.48 + 0.07 * k), w * 0.04, h * 0.04, rgb(kit.hairColor, k % 2 ? 0.85 : 1));
  if (kit.hair === 'crest') round(c, h * 0.16, w * 0.05, h * 0.1, colour);
}

/** A face for whoever speaks: as he is, with what he wears and lacks. */
export function drawPortrait(pen: CanvasRenderingContext2D, kit: Kit): void {
  const { width: w, height: h } = pen.canvas;
  const isWoman = kit.fig === 'f';
  const c = w / 2;
  const back = pen.createLinearGradient(0, 0, 0, h);
  back.addColorStop(0, '#4b3a28');
  back.addColorStop(1, '#17100a');
  pen.fillStyle = back;
  pen.fillRect(0, 0, w, h);
  // Build `b` widens the face by 14%, `t` narrows it by a tenth.
  const broad = kit.fig === 'b' ? 1.14 : kit.fig === 't' ? 0.9 : 1;
  const skin = rgb(kit.skin);
  const dark = rgb(kit.skin, 0.78);
  const round = (x: number, y: number, rx: number, ry: number, colour: string) => {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.ellipse(x, y, rx, ry, 0, 0, 7);
    pen.fill();
  };
  const brush: Brush = { pen, w, h, c, broad, round };
  const { head } = kit;
  // These wrap the head, so both the hair behind it and the hair on top are left out.
  const covers = head === 'hood' || head === 'coif' || head === 'kerchief';
  // Behind the head, then shoulders, neck and face.
  if (!covers && (kit.hair === 'long' || kit.hair === 'tail' || kit.hair === 'braid'))
    round(c, h * 0.46, w * 0.29 * broad, h * 0.3, rgb(kit.hairColor, 0.75));
  // The centre lies below the lower edge of the picture, so just the top of the ellipse shows, as
  // shoulders.
  round(c, h * 1.02, w * 0.5 * broad, h * 0.27, rgb(kit.main));
  round(c, h * 1.06, w * 0.5 * broad, h * 0.22, rgb(kit.main, 0.82));
  pen.fillStyle = dark;
  pen.fillRect(c - w * 0.1 * broad, h * 0.58, w * 0.2 * broad, h * 0.22);
  pen.fillStyle = rgb(kit.accent);
  pen.beginPath();
  pen.moveTo(c - w * 0.2, h * 0.78);
  pen.lineTo(c, h * 0.93);
  pen.lineTo(c + w * 0.2, h * 0.78);
  pen.lineTo(c, h * 0.84);
  pen.fill();
  // The ears come before the face, which then covers their inner halves.
  for (const s of [-1, 1]) round(c + s * w * 0.235 * broad, h * 0.43, w * 0.04, h * 0.055, dark);
  // Two ellipses make the head: a broad one for the skull and a narrower, lower one for the jaw.
  round(c, h * 0.42, w * 0.23 * broad, h * 0.255, skin);
  round(c, h * 0.53, w * 0.17 * broad, h * 0.16, skin);
  round(c + w * 0.07, h * 0.44, w * 0.15 * broad, h * 0.22, 'rgb(255 230 190 / 12%)');
  for (const s of [-1, 1]) round(c + s * w * 0.12, h * 0.49, w * 0.055, h * 0.03, 'rgb(210 90 70 / 22%)');
  eye(brush, kit, 1);
  eye(brush, kit, -1);
  pen.fillStyle = dark;
  pen.beginPath();
  pen.moveTo(c, h * 0.42);
  pen.lineTo(c + w * (0.04 + 0.01 * kit.face), h * 0.505);
  pen.lineTo(c - w * 0.03, h * 0.51);
  pen.fill();
  // Half the width of the mouth, which grows with the face's number: 0.06 of the picture for face
  // 0, 0.096 for face 3. The nose above widens likewise.
  const mouth = w * (0.06 + 0.012 * kit.face);
  round(c, h * 0.573, mouth, h * 0.013, isWoman ? '#b4564a' : rgb(kit.skin, 0.62));
  pen.fillStyle = rgb(kit.skin, 0.5);
  pen.fillRect(c - mouth, h * 0.572, mouth * 2, 1);
  if (kit.beard) beard(brush, kit);
  if (kit.hair !== 'bald' && !covers) hair(brush, kit);
  // Last of all, so that the brim, the rim and the nose guard lie over hair and brows.
  hat(brush, kit);
}

function hat({ pen, w, h, c, broad, round }: Brush, { head, accent, metal, main }: Kit): void {
  if (!head) return;
  // The upper half of an ellipse, as in hair(): `low` is where its flat edge lies and `high` how
  // far it rises above that.
  const cover = (colour: string, low: number, high: number) => {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.ellipse(c, h * low, w * 0.27 * broad, h * high, 0, Math.PI, 0);
    pen.fill();
  };
  if (head === 'hood' || head === 'coif' || head === 'kerchief') {
    pen.strokeStyle = head === 'coif' ? rgb(metal, 0.85) : rgb(accent);
    pen.lineWidth = w * 0.085;
    pen.beginPath();
    // Stroked and not filled, so the cloth goes round the face and leaves it open.
    pen.ellipse(c, h * 0.44, w * 0.25 * broad, h * 0.29, 0, 0, 7);
    pen.stroke();
    // Reads back the colour just set, so the dome on top matches the ring.
    cover(pen.strokeStyle, 0.3, 0.17);
  } else if (head === 'kettle' || head === 'straw') {
    const colour = head === 'straw' ? '#d9be78' : rgb(metal);
    cover(colour, 0.28, 0.17);
    round(c, h * 0.285, w * 0.4, h * 0.035, colour);
  } else if (head === 'helm' || head === 'horned') {
    cover(rgb(metal), 0.33, 0.24);
    pen.fillStyle = rgb(metal, 0.8);
    pen.fillRect(c - 3, h * 0.3, 6, h * 0.17);
    if (head === 'horned') for (const s of [-1, 1]) round(c + s * w * 0.29, h * 0.16, w * 0.035, h * 0.1, '#d8ccb0');
  } else if (head === 'leaf') {
    // Seven leaves in an arc: the middle one sits at 0.2 of the height, the outermost at 0.308,
    // since the drop grows with the square of k.
    for (let k = -3; k <= 3; k++)
      round(c + k * w * 0.07, h * (0.2 + 0.012 * k * k), w * 0.03, h * 0.04, rgb(main, 1.25));
  } else {
    // Any other headgear is drawn as a cap with a darker band.
    cover(rgb(accent), 0.27, 0.15);
    round(c, h * 0.27, w * 0.28 * broad, h * 0.03, rgb(accent, 0.7));
  }
}
