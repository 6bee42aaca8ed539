/*
 * Draws the text, gauges and notices over the picture anew on each call, from the game state it is
 * given, and changes none of that state. `drawHud` sets out the corners and hands the rest to
 * helpers for bars, objective, messages and the telephone call. They share one pen, so font,
 * alignment and alpha carry over from one step to the next: text must be measured and written
 * after its font is set, and a helper that fades must put alpha back to 1.
 */
import { wrapWords } from '../../kit/wrap.ts';
import { fmtMoney } from '../rules/core.ts';
import type { Game, Message } from '../rules/game.ts';
import { WEAPONS } from '../rules/people.ts';
import type { Pen } from './ground.ts';

/**
 * Measures with the font that is on the pen, so set the font first.
 */
export const wrap = (pen: Pen, text: string, width: number): string[] =>
  wrapWords(text, width, (part) => pen.measureText(part).width);

/** One cap of the militia. */
export function cap(pen: Pen, x: number, y: number, on: boolean, lit: boolean): void {
  pen.save();
  pen.translate(x, y);
  pen.globalAlpha = lit ? 1 : 0.35;
  const half = (cy: number, rx: number, ry: number, from: number, to: number, colour: string) => {
    pen.beginPath();
    pen.ellipse(0, cy, rx, ry, 0, from, to);
    pen.fillStyle = colour;
    pen.fill();
  };
  half(4, 15, 7, 0, Math.PI * 2, 'rgba(0,0,0,0.6)');
  pen.beginPath();
  // From π to 0 the arc runs over the top, so this is the crown; the peak below takes the lower
  // half, from 0 to π.
  pen.ellipse(0, -3, 13, 9, 0, Math.PI, 0);
  pen.lineTo(13, 2);
  pen.lineTo(-13, 2);
  pen.closePath();
  pen.fillStyle = on ? '#6a88b0' : lit ? '#3a4a60' : '#505050';
  pen.fill();
  half(4, 14, 4.5, 0, Math.PI, lit ? '#101010' : '#303030');
  pen.fillStyle = on ? '#ff2a20' : lit ? '#801010' : '#604040';
  pen.fillRect(-12, -2, 24, 4);
  pen.beginPath();
  for (let k = 0; k < 5; k++) {
    // Each step is 144 degrees, so the line skips every second corner, and five points starting at
    // the top make a star.
    const angle = -Math.PI / 2 + k * 0.8 * Math.PI;
    const point = [3.2 * Math.cos(angle), -6 + 3.2 * Math.sin(angle)] as const;
    if (k) pen.lineTo(...point);
    else pen.moveTo(...point);
  }
  pen.fillStyle = on ? '#ffd040' : '#807850';
  pen.fill();
  pen.restore();
}

/**
 * Colours by kind of message. Small messages fall back to a default, but the large kinds listed in
 * `messages` must each have an entry here.
 */
const colours: Readonly<Record<string, string>> = {
  info: '#e8e4d4',
  story: '#ffe9a8',
  objective: '#ffffff',
  pass: '#80e070',
  fail: '#ff6a50',
  big: '#ffd040',
  title: '#ffd040',
  count: '#ffffff',
};
const font = '"Arial Narrow", Arial, "Liberation Sans", sans-serif';
const heavy = '"Arial Black", Arial, "Liberation Sans", sans-serif';

/**
 * The edge is stroked first and the fill covers its inner half, so an edge of 3 shows as 1.5
 * around the letters. Round joins keep sharp corners from growing spikes.
 */
function written(pen: Pen, text: string, x: number, y: number, colour: string, edge = 3): void {
  pen.lineJoin = 'round';
  pen.lineWidth = edge;
  pen.strokeStyle = 'rgba(10,10,14,0.85)';
  pen.strokeText(text, x, y);
  pen.fillStyle = colour;
  pen.fillText(text, x, y);
}

interface Hud {
  game: Game;
  /** Where the player is, as signs tell it. */
  street: string;
  house: string;
  radio: string;
  time: number;
}

/** All that lies over the picture, in pixels of a page `w` by `h`. */
export function drawHud(pen: Pen, w: number, h: number, { game, street, house, radio, time }: Hud): void {
  const { world, prog } = game;
  const { player, wanted } = world;
  pen.textBaseline = 'alphabetic';
  pen.textAlign = 'right';
  pen.font = `bold 25px ${heavy}`;
  written(pen, `${fmtMoney(prog.score)} р.`, w - 16, 34, '#90e080', 4);
  pen.font = `bold 13px ${font}`;
  // Counts what was earned since the chapter began: with a target of 5000, a start of 2000 and a
  // score of 4500, 2500 is left. It stops at 0, which switches the line to the other text.
  const left = Math.max(0, game.chapter.target - (prog.score - prog.chapterStart));
  written(pen, left ? `до главного звонка ${fmtMoney(left)}` : 'главный звонок ждёт', w - 16, 52, '#d8d4c0');
  written(pen, `×${prog.mult}   жизней ${prog.lives}`, w - 16, 69, '#ffd040');
  // Caps fill from the right: level 2 lights the two outermost. At level 0 none is drawn, not even
  // a faint one.
  for (let at = 0; at < 5; at++) {
    const isOn = at < wanted.level;
    const blinks = wanted.flash > 0 && Math.floor(time * 6) % 2 === 0;
    if (wanted.level > 0) cap(pen, w - 30 - at * 34, 92, isOn && !blinks, isOn);
  }
  pen.textAlign = 'left';
  bars(pen, game, h);
  pen.font = `bold 14px ${font}`;
  written(pen, street, 16, h - 16, '#f0ead8');
  if (house) written(pen, house, 16, h - 34, '#c8c0a8');
  pen.textAlign = 'right';
  const { car } = player;
  if (car) {
    written(pen, car.m.name, w - 16, h - 34, '#f0ead8');
    if (radio) written(pen, `♪ ${radio}`, w - 16, h - 16, '#a8c8e0');
  }
  // Uses the same two lines in the corner as the car.
  if (player.tram) {
    written(pen, `Трамвай № ${player.tram.tram.line}`, w - 16, h - 34, '#f0ead8');
    written(
      pen,
      player.tram.tram.wait > 0 ? 'Двери открыты: Enter' : 'Следующая остановка скоро',
      w - 16,
      h - 16,
      '#a8c8e0',
    );
  }
  if (game.objective) objective(pen, game, w);
  // The call is shown until its `t` reaches 15; `brief` fades towards the same number, so change
  // both together.
  const isCalling = game.brief !== null && game.brief.t < 15;
  // During a call small messages move beside the box, which ends at x 364. On a page of 1000 this
  // passes 1350, so their middle is 675 and their width at most 530, from 410 to 940. On pages of
  // 760 or less, 0 drops them until the call is over.
  messages(pen, game.msgs, isCalling ? (w > 760 ? w + 350 : 0) : w, h, w);
  if (game.brief && isCalling) brief(pen, game.brief, h, time);
  pen.textAlign = 'left';
}

function bars(pen: Pen, { world }: Game, h: number): void {
  const { player } = world;
  const { car } = player;
  // The share is held between 0 and 1, so the fill never leaves its frame.
  const bar = (y: number, share: number, colour: string) => {
    pen.fillStyle = 'rgba(10,10,14,0.6)';
    pen.fillRect(14, y, 134, 10);
    pen.fillStyle = colour;
    pen.fillRect(16, y + 2, 130 * Math.max(0, Math.min(1, share)), 6);
  };
  bar(h - 76, player.hp / player.maxHp, player.hp < 30 ? '#ff5040' : '#d84a3a');
  if (player.armor > 0) bar(h - 64, player.armor / 100, '#6a9ad0');
  if (car) bar(h - 64, car.hp / car.maxHp, car.burning ? '#ff9030' : '#c8c4b0');
  const weapon = WEAPONS[player.cur]!;
  pen.font = `bold 14px ${font}`;
  // Fists have no rounds to count.
  const rounds = player.cur === 'fist' ? '' : `  ${player.weapons[player.cur]}`;
  written(pen, `${weapon.name}${rounds}`, 16, h - 84, '#f0ead8');
}

function objective(pen: Pen, { objective: text, mission, frenzy }: Game, w: number): void {
  pen.textAlign = 'left';
  pen.font = `bold 15px ${font}`;
  const lines = wrap(pen, text, Math.min(420, w * 0.5));
  pen.fillStyle = 'rgba(12,14,22,0.62)';
  // The box grows with the text: 19 for each line and 12 around them, so three lines make 69.
  pen.fillRect(12, 12, Math.min(440, w * 0.5 + 20), lines.length * 19 + 12);
  pen.fillStyle = '#ffd040';
  pen.fillRect(12, 12, 4, lines.length * 19 + 12);
  for (const [at, line] of lines.entries()) written(pen, line, 24, 32 + at * 19, '#ffffff', 2);
  // The clock of a frenzy goes before that of the mission. The test below names null and undefined
  // because 0 must still be shown.
  const left = frenzy?.t ?? mission?.timeLeft;
  if (left === null || left === undefined) return;
  pen.font = `bold 24px ${heavy}`;
  pen.textAlign = 'center';
  // Rounded up, so that 0:00 appears only when the time is out: 64.2 is shown as 1:05.
  const seconds = Math.max(0, Math.ceil(left));
  written(
    pen,
    `${Math.floor(seconds / 60)}:${`${seconds % 60}`.padStart(2, '0')}`,
    w / 2,
    38,
    seconds < 10 ? '#ff5040' : '#ffffff',
    4,
  );
}

/** `w` is twice the way to the middle of small messages: beside whoever calls, or nowhere when there is no room. */
function messages(pen: Pen, msgs: readonly Message[], w: number, h: number, whole: number): void {
  pen.textAlign = 'center';
  let y = h - 128;
  // Goes from the newest up to the oldest, each one lifted by its own number of lines. The copy
  // matters, since `reverse` would otherwise turn the game's own list around.
  for (const { text, kind, t, life } of [...msgs].reverse()) {
    const isBig = ['big', 'pass', 'fail', 'title', 'count'].includes(kind);
    if (isBig || kind === 'objective' || w === 0) continue;
    pen.font = `bold 15px ${font}`;
    // Full until the last half unit of life, then fading: with 0.25 left, alpha is 0.5.
    pen.globalAlpha = Math.min(1, (life - t) * 2);
    const lines = wrap(pen, text, Math.min(560, 2 * whole - w - 120));
    y -= lines.length * 19;
    for (const [at, line] of lines.entries()) written(pen, line, w / 2, y + at * 19, colours[kind] ?? '#e8e4d4');
    y -= 5;
  }
  // One large message at a time, the latest; earlier ones wait unseen beneath it.
  const big = msgs.filter(({ kind }) => ['big', 'pass', 'fail', 'title', 'count'].includes(kind)).at(-1);
  if (big) {
    pen.globalAlpha = Math.min(1, (big.life - big.t) * 2);
    let size = big.kind === 'title' ? 30 : 34;
    pen.font = `bold ${size}px ${heavy}`;
    const width = pen.measureText(big.text).width;
    // Shrinks the text to leave 30 free at either side: 34 pixels measured at 800 on a page of 700
    // become 27.2.
    if (width > whole - 60) size *= (whole - 60) / width;
    pen.font = `bold ${size}px ${heavy}`;
    written(pen, big.text, whole / 2, h * 0.3, colours[big.kind]!, 6);
  }
  pen.globalAlpha = 1;
}

/** One half of a telephone call, and the receiver it comes from. */
function brief(pen: Pen, { who, title, text, t }: NonNullable<Game['brief']>, h: number, time: number): void {
  const width = 350;
  pen.textAlign = 'left';
  pen.font = `15px ${font}`;
  // The text appears at 52 characters for each unit of `t`; `slice` stops by itself at the end.
  const said = text.slice(0, Math.floor(t * 52));
  const lines = wrap(pen, text, width - 34);
  const shown = wrap(pen, said, width - 34);
  // The height comes from the full text, not from what is shown so far, so the box keeps its size
  // while the words arrive.
  const high = lines.length * 18 + 56;
  const y = Math.max(84, h - 110 - high);
  pen.globalAlpha = Math.min(1, (15 - t) * 2);
  pen.fillStyle = 'rgba(14,16,26,0.86)';
  pen.fillRect(14, y, width, high);
  pen.fillStyle = '#c8402e';
  pen.fillRect(14, y, width, 4);
  pen.save();
  pen.translate(width - 12, y + 26);
  // The receiver shakes while there is still text to come; after that the factor is 0 and it
  // rests.
  pen.rotate(Math.sin(time * 18) * 0.05 * Number(said.length < text.length));
  pen.strokeStyle = '#c8402e';
  pen.lineWidth = 6;
  pen.lineCap = 'round';
  pen.beginPath();
  pen.arc(0, 6, 11, Math.PI * 1.1, Math.PI * 1.9);
  pen.stroke();
  pen.lineCap = 'butt';
  pen.restore();
  pen.font = `bold 15px ${font}`;
  pen.fillStyle = '#ffd040';
  pen.fillText(who, 28, y + 25);
  pen.font = `13px ${font}`;
  pen.fillStyle = '#9a98a0';
  pen.fillText(`«${title}»`, 28, y + 41);
  pen.font = `15px ${font}`;
  pen.fillStyle = '#f0ead8';
  for (const [at, line] of shown.entries()) pen.fillText(line, 28, y + 62 + at * 18);
  pen.globalAlpha = 1;
}
