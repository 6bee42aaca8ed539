/*
 * Paints the night outside the train, the sky above the coach and the track and slope below it,
 * from nothing but the time and some fixed seeds. No positions are stored between frames: each is
 * worked out anew from a hash and the distance travelled, which relies on the hash giving the same
 * number for the same arguments. When the train stands, that distance is 0 and the scenery takes
 * its starting places. Within each function the order of painting is the order of depth, far
 * things first.
 */
import { fillBox } from '#lib/canvas.ts';
import { hash } from '../../kit/lumeway/figures/ink.ts';
import { screenSize } from './ui-kit.ts';

const { width } = screenSize;

/** Where something has come to that passes the train at so many pixels a second, and comes back behind the picture. */
const passing = (start: number, speed: number, time: number, round: number) => {
  // The remainder keeps the sign of its left side, so a negative one is lifted by a full round.
  // With width 640 and round 660, start 100 at speed 40 after 5 seconds gives -100, then 560, and
  // less the margin of 10 it is 550. The round must exceed the width by more than the thing's
  // size, or its return would be seen.
  const along = (start - speed * time) % round;
  return (along < 0 ? along + round : along) - (round - width) / 2;
};

const bands = (pen: CanvasRenderingContext2D, colours: readonly string[], from: number, to: number) => {
  // Each band starts on a whole pixel and is one pixel taller than its step, so that rounding
  // leaves no gap; the next band covers the surplus.
  const step = (to - from) / colours.length;
  colours.forEach((colour, index) => void fillBox(pen, colour, 0, Math.floor(from + index * step), width, step + 1));
};

/** Hills in two rows, the farther ones slower; in some of them somebody is still awake. */
function drawHills(pen: CanvasRenderingContext2D, floor: number, time: number): void {
  for (const [row, [colour, speed, tall]] of (
    [
      ['#2a2158', 9, 40],
      ['#171338', 24, 24],
    ] as const
  ).entries()) {
    pen.fillStyle = colour;
    for (let x = 0; x < width; x += 4) {
      // The place on the hillside is snapped to the columns' 4 pixels, so the outline moves on in
      // whole columns instead of wavering. The two waves add at most 0.5 to the middle 0.5 or take
      // it away, which keeps a hill between 0 and `tall`.
      const at = Math.floor((x + speed * time) / 4) * 4;
      const height = tall * (0.5 + 0.3 * Math.sin(at / 83 + row * 2) + 0.2 * Math.sin(at / 31 + row));
      pen.fillRect(x, Math.round(floor - height), 4, height);
    }
    // Lamps share the speed of their row and so stay on their hills. Being painted before the next
    // row, the far ones can be hidden by nearer hills.
    for (let lamp = 0; lamp < 5; lamp++)
      fillBox(
        pen,
        '#f8c868',
        passing(hash(lamp, row, 21) * 900, speed, time, 900),
        floor - 6 - hash(lamp, row, 22) * 7,
        2,
        2,
      );
  }
}

/** The planet that travels along on every ticket of the line. */
function drawPlanet(pen: CanvasRenderingContext2D, x: number, y: number): void {
  const disc = (radius: number, colour: string, dx = 0, dy = 0) => {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.arc(x + dx, y + dy, radius, 0, 2 * Math.PI);
    pen.fill();
  };
  disc(30, 'rgba(248,200,150,0.10)');
  disc(21, '#b87c6a');
  disc(18, '#e8b088', -2, -2);
  disc(11, '#f8d4a8', -5, -5);
  pen.strokeStyle = '#d8b890';
  pen.lineWidth = 2;
  pen.beginPath();
  // Angles run clockwise on a canvas, so this arc passes through the bottom: the front of the ring
  // with a little of both ends. The stretch that would lie behind the planet is left out.
  pen.ellipse(x, y, 38, 8, -0.25, -0.35, Math.PI + 0.35);
  pen.stroke();
}

/** The sky over the roof of a coach: stars that pass, hills, and wires that rise and fall. */
export function drawSky(pen: CanvasRenderingContext2D, floor: number, time: number, isMoving: boolean): void {
  if (floor <= 0) return;
  bands(pen, ['#080920', '#0b0c2a', '#100f34', '#1a1546', '#2a1c58', '#40265f'], 0, floor);
  const way = isMoving ? time : 0;
  for (let star = 0; star < 70; star++) {
    const depth = 0.3 + hash(star, 3, 3);
    const x = passing(hash(star, 3, 1) * 660, 40 * depth, way, 660);
    fillBox(pen, star % 6 ? '#9aa4e0' : '#fff0b8', x, hash(star, 3, 2) * (floor - 24), star % 9 ? 1.5 : 2.5, 1.5);
  }
  // The planet takes no part in the travelling. It is held at least 30 down, which is the radius
  // of its glow, so the top does not cut it.
  drawPlanet(pen, 560, Math.max(30, floor * 0.36));
  drawHills(pen, floor, way);
  const apart = 230;
  // The added term cancels the centring inside `passing` and leaves a shift from 0 up to 230. At
  // 100 and width 640 the poles stand at -130, 100, 330, 560 and 790; the one off to the left is
  // needed for the wire that enters the picture there.
  const shift = passing(0, 300, way, apart) + (apart - width) / 2;
  pen.strokeStyle = '#0a0820';
  pen.lineWidth = 1;
  for (let pole = shift - apart; pole < width + apart; pole += apart) {
    fillBox(pen, '#0a0820', pole, floor - 58, 3, 58);
    fillBox(pen, '#0a0820', pole - 7, floor - 54, 17, 2);
    for (const side of [-6, 8]) {
      pen.beginPath();
      pen.moveTo(pole + side, floor - 55);
      // The curve goes only halfway to its control point, so the wire hangs lowest at `floor -
      // 42.5`.
      pen.quadraticCurveTo(pole + side + apart / 2, floor - 30, pole + side + apart, floor - 55);
      pen.stroke();
    }
  }
}

/** Below the coach: rails, and the slope with the light of the windows on it. `left` is where the coach begins. */
export function drawSlope(
  pen: CanvasRenderingContext2D,
  from: number,
  left: number,
  time: number,
  isMoving: boolean,
): void {
  const { height } = screenSize;
  if (from >= height) return;
  const way = isMoving ? time : 0;
  fillBox(pen, '#221d38', 0, from, width, 44);
  for (let stone = 0; stone < 60; stone++)
    fillBox(
      pen,
      stone % 3 ? '#37304e' : '#151126',
      passing(hash(stone, 5, 1) * 700, 260, way, 700),
      from + 4 + hash(stone, 5, 2) * 38,
      3,
      2,
    );
  // Centring is cancelled as for the poles, giving 0 to 44. Sleepers and stones share the speed
  // 260, or the stones would slide between the sleepers.
  const sleepers = passing(0, 260, way, 44) + (44 - width) / 2;
  for (let x = sleepers - 44; x < width + 44; x += 44) {
    fillBox(pen, '#4a3a34', x, from + 10, 26, 30);
    fillBox(pen, '#5e4a40', x, from + 10, 26, 3);
  }
  for (const y of [from + 14, from + 30]) {
    fillBox(pen, '#c0c8dc', 0, y, width, 2);
    fillBox(pen, '#767e98', 0, y + 2, width, 2);
  }
  bands(pen, ['#1c2438', '#182032', '#141b2c', '#101626', '#0c1120'], from + 44, height);
  pen.fillStyle = 'rgba(255,214,120,0.09)';
  // The doubled remainder also serves a negative `left`: -50 gives 110, then a first window at
  // -50. The light depends on the coach and not on the way, so it stays put while the ground runs
  // beneath.
  for (let window = (((left % 160) + 160) % 160) - 160; window < width + 160; window += 160) {
    pen.beginPath();
    pen.moveTo(window + 40, from + 44);
    pen.lineTo(window + 104, from + 44);
    pen.lineTo(window + 132, height);
    pen.lineTo(window + 12, height);
    pen.fill();
  }
  for (let tuft = 0; tuft < 46; tuft++) {
    // One number sets the depth of a tuft: the larger it is, the lower, faster and taller the
    // tuft. At 0 it keeps pace with the track at 260 and an 8 pixel blade is drawn 5 high; at 1 it
    // would be 380 and 13.
    const near = hash(tuft, 6, 2);
    const y = from + 50 + near * (height - from - 50);
    const x = passing(hash(tuft, 6, 1) * 760, 260 + near * 120, way, 760);
    pen.fillStyle = tuft % 4 ? '#27384a' : '#3a5058';
    for (const [dx, tall] of [
      [0, 5],
      [3, 8],
      [6, 4],
    ] as const)
      pen.fillRect(Math.round(x) + dx, Math.round(y - tall * (0.6 + near)), 2, Math.round(tall * (0.6 + near)));
  }
}
