/*
 * Paints the player's overlay on a 2D canvas, afresh on each call of `drawHud`, from the game and
 * a `HudState`, and changes neither. `drawHud` scales the canvas to 540 units of height and then
 * hands one pen to a helper for each part of the picture. That pen is shared state: font, fill and
 * line width stay as the last helper left them, so the order of the calls and the `font` calls
 * between them matter. Damage comes first and is all that a dead player gets.
 */
import { keyLabel } from '#kits/games/key-label.ts';
import { turnBetween, yawTo } from '#kits/games/minds.ts';
import type { Words } from '#kits/games/words.ts';
import { type Camera, project } from '#lib/gpu/camera.ts';
import { clamp } from '#lib/numbers.ts';
import { patience } from '../minds/inspection.ts';
import { ammo, weapons } from '../rules/arms.ts';
import type { Game } from '../rules/game.ts';
import { isDue, placesOf } from '../rules/goals.ts';
import type { Focus, Text } from '../rules/records.ts';

/**
 * The position is in the world, not on the screen: speeches() projects it anew for each picture
 * and lifts it by 0.15, so the words float above the given point.
 */
export interface Speech {
  text: string;
  x: number;
  y: number;
  z: number;
  /** Seconds left. */
  t: number;
}

export interface HudState {
  words: Words;
  /**
   * A raw key, not a label: prompt() sends it through keyLabel and words.say before showing it.
   */
  useKey: string;
  speeches: readonly Speech[];
  /**
   * `dir` is a yaw in the world, compared with the player's own. Without one no arc is drawn. `t`
   * doubles as the arc's opacity.
   */
  hurts: readonly { dir: number | undefined; t: number }[];
  camera: Camera;
  /** Seconds since an objective changed, or the list was asked for. */
  goalsT: number;
  /**
   * The hit mark shows while this is above 0 and fades over the last sixth: at 0.1 it is drawn
   * with opacity 0.6.
   */
  hitT: number;
  hasLock: boolean;
}

type Pen = CanvasRenderingContext2D;
const paper = '#e6dfc6';
/**
 * The same red, green and blue as `paper` (e6, df, c6 are 230, 223, 198) at 60 %, so the two
 * should be changed together.
 */
const dim = 'rgba(230,223,198,0.6)';

/**
 * Each pair is Russian first, English second. The record must name each kind of focus, or it does
 * not compile. The `plant` pair goes unused, since prompt() takes the label of the object itself
 * there.
 */
const prompts: Readonly<Record<Focus['kind'], Text>> = {
  free: ['освободить', 'set free'],
  papers: ['показать документы', 'show your papers'],
  strike: ['уложить спать', 'send to sleep'],
  feed: ['угостить колбасой', 'offer the sausage'],
  plant: ['', ''],
  siren: ['перерезать провод', 'cut the wire'],
};

/**
 * Leaves textAlign, lineWidth, lineJoin and both styles changed, so a caller that strokes
 * afterwards must set its own width. The font and globalAlpha are the caller's, and must be set
 * before.
 */
function write(pen: Pen, text: string, x: number, y: number, colour: string, align: CanvasTextAlign = 'left'): void {
  pen.textAlign = align;
  // An edge all around: snow and noon are as bright as the letters.
  pen.lineWidth = 2.4;
  pen.lineJoin = 'round';
  pen.strokeStyle = 'rgba(16,18,14,0.72)';
  // The stroke comes before the fill. It straddles the outline, 1.2 units to each side, and the
  // fill then covers the inner half; the other way round it would eat into the letters.
  pen.strokeText(text, x, y);
  pen.fillStyle = colour;
  pen.fillText(text, x, y);
}

export function clearHud(canvas: HTMLCanvasElement): void {
  const pen = canvas.getContext('2d')!;
  // drawHud leaves its scale on the context, and the size used in the next line is in canvas
  // pixels, so the scale has to go first.
  pen.resetTransform();
  pen.clearRect(0, 0, canvas.width, canvas.height);
}

/** All of it is measured in lines of 540, and stays sharp at any size. */
export function drawHud(canvas: HTMLCanvasElement, game: Game, state: HudState): void {
  const pen = canvas.getContext('2d')!;
  pen.setTransform(1, 0, 0, 1, 0, 0);
  pen.clearRect(0, 0, canvas.width, canvas.height);
  // A canvas of 1920 by 1080 gives a scale of 2 and a width of 960 units. The height is 540 by
  // definition; only the width varies with the shape of the window.
  const scale = canvas.height / 540;
  pen.setTransform(scale, 0, 0, scale, 0, 0);
  const [w, h] = [canvas.width / scale, 540];
  const font = (size: number, weight = 'bold') => {
    pen.font = `${weight} ${size}px "Trebuchet MS", "Liberation Sans", sans-serif`;
  };
  // Stands before the check for death, so the red edge remains when the rest of the display is
  // gone.
  hurt(pen, game, state, w, h);
  if (game.player.dead) return;
  speeches(pen, game, state, w, h);
  // speeches() has set its own italic font, and compass() and body() write without choosing one.
  font(13);
  compass(pen, game, w);
  sights(pen, game, state, w, h);
  body(pen, game, h);
  weapon(pen, game, w, h, font);
  font(14);
  notices(pen, game, h);
  hint(pen, game, font);
  grenades(pen, game, w, h);
  goals(pen, game, state, w, font);
  prompt(pen, game, state, w, h, font);
}

function hurt(pen: Pen, { player }: Game, { hurts }: HudState, w: number, h: number): void {
  // Below 35 health the edge stays red for good: at 14 health it is (35 - 14) / 35 * 0.45 = 0.27.
  // A fresh hit, through hurtT, can only make it stronger, since the larger of the two counts.
  const bad = clamp((35 - player.hp) / 35) * 0.45;
  const strength = Math.max(bad, player.hurtT * 0.9);
  if (strength > 0.01) {
    const edge = pen.createRadialGradient(w / 2, h / 2, h * 0.32, w / 2, h / 2, h * 0.95);
    edge.addColorStop(0, 'rgba(120,0,0,0)');
    edge.addColorStop(1, `rgba(120,0,0,${strength})`);
    pen.fillStyle = edge;
    pen.fillRect(0, 0, w, h);
  }
  for (const { dir, t } of hurts) {
    if (dir === undefined) continue;
    pen.save();
    pen.translate(w / 2, h / 2);
    // Who stands to the right has a smaller yaw.
    pen.rotate(-turnBetween(player.yaw, dir));
    pen.fillStyle = `rgba(220,50,30,${clamp(t)})`;
    pen.beginPath();
    // A thin crescent above the middle of the screen, turned towards the source by the rotation.
    // Its curves pass through -100 and -96 at the centre, so it is 4 units thick there.
    pen.moveTo(-26, -92);
    pen.quadraticCurveTo(0, -108, 26, -92);
    pen.quadraticCurveTo(0, -100, -26, -92);
    pen.fill();
    pen.restore();
  }
}

/** Whoever is out of sight is heard from a side. */
function speeches(
  pen: Pen,
  { player, notices: told }: Game,
  { speeches: list, camera }: HudState,
  w: number,
  h: number,
): void {
  pen.font = 'italic bold 15px "Trebuchet MS", "Liberation Sans", sans-serif';
  // Baselines already used in this picture. With no notices the lowest is 540 - 118 = 422, so a
  // second speaker out of sight moves up to 405.
  const taken: number[] = [];
  // Above what was told at the left, which may be long.
  const lowest = h - 118 - Math.max(0, told.filter(({ isHint }) => !isHint).length - 1) * 19;
  for (const { text: said, x, y, z, t } of list) {
    const [px, py, depth] = project(camera, [x, y + 0.15, z], w / h);
    // Nothing is asked about the lower edge: a point below the screen still counts as seen, and
    // its line is held at `lowest`.
    const isSeen = depth > 0 && px > 0 && px < 1 && py > 0;
    const aside = turnBetween(player.yaw, yawTo(player, { x, z }));
    const text = isSeen ? said : aside > 0 ? `◂ ${said}` : `${said} ▸`;
    // Measured with the arrow included, and only after the font is set. Half the width then keeps
    // the whole text 8 units inside either edge, not just its middle.
    const half = pen.measureText(text).width / 2;
    const at = isSeen ? clamp(px * w, half + 8, w - half - 8) : w / 2;
    pen.globalAlpha = clamp(t * 2);
    let line = isSeen ? clamp(py * h, 50, lowest) : lowest;
    // Two who speak at once are both read.
    while (taken.some((other) => Math.abs(other - line) < 17)) line -= 17;
    taken.push(line);
    write(pen, text, at, line, '#f4ecd0', 'center');
    // globalAlpha outlives the call, so a fading speech would otherwise make everything drawn
    // after it pale.
    pen.globalAlpha = 1;
  }
}

function compass(pen: Pen, game: Game, w: number): void {
  const { player } = game;
  const half = 150;
  pen.fillStyle = 'rgba(14,16,12,0.45)';
  pen.fillRect(w / 2 - half, 10, half * 2, 20);
  pen.save();
  pen.beginPath();
  pen.rect(w / 2 - half, 4, half * 2, 32);
  pen.clip();
  // One radian is 105 units, so the strip shows about 82 degrees to each side. The minus is there
  // because yaw grows to the left.
  const spot = (yaw: number) => w / 2 - turnBetween(player.yaw, yaw) * 105;
  // In the order of growing yaw, which runs anticlockwise: a quarter turn from north is west.
  const names = game.lang === 'en' ? ['N', 'W', 'S', 'E'] : ['С', 'З', 'Ю', 'В'];
  // A mark for each 15 degrees: a letter at every sixth, a taller stroke at the other multiples of
  // three.
  for (let at = 0; at < 24; at++) {
    const yaw = (at / 24) * 2 * Math.PI;
    const x = spot(yaw);
    if (at % 6 === 0) write(pen, names[at / 6]!, x, 25, paper, 'center');
    else {
      pen.fillStyle = dim;
      pen.fillRect(x, 16, 1, at % 3 ? 5 : 9);
    }
  }
  // Starts as the widest angle that counts, 0.3 radians or about 17 degrees. `far` stays 0 if no
  // goal lies within it, and then no distance is written.
  let ahead = { aside: 0.3, far: 0 };
  for (const goal of game.objectives) {
    if (!isDue(game, goal)) continue;
    for (const place of placesOf(game, goal)) {
      const far = Math.hypot(place.x - player.x, place.z - player.z);
      // Goals beyond the ends of the strip wait at its edge, 5 units in, to show which way to
      // turn.
      const x = clamp(spot(yawTo(player, place)), w / 2 - half + 5, w / 2 + half - 5);
      const aside = Math.abs(turnBetween(player.yaw, yawTo(player, place)));
      if (aside < ahead.aside) ahead = { aside, far };
      pen.fillStyle = goal.optional ? '#9ab8d0' : '#f0c050';
      pen.beginPath();
      pen.moveTo(x, 31);
      // The mark shrinks with distance: 22 units tall close by, 18 at a distance of 100, and 14
      // from 200 onwards.
      pen.lineTo(x - 5, 9 + Math.min(8, far / 25));
      pen.lineTo(x + 5, 9 + Math.min(8, far / 25));
      pen.fill();
    }
  }
  // Ends the clipping, which reaches down only to 36; the distance below is written at 48 and
  // would be cut away.
  pen.restore();
  pen.fillStyle = '#f0e8c8';
  pen.fillRect(w / 2 - 0.5, 30, 1, 5);
  // How far it is to what he looks towards.
  if (ahead.far > 3)
    write(pen, `${Math.round(ahead.far)} ${game.lang === 'en' ? 'm' : 'м'}`, w / 2, 48, '#f0d080', 'center');
}

function sights(pen: Pen, game: Game, { hitT, hasLock }: HudState, w: number, h: number): void {
  const { player, cur } = game;
  if (!hasLock || !cur) return;
  const { spread, cat } = weapons[cur];
  const isLined = player.aim > 0.6 && cat < 3;
  // Comes before the return for aimed weapons, so a hit is confirmed even when the cross is
  // hidden.
  if (hitT > 0) {
    pen.strokeStyle = `rgba(255,240,200,${clamp(hitT * 6)})`;
    pen.lineWidth = 2;
    pen.beginPath();
    for (const [x, y] of [
      [1, 1],
      [-1, 1],
      [1, -1],
      [-1, -1],
    ] as const) {
      pen.moveTo(w / 2 + x * 6, h / 2 + y * 6);
      pen.lineTo(w / 2 + x * 12, h / 2 + y * 12);
    }
    pen.stroke();
  }
  if (isLined || cat === 5) return;
  // With a spread of 0.02, no aim and no kick the gap is 4 + 0.02 * 260 = 9.2 at rest, and 17 at a
  // speed of 5. Full aim leaves 30 % of the part for spread and speed: 7.9 instead of 17.
  const gap =
    4 + (spread + (Math.hypot(player.vx, player.vz) / 5) * 0.03) * 260 * (1 - player.aim * 0.7) + player.kick * 16;
  pen.fillStyle = 'rgba(240,235,210,0.8)';
  for (const side of [-1, 1]) {
    // Rectangles grow to the right and down, so the strokes on the negative side start 7 earlier
    // and end at the gap.
    pen.fillRect(w / 2 + side * gap - (side < 0 ? 7 : 0), h / 2 - 0.75, 7, 1.5);
    pen.fillRect(w / 2 - 0.75, h / 2 + side * gap - (side < 0 ? 7 : 0), 1.5, 7);
  }
  pen.fillRect(w / 2 - 0.75, h / 2 - 0.75, 1.5, 1.5);
}

/** Health, stance, noise, and the eye that opens when somebody looks. */
function body(pen: Pen, game: Game, h: number): void {
  const { player } = game;
  pen.fillStyle = 'rgba(14,16,12,0.5)';
  pen.fillRect(12, h - 74, 176, 62);
  figure(pen, 34, h - 18, player.crouch, player.lean);
  const bar = (y: number, share: number, colour: string) => {
    pen.fillStyle = 'rgba(0,0,0,0.55)';
    pen.fillRect(62, y, 116, 8);
    pen.fillStyle = colour;
    pen.fillRect(62, y, 116 * clamp(share), 8);
  };
  bar(h - 60, player.hp / 100, player.hp > 50 ? '#9ab060' : player.hp > 25 ? '#d0a040' : '#c84030');
  bar(h - 44, player.noise, '#d8d0b0');
  // Rounded up, so that somebody with 0.3 health left does not read 0.
  write(pen, `${Math.ceil(player.hp)}`, 174, h - 52, 'rgba(255,255,255,0.85)', 'right');
  eyeOf(pen, 78, h - 24, player.seen);
  if (game.disguised) write(pen, game.lang === 'en' ? 'in uniform' : 'в форме', 98, h - 19, '#d8c890');
  else if (player.plain < 0.5) write(pen, game.lang === 'en' ? 'hidden' : 'скрыт', 98, h - 19, '#a8c890');
}

function figure(pen: Pen, x: number, y: number, low: number, lean: number): void {
  pen.save();
  pen.translate(x, y);
  pen.rotate(lean * 0.28);
  pen.strokeStyle = pen.fillStyle = paper;
  pen.lineWidth = 5;
  pen.lineCap = 'round';
  // The feet are at 0 and up is negative. From standing to a full crouch the hip goes from -18 to
  // -11 and the neck from -33 to -23.
  const hip = -18 + low * 7;
  const neck = hip - 15 + low * 3;
  const bend = low * 8;
  const line = (...points: readonly (readonly [number, number])[]) => {
    pen.beginPath();
    // On an empty path the first lineTo only sets the starting point, so no moveTo is needed.
    for (const [px, py] of points) pen.lineTo(px, py);
    pen.stroke();
  };
  line([-4, 0], [-4 - bend * 0.5, hip / 2], [0, hip]);
  line([5, 0], [5 + bend * 0.6, hip / 2], [0, hip]);
  line([0, hip], [bend * 0.4, neck]);
  pen.beginPath();
  // An end angle of 7 is more than a full turn, which closes the circle. The pupil and the grenade
  // mark do the same.
  pen.arc(bend * 0.6, neck - 8, 4.6, 0, 7);
  pen.fill();
  pen.restore();
}

function eyeOf(pen: Pen, x: number, y: number, seen: number): void {
  // Runs from 1, nearly shut, to 7. A curve reaches only half way to its control point, so the
  // widest eye opens 5.25 units up and down.
  const open = 1 + clamp(seen) * 6;
  pen.strokeStyle = pen.fillStyle = seen >= 1 ? '#ff6a4a' : seen > 0.4 ? '#f0c050' : dim;
  pen.lineWidth = 1.6;
  pen.beginPath();
  pen.moveTo(x - 13, y);
  pen.quadraticCurveTo(x, y - open * 1.5, x + 13, y);
  pen.quadraticCurveTo(x, y + open * 1.5, x - 13, y);
  pen.stroke();
  if (seen <= 0.05) return;
  pen.beginPath();
  pen.arc(x, y, Math.min(4, open * 0.62), 0, 7);
  pen.fill();
}

function weapon(pen: Pen, game: Game, w: number, h: number, font: (size: number, weight?: string) => void): void {
  const { cur, mag, ammo: rounds, charges, player } = game;
  // Empty hands hide the whole panel, grenades and charges included.
  if (!cur) return;
  const { name, ammo: kind, mag: size } = weapons[cur];
  pen.fillStyle = 'rgba(14,16,12,0.5)';
  pen.fillRect(w - 178, h - 74, 166, 62);
  write(pen, game.L(name), w - 22, h - 56, paper, 'right');
  font(26);
  const left = kind ? (rounds[kind] ?? 0) : 0;
  // With a magazine both it and the reserve are shown; with ammunition alone, one total; with
  // neither, no number at all.
  if (size) {
    write(pen, `${mag[cur] ?? 0}`, w - 72, h - 24, mag[cur] ? '#f4ecd0' : '#e06040', 'right');
    font(15);
    write(pen, `/ ${left}`, w - 66, h - 25, dim);
  } else if (kind) write(pen, `${left}`, w - 22, h - 24, '#f4ecd0', 'right');
  font(12);
  const nades = rounds.nades ?? 0;
  // Empty entries are filtered out, so charges move up to the first row when there are no
  // grenades.
  const extra = [
    nades ? `${game.L(ammo.nades.name)} ${nades}` : '',
    charges ? `${game.L(['тротил', 'TNT'])} ${charges}` : '',
  ].filter(Boolean);
  for (const [at, text] of extra.entries()) write(pen, text, w - 170, h - 34 + at * 15, '#c8c0a0');
  if (player.w.state !== 'reload') return;
  pen.fillStyle = '#d8c890';
  // The time runs down while the bar grows: with 0.5 left of a reload of 2 it is 0.75 * 166 =
  // 124.5 long.
  pen.fillRect(w - 178, h - 12, 166 * clamp(1 - player.w.t / weapons[cur].reload), 2);
}

function notices(pen: Pen, game: Game, h: number): void {
  const list = game.notices.filter(({ isHint }) => !isHint);
  list.forEach(({ text, colour, t }, at) => {
    pen.globalAlpha = clamp(t * 1.5);
    // The last notice stays at the bottom and older ones are pushed up: three of them stand at
    // 410, 429 and 448.
    write(pen, text, 14, h - 92 - (list.length - 1 - at) * 19, colour);
    pen.globalAlpha = 1;
  });
}

/** What lies at one's feet and will not lie there long: a mark on the side where it is. */
function grenades(pen: Pen, { projs, player }: Game, w: number, h: number): void {
  for (const one of projs) {
    const far = Math.hypot(one.x - player.x, one.z - player.z);
    if (one.kind === 'bazooka' || far > 9 || (one.owner === 'player' && one.t < 1)) continue;
    pen.save();
    pen.translate(w / 2, h / 2);
    pen.rotate(-turnBetween(player.yaw, yawTo(player, one)));
    // Moves outwards along the direction just turned to, so the mark circles the middle at 66
    // units. Before the rotation it would stay above the centre.
    pen.translate(0, -66);
    pen.fillStyle = pen.strokeStyle = far < 6.5 ? '#ff7a50' : '#f0c050';
    pen.lineWidth = 2;
    pen.beginPath();
    pen.ellipse(0, 0, 6, 7.5, 0, 0, 7);
    pen.rect(-2.5, -12, 5, 5);
    pen.fill();
    pen.beginPath();
    pen.moveTo(-8, -17);
    pen.lineTo(0, -24);
    pen.lineTo(8, -17);
    pen.stroke();
    pen.restore();
  }
}

/** At the upper left, where neither the objectives nor the weapon lie. */
function hint(pen: Pen, game: Game, font: (size: number, weight?: string) => void): void {
  // Only the first hint is shown; others wait until it has left the list.
  const shown = game.notices.find(({ isHint }) => isHint);
  if (!shown) return;
  // Must come before wrap(), which measures with whatever font is set.
  font(16);
  const lines = wrap(pen, shown.text, 270);
  pen.globalAlpha = clamp(shown.t * 1.5);
  pen.fillStyle = 'rgba(14,16,12,0.66)';
  pen.fillRect(12, 44, 296, lines.length * 21 + 15);
  pen.fillStyle = '#e8c870';
  pen.fillRect(12, 44, 3, lines.length * 21 + 15);
  lines.forEach((line, at) => {
    write(pen, line, 25, 66 + at * 21, shown.colour);
  });
  pen.globalAlpha = 1;
}

function wrap(pen: Pen, text: string, most: number): string[] {
  const lines = [''];
  // Only plain spaces split. The no-break space in goals() thus keeps the tick box on the line of
  // the last word. A word wider than `most` is not broken.
  for (const word of text.split(' ')) {
    const longer = `${lines.at(-1)} ${word}`.trim();
    if (pen.measureText(longer).width <= most) lines[lines.length - 1] = longer;
    else lines.push(word);
  }
  return lines;
}

function goals(
  pen: Pen,
  game: Game,
  { goalsT }: HudState,
  w: number,
  font: (size: number, weight?: string) => void,
): void {
  if (game.alarm) {
    const isOn = game.realT % 1 < 0.6;
    font(15);
    write(pen, game.lang === 'en' ? 'ALARM' : 'ТРЕВОГА', w - 14, 26, isOn ? '#ff6a4a' : '#b84a34', 'right');
  }
  // The list is fully visible until 6 seconds, fades during the seventh and is then skipped. The
  // alarm above does not depend on it.
  const alpha = clamp(7 - goalsT);
  if (alpha <= 0) return;
  font(13);
  pen.globalAlpha = alpha;
  let y = 64;
  for (const goal of game.objectives) {
    const mark = goal.state === 'done' ? '☑' : goal.state === 'failed' ? '☒' : '☐';
    const colour =
      goal.state === 'done' ? '#a8c890' : goal.state === 'failed' ? '#e08070' : goal.optional ? '#b8c8d0' : paper;
    // On the other side there may be a hint.
    for (const line of wrap(pen, `${game.L(goal.text)}\u00a0${mark}`, w / 2 - 24)) {
      write(pen, line, w - 14, y, colour, 'right');
      y += 17;
    }
    y += 3;
  }
  pen.globalAlpha = 1;
}

function prompt(
  pen: Pen,
  game: Game,
  { useKey, words }: HudState,
  w: number,
  h: number,
  font: (size: number, weight?: string) => void,
): void {
  const { focus, planting, inspectT } = game;
  font(15);
  if (inspectT > 0 && game.disguised) {
    const share = clamp(inspectT / patience);
    write(pen, game.lang === 'en' ? 'PAPERS' : 'ДОКУМЕНТЫ', w / 2, 76, share > 0.35 ? '#e8d890' : '#ff8060', 'center');
    pen.fillStyle = 'rgba(0,0,0,0.5)';
    pen.fillRect(w / 2 - 70, 82, 140, 5);
    pen.fillStyle = share > 0.35 ? '#e8d890' : '#ff8060';
    pen.fillRect(w / 2 - 70, 82, 140 * share, 5);
  }
  // While something is being planted its bar takes the place of the key prompt.
  if (planting) {
    pen.fillStyle = 'rgba(0,0,0,0.5)';
    pen.fillRect(w / 2 - 60, h * 0.62, 120, 8);
    pen.fillStyle = '#f0c050';
    // The total is `seconds` for work and 2 otherwise. With 0.5 left of 2, the bar is 0.75 * 120 =
    // 90 long.
    pen.fillRect(w / 2 - 60, h * 0.62, 120 * clamp(1 - planting.t / (planting.work ? planting.seconds : 2)), 8);
  } else if (focus) {
    const text = focus.kind === 'plant' ? focus.o.label : prompts[focus.kind];
    write(pen, `[${words.say(keyLabel(useKey))}] ${game.L(text)}`, w / 2, h * 0.64, '#f4ecd0', 'center');
  }
}
