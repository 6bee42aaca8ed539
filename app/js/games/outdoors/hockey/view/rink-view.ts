/*
 * Paints the whole hockey picture from the state of the match, which it reads and never changes.
 * The hall, boards and ice are painted once on a canvas of their own; over it go the scratches,
 * the bench, and then skaters, puck and nets sorted by depth, with glass, scoreboard, shout and
 * goal lamp on top. Rink coordinates pass through `at` to become picture units, and the pen is
 * expected to be scaled to those units already. `RinkView` keeps the painted canvases, the
 * scratches and a running clock between calls of `draw`, so one instance has to live as long as
 * the game.
 */
import { createSurface } from '#lib/canvas.ts';
import { mulberry32 } from '#lib/random.ts';
import { type AthleteLook, Athletes, type PoseName, paintAthlete, poses } from '../../kit/athletes.ts';
import { own } from '../rules/levels.ts';
import { type Match, pauses, type Skater } from '../rules/match.ts';
import { net, rink } from '../rules/rink.ts';
import type { Bench } from '../rules/shouts.ts';

type Pen = CanvasRenderingContext2D;

export const picture = { width: 960, height: 612 };
/**
 * Depth is drawn at four fifths of its length, since one looks at the ice from above at a slant.
 * Whatever lies flat on it has to be squeezed by the same factor.
 */
const tilt = 0.8;
/**
 * From the rink to the picture: the centre spot at 450, 270 lands at 480, 350.
 */
const at = (x: number, y: number) => ({ x: 30 + x, y: 134 + y * tilt });
/**
 * Height of a skater in picture units. It is also the tallest that `athletes` is told of, so the
 * bench with its 44 is scaled down, not up.
 */
const tall = 47;

const faces = ['#f0c8a4', '#e4b48c', '#d8a078', '#f2d0b0'];
/**
 * Players come in fours and the last of each four, index 3 or 7, keeps the goal. The team's
 * colours are spread first, so the fixed skin, boots, gloves and stick win over any of the same
 * name.
 */
const lookFor = (colours: typeof own.colours, index: number): AthleteLook => ({
  ...colours,
  skin: faces[index % 4]!,
  boots: '#14161c',
  gloves: '#2c3038',
  stick: '#c89a5c',
  isKeeper: index % 4 === 3,
});

/** The outline of the ice, a little larger or smaller. */
function boards(pen: Pen, grow: number): void {
  // Only lays the path; the caller fills it or clips to it. The four corner arcs follow each other
  // clockwise, and the straight sides arise by themselves from the line that joins one arc to the
  // next.
  const { width, height, corner } = rink;
  const points: [number, number][] = [];
  for (const [cx, cy, from] of [
    [width - corner, corner, -Math.PI / 2],
    [width - corner, height - corner, 0],
    [corner, height - corner, Math.PI / 2],
    [corner, corner, Math.PI],
  ] as const)
    for (let step = 0; step <= 12; step++) {
      // The first corner turns from straight up to the right: with `grow` 5 it starts 5 above the
      // top edge and ends 5 beyond the right one. Each corner keeps its centre, so a larger `grow`
      // gives a parallel outline.
      const angle = from + (step / 12) * (Math.PI / 2);
      points.push([cx + (corner + grow) * Math.cos(angle), cy + (corner + grow) * Math.sin(angle)]);
    }
  pen.beginPath();
  for (const [x, y] of points) {
    const place = at(x, y);
    // On an empty path the first `lineTo` acts as a `moveTo`, so no separate start is needed.
    pen.lineTo(place.x, place.y);
  }
  pen.closePath();
}

/** On the boards between the benches: what, and where its middle is. */
const signs = [
  ['ЧАЙ «ТРЕТИЙ ПЕРИОД»', 168],
  ['СУШКИ', 403],
  ['КЛЮШКИ БУ', 474],
  ['ВАРЕЖКА № 2', 562],
  ['ЛИМОНЫ ОПТОМ', 790],
] as const;

/**
 * Paints from back to front: hall, crowd, boards, ice, marks, signs. The seed is fixed, so a
 * repaint after a change of scale shows the same people in the same seats. One more or one fewer
 * call of `random` changes everybody painted after it.
 */
function paintStill(pen: Pen): void {
  const random = mulberry32(26);
  const dark = pen.createLinearGradient(0, 0, 0, 140);
  dark.addColorStop(0, '#141a2c');
  dark.addColorStop(1, '#2c3650');
  pen.fillStyle = dark;
  pen.fillRect(0, 0, picture.width, picture.height);
  for (let row = 0; row < 8; row++)
    for (let x = -4; x < picture.width; x += 13) {
      const y = 10 + row * 13;
      // About one seat in twelve stays empty.
      if (random() < 0.08) continue;
      pen.fillStyle =
        random() < 0.3
          ? own.colours.shirt
          : ['#5a6688', '#8a7a5a', '#48546e', '#a8a090', '#3c4456'][Math.floor(random() * 5)]!;
      // Odd rows sit 6 further right, so heads show between the heads in front. The row begins at
      // -4 to leave no gap at the left edge.
      pen.fillRect(x + (row % 2) * 6, y + 6, 10, 9);
      pen.fillStyle = faces[Math.floor(random() * 4)]!;
      pen.fillRect(x + 2 + (row % 2) * 6, y, 6, 6);
      pen.fillStyle = random() < 0.4 ? '#c8323c' : '#2a2430';
      pen.fillRect(x + 2 + (row % 2) * 6, y - 1, 6, 2.5);
    }
  // Boards with a yellow foot, then ice.
  pen.save();
  // The widest outline, moved down by 5, stays visible as a dark edge under the boards.
  pen.translate(0, 5);
  boards(pen, 15);
  pen.fillStyle = '#10141e';
  pen.fill();
  pen.restore();
  // Each fill covers the middle of the one before and leaves a ring of it: white from 13 to 5,
  // yellow from 5 to 1, then ice. Painted in another order, the larger would hide the smaller.
  boards(pen, 13);
  pen.fillStyle = '#eef0f2';
  pen.fill();
  boards(pen, 5);
  pen.fillStyle = '#e8b830';
  pen.fill();
  boards(pen, 1);
  pen.fillStyle = '#e4f0f6';
  pen.fill();
  pen.save();
  // The clip keeps the glows and marks on the ice. The stripes of `paintMarks` are longer than the
  // rink is deep and depend on being cut here.
  boards(pen, 1);
  pen.clip();
  for (let shine = 0; shine < 16; shine++) {
    const [x, y] = [random() * 960, 134 + random() * 440];
    const glow = pen.createRadialGradient(x, y, 2, x, y, 90);
    glow.addColorStop(0, 'rgba(255,255,255,0.6)');
    glow.addColorStop(1, 'rgba(255,255,255,0)');
    pen.fillStyle = glow;
    pen.fillRect(x - 90, y - 90, 180, 180);
  }
  paintMarks(pen);
  pen.restore();
  pen.font = 'bold 9px "Liberation Sans", Arial, sans-serif';
  pen.textAlign = 'center';
  for (const [index, [sign, x]] of signs.entries()) {
    // A sign is as wide as its text and 12 more, but at most 112. A text of 120 gets a board of
    // 112 and is squeezed into 104 by the last argument of `fillText`. Here `x` is already in
    // picture units.
    const width = Math.min(112, pen.measureText(sign).width + 12);
    pen.fillStyle = ['#9a3428', '#2a5a8a', '#3a6a48'][index % 3]!;
    pen.fillRect(x - width / 2, 114, width, 14);
    pen.fillStyle = '#fffaf0';
    pen.fillText(sign, x, 124.5, width - 8);
  }
}

/**
 * Expects the clip of the ice to be set. `stripe` adds the 30 of `at` by hand, because it runs
 * from top to bottom of the picture and needs no depth.
 */
function paintMarks(pen: Pen): void {
  const stripe = (x: number, colour: string, width: number) => {
    pen.fillStyle = colour;
    pen.fillRect(30 + x - width / 2, 120, width, 470);
  };
  stripe(450, '#cc4450', 6);
  stripe(330, '#3a68b8', 7);
  stripe(570, '#3a68b8', 7);
  stripe(net.line, '#cc4450', 2);
  stripe(rink.width - net.line, '#cc4450', 2);
  const ring = (x: number, y: number, radius: number, colour: string, fill?: string) => {
    const place = at(x, y);
    pen.beginPath();
    // An end angle of 7 is more than a full turn, which the canvas draws as one closed ellipse.
    // The same trick is used for other round shapes here.
    pen.ellipse(place.x, place.y, radius, radius * tilt, 0, 0, 7);
    if (fill) {
      pen.fillStyle = fill;
      pen.fill();
    }
    pen.strokeStyle = colour;
    pen.lineWidth = 2;
    pen.stroke();
  };
  ring(450, 270, 62, '#3a68b8');
  ring(450, 270, 4, '#3a68b8', '#3a68b8');
  for (const x of [190, 710])
    for (const y of [130, 410]) {
      ring(x, y, 50, '#cc4450');
      ring(x, y, 4, '#cc4450', '#cc4450');
    }
  for (const side of [0, 1]) {
    const place = at(side ? rink.width - net.line : net.line, 270);
    pen.beginPath();
    // Half an ellipse that opens towards the middle of the ice: the left crease turns through 0,
    // the right one through half a circle.
    pen.ellipse(
      place.x,
      place.y,
      52,
      52 * tilt,
      0,
      side ? Math.PI / 2 : -Math.PI / 2,
      side ? (3 * Math.PI) / 2 : Math.PI / 2,
    );
    pen.fillStyle = 'rgba(120,180,235,0.6)';
    pen.fill();
    pen.strokeStyle = '#cc4450';
    pen.stroke();
  }
  // The samovar in the middle of the ice.
  const middle = at(450, 270);
  pen.save();
  pen.translate(middle.x, middle.y);
  // The emblem is drawn as if seen from straight above and squeezed by `tilt`, so it lies on the
  // ice. `restore` also ends the transparency.
  pen.scale(1, tilt);
  pen.globalAlpha = 0.3;
  pen.fillStyle = own.colours.shirt;
  pen.beginPath();
  pen.ellipse(0, 0, 20, 25, 0, 0, 7);
  pen.fill();
  pen.fillRect(-12, 22, 24, 9);
  pen.fillRect(-8, -37, 16, 14);
  pen.fillRect(18, 4, 14, 5);
  pen.lineWidth = 4;
  pen.strokeStyle = own.colours.shirt;
  pen.beginPath();
  pen.arc(-22, -8, 9, 0.8, 5.4);
  pen.stroke();
  pen.restore();
}

/**
 * Something that stands on the ice. `y` is its depth in rink units, not in the picture; the
 * smaller is painted earlier and may be covered.
 */
interface Drawn {
  y: number;
  draw(): void;
}

/** The rink as those see it who sit opposite the benches. */
export class RinkView {
  private readonly athletes = new Athletes(tall);
  /**
   * Hall and ice at the scale of the screen; missing until the first `draw`.
   */
  private still: HTMLCanvasElement | undefined;
  /** What skates have written on the ice since it was last cleaned. */
  private readonly scratches = createSurface(picture.width, picture.height);
  /**
   * Where the latest scratch of each player ended, by index and in picture units.
   */
  private readonly last = new Map<number, { x: number; y: number }>();
  private scale = 0;
  /**
   * Seconds of drawing so far, the clock of the looping movements. A call with 0 seconds leaves
   * them where they are.
   */
  private time = 0;
  /**
   * Not zero means that a break was drawn and the ice is still to be wiped whole.
   */
  private cleaned = 0;

  draw(pen: Pen, match: Match, bench: Bench, scale: number, seconds: number): void {
    this.time += seconds;
    // A repaint is costly, so changes of scale up to 0.05 are left to `drawImage` to stretch. The
    // athletes get the new scale at the same moment.
    if (!this.still || Math.abs(this.scale - scale) > 0.05) {
      this.scale = scale;
      const { canvas, context } = createSurface(picture.width * scale, picture.height * scale);
      context.scale(scale, scale);
      paintStill(context);
      this.still = canvas;
      this.athletes.setScale(scale);
    }
    pen.drawImage(this.still, 0, 0, picture.width, picture.height);
    this.scratch(match);
    pen.drawImage(this.scratches.canvas, 0, 0);
    this.drawBench(pen, match, bench);
    const things: Drawn[] = match.players.map((player, index) => ({
      y: player.y,
      draw: () => this.drawSkater(pen, match, player, index),
    }));
    things.push({ y: match.puck.y, draw: () => this.drawPuck(pen, match) });
    for (const side of [0, 1]) {
      // Each net is two things, its far part at the depth of the far post and its near part at the
      // near post. A goalkeeper between them is thus painted over the mesh and behind the near
      // post.
      things.push({ y: 270 - net.half, draw: () => this.drawNet(pen, side, false) });
      things.push({ y: 270 + net.half, draw: () => this.drawNet(pen, side, true) });
    }
    if (match.phase === 'break') {
      const machine = this.cleanerAt(match);
      // In the break the players and the puck are dropped from the list, and only the nets and the
      // machine remain.
      things.length = 0;
      for (const side of [0, 1])
        things.push({ y: 270, draw: () => (this.drawNet(pen, side, false), this.drawNet(pen, side, true)) });
      things.push({ y: machine.y, draw: () => this.drawCleaner(pen, machine) });
    }
    things.sort((a, b) => a.y - b.y);
    for (const thing of things) thing.draw();
    // Comes after the sorted things, so the mark shows through whoever stands in front of the
    // puck.
    if (match.phase !== 'break') this.markPuck(pen, match);
    this.drawGlass(pen);
    this.drawBoard(pen, match);
    const { now } = bench;
    // 250 and 36 are the place and spacing of the bench in `drawBench`; both have to change
    // together, or the bubble points at the wrong man.
    if (now) this.drawShout(pen, now.text, 250 + now.who * 36);
    // The sine is above zero for half of each round, so the lamp blinks a little more than twice a
    // second.
    if (match.phase === 'goal' && Math.sin(match.since * 14) > 0) this.drawLamp(pen, match);
  }

  private scratch(match: Match): void {
    const { context } = this.scratches;
    if (match.phase === 'break') {
      const { x, y } = at(this.cleanerAt(match).x, this.cleanerAt(match).y);
      // Wipes only what lies under the machine in this frame, so the ice grows clean along its
      // lane.
      context.clearRect(x - 46, y - 44, 92, 62);
      this.cleaned = match.since;
      return;
    }
    // The first frame after the break clears whatever was left between the lanes or was passed
    // over between two frames.
    if (this.cleaned) {
      this.cleaned = 0;
      context.clearRect(0, 0, picture.width, picture.height);
    }
    context.strokeStyle = 'rgba(120,150,178,0.2)';
    context.lineWidth = 1;
    context.beginPath();
    match.players.forEach(({ x, y, penalty }, index) => {
      const place = at(x, y);
      const before = this.last.get(index);
      const far = before ? Math.hypot(place.x - before.x, place.y - before.y) : 0;
      // Short moves are left to add up, as `last` stays where it was: somebody who moves 1 unit a
      // frame gets a line at every third frame.
      if (before && far < 3) return;
      this.last.set(index, place);
      // `last` has been moved already. A jump of more than 40, as when players are set down
      // elsewhere, or a way to the penalty seat therefore leaves no line, and the next scratch
      // starts at the new place.
      if (!before || far > 40 || penalty > 0) return;
      context.moveTo(before.x, before.y);
      context.lineTo(place.x, place.y);
    });
    context.stroke();
  }

  private shadow(pen: Pen, x: number, y: number, size: number): void {
    pen.fillStyle = 'rgba(40,70,100,0.24)';
    pen.beginPath();
    pen.ellipse(x + 3, y + 1, size, size * 0.36, 0, 0, 7);
    pen.fill();
  }

  /**
   * The pose is chosen by overwriting: skating by speed, then the goalkeeper's, then a fall or a
   * deed, and a penalty last of all. A new pose has to be put in at the rank it should have.
   */
  private drawSkater(pen: Pen, match: Match, player: Skater, index: number): void {
    const place = at(player.x, player.y);
    const colours = player.team ? match.level.colours : own.colours;
    const speed = Math.hypot(player.vx, player.vy);
    const { deed, since, goalie } = player;
    // For movements that happen once. It stops at 0.99 because `Athletes.draw` takes a share of 1
    // as 0 and would jump back to the first picture.
    const once = (length: number) => Math.min(0.99, since / length);
    // A skater at speed 130 makes one round of the legs a second, one at rest half a round. The
    // index puts the players out of step with one another.
    let [pose, share]: [PoseName, number] = [
      speed > 60 ? 'skate' : 'glide',
      this.time * (0.5 + speed / 260) + index * 0.13,
    ];
    if (goalie)
      [pose, share] = [Math.abs(player.vy) > 46 && match.phase === 'play' ? 'butterfly' : 'goalie', this.time * 0.6];
    // A fall enters at a quarter of its movement, when 0.65 of `stun` is left; at 0.4 it is at
    // 0.8, and from about 0.31 on he lies still. Being first in this chain, it wins over any deed.
    if (player.stun > 0) [pose, share] = ['fall', Math.min(0.99, (0.65 - player.stun) * 2.2 + 0.25)];
    else if (deed === 'slap' && since < 0.34) [pose, share] = ['slap', 0.3 + 0.69 * once(0.34)];
    else if (deed === 'check' && since < 0.34) [pose, share] = ['check', once(0.34)];
    else if (deed === 'cheer' && match.phase === 'goal') [pose, share] = ['cheer', this.time * 1.5 + index * 0.2];
    if (player.penalty > 0) [pose, share] = ['mourn', 0];
    else this.shadow(pen, place.x, place.y, 14);
    // While the match is only watched, nobody is marked as the player's own.
    const isOwn = index === match.selected && !match.isWatched;
    if (isOwn) {
      pen.strokeStyle = match.puck.owner === index ? '#f0a020' : '#c8323c';
      pen.lineWidth = 2.5;
      pen.beginPath();
      pen.ellipse(place.x, place.y, 20, 11, 0, 0, 7);
      pen.stroke();
    }
    // Taken from the rink's own directions, without `tilt`, since `paintAthlete` flattens the
    // figure itself.
    const angle = Math.atan2(player.dy, player.dx);
    this.athletes.draw(
      pen,
      `${player.team}${index % 4}${match.difficulty}`,
      lookFor(colours, index),
      { pose, share, angle, height: tall },
      place.x,
      place.y + 2,
    );
    if (!isOwn) return;
    pen.fillStyle = '#c8323c';
    pen.beginPath();
    pen.moveTo(place.x - 6, place.y - 60);
    pen.lineTo(place.x + 6, place.y - 60);
    pen.lineTo(place.x, place.y - 52);
    pen.fill();
  }

  private drawPuck(pen: Pen, { puck }: Match): void {
    const place = at(puck.x, puck.y);
    const speed = Math.hypot(puck.vx, puck.vy);
    // Only a loose, fast puck has a streak. It shows the way of the last twentieth of a second: 20
    // units at speed 400, with the depth squeezed like the ice.
    if (puck.owner === undefined && speed > 200) {
      pen.strokeStyle = 'rgba(30,40,60,0.26)';
      pen.lineWidth = 5;
      pen.lineCap = 'round';
      pen.beginPath();
      pen.moveTo(place.x, place.y);
      pen.lineTo(place.x - puck.vx * 0.05, place.y - puck.vy * 0.05 * tilt);
      pen.stroke();
    }
    // Two discs, the lower dark and the upper lighter, give the puck its thickness.
    pen.fillStyle = '#0c0e14';
    pen.beginPath();
    pen.ellipse(place.x, place.y + 1.6, 6.4, 4.2, 0, 0, 7);
    pen.fill();
    pen.fillStyle = '#3a4050';
    pen.beginPath();
    pen.ellipse(place.x, place.y - 0.6, 6, 3.7, 0, 0, 7);
    pen.fill();
  }

  /** Behind three broad backs it is still seen where the puck is. */
  private markPuck(pen: Pen, { puck }: Match): void {
    const { x, y } = at(puck.x, puck.y);
    pen.fillStyle = 'rgba(12,14,20,0.6)';
    pen.beginPath();
    pen.ellipse(x, y, 6, 3.9, 0, 0, 7);
    pen.fill();
    pen.strokeStyle = '#ffb020';
    pen.lineWidth = 2;
    pen.beginPath();
    pen.ellipse(x, y, 11, 7.4, 0, 0, 7);
    pen.stroke();
  }

  /**
   * `a` and `b` are the far and the near post, `c` and `d` the corners behind them, each drawn in
   * by 5. Side 1 has its back to the right.
   */
  private drawNet(pen: Pen, side: number, isNear: boolean): void {
    const front = side ? rink.width - net.line : net.line;
    const back = front + (side ? net.depth : -net.depth);
    const high = 30;
    const [a, b] = [at(front, 270 - net.half), at(front, 270 + net.half)];
    const [c, d] = [at(back, 270 - net.half + 5), at(back, 270 + net.half - 5)];
    if (!isNear) {
      pen.strokeStyle = 'rgba(90,100,120,0.6)';
      pen.lineWidth = 0.8;
      pen.beginPath();
      // Nine threads climb the back to 24 and run over the roof to the crossbar at 30.
      for (let step = 0; step <= 8; step++) {
        const share = step / 8;
        const [x, y] = [c.x + (d.x - c.x) * share, c.y + (d.y - c.y) * share];
        pen.moveTo(x, y);
        pen.lineTo(x, y - high * 0.8);
        pen.lineTo(a.x + (b.x - a.x) * share, a.y + (b.y - a.y) * share - high);
      }
      // Five threads across the back, 6 apart from the ice up to 24.
      for (let up = 0; up <= 4; up++) {
        pen.moveTo(c.x, c.y - (high * 0.8 * up) / 4);
        pen.lineTo(d.x, d.y - (high * 0.8 * up) / 4);
      }
      pen.stroke();
    }
    pen.strokeStyle = '#d02c38';
    pen.lineWidth = 4.5;
    pen.lineCap = 'round';
    pen.lineJoin = 'round';
    pen.beginPath();
    // The near part carries the crossbar, so that it passes in front of a goalkeeper who stands
    // inside.
    if (isNear) {
      pen.moveTo(b.x, b.y);
      pen.lineTo(b.x, b.y - high);
      pen.lineTo(a.x, a.y - high);
    } else {
      pen.moveTo(a.x, a.y);
      pen.lineTo(a.x, a.y - high);
    }
    pen.stroke();
  }

  /** Coach, reserve and doctor; beyond them those who drink from a flask. */
  private drawBench(pen: Pen, match: Match, { now }: Bench): void {
    const draw = (x: number, colours: typeof own.colours, index: number, isUp: boolean) => {
      const look: AthleteLook = {
        skin: faces[index % 4]!,
        hair: ['#9a9a94', '#3a2a20', '#c8c4b8'][index % 3],
        ...colours,
        boots: '#14161c',
      };
      // Whoever is up moves six times as fast as whoever sits through the game.
      const share = this.time * (isUp ? 1.8 : 0.3) + index * 0.3;
      this.athletes.draw(
        pen,
        `bench${index}${x < 480}${match.difficulty}`,
        look,
        { pose: isUp ? 'cheer' : 'stand', share, angle: Math.PI / 2, height: 44 },
        x,
        127,
      );
    };
    const coat = { ...own.colours, shirt: '#4a3a30', trim: '#c8b890' };
    // Player 0 answers for the whole home team and player 4 for the rivals, as the fours follow
    // each other in `players`.
    const hasScored = (index: number) => match.phase === 'goal' && match.players[index]!.deed === 'cheer';
    const clothes = [coat, own.colours, { ...coat, shirt: '#e8e8e4' }];
    for (const [index, colours] of clothes.entries())
      draw(250 + index * 36, colours, index, now?.who === index || hasScored(0));
    const theirs = [{ ...coat, shirt: '#30404a' }, match.level.colours, match.level.colours];
    for (const [index, colours] of theirs.entries()) draw(640 + index * 36, colours, index + 3, hasScored(4));
    // Painted after the people, so that the low boards hide their legs.
    pen.fillStyle = '#eef0f2';
    pen.fillRect(226, 108, 122, 17);
    pen.fillRect(616, 108, 122, 17);
    pen.fillStyle = own.colours.shirt;
    pen.fillRect(226, 108, 122, 3);
    pen.fillStyle = match.level.colours.shirt;
    pen.fillRect(616, 108, 122, 3);
    this.drawTea(pen);
  }

  private drawTea(pen: Pen): void {
    pen.fillStyle = '#c89028';
    pen.beginPath();
    pen.ellipse(366, 101, 8, 10, 0, 0, 7);
    pen.fill();
    pen.fillRect(361, 110, 10, 5);
    pen.fillRect(363, 87, 6, 5);
    pen.strokeStyle = 'rgba(255,255,255,0.5)';
    pen.lineWidth = 1.5;
    pen.beginPath();
    for (const side of [-2, 2]) {
      pen.moveTo(366 + side, 85);
      pen.quadraticCurveTo(366 + side + Math.sin(this.time * 3) * 4, 76, 366 + side, 68);
    }
    pen.stroke();
  }

  private drawShout(pen: Pen, text: string, x: number): void {
    pen.font = 'bold 17px "Trebuchet MS", "Liberation Sans", Arial, sans-serif';
    pen.textAlign = 'left';
    const width = pen.measureText(text).width + 22;
    // The scoreboard hangs to the right of them.
    const [left, top] = [Math.min(x + 14, 362 - width), 14 + Math.sin(this.time * 26) * 0.8];
    pen.fillStyle = '#fffdf4';
    pen.strokeStyle = '#14161c';
    pen.lineWidth = 2;
    pen.beginPath();
    // The tail keeps 8 from the bubble's left edge and still ends at the speaker when the bubble
    // has been pushed aside.
    const tail = Math.max(left + 8, x - 12);
    pen.moveTo(tail, top + 30);
    pen.lineTo(x + 2, top + 58);
    pen.lineTo(tail + 18, top + 30);
    pen.lineTo(left + width, top + 30);
    pen.lineTo(left + width, top);
    pen.lineTo(left, top);
    pen.lineTo(left, top + 30);
    pen.closePath();
    // The fill comes second and covers the inner half of the line, so the outline is thin.
    pen.stroke();
    pen.fill();
    pen.fillStyle = '#14161c';
    pen.fillText(text, left + 11, top + 21);
  }

  /**
   * The boards on our side, painted over the players so that those close to them are seen through
   * the glass.
   */
  private drawGlass(pen: Pen): void {
    pen.fillStyle = 'rgba(200,225,240,0.12)';
    pen.fillRect(122, 563, 716, 26);
    pen.fillStyle = 'rgba(238,240,242,0.85)';
    pen.fillRect(122, 588, 716, 3);
    pen.fillStyle = '#3a4458';
    pen.fillRect(428, 588, 104, 24);
    pen.fillStyle = '#c8ccd4';
    pen.font = 'bold 9px "Liberation Sans", Arial, sans-serif';
    pen.textAlign = 'center';
    pen.fillText('ПОДУМАЙ', 480, 603);
  }

  private drawBoard(pen: Pen, { score, clock, period, phase, level, players }: Match): void {
    const [left, top, width] = [372, 4, 216];
    pen.fillStyle = '#0a0c12';
    pen.fillRect(left, top, width, 60);
    pen.strokeStyle = '#58617a';
    pen.lineWidth = 2;
    pen.strokeRect(left, top, width, 60);
    // Rounded up, so 0:00 shows only when no time is left: 65.2 seconds read 1:06. A clock that
    // has run below zero reads 0:00.
    const seconds = Math.max(0, Math.ceil(clock));
    const time = `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, '0')}`;
    pen.textAlign = 'center';
    pen.font = 'bold 11px "Liberation Sans", Arial, sans-serif';
    pen.fillStyle = '#e8e4d8';
    pen.fillText(own.name.toUpperCase(), left + 45, top + 16, 80);
    pen.fillText(level.rival.toUpperCase(), left + width - 45, top + 16, 80);
    pen.fillText(phase === 'final' ? 'КОНЕЦ' : `${period}-й ПЕРИОД`, left + width / 2, top + 53, 80);
    pen.font = 'bold 27px "Liberation Mono", monospace';
    pen.fillStyle = '#ff6a3a';
    pen.fillText(String(score[0]), left + 45, top + 44);
    pen.fillText(String(score[1]), left + width - 45, top + 44);
    pen.fillStyle = '#ffd24a';
    pen.fillText(time, left + width / 2, top + 38);
    // There is room for one penalty. If several sit, the one with the lowest index is shown until
    // his time is over.
    const sitting = players.find(({ penalty }) => penalty > 0);
    if (!sitting) return;
    const who = sitting.team ? level.rival : own.name;
    if (phase === 'penalty') this.drawWord(pen, `№ ${sitting.number}, «${who}»: сидеть и думать`);
    pen.fillStyle = '#b8202c';
    pen.fillRect(left - 1, top + 61, width + 2, 22);
    pen.fillStyle = '#fff';
    pen.font = 'bold 14px "Liberation Sans", Arial, sans-serif';
    pen.fillText(`№ ${sitting.number}, ${who}: ${Math.ceil(sitting.penalty)}`, left + width / 2, top + 77, width - 10);
  }

  /** What the referee says stands on the ice for a moment. */
  private drawWord(pen: Pen, text: string): void {
    pen.font = 'bold 26px "Trebuchet MS", "Liberation Sans", Arial, sans-serif';
    // The plate grows with the text up to 700; a longer text is squeezed into it.
    const width = Math.min(700, pen.measureText(text).width + 40);
    pen.fillStyle = 'rgba(184,32,44,0.92)';
    pen.fillRect(480 - width / 2, 200, width, 46);
    pen.fillStyle = '#fff';
    pen.fillText(text, 480, 232, width - 24);
  }

  private drawLamp(pen: Pen, match: Match): void {
    // A cheer of player 0 means a goal for the home team, which shoots at the right-hand net, so
    // the lamp there lights up.
    const scorer = match.players[0]!.deed === 'cheer' ? 0 : 1;
    const place = at(scorer ? 12 : rink.width - 12, 270);
    const glow = pen.createRadialGradient(place.x, place.y - 60, 4, place.x, place.y - 60, 120);
    glow.addColorStop(0, 'rgba(255,60,40,0.85)');
    glow.addColorStop(1, 'rgba(255,40,20,0)');
    pen.fillStyle = glow;
    pen.fillRect(place.x - 120, place.y - 180, 240, 240);
  }

  // ── Between the periods ──

  /** Five lanes, there and back. */
  private cleanerAt({ since }: Match): { x: number; y: number; side: number } {
    // With seven lanes 75 apart the machine goes from depth 44 to 494, and every second lane leads
    // back to the left.
    const lanes = 7;
    // The work ends 0.6 before the break does. The cap keeps `lane` at 6 or below, so the machine
    // waits at the end of the last lane. A `way` of 1.25 is a quarter of lane 1: x 650, y 119,
    // heading left.
    const way = Math.min(0.999, since / (pauses.break - 0.6)) * lanes;
    const lane = Math.floor(way);
    const side = lane % 2 ? -1 : 1;
    const share = way - lane;
    return { x: side > 0 ? 50 + share * 800 : 850 - share * 800, y: 44 + lane * 75, side };
  }

  private drawCleaner(pen: Pen, { x, y, side }: { x: number; y: number; side: number }): void {
    const place = at(x, y);
    pen.save();
    pen.translate(place.x, place.y);
    // Everything below is drawn for a machine that drives to the right; a `side` of -1 mirrors it,
    // with the wet trail still behind.
    pen.scale(side, 1);
    const wet = pen.createLinearGradient(-190, 0, -40, 0);
    wet.addColorStop(0, 'rgba(255,255,255,0)');
    wet.addColorStop(1, 'rgba(255,255,255,0.85)');
    pen.fillStyle = wet;
    pen.fillRect(-190, -14, 150, 30);
    this.shadow(pen, 0, 8, 48);
    // A dark block 1.5 larger on each side serves as the outline.
    const block = (colour: string, left: number, top: number, width: number, height: number) => {
      pen.fillStyle = '#14161c';
      pen.fillRect(left - 1.5, top - 1.5, width + 3, height + 3);
      pen.fillStyle = colour;
      pen.fillRect(left, top, width, height);
    };
    block('#3a4048', -44, -6, 12, 14);
    block('#d8dce0', -34, -40, 76, 42);
    block('#c8323c', -34, -24, 76, 9);
    block('#e8ecf0', 2, -56, 38, 20);
    pen.translate(-18, -34);
    const driver: AthleteLook = {
      skin: '#e4b48c',
      hair: '#8a8a84',
      shirt: '#4a5a3a',
      trim: '#c8b890',
      shorts: '#3a4030',
      socks: '#3a4030',
      boots: '#14161c',
    };
    // Bent thighs and knees turn the `hold` pose into a man who sits. He is painted afresh in each
    // frame, not through `athletes`, and between two moves of the origin that cancel each other.
    paintAthlete(pen, driver, { ...poses.hold(0), left: [1.5, 1.5], right: [1.5, 1.5] }, 0.3, 44);
    pen.translate(18, 34);
    for (const wheel of [-18, 24]) {
      pen.fillStyle = '#14161c';
      pen.beginPath();
      pen.arc(wheel, 4, 9, 0, 7);
      pen.fill();
      pen.fillStyle = '#707884';
      pen.beginPath();
      pen.arc(wheel, 4, 4, 0, 7);
      pen.fill();
    }
    pen.restore();
  }
}
