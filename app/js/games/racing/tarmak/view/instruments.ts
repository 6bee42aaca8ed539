/*
 * Draws what the player reads during a race: the starting tree, the dial, the bars, the speed, the
 * ruler of the strip and the printed hint. All of it goes straight on the caller's pen from the
 * current values of the race, which are read and never changed, and nothing is kept between calls.
 * `drawInstruments` works out the places from the size of the view and passes them on to
 * `drawTacho` and `bar`; `drawTree` and `drawHint` stand apart and are called on their own.
 */
import { clamp } from '#lib/numbers.ts';
import { bestHeat, marks } from '../rules/car.ts';
import type { TarmakPhysics } from '../rules/physics.ts';

type Pen = CanvasRenderingContext2D;

const amber = '#ffb52e';
const paper = '#f3ecd8';
const ink = '#22252b';

const round = (pen: Pen, fill: string, x: number, y: number, width: number, height: number, radius: number) => {
  pen.fillStyle = fill;
  pen.beginPath();
  pen.roundRect(x, y, width, height, radius);
  pen.fill();
};
const text = (
  pen: Pen,
  words: string,
  x: number,
  y: number,
  font: string,
  fill: string,
  align: CanvasTextAlign = 'left',
) => {
  pen.font = font;
  pen.fillStyle = fill;
  pen.textAlign = align;
  pen.fillText(words, x, y);
};
export const mono = '"Courier New", "Liberation Mono", monospace';

/**
 * The colour must be `#rrggbb`, because the glow appends two digits of opacity to it. A lit lamp
 * shines out to 2.6 times its radius, so it needs room around it.
 */
const lamp = (pen: Pen, x: number, y: number, radius: number, colour: string, isLit: boolean) => {
  if (isLit) {
    const glow = pen.createRadialGradient(x, y, 0, x, y, radius * 2.6);
    glow.addColorStop(0, colour);
    glow.addColorStop(0.4, `${colour}70`);
    glow.addColorStop(1, `${colour}00`);
    pen.fillStyle = glow;
    pen.fillRect(x - radius * 2.6, y - radius * 2.6, radius * 5.2, radius * 5.2);
  }
  pen.fillStyle = isLit ? colour : '#34373d';
  pen.beginPath();
  pen.arc(x, y, radius, 0, 7);
  pen.fill();
  pen.fillStyle = isLit ? '#ffffffb0' : '#ffffff1c';
  pen.beginPath();
  pen.arc(x - radius * 0.3, y - radius * 0.3, radius * 0.32, 0, 7);
  pen.fill();
};

/** The starting tree; `size` is its height. The left column is the player's. */
export function drawTree(pen: Pen, { treeState: tree }: TarmakPhysics, x: number, y: number, size: number): void {
  // All measures are twelfths of the height. At a size of 240 a unit is 20, the box is 84 wide,
  // and the lowest lamps end at 230.
  const unit = size / 12;
  round(pen, '#15171b', x - unit * 2.1, y, unit * 4.2, size, unit * 0.6);
  round(pen, '#2b2f36', x - unit * 1.9, y + unit * 0.2, unit * 3.8, unit * 3.1, unit * 0.5);
  // Colour, left lamp, right lamp, from top to bottom. The ambers are common to both lanes, while
  // a red takes the green away from its own lane alone.
  const rows: [string, boolean, boolean][] = [
    ['#fff2c0', tree.preStagePlayer, tree.preStageRival],
    ['#fff2c0', tree.stagePlayer, tree.stageRival],
    ['#ffae1a', tree.amber1, tree.amber1],
    ['#ffae1a', tree.amber2, tree.amber2],
    ['#ffae1a', tree.amber3, tree.amber3],
    ['#35e065', tree.green && !tree.redPlayer, tree.green && !tree.redRival],
    ['#ff3524', tree.redPlayer, tree.redRival],
  ];
  rows.forEach(([colour, left, right], row) => {
    const isSmall = row < 2;
    // The two small rows lie at 1 and 2.4 units, the five large ones from 4.2 to 10.8, so the row
    // number has to start again at 2.
    const lies = y + unit * (isSmall ? 1 + row * 1.4 : 4.2 + (row - 2) * 1.65);
    for (const [side, isLit] of [
      [-1, left],
      [1, right],
    ] as const)
      lamp(pen, x + side * unit * 0.98, lies, unit * (isSmall ? 0.46 : 0.7), colour, isLit);
  });
}

function drawTacho(pen: Pen, race: TarmakPhysics, x: number, y: number, radius: number, isFlashing: boolean): void {
  const { player, setup } = race;
  const [from, to, most] = [Math.PI * 0.78, Math.PI * 2.22, 10_000];
  // Turns a speed of the engine into an angle. The scale opens downwards and is even on both
  // sides: 5000 gives 1.5π, which points straight up.
  const at = (rpm: number) => from + ((to - from) * rpm) / most;
  pen.fillStyle = '#0e1013f0';
  pen.beginPath();
  pen.arc(x, y, radius, 0, 7);
  pen.fill();
  pen.strokeStyle = '#8d959e';
  pen.lineWidth = 3;
  // Strokes the circle that was just filled; the path is still there.
  pen.stroke();
  pen.lineWidth = radius * 0.09;
  pen.strokeStyle = '#3fae5a';
  pen.beginPath();
  // Green reaches from 7300 to 250 below the limiter, and red goes on from there: with a limiter
  // of 9000 they meet at 8750.
  pen.arc(x, y, radius * 0.84, at(7300), at(setup.revLimiter - 250));
  pen.stroke();
  pen.strokeStyle = '#d8362a';
  pen.beginPath();
  pen.arc(x, y, radius * 0.84, at(setup.revLimiter - 250), at(most));
  pen.stroke();
  for (let mark = 0; mark <= 10; mark++) {
    const angle = at(mark * 1000);
    const [dx, dy] = [Math.cos(angle), Math.sin(angle)];
    pen.strokeStyle = paper;
    pen.lineWidth = 2;
    pen.beginPath();
    pen.moveTo(x + dx * radius * 0.78, y + dy * radius * 0.78);
    pen.lineTo(x + dx * radius * 0.92, y + dy * radius * 0.92);
    pen.stroke();
    text(
      pen,
      String(mark),
      x + dx * radius * 0.62,
      y + dy * radius * 0.62 + radius * 0.07,
      `bold ${radius * 0.19}px Arial`,
      paper,
      'center',
    );
  }
  text(pen, String(player.gear), x, y + radius * 0.74, `bold ${radius * 0.5}px Arial`, amber, 'center');
  // Beyond 10,000 the needle rests on the last mark instead of running into the gap below.
  const angle = at(Math.min(most, player.rpm));
  pen.strokeStyle = '#ff5a36';
  pen.lineWidth = 4;
  pen.beginPath();
  // The needle starts a little behind the hub, on the far side from its tip.
  pen.moveTo(x - Math.cos(angle) * radius * 0.14, y - Math.sin(angle) * radius * 0.14);
  pen.lineTo(x + Math.cos(angle) * radius * 0.8, y + Math.sin(angle) * radius * 0.8);
  pen.stroke();
  pen.fillStyle = '#2a2e34';
  pen.beginPath();
  pen.arc(x, y, radius * 0.12, 0, 7);
  pen.fill();
  // The shift lamp sits above the dial, outside its rim, so the dial takes up more height than its
  // radius suggests.
  lamp(pen, x, y - radius * 1.17, radius * 0.15, '#ff3020', isFlashing);
}

/**
 * `zone` marks a target range in the same shares of the width as `share`, and lies beneath the
 * filling.
 */
const bar = (
  pen: Pen,
  label: string,
  [x, y, width]: readonly [number, number, number],
  share: number,
  fill: string,
  zone?: [number, number],
) => {
  text(pen, label, x, y - 4, `11px ${mono}`, paper);
  round(pen, '#0e1013e0', x, y, width, 9, 3);
  if (zone) {
    pen.fillStyle = '#3fae5a70';
    pen.fillRect(x + width * zone[0], y, width * (zone[1] - zone[0]), 9);
  }
  // Never narrower than 2 pixels, so that an empty bar still shows its beginning.
  round(pen, fill, x + 1, y + 2, Math.max(2, (width - 2) * clamp(share)), 5, 2);
};

/** Everything that the driver reads. From the seat it lies on the dashboard, else in the corner. */
export function drawInstruments(
  pen: Pen,
  race: TarmakPhysics,
  { width, height, isCockpit, isFlashing }: { width: number; height: number; isCockpit: boolean; isFlashing: boolean },
): void {
  const { player, rival, setup, gameMode } = race;
  // An eighth of the height, at most 66: a view 400 high gets 50, and from 528 upwards it stays
  // the same.
  const radius = Math.min(66, height * 0.125);
  const x = isCockpit ? width / 2 : width - radius - 18;
  const y = height - radius - (isCockpit ? 12 : 16);
  drawTacho(pen, race, x, y, radius, isFlashing);
  // From the seat the panel ends 10 pixels left of the dial, whose radius moves it along.
  const left = isCockpit ? width / 2 - radius - 134 : 16;
  const best = bestHeat(setup);
  // The colour turns green less than 16 degrees from the best heat, while the painted zone spans
  // 14 on either side. If the best is 100, then 85 is green already and the zone starts at 86.
  const isGood = Math.abs(player.heat - best) < 16;
  const colour = isGood ? '#58d878' : player.heat < best ? '#68a8f0' : '#ff6a3c';
  round(pen, '#15171bc0', left - 8, height - 92, 132, 80, 6);
  bar(pen, `ШИНЫ ${Math.round(player.heat)}°`, [left, height - 72, 116], player.heat / 170, colour, [
    (best - 14) / 170,
    (best + 14) / 170,
  ]);
  bar(pen, 'ЗАКИСЬ N', [left, height - 42, 116], setup.hasNitrous ? player.bottle : 0, '#5ab4ff');
  // The boost is worked out here for display: the blower's full pressure, scaled by throttle and
  // by engine speed up to 6500. With 20 psi, half throttle and 3250 it reads 5.
  text(
    pen,
    `НАДДУВ ${Math.round(setup.blowerBoostPsi * player.throttle * Math.min(1, player.rpm / 6500))} psi`,
    left,
    height - 18,
    `11px ${mono}`,
    race.player.soak > 1 ? '#ff8a5c' : paper,
  );
  // The middle of the speed box, which is 104 wide; in the corner its right edge ends 2 pixels
  // before the dial.
  const speedX = isCockpit ? width / 2 + radius + 78 : width - radius * 2 - 72;
  round(pen, '#15171bc0', speedX - 52, height - 62, 104, 50, 6);
  // The factor leads from the race's own unit to the km/h written below: 100 reads as 110.
  text(pen, String(Math.round(player.speed * 1.097)), speedX, height - 30, `bold 32px ${mono}`, amber, 'center');
  text(pen, 'КМ/Ч', speedX, height - 17, `10px ${mono}`, paper, 'center');

  // The strip as a ruler: who is where.
  const [from, length] = [width * 0.28, width * 0.44];
  round(pen, '#15171bb0', from - 12, 8, length + 24, 25, 5);
  pen.fillStyle = '#8d959e';
  pen.fillRect(from, 20, length, 2);
  for (const mark of marks) {
    // The ruler spans 1320, so a mark at 660 falls in its middle.
    const at = from + (length * mark) / 1320;
    pen.fillRect(at - 1, 17, 2, 9);
    // Marks up to 60 get a line but no number, as they crowd together at the start.
    if (mark > 60) text(pen, String(mark), at, 15, `bold 10px ${mono}`, paper, 'center');
  }
  // `clamp` keeps a car that has run past the end on the ruler.
  const dot = (pos: number, lies: number, fill: string) => {
    pen.fillStyle = fill;
    pen.beginPath();
    pen.arc(from + length * clamp(pos / 1320), lies, 4, 0, 7);
    pen.fill();
  };
  // The rival appears in a race alone, with a fallback colour when no opponent is set. The
  // player's dot follows, so it stays on top where the two touch.
  if (gameMode === 'race') dot(rival.pos, 25, race.opponent?.colours[0] ?? '#2980b9');
  dot(player.pos, 18, '#ff4a32');
}

/** A strip of the printer's paper that says what to do now. */
export function drawHint(pen: Pen, line: string, width: number): void {
  if (!line) return;
  // The font has to be set before measuring, since `measureText` uses the one the pen holds.
  pen.font = `bold 15px ${mono}`;
  // The paper is 34 wider than the words but leaves 10 pixels free on either side of the view. The
  // words themselves are not shrunk to fit.
  const wide = Math.min(width - 20, pen.measureText(line).width + 34);
  const x = (width - wide) / 2;
  pen.fillStyle = '#00000050';
  pen.fillRect(x + 3, 45, wide, 28);
  pen.fillStyle = paper;
  pen.fillRect(x, 42, wide, 28);
  pen.fillStyle = '#c9bfa4';
  // A hole every 12 pixels along both edges, stopping short of the right end so that none sticks
  // out of the paper.
  for (let hole = x + 6; hole < x + wide - 4; hole += 12) {
    pen.fillRect(hole, 44, 3, 2);
    pen.fillRect(hole, 66, 3, 2);
  }
  text(pen, line, width / 2, 61, `bold 15px ${mono}`, ink, 'center');
}
